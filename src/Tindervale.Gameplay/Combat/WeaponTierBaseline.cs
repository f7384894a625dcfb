using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat;

/// <summary>
/// A weapon's numbers at one tier and upgrade level, ready for battle. They are worked out once and then shared, because
/// every refresh of the board starts from them.
/// </summary>
internal sealed class WeaponTierBaseline
{
    public WeaponTierBaseline(WeaponDefinitionData definition, WeaponUpgradeResolvedTierData tier)
    {
        BaseStats = WeaponBaseStatsFactory.Create(tier.stats);
        FieldEffectAppliedEffectType = definition.GetResolvedEnemyFieldOnHitEffectType();
        FieldEffectStats = AreaEffectStatsFactory.CreateEnemyFieldEffectStats(tier.fieldEffectStats);
        WorldEffectStats = AreaEffectStatsFactory.CreateSpawnedWorldEffectStats(tier.spawnedWorldEffectStats);
        ShotsPerBurst = Math.Max(0, tier.shotsPerBurst);
        BurstCooldownDuration = MathF.Max(0f, tier.burstCooldownDuration);
        if (definition.HasActiveAbilityAtTier(tier.tier))
        {
            ActiveAbility = tier.activeAbility is { IsDefined: true }
                ? tier.activeAbility
                : definition.GetResolvedActiveAbilityData(tier.tier);
        }
    }

    public EffectiveWeaponStats BaseStats { get; }

    public WeaponAppliedEffectType FieldEffectAppliedEffectType { get; }

    public EnemyFieldEffectStats FieldEffectStats { get; }

    public SpawnedWorldEffectStats WorldEffectStats { get; }

    public int ShotsPerBurst { get; }

    public float BurstCooldownDuration { get; }

    /// <summary>The ability's data; null below the weapon's highest tier.</summary>
    public WeaponActiveAbilityData? ActiveAbility { get; }

    /// <summary>Brings the weapon back to what perks, talents and mastery then change.</summary>
    public void ApplyTo(WeaponRuntime weapon)
    {
        weapon.EnemyFieldEffectAppliedEffectType = FieldEffectAppliedEffectType;
        weapon.EnemyFieldEffectStats = FieldEffectStats;
        weapon.SpawnedWorldEffectStats = WorldEffectStats;
        weapon.ShotsPerBurst = ShotsPerBurst;
        weapon.BurstCooldownDuration = BurstCooldownDuration;
        weapon.ActiveAbility.ResetSpawnedWorldEffectStats();
    }
}
