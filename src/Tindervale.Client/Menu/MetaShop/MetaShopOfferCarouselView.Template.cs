/*
 * Lays out the carousel and prepares a template for each of its three cards. Build creates only
 * the strip and the scroll view and gives them to the view, which later makes cards from the
 * templates as the shop's data asks. Card does what they have in common, and a fill callback adds
 * what differs.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Services.Audio;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.MetaShop;

public sealed partial class MetaShopOfferCarouselView
{
    private const float CardWidth = 1300f;
    private const float CardHeight = 480f;

    /// <summary>Builds the carousel across the whole width. Its neighbours show at the edges.</summary>
    public static RectTransform Build(out MetaShopOfferCarouselView view)
    {
        var carousel = Element("OfferCarousel").Tall(CardHeight).With(out view).CatchesPointer();
        // The row grows with its cards, so its width tells the view how far it can scroll.
        var cards = Row().Aligned(Alignment.Left).Padded(new Padding(70f, 0f)).At(Alignment.Left, 0f, CardHeight)
            .With<ContentSizeFitter>(fitter => fitter.Fit = Axes.Width);
        view._content = cards;
        // The pass takes the card's button for its own purchase event; the other two ignore it and
        // leave presses to the card view.
        view._starterPackCard = Card(StarterPackId, "Marine-4", GeneralPassView.BuildOn);
        view._mutantCard = Card(MutantId, "Mutant-4", (card, _) => Describe(card, "Shop/PASS_PLUS_TEXT", "icons/pass-Plus"));
        view._firefighterCard = Card(FirefighterId, "Firefighter-4", (card, _) => Describe(card, "Shop/PASS_ELITE_TEXT", "icons/pass-Elite"));
        // A wheel sensitivity of 0 keeps the strip still, because the view sends the wheel to the
        // shop's vertical list. Without inertia, the strip does not glide on against the view's
        // own snapping after a release.
        return carousel.Holds(cards).With(out view._scrollRect, scroll =>
            (scroll.Content, scroll.Horizontal, scroll.HasInertia, scroll.WheelSensitivity) = (cards, true, false, 0f));
    }

    private static Template<MetaShopOfferCardView> Card(string id, string mascot, Action<RectTransform, Button> fill) => new("offer-card/" + id, () =>
    {
        var card = Element(id).Sized(CardWidth, CardHeight).On("ui/offer-card-" + id).With(out Button button).With<ButtonSound>()
            .With<ButtonMotion>(motion => motion.button = button);
        card.Holds(Text(size: Letters.Title).FromLeft().At(Alignment.UpperLeft, 760f, 120f, 60f, -44f).Gives(out LocalizedText title));
        card.AddMascot("fighters/" + mascot, new Vector2(370f, -166f), 172f);
        fill(card, button);
        return card.With<MetaShopOfferCardView>(view => (view._title, view._button) = (title, button)).Object;
    });

    private static void Describe(RectTransform card, string text, string sign) => card.Holds(
        Text(text, Letters.Counter).FromLeft().At(Alignment.UpperLeft, 760f, 70f, 60f, -160f),
        Icon(sign).At(Alignment.LowerLeft, 180f, 180f, 60f, 50f));
}
