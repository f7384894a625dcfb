/*
 * Switches each offer button in the scene on or off, depending on whether its offer can be shown
 * right now. While enabled, the component listens to the offer controller, and every event leads
 * to the same full RefreshWidgets pass, so no state is kept per offer. Without a controller, or
 * before it is initialized, CanShow is false and the buttons stay hidden.
 */
using Tindervale.Client.Common;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Offers;

namespace Tindervale.Client.MainMenu;

/// <summary>Shows the buttons of offers as long as these can be had.</summary>
public sealed class MainMenuOfferController : SceneComponentBase
{
    private readonly List<OfferButton> _offerButtons = [];

    [Inject(Optional = true)]
    private readonly OfferController? _offerController = null;

    public void RefreshWidgets()
    {
        _offerButtons.Clear();
        // Inactive buttons must be found too: this method hides them itself, and could otherwise
        // not bring them back.
        Object.FindAll(_offerButtons, inactive: true);
        foreach (var button in _offerButtons) button.Object.SetActive(CanShow(button.OfferId));
    }

    public bool CanShow(string offerId)
    {
        if (_offerController is not { IsInitialized: true }) return false;
        foreach (var offer in _offerController.Hot)
        {
            // Several hot offers may carry the same id; one instance that can be shown is enough.
            if (offer.OfferId == offerId && _offerController.CanShowOffer(offer.InstanceId, OfferShowMode.Manual)) return true;
        }

        return false;
    }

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

        // Catches up with what changed while the component was disabled and heard no events.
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
