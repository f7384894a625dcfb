using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>What becomes of a counter when the next prep phase begins.</summary>
public enum MasteryCounterPersistence
{
    ResetBetweenWaves = 0,
    PersistBetweenWaves = 1,
}

/// <summary>What one weapon has counted for one mastery effect in this run: hits, kills, milliseconds of a timer.</summary>
public sealed class MasteryCounterState
{
    public MasteryCounterState(
        string? effectId, int value = 0, int cap = 0, int threshold = 0,
        MasteryCounterPersistence persistence = MasteryCounterPersistence.ResetBetweenWaves)
    {
        EffectId = string.IsNullOrWhiteSpace(effectId) ? "" : effectId.Trim();
        SetValue(value, cap, threshold, persistence);
    }

    public string EffectId { get; }

    public int Value { get; private set; }

    /// <summary>The highest value of the counter; 0 for no limit.</summary>
    public int Cap { get; private set; }

    /// <summary>The value at which the effect fires; 0 is never.</summary>
    public int Threshold { get; private set; }

    public MasteryCounterPersistence Persistence { get; private set; }

    public bool IsAtCap => Cap > 0 && Value >= Cap;

    public bool HasReachedThreshold => Threshold > 0 && Value >= Threshold;

    /// <summary>Sets the value, and replaces cap, threshold and persistence too.</summary>
    public MasteryCounterChange SetValue(int value, int cap, int threshold, MasteryCounterPersistence persistence)
    {
        var previous = Value;
        Cap = Math.Max(0, cap);
        Threshold = Math.Max(0, threshold);
        Persistence = persistence;
        Value = Cap > 0 ? Math.Clamp(value, 0, Cap) : Math.Max(0, value);
        return new MasteryCounterChange(EffectId, previous, Value, Cap, Threshold, persistence);
    }

    public MasteryCounterChange Add(int amount, int cap, int threshold, MasteryCounterPersistence persistence) =>
        SetValue(Numbers.AddSaturated(Value, amount), cap, threshold, persistence);

    public void Reset() => Value = 0;

    public MasteryCounterSnapshot ToSnapshot() => new(EffectId, Value, Cap, Threshold, Persistence);

    public MasteryCounterState Clone() => new(EffectId, Value, Cap, Threshold, Persistence);
}

/// <summary>What one write did to a counter. An empty effect id says that nothing was written.</summary>
public readonly record struct MasteryCounterChange(
    string? EffectId, int PreviousValue, int CurrentValue, int Cap, int Threshold, MasteryCounterPersistence Persistence)
{
    public bool HasChanged => PreviousValue != CurrentValue;

    /// <summary>Whether this write crossed the threshold.</summary>
    public bool WasThresholdReached => Threshold > 0 && PreviousValue < Threshold && CurrentValue >= Threshold;

    /// <summary>Whether this write brought the counter to its cap.</summary>
    public bool WasCapReached => Cap > 0 && PreviousValue < Cap && CurrentValue >= Cap;
}

/// <summary>A counter as views and tools see it.</summary>
public readonly record struct MasteryCounterSnapshot(
    string EffectId, int Value, int Cap, int Threshold, MasteryCounterPersistence Persistence)
{
    public bool IsAtCap => Cap > 0 && Value >= Cap;

    public bool HasReachedThreshold => Threshold > 0 && Value >= Threshold;
}
