/*
 * Builds the widget tree of the auto-grind window and fills the private fields that the other half
 * of the class works with. Each Gives call stores a freshly built widget in a field, so code that
 * reads those fields depends on Build having assigned them. The reward panel and the empty
 * placeholder are shared by both tabs, while the claim button and the instant controls each belong
 * to one. Which controls are visible is left to a single toggle, set up at the end of Build.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.AutoGrind;

public sealed partial class AutoGrindPopupView
{
    public static readonly Template<AutoGrindPopupView> Template = new("AutoGrindPopupView", () => Build().Object);

    // The same for both tabs, so that they stay under the pointer when the player changes between them.
    private const float ControlsHeight = 244f;

    /// <summary>
    /// Popup hands out the view first, because the nested calls write into its fields while the
    /// tree is still being put together. The locals miningTab, instantTab, mining and instant are
    /// kept only for wiring the toggle at the end.
    /// </summary>
    private static RectTransform Build()
    {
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
                    EmptyCart(view).Gives(out view._emptyStateRoot),
                    Column(ClaimButton("Common/CLAIM").Gives(out view._claimButton)).Tall(ControlsHeight).As(out var mining),
                    InstantControls(view).Tall(ControlsHeight).As(out var instant))));
        (view._rewardPanel.titleHeight, view._rewardPanel.paddingTop, view._rewardPanel.paddingBottom) = (0f, 66f, 66f);
        view._rewardPanel.horizontalSpacing = 12f;
        return window.With(out view._tabToggle, tabs =>
        {
            // Mining mode shows the claim column together with whatever the mining tab button
            // shows when selected. The line below puts the instant column and the instant tab's
            // own selected objects on the opposite side, so one SetActiveMode call switches both
            // the controls and the look of the tabs.
            tabs._enables = [mining.Object, .. miningTab._enables];
            tabs._disables = [instant.Object, .. instantTab._enables];
        });
    }

    /// <summary>The mine's banner with its timer and status.</summary>
    private static RectTransform View(AutoGrindPopupView view) =>
        Framed(Icon("menu/banner-mine").Fill()).Tall(362f).Holds(
            Column(
                Text("Common/MINING_TIME_0_1_2", Letters.Counter).FromLeft().Gives(out view._miningTimeText),
                Text(size: Letters.Counter).Colored(Palette.Gold).FromLeft().Gives(out view._autoGrindDescriptionText),
                CurrencyPill(GameConstants.CurrencyIds.Soft, 250f).Gives(out view._softMiningPerHourText).Holds(
                    Text("Common/PER_H", Letters.Counter).FromLeft().At(Alignment.Right, 100f, 80f, 114f)))
            .Aligned(Alignment.Left).At(Alignment.Left, 460f, 300f, 50f));

    /// <summary>The placeholder of an empty mine, as tall as the row of rewards that it replaces.</summary>
    private static RectTransform EmptyCart(AutoGrindPopupView view) =>
        Element("Empty").Tall(350f).On("ui/box").Holds(
            Icon("icons/mine").At(Alignment.Center, 170f, 170f, -180f, 48f),
            Pill("icons/timer").At(Alignment.Center, 320f, 92f, 130f, 48f)
                .Gives(out view._claimTimerText).Gives(out view._claimTimerContainer),
            PaperText("Common/AUTOGRIND_TEXT", Letters.Counter).Along(Edge.Bottom, 70f, 36f, 30f));

    /// <summary>
    /// Two columns, one for ads and one for energy, each with a button above the text for its
    /// remaining claims. RefreshTexts fills those texts, and RefreshControls sets the state and
    /// price of the buttons.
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
