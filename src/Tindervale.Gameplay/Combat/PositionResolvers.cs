using System.Numerics;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Projectiles;

namespace Tindervale.Gameplay.Combat;

// Combat knows the road, the battle field's views know the world: these are the questions that combat asks them. Each
// returns false, with a zero result, when the position is unknown.

/// <summary>Where an enemy is now.</summary>
public delegate bool EnemyWorldPositionResolver(EnemyRuntime enemyRuntime, out Vector3 worldPosition);

/// <summary>The straight-line distance from a weapon to an enemy, in field cells.</summary>
public delegate bool WeaponTargetDistanceResolver(
    WeaponRuntime weaponRuntime, EnemyRuntime enemyRuntime, out float distanceInCells);

/// <summary>The point at a fraction of the road, 0 at its start.</summary>
public delegate bool PathWorldPositionResolver(float normalizedPath, out Vector3 worldPosition);

/// <summary>Where the living enemy of that id is now.</summary>
public delegate bool ProjectileTargetPositionResolver(string targetEnemyRuntimeId, out Vector3 worldPosition);

/// <summary>Where a projectile's target will be when the projectile gets there.</summary>
public delegate bool ProjectilePredictedTargetPositionResolver(ProjectileRuntime runtime, out Vector3 worldPosition);
