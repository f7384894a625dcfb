/*
 * Keeps one language choice in static state and turns term names into text through TermTable.
 * BindSaveState comes first, then Initialize, which reads the saved number and pushes the result
 * through SetLanguage into the save state, the table and the subscribers. Until then
 * CurrentLanguage can already be read, but nothing here has set the table's language. Languages
 * coming from callers or the save pass through Normalize, so the current one is a member of
 * SupportedLanguages. The text methods build a "group/key" term, translate it and then fill its
 * placeholders.
 */
using System.Collections.Frozen;
using System.Globalization;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Core.Localization;

/// <summary>
/// The game's language and its texts. The language is the player's saved choice, English without one; that of the
/// machine is never asked for. A missing text shows the name of its term.
/// </summary>
public static class GameLocalization
{
    public const ELanguage FallbackLanguage = ELanguage.English;
    public const string ParameterPrefix = TermTable.ParameterPrefix;
    public const string ParameterSuffix = TermTable.ParameterSuffix;

    /// <summary>
    /// Must stay above the other static members built from it, because static initializers run in
    /// textual order and would otherwise meet null. Each supported language needs an entry, since
    /// the getters index without a check. Table names and codes must each be unique even when case
    /// is ignored, as both become keys of the reverse lookups below.
    /// </summary>
    private static readonly FrozenDictionary<ELanguage, LanguageMetadata> s_metadata = new Dictionary<ELanguage, LanguageMetadata>
    {
        [ELanguage.None] = new("Default", "Default", "default"),
        [ELanguage.Russian] = new("Russian", "Русский", "ru"),
        [ELanguage.English] = new("English", "English", "en"),
        [ELanguage.Spanish] = new("Spanish", "Español", "es"),
        [ELanguage.Portuguese] = new("Portuguese", "Português", "pt"),
        [ELanguage.French] = new("French", "Français", "fr"),
        [ELanguage.German] = new("German", "Deutsch", "de"),
        [ELanguage.Italian] = new("Italian", "Italiano", "it"),
        [ELanguage.Turkish] = new("Turkish", "Türkçe", "tr"),
        [ELanguage.ChineseSimplified] = new("Chinese (Simplified)", "简体中文", "zh-CN"),
        [ELanguage.ChineseTraditional] = new("Chinese (Traditional)", "繁體中文", "zh-TW"),
        [ELanguage.Vietnamese] = new("Vietnamese", "Tiếng Việt", "vi"),
        [ELanguage.Japanese] = new("Japanese", "日本語", "ja"),
        [ELanguage.Korean] = new("Korean", "한국어", "ko"),
        [ELanguage.Indonesian] = new("Indonesian", "Bahasa Indonesia", "id"),
        [ELanguage.Thai] = new("Thai", "ไทย", "th"),
        [ELanguage.Polish] = new("Polish", "Polski", "pl"),
        [ELanguage.Ukrainian] = new("Ukrainian", "Українська", "uk"),
        [ELanguage.Hindi] = new("Hindi", "हिंदी", "hi"),
    }.ToFrozenDictionary();

    private static readonly FrozenDictionary<string, ELanguage> s_byTableName =
        s_metadata.ToFrozenDictionary(pair => pair.Value.TableLanguageName, pair => pair.Key, StringComparer.OrdinalIgnoreCase);

    private static readonly FrozenDictionary<string, ELanguage> s_byCode =
        s_metadata.ToFrozenDictionary(pair => pair.Value.LanguageCode, pair => pair.Key, StringComparer.OrdinalIgnoreCase);

    private static ProjectSaveState? s_projectSaveState;
    /// <summary>
    /// None means "not loaded yet", not a language; the next read of CurrentLanguage replaces it.
    /// </summary>
    private static ELanguage s_currentLanguage;

    /// <summary>Raised after each language switch. Static, so subscribers must unsubscribe.</summary>
    public static event Action<ELanguage>? LanguageChanged;

    /// <summary>
    /// Covers None and the unsupported languages too, so a list of choices for players should start
    /// from SupportedLanguages instead.
    /// </summary>
    public static IReadOnlyDictionary<ELanguage, string> LanguagesStrings { get; } =
        s_metadata.ToFrozenDictionary(pair => pair.Key, pair => pair.Value.TableLanguageName);

    public static IReadOnlyDictionary<ELanguage, string> LanguageValueNames { get; } =
        s_metadata.ToFrozenDictionary(pair => pair.Key, pair => pair.Value.DisplayName);

    public static IReadOnlyDictionary<ELanguage, string> LanguageCodes { get; } =
        s_metadata.ToFrozenDictionary(pair => pair.Key, pair => pair.Value.LanguageCode);

    /// <summary>The languages the game is translated into. The settings offer players English only.</summary>
    public static IReadOnlyList<ELanguage> SupportedLanguages { get; } = [ELanguage.English, ELanguage.Russian];

    public static ELanguage CurrentLanguage
    {
        // Loads on first use and then keeps the value, so a later change to the save state goes
        // unseen until something resets the field to None. LoadLanguage cannot return None, so one
        // load is enough.
        get
        {
            if (s_currentLanguage == ELanguage.None) s_currentLanguage = LoadLanguage();
            return s_currentLanguage;
        }
    }

    /// <summary>
    /// Follows the chosen language, which can differ from the table's, for example before
    /// Initialize has applied it.
    /// </summary>
    public static string CurrentLanguageCode => GetLanguageCode(CurrentLanguage);

    public static string CurrentTableLanguageName => GetTableLanguageName(CurrentLanguage);

    /// <summary>The code of the language that the term table really shows.</summary>
    public static string CurrentTableLanguageCode =>
        TryGetLanguageByTableName(TermTable.Language, out var language) ? s_metadata[language].LanguageCode : "";

    /// <summary>Binds the save state that stores the player's language; it may be loaded later.</summary>
    public static void BindSaveState(ProjectSaveState? projectSaveState)
    {
        // Only the reference is stored here. Dropping the cached language makes the next read come
        // from the new save state, and Initialize then applies it to the table.
        s_projectSaveState = projectSaveState;
        s_currentLanguage = ELanguage.None;
    }

    /// <summary>Reloads the player's language from the save state and applies it.</summary>
    public static void Initialize()
    {
        s_currentLanguage = ELanguage.None;
        // The argument is the current language itself, so without force SetLanguage would return
        // early and neither the table nor the subscribers would learn of it.
        SetLanguage(CurrentLanguage, force: true);
    }

    /// <summary>Forgets the save state, the language and every handler of <see cref="LanguageChanged"/>.</summary>
    public static void ResetStaticState()
    {
        BindSaveState(null);
        LanguageChanged = null;
    }

    /// <summary>Switches the language; the caller requests the save.</summary>
    public static void SetLanguage(ELanguage language, bool force = false)
    {
        // An unsupported language becomes English before the comparison: with English current,
        // SetLanguage(German) ends at the next line unless forced.
        language = Normalize(language);
        if (language == CurrentLanguage && !force) return;
        if (!TermTable.HasLanguage(GetTableLanguageName(language)))
        {
            // A supported language may still lack a column in the loaded table. English is tried
            // then, and if that is missing too the method leaves before it changes the save, the
            // table or the current language. This path does not compare again, so falling back to
            // English raises the event even if English was current.
            language = FallbackLanguage;
            if (!TermTable.HasLanguage(GetTableLanguageName(language))) return;
        }

        s_currentLanguage = language;
        // Stores the enum's number, so renumbering ELanguage would change the meaning of existing
        // saves.
        if (s_projectSaveState is not null) s_projectSaveState.LanguageValue = (int)language;
        TermTable.Language = GetTableLanguageName(language);
        // Comes last so that handlers which read CurrentLanguage or fetch texts already get the
        // new language.
        LanguageChanged?.Invoke(language);
    }

    public static void ClearSavedLanguage()
    {
        // A null value makes the next load fall back to English. The table keeps its language and
        // no event is raised; Initialize does both.
        if (s_projectSaveState is not null) s_projectSaveState.LanguageValue = null;
        s_currentLanguage = ELanguage.None;
    }

    public static string GetTableLanguageName(ELanguage language) => s_metadata[Normalize(language)].TableLanguageName;

    public static string GetLanguageDisplayName(ELanguage language) => s_metadata[Normalize(language)].DisplayName;

    /// <summary>
    /// Normalizes first, so an unsupported language yields the English code: German gives "en", not
    /// "de".
    /// </summary>
    public static string GetLanguageCode(ELanguage language) => s_metadata[Normalize(language)].LanguageCode;

    /// <summary>
    /// Success means the code is known, not that the game supports it: "de" yields German, which
    /// SetLanguage would turn into English.
    /// </summary>
    public static bool TryGetLanguageByCode(string? code, out ELanguage language) => TryFind(s_byCode, code, out language);

    public static bool TryGetLanguageByTableName(string? tableLanguageName, out ELanguage language) =>
        TryFind(s_byTableName, tableLanguageName, out language);

    public static string GetTermWithGroup(string? key, string? group)
    {
        // Without a key there is no term, whatever the group. Otherwise YES in Common becomes
        // "Common/YES", and a key without a group is taken as the whole term.
        if (string.IsNullOrEmpty(key)) return "";
        return string.IsNullOrEmpty(group) ? key : group + "/" + key;
    }

    public static string GetText(string? key, string? group)
    {
        var term = GetTermWithGroup(key, group);
        // Only null counts as a missing translation; an empty string from the table is returned as
        // it is.
        return term.Length == 0 ? "" : TermTable.Translate(term) ?? term;
    }

    public static string GetText(LocalizationTerm term) => GetText(term.Key, term.Group);

    public static string GetText(string? key, string? group, params ReadOnlySpan<(string? Name, string? Value)> parameters) =>
        WithParameters(GetText(key, group), parameters);

    public static string GetText(LocalizationTerm term, params ReadOnlySpan<(string? Name, string? Value)> parameters) =>
        WithParameters(GetText(term), parameters);

    /// <summary>
    /// The empty group makes the key the full term, so callers pass the group inside it, as in
    /// "Common/YES".
    /// </summary>
    public static string GetText(string? key, params ReadOnlySpan<(string? Name, string? Value)> parameters) =>
        WithParameters(GetText(key, ""), parameters);

    /// <summary>Fills placeholders such as "{[name]}".</summary>
    public static string WithParameters(string? text, params ReadOnlySpan<(string? Name, string? Value)> parameters)
    {
        text ??= "";
        foreach (var (name, value) in parameters)
        {
            // Pairs without a name are skipped. Each pass works on the result of the one before,
            // so the order can matter when a value itself contains a placeholder.
            if (!string.IsNullOrEmpty(name)) text = TermTable.Fill(text, name, value);
        }

        return text;
    }

    /// <summary>Fills placeholders such as "{[0]}".</summary>
    public static string WithParameters(string? text, params ReadOnlySpan<string?> values)
    {
        text ??= "";
        for (var i = 0; i < values.Length; i++) text = TermTable.Fill(text, i.ToString(CultureInfo.InvariantCulture), values[i]);
        return text;
    }

    /// <inheritdoc cref="WithParameters(string, ReadOnlySpan{string})"/>
    public static string WithParameters(string? text, params ReadOnlySpan<int> values) => WithNumbers(text, values);

    /// <inheritdoc cref="WithParameters(string, ReadOnlySpan{string})"/>
    public static string WithParameters(string? text, params ReadOnlySpan<float> values) => WithNumbers(text, values);

    private static string WithNumbers<T>(string? text, ReadOnlySpan<T> values)
        where T : IFormattable
    {
        text ??= "";
        // Index and number are both formatted with the invariant culture, so 1.5 is written "1.5"
        // on a machine that uses decimal commas as well.
        for (var i = 0; i < values.Length; i++)
            text = TermTable.Fill(text, i.ToString(CultureInfo.InvariantCulture), values[i].ToString(null, CultureInfo.InvariantCulture));
        return text;
    }

    /// <summary>
    /// English results from an unbound save state, from an empty value and, through Normalize, from
    /// a number that is unknown or unsupported, such as 7 for Italian.
    /// </summary>
    private static ELanguage LoadLanguage() =>
        s_projectSaveState?.LanguageValue is { } value ? Normalize((ELanguage)value) : FallbackLanguage;

    /// <summary>
    /// Returns the language only if SupportedLanguages lists it. A new translation therefore needs
    /// an entry there as well as in the metadata, or it silently turns into English.
    /// </summary>
    private static ELanguage Normalize(ELanguage language)
    {
        foreach (var supported in SupportedLanguages)
        {
            if (supported == language) return language;
        }

        return FallbackLanguage;
    }

    private static bool TryFind(FrozenDictionary<string, ELanguage> languages, string? text, out ELanguage language)
    {
        language = ELanguage.None;
        // The last test rejects "default", which is in both lookups as the entry of None. Every
        // failure thus leaves None in the out parameter, and case does not matter: "ZH-cn" finds
        // ChineseSimplified.
        return !string.IsNullOrWhiteSpace(text) && languages.TryGetValue(text, out language) && language != ELanguage.None;
    }
}
