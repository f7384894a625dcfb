/*
 * Builds the popup's tree of elements in code and hands the created widgets to the fields of the
 * view, which the rest of the class then fills with data. The layout holds only empty roots for
 * quests and milestones; their views are created from the templates stored here when the window
 * renders. Positions of milestones are set at render time and have to fit the bar laid out here.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Quests;

public sealed partial class DailyQuestsPopupWindow
{
    public static readonly Template<DailyQuestsPopupWindow> Template = new("DailyQuestsPopupWindow", () => Build().Object);

    private const float QuestItemSpacing = 18f;
    private const float RewardedMilestonesRootY = 486f;

    // The bar reaches as far before the first milestone as that stands before the second, and past the number of the last.
    private const float BarLength = 916f;
    /// <summary>
    /// With a length of 916 around 42, the bar runs from -416 to 500. The milestones are placed
    /// inside a root of their own at x 114, so moving the bar alone would shift it against them.
    /// </summary>
    private const float BarMiddle = 42f;

    private static RectTransform Build()
    {
        // The view has to exist first, since all that follows writes into its fields. The binding
        // names the presenter that drives the window.
        var window = Popup("DailyQuests", out DailyQuestsPopupWindow view).With<DailyQuestsPresenterBinding>();
        view.questItemPrefab = DailyQuestItemView.Template;
        view.milestonePrefabs = [DailyQuestMilestoneTemplateView.Template];
        view.rewardedMilestonePrefabs = [DailyQuestMilestoneTemplateView.RewardedTemplate];
        // The arguments of Holds are evaluated before the With that follows it, so _questContent
        // is already set when the scroll view takes it as its content.
        return window.Holds(
            Element("Panel").At(Alignment.Center, 1200f, 2070f, 0f, -100f).On("ui/panel").Holds(
                Ribbon(null, "violet").Gives(out view.titleText),
                CloseButton().Gives(out view.closeButton),
                ClaimButton().Along(Edge.Bottom, 170f, 104f, 84f).Gives(out view.claimAllButton)),
            Element("ManualLogic").At(Alignment.Center, 0f, 0f).Holds(
                Element("QuestViewport").At(Alignment.Center, 1040f, 1140f, 0f, -232f).CatchesPointer().With<RectMask>().Holds(
                    Column().Along(Edge.Top, 0f).Spaced(QuestItemSpacing).Aligned(Alignment.Top).FitsHeight().As(out view._questContent))
                    .With<ScrollView>(scroll => (scroll.Content, scroll.Vertical) = (view._questContent, true)),
                Bar("violet", out view.activityFill).At(Alignment.Center, BarLength, 60f, BarMiddle, 592f),
                Icon("icons/reward-ActivityPoints").At(Alignment.Center, 190f, 190f, -440f, 612f),
                Text(size: Letters.MainButton).At(Alignment.Center, 190f, 90f, -440f, 604f).Gives(out view.activityPointsText),
                PaperText().At(Alignment.Center, 216f, 50f, -416f, 730f).Gives(out view.activityPointsLabelText),
                Element("DynamicMilestones").At(Alignment.Center, 804f, 180f, 114f, 718f).As(out view._milestonesRoot),
                PaperText().At(Alignment.Center, 340f, 50f, -150f, 506f).Gives(out view.resetsInText),
                PaperText(size: Letters.Counter).At(Alignment.Center, 340f, 60f, -150f, 452f).Gives(out view.timerText),
                Element("DynamicRewardedMilestones").At(Alignment.Center, 804f, 145f, 114f, RewardedMilestonesRootY).As(out view._rewardedMilestonesRoot)));
    }
}
