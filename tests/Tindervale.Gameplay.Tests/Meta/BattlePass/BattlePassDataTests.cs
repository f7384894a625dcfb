/*
 * Checks the battle pass data apart from the service: when the pass becomes visible or open, how
 * the configured ladder is put in order, and what the saved state accepts. The state methods
 * return whether anything changed, and the tests rely on that to tell a first claim from a
 * repeated one.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.BattlePass;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.BattlePass;

public sealed class BattlePassDataTests
{
    [Theory]
    [InlineData(1, 5, 0, BattlePassAvailability.Hidden)]
    [InlineData(1, 5, 4, BattlePassAvailability.Preview)]
    [InlineData(1, 5, 5, BattlePassAvailability.Open)]
    [InlineData(-3, 2, 0, BattlePassAvailability.Preview)]
    [InlineData(4, 1, 3, BattlePassAvailability.Hidden)]
    [InlineData(4, 1, 4, BattlePassAvailability.Open)]
    public void The_pass_opens_by_completed_levels(int previewFrom, int openFrom, int completed, BattlePassAvailability expected)
    {
        var config = DataAsset.Create<BattlePassConfigSO>();
        config.preOpenCompletedLevelCount = previewFrom;
        config.openCompletedLevelCount = openFrom;
        Assert.Equal(expected, config.GetAvailability(completed));
    }

    [Fact]
    public void The_ladder_is_sorted_and_keeps_the_first_of_two_equal_steps()
    {
        using var log = new LogRecorder();
        var config = new BattlePassConfigSO();
        // The JSON lists levels 3, 1 and 3. Only the first entry for 3 carries 7 XP and a Plus
        // reward, so finding both shows which of the two was kept.
        ContentJson.Fill(config, """{"levels":[{"level":3,"requiredXp":7,"rewards":[{"track":"Plus","rewardType":"currency.soft","rewardAmount":5}]},{"level":1},{"level":3}]}""", "pass");

        Assert.Equal(3, config.MaxLevel);
        Assert.True(config.TryGetLevel(3, out var level));
        Assert.Equal(7, level.RequiredXp);
        Assert.True(level.TryGetReward(BattlePassTrack.Plus, out var reward));
        Assert.Equal(5, reward.RewardAmount);
        Assert.False(level.TryGetReward(BattlePassTrack.Free, out _));
        Assert.Equal(["BattlePassConfigSO found duplicate level 3. Keeping the first entry."], log.Texts);
    }

    [Fact]
    public void A_reward_is_claimed_once_and_a_reset_forgets_all()
    {
        var state = new BattlePassStateData();
        // Reset returns false on a state that is already blank, and true once there is something
        // to clear.
        Assert.False(state.Reset());
        // Claims are refused for a level below 1 and for a track value outside the known tracks.
        Assert.False(state.TryMarkRewardClaimed(0, BattlePassTrack.Free));
        Assert.False(state.TryMarkRewardClaimed(2, (BattlePassTrack)3));
        Assert.True(state.TryMarkRewardClaimed(2, BattlePassTrack.Plus));
        Assert.False(state.TryMarkRewardClaimed(2, BattlePassTrack.Plus));
        // The free track cannot be bought, so marking it purchased leaves both paid flags off.
        state.SetTrackPurchased(BattlePassTrack.Free, true);
        Assert.False(state.PlusTrackPurchased || state.EliteTrackPurchased);
        Assert.True(state.Reset());
        Assert.False(state.IsRewardClaimed(2, BattlePassTrack.Plus));
    }
}
