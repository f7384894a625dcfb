/*
 * Previews the reached, unclaimed rewards of an extra track as parsed rewards, without claiming or
 * changing anything; the free track yields an empty list.
 */
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.BattlePass;

public static class BattlePassOfferRewards
{
    /// <summary>What taking a track would bring at once, up the ladder.</summary>
    public static List<Reward> GetRewardsToOpen(this BattlePassService battlePassService, BattlePassTrack track)
    {
        var rewards = new List<Reward>();
        foreach (var candidate in battlePassService.GetReachedUnclaimedRewardsForTrack(track))
        {
            // Unparsable entries are left out silently; the service logs them when claiming.
            if (RewardNamespaceIdParser.TryParse(candidate.Reward.RewardType, candidate.Reward.RewardAmount, out var reward, out _)) rewards.Add(reward);
        }

        return rewards;
    }
}
