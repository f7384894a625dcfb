/*
 * Builds the object tree of the dungeon window and fills the private fields that the rest of
 * PreDungeonView works with. Template calls Build, which creates the popup, attaches the
 * presenter's binding and stacks the panel from top to bottom. Each Gives, As or out argument
 * stores a part in a field of the view, so a part left out here would leave its field null.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Activities;

public sealed partial class PreDungeonView
{
    public static readonly Template<PreDungeonView> Template = new("PreDungeonView", () => Build().Object);

    private static RectTransform Build()
    {
        var window = Popup("PreDungeon", out PreDungeonView view).With<PreDungeonPresenterBinding>();
        // The area outside the panel catches taps, and the view handles them like the close
        // button.
        window.Holds(
            Element("Outside").Fill().CatchesPointer().With(out view._backgroundTapButton),
            Panel(
                Ribbon().Gives(out view._titleText),
                CloseButton().Gives(out view._closeButton),
                View(view),
                PaperText("Common/REWARDS", Letters.Counter),
                Goods().As(out view._rewardParent),
                OtherButton(icon: "icons/lock").Gives(out Button closed)
                    .Gives(out view._unavailableLevelButton).Gives(out view._completeLevelText).Off(),
                CostButton("primary", "Camp/ENTER").Gives(out view._tryNextCurrencyButton),
                AdButton("Camp/ENTER").Gives(out view._tryNextAdsButton),
                InTwoLines(CostButton("good", "Camp/TAKE_HALF")).Gives(out view._justTakeCurrencyButton),
                InTwoLines(AdButton("Camp/TAKE_HALF")).Gives(out view._justTakeAdsButton)));
        // This button only tells which level must be completed first, so it cannot be clicked. It
        // starts hidden, and SetDungeonLevelAvailability shows it for a locked level.
        closed.Interactable = false;
        return window;
    }

    /// <summary>Makes a button taller and wraps its label over two lines.</summary>
    private static RectTransform InTwoLines(RectTransform button)
    {
        // The label is fetched from the finished button, so this works for cost and ad buttons
        // alike.
        button.Gives(out TextLabel words);
        words.FontSize = 48f;
        // The label's 120 units of height fit within the button's 190.
        words.Area.WrappedToFit().Sized(660f, 120f);
        return button.Tall(190f);
    }

    /// <summary>The dungeon's picture with its boss, stage number and key count.</summary>
    private static RectTransform View(PreDungeonView view) =>
        Framed(
            Icon(null).At(Alignment.Bottom, 1010f, 2076f, 0f, -860f).Gives(out view._activityBackPreviewImage),
            Icon(null).At(Alignment.Center, 1000f, 750f, 0f, -36f).Gives(out view._backgroundImage),
            Icon(null).At(Alignment.Center, 390f, 390f, 96f, 90f).Gives(out view._subActivityBackImage))
        .Tall(680f).Holds(
            Text(size: Letters.Heading).Colored(Palette.Gold).At(Alignment.UpperLeft, 400f, 90f, 40f, -30f).FromLeft().Gives(out view._levelText),
            Pill(null, out view._currencyPricePreviewImage).At(Alignment.UpperRight, 240f, 92f, -40f, -30f).Gives(out view._keyCountText));
}
