/*
 * Turns the perks owned in a run into one set of bonuses for a single weapon. Resolve walks the
 * run's persistent perk entries, keeps those that OwnedPerks reports as active for the weapon, and
 * passes each one's effect id to Add, which puts the entry's current value into the matching
 * field. The two debug methods take another path: they ask OwnedPerks to describe the perks of one
 * effect kind and do not touch the sums. The class holds no state, so each call counts again from
 * zero.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>Sums the owned perks that raise one weapon's numbers. What counts in whole numbers is rounded perk by perk.</summary>
public static class WeaponPerkCombatStatsResolver
{
    /// <summary>
    /// Without a run, a perk table or a weapon id that is more than blanks, the result is all zeros
    /// rather than an error.
    /// </summary>
    public static WeaponPerkCombatStats Resolve(RunState? runState, PerkDatabaseData? perkDatabase, string? weaponId)
    {
        var stats = new WeaponPerkCombatStats();
        if (runState is null || perkDatabase is null || string.IsNullOrWhiteSpace(weaponId)) return stats;
        foreach (var entry in runState.Perks.PersistentEntries)
        {
            // The stats go by ref because they are a struct: passed by value, Add would fill a
            // copy and the sums would be lost.
            if (OwnedPerks.IsActiveFor(entry, weaponId))
                Add(ref stats, OwnedPerks.ResolveEffectId(entry, perkDatabase), entry, perkDatabase);
        }

        return stats;
    }

    /// <summary>The perks that shorten the weapon's attack interval; null for none.</summary>
    public static string? ResolveAttackIntervalDebugSources(RunState? runState, PerkDatabaseData? perkDatabase, string? weaponId) =>
        OwnedPerks.DescribeSources(runState, perkDatabase, weaponId ?? "", PerkCombatKinds.WeaponSpecificAttackIntervalReduction);

    /// <summary>The perks that shorten the weapon's attack interval for each opened cell; null for none.</summary>
    public static string? ResolveOpenedBlockedCellAttackIntervalDebugSources(
        RunState? runState, PerkDatabaseData? perkDatabase, string? weaponId) => OwnedPerks.DescribeSources(
        runState, perkDatabase, weaponId ?? "", PerkCombatKinds.WeaponSpecificAttackIntervalReductionPerOpenedBlockedCell);

    /// <summary>
    /// A kind without a case adds nothing, which lets the kinds that WeaponPerkProcStatsResolver
    /// sums pass through here. A new kind of bonus therefore needs both a field and a case. Values
    /// are not clamped, so a negative one lowers its sum.
    /// </summary>
    private static void Add(
        ref WeaponPerkCombatStats stats, string kind, PersistentPerkRuntimeEntry entry, PerkDatabaseData perkDatabase)
    {
        var value = entry.currentValue;
        switch (kind)
        {
            case PerkCombatKinds.WeaponSpecificDamageIncrease:
                stats.damagePercentBonus += value;
                break;
            case PerkCombatKinds.WeaponSpecificAttackIntervalReduction:
                stats.attackIntervalReductionPercent += value;
                break;
            case PerkCombatKinds.WeaponSpecificCritChanceIncrease:
                stats.critChanceBonus += value;
                break;
            case PerkCombatKinds.WeaponSpecificCritDamageIncrease:
                stats.critDamageBonus += value;
                break;
            case PerkCombatKinds.WeaponSpecificMineLifetimeIncrease:
                // Rounding comes before adding, so the fractions of several perks do not join: two
                // perks of 0.4 give 0 + 0 = 0, not 1.
                stats.mineLifetimeBonus += Numbers.RoundToInt(value);
                break;
            case PerkCombatKinds.WeaponSpecificSpawnedWorldEffectLifetimeIncrease:
                stats.spawnedWorldEffectLifetimeBonus += value;
                // A limit, not a sum: the largest cap wins, so caps of 8 and 12 leave 12, not 20.
                // A perk without a definition counts as 0 and cannot lower a cap already found.
                stats.spawnedWorldEffectMaxLifetime = MathF.Max(
                    stats.spawnedWorldEffectMaxLifetime, perkDatabase.FindDefinition(entry.perkTypeId)?.capValue ?? 0f);
                break;
            case PerkCombatKinds.WeaponSpecificDamagePerOpenedBlockedCellIncrease:
                stats.damagePerOpenedBlockedCellBonus += Numbers.RoundToInt(value);
                break;
            case PerkCombatKinds.WeaponSpecificAttackIntervalReductionPerOpenedBlockedCell:
                stats.attackIntervalReductionPerOpenedBlockedCellBonus += value;
                break;
            case PerkCombatKinds.WeaponSpecificCritChanceIncreasePerOpenedBlockedCell:
                stats.critChancePerOpenedBlockedCellBonus += value;
                break;
            case PerkCombatKinds.WeaponSpecificBurstShotsIncrease:
                stats.burstShotsBonus += Numbers.RoundToInt(value);
                break;
            case PerkCombatKinds.WeaponSpecificAdditionalChainLightningTargets:
                stats.additionalChainLightningTargets += Numbers.RoundToInt(value);
                break;
            case PerkCombatKinds.WeaponSpecificAdditionalSlowChargesOnHit:
                stats.additionalSlowChargesOnHit += Numbers.RoundToInt(value);
                break;
            case PerkCombatKinds.WeaponSpecificAdditionalPoisonChargesOnCrit:
                stats.additionalPoisonChargesOnCrit += Numbers.RoundToInt(value);
                break;
            case PerkCombatKinds.WeaponSpecificAdditionalCorrosionChargesOnCrit:
                stats.additionalCorrosionChargesOnCrit += Numbers.RoundToInt(value);
                break;
            case PerkCombatKinds.WeaponSpecificAdditionalEnemyFieldEffectCorrosionCharges:
                stats.additionalEnemyFieldEffectCorrosionCharges += Numbers.RoundToInt(value);
                break;
        }
    }
}
