namespace Tindervale.Gameplay.Combat.Projectiles;

public enum ProjectileOwnerType
{
    Weapon = 0,
    Enemy = 1,
}

/// <summary>What a projectile brings to where it lands.</summary>
public enum ProjectilePayloadType
{
    None = 0,
    Damage = 1,

    /// <summary>Stuns a weapon of the player.</summary>
    BossDisableWeapon = 2,

    AbilityDamage = 3,
    AbilitySpawnedWorldEffect = 4,
    MasteryMineExpireGrenade = 5,
    MasteryMutantPuddle = 6,
}

public enum ProjectileDamageSourceKind
{
    Normal = 0,
    ExtraProjectile = 1,
    Bounce = 2,
    Continuation = 3,
}

public enum ProjectileFinishReason
{
    None = 0,
    Impact = 1,
    TargetLost = 2,
    LifetimeExpired = 3,
    MaxDistanceReached = 4,
    Cleared = 5,
}
