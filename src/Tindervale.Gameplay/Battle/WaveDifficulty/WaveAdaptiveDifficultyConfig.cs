namespace Tindervale.Gameplay.Battle.WaveDifficulty;

public enum WaveAdaptiveDifficultyStrategyType
{
    PlayerBaseDps = 0,
    ActualDpsGrowth = 1,
}

/// <summary>Settings of the strategy that looks at the strength of the weapons.</summary>
/// <param name="BaseCoefficient">Factor on the ratio of the weapons' damage to the damage that the wave needs.</param>
/// <param name="RewardedPawnPenalty">Taken off the coefficient for each weapon got for an ad before the wave.</param>
public sealed record WaveAdaptiveDifficultyConfig(
    bool Enabled, float BaseCoefficient, float RewardedPawnPenalty, float MaxMultiplier)
{
    public const float DefaultBaseCoefficient = 0.85f;
    public const float DefaultRewardedPawnPenalty = 0.05f;
    public const float DefaultMaxMultiplier = 1000f;

    public static WaveAdaptiveDifficultyConfig Default { get; } =
        new(true, DefaultBaseCoefficient, DefaultRewardedPawnPenalty, DefaultMaxMultiplier);
}

/// <summary>Settings of the strategy that looks at the damage really dealt. Values out of range are clamped or defaulted.</summary>
public sealed class ActualDpsGrowthAdaptiveDifficultyConfig(
    int activationDisplayLevel,
    int historyWaveCount,
    float coefficient,
    float playerDpsGrowthThreshold = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultPlayerDpsGrowthThreshold,
    float rollbackSmoothingFactor = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultRollbackSmoothingFactor,
    float minMultiplier = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultMinMultiplier,
    float maxMultiplier = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultMaxMultiplier)
{
    public const int DefaultActivationDisplayLevel = 4;
    public const int DefaultHistoryWaveCount = 5;
    public const float DefaultCoefficient = 0.7f;
    public const float DefaultPlayerDpsGrowthThreshold = 30f;
    public const float DefaultRollbackSmoothingFactor = 0.5f;
    public const float DefaultMinMultiplier = 1f;
    public const float DefaultMaxMultiplier = 10f;

    public static ActualDpsGrowthAdaptiveDifficultyConfig Default { get; } =
        new(DefaultActivationDisplayLevel, DefaultHistoryWaveCount, DefaultCoefficient);

    /// <summary>The last level that the player sees as easy; adjustment starts after it.</summary>
    public int ActivationDisplayLevel { get; } = Math.Max(0, activationDisplayLevel);

    public int HistoryWaveCount { get; } = Math.Max(2, historyWaveCount);

    public float Coefficient { get; } = ResolvePositiveFinite(coefficient, DefaultCoefficient);

    /// <summary>The weapons must have grown by more than this for the multiplier to rise.</summary>
    public float PlayerDpsGrowthThreshold { get; } =
        ResolveNonNegativeFinite(playerDpsGrowthThreshold, DefaultPlayerDpsGrowthThreshold);

    /// <summary>How far the multiplier falls towards a lower one at once, 0 to 1.</summary>
    public float RollbackSmoothingFactor { get; } =
        ResolveNormalizedFinite(rollbackSmoothingFactor, DefaultRollbackSmoothingFactor);

    public float MinMultiplier { get; } = ResolvePositiveFinite(minMultiplier, DefaultMinMultiplier);

    public float MaxMultiplier { get; } = MathF.Max(
        ResolvePositiveFinite(maxMultiplier, DefaultMaxMultiplier), ResolvePositiveFinite(minMultiplier, DefaultMinMultiplier));

    public static float ResolvePositiveFinite(float value, float fallback) =>
        float.IsFinite(value) && value > 0f ? value : fallback;

    public static float ResolveNonNegativeFinite(float value, float fallback) =>
        float.IsFinite(value) && value >= 0f ? value : fallback;

    public static float ResolveNormalizedFinite(float value, float fallback) =>
        float.IsFinite(value) ? Math.Clamp(value, 0f, 1f) : fallback;
}
