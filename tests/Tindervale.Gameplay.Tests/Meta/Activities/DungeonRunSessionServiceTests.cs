/*
 * Follows a dungeon launch through the session service: queued, activated, then turned into a
 * pending return to the activity. Rewards to show on that return are held beside it. Pending
 * values are handed over once, so a second attempt to consume them reports nothing.
 */
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Activities;

public sealed class DungeonRunSessionServiceTests
{
    private readonly DungeonRunSessionService _session = new();

    [Fact]
    public void A_chosen_level_waits_then_is_played_then_is_over()
    {
        _session.QueueLaunch("hell", 1);
        // A later choice replaces the one still waiting, so level index 2 is activated and not 1.
        _session.QueueLaunch("hell", 2);
        Assert.False(_session.HasActiveLaunch);
        Assert.True(_session.TryActivatePendingLaunch(out var launch));
        Assert.Equal(("hell", 2), (launch.ActivityId, launch.LevelIndex));

        _session.QueueLaunch(null, 5);
        // Cancelling touches only the waiting launch; the active one keeps its level index 2.
        _session.CancelPendingLaunch();
        Assert.False(_session.TryActivatePendingLaunch(out _));
        Assert.True(_session.TryGetActiveLaunch(out launch));
        Assert.Equal(2, launch.LevelIndex);

        _session.QueuePendingReturnFromActiveLaunch();
        Assert.False(_session.HasActiveLaunch);
        Assert.True(_session.TryConsumePendingReturnActivityId(out var activityId));
        Assert.Equal("hell", activityId);
        Assert.False(_session.TryConsumePendingReturnActivityId(out _));
    }

    [Fact]
    public void Rewards_to_show_are_copies_and_shown_once()
    {
        var reward = new Reward(RewardKind.Currency, "soft", 10);
        _session.SetPendingReturnRewardFlights([reward, null]);
        // The reward is changed after being handed over, yet 10 is shown, so the service holds its
        // own copy. The null entry is dropped.
        reward.ChangeAmount(99);
        Assert.True(_session.TryConsumePendingReturnRewardFlights(out var shown));
        Assert.Equal(10, Assert.Single(shown).Amount);
        Assert.False(_session.TryConsumePendingReturnRewardFlights(out _));

        _session.SetPendingReturnRewardFlights([reward]);
        // Queueing a new launch discards rewards still waiting to be shown.
        _session.QueueLaunch("hell", 0);
        Assert.False(_session.TryConsumePendingReturnRewardFlights(out _));
    }
}
