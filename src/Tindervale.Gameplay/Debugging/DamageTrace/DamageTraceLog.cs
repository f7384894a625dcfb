/*
 * Collects hits and world effects up to a limit each and turns them into one text. Each hit goes
 * through TryCount first, which updates the sums; only if that returns true should the caller
 * build a DamageTraceEvent and pass it to Keep, which takes its index from the running count.
 * World effects are stored as finished lines by AddWorldEffect and have no part in the sums. Clear
 * empties all of it and restarts the clock.
 */
using System.Text;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Debugging.DamageTrace;

/// <summary>The hits and world effects of a battle, as a text for balancing. Hits that find no room still count in the sums.</summary>
public sealed class DamageTraceLog
{
    /// <summary>The most hits, and besides the most world effects, that are kept.</summary>
    public const int MaxEventCount = 1024;

    private const int SmallestText = 1024;
    /// <summary>
    /// Only an estimate for the first size of the text buffer: 10 hits reserve 4200 characters,
    /// while 2 would need 840 and get the minimum of 1024. A longer line just makes the buffer
    /// grow.
    /// </summary>
    private const int UsualLineLength = 420;

    private readonly List<DamageTraceEvent> _events = new(MaxEventCount);
    private readonly List<string> _worldEffectEvents = new(MaxEventCount);

    // A single debug kill deals a million, so the sums of a long trace need the room.
    private int _totalEventCount;
    private long _totalBaseDamage;
    private long _totalResolvedDamage;
    private long _totalAppliedDamage;
    private long _totalOverkillDamage;
    private int _killCount;
    private int _criticalHitCount;
    private int _knownCriticalRollCount;
    private double _startedAt = Time.Real;

    public int EventCount => _events.Count;

    public int DroppedEventCount { get; private set; }

    private float ElapsedSeconds => (float)Math.Max(0, Time.Real - _startedAt);

    /// <summary>
    /// Moves the zero point for later entries only; times already stored stay as they are.
    /// </summary>
    public void RestartClock() => _startedAt = Time.Real;

    public void Clear()
    {
        _events.Clear();
        _worldEffectEvents.Clear();
        (_totalEventCount, DroppedEventCount, _killCount, _criticalHitCount, _knownCriticalRollCount) = (0, 0, 0, 0, 0);
        (_totalBaseDamage, _totalResolvedDamage, _totalAppliedDamage, _totalOverkillDamage) = (0, 0, 0, 0);
        RestartClock();
    }

    /// <summary>Counts a hit. False when there is no room to keep it.</summary>
    public bool TryCount(in DamageAppliedData hit)
    {
        // Counting comes before the check for room, so the sums cover dropped hits too. After 1030
        // hits with 1024 kept, the total is 1030 and 6 are dropped.
        _totalEventCount++;
        // Negative amounts count as 0, as they do in DamageTraceEvent, so the sums agree with the
        // printed lines.
        _totalBaseDamage += Math.Max(0, hit.Request.BaseDamage);
        _totalResolvedDamage += Math.Max(0, hit.ResolvedDamage.FinalDamage);
        _totalAppliedDamage += Math.Max(0, hit.AppliedDamage);
        _totalOverkillDamage += hit.OverkillDamage;
        if (hit.Killed) _killCount++;
        // Matches a failed roll as well as a critical one; only null, an unknown roll, is left out
        // of both counters.
        if (hit.Request.DebugContext.IsCritical is { } isCritical)
        {
            _knownCriticalRollCount++;
            if (isCritical) _criticalHitCount++;
        }

        if (_events.Count < MaxEventCount) return true;
        DroppedEventCount++;
        return false;
    }

    /// <summary>Keeps the hit that was counted last.</summary>
    public void Keep(DamageTraceEvent hit)
    {
        // The count already includes this hit, so the first index is 1. Keep has to run before the
        // next TryCount, or the hit gets the wrong number. It doesn't check the limit itself.
        hit.eventIndex = _totalEventCount;
        hit.elapsedSeconds = ElapsedSeconds;
        _events.Add(hit);
    }

    public void AddWorldEffect(string phase, SpawnedWorldEffectRuntime? effect, WeaponRuntime? source, WeaponMasteryRunContext? masteries)
    {
        // Effects beyond the limit are left out without being counted, unlike hits.
        if (effect is null || _worldEffectEvents.Count >= MaxEventCount) return;
        // An effect with less than 1 damage of its own shows the weapon's: 0 on the effect and 12
        // on the weapon gives 12, and without a weapon 0.
        var damage = effect.Stats.damage >= 1 ? effect.Stats.damage : source?.EffectiveStats.damage ?? 0;
        // Formatted at once, because state and remaining lifetime belong to a running effect and
        // may differ by the time the text is built.
        _worldEffectEvents.Add(
            FormattableString.Invariant($"WorldEffect {phase} frame={Time.Frame} t={DebugText.Number(ElapsedSeconds)}")
            + $" effect={effect.EffectType} id={effect.RuntimeId} weapon={effect.WeaponId} source={effect.SourceWeaponRuntimeId}"
            + $" state={effect.State} remainingLifetime={DebugText.Number(effect.RemainingLifetime)}"
            + FormattableString.Invariant($" damage={damage} mastery={MasteryDebugText.Summarize(masteries, source)}"));
    }

    public string BuildText(string? label, bool isRecording)
    {
        var text = new StringBuilder(Math.Max(SmallestText, _events.Count * UsualLineLength));
        text.Append($"Battle Damage Trace: label={DebugText.Or(label, "none")}, recording={DebugText.Flag(isRecording)}")
            .Append(FormattableString.Invariant($", events={_events.Count}, worldEffects={_worldEffectEvents.Count}"))
            .Append(FormattableString.Invariant($", totalEvents={_totalEventCount}, dropped={DroppedEventCount}"))
            .Append(FormattableString.Invariant($", base={_totalBaseDamage}, resolved={_totalResolvedDamage}"))
            .Append(FormattableString.Invariant($", applied={_totalAppliedDamage}, overkill={_totalOverkillDamage}"))
            .Append(FormattableString.Invariant($", kills={_killCount}, crits={_criticalHitCount}/{_knownCriticalRollCount}\n"));
        // World effects form a block ahead of the hits; use frame and t to put the two in order of
        // time.
        foreach (var line in _worldEffectEvents) text.Append(line).Append('\n');
        // Reads the large structs in place instead of copying each one. The list must not grow or
        // shrink during this loop, since the span would no longer match it.
        foreach (ref readonly var hit in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_events)) hit.AppendTo(text);
        // Looks at hits alone, so this sentence can follow lines about world effects.
        if (_events.Count == 0) text.Append("No damage events recorded.");
        return text.ToString();
    }
}
