/*
 * Lays out the general pass popup around a GeneralPassView and passes the purchase request of that
 * view on as GeneralPassPurchaseRequested. Build creates the widgets and fills the fields, OnWake
 * connects the buttons and the nested view, and the bound presenter calls ApplyGeneralPass
 * whenever it renders.
 */
using Tindervale.Client.Menu.MetaShop;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.MetaShop;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Offers;

/// <summary>Offers the pass that brings tickets every day, on the card that the shop has of it.</summary>
public sealed class StarterPackOfferWindow : BaseOfferPopupView
{
    public static readonly Template<StarterPackOfferWindow> Template = new("StarterPackOfferWindow", () => Build().Object);

    /// <summary>
    /// These fields are assigned in Build and must be set before OnWake uses them.
    /// </summary>
    private Button _backgroundButton = null!;
    private Button _noThanksButton = null!;
    private TextLabel _subHeaderText = null!;
    private GeneralPassView _generalPass = null!;

    public event Action? GeneralPassPurchaseRequested;

    /// <summary>
    /// A null pass shows 0 tickets in the subheader and is handed on as null to the nested view.
    /// </summary>
    public void ApplyGeneralPass(MetaShopGeneralPassPresentationData? pass, IRewardVisuals visuals)
    {
        // The text is looked up on each call, so the rendering that follows a change of language
        // picks up the new wording.
        _subHeaderText.Text = GameLocalization.WithParameters(
            GameLocalization.GetText(LocalizationKeys.Common.PLUS_0_TICKETS), pass?.DailyAdSkipTicketAmount ?? 0);
        _generalPass.Apply(pass, visuals);
    }

    protected override void OnWake()
    {
        base.OnWake();
        // The background fills the popup and catches the pointer, so a click on it declines the
        // offer just as the no-thanks button does.
        DeclineWith(_backgroundButton);
        DeclineWith(_noThanksButton);
        _generalPass.PurchaseRequested += HandlePurchaseRequested;
    }

    private static RectTransform Build() =>
        Popup("StarterPackOffer", out StarterPackOfferWindow view).With<StarterPackOfferPresenterBinding>().Holds(
            Element("Background").Fill().CatchesPointer().With(out Button _).Gives(out view._backgroundButton),
            Offer(
                Poster("icons/offer-GeneralPass", Palette.Gold, right: "fighters/Firefighter-2"),
                OfferPanel("Common/OFFER_GENERAL_PASS", null,
                    PaperText(size: Letters.Heading).Gives(out view._subHeaderText),
                    GeneralPassView.Build().Gives(out view._generalPass)),
                NoThanks().Gives(out view._noThanksButton)));

    private void HandlePurchaseRequested() => GeneralPassPurchaseRequested?.Invoke();
}
