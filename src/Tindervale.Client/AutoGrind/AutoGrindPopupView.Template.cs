/*
 * Builds the tree of the auto-grind window and hands its controls to the view while doing so.
 * Popup creates the view first; the nested calls and the helpers then write each button, text and
 * root into its fields. Build comes last to the tab toggle, which needs the finished control
 * groups of both tabs to know what to show and what to hide.
 */
using Tindervale.Client.Common;
using Tindervale.Client.Interface;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay;
using static Tindervale.Client.Interface.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.AutoGrind;

public sealed partial class AutoGrindPopupView
{
    public static readonly Template<AutoGrindPopupView> Template = new("AutoGrindPopupView", () => Build().Object);

    private static RectTransform Build()
    {
        // The view comes out of Popup before the arguments of Holds are evaluated, which is why
        // View, MiningControls and InstantControls can already fill its fields.
        var window = Popup("AutoGrind", out AutoGrindPopupView view).With<AutoGrindPopupPresenterBinding>().Holds(
            Panel(
                Ribbon("Common/AUTOGRIND_TITLE", "violet"),
                CloseButton().Gives(out view._closeButton),
                View(view),
                Tabbed(
                    Row(
                        Tab("Common/AUTOGRIND_REWARD").Gives(out view._miningTabButton).Gives(out ModeGameObjectToggle miningTab)
                            .Holds(Marker().Gives(out view._miningMarker)),
                        Tab("Common/AUTOGRIND_INSTANT").Gives(out view._instantTabButton).Gives(out ModeGameObjectToggle instantTab)
                            .Holds(Marker().Gives(out view._instantMarker))),
                    RewardPanel("ui/box").Gives(out view._rewardPanel).Gives(out view._rewardStateRoot),
                    Element("Empty").Tall(350f).Gives(out view._emptyStateRoot).Holds(
                        Icon("icons/mine").At(Alignment.Center, 200f, 200f, 0f, 44f),
                        PaperText("Common/AUTOGRIND_TEXT", Letters.Counter).Along(Edge.Bottom, 70f, 14f)),
                    MiningControls(view).As(out var mining),
                    InstantControls(view).As(out var instant))));
        (view._rewardPanel.titleHeight, view._rewardPanel.paddingTop, view._rewardPanel.paddingBottom) = (0f, 56f, 76f);
        // One toggle drives both tabs: the mining controls and what the mining tab enables are on
        // one side, the instant controls and what the instant tab enables on the other. The reward
        // panel and the empty state are not in these lists; the view has fields of their own for
        // them.
        return window.With(out view._tabToggle, tabs =>
        {
            tabs._enables = [mining.Object, .. miningTab._enables];
            tabs._disables = [instant.Object, .. instantTab._enables];
        });
    }

    /// <summary>A look into the mine, and what goes on there.</summary>
    private static RectTransform View(AutoGrindPopupView view) =>
        Framed(Icon("menu/banner-mine").Fill()).Tall(362f).Holds(
            Column(
                Text("Common/MINING_TIME_0_1_2", Letters.Counter).FromLeft().Gives(out view._miningTimeText),
                Text().Colored(Palette.Gold).FromLeft().Gives(out view._autoGrindDescriptionText),
                CurrencyPill(GameConstants.CurrencyIds.Soft, 250f).Gives(out view._softMiningPerHourText).Holds(
                    Text("Common/PER_H", Letters.Counter).FromLeft().At(Alignment.Right, 100f, 80f, 114f)))
            .Aligned(Alignment.Left).At(Alignment.Left, 460f, 300f, 50f));

    /// <summary>
    /// Build puts the whole column into the toggle's enabled side, so a control added inside it
    /// follows the mining tab without further wiring. The timer is handed over twice, as its text
    /// and as its container.
    /// </summary>
    private static RectTransform MiningControls(AutoGrindPopupView view) =>
        Column(
            Pill("icons/timer").Gives(out view._claimTimerText).Gives(out view._claimTimerContainer),
            ClaimButton("Common/CLAIM").Gives(out view._claimButton));

    /// <summary>
    /// Each button shares a column with the text on its remaining claims. The row as a whole is on
    /// the toggle's disabled side, so whatever is added to it goes with the instant tab.
    /// </summary>
    private static RectTransform InstantControls(AutoGrindPopupView view) =>
        Row(
            Column(
                CapAdButton("Common/FREE", hasBadge: false).Gives(out view._adsButton),
                PaperText().Gives(out view._adsAvailableText)),
            Column(
                PriceButton(GameConstants.CurrencyIds.Energy).Gives(out view._energyButton),
                PaperText().Gives(out view._energyAvailableText)));
}
