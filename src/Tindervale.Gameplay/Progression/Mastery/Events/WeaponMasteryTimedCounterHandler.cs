/*
 * Advances the mastery timers of the roster's weapons once per frame. TickMasteryTimedEffectTimers
 * offers each unlocked row to TryApplyTimedChargeGain first, whose timer repeats, and only rows
 * refused there go to RunDown, whose timer stops at 0. Both keep the time left as a counter on the
 * weapon, under an id built from the row's effect id. They share the hasChanged flag, which they
 * only ever raise, so one change among many rows is enough to report a refresh.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

/// <summary>Runs the timers of mastery: buffs that end, and charges that come with time. A frame takes at least 1 ms.</summary>
public static class WeaponMasteryTimedCounterHandler
{
    /// <summary>Advances the timers. Returns true if stats need a refresh: a buff has ended, or charges were added.</summary>
    public static bool TickMasteryTimedEffectTimers(
        WeaponMasteryRunContext? context, WeaponRuntimeService? roster, float deltaTime)
    {
        if (context is null || roster is null || deltaTime <= 0f) return false;
        var hasChanged = false;
        var elapsed = Math.Max(1, WeaponMasteryCounterEventRules.DurationToCounterValue(deltaTime));
        for (var i = 0; i < roster.Runtimes.Count; i++)
        {
            var weapon = roster.Runtimes[i];
            var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapon.WeaponId);
            for (var j = 0; j < rows.Count; j++)
            {
                if (!TryApplyTimedChargeGain(weapon, rows[j], rows, roster, elapsed, ref hasChanged)
                    && WeaponMasteryCounterEventRules.IsTimedEffectRow(rows[j])) RunDown(weapon, rows[j], roster, elapsed, ref hasChanged);
            }
        }

        return hasChanged;
    }

    /// <summary>Adds the Molotov's timed charges, several times in a long frame. Returns false for other rows.</summary>
    public static bool TryApplyTimedChargeGain(
        WeaponRuntime weapon, in WeaponMasteryEffectRow row, IReadOnlyList<WeaponMasteryEffectRow> unlockedRows,
        WeaponRuntimeService roster, int elapsedMilliseconds, ref bool hasChanged)
    {
        if (row is not { effectType: WeaponMasteryEffectType.TimedChargeGain, chargeAmount: > 0 }
            || !WeaponMasteryCounterEventRules.IsMolotovRow(row)) return false;
        var period = WeaponMasteryCounterEventRules.DurationToCounterValue(row.durationSeconds);
        // A very short duration can convert to 0, which would divide by zero below.
        if (period <= 0) return false;

        var timerId = WeaponMasteryCounterEventRules.BuildTimedCounterEffectId(row.effectId);
        var current = weapon.MasteryCounters.TryGetCounter(timerId, out var timer) && timer.Value > 0 ? timer.Value : period;
        var remaining = current - Math.Max(1, elapsedMilliseconds);
        // Counts how often the period ended within this frame. With a period of 1000, 300 left and
        // 2500 elapsed, remaining is -2200, which makes 2200 / 1000 + 1 = 3 gains and leaves -2200
        // + 3000 = 800. A remaining of exactly 0 makes one gain and starts a full period, so the
        // stored value stays between 1 and the period.
        var gains = remaining < 1 ? -remaining / period + 1 : 0;
        remaining += gains * period;
        roster.TrySetMasteryCounterValue(
            weapon.RuntimeId, timerId, remaining, period, 0, MasteryCounterPersistence.ResetBetweenWaves, out _);
        // True here means that the row has been dealt with, even without a gain; false would let
        // the caller run the same timer down a second time.
        if (gains == 0) return true;

        // Charges go to the grenade's counter if that row is unlocked, and otherwise to this row's
        // own. Cap and threshold come from the row that receives them, the amount from this one: 2
        // charges and 3 gains add 6. The grenade is not thrown here.
        var target = TryResolveTimedChargeGainTargetRow(unlockedRows, out var grenadeRow) ? grenadeRow : row;
        roster.TryAddMasteryCounterCharge(
            weapon.RuntimeId, target.effectId, Numbers.MultiplySaturated(row.chargeAmount, gains), target.chargeCap, target.threshold,
            MasteryCounterPersistence.ResetBetweenWaves, out _);
        hasChanged = true;
        return true;
    }

    /// <summary>The row whose grenade the charges feed.</summary>
    public static bool TryResolveTimedChargeGainTargetRow(
        IReadOnlyList<WeaponMasteryEffectRow> unlockedRows, out WeaponMasteryEffectRow targetRow)
    {
        for (var i = 0; i < unlockedRows.Count; i++)
        {
            targetRow = unlockedRows[i];
            if (targetRow.effectType == WeaponMasteryEffectType.MineExpireChargeGrenade
                && !string.IsNullOrWhiteSpace(targetRow.effectId) && WeaponMasteryCounterEventRules.IsMolotovRow(targetRow)) return true;
        }

        targetRow = default;
        return false;
    }

    private static void RunDown(
        WeaponRuntime weapon, in WeaponMasteryEffectRow row, WeaponRuntimeService roster, int elapsedMilliseconds, ref bool hasChanged)
    {
        var timerId = WeaponMasteryCounterEventRules.BuildTimedCounterEffectId(row.effectId);
        // A timer that was not started or has already ended is left alone, so the end of a buff is
        // reported in one frame only.
        if (!weapon.MasteryCounters.TryGetCounter(timerId, out var timer) || timer.Value <= 0) return;
        var remaining = Math.Max(0, timer.Value - elapsedMilliseconds);
        // Cap, threshold and persistence are passed back as they were, so that only the time left
        // changes.
        roster.TrySetMasteryCounterValue(
            weapon.RuntimeId, timerId, remaining, timer.Cap, timer.Threshold, timer.Persistence, out _);
        hasChanged |= remaining == 0;
    }
}
