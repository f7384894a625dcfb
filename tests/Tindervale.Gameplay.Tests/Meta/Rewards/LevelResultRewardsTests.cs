/*
 * Checks how a level result turns into rewards: LevelResultRewards first resolves a factor for the
 * loss or win, then Build scales the configured slots of s_level by it.
 */
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Rewards;

public sealed class LevelResultRewardsTests
{
    /// <summary>
    /// The spaces around the second id have to be trimmed, and the fourth slot, whose prefix is
    /// unknown, must pay nothing.
    /// </summary>
    private static readonly LevelRewardsAndHpConfigData s_level = new()
    {
        resultRewardId1 = "currency.soft", resultRewardAmount1 = 100,
        resultRewardId2 = " hard ", resultRewardAmount2 = 10,
        resultRewardId3 = "weapon_token.any", resultRewardAmount3 = 3,
        resultRewardId4 = "nonsense.soft", resultRewardAmount4 = 100,
    };

    /// <summary>
    /// The factor is half of completedWaves / lastWave, held at 0.5: 3 of 10 gives 0.15, so soft
    /// 15, while 3 tokens * 0.15 stay below 1 and drop out. A loss leaves hard out.
    /// </summary>
    [Theory]
    [InlineData(3, 10, "soft 15")]
    [InlineData(7, 10, "soft 35, any 1")]
    [InlineData(12, 10, "soft 50, any 1")]
    [InlineData(3, 0, "")]
    public void A_loss_pays_by_the_waves_that_were_won(int completedWaves, int lastWave, string rewards) =>
        Assert.Equal(rewards, Build(LevelResultRewards.ResolveLossFactor(completedWaves, lastWave), isWin: false));

    [Theory]
    [InlineData(false, "soft 100, hard 10, any 3")]
    [InlineData(true, "soft 50, hard 5, any 1")]
    public void A_win_pays_in_full_once(bool isReplayed, string rewards) =>
        Assert.Equal(rewards, Build(LevelResultRewards.ResolveWinFactor(isReplayed), isWin: true));

    private static string Build(float factor, bool isWin) =>
        string.Join(", ", LevelResultRewards.Build(s_level, factor, isWin).Select(reward => $"{reward.Id} {reward.Amount}"));
}
