/*
 * Adds charges to the counters of a weapon's hit-charge rows and empties each counter that reaches
 * its cap. That emptying sets off TryApplyChargeResetFactionStatus, which searches the same
 * unlocked rows for a Frost reward and gives slow charges to the enemies passed in. The counts
 * live in the roster under the weapon's runtime id and the row's effect id, so weapons of the same
 * kind count separately.
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

/// <summary>Counts a weapon's hits. When the count is full it starts anew, which can slow all enemies.</summary>
public static class WeaponMasteryHitCounterHandler
{
    // A resolver without the level's rules: mastery slows enemies even where the level blocks slow.
    private static readonly EnemyEffectResolver s_effectResolver = new();

    public static bool TryApplyHitCounters(
        WeaponRuntime? weapon, WeaponMasteryRunContext? context, WeaponRuntimeService? roster,
        IReadOnlyList<EnemyRuntime>? aliveEnemies = null)
    {
        if (context is null || roster is null || string.IsNullOrWhiteSpace(weapon?.RuntimeId)) return false;
        var isApplied = false;
        var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapon.WeaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            // The type is tested first, so other rows never touch a counter. A charge amount of 0
            // or less still adds 1.
            if (row.effectType != WeaponMasteryEffectType.HitChargeDamageBonus
                || !roster.TryAddMasteryCounterCharge(
                    weapon.RuntimeId, row.effectId, Math.Max(1, row.chargeAmount), row.chargeCap, row.threshold,
                    MasteryCounterPersistence.ResetBetweenWaves, out var change)) continue;
            isApplied = true;
            if (!ShouldResetHitCounterAtCap(change)) continue;
            // Sets the count to 0 and carries nothing over. With a cap of 10 and 3 charges a hit,
            // the fourth hit fills it and the surplus is lost.
            roster.TrySetMasteryCounterValue(
                weapon.RuntimeId, row.effectId, 0, row.chargeCap, row.threshold, MasteryCounterPersistence.ResetBetweenWaves, out _);
            // The result is not needed, as the hit has already been counted. Without enemies the
            // counter still starts anew, but nobody is slowed.
            TryApplyChargeResetFactionStatus(weapon, context, roster, rows, aliveEnemies);
        }

        return isApplied;
    }

    /// <summary>
    /// A cap of 0 or less never causes a reset, nor does a change without an effect id.
    /// </summary>
    public static bool ShouldResetHitCounterAtCap(in MasteryCounterChange change) =>
        !string.IsNullOrWhiteSpace(change.EffectId) && change.Cap > 0 && change.CurrentValue >= change.Cap;

    /// <summary>Slows all enemies, provided that the weapon is the only Frost weapon on the board.</summary>
    public static bool TryApplyChargeResetFactionStatus(
        WeaponRuntime? weapon, WeaponMasteryRunContext? context, WeaponRuntimeService? roster,
        IReadOnlyList<WeaponMasteryEffectRow> unlockedRows, IReadOnlyList<EnemyRuntime>? aliveEnemies)
    {
        if (weapon is null || context is null || roster is null || aliveEnemies is not { Count: > 0 }) return false;
        var isApplied = false;
        for (var i = 0; i < unlockedRows.Count; i++)
        {
            var row = unlockedRows[i];
            if (row is not
                {
                    effectType: WeaponMasteryEffectType.ChargeResetFactionStatus,
                    requiredFaction: WeaponMasteryFactionTag.Frost,
                    chargeAmount: > 0,
                }
                || HasOtherFactionRuntime(weapon, context, roster.Runtimes, row.requiredFaction)) continue;
            // Every enemy is tried, even after one was slowed. The notice goes out once per row,
            // and only if at least one enemy took the charges.
            var isAnySlowed = false;
            for (var enemy = 0; enemy < aliveEnemies.Count; enemy++)
                isAnySlowed |= s_effectResolver.AddSlowCharges(aliveEnemies[enemy], row.chargeAmount, weapon.RuntimeId);
            if (!isAnySlowed) continue;
            context.NotifyChargeResetFactionStatusApplied(weapon, row.effectId, row.chargeAmount);
            isApplied = true;
        }

        return isApplied;
    }

    public static bool HasOtherFactionRuntime(
        WeaponRuntime source, WeaponMasteryRunContext context, IReadOnlyList<WeaponRuntime> weapons, WeaponMasteryFactionTag faction)
    {
        for (var i = 0; i < weapons.Count; i++)
        {
            // The weapon is left out by reference and by runtime id, so another object with its id
            // is not taken for a rival. A second weapon of the same kind with its own id is one.
            if (!ReferenceEquals(weapons[i], source)
                && !string.Equals(weapons[i].RuntimeId, source.RuntimeId, StringComparison.Ordinal)
                && context.BoardQueries.IsWeaponInFaction(weapons[i].WeaponId, faction)) return true;
        }

        return false;
    }
}
