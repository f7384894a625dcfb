/*
 * Runs the energy refill window: it prices the options, takes payment or shows the ad, grants the
 * energy and closes the window. The view raises an event for each button, and the handlers here
 * answer them. The ad and the currency path meet in Refill, while the pack goes through the offer
 * controller and comes back as a purchase event. OnOpening resets what belongs to a single
 * opening, because the subscriptions made in OnCreated last across openings. RefreshViewState
 * redraws prices, ticket look and pack banner from current data.
 */
using R3;
using Tindervale.Client.Menu.NotEnough;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Features;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.TimedGrants;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.Energy;

/// <summary>
/// Sits on the window's object, where the template adds it, and names the presenter type that
/// belongs to this view.
/// </summary>
public sealed class EnergyRefillPresenterBinding : WindowPresenterBinding<EnergyRefillView, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(EnergyRefillPresenter);
}

/// <summary>Refills the energy once for each opening of the window.</summary>
public sealed class EnergyRefillPresenter : WindowPresenter<EnergyRefillView, EmptyWindowArgs>
{
    private const string FullEnergyPackOfferId = FiatOfferIds.FULL_ENERGY_PACK;

    [Inject] private readonly PlayerMetaSaveData _playerMetaSaveData = null!;
    [Inject] private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;
    [Inject] private readonly RewardService _rewardService = null!;
    [Inject] private readonly RewardedAdsService _rewardedAdsService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;
    [Inject] private readonly SaveService _saveService = null!;
    [Inject] private readonly TimedCurrencyGrantService _timedCurrencyGrantService = null!;
    [Inject] private readonly MetaRouter _metaRouter = null!;
    [Inject] private readonly MenuShell _menuShell = null!;
    [Inject] private readonly OfferController _offerController = null!;
    [Inject] private readonly OffersConfigSO _offersConfig = null!;
    [Inject] private readonly RewardCatalogRegistrySO _rewardCatalogRegistry = null!;
    [Inject] private readonly FullEnergyPackOfferService _fullEnergyPackOfferService = null!;

    private IDisposable? _walletSubscription;

    // A button can still be pressed while the window closes.
    private bool _isRefilled;

    /// <summary>Instance id of the pack offer on the banner; empty if there is none.</summary>
    private string _fullEnergyPackInstanceId = "";

    /// <summary>Instance id of the pack opened from here. The banner drops a taken pack before the purchase event is raised.</summary>
    private string _fullEnergyPackOpenedFromThisWindow = "";

    protected override void OnCreated()
    {
        Window.CloseRequested += HandleCloseRequested;
        Window.AdsRequested += HandleAdsRequested;
        Window.PriceRequested += HandlePriceRequested;
        Window.FullEnergyPackRequested += HandleFullEnergyPackRequested;
        _offerController.OfferPurchaseProcessed += HandleOfferPurchaseProcessed;
        // Changes can arrive while the window is closed. They are skipped then, as OnOpening
        // refreshes the view anyway.
        _walletSubscription = _metaStateChangeNotifier.Changed.Subscribe(_ =>
        {
            if (IsOpen) RefreshViewState();
        });
    }

    protected override void OnOpening(EmptyWindowArgs? args)
    {
        // Both fields are cleared before the first refresh, so nothing from an earlier opening
        // blocks a refill or closes the window.
        _isRefilled = false;
        _fullEnergyPackOpenedFromThisWindow = "";
        RefreshViewState();
        // Counts as an offered ad only if an ad could really be shown: a player holding a skip
        // ticket would not watch one, and an unavailable placement has none.
        if (!_rewardedAdsService.HasAdSkipTicket && _rewardedAdsService.IsRewardedPlacementAvailable(RewardedAdPlacements.EnergyRefill))
            _analyticsService.TrackRewardedOffer(RewardedAdPlacements.EnergyRefill);
    }

    protected override void OnDisposed()
    {
        _walletSubscription?.Dispose();
        // The controller is injected, not owned, and would go on holding this presenter through
        // the event.
        _offerController.OfferPurchaseProcessed -= HandleOfferPurchaseProcessed;
    }

    private void RefreshViewState()
    {
        // Each price carries its own verdict: a cost of 50 against a wallet of 40 becomes a price
        // of 50 marked as not payable.
        Window.PriceButton.SetPrices([.. BuildCosts().Select(cost => new PriceButton.PriceState(cost.Amount, CanPay(cost)))]);
        Window.SetAdSkipTicketAvailable(_rewardedAdsService.HasAdSkipTicket);
        RefreshFullEnergyPackBanner();
    }

    private void RefreshFullEnergyPackBanner()
    {
        // Cleared first, so that whenever one of the checks below fails, a press on the banner
        // finds no offer to open.
        _fullEnergyPackInstanceId = "";
        // The order matters: the offer has to be configured and active before an instance is
        // ensured, and the last check needs that instance's id.
        if (_offersConfig.TryGet(FullEnergyPackOfferId, out var offer) && offer.active
            && _offerController.EnsureOffer(FullEnergyPackOfferId, new EmptyOfferContext(), out var instance)
            && _offerController.CanShowOffer(instance.InstanceId, OfferShowMode.Manual))
        {
            _fullEnergyPackInstanceId = instance.InstanceId;
            // An offer without products is still shown, but its button cannot be pressed.
            Window.RenderFullEnergyPackBanner(
                true, offer.Products.Count > 0, _fullEnergyPackOfferService.BuildPresentationRewards(offer),
                _rewardCatalogRegistry.RewardVisualCatalog);
        }
        else Window.RenderFullEnergyPackBanner(false, false, null, null);
    }

    /// <summary>
    /// Drops costs with no positive amount or a blank currency, then lets the reward service
    /// resolve the rest. Display and payment both use this list, so the player is charged by the
    /// same rules as the price shown.
    /// </summary>
    private IReadOnlyList<Reward> BuildCosts() => _rewardService.ResolveNonBattleCosts(
    [
        .. Window.ExchangeCosts.Where(cost => cost.Amount > 0 && !string.IsNullOrWhiteSpace(cost.CurrencyId)).Select(cost => cost.ToReward()),
    ]);

    /// <summary>
    /// Looks at one cost by itself; a wallet holding exactly the amount is enough.
    /// </summary>
    private bool CanPay(Reward cost) => _playerMetaSaveData.Wallet.GetCurrency(cost.Id) >= cost.Amount;

    private void HandleCloseRequested()
    {
        TrackClick("no_thanks");
        Window.Close(WindowCloseReason.User);
    }

    private void HandleAdsRequested()
    {
        TrackClick("refill_rewarded");
        if (_isRefilled) return;
        // Source and amount are settled before the ad starts, so the callback does not depend on
        // the ticket or the window as they are afterwards.
        var source = _rewardedAdsService.HasAdSkipTicket ? RewardSource.AdSkipTicketEnergyRefill : RewardSource.AdEnergyRefill;
        var amount = Window.UsualCurrencyAmount;

        // The ad has been watched even if the window is gone by then.
        _rewardedAdsService.ShowRewarded(RewardedAdPlacements.EnergyRefill, isRewarded =>
        {
            if (isRewarded) Refill(amount, source);
        });
    }

    /// <summary>
    /// Pays first and grants afterwards. An empty cost list ends here, so missing prices do not
    /// turn into free energy.
    /// </summary>
    private void HandlePriceRequested()
    {
        TrackClick("refill_currency");
        var costs = BuildCosts();
        if (_isRefilled || costs.Count == 0) return;
        // Goes through the whole list before anything is spent. With costs of 10 and 5 and a
        // wallet of 10 and 2, the popup names the second currency and the first is left untouched.
        foreach (var cost in costs)
        {
            if (CanPay(cost)) continue;
            _metaRouter.OpenPopup<NotEnoughView>(new NotEnoughWindowArgs(cost.Id)).Forget(Window);
            return;
        }

        // Spending can still be refused after the check above. The window then stays open with
        // fresh prices and no energy is given.
        if (!_rewardService.SpendNonBattleCosts(costs, RewardSource.EnergyRefill).Succeeded)
        {
            RefreshViewState();
            return;
        }

        // Reached only when the payment went through, and done before the energy is added.
        _timedCurrencyGrantService.RestartCountdownFromNowIfCurrencyHasCap(GameConstants.CurrencyIds.Energy);
        Refill(Window.PlusCurrencyAmount, RewardSource.EnergyRefill);
    }

    /// <summary>
    /// An amount of zero or less grants nothing, yet the window still closes. The save is requested
    /// after the grant, so that it covers the new energy.
    /// </summary>
    private void Refill(int amount, RewardSource source)
    {
        _isRefilled = true;
        if (amount > 0) _rewardService.Apply([new Reward(RewardKind.Currency, GameConstants.CurrencyIds.Energy, amount)], source);
        _saveService.RequestForceSave();
        Window.Close(WindowCloseReason.User);
    }

    private void HandleFullEnergyPackRequested()
    {
        TrackClick("open_full_energy_pack");
        // The id is passed by value, so a refresh that clears the field does not affect an offer
        // already being opened.
        if (_fullEnergyPackInstanceId.Length > 0) ShowFullEnergyPackAsync(_fullEnergyPackInstanceId).Forget(Window);
    }

    private async Task ShowFullEnergyPackAsync(string instanceId)
    {
        // Remembered only if the offer reports success and this window is still open; a purchase
        // event arriving later is compared with it.
        if (await _offerController.ShowOfferAsync(instanceId, _menuShell) && IsOpen) _fullEnergyPackOpenedFromThisWindow = instanceId;
    }

    /// <summary>Closes the window once the pack opened from it has been taken.</summary>
    private void HandleOfferPurchaseProcessed(OfferPurchaseProcessedData processed)
    {
        // Purchases of other offers, or of a pack instance not opened from here, leave the window
        // alone.
        if (!IsOpen || processed.Purchase.OfferId != FullEnergyPackOfferId
            || processed.Purchase.InstanceId != _fullEnergyPackOpenedFromThisWindow) return;
        // Forgotten at once, so a repeated event for the same instance does not schedule a second
        // close.
        _fullEnergyPackOpenedFromThisWindow = "";
        CloseNextFrameAsync().Forget(Window);
    }

    private async Task CloseNextFrameAsync()
    {
        // Lets the purchase event finish before the window closes. The wait is tied to OpenToken.
        await Frames.NextUpdate(OpenToken);
        Window.Close(WindowCloseReason.User);
    }

    private void TrackClick(string element) => _analyticsService.TrackClick(Window.Id, element);
}
