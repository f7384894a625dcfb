/*
 * Checks how the saved shop state tidies itself: item progress without claims is dropped, values
 * out of range are corrected, and weapon offers are copied on the way in. Both tests work on the
 * state object alone, with no shop service around it.
 */
using Tindervale.Gameplay.Meta.MetaShop;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.MetaShop;

public sealed class MetaShopProgressStateDataTests
{
    private readonly MetaShopProgressStateData _shop = new();

    [Fact]
    public void Items_without_claims_are_not_kept()
    {
        _shop.GetOrCreateItemProgress("chest")!.AdsClaimsUsed = 2;
        _shop.GetOrCreateItemProgress("soft")!.AdsClaimsUsed = -1;
        Assert.Null(_shop.GetOrCreateItemProgress(" "));
        // This call removes "soft", whose -1 claims count as none, and keeps "chest" with its 2.
        _shop.EnsureInitialized();

        Assert.Equal(2, Assert.Single(_shop.ItemProgress).AdsClaimsUsed);
        // The list now holds "chest" twice. The later entry wins, and its phase 9 is brought down
        // to 2.
        _shop.ReplaceItemProgress([.. _shop.ItemProgress, new MetaShopItemProgressData("chest") { SequentialSoftShopPhase = 9 }]);
        Assert.True(_shop.TryGetItemProgress("chest", out var last));
        Assert.Equal(2, last.SequentialSoftShopPhase);
    }

    [Fact]
    public void A_new_day_brings_new_offers_and_rerolls()
    {
        var offer = new MetaShopWeaponTokenOfferData("slot", "Sniper");
        offer.MarkSold();
        _shop.ReplaceWeaponTokenOffers([offer, new MetaShopWeaponTokenOfferData("slot", "")]);
        // Changing the offer after handing it over must not reach the stored one, which stays
        // sold.
        offer.MarkAvailable();
        Assert.True(_shop.TryGetWeaponTokenOffer("slot", out var kept));
        Assert.True(kept.IsSold);

        _shop.ResetWeaponTokenDailyState(3);
        Assert.Equal((3, 0), (_shop.WeaponTokenRerollsRemaining, _shop.WeaponTokenOffers.Count));
        // A negative count is not stored as given but turns into RerollsNotSet.
        _shop.WeaponTokenRerollsRemaining = -7;
        Assert.Equal(MetaShopProgressStateData.RerollsNotSet, _shop.WeaponTokenRerollsRemaining);
    }
}
