using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>
/// Carries a level's rewards from the battle to the menu, which grants them and lets them fly to their counters.
/// Until then the save lists them as unpaid.
/// </summary>
public sealed class PendingMenuRewardFlightService(ProjectSaveState projectSaveState)
{
    private List<Reward> _pendingRewards = [];
    private bool _hasPendingPostBattleReturn;

    public bool HasPendingRewards => _pendingRewards.Count > 0;

    /// <summary>Queues copies of the rewards, adding to any that the menu has not taken yet.</summary>
    public void SetPendingRewards(IReadOnlyList<Reward?>? rewards) =>
        _pendingRewards.AddRange((rewards ?? []).OfType<Reward>().Select(reward => reward.Clone()));

    /// <summary>Hands the rewards over; from then on they are the caller's to grant.</summary>
    public bool TryConsume([NotNullWhen(true)] out IReadOnlyList<Reward>? rewards)
    {
        rewards = HasPendingRewards ? _pendingRewards : null;
        _pendingRewards = [];
        return rewards is not null;
    }

    /// <summary>Grants without a flight what no menu has taken yet.</summary>
    public void GrantPending(RewardService rewardService)
    {
        if (TryConsume(out var rewards)) Grant(rewardService, rewards);
    }

    /// <summary>Grants result rewards and removes them from the unpaid list.</summary>
    public void Grant(RewardService rewardService, IReadOnlyList<Reward> rewards)
    {
        projectSaveState.UnpaidResultRewards.Settle(rewards);
        rewardService.Apply(rewards, RewardSource.LevelResult);
    }

    /// <summary>Grants what the last session left unpaid. To be called once, after the save was loaded.</summary>
    public void GrantUnpaid(RewardService rewardService) =>
        Grant(rewardService, [.. projectSaveState.UnpaidResultRewards.Rewards.Select(reward => reward.Clone())]);

    /// <summary>Marks the next menu entry as a return from a finished battle.</summary>
    public void MarkPostBattleReturn() => _hasPendingPostBattleReturn = true;

    /// <summary>Returns true once after <see cref="MarkPostBattleReturn"/>.</summary>
    public bool TryConsumePostBattleReturn()
    {
        var wasMarked = _hasPendingPostBattleReturn;
        _hasPendingPostBattleReturn = false;
        return wasMarked;
    }
}
