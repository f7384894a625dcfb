/*
 * Builds the milestone of the daily quests in code, in full size and in a smaller version, and
 * connects its elements to the view's fields. Both templates share Build and differ only in scale,
 * so a change to the layout reaches both.
 */
using Tindervale.Client.Interface;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.Interface.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Quests;

public sealed partial class DailyQuestMilestoneTemplateView
{
    /// <summary>
    /// Building waits in a lambda because s_locked is initialised after this field; built right
    /// here, the overlay would get the default colour.
    /// </summary>
    public static readonly Template<DailyQuestMilestoneTemplateView> Template = new("DailyQuestMilestone", () => Build(1f).Object);

    /// <summary>A smaller one, for an ad.</summary>
    public static readonly Template<DailyQuestMilestoneTemplateView> RewardedTemplate = new("DailyQuestRewardedMilestone", () => Build(0.86f).Object);

    private static readonly Color s_locked = Color.FromHex("#46315A99");

    /// <summary>
    /// Scales the milestone as a whole: at 0.86 its 150 by 155 become 129 by 133.3.
    /// </summary>
    private static RectTransform Build(float scale)
    {
        var milestone = Element("Milestone").At(Alignment.Center, 150f, 155f).Scaled(scale).With(out DailyQuestMilestoneTemplateView view);
        view.rewardVisualPrefab = DailyQuestItem.SlotTemplate;
        view.rewardedTicketSprite = SpriteStore.Find("icons/currency-ads_ticket");
        // The button comes last and fills the milestone, so it takes the clicks for the whole
        // area. The glow, the larger of the two, lets them pass.
        return milestone.Holds(
            Element("Glow").At(Alignment.Center, 176f, 186f).On("ui/glow-box").PassesClicks().Colored(Palette.Warning).Gives(out view.glow).Off(),
            Element("Reward").Fill().Scaled(0.84f).As(out view.rewardRoot).Holds(
                Element("Locked").Fill().On("ui/slot").Colored(s_locked).Gives(out view.lockedRewardOverlay)),
            Icon("icons/check").At(Alignment.Center, 110f, 110f).Gives(out view.selection).Off(),
            Icon("icons/film").At(Alignment.UpperRight, 76f, 76f, 14f, 14f).Gives(out view.rewardedVideoIcon),
            Element("Button").Fill().CatchesPointer().With<Button>().With<Audio.ButtonSound>().Gives(out view.button));
    }
}
