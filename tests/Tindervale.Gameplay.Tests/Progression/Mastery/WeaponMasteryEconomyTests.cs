/*
 * Checks how weapon mastery changes coins, experience, trees and shop prices. Each test builds a
 * TestMastery from a few weapons and hand-made effect rows, then passes its context to the static
 * methods of WeaponMasteryEconomyRewards or WeaponMasteryShopDiscounts. The reward methods return
 * a number that is compared directly. The discount methods change the offers in place and return
 * whether they changed anything, so those tests look at the return value and at the offers
 * afterwards.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Tests.Combat;
using Xunit;
using Type = Tindervale.Gameplay.Progression.Mastery.WeaponMasteryEffectType;

namespace Tindervale.Gameplay.Tests.Progression.Mastery;

public sealed class WeaponMasteryEconomyTests
{
    [Fact]
    public void Mines_earn_by_their_neighbours()
    {
        var mastery = new TestMastery(
            [
                TestWeapons.Place("Mine", 1, 1, id: "w0"), TestWeapons.Place("Marine", 0, 1, id: "w1"),
                TestWeapons.Place("Marine", 2, 1, id: "w2"),
                TestWeapons.Place("Marine", 1, 0, id: "w3"), TestWeapons.Place("Mine", 4, 4, id: "w4"),
                TestWeapons.Place("Marine", 4, 5, id: "w5"),
            ],
            Row("Mine", Type.AdjacentIncomeBonus, "moneybox-05") with { coinAmount = 2 },
            Row("Mine", Type.AdjacentIncomeBonus, "other") with { coinAmount = 9 },
            Row("Mine", Type.WaveRewardPercentBonus, "global-20") with { damagePercent = 0.1f });
        // Four Marines touch a Mine, three at w0 and one at w4, and each brings 2 coins: 4 * 2 =
        // 8. The row with the effect id "other" has the same type, yet its 9 coins add nothing.
        Assert.Equal(8, WeaponMasteryEconomyRewards.ResolveAdjacentIncomeBonus(mastery.Context, mastery.Roster.Runtimes));
        Assert.Equal(0.2f, WeaponMasteryEconomyRewards.ResolveMineWaveRewardPercentBonus(mastery.Context, mastery.Roster.Runtimes));
        // Temporary weapons earn no wave reward, so the 0.1 of w4 drops out of the sum of 0.2.
        mastery[4].IsTemporaryBattleWeapon = true;
        Assert.Equal(0.1f, WeaponMasteryEconomyRewards.ResolveMineWaveRewardPercentBonus(mastery.Context, mastery.Roster.Runtimes));
        Assert.Equal(0, WeaponMasteryEconomyRewards.ResolveAdjacentIncomeBonus(null, mastery.Roster.Runtimes));
    }

    [Fact]
    public void Waves_end_with_trees_coins_and_experience()
    {
        var mastery = new TestMastery(
            "Lumberjack Lumberjack Shaman Shaman Android",
            Row("Lumberjack", Type.WaveEndTreeChop, "woodcutter-05") with { requiredCount = 2 },
            Row("Lumberjack", Type.TreeRewardCoins, "woodcutter-10") with { coinAmount = 4 },
            Row("Shaman", Type.WaveEndXpBonus) with { xpAmount = 1 }, Row("Android", Type.PerkTakenXpBonus) with { xpAmount = 2 });
        mastery[1].IsTemporaryBattleWeapon = mastery[3].IsTemporaryBattleWeapon = true;
        // Only the Lumberjack that is not temporary chops, and requiredCount is the number of
        // trees it brings down.
        Assert.Equal(2, WeaponMasteryEconomyRewards.ResolveWaveEndTreeChopCount(mastery.Context, mastery.Roster.Runtimes));
        // Unlike the trees, experience also counts the temporary Shaman: 1 + 1 = 2.
        Assert.Equal(2, WeaponMasteryEconomyRewards.ResolveWaveEndXpBonus(mastery.Context, mastery.Roster.Runtimes));
        // The coins are 3 trees * 4 = 12, not multiplied by the two Lumberjacks, and the id
        // matches despite its lower case and trailing space.
        Assert.Equal(12, WeaponMasteryEconomyRewards.ResolveTreeRewardCoins(mastery.Context, "lumberjack ", 3));
        Assert.Equal(0, WeaponMasteryEconomyRewards.ResolveTreeRewardCoins(mastery.Context, "Marine", 3));
        Assert.Equal(2, WeaponMasteryEconomyRewards.ResolvePerkTakenXpBonus(mastery.Context, "Android"));
        Assert.Equal(0, WeaponMasteryEconomyRewards.ResolvePerkTakenXpBonus(mastery.Context, "Marine"));
    }

    [Fact]
    public void TheBoy_is_cheaper_by_the_highest_tier()
    {
        var context = new TestMastery("TheBoy", Row("TheBoy", Type.HighestTierShopDiscount)).Context;
        ShopOfferData[] offers = [Offer("TheBoy", 5), Offer("TheBoy", 2), Offer("Marine", 5), Offer("TheBoy", 5, stored: true)];
        Assert.True(Apply(3));
        // The amount recorded on an offer tells that the discount is already in its price, so a
        // second call with the same tier takes nothing more off.
        Assert.False(Apply(3));
        // Tier 3 takes 5 down to 2, but the price of 2 stops at 1, so only the 1 really taken off
        // is recorded. Other weapons and offers stored from the backpack keep their price.
        Assert.Equal([(2, 3), (1, 1), (5, 0), (5, 0)], offers.Select(offer => (offer.price, offer.highestTierShopDiscountAmount)));
        Assert.True(Apply(4));
        // The earlier discount is given back before the new one is taken: 2 + 3 = 5, then 5 - 4 =
        // 1.
        Assert.Equal((1, 4), (offers[0].price, offers[0].highestTierShopDiscountAmount));
        offers[0].price = offers[1].price = 0;
        // An offer that costs nothing stays at 0; it is not lifted to the minimum of 1, although a
        // discount is still recorded on it.
        Assert.False(Apply(3));
        Assert.Equal(0, offers[0].price);
        Assert.False(WeaponMasteryShopDiscounts.ApplyHighestTierShopDiscount(offers, new BackpackStateData(), context));

        // The board is new on each call, so the offers alone carry state from one call to the
        // next.
        bool Apply(int tier) => WeaponMasteryShopDiscounts.ApplyHighestTierShopDiscount(
            offers, TestWeapons.Board(TestWeapons.Place("Marine"), TestWeapons.Place("Iceman", 3, tier: tier)), context);
    }

    [Fact]
    public void Neighbours_of_mines_are_cheaper_for_each_mine()
    {
        var context = new TestMastery("Mine", Row("Mine", Type.AdjacentShopDiscount, "moneybox-10") with { coinAmount = 2 }).Context;
        string[] row = ["Mine", "Marine", "Mine", "Iceman", "Sniper"];
        var board = TestWeapons.Board([.. row.Select((weapon, x) => TestWeapons.Place(weapon, x))]);
        ShopOfferData[] offers =
            [Offer("Marine", 10), Offer("Iceman", 2), Offer("Sniper", 10), Offer("Marine", 10, ad: true), Offer("Mine", 10)];
        Assert.True(WeaponMasteryShopDiscounts.ApplyAdjacentShopDiscount(offers, board, context));
        // Marine stands between two Mines and loses 2 * 2 = 4. Iceman touches one Mine, and 2 - 2
        // would be 0, so the price stops at 1. Sniper touches none, and the rewarded ad offer is
        // left out although its Marine would qualify.
        Assert.Equal(
            [(6, true), (1, true), (10, false), (10, false), (10, false)],
            offers.Select(offer => (offer.price, offer.isMasteryDiscounted)));
    }

    private static WeaponMasteryEffectRow Row(string weaponId, Type type, string? id = null) =>
        new() { weaponId = weaponId, effectType = type, effectId = id };

    private static ShopOfferData Offer(string weaponId, int price, bool stored = false, bool ad = false) =>
        new() { weaponId = weaponId, price = price, isStoredFromBackpack = stored, isRewardedAdOffer = ad };
}
