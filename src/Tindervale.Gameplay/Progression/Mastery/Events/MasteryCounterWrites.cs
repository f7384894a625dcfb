using Tindervale.Gameplay.Combat;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

/// <summary>The ways in which several rules write counters.</summary>
internal static class MasteryCounterWrites
{
    /// <summary>Counts one more within the wave, up to the row's threshold. True when it is reached: the counter then starts anew.</summary>
    public static bool TryCountToThreshold(this WeaponRuntimeService roster, WeaponRuntime weapon, in WeaponMasteryEffectRow row)
    {
        roster.TryAddMasteryCounterCharge(
            weapon.RuntimeId, row.effectId, 1, row.threshold, row.threshold, MasteryCounterPersistence.ResetBetweenWaves, out var change);
        if (change.CurrentValue < row.threshold) return false;
        roster.EmptyCounter(weapon, row, MasteryCounterPersistence.ResetBetweenWaves);
        return true;
    }

    public static void EmptyCounter(
        this WeaponRuntimeService roster, WeaponRuntime weapon, in WeaponMasteryEffectRow row, MasteryCounterPersistence persistence) =>
        roster.TrySetMasteryCounterValue(weapon.RuntimeId, row.effectId, 0, row.threshold, row.threshold, persistence, out _);

    /// <summary>Lets the row's effect last for its whole duration from now.</summary>
    public static bool StartMasteryTimer(this WeaponRuntimeService roster, WeaponRuntime weapon, in WeaponMasteryEffectRow row)
    {
        var duration = WeaponMasteryCounterEventRules.DurationToCounterValue(row.durationSeconds);
        return roster.TrySetMasteryCounterValue(
            weapon.RuntimeId, WeaponMasteryCounterEventRules.BuildTimedCounterEffectId(row.effectId), duration, duration, 0,
            MasteryCounterPersistence.ResetBetweenWaves, out _);
    }
}
