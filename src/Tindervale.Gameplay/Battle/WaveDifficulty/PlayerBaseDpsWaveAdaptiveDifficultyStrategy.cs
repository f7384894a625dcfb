/*
 * Compares the weapons' damage per second with what the wave's HP and duration demand, and keeps
 * the resulting multiplier until the next ConfigureWave or ResetWave.
 */
namespace Tindervale.Gameplay.Battle.WaveDifficulty;

/// <summary>Raises a wave's HP when the weapons in the backpack are stronger than it needs. It never lowers it.</summary>
public sealed class PlayerBaseDpsWaveAdaptiveDifficultyStrategy(float persistentHpMultiplier) : IWaveAdaptiveDifficultyStrategy
{
    private readonly float _persistentHpMultiplier = persistentHpMultiplier > 0f ? persistentHpMultiplier : 1f;
    private float _waveHpMultiplier = 1f;

    public WaveAdaptiveDifficultyStrategyType Type => WaveAdaptiveDifficultyStrategyType.PlayerBaseDps;

    public float CurrentHpMultiplier => _persistentHpMultiplier + _waveHpMultiplier - 1f;

    public void ConfigureWave(WaveAdaptiveDifficultyContext context)
    {
        // Resetting first keeps an earlier wave's raise from surviving the early return below.
        ResetWave();
        var config = context.PlayerBaseDpsConfig ?? WaveAdaptiveDifficultyConfig.Default;
        var requiredDps = context.WaveDurationSeconds > 0f
            ? context.PersistentAdjustedWaveHp / context.WaveDurationSeconds
            : 0f;
        if (!config.Enabled || requiredDps <= 0f || context.PlayerBaseDps <= 0f) return;

        var coefficient = config.BaseCoefficient - config.RewardedPawnPenalty * context.RewardedPawnActions;
        // Weapons dealing 200 against 1000 HP in 10 seconds have twice the 100 required; one ad
        // weapon lowers the default coefficient to 0.8, so the multiplier is 1.6.
        var multiplier = context.PlayerBaseDps / requiredDps * coefficient;
        // The floor of 1 also absorbs a coefficient that many ad weapons have pushed below zero.
        _waveHpMultiplier = multiplier < 1f ? 1f : MathF.Min(multiplier, config.MaxMultiplier);
    }

    public void ResetWave() => _waveHpMultiplier = 1f;

    public int ApplyEnemyHp(int authoredHp) => EnemyHpScaling.Apply(authoredHp, CurrentHpMultiplier);

    public void RecordWaveActualDps(float actualDps)
    {
        // This strategy looks at the weapons, not at what they did.
    }
}
