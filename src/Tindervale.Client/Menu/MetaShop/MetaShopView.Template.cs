/*
 * Builds the shop window in code: a scrolling column with the carousel, the fighters' shelf, the
 * currency shelves and the bonus banner, beneath an awning and the settings button. Each shelf
 * comes from Stand, which makes a fixed number of product cards and adds them to a list owned by
 * MetaShopView. Shelf registers that list under a section id, while FightersOfTheDay uses the
 * separate list of weapon cards. Rendering later only fills or hides these cards, so the shelves
 * and their ids are settled here.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.MetaShop;

public sealed partial class MetaShopView
{
    public static readonly Template<MetaShopView> Template = new("MetaShopView", () => Build().Object);

    private const float ShelfWidth = 1376f;
    private const float ShelfHeight = 706f;
    private const int CardsOnShelf = 3;
    /// <summary>
    /// Has to agree with the height that MetaShopProductView.Build gives its card, as the 326 in
    /// CardStep has to agree with its width.
    /// </summary>
    private const float CardHeight = 470f;
    private const float CardBottom = 76f;
    private const float CardGap = 20f;
    /// <summary>
    /// The distance from one card's left edge to the next, 346 units. Three cards therefore take 3
    /// * 346 - 20 = 1018 units, as there is no gap after the last one.
    /// </summary>
    private const float CardStep = 326f + CardGap;

    private static RectTransform Build()
    {
        var shop = Element("MetaShop").Fill().With(out MetaShopView view).With<MetaShopPresenterBinding>();
        // The first argument of each Shelf is the key that Render matches against the SectionId of
        // the data. A shelf whose id does not occur there has all its cards hidden.
        var goods = Column(
            MetaShopOfferCarouselView.Build(out view._offerCarousel),
            FightersOfTheDay(view),
            Shelf(view, "soft", "SOFT", new Keeper("Mine-1", 250f, 270f)),
            Shelf(view, "energy", "ENERGY", new Keeper("Molotov-1", 250f, 200f, IsOnTheRight: true)),
            Shelf(view, "training_ticket", "TRAINING", new Keeper("Lumberjack-1", 190f, 180f)),
            Shelf(view, "ads_ticket", "ADS_TICKETS", new Keeper("Shotgun-1", 250f, 250f, IsOnTheRight: true)),
            Element("FirstPurchaseBonusSectionBanner").Sized(ShelfWidth, 150f).As(out view._firstPurchaseBonusSectionBanner).Holds(
                Element("Ribbon").Fill().On("ui/ribbon-violet").Holds(
                    Text("Shop/FIRST_BONUS", Letters.Heading).Fill(new Padding(150f, 40f, 150f, 16f)))),
            Shelf(view, "hard", "HARD", new Keeper("Chemist-1", 190f, 150f)))
            .Aligned(Alignment.Top).Spaced(56f).Padded(new Padding(0f, 330f, 0f, 360f)).Along(Edge.Top, 0f).FitsHeight();
        return shop.Holds(
            Element("Goods").Fill().CatchesPointer().Holds(goods)
                .With(out view._scrollRect, scroll => (scroll.Content, scroll.Vertical) = (goods, true)),
            Element("Awning").Along(Edge.Top, 300f).On("menu/shop-awning").PassesClicks(),
            MenuShell.SettingsButton().Gives(out view.settingsButton));
    }

    private static RectTransform Shelf(MetaShopView view, string sectionId, string terms, Keeper keeper)
    {
        // The dictionary and this variable hold the same list, so the cards that Stand adds below
        // are the ones the view renders. A second shelf with the same id would replace the list
        // and leave the first shelf's cards out of rendering.
        var cards = view._productViewsBySection[sectionId] = [];
        var shelf = Stand(sectionId, terms, keeper, cards);
        // The first card of this shelf carries the anchor that MetaShopView.FindTutorialItem
        // searches for, so the shelf needs at least one card.
        if (sectionId == GameConstants.CurrencyIds.TrainingTicket)
            ((RectTransform)cards[0].Transform).Anchored(ShopTrainingTicketItemTutorialAnchorId);
        return shelf;
    }

    /// <summary>
    /// Differs from Shelf in that its cards go into _weaponProductViews. MetaShopWeaponSection sits
    /// on the whole stand, so when it hides itself, the title, keeper and cards go with it.
    /// </summary>
    private static RectTransform FightersOfTheDay(MetaShopView view)
    {
        // Each on the corner of its card.
        var abilities = new Image[CardsOnShelf];
        // Covers the same area as the row of cards in Stand, so that i * CardStep lands on card i:
        // the icons start at -16, 330 and 676. This holds only while the keeper stands on the
        // left, because the cards move to the other side with him.
        var signs = Element("Abilities").At(Alignment.LowerRight, CardsOnShelf * CardStep - CardGap, CardHeight, 0f, CardBottom);
        for (var i = 0; i < abilities.Length; i++)
            signs.Holds(Icon(null).At(Alignment.UpperLeft, 92f, 92f, i * CardStep - 16f, 20f).Gives(out abilities[i]));
        return Stand("weapon_token", "FIGHTERS", new Keeper("Engineer-1", 190f, 150f), view._weaponProductViews).Holds(
            signs,
            Pill("icons/timer").At(Alignment.UpperRight, 250f, 92f, -430f, 8f).Gives(out TextLabel time)
                .With(out ClockContainerView clock, c => c._timeText = time),
            CapAdButton("Common/REROLL", "Common/REROLL").At(Alignment.UpperRight, 390f, 140f, -16f, 0f).Gives(out CapAdsButton reroll))
            .With(out view._metaShopWeaponSection, section =>
                (section._capAdsButton, section._clockContainerView, section._rewardImages) = (reroll, clock, abilities));
    }

    /// <summary>A shelf with its keeper, who has something to say about the goods.</summary>
    private static RectTransform Stand(string id, string terms, Keeper keeper, List<MetaShopProductView> products)
    {
        // Cards and keeper take opposite sides of the shelf.
        var cards = Row().Aligned(keeper.IsOnTheRight ? Alignment.Left : Alignment.Right).Spaced(CardGap)
            .At(keeper.IsOnTheRight ? Alignment.LowerLeft : Alignment.LowerRight, CardsOnShelf * CardStep - CardGap, CardHeight, 0f, CardBottom);
        for (var i = 0; i < CardsOnShelf; i++)
        {
            cards.Holds(MetaShopProductView.Build().Gives(out MetaShopProductView card));
            // The list keeps the order of the row, and ApplyAll gives item i to card i, so the
            // goods appear from left to right in the order of the data.
            products.Add(card);
        }

        var stand = Element(id).Sized(ShelfWidth, ShelfHeight).Holds(
            Text($"Shop/{terms}", 76f).FromLeft().Colored(Palette.Gold).At(Alignment.UpperLeft, 630f, 90f, 16f, 0f),
            Text($"Shop/{terms}_TEXT", Letters.Counter).FromLeft().At(Alignment.UpperLeft, 1100f, 60f, 16f, -86f),
            Element("Board").Along(Edge.Bottom, 96f).On("menu/shop-shelf"));
        // Measured from the middle of the shelf. The "soft" keeper, on the left with a margin of
        // 270, gets x = -(688 - 270) = -418 and y = -353 + 90 = -263, a little below the top of
        // the 96 units high board.
        var feet = new Vector2((keeper.IsOnTheRight ? 1f : -1f) * (0.5f * ShelfWidth - keeper.Margin), -0.5f * ShelfHeight + 90f);
        stand.AddMascot("fighters/" + keeper.Drawing, feet, keeper.Scale, isTurned: !keeper.IsOnTheRight);
        return stand.Holds(cards);
    }

    /// <param name="Scale">Units of the canvas to a cell of the backpack.</param>
    /// <param name="Margin">From the keeper's feet to the end of the shelf.</param>
    private readonly record struct Keeper(string Drawing, float Scale, float Margin, bool IsOnTheRight = false);
}
