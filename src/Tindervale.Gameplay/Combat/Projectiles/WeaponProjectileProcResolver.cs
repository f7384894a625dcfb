/*
 * Works out the extra flights that perks grant a projectile, in two phases. Before a shot,
 * PreparePendingProjectileProcState turns perk chances into pending values on the weapon. After a
 * hit, TryResolvePerkBounceTarget hands the remaining enemies to the weapon's targeting, while
 * ResolveProjectileContinuation searches a narrow corridor along the launch direction by itself.
 * Continuations need a position resolver, so BindEnemyWorldPositionResolver must come first;
 * bounces work without it.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Firing;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Combat.Projectiles;

/// <summary>Where a projectile flies on to after its hit; nowhere without an enemy.</summary>
public readonly record struct WeaponProjectileContinuationResult(
    EnemyRuntime? TargetEnemy, Vector3 TargetWorldPosition, bool HasTargetWorldPosition);

/// <summary>Lets perks send projectiles on: to another enemy, or straight ahead.</summary>
public sealed class WeaponProjectileProcResolver
{
    private const float ProjectileContinuationForwardDotThreshold = 0.45f;
    private const float ProjectileContinuationMaxCorridorDistance = 0.35f;
    private const float ShortestForwardDistance = 0.01f;
    /// <summary>
    /// Serves as a limit for a squared length in ResolveProjectileContinuation, where it means a
    /// length of 0.01, and for a plain length in IsAhead.
    /// </summary>
    private const float SmallestLength = 0.0001f;

    private readonly WeaponTargetingResolver _targetingResolver;
    private readonly CombatRandomService _randomService;
    /// <summary>
    /// Refilled by each bounce search that gets past its null checks, which saves allocating a list
    /// per hit. The targeting resolver receives this very list, not a copy.
    /// </summary>
    private readonly List<EnemyRuntime> _targetSnapshot = [];

    /// <summary>
    /// While this is null, ResolveProjectileContinuation finds no target.
    /// </summary>
    private EnemyWorldPositionResolver? _enemyWorldPositionResolver;

    public WeaponProjectileProcResolver(WeaponTargetingResolver targetingResolver, CombatRandomService randomService)
    {
        ArgumentNullException.ThrowIfNull(targetingResolver);
        ArgumentNullException.ThrowIfNull(randomService);
        _targetingResolver = targetingResolver;
        _randomService = randomService;
    }

    public void BindEnemyWorldPositionResolver(EnemyWorldPositionResolver? resolver) => _enemyWorldPositionResolver = resolver;

    /// <summary>Decides how often the projectile that is about to leave may bounce or fly on.</summary>
    public void PreparePendingProjectileProcState(WeaponRuntime? weapon, in WeaponPerkProcStats perks)
    {
        if (weapon is null) return;
        // Other delivery types get zero rather than being skipped, so that a count left from an
        // earlier shot cannot survive. The continuation values below are set for every delivery
        // type.
        weapon.PendingProjectileBounceCount = weapon.HitDeliveryType == WeaponHitDeliveryType.Projectile
            ? ResolveExtraProjectileCount(weapon, perks.projectileBounceChance)
            : 0;
        var continuations = Math.Clamp(perks.projectileContinuationChance, 0f, ProjectileRuntime.MaxContinuations);
        // The cast drops the fraction, which is kept apart as a chance and not rolled here. If the
        // maximum allows 1.4, that gives one certain continuation and a remainder of about 0.4.
        weapon.PendingDirectionalContinuationCount = (int)continuations;
        weapon.PendingDirectionalContinuationChanceRemainder = continuations - weapon.PendingDirectionalContinuationCount;
        // Even a mere chance of a continuation switches contact damage on.
        weapon.PendingProjectileUsesContactDamage = continuations > 0f;
    }

    public int ResolveExtraProjectileCount(WeaponRuntime? weapon, float chance) =>
        WeaponPerkProcResolver.ResolveExtraProjectileCount(_randomService, weapon, chance);

    /// <summary>The weapon's own targeting chooses among the enemies that the projectile has not hit yet.</summary>
    public bool TryResolvePerkBounceTarget(
        IReadOnlyList<EnemyRuntime>? aliveEnemies, WeaponRuntime? sourceWeapon, EnemyRuntime? currentImpactTarget,
        IReadOnlyList<string>? excludedEnemyRuntimeIds, [NotNullWhen(true)] out EnemyRuntime? nextTarget)
    {
        nextTarget = null;
        if (aliveEnemies is null || sourceWeapon is null || currentImpactTarget is null) return false;
        _targetSnapshot.Clear();
        for (var i = 0; i < aliveEnemies.Count; i++)
        {
            // The enemy just hit is left out even when the caller's exclusion list is null or
            // lacks its id.
            if (IsOther(aliveEnemies[i], currentImpactTarget) && !IsExcluded(aliveEnemies[i], excludedEnemyRuntimeIds))
                _targetSnapshot.Add(aliveEnemies[i]);
        }

        return _targetingResolver.TryResolveTarget(_targetSnapshot, sourceWeapon, out nextTarget);
    }

    /// <summary>The nearest enemy straight ahead of a projectile that has just hit.</summary>
    public WeaponProjectileContinuationResult ResolveProjectileContinuation(
        IReadOnlyList<EnemyRuntime>? aliveEnemies, ProjectileRuntime? sourceProjectile, EnemyRuntime? impactTarget)
    {
        // A launch direction that is almost zero is turned away because normalizing a zero vector
        // would give NaN.
        if (aliveEnemies is null || sourceProjectile is null || impactTarget is null || _enemyWorldPositionResolver is null
            || sourceProjectile.LaunchDirection.LengthSquared() <= SmallestLength) return default;
        var direction = Vector3.Normalize(sourceProjectile.LaunchDirection);
        EnemyRuntime? best = null;
        var bestForward = 0f;
        var bestLateral = 0f;
        for (var i = 0; i < aliveEnemies.Count; i++)
        {
            var enemy = aliveEnemies[i];
            if (!IsOther(enemy, impactTarget) || sourceProjectile.HasContactHitEnemyRuntimeId(enemy.RuntimeId)
                || !_enemyWorldPositionResolver(enemy, out var position)
                || !IsAhead(position - sourceProjectile.Position, direction, out var forward, out var lateral)) continue;
            // The nearest enemy along the flight line wins. Only when two are about equally far
            // ahead does the smaller sideways offset decide, so an enemy at 2 ahead and 0.3 aside
            // beats one at 3 ahead and 0 aside.
            var isBetter = best is null
                || (Numbers.Approximately(forward, bestForward) ? lateral < bestLateral : forward < bestForward);
            if (isBetter) (best, bestForward, bestLateral) = (enemy, forward, lateral);
        }

        // The target point lies on the flight line level with the enemy, not on the enemy, so the
        // path stays straight. It can miss the enemy's position by up to the corridor's 0.35.
        return best is null
            ? default
            : new WeaponProjectileContinuationResult(best, sourceProjectile.Position + direction * bestForward, true);
    }

    /// <summary>
    /// Ids are compared, not references, so two enemies that both have a null id count as the same
    /// one.
    /// </summary>
    private static bool IsOther(EnemyRuntime enemy, EnemyRuntime impactTarget) =>
        EnemyQueryService.IsValidTarget(enemy)
        && !string.Equals(enemy.RuntimeId, impactTarget.RuntimeId, StringComparison.Ordinal);

    private static bool IsExcluded(EnemyRuntime enemy, IReadOnlyList<string>? excludedIds)
    {
        // With a null list the comparison is false at once, so nothing is excluded.
        for (var i = 0; i < excludedIds?.Count; i++)
        {
            if (string.Equals(excludedIds[i], enemy.RuntimeId, StringComparison.Ordinal)) return true;
        }

        return false;
    }

    /// <summary>
    /// Expects a direction of length 1; otherwise forward would not be a distance. Both out values
    /// are set even when the answer is false.
    /// </summary>
    private static bool IsAhead(Vector3 offset, Vector3 direction, out float forward, out float lateral)
    {
        forward = Vector3.Dot(direction, offset);
        lateral = (offset - direction * forward).Length();
        var distance = offset.Length();
        // The angle limit matters only close up: at 0.1 ahead and 0.3 aside the ratio is about
        // 0.32, which fails although 0.3 fits the corridor. Beyond roughly 0.18 ahead, the
        // corridor is the stricter test.
        return forward > ShortestForwardDistance && distance > SmallestLength
            && forward / distance >= ProjectileContinuationForwardDotThreshold
            && lateral <= ProjectileContinuationMaxCorridorDistance;
    }
}
