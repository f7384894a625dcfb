/*
 * Lists the ad placements of each dungeon by its activity id, and AdSkipTicketSources derives
 * ticket sources from the same table.
 */
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Services.Ads;

/// <summary>The ad placements of one dungeon.</summary>
public sealed record DungeonAdPlacements(string TryNext, string JustTake, string RewardX2, string Revive)
{
    /// <summary>
    /// Ids are matched with their case. The indexer throws for an activity that is not listed, so
    /// use TryGetValue where the id may be another one.
    /// </summary>
    public static IReadOnlyDictionary<string, DungeonAdPlacements> ByActivityId { get; } = new Dictionary<string, DungeonAdPlacements>
    {
        [LevelRewardsAndHpConfigSO.HellSourceId] = new(
            RewardedAdPlacements.PreDungeonHellTryNext, RewardedAdPlacements.PreDungeonHellJustTake,
            RewardedAdPlacements.PreDungeonHellX2Reward, RewardedAdPlacements.PreDungeonHellRevive),
        [LevelRewardsAndHpConfigSO.SewageSourceId] = new(
            RewardedAdPlacements.PreDungeonSewageTryNext, RewardedAdPlacements.PreDungeonSewageJustTake,
            RewardedAdPlacements.PreDungeonSewageX2Reward, RewardedAdPlacements.PreDungeonSewageRevive),
    };
}
