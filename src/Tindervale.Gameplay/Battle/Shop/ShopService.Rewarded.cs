using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Battle.Shop;

// Offers for watched ads, and offers that cost nothing.
public sealed partial class ShopService
{
    private const int RewardedPawnMaxLevel = 3;

    public void ClearRewardedAdOffers() => _offers.RemoveAll(offer => offer is { isRewardedAdOffer: true, isStoredFromBackpack: false });

    public void ClearRewardedAdOffers(string? rewardedAdPlacement)
    {
        if (string.IsNullOrWhiteSpace(rewardedAdPlacement)) return;
        _offers.RemoveAll(offer => offer is { isRewardedAdOffer: true, isStoredFromBackpack: false }
            && string.Equals(offer.rewardedAdPlacement, rewardedAdPlacement, StringComparison.Ordinal));
    }

    /// <summary>Puts the second half of a boss pair in place of the same weapon's offer, or of the first for sale.</summary>
    public bool TryApplyBossPairRewardedOffer(string? weaponId, int tier, string? rewardedAdPlacement)
    {
        if (string.IsNullOrWhiteSpace(rewardedAdPlacement)
            || TryCreateSpecificRewardedOffer(weaponId, tier, rewardedAdPlacement) is not { } rewarded) return false;
        var index = _offers.FindIndex(offer => offer.IsPurchasable && offer.IsFor(weaponId));
        if (index < 0) index = _offers.FindIndex(offer => offer.IsPurchasable);
        if (index < 0) return false;
        _offers[index] = rewarded;
        Log.Info($"ShopService applied boss-pair rewarded offer. weaponId={weaponId}, level={rewarded.level}, index={index}.");
        return true;
    }

    public bool TryInsertSpecificRewardedOffer(int offerIndex, string? weaponId, int tier, string? rewardedAdPlacement)
    {
        if (TryCreateSpecificRewardedOffer(weaponId, tier, rewardedAdPlacement) is not { } rewarded) return false;
        Insert(offerIndex, rewarded);
        return true;
    }

    /// <summary>The ad was watched: the weapon now lies in the strip as the player's own.</summary>
    public bool TryConvertRewardedOfferToStoredPurchased(int offerIndex)
    {
        if (!TryGetOffer(offerIndex, out var offer) || !offer.isRewardedAdOffer || offer.isStoredFromBackpack
            || !TryCreateBackpackItem(offerIndex, out var item)) return false;
        StoreInOffer(offer, item);
        offer.isRewardedAdOffer = false;
        offer.rewardedAdPlacement = null;
        offer.price = 0;
        Log.Info(
            "ShopService converted rewarded shop offer to stored purchased offer. "
            + $"weaponId={offer.weaponId}, level={offer.level}, index={offerIndex}.");
        return true;
    }

    public int ConvertAllPurchasableOffersToFree()
    {
        var changed = _offers.FindAll(offer => offer.IsPurchasable && offer.price != 0);
        foreach (var offer in changed) offer.price = 0;
        LogCount("ShopService converted all current purchasable offers to free.", changed.Count);
        return changed.Count;
    }

    public int ConvertPurchasableFreeOffersToRewarded(string? rewardedAdPlacement) => ConvertToRewarded(
        offer => offer.price == 0, rewardedAdPlacement, "ShopService converted free purchasable offers to rewarded offers.");

    /// <summary>Turns what is dearer than the limit and than the player can pay into offers for an ad.</summary>
    public int ConvertPurchasableOffersAbovePriceToRewarded(
        int minimumExclusivePrice, int currentCurrency, string? rewardedAdPlacement) => ConvertToRewarded(
            offer => offer.price > minimumExclusivePrice && offer.price > currentCurrency, rewardedAdPlacement,
            "ShopService converted expensive soft offers to rewarded offers.", $", currentCurrency={currentCurrency}");

    public int ConvertAllPurchasableOffersAbovePriceToRewarded(int minimumExclusivePrice, string? rewardedAdPlacement) =>
        ConvertToRewarded(
            offer => offer.price > minimumExclusivePrice, rewardedAdPlacement,
            "ShopService converted all expensive soft offers to rewarded offers.");

    /// <summary>When the player can pay for nothing, the dearest offer comes for an ad; on a tie, a weapon already owned.</summary>
    public bool TryConvertUnaffordableOfferToRewarded(
        BackpackStateData? backpackState, int currentCurrency, string? rewardedAdPlacement)
    {
        var purchasable = _offers.FindAll(offer => offer.IsPurchasable);
        if (string.IsNullOrWhiteSpace(rewardedAdPlacement) || purchasable.Count == 0
            || purchasable.Exists(offer => offer.price <= currentCurrency)) return false;
        var dearest = purchasable.FindAll(offer => offer.price == purchasable.Max(other => other.price));
        var owned = FindPlacedItems(backpackState);
        var chosen = dearest.Find(offer => owned.Exists(item => offer.IsFor(item.itemId))) ?? dearest[0];
        chosen.TurnIntoRewarded(rewardedAdPlacement);
        Log.Info(
            "ShopService converted shop offer to rewarded no-AP offer. "
            + $"weaponId={chosen.weaponId}, level={chosen.level}, index={_offers.IndexOf(chosen)}.");
        return true;
    }

    /// <summary>Offers one of the player's own weapons, at the best owned tier or a lower one, first in the strip.</summary>
    public bool TryInsertRewardedPawnOffer(
        BackpackStateData? backpackState, RewardedPawnTierWeights? tierWeights, string? rewardedAdPlacement)
    {
        var owned = FindPlacedItems(backpackState);
        string? weaponId = null;
        if (owned.Count > 0) weaponId = owned[_random.Next(owned.Count)].itemId;
        else if (BuildWeaponPool(new RollContext(default, 1, int.MaxValue)) is { Count: > 0 } pool)
            weaponId = pool[_random.Next(pool.Count)].weaponId;
        return TryInsertRewarded(0, weaponId, RollRewardedPawnTier(owned, tierWeights), rewardedAdPlacement, "pawn");
    }

    /// <summary>Offers the weapon just bought once more.</summary>
    public bool TryInsertRewardedDuplicateOffer(int offerIndex, ShopOfferData? purchasedOffer, string? rewardedAdPlacement) =>
        purchasedOffer is { IsPurchasable: true, level: >= 1 }
        && TryInsertRewarded(offerIndex, purchasedOffer.weaponId, purchasedOffer.level, rewardedAdPlacement, "duplicate");

    private static List<BackpackItemData> FindPlacedItems(BackpackStateData? backpackState) =>
        [.. (backpackState?.placements ?? []).Select(placement => placement?.item).OfType<BackpackItemData>()
            .Where(item => !string.IsNullOrWhiteSpace(item.itemId))];

    private static void LogCount(string text, int count, string details = "")
    {
        if (count > 0) Log.Info($"{text} Count={count}{details}.");
    }

    private int RollRewardedPawnTier(List<BackpackItemData> owned, RewardedPawnTierWeights? tierWeights)
    {
        tierWeights ??= new RewardedPawnTierWeights();
        var best = owned.Where(item => item.tier <= RewardedPawnMaxLevel).Select(item => item.tier).DefaultIfEmpty(1).Max();
        if (best <= 1) return 1;
        var bestWeight = Math.Max(0, tierWeights.maxTierWeight);
        var total = Numbers.AddSaturated(bestWeight, Math.Max(0, tierWeights.lowerTierWeight));
        return total < 1 || _random.Next(total) < bestWeight ? best : _random.Next(1, best);
    }

    private ShopOfferData? TryCreateSpecificRewardedOffer(string? weaponId, int tier, string? rewardedAdPlacement) =>
        tier < 1 ? null : TryCreateRewardedOffer(weaponId, tier, rewardedAdPlacement, "specific rewarded");

    private ShopOfferData? TryCreateRewardedOffer(string? weaponId, int tier, string? rewardedAdPlacement, string kind)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return null;
        if (GetWeaponDefinition(weaponId) is not { } weapon)
        {
            Log.Error($"ShopService could not create {kind} offer because weaponId '{weaponId}' was not found.");
            return null;
        }

        var offer = ShopOfferData.Create(weapon.weaponId, ResolveExistingTier(weapon, tier), 0);
        offer.TurnIntoRewarded(rewardedAdPlacement ?? "");
        Log.Info($"ShopService generated {kind} offer. weaponId={weaponId}, level={offer.level}.");
        return offer;
    }

    private bool TryInsertRewarded(int offerIndex, string? weaponId, int tier, string? rewardedAdPlacement, string kind)
    {
        if (TryCreateRewardedOffer(weaponId, tier, rewardedAdPlacement, "rewarded " + kind) is not { } offer) return false;
        Insert(offerIndex, offer);
        return true;
    }

    private void Insert(int offerIndex, ShopOfferData offer) => _offers.Insert(Math.Clamp(offerIndex, 0, _offers.Count), offer);

    private int ConvertToRewarded(Predicate<ShopOfferData> isMeant, string? rewardedAdPlacement, string logText, string logDetails = "")
    {
        if (string.IsNullOrWhiteSpace(rewardedAdPlacement)) return 0;
        var changed = _offers.FindAll(offer => offer.IsPurchasable && isMeant(offer));
        foreach (var offer in changed) offer.TurnIntoRewarded(rewardedAdPlacement);
        LogCount(logText, changed.Count, logDetails);
        return changed.Count;
    }
}
