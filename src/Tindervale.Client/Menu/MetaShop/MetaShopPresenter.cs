/*
 * Turns the state of the shop, offers, ads and battle pass services into one set of data and hands
 * it to the window. OnCreated subscribes to the window and the services. Opening renders at once,
 * while later changes pass through RequestRefresh, which gathers them into one Render at the end
 * of the frame. Once the shop is open, it scrolls to a wanted currency or tries the tutorial, and
 * shows rewards still waiting. OnDisposed must undo each service subscription made in OnCreated.
 */
using R3;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Settings;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.MetaShop;

public sealed class MetaShopPresenterBinding : WindowPresenterBinding<MetaShopView, MetaShopWindowArgs>
{
    protected override Type PresenterType => typeof(MetaShopPresenter);
}

/// <summary>Lays the shop's goods out and hands them over. The rules of the shop are those of its service.</summary>
public sealed partial class MetaShopPresenter : WindowPresenter<MetaShopView, MetaShopWindowArgs>
{
    private const string PawnMasteryTokenTutorialId = "pawn_mastery_token";

    [Inject] private readonly MenuShell _menuShell = null!;
    [Inject] private readonly MetaShopService _metaShopService = null!;
    [Inject] private readonly MetaShopPurchaseController _purchaseController = null!;
    [Inject] private readonly ShopRewardSummary _shopRewardSummary = null!;
    [Inject] private readonly RewardedAdsService _rewardedAdsService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;
    [Inject] private readonly IRewardVisuals _rewardVisualService = null!;
    [Inject] private readonly WeaponVisualCatalog _weaponVisualCatalog = null!;
    [Inject] private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;
    [Inject] private readonly SaveService _saveService = null!;
    [Inject] private readonly OfferController _offerController = null!;
    [Inject] private readonly BattlePassService _battlePassService = null!;
    [Inject] private readonly BattlePassConfigSO _battlePassConfig = null!;
    [Inject] private readonly ProjectSaveState _projectSaveState = null!;
    [Inject(Optional = true)] private readonly IMenuTutorials? _metaTutorialService = null;

    /// <summary>The ad placements reported as offered since the shop opened.</summary>
    private readonly HashSet<string> _trackedRewardedOfferPlacements = new(StringComparer.Ordinal);

    /// <summary>
    /// Set in OnOpening and used in OnOpened; empty means that no currency was asked for.
    /// </summary>
    private string _pendingScrollCurrencyId = "";
    private bool _refreshScheduled;
    private IDisposable? _metaStateChangedSubscription;

    protected override void OnCreated()
    {
        Window.SettingsRequested += HandleSettingsRequested;
        Window.GeneralPassPurchaseRequested += HandleGeneralPassPurchaseRequested;
        Window.BattlePassOfferClicked += HandleBattlePassOfferClicked;
        Window.ItemFreeRequested += HandleItemFreeRequested;
        Window.ItemAdsRewarded += HandleItemAdsRewarded;
        Window.ItemExchangeRequested += HandleItemExchangeRequested;
        Window.ItemFiatRequested += HandleItemFiatRequested;
        Window.WeaponTokenRerollRewarded += HandleWeaponTokenRerollRewarded;
        // Every service subscription from here on needs its counterpart in OnDisposed, or the
        // service would go on calling a disposed presenter.
        _metaShopService.StateChanged += HandleShopStateChanged;
        _offerController.OfferShown += HandleOfferChanged;
        _offerController.OfferCompleted += HandleOfferChanged;
        _offerController.OfferStateCleared += RequestRefresh;
        _rewardedAdsService.RewardedAvailabilityChanged += HandleRewardedAvailabilityChanged;
        _rewardedAdsService.AdSkipTicketStateChanged += RequestRefresh;
        _metaStateChangedSubscription = _metaStateChangeNotifier.Changed.Subscribe(_ => RequestRefresh());
    }

    protected override void OnOpening(MetaShopWindowArgs? args)
    {
        _pendingScrollCurrencyId = args?.ScrollToCurrencyId ?? "";
        // Cleared before Render, which reports the placements; otherwise a second visit would
        // leave out whatever the first had reported.
        _trackedRewardedOfferPlacements.Clear();
        Render();
    }

    protected override void OnOpened()
    {
        // Either the currency or the tutorial gets to scroll, not both, since they could pull the
        // list to different places.
        if (_pendingScrollCurrencyId.Length > 0) Window.RequestScrollToCurrency(_pendingScrollCurrencyId);
        else TryStartShopTutorialAsync(OpenToken).Forget(Window);
        ShowPendingRewards();
    }

    protected override void OnDisposed()
    {
        // The services outlive the menu; the view's events go away with the view.
        _metaStateChangedSubscription?.Dispose();
        _metaShopService.StateChanged -= HandleShopStateChanged;
        _offerController.OfferShown -= HandleOfferChanged;
        _offerController.OfferCompleted -= HandleOfferChanged;
        _offerController.OfferStateCleared -= RequestRefresh;
        _rewardedAdsService.RewardedAvailabilityChanged -= HandleRewardedAvailabilityChanged;
        _rewardedAdsService.AdSkipTicketStateChanged -= RequestRefresh;
    }

    /// <summary>Renders once at the end of the frame. A closed shop is rendered when it opens instead.</summary>
    private void RequestRefresh()
    {
        // Three changes in one frame cause one render, because the second and third find the flag
        // set.
        if (_refreshScheduled || !IsOpen) return;
        _refreshScheduled = true;
        RefreshAsync().Forget(Window);
    }

    private async Task RefreshAsync()
    {
        await Frames.EndOfFrame();
        // Lowered before rendering, so that a change raised during Render can ask for another one.
        _refreshScheduled = false;
        if (Window.IsAlive()) Render();
    }

    private void Render()
    {
        // Comes first, so that the presentations below are built from the new day's state.
        BeginNewDayIfDue();
        // Without a tutorial service the answer is null, which counts as not completed and leaves
        // the weapon section out.
        var areFightersSold = _metaTutorialService?.IsTutorialCompleted(PawnMasteryTokenTutorialId) == true;
        var isPassOffered = ShouldShowGeneralPass();
        // The pass and the weapon section are null when not on offer. The same answer about the
        // pass decides the carousel's first card, so the two agree.
        var data = new MetaShopScreenRenderData(
            isPassOffered ? _metaShopService.BuildGeneralPassPresentation() : null,
            areFightersSold ? _metaShopService.BuildWeaponTokenSectionPresentation() : null,
            [.. _metaShopService.Sections.Where(static section => section is not null).Select(BuildSection)],
            BuildOfferCarouselData(isPassOffered));
        TrackRewardedOffers(data);
        // Availability and remaining time are handed over as functions, so the window can ask for
        // the current value between renders.
        Window.Render(
            data, _rewardVisualService, _weaponVisualCatalog, IsRewardedPlacementAvailable, _rewardedAdsService.HasAdSkipTicket,
            RewardedAdPlacements.ShopWeaponTokenReroll, GetWeaponTokenTimeUntilNextReset);
    }

    /// <summary>
    /// Missing and hidden items are dropped, but a section left without items still goes to the
    /// window with an empty list.
    /// </summary>
    private MetaShopSectionRenderData BuildSection(MetaShopSectionConfigData section) =>
        new(section.Id, [.. section.Items
            .Where(static item => item is { IsVisible: true })
            .Select(item => _metaShopService.BuildItemPresentation(item.Id))]);

    private MetaShopOfferCarouselData BuildOfferCarouselData(bool isPassOffered)
    {
        // Each battle pass card needs an open battle pass at the current level and a track not yet
        // bought. With Plus bought, only the Elite card remains of the two.
        var isOpen = _battlePassConfig.GetAvailability(_projectSaveState.CurrentLevelIndex) == BattlePassAvailability.Open;
        return new MetaShopOfferCarouselData(
            isPassOffered, isOpen && !_battlePassService.IsPlusPurchased, isOpen && !_battlePassService.IsElitePurchased);
    }

    private bool ShouldShowGeneralPass() => _offerController.IsInitialized && _offerController.CanShowRunningOffer(FiatOfferIds.GENERAL_PASS);

    /// <summary>
    /// A placement that resolves to null or to an empty name counts as unavailable without asking
    /// the ad service.
    /// </summary>
    private bool IsRewardedPlacementAvailable(string placement) =>
        MetaShopRewardedAdPlacementResolver.ResolveRewardedPlacement(placement) is { Length: > 0 } resolved
        && _rewardedAdsService.IsRewardedPlacementAvailable(resolved);

    private void TrackRewardedOffers(MetaShopScreenRenderData data)
    {
        // With a ticket no ad is offered.
        if (_rewardedAdsService.HasAdSkipTicket) return;
        foreach (var item in data.Sections.SelectMany(static section => section.Items))
        {
            if (item.ClaimMode != MetaShopClaimMode.Ads || !IsRewardedPlacementAvailable(item.RewardedAdPlacementId)) continue;
            // Availability goes by the item's own placement, reporting by the one that the
            // resolver gives for analytics; an item for which it gives none is not reported.
            if (MetaShopRewardedAdPlacementResolver.TryResolveAnalyticsPlacement(item.RewardedAdPlacementId, out var placement)) Track(placement);
        }

        const string reroll = RewardedAdPlacements.ShopWeaponTokenReroll;
        if (data.WeaponSection is { RerollsRemaining: > 0 } && IsRewardedPlacementAvailable(reroll)) Track(reroll);

        void Track(string placement)
        {
            // Add is false for a placement already in the set, so five items that share one are
            // reported once per opening, however often the shop renders.
            if (_trackedRewardedOfferPlacements.Add(placement)) _analyticsService.TrackRewardedOffer(placement);
        }
    }

    private bool BeginNewDayIfDue()
    {
        // Saves only when the service reports a change of day, so the calls made each second do
        // not each force a save.
        if (!_metaShopService.EnsureWeaponTokenDailyState()) return false;
        _saveService.RequestForceSave();
        return true;
    }

    /// <summary>Returns the time until the daily reset. Called every second, so it also starts the new day when due.</summary>
    private TimeSpan GetWeaponTokenTimeUntilNextReset()
    {
        // This call comes from the window, so the render is put off to the end of the frame
        // instead of running inside it.
        if (BeginNewDayIfDue()) RequestRefresh();
        return _metaShopService.GetTimeUntilNextReset();
    }

    private async Task TryStartShopTutorialAsync(CancellationToken cancellationToken)
    {
        // Asked twice because scrolling takes time, in which the window may close or another
        // tutorial may begin.
        if (CanStart() && await Window.ScrollToShopTutorialItemAndConfirmVisibleAsync(cancellationToken) && CanStart())
            await _metaTutorialService!.TryStartTutorialAsync(MetaShopView.ShopTutorialId, cancellationToken);

        bool CanStart() => Window.IsActiveAndEnabled && _metaTutorialService?.CanStartTutorial(MetaShopView.ShopTutorialId) == true;
    }

    private void ShowPendingRewards() => _shopRewardSummary.TryShowAsync(WindowOpenSource.UserAction).Forget(Window);

    private void HandleSettingsRequested()
    {
        TrackClick("open_settings");
        _menuShell.OpenAsync<SettingsView>(EmptyWindowArgs.Instance, openSource: WindowOpenSource.UserAction).Forget(Window);
    }

    private void HandleShopStateChanged()
    {
        RequestRefresh();
        ShowPendingRewards();
    }

    private void HandleOfferChanged(OfferInstanceStateData offer)
    {
        // Of these offers, only the general pass appears in the render data.
        if (offer.OfferId == FiatOfferIds.GENERAL_PASS) RequestRefresh();
    }

    private void HandleRewardedAvailabilityChanged(string placement, bool isAvailable) => RequestRefresh();
}
