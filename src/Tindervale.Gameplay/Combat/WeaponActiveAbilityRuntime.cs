using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat;

/// <summary>One weapon's active ability with its numbers and where its cast stands. Kind None stands for no ability.</summary>
public sealed class WeaponActiveAbilityRuntime
{
    /// <summary>The stats of the ability's area. A field, so that perks can change it in place.</summary>
    public SpawnedWorldEffectStats SpawnedWorldEffectStats;

    private SpawnedWorldEffectStats _authoredWorldEffectStats;

    public WeaponActiveAbilityKind Kind { get; set; }

    public float Cooldown { get; set; }

    /// <summary>Seconds in which the ability stays active after its release; 0 for one that acts at once.</summary>
    public float Duration { get; set; }

    public float DamageMultiplier { get; set; } = 1f;

    public float AttackSpeedMultiplier { get; set; } = 1f;

    public float AttackIntervalOverride { get; set; }

    public float InstantKillChance { get; set; }

    public float NormalCurrentHpReductionPercent { get; set; }

    public float BossCurrentHpReductionPercent { get; set; }

    public float BaseMaxHpHealPercent { get; set; }

    public int FlatDamage { get; set; }

    public int BonusShots { get; set; }

    public int EffectCharges { get; set; }

    public int ProjectileCount { get; set; }

    public int TargetCount { get; set; }

    public float ShotDelay { get; set; }

    public bool HasDuration => Duration > 0f;

    public WeaponActiveAbilityAnimationHooksData AnimationHooks { get; set; } = new();

    public WeaponActiveAbilityVisualHooksData VisualHooks { get; set; } = new();

    public string? ParametersPayloadPath { get; set; }

    /// <summary>Made for one free cast, whatever the weapon's tier. The player cannot cast it.</summary>
    public bool IsMasteryTemporary { get; set; }

    public WeaponActiveAbilityState State { get; } = new();

    public bool IsAvailable => Kind != WeaponActiveAbilityKind.None;

    /// <summary>An ability that is ready, or one of kind None for data that defines none.</summary>
    public static WeaponActiveAbilityRuntime Create(WeaponActiveAbilityData? data)
    {
        if (data is not { IsDefined: true }) return new WeaponActiveAbilityRuntime();
        var ability = new WeaponActiveAbilityRuntime
        {
            Kind = data.kind,
            Cooldown = data.GetResolvedCooldown(),
            Duration = data.GetResolvedDuration(),
            DamageMultiplier = data.GetResolvedDamageMultiplier(),
            AttackSpeedMultiplier = data.GetResolvedAttackSpeedMultiplier(),
            AttackIntervalOverride = data.GetResolvedAttackIntervalOverride(),
            InstantKillChance = data.GetResolvedInstantKillChance(),
            NormalCurrentHpReductionPercent = data.GetResolvedNormalCurrentHpReductionPercent(),
            BossCurrentHpReductionPercent = data.GetResolvedBossCurrentHpReductionPercent(),
            BaseMaxHpHealPercent = data.GetResolvedBaseMaxHpHealPercent(),
            FlatDamage = data.GetResolvedFlatDamage(),
            BonusShots = data.GetResolvedBonusShots(),
            EffectCharges = data.GetResolvedEffectCharges(),
            ProjectileCount = data.GetResolvedProjectileCount(),
            TargetCount = data.GetResolvedTargetCount(),
            ShotDelay = data.GetResolvedShotDelay(),
            _authoredWorldEffectStats = AreaEffectStatsFactory.CreateSpawnedWorldEffectStats(data.spawnedWorldEffectStats),
            AnimationHooks = data.animation ?? new WeaponActiveAbilityAnimationHooksData(),
            VisualHooks = data.visuals ?? new WeaponActiveAbilityVisualHooksData(),
            ParametersPayloadPath = data.parametersPayloadPath,
        };
        ability.State.IsReady = true;
        ability.ResetSpawnedWorldEffectStats();
        return ability;
    }

    /// <summary>Restores the area stats to their values before perks.</summary>
    internal void ResetSpawnedWorldEffectStats() => SpawnedWorldEffectStats = _authoredWorldEffectStats;
}

/// <summary>Where an ability stands between two casts. The ability runtime service moves it on.</summary>
public sealed class WeaponActiveAbilityState
{
    public float CooldownRemaining { get; set; }

    public bool IsReady { get; set; }

    public bool IsCasting { get; set; }

    public bool IsActive { get; set; }

    /// <summary>Seconds left of the active time; not a moment.</summary>
    public float ActiveUntil { get; set; }

    /// <summary>The weapon does not shoot while it casts.</summary>
    public bool IsNormalAttackLocked { get; set; }

    /// <summary>The animation has yet to send its release event.</summary>
    public bool IsPendingRelease { get; set; }

    public bool IsWaitingForFinish { get; set; }

    /// <summary>The token of the latest cast; 0 for none. Events with an older token are ignored.</summary>
    public long CastToken { get; set; }

    public bool AutoCastEligible { get; set; }

    /// <summary>Forgets the cast; the cooldown runs on.</summary>
    public void EndCombatState()
    {
        IsCasting = false;
        IsActive = false;
        ActiveUntil = 0f;
        IsNormalAttackLocked = false;
        IsPendingRelease = false;
        IsWaitingForFinish = false;
        CastToken = 0;
        AutoCastEligible = false;
        IsReady = CooldownRemaining <= 0f;
    }

    public void Reset()
    {
        CooldownRemaining = 0f;
        EndCombatState();
        IsReady = false;
    }

    public void CopyFrom(WeaponActiveAbilityState other)
    {
        CooldownRemaining = other.CooldownRemaining;
        IsReady = other.IsReady;
        IsCasting = other.IsCasting;
        IsActive = other.IsActive;
        ActiveUntil = other.ActiveUntil;
        IsNormalAttackLocked = other.IsNormalAttackLocked;
        IsPendingRelease = other.IsPendingRelease;
        IsWaitingForFinish = other.IsWaitingForFinish;
        CastToken = other.CastToken;
        AutoCastEligible = other.AutoCastEligible;
    }
}
