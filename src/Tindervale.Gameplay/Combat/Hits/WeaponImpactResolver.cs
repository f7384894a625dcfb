/*
 * Collects the enemies that one impact reaches into a single list, which each call clears and
 * hands out again. With a struck enemy, an area weapon searches around that enemy's world
 * position, and the result falls back to the enemy alone if the search finds nobody. With a bare
 * position there is no such fallback, so the list may be empty.
 */
using System.Numerics;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>
/// Finds the enemies that an impact reaches. The returned list is reused: copy it before hitting.
/// </summary>
public sealed class WeaponImpactResolver
{
    /// <summary>
    /// Owned by this resolver and overwritten by its next call, even one made from a callback
    /// during a hit.
    /// </summary>
    private readonly List<EnemyRuntime> _impactTargets = [];

    public static bool IsValidTarget(EnemyRuntime? enemy) => EnemyQueryService.IsValidTarget(enemy);

    /// <summary>All within an area weapon's radius around the enemy it struck; for any other weapon only that one.</summary>
    public List<EnemyRuntime> ResolveImpactTargets(
        WeaponRuntime? weapon, EnemyRuntime? primaryTarget, IReadOnlyList<EnemyRuntime>? aliveEnemies,
        EnemyWorldPositionResolver? enemyWorldPositionResolver)
    {
        _impactTargets.Clear();
        if (!EnemyQueryService.IsValidTarget(primaryTarget)) return _impactTargets;
        // A missing area, an unbound resolver or a position that cannot be resolved all skip the
        // search and leave the list empty for the fallback below.
        if (HasArea(weapon) && enemyWorldPositionResolver is not null
            && enemyWorldPositionResolver(primaryTarget, out var centre))
            ResolveImpactTargetsAtPosition(centre, aliveEnemies, enemyWorldPositionResolver, weapon!.EffectiveStats.aoeRadius);
        // Makes sure that a valid struck enemy is hit even when the area search was skipped or
        // came back empty.
        if (_impactTargets.Count == 0) _impactTargets.Add(primaryTarget);
        return _impactTargets;
    }

    /// <summary>What an area weapon reaches where it struck nobody.</summary>
    public List<EnemyRuntime> ResolveImpactTargetsAtPosition(
        WeaponRuntime? weapon, Vector3 impactWorldPosition, IReadOnlyList<EnemyRuntime>? aliveEnemies,
        EnemyWorldPositionResolver? enemyWorldPositionResolver) => ResolveImpactTargetsAtPosition(
        impactWorldPosition, aliveEnemies, enemyWorldPositionResolver, HasArea(weapon) ? weapon!.EffectiveStats.aoeRadius : 0f);

    public List<EnemyRuntime> ResolveImpactTargetsAtPosition(
        Vector3 impactWorldPosition, IReadOnlyList<EnemyRuntime>? aliveEnemies,
        EnemyWorldPositionResolver? enemyWorldPositionResolver, float radius)
    {
        _impactTargets.Clear();
        // A radius of 0, which stands for a weapon without area, gives an empty list and not the
        // enemies at the exact point. NaN fails this test too.
        if (!(radius > 0f) || aliveEnemies is null || enemyWorldPositionResolver is null) return _impactTargets;
        for (var i = 0; i < aliveEnemies.Count; i++)
        {
            // Enemies whose position cannot be resolved are left out. The edge counts as inside:
            // with radius 1.5 a distance of 1.5 compares 2.25 with 2.25.
            if (EnemyQueryService.IsValidTarget(aliveEnemies[i])
                && enemyWorldPositionResolver(aliveEnemies[i], out var position)
                && Vector3.DistanceSquared(position, impactWorldPosition) <= radius * radius) _impactTargets.Add(aliveEnemies[i]);
        }

        return _impactTargets;
    }

    private static bool HasArea(WeaponRuntime? weapon) =>
        weapon is { ImpactShapeType: WeaponImpactShapeType.Aoe, EffectiveStats.aoeRadius: > 0f };
}
