/*
 * Answers questions about a run's enemies from the unit list given to the constructor, which fills
 * an id lookup and two boss pools that do not change afterwards. Resolving an id turns the
 * random-boss placeholder into a drawn boss, the boss check scans a wave's slots, and the DPS
 * planning walks the rows and adds up HP and travel time. Only the draw uses randomness; planning
 * takes a fixed speed for the placeholder, so its result does not depend on which boss is drawn.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Units;

namespace Tindervale.Gameplay.Battle;

/// <summary>The kinds of enemies of a run, by id, and the bosses that stand in where a wave asks for any.</summary>
internal sealed class BattleUnits
{
    private const string RandomBossUnitId = "boss_random";

    private readonly Dictionary<string, UnitTypeConfigData> _unitsById = new(StringComparer.Ordinal);
    private readonly List<UnitTypeConfigData> _randomBossPool = [];
    private readonly List<UnitTypeConfigData> _bossFallbackPool = [];

    /// <summary>
    /// Null entries and empty ids are skipped, and a null list leaves the lookup and both pools
    /// empty. When an id occurs twice, the later entry wins the lookup.
    /// </summary>
    public BattleUnits(IReadOnlyList<UnitTypeConfigData?>? unitTypes)
    {
        foreach (var unit in unitTypes ?? [])
        {
            if (string.IsNullOrEmpty(unit?.unitId)) continue;
            _unitsById[unit.unitId] = unit;
            if (!unit.isBoss || string.IsNullOrWhiteSpace(unit.unitId)) continue;
            // A flagged boss joins both pools, so the fallback pool is empty only when the list
            // holds no boss with a usable id.
            _bossFallbackPool.Add(unit);
            if (unit.useInRandomBossPool) _randomBossPool.Add(unit);
        }
    }

    public bool TryGet(string? unitId, [NotNullWhen(true)] out UnitTypeConfigData? unit)
    {
        unit = null;
        return unitId is not null && _unitsById.TryGetValue(unitId, out unit);
    }

    /// <summary>Draws a boss where the row asks for any; every other id stays as it is.</summary>
    public string ResolveUnitId(string unitId, string rowId)
    {
        if (!IsRandomBoss(unitId)) return unitId;
        var pool = _randomBossPool;
        if (pool.Count == 0)
        {
            Log.Warning(
                "BattleController could not resolve boss_random from random boss pool because no boss has "
                + $"useInRandomBossPool=true. Falling back to all configured bosses. rowId={rowId}.");
            pool = _bossFallbackPool;
        }

        if (pool.Count == 0)
        {
            Log.Warning(
                "BattleController could not resolve boss_random because no boss units are configured. "
                + $"Falling back to unitId='{unitId}'. rowId={rowId}.");
            return unitId;
        }

        var boss = pool[EngineRandom.Range(0, pool.Count)];
        Log.Info($"BattleController resolved boss_random to unitId='{boss.unitId}' on rowId={rowId}.");
        return boss.unitId;
    }

    public bool HasBoss(WaveDefinition? wave)
    {
        foreach (var row in wave?.Rows ?? [])
        {
            for (var slot = 0; row.TryGetSlot(slot, out var unitId, out var count, out _); slot++)
            {
                if (count <= 0 || string.IsNullOrWhiteSpace(unitId)) continue;
                // The placeholder counts as a boss without a look at the pools; any other id is
                // trimmed and must be known.
                if (IsRandomBoss(unitId) || (TryGet(unitId.Trim(), out var unit) && unit.isBoss)) return true;
            }
        }

        return false;
    }

    /// <summary>
    /// The wave's total HP, and the time at which the last enemy of its slowest row would come to the base.
    /// </summary>
    public WaveDpsMetrics CalculateWaveDpsMetrics(
        IReadOnlyList<WaveRowConfigData>? rows, float pathLength, Func<int, int> applyPersistentHp)
    {
        var authoredHp = 0L;
        var persistentHp = 0L;
        var duration = 0f;
        foreach (var row in rows ?? [])
        {
            // Each row starts its own clock at its first exit delay, so rows overlap in time
            // instead of adding up.
            var time = MathF.Max(0f, row.GetResolvedFirstExitDelay());
            var periodicity = MathF.Max(0f, row.GetResolvedPeriodicity());
            for (var cycle = 0; cycle < row.GetResolvedCycleCount(); cycle++)
            {
                for (var slot = 0; row.TryGetSlot(slot, out var unitId, out var count, out var hp); slot++)
                {
                    if (count <= 0 || string.IsNullOrWhiteSpace(unitId)) continue;
                    if (WaveScheduler.IsPause(unitId))
                    {
                        time += count * periodicity;
                        continue;
                    }

                    // The row's first enemy leaves at the delay itself, so the opening slot has
                    // one gap fewer. With delay 2, periodicity 0.5 and a count of 5, its last
                    // enemy leaves at 2 + 0.5 * 4 = 4; a following slot of 3 ends at 5.5.
                    time += periodicity * (slot == 0 && cycle == 0 ? count - 1 : count);
                    // Widening to long before multiplying keeps a large count times HP from
                    // overflowing int.
                    authoredHp += (long)count * Math.Max(0, hp);
                    persistentHp += (long)count * Math.Max(0, applyPersistentHp(hp));
                    var speed = GetPlannedSpeed(unitId);
                    // The maximum is taken at each slot because a slow early enemy can arrive
                    // after a fast later one. With speed 0, as for an unknown id, only the exit
                    // time counts.
                    duration = MathF.Max(duration, speed > 0f ? time + pathLength / speed : time);
                }
            }
        }

        return new WaveDpsMetrics(authoredHp, persistentHp, duration);
    }

    private static bool IsRandomBoss(string unitId) =>
        unitId.AsSpan().Trim().Equals(RandomBossUnitId, StringComparison.OrdinalIgnoreCase);

    /// <summary>A unit's speed for planning; a random boss counts as the slowest of the pool.</summary>
    private float GetPlannedSpeed(string unitId)
    {
        if (!IsRandomBoss(unitId)) return TryGet(unitId, out var unit) ? MathF.Max(0f, unit.speed) : 0f;
        var slowest = 0f;
        foreach (var boss in _randomBossPool.Count > 0 ? _randomBossPool : _bossFallbackPool)
        {
            // Speeds of 0 or less are passed over, and slowest at 0 means none found yet: speeds
            // 0, 3 and 2 give 2.
            if (boss.speed > 0f && (slowest <= 0f || boss.speed < slowest)) slowest = boss.speed;
        }

        return slowest;
    }
}

/// <summary>A wave's planned HP and length.</summary>
/// <param name="PersistentAdjustedTotalHp">With the run's lasting HP multiplier alone.</param>
internal readonly record struct WaveDpsMetrics(long AuthoredTotalHp, long PersistentAdjustedTotalHp, float DurationSeconds)
{
    /// <summary>Damage a second that holds the wave off.</summary>
    public float PersistentTargetDps =>
        PersistentAdjustedTotalHp > 0 && DurationSeconds > 0f ? PersistentAdjustedTotalHp / DurationSeconds : 0f;
}
