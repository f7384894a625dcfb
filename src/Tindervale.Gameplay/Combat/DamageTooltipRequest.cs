using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Gameplay.Combat;

/// <summary>A damage number to show over an enemy, with what the hit left on it.</summary>
public readonly record struct DamageTooltipRequest(
    EnemyRuntime TargetEnemy,
    string TargetRuntimeId,
    string? SourceWeaponId,
    int? SourceWeaponMergeLevel,
    string? SourceWeaponRuntimeId,
    string? DamageType,
    int FinalDamage,
    bool IsCritical,
    bool DidKill,
    bool AppliedPoison = false,
    bool AppliedSlow = false,
    bool AppliedElectrified = false,
    bool AppliedCorrosion = false);
