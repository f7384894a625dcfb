using Tindervale.Client.Core.Localization;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.Offers;

/// <summary>
/// What all offers have in common: the player takes one or declines, and the popup closes when the offer is over.
/// </summary>
public abstract class OfferPresenter<TWindow> : WindowPresenter<TWindow, OfferWindowArgs> where TWindow : BaseOfferPopupView
{
    [Inject] private readonly OfferController _offerController = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;

    private LocalizationRefreshSubscription? _localization;
    private bool _isTaking;

    protected OfferController Offers => _offerController;

    protected OfferPopupRequest Request { get; set; }

    /// <summary>The analytics name of the click on the buy button.</summary>
    protected abstract string TakeElement { get; }

    /// <summary>How the popup closes when the player has the offer.</summary>
    protected virtual WindowCloseReason ReasonAfterTaking => WindowCloseReason.User;

    /// <summary>Whether the buy button is enabled.</summary>
    protected virtual bool CanTake => IsOpen && !_isTaking && IsProduct(0);

    /// <summary>Shows the offer as it stands. Called before each opening, once the offer runs, and in a new language.</summary>
    protected virtual void Render()
    {
    }

    protected override void OnCreated()
    {
        Window.NoThanksRequested += HandleNoThanks;
        _offerController.OfferShown += HandleShown;
        _offerController.OfferPurchaseProcessed += HandlePurchaseProcessed;
        _offerController.OfferCompleted += HandleCompleted;
        _localization = new LocalizationRefreshSubscription(RenderIfOpen);
        _localization.Subscribe();
    }

    protected override void OnOpening(OfferWindowArgs? args)
    {
        Request = args?.Request ?? default;
        Render();
    }

    protected override void OnDisposed()
    {
        _offerController.OfferShown -= HandleShown;
        _offerController.OfferPurchaseProcessed -= HandlePurchaseProcessed;
        _offerController.OfferCompleted -= HandleCompleted;
        _localization?.Dispose();
    }

    protected void TakeFirst() => Take(0);

    protected void Take(int productIndex)
    {
        // The offer becomes hot only once the popup has opened.
        if (!CanTake || !IsProduct(productIndex) || !_offerController.Hot.Contains(Request.Instance)) return;
        TrackClick(TakeElement);
        _isTaking = true;
        try
        {
            _offerController.TakeOffer(Request.Instance.InstanceId, Request.Config.Products[productIndex].ProductId);
        }
        finally
        {
            _isTaking = false;
        }

        RenderIfOpen();
    }

    /// <summary>Called after the offer was granted. By default it ends the offer and closes the popup.</summary>
    protected virtual void OnTaken(OfferPurchaseProcessedData taken)
    {
        _offerController.CompleteOffer(taken.Purchase.InstanceId);
        Window.Close(ReasonAfterTaking);
    }

    protected void TrackClick(string element) => _analyticsService.TrackClick(Window.Id, element);

    protected bool IsProduct(int productIndex) =>
        Request is { Instance: not null, Config.Products: { } products }
        && productIndex >= 0 && productIndex < products.Count && !string.IsNullOrWhiteSpace(products[productIndex]?.ProductId);

    private void RenderIfOpen()
    {
        if (IsOpen) Render();
    }

    private void HandleNoThanks() => TrackClick("no_thanks");

    /// <summary>Renders again once the offer is hot: while opening, its own reserved slot can make it look unavailable.</summary>
    private void HandleShown(OfferInstanceStateData offer)
    {
        if (offer == Request.Instance) RenderIfOpen();
    }

    private void HandlePurchaseProcessed(OfferPurchaseProcessedData taken)
    {
        if (IsOpen && taken.Purchase.InstanceId == Request.Instance?.InstanceId) OnTaken(taken);
    }

    private void HandleCompleted(OfferInstanceStateData offer)
    {
        // The purchase itself may end the offer before OnTaken is called.
        if (IsOpen && !_isTaking && offer.InstanceId == Request.Instance?.InstanceId) Window.Close(WindowCloseReason.Redirect);
    }
}
