/*
 * Finds the reward source that an ad-skip ticket is booked under and tells which sources have a
 * price outside battle. Resolve first asks MetaShopRewardedAdPlacementResolver, which recognizes
 * shop items by their prefix, and then looks in the fixed table, where case matters. A placement
 * found in neither gives Unknown.
 */
using System.Collections.Frozen;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Services.Ads;

/// <summary>Maps a placement to the reward source under which its ad-skip ticket is spent, and to the price that applies.</summary>
internal static class AdSkipTicketSources
{
    /// <summary>
    /// The dungeons' placements are appended from DungeonAdPlacements.ByActivityId, so a dungeon
    /// added there is covered here as well. Their doubled rewards and revives share the sources of
    /// the ordinary ones; TryNext and JustTake get no entry from it. Each dungeon needs its own
    /// RewardX2 and Revive names, since ToDictionary throws on a repeated key, and that would make
    /// this class unusable.
    /// </summary>
    private static readonly FrozenDictionary<string, RewardSource> s_byPlacement = new Dictionary<string, RewardSource>
    {
        [RewardedAdPlacements.Revive] = RewardSource.AdSkipTicketRevive,
        [RewardedAdPlacements.EnergyRefill] = RewardSource.AdSkipTicketEnergyRefill,
        [RewardedAdPlacements.PerkChoiceReroll] = RewardSource.AdSkipTicketPerkChoiceReroll,
        [RewardedAdPlacements.RvClaimAllPerks] = RewardSource.AdSkipTicketRvClaimAllPerks,
        [RewardedAdPlacements.OwnedPerksUpgrade] = RewardSource.AdSkipTicketOwnedPerksUpgrade,
        [RewardedAdPlacements.X2GameSpeed] = RewardSource.AdSkipTicketX2GameSpeed,
        [RewardedAdPlacements.AutoGrind] = RewardSource.AdSkipTicketAutoGrind,
        [RewardedAdPlacements.ResultRewardX2] = RewardSource.AdSkipTicketResultRewardX2,
        [RewardedAdPlacements.WeaponInfoUpgradeKills] = RewardSource.AdSkipTicketWeaponInfoUpgradeKills,
        [RewardedAdPlacements.RvPawnDuplicate] = RewardSource.AdSkipTicketRvPawnDuplicate,
        [RewardedAdPlacements.RvPawnNoAp] = RewardSource.AdSkipTicketRvPawnNoAp,
        [RewardedAdPlacements.RvBossPairUpgrade] = RewardSource.AdSkipTicketRvBossPairUpgrade,
        [RewardedAdPlacements.RvLastMergedNoDuplicateOffer] = RewardSource.AdSkipTicketRvLastMergedNoDuplicateOffer,
        [RewardedAdPlacements.RvRerollExtraOffer] = RewardSource.AdSkipTicketRvRerollExtraOffer,
        [RewardedAdPlacements.RvBaseHpRestore] = RewardSource.AdSkipTicketRvBaseHpRestore,
        [RewardedAdPlacements.RvAbilityCooldown] = RewardSource.AdSkipTicketRvAbilityCooldown,
        [RewardedAdPlacements.RvReroll] = RewardSource.AdSkipTicketRvReroll,
        [RewardedAdPlacements.ShopEnergy] = RewardSource.AdSkipTicketShopEnergy,
        [RewardedAdPlacements.ShopSoft] = RewardSource.AdSkipTicketShopSoft,
        [RewardedAdPlacements.ShopHard] = RewardSource.AdSkipTicketShopHard,
        [RewardedAdPlacements.ShopAdsTicket] = RewardSource.AdSkipTicketShopAdsTicket,
        [RewardedAdPlacements.ShopTrainingTicket] = RewardSource.AdSkipTicketShopTrainingTicket,
        [RewardedAdPlacements.ShopWeaponTokenReroll] = RewardSource.AdSkipTicketShopWeaponTokenReroll,
    }
    .Concat(DungeonAdPlacements.ByActivityId.Values.ToDictionary(dungeon => dungeon.RewardX2, _ => RewardSource.AdSkipTicketResultRewardX2))
    .Concat(DungeonAdPlacements.ByActivityId.Values.ToDictionary(dungeon => dungeon.Revive, _ => RewardSource.AdSkipTicketRevive))
    .ToFrozenDictionary(StringComparer.Ordinal);

    /// <summary>Returns a placement's ticket source. Placements without one, such as those of daily quests, are spent as unknown.</summary>
    public static RewardSource Resolve(string place) =>
        MetaShopRewardedAdPlacementResolver.TryResolveAdSkipTicketSource(place, out var source)
            ? source
            : s_byPlacement.GetValueOrDefault(place, RewardSource.Unknown);

    /// <summary>
    /// The shop sources are tested as a range of enum values, with both ends included. The numeric
    /// order of RewardSource therefore matters: a member placed between ShopEnergy and
    /// ShopTrainingTicket counts as having such a price without being named here. The remaining
    /// sources are matched one by one.
    /// </summary>
    public static bool HasNonBattlePrice(RewardSource source) => source
        is RewardSource.AdSkipTicketEnergyRefill
        or RewardSource.AdSkipTicketWeaponInfoUpgradeKills
        or >= RewardSource.AdSkipTicketShopEnergy and <= RewardSource.AdSkipTicketShopTrainingTicket
        or RewardSource.AdSkipTicketAutoGrind
        or RewardSource.AdSkipTicketShopWeaponTokenReroll;
}
