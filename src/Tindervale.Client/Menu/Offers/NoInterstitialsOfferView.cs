/*
 * Builds the popup that sells the end of interstitials in two versions, and reports which one the
 * player picks. ApplyOffer reads both product ids from the config when the window gets its args,
 * and the two buy buttons later raise PurchaseRequested with them. The background, the close
 * button and the "no thanks" button all decline through the base class.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Offers.Registration;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Offers;

/// <summary>Offers the end of interstitials, alone or with double speed for some days. It also opens in the middle of a run.</summary>
public sealed class NoInterstitialsOfferView : BaseOfferPopupView, IGameplayModalWindow
{
    public static readonly Template<NoInterstitialsOfferView> Template = new("NoInterstitialsOfferView", () => Build().Object);

    /// <summary>
    /// Fills the whole popup, so a click beside the offer closes it. The presenter shows it only
    /// during a run.
    /// </summary>
    private Button _backgroundButton = null!;
    private Button _closeButton = null!;
    private Button _noThanksButton = null!;
    private Button _basicBuyButton = null!;
    private Button _bonusBuyButton = null!;

    /// <summary>
    /// Both ids are set by ApplyOffer and stay empty if the config lists no products.
    /// </summary>
    private string _basicProductId = "";
    private string _bonusProductId = "";

    /// <summary>Raised with the id of the product the player chose.</summary>
    public event Action<string>? PurchaseRequested;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.NoInterstitialsOffer;

    /// <summary>Shows the click-to-close background, needed in a run, where popups have no shade behind them.</summary>
    public void SetGameplayBackgroundVisible(bool isVisible) => _backgroundButton.Object.SetActive(isVisible);

    /// <summary>
    /// The order of products in the config matters: the first belongs to the basic button, the
    /// second to the bonus button. The request must carry a config.
    /// </summary>
    protected override void ApplyOffer(OfferPopupRequest request)
    {
        var products = request.Config.Products;
        _basicProductId = products.Count > 0 ? products[0].ProductId : "";
        // Limits the index to the last product. Two products give Min(1, 1) = 1, the second; a
        // single one gives Min(1, 0) = 0, so both buttons sell the same product. A third product
        // is not offered.
        _bonusProductId = products.Count > 0 ? products[Math.Min(1, products.Count - 1)].ProductId : "";
    }

    protected override void OnWake()
    {
        base.OnWake();
        // Each of these raises NoThanksRequested and then closes the window with the reason User.
        DeclineWith(_backgroundButton);
        DeclineWith(_closeButton);
        DeclineWith(_noThanksButton);
        _basicBuyButton.Clicked += HandleBasicClicked;
        _bonusBuyButton.Clicked += HandleBonusClicked;
    }

    private static RectTransform Build() =>
        Popup("NoInterstitialsOffer", out NoInterstitialsOfferView view).With<NoInterstitialsOfferPresenterBinding>().Holds(
            Element("Background").Fill().CatchesPointer().With(out Button _).Gives(out view._backgroundButton),
            Offer(
                Poster("icons/offer-NoInterstitials", Palette.Night, right: "fighters/Lumberjack-2"),
                OfferPanel("Common/NO_ADS", null,
                    CloseButton().Gives(out view._closeButton),
                    PaperText("Offers/NO_ADS_TEXT", Letters.Counter).Wrapped(),
                    Row(
                        Choice("Offers/NO_ADS_BASIC", Icon("icons/offer-NoInterstitials", 220f), OtherButton("Offers/TAKE").Gives(out view._basicBuyButton)),
                        Choice("Offers/NO_ADS_BONUS", Row(
                            Icon("icons/offer-NoInterstitials", 180f), Icon("icons/plus", 60f), Icon("icons/offer-X2GameSpeed", 180f)).Spaced(0f),
                            MainButton("Offers/TAKE").Gives(out view._bonusBuyButton)))),
                NoThanks().Gives(out view._noThanksButton)));

    /// <summary>
    /// The fixed heights for picture and text keep the two buy buttons level, although one card
    /// shows a single large icon and the other a row of smaller ones.
    /// </summary>
    private static RectTransform Choice(string term, RectTransform picture, RectTransform button) =>
        Box(picture.Tall(220f), PaperText(term).Wrapped().Tall(100f), button).Wide(502f);

    private void HandleBasicClicked() => PurchaseRequested?.Invoke(_basicProductId);

    /// <summary>
    /// Reads the id at the time of the click, so it is that of the offer applied last.
    /// </summary>
    private void HandleBonusClicked() => PurchaseRequested?.Invoke(_bonusProductId);
}
