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
using Tindervale.Client.Run.Rewards;
using Tindervale.Client.Run.Shell;
using Tindervale.Client.Run.Shop;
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
using Tindervale.Gameplay.Run.Ads;
using Tindervale.Gameplay.Run.Analytics;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Run.Loop;

/// <summary>
/// Leads the player through the runs of a gameplay scene, one after the other, and back to the menu. It holds what stays with the
/// scene; what belongs to one run is in <see cref="GameplayRun"/>.
/// </summary>
public sealed partial class GameplayLoopController : IDisposable
{
    private readonly OstrelGamesChromakeySettings _ostrelGamesChromakeySettings;
    private readonly BattleControllerAccessor _battleControllerAccessor;
    private readonly GameplayLoopControllerAccessor _gameplayLoopControllerAccessor;
    private readonly PendingMenuRewardFlightService _pendingMenuRewardFlightService;
    private readonly GameplayWindowPolicyObserver _windowPolicyObserver;
    private readonly SceneTransitionService _sceneTransitionService = new();
    private readonly PerkChoiceAdsUsesPlayerPrefsStorage _perkChoiceAdsUsesStorage;
    private readonly GameplaySettingsWindowController _gameplaySettingsWindowController;
    private readonly NoInterstitialsBattleOfferController _noInterstitialsBattleOfferController;
    private readonly MaxMergeFlowCoordinator _maxMergeFlowCoordinator;
    private readonly PerkApplyFlightCoordinator _perkApplyFlightCoordinator;
    private readonly RunBaseHpRewardedRestoreController _runBaseHpRewardedRestoreController;
    private readonly IDisposable _metaStateChangeSubscription;
    private readonly CancellationTokenSource _disposal = new();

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
        RuntimeController = runtimeController;
        Tutorial = tutorialController;
        HudView = hudView;
        Settings = settings;
        DebugSettings = battleDebugSettings;
        _ostrelGamesChromakeySettings = ostrelGamesChromakeySettings;
        TimeManager = timeManager;
        _battleControllerAccessor = battleControllerAccessor;
        BackpackAccessor = backpackServiceAccessor;
        _gameplayLoopControllerAccessor = gameplayLoopControllerAccessor;
        ProjectSaveState = projectSaveState;
        PlayerMetaSaveData = playerMetaSaveData;
        RewardedAds = rewardedAdsService;
        Dungeons = dungeonRunSessionService;
        _pendingMenuRewardFlightService = pendingMenuRewardFlightService;
        Audio = audioService;
        WeaponCards = weaponCardProgressionService;
        PerkDatabase = perkDatabase;
        ModalBlocker = modalBlocker;
        _windowPolicyObserver = windowPolicyObserver;
        var perks = perkDatabase.Database;

        var levelCheckpoints = new LevelRewardCheckpointProgressStorage(projectSaveState, saveService.RequestForceSave);
        LevelRewards = new RunLevelRewards(
            runtimeController, dungeonRunSessionService, levelCheckpoints,
            new WaveRewardProgressStorage(projectSaveState, saveService.RequestForceSave), waveRewardsDatabase);
        _perkChoiceAdsUsesStorage = new PerkChoiceAdsUsesPlayerPrefsStorage(projectSaveState, saveService.RequestForceSave);
        RewardRoutes = new RunRewardRoutes(runtimeController, hudView);
        QuestReports = new RunQuestReports(runtimeController, questController, battlePassXpAwardService);
        PerkStats = new RunPerkStats(runtimeController, perks, battleDebugSettings);

        _gameplaySettingsWindowController = new GameplaySettingsWindowController(HandleGameSettingsReturnToMenu, Analytics);
        WeaponInfo = new GameplayWeaponInfoController(runtimeController, weaponCardProgressionService);
        PerkPresentation = new RunPerkPresentationController(
            hudView, rewardedAdsService, Analytics, perks, settings, HasFreePerkChoiceReroll);
        WaveAnalytics = new WaveChunkAnalyticsTracker(Analytics, () => runtimeController.CurrentEnemyHpMultiplier);
        var analyticsResolver = new RunAnalyticsResolver(
            dungeonRunSessionService, Analytics,
            getCurrentLevelId: GetCurrentLevelId,
            getEnemyHpMultiplier: () => runtimeController.CurrentEnemyHpMultiplier,
            getAssistUsed: () => GetRunState()?.AssistUsed ?? false,
            getGameSpeedX2Used: () => timeManager.HasUsedGameSpeedX2);
        _noInterstitialsBattleOfferController = new NoInterstitialsBattleOfferController(offerController);
        GameSpeed = new GameSpeedHandlerController(
            hudView.GameSpeedView, timeManager, rewardedAdsService, Analytics, saveService,
            createFinger: tutorialController.CreateFinger,
            getCurrentLevelNumber: GetCurrentLevelNumber,
            canOpenPurchaseFlow: () => !GameplayRun.IsEnding(CurrentBattleState),
            isDungeonRunActive: IsDungeonRun);
        TicketDialog = new BattleShopAdsTicketDialogController(hudView, rewardedAdsService, Analytics, playerMetaSaveData, offerController);

        hudView.ConfigurePerkApplyFlightPresentation(runtimeController.WorldCamera, runtimeController.ProjectilesRoot);
        _maxMergeFlowCoordinator = new MaxMergeFlowCoordinator(Board.PlacedItemsPresenter);
        _perkApplyFlightCoordinator = new PerkApplyFlightCoordinator(
            backpackServiceAccessor, Board.PlacedItemsPresenter, runtimeController.ProjectilesRoot!);
        PerkEffects = new RunPerkApplyEffectsController(
            runtimeController, hudView, _perkApplyFlightCoordinator, audioService,
            getBackpackService: GetBackpackService,
            getEconomyService: () => Run?.Economy,
            getRunRewardsController: () => Run?.Rewards,
            getRunHudController: () => Run?.Hud,
            getRuntimeSettings: () => runtimeController.Settings,
            tryGetCurrencyRewardTargetWorldPoint: RewardRoutes.TryGetCurrencyRewardTargetWorldPoint,
            startRewardFlightBatch: RewardRoutes.StartRewardFlightBatch,
            currencyRewardBatchCompleted: RewardRoutes.HandleCurrencyRewardBatchCompleted);
        SellFlights = new StoredShopSellRewardFlightController(
            hudView,
            getRuntimeSettings: () => runtimeController.Settings,
            getEconomyService: () => Run?.Economy,
            getBackpackSellSourceWorldPoint: RewardRoutes.TryGetBackpackSellRewardSourceWorldPoint,
            getCurrencyRewardTargetWorldPoint: RewardRoutes.TryGetCurrencyRewardTargetWorldPoint,
            startRewardFlightBatch: RewardRoutes.StartRewardFlightBatch);

        Progress = new RunProgressFlowController(
            runtimeController, settings, battleDebugSettings, projectSaveState, saveService, dateTimeService, timeManager,
            dungeonRunSessionService,
            getBackpackService: GetBackpackService,
            getRunShopController: () => Run?.Shop,
            getRunState: GetRunState,
            getRewardedAbilityCooldownOfferWeaponIds: () => Run?.Hud.CreateRewardedAbilityCooldownOfferWeaponIdsSnapshot() ?? [],
            syncPerkChoiceOverlay: SyncPerkChoiceOverlay,
            refreshHud: RefreshHud)
        {
            GetOwed = () => Run?.CollectOwed() ?? default,
        };
        RunAnalytics = new RunAnalyticsLifecycleController(
            runtimeController, analyticsResolver, WaveAnalytics,
            getCurrentLevelId: GetCurrentLevelId,
            trySaveRunProgressCheckpoint: TrySaveRunProgressCheckpoint);
        PerkResolution = new RunPerkResolutionController(
            runtimeController, perks, settings, RunAnalytics, PerkPresentation, PerkEffects,
            getEconomyService: () => Run?.Economy,
            getRunRewardsController: () => Run?.Rewards,
            getRunHudController: () => Run?.Hud,
            refreshGlobalPerkCombatStats: PerkStats.Refresh,
            syncChoiceOverlay: SyncPerkChoiceOverlay,
            trySaveRunProgressCheckpoint: TrySaveRunProgressCheckpoint,
            questController);
        Result = new RunResultFlowController(
            runtimeController, hudView, projectSaveState, playerMetaSaveData, saveService, rewardService, pendingMenuRewardFlightService,
            activityManager, dungeonRunSessionService, menuStartupFlowService, rewardedAdsService, analyticsResolver, WaveAnalytics,
            GetCurrentLevelId);
        Revive = new RunReviveFlowController(
            runtimeController, hudView,
            getEconomyService: () => Run?.Economy,
            getRunPhaseController: () => Run?.Phases,
            rewardedAdsService, analyticsResolver, userMetaService,
            trackLevelFailed: RunAnalytics.TrackLevelFailed,
            registerChunkReviveUsed: RunAnalytics.RegisterCurrentWaveReviveUsed,
            handleRunResultLost: Result.HandleRunLost,
            updateResultLevelText: Result.UpdateResultWaveText,
            updateResultRewards: Result.UpdateResultRewards,
            refreshHud: RefreshHud);
        Interstitials = new RunInterstitialFlowController(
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
            runtimeController, projectSaveState, rewardedAdsService, Analytics, saveService, GetCurrentLevelNumber);
        DebugController = new GameplayLoopDebugController(
            runtimeController, tutorialController, settings, backpackServiceAccessor, perks, projectSaveState, levelCheckpoints, timeManager,
            saveService, Progress, PerkPresentation,
            getRunShopController: () => Run?.Shop,
            getEconomyService: () => Run?.Economy,
            getRunRewardsController: () => Run?.Rewards,
            getRunHudController: () => Run?.Hud,
            syncPerkChoiceOverlay: SyncPerkChoiceOverlay,
            initializeLoop: InitializeLoop,
            restartAtLevelIndex: RestartAtLevelIndex);

        hudView.Bind(
            new GameplayHudButtons(
                () => Run, Analytics, analyticsResolver, rewardedAdsService, _gameplaySettingsWindowController, PerkResolution, Progress, Revive,
                Result, Interstitials, HandleReturnToMenuAfterResult).CreateCallbacks(),
            battleDebugSettings);
        ConfigureScreenService(screenService);
        _metaStateChangeSubscription = metaStateChangeNotifier.Changed.Subscribe(HandleMetaStateChanged);
        Subscribe();
        RefreshOstrelGamesChromakeyVisibility();
        RefreshOstrelGamesPresentationScales();
    }

    /// <summary>What developers can do to the run.</summary>
    public GameplayLoopDebugController DebugController { get; }

    public GameplayRuntimeController RuntimeController { get; }

    public BattleState CurrentBattleState => RuntimeController.Controller?.State ?? BattleState.Prep;

    /// <summary>The run that is played; null between runs.</summary>
    internal GameplayRun? Run { get; private set; }

    // These stay with the scene, and each run uses them.
    internal IGameplayTutorial Tutorial { get; }
    internal GameplayLoopHudView HudView { get; }
    internal GameplayLoopSettings Settings { get; }
    internal BattleDebugSettings DebugSettings { get; }
    internal TimeManager TimeManager { get; }
    internal BackpackServiceAccessor BackpackAccessor { get; }
    internal ProjectSaveState ProjectSaveState { get; }
    internal PlayerMetaSaveData PlayerMetaSaveData { get; }
    internal RewardedAdsService RewardedAds { get; }
    internal DungeonRunSessionService Dungeons { get; }
    internal IAudioService Audio { get; }
    internal WeaponCardProgressionService WeaponCards { get; }
    internal PerkDatabaseSO PerkDatabase { get; }
    internal GameplayModalBlocker ModalBlocker { get; }
    internal AnalyticsService Analytics { get; } = new();
    internal RunLevelRewards LevelRewards { get; }
    internal RunRewardRoutes RewardRoutes { get; }
    internal RunQuestReports QuestReports { get; }
    internal RunPerkStats PerkStats { get; }
    internal GameplayWeaponInfoController WeaponInfo { get; }
    internal RunPerkPresentationController PerkPresentation { get; }
    internal WaveChunkAnalyticsTracker WaveAnalytics { get; }
    internal GameSpeedHandlerController GameSpeed { get; }
    internal BattleShopAdsTicketDialogController TicketDialog { get; }
    internal RunPerkApplyEffectsController PerkEffects { get; }
    internal StoredShopSellRewardFlightController SellFlights { get; }
    internal RunProgressFlowController Progress { get; }
    internal RunAnalyticsLifecycleController RunAnalytics { get; }
    internal RunPerkResolutionController PerkResolution { get; }
    internal RunResultFlowController Result { get; }
    internal RunReviveFlowController Revive { get; }
    internal RunInterstitialFlowController Interstitials { get; }

    private bool IsPlayerPacking => RuntimeController.Controller is { IsPlayerPacking: true };

    private BackpackShopDragController Board => RuntimeController.BackpackShopDragController;

    /// <summary>Follows the battle; call it every frame, after the host's tick.</summary>
    public void Tick()
    {
        if (Run is not { } run) return;
        RefreshRewardedAdTicketViews();
        SyncPerkChoiceOverlay();
        run.Tick();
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
        TicketDialog.Dispose();
        _noInterstitialsBattleOfferController.Dispose();
        GameSpeed.Dispose();
        _maxMergeFlowCoordinator.Dispose();
        _perkApplyFlightCoordinator.Dispose();
        Interstitials.Dispose();
    }

    internal BackpackService? GetBackpackService() => Board.CurrentBackpackService;

    internal bool IsDungeonRun() => Dungeons.HasActiveLaunch;

    /// <summary>The level or dungeon stage number that the player sees.</summary>
    internal int GetCurrentLevelNumber() =>
        Dungeons.TryGetActiveLaunch(out var launch)
            ? DungeonActivityConfig.GetDisplayLevelNumber(launch.LevelIndex)
            : RuntimeController.CurrentLevelIndex + 1;

    /// <summary>The level number that gates the interstitial; after a dungeon it is the player's campaign level.</summary>
    private int GetLevelFinishInterstitialLevelNumber() => IsDungeonRun() ? ProjectSaveState.CurrentLevelIndex + 1 : GetCurrentLevelNumber();

    private bool HasFreePerkChoiceReroll() => PerkResolution.HasFreePerkChoiceReroll();

    private string GetCurrentLevelId() => RuntimeController.CurrentLevelConfig?.levelId ?? "";

    private RunState? GetRunState() => RuntimeController.Controller?.RunState;

    private void Subscribe()
    {
        _runBaseHpRewardedRestoreController.RestoreApplied += HandleBaseHpRewardedRestoreApplied;
        RuntimeController.ConfigureBackpackHpBarAdsButton(
            RewardedAdPlacements.RvBaseHpRestore,
            shouldShowAdsButton: _runBaseHpRewardedRestoreController.IsRewardedAvailable,
            hasAdSkipTicket: () => RewardedAds.HasAdSkipTicket,
            trackAdsOfferShown: _runBaseHpRewardedRestoreController.TrackOfferShownIfNeeded,
            handleAdsRewardedSuccess: _runBaseHpRewardedRestoreController.HandleRewardedSuccess,
            trackAdsClick: () => Analytics.TrackClick(GameplayHudButtons.GameplayScreen, "restore_base_hp_rewarded"));
        Board.SetMaxMergeFlowCoordinator(_maxMergeFlowCoordinator);
        _ostrelGamesChromakeySettings.VisibilityChanged += RefreshOstrelGamesChromakeyVisibility;
        _ostrelGamesChromakeySettings.ScaleChanged += RefreshOstrelGamesPresentationScales;
        RewardedAds.RewardedAvailabilityChanged += HandleRewardedAvailabilityChanged;
        RewardedAds.AdSkipTicketStateChanged += RefreshAdSkipTicketDependentViews;
        _windowPolicyObserver.PolicyChanged += RefreshWindowPolicyState;
    }

    /// <summary>Unsubscribes from the services that outlive the loop.</summary>
    private void Unsubscribe()
    {
        _ostrelGamesChromakeySettings.VisibilityChanged -= RefreshOstrelGamesChromakeyVisibility;
        _ostrelGamesChromakeySettings.ScaleChanged -= RefreshOstrelGamesPresentationScales;
        RewardedAds.RewardedAvailabilityChanged -= HandleRewardedAvailabilityChanged;
        RewardedAds.AdSkipTicketStateChanged -= RefreshAdSkipTicketDependentViews;
        _windowPolicyObserver.PolicyChanged -= RefreshWindowPolicyState;
    }
}
