/*
 * Asks the player before a run is left, and makes sure there is a checkpoint to ask about.
 * ConfirmReturnToMenuAsync writes one if none exists, turns it into the prompt's arguments through
 * BuildPromptArgs, and waits for the answer. CloseLeavePrompt takes an open prompt down when the
 * controller is torn down.
 */
using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Client.Run.Checkpoint;

// The question whether the player really wants to leave a run.
public sealed partial class RunProgressFlowController
{
    /// <summary>Shows the leave prompt; returns true if the player goes back to the menu.</summary>
    public async Task<bool> ConfirmReturnToMenuAsync(CancellationToken cancellation = default)
    {
        // The result is ignored because HasSave is read again below. During a wave the call
        // returns true without writing anything.
        if (!HasSave) TrySaveRunProgressCheckpoint(allowFirstWave: true, useCurrentShopState: true);
        // With nothing to show, the player leaves without being asked.
        if (!HasSave || BuildPromptArgs() is not { } args) return true;
        if (_screenService is not { } screens)
            throw new InvalidOperationException("RunProgressFlowController requires ScreenService before opening RunProgressPromptView.");
        while (screens.IsInputLocked) await Frames.NextUpdate(cancellation);
        WindowResult<RunProgressPopupResult> answer;
        try
        {
            var handle = await screens.OpenAsync<RunProgressPromptView, RunProgressPopupArgs, RunProgressPopupResult>(args, cancellation);
            answer = await handle.AwaitWindowResultAsync();
            // Thrown inside the try, so a failed window is wrapped just like one that did not
            // open. Cancellation passes through unwrapped.
            if (answer.Error is not null) throw answer.Error;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            throw new InvalidOperationException("RunProgressFlowController failed to open the common RunProgressPromptView.", e);
        }

        // Closing the prompt without a result counts as staying, and the checkpoint is kept.
        if (answer is not { HasResult: true, Result: RunProgressPopupResult.Restart }) return false;
        ClearRunProgressSave();
        return true;
    }

    /// <summary>Builds the prompt from the checkpoint. Returns null if it is unreadable, or invalid, in which case it is deleted.</summary>
    private RunProgressPopupArgs? BuildPromptArgs()
    {
        if (!_runProgressSaveService.TryLoad(out var saveData)) return null;
        // A stored total below 1 is counted anew from the wave table.
        var totalWaves = saveData.totalWaves < 1 ? WaveRows.CountWaves(WaveTable) : saveData.totalWaves;
        // A missing table has length 0, so every row index fails here.
        if (saveData.waveRowIndex < 0 || saveData.waveRowIndex >= (WaveTable?.Count ?? 0) || totalWaves < 1)
        {
            ClearRunProgressSave();
            return null;
        }

        // A stored 0 is recounted too, with the same call that CreateSaveData uses.
        var completedWaves = saveData.completedWaves < 1 ? WaveRows.CountWaves(WaveTable, saveData.waveRowIndex) : saveData.completedWaves;
        // Without a display number, level index 4 is shown as 5. The clamp shows 12 completed
        // waves of 10 as 10; its bounds are valid because totalWaves is at least 1 here.
        return new RunProgressPopupArgs(
            saveData.displayLevelNumber < 1 ? saveData.levelIndex + 1 : saveData.displayLevelNumber, Math.Clamp(completedWaves, 0, totalWaves),
            totalWaves, showDimmer: true);
    }

    private void CloseLeavePrompt()
    {
        if (_screenService is { } screens && screens.TryGetWindow<RunProgressPromptView>(out var prompt)) prompt.Close(WindowCloseReason.SceneUnloaded);
    }
}
