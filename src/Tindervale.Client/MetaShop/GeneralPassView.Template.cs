/*
 * Builds the general pass card, a column of ticket text, three reward slots side by side and a
 * claim button, and stores the slots and the button in the view's fields.
 */
using Tindervale.Client.Interface;
using Tindervale.Client.Rewards;
using Tindervale.Engine.UI;
using static Tindervale.Client.Interface.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.MetaShop;

public sealed partial class GeneralPassView
{
    /// <summary>The card, as wide as there is room.</summary>
    public static RectTransform Build()
    {
        // The view is created first, because the Gives calls below write into it.
        var card = Element("GeneralPass").Tall(560f).On("ui/offer-card-starter_pack").With(out GeneralPassView view);
        return card.Holds(
            Column(
                Text(size: Letters.Counter).Tall(64f).With<GeneralPassDailyTicketsTextView>(),
                Row(
                    ShownReward().Gives(out view._rewardSlot1),
                    ShownReward().Gives(out view._rewardSlot2),
                    ShownReward().Gives(out view._rewardSlot3)),
                ClaimButton("Offers/TAKE").Gives(out view._button))
            .Fill(new Padding(64f, 56f, 64f, 40f)));
    }
}
