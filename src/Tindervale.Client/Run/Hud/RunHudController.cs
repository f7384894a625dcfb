using System.Numerics;
using Tindervale.Client.Hud;
using Tindervale.Client.Presentation;
using Tindervale.Client.Run.Shop;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Run.Hud;

/// <summary>Shows one run on the HUD: what the player has, what he can press now, and the entry of a boss.</summary>
public sealed partial class RunHudController : IDisposable
{
    private readonly GameplayLoopHudView _hudView;
    private readonly Func<BattleController?> _getBattleController;
    private readonly Func<IGameplayTutorial> _getTutorialController;
    private readonly Func<RunEconomyService?> _getEconomyService;
    private readonly Func<BackpackService?> _getBackpackService;
    private readonly Func<RunShopController?> _getRunShopController;
    private readonly Func<int> _getCurrentLevelNumber;
    private readonly Func<GameplayRuntimeSettings?> _getRuntimeSettings;
    private readonly Func<IReadOnlyList<WeaponAbilityButtonUiState>> _getWeaponAbilityButtonStates;
    private readonly Action<string> _onWeaponAbilityClicked;
    private readonly Action<string> _onRewardedAbilityCooldownSuccess;
    private readonly TimeManager _timeManager;
    private readonly BossIntroPresentationSettings _bossIntroPresentation;
    private readonly AnalyticsService _analyticsService;
    private readonly RewardedAdsService _rewardedAdsService;
    private readonly Func<bool>? _shouldTrackRewardedOfferWithAdSkipTicket;
    private readonly Func<bool>? _isStartBattleBlocked;
    private readonly BattleController? _subscribedBattleController;

    private bool _isFieldFighterDragToDeckActive;
    private bool _hasTrackedRewardedRerollOfferForCurrentVisibility;

    /// <param name="shouldTrackRewardedOfferWithAdSkipTicket">True while the shop asks whether to pay with an ad or a ticket.</param>
    /// <param name="isStartBattleBlocked">True while the player has a perk to choose.</param>
    public RunHudController(
        GameplayLoopHudView hudView, Func<BattleController?> getBattleController, Func<IGameplayTutorial> getTutorialController,
        Func<RunEconomyService?> getEconomyService, Func<BackpackService?> getBackpackService, Func<RunShopController?> getRunShopController,
        Func<int> getCurrentLevelNumber, Func<GameplayRuntimeSettings?> getRuntimeSettings,
        Func<IReadOnlyList<WeaponAbilityButtonUiState>> getWeaponAbilityButtonStates, Action<string> onWeaponAbilityClicked,
        Action<string> onRewardedAbilityCooldownSuccess, TimeManager timeManager, BossIntroPresentationSettings bossIntroPresentation,
        AnalyticsService analyticsService, RewardedAdsService rewardedAdsService,
        Func<bool>? shouldTrackRewardedOfferWithAdSkipTicket = null, Func<bool>? isStartBattleBlocked = null)
    {
        ArgumentNullException.ThrowIfNull(hudView);
        ArgumentNullException.ThrowIfNull(getBattleController);
        ArgumentNullException.ThrowIfNull(getTutorialController);
        ArgumentNullException.ThrowIfNull(getEconomyService);
        ArgumentNullException.ThrowIfNull(getBackpackService);
        ArgumentNullException.ThrowIfNull(getRunShopController);
        ArgumentNullException.ThrowIfNull(getCurrentLevelNumber);
        ArgumentNullException.ThrowIfNull(getRuntimeSettings);
        ArgumentNullException.ThrowIfNull(getWeaponAbilityButtonStates);
        ArgumentNullException.ThrowIfNull(onWeaponAbilityClicked);
        ArgumentNullException.ThrowIfNull(onRewardedAbilityCooldownSuccess);
        ArgumentNullException.ThrowIfNull(timeManager);
        ArgumentNullException.ThrowIfNull(bossIntroPresentation);
        ArgumentNullException.ThrowIfNull(analyticsService);
        ArgumentNullException.ThrowIfNull(rewardedAdsService);
        _hudView = hudView;
        _getBattleController = getBattleController;
        _getTutorialController = getTutorialController;
        _getEconomyService = getEconomyService;
        _getBackpackService = getBackpackService;
        _getRunShopController = getRunShopController;
        _getCurrentLevelNumber = getCurrentLevelNumber;
        _getRuntimeSettings = getRuntimeSettings;
        _getWeaponAbilityButtonStates = getWeaponAbilityButtonStates;
        _onWeaponAbilityClicked = onWeaponAbilityClicked;
        _onRewardedAbilityCooldownSuccess = onRewardedAbilityCooldownSuccess;
        _timeManager = timeManager;
        _bossIntroPresentation = bossIntroPresentation;
        _analyticsService = analyticsService;
        _rewardedAdsService = rewardedAdsService;
        _shouldTrackRewardedOfferWithAdSkipTicket = shouldTrackRewardedOfferWithAdSkipTicket;
        _isStartBattleBlocked = isStartBattleBlocked;
        _handleRewardedAbilityCooldownSuccess = HandleRewardedAbilityCooldownSuccess;

        _subscribedBattleController = getBattleController();
        if (_subscribedBattleController is null) return;
        _subscribedBattleController.OnBattleStateChanged += HandleBattleStateChanged;
        _subscribedBattleController.OnEnemySpawned += HandleEnemySpawned;
    }

    /// <summary>Updates the whole HUD. Call it after anything that the HUD shows has changed.</summary>
    public void Refresh()
    {
        var battle = _getBattleController();
        var economy = _getEconomyService();
        _hudView.SetCurrency(economy?.ShownCurrency ?? 0);
        _hudView.SetLevel(_getCurrentLevelNumber());
        if (battle?.RunState is { } run) _hudView.SetWave(run.CurrentRound, run.CurrentWave, run.MaxWave);
        else _hudView.SetWave(0, 0, 1);
        RefreshRerolls(battle, economy);
        RefreshStart(battle);
        RefreshWeaponAbilityButtons();
        RefreshXpProgress(battle);
    }

    public void HandleCurrencyChanged(int currentCurrency) => Refresh();

    public void HandleRerollCostChanged(int rerollCost) => Refresh();

    /// <summary>Disables the prep buttons while the player drags a placed weapon.</summary>
    public void SetFieldFighterDragToDeckActive(bool isActive)
    {
        if (_isFieldFighterDragToDeckActive == isActive) return;
        _isFieldFighterDragToDeckActive = isActive;
        Refresh();
    }

    public void ShowInsufficientCurrencyHint() => _hudView.ShowInsufficientCurrencyHint();

    public bool TryGetXpRewardTargetWorldPoint(out Vector3 worldPoint) => _hudView.XpProgressView.TryGetRewardTargetWorldPoint(out worldPoint);

    public bool TryGetCurrencyTargetWorldPoint(out Vector3 worldPoint) => _hudView.TryGetCurrencyTargetWorldPoint(out worldPoint);

    public void HandleXpProjectileArrived()
    {
        RefreshXpProgress(_getBattleController());
        _hudView.XpProgressView.PlayArrivalFeedback();
    }

    public void Dispose()
    {
        CancelBossIntro();
        if (_subscribedBattleController is null) return;
        _subscribedBattleController.OnBattleStateChanged -= HandleBattleStateChanged;
        _subscribedBattleController.OnEnemySpawned -= HandleEnemySpawned;
    }

    /// <summary>The player sees one of two buttons: the one that costs coins, or the one that costs an ad.</summary>
    private void RefreshRerolls(BattleController? battle, RunEconomyService? economy)
    {
        var tutorial = _getTutorialController();
        var cost = economy?.CurrentRerollCost ?? 0;
        var canAfford = economy?.CanAfford(cost) ?? false;
        var isFree = tutorial.FreeRerollCost();
        var shop = _getRunShopController();
        var canPay = shop?.CanUseSoftReroll(isFree) ?? (canAfford || isFree);
        var isForAd = shop?.ShouldShowRewardedRerollButton(isFree) ?? false;
        var isPacking = battle is { IsPlayerPacking: true };
        var canPress = isPacking && tutorial.CanUseRerollButton() && !_isFieldFighterDragToDeckActive;

        // The button that was pressed stays in sight behind the ticket dialog.
        var showsAd = isForAd || shop is { IsRewardedRerollPending: true };
        _hudView.SetReroll(tutorial.DisplayRerollCost(), cost, canAfford, canPress && economy is not null && canPay && !showsAd);
        _hudView.SetShopRerollButtons(isPacking && !showsAd, isPacking && showsAd, canPress && isForAd);
        TrackRewardedRerollOffer(canPress && isForAd);
    }

    /// <summary>Reports the ad reroll to analytics, once each time it becomes available.</summary>
    private void TrackRewardedRerollOffer(bool isOffered)
    {
        isOffered = isOffered && _shouldTrackRewardedOfferWithAdSkipTicket?.Invoke() is not true && !_rewardedAdsService.HasAdSkipTicket;
        if (isOffered && !_hasTrackedRewardedRerollOfferForCurrentVisibility)
            _analyticsService.TrackRewardedOffer(RewardedAdPlacements.RvReroll);
        _hasTrackedRewardedRerollOfferForCurrentVisibility = isOffered;
    }

    private void RefreshStart(BattleController? battle)
    {
        _hudView.SetStartBattleBossWave(battle?.HasBossInUpcomingWave() ?? false);
        _hudView.SetStartBattleEnabled(
            battle is { IsPlayerPacking: true } && _getBackpackService() is { Placements.Count: > 0 } && !_isFieldFighterDragToDeckActive
            && _getTutorialController().CanUseStartBattleButton() && _isStartBattleBlocked?.Invoke() is not true);
    }

    private void RefreshXpProgress(BattleController? battle)
    {
        var hasXp = battle is not null && _getRuntimeSettings() is { } settings && settings.IsXpFeatureEnabledForLevel(settings.currentLevelIndex);
        _hudView.XpProgressView.SetVisible(hasXp);
        _hudView.OwnedPerksButton.Object.SetActive(hasXp);
        if (hasXp) _hudView.XpProgressView.SetProgress(battle!.RunState.currentXp, battle.RunState.currentRequiredXp);
    }
}
