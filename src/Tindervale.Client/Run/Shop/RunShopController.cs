/*
 * Joins one run's shop to the board where weapons are dragged and to the run's coins. Initialize
 * builds the ShopService and gives the board callbacks for payment, prices, sales and ads, so
 * control later comes back through the private handlers here. A purchase is checked against the
 * balance, then charged, and only then may it change the ad offers and raise its event. The battle
 * and the economy are looked up through functions at each use, and either may be null.
 */
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Run.Shop;

/// <summary>
/// The shop between the waves of one run. It decides what is offered for the next wave and at what price, takes the coins of
/// purchases and pays those of sales.
/// </summary>
public sealed partial class RunShopController
{
    private readonly GameplayRuntimeController _runtimeController;
    private readonly Func<BattleController?> _getBattleController;
    private readonly Func<RunEconomyService?> _getEconomyService;
    private readonly ProjectSaveState _projectSaveState;
    private readonly PlayerMetaSaveData _playerMetaSaveData;
    private readonly Func<bool>? _canShowNewMarkerOnOffers;
    private readonly Action _showInsufficientCurrencyHint;
    private readonly RewardedAdsService _rewardedAdsService;
    private readonly AnalyticsService _analyticsService;
    private readonly DungeonRunSessionService _dungeonRunSessionService;

    private WeaponDatabaseData? _weaponDatabase;
    private BattleDebugSettings? _battleDebugSettings;
    private Func<GlobalPerkCombatStats>? _globalPerkCombatStatsProvider;
    private Action<string, Action<bool>>? _showRewardedWithTicketDialog;
    private Action<SellEventData>? _onSellVisualRequested;

    public RunShopController(
        GameplayRuntimeController runtimeController, Func<BattleController?> getBattleController, Func<RunEconomyService?> getEconomyService,
        ProjectSaveState projectSaveState, PlayerMetaSaveData playerMetaSaveData, Func<bool>? canShowNewMarkerOnOffers,
        Action showInsufficientCurrencyHint, RewardedAdsService rewardedAdsService, AnalyticsService analyticsService,
        DungeonRunSessionService dungeonRunSessionService)
    {
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(getBattleController);
        ArgumentNullException.ThrowIfNull(getEconomyService);
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(playerMetaSaveData);
        ArgumentNullException.ThrowIfNull(showInsufficientCurrencyHint);
        ArgumentNullException.ThrowIfNull(rewardedAdsService);
        ArgumentNullException.ThrowIfNull(analyticsService);
        ArgumentNullException.ThrowIfNull(dungeonRunSessionService);
        _runtimeController = runtimeController;
        _getBattleController = getBattleController;
        _getEconomyService = getEconomyService;
        _projectSaveState = projectSaveState;
        _playerMetaSaveData = playerMetaSaveData;
        _canShowNewMarkerOnOffers = canShowNewMarkerOnOffers;
        _showInsufficientCurrencyHint = showInsufficientCurrencyHint;
        _rewardedAdsService = rewardedAdsService;
        _analyticsService = analyticsService;
        _dungeonRunSessionService = dungeonRunSessionService;
    }

    public event Action<ShopOfferData>? OnPurchaseCommitted;

    public event Action<SellEventData>? OnSellCommitted;

    /// <summary>
    /// Raised at the end of a reroll, once the strip has been refreshed. After an ad, this comes
    /// before the new offers are made free, so a listener that reads prices at that moment sees
    /// those from before the change.
    /// </summary>
    public event Action? OnRerollCommitted;

    /// <summary>The run's offers; null until <see cref="Initialize"/> has run.</summary>
    public ShopService? ShopService { get; private set; }

    /// <summary>For developers: weapons that come first, in place of those that the wave names.</summary>
    public Func<IReadOnlyList<string?>?>? OverridePredefinedWeaponIds { get; set; }

    private BackpackShopDragController Board => _runtimeController.BackpackShopDragController;

    private int CurrentLevelIndex => _runtimeController.Settings.currentLevelIndex;

    private bool IsPlayerPacking => _getBattleController() is { IsPlayerPacking: true };

    /// <summary>Creates the shop for a run and connects it to drag and drop.</summary>
    public void Initialize(WeaponDatabaseData? weaponDatabase, BackpackService? backpackService, BattleDebugSettings? battleDebugSettings)
    {
        _battleDebugSettings = battleDebugSettings;
        if (weaponDatabase is null || backpackService is null || _getEconomyService() is not { } economy)
            throw new InvalidOperationException("RunShopController requires weapon database, backpack service, and economy service.");
        _weaponDatabase = weaponDatabase;
        ShopService = new ShopService(
            weaponDatabase, ResolveWeaponRarity, _projectSaveState, 0, economy.DefaultShopOfferPrice, _canShowNewMarkerOnOffers);
        ShopService.BindGlobalPerkCombatStatsProvider(_globalPerkCombatStatsProvider);
        // The callbacks go in before Board.Initialize passes the shop, so whatever the board asks
        // during that call can already be answered. Keep that order when adding another.
        Board.SetPurchaseCallbacks(CanStartPurchase, HandlePurchaseCommitted, HandlePurchaseRejected, GetCurrentCurrency);
        Board.SetBlockedCellCallbacks(TrySpendCurrency);
        Board.SetTrashCallbacks(GetSellPrice, HandleSellCommitted);
        Board.SetShopGenerationContext(GetCurrentLevelNumber, ResolveMaxAllowedRarity);
        Board.SetRewardedOfferCallbacks(ShowRewardedPawnAd, IsAdsTicketDialogEnabled);
        Board.Initialize(backpackService, ShopService);
    }

    public void BindGlobalPerkCombatStatsProvider(Func<GlobalPerkCombatStats>? provider)
    {
        // Works before or after Initialize: the field serves a shop created later, and the call
        // below updates one that exists. Null is passed on as well.
        _globalPerkCombatStatsProvider = provider;
        ShopService?.BindGlobalPerkCombatStatsProvider(provider);
    }

    /// <summary>Sets the callback that opens the ad-or-ticket dialog and reports whether the reward was earned.</summary>
    public void SetRewardedAdDialogCallback(Action<string, Action<bool>>? showRewardedWithTicketDialog) =>
        _showRewardedWithTicketDialog = showRewardedWithTicketDialog;

    /// <summary>Sets the callback that shows a sale's coins. For automatic sales it must also pay them.</summary>
    public void SetSellVisualCallback(Action<SellEventData>? onSellVisualRequested) => _onSellVisualRequested = onSellVisualRequested;

    public bool HasStoredOffers() => ShopService?.Offers.Any(static offer => offer.isStoredFromBackpack) ?? false;

    /// <summary>
    /// While this is true, purchases, paid rerolls and blocked cells take no coins, and the ad
    /// reroll isn't offered. Without debug settings it is false.
    /// </summary>
    public bool IsFreeItemsDebugEnabled() => _battleDebugSettings is { FreeItems: true };

    /// <summary>Sells what still lies in the strip when the battle begins.</summary>
    public void AutoSellStoredItemsBeforeBattle()
    {
        // This also returns when there is no battle, since null differs from Prep. Once the battle
        // has left Prep nothing is sold, so the call has to come before the state changes.
        if (ShopService is null || _getBattleController()?.State != BattleState.Prep) return;
        var count = ShopService.SellAllStoredOffers(HandleSellCommitted);
        if (count == 0) return;
        Log.Info(FormattableString.Invariant($"RunShopController auto-sold stored shop items before battle. Count: {count}."));

        // The strip still shows the weapons whose coins fly out of it.
        Board.ClearSelection(shouldRefresh: false);
    }

    private bool CanStartPurchase(ShopOfferData? offer)
    {
        // A packing phase and an economy are required even for offers that cost nothing. After
        // that, ad offers and the debug setting pass whatever the balance is.
        if (offer is null || !IsPlayerPacking || _getEconomyService() is not { } economy) return false;
        return offer.isRewardedAdOffer || IsFreeItemsDebugEnabled() || economy.CanAfford(offer.price);
    }

    private void HandlePurchaseCommitted(int purchasedOfferIndex, ShopOfferData? offer)
    {
        if (offer is null) return;
        // Ad offers and debug purchases skip the charge. Comparing with true makes a missing
        // economy count as a failed charge, which ends here with a log entry: no ad offers are
        // changed and no event is raised.
        if (!offer.isRewardedAdOffer && !IsFreeItemsDebugEnabled() && _getEconomyService()?.TrySpend(offer.price) != true)
        {
            Log.Error(FormattableString.Invariant($"RunShopController could not charge a purchase. weaponId={offer.weaponId}, price={offer.price}."));
            return;
        }

        // The free offers left over become ad offers before the partner is placed, because its
        // placement looks at the strip. With purchasedOfferIndex 2, the partner goes in at 2, or
        // at 3 if the offer now at 2 is an ad offer, which the conversion may just have made it.
        ConvertRemainingFreeOffers(offer);
        OfferPartnerOfLastMerged(purchasedOfferIndex);
        OnPurchaseCommitted?.Invoke(offer);
    }

    private void HandlePurchaseRejected(ShopOfferData? offer)
    {
        // A rejection can have other causes than the price, so the hint appears only when the
        // balance is too low. Comparing with false keeps it quiet when there is no economy.
        if (offer is { isRewardedAdOffer: false } && !IsFreeItemsDebugEnabled() && _getEconomyService()?.CanAfford(offer.price) == false)
            _showInsufficientCurrencyHint();
    }

    private int GetCurrentCurrency() => _getEconomyService()?.CurrentCurrency ?? 0;

    private bool TrySpendCurrency(int amount)
    {
        // Succeeds without touching the balance in debug mode. A missing economy counts as too few
        // coins, so here, unlike after a rejected purchase, the hint appears then too.
        if (IsFreeItemsDebugEnabled() || _getEconomyService()?.TrySpend(amount) == true) return true;
        _showInsufficientCurrencyHint();
        return false;
    }

    private int GetSellPrice(BackpackItemData? item) => ShopService?.GetSellPrice(item) ?? 0;

    /// <summary>
    /// Serves both the sales made at the trash and the automatic ones before battle, so that they
    /// are paid the same way and raise the same event, which follows the payment step.
    /// </summary>
    private void HandleSellCommitted(SellEventData sale)
    {
        // Whoever shows the coins pays them too.
        if (_onSellVisualRequested is { } show) show(sale);
        else _getEconomyService()?.GrantCurrency(sale.SellPrice);
        OnSellCommitted?.Invoke(sale);
    }
}
