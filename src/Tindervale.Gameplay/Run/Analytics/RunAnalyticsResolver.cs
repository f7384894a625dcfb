/*
 * Chooses between main-game and dungeon reporting by asking the session service for the active
 * launch at the moment of each call. The Track methods build a small JSON text by hand and pass it
 * to the analytics service, with the caller's level index for the main game or the dungeon's own
 * tag and level number. The placement methods use the same lookup. Nothing is cached, so a
 * dungeon's launch must still be active when its end is reported; otherwise it counts as a
 * main-game level.
 */
using System.Globalization;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Gameplay.Run.Analytics;

/// <summary>Knows how a run is reported: levels of the main game and of the dungeons have events and placements of their own.</summary>
public sealed class RunAnalyticsResolver
{
    public const string HellActivityId = LevelRewardsAndHpConfigSO.HellSourceId;
    public const string SewageActivityId = LevelRewardsAndHpConfigSO.SewageSourceId;

    private readonly DungeonRunSessionService _dungeonRunSessionService;
    private readonly AnalyticsService _analyticsService;
    private readonly Func<string?> _getCurrentLevelId;
    private readonly Func<float> _getEnemyHpMultiplier;
    private readonly Func<bool> _getAssistUsed;
    private readonly Func<bool>? _getGameSpeedX2Used;

    public RunAnalyticsResolver(
        DungeonRunSessionService dungeonRunSessionService, AnalyticsService analyticsService, Func<string?> getCurrentLevelId,
        Func<float> getEnemyHpMultiplier, Func<bool> getAssistUsed, Func<bool>? getGameSpeedX2Used = null)
    {
        ArgumentNullException.ThrowIfNull(dungeonRunSessionService);
        ArgumentNullException.ThrowIfNull(analyticsService);
        ArgumentNullException.ThrowIfNull(getCurrentLevelId);
        ArgumentNullException.ThrowIfNull(getEnemyHpMultiplier);
        ArgumentNullException.ThrowIfNull(getAssistUsed);
        _dungeonRunSessionService = dungeonRunSessionService;
        _analyticsService = analyticsService;
        _getCurrentLevelId = getCurrentLevelId;
        _getEnemyHpMultiplier = getEnemyHpMultiplier;
        _getAssistUsed = getAssistUsed;
        _getGameSpeedX2Used = getGameSpeedX2Used;
    }

    /// <summary>Returns the multiplier, or 1 if it is not a positive finite number.</summary>
    public static float NormalizeMultiplier(float multiplier) => multiplier > 0f && float.IsFinite(multiplier) ? multiplier : 1f;

    public void TrackLevelStarted(int currentLevelIndex)
    {
        // The outer doubled braces print as one literal brace, giving for example
        // {"mode":"x","hpmultiplier":1.5}.
        if (FindDungeon() is { } dungeon)
            _analyticsService.TrackLevelExtraStarted(dungeon.Tag, $"{{{ModeJson(dungeon)},{MultiplierJson()}}}", dungeon.LevelNumber);
        else
            _analyticsService.TrackLevelStarted(currentLevelIndex, $"{{{MultiplierJson()}}}");
    }

    public void TrackLevelCompleted(int currentLevelIndex)
    {
        if (FindDungeon() is { } dungeon)
            _analyticsService.TrackLevelExtraCompleted(dungeon.Tag, $"{{{ModeJson(dungeon)},{EndJson()}}}", dungeon.LevelNumber);
        else
            _analyticsService.TrackLevelCompleted(currentLevelIndex, $"{{{EndJson()}}}");
    }

    public void TrackLevelFailed(int currentLevelIndex, string? failureReason)
    {
        var reason = $"\"reason\":\"{Escape(failureReason)}\"";
        if (FindDungeon() is { } dungeon)
            _analyticsService.TrackLevelExtraFailed(dungeon.Tag, $"{{{ModeJson(dungeon)},{reason},{EndJson()}}}", dungeon.LevelNumber);
        else
            _analyticsService.TrackLevelFailed(currentLevelIndex, $"{{{reason},{EndJson()}}}");
    }

    /// <summary>
    /// The main game, and a dungeon without placements of its own, fall back to the common
    /// placement.
    /// </summary>
    public string ResolveReviveRewardedPlacement() => FindDungeonPlacements()?.Revive ?? RewardedAdPlacements.Revive;

    public string ResolveResultRewardX2Placement() => FindDungeonPlacements()?.RewardX2 ?? RewardedAdPlacements.ResultRewardX2;

    public void TrackRewardedOffer(string? placement) => _analyticsService.TrackRewardedOffer(placement);

    /// <summary>
    /// Normalized here so that NaN or infinity, which JSON cannot hold, never reaches the events; 0
    /// or -2 is reported as 1.
    /// </summary>
    public float GetEnemyHpMultiplier() => NormalizeMultiplier(_getEnemyHpMultiplier());

    public bool GetAssistUsed() => _getAssistUsed();

    public bool GetGameSpeedX2Used() => _getGameSpeedX2Used?.Invoke() ?? false;

    private static string ModeJson(Dungeon dungeon) => $"\"mode\":\"{Escape(dungeon.Mode)}\"";

    /// <summary>
    /// Backslashes must be doubled first. In the other order, the backslash put before a quote
    /// would be doubled too and the quote would end the string early.
    /// </summary>
    private static string Escape(string? text) => (text ?? "").Replace("\\", "\\\\").Replace("\"", "\\\"");

    /// <summary>Returns the running dungeon level; null in the main game.</summary>
    private Dungeon? FindDungeon()
    {
        // An active launch with a blank activity id is treated as the main game.
        if (!_dungeonRunSessionService.TryGetActiveLaunch(out var launch) || string.IsNullOrWhiteSpace(launch.ActivityId)) return null;
        // Slashes are taken out of the level id, so a/b becomes ab. The index counts from 0 and
        // the reported number from 1: index 2 gives 3, and a negative index gives 1.
        return new Dungeon(
            (_getCurrentLevelId() ?? "").Replace("/", ""), launch.ActivityId, Math.Max(0, launch.LevelIndex) + 1);
    }

    private DungeonAdPlacements? FindDungeonPlacements() =>
        DungeonAdPlacements.ByActivityId.GetValueOrDefault(FindDungeon()?.Mode ?? "");

    /// <summary>
    /// The invariant culture keeps the decimal point: 1.5 written as 1,5 would break the JSON.
    /// </summary>
    private string MultiplierJson() => string.Create(CultureInfo.InvariantCulture, $"\"hpmultiplier\":{GetEnemyHpMultiplier()}");

    /// <summary>
    /// Common tail of the completed and failed events; the flags are written as 1 or 0, not as true
    /// or false.
    /// </summary>
    private string EndJson() =>
        $"{MultiplierJson()},\"assist_used\":{(GetAssistUsed() ? 1 : 0)},\"game_speed_x2_used\":{(GetGameSpeedX2Used() ? 1 : 0)}";

    private sealed record Dungeon(string Tag, string Mode, int LevelNumber);
}
