using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>A fighter stands in all lists that the game, and the tests of drawings and abilities, know fighters from.</summary>
internal sealed class FightersAreEnrolled : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var weapons = content.WeaponDatabase.Weapons.Select(asset => asset.Definition).ToList();
        var constants = typeof(GameConstants.WeaponIds).GetFields().Select(field => (string)field.GetValue(null)!).ToList();
        foreach (var id in weapons.Select(weapon => weapon.weaponId).Except(constants))
            yield return new ContentFault($"weapons, {id}", "is not in GameConstants.WeaponIds");
        foreach (var id in constants.Except(weapons.Select(weapon => weapon.weaponId)))
            yield return new ContentFault("weapons", $"lacks '{id}' of GameConstants.WeaponIds");

        var layouts = ContentWalk.Records<FieldLayoutConfigData>(content).ToList();
        var withPerks = content.PerkDatabase.Database.perks.SelectMany(perk => perk.allowedWeaponIds).ToHashSet();
        foreach (var weapon in weapons.Where(weapon => !weapon.hideInCollection))
        {
            foreach (var (place, _) in layouts.Where(layout => !layout.Record.availableWeaponIds.Contains(weapon.weaponId)))
                yield return new ContentFault(place + ", availableWeaponIds", $"lacks '{weapon.weaponId}'");
            if (weapon.GetResolvedAttackPatternType() != WeaponAttackPatternType.PassiveSupport && !withPerks.Contains(weapon.weaponId))
                yield return new ContentFault("perks, allowedWeaponIds", $"no perk is offered for '{weapon.weaponId}'");
        }
    }
}
