using System.Numerics;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Projectiles;

namespace Tindervale.Client.Presentation;

/// <summary>Describes a projectile to spawn for a shot, a proc or an ability. Values left unset come from the weapon.</summary>
internal readonly record struct ProjectileOrder(WeaponRuntime Weapon)
{
    /// <summary>The enemy to fly at; null for a projectile that flies to a point.</summary>
    public EnemyRuntime? Target { get; init; }

    /// <summary>Where the projectile starts; null for the weapon's muzzle.</summary>
    public Vector3? Start { get; init; }

    /// <summary>A fixed point to fly to. A projectile that has one does not follow its target.</summary>
    public Vector3? Aim { get; init; }

    public ProjectileDamageSourceKind SourceKind { get; init; }

    public int BaseDamage { get; init; }

    public int Damage { get; init; }

    public bool IsCritical { get; init; }

    public bool UsesAbilityInstantKill { get; init; }

    public ProjectilePayloadType Payload { get; init; } = ProjectilePayloadType.Damage;

    public int EffectChargesOverride { get; init; } = ProjectileRuntime.NoEffectChargesOverride;

    public bool UseSkillVisuals { get; init; }

    public bool UseMasteryPoisonVisuals { get; init; }

    /// <summary>Whether to show the ability's hit effect; null to decide by the weapon's ability state.</summary>
    public bool? UseActiveAbilityHitVfx { get; init; }

    public bool UseFirefighterCorrosionVisuals { get; init; }

    public int PerkBounces { get; init; }

    public bool IsPerkBounce { get; init; }

    public int Continuations { get; init; }

    public float ContinuationChanceRemainder { get; init; }

    /// <summary>Whether the projectile flies on to its target's last position once the target is gone.</summary>
    public bool OutlivesTarget { get; init; }

    public string? PlannedImpactEnemyId { get; init; }

    public bool UsesContactDamage { get; init; }

    public float ContactRadius { get; init; } = ProjectileRuntime.NoRadius;

    public bool HitsWholeLine { get; init; }

    /// <summary>Seconds of this frame that the projectile has already flown; negative for the whole frame.</summary>
    public float InitialSeconds { get; init; } = -1f;

    /// <summary>The lifetime in seconds; 0 for the default.</summary>
    public float Lifetime { get; init; }

    public float MaxDistance { get; init; }

    public float InitialDamageDeltaY { get; init; }

    public float InitialDamageMultiplier { get; init; } = 1f;
}
