/*
 * Builds a popup with three product cards and passes on what happens on them. ValidateDependencies
 * collects the cards from the object tree, which has to happen before OnWake subscribes to them
 * and before Render or ProductViewCount is used. The window makes no purchase itself: its events
 * carry the id of the item, and the presenter named by the binding acts on them.
 */
using Tindervale.Client.Menu.MetaShop;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.MetaShop;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;

namespace Tindervale.Client.Menu.Offers;

/// <summary>A small shop of ticket packs, each on a card like those of the menu's shop.</summary>
public sealed class AdsTicketOfferWindow : BaseOfferPopupView, IGameplayModalWindow
{
    public static readonly Template<AdsTicketOfferWindow> Template = new("AdsTicketOfferWindow", () => Build().Object);

    private const string INDEXED_FIELD_NAME_FORMAT = "{0}[{1}]";

    /// <summary>
    /// Left empty by Build and filled in ValidateDependencies.
    /// </summary>
    private readonly List<MetaShopProductView> _productViews = [];
    private Button _noThanksButton = null!;

    public event Action<string>? ItemFreeRequested;

    public event Action<string>? ItemAdsRewarded;

    public event Action<string>? ItemExchangeRequested;

    public event Action<string>? ItemFiatRequested;

    /// <summary>
    /// The presenter makes at most this many items, so the number of cards limits how many products
    /// can be shown.
    /// </summary>
    public int ProductViewCount => _productViews.Count;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.AdsTicketOffer;

    /// <summary>Fills the cards with the items and hides the spare ones.</summary>
    public void Render(
        IReadOnlyList<MetaShopItemPresentationData> items, IRewardVisuals visuals, Func<string, bool> isRewardedPlacementAvailable, bool hasAdSkipTicket) =>
        MetaShopProductView.ApplyAll(_productViews, items, visuals, isRewardedPlacementAvailable, hasAdSkipTicket);

    protected override void OnWake()
    {
        base.OnWake();
        DeclineWith(_noThanksButton);
        // Each handler reads the window's event at the moment a card raises its own. A presenter
        // may therefore subscribe after the window has woken, and a request that nobody listens to
        // is dropped.
        foreach (var product in _productViews)
        {
            product.FreeRequested += id => ItemFreeRequested?.Invoke(id);
            product.AdsRewarded += id => ItemAdsRewarded?.Invoke(id);
            product.ExchangeRequested += id => ItemExchangeRequested?.Invoke(id);
            product.FiatRequested += id => ItemFiatRequested?.Invoke(id);
        }
    }

    protected override void ValidateDependencies()
    {
        base.ValidateDependencies();
        // Inactive cards are searched too, because spare ones are hidden and would otherwise be
        // missed. A list that is already filled is kept.
        if (_productViews.Count == 0) Object.FindAll(_productViews, inactive: true);
        RequireNotEmpty(_productViews, nameof(_productViews));
        // Names the card at fault by its position, for example "_productViews[1]" for the second
        // one.
        for (var i = 0; i < _productViews.Count; i++)
            RequireAssigned(_productViews[i], string.Format(INDEXED_FIELD_NAME_FORMAT, nameof(_productViews), i));
    }

    /// <summary>
    /// The cards are not stored here, unlike the decline button. To show a fourth product, add
    /// another card to the row; the search will find it.
    /// </summary>
    private static RectTransform Build() =>
        Popup("AdsTicketOffer", out AdsTicketOfferWindow view).With<AdsTicketOfferPresenterBinding>().Holds(
            Offer(
                Poster("icons/offer-AdsTickets", Palette.Violet, "fighters/Tomahawk-2", "fighters/Shotgun-2"),
                OfferPanel("Common/OFFER_ADS_TICKETS", "violet",
                    PaperText("Offers/ADS_TICKETS_TEXT", Letters.Counter).Wrapped(),
                    Row(MetaShopProductView.Build(), MetaShopProductView.Build(), MetaShopProductView.Build())),
                NoThanks().Gives(out view._noThanksButton)));
}
