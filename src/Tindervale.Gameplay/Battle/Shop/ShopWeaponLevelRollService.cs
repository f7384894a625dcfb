/*
 * Turns the weapons in the backpack into relative tier weights and draws a tier from such weights.
 * CalculateWeights sums the cells that each tier covers and applies the bonus of the bound perk
 * provider; RollLevel works only on the weights and the random source it is given, so the two can
 * be called apart.
 */
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Battle.Shop;

/// <summary>Relative weights of the four tiers.</summary>
public readonly record struct ShopWeaponLevelWeights(double level1, double level2, double level3, double level4);

/// <summary>The authored weights of an offer for an ad: the best tier the player has, or one below it.</summary>
public sealed class RewardedPawnTierWeights
{
    public int maxTierWeight = 30;
    public int lowerTierWeight = 70;
}

/// <summary>Rolls the tier of an offer. The more strong weapons fill the backpack, the more the shop offers.</summary>
public sealed class ShopWeaponLevelRollService
{
    private Func<GlobalPerkCombatStats>? _getPerkStats;

    public void BindGlobalPerkCombatStatsProvider(Func<GlobalPerkCombatStats>? provider) => _getPerkStats = provider;

    public ShopWeaponLevelWeights CalculateWeights(BackpackStateData? backpackState)
    {
        Span<int> cells = stackalloc int[BackpackItemData.HighestTier + 1];
        foreach (var placement in backpackState?.placements ?? [])
        {
            // Placements without an item, without cells or with a tier out of range add nothing.
            if (placement?.item is { shape.HasCells: true, tier: >= 1 and <= BackpackItemData.HighestTier } item)
                cells[item.tier] += item.shape.occupiedCells.Count;
        }

        // Cells count, not weapons. Four cells of tier 1 and two of tier 2 give level2 = 0.5 * 2 +
        // 0.25 * 4 = 2 and level3 = 0.5 * (0.25 * 2 + 0.125 * 4) = 0.5, against the fixed 100 of
        // level 1.
        var level2 = cells[4] + 0.75 * cells[3] + 0.5 * cells[2] + 0.25 * cells[1];
        var level3 = 0.5 * (0.75 * cells[4] + 0.5 * cells[3] + 0.25 * cells[2] + 0.125 * cells[1]);
        // Without a provider, or with a negative bonus, the factor is 1; a bonus of 0.5 makes it
        // 1.5.
        var factor = 1.0 + Math.Max(0f, _getPerkStats?.Invoke().higherLevelShopWeightsMultiplier ?? 0f);
        return new ShopWeaponLevelWeights(100.0, level2 * factor, level3 * factor, 0.0);
    }

    public int RollLevel(ShopWeaponLevelWeights weights, Random random)
    {
        ArgumentNullException.ThrowIfNull(random);
        var total = weights.level1 + weights.level2 + weights.level3 + weights.level4;
        // The negated test catches NaN as well as totals of zero or less.
        if (!(total > 0.0))
        {
            Log.Error("ShopWeaponLevelRollService received non-positive total weight. Falling back to level 1.");
            return 1;
        }

        // The weights lie end to end: with 100, 2, 0.5 and 0, a roll of 101 is 1 past level 1,
        // under 2, and gives tier 2.
        var roll = random.NextDouble() * total;
        if (roll < weights.level1) return 1;
        if (roll - weights.level1 < weights.level2) return 2;
        return roll - weights.level1 - weights.level2 < weights.level3 ? 3 : 4;
    }

    public void LogWeights(ShopWeaponLevelWeights weights) => Log.Info(string.Create(
        CultureInfo.InvariantCulture,
        $"Shop level weights: L1={weights.level1} L2={weights.level2} L3={weights.level3} L4={weights.level4}"));
}
