using System.Numerics;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Combat;

public enum WeaponFireState
{
    Idle = 0,

    /// <summary>The shot leaves when the weapon's animation says so.</summary>
    WaitingForShotEvent = 1,

    ProjectileInFlight = 2,

    /// <summary>The shot leaves when its delay has run out.</summary>
    WaitingForScheduledShot = 3,
}

/// <summary>
/// One placed weapon in battle. The roster makes it anew whenever the board changes, and carries over what must last. The
/// records that rules change in place are fields.
/// </summary>
public sealed class WeaponRuntime : IBossDisableTarget
{
    public const float NoPostStunDelta = -1f;

    public EffectiveWeaponStats BaseStats;
    public EffectiveWeaponStats EffectiveStats;
    public EnemyFieldEffectStats EnemyFieldEffectStats;
    public SpawnedWorldEffectStats SpawnedWorldEffectStats;
    public WeaponAuraBonuses AuraBonuses;
    public MasteryBonuses MasteryBonuses;

    private AttackIntervalTerms _attackIntervalTerms;
    private string? _attackIntervalDebugInfo;

    /// <summary>The id that is unique in the roster, and what everything in combat is sorted by.</summary>
    public string RuntimeId { get; set; } = "";

    public string WeaponId { get; set; } = "";

    public int Tier { get; set; }

    /// <summary>The upgrade level that its numbers come from.</summary>
    public int MetaLevel { get; set; } = 1;

    public WeaponCategory Category { get; set; }

    public WeaponAttackType AttackType { get; set; }

    public TargetingMode TargetingMode { get; set; }

    public WeaponTargetingPolicyType TargetingPolicyType { get; set; }

    /// <summary>Which enemy on the road the weapon aims at; 1 is the one nearest the base.</summary>
    public int TargetEnemyIndexOnPath { get; set; } = 1;

    public WeaponAttackPatternType AttackPatternType { get; set; }

    public WeaponImpactShapeType ImpactShapeType { get; set; }

    public WeaponHitDeliveryType HitDeliveryType { get; set; }

    public WeaponAppliedEffectType AppliedEffectType { get; set; }

    public WeaponSupportEffectType SupportEffectType { get; set; }

    /// <summary>The weapon id that this weapon summons when a battle starts; such a weapon never attacks itself.</summary>
    public string? BattleSummonedWeaponId { get; set; }

    public int BattleSummonCount { get; set; }

    /// <summary>Whether the weapon is on the board for one wave only.</summary>
    public bool IsTemporaryBattleWeapon { get; set; }

    /// <summary>Whether a summoned weapon has appeared, but may not attack yet.</summary>
    public bool IsTemporaryBattleAttackLocked { get; set; }

    public string? SummonerRuntimeId { get; set; }

    /// <summary>The weapon id of its summoner, some of whose perks it shares.</summary>
    public string? ProcPerkOwnerWeaponId { get; set; }

    public EnemyFieldEffectType EnemyFieldEffectType { get; set; }

    public EnemyFieldEffectShapeType EnemyFieldEffectShapeType { get; set; }

    public WeaponAppliedEffectType EnemyFieldEffectAppliedEffectType { get; set; }

    public SpawnedWorldEffectType SpawnedWorldEffectType { get; set; }

    public WeaponAppliedEffectType SpawnedWorldEffectAppliedEffectType { get; set; }

    /// <summary>Whether the weapon's first attack of a wave needs no wait.</summary>
    public bool StartsReady { get; set; }

    public bool UsePerkHitFx { get; set; }

    public MasteryCounterStore MasteryCounters { get; set; } = new();

    public int ShotsPerBurst { get; set; }

    public float BurstCooldownDuration { get; set; }

    public int BurstShotCount { get; set; }

    public bool IsInBurstCooldown { get; set; }

    /// <summary>True from the first shot of a burst to the last.</summary>
    public bool IsBurstSeriesActive { get; set; }

    public float BurstCooldownRemaining { get; set; }

    public int TemporarySniperAbilityShotsRemaining { get; set; }

    public float TemporarySniperAbilityAttackIntervalOverride { get; set; }

    public float TemporarySniperAbilityInstantKillChance { get; set; }

    /// <summary>Damage that this weapon's gold ability gives to every attacker.</summary>
    public int TemporaryMineGlobalDamageBonus { get; set; }

    public int TemporaryBonusBurstShotsRemaining { get; set; }

    public int TemporaryGuaranteedCritShotsRemaining { get; set; }

    /// <summary>Says how the last attack interval came about; null unless a debug provider is bound.</summary>
    public string? AttackIntervalDebugInfo =>
        _attackIntervalDebugInfo ??= AttackIntervalExplainer?.Explain(this, _attackIntervalTerms);

    public string? TalentDamageDebugInfo { get; set; }

    /// <summary>Seconds of the running cooldown from its start.</summary>
    public float CurrentAttackInterval { get; set; }

    /// <summary>Seconds until the next attack; infinite for a weapon that cannot attack.</summary>
    public float TimeUntilNextAttack { get; set; }

    public bool IsReadyToAttack { get; set; }

    public bool IsStunned { get; set; }

    public float StunRemainingTime { get; set; }

    /// <summary>What is left of a frame after a stun: the next timer step takes it in place of the frame.</summary>
    public float PendingPostStunDeltaSeconds { get; set; } = NoPostStunDelta;

    public WeaponFireState FireState { get; set; }

    public string? CurrentAimTargetRuntimeId { get; set; }

    public Vector3 CurrentAimTargetWorldPosition { get; set; }

    public bool HasCurrentAimTargetWorldPosition { get; set; }

    public string? PendingTargetRuntimeId { get; set; }

    public Vector3 PendingTargetWorldPosition { get; set; }

    public bool HasPendingTargetWorldPosition { get; set; }

    /// <summary>Damage of the pending shot before a critical hit.</summary>
    public int PendingShotBaseDamage { get; set; }

    public int PendingShotDamage { get; set; }

    public bool PendingShotIsCritical { get; set; }

    public bool PendingShotUsesAbilityInstantKill { get; set; }

    public float PendingShotDelayRemaining { get; set; }

    /// <summary>How long before the end of the frame the shot fell due: its projectile has that much to fly at once.</summary>
    public float PendingShotCarryoverSeconds { get; set; }

    public int PendingProjectileBounceCount { get; set; }

    public int PendingDirectionalContinuationCount { get; set; }

    public float PendingDirectionalContinuationChanceRemainder { get; set; }

    public bool PendingProjectileUsesContactDamage { get; set; }

    /// <summary>How many enemies an ability lets the weapon hit at once; 0 for no override.</summary>
    public int TemporaryTargetCountOverride { get; set; }

    public WeaponActiveAbilityRuntime ActiveAbility { get; set; } = new();

    public BackpackPlacementData? Placement { get; set; }

    public BackpackItemData? SourceItem { get; set; }

    public bool HasActiveAbility => ActiveAbility.IsAvailable;

    public bool IsNormalAttackLockedByAbility => HasActiveAbility && ActiveAbility.State.IsNormalAttackLocked;

    public bool HasBattleSummon => !string.IsNullOrEmpty(BattleSummonedWeaponId);

    public bool CanAttack => IsAttacker && !IsStunned && !IsNormalAttackLockedByAbility;

    /// <summary>Whether banners and other auras reach the weapon. It keeps them while it casts: abilities hit with its damage.</summary>
    public bool CanReceiveAuras => IsAttacker && !IsStunned;

    public bool UsesBurstAttackPattern =>
        AttackPatternType == WeaponAttackPatternType.Burst && ShotsPerBurst > 0 && BurstCooldownDuration > 0f;

    /// <summary>Whether the weapon attacks at all, leaving aside stuns and casts, which pass.</summary>
    internal bool IsAttacker => !HasBattleSummon && !IsTemporaryBattleAttackLocked && EffectiveStats.attackInterval > 0f;

    /// <summary>What its tier gives before anything on the board. Null for a weapon that no roster made.</summary>
    internal WeaponTierBaseline? TierBaseline { get; set; }

    internal AttackIntervalExplainer? AttackIntervalExplainer { get; set; }

    // PERF: kept, because the board is refreshed many times a second.
    internal string? AuraSourceDebugInfo { get; set; }

    /// <summary>The explanation is only written when somebody reads it: intervals change far more often than that.</summary>
    internal void SetAttackIntervalTerms(in AttackIntervalTerms terms)
    {
        if (terms == _attackIntervalTerms) return;
        _attackIntervalTerms = terms;
        _attackIntervalDebugInfo = null;
    }

    internal void ForgetAttackIntervalDebugInfo() => _attackIntervalDebugInfo = null;
}
