using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Battle.WaveDifficulty;

/// <summary>Fits a wave's enemy HP to the player, on top of the run's lasting multiplier.</summary>
public interface IWaveAdaptiveDifficultyStrategy
{
    WaveAdaptiveDifficultyStrategyType Type { get; }

    /// <summary>The lasting multiplier plus what the wave adds.</summary>
    float CurrentHpMultiplier { get; }

    void ConfigureWave(WaveAdaptiveDifficultyContext context);

    void ResetWave();

    /// <summary>An enemy's HP in this wave.</summary>
    int ApplyEnemyHp(int authoredHp);

    void RecordWaveActualDps(float actualDps);
}

/// <summary>What a strategy knows of the coming wave.</summary>
/// <param name="PersistentAdjustedWaveHp">The wave's HP with the run's lasting multiplier alone.</param>
/// <param name="WaveDurationSeconds">Time until the wave's last enemy would reach the base.</param>
/// <param name="RewardedPawnActions">Weapons got for an ad before the wave.</param>
/// <param name="DisplayLevelNumber">The level's number as the player sees it.</param>
public readonly record struct WaveAdaptiveDifficultyContext(
    float PlayerBaseDps,
    long AuthoredWaveHp,
    long PersistentAdjustedWaveHp,
    float WaveDurationSeconds,
    int RewardedPawnActions,
    int DisplayLevelNumber,
    WaveAdaptiveDifficultyConfig? PlayerBaseDpsConfig = null,
    ActualDpsGrowthAdaptiveDifficultyConfig? ActualDpsGrowthConfig = null);

public static class EnemyHpScaling
{
    /// <summary>Scales HP, to at least 1; HP of 0 or less and a multiplier of about 1 change nothing.</summary>
    public static int Apply(int hp, float multiplier) =>
        hp <= 0 || Numbers.Approximately(1f, multiplier) ? hp : Math.Max(1, Numbers.RoundToInt(hp * multiplier));
}
