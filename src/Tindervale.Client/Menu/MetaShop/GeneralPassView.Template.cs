/*
 * Builds the visuals of the pass in two forms: Build makes a card of its own with a claim button,
 * and BuildOn fills a card that already exists and uses that card's button. Both put the view on
 * the card and hand it a button and three reward slots, which its methods use without null checks.
 * The ticket labels are not handed over; the view searches for them when it wakes.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.MetaShop;

public sealed partial class GeneralPassView
{
    /// <summary>The card, as wide as there is room.</summary>
    public static RectTransform Build()
    {
        var card = Element("GeneralPass").Tall(560f).On("ui/offer-card-starter_pack").With(out GeneralPassView view);
        // Slots are assigned from left to right, so the first three rewards appear in list order.
        return card.Holds(
            Column(
                Text(size: Letters.Counter).Tall(64f).With<GeneralPassDailyTicketsTextView>(),
                Row(
                    Icon("icons/currency-ads_ticket", 216f),
                    ShownReward().Gives(out view._rewardSlot1),
                    ShownReward().Gives(out view._rewardSlot2),
                    ShownReward().Gives(out view._rewardSlot3)),
                ClaimButton("Offers/TAKE").Gives(out view._button))
            .Fill(new Padding(64f, 56f, 64f, 40f)));
    }

    /// <summary>What the pass brings, on a card that is itself the button.</summary>
    /// <param name="button">The card's own button.</param>
    public static void BuildOn(RectTransform card, Button button) =>
        card.With(out GeneralPassView view, pass => pass._button = button).Holds(
            Text(size: Letters.Counter).FromLeft().At(Alignment.UpperLeft, 760f, 70f, 60f, -160f).With<GeneralPassDailyTicketsTextView>(),
            Row(
                Icon("icons/currency-ads_ticket", 180f),
                ShownReward(size: 112f).Gives(out view._rewardSlot1),
                ShownReward(size: 112f).Gives(out view._rewardSlot2),
                ShownReward(size: 112f).Gives(out view._rewardSlot3)).Aligned(Alignment.Left).At(Alignment.LowerLeft, 780f, 180f, 60f, 56f));
}
