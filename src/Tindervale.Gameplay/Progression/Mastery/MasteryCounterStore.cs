/*
 * Keeps one weapon's mastery counters both in a dictionary, for lookup by effect id, and in a
 * list, for a stable order. Both hold the same counter objects, so additions and removals must
 * touch both. Writes go through GetOrCreate, which makes a missing counter on first use, and the
 * counter itself applies cap and threshold. Copying between stores clones the counters, so two
 * stores never share one.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>All counters of one weapon, by the id of the mastery effect that owns each. A blank id names none.</summary>
public sealed class MasteryCounterStore
{
    private readonly Dictionary<string, MasteryCounterState> _counterByEffectId = new(StringComparer.Ordinal);
    private readonly List<MasteryCounterState> _counters = [];

    /// <summary>The counters, in the order in which they were first written.</summary>
    public IReadOnlyList<MasteryCounterState> Counters => _counters;

    public int Count => _counters.Count;

    public bool TryGetCounter(string? effectId, [NotNullWhen(true)] out MasteryCounterState? counter)
    {
        // Needed because a blank id skips the lookup that would otherwise assign the out value.
        counter = null;
        return !string.IsNullOrWhiteSpace(effectId) && _counterByEffectId.TryGetValue(effectId.Trim(), out counter);
    }

    /// <summary>
    /// A new counter starts at 0 without cap or threshold; the write that follows supplies them.
    /// Null only for a blank id.
    /// </summary>
    public MasteryCounterState? GetOrCreate(string? effectId)
    {
        if (string.IsNullOrWhiteSpace(effectId)) return null;
        if (TryGetCounter(effectId, out var counter)) return counter;
        counter = new MasteryCounterState(effectId);
        Append(counter);
        return counter;
    }

    /// <summary>
    /// Cap, threshold and persistence replace those of earlier writes. Adding 3 to a value of 4
    /// with cap 5 leaves 5. A blank id yields the default change, whose effect id is null.
    /// </summary>
    public MasteryCounterChange Add(
        string? effectId, int amount, int cap, int threshold, MasteryCounterPersistence persistence) =>
        GetOrCreate(effectId)?.Add(amount, cap, threshold, persistence) ?? default;

    public MasteryCounterChange SetValue(
        string? effectId, int value, int cap, int threshold, MasteryCounterPersistence persistence) =>
        GetOrCreate(effectId)?.SetValue(value, cap, threshold, persistence) ?? default;

    /// <summary>
    /// Only the value returns to 0; the counter keeps its cap, threshold and place in the list.
    /// True means that the counter exists, even if it was 0 already.
    /// </summary>
    public bool Reset(string? effectId)
    {
        if (!TryGetCounter(effectId, out var counter)) return false;
        counter.Reset();
        return true;
    }

    public void ResetAll(bool includePersistent)
    {
        foreach (var counter in _counters)
        {
            // Persistence is that of the counter's last write, so a later write can change whether
            // it survives this.
            if (includePersistent || counter.Persistence != MasteryCounterPersistence.PersistBetweenWaves) counter.Reset();
        }
    }

    public void Clear()
    {
        _counterByEffectId.Clear();
        _counters.Clear();
    }

    public void ReplaceFrom(MasteryCounterStore? source)
    {
        // Clearing first would empty the source too if it were this store. A null source, by
        // contrast, leaves the store empty.
        if (ReferenceEquals(source, this)) return;
        Clear();
        if (source is null) return;
        foreach (var counter in source._counters) AddClone(counter);
    }

    /// <summary>Adds a copy of the counter, replacing one with the same id.</summary>
    public void AddClone(MasteryCounterState? counter)
    {
        if (counter is null || counter.EffectId.Length == 0) return;
        // The old counter must leave the list as well, or it would be listed beside its copy. The
        // copy goes to the end, not to the old position.
        if (_counterByEffectId.Remove(counter.EffectId, out var replaced)) _counters.Remove(replaced);
        Append(counter.Clone());
    }

    /// <summary>Adds the counters of a weapon that was merged into this store's weapon.</summary>
    public void CombineFrom(MasteryCounterStore? source)
    {
        // Combining a store with itself would add each value to itself.
        if (source is null || ReferenceEquals(source, this)) return;
        foreach (var other in source._counters)
        {
            if (GetOrCreate(other.EffectId) is not { } counter) continue;
            var persists = counter.Persistence == MasteryCounterPersistence.PersistBetweenWaves
                || other.Persistence == MasteryCounterPersistence.PersistBetweenWaves;
            // Values add up under the larger cap and threshold: 3 with cap 5 and 4 with cap 8 give
            // 7 with cap 8. One persistent side makes the result persistent.
            counter.Add(
                other.Value, Math.Max(counter.Cap, other.Cap), Math.Max(counter.Threshold, other.Threshold),
                persists ? MasteryCounterPersistence.PersistBetweenWaves : MasteryCounterPersistence.ResetBetweenWaves);
        }
    }

    public MasteryCounterStore Clone()
    {
        var clone = new MasteryCounterStore();
        clone.ReplaceFrom(this);
        return clone;
    }

    /// <summary>Lists the counters, such as "hits=3/5[persist],kills=1".</summary>
    public string BuildDebugSummary()
    {
        var text = new StringBuilder();
        foreach (var counter in _counters)
        {
            if (counter.EffectId.Length == 0) continue;
            if (text.Length > 0) text.Append(',');
            text.Append(counter.EffectId).Append('=').Append(counter.Value);
            // A cap of 0 means no limit and is not printed.
            if (counter.Cap > 0) text.Append('/').Append(counter.Cap);
            if (counter.Persistence == MasteryCounterPersistence.PersistBetweenWaves) text.Append("[persist]");
        }

        return text.ToString();
    }

    /// <summary>
    /// The id must not be in the store yet: the dictionary would replace its entry, but the list
    /// would keep both.
    /// </summary>
    private void Append(MasteryCounterState counter)
    {
        _counterByEffectId[counter.EffectId] = counter;
        _counters.Add(counter);
    }
}
