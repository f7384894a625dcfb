using Tindervale.Client.Menu.Quests;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Camp;

// The rewards for the energy that the player spends in a day.
public sealed partial class MainMenuPresenter
{
    private bool _isDailyQuestPresentationRefreshScheduled;

    private void RefreshDailyQuestPresentation()
    {
        if (!Window.IsAlive()) return;
        var progress = _dailyQuestProgressService.GetCurrentSnapshot(_dailyQuestDatabase);
        _dailyQuestDatabase.TryGetConfig(progress.ActiveConfigIndex, out var day);
        Window.DailyQuestBar.Render(
            [.. (day?.rewards ?? []).Select((reward, index) => new DailyQuestBarItemData(index, reward, StateOf(progress, reward, index)))],
            progress.SpentEnergy, day?.MaxRequiredEnergy ?? 0, _dailyQuestProgressService.GetTimeUntilNextReset,
            () => CalendarDay.KeyOf(_dateTimeService.Today), _rewardVisualService);

        static DailyQuestItemState StateOf(DailyQuestProgressSnapshot progress, DailyQuestRewardConfigData reward, int index) =>
            progress.IsRewardClaimed(index) ? DailyQuestItemState.Claimed
            : progress.SpentEnergy >= reward.requiredEnergy ? DailyQuestItemState.Reached
            : DailyQuestItemState.Locked;
    }

    /// <summary>Refreshes the energy quest bar on the next frame, once for any number of calls.</summary>
    private void ScheduleDailyQuestPresentationRefresh()
    {
        if (_isDailyQuestPresentationRefreshScheduled) return;
        _isDailyQuestPresentationRefreshScheduled = true;
        RefreshAsync().Forget(Window);

        async Task RefreshAsync()
        {
            await Frames.NextUpdate();
            _isDailyQuestPresentationRefreshScheduled = false;
            RefreshDailyQuestPresentation();
        }
    }

    private void HandleDailyQuestRewardClaimRequested(int rewardIndex)
    {
        TrackClick("claim_daily_reward");
        var progress = _dailyQuestProgressService.GetCurrentSnapshot(_dailyQuestDatabase);
        _dailyQuestDatabase.TryGetConfig(progress.ActiveConfigIndex, out var day);
        if (!_dailyQuestProgressService.CanClaim(progress, day, rewardIndex)) return;
        var row = day.rewards[rewardIndex];
        if (!RewardNamespaceIdParser.TryParse(row.rewardType, row.rewardAmount, out var reward, out var error))
        {
            Window.LogError(FormattableString.Invariant(
                $"Daily quest reward parse failed for config index {progress.ActiveConfigIndex} reward index {rewardIndex}. {error}"));
            return;
        }

        if (!_rewardService.CanApply([reward]))
        {
            Window.LogError("Daily quest reward is invalid and cannot be applied.");
            return;
        }

        _dailyQuestProgressService.MarkRewardClaimed(_dailyQuestDatabase, rewardIndex);
        var granted = _rewardService.Apply([reward], RewardSource.Quest).AppliedRewards;
        RefreshDailyQuestPresentation();
        _menuShell.OpenAsync<RewardSummaryView>(new RewardSummaryWindowArgs(granted), openSource: WindowOpenSource.UserAction).Forget(Window);
    }
}
