/*
 * Handles the clicks and ad offers of the popup. Each handler reports the click, asks the quest
 * controller or the ad service to act, and reports a success separately when there was one.
 * Milestone rewards end in ShowRewards, while a quest's "go" button either shows an ad or leaves
 * for another place in the menu. Offers of ads are reported through TrackRewardedOffers, with
 * _trackedRewardedOffers guarding against repeats.
 */
using Tindervale.Client.Menu.AutoGrind;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Services.Ads;

namespace Tindervale.Client.Menu.Quests;

// What the player does in the popup.
public sealed partial class DailyQuestsPresenter
{
    private const string CollectionSectionId = "Collection";
    private const string TalentSectionId = "Talent";
    private const string ActivitiesPopupId = "Activities";

    /// <summary>
    /// Only the ids 3, 4 and 5 have a placement. For others the null makes a claim stop with an
    /// error in the log, and makes the tracking skip the milestone.
    /// </summary>
    private static string? PlacementOf(int milestoneId) => milestoneId switch
    {
        3 => RewardedAdPlacements.DailyQuestRewardedMilestone3,
        4 => RewardedAdPlacements.DailyQuestRewardedMilestone4,
        5 => RewardedAdPlacements.DailyQuestRewardedMilestone5,
        _ => null,
    };

    private void HandleQuestClaimRequested(int questId)
    {
        TrackClick("claim_quest");
        // The cards are not redrawn here; that happens when the controller raises Changed.
        if (_questController.ClaimQuest(QuestProgramType.Daily, questId)) TrackClick("claim_quest_success");
    }

    private void HandleQuestGoRequested(int questId)
    {
        // The id may no longer belong to an active quest. Then quest is null, no ad is shown, and
        // GoToAsync falls through to closing the popup.
        var isKnown = _questController.TryGetActiveQuest(questId, out var quest);
        if (isKnown && quest!.EventType == QuestEventType.RewardedAdViewed)
        {
            // The ad itself counts for the quest.
            TrackClick("watch_quest_rewarded");
            _rewardedAdsService.ShowRewarded(RewardedAdPlacements.DailyQuest, isRewarded =>
            {
                // The callback only reports the view; it claims nothing and adds no progress.
                if (isRewarded) TrackClick("watch_quest_rewarded_success");
            });
            return;
        }

        TrackClick("go_to_quest");
        GoToAsync(quest?.EventType).Forget(Window);
    }

    /// <summary>
    /// Most quests are done in battles, which begin in the camp right below the popup. Battles also open the places that are
    /// still closed.
    /// </summary>
    private Task GoToAsync(QuestEventType? eventType) => eventType switch
    {
        QuestEventType.MiningAutoRewardCollected when _menuPlaces.IsOpen(MenuPlace.Mine) =>
            GoToPopupAsync(AutoGrindPopupArgs.WindowId, AutoGrindPopupArgs.Mining),
        QuestEventType.InstantMiningRewardCollected when _menuPlaces.IsOpen(MenuPlace.Mine) =>
            GoToPopupAsync(AutoGrindPopupArgs.WindowId, AutoGrindPopupArgs.Instant),
        QuestEventType.DungeonEntered when _menuPlaces.IsOpen(MenuPlace.Dungeons) => GoToPopupAsync(ActivitiesPopupId, EmptyWindowArgs.Instance),
        QuestEventType.PawnUpgraded => GoToSectionAsync(CollectionSectionId),
        QuestEventType.TalentUpgraded when _menuPlaces.IsOpen(MenuPlace.Talents) => GoToSectionAsync(TalentSectionId),
        _ => LeaveAsync(),
    };

    /// <summary>
    /// Replaces the top popup by another one. Without a router there is nowhere to go, so the popup
    /// is just closed.
    /// </summary>
    private async Task GoToPopupAsync(string popupId, IWindowArgs args)
    {
        if (_metaRouter is null)
        {
            await LeaveAsync();
            return;
        }

        // Awaited before the next popup opens, or the close could hit the new popup as the top
        // one.
        await _metaRouter.CloseTopPopup(WindowCloseReason.Redirect);
        await _metaRouter.OpenPopup(popupId, args);
    }

    /// <summary>
    /// The fallback applies only when there is no router, as GoTo is then not called at all.
    /// </summary>
    private Task GoToSectionAsync(string sectionId) => _metaRouter?.GoTo(sectionId) ?? LeaveAsync();

    /// <summary>
    /// Returns a finished task so that it fits the other ways out; awaiting it does not wait for a
    /// closing animation.
    /// </summary>
    private Task LeaveAsync()
    {
        Window.Close(WindowCloseReason.Back);
        return Task.CompletedTask;
    }

    private void HandleMilestoneClaimRequested(int milestoneId)
    {
        TrackClick("claim_milestone");
        ClaimMilestone(QuestProgramType.Daily, milestoneId, "claim_milestone_success");
    }

    private void HandleRewardedMilestoneClaimRequested(int milestoneId)
    {
        TrackClick("watch_milestone_rewarded");
        // Checked before the ad, so that nobody watches one for a milestone without a placement.
        if (PlacementOf(milestoneId) is not { } placement)
        {
            Log.Error($"Daily rewarded milestone '{milestoneId}' has no rewarded placement.", Window);
            return;
        }

        _rewardedAdsService.ShowRewarded(placement, isRewarded =>
        {
            // The claim depends on the ad's result: if it was not rewarded, the milestone stays as
            // it is.
            if (isRewarded) ClaimMilestone(QuestProgramType.DailyRewarded, milestoneId, "watch_milestone_rewarded_success");
        });
    }

    /// <summary>
    /// Common end of both milestone claims. The program decides where the controller looks and
    /// which row of the window is marked.
    /// </summary>
    private void ClaimMilestone(QuestProgramType program, int milestoneId, string successElement)
    {
        // A refused claim and one without rewards both end here, with no mark, no success report
        // and no reward window.
        if (!_questController.TryClaimMilestone(program, milestoneId, out var rewards) || rewards.Count == 0) return;
        Window.MarkMilestoneClaimed(milestoneId, program == QuestProgramType.DailyRewarded);
        TrackClick(successElement);
        ShowRewards(rewards);
    }

    private void HandleClaimAllRequested()
    {
        TrackClick("claim_all");

        // First the quests: their points may open milestones.
        var claimed = _questController.ClaimAllCompleted(QuestProgramType.Daily);
        var rewards = _questController.ClaimAllAvailableMilestones(QuestProgramType.Daily);
        // Quests alone count as a success too. With two quests claimed and no milestone, the
        // success is reported but ShowRewards opens nothing.
        if (claimed > 0 || rewards.Count > 0) TrackClick("claim_all_success");
        ShowRewards(rewards);
    }

    private void ShowRewards(IReadOnlyList<Reward> rewards)
    {
        // Bound to the window's destruction rather than its closing, so the summary is not
        // cancelled when the popup closes. Without a shell no summary is shown.
        if (rewards.Count > 0) _menuShell?.OpenAsync<RewardSummaryView>(new RewardSummaryWindowArgs(rewards), Window.DestroyToken).Forget(Window);
    }

    /// <summary>Reports each button for an ad once while the popup is open, as soon as it can be used.</summary>
    private void TrackRewardedOffers()
    {
        // The events that lead here stay subscribed while the popup is closed.
        if (!IsOpen) return;
        // An ad quest is on offer only while it is unclaimed and short of its target: at 2 of 3 it
        // counts, at 3 of 3 it no longer does.
        var hasAdQuest = _questController.GetActiveQuests(QuestProgramType.Daily).Any(quest =>
            quest.EventType == QuestEventType.RewardedAdViewed
            && !_questController.IsQuestClaimed(QuestProgramType.Daily, quest.Id)
            && _questController.GetProgress(QuestProgramType.Daily, quest.Id) < quest.TargetValue);
        if (hasAdQuest) TrackRewardedOffer(RewardedAdPlacements.DailyQuest);
        foreach (var milestone in _questConfig.DailyRewardedMilestones)
        {
            if (_questController.CanClaimMilestone(QuestProgramType.DailyRewarded, milestone.Id)) TrackRewardedOffer(PlacementOf(milestone.Id));
        }
    }

    private void TrackRewardedOffer(string? placement)
    {
        // Availability is checked before the placement is remembered. One that is not ready yet
        // stays unmarked, and is reported when a later call finds it available.
        if (placement is null || _trackedRewardedOffers.Contains(placement) || !_rewardedAdsService.IsRewardedPlacementAvailable(placement)) return;
        if (_trackedRewardedOffers.Add(placement)) _analyticsService.TrackRewardedOffer(placement);
    }

    private void HandleRewardedAvailabilityChanged(string placement, bool isAvailable)
    {
        // Whichever placement became available, all offers are checked again; those already
        // reported are skipped.
        if (isAvailable) TrackRewardedOffers();
    }
}
