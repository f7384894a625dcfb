namespace Tindervale.Gameplay.Core.Localization;

/// <summary>All languages that were ever planned; saved by number.</summary>
public enum ELanguage
{
    None = 0,
    Russian = 1,
    English = 2,
    Spanish = 3,
    Portuguese = 4,
    French = 5,
    German = 6,
    Italian = 7,
    Turkish = 8,
    ChineseSimplified = 9,
    ChineseTraditional = 10,
    Vietnamese = 11,
    Japanese = 12,
    Korean = 13,
    Indonesian = 14,
    Thai = 15,
    Polish = 16,
    Ukrainian = 17,
    Hindi = 18,
}

/// <param name="TableLanguageName">The language's column in the term table.</param>
/// <param name="DisplayName">The language's native name.</param>
/// <param name="LanguageCode">The language's short code, such as "en".</param>
public readonly record struct LanguageMetadata(string TableLanguageName, string DisplayName, string LanguageCode);
