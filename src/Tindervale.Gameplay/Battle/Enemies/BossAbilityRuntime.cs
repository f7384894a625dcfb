using Tindervale.Gameplay.Core.Units;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>The timers of one boss's ability; <see cref="BossAbilityService"/> runs them.</summary>
public sealed class BossAbilityRuntime
{
    public float CooldownRemaining { get; set; }

    public float CastRemaining { get; set; }

    public int CompletedCastCount { get; set; }

    public bool IsCasting { get; set; }

    public int RemainingSummons { get; set; }

    public float TimeUntilNextSummon { get; set; }

    public bool IsPassiveCycleInitialized { get; set; }

    /// <summary>Place of the active passive in the boss's list; -1 before the first.</summary>
    public int CurrentPassiveCycleIndex { get; set; } = -1;

    public float TimeUntilNextPassiveSwitch { get; set; }

    public EnemyPassiveType CurrentPassive { get; set; }

    /// <summary>The weapon that the running cast will disable, until the projectile leaves.</summary>
    public string? PendingDisableWeaponTargetRuntimeId { get; set; }
}
