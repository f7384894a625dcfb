using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Gameplay.Combat.Abilities;

/// <summary>The enemies that one cast holds still. They are captured when it begins, not when it takes effect.</summary>
internal sealed class FreezeCastRuntime(string runtimeId, long castToken)
{
    public string RuntimeId { get; } = runtimeId;

    public long CastToken { get; } = castToken;

    public int EffectCharges { get; init; }

    /// <summary>The status applied to the captured enemies when they are released.</summary>
    public EnemyEffectType DelayedEffectType { get; init; }

    public bool AppliesFreezeVisual { get; init; }

    public bool IsActive { get; set; }

    public float RemainingDuration { get; set; }

    public List<EnemyRuntime> CapturedEnemies { get; } = [];
}

/// <summary>The coils that one cast has put onto free cells.</summary>
internal sealed record EngineerTemporaryBoardFillRuntime(string SourceRuntimeId, long CastToken)
{
    public List<string> RuntimeIds { get; } = [];
}

internal sealed record GreenSnakeBarrageRuntime(
    WeaponRuntime SourceRuntime, long CastToken, BattleController? BattleController,
    AbilityProjectileSpawnHandler? AbilityProjectileSpawnHandler)
{
    public int RemainingShots { get; set; }

    public float TimeUntilNextShot { get; set; }
}

internal sealed record FirefighterWaveBarrageRuntime(
    WeaponRuntime SourceRuntime, long CastToken, AbilityVerticalWaveSpawnHandler AbilityVerticalWaveSpawnHandler)
{
    public int RemainingWaves { get; set; }

    public float TimeUntilNextWave { get; set; }
}
