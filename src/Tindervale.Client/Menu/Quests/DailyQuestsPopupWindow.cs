/*
 * Draws the data it is given and turns clicks into events; it decides nothing about claims itself.
 * Render may be called any number of times: it creates views only when there are too few, hides
 * the surplus, and passes ids back through the events. The activity bar is drawn last, on top of
 * the milestone views prepared before it. Closing the window forgets the displayed points, so the
 * next opening starts without an animation.
 */
using Autofac;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Client.Menu.Quests;

/// <summary>The quests of the day, the points that they give, and the rewards for these.</summary>
public sealed partial class DailyQuestsPopupWindow : QuestPopupWindow
{
    /// <summary>
    /// Daily milestones lie between -335 and -335 + 675 = 340, measured in their root.
    /// </summary>
    private const float FirstMilestonePosition = -335f;
    private const float MilestonesWidth = 675f;
    private const float FirstRewardedMilestonePosition = -12f;
    private const float RewardedMilestoneSpacing = 170f;

    /// <summary>
    /// These lists only grow. Views beyond the current data stay in them, inactive, and are used
    /// again by a later render.
    /// </summary>
    private readonly List<DailyQuestItemView> _questItems = [];
    private readonly List<DailyQuestMilestoneTemplateView> _milestones = [];
    private readonly List<DailyQuestMilestoneTemplateView> _rewardedMilestones = [];

    [Inject] private readonly ILifetimeScope _objectResolver = null!;

    /// <summary>
    /// Build in the template assigns the fields from here on; the initial values only hold until
    /// then.
    /// </summary>
    private Template<DailyQuestItemView> questItemPrefab = null!;
    private Template<DailyQuestMilestoneTemplateView>[] milestonePrefabs = [];
    private Template<DailyQuestMilestoneTemplateView>[] rewardedMilestonePrefabs = [];
    private TextLabel timerText = null!;
    private TextLabel titleText = null!;
    private TextLabel resetsInText = null!;
    private TextLabel activityPointsLabelText = null!;
    private TextLabel activityPointsText = null!;
    private Image activityFill = null!;
    private UITextButtonView claimAllButton = null!;
    private RectTransform _questContent = null!;
    private RectTransform _milestonesRoot = null!;
    private RectTransform _rewardedMilestonesRoot = null!;

    // Each is raised with the id of the quest or the milestone.
    public event Action<int>? QuestClaimRequested;

    public event Action<int>? QuestGoRequested;

    public event Action<int>? MilestoneClaimRequested;

    public event Action<int>? RewardedMilestoneClaimRequested;

    public event Action? ClaimAllRequested;

    /// <summary>
    /// Brings the whole popup in line with the data. Both arguments are checked before anything is
    /// changed, so a null leaves the display as it was.
    /// </summary>
    public void Render(DailyQuestsPresentationData data, IRewardVisuals rewardVisualService)
    {
        ArgumentNullException.ThrowIfNull(data);
        ArgumentNullException.ThrowIfNull(rewardVisualService);
        RenderQuests(data.Quests);
        RenderMilestones(
            data.Milestones, _milestones, milestonePrefabs, _milestonesRoot, "Milestone_", isRewarded: false, data.HasAdSkipTicket, rewardVisualService);
        RenderMilestones(
            data.RewardedMilestones, _rewardedMilestones, rewardedMilestonePrefabs, _rewardedMilestonesRoot, "RewardedMilestone_", isRewarded: true,
            data.HasAdSkipTicket, rewardVisualService);
        titleText.Text = GameLocalization.GetText(LocalizationKeys.Quests.DAILY_QUEST_TITLE);
        resetsInText.Text = GameLocalization.GetText(LocalizationKeys.Quests.RESETS_IN);
        activityPointsLabelText.Text = GameLocalization.GetText(LocalizationKeys.Quests.ACTIVITY_POINTS);
        claimAllButton.SetText(GameLocalization.GetText(LocalizationKeys.Common.CLAIM_ALL));
        claimAllButton.SetInteractable(data.CanClaimAll);
        // Needs the milestone views that were created and rendered above, and sets their states
        // again by the points on display instead of the final ones.
        RenderActivityProgress(data);
    }

    public void SetRemainingTime(string? text) => timerText.Text = text;

    /// <summary>Marks a milestone as claimed without waiting for the next render.</summary>
    public void MarkMilestoneClaimed(int milestoneId, bool rewarded)
    {
        // The flag picks the list, so an id is looked up only among milestones of its own kind. An
        // unknown id changes nothing.
        foreach (var milestone in rewarded ? _rewardedMilestones : _milestones)
        {
            if (milestone.MilestoneId == milestoneId) milestone.MarkClaimed();
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        claimAllButton.Button.Clicked += HandleClaimAllClicked;
        // Only reported here; RenderMilestones throws once there is a milestone to show and no
        // prefab for it.
        if (milestonePrefabs.Length == 0) Log.Error("DailyQuestsPopupWindow requires milestone prefabs.", this);
        if (rewardedMilestonePrefabs.Length == 0) Log.Error("DailyQuestsPopupWindow requires rewarded milestone prefabs.", this);
    }

    // What can be claimed stands at the top.
    protected override void OnEnable() => _questContent.AnchoredPosition = _questContent.AnchoredPosition with { Y = 0f };

    /// <summary>
    /// Also stops a running tween, which would otherwise go on writing to the closed window.
    /// </summary>
    protected override void OnDisable() => ForgetActivityPoints();

    /// <summary>
    /// Gives each quest one card in the order of the data, and keeps a card with its quest when
    /// that order changes.
    /// </summary>
    private void RenderQuests(IReadOnlyList<DailyQuestPresentationData> quests)
    {
        while (_questItems.Count < quests.Count)
        {
            var card = Templates.Create(questItemPrefab, _questContent, _objectResolver);
            // Bound once, at creation. The lambdas read the events at the time of the click, so
            // handlers added later are reached too.
            card.Bind(id => QuestClaimRequested?.Invoke(id), id => QuestGoRequested?.Invoke(id));
            _questItems.Add(card);
        }

        for (var i = 0; i < _questItems.Count; i++)
        {
            // A card moves with its quest, or a double click would find the next quest behind the same button.
            var own = i < quests.Count ? _questItems.FindIndex(i, card => card.QuestId == quests[i].QuestId) : -1;
            // The search starts at i, so places already filled stay untouched. Cards A, B, C for
            // the order B, C, A become B, A, C and then B, C, A. If no card has the quest, the
            // index is -1 and the card at i takes it over.
            if (own > i) (_questItems[i], _questItems[own]) = (_questItems[own], _questItems[i]);
            // The swap changes only the list; the sibling index carries the order over to the
            // objects on screen.
            _questItems[i].Transform.SiblingIndex = i;
            _questItems[i].Name = $"QuestItem_{i}";
            _questItems[i].Object.SetActive(i < quests.Count);
            if (i < quests.Count) _questItems[i].Render(quests[i]);
        }
    }

    /// <summary>
    /// Serves both rows of milestones. The caller passes the list, prefabs and root that belong
    /// together, and isRewarded chooses the event, the look and the spacing.
    /// </summary>
    private void RenderMilestones(
        IReadOnlyList<DailyQuestMilestonePresentationData> milestones, List<DailyQuestMilestoneTemplateView> views,
        Template<DailyQuestMilestoneTemplateView>[] prefabs, RectTransform root, string name, bool isRewarded, bool hasAdSkipTicket,
        IRewardVisuals rewardVisualService)
    {
        if (milestones.Count > 0 && prefabs.Length == 0)
            throw new InvalidOperationException($"Daily quests {(isRewarded ? "rewarded " : "")}milestone prefab list is empty.");
        while (views.Count < milestones.Count)
        {
            // Views past the end of the prefab list use the last one: with two prefabs, the views
            // 0, 1 and 2 take the prefabs 0, 1 and 1.
            var view = Templates.Create(prefabs[Math.Min(views.Count, prefabs.Length - 1)], root, _objectResolver);
            view.Name = name + views.Count;
            // The event is chosen at the click, by the row for which the view was created; views
            // are not shared between the rows.
            view.Bind(id => (isRewarded ? RewardedMilestoneClaimRequested : MilestoneClaimRequested)?.Invoke(id));
            views.Add(view);
        }

        for (var i = 0; i < views.Count; i++)
        {
            views[i].Object.SetActive(i < milestones.Count);
            if (i >= milestones.Count) continue;
            views[i].SetRewarded(isRewarded, hasAdSkipTicket);
            views[i].Render(milestones[i], rewardVisualService);
            // Set at each render, since the place of a daily milestone depends on how many there
            // are.
            views[i].SetHorizontalPosition(PositionOf(i, milestones.Count, isRewarded));
        }
    }

    /// <summary>A milestone's x position: daily ones are spread over the bar, rewarded ones have a fixed spacing.</summary>
    private static float PositionOf(int index, int count, bool isRewarded)
    {
        // Gives -12, 158, 328 and so on, whatever the count.
        if (isRewarded) return FirstRewardedMilestonePosition + RewardedMilestoneSpacing * index;
        // Four milestones are 225 apart, at -335, -110, 115 and 340. A single one stands in the
        // middle, which also avoids a division by zero.
        return count == 1 ? 0f : FirstMilestonePosition + MilestonesWidth * index / (count - 1);
    }

    private void HandleClaimAllClicked() => ClaimAllRequested?.Invoke();
}
