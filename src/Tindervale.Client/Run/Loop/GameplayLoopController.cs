using R3;
using Tindervale.Client.Core;
using Tindervale.Client.Hud;
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Run.Checkpoint;
using Tindervale.Client.Run.Ending;
using Tindervale.Client.Run.Hud;
using Tindervale.Client.Run.Perks;
using Tindervale.Client.Run.Phases;
using Tindervale.Client.Run.Rewards;
using Tindervale.Client.Run.Shell;
using Tindervale.Client.Run.Shop;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Core.VideoCapture;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Run;
using Tindervale.Gameplay.Run.Ads;
using Tindervale.Gameplay.Run.Analytics;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Run.Loop;

/// <summary>
/// Leads the player through the runs of a gameplay scene. It builds each run around the host, reacts to how the battle
/// goes, passes on what the player presses, and brings him back to the menu.
/// </summary>
public sealed partial class GameplayLoopController : IDisposable
{
    private readonly GameplayRuntimeController _runtimeController;
    private readonly IGameplayTutorial _tutorialController;
    private readonly GameplayLoopHudView _hudView;
    private readonly GameplayLoopSettings _settings;
    private readonly BattleDebugSettings _battleDebugSettings;
    private readonly OstrelGamesChromakeySettings _ostrelGamesChromakeySettings;
    private readonly TimeManager _timeManager;
    private readonly BattleControllerAccessor _battleControllerAccessor;
    private readonly BackpackServiceAccessor _backpackServiceAccessor;
    private readonly GameplayLoopControllerAccessor _gameplayLoopControllerAccessor;
    private readonly ProjectSaveState _projectSaveState;
    private readonly PlayerMetaSaveData _playerMetaSaveData;
    private readonly RewardedAdsService _rewardedAdsService;
    private readonly DungeonRunSessionService _dungeonRunSessionService;
    private readonly PendingMenuRewardFlightService _pendingMenuRewardFlightService;
    private readonly IAudioService _audioService;
    private readonly WeaponCardProgressionService _weaponCardProgressionService;
    private readonly PerkDatabaseSO _perkDatabase;
    private readonly WaveRewardsDatabaseSO? _waveRewardsDatabase;
    private readonly GameplayModalBlocker _modalBlocker;
    private readonly GameplayWindowPolicyObserver _windowPolicyObserver;

    // These stay with the scene.
    private readonly SceneTransitionService _sceneTransitionService = new();
    private readonly AnalyticsService _analyticsService = new();
    private readonly LevelRewardCheckpointProgressStorage _levelRewardCheckpointStorage;
    private readonly WaveRewardProgressStorage _waveRewardProgressStorage;
    private readonly PerkChoiceAdsUsesPlayerPrefsStorage _perkChoiceAdsUsesStorage;
    private readonly RunRewardRoutes _rewardRoutes;
    private readonly RunQuestReports _questReports;
    private readonly RunPerkStats _perkStats;
    private readonly GameplaySettingsWindowController _gameplaySettingsWindowController;
    private readonly GameplayWeaponInfoController _gameplayWeaponInfoController;
    private readonly RunPerkPresentationController _runPerkPresentationController;
    private readonly WaveChunkAnalyticsTracker _waveChunkAnalyticsTracker;
    private readonly RunAnalyticsResolver _runAnalyticsResolver;
    private readonly NoInterstitialsBattleOfferController _noInterstitialsBattleOfferController;
    private readonly GameSpeedHandlerController _gameSpeedHandlerController;
    private readonly BattleShopAdsTicketDialogController _battleShopAdsTicketDialogController;
    private readonly MaxMergeFlowCoordinator _maxMergeFlowCoordinator;
    private readonly PerkApplyFlightCoordinator _perkApplyFlightCoordinator;
    private readonly RunPerkApplyEffectsController _runPerkApplyEffectsController;
    private readonly StoredShopSellRewardFlightController _storedShopSellRewardFlightController;
    private readonly RunProgressFlowController _runProgressFlowController;
    private readonly RunAnalyticsLifecycleController _runAnalyticsLifecycleController;
    private readonly RunPerkResolutionController _runPerkResolutionController;
    private readonly RunResultFlowController _runResultFlowController;
    private readonly RunReviveFlowController _runReviveFlowController;
    private readonly RunInterstitialFlowController _runInterstitialFlowController;
    private readonly RunBaseHpRewardedRestoreController _runBaseHpRewardedRestoreController;
    private readonly IDisposable _metaStateChangeSubscription;
    private readonly CancellationTokenSource _disposal = new();

    // These belong to a run; null between runs.
    private BattleController? _battleController;
    private RunEconomyService? _economyService;
    private RunHudController? _runHudController;
    private XpRewardArrivalHandler? _xpRewardArrivalHandler;
    private RunShopController? _runShopController;
    private GameMusicPlayer? _gameMusicPlayer;
    private RunRewardsController? _runRewardsController;
    private PrepPhaseController? _prepPhaseController;
    private RunPhaseController? _runPhaseController;

    public GameplayLoopController(
        GameplayRuntimeController runtimeController, IGameplayTutorial tutorialController, GameplayLoopHudView hudView,
        GameplayLoopSettings settings, BattleDebugSettings battleDebugSettings, OstrelGamesChromakeySettings ostrelGamesChromakeySettings,
        TimeManager timeManager, DateTimeService dateTimeService, BattleControllerAccessor battleControllerAccessor,
        BackpackServiceAccessor backpackServiceAccessor, GameplayLoopControllerAccessor gameplayLoopControllerAccessor,
        ProjectSaveState projectSaveState, PlayerMetaSaveData playerMetaSaveData, MetaStateChangeNotifier metaStateChangeNotifier,
        RewardedAdsService rewardedAdsService, SaveService saveService, RewardService rewardService, MetaGameActivityManager activityManager,
        DungeonRunSessionService dungeonRunSessionService, BattlePassXpAwardService battlePassXpAwardService, QuestController questController,
        MenuStartupFlowService menuStartupFlowService, PendingMenuRewardFlightService pendingMenuRewardFlightService,
        IAudioService audioService, UserMetaService userMetaService, WeaponCardProgressionService weaponCardProgressionService,
        PerkDatabaseSO perkDatabase, OfferController offerController, GameplayModalBlocker modalBlocker, ScreenService screenService,
        GameplayWindowPolicyObserver windowPolicyObserver, WaveRewardsDatabaseSO? waveRewardsDatabase = null)
    {
        _runtimeController = runtimeController;
        _tutorialController = tutorialController;
        _hudView = hudView;
        _settings = settings;
        _battleDebugSettings = battleDebugSettings;
        _ostrelGamesChromakeySettings = ostrelGamesChromakeySettings;
        _timeManager = timeManager;
        _battleControllerAccessor = battleControllerAccessor;
        _backpackServiceAccessor = backpackServiceAccessor;
        _gameplayLoopControllerAccessor = gameplayLoopControllerAccessor;
        _projectSaveState = projectSaveState;
        _playerMetaSaveData = playerMetaSaveData;
        _rewardedAdsService = rewardedAdsService;
        _dungeonRunSessionService = dungeonRunSessionService;
        _pendingMenuRewardFlightService = pendingMenuRewardFlightService;
        _audioService = audioService;
        _weaponCardProgressionService = weaponCardProgressionService;
        _perkDatabase = perkDatabase;
        _waveRewardsDatabase = waveRewardsDatabase;
        _modalBlocker = modalBlocker;
        _windowPolicyObserver = windowPolicyObserver;
        var perks = perkDatabase.Database;

        _levelRewardCheckpointStorage = new LevelRewardCheckpointProgressStorage(projectSaveState, saveService.RequestForceSave);
        _waveRewardProgressStorage = new WaveRewardProgressStorage(projectSaveState, saveService.RequestForceSave);
        _perkChoiceAdsUsesStorage = new PerkChoiceAdsUsesPlayerPrefsStorage(projectSaveState, saveService.RequestForceSave);
        _rewardRoutes = new RunRewardRoutes(runtimeController, hudView);
        _questReports = new RunQuestReports(runtimeController, questController, battlePassXpAwardService);
        _perkStats = new RunPerkStats(runtimeController, perks, battleDebugSettings);

        _gameplaySettingsWindowController = new GameplaySettingsWindowController(HandleGameSettingsReturnToMenu, _analyticsService);
        _gameplayWeaponInfoController = new GameplayWeaponInfoController(runtimeController, weaponCardProgressionService);
        _runPerkPresentationController = new RunPerkPresentationController(
            hudView, rewardedAdsService, _analyticsService, perks, settings, HasFreePerkChoiceReroll);
        _waveChunkAnalyticsTracker = new WaveChunkAnalyticsTracker(_analyticsService, GetEnemyHpMultiplier);
        _runAnalyticsResolver = new RunAnalyticsResolver(
            dungeonRunSessionService, _analyticsService,
            getCurrentLevelId: GetCurrentLevelId,
            getEnemyHpMultiplier: GetEnemyHpMultiplier,
            getAssistUsed: () => GetRunState()?.AssistUsed ?? false,
            getGameSpeedX2Used: () => timeManager.HasUsedGameSpeedX2);
        _noInterstitialsBattleOfferController = new NoInterstitialsBattleOfferController(offerController);
        _gameSpeedHandlerController = new GameSpeedHandlerController(
            hudView.GameSpeedView, timeManager, rewardedAdsService, _analyticsService, saveService,
            createFinger: tutorialController.CreateFinger,
            getCurrentLevelNumber: GetCurrentLevelNumber,
            canOpenPurchaseFlow: CanOpenGameSpeedPurchaseFlow,
            isDungeonRunActive: IsDungeonRun);
        _battleShopAdsTicketDialogController = new BattleShopAdsTicketDialogController(
            hudView, rewardedAdsService, _analyticsService, playerMetaSaveData, offerController);

        hudView.ConfigurePerkApplyFlightPresentation(runtimeController.WorldCamera, runtimeController.ProjectilesRoot);
        _maxMergeFlowCoordinator = new MaxMergeFlowCoordinator(Board.PlacedItemsPresenter);
        _perkApplyFlightCoordinator = new PerkApplyFlightCoordinator(
            backpackServiceAccessor, Board.PlacedItemsPresenter, runtimeController.ProjectilesRoot!);
        _runPerkApplyEffectsController = new RunPerkApplyEffectsController(
            runtimeController, hudView, _perkApplyFlightCoordinator, audioService,
            getBackpackService: GetBackpackService,
            getEconomyService: GetEconomyService,
            getRunRewardsController: () => _runRewardsController,
            getRunHudController: () => _runHudController,
            getRuntimeSettings: GetRuntimeSettings,
            tryGetCurrencyRewardTargetWorldPoint: _rewardRoutes.TryGetCurrencyRewardTargetWorldPoint,
            startRewardFlightBatch: _rewardRoutes.StartRewardFlightBatch,
            currencyRewardBatchCompleted: _rewardRoutes.HandleCurrencyRewardBatchCompleted);
        _storedShopSellRewardFlightController = new StoredShopSellRewardFlightController(
            hudView,
            getRuntimeSettings: GetRuntimeSettings,
            getEconomyService: GetEconomyService,
            getBackpackSellSourceWorldPoint: _rewardRoutes.TryGetBackpackSellRewardSourceWorldPoint,
            getCurrencyRewardTargetWorldPoint: _rewardRoutes.TryGetCurrencyRewardTargetWorldPoint,
            startRewardFlightBatch: _rewardRoutes.StartRewardFlightBatch);

        _runProgressFlowController = new RunProgressFlowController(
            runtimeController, settings, battleDebugSettings, projectSaveState, saveService, dateTimeService, timeManager,
            dungeonRunSessionService,
            getBackpackService: GetBackpackService,
            getRunShopController: GetRunShopController,
            getRunState: GetRunState,
            getRewardedAbilityCooldownOfferWeaponIds: () => _runHudController?.CreateRewardedAbilityCooldownOfferWeaponIdsSnapshot() ?? [],
            syncPerkChoiceOverlay: SyncPerkChoiceOverlay,
            refreshHud: RefreshHud)
        {
            GetOwed = CollectOwed,
        };
        _runAnalyticsLifecycleController = new RunAnalyticsLifecycleController(
            runtimeController, _runAnalyticsResolver, _waveChunkAnalyticsTracker,
            getCurrentLevelId: GetCurrentLevelId,
            trySaveRunProgressCheckpoint: TrySaveRunProgressCheckpoint);
        _runPerkResolutionController = new RunPerkResolutionController(
            runtimeController, perks, settings, _runAnalyticsLifecycleController, _runPerkPresentationController,
            _runPerkApplyEffectsController,
            getEconomyService: GetEconomyService,
            getRunRewardsController: () => _runRewardsController,
            getRunHudController: () => _runHudController,
            refreshGlobalPerkCombatStats: _perkStats.Refresh,
            syncChoiceOverlay: SyncPerkChoiceOverlay,
            trySaveRunProgressCheckpoint: TrySaveRunProgressCheckpoint,
            questController);
        _runResultFlowController = new RunResultFlowController(
            runtimeController, hudView, projectSaveState, playerMetaSaveData, saveService, rewardService, pendingMenuRewardFlightService,
            activityManager, dungeonRunSessionService, menuStartupFlowService, rewardedAdsService, _runAnalyticsResolver,
            _waveChunkAnalyticsTracker, GetCurrentLevelId);
        _runReviveFlowController = new RunReviveFlowController(
            runtimeController, hudView,
            getEconomyService: GetEconomyService,
            getRunPhaseController: () => _runPhaseController,
            rewardedAdsService, _runAnalyticsResolver, userMetaService,
            trackLevelFailed: _runAnalyticsLifecycleController.TrackLevelFailed,
            registerChunkReviveUsed: _runAnalyticsLifecycleController.RegisterCurrentWaveReviveUsed,
            handleRunResultLost: _runResultFlowController.HandleRunLost,
            updateResultLevelText: _runResultFlowController.UpdateResultWaveText,
            updateResultRewards: _runResultFlowController.UpdateResultRewards,
            refreshHud: RefreshHud);
        _runInterstitialFlowController = new RunInterstitialFlowController(
            runtimeController, rewardedAdsService, userMetaService,
            getCurrentLevelNumber: GetCurrentLevelNumber,
            getCurrentBattleState: () => CurrentBattleState,
            hideResult: hudView.HideResult,
            syncPerkChoiceOverlay: SyncPerkChoiceOverlay,
            tryShowNoInterstitialsBattleOffer: _noInterstitialsBattleOfferController.TryShow,
            isDisposed: () => _disposal.IsCancellationRequested,
            getLevelFinishInterstitialLevelNumber: GetLevelFinishInterstitialLevelNumber,
            isDungeonRun: IsDungeonRun);
        _runBaseHpRewardedRestoreController = new RunBaseHpRewardedRestoreController(
            runtimeController, projectSaveState, rewardedAdsService, _analyticsService, saveService, GetCurrentLevelNumber);
        DebugController = new GameplayLoopDebugController(
            runtimeController, tutorialController, settings, backpackServiceAccessor, perks, projectSaveState,
            _levelRewardCheckpointStorage, timeManager, saveService, _runProgressFlowController, _runPerkPresentationController,
            getRunShopController: GetRunShopController,
            getEconomyService: GetEconomyService,
            getRunRewardsController: () => _runRewardsController,
            getRunHudController: () => _runHudController,
            syncPerkChoiceOverlay: SyncPerkChoiceOverlay,
            initializeLoop: InitializeLoop,
            restartAtLevelIndex: RestartAtLevelIndex);

        BindHud();
        ConfigureScreenService(screenService);
        _metaStateChangeSubscription = metaStateChangeNotifier.Changed.Subscribe(HandleMetaStateChanged);
        Subscribe();
        RefreshOstrelGamesChromakeyVisibility();
        RefreshOstrelGamesPresentationScales();
    }

    /// <summary>What developers can do to the run.</summary>
    public GameplayLoopDebugController DebugController { get; }

    public GameplayRuntimeController RuntimeController => _runtimeController;

    public BattleState CurrentBattleState => GetBattleController()?.State ?? BattleState.Prep;

    private bool IsPlayerPacking => GetBattleController() is { IsPlayerPacking: true };

    private BackpackShopDragController Board => _runtimeController.BackpackShopDragController;

    /// <summary>Follows the battle; call it every frame, after the host's tick.</summary>
    public void Tick()
    {
        if (_battleController is not { } battle || _runPhaseController is null) return;
        RefreshRewardedAdTicketViews();
        SyncPerkChoiceOverlay(battle.RunState);
        _runHudController?.RefreshWeaponAbilityButtons();
        ShowDeckPower();
        if (!_hasObservedBattleState || _observedBattleState != battle.State) HandleBattleStateChanged(battle.State);
    }

    public void Dispose()
    {
        if (_disposal.IsCancellationRequested) return;
        ClaimUnansweredResult();
        _disposal.Cancel();
        TearDownCurrentRunState();
        _gameplaySettingsWindowController.Dispose();
        _gameplayLoopControllerAccessor.Current = null;
        Unsubscribe();
        _metaStateChangeSubscription.Dispose();
        _battleShopAdsTicketDialogController.Dispose();
        _noInterstitialsBattleOfferController.Dispose();
        _gameSpeedHandlerController.Dispose();
        _maxMergeFlowCoordinator.Dispose();
        _perkApplyFlightCoordinator.Dispose();
        _runInterstitialFlowController.Dispose();
    }

    private void Subscribe()
    {
        _runtimeController.WeaponAbilityCooldownStarted += HandleWeaponAbilityCooldownStarted;
        _runBaseHpRewardedRestoreController.RestoreApplied += HandleBaseHpRewardedRestoreApplied;
        _runtimeController.ConfigureBackpackHpBarAdsButton(
            RewardedAdPlacements.RvBaseHpRestore,
            shouldShowAdsButton: _runBaseHpRewardedRestoreController.IsRewardedAvailable,
            hasAdSkipTicket: () => _rewardedAdsService.HasAdSkipTicket,
            trackAdsOfferShown: _runBaseHpRewardedRestoreController.TrackOfferShownIfNeeded,
            handleAdsRewardedSuccess: _runBaseHpRewardedRestoreController.HandleRewardedSuccess,
            trackAdsClick: () => _analyticsService.TrackClick(GameplayScreen, "restore_base_hp_rewarded"));
        Board.SetMaxMergeFlowCoordinator(_maxMergeFlowCoordinator);
        _ostrelGamesChromakeySettings.VisibilityChanged += RefreshOstrelGamesChromakeyVisibility;
        _ostrelGamesChromakeySettings.ScaleChanged += RefreshOstrelGamesPresentationScales;
        _rewardedAdsService.RewardedAvailabilityChanged += HandleRewardedAvailabilityChanged;
        _rewardedAdsService.AdSkipTicketStateChanged += RefreshAdSkipTicketDependentViews;
        _windowPolicyObserver.PolicyChanged += RefreshWindowPolicyState;
    }

    /// <summary>Unsubscribes from the services that outlive the loop.</summary>
    private void Unsubscribe()
    {
        _runtimeController.WeaponAbilityCooldownStarted -= HandleWeaponAbilityCooldownStarted;
        _ostrelGamesChromakeySettings.VisibilityChanged -= RefreshOstrelGamesChromakeyVisibility;
        _ostrelGamesChromakeySettings.ScaleChanged -= RefreshOstrelGamesPresentationScales;
        _rewardedAdsService.RewardedAvailabilityChanged -= HandleRewardedAvailabilityChanged;
        _rewardedAdsService.AdSkipTicketStateChanged -= RefreshAdSkipTicketDependentViews;
        _windowPolicyObserver.PolicyChanged -= RefreshWindowPolicyState;
    }

    // Getters for the flow controllers. Those outlive runs, so they cannot keep these objects.

    private BattleController? GetBattleController() => _runtimeController.Controller;

    private RunState? GetRunState() => GetBattleController()?.RunState;

    private RunEconomyService? GetEconomyService() => _economyService;

    private RunShopController? GetRunShopController() => _runShopController;

    private BackpackService? GetBackpackService() => Board.CurrentBackpackService;

    private GameplayRuntimeSettings GetRuntimeSettings() => _runtimeController.Settings;

    private float GetEnemyHpMultiplier() => _runtimeController.CurrentEnemyHpMultiplier;

    private string GetCurrentLevelId() => _runtimeController.CurrentLevelConfig?.levelId ?? "";

    private bool IsDungeonRun() => _dungeonRunSessionService.HasActiveLaunch;

    /// <summary>The level or dungeon stage number that the player sees.</summary>
    private int GetCurrentLevelNumber() =>
        _dungeonRunSessionService.TryGetActiveLaunch(out var launch)
            ? DungeonActivityConfig.GetDisplayLevelNumber(launch.LevelIndex)
            : _runtimeController.CurrentLevelIndex + 1;

    /// <summary>The level number that gates the interstitial; after a dungeon it is the player's campaign level.</summary>
    private int GetLevelFinishInterstitialLevelNumber() => IsDungeonRun() ? _projectSaveState.CurrentLevelIndex + 1 : GetCurrentLevelNumber();

    private bool CanOpenGameSpeedPurchaseFlow() => !IsEnding(CurrentBattleState);

    private static bool IsEnding(BattleState state) => state is BattleState.PrepareLose or BattleState.Lose or BattleState.Win;
}
