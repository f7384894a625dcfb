/*
 * Tests one movement step of a contact-damage projectile against the living enemies and collects
 * those it touched. ResolveContactTargets filters the enemies, lets one of two shape tests decide
 * on a hit and supply a sort key, then copies the sorted candidates into the list it returns. Both
 * lists are fields cleared at the start of a call, so a result lasts only until the next call on
 * the same instance. Earlier hits are read from the projectile but not recorded here.
 */
using System.Numerics;
using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Gameplay.Combat.Projectiles;

/// <summary>Finds the enemies that a projectile passed through in one step, the first one met first.</summary>
public sealed class WeaponProjectileContactResolver
{
    private const float DefaultContactRadius = 0.35f;
    private const float VerticalLineContactEpsilon = 0.001f;
    /// <summary>
    /// Compared with a squared length, so a step of 0.01 or shorter touches nobody. This also keeps
    /// the division in IsBesideStep away from zero.
    /// </summary>
    private const float SmallestSquaredStep = 0.0001f;

    private static readonly Comparison<WeaponProjectileContactCandidate> s_nearestFirst =
        (a, b) => a.DistanceFromSegmentStart.CompareTo(b.DistanceFromSegmentStart);

    private readonly List<WeaponProjectileContactCandidate> _candidates = [];
    private readonly List<EnemyRuntime> _targets = [];

    /// <summary>
    /// Returns each enemy once for a projectile, and never its own target. The list is reused: copy it before
    /// hitting.
    /// </summary>
    public List<EnemyRuntime> ResolveContactTargets(
        IReadOnlyList<EnemyRuntime>? aliveEnemies, ProjectileRuntime? projectile, Vector3 segmentStart, Vector3 segmentEnd,
        EnemyWorldPositionResolver? enemyWorldPositionResolver)
    {
        _candidates.Clear();
        _targets.Clear();
        if (aliveEnemies is null || projectile is not { UsesContactDamage: true } || enemyWorldPositionResolver is null) return _targets;
        var step = segmentEnd - segmentStart;
        if (step.LengthSquared() <= SmallestSquaredStep) return _targets;

        // A radius of zero is kept as it is; a negative one falls back to the default.
        var radius = projectile.ContactDamageRadius >= 0f ? projectile.ContactDamageRadius : DefaultContactRadius;
        for (var i = 0; i < aliveEnemies.Count; i++)
        {
            var enemy = aliveEnemies[i];
            if (!EnemyQueryService.IsValidTarget(enemy) || projectile.HasContactHitEnemyRuntimeId(enemy.RuntimeId)
                || IsPlannedImpactTarget(projectile, enemy) || !enemyWorldPositionResolver(enemy, out var position)) continue;
            var isTouched = projectile.UsesVerticalLineContactDamage
                ? IsBelowFront(projectile, segmentStart, segmentEnd, position, radius, out var distance)
                : IsBesideStep(segmentStart, step, position, radius, out distance);
            if (isTouched) _candidates.Add(new WeaponProjectileContactCandidate(enemy, distance));
        }

        // List.Sort is not stable, so enemies with equal keys may come out in either order.
        _candidates.Sort(s_nearestFirst);
        foreach (var candidate in _candidates) _targets.Add(candidate.Enemy);
        return _targets;
    }

    /// <summary>
    /// The check for an empty id matters because two null ids would compare as equal and wrongly
    /// leave the enemy out.
    /// </summary>
    private static bool IsPlannedImpactTarget(ProjectileRuntime projectile, EnemyRuntime enemy) =>
        !string.IsNullOrEmpty(enemy.RuntimeId)
        && (string.Equals(projectile.TargetEnemyRuntimeId, enemy.RuntimeId, StringComparison.Ordinal)
            || string.Equals(projectile.PlannedImpactEnemyRuntimeId, enemy.RuntimeId, StringComparison.Ordinal));

    private static bool IsBesideStep(Vector3 start, Vector3 step, Vector3 position, float radius, out float distance)
    {
        // The clamp keeps the nearest point on the step itself. For a step of (2, 0, 0) and an
        // enemy at (1, 0.3, 0) from the start, the share is 0.5 and the distance 1; with radius
        // 0.35 it is a hit, as 0.09 is below 0.1225.
        var share = Math.Clamp(Vector3.Dot(position - start, step) / step.LengthSquared(), 0f, 1f);
        distance = step.Length() * share;
        return Vector3.DistanceSquared(position, start + step * share) <= radius * radius;
    }

    /// <summary>A wave as wide as the radius sweeps upwards; who walks into the band behind its front is hit too.</summary>
    private static bool IsBelowFront(
        ProjectileRuntime projectile, Vector3 start, Vector3 end, Vector3 position, float radius, out float height)
    {
        // The sort key is the enemy's height here, not a length along the step, so the lowest
        // enemy comes first.
        height = position.Y;
        // There is no lower limit and Z is ignored. The band is centred on the X of the launch,
        // not on that of the current step.
        return position.Y <= MathF.Max(start.Y, end.Y) + VerticalLineContactEpsilon
            && MathF.Abs(position.X - projectile.StartPosition.X) <= radius + VerticalLineContactEpsilon;
    }
}

internal readonly record struct WeaponProjectileContactCandidate(EnemyRuntime Enemy, float DistanceFromSegmentStart);
