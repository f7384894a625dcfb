/*
 * Builds the two forms of an activity milestone from one shared layout. BuildDaily adds a
 * threshold label and a claim marker, while RewardedTemplate uses the layout as it is. The view's
 * thresholdText and claimMarker therefore stay null in the rewarded form, and code that uses them
 * has to allow for that.
 */
using Tindervale.Client.Services.Audio;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Audio;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Quests;

public sealed partial class DailyQuestMilestoneTemplateView
{
    public static readonly Template<DailyQuestMilestoneTemplateView> Template = new("DailyQuestMilestone", () => BuildDaily().Object);

    /// <summary>A milestone claimed for an ad, shown below the daily milestone with the same threshold.</summary>
    public static readonly Template<DailyQuestMilestoneTemplateView> RewardedTemplate = new("DailyQuestRewardedMilestone", () => Build(out _).Object);

    private static readonly Color s_locked = Color.FromHex("#46315A59");

    /// <summary>A daily milestone, with its threshold written on the bar below it.</summary>
    private static RectTransform BuildDaily() =>
        Build(out var view).Holds(
            Text().At(Alignment.Center, 120f, 60f, 0f, -126f).Gives(out view.thresholdText),
            Marker().Gives(out view.claimMarker).Off());

    private static RectTransform Build(out DailyQuestMilestoneTemplateView view)
    {
        var milestone = Element("Milestone").At(Alignment.Center, 150f, 155f).With(out view);
        // Only the template is stored. Render creates the reward under rewardRoot when it first
        // needs it.
        view.rewardVisualPrefab = DailyQuestItem.SlotTemplate;
        view.rewardedTicketSprite = SpriteStore.Find("icons/currency-ads_ticket");
        // The glow lets clicks through, so the button receives them. The film icon, unlike the
        // glow and the check, starts switched on in both forms, so a daily milestone shows it
        // until SetRewarded is called with false.
        return milestone.Holds(
            Element("Glow").At(Alignment.Center, 176f, 186f).On("ui/glow-box").PassesClicks().Colored(Palette.Warning).Gives(out view.glow).Off(),
            Element("Reward").Fill().Scaled(0.9f).As(out view.rewardRoot).Holds(
                Element("Locked").Fill().On("ui/slot").Colored(s_locked).Gives(out view.lockedRewardOverlay)),
            Icon("icons/check").At(Alignment.Center, 96f, 96f, 0f, 18f).Gives(out view.selection).Off(),
            Icon("icons/film").At(Alignment.UpperRight, 72f, 72f, 12f, 4f).Gives(out view.rewardedVideoIcon),
            Element("Button").Fill().CatchesPointer().With<Button>().With<ButtonSound>().Sounds(ESound.UX_ChestSoloReward).Gives(out view.button));
    }
}
