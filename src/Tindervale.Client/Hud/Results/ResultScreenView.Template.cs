/*
 * Builds the window that shows the result of a run, with a victory column, a defeat column, a
 * reward panel and a row of buttons. Build stores the widgets in the view's fields as the tree is
 * made, and Template wraps it as a factory. Nothing is turned off here, so both outcome columns
 * start out active.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Hud.Results;

public sealed partial class ResultScreenView
{
    public static readonly Template<ResultScreenView> Template = new("ResultScreenView", () => Build().Object);

    private static RectTransform Build()
    {
        // The defeat column nests a second one so that the -40 spacing pulls only the banner over
        // the picture and leaves the wave text clear. The reward panel fills three fields at once.
        var window = Popup("Result", out ResultScreenView view).Holds(
            Stack(
                Column(
                    Showpiece("menu/result-win", Palette.Gold),
                    Banner("Common/VICTORY", "gold")).Spaced(-40f).Gives(out view.winContent),
                Column(
                    Column(
                        Showpiece("menu/result-lose", Palette.Night),
                        Banner("Common/DEFEAT", "grey")).Spaced(-40f),
                    Text("Common/RUN_PROGRESS_WAVES", Letters.Heading).Gives(out view.loseTextParamsManager)).Gives(out view.loseContent),
                RewardPanel().Gives(out view.rewardPanelView).Gives(out view._backRewardPanelImage).Gives(out view._rewardText),
                Row(
                    OtherButton("Common/HOME", "icons/home").Gives(out view._homeBaseButton),
                    ClaimButton("Common/CLAIM").Gives(out view.claimButton),
                    AdButton("Common/CLAIM", "Common/FREE").Gives(out view._adsClaimButton),
                    AdButton("Common/CLAIM_X2", "Common/FREE_X2").Gives(out view.claimX2Button))));
        // Both keys hold the same sprite, so the panel looks alike whichever is read.
        view._backsRewardPanelByLoseWin = new Dictionary<bool, Sprite?>
        {
            [false] = SpriteStore.Find("ui/panel-small"),
            [true] = SpriteStore.Find("ui/panel-small"),
        };
        return window;
    }
}
