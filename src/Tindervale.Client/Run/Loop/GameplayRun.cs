using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Run.Hud;
using Tindervale.Client.Run.Phases;
using Tindervale.Client.Run.Rewards;
using Tindervale.Client.Run.Shop;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Run;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Run.Loop;

/// <summary>
/// One run: its wallet, shop and phases, and how it follows the battle and the player. It exists exactly as long as the run is
/// played; what stays with the scene belongs to the loop.
/// </summary>
internal sealed partial class GameplayRun : IDisposable
{
    private readonly GameplayLoopController _loop;
    private readonly GameplayRuntimeController _host;
    private readonly WeaponRuntimeService _weapons;
    private readonly XpRewardArrivalHandler _xpArrivals;
    private readonly GameMusicPlayer _music;
    private readonly PrepPhaseController _prep;

    private bool _isFillingWallet;

    /// <summary>Only creates what the run consists of: handlers that <see cref="Begin"/> sets off look for it in the loop.</summary>
    public GameplayRun(GameplayLoopController loop, BattleController battle, WeaponRuntimeService weapons)
    {
        (_loop, _host, _weapons, Battle) = (loop, loop.RuntimeController, weapons, battle);
        Economy = new RunEconomyService(_host.EconomyConfig, _host.ShopConfig, loop.Tutorial.FreeRerollCost);
        Hud = new RunHudController(
            loop.HudView,
            getBattleController: () => battle,
            getTutorialController: () => loop.Tutorial,
            getEconomyService: () => Economy,
            getBackpackService: loop.GetBackpackService,
            getRunShopController: () => Shop,
            getCurrentLevelNumber: loop.GetCurrentLevelNumber,
            getRuntimeSettings: () => _host.Settings,
            getWeaponAbilityButtonStates: _host.GetWeaponAbilityButtonUiStates,
            onWeaponAbilityClicked: HandleWeaponAbilityClicked,
            onRewardedAbilityCooldownSuccess: HandleRewardedAbilityCooldownSuccess,
            loop.TimeManager, _host.BossIntroPresentation, loop.Analytics, loop.RewardedAds,
            shouldTrackRewardedOfferWithAdSkipTicket: GameplayLoopController.IsBattleShopAdsTicketDialogEnabled,
            isStartBattleBlocked: IsStartBattleBlockedByPerkChoice);
        _xpArrivals = new XpRewardArrivalHandler(
            loop.DebugSettings,
            onXpProjectileArrived: Hud.HandleXpProjectileArrived,
            onXpThresholdReached: HandleXpThresholdReached);
        Shop = new RunShopController(
            _host,
            getBattleController: () => battle,
            getEconomyService: () => Economy,
            loop.ProjectSaveState, loop.PlayerMetaSaveData,
            canShowNewMarkerOnOffers: loop.Tutorial.CanShowNewMarkerOnOffers,
            showInsufficientCurrencyHint: Hud.ShowInsufficientCurrencyHint,
            loop.RewardedAds, loop.Analytics, loop.Dungeons);
        _music = new GameMusicPlayer(loop.Audio, battle, ESound.Game_Music, ESound.Boss_Music);
        _prep = new PrepPhaseController(
            _host, Shop, loop.HudView,
            refreshHud: loop.RefreshHud,
            setGameSpeedPrepPhase: loop.GameSpeed.SetPrepPhase,
            loop.Settings.shopOfferCount);
        Phases = new RunPhaseController(_host, loop.HudView, _prep, Hud, Shop, loop.Audio);
    }

    public BattleController Battle { get; }

    public RunEconomyService Economy { get; }

    public RunHudController Hud { get; }

    public RunShopController Shop { get; }

    public RunRewardsController Rewards { get; } = new();

    public RunPhaseController Phases { get; }

    private BackpackShopDragController Board => _host.BackpackShopDragController;

    /// <summary>Leads the player into the first phase of packing, or into the one that the checkpoint has kept.</summary>
    public void Begin(RunProgressSaveData? checkpoint)
    {
        Subscribe();
        FillWallet(checkpoint);
        var backpack = CreateBackpack(checkpoint);
        BindRewards();
        _prep.OnPreparedShopForUpcomingWave += _loop.Progress.CaptureCurrentPrepInitialShopOffers;
        _loop.Tutorial.Initialize(_prep, Economy, backpack, Shop, _loop.Analytics);
        backpack.OnPlacement += OnPlacementBackpackPreview;
        backpack.OnMerge += OnMergeBackpackPreview;
        _loop.WeaponInfo.InitializeForRun();
        BindBoard();
        BeginFirstPhase(backpack, checkpoint);
    }

    /// <summary>Follows the battle; call it every frame.</summary>
    public void Tick()
    {
        Hud.RefreshWeaponAbilityButtons();
        ShowDeckPower();
        if (_observedBattleState != Battle.State) HandleBattleStateChanged(Battle.State);
    }

    /// <summary>Releases the run, also one that has only half begun.</summary>
    public void Dispose()
    {
        _music.Dispose();
        Phases.Dispose();
        _prep.Dispose();
        _host.RewardFlightOrchestrator.Clear();
        Rewards.Unbind();
        Hud.Dispose();
        Unsubscribe();
        Board.SetWeaponMetaLevelResolver(null);
        Board.SetWeaponInfoCallback(null);
        Board.SetMaxMergeBlockedCallback(null);
    }

    private void Subscribe()
    {
        Shop.OnPurchaseCommitted += HandleShopPurchaseCommitted;
        Shop.OnRerollCommitted += HandleShopRerollCommitted;
        Shop.OnSellCommitted += HandleShopSellCommitted;
        Shop.SetSellVisualCallback(HandleSellVisualRequested);
        Shop.SetRewardedAdDialogCallback(_loop.TicketDialog.Show);
        Shop.BindGlobalPerkCombatStatsProvider(() => _loop.PerkStats.Global);
        Economy.OnCurrencyChanged += HandleCurrencyChanged;
        Economy.OnRerollCostChanged += Hud.HandleRerollCostChanged;
        Economy.OnCurrencySpent += HandleCurrencySpent;
        Economy.OnCurrencyGranted += HandleCurrencyGranted;
        Board.OnBackpackStateChanged += Hud.Refresh;
        Board.OnRewardedOfferStored += HandleRewardedOfferStored;
        Board.OnFieldFighterDragToDeckStateChanged += Hud.SetFieldFighterDragToDeckActive;
        _weapons.OnDeckPowerChanged += HandleDeckPowerChanged;
        _host.WeaponAbilityCooldownStarted += HandleWeaponAbilityCooldownStarted;
        _host.BindCurrentCurrencyProvider(() => Economy.CurrentCurrency);

        Battle.OnBattleStateChanged += HandleBattleStateChanged;
        Battle.OnEnemyDied += _loop.QuestReports.HandleQuestEnemyDied;
        Battle.OnDamageApplied += _loop.QuestReports.HandleQuestDamageApplied;
        Battle.OnBaseHpChanged += _loop.QuestReports.HandleQuestBaseHpChanged;

        // Subscribed before the rewards controller: this handler decides whether the rewards have to wait.
        Battle.OnWaveCompleted += HandleWaveCompleted;
        Battle.OnRunWon += HandleRunWon;
        Battle.OnRunLost += HandleRunLost;
    }

    /// <summary>Unsubscribes from what outlives the run: the board, and the host, which keeps the battle until the next run.</summary>
    private void Unsubscribe()
    {
        Board.OnBackpackStateChanged -= Hud.Refresh;
        Board.OnRewardedOfferStored -= HandleRewardedOfferStored;
        Board.OnFieldFighterDragToDeckStateChanged -= Hud.SetFieldFighterDragToDeckActive;
        _weapons.OnDeckPowerChanged -= HandleDeckPowerChanged;
        _host.WeaponAbilityCooldownStarted -= HandleWeaponAbilityCooldownStarted;
        Battle.OnBattleStateChanged -= HandleBattleStateChanged;
        Battle.OnEnemyDied -= _loop.QuestReports.HandleQuestEnemyDied;
        Battle.OnDamageApplied -= _loop.QuestReports.HandleQuestDamageApplied;
        Battle.OnBaseHpChanged -= _loop.QuestReports.HandleQuestBaseHpChanged;
        Battle.OnWaveCompleted -= HandleWaveCompleted;
        Battle.OnRunWon -= HandleRunWon;
        Battle.OnRunLost -= HandleRunLost;
    }

    private void FillWallet(RunProgressSaveData? checkpoint)
    {
        _deckPower = _weapons.CurrentDeckPower;
        Hud.SetFieldFighterDragToDeckActive(Board.IsFieldFighterDragToDeckActive);
        _isFillingWallet = true;
        Economy.Initialize(
            Battle.RunState, _host.CurrentLevelConfig?.startCurrency ?? 0, _host.CurrentTalentStats.battleStartCurrencyBonus);
        _isFillingWallet = false;
        if (checkpoint is null) return;
        _loop.Progress.RestoreRunState(Battle.RunState, checkpoint);
        _host.RefreshBackpackHpBar();
        _loop.PerkStats.Refresh(Battle.RunState);
    }

    private BackpackService CreateBackpack(RunProgressSaveData? checkpoint)
    {
        var settings = _host.Settings;
        var backpack = checkpoint?.backpackState is { } state
            ? new BackpackService(state.Clone())
            : new BackpackInitializationService().Create(
                settings.backpackSize, settings.blockedCellUnlockCost, _host.CurrentLayout, _host.CurrentLevelConfig, _host.WeaponDatabase);
        _loop.BackpackAccessor.SetCurrent(backpack);
        backpack.BindGlobalPerkCombatStatsProvider(() => _loop.PerkStats.Global);
        return backpack;
    }

    private void BindRewards()
    {
        _loop.PerkResolution.InitializeForRun();
        _loop.PerkResolution.ApplyPendingOwnedPerksUpgradeIfAny();
        var routes = _loop.RewardRoutes;
        Rewards.Bind(
            _host, Battle, Economy, _loop.GetBackpackService, _host.Settings, _loop.DebugSettings, _host.WeaponDatabase!,
            _loop.PerkDatabase.Database, new RunRewardHooks
            {
                GetWaveXpSourceWorldPoint = routes.TryGetWaveXpRewardSourceWorldPoint,
                GetXpTargetWorldPoint = routes.TryGetXpRewardTargetWorldPoint,
                GetCurrencyTargetWorldPoint = routes.TryGetCurrencyRewardTargetWorldPoint,
                GetEnemyWorldPoint = routes.TryGetEnemyRewardSourceWorldPoint,
                HandleXpProjectileArrived = HandleXpRewardProjectileArrived,
                StartXpRewardFlight = routes.StartRewardFlightBatch,
                HandleXpRewardFlightStarted = HandleXpRewardFlightStarted,
                HandleCurrencyRewardBatchCompleted = routes.HandleCurrencyRewardBatchCompleted,
                HandleXpRewardBatchCompleted = _loop.SaveCheckpointInPrep,
            });
    }

    private void BindBoard()
    {
        var routes = _loop.RewardRoutes;
        Board.BindXpRuntime(
            getRunState: () => Battle.RunState,
            _loop.DebugSettings, _host.Settings,
            getMergeXpSourceWorldPoint: routes.TryGetMergeXpSourceWorldPoint,
            getXpTargetWorldPoint: routes.TryGetXpRewardTargetWorldPoint,
            handleXpProjectileArrived: HandleXpRewardProjectileArrived,
            startXpRewardFlight: routes.StartRewardFlightBatch,
            handleXpRewardFlightStarted: HandleXpRewardFlightStarted);
        Board.SetWeaponMetaLevelResolver(weaponId => _loop.WeaponCards.Evaluate(weaponId).CurrentLevel);
        Board.SetWeaponInfoCallback(HandleWeaponInfoRequested);
        Board.SetSellHintRequestedCallback(_loop.HudView.ShowSellDragHint);
        Board.SetMaxMergeBlockedCallback(_loop.HudView.ShowMaxMergeBlockedHint);
    }

    private void BeginFirstPhase(BackpackService backpack, RunProgressSaveData? checkpoint)
    {
        _prep.ResetForNewRun();
        Shop.Initialize(_host.WeaponDatabase, backpack, _loop.DebugSettings);
        _loop.QuestReports.ReportBackpackQuestState();
        Battle.RefreshAdaptiveDifficultyWaveDebugSnapshot();
        _host.ResetFinishRoad();

        _loop.HudView.ConfigureOwnedPerksUi(_loop.PerkDatabase, _host.WeaponVisualCatalog!);
        _loop.HudView.ConfigureWeaponAbilityButtonsUi(_host.WeaponVisualCatalog);
        _loop.HudView.Reset();
        _loop.PerkPresentation.HideChoiceOverlay(force: false);
        _loop.PerkPresentation.HideOwnedPerks();
        _loop.PerkPresentation.UpdateOwnedPerksHudSummary(Battle.RunState);

        if (checkpoint is { isBetweenWaves: true }) FellTreesAfterWave();
        _prep.EnterInitialPrep();
        _loop.RunAnalytics.TrackPrepStarted();
        if (checkpoint is not null)
        {
            _host.RestoreWeaponAbilityCooldowns(checkpoint.weaponAbilityCooldowns);
            Hud.RestoreRewardedAbilityCooldownOfferWeaponIds(checkpoint.rewardedAbilityCooldownOfferWeaponIds);
            ReachRestoredXpLevel();
            _loop.Progress.RestoreShopState(checkpoint);
        }

        // Also for a restored run: each restart would otherwise roll its new shop, cards or perk upgrades again.
        _loop.TrySaveRunProgressCheckpoint(allowFirstWave: true, useCurrentShopState: true);
        _loop.Progress.SettleEntryPrice();
        _loop.RunAnalytics.TrackLevelStartedIfFresh();
    }

    /// <summary>Experience that was still flying when the checkpoint was written may have filled the bar.</summary>
    private void ReachRestoredXpLevel()
    {
        var run = Battle.RunState;
        if (!run.Perks.HasPendingChoice && _host.Settings.IsXpFeatureEnabledForLevel(_host.CurrentLevelIndex) && run.TryReachNextXpLevel())
            Rewards.TryCreatePendingPerkChoice(run);
    }
}
