/*
 * Builds the refill window: a poster, a panel with the two refill choices and the pack banner, and
 * the button for declining. Build reads the amounts and prices from a data file first, because the
 * price button is laid out from them. Choice and PackBanner return pieces of the panel and hand
 * their labels, buttons and reward row to the view's fields, which the view uses once it starts.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Energy;

public sealed partial class EnergyRefillView
{
    public static readonly Template<EnergyRefillView> Template = new("EnergyRefillView", () => Build().Object);

    private static RectTransform Build()
    {
        // Adds the presenter binding to the same object as the view, which ties the window to
        // EnergyRefillPresenter.
        var window = Popup("EnergyRefill", out EnergyRefillView view).With<EnergyRefillPresenterBinding>();
        // Has to come before the tree below: view.ExchangeCosts reads these values while the price
        // button is being made, one currency id for each configured cost.
        view._values = ContentJson.Read<EnergyRefillValues>("data/energy-refill.json");
        return window.Holds(
            Offer(
                Poster("menu/result-lose", Palette.Energy, "fighters/TheBoy-1", "fighters/Shotgun-1"),
                OfferPanel("Camp/ENERGY_TITLE", "blue",
                    PaperText("Camp/ENERGY_TEXT", Letters.Counter).Wrapped(),
                    Row(
                        Choice(out view._usualRewardCountText, 200f, AdButton("Common/FREE").Gives(out view._adsButton)),
                        Choice(out view._plusRewardCountText, 260f,
                            PriceButton([.. view.ExchangeCosts.Select(cost => cost.CurrencyId)]).Gives(out view._priceButton))),
                    PackBanner(view)),
                NoThanks(isAwaited: true).Gives(out view._closeButton)));
    }

    /// <summary>One refill option: an amount of energy above its button.</summary>
    private static RectTransform Choice(out TextLabel count, float size, RectTransform button) =>
        Box(
            Element("Energy").Tall(300f).Holds(
                Icon("ui/glow").At(Alignment.Center, 330f, 330f),
                Icon("icons/currency-energy").At(Alignment.Center, size, size, 0f, 20f),
                Text(size: Letters.Title).Along(Edge.Bottom, 110f).Gives(out count)),
            button);

    /// <summary>
    /// The whole row is the button, so a press anywhere on it counts. The reward row is left empty
    /// here and filled by RenderFullEnergyPackBanner.
    /// </summary>
    private static RectTransform PackBanner(EnergyRefillView view) =>
        ListRow("ui/row-ready",
            Icon("icons/offer-FullEnergyPack", 150f),
            Column(
                PaperText("Common/OFFER_FULL_ENERGY_PACK", Letters.Counter),
                Goods().Spaced(8f).As(out view._fullEnergyPackRewardRoot)),
            Icon("icons/chevron-right", 80f))
        .Pressed(out view._fullEnergyPackButton).Gives(out view._fullEnergyPackBanner);
}
