/*
 * Turns a bonus that is read afresh on each pass into notices of change. Publish takes the whole
 * list of weapons, compares each tracked weapon's value with the one remembered under its runtime
 * id and calls the Tell delegate when there is news; ids that the pass did not meet are then
 * dropped. The static factories supply the comparison and the test for on that suit percents,
 * amounts and switches. Forget empties the memory, so the next values count as first ones.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Combat;

internal interface IWeaponBonusTracker
{
    /// <summary>Whether a rebuild without a board clears the remembered values, so that all weapons count as new.</summary>
    bool ForgetsWithBoard { get; }

    void Publish(IReadOnlyList<WeaponRuntime> runtimes);

    void Forget();
}

/// <summary>Remembers the last published value of one bonus for each weapon, and publishes only changes.</summary>
internal sealed class WeaponBonusTracker<T>(
    Func<WeaponRuntime, T> getValue, WeaponBonusTracker<T>.Tell tell, Func<T, T, bool> areSame, Func<T, bool> isOn)
    : IWeaponBonusTracker
{
    /// <summary>
    /// Pass is the number of the last Publish that saw the weapon; an older number marks a weapon
    /// that has left the list.
    /// </summary>
    private readonly Dictionary<string, (T Value, int Pass)> _lastByRuntimeId = new(StringComparer.Ordinal);
    private readonly List<string> _goneRuntimeIds = [];

    private int _pass;

    public delegate void Tell(WeaponRuntime runtime, T previous, T current, bool isInitialState);

    /// <summary>The only kind of weapon that is tracked; null for all.</summary>
    public string? WeaponId { get; init; }

    /// <summary>A first value that is off is remembered too, so the next one counts as a change and not as a first.</summary>
    public bool RemembersOffAtFirst { get; init; }

    /// <summary>
    /// When false, a first value that is on is stored in silence and only later changes are told.
    /// </summary>
    public bool TellsFirst { get; init; } = true;

    /// <summary>
    /// When false, a drop to off is stored but not told, so a return to the old value is told
    /// again.
    /// </summary>
    public bool TellsOff { get; init; } = true;

    public bool ForgetsWithBoard { get; init; }

    public void Publish(IReadOnlyList<WeaponRuntime> runtimes)
    {
        _pass++;
        for (var i = 0; i < runtimes.Count; i++)
        {
            var runtime = runtimes[i];
            if (!string.IsNullOrEmpty(runtime.RuntimeId)
                && (WeaponId is null || string.Equals(runtime.WeaponId, WeaponId, StringComparison.OrdinalIgnoreCase)))
                Publish(runtime);
        }

        foreach (var (runtimeId, last) in _lastByRuntimeId)
        {
            if (last.Pass != _pass) _goneRuntimeIds.Add(runtimeId);
        }

        // A weapon missing from the list loses its memory here and counts as new when it returns,
        // so callers must pass the full roster.
        foreach (var runtimeId in _goneRuntimeIds) _lastByRuntimeId.Remove(runtimeId);
        _goneRuntimeIds.Clear();
    }

    public void Forget() => _lastByRuntimeId.Clear();

    private void Publish(WeaponRuntime runtime)
    {
        var value = getValue(runtime);
        var isKnown = _lastByRuntimeId.TryGetValue(runtime.RuntimeId, out var last);
        if (!isKnown && !isOn(value) && !RemembersOffAtFirst) return;
        _lastByRuntimeId[runtime.RuntimeId] = (value, _pass);
        // With the default settings the values 0, 10, 0, 10 tell nothing, then 0 to 10 as a first
        // value, then 10 to 0, then 0 to 10 as a plain change.
        var isNews = isKnown ? !areSame(last.Value, value) : TellsFirst && isOn(value);
        if (isNews && (TellsOff || isOn(value))) tell(runtime, isKnown ? last.Value : default!, value, !isKnown);
    }
}

internal static class WeaponBonusTracker
{
    public static WeaponBonusTracker<float> Percent(
        Func<WeaponRuntime, float> getValue, WeaponBonusTracker<float>.Tell tell, string? weaponId = null,
        bool remembersOffAtFirst = false, bool tellsFirst = true, bool forgetsWithBoard = false) =>
        new(getValue, tell, Numbers.Approximately, value => value > 0f)
        {
            WeaponId = weaponId,
            RemembersOffAtFirst = remembersOffAtFirst,
            TellsFirst = tellsFirst,
            ForgetsWithBoard = forgetsWithBoard,
        };

    public static WeaponBonusTracker<int> Amount(
        Func<WeaponRuntime, int> getValue, WeaponBonusTracker<int>.Tell tell, string? weaponId = null,
        bool remembersOffAtFirst = false) =>
        new(getValue, tell, (a, b) => a == b, value => value > 0)
        {
            WeaponId = weaponId,
            RemembersOffAtFirst = remembersOffAtFirst,
            ForgetsWithBoard = true,
        };

    public static WeaponBonusTracker<bool> Switch(Func<WeaponRuntime, bool> getValue, WeaponBonusTracker<bool>.Tell tell) =>
        new(getValue, tell, (a, b) => a == b, value => value) { ForgetsWithBoard = true };
}
