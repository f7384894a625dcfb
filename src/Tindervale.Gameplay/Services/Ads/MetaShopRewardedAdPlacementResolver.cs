/*
 * Recognizes a shop item's placement by its prefix and gives the shared placement and ticket
 * source for it. The public methods all go through TryFind and differ only in which result they
 * hand on and in what they do when nothing matches.
 */
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Services.Ads;

/// <summary>Maps shop items to the ad placements that they share, by the prefix of the item's own placement name.</summary>
public static class MetaShopRewardedAdPlacementResolver
{
    public const string ShopEnergyPrefix = "shop_energy_";
    public const string ShopSoftPrefix = "shop_soft_";
    public const string ShopHardPrefix = "shop_hard_";
    public const string ShopAdsTicketPrefix = "shop_ads_ticket_";
    public const string ShopTrainingTicketPrefix = "shop_training_ticket_";

    /// <summary>
    /// The first matching prefix wins. None of these begins with another, so their order is free
    /// until one does.
    /// </summary>
    private static readonly (string Prefix, string Placement, RewardSource TicketSource)[] s_items =
    [
        (ShopEnergyPrefix, RewardedAdPlacements.ShopEnergy, RewardSource.AdSkipTicketShopEnergy),
        (ShopSoftPrefix, RewardedAdPlacements.ShopSoft, RewardSource.AdSkipTicketShopSoft),
        (ShopHardPrefix, RewardedAdPlacements.ShopHard, RewardSource.AdSkipTicketShopHard),
        (ShopAdsTicketPrefix, RewardedAdPlacements.ShopAdsTicket, RewardSource.AdSkipTicketShopAdsTicket),
        (ShopTrainingTicketPrefix, RewardedAdPlacements.ShopTrainingTicket, RewardSource.AdSkipTicketShopTrainingTicket),
    ];

    /// <summary>The placement to ask for; names that belong to no shop item stay as they are.</summary>
    public static string ResolveRewardedPlacement(string? placement) =>
        TryFind(placement, out var resolved, out _) ? resolved : placement ?? "";

    /// <summary>
    /// Gives false and an empty string for other names, where ResolveRewardedPlacement returns the
    /// name itself.
    /// </summary>
    public static bool TryResolveAnalyticsPlacement(string? placement, out string analyticsPlacement) =>
        TryFind(placement, out analyticsPlacement, out _);

    public static bool TryResolveAdSkipTicketSource(string? placement, out RewardSource source) => TryFind(placement, out _, out source);

    private static bool TryFind(string? placement, out string resolved, out RewardSource ticketSource)
    {
        foreach (var item in s_items)
        {
            // Case is ignored, but the closing underscore is required: "Shop_Energy_2" matches,
            // "shop_energy" does not. Null matches nothing.
            if (placement is null || !placement.StartsWith(item.Prefix, StringComparison.OrdinalIgnoreCase)) continue;
            (_, resolved, ticketSource) = item;
            return true;
        }

        (resolved, ticketSource) = ("", RewardSource.Unknown);
        return false;
    }
}
