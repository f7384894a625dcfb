/*
 * Decides whether a saved run can be resumed and, if so, produces the arguments for the prompt.
 * TryBuild loads the checkpoint and passes it to the dungeon or the level branch; if that branch
 * declines, the checkpoint is refused. The level branch also changes the player's state, so its
 * checks must all come before its writes. RunProgressPrompt ties this to the services it is given
 * and to local storage.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.UI.ResumePrompt;

/// <summary>Turns the checkpoint of a run into the question whether to go on with it. A run that cannot go on is dropped.</summary>
public static class RunProgressPopupArgsResolver
{
    /// <summary>Builds the prompt's arguments, raising the player's level to the run's. Sets aside a checkpoint that cannot be used.</summary>
    public static bool TryBuild(
        ProjectSaveState? projectSaveState, LevelDatabaseSO? levelDatabase, MetaGameActivityManager? activityManager,
        PlayerMetaSaveData? playerMetaSaveData, RunProgressSaveService? runProgressSaveService, [NotNullWhen(true)] out RunProgressPopupArgs? args)
    {
        args = null;
        // Without these nothing can be judged, so the checkpoint is left alone. The activity
        // manager and the player's data may be null.
        if (projectSaveState is null || levelDatabase is null || runProgressSaveService is null) return false;
        if (!runProgressSaveService.TryLoad(out var run)) return false;
        if (run.IsDungeonRun)
        {
            if (TryBuildDungeonArgs(run, activityManager, playerMetaSaveData, out args)) return true;
        }
        else if (TryBuildLevelArgs(projectSaveState, levelDatabase, run, out args)) return true;

        // Reached when either branch has declined a checkpoint that did load; a missing one has
        // returned above.
        runProgressSaveService.Refuse("its run cannot be continued");
        return false;
    }

    public static int ResolveCurrentLevelIndex(ProjectSaveState? projectSaveState, LevelDatabaseSO? levelDatabase) =>
        projectSaveState is null || levelDatabase is null ? 0 : projectSaveState.CurrentLevelIndex;

    private static bool TryBuildDungeonArgs(
        RunProgressSaveData run, MetaGameActivityManager? activityManager, PlayerMetaSaveData? playerMetaSaveData,
        [NotNullWhen(true)] out RunProgressPopupArgs? args)
    {
        args = null;
        // Null if there is no manager, if the id is unknown or if the activity is not a dungeon.
        // Only the first case is let through below, since the run then cannot be compared with the
        // dungeon's progress.
        var dungeon = activityManager?.TryGetController(run.levelSourceId, out var controller) == true ? controller as DungeonActivityController : null;
        if (activityManager is not null && dungeon is null)
        {
            Log.Warning(
                "RunProgressPopupArgsResolver skipped dungeon run progress save because activity is unavailable. "
                + $"levelSourceId={run.levelSourceId}.");
            return false;
        }

        // A stage that is won already would pay twice, and the win of a later one would skip all before it.
        if (run.totalWaves < 1 || (dungeon is not null && run.DungeonLaunchLevelIndex != dungeon.GetMaxPassedLevelIndex(playerMetaSaveData)))
            return false;
        // The saved number wins if it is positive; otherwise it is derived from the level index.
        var levelNumber = run.displayLevelNumber > 0 ? run.displayLevelNumber : DungeonActivityConfig.GetDisplayLevelNumber(run.levelIndex);
        // Clamping keeps the prompt sensible: 7 saved waves out of 5 are shown as 5/5.
        args = new RunProgressPopupArgs(
            levelNumber, Math.Clamp(run.completedWaves, 0, run.totalWaves), run.totalWaves,
            messageKey: LocalizationKeys.Common.RUN_PROGRESS_STAGE_MESSAGE,
            dungeonName: GameLocalization.GetText(dungeon?.ActivityConfig.ActivityName));
        return true;
    }

    private static bool TryBuildLevelArgs(
        ProjectSaveState state, LevelDatabaseSO levels, RunProgressSaveData run, [NotNullWhen(true)] out RunProgressPopupArgs? args)
    {
        args = null;
        var current = ResolveCurrentLevelIndex(state, levels);
        // The player has already moved past this level. An equal index goes on as it is, and a
        // higher one raises the player's level further down.
        if (run.levelIndex < current)
        {
            Warn($"older run progress save. saveLevelIndex={run.levelIndex}, currentLevelIndex={current}.");
            return false;
        }

        // Repeated levels take their rows from a template, so the table is read at the template's
        // index and not at the run's own.
        var template = RepeatedLevelSelectionResolver.ResolvePresentationTemplateLevelIndex(
            run.levelIndex, run.repeatedLevelTemplateIndex, levels.LevelCount);
        var rows = levels.TryGetLevelAtIndex(template, out var level) ? level.data : null;

        // A remote document may hold a longer table than the bundled one. The wave is then checked when the level is built.
        var isPastTable = run.waveRowIndex >= rows?.Length;
        // If the level was not found, rows is null and isPastTable is false, so the first test
        // rejects it. With 10 rows, index 9 is accepted, while index 10 passes only if a remote
        // document exists.
        if (rows is null || run.waveRowIndex < 0 || (isPastTable && !LevelRemoteConfigJsonProvider.TryGetJson(out _)))
        {
            Warn($"invalid run progress save. levelIndex={run.levelIndex}, "
                + $"templateLevelIndex={template}, waveRowIndex={run.waveRowIndex}.");
            return false;
        }

        // The bundled rows cannot count waves of a longer remote table, so the saved total is used
        // in that case.
        var total = isPastTable ? run.totalWaves : WaveRows.CountWaves(rows);
        if (total < 1)
        {
            Warn($"run progress save because level has no waves. levelIndex={run.levelIndex}.");
            return false;
        }

        // Only now: a broken checkpoint must not move the player.
        if (run.levelIndex > current)
        {
            Log.Info("RunProgressPopupArgsResolver primed current level from run progress save. "
                + FormattableString.Invariant($"previousLevelIndex={current}, saveLevelIndex={run.levelIndex}."));
            state.CurrentLevelIndex = run.levelIndex;
        }

        // Written even if the level itself did not change, so that the resumed level uses the same
        // template as the saved run.
        state.RepeatedLevelTemplateIndex = run.repeatedLevelTemplateIndex;
        // Indexes start at 0, so level index 4 without a saved number is shown as level 5.
        var levelNumber = run.displayLevelNumber > 0 ? run.displayLevelNumber : run.levelIndex + 1;
        // Follows the same choice as the total: past the table the saved count is used, clamped to
        // the total; otherwise the rows are counted by the saved row index.
        var completed = isPastTable ? Math.Clamp(run.completedWaves, 0, total) : WaveRows.CountWaves(rows, run.waveRowIndex);
        args = new RunProgressPopupArgs(levelNumber, completed, total);
        return true;

        static void Warn(string what) => Log.Warning("RunProgressPopupArgsResolver cleared " + what);
    }
}

/// <summary>Provides the prompt about an unfinished run when the menu starts.</summary>
public sealed class RunProgressPrompt(
    ProjectSaveState projectSaveState, LevelDatabaseSO levelDatabase, MetaGameActivityManager activityManager, PlayerMetaSaveData playerMetaSaveData)
    : IRunProgressPrompt
{
    private readonly RunProgressSaveService _runProgressSaveService = new(new LocalJsonSaveStorage());

    /// <summary>
    /// More than a query: a call can raise the player's current level, set the repeated template or
    /// refuse the checkpoint.
    /// </summary>
    public bool TryBuildArgs([NotNullWhen(true)] out IWindowArgs? args)
    {
        // An out argument must have exactly the parameter's type, so the result goes through a
        // local before it is returned as IWindowArgs.
        var isBuilt = RunProgressPopupArgsResolver.TryBuild(
            projectSaveState, levelDatabase, activityManager, playerMetaSaveData, _runProgressSaveService, out var found);
        args = found;
        return isBuilt;
    }
}
