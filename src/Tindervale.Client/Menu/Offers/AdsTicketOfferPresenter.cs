/*
 * Fills the ticket popup with products and handles what the player does there. Render turns the
 * products of the offer's config into shop items, and it runs again when the availability of ads
 * or the skip ticket changes and after a purchase. A fiat request is matched to the index of its
 * product and passed to Take, while the other kinds of request only log a warning. Once a purchase
 * has been processed, a reward summary may open on top of the popup.
 */
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Services.Ads;

namespace Tindervale.Client.Menu.Offers;

/// <summary>Sells ticket packs. The popup stays open after a purchase, since the player may want another.</summary>
public sealed class AdsTicketOfferPresenter : OfferPresenter<AdsTicketOfferWindow>
{
    private const string UNSUPPORTED_PRODUCT_TYPE_WARNING = "Ads ticket offer supports only fiat products.";

    [Inject] private readonly RewardedAdsService _rewardedAdsService = null!;
    [Inject] private readonly IRewardVisuals _rewardVisualService = null!;
    /// <summary>
    /// Optional: without it purchases still work, but no reward summary is shown.
    /// </summary>
    [Inject(Optional = true)] private readonly ScreenService? _screenService = null;

    /// <summary>
    /// Refilled by each Render that has something to show, and handed to the window as it is.
    /// </summary>
    private readonly List<MetaShopItemPresentationData> _items = [];
    private bool _rewardSummaryOpening;

    protected override string TakeElement => "purchase_ads_ticket";

    protected override void OnCreated()
    {
        base.OnCreated();
        Window.ItemFreeRequested += HandleUnsupportedRequested;
        Window.ItemAdsRewarded += HandleUnsupportedRequested;
        Window.ItemExchangeRequested += HandleUnsupportedRequested;
        Window.ItemFiatRequested += HandleFiatRequested;
        _rewardedAdsService.RewardedAvailabilityChanged += HandleAvailabilityChanged;
        _rewardedAdsService.AdSkipTicketStateChanged += Render;
    }

    /// <summary>
    /// Mirrors the two service subscriptions in OnCreated. Without this the ads service would go on
    /// calling a presenter that has been disposed of.
    /// </summary>
    protected override void OnDisposed()
    {
        _rewardedAdsService.RewardedAvailabilityChanged -= HandleAvailabilityChanged;
        _rewardedAdsService.AdSkipTicketStateChanged -= Render;
        base.OnDisposed();
    }

    protected override void Render()
    {
        // The ads service can raise its events at moments when the popup is closed or has no
        // offer, so both are checked before the window is touched.
        if (!IsOpen || Request.Config is not { } config) return;
        _items.Clear();
        // The smaller count wins: with three cards, five products give three items and two
        // products give two.
        for (var i = 0; i < Math.Min(Window.ProductViewCount, config.Products.Count); i++) _items.Add(Present(config, i));
        Window.Render(_items, _rewardVisualService, IsPlacementAvailable, _rewardedAdsService.HasAdSkipTicket);
    }

    protected override void OnTaken(OfferPurchaseProcessedData taken)
    {
        Render();
        // During a run no summary is opened; the cards are just drawn again.
        if (Request.ShowMode != OfferShowMode.Gameplay) ShowRewardSummaryAsync(taken.Rewards).Forget(Window);
    }

    /// <summary>
    /// Products have their own rewards only if there are several products and at least as many
    /// rewards. With 3 products and 3 rewards, index 2 shows reward 2; with 3 products and 2
    /// rewards, each card shows reward 0. Without rewards the item has none, and a blank product id
    /// makes the card impossible to press.
    /// </summary>
    private static MetaShopItemPresentationData Present(OfferConfigData config, int index)
    {
        var productId = config.Products[index].ProductId;
        var hasOwnReward = config.Products.Count > 1 && config.Rewards.Count >= config.Products.Count;
        return new MetaShopItemPresentationData
        {
            ItemId = productId,
            DisplayReward = config.Rewards.Count == 0 ? null : config.Rewards[hasOwnReward ? index : 0].Clone(),
            ClaimMode = MetaShopClaimMode.Fiat,
            IsInteractable = !string.IsNullOrWhiteSpace(productId),
            FiatProductId = productId,
        };
    }

    /// <summary>
    /// The name has to be resolved before the service is asked. A name that resolves to nothing
    /// counts as unavailable.
    /// </summary>
    private bool IsPlacementAvailable(string placement)
    {
        placement = MetaShopRewardedAdPlacementResolver.ResolveRewardedPlacement(placement);
        return !string.IsNullOrWhiteSpace(placement) && _rewardedAdsService.IsRewardedPlacementAvailable(placement);
    }

    private async Task ShowRewardSummaryAsync(IReadOnlyList<Reward> rewards)
    {
        // The flag is set before the first await, so two purchases in quick succession can't open
        // two summaries at once.
        if (_rewardSummaryOpening || rewards.Count == 0 || _screenService is null) return;
        _rewardSummaryOpening = true;
        try
        {
            await _screenService.OpenAsync<RewardSummaryView>(new RewardSummaryWindowArgs(rewards), openSource: WindowOpenSource.UserAction);
        }
        finally
        {
            _rewardSummaryOpening = false;
        }
    }

    private void HandleUnsupportedRequested(string itemId) => Log.Warning(UNSUPPORTED_PRODUCT_TYPE_WARNING, Window);

    private void HandleFiatRequested(string itemId)
    {
        // The pattern fails for a missing config as well as for a negative index, so both end in
        // the warning. Index 0, the first product, is valid.
        if (Request.Config?.IndexOfProduct(itemId) is >= 0 and var index) Take(index);
        else Log.Warning($"Ads ticket offer product is invalid. itemId={itemId}", Window);
    }

    private void HandleAvailabilityChanged(string placement, bool isAvailable) => Render();
}

public sealed class AdsTicketOfferPresenterBinding : WindowPresenterBinding<AdsTicketOfferWindow, OfferWindowArgs>
{
    protected override Type PresenterType => typeof(AdsTicketOfferPresenter);
}
