using Tindervale.Client.Core;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Run.Checkpoint;

namespace Tindervale.Client.Run.Loop;

// The beginning and the end of a run.
public sealed partial class GameplayLoopController
{
    private bool _hasTrackedGameplayScreen;
    private bool _isReturnToMenuRequestInProgress;
    private bool _isReturningToMenu;

    /// <summary>
    /// Starts a run in place of the current one. If it cannot be built, an error is logged and the player is taken back to
    /// the menu.
    /// </summary>
    public void InitializeLoop()
    {
        var hasStarted = false;
        try
        {
            hasStarted = TryStartRun();
        }
        finally
        {
            if (!hasStarted) LeaveFailedRunAsync().Forget(this);
        }
    }

    public void RestartAtLevelIndex(int levelIndex)
    {
        Progress.ClearRunProgressSave();
        RuntimeController.Settings.currentLevelIndex = ProjectSaveState.CurrentLevelIndex = levelIndex;
        InitializeLoop();
    }

    /// <summary>Saves a checkpoint from which the run can be resumed.</summary>
    /// <param name="allowFirstWave">Without it nothing is written before the first wave is over.</param>
    /// <param name="useCurrentShopState">False for the offers with which the phase of packing began.</param>
    public bool TrySaveRunProgressCheckpoint(bool allowFirstWave, bool useCurrentShopState) =>
        Progress.TrySaveRunProgressCheckpoint(allowFirstWave, useCurrentShopState);

    /// <summary>
    /// Saves what the player gains after the prep phase's own checkpoint. It takes the current shop: cards may have been bought,
    /// or weapons moved there from the backpack.
    /// </summary>
    internal void SaveCheckpointInPrep()
    {
        if (Run is { Battle.State: BattleState.Prep }) TrySaveRunProgressCheckpoint(allowFirstWave: false, useCurrentShopState: true);
    }

    /// <summary>Asks the player to confirm leaving the run. Returns true if confirmed.</summary>
    public Task<bool> ConfirmReturnToMenuAsync(CancellationToken cancellation = default) =>
        Progress.ConfirmReturnToMenuAsync(cancellation);

    private bool TryStartRun()
    {
        ForgetLastRun();
        TearDownCurrentRunState();
        TimeManager.Initialize();
        _gameplayLoopControllerAccessor.Current = this;
        PerkStats.BindProviders();
        Progress.PrimeRunProgressLevelIndexForDirectGameplayStart();
        RuntimeController.InitializeRuntime();
        HudView.RenderLevelEffects(RuntimeController.CurrentLevelRewardsAndHpConfig?.levelEffects);
        GameSpeed.Initialize();
        RefreshRewardedAdTicketViews();
        if (RuntimeController is not { Controller: { } battle, WeaponRuntimeService: { } weapons })
        {
            Log.Error("Gameplay loop could not initialize runtime.");
            return false;
        }

        if (!_hasTrackedGameplayScreen) Analytics.TrackScreen(GameplayHudButtons.GameplayScreen);
        _hasTrackedGameplayScreen = true;
        LevelRewards.ForgetOldLevels();
        var checkpoint = RestoreBattle(battle);
        if (checkpoint is null) _perkChoiceAdsUsesStorage.ResetAll(PerkChoiceAdsUsageRules.MaxUsesPerLevel);
        battle.ConfigureLevelSwitching(
            getCurrentLevelIndex: () => RuntimeController.CurrentLevelIndex,
            getAvailableLevelCount: () => RuntimeController.AvailableLevelCount,
            restartAtLevelIndex: RestartAtLevelIndex);
        PerkStats.Refresh(battle.RunState);
        _battleControllerAccessor.SetCurrent(battle);
        HudView.SetDungeonRun(IsDungeonRun());
        Run = new GameplayRun(this, battle, weapons);
        Run.Begin(checkpoint);
        return true;
    }

    private void ForgetLastRun()
    {
        RunAnalytics.ResetForNewLoop();
        Progress.ResetForNewLoop();
        Result.ResetForNewLoop();
        Interstitials.ResetForNewLoop();
    }

    /// <summary>Goes to the wave of the checkpoint, if there is one that fits. Null for a run from the beginning.</summary>
    private RunProgressSaveData? RestoreBattle(BattleController battle)
    {
        if (Progress.TryResolveRunProgressSave(out var checkpoint) && !battle.TryRestoreToWaveRowIndex(checkpoint.waveRowIndex))
        {
            Progress.RefuseRunProgressSave("the level has no such wave");
            checkpoint = null;
        }

        RunAnalytics.ConfigureRestoredRun(checkpoint is not null);
        if (checkpoint is null) return null;
        battle.RestoreAdaptiveDifficultyActualDpsHistory(checkpoint.adaptiveDifficultyActualDpsHistory);
        battle.RestoreAdaptiveDifficultyPreviousHpMultiplier(
            checkpoint.hasAdaptiveDifficultyPreviousHpMultiplier, checkpoint.adaptiveDifficultyPreviousHpMultiplier);
        battle.RestoreAdaptiveDifficultyPreviousPlayerDps(
            checkpoint.hasAdaptiveDifficultyPreviousPlayerDps, checkpoint.adaptiveDifficultyPreviousPlayerDps);
        return checkpoint;
    }

    /// <summary>Releases the run, also one that was only half built.</summary>
    private void TearDownCurrentRunState()
    {
        Tutorial.TearDownRunState();
        RunAnalytics.TearDown();
        Progress.TearDown();
        _gameplaySettingsWindowController.Close(WindowCloseReason.SceneUnloaded);
        _runBaseHpRewardedRestoreController.ResetOfferTracking();
        WeaponInfo.Reset();
        GameSpeed.ClosePurchaseFlow();
        _noInterstitialsBattleOfferController.Close(invokeContinuation: false);

        Run?.Dispose();
        Run = null;

        PerkResolution.TearDown();
        PerkStats.Reset();
        _battleControllerAccessor.SetCurrent(null);
        BackpackAccessor.SetCurrent(null);
        PerkPresentation.HideChoiceOverlay(force: false);
        PerkPresentation.HideOwnedPerks();
        ClearWindowPolicies();
        TimeManager.ApplyPrepTimeScale();
    }

    /// <summary>
    /// Returns to the menu after a run failed to start. Its checkpoint is put aside, or the next start would fail again.
    /// </summary>
    private async Task LeaveFailedRunAsync()
    {
        Progress.RefuseRunProgressSave("the run could not be built");
        TearDownCurrentRunState();

        // The scene itself may still be on its way in.
        var isCancelled = await Frames.Until(
            static () => Scenes.Active.Name == SceneNames.Gameplay && !SceneTransitionService.IsSceneLoaded(SceneNames.Menu), _disposal.Token)
            .Quietly();
        if (!isCancelled) await ReturnToMenuAsync();
    }

    /// <summary>Claims the rewards of a result that is still open when the game is closed.</summary>
    private void ClaimUnansweredResult()
    {
        Run?.Battle.CompletePendingResult();
        Revive.FinalizeUnansweredLoss();
        var end = Run?.Battle.State;
        if (end == BattleState.Win || (end == BattleState.Lose && !IsDungeonRun())) Result.TryClaimPendingRewards(1);
    }

    /// <summary>The player gives the run up.</summary>
    private void HandleGameSettingsReturnToMenu()
    {
        if (_isReturnToMenuRequestInProgress) return;
        _isReturnToMenuRequestInProgress = true;
        try
        {
            _gameplaySettingsWindowController.Close(WindowCloseReason.Redirect);
            RunAnalytics.TrackManualRunExit();
            if (CurrentBattleState is BattleState.Prep or BattleState.Battle) Result.HandleRunLost();
            Progress.ClearRunProgressSave();
            Interstitials.HandleResultScreenClosed(HandleReturnToMenuAfterResult);
        }
        finally
        {
            _isReturnToMenuRequestInProgress = false;
        }
    }

    private void HandleReturnToMenuAfterResult() => ReturnToMenuAsync().Forget(this);

    private async Task ReturnToMenuAsync()
    {
        // A second click must not load the menu again.
        if (_isReturningToMenu) return;
        _isReturningToMenu = true;
        var wasPlayable = Run is not null;
        bool isInMenu;
        try
        {
            if (!IsDungeonRun() && CurrentBattleState is BattleState.Lose or BattleState.Win)
                _pendingMenuRewardFlightService.MarkPostBattleReturn();
            Result.FinalizeDungeonRunReturnToMenu();
            TearDownCurrentRunState();
            _gameplayLoopControllerAccessor.Current = null;
            isInMenu = await _sceneTransitionService.SwitchToSceneAsync(SceneNames.Menu, LoadMode.Additive, SceneNames.Gameplay);
        }
        finally
        {
            _isReturningToMenu = false;
        }

        // Better another run than an empty field that nobody can leave.
        if (!isInMenu && wasPlayable && !_disposal.IsCancellationRequested) InitializeLoop();
    }
}
