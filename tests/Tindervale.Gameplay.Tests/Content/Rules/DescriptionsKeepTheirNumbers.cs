using System.Globalization;
using System.Text.RegularExpressions;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Descriptions of abilities and masteries spell their numbers out, so a change of the data must not leave them behind.</summary>
internal sealed partial class DescriptionsKeepTheirNumbers : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var rows = content.WeaponMasteryDatabase.Effects;

        // A mastery may build on the counter of an earlier one.
        var masteries = rows.SelectMany(row => Check(
            $"MASTERY_{row.weaponId}_{row.effectId}".ToUpperInvariant().Replace('-', '_'),
            [.. NumbersOf(row with { unlockLevel = 0 }), .. rows.Where(other => other.weaponId == row.weaponId).Select(other => other.chargeCap)]));
        var abilities = content.WeaponDatabase.Weapons.Select(asset => asset.Definition)
            .Where(weapon => weapon.activeAbility is { IsDefined: true } && content.WeaponVisualCatalog.TryGetByWeaponId(weapon.weaponId, out _))
            .SelectMany(weapon => Check(
                content.WeaponVisualCatalog.GetByWeaponId(weapon.weaponId).PopupAbilityDescription,
                [.. NumbersOf(weapon.activeAbility!), .. NumbersOf(weapon.activeAbility!.spawnedWorldEffectStats)]));
        return masteries.Concat(abilities);
    }

    /// <summary>A value may be written as it is or in percent; a 1 needs no value, as in "1 coin for each".</summary>
    private static IEnumerable<ContentFault> Check(string key, float[] values) =>
        from language in (string[])["English", "Russian"]
        from number in Number().Matches(TextsExist.TranslateTo(language, GameLocalization.GetTermWithGroup(key, "Weapons")) ?? "")
        let told = float.Parse(number.Value, CultureInfo.InvariantCulture)
        where told != 1f && !values.Any(value => MathF.Abs(value - told) < 0.001f || MathF.Abs(100f * value - told) < 0.001f)
        select new ContentFault($"texts/Weapons.csv, {key}", $"the {language} says {number.Value}, which is not in the data");

    private static IEnumerable<float> NumbersOf(object record) =>
        record.GetType().GetFields().Select(field => field.GetValue(record)).Where(value => value is int or float).Select(Convert.ToSingle);

    [GeneratedRegex(@"\d+(\.\d+)?")]
    private static partial Regex Number();
}
