/*
 * Rolls a place on the road between a weapon's two normalized path limits and turns it into a
 * world position through a bound resolver. The tracked-aim method reuses the aim held by the
 * weapon and rolls when there is none; the alternate method repeats the roll until a point lies
 * far enough from those in use. BindPathWorldPositionResolver must have supplied a resolver first,
 * or each roll ends in false.
 */
using System.Numerics;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Combat.Firing;

/// <summary>Picks points on the road for weapons that shoot at the ground.</summary>
public sealed class WeaponRandomPathPointTargetResolver
{
    private const float RandomPathPointExtraProjectileMinDistance = 0.5f;
    private const int AlternateAttempts = 6;
    private const string Reason = "random_path_target";

    private readonly CombatRandomService _randomService;

    private PathWorldPositionResolver? _pathWorldPositionResolver;

    public WeaponRandomPathPointTargetResolver(CombatRandomService randomService)
    {
        ArgumentNullException.ThrowIfNull(randomService);
        _randomService = randomService;
    }

    public void BindPathWorldPositionResolver(PathWorldPositionResolver? resolver) => _pathWorldPositionResolver = resolver;

    /// <summary>The point that the weapon aims at already, or a new one.</summary>
    public bool TryResolveTrackedAimTargetWorldPosition(WeaponRuntime? weapon, out Vector3 targetWorldPosition)
    {
        // A newly rolled point is not written back to the weapon here, so without a stored aim
        // each call may give another point.
        if (weapon is not { HasCurrentAimTargetWorldPosition: true })
            return TryResolveRandomPathPointTarget(weapon, out targetWorldPosition);
        targetWorldPosition = weapon.CurrentAimTargetWorldPosition;
        return true;
    }

    public bool TryResolveRandomPathPointTarget(WeaponRuntime? weapon, out Vector3 targetWorldPosition)
    {
        targetWorldPosition = default;
        if (weapon is null) return false;
        var from = Numbers.Clamp01(weapon.SpawnedWorldEffectStats.minNormalizedPath);
        var to = Numbers.Clamp01(weapon.SpawnedWorldEffectStats.maxNormalizedPath);
        // The limits may come in either order: 0.8 and 0.3 give a roll between 0.3 and 0.8. The
        // roll is made before the resolver is checked, so it happens even when none is bound.
        var point = _randomService.RangeFloat(MathF.Min(from, to), MathF.Max(from, to), Reason, weapon.RuntimeId);
        return _pathWorldPositionResolver is not null && _pathWorldPositionResolver(point, out targetWorldPosition);
    }

    public bool TryResolveAlternateTargetWorldPosition(
        WeaponRuntime? weapon, Vector3 primaryTargetWorldPosition, bool hasPrimaryTargetWorldPosition,
        out Vector3 targetWorldPosition) => TryResolveAlternateTargetWorldPosition(
        weapon, primaryTargetWorldPosition, hasPrimaryTargetWorldPosition, null, out targetWorldPosition);

    /// <summary>A point apart from those that are aimed at already; a short road may have none.</summary>
    public bool TryResolveAlternateTargetWorldPosition(
        WeaponRuntime? weapon, Vector3 primaryTargetWorldPosition, bool hasPrimaryTargetWorldPosition,
        IReadOnlyList<Vector3>? excludedTargetWorldPositions, out Vector3 targetWorldPosition)
    {
        for (var attempt = 0; attempt < AlternateAttempts; attempt++)
        {
            // A point that can't be resolved ends the search at once, while one that is too close
            // uses up one of the six attempts.
            if (!TryResolveRandomPathPointTarget(weapon, out targetWorldPosition)) return false;
            if ((!hasPrimaryTargetWorldPosition || IsApart(targetWorldPosition, primaryTargetWorldPosition))
                && IsApartFromAll(targetWorldPosition, excludedTargetWorldPositions)) return true;
        }

        // Resets the output, which still holds the last rejected point.
        targetWorldPosition = default;
        return false;
    }

    /// <summary>
    /// A distance of exactly 0.5 counts as apart.
    /// </summary>
    private static bool IsApart(Vector3 a, Vector3 b) => Vector3.Distance(a, b) >= RandomPathPointExtraProjectileMinDistance;

    private static bool IsApartFromAll(Vector3 position, IReadOnlyList<Vector3>? others)
    {
        // With a null list the comparison is false, so the loop is skipped and the position counts
        // as apart.
        for (var i = 0; i < others?.Count; i++)
        {
            if (!IsApart(position, others[i])) return false;
        }

        return true;
    }
}
