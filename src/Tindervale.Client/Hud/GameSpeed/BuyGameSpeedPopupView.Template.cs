/*
 * Builds the double speed offer and hands its buttons and texts to the view's fields. The same
 * content from Fill serves two hosts: a popup of its own through Template, and a part of another
 * window through BuildPart, which starts switched off.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Hud.GameSpeed;

public sealed partial class BuyGameSpeedPopupView
{
    public static readonly Template<BuyGameSpeedPopupView> Template = new("BuyGameSpeedPopupView", () => Build().Object);

    /// <summary>
    /// The first argument creates the view that the second one passes on, so their order matters.
    /// </summary>
    private static RectTransform Build() => Fill(Popup("BuyGameSpeed", out BuyGameSpeedPopupView view), view);

    /// <summary>Builds the offer as part of another window, which shows and animates it.</summary>
    /// <param name="wayOut">The element that lets the player leave, placed last in the panel.</param>
    public static RectTransform BuildPart(RectTransform wayOut) =>
        Fill(Element("BuyGameSpeed").Fill().With(out BuyGameSpeedPopupView view), view, wayOut).Off();

    /// <summary>
    /// The panel holds two layouts with a buy button and price text each, so code that sets a price
    /// or handles a purchase must serve both. The toggle's active mode leaves only the single buy
    /// button; otherwise the temporary and the permanent offer stand together. Elements in more
    /// come last.
    /// </summary>
    private static RectTransform Fill(RectTransform window, BuyGameSpeedPopupView view, params ReadOnlySpan<RectTransform> more) =>
        window.Holds(
            Panel(
                Ribbon("Common/OFFER_X2_GAME_SPEED", "blue"),
                CloseButton().Gives(out view._closeButton),
                Icon("icons/offer-X2GameSpeed", 380f),
                PaperText("Common/DOUBLE_SPEED_TEXT", Letters.Counter),
                Box(
                    PaperText("Common/UNTIL_YOU_LEAVE", Letters.Counter),
                    AdButton("Common/TRY_IT").Gives(out view._adsButton),
                    ClaimButton("Common/FREE").Gives(out view._freeButton).Off()).As(out var forNow),
                Box(
                    PaperText("Common/FOREVER", Letters.Counter),
                    MainButton().Gives(out view._buyButton1).Gives(out view._priceText1)).As(out var forGood),
                MainButton().Gives(out view._buyButton2).Gives(out view._priceText2).As(out var only).Off()).Holds(more))
            .With(out view._toggleScreenMode, toggle => (toggle._enables, toggle._disables) = ([only.Object], [forNow.Object, forGood.Object]));
}
