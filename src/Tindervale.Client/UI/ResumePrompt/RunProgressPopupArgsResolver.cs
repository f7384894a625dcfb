using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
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
    /// <summary>Builds the prompt's arguments, raising the player's level to the run's. Deletes a checkpoint that cannot be used.</summary>
    public static bool TryBuild(
        ProjectSaveState? projectSaveState, LevelDatabaseSO? levelDatabase, MetaGameActivityManager? activityManager,
        RunProgressSaveService? runProgressSaveService, [NotNullWhen(true)] out RunProgressPopupArgs? args)
    {
        args = null;
        if (projectSaveState is null || levelDatabase is null || runProgressSaveService is null) return false;
        if (!runProgressSaveService.TryLoad(out var run)) return false;
        if (run.IsDungeonRun)
        {
            if (TryBuildDungeonArgs(run, activityManager, out args)) return true;
        }
        else if (TryBuildLevelArgs(projectSaveState, levelDatabase, run, out args)) return true;

        runProgressSaveService.Clear();
        return false;
    }

    public static int ResolveCurrentLevelIndex(ProjectSaveState? projectSaveState, LevelDatabaseSO? levelDatabase) =>
        projectSaveState is null || levelDatabase is null ? 0 : projectSaveState.CurrentLevelIndex;

    private static bool TryBuildDungeonArgs(
        RunProgressSaveData run, MetaGameActivityManager? activityManager, [NotNullWhen(true)] out RunProgressPopupArgs? args)
    {
        args = null;
        if (activityManager is not null
            && !(activityManager.TryGetController(run.levelSourceId, out var controller) && controller is DungeonActivityController))
        {
            Log.Warning(
                "RunProgressPopupArgsResolver skipped dungeon run progress save because activity is unavailable. "
                + $"levelSourceId={run.levelSourceId}.");
            return false;
        }

        if (run.totalWaves < 1) return false;
        var levelNumber = run.displayLevelNumber > 0 ? run.displayLevelNumber : DungeonActivityConfig.GetDisplayLevelNumber(run.levelIndex);
        args = new RunProgressPopupArgs(
            levelNumber, Math.Clamp(run.completedWaves, 0, run.totalWaves), run.totalWaves,
            messageKey: LocalizationKeys.Common.RUN_PROGRESS_STAGE_MESSAGE);
        return true;
    }

    private static bool TryBuildLevelArgs(
        ProjectSaveState state, LevelDatabaseSO levels, RunProgressSaveData run, [NotNullWhen(true)] out RunProgressPopupArgs? args)
    {
        args = null;
        var current = ResolveCurrentLevelIndex(state, levels);
        if (run.levelIndex < current)
        {
            Warn($"older run progress save. saveLevelIndex={run.levelIndex}, currentLevelIndex={current}.");
            return false;
        }

        var template = RepeatedLevelSelectionResolver.ResolvePresentationTemplateLevelIndex(
            run.levelIndex, run.repeatedLevelTemplateIndex, levels.LevelCount);
        var rows = levels.TryGetLevelAtIndex(template, out var level) ? level.data : null;
        if (rows is null || run.waveRowIndex < 0 || run.waveRowIndex >= rows.Length)
        {
            Warn($"invalid run progress save. levelIndex={run.levelIndex}, "
                + $"templateLevelIndex={template}, waveRowIndex={run.waveRowIndex}.");
            return false;
        }

        var total = WaveRows.CountWaves(rows);
        if (total == 0)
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

        state.RepeatedLevelTemplateIndex = run.repeatedLevelTemplateIndex;
        var levelNumber = run.displayLevelNumber > 0 ? run.displayLevelNumber : run.levelIndex + 1;
        args = new RunProgressPopupArgs(levelNumber, WaveRows.CountWaves(rows, run.waveRowIndex), total);
        return true;

        static void Warn(string what) => Log.Warning("RunProgressPopupArgsResolver cleared " + what);
    }
}

/// <summary>Provides the prompt about an unfinished run when the menu starts.</summary>
public sealed class RunProgressPrompt(ProjectSaveState projectSaveState, LevelDatabaseSO levelDatabase, MetaGameActivityManager activityManager)
    : IRunProgressPrompt
{
    private readonly RunProgressSaveService _runProgressSaveService = new(new LocalJsonSaveStorage());

    public bool TryBuildArgs([NotNullWhen(true)] out IWindowArgs? args)
    {
        var isBuilt = RunProgressPopupArgsResolver.TryBuild(
            projectSaveState, levelDatabase, activityManager, _runProgressSaveService, out var found);
        args = found;
        return isBuilt;
    }
}
