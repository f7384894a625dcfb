/*
 * Checks how the adaptive difficulty settings are read from a JSON text, and that any fault tested
 * here brings back the built-in values as a whole. A test hands its text to the static provider
 * through SetProvider, then reads GetConfig for the values and GetDebugInfo for their source and
 * the reason of a fallback. As the provider is shared by the whole process, Dispose sets it back
 * to null after each test.
 */
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Save.Player;

public sealed class AdaptiveDifficultyRemoteConfigTests : IDisposable
{
    /// <summary>
    /// The outer braces are left out so that a test can append further fields before closing the
    /// object.
    /// </summary>
    private const string Needed = "\"winsToIncrease\":2,\"lossesToDecrease\":1,\"increaseStep\":0.03,\"decreaseStep\":0.06,"
        + "\"dungeonWinsToIncrease\":2,\"dungeonIncreaseStep\":0.05";

    public void Dispose() => AdaptiveDifficultyRemoteConfigProvider.SetProvider(null);

    [Fact]
    public void The_six_needed_values_are_enough()
    {
        // Doubled braces in an interpolated string stand for single ones, so this yields one JSON
        // object. The unknown field must be ignored.
        AdaptiveDifficultyRemoteConfigProvider.SetProvider(() => $"{{{Needed},\"unknown\":1}}");

        var config = AdaptiveDifficultyRemoteConfigProvider.GetConfig();
        // The last two values are absent from the JSON and come out as zero instead of causing a
        // fallback.
        Assert.Equal((2, 1, 0.03f, 0.06f, 2, 0.05f, 0f, 0), (config.WinsToIncrease, config.LossesToDecrease, config.IncreaseStep,
            config.DecreaseStep, config.DungeonWinsToIncrease, config.DungeonIncreaseStep, config.PawnUpgradeDecreaseStep, config.WinStreakIncreaseStart));
        Assert.Equal(("Remote Config", ""), (AdaptiveDifficultyRemoteConfigProvider.GetDebugInfo().Source,
            AdaptiveDifficultyRemoteConfigProvider.GetDebugInfo().FallbackReason));
    }

    /// <summary>
    /// The reason names the first thing that fails: an empty object lacks all six values but only
    /// winsToIncrease is reported. The win streak values stand or fall together. In the last case
    /// all three are positive and still refused, with a cap of 0.01 below the increaseStep of 0.03.
    /// </summary>
    [Theory]
    [InlineData(null, "Remote Config is unavailable or empty.")]
    [InlineData("null", "Remote Config JSON does not contain an object.")]
    [InlineData("{}", "winsToIncrease must be greater than zero.")]
    [InlineData("{" + Needed + ",\"talentUpgradeDecreaseStep\":-1}", "talentUpgradeDecreaseStep must be a non-negative finite number.")]
    [InlineData("{" + Needed + ",\"winStreakIncreaseStart\":2}", "winStreakIncreaseStart, winStreakIncreaseStep, and winStreakMaxIncreaseStep must all be zero or form a valid positive capped configuration.")]
    [InlineData("{" + Needed + ",\"winStreakIncreaseStart\":2,\"winStreakIncreaseStep\":0.01,\"winStreakMaxIncreaseStep\":0.01}", "winStreakIncreaseStart, winStreakIncreaseStep, and winStreakMaxIncreaseStep must all be zero or form a valid positive capped configuration.")]
    public void One_fault_and_the_built_in_values_hold(string? json, string reason)
    {
        AdaptiveDifficultyRemoteConfigProvider.SetProvider(() => json);

        // Same demands the shared default object, so good values from a faulty text are not mixed
        // in.
        Assert.Same(AdaptiveDifficultyConfig.Default, AdaptiveDifficultyRemoteConfigProvider.GetConfig());
        var info = AdaptiveDifficultyRemoteConfigProvider.GetDebugInfo();
        Assert.Equal(("Default", reason), (info.Source, info.FallbackReason));
        Assert.Equal(
            "winsToIncrease=1, lossesToDecrease=2, increaseStep=0.05, decreaseStep=0.05, dungeonWinsToIncrease=2, dungeonIncreaseStep=0.3, "
            + "pawnUpgradeDecreaseStep=0, talentUpgradeDecreaseStep=0, winStreakIncreaseStart=0, winStreakIncreaseStep=0, winStreakMaxIncreaseStep=0",
            info.Details);
    }
}
