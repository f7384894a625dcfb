/*
 * Supplies the adaptive difficulty settings in force and a readable account of where they came
 * from. The state sits in one static RemoteDocument, which is given the built-in settings, the
 * check FindFault and a mapping that returns the settings unchanged. SetProvider hands it the
 * source of the text, and GetConfig and GetDebugInfo read the outcome from it.
 */
using System.Globalization;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Save.Player;

/// <summary>Where the configuration in force came from.</summary>
public sealed record AdaptiveDifficultyConfigDebugInfo(string Source, string Details, string FallbackReason);

/// <summary>The adaptive difficulty as the remote document sets it, or the built-in one.</summary>
public static class AdaptiveDifficultyRemoteConfigProvider
{
    // The document's keys are the names of the configuration's members. What it leaves out reads as 0, not as built in.
    private static readonly RemoteDocument<AdaptiveDifficultyConfig, AdaptiveDifficultyConfig> s_document =
        new(AdaptiveDifficultyConfig.Default, FindFault, config => config);

    public static void SetProvider(Func<string?>? provider) => s_document.SetProvider(provider);

    public static AdaptiveDifficultyConfig GetConfig() => s_document.Config;

    public static AdaptiveDifficultyConfigDebugInfo GetDebugInfo() =>
        new(s_document.Source, Describe(s_document.Config), s_document.FallbackReason);

    /// <summary>
    /// Returns the message for the first broken rule, or null if the settings can be used. As a
    /// left-out key reads as 0, the first six checks also make their keys compulsory: a document
    /// without decreaseStep fails with that key's message. The two upgrade steps may be 0 and so
    /// may be left out.
    /// </summary>
    private static string? FindFault(AdaptiveDifficultyConfig config)
    {
        if (config.WinsToIncrease <= 0) return "winsToIncrease must be greater than zero.";
        if (config.LossesToDecrease <= 0) return "lossesToDecrease must be greater than zero.";
        if (!IsPositive(config.IncreaseStep)) return "increaseStep must be a positive finite number.";
        if (!IsPositive(config.DecreaseStep)) return "decreaseStep must be a positive finite number.";
        if (config.DungeonWinsToIncrease <= 0) return "dungeonWinsToIncrease must be greater than zero.";
        if (!IsPositive(config.DungeonIncreaseStep)) return "dungeonIncreaseStep must be a positive finite number.";
        if (!IsNotNegative(config.PawnUpgradeDecreaseStep)) return "pawnUpgradeDecreaseStep must be a non-negative finite number.";
        if (!IsNotNegative(config.TalentUpgradeDecreaseStep)) return "talentUpgradeDecreaseStep must be a non-negative finite number.";
        return HasValidStreak(config)
            ? null
            : "winStreakIncreaseStart, winStreakIncreaseStep, and winStreakMaxIncreaseStep must all be zero "
                + "or form a valid positive capped configuration.";
    }

    /// <summary>
    /// The three streak settings count only as a set: all at 0 turn the growth off, and a mix such
    /// as start 3 with step 0 is refused.
    /// </summary>
    private static bool HasValidStreak(AdaptiveDifficultyConfig config)
    {
        if (config is { WinStreakIncreaseStart: 0, WinStreakIncreaseStep: 0f, WinStreakMaxIncreaseStep: 0f }) return true;
        // The cap must reach the ordinary step, because GetIncreaseStep takes the smaller of cap
        // and grown step: with increaseStep 0.05 and a cap of 0.03, a streak would shrink the
        // raise to 0.03.
        return config.WinStreakIncreaseStart > 0
            && IsPositive(config.WinStreakIncreaseStep)
            && IsPositive(config.WinStreakMaxIncreaseStep)
            && config.WinStreakMaxIncreaseStep >= config.IncreaseStep;
    }

    /// <summary>
    /// The finite test is needed for positive infinity, which would pass the comparison; NaN fails
    /// either way.
    /// </summary>
    private static bool IsPositive(float value) => float.IsFinite(value) && value > 0f;

    private static bool IsNotNegative(float value) => float.IsFinite(value) && value >= 0f;

    /// <summary>
    /// The invariant culture gives decimals a point on every system. Steps show at most three
    /// decimals, so 0.0004 appears as 0 although the exact value is in force.
    /// </summary>
    private static string Describe(AdaptiveDifficultyConfig config) => string.Create(
        CultureInfo.InvariantCulture,
        $"winsToIncrease={config.WinsToIncrease}, lossesToDecrease={config.LossesToDecrease}"
        + $", increaseStep={config.IncreaseStep:0.###}, decreaseStep={config.DecreaseStep:0.###}"
        + $", dungeonWinsToIncrease={config.DungeonWinsToIncrease}, dungeonIncreaseStep={config.DungeonIncreaseStep:0.###}"
        + $", pawnUpgradeDecreaseStep={config.PawnUpgradeDecreaseStep:0.###}"
        + $", talentUpgradeDecreaseStep={config.TalentUpgradeDecreaseStep:0.###}"
        + $", winStreakIncreaseStart={config.WinStreakIncreaseStart}, winStreakIncreaseStep={config.WinStreakIncreaseStep:0.###}"
        + $", winStreakMaxIncreaseStep={config.WinStreakMaxIncreaseStep:0.###}");
}
