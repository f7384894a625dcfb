/*
 * Computes the run-wide perk totals afresh at each call and keeps nothing in between. Resolve
 * walks the persistent entries, lets OwnedPerks name the effect kind of each, and passes those
 * that apply to the whole run to Add, which puts the value into the matching field. Without a run
 * or a perk database the result is all zeros.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>Sums the owned perks that touch every weapon or the run. What counts in whole numbers is rounded perk by perk.</summary>
public static class GlobalPerkCombatStatsResolver
{
    public static GlobalPerkCombatStats Resolve(RunState? runState, PerkDatabaseData? perkDatabase)
    {
        var stats = new GlobalPerkCombatStats();
        if (runState is null || perkDatabase is null) return stats;
        foreach (var entry in runState.Perks.PersistentEntries)
        {
            // The negated comparison also skips NaN, which a test for <= 0 would let through to
            // spoil the whole sum.
            if (!(entry.currentValue > 0f)) continue;
            // The kind is needed before the weapon perk check, since one kind is exempt from it.
            var kind = OwnedPerks.ResolveEffectId(entry, perkDatabase);

            // The one kind that helps the whole run even when it came as a weapon's perk.
            if (!entry.IsWeaponPerk || kind == PerkCombatKinds.GlobalAdditionalSlowCapCharges) Add(ref stats, kind, entry.currentValue);
        }

        return stats;
    }

    /// <summary>The perks that shorten every attack interval; null for none.</summary>
    public static string? ResolveAttackIntervalDebugSources(RunState? runState, PerkDatabaseData? perkDatabase) =>
        OwnedPerks.DescribeSources(runState, perkDatabase, null, PerkCombatKinds.GlobalAttackIntervalPercentReduction);

    /// <summary>
    /// The stats are a struct, so they come by reference; otherwise the sums would go into a copy
    /// and be lost. A kind without a case here changes nothing.
    /// </summary>
    private static void Add(ref GlobalPerkCombatStats stats, string kind, float value)
    {
        switch (kind)
        {
            case PerkCombatKinds.GlobalWeaponDamagePercentIncrease:
                stats.weaponDamagePercentBonus += value;
                break;
            case PerkCombatKinds.GlobalAttackIntervalPercentReduction:
                stats.attackIntervalReductionPercent += value;
                break;
            case PerkCombatKinds.GlobalCritChanceIncrease:
                stats.critChanceBonus += value;
                break;
            case PerkCombatKinds.GlobalCritDamageIncrease:
                stats.critDamageBonus += value;
                break;
            case PerkCombatKinds.GlobalPoisonDamageIncrease:
                stats.poisonDamageBonus += Numbers.RoundToInt(value);
                // Each value is rounded before it is added: two perks of 1.4 give 1 + 1 = 2,
                // whereas rounding their sum of 2.8 would give 3.
                break;
            case PerkCombatKinds.GlobalAdditionalSlowCapCharges:
                stats.additionalSlowCapCharges += Numbers.RoundToInt(value);
                break;
            case PerkCombatKinds.GlobalCorrosionArmorReductionPerCharge:
                stats.corrosionArmorReductionPerChargeBonus += value;
                break;
            case PerkCombatKinds.ExtraMergeLevelUpChanceOnMerge:
                stats.extraMergeLevelUpChance += value;
                break;
            case PerkCombatKinds.HigherLevelShopFightersChanceIncrease:
                // Added like the others in spite of the field's name: 0.2 and 0.3 give 0.5, and
                // the sum starts at 0, not 1.
                stats.higherLevelShopWeightsMultiplier += value;
                break;
            case PerkCombatKinds.GlobalEnemySpeedReductionPercent:
                stats.enemySpeedReductionPercent += value;
                break;
            case PerkCombatKinds.IncreasedDamageDealtToBosses:
                stats.bossDamagePercentBonus += value;
                break;
        }
    }
}
