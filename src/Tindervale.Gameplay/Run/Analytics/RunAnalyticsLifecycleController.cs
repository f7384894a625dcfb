using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;

namespace Tindervale.Gameplay.Run.Analytics;

/// <summary>
/// Turns the life of a run into events for levels and waves. A run resumed from a checkpoint has been reported as started
/// already, so neither its start nor its loss is reported; what it still wins is.
/// </summary>
public sealed class RunAnalyticsLifecycleController
{
    private const string DeathFailureReason = "death";
    private const string ManualFailureReason = "manual";

    private readonly IRunHost _runtimeController;
    private readonly RunAnalyticsResolver _runAnalyticsResolver;
    private readonly WaveChunkAnalyticsTracker _waveChunkAnalyticsTracker;
    private readonly Func<string?> _getCurrentLevelId;
    private readonly Func<bool, bool, bool> _trySaveRunProgressCheckpoint;

    private bool _isRestoredRunProgress;

    // The next wave to start was reported before the game was left.
    private bool _shouldSkipChunkStartedForRestoredWave;

    /// <param name="trySaveRunProgressCheckpoint">
    /// Takes whether the first wave may be saved and whether the shop is saved as it stands.
    /// </param>
    public RunAnalyticsLifecycleController(
        IRunHost runtimeController, RunAnalyticsResolver runAnalyticsResolver, WaveChunkAnalyticsTracker waveChunkAnalyticsTracker,
        Func<string?> getCurrentLevelId, Func<bool, bool, bool> trySaveRunProgressCheckpoint)
    {
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(runAnalyticsResolver);
        ArgumentNullException.ThrowIfNull(waveChunkAnalyticsTracker);
        ArgumentNullException.ThrowIfNull(getCurrentLevelId);
        ArgumentNullException.ThrowIfNull(trySaveRunProgressCheckpoint);
        _runtimeController = runtimeController;
        _runAnalyticsResolver = runAnalyticsResolver;
        _waveChunkAnalyticsTracker = waveChunkAnalyticsTracker;
        _getCurrentLevelId = getCurrentLevelId;
        _trySaveRunProgressCheckpoint = trySaveRunProgressCheckpoint;
    }

    public void ResetForNewLoop()
    {
        ConfigureRestoredRun(false);
        _waveChunkAnalyticsTracker.ResetActiveWave();
    }

    /// <summary>Called as a run starts, with whether it was resumed from a checkpoint.</summary>
    public void ConfigureRestoredRun(bool isRestoredRunProgress)
    {
        _isRestoredRunProgress = isRestoredRunProgress;
        _shouldSkipChunkStartedForRestoredWave = isRestoredRunProgress;
    }

    public void TrackPrepStarted() => _waveChunkAnalyticsTracker.TrackPrepStarted();

    public void TrackLevelStartedIfFresh()
    {
        if (!_isRestoredRunProgress) _runAnalyticsResolver.TrackLevelStarted(_runtimeController.CurrentLevelIndex);
    }

    public void HandleBattleStateChanged(BattleState previousState, BattleState state)
    {
        if (previousState == BattleState.Prep && state != BattleState.Prep) _waveChunkAnalyticsTracker.TrackPrepEnded();
        if (state == BattleState.Battle) TrackWaveStarted();
        else if (state == BattleState.Prep) _waveChunkAnalyticsTracker.TrackPrepStarted();
        else if (previousState == BattleState.Battle && state is BattleState.PrepareLose or BattleState.Lose)
            TrackWaveFailed(DeathFailureReason);
    }

    public void TrackWaveCompleted(int waveId) => _waveChunkAnalyticsTracker.TrackWaveCompleted(
        _getCurrentLevelId(), waveId, _runtimeController.WeaponRuntimeService?.Runtimes);

    public void TrackLevelFailed(string failureReason)
    {
        if (!_isRestoredRunProgress) _runAnalyticsResolver.TrackLevelFailed(_runtimeController.CurrentLevelIndex, failureReason);
    }

    /// <summary>Reports that the player has left the run through the settings window.</summary>
    public void TrackManualRunExit()
    {
        if (_runtimeController.Controller is not { State: BattleState.Battle or BattleState.Prep } battle) return;
        if (battle.State == BattleState.Battle) TrackWaveFailed(ManualFailureReason);
        TrackLevelFailed(ManualFailureReason);
    }

    public void RegisterCurrentWaveReviveUsed(int waveId)
    {
        MarkCurrentRunAssistUsed();
        _waveChunkAnalyticsTracker.RegisterReviveUsed(_getCurrentLevelId(), waveId);
    }

    /// <summary>
    /// Remembers, also in the run's checkpoint, that an ad or a ticket has helped the player. Each help is saved: a player who
    /// quits between the waves does not lose what was paid for.
    /// </summary>
    public void MarkCurrentRunAssistUsed()
    {
        if (_runtimeController.Controller is not { RunState: var run }) return;
        run.AssistUsed = true;
        if (!_trySaveRunProgressCheckpoint(true, true))
            Log.Warning("GameplayLoopController could not save run progress after applying a gameplay assist.");
    }

    public void TearDown() => _waveChunkAnalyticsTracker.ResetActiveWave();

    private void TrackWaveStarted()
    {
        if (_runtimeController.Controller is not { } battle) return;
        var levelId = _getCurrentLevelId();
        var waveId = battle.RunState.CurrentWave;
        var weapons = _runtimeController.WeaponRuntimeService?.Runtimes;
        if (_shouldSkipChunkStartedForRestoredWave)
        {
            _shouldSkipChunkStartedForRestoredWave = false;
            _waveChunkAnalyticsTracker.TrackRestoredWaveStarted(levelId, waveId, battle, weapons);
        }
        else
        {
            _waveChunkAnalyticsTracker.TryTrackWaveStarted(levelId, waveId, battle, weapons);
        }
    }

    private void TrackWaveFailed(string reason)
    {
        if (_isRestoredRunProgress) return;
        _waveChunkAnalyticsTracker.TrackWaveFailed(_getCurrentLevelId(), reason, _runtimeController.WeaponRuntimeService?.Runtimes);
    }
}
