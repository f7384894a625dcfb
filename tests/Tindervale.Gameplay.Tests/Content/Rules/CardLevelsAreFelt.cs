using Tindervale.Engine.Core;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Every level of a card raises, at every tier, one of the numbers that its fighter fights with.</summary>
internal sealed class CardLevelsAreFelt : ContentRule
{
    private const float SmallestGrowth = 1.015f;

    private readonly WeaponUpgradeModifierApplier _applier = new();

    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        content.WeaponDatabase.TryGetDatabase(out var weapons, out _);
        return
            from card in weapons.weapons
            where !card.hideInCollection
            let fighter = weapons.FindWeaponDefinition(card.GetResolvedSummonedWeaponId()) ?? card
            from tier in fighter.tiers
            from level in Enumerable.Range(1, content.WeaponCardUpgradeCostConfig.MaxWeaponLevel)
            where !Strengths(fighter, tier, level - 1).Zip(Strengths(fighter, tier, level)).Any(pair => pair.Second > pair.First * SmallestGrowth)
            select new ContentFault($"weapons, {fighter.weaponId}, levels {level}", $"gives tier {tier.tier} nothing");
    }

    /// <summary>Rounded as combat or the fighter's window rounds them; more is better.</summary>
    private float[] Strengths(WeaponDefinitionData weapon, WeaponTierData tier, int level)
    {
        var raised = _applier.BuildTierData(weapon, tier, level);
        var (stats, world) = (raised.stats, raised.spawnedWorldEffectStats);
        var isBurst = weapon.attackPatternType == WeaponAttackPatternType.Burst;
        var secondsAShot = stats.attackInterval + (isBurst ? raised.burstCooldownDuration / raised.shotsPerBurst : 0f);
        var isSpeedAura = weapon.supportEffectType == WeaponSupportEffectType.AttackSpeedAura;

        // Every tier gets the ability of the highest once it is merged up to there.
        var cooldown = _applier.BuildTierData(weapon, weapon.tiers[^1], level).activeAbility?.cooldown ?? 0f;
        return
        [
            stats.damage, stats.critChance, world.damage, world.critChance, PerSecond(secondsAShot), PerSecond(cooldown),
            Numbers.RoundToInt(stats.supportEffectValue * (isSpeedAura ? 100f : 1f)),
        ];

        static float PerSecond(float seconds) => seconds > 0f ? 1f / seconds : 0f;
    }
}
