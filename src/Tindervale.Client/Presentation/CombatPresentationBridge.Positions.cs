using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Projectiles;

namespace Tindervale.Client.Presentation;

// Where things are. An enemy has two places: the one on the road, by which hits are decided, and that of its view, which
// steps aside, dies for a while and may be gone; effects and numbers appear there. A query that fails returns false and
// the zero point.
public sealed partial class CombatPresentationBridge
{
    private const int SoftHomingPredictionIterations = 3;
    private const float SoftHomingMinFlightTime = 0.01f;
    private const float StandingSpeed = 0.0001f;

    public bool TryGetEnemyWorldPosition(EnemyRuntime? enemy, out Vector3 worldPosition) =>
        _enemyFieldPresenter.TryGetEnemyWorldPosition(enemy, out worldPosition);

    public bool TryGetEnemyShootWorldPosition(EnemyRuntime? enemy, out Vector3 worldPosition) =>
        _enemyFieldPresenter.TryGetEnemyShootWorldPosition(enemy, out worldPosition);

    /// <summary>Where the enemy can be hit.</summary>
    public bool TryGetEnemyCombatWorldPosition(EnemyRuntime? enemy, out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        return enemy is not null
            && (_enemyFieldPresenter.TryGetWorldPosition(enemy.PathPosition, out worldPosition)
                || TryGetEnemyWorldPosition(enemy, out worldPosition));
    }

    /// <summary>Where the living enemy with this runtime id can be hit.</summary>
    public bool TryGetProjectileTargetWorldPosition(string? targetEnemyRuntimeId, out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        return TryGetAliveEnemy(targetEnemyRuntimeId, out var enemy) && TryGetEnemyCombatWorldPosition(enemy, out worldPosition);
    }

    /// <summary>
    /// Where a projectile will meet its target if the target walks on as it does now. Each guess of the flight's length gives
    /// a point of the road, and that point a better guess.
    /// </summary>
    public bool TryGetProjectilePredictedTargetWorldPosition(ProjectileRuntime? projectile, out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        if (projectile is null || string.IsNullOrWhiteSpace(projectile.TargetEnemyRuntimeId)
            || !TryGetAliveEnemy(projectile.TargetEnemyRuntimeId, out var enemy)) return false;
        if (projectile.Speed <= StandingSpeed) return TryGetEnemyCombatWorldPosition(enemy, out worldPosition);

        if (!TryGetPathWorldPositionAtDistance(enemy.PathDistance, out var meeting)) return false;
        for (var i = 0; i < SoftHomingPredictionIterations; i++)
        {
            var flight = MathF.Max(Vector3.Distance(projectile.Position, meeting) / projectile.Speed, SoftHomingMinFlightTime);
            var walk = MathF.Max(flight - enemy.StunRemainingTime, 0f);
            if (!TryGetPathWorldPositionAtDistance(enemy.PathDistance + enemy.UnstunnedSpeed * walk, out meeting)) return false;
        }

        worldPosition = meeting;
        return true;
    }

    public bool TryGetPathWorldPositionAtDistance(float pathDistance, out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        return _battleController is not null && _battleController.TryGetPathPositionAtDistance(pathDistance, out var place)
            && _enemyFieldPresenter.TryGetWorldPosition(place, out worldPosition);
    }

    public bool TryGetPathWorldPositionAtNormalizedPath(float normalizedPath, out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        return _battleController is not null && _battleController.TryGetPathPositionAtNormalizedPath(normalizedPath, out var place)
            && _enemyFieldPresenter.TryGetWorldPosition(place, out worldPosition);
    }

    public bool TryGetWeaponTargetDistanceInCells(WeaponRuntime? weapon, EnemyRuntime? enemy, out float distanceInCells)
    {
        distanceInCells = 0f;
        var cellSize = _enemyFieldPresenter.FieldCellSize;
        if (weapon is null || enemy is null || cellSize <= 0f || !PlacedItems.TryGetItemWorldCenter(weapon.RuntimeId, out var from)
            || !TryGetEnemyCombatWorldPosition(enemy, out var to)) return false;
        distanceInCells = Vector3.Distance(from, to) / cellSize;
        return true;
    }

    /// <summary>Where the weapon's shots leave.</summary>
    public bool TryGetProjectileSpawnWorldPosition(WeaponRuntime? weapon, out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        return weapon is not null && PlacedItems.TryGetItemProjectileSpawnWorldPosition(weapon.RuntimeId, out worldPosition);
    }

    public bool TryGetAliveEnemy(string? runtimeId, [NotNullWhen(true)] out EnemyRuntime? enemy)
    {
        enemy = null;
        if (_battleController is null || string.IsNullOrEmpty(runtimeId)) return false;
        foreach (var candidate in _battleController.RunState.AliveEnemies)
        {
            if (candidate is null || !candidate.IsAlive || candidate.RuntimeId != runtimeId) continue;
            enemy = candidate;
            return true;
        }

        return false;
    }

    /// <summary>Where an enemy's damage numbers appear: at its view, or at its position on the road if it has none.</summary>
    public bool TryResolveDamageTooltipWorldPosition(EnemyRuntime? enemy, out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        return enemy is not null
            && (TryGetEnemyWorldPosition(enemy, out worldPosition) || TryGetEnemyShootWorldPosition(enemy, out worldPosition)
                || _enemyFieldPresenter.TryGetWorldPosition(enemy.PathPosition, out worldPosition));
    }
}
