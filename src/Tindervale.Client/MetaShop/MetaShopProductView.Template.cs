/*
 * Builds the shop's product card and wires its parts into the view's fields. Build lays out the
 * reward, badges and marks, then one strip for each way of getting the product: free, paid, by ad
 * or by exchange. Strip puts them all at the same bottom edge, so two that are shown together
 * would cover each other. Pressed and Cost make the buttons inside them.
 */
using System.Numerics;
using Tindervale.Client.Ads;
using Tindervale.Client.Audio;
using Tindervale.Client.Common;
using Tindervale.Client.Interface;
using Tindervale.Client.Rewards;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.MetaShop;
using static Tindervale.Client.Interface.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.MetaShop;

public sealed partial class MetaShopProductView
{
    public static readonly Template<MetaShopProductView> Template = new("MetaShopProductView", () => Build().Object);

    private const float StripHeight = 140f;

    /// <summary>A card with the reward on it. The strip below is the button, in the colour of how the reward is had.</summary>
    public static RectTransform Build()
    {
        // The view and the button come first: the parts below are stored in the view, and the
        // motion needs the button it follows.
        var card = Element("Product").Sized(326f, 470f).With(out MetaShopProductView view).With(out Button press).With<ButtonSound>()
            .With<ButtonMotion>(motion => motion.button = press);
        card.Holds(
            Element("Back").Fill().On("ui/product-card-Free").Gives(out view._backImage),
            Icon("ui/glow").Along(Edge.Top, 330f, 10f).Gives(out view._glowImage),
            ShownReward(slot: null, size: 196f, letters: 80f).At(Alignment.Top, 306f, 330f, 0f, -8f).Gives(out view._rewardSlot),
            Text(size: Letters.Label).At(Alignment.Top, 200f, 50f, 0f, -196f).Gives(out view._firstPurchaseBonusBaseAmountText).Off(),
            Element("Sold").Fill().As(out var sold).Off().Holds(Icon("icons/check", 200f).At(Alignment.Top, 200f, 200f, 0f, -80f)),
            Element("Bonus").At(Alignment.UpperRight, 130f, 130f, 24f, 24f).On("ui/badge-discount").Holds(
                Text(size: Letters.Counter).Fill(20f).Says("x2")).Gives(out view._firstPurchaseBonusBadge).Off(),
            Element("Sale").At(Alignment.UpperLeft, 200f, 64f, -10f, -20f).On("ui/tag").Holds(
                Text("Shop/BONUS", Letters.Small).Fill(new Padding(14f, 8f, 34f, 8f))).Gives(out view._firstPurchaseBonusSaleBadge).Off(),
            Strip(Pressed(Text("Common/FREE", Letters.Button)).Gives(out view._freeButton)).Gives(out view._freeButtonContainer),
            Strip(Pressed(Text("Offers/TAKE", Letters.Button)).Gives(out view._fiatButton)).Gives(out view._fiatButtonContainer),
            Strip(AdButton("Common/FREE", "Common/FREE").Gives(out view._adsButton), new Padding(10f, 16f, 10f, 12f)).Gives(out view._adsButtonContainer),
            Text(size: Letters.Label).At(Alignment.UpperRight, 120f, 50f, -16f, -14f).Gives(out view._adsRemainCountText),
            Strip(Cost().Gives(out view._rewardSlotExchangeButton)).Gives(out view._exchangeButtonContainer),
            Marker().Gives(out view._greenMarker));
        // AdButton brings its own content, so its inner margins are set here, once the button
        // exists, and not through Pressed.
        view._adsButton.ContentRoot.Fill(new Padding(12f, 20f, 12f, 8f));
        // Looks up one background for each claim mode by the name of the enum value, so a value
        // called Free gives ui/product-card-Free. Adding or renaming a mode therefore needs a
        // drawing of the matching name.
        view._backsByMode = Enum.GetValues<MetaShopClaimMode>().ToDictionary(mode => mode, mode => SpriteStore.Find($"ui/product-card-{mode}"));
        view._sellingModeGameObjectToggle = card.Toggles(sold, null).Object.Get<ModeGameObjectToggle>()!;
        view._firstPurchaseBonusCurrentAmountPosition = new Vector2(0f, 4f);
        // Slightly larger than the 80 with which the reward slot is built.
        view._firstPurchaseBonusCurrentAmountFontSize = 84f;
        view._notEnoughColor = Palette.TooDear;
        return card;
    }

    /// <summary>
    /// Without a margin the default applies; only the ad button passes its own.
    /// </summary>
    private static RectTransform Strip(RectTransform button, Padding? margin = null) =>
        Element("Strip").Along(Edge.Bottom, StripHeight).Holds(button.Fill(margin ?? new Padding(14f, 18f, 14f, 6f)));

    /// <summary>The card moves under the finger, so that its button has no face of its own.</summary>
    private static RectTransform Pressed(RectTransform content) =>
        Element("Button").CatchesPointer().With<Button>().With<ButtonSound>().Holds(content.Fill(new Padding(10f, 12f, 10f, 6f)));

    /// <summary>
    /// Makes the exchange button a RewardSlot, so that its price is shown as a picture and an
    /// amount like a reward. The slot is added last, because the icon, its size adapter and the
    /// label come out of building the row. The icon starts without a picture.
    /// </summary>
    private static RectTransform Cost()
    {
        var cost = Row(
            Icon(null, 92f).Gives(out Image icon).With(out SizeImageAdapter picture, p => p._image = icon),
            Text(size: Letters.Button).Gives(out TextLabel amount)).Spaced(8f);
        return Pressed(cost).Gives(out Button button)
            .With<RewardSlot>(slot => (slot._button, slot._sizeImageAdapter, slot._countText) = (button, picture, amount));
    }
}
