using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>No fighter is offered a perk that would change his fight by far less than its card says.</summary>
internal sealed class PerksFitTheirFighters : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        content.WeaponDatabase.TryGetDatabase(out var weapons, out _);
        return
            from perk in content.PerkDatabase.Database.perks
            from weapon in weapons.weapons
            where perk.allowedWeaponIds.Contains(weapon.weaponId)
            let fault = FindFault(perk, weapon)
            where fault is not null
            select new ContentFault($"perks, {perk.perkTypeId}, {weapon.weaponId}", fault);
    }

    private static string? FindFault(PerkDefinitionData perk, WeaponDefinitionData weapon) => perk.perkKind switch
    {
        PerkCombatKinds.WeaponSpecificAttackIntervalReduction when weapon.attackPatternType == WeaponAttackPatternType.Burst =>
            "speed does not shorten the reload, which takes most of his time",
        PerkCombatKinds.WeaponSpecificDamagePerOpenedBlockedCellIncrease
            when weapon.tiers.Any(tier => tier.stats.maxBonusDamageFromOpenedBlockedCells > 0) =>
            "his own maxBonusDamageFromOpenedBlockedCells swallows it",
        _ => null,
    };
}
