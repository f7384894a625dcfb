using System.Numerics;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Projectiles;

namespace Tindervale.Gameplay.Combat.Firing;

/// <summary>A shot as it was worked out against one enemy.</summary>
public readonly record struct WeaponPendingShot(
    WeaponRuntime? Weapon, EnemyRuntime? Target, int BaseDamage = 0, int Damage = 0, bool IsCritical = false,
    bool UsesAbilityInstantKillOverride = false, Vector3 TargetWorldPosition = default, bool HasTargetWorldPosition = false);

/// <summary>One more projectile that a perk adds to a shot, at an enemy or at a point of the road.</summary>
public readonly record struct WeaponDelayedProjectileRequest(
    WeaponRuntime SourceWeapon, EnemyRuntime? TargetEnemy, int BaseDamage, int Damage, bool IsCritical,
    Vector3 TargetWorldPosition = default, bool HasTargetWorldPosition = false);

/// <summary>A landed projectile leaps on to another enemy.</summary>
public readonly record struct WeaponProjectileBounceRequest(
    WeaponRuntime SourceWeapon, ProjectileRuntime SourceProjectile, EnemyRuntime TargetEnemy, int Damage = 0,
    bool IsCritical = false);

/// <summary>A landed projectile flies on straight ahead, where an enemy stands near its line.</summary>
public readonly record struct WeaponProjectileContinuationRequest(
    WeaponRuntime SourceWeapon, ProjectileRuntime SourceProjectile, EnemyRuntime ImpactTargetEnemy,
    Vector3 ContinuationTargetPosition, bool HasContinuationTarget, int Damage, bool IsCritical);
