using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Battle.Shop;

/// <summary>A weapon that would set off merges, if the player had it.</summary>
/// <param name="LowerTier">The tier in which the weapon is offered.</param>
/// <param name="ChainLength">How many consecutive tiers, from the offered one up, the player owns.</param>
public readonly record struct BossPairRewardedOfferCandidate(string WeaponId, int LowerTier, int ChainLength)
{
    public int HighestTier => LowerTier + ChainLength - 1;

    internal bool IsAsGoodAs(BossPairRewardedOfferCandidate other) =>
        ChainLength == other.ChainLength && HighestTier == other.HighestTier;

    internal bool IsBetterThan(BossPairRewardedOfferCandidate other) =>
        ChainLength > other.ChainLength || (ChainLength == other.ChainLength && HighestTier > other.HighestTier);
}

/// <summary>Finds the weapons that the shop offers for an ad because they would merge with what lies in the backpack.</summary>
public static class MergeHelpOffers
{
    private const int HighestOfferedTier = BackpackItemData.HighestTier - 1;

    /// <summary>
    /// The weapon that sets off the longest chain of merges, and of equal ones the chain that ends highest. Without any chain
    /// it is one of the best weapons. Ties are broken at random.
    /// </summary>
    public static BossPairRewardedOfferCandidate? PickForBossWave(BackpackStateData? backpack)
    {
        var tiersByWeaponId = new OrderedDictionary<string, int>(StringComparer.Ordinal);
        var fallbacks = new List<BossPairRewardedOfferCandidate>();
        foreach (var placement in backpack?.placements ?? [])
        {
            if (placement?.item is not { tier: >= 1 and <= HighestOfferedTier } item || string.IsNullOrWhiteSpace(item.itemId)) continue;
            tiersByWeaponId[item.itemId] = tiersByWeaponId.GetValueOrDefault(item.itemId) | 1 << item.tier;
            AddIfBest(fallbacks, new BossPairRewardedOfferCandidate(item.itemId, item.tier, 1));
        }

        var chains = new List<BossPairRewardedOfferCandidate>();
        foreach (var (weaponId, tiers) in tiersByWeaponId)
        {
            for (var lower = 1; lower < HighestOfferedTier; lower++)
            {
                var length = 0;
                while (lower + length <= HighestOfferedTier && (tiers & 1 << (lower + length)) != 0) length++;
                if (length > 1) AddIfBest(chains, new BossPairRewardedOfferCandidate(weaponId, lower, length));
            }
        }

        if (chains.Count == 0) chains = fallbacks;
        return chains.Count > 0 ? chains[EngineRandom.Range(0, chains.Count)] : null;
    }

    /// <summary>The weapon, if the player has no other that it could merge with, neither in the backpack nor on offer.</summary>
    public static BackpackItemData? FindWithoutPartner(
        IReadOnlyList<BackpackPlacementData>? placements, string? instanceId, IReadOnlyList<ShopOfferData> offers)
    {
        var weapon = Find(placements, item => string.Equals(item.instanceId, instanceId, StringComparison.Ordinal));
        if (weapon is not { tier: <= HighestOfferedTier } || string.IsNullOrWhiteSpace(weapon.itemId)) return null;
        foreach (var offer in offers)
        {
            if (offer.level == weapon.tier && offer.IsFor(weapon.itemId)) return null;
        }

        return Find(placements, item => item != weapon && item.tier == weapon.tier && IsSameKind(item, weapon)) is null ? weapon : null;
    }

    private static bool IsSameKind(BackpackItemData a, BackpackItemData b) =>
        string.Equals(a.itemId, b.itemId, StringComparison.OrdinalIgnoreCase);

    private static BackpackItemData? Find(IReadOnlyList<BackpackPlacementData>? placements, Predicate<BackpackItemData> isMeant)
    {
        for (var i = 0; i < placements?.Count; i++)
        {
            if (placements[i]?.item is { } item && isMeant(item)) return item;
        }

        return null;
    }

    /// <summary>Keeps only the best candidates, ties included.</summary>
    private static void AddIfBest(List<BossPairRewardedOfferCandidate> best, BossPairRewardedOfferCandidate candidate)
    {
        if (best.Count > 0 && candidate.IsBetterThan(best[0])) best.Clear();
        if (best.Count == 0 || candidate.IsAsGoodAs(best[0])) best.Add(candidate);
    }
}
