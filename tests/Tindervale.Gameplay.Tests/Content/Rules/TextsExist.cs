using System.Reflection;
using System.Text.RegularExpressions;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Every text that content or code names is there in both languages, with the same places for values.</summary>
internal sealed partial class TextsExist : ContentRule
{
    private static readonly string[] s_languages = ["English", "Russian"];

    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var terms = TermTable.Terms.ToHashSet(StringComparer.Ordinal);
        foreach (var (place, term) in Named(content))
        {
            if (!terms.Contains(term)) yield return new ContentFault(PlaceOf(term), $"is missing, but named by {place}");
        }

        foreach (var term in terms.Order(StringComparer.Ordinal))
        {
            var texts = s_languages.Select(language => TranslateTo(language, term)).ToArray();
            for (var i = 0; i < texts.Length; i++)
            {
                if (string.IsNullOrWhiteSpace(texts[i])) yield return new ContentFault(PlaceOf(term), $"no {s_languages[i]}");
            }

            if (!PlacesIn(texts[0]).SequenceEqual(PlacesIn(texts[1])))
                yield return new ContentFault(PlaceOf(term), $"other places for values: \"{texts[0]}\", \"{texts[1]}\"");
        }
    }

    private static IEnumerable<(string Place, string Term)> Named(GameContent content)
    {
        foreach (var (key, place, text) in ContentWalk.Texts<TextKeyAttribute>(content))
            yield return (place, GameLocalization.GetTermWithGroup(text, key.Group));
        foreach (var group in typeof(LocalizationKeys).GetNestedTypes())
        {
            foreach (var field in group.GetFields(BindingFlags.Static | BindingFlags.Public))
                yield return ("code, " + field.Name, ((LocalizationTerm)field.GetValue(null)!).FullKey);
        }

        // The weapon's window makes this key out of both ids.
        foreach (var row in content.WeaponMasteryDatabase.Effects)
            yield return ($"mastery, {row.weaponId} {row.effectId}", $"Weapons/MASTERY_{KeyOf(row.weaponId!)}_{KeyOf(row.effectId!)}");
    }

    /// <summary>Each group of terms has a file of its own.</summary>
    internal static string PlaceOf(string term) => term.Split('/', 2) is [var group, var key] ? $"texts/{group}.csv, {key}" : $"texts/, {term}";

    private static string KeyOf(string id) => id.ToUpperInvariant().Replace('-', '_');

    internal static string? TranslateTo(string language, string term)
    {
        var before = TermTable.Language;
        TermTable.Language = language;
        var text = TermTable.Translate(term);
        TermTable.Language = before;
        return text;
    }

    private static IEnumerable<string> PlacesIn(string? text) =>
        Places().Matches(text ?? "").Select(match => match.Value).Order(StringComparer.Ordinal);

    [GeneratedRegex(@"\{\[\w+\]\}|</?color[^>]*>")]
    private static partial Regex Places();
}
