/*
 * Keeps three mastery effects of the Mutant going, each through its own entry point.
 * SynchronizePuddleCount recounts the puddles on the road and writes the total into the counters
 * of the roster's Mutants, so it has to be called again whenever a puddle comes or goes.
 * TickTimedPuddleProjectiles is meant for each frame: IsTimeUp runs a timer down, and a due timer
 * leads to a random point on the path, a launch and a restarted timer.
 * TrySpawnBossKillPersistentPuddle reacts to a single kill. Timers and counts live in the weapons'
 * mastery counters, not in this class.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

/// <summary>The Mutant's puddles: how many there are, those that fly to the road by themselves, and those of killed bosses.</summary>
public static class WeaponMasteryMutantHandler
{
    private const string PuddlePathReason = "mutant_mastery_puddle_path";

    /// <summary>Sets every Mutant's counter to the number of puddles on the road. Returns true if one changed.</summary>
    /// <param name="excludedRuntimeId">A puddle that is about to go.</param>
    public static bool SynchronizePuddleCount(
        IReadOnlyList<SpawnedWorldEffectRuntime>? worldEffects, string? excludedRuntimeId, WeaponMasteryRunContext? context,
        WeaponRuntimeService? roster)
    {
        if (context is null || roster is null) return false;
        var hasChanged = false;
        var count = CountMutantPuddles(worldEffects, excludedRuntimeId);
        for (var i = 0; i < roster.Runtimes.Count; i++)
        {
            var weapon = roster.Runtimes[i];
            if (!IsMutantWeapon(weapon)) continue;
            var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapon.WeaponId);
            for (var row = 0; row < rows.Count; row++)
            {
                // The counter is set to the total rather than increased, so repeating the call
                // with the same puddles gives the same value. The write comes before the
                // HasChanged test: a row whose count stayed the same is still written but does not
                // make the result true.
                hasChanged |= rows[row].effectType == WeaponMasteryEffectType.PuddleCountDamageBonus
                    && roster.TrySetMasteryCounterValue(
                        weapon.RuntimeId, rows[row].effectId, count, 0, 0, MasteryCounterPersistence.ResetBetweenWaves, out var change)
                    && change.HasChanged;
            }
        }

        return hasChanged;
    }

    public static int CountMutantPuddles(IReadOnlyList<SpawnedWorldEffectRuntime>? worldEffects, string? excludedRuntimeId)
    {
        var count = 0;
        // With a null list the comparison is false at once, so the count is 0.
        for (var i = 0; i < worldEffects?.Count; i++)
        {
            // The excluded puddle is still in the list while it is being removed: with three
            // puddles and one of them excluded, the count is 2.
            if (worldEffects[i].EffectType == SpawnedWorldEffectType.AreaDamage && IsMutantWeaponId(worldEffects[i].WeaponId)
                && worldEffects[i].RuntimeId != excludedRuntimeId) count++;
        }

        return count;
    }

    /// <summary>Runs the puddle timers and returns true if a puddle was launched. A failed launch is retried next frame.</summary>
    public static bool TickTimedPuddleProjectiles(
        WeaponMasteryRunContext? context, WeaponRuntimeService? roster, CombatRandomService? randomService, float deltaTime,
        AbilityPathWorldPositionResolver? pathWorldPositionResolver, AbilityWorldProjectileLaunchHandler? projectileLauncher,
        HashSet<string> pendingProjectileRuntimeIds)
    {
        if (context is null || roster is null || randomService is null || pathWorldPositionResolver is null || projectileLauncher is null
            || deltaTime <= 0f) return false;
        var isLaunched = false;
        // A frame too short to convert to a whole unit still counts as 1; otherwise the timers
        // would stand still at very high frame rates.
        var elapsed = Math.Max(1, WeaponMasteryCounterEventRules.DurationToCounterValue(deltaTime));
        for (var i = 0; i < roster.Runtimes.Count; i++)
        {
            var weapon = roster.Runtimes[i];
            if (!IsMutantWeapon(weapon)) continue;
            var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapon.WeaponId);
            for (var j = 0; j < rows.Count; j++)
            {
                var row = rows[j];
                // The order matters. IsTimeUp also writes the timer, so it must run once per row
                // and frame and only for matching rows; the random roll is made only when the
                // timer is due. If the path point or the launch fails, or the launcher gives a
                // blank id, the timer has not been touched and is due again in the next frame.
                if (row is not { effectType: WeaponMasteryEffectType.TimedPuddleProjectile, durationSeconds: > 0f }
                    || !IsTimeUp(weapon, row, roster, elapsed)
                    || !pathWorldPositionResolver(
                        randomService.RangeFloat(0f, 1f, PuddlePathReason, weapon.RuntimeId), out var worldPosition)
                    || projectileLauncher(weapon, worldPosition, ProjectilePayloadType.MasteryMutantPuddle, false) is not { } projectileId
                    || string.IsNullOrWhiteSpace(projectileId)) continue;
                // The caller owns this set and learns from it which projectiles in flight were
                // launched here.
                pendingProjectileRuntimeIds.Add(projectileId);
                // Restarting only after a launch is what makes the retry work; doing it earlier
                // would cost a failed launch a whole period.
                roster.StartMasteryTimer(weapon, row);
                isLaunched = true;
            }
        }

        return isLaunched;
    }

    /// <summary>The puddle of a killed boss stays until the wave ends.</summary>
    public static bool TrySpawnBossKillPersistentPuddle(
        WeaponRuntime? sourceWeapon, EnemyRuntime? killedEnemy, WeaponMasteryRunContext? context,
        SpawnedWorldEffectService? worldEffectService, EnemyWorldPositionResolver? positionResolver)
    {
        if (!IsMutantWeapon(sourceWeapon) || killedEnemy is not { IsBoss: true } || context is null || worldEffectService is null
            || positionResolver is null || !positionResolver(killedEnemy, out var worldPosition)
            || !context.Snapshot.TryFindUnlockedEffect(
                sourceWeapon.WeaponId, WeaponMasteryEffectType.BossKillPersistentPuddle, static row => row.damagePercent > 0f, out var row))
            return false;
        var stats = sourceWeapon.SpawnedWorldEffectStats;
        // The row's damagePercent is a factor on the weapon's puddle damage: 0.5 with a damage of
        // 200 gives 100. A negative product becomes 0.
        stats.damage = Math.Max(0, Numbers.RoundToInt(row.damagePercent * stats.damage));
        return worldEffectService.SpawnPersistentMasteryAreaDamageEffect(
            sourceWeapon, worldPosition, stats, sourceWeapon.SpawnedWorldEffectAppliedEffectType);
    }

    /// <summary>
    /// A Mutant with a blank RuntimeId is refused, because its counters are addressed by that id. A
    /// true result also tells the compiler that the weapon is not null.
    /// </summary>
    public static bool IsMutantWeapon([NotNullWhen(true)] WeaponRuntime? weapon) =>
        !string.IsNullOrWhiteSpace(weapon?.RuntimeId) && IsMutantWeaponId(weapon.WeaponId);

    public static bool IsMutantWeaponId(string? weaponId) => Ids.Same(weaponId, GameConstants.WeaponIds.Mutant);

    /// <summary>Runs the timer of the next puddle down. Returns true, and leaves the timer unchanged, when it is due.</summary>
    private static bool IsTimeUp(
        WeaponRuntime weapon, in WeaponMasteryEffectRow row, WeaponRuntimeService roster, int elapsedMilliseconds)
    {
        var timerId = WeaponMasteryCounterEventRules.BuildTimedCounterEffectId(row.effectId);
        var period = WeaponMasteryCounterEventRules.DurationToCounterValue(row.durationSeconds);
        // A missing timer starts from the full period, so the first puddle is not due at once.
        // With a period of 3000 and 16 elapsed, 2984 is stored; with 10 left and 16 elapsed the
        // result is -6, and the method returns true without writing.
        var remaining = (weapon.MasteryCounters.TryGetCounter(timerId, out var timer) ? timer.Value : period) - elapsedMilliseconds;
        if (remaining < 1) return true;
        roster.TrySetMasteryCounterValue(
            weapon.RuntimeId, timerId, remaining, period, 0, MasteryCounterPersistence.ResetBetweenWaves, out _);
        return false;
    }
}
