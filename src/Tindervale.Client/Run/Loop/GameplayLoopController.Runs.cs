using Tindervale.Client.Core;
using Tindervale.Client.Run.Hud;
using Tindervale.Client.Run.Phases;
using Tindervale.Client.Run.Rewards;
using Tindervale.Client.Run.Shop;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Run;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Run.Loop;

// The beginning and the end of a run.
public sealed partial class GameplayLoopController
{
    private bool _hasTrackedGameplayScreen;
    private bool _isInitializingEconomy;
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
        _runProgressFlowController.ClearRunProgressSave();
        _runtimeController.Settings.currentLevelIndex = _projectSaveState.CurrentLevelIndex = levelIndex;
        InitializeLoop();
    }

    /// <summary>Saves a checkpoint from which the run can be resumed.</summary>
    /// <param name="allowFirstWave">Without it nothing is written before the first wave is over.</param>
    /// <param name="useCurrentShopState">False for the offers with which the phase of packing began.</param>
    public bool TrySaveRunProgressCheckpoint(bool allowFirstWave, bool useCurrentShopState) =>
        _runProgressFlowController.TrySaveRunProgressCheckpoint(allowFirstWave, useCurrentShopState);

    /// <summary>Asks the player to confirm leaving the run. Returns true if confirmed.</summary>
    public Task<bool> ConfirmReturnToMenuAsync(CancellationToken cancellation = default) =>
        _runProgressFlowController.ConfirmReturnToMenuAsync(cancellation);

    private bool TryStartRun()
    {
        ForgetLastRun();
        TearDownCurrentRunState();
        _timeManager.Initialize();
        _gameplayLoopControllerAccessor.Current = this;
        _perkStats.BindProviders();
        _runProgressFlowController.PrimeRunProgressLevelIndexForDirectGameplayStart();
        _runtimeController.InitializeRuntime();
        _hudView.RenderLevelEffects(_runtimeController.CurrentLevelRewardsAndHpConfig?.levelEffects);
        _gameSpeedHandlerController.Initialize();
        RefreshRewardedAdTicketViews();
        if (_runtimeController is not { Controller: { } battle, WeaponDatabase: not null, EconomyConfig: not null, ShopConfig: not null })
        {
            Log.Error("Gameplay loop could not initialize runtime.");
            return false;
        }

        if (!_hasTrackedGameplayScreen) _analyticsService.TrackScreen(GameplayScreen);
        _hasTrackedGameplayScreen = true;
        if (!IsDungeonRun()) _levelRewardCheckpointStorage.PruneToCurrentAndPreviousIncomplete(_runtimeController.CurrentLevelIndex);
        var checkpoint = RestoreBattle(battle);
        if (checkpoint is null) _perkChoiceAdsUsesStorage.ResetAll(PerkChoiceAdsUsageRules.MaxUsesPerLevel);
        battle.ConfigureLevelSwitching(
            getCurrentLevelIndex: () => _runtimeController.CurrentLevelIndex,
            getAvailableLevelCount: () => _runtimeController.AvailableLevelCount,
            restartAtLevelIndex: RestartAtLevelIndex);
        _perkStats.Refresh(battle.RunState);
        _battleController = battle;
        _battleControllerAccessor.SetCurrent(battle);

        CreateEconomy(battle, checkpoint);
        SubscribeToBattle(battle);
        var backpack = CreateBackpack(checkpoint);
        CreateRewards(battle);
        CreatePhases(backpack);
        BindBoard();
        BeginFirstPhase(battle, backpack, checkpoint);
        return true;
    }

    private void ForgetLastRun()
    {
        _hasObservedBattleState = false;
        _observedBattleState = BattleState.Prep;
        _pendingXpRewardProjectileCount = 0;
        _runAnalyticsLifecycleController.ResetForNewLoop();
        _runProgressFlowController.ResetForNewLoop();
        _runResultFlowController.ResetForNewLoop();
        _runInterstitialFlowController.ResetForNewLoop();
        _runBaseHpRewardedRestoreController.ResetOfferTracking();
    }

    /// <summary>Goes to the wave of the checkpoint, if there is one that fits. Null for a run from the beginning.</summary>
    private RunProgressSaveData? RestoreBattle(BattleController battle)
    {
        if (_runProgressFlowController.TryResolveRunProgressSave(out var checkpoint) && !battle.TryRestoreToWaveRowIndex(checkpoint.waveRowIndex))
        {
            _runProgressFlowController.RefuseRunProgressSave("the level has no such wave");
            checkpoint = null;
        }

        _runAnalyticsLifecycleController.ConfigureRestoredRun(checkpoint is not null);
        if (checkpoint is null) return null;
        battle.RestoreAdaptiveDifficultyActualDpsHistory(checkpoint.adaptiveDifficultyActualDpsHistory);
        battle.RestoreAdaptiveDifficultyPreviousHpMultiplier(
            checkpoint.hasAdaptiveDifficultyPreviousHpMultiplier, checkpoint.adaptiveDifficultyPreviousHpMultiplier);
        battle.RestoreAdaptiveDifficultyPreviousPlayerDps(
            checkpoint.hasAdaptiveDifficultyPreviousPlayerDps, checkpoint.adaptiveDifficultyPreviousPlayerDps);
        return checkpoint;
    }

    /// <summary>Creates the run's wallet and shop, and the HUD controller that follows them.</summary>
    private void CreateEconomy(BattleController battle, RunProgressSaveData? checkpoint)
    {
        var economy = _economyService = new RunEconomyService(
            _runtimeController.EconomyConfig!, _runtimeController.ShopConfig!, _tutorialController.FreeRerollCost);
        _hudView.SetDungeonRun(IsDungeonRun());
        var hud = _runHudController = new RunHudController(
            _hudView,
            getBattleController: GetBattleController,
            getTutorialController: () => _tutorialController,
            getEconomyService: GetEconomyService,
            getBackpackService: GetBackpackService,
            getRunShopController: GetRunShopController,
            getCurrentLevelNumber: GetCurrentLevelNumber,
            getRuntimeSettings: GetRuntimeSettings,
            getWeaponAbilityButtonStates: _runtimeController.GetWeaponAbilityButtonUiStates,
            onWeaponAbilityClicked: HandleWeaponAbilityClicked,
            onRewardedAbilityCooldownSuccess: HandleRewardedAbilityCooldownSuccess,
            _timeManager, _runtimeController.BossIntroPresentation, _analyticsService, _rewardedAdsService,
            shouldTrackRewardedOfferWithAdSkipTicket: IsBattleShopAdsTicketDialogEnabled,
            isStartBattleBlocked: IsStartBattleBlockedByPerkChoice);
        _xpRewardArrivalHandler = new XpRewardArrivalHandler(
            _battleDebugSettings,
            onXpProjectileArrived: hud.HandleXpProjectileArrived,
            onXpThresholdReached: HandleXpThresholdReached);
        var shop = _runShopController = new RunShopController(
            _runtimeController,
            getBattleController: GetBattleController,
            getEconomyService: GetEconomyService,
            _projectSaveState, _playerMetaSaveData,
            canShowNewMarkerOnOffers: _tutorialController.CanShowNewMarkerOnOffers,
            showInsufficientCurrencyHint: hud.ShowInsufficientCurrencyHint,
            _rewardedAdsService, _analyticsService, _dungeonRunSessionService);
        shop.SetRewardedAdDialogCallback(_battleShopAdsTicketDialogController.Show);
        shop.BindGlobalPerkCombatStatsProvider(() => _perkStats.Global);
        shop.OnPurchaseCommitted += HandleShopPurchaseCommitted;
        shop.OnRerollCommitted += HandleShopRerollCommitted;
        shop.OnSellCommitted += HandleShopSellCommitted;
        shop.SetSellVisualCallback(HandleSellVisualRequested);
        _runtimeController.BindCurrentCurrencyProvider(() => _economyService?.CurrentCurrency ?? 0);

        economy.OnCurrencyChanged += HandleCurrencyChanged;
        economy.OnRerollCostChanged += hud.HandleRerollCostChanged;
        economy.OnCurrencySpent += HandleCurrencySpent;
        economy.OnCurrencyGranted += HandleCurrencyGranted;
        Board.OnBackpackStateChanged += HandleBackpackStateChanged;
        Board.OnRewardedOfferStored += HandleRewardedOfferStored;
        Board.OnFieldFighterDragToDeckStateChanged += HandleFieldFighterDragToDeckStateChanged;
        if (_runtimeController.WeaponRuntimeService is { } weapons)
        {
            weapons.OnDeckPowerChanged += HandleDeckPowerChanged;
            (_deckPower, _packedDeckPower) = (weapons.CurrentDeckPower, null);
        }

        hud.SetFieldFighterDragToDeckActive(Board.IsFieldFighterDragToDeckActive);
        FillWallet(battle.RunState, economy);
        if (checkpoint is null) return;
        _runProgressFlowController.RestoreRunState(battle.RunState, checkpoint);
        _runtimeController.RefreshBackpackHpBar();
        _perkStats.Refresh(battle.RunState);
    }

    private void FillWallet(RunState runState, RunEconomyService economy)
    {
        _isInitializingEconomy = true;
        economy.Initialize(
            runState, _runtimeController.CurrentLevelConfig?.startCurrency ?? 0, _runtimeController.CurrentTalentStats.battleStartCurrencyBonus);
        _isInitializingEconomy = false;
    }

    private void SubscribeToBattle(BattleController battle)
    {
        _gameMusicPlayer = new GameMusicPlayer(_audioService, battle, ESound.Game_Music, ESound.Boss_Music);
        battle.OnBattleStateChanged += HandleBattleStateChanged;
        battle.OnEnemyDied += _questReports.HandleQuestEnemyDied;
        battle.OnDamageApplied += _questReports.HandleQuestDamageApplied;
        battle.OnBaseHpChanged += _questReports.HandleQuestBaseHpChanged;

        // Subscribed before the rewards controller: this handler decides whether the rewards have to wait.
        battle.OnWaveCompleted += HandleWaveCompleted;
        battle.OnRunWon += HandleRunWon;
        battle.OnRunLost += HandleRunLost;
    }

    private BackpackService CreateBackpack(RunProgressSaveData? checkpoint)
    {
        var settings = _runtimeController.Settings;
        var backpack = checkpoint?.backpackState is { } state
            ? new BackpackService(state.Clone())
            : new BackpackInitializationService().Create(
                settings.backpackSize, settings.blockedCellUnlockCost, _runtimeController.CurrentLayout, _runtimeController.CurrentLevelConfig,
                _runtimeController.WeaponDatabase!);
        _backpackServiceAccessor.SetCurrent(backpack);
        backpack.BindGlobalPerkCombatStatsProvider(() => _perkStats.Global);
        return backpack;
    }

    private void CreateRewards(BattleController battle)
    {
        _runRewardsController = new RunRewardsController();
        _runPerkResolutionController.InitializeForRun();
        _runPerkResolutionController.ApplyPendingOwnedPerksUpgradeIfAny();
        _runRewardsController.Bind(
            _runtimeController, battle, _economyService!, GetBackpackService, _runtimeController.Settings, _battleDebugSettings,
            _runtimeController.WeaponDatabase!, _perkDatabase.Database, new RunRewardHooks
            {
                GetWaveXpSourceWorldPoint = _rewardRoutes.TryGetWaveXpRewardSourceWorldPoint,
                GetXpTargetWorldPoint = _rewardRoutes.TryGetXpRewardTargetWorldPoint,
                GetCurrencyTargetWorldPoint = _rewardRoutes.TryGetCurrencyRewardTargetWorldPoint,
                GetEnemyWorldPoint = _rewardRoutes.TryGetEnemyRewardSourceWorldPoint,
                HandleXpProjectileArrived = HandleXpRewardProjectileArrived,
                StartXpRewardFlight = _rewardRoutes.StartRewardFlightBatch,
                HandleXpRewardFlightStarted = HandleXpRewardFlightStarted,
                HandleCurrencyRewardBatchCompleted = _rewardRoutes.HandleCurrencyRewardBatchCompleted,
                HandleXpRewardBatchCompleted = SaveCheckpointInPrep,
            });
    }

    private void CreatePhases(BackpackService backpack)
    {
        var prep = _prepPhaseController = new PrepPhaseController(
            _runtimeController, _runShopController!, _hudView,
            refreshHud: RefreshHud,
            setGameSpeedPrepPhase: _gameSpeedHandlerController.SetPrepPhase,
            _settings.shopOfferCount);
        prep.OnPreparedShopForUpcomingWave += _runProgressFlowController.CaptureCurrentPrepInitialShopOffers;
        _tutorialController.Initialize(prep, _economyService!, backpack, _runShopController!, _analyticsService);
        backpack.OnPlacement += OnPlacementBackpackPreview;
        backpack.OnMerge += OnMergeBackpackPreview;
        _runPhaseController = new RunPhaseController(
            _runtimeController, _hudView, prep, _runHudController!, _runShopController!, _audioService);
        _gameplayWeaponInfoController.InitializeForRun();
    }

    private void BindBoard()
    {
        Board.BindXpRuntime(
            getRunState: GetRunState,
            _battleDebugSettings, _runtimeController.Settings,
            getMergeXpSourceWorldPoint: _rewardRoutes.TryGetMergeXpSourceWorldPoint,
            getXpTargetWorldPoint: _rewardRoutes.TryGetXpRewardTargetWorldPoint,
            handleXpProjectileArrived: HandleXpRewardProjectileArrived,
            startXpRewardFlight: _rewardRoutes.StartRewardFlightBatch,
            handleXpRewardFlightStarted: HandleXpRewardFlightStarted);
        Board.SetWeaponMetaLevelResolver(weaponId => _weaponCardProgressionService.Evaluate(weaponId).CurrentLevel);
        Board.SetWeaponInfoCallback(HandleWeaponInfoRequested);
        Board.SetSellHintRequestedCallback(_hudView.ShowSellDragHint);
        Board.SetMaxMergeBlockedCallback(_hudView.ShowMaxMergeBlockedHint);
    }

    private void BeginFirstPhase(BattleController battle, BackpackService backpack, RunProgressSaveData? checkpoint)
    {
        _prepPhaseController!.ResetForNewRun();
        _runShopController!.Initialize(_runtimeController.WeaponDatabase, backpack, _battleDebugSettings);
        _questReports.ReportBackpackQuestState();
        battle.RefreshAdaptiveDifficultyWaveDebugSnapshot();
        _runtimeController.ResetFinishRoad();

        _hudView.ConfigureOwnedPerksUi(_perkDatabase, _runtimeController.WeaponVisualCatalog!);
        _hudView.ConfigureWeaponAbilityButtonsUi(_runtimeController.WeaponVisualCatalog);
        _hudView.Reset();
        _runPerkPresentationController.HideChoiceOverlay(force: false);
        _runPerkPresentationController.HideOwnedPerks();
        _hasShownStoredShopWarningThisPrepPhase = false;
        _runPerkPresentationController.UpdateOwnedPerksHudSummary(battle.RunState);

        if (checkpoint is { isBetweenWaves: true }) FellTreesAfterWave();
        _prepPhaseController.EnterInitialPrep();
        _runAnalyticsLifecycleController.TrackPrepStarted();
        if (checkpoint is not null)
        {
            _runtimeController.RestoreWeaponAbilityCooldowns(checkpoint.weaponAbilityCooldowns);
            _runHudController!.RestoreRewardedAbilityCooldownOfferWeaponIds(checkpoint.rewardedAbilityCooldownOfferWeaponIds);
            ReachRestoredXpLevel(battle.RunState);
            _runProgressFlowController.RestoreShopState(checkpoint);
        }

        // Also for a restored run: each restart would otherwise roll its new shop, cards or perk upgrades again.
        TrySaveRunProgressCheckpoint(allowFirstWave: true, useCurrentShopState: true);
        _runProgressFlowController.SettleEntryPrice();
        _runAnalyticsLifecycleController.TrackLevelStartedIfFresh();
    }

    /// <summary>Experience that was still flying when the checkpoint was written may have filled the bar.</summary>
    private void ReachRestoredXpLevel(RunState run)
    {
        if (!run.Perks.HasPendingChoice && _runtimeController.Settings.IsXpFeatureEnabledForLevel(_runtimeController.CurrentLevelIndex)
            && run.TryReachNextXpLevel()) _runRewardsController!.TryCreatePendingPerkChoice(run);
    }

    /// <summary>Releases the run, also one that was only half built.</summary>
    private void TearDownCurrentRunState()
    {
        _tutorialController.TearDownRunState();
        _runAnalyticsLifecycleController.TearDown();
        _runProgressFlowController.TearDown();
        _gameplaySettingsWindowController.Close(WindowCloseReason.SceneUnloaded);
        _runBaseHpRewardedRestoreController.ResetOfferTracking();
        _gameplayWeaponInfoController.Reset();
        _gameSpeedHandlerController.ClosePurchaseFlow();
        _noInterstitialsBattleOfferController.Close(invokeContinuation: false);

        _gameMusicPlayer?.Dispose();
        _runPhaseController?.Dispose();
        _prepPhaseController?.Dispose();
        _runtimeController.RewardFlightOrchestrator.Clear();
        _runRewardsController?.Unbind();
        _runHudController?.Dispose();
        UnsubscribeFromRun();
        (_gameMusicPlayer, _prepPhaseController, _runPhaseController) = (null, null, null);
        (_runRewardsController, _runHudController, _xpRewardArrivalHandler) = (null, null, null);
        (_runShopController, _economyService, _battleController) = (null, null, null);

        _runPerkResolutionController.TearDown();
        _perkStats.Reset();
        _battleControllerAccessor.SetCurrent(null);
        _backpackServiceAccessor.SetCurrent(null);
        _runPerkPresentationController.HideChoiceOverlay(force: false);
        _runPerkPresentationController.HideOwnedPerks();
        ClearWindowPolicies();
        _timeManager.ApplyPrepTimeScale();
    }

    private void UnsubscribeFromRun()
    {
        if (_battleController is { } battle)
        {
            battle.OnBattleStateChanged -= HandleBattleStateChanged;
            battle.OnEnemyDied -= _questReports.HandleQuestEnemyDied;
            battle.OnDamageApplied -= _questReports.HandleQuestDamageApplied;
            battle.OnBaseHpChanged -= _questReports.HandleQuestBaseHpChanged;
            battle.OnWaveCompleted -= HandleWaveCompleted;
            battle.OnRunWon -= HandleRunWon;
            battle.OnRunLost -= HandleRunLost;
        }

        if (_runtimeController.WeaponRuntimeService is { } weapons) weapons.OnDeckPowerChanged -= HandleDeckPowerChanged;
        Board.OnBackpackStateChanged -= HandleBackpackStateChanged;
        Board.OnRewardedOfferStored -= HandleRewardedOfferStored;
        Board.OnFieldFighterDragToDeckStateChanged -= HandleFieldFighterDragToDeckStateChanged;
        Board.SetWeaponMetaLevelResolver(null);
        Board.SetWeaponInfoCallback(null);
        Board.SetMaxMergeBlockedCallback(null);
    }

    /// <summary>
    /// Returns to the menu after a run failed to start. Its checkpoint is put aside, or the next start would fail again.
    /// </summary>
    private async Task LeaveFailedRunAsync()
    {
        _runProgressFlowController.RefuseRunProgressSave("the run could not be built");

        // The scene itself may still be on its way in.
        var isCancelled = await Frames.Until(
            static () => Scenes.Active.Name == SceneNames.Gameplay && !SceneTransitionService.IsSceneLoaded(SceneNames.Menu), _disposal.Token)
            .Quietly();
        if (!isCancelled) await ReturnToMenuAsync();
    }

    private async Task ReturnToMenuAsync()
    {
        // A second click must not load the menu again.
        if (_isReturningToMenu) return;
        _isReturningToMenu = true;
        var wasPlayable = _runPhaseController is not null;
        bool isInMenu;
        try
        {
            if (!IsDungeonRun() && CurrentBattleState is BattleState.Lose or BattleState.Win)
                _pendingMenuRewardFlightService.MarkPostBattleReturn();
            _runResultFlowController.FinalizeDungeonRunReturnToMenu();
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
