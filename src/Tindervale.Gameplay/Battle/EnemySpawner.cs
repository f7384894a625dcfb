/*
 * Builds enemies from unit configs and puts them on the road. Each path follows the same order:
 * Create makes the runtime, the movement service places it, and Add lists and announces it. Wave
 * spawns and summons also carry over the part of the frame left after their spawn moment, while
 * split children and debug enemies start at a given fraction of the road. The enemy counter is
 * shared by all paths, which keeps runtime ids unique within one spawner.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Gameplay.Battle;

/// <summary>Makes every enemy of a run: those of the waves, summons, split children and the developer's.</summary>
internal sealed class EnemySpawner(
    BattleUnits units, EnemyMovementService movement, RunState runState, IAudioService? audioService,
    Action<EnemyRuntime> onSpawned)
{
    /// <summary>
    /// Unit ids already logged as unknown, so a wave that repeats one logs it once.
    /// </summary>
    private readonly HashSet<string> _reportedUnitIds = new(StringComparer.Ordinal);
    private int _enemyCounter;

    /// <param name="maxHp">HP with every multiplier.</param>
    public void SpawnFromWave(in WaveSpawnRequestData request, int maxHp)
    {
        var unitId = units.ResolveUnitId(request.UnitId, request.RowRuntimeId);
        if (!units.TryGet(unitId, out var unit))
        {
            // The wave goes on without it; a level with a typo is still a level.
            if (_reportedUnitIds.Add(unitId)) Log.Error("Unit config not found for unitId: " + unitId);
            return;
        }

        var enemy = Create(unit, request.SourceRow.roundId, request.SourceRow.waveId, request.RowRuntimeId, maxHp);
        movement.InitializeEnemy(enemy);
        // Zero still counts as pending, so such an enemy's next movement step lasts 0 seconds
        // instead of a full frame.
        enemy.SetPendingInitialMovementDelta(request.MovementOvershootSeconds);
        Add(enemy, withSound: true);
    }

    /// <summary>
    /// Returns false with a null enemy when the source is dead or the unit is unknown. The summon
    /// takes its round and wave from the source, but its HP comes from the caller.
    /// </summary>
    public bool TrySpawnSummoned(
        EnemyRuntime? source, string? summonUnitId, int maxHp, [NotNullWhen(true)] out EnemyRuntime? summoned,
        float movementOvershootSeconds)
    {
        summoned = null;
        if (source is not { IsAlive: true }) return false;
        if (string.IsNullOrWhiteSpace(summonUnitId))
        {
            Log.Error("BattleController cannot spawn summoned enemy because summonUnitId is empty.");
            return false;
        }

        if (!units.TryGet(summonUnitId, out var unit))
        {
            Log.Error($"BattleController cannot spawn summoned enemy because unitId '{summonUnitId}' was not found.");
            return false;
        }

        summoned = Create(unit, source.RoundId, source.WaveId, source.RowId + "_summoned", maxHp);
        movement.InitializeEnemyFromSource(summoned, source);
        summoned.SetPendingInitialMovementDelta(movementOvershootSeconds);
        Add(summoned, withSound: true);
        return true;
    }

    /// <summary>Leaves the children of a dead enemy on the road, spread around the place where it fell.</summary>
    public void SplitOnDeath(EnemyRuntime parent)
    {
        if (!units.TryGet(parent.UnitId, out var parentUnit)) return;
        // Without a usable split config the parent just dies, with no log entry; only an unknown
        // child unit is reported.
        if (parentUnit.bossAbility?.splitOnDeath is not { splitCount: >= 1, splitHpFromParentMaxHpMultiplier: > 0f } split
            || string.IsNullOrWhiteSpace(split.splitUnitId)) return;
        if (!units.TryGet(split.splitUnitId, out var childUnit))
        {
            Log.Error(
                $"BattleController cannot split enemy on death because splitUnitId '{split.splitUnitId}' was not found "
                + $"for unitId '{parent.UnitId}'.");
            return;
        }

        // Every child gets this share of the parent's maximum HP, not a part of one divided pool:
        // 0.3 of 500 gives each child 150.
        var childHp = Numbers.RoundToInt(split.splitHpFromParentMaxHpMultiplier * parent.MaxHp);
        var progress = movement.GetNormalizedPathProgress(parent);
        var spread = MathF.Max(0f, split.splitOffsetPercent);
        for (var i = 0; i < split.splitCount; i++)
        {
            // Spaces the children evenly from -spread to +spread: three children at 0.1 get -0.1,
            // 0 and 0.1. A single child stays at the centre, which also avoids dividing by zero.
            var offset = split.splitCount == 1 ? 0f : 2f * spread * ((float)i / (split.splitCount - 1)) - spread;
            var child = Create(
                childUnit, parent.RoundId, parent.WaveId, FormattableString.Invariant($"{parent.RowId}_split_{i}"), childHp);
            movement.InitializeEnemyAtNormalizedPath(child, progress + offset);
            Add(child, withSound: false);
        }
    }

    /// <summary>An enemy that stands still where the developer wants it.</summary>
    public void SpawnForDebug(UnitTypeConfigData unit, WaveDefinition wave, int maxHp, float normalizedPath)
    {
        var enemy = Create(unit, wave.RoundId, wave.WaveId, "debug_spawn", maxHp);
        enemy.SetDebugImmobile(true);
        movement.InitializeEnemyAtNormalizedPath(enemy, normalizedPath);
        Add(enemy, withSound: true);
    }

    /// <summary>
    /// HP is at least 1, because an enemy created with 0 would be alive yet fail
    /// EnemyQueryService.IsValidTarget. The counter rises before use, so the first id is enemy_1.
    /// </summary>
    private EnemyRuntime Create(UnitTypeConfigData unit, int roundId, int waveId, string rowId, int maxHp) => new(
        FormattableString.Invariant($"enemy_{++_enemyCounter}"), roundId, waveId, rowId, unit.unitId, unit.isBoss,
        Math.Max(1, maxHp), unit.armor, unit.speed, unit.passive, unit.bossAbility);

    /// <summary>
    /// Call it only after placing the enemy: onSpawned runs at once and finds it already in
    /// AliveEnemies.
    /// </summary>
    private void Add(EnemyRuntime enemy, bool withSound)
    {
        runState.AliveEnemies.Add(enemy);
        if (withSound) audioService?.PlaySfx(enemy.IsBoss ? ESound.Battle_BossSpawn : ESound.Battle_RoarEnemy);
        onSpawned(enemy);
    }
}
