using Tindervale.Client.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.Offers;

namespace Tindervale.Client.Menu.Camp;

/// <summary>Shows the buttons of offers as long as these can be had.</summary>
public sealed class MainMenuOfferController : SceneComponentBase
{
    [Inject(Optional = true)]
    private readonly OfferController? _offerController = null;

    public void RefreshWidgets()
    {
        // Asking may end an offer whose time is over, which leads here again.
        var buttons = new List<OfferButton>();
        Object.FindAll(buttons, inactive: true);
        foreach (var button in buttons) button.Object.SetActive(CanShow(button.OfferId));
    }

    public bool CanShow(string offerId) => _offerController is { IsInitialized: true } && _offerController.CanShowRunningOffer(offerId);

    protected override void OnEnable()
    {
        if (_offerController is not null)
        {
            _offerController.OfferReady += HandleOfferChanged;
            _offerController.OfferShown += HandleOfferChanged;
            _offerController.OfferCompleted += HandleOfferChanged;
            _offerController.OfferPurchased += HandleOfferTaken;
            _offerController.OfferStateCleared += RefreshWidgets;
        }

        RefreshWidgets();
    }

    protected override void OnDisable()
    {
        if (_offerController is null) return;
        _offerController.OfferReady -= HandleOfferChanged;
        _offerController.OfferShown -= HandleOfferChanged;
        _offerController.OfferCompleted -= HandleOfferChanged;
        _offerController.OfferPurchased -= HandleOfferTaken;
        _offerController.OfferStateCleared -= RefreshWidgets;
    }

    private void HandleOfferChanged(OfferInstanceStateData offer) => RefreshWidgets();

    private void HandleOfferTaken(OfferPurchasedHistoryData purchase) => RefreshWidgets();
}
