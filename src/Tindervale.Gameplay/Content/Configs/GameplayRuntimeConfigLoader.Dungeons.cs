/*
 * Turns a dungeon launch that waits in the session service into a resolved level, or cancels it so
 * that TryLoad goes on with the player's saved level. The remote and the local way each pick a
 * level by the launch's index and meet in ResolveDungeonLevel, which adds the field. Only a fully
 * resolved level activates the launch. That has to happen before rewards are resolved, because
 * they look up the active launch to find their source.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Activities;
using LevelAttempt = Tindervale.Gameplay.Content.Configs.GameplayRemoteConfigResolveAttempt<Tindervale.Gameplay.Content.Configs.ResolvedLevelRuntimeConfig>;
using LevelResult = Tindervale.Gameplay.Content.Configs.GameplayRemoteConfigResolutionResult<Tindervale.Gameplay.Content.Configs.ResolvedLevelRuntimeConfig>;

namespace Tindervale.Gameplay.Content.Configs;

// Dungeon levels that were chosen in the menu. One that cannot be played is dropped, and the regular level comes instead.
public sealed partial class GameplayRuntimeConfigLoader
{
    private bool TryResolveDungeonLevel(GameplayRuntimeSettings settings, [NotNullWhen(true)] out LevelResult? result)
    {
        result = null;
        if (!_dungeonRunSessionService.TryGetPendingLaunch(out var launch)) return false;
        // Only logged here: dungeon stays null, so the next test cancels the launch.
        if (!TryGetDungeon(launch, out var dungeon))
            Log.Error($"GameplayRuntimeConfigLoader could not resolve dungeon controller for activityId '{launch.ActivityId}'.");

        // Covers three cases at once: no controller, a controller without config, and a config
        // from which neither source gave a playable level.
        if (dungeon?.Config is not { } config || !TryResolveDungeonLevel(launch, config, out result))
        {
            // TryLoad takes false to mean the saved level, so the launch must not stay pending
            // beside a regular run.
            _dungeonRunSessionService.CancelPendingLaunch();
            return false;
        }

        _dungeonRunSessionService.TryActivatePendingLaunch(out _);
        // The resolved index, which can differ from launch.LevelIndex after clamping. TryLoad
        // passes it on to the rewards, which need it when the level id is not a number.
        settings.currentLevelIndex = result.Value.LevelIndex;
        // TryLoad clears this flag at its start, so it can only be set after that, and it lasts
        // until the next load.
        settings.SetXpFeatureForcedForCurrentRun(true);
        return true;
    }

    /// <summary>
    /// The remote document has the same shape as that of the campaign levels but is fetched by
    /// activity id. The dungeon's own config serves as the local source.
    /// </summary>
    private bool TryResolveDungeonLevel(
        DungeonRunLaunchData launch, DungeonActivityConfig config, [NotNullWhen(true)] out LevelResult? result) => _resolver.TryResolve(
        (out string? json) => DungeonLevelRemoteConfigJsonProvider.TryGetJson(launch.ActivityId, out json),
        json => Parse<LevelRemoteConfigData>(json, LevelDatabaseUrlJsonParser.TryParseRemoteRoot, "levels"),
        document => ResolveRemoteDungeonLevel(document, launch),
        () => ResolveLocalDungeonLevel(config, launch),
        out result);

    private LevelAttempt ResolveRemoteDungeonLevel(LevelRemoteConfigData document, DungeonRunLaunchData launch)
    {
        // Names the document in the clamp call, in failures and, as the level source, in layout
        // errors.
        var label = FormattableString.Invariant(
            $"remote dungeon levels activityId='{launch.ActivityId}', configVersion={document.configVersion}, balanceId={document.balanceId}");
        return LevelIndexClampUtility.TryClamp(
            launch.LevelIndex, document.levels.Count, "GameplayRuntimeConfigLoader " + label, out var index)
            ? ResolveDungeonLevel(launch, index, document.levels[index], label, source: null)
            : LevelAttempt.CreateFailure(FormattableString.Invariant($"Invalid dungeon levelIndex {launch.LevelIndex} for {label}."));
    }

    /// <summary>
    /// Counts and reads the levels of the dungeon's config, not those of the campaign database.
    /// </summary>
    private LevelAttempt ResolveLocalDungeonLevel(DungeonActivityConfig config, DungeonRunLaunchData launch)
    {
        var id = launch.ActivityId;
        if (!LevelIndexClampUtility.TryClamp(
            launch.LevelIndex, config.GetLevelCount(), $"GameplayRuntimeConfigLoader dungeon activityId='{id}'", out var index))
            return LevelAttempt.CreateFailure(FormattableString.Invariant($"Invalid dungeon levelIndex {launch.LevelIndex} for activityId '{id}'."));

        // An index within the count can still yield no level, hence the second check with its own
        // error.
        if (config.TryGetLevelByIndex(index, out var level, out var source))
            return ResolveDungeonLevel(launch, index, level, "local dungeon levels", source);
        Log.Error(FormattableString.Invariant(
            $"GameplayRuntimeConfigLoader could not resolve local dungeon level. activityId='{id}', levelIndex={index}."));
        return LevelAttempt.CreateFailure(
            FormattableString.Invariant($"Could not resolve local dungeon level for activityId '{id}' at levelIndex {index}."));
    }

    /// <summary>
    /// Common end of both ways. The label only tells the layout lookup where the level came from;
    /// source is null for remote levels and otherwise ends the details, as in "levelIndex=2,
    /// levelId='3', source=...".
    /// </summary>
    private LevelAttempt ResolveDungeonLevel(DungeonRunLaunchData launch, int index, LevelConfigData level, string label, string? source)
    {
        var id = launch.ActivityId;
        // Checked before the lookup so that the log blames the level and not a missing layout.
        if (string.IsNullOrWhiteSpace(level.fieldLayoutId))
        {
            Log.Error($"GameplayRuntimeConfigLoader resolved dungeon levelId '{level.levelId}' without fieldLayoutId. activityId='{id}'.");
            return LevelAttempt.CreateFailure($"Dungeon levelId '{level.levelId}' has no fieldLayoutId for activityId '{id}'.");
        }

        // The layout makes its own choice between remote and local, so a remote level may be
        // played on a built-in field.
        if (!TryResolveLayout(level, label, out var layout))
            return LevelAttempt.CreateFailure($"Could not resolve dungeon layout for activityId '{id}', levelId '{level.levelId}'.");
        var details = FormattableString.Invariant($"activityId='{id}', levelIndex={index}, levelId='{level.levelId}'");
        return LevelAttempt.CreateSuccess(
            new ResolvedLevelRuntimeConfig(index, level, layout), source is null ? details + "." : $"{details}, source={source}.");
    }

    /// <summary>
    /// False also when the activity exists but its controller is of another kind. Both the level
    /// and the rewards lookup rely on this.
    /// </summary>
    private bool TryGetDungeon(DungeonRunLaunchData launch, [NotNullWhen(true)] out DungeonActivityController? dungeon)
    {
        dungeon = _activityManager.TryGetController(launch.ActivityId, out var controller) ? controller as DungeonActivityController : null;
        return dungeon is not null;
    }
}
