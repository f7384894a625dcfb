using Tindervale.Engine.Services;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Gameplay.Services.Analytics;

/// <summary>
/// Reports what the player does. Callers need no checks: an event without its key text is left out, and counts are never
/// negative.
/// </summary>
public sealed class AnalyticsService
{
    private const long DefaultScore = 0;

    public void TrackLevelStarted(int currentLevelIndex, string? extra1 = null) =>
        OstrelKit.trackLevelStarted("", LevelNumberOf(currentLevelIndex), DefaultScore, extra1 ?? "");

    public void TrackLevelCompleted(int currentLevelIndex, string? extra1 = null) =>
        OstrelKit.trackLevelCompleted("", LevelNumberOf(currentLevelIndex), DefaultScore, extra1 ?? "");

    public void TrackLevelFailed(int currentLevelIndex, string? extra1) =>
        OstrelKit.trackLevelFailed("", LevelNumberOf(currentLevelIndex), DefaultScore, extra1 ?? "");

    /// <summary>Reports the start of a dungeon level; dungeons use the level-extra events.</summary>
    public void TrackLevelExtraStarted(string? tag, string? extra, int levelNumber)
    {
        if (!string.IsNullOrWhiteSpace(tag)) OstrelKit.trackLevelExtraStarted(tag, Math.Max(0, levelNumber), extra ?? "", "");
    }

    public void TrackLevelExtraCompleted(string? tag, string? extra, int levelNumber)
    {
        if (!string.IsNullOrWhiteSpace(tag))
            OstrelKit.trackLevelExtraCompleted(tag, DefaultScore, Math.Max(0, levelNumber), extra ?? "", "");
    }

    public void TrackLevelExtraFailed(string? tag, string? extra, int levelNumber)
    {
        if (!string.IsNullOrWhiteSpace(tag))
            OstrelKit.trackLevelExtraFailed(tag, DefaultScore, Math.Max(0, levelNumber), extra ?? "", "");
    }

    /// <summary>Reports the start of a wave, which the publisher calls a chunk.</summary>
    public void TrackChunkStarted(
        string? chunkName, int sequenceNumber, IReadOnlyDictionary<string, object?>? customData, string? tag = null)
    {
        if (!string.IsNullOrWhiteSpace(chunkName))
            OstrelKit.trackChunkStarted(chunkName, Math.Max(0, sequenceNumber), customData, tag ?? "");
    }

    public void TrackChunkCompleted(IReadOnlyDictionary<string, object?>? customData, string? tag = null) =>
        OstrelKit.trackChunkCompleted(customData, tag ?? "");

    public void TrackChunkFailed(IReadOnlyDictionary<string, object?>? customData, string? tag = null) =>
        OstrelKit.trackChunkFailed(customData, tag ?? "");

    public void TrackApplicationLoaded() => OstrelKit.trackApplicationLoaded();

    public void TrackScreen(string? screen)
    {
        if (!string.IsNullOrWhiteSpace(screen)) OstrelKit.trackScreen(screen, 0, null);
    }

    public void TrackClick(string? screen, string? element)
    {
        if (!string.IsNullOrWhiteSpace(screen) && !string.IsNullOrWhiteSpace(element)) OstrelKit.trackClick(screen, element, 0, null);
    }

    /// <summary>Reports that the player sees a button that leads to a rewarded ad.</summary>
    public void TrackRewardedOffer(string? placement)
    {
        if (!string.IsNullOrWhiteSpace(placement)) OstrelKit.trackRewardedOffer(placement, "", OZEventLimit.Enabled);
    }

    public void TrackTutorialStep(string tutorialName, string stepName) => OstrelKit.trackTutorialStep(tutorialName, stepName);

    public void TrackPawnUpgraded(string? pawnId, int addedLevels, int levelsBeforeUpgrade)
    {
        if (string.IsNullOrWhiteSpace(pawnId)) return;
        OstrelKit.trackTagEvent("pawn_upgraded", pawnId, Math.Max(0, addedLevels), Math.Max(0, levelsBeforeUpgrade), "", "");
    }

    public void TrackTalentUpgraded(
        string? talentId, int addedLevels, int levelsBeforeUpgrade, string? trackId, string? costCurrencyId, int costAmount)
    {
        if (string.IsNullOrWhiteSpace(talentId) || string.IsNullOrWhiteSpace(trackId)) return;
        var cost = new TalentUpgradeCostData { currency_id = costCurrencyId ?? "", amount = Math.Max(0, costAmount) };
        OstrelKit.trackTagEvent(
            "talent_upgraded", talentId, Math.Max(0, addedLevels), Math.Max(0, levelsBeforeUpgrade), trackId, RecordJson.Write(cost));
    }

    private static int LevelNumberOf(int levelIndex) => Math.Max(0, levelIndex) + 1;

    private sealed class TalentUpgradeCostData
    {
        public string currency_id = "";
        public int amount;
    }
}
