/*
 * Builds the card of one shop product in code and wires its parts straight into the private fields
 * of MetaShopProductView. Build creates the view first, then passes its fields as out arguments
 * while the children are made, so the view is complete once Build returns. Strip, Pressed and Cost
 * are the pieces for the lower part of the card. The strips for the ways of claiming share one
 * place at the bottom, and the view's ShowMode later decides which of them is active.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Services.Audio;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.MetaShop;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.MetaShop;

public sealed partial class MetaShopProductView
{
    public static readonly Template<MetaShopProductView> Template = new("MetaShopProductView", () => Build().Object);

    private const float StripHeight = 140f;

    /// <summary>
    /// The margin of the sold and used-up notes, given to Strip in place of its default for
    /// buttons.
    /// </summary>
    private static readonly Padding s_notePlace = new(24f, 30f, 24f, 12f);

    /// <summary>A card with the reward on it. The strip below is the button, in the colour of how the reward is had.</summary>
    public static RectTransform Build()
    {
        // The view has to come first in this chain: the later out arguments write into its fields.
        var card = Element("Product").Sized(326f, 470f).With(out MetaShopProductView view).With(out view._cardButton).With<ButtonSound>()
            .With<ButtonMotion>(motion => motion.button = view._cardButton);
        // The free, fiat, ads and exchange strips lie on top of each other here. That works
        // because ShowMode activates at most one of them, by the item's claim mode.
        card.Holds(
            Element("Back").Fill().On("ui/product-card-Free").Gives(out view._backImage),
            Icon("ui/glow").Along(Edge.Top, 330f, 10f).Gives(out view._glowImage),
            ShownReward(slot: null, size: 196f, letters: 80f).At(Alignment.Top, 306f, 330f, 0f, -8f).Gives(out view._rewardSlot),
            Text(size: Letters.Counter).At(Alignment.UpperLeft, 90f, 60f, 26f, -176f).Gives(out view._firstPurchaseBonusBaseAmountText).Off().Holds(
                Element("Strike").At(Alignment.Center, 90f, 8f).As(out var strike).With<Image>(line => (line.Color, line.RaycastTarget) = (Palette.Bad, false))),
            Element("Sold").Fill().As(out var sold).Off().Holds(
                Icon("icons/check").At(Alignment.UpperRight, 130f, 130f, -20f, -110f),
                Strip(Text("Shop/SOLD", Letters.Button), s_notePlace)),
            Strip(Text("Shop/TOMORROW", Letters.Counter), s_notePlace).Gives(out view._usedUpContainer),
            Element("Bonus").At(Alignment.UpperRight, 120f, 120f, 6f, 24f).On("ui/badge-discount").Holds(
                Text(size: Letters.Counter).Fill(20f).Says("x2")).Gives(out view._firstPurchaseBonusBadge).Off(),
            Element("Sale").At(Alignment.UpperLeft, 190f, 60f, 0f, 14f).On("ui/tag").Holds(
                Text("Shop/BONUS", Letters.Small).Fill(new Padding(14f, 8f, 34f, 8f))).Gives(out view._firstPurchaseBonusSaleBadge).Off(),
            Strip(Pressed(Text("Common/FREE", Letters.Button)).Gives(out view._freeButton)).Gives(out view._freeButtonContainer),
            Strip(Pressed(Text("Offers/TAKE", Letters.Button)).Gives(out view._fiatButton)).Gives(out view._fiatButtonContainer),
            Strip(AdButton("Common/FREE", "Common/FREE").Gives(out view._adsButton), new Padding(10f, 16f, 10f, 12f)).Gives(out view._adsButtonContainer),
            Text(size: Letters.Label).At(Alignment.UpperRight, 120f, 50f, -16f, -14f).Gives(out view._adsRemainCountText),
            Strip(Cost().Gives(out view._rewardSlotExchangeButton)).Gives(out view._exchangeButtonContainer),
            Marker().Gives(out view._greenMarker));
        strike.LocalRotation = 14f;

        view._adsButton.ContentRoot.Fill(new Padding(12f, 20f, 12f, 8f));
        // The sprite names contain the enum member's name, so Free looks up
        // "ui/product-card-Free". Renaming a member of MetaShopClaimMode changes the path that is
        // looked up. OnWake leaves the entries made here as they are.
        view._backsByMode = Enum.GetValues<MetaShopClaimMode>().ToDictionary(mode => mode, mode => SpriteStore.Find($"ui/product-card-{mode}"));
        view._sellingModeGameObjectToggle = card.Toggles(sold, null).Object.Get<ModeGameObjectToggle>()!;
        // This place and the size below replace the amount's defaults in ShowReward while a base
        // amount is shown beside it.
        view._firstPurchaseBonusCurrentAmountPosition = new Vector2(0f, 4f);
        view._firstPurchaseBonusCurrentAmountFontSize = 84f;
        view._notEnoughColor = Palette.TooDear;
        return card;
    }

    /// <summary>
    /// Content fills the strip except for the margin. A constructed Padding cannot be a default
    /// argument, so null stands for the usual button margin.
    /// </summary>
    private static RectTransform Strip(RectTransform button, Padding? margin = null) =>
        Element("Strip").Along(Edge.Bottom, StripHeight).Holds(button.Fill(margin ?? new Padding(14f, 18f, 14f, 6f)));

    /// <summary>The card moves under the finger, so that its button has no face of its own.</summary>
    private static RectTransform Pressed(RectTransform content) =>
        Element("Button").CatchesPointer().With<Button>().With<ButtonSound>().Holds(content.Fill(new Padding(10f, 12f, 10f, 6f)));

    /// <summary>
    /// The price is a RewardSlot, like the reward on the card, so an icon and an amount can be set
    /// on it with the same SetReward call. The slot sits on the button's own element, which lets
    /// Build fetch it from the returned transform.
    /// </summary>
    private static RectTransform Cost()
    {
        var cost = Row(
            Icon(null, 92f).Gives(out Image icon).With(out SizeImageAdapter picture, p => p._image = icon),
            Text(size: Letters.Button).Gives(out TextLabel amount)).Spaced(8f);
        // The slot is added last because it needs the button, the picture and the amount, which
        // exist only now.
        return Pressed(cost).Gives(out Button button)
            .With<RewardSlot>(slot => (slot._button, slot._sizeImageAdapter, slot._countText) = (button, picture, amount));
    }
}
