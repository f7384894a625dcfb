using System.Numerics;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Projectiles;

namespace Tindervale.Gameplay.Combat.Abilities;

// Abilities fire projectiles, but only the views know where a weapon's muzzle is. The run host hands these in with each
// activation; an ability goes without what is missing.

/// <summary>Fires a damaging projectile that has already flown for some seconds.</summary>
public delegate bool AbilityProjectileSpawnHandler(
    WeaponRuntime weapon, EnemyRuntime target, int damage, int effectChargesOverride, bool useSkillVisuals,
    float initialSimulationSeconds);

/// <summary>Throws something at an enemy and returns the projectile's runtime id, or null.</summary>
public delegate string? AbilityProjectileLaunchHandler(
    WeaponRuntime weapon, EnemyRuntime target, ProjectilePayloadType payloadType, bool useSkillVisuals,
    bool continueToLastTargetPositionOnTargetLost);

/// <summary>Throws something at a world position and returns the projectile's runtime id, or null.</summary>
public delegate string? AbilityWorldProjectileLaunchHandler(
    WeaponRuntime weapon, Vector3 targetWorldPosition, ProjectilePayloadType payloadType, bool useSkillVisuals);

/// <summary>The point at a fraction of the road, 0 at its start.</summary>
public delegate bool AbilityPathWorldPositionResolver(float normalizedPath, out Vector3 worldPosition);

/// <summary>Sends one wave up the field.</summary>
public delegate bool AbilityVerticalWaveSpawnHandler(WeaponRuntime weapon);
