using System.Numerics;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Effects;

/// <summary>What a mine is doing; puddles have no state.</summary>
public enum SpawnedWorldEffectState
{
    None = 0,
    Arming = 1,
    ArmedIdle = 2,
    Detonating = 3,
}

/// <summary>One mine or puddle on the road.</summary>
public sealed class SpawnedWorldEffectRuntime
{
    public SpawnedWorldEffectStats Stats;

    public string RuntimeId { get; set; } = "";

    public string SourceWeaponRuntimeId { get; set; } = "";

    public string WeaponId { get; set; } = "";

    public int Tier { get; set; }

    public SpawnedWorldEffectType EffectType { get; set; }

    /// <summary>The status that a puddle leaves with every tick.</summary>
    public WeaponAppliedEffectType AppliedEffectType { get; set; }

    public string? TalentDamageDebugInfo { get; set; }

    public Vector3 WorldPosition { get; set; }

    public float TimeUntilNextTick { get; set; }

    /// <summary>Seconds left; infinite for an effect that lasts until the wave ends.</summary>
    public float RemainingLifetime { get; set; }

    public SpawnedWorldEffectState State { get; set; }

    public float PhaseRemainingTime { get; set; }

    public bool IsAbilitySpawned { get; set; }

    public bool IsPersistentUntilLevelEnd { get; set; }

    internal bool IsOver { get; set; }

    // PERF: made once, because a puddle ticks many times.
    internal Action? ApplyAreaTick { get; set; }
}
