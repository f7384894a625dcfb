/*
 * Checks which weapon the shop offers to help a merge, once for a boss wave and once for a single
 * weapon without a partner. Backpacks and shops are written as short texts such as "A1 B3", a
 * letter for the weapon and a digit for the tier, which Pack turns into placements.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle.Shop;

public sealed class MergeHelpOffersTests
{
    /// <summary>
    /// A copy of A1 next to A1 A2 A3 merges three times, up to tier 4. That beats the two merges
    /// from B2, and among single merges the highest tier wins. Tier 4 cannot merge.
    /// </summary>
    [Theory]
    [InlineData("A1 A2 A3", "A1")]
    [InlineData("A1 A2 B2 B3", "B2")]
    [InlineData("B2 B3 A1 A2 A3", "A1")]
    [InlineData("A1 B3 C2 D4", "B3")]
    [InlineData("A4", null)]
    [InlineData("", null)]
    public void A_boss_wave_offers_what_merges_furthest(string backpack, string? offered)
    {
        var candidate = MergeHelpOffers.PickForBossWave(new BackpackStateData { placements = Pack(backpack) });
        Assert.Equal(offered, candidate is { } found ? found.WeaponId + found.LowerTier : null);
    }

    [Theory]
    [InlineData("A2", "", true)]
    [InlineData("A2 A1 B2", "A1 B2", true)]
    [InlineData("A2 a2", "", false)]
    [InlineData("A2", "a2", false)]
    [InlineData("A4", "", false)]
    public void A_merged_weapon_without_a_partner_is_offered_one(string backpack, string shop, bool isOffered)
    {
        var offers = Pack(shop).ConvertAll(place => new ShopOfferData { weaponId = place.item.itemId, level = place.item.tier });
        // "0" is the instanceId that Pack gives the first weapon, the one a partner is sought for.
        // Ids match without regard to case, and a partner may lie in the backpack or the shop.
        Assert.Equal(isOffered, MergeHelpOffers.FindWithoutPartner(Pack(backpack), "0", offers) is not null);
    }

    /// <summary>Weapons of one letter, each with its tier.</summary>
    private static List<BackpackPlacementData> Pack(string weapons) =>
    [
        .. weapons.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select((weapon, i) => new BackpackPlacementData
        {
            item = new BackpackItemData { instanceId = $"{i}", itemId = weapon[..1], tier = weapon[1] - '0' },
        }),
    ];
}
