namespace Tindervale.Gameplay.Save.Player;

/// <summary>How wins and losses move the hit points of enemies.</summary>
public sealed class AdaptiveDifficultyConfig(
    int winsToIncrease,
    int lossesToDecrease,
    float increaseStep,
    float decreaseStep,
    int dungeonWinsToIncrease,
    float dungeonIncreaseStep,
    float pawnUpgradeDecreaseStep = AdaptiveDifficultyConfig.DefaultPawnUpgradeDecreaseStep,
    float talentUpgradeDecreaseStep = AdaptiveDifficultyConfig.DefaultTalentUpgradeDecreaseStep,
    int winStreakIncreaseStart = AdaptiveDifficultyConfig.DefaultWinStreakIncreaseStart,
    float winStreakIncreaseStep = AdaptiveDifficultyConfig.DefaultWinStreakIncreaseStep,
    float winStreakMaxIncreaseStep = AdaptiveDifficultyConfig.DefaultWinStreakMaxIncreaseStep)
{
    public const int DefaultWinsToIncrease = 1;
    public const int DefaultLossesToDecrease = 2;
    public const float DefaultIncreaseStep = 0.05f;
    public const float DefaultDecreaseStep = 0.05f;
    public const int DefaultDungeonWinsToIncrease = 2;
    public const float DefaultDungeonIncreaseStep = 0.3f;
    public const float DefaultPawnUpgradeDecreaseStep = 0f;
    public const float DefaultTalentUpgradeDecreaseStep = 0f;
    public const int DefaultWinStreakIncreaseStart = 0;
    public const float DefaultWinStreakIncreaseStep = 0f;
    public const float DefaultWinStreakMaxIncreaseStep = 0f;

    public static AdaptiveDifficultyConfig Default { get; } = new(
        DefaultWinsToIncrease, DefaultLossesToDecrease, DefaultIncreaseStep, DefaultDecreaseStep,
        DefaultDungeonWinsToIncrease, DefaultDungeonIncreaseStep);

    /// <summary>Wins in a row that raise the hit points.</summary>
    public int WinsToIncrease { get; } = winsToIncrease;

    /// <summary>Losses in a row that lower the hit points.</summary>
    public int LossesToDecrease { get; } = lossesToDecrease;

    public float IncreaseStep { get; } = increaseStep;
    public float DecreaseStep { get; } = decreaseStep;
    public int DungeonWinsToIncrease { get; } = dungeonWinsToIncrease;
    public float DungeonIncreaseStep { get; } = dungeonIncreaseStep;

    /// <summary>How much a weapon card upgrade lowers the multiplier.</summary>
    public float PawnUpgradeDecreaseStep { get; } = pawnUpgradeDecreaseStep;

    /// <summary>How much a bought talent lowers the multiplier.</summary>
    public float TalentUpgradeDecreaseStep { get; } = talentUpgradeDecreaseStep;

    /// <summary>The win in a row from which raises grow; 0 switches that off.</summary>
    public int WinStreakIncreaseStart { get; } = winStreakIncreaseStart;

    /// <summary>What each further win adds to the raise.</summary>
    public float WinStreakIncreaseStep { get; } = winStreakIncreaseStep;

    /// <summary>The largest raise that a streak can reach.</summary>
    public float WinStreakMaxIncreaseStep { get; } = winStreakMaxIncreaseStep;

    /// <summary>The raise due after the given number of wins in a row.</summary>
    public float GetIncreaseStep(int winStreak)
    {
        var growsWithStreak = WinStreakIncreaseStart > 0 && WinStreakIncreaseStep > 0f && WinStreakMaxIncreaseStep > 0f;
        return growsWithStreak && winStreak >= WinStreakIncreaseStart
            ? MathF.Min(WinStreakMaxIncreaseStep, IncreaseStep + WinStreakIncreaseStep * (winStreak - WinStreakIncreaseStart + 1))
            : IncreaseStep;
    }
}
