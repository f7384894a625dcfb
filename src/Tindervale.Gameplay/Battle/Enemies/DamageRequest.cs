namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>One hit on an enemy, as its dealer asks for it.</summary>
/// <param name="BaseDamage">Before the boss bonus, electrified charges and defense.</param>
/// <param name="OwnerId">Runtime id of the weapon or effect that dealt it.</param>
/// <param name="BypassIgnoreDamageDebugFlag">Hits even while the developer switch holds damage back.</param>
public readonly record struct DamageRequest(
    EnemyRuntime? Target,
    int BaseDamage,
    bool ApplyElectrified,
    bool ApplyDefense,
    string? OwnerId = null,
    DamageDebugContext DebugContext = default,
    bool BypassIgnoreDamageDebugFlag = false);

/// <summary>Details of a hit for logs and traces; null means not known.</summary>
public readonly record struct DamageDebugContext(
    string? SourceWeaponId = null,
    int? SourceWeaponMergeLevel = null,
    string? SourceWeaponRuntimeId = null,
    string? DamageType = null,
    bool? IsCritical = null,
    string? AttackIntervalDebugInfo = null,
    int? NonCriticalBaseDamage = null,
    bool IsInstantKill = false,
    int? InstantKillNormalDamage = null,
    string? TalentDamageDebugInfo = null);

/// <summary>The damage that a request does to its target.</summary>
/// <param name="BaseDamage">After the boss bonus.</param>
/// <param name="EffectiveDefensePercent">The defense that was in force.</param>
public readonly record struct ResolvedDamage(
    int BaseDamage, int FinalDamage, float ElectrifiedMultiplier, float DefenseMultiplier, float EffectiveDefensePercent);

/// <summary>A hit that took hit points.</summary>
public readonly record struct DamageAppliedData(
    DamageRequest Request, ResolvedDamage ResolvedDamage, int TargetHpBefore, int AppliedDamage, bool Killed)
{
    public int OverkillDamage => Math.Max(0, ResolvedDamage.FinalDamage - AppliedDamage);

    public int DefenseReducedDamage => Math.Max(0, Request.BaseDamage - ResolvedDamage.FinalDamage);
}

/// <summary>A hit on a living enemy, also one that dealt no damage.</summary>
public readonly record struct DamageResolvedData(
    DamageRequest Request, ResolvedDamage ResolvedDamage, int TargetHpBefore, int AppliedDamage, bool Killed)
{
    public int OverkillDamage => Math.Max(0, ResolvedDamage.FinalDamage - AppliedDamage);
}
