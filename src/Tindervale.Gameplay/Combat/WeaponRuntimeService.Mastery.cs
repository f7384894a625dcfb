using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Mastery.Events;

namespace Tindervale.Gameplay.Combat;

// The weapons' mastery: what the run has unlocked, and the counters that combat drives.
public sealed partial class WeaponRuntimeService
{
    public event Action<WeaponRuntime, MasteryCounterChange>? OnMasteryCounterChanged;

    /// <summary>Raised after the change event when a counter crosses its threshold.</summary>
    public event Action<WeaponRuntime, MasteryCounterChange>? OnMasteryCounterThresholdReached;

    public WeaponMasteryRunContext? WeaponMasteryRunContext { get; private set; }

    /// <summary>Binds the mastery context and begins its run at once.</summary>
    public void BindWeaponMasteryRunContext(WeaponMasteryRunContext? context)
    {
        WeaponMasteryRunContext = context;
        context?.BeginRun();
    }

    public bool HasUnlockedMasteryEffect(WeaponRuntime? runtime, WeaponMasteryEffectType effectType)
    {
        if (runtime is null || WeaponMasteryRunContext is not { } context) return false;
        var rows = context.Snapshot.GetUnlockedEffectsForWeapon(runtime.WeaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            if (rows[i].effectType == effectType) return true;
        }

        return false;
    }

    /// <summary>
    /// Adds to a weapon's counter; returns false for an unknown weapon or a blank id. The caller refreshes the weapons' numbers.
    /// </summary>
    public bool TryAddMasteryCounterCharge(
        string? runtimeId, string? effectId, int amount, int cap, int threshold, MasteryCounterPersistence persistence,
        out MasteryCounterChange change)
    {
        change = default;
        if (!TryGetRuntime(runtimeId, out var runtime)) return false;
        change = runtime.MasteryCounters.Add(effectId, amount, cap, threshold, persistence);
        return ReportMasteryCounter(runtime, change);
    }

    public bool TrySetMasteryCounterValue(
        string? runtimeId, string? effectId, int value, int cap, int threshold, MasteryCounterPersistence persistence,
        out MasteryCounterChange change)
    {
        change = default;
        if (!TryGetRuntime(runtimeId, out var runtime)) return false;
        change = runtime.MasteryCounters.SetValue(effectId, value, cap, threshold, persistence);
        return ReportMasteryCounter(runtime, change);
    }

    /// <summary>Folds one weapon's counters into another's after a merge. The source's counters stay as they are.</summary>
    public bool TryCombineMasteryCounters(string? targetRuntimeId, string? sourceRuntimeId)
    {
        if (!TryGetRuntime(targetRuntimeId, out var target) || !TryGetRuntime(sourceRuntimeId, out var source)) return false;
        target.MasteryCounters.CombineFrom(source.MasteryCounters);
        return true;
    }

    public void ResetMasteryCounters(bool includePersistent)
    {
        foreach (var runtime in _runtimes)
        {
            var counters = runtime.MasteryCounters.Counters;
            for (var i = 0; i < counters.Count; i++)
            {
                var counter = counters[i];
                if (counter.Value <= 0
                    || (!includePersistent && counter.Persistence == MasteryCounterPersistence.PersistBetweenWaves)) continue;
                var change = counter.SetValue(0, counter.Cap, counter.Threshold, counter.Persistence);
                OnMasteryCounterChanged?.Invoke(runtime, change);
            }
        }
    }

    /// <summary>Advances the mastery timers. Returns true if a timer ran out or gave charges.</summary>
    public bool TickMasteryTimedEffects(float deltaTime)
    {
        if (!WeaponMasteryCounterEvents.TickMasteryTimedEffectTimers(WeaponMasteryRunContext, this, deltaTime)) return false;
        RefreshDerivedCombatState();
        return true;
    }

    private bool ReportMasteryCounter(WeaponRuntime runtime, in MasteryCounterChange change)
    {
        if (change.HasChanged)
        {
            OnMasteryCounterChanged?.Invoke(runtime, change);
            if (change.WasThresholdReached) OnMasteryCounterThresholdReached?.Invoke(runtime, change);
        }

        return !string.IsNullOrWhiteSpace(change.EffectId);
    }
}
