/*
 * Supplies the settings of both difficulty strategies from a single shared RemoteDocument. It is
 * built with the default settings, with FindFault, which names the first broken rule of a
 * document, and with Accept, which maps a document's keys to the two config objects. The getters
 * read their half of the settings it currently holds, and GetDebugInfo renders both halves as text
 * along with their source. A new key needs a place in Document, FindFault, Accept and Describe.
 */
using System.Globalization;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Battle.WaveDifficulty;

/// <summary>Where the settings in force came from.</summary>
public sealed record WaveAdaptiveDifficultyConfigDebugInfo(string Source, string Details, string FallbackReason);

/// <summary>The settings of both strategies, from one remote document or the defaults.</summary>
public static class WaveAdaptiveDifficultyRemoteConfigProvider
{
    private static readonly RemoteDocument<Document, Settings> s_document = new(
        new Settings(WaveAdaptiveDifficultyConfig.Default, ActualDpsGrowthAdaptiveDifficultyConfig.Default),
        FindFault, Accept);

    public static void SetProvider(Func<string?>? provider) => s_document.SetProvider(provider);

    public static WaveAdaptiveDifficultyConfig GetConfig() => s_document.Config.PlayerBaseDps;

    public static ActualDpsGrowthAdaptiveDifficultyConfig GetActualDpsGrowthConfig() => s_document.Config.ActualDpsGrowth;

    public static WaveAdaptiveDifficultyConfigDebugInfo GetDebugInfo() =>
        new(s_document.Source, Describe(s_document.Config), s_document.FallbackReason);

    /// <summary>
    /// Returns null for a usable document, otherwise the message for the first rule that fails.
    /// Both strategies share the document, so a bad key of one is a fault for the other too.
    /// </summary>
    private static string? FindFault(Document document)
    {
        if (!IsPositive(document.baseCoefficient)) return "baseCoefficient must be a positive finite number.";
        // Relies on the check of baseCoefficient above. The bound keeps the coefficient from going
        // negative after one ad weapon, though not after several: 0.5 - 0.5 * 2 is -0.5, which the
        // strategy turns into a multiplier of 1.
        if (!IsNotNegative(document.rewardedPawnPenalty) || document.rewardedPawnPenalty > document.baseCoefficient)
            return "rewardedPawnPenalty must be finite, non-negative, and no greater than baseCoefficient.";
        // The weapon strategy applies this cap after its floor of 1, so a cap below 1 would lower
        // a wave's HP.
        if (!float.IsFinite(document.maxMultiplier) || document.maxMultiplier < 1f)
            return "maxMultiplier must be a finite number no less than one.";
        // This factor belongs to the growth strategy, and baseCoefficient to the weapon strategy.
        if (!IsPositive(document.coefficient)) return "coefficient must be a positive finite number.";
        if (!IsNotNegative(document.playerDpsGrowthThreshold))
            return "playerDpsGrowthThreshold must be a finite non-negative number.";
        if (document.actualDpsActivationDisplayLevel < 0) return "actualDpsActivationDisplayLevel must be non-negative.";
        // Growth is divided by the wave count minus one, which takes at least two waves.
        if (document.actualDpsHistoryWaveCount < 2) return "actualDpsHistoryWaveCount must be at least two.";
        // At 0 the multiplier would not fall at all while the weapons stagnate; at 1 it would drop
        // to the candidate at once.
        if (!IsNotNegative(document.actualDpsRollbackSmoothingFactor) || document.actualDpsRollbackSmoothingFactor > 1f)
            return "actualDpsRollbackSmoothingFactor must be finite and between zero and one.";
        if (!IsPositive(document.actualDpsMinMultiplier)) return "actualDpsMinMultiplier must be a positive finite number.";
        if (!IsPositive(document.actualDpsMaxMultiplier) || document.actualDpsMaxMultiplier < document.actualDpsMinMultiplier)
            return "actualDpsMaxMultiplier must be finite, positive, and no less than actualDpsMinMultiplier.";
        return null;
    }

    /// <summary>
    /// The finite test is what stops positive infinity, which would pass the comparison.
    /// </summary>
    private static bool IsPositive(float value) => float.IsFinite(value) && value > 0f;

    private static bool IsNotNegative(float value) => float.IsFinite(value) && value >= 0f;

    /// <summary>
    /// For a document that passes FindFault, the clamps and fallbacks in the growth config's
    /// constructor change nothing.
    /// </summary>
    private static Settings Accept(Document document) => new(
        new WaveAdaptiveDifficultyConfig(
            document.enabled, document.baseCoefficient, document.rewardedPawnPenalty, document.maxMultiplier),
        new ActualDpsGrowthAdaptiveDifficultyConfig(
            document.actualDpsActivationDisplayLevel, document.actualDpsHistoryWaveCount, document.coefficient,
            document.playerDpsGrowthThreshold, document.actualDpsRollbackSmoothingFactor,
            document.actualDpsMinMultiplier, document.actualDpsMaxMultiplier));

    /// <summary>
    /// Shows the values as the configs hold them, after any clamping. The invariant culture keeps
    /// the decimal point, so commas only separate entries; at three decimals, 0.0004 appears as 0.
    /// </summary>
    private static string Describe(Settings settings)
    {
        var (weapons, growth) = settings;
        return string.Create(
            CultureInfo.InvariantCulture,
            $"enabled={weapons.Enabled}, baseCoefficient={weapons.BaseCoefficient:0.###}"
            + $", rewardedPawnPenalty={weapons.RewardedPawnPenalty:0.###}, maxMultiplier={weapons.MaxMultiplier:0.###}"
            + $", coefficient={growth.Coefficient:0.###}, playerDpsGrowthThreshold={growth.PlayerDpsGrowthThreshold:0.###}"
            + $", actualDpsActivationDisplayLevel={growth.ActivationDisplayLevel}"
            + $", actualDpsHistoryWaveCount={growth.HistoryWaveCount}"
            + $", actualDpsRollbackSmoothingFactor={growth.RollbackSmoothingFactor:0.###}"
            + $", actualDpsMinMultiplier={growth.MinMultiplier:0.###}, actualDpsMaxMultiplier={growth.MaxMultiplier:0.###}");
    }

    private sealed record Settings(
        WaveAdaptiveDifficultyConfig PlayerBaseDps, ActualDpsGrowthAdaptiveDifficultyConfig ActualDpsGrowth);

    /// <summary>The document's keys. Base coefficient and max multiplier are required, so their defaults are invalid.</summary>
    private sealed class Document
    {
        /// <summary>
        /// Switches the weapon strategy only; the growth config has no such setting.
        /// </summary>
        public bool enabled { get; set; } = true;
        public float baseCoefficient { get; set; }
        /// <summary>
        /// Zero passes FindFault, so a document without this key means no penalty, not the 0.05 of
        /// DefaultRewardedPawnPenalty.
        /// </summary>
        public float rewardedPawnPenalty { get; set; }
        public float maxMultiplier { get; set; }
        /// <summary>
        /// From here on the initial values pass FindFault, so a document can leave these keys out.
        /// </summary>
        public float coefficient { get; set; } = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultCoefficient;
        public float playerDpsGrowthThreshold { get; set; } = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultPlayerDpsGrowthThreshold;
        public int actualDpsActivationDisplayLevel { get; set; } = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultActivationDisplayLevel;
        public int actualDpsHistoryWaveCount { get; set; } = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultHistoryWaveCount;
        public float actualDpsRollbackSmoothingFactor { get; set; } = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultRollbackSmoothingFactor;
        public float actualDpsMinMultiplier { get; set; } = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultMinMultiplier;
        public float actualDpsMaxMultiplier { get; set; } = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultMaxMultiplier;
    }
}
