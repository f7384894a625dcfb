/*
 * Collects the chances and damage amounts of perk effects that trigger in battle, for one weapon.
 * Resolve filters the run's persistent perk entries by weapon and lets Add sort each value by its
 * effect kind, the same path that WeaponPerkCombatStatsResolver takes for plain bonuses. Nothing
 * is rolled here; the result only holds the sums.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>Sums the owned perks by which something may happen when one weapon shoots, hits or kills.</summary>
public static class WeaponPerkProcStatsResolver
{
    public static WeaponPerkProcStats Resolve(RunState? runState, PerkDatabaseData? perkDatabase, string? weaponId)
    {
        var stats = new WeaponPerkProcStats();
        if (runState is null || perkDatabase is null || string.IsNullOrWhiteSpace(weaponId)) return stats;
        foreach (var entry in runState.Perks.PersistentEntries)
        {
            if (OwnedPerks.IsActiveFor(entry, weaponId))
                Add(ref stats, OwnedPerks.ResolveEffectId(entry, perkDatabase), entry.currentValue);
        }

        return stats;
    }

    /// <summary>
    /// Chances are summed as they stand and not capped here, so two perks of 0.6 give 1.2; code
    /// that reads them must expect more than 1. The two damage amounts are whole numbers and are
    /// rounded per perk. Kinds without a case add nothing.
    /// </summary>
    private static void Add(ref WeaponPerkProcStats stats, string kind, float value)
    {
        switch (kind)
        {
            case PerkCombatKinds.WeaponSpecificExtraDelayedProjectileChance:
                stats.extraDelayedProjectileChance += value;
                break;
            case PerkCombatKinds.WeaponSpecificProjectileBounceChance:
                stats.projectileBounceChance += value;
                break;
            case PerkCombatKinds.WeaponSpecificProjectileContinuationChance:
                stats.projectileContinuationChance += value;
                break;
            case PerkCombatKinds.WeaponSpecificChainLightningOnHitChance:
                stats.chainLightningOnHitChance += value;
                break;
            case PerkCombatKinds.WeaponSpecificExplosionOnKillDamage:
                stats.explosionOnKillDamage += Numbers.RoundToInt(value);
                break;
            case PerkCombatKinds.WeaponSpecificInstantKillOnCritChance:
                stats.instantKillOnCritChance += value;
                break;
            case PerkCombatKinds.WeaponSpecificStunOnProjectileHitChance:
                stats.stunOnProjectileHitChance += value;
                break;
            case PerkCombatKinds.WeaponSpecificProjectileImpactAoeDamage:
                stats.projectileImpactAoeDamage += Numbers.RoundToInt(value);
                break;
        }
    }
}
