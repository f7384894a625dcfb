/*
 * Shows a fixed popup for the turbo offers, whose only button declines. It raises no purchase
 * event and binds no presenter; OnWake just connects the no-thanks button that Build has stored in
 * the view.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;

namespace Tindervale.Client.Menu.Offers;

/// <summary>Announces the turbo packs. The table has none of them yet, so there is nothing to take here.</summary>
public sealed class TurboOfferWindow : BaseOfferPopupView
{
    public static readonly Template<TurboOfferWindow> Template = new("TurboOfferWindow", () => Build().Object);

    private Button _noThanksButton = null!;

    protected override void OnWake()
    {
        base.OnWake();
        DeclineWith(_noThanksButton);
    }

    /// <summary>
    /// Texts and pictures are constants, so the popup looks the same whichever turbo offer id
    /// opened it.
    /// </summary>
    private static RectTransform Build() =>
        Popup("TurboOffer", out TurboOfferWindow view).Holds(
            Offer(
                Poster("icons/offer-X2GameSpeed", Palette.Warning, "fighters/SpeedFlag-4", "fighters/SpeedFlag-2"),
                OfferPanel("Offers/TURBO", "gold", PaperText("Offers/TURBO_TEXT", Letters.Counter).Wrapped()),
                NoThanks().Gives(out view._noThanksButton)));
}
