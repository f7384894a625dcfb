/*
 * Connects the daily quest rules with the popup: it turns the controller's state into presentation
 * data and hands it to the window in one piece. Changes of quests, ad tickets and language each
 * lead to Render, and so does a new day, which the per-frame timer notices by comparing dates.
 * Subscriptions last from OnCreated to OnDisposed, across openings, while the timer runs only
 * under the token of one opening. _isRendering and _renderedDay are what Render shares with the
 * other paths.
 */
using System.Globalization;
using Tindervale.Client.Core.Localization;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.Quests;

/// <summary>
/// Lets the window's template name its presenter by type.
/// </summary>
public sealed class DailyQuestsPresenterBinding : WindowPresenterBinding<DailyQuestsPopupWindow, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(DailyQuestsPresenter);
}

/// <summary>Shows the quests of the day, lets the player claim, and leads him to where a quest is done.</summary>
public sealed partial class DailyQuestsPresenter : WindowPresenter<DailyQuestsPopupWindow, EmptyWindowArgs>
{
    /// <summary>
    /// A state's index here is its rank on screen. It differs from the enum's numbers, in which
    /// InProgress comes first.
    /// </summary>
    private static readonly DailyQuestPresentationState[] s_renderOrder =
        [DailyQuestPresentationState.Claimable, DailyQuestPresentationState.InProgress, DailyQuestPresentationState.Claimed];

    [Inject] private readonly QuestController _questController = null!;
    [Inject] private readonly QuestConfigSO _questConfig = null!;
    [Inject] private readonly IRewardVisuals _rewardVisualService = null!;
    [Inject] private readonly DateTimeService _dateTimeService = null!;
    [Inject] private readonly RewardedAdsService _rewardedAdsService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;
    [Inject] private readonly MenuPlaces _menuPlaces = null!;
    /// <summary>
    /// Both may be missing. Then rewards are granted without a summary, and ways to other places
    /// end in closing the popup.
    /// </summary>
    [Inject(Optional = true)] private readonly MenuShell? _menuShell = null;
    [Inject(Optional = true)] private readonly MetaRouter? _metaRouter = null;

    /// <summary>Placements that were reported since the popup opened.</summary>
    private readonly HashSet<string> _trackedRewardedOffers = new(StringComparer.Ordinal);

    private LocalizationRefreshSubscription? _localizationRefreshSubscription;
    /// <summary>
    /// The date of the last render; UpdateTimer compares it with the current one.
    /// </summary>
    private DateTime _renderedDay;
    private bool _isRendering;

    /// <summary>
    /// The services' events are taken here once, not per opening, and each needs its counterpart in
    /// OnDisposed.
    /// </summary>
    protected override void OnCreated()
    {
        Window.QuestClaimRequested += HandleQuestClaimRequested;
        Window.QuestGoRequested += HandleQuestGoRequested;
        Window.MilestoneClaimRequested += HandleMilestoneClaimRequested;
        Window.RewardedMilestoneClaimRequested += HandleRewardedMilestoneClaimRequested;
        Window.ClaimAllRequested += HandleClaimAllRequested;
        _questController.Changed += HandleQuestChanged;
        _rewardedAdsService.RewardedAvailabilityChanged += HandleRewardedAvailabilityChanged;
        _rewardedAdsService.AdSkipTicketStateChanged += Render;
        _localizationRefreshSubscription = new LocalizationRefreshSubscription(Render);
        _localizationRefreshSubscription.Subscribe();
    }

    protected override void OnOpening(EmptyWindowArgs? args)
    {
        // Has to come before HandleQuestChanged, which may already report offers for this opening.
        _trackedRewardedOffers.Clear();
        HandleQuestChanged();
        // Comes after the first render, which sets the day that the timer checks. The first call
        // is made at once, so the time left is not blank for a frame.
        Frames.Every(1, firstAtOnce: true, UpdateTimer, OpenToken);
    }

    protected override void OnDisposed()
    {
        _questController.Changed -= HandleQuestChanged;
        _rewardedAdsService.RewardedAvailabilityChanged -= HandleRewardedAvailabilityChanged;
        _rewardedAdsService.AdSkipTicketStateChanged -= Render;
        _localizationRefreshSubscription?.Dispose();
    }

    /// <summary>Of two quests in one state, the mandatory one comes first, then the one that the player has begun.</summary>
    private static int ImportanceOf(QuestConfigData quest, int progress) => (quest.IsMandatory ? 0 : 2) + (progress > 0 ? 0 : 1);

    private static string ResolveQuestTitle(QuestConfigData quest)
    {
        var target = quest.TargetValue.ToString(CultureInfo.InvariantCulture);
        var title = TermTable.Translate(quest.LocalizationKey)
            ?? TermTable.Translate(QuestTitles.TermOf(quest.EventType).FullKey)
            ?? QuestTitles.StandInFor(quest);
        return GameLocalization.WithParameters(title, ("0", target), ("1", quest.FilterId));
    }

    /// <summary>Renders the popup. Guarded against re-entry, since a query may start a new day and raise the change event.</summary>
    private void Render()
    {
        // A nested call returns at once, and the outer one goes on to build the data.
        if (_isRendering) return;
        _isRendering = true;
        try
        {
            var quests = BuildQuests();
            // The threshold of the last milestone serves as the full bar, so the list has to be in
            // ascending order. Without milestones the maximum is 0, which leaves the bar empty.
            var milestones = _questController.GetActiveDailyMilestones();
            // Read after the queries above, since these may start a new day.
            _renderedDay = _dateTimeService.Today;
            Window.Render(
                new DailyQuestsPresentationData
                {
                    Quests = quests,
                    Milestones = BuildMilestones(QuestProgramType.Daily, milestones),
                    RewardedMilestones = BuildMilestones(QuestProgramType.DailyRewarded, _questConfig.DailyRewardedMilestones),
                    HasAdSkipTicket = _rewardedAdsService.HasAdSkipTicket,
                    ActivityPoints = _questController.GetActivityPoints(QuestProgramType.Daily),
                    MaxActivityPoints = milestones.Count > 0 ? milestones[^1].Threshold : 0,
                    CanClaimAll = _questController.HasClaimableQuests(QuestProgramType.Daily)
                        || milestones.Any(milestone => _questController.CanClaimMilestone(QuestProgramType.Daily, milestone.Id)),
                },
                _rewardVisualService);
        }
        finally
        {
            // Without the finally, one exception would block all later renders.
            _isRendering = false;
        }
    }

    /// <summary>
    /// Sorts by state first and by importance within a state: 0 for mandatory and begun, 1 for
    /// mandatory, 2 for begun, 3 for neither. The config travels along with the card because only
    /// it knows whether a quest is mandatory. Ties keep the controller's order.
    /// </summary>
    private IReadOnlyList<DailyQuestPresentationData> BuildQuests() =>
    [
        .. _questController.GetActiveQuests(QuestProgramType.Daily)
            .Select(quest => (Config: quest, Card: Present(quest)))
            .OrderBy(quest => Array.IndexOf(s_renderOrder, quest.Card.State))
            .ThenBy(quest => ImportanceOf(quest.Config, quest.Card.Progress))
            .Select(quest => quest.Card),
    ];

    /// <summary>
    /// Being claimed is tested before being claimable, and whatever is neither counts as in
    /// progress, even with no progress at all.
    /// </summary>
    private DailyQuestPresentationData Present(QuestConfigData quest) => new()
    {
        QuestId = quest.Id,
        Title = ResolveQuestTitle(quest),
        Progress = _questController.GetProgress(QuestProgramType.Daily, quest.Id),
        Target = quest.TargetValue,
        ActivityPoints = quest.ActivityPoints,
        IsRewardedAdQuest = quest.EventType == QuestEventType.RewardedAdViewed,
        State = _questController.IsQuestClaimed(QuestProgramType.Daily, quest.Id) ? DailyQuestPresentationState.Claimed
            : _questController.CanClaimQuest(QuestProgramType.Daily, quest.Id) ? DailyQuestPresentationState.Claimable
            : DailyQuestPresentationState.InProgress,
    };

    /// <summary>
    /// Builds one row from the given program's own points and claims. The result may be shorter
    /// than the input.
    /// </summary>
    private List<DailyQuestMilestonePresentationData> BuildMilestones(QuestProgramType program, IReadOnlyList<QuestMilestoneConfigData> milestones)
    {
        var points = _questController.GetActivityPoints(program);
        var shown = new List<DailyQuestMilestonePresentationData>();
        foreach (var milestone in milestones)
        {
            // A milestone for which no reward can be found is left out, and the remaining ones
            // close up.
            if (!_questController.TryGetMilestoneReward(program, milestone.Id, out var reward)) continue;
            // Whether it was claimed is derived: reached, but not claimable any more. At 60
            // points, a threshold of 40 that cannot be claimed counts as claimed, while one of 80
            // is neither.
            var canClaim = _questController.CanClaimMilestone(program, milestone.Id);
            shown.Add(new DailyQuestMilestonePresentationData
            {
                MilestoneId = milestone.Id,
                Threshold = milestone.Threshold,
                Reward = reward,
                CanClaim = canClaim,
                IsClaimed = !canClaim && points >= milestone.Threshold,
            });
        }

        return shown;
    }

    private void UpdateTimer()
    {
        var now = _dateTimeService.Now;
        // At midnight this replaces the quests of the old day while the popup stays open.
        if (now.Date != _renderedDay) Render();
        var left = CalendarDay.TimeLeft(now);
        // Seconds are dropped: 5 hours, 7 minutes and 50 seconds give "05" and "07". Hours come
        // from the total, so they would not wrap at 24, and they never go below 0.
        Window.SetRemainingTime(GameLocalization.GetText(
            LocalizationKeys.Common.HoursMinutes,
            (LocalizationParamsExtension.HoursParameterKey, Math.Max(0, (int)left.TotalHours).ToString("00", CultureInfo.InvariantCulture)),
            (LocalizationParamsExtension.MinutesParameterKey, left.Minutes.ToString("00", CultureInfo.InvariantCulture))));
    }

    private void TrackClick(string element) => _analyticsService.TrackClick(Window.Id, element);

    /// <summary>
    /// Used for the opening as well as for changes, as both may bring new quests and with them new
    /// offers.
    /// </summary>
    private void HandleQuestChanged()
    {
        Render();
        TrackRewardedOffers();
    }
}
