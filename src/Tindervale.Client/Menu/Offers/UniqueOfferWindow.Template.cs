/*
 * Builds the layout of the unique offer popup and fills the fields that the rest of the class
 * works with. Two steps follow once the widgets exist: the four reward slots are gathered into one
 * array, and the first of them gets its fixed picture.
 */
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;

namespace Tindervale.Client.Menu.Offers;

public sealed partial class UniqueOfferWindow
{
    public static readonly Template<UniqueOfferWindow> Template = new("UniqueOfferWindow", () => Build().Object);

    private static RectTransform Build()
    {
        var window = Popup("UniqueOffer", out UniqueOfferWindow view).With<UniqueOfferPresenterBinding>().Holds(
            Offer(
                Poster("monsters/boss-split", Palette.Gold).Holds(DiscountBadge().Gives(out view._discountText)),
                OfferPanel("Common/OFFER_UNIQUE", "violet",
                    PaperText("Offers/UNIQUE_TEXT", Letters.Counter).Wrapped(),
                    Goods(
                        ShownReward("ui/slot-epic").Gives(out RewardSlot noAds),
                        ShownReward().Gives(out RewardSlot first),
                        ShownReward().Gives(out RewardSlot second),
                        ShownReward().Gives(out RewardSlot third)),
                    Clock().Gives(out view._clockContainerView),
                    MainButton("Offers/TAKE").Gives(out view._priceButton)),
                NoThanks().Gives(out view._closeButton)));
        // The order matters: Render treats index 0 as the no-ads slot and puts the config's
        // rewards into the slots from index 1 on.
        view._rewardSlots = [noAds, first, second, third];
        // Set once here, since Render gives this slot a caption but no reward to take a picture
        // from.
        noAds.RewardPreview._image!.Sprite = SpriteStore.Find("icons/offer-NoInterstitials");
        noAds.RewardPreview._image.Enabled = true;
        return window;
    }
}
