using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Save.Player;

public sealed partial class ProjectSaveState
{
    public const float AdaptiveDifficultyBaseHpMultiplier = 1f;
    public const float AdaptiveDifficultyMinHpMultiplier = 0.8f;

    /// <summary>
    /// Scales the hit points of the enemies of regular levels: wins raise it, losses and upgrades lower it.
    /// </summary>
    public float AdaptiveDifficultyHpMultiplier { get; private set; } = AdaptiveDifficultyBaseHpMultiplier;

    /// <summary>Wins since the last raise or loss.</summary>
    public int AdaptiveDifficultyConsecutiveWins { get; private set; }

    /// <summary>Losses since the last lowering or win.</summary>
    public int AdaptiveDifficultyConsecutiveLosses { get; private set; }

    /// <summary>Wins in a row, which a raise does not end.</summary>
    public int AdaptiveDifficultyWinStreak { get; private set; }

    public void SetAdaptiveDifficultyState(float adaptiveHpMultiplier, int consecutiveWins, int consecutiveLosses, int winStreak)
    {
        AdaptiveDifficultyHpMultiplier = float.IsFinite(adaptiveHpMultiplier)
            ? MathF.Max(AdaptiveDifficultyMinHpMultiplier, adaptiveHpMultiplier)
            : AdaptiveDifficultyBaseHpMultiplier;
        AdaptiveDifficultyConsecutiveWins = Math.Max(0, consecutiveWins);
        AdaptiveDifficultyConsecutiveLosses = Math.Max(0, consecutiveLosses);
        AdaptiveDifficultyWinStreak = Math.Max(0, winStreak);
    }

    /// <summary>Counts a level's result. A null configuration means the built-in one, not the remote one.</summary>
    public void ApplyAdaptiveDifficultyWin(AdaptiveDifficultyConfig? config = null)
    {
        config ??= AdaptiveDifficultyConfig.Default;
        AdaptiveDifficultyConsecutiveLosses = 0;
        AdaptiveDifficultyWinStreak = Numbers.AddSaturated(AdaptiveDifficultyWinStreak, 1);
        AdaptiveDifficultyConsecutiveWins = Numbers.AddSaturated(AdaptiveDifficultyConsecutiveWins, 1);
        if (AdaptiveDifficultyConsecutiveWins < config.WinsToIncrease) return;
        AdaptiveDifficultyHpMultiplier += config.GetIncreaseStep(AdaptiveDifficultyWinStreak);
        AdaptiveDifficultyConsecutiveWins = 0;
    }

    /// <inheritdoc cref="ApplyAdaptiveDifficultyWin"/>
    public void ApplyAdaptiveDifficultyLoss(AdaptiveDifficultyConfig? config = null)
    {
        config ??= AdaptiveDifficultyConfig.Default;
        AdaptiveDifficultyConsecutiveWins = 0;
        AdaptiveDifficultyWinStreak = 0;
        AdaptiveDifficultyConsecutiveLosses = Numbers.AddSaturated(AdaptiveDifficultyConsecutiveLosses, 1);
        if (AdaptiveDifficultyConsecutiveLosses < config.LossesToDecrease) return;
        AdaptiveDifficultyConsecutiveLosses = 0;
        LowerHpMultiplier(config.DecreaseStep);
    }

    /// <summary>A bought talent or card upgrade makes the enemies a little weaker.</summary>
    public void ApplyAdaptiveDifficultyMetaUpgrade(float decreaseStep)
    {
        if (decreaseStep > 0f && float.IsFinite(decreaseStep)) LowerHpMultiplier(decreaseStep);
    }

    private void LowerHpMultiplier(float step) =>
        AdaptiveDifficultyHpMultiplier = MathF.Max(AdaptiveDifficultyMinHpMultiplier, AdaptiveDifficultyHpMultiplier - step);
}
