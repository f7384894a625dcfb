/*
 * Launches the projectiles and waves of four abilities. The snake barrage fires its first shot at
 * once and the firefighter's first wave comes after a delay; the tick methods send the rest, using
 * the weapon and handlers stored when the barrage began. The tomahawk and the mutant's acid launch
 * everything at the start. The ids of their projectiles go into _pendingWorldEffectProjectileIds,
 * where ConsumeAbilitySpawnedWorldEffectProjectile looks them up on landing.
 */
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Projectiles;

namespace Tindervale.Gameplay.Combat.Abilities;

// Abilities that throw things, some of them over a while.
public sealed partial class WeaponActiveAbilityEffectService
{
    /// <summary>
    /// The wait before the first wave only; later waves are ShotDelay apart.
    /// </summary>
    private const float FirefighterWaveInitialDelaySeconds = 1f;
    private const string RandomTargetReason = "ability_random_target";
    /// <summary>
    /// The number of the throw is added, so each throw gives the random service a reason of its
    /// own.
    /// </summary>
    private const string MutantPathReason = "mutant_ability_path_target_";

    private readonly List<GreenSnakeBarrageRuntime> _greenSnakeBarrages = [];
    private readonly List<FirefighterWaveBarrageRuntime> _firefighterWaveBarrages = [];
    /// <summary>
    /// Filled by RememberProjectile. An id is taken out when it is consumed, so asking again for
    /// the same projectile gives false.
    /// </summary>
    private readonly HashSet<string> _pendingWorldEffectProjectileIds = new(StringComparer.Ordinal);

    /// <summary>Whether a landed projectile is one that leaves an area; true once for each.</summary>
    public bool ConsumeAbilitySpawnedWorldEffectProjectile(string? projectileRuntimeId) =>
        !string.IsNullOrWhiteSpace(projectileRuntimeId) && _pendingWorldEffectProjectileIds.Remove(projectileRuntimeId);

    /// <summary>
    /// Whether the cast's barrage is running; its last wave will then end the cast, whatever the weapon's animation does.
    /// </summary>
    public bool HasRunningFirefighterWaveBarrage(WeaponRuntime? weapon, long castToken)
    {
        foreach (var barrage in _firefighterWaveBarrages)
        {
            if (weapon is not null && IsOf(barrage.SourceRuntime.RuntimeId, barrage.CastToken, weapon, castToken)) return true;
        }

        return false;
    }

    private void StartGreenSnakeBarrage(
        WeaponRuntime weapon, long castToken, BattleController? battleController, AbilityProjectileSpawnHandler? projectileSpawnHandler)
    {
        if (weapon.ActiveAbility.ProjectileCount < 1) return;
        // A repeated start for the same cast replaces the barrage instead of running two side by
        // side.
        var earlier = _greenSnakeBarrages.FindIndex(other => IsOf(other.SourceRuntime.RuntimeId, other.CastToken, weapon, castToken));
        if (earlier >= 0) _greenSnakeBarrages.RemoveAt(earlier);
        var barrage = new GreenSnakeBarrageRuntime(weapon, castToken, battleController, projectileSpawnHandler)
        {
            RemainingShots = weapon.ActiveAbility.ProjectileCount,
        };
        // With a count of 5 one shot goes off now and four are left to the ticks. A count of 1 is
        // never put on the list.
        FireGreenSnakeShot(barrage, 0f);
        if (barrage.RemainingShots > 0) _greenSnakeBarrages.Add(barrage);
    }

    /// <summary>Without an enemy on the road the shot is spent all the same.</summary>
    private void FireGreenSnakeShot(GreenSnakeBarrageRuntime barrage, float initialSimulationSeconds)
    {
        if (barrage.BattleController is null || barrage.AbilityProjectileSpawnHandler is null)
        {
            // Nothing can be fired without these two, so the barrage is emptied and its caller
            // does not keep it.
            barrage.RemainingShots = 0;
            return;
        }

        var weapon = barrage.SourceRuntime;
        barrage.RemainingShots--;
        // The next wait starts from the full delay. The time by which this shot was late goes to
        // the projectile instead, as initialSimulationSeconds.
        barrage.TimeUntilNextShot = weapon.ActiveAbility.ShotDelay;
        if (GetRandomAliveEnemy(barrage.BattleController, weapon) is { } enemy)
        {
            // Damage and charges are read anew for each shot, so changes to the weapon during the
            // barrage count.
            barrage.AbilityProjectileSpawnHandler(
                weapon, enemy, Math.Max(0, weapon.EffectiveStats.damage), weapon.ActiveAbility.EffectCharges, true,
                initialSimulationSeconds);
        }
    }

    private EnemyRuntime? GetRandomAliveEnemy(BattleController battleController, WeaponRuntime weapon)
    {
        // The copy lets the dead be removed without touching the battle's own list. When nobody is
        // left, no random number is drawn.
        var candidates = _enemyLists.Copy(battleController.RunState.AliveEnemies);
        candidates.RemoveAll(static enemy => !enemy.IsAlive);
        var enemy = candidates.Count > 0
            ? candidates[_randomService.RangeInt(0, candidates.Count, RandomTargetReason, weapon.RuntimeId)]
            : null;
        _enemyLists.Return(candidates);
        return enemy;
    }

    /// <summary>Fires at most one shot a barrage in each frame, however long the frame is.</summary>
    private void TickGreenSnakeBarrages(float deltaTime)
    {
        for (var i = _greenSnakeBarrages.Count - 1; i >= 0; i--)
        {
            var barrage = _greenSnakeBarrages[i];
            // With 0.01 seconds to wait and a frame of 0.05 the shot is 0.04 late. A negative
            // value means that the wait goes on.
            var overshoot = deltaTime - barrage.TimeUntilNextShot;
            barrage.TimeUntilNextShot = MathF.Max(0f, -overshoot);
            if (overshoot < 0f) continue;
            FireGreenSnakeShot(barrage, overshoot);
            if (barrage.RemainingShots < 1) _greenSnakeBarrages.RemoveAt(i);
        }
    }

    private void StartFirefighterWaveBarrage(
        WeaponRuntime weapon, long castToken, AbilityVerticalWaveSpawnHandler? verticalWaveSpawnHandler)
    {
        // Checked before the older barrage is removed, so a start that cannot run leaves it alone.
        if (verticalWaveSpawnHandler is null || weapon.ActiveAbility.ProjectileCount < 1) return;
        _firefighterWaveBarrages.RemoveAll(other => IsOf(other.SourceRuntime.RuntimeId, other.CastToken, weapon, castToken));
        _firefighterWaveBarrages.Add(new FirefighterWaveBarrageRuntime(weapon, castToken, verticalWaveSpawnHandler)
        {
            RemainingWaves = weapon.ActiveAbility.ProjectileCount,
            TimeUntilNextWave = FirefighterWaveInitialDelaySeconds,
        });
    }

    private void TickFirefighterWaveBarrages(float deltaTime)
    {
        for (var i = _firefighterWaveBarrages.Count - 1; i >= 0; i--)
        {
            var barrage = _firefighterWaveBarrages[i];
            // Time beyond the wait is dropped here, unlike in the snake barrage, and at most one
            // wave starts in a frame.
            barrage.TimeUntilNextWave = MathF.Max(0f, barrage.TimeUntilNextWave - deltaTime);
            if (barrage.TimeUntilNextWave > 0f) continue;
            var weapon = barrage.SourceRuntime;
            barrage.RemainingWaves--;
            // With three waves and a ShotDelay of 0.5 they start about 1, 1.5 and 2 seconds after
            // the barrage began, and the finish is reported along with the third.
            barrage.TimeUntilNextWave = weapon.ActiveAbility.ShotDelay;
            barrage.AbilityVerticalWaveSpawnHandler(weapon);
            if (barrage.RemainingWaves > 0) continue;
            // Removed before the event, so a listener that calls HasRunningFirefighterWaveBarrage
            // for this cast gets false.
            _firefighterWaveBarrages.RemoveAt(i);
            OnFirefighterWaveBarrageFinished?.Invoke(weapon, barrage.CastToken);
        }
    }

    /// <summary>Throws at the enemy nearest the base; where it lands, an area stays.</summary>
    private void StartTomahawkThrownField(
        WeaponRuntime weapon, BattleController? battleController, AbilityProjectileLaunchHandler? projectileLaunchHandler)
    {
        EnemyRuntime? target = null;
        // No battle counts as an empty road. The greatest PathDistance wins, and on a tie the
        // enemy found first stays the target.
        foreach (var enemy in battleController?.RunState.AliveEnemies ?? [])
        {
            if (EnemyQueryService.IsValidTarget(enemy) && (target is null || enemy.PathDistance > target.PathDistance)) target = enemy;
        }

        if (target is not null)
        {
            RememberProjectile(projectileLaunchHandler?.Invoke(
                weapon, target, ProjectilePayloadType.AbilitySpawnedWorldEffect, true, true));
        }
    }

    private void StartMutantAcidMassBarrage(
        WeaponRuntime weapon, AbilityWorldProjectileLaunchHandler? worldProjectileLaunchHandler,
        AbilityPathWorldPositionResolver? pathWorldPositionResolver)
    {
        if (worldProjectileLaunchHandler is null || pathWorldPositionResolver is null) return;
        ref readonly var stats = ref weapon.ActiveAbility.SpawnedWorldEffectStats;
        // The two bounds may come in either order and are kept within 0 to 1: 1.4 and 0.3 become
        // 0.3 and 1.
        var from = Numbers.Clamp01(MathF.Min(stats.minNormalizedPath, stats.maxNormalizedPath));
        var to = Numbers.Clamp01(MathF.Max(stats.minNormalizedPath, stats.maxNormalizedPath));
        for (var i = 0; i < weapon.ActiveAbility.ProjectileCount; i++)
        {
            var point = _randomService.RangeFloat(
                from, to, MutantPathReason + i.ToString(CultureInfo.InvariantCulture), weapon.RuntimeId);
            // A point without a world position is skipped and not drawn again, so fewer
            // projectiles than ProjectileCount may fly.
            if (pathWorldPositionResolver(point, out var position))
            {
                RememberProjectile(worldProjectileLaunchHandler(
                    weapon, position, ProjectilePayloadType.AbilitySpawnedWorldEffect, true));
            }
        }
    }

    /// <summary>
    /// A missing handler or a launch without an id leaves nothing to remember.
    /// </summary>
    private void RememberProjectile(string? runtimeId)
    {
        if (!string.IsNullOrWhiteSpace(runtimeId)) _pendingWorldEffectProjectileIds.Add(runtimeId);
    }
}
