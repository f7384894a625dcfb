using System.Text.RegularExpressions;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.WeaponInfo;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>A fighter's window shows what the next card level gives: beside a stat, or else in the description.</summary>
internal sealed class CardLevelsAreTold : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        content.WeaponDatabase.TryGetDatabase(out var weapons, out _);
        var builder = new WeaponInfoPopupDisplayDataBuilder(
            weapons, content.WeaponVisualCatalog, content.WeaponStatPresentationConfig, new WeaponPopupStatValueResolver(),
            content.WeaponMasteryDatabase);
        var highest = content.WeaponCardUpgradeCostConfig.MaxWeaponLevel;
        return
            from card in weapons.weapons
            where !card.hideInCollection && content.WeaponVisualCatalog.TryGetByWeaponId(card.weaponId, out _)
            let key = content.WeaponVisualCatalog.GetByWeaponId(card.weaponId).PopupDescription
            let description = TextsExist.TranslateTo("English", GameLocalization.GetTermWithGroup(key, "Weapons")) ?? ""
            where !description.Contains("Each card level", StringComparison.Ordinal)
            from level in Enumerable.Range(1, highest)
            where !ShowsAGain(card.weaponId, level) && !Regex.IsMatch(description, $@"Card levels [^.]*\b{level}\b")
            select new ContentFault($"texts/Weapons.csv, {key}", $"must say what card level {level} gives, since no stat shows it");

        bool ShowsAGain(string weaponId, int level)
        {
            var request = new WeaponInfoPopupBuildRequest
            {
                WeaponId = weaponId, WeaponLevel = level - 1, MaxWeaponLevel = highest, ApplyWeaponLevelModifiers = true, ShowUpgradeControls = true,
            };
            return builder.TryBuild(request, out var window)
                && window.Stats.Any(stat => stat.NextLevelDeltaValue?.Any(digit => digit is >= '1' and <= '9') == true);
        }
    }
}
