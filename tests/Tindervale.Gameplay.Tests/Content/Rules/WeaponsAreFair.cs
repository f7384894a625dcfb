using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Weapons are whole, and none is a bad buy or far too good a one.</summary>
internal sealed class WeaponsAreFair : ContentRule
{
    private const int TierCount = 4;
    private const int LargestShape = 4;

    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        foreach (var weapon in content.WeaponDatabase.Weapons.Select(asset => asset.Definition))
        {
            var isSummoned = weapon.weaponId == GameConstants.WeaponIds.ElectricCoil;
            var isSupport = weapon.GetResolvedAttackPatternType() == WeaponAttackPatternType.PassiveSupport;
            if (!WeaponDefinitionData.HasValidTiers(weapon.tiers) || weapon.tiers.Length != TierCount) yield return Fault("tiers", "must be 1 to 4");
            if (weapon.activeAbility is { IsDefined: true } == isSummoned) yield return Fault("activeAbility", "all but summoned weapons have one");
            if (weapon.damageType == WeaponDamageType.Unknown) yield return Fault("damageType", "must be set");
            if (!weapon.shape.HasCells || weapon.shape.occupiedCells.Exists(cell => cell is not { x: >= 0 and < LargestShape, y: >= 0 and < LargestShape }))
                yield return Fault("shape", "must lie within 4 x 4 cells");
            foreach (var tier in weapon.tiers)
            {
                var place = $"tiers {tier.tier}, ";
                if (tier.price > 0 == isSummoned) yield return Fault(place + "price", "0 keeps a weapon out of the shop");
                if (tier.stats.attackInterval > 0f == isSupport) yield return Fault(place + "stats, attackInterval", "only support weapons have none");
            }

            if (isSupport || isSummoned) continue;
            var strengths = Array.ConvertAll(weapon.tiers, tier => WeaponStrength.DamagePerSecond(weapon, tier));
            var worth = strengths[0] / weapon.tiers[0].price;
            if (worth is < 0.25f or > 0.7f) yield return Fault("tiers 1, stats, damage", $"{worth:0.00} damage a second for a coin");
            for (var i = 1; i < strengths.Length; i++)
            {
                // A merge takes two, and must be worth it.
                var growth = strengths[i] / strengths[i - 1];
                if (growth is < 2f or > 2.5f) yield return Fault($"tiers {i + 1}, stats, damage", $"{growth:0.00} times that of the tier below");
            }

            ContentFault Fault(string field, string text) => new($"weapons, {weapon.weaponId}, {field}", text);
        }
    }
}
