/*
 * Checks how the shop rolls its offers and how these become stored, free or paid for by an ad. The
 * tests share one small weapon database with fixed prices and rarities, and most start with
 * Reroll, passing wanted ids and a rarity limit so that the random part has one possible outcome.
 * Stored and rewarded offers survive a reroll, so the order of calls before it decides what stands
 * in front.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle.Shop;

public sealed class ShopServiceTests
{
    private readonly ProjectSaveState _state = new();
    private readonly ShopService _shop;
    private bool _canShowMarkers = true;

    public ShopServiceTests()
    {
        // Prices are for tier 1 and grow in step with the tier, so Common at tier 3 costs 21. Rare
        // has rarity 3 and the others 0, so a limit of 0 shuts it out.
        var database = new WeaponDatabaseData
        {
            weapons = [Weapon("Common", 7), Weapon("Second", 8), Weapon("Rare", 20), Weapon("Summon", 0)],
        };
        _shop = new ShopService(database, id => id == "Rare" ? 3 : 0, _state, 11, 10, () => _canShowMarkers);
    }

    [Fact]
    public void A_roll_fills_up_behind_what_stays()
    {
        _shop.TryStoreBackpackItem(Item("Rare", 3));
        // Index 9 lies past the end, so the offer goes behind the stored one.
        _shop.TryInsertSpecificRewardedOffer(9, "Common", 2, "ad_rewarded_x");
        // The limit of 0 rejects the wanted Rare, the blank id names nothing, and "common" is
        // excluded whatever its case. That leaves Second for all three new places.
        _shop.Reroll(3, null, ["Rare", "", "Second"], 1, _ => 0, "common");
        Assert.Equal(["Rare", "Common", "Second", "Second", "Second"], _shop.Offers.Select(offer => offer.weaponId));
        Assert.All(_shop.Offers.Skip(2), offer => Assert.Equal((1, 8), (offer.level, offer.price)));

        _shop.Reroll(3, null, null, 2, _ => 3);
        Assert.Equal(5, _shop.Offers.Count);
        // Ad offers are cleared by their exact id, so this call removes nothing and the next one
        // removes one.
        _shop.ClearRewardedAdOffers("ad_rewarded_y");
        _shop.ClearRewardedAdOffers("ad_rewarded_x");
        _shop.ClearStoredOffers();
        Assert.Equal(3, _shop.Offers.Count);
    }

    [Fact]
    public void A_strict_rarity_leaves_low_tiers_and_is_lifted_when_nothing_fits()
    {
        using var log = new LogRecorder();
        _shop.SetAvailableWeaponIds(["rare", "Gone"]);
        // Rare is the one available weapon and exceeds the limit of 0, so the filter is dropped
        // rather than leaving the shop empty. The level stays 1 even though a tier 4 backpack
        // gives higher levels some weight.
        _shop.Reroll(2, FullBackpack(4), null, 1, _ => 0);
        Assert.All(_shop.Offers, offer => Assert.Equal(("Rare", 1), (offer.weaponId, offer.level)));
        Assert.Equal(
            [
                "ShopService availableWeaponIds contains unknown weaponId 'Gone'.",
                "ShopService rarity filter produced an empty pool for currentLevel=1, maxAllowedRarity=0. Falling back to the unfiltered pool.",
            ],
            log.Entries.Where(entry => entry.Level > LogLevel.Info).Select(entry => entry.Text));
    }

    [Fact]
    public void Strong_weapons_in_the_backpack_bring_better_offers()
    {
        var roll = new ShopWeaponLevelRollService();
        Assert.Equal(new ShopWeaponLevelWeights(100, 0, 0, 0), roll.CalculateWeights(null));
        Assert.Equal(new ShopWeaponLevelWeights(100, 4, 1.5, 0), roll.CalculateWeights(FullBackpack(4)));
        // The perk value is a bonus on top of 1, so 0.5 multiplies the higher weights by 1.5. The
        // weight of level 1 stays 100, which makes higher levels likelier in comparison.
        roll.BindGlobalPerkCombatStatsProvider(() => new GlobalPerkCombatStats { higherLevelShopWeightsMultiplier = 0.5f });
        Assert.Equal(new ShopWeaponLevelWeights(100, 1.5, 0.375, 0), roll.CalculateWeights(FullBackpack(1)));

        var random = new Random(1);
        // The seed makes the draws repeatable, and 300 are plenty for three equal weights to turn
        // up. Level 4 has weight 0 and must not appear.
        var rolled = Enumerable.Range(0, 300).Select(_ => roll.RollLevel(new ShopWeaponLevelWeights(1, 1, 1, 0), random));
        Assert.Equal([1, 2, 3], rolled.Distinct().Order());
    }

    [Fact]
    public void A_new_weapons_marker_shows_once_and_is_lost_while_the_tutorial_hides_it()
    {
        _shop.SetAvailableWeaponIds(["Common"]);
        _shop.Reroll(1);
        // The flag tells whether the marker had been used up before this offer: false on the
        // weapon's first roll, true from the next one on.
        Assert.False(_shop.Offers[0].showedNewMarker);
        _shop.Reroll(1);
        Assert.True(_shop.Offers[0].showedNewMarker);

        _canShowMarkers = false;
        _shop.SetAvailableWeaponIds(["Second"]);
        // This roll uses up the marker of Second although the callback hides it, so it does not
        // return when markers are allowed again.
        _shop.Reroll(1);
        _canShowMarkers = true;
        _shop.Reroll(1);
        Assert.True(_shop.Offers[0].showedNewMarker);
    }

    [Fact]
    public void A_new_weapon_takes_the_place_of_one_that_chance_brought()
    {
        _shop.SetAvailableWeaponIds(["Common"]);
        // The first Common was asked for and the second came by chance, so just the second may be
        // replaced.
        _shop.Reroll(2, null, ["Common"], 1, _ => 0);
        Assert.False(_shop.TryEnsureInitialWeaponOffer([], null, 1, _ => 0));
        // Rare exceeds the rarity limit and Summon has a price of 0, so neither can be placed.
        Assert.False(_shop.TryEnsureInitialWeaponOffer(["Rare", "Summon"], null, 1, _ => 0));
        Assert.True(_shop.TryEnsureInitialWeaponOffer(["Second"], null, 1, _ => 0));
        Assert.Equal(["Common", "Second"], _shop.Offers.Select(offer => offer.weaponId));
        // The weapon is already on offer, and ids match without regard to case, so this counts as
        // success.
        Assert.True(_shop.TryEnsureInitialWeaponOffer(["second"], null, 1, _ => 0));
    }

    [Fact]
    public void Stored_weapons_come_back_as_they_were_or_sell_for_half()
    {
        var item = Item("Common", 3);
        item.instanceId = "a";
        var offerId = _shop.TryStoreBackpackItem(item);
        Assert.True(_shop.TryCreateBackpackItem(0, out var back));
        Assert.Equal(("a", 3), (back.instanceId, back.tier));
        Assert.False(_shop.CanBuyOffer(0, 1000));

        _shop.TryStoreBackpackItem(Item("Second", 1));
        var sold = new List<SellEventData>();
        Assert.Equal(2, _shop.SellAllStoredOffers(sold.Add));
        // The weapon stored last is sold first. Second brings 8 / 2 = 4, and Common at tier 3
        // brings 10 from half of 21.
        Assert.Equal([(4, "Second"), (10, "Common")], sold.Select(sale => (sale.SellPrice, sale.Item.itemId)));
        Assert.Equal((offerId, SellSourceType.StoredShopAuto), (sold[1].ShopOfferId, sold[1].SourceType));
        Assert.Null(_shop.TryStoreBackpackItem(Item("Gone", 1)));
    }

    [Fact]
    public void Offers_turn_free_rewarded_and_stored()
    {
        _shop.SetAvailableWeaponIds(["Common", "Second"]);
        _shop.Reroll(3, null, ["Common", "Second", "Common"]);
        Assert.False(_shop.TryApplyBossPairRewardedOffer("Gone", 2, "ad_rewarded_pair"));
        Assert.True(_shop.TryApplyBossPairRewardedOffer("Second", 2, "ad_rewarded_pair"));
        Assert.Equal((true, 2, 0), (_shop.Offers[1].isRewardedAdOffer, _shop.Offers[1].level, _shop.Offers[1].price));
        Assert.True(_shop.CanBuyOffer(1, 0));

        // Once stored, the offer is no longer a rewarded one, so a second conversion fails. The
        // conversions below then skip it and count the two Commons.
        Assert.True(_shop.TryConvertRewardedOfferToStoredPurchased(1));
        Assert.False(_shop.TryConvertRewardedOfferToStoredPurchased(1));
        Assert.True(_shop.IsStoredOffer(1));
        Assert.Equal(2, _shop.ConvertAllPurchasableOffersToFree());
        Assert.Equal(0, _shop.ConvertPurchasableFreeOffersToRewarded(" "));
        Assert.Equal(2, _shop.ConvertPurchasableFreeOffersToRewarded("ad_rewarded_free"));
    }

    [Fact]
    public void The_dearest_offer_comes_for_an_ad_when_none_can_be_paid()
    {
        _shop.Reroll(3, null, ["Common", "Second", "Second"], 1, _ => 0);
        // With 7 the player can still pay for Common, so no ad is offered. With 6 nothing is
        // affordable, and the first of the two offers at 8 is converted.
        Assert.False(_shop.TryConvertUnaffordableOfferToRewarded(null, 7, "ad_rewarded_x"));
        Assert.True(_shop.TryConvertUnaffordableOfferToRewarded(null, 6, "ad_rewarded_x"));
        Assert.Equal([false, true, false], _shop.Offers.Select(offer => offer.isRewardedAdOffer));
        Assert.True(_shop.TryInsertRewardedPawnOffer(FullBackpack(2), null, "ad_rewarded_x"));
        Assert.Equal("Common", _shop.Offers[0].weaponId);
        Assert.InRange(_shop.Offers[0].level, 1, 2);
        // The pawn offer at the front has moved the purchasable Common to index 1, and that is the
        // offer copied here. Index 99 again means the end.
        Assert.True(_shop.TryInsertRewardedDuplicateOffer(99, _shop.Offers[1], "ad_rewarded_x"));
        Assert.Equal(("Common", true), (_shop.Offers[^1].weaponId, _shop.Offers[^1].isRewardedAdOffer));
    }

    [Fact]
    public void A_snapshot_is_a_copy()
    {
        _shop.TryStoreBackpackItem(Item("Common", 2));
        var snapshot = _shop.CreateOffersSnapshot();
        // The stored item must be copied along with its offer; a shared reference would change the
        // shop's own item here.
        snapshot[0].storedBackpackItem!.tier = 4;
        Assert.Equal(2, _shop.Offers[0].storedBackpackItem!.tier);
        // A null entry is dropped on restoring, so one offer remains, with the tier set in the
        // snapshot.
        _shop.RestoreOffersSnapshot([null, .. snapshot]);
        Assert.Equal(4, Assert.Single(_shop.Offers).storedBackpackItem!.tier);
    }

    private static WeaponDefinitionData Weapon(string id, int price) => new()
    {
        weaponId = id,
        tiers = [.. Enumerable.Range(1, 4).Select(tier => new WeaponTierData { tier = tier, price = price * tier })],
    };

    private static BackpackItemData Item(string id, int tier) => new() { itemId = id, tier = tier };

    /// <summary>One weapon of four cells.</summary>
    private static BackpackStateData FullBackpack(int tier)
    {
        var item = Item("Common", tier);
        item.shape.occupiedCells.AddRange([new(0, 0), new(1, 0), new(0, 1), new(1, 1)]);
        return new BackpackStateData { placements = [new BackpackPlacementData { item = item }] };
    }
}
