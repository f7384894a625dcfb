using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;
using WeaponIds = Tindervale.Gameplay.Core.GameConstants.WeaponIds;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>
/// What mastery takes off the prices of the battle shop, down to 1 at most. The Apply methods return whether a price changed.
/// </summary>
public static class WeaponMasteryShopDiscounts
{
    public const string CashierAdjacentShopDiscountEffectId = WeaponMasteryEffectIds.CashierAdjacentShopDiscount;

    private const int LowestPrice = 1;

    /// <summary>TheBoy costs less by the highest tier in the backpack. May be applied again whenever that has changed.</summary>
    public static bool ApplyHighestTierShopDiscount(
        IReadOnlyList<ShopOfferData>? offers, BackpackStateData? backpackState, WeaponMasteryRunContext? context)
    {
        if (offers is null || backpackState?.placements is null || context is null) return false;
        var tier = ResolveHighestBackpackTier(backpackState);
        if (tier == 0 || !HasUnlockedHighestTierShopDiscount(context.Snapshot.GetUnlockedEffectsForWeapon(WeaponIds.TheBoy))) return false;
        var hasChanged = false;
        foreach (var offer in offers)
        {
            // What an ad made free stays free, whatever it cost before.
            if (offer is not { IsPurchasable: true, price: > 0 } || !Ids.Same(offer.weaponId, WeaponIds.TheBoy)) continue;
            var fullPrice = offer.price + Math.Max(0, offer.highestTierShopDiscountAmount);
            var price = Math.Max(LowestPrice, fullPrice - tier);
            var amount = Math.Max(0, fullPrice - price);
            if (offer.price == price && offer.highestTierShopDiscountAmount == amount && offer.isMasteryDiscounted) continue;
            offer.price = price;
            offer.highestTierShopDiscountAmount = amount;
            offer.isMasteryDiscounted = true;
            hasChanged = true;
        }

        return hasChanged;
    }

    /// <summary>Weapons that lie next to a mine cost less. Apply it once for each roll: a second time takes off more.</summary>
    public static bool ApplyAdjacentShopDiscount(
        IReadOnlyList<ShopOfferData>? offers, BackpackStateData? backpackState, WeaponMasteryRunContext? context)
    {
        if (offers is not { Count: > 0 } || backpackState?.placements is null) return false;
        var amount = WeaponMasteryEconomyRewards.ResolveAmount(
            context, WeaponIds.Mine, WeaponMasteryEffectType.AdjacentShopDiscount, CashierAdjacentShopDiscountEffectId,
            row => row.coinAmount);
        if (amount == 0) return false;
        var discountByWeaponId = BuildAdjacentShopDiscounts(backpackState, amount);
        var hasChanged = false;
        foreach (var offer in offers)
        {
            if (offer is not { IsPurchasable: true, price: > 0 } || string.IsNullOrWhiteSpace(offer.weaponId)
                || !discountByWeaponId.TryGetValue(offer.weaponId.Trim(), out var discount)) continue;
            var price = Math.Max(LowestPrice, offer.price - discount);
            if (price == offer.price) continue;
            offer.price = price;
            offer.isMasteryDiscounted = true;
            hasChanged = true;
        }

        return hasChanged;
    }

    /// <summary>Returns the highest tier in the backpack; 0 if it is empty.</summary>
    public static int ResolveHighestBackpackTier(BackpackStateData? backpackState)
    {
        var highest = 0;
        foreach (var placement in backpackState?.placements ?? []) highest = Math.Max(highest, placement?.item?.tier ?? 0);
        return highest;
    }

    public static bool HasUnlockedHighestTierShopDiscount(IReadOnlyList<WeaponMasteryEffectRow>? rows) => (rows ?? []).Any(
        row => row.effectType == WeaponMasteryEffectType.HighestTierShopDiscount && Ids.Same(row.weaponId, WeaponIds.TheBoy));

    /// <summary>By weapon id: the amount for each time that one of them lies next to a mine.</summary>
    public static Dictionary<string, int> BuildAdjacentShopDiscounts(BackpackStateData backpackState, int discountAmount)
    {
        var discounts = new Dictionary<string, int>(StringComparer.Ordinal);
        foreach (var mine in backpackState.placements)
        {
            if (!IsCashierPlacement(mine)) continue;
            foreach (var other in backpackState.placements)
            {
                if (ReferenceEquals(other, mine) || string.IsNullOrWhiteSpace(other?.item?.itemId) || !ArePlacementsAdjacent(mine, other))
                    continue;
                var weaponId = other.item.itemId.Trim();
                discounts[weaponId] = discounts.GetValueOrDefault(weaponId) + discountAmount;
            }
        }

        return discounts;
    }

    public static bool IsCashierPlacement(BackpackPlacementData? placement) => Ids.Same(placement?.item?.itemId, WeaponIds.Mine);

    public static bool ArePlacementsAdjacent(BackpackPlacementData? a, BackpackPlacementData? b) =>
        WeaponMasteryEconomyRewards.ArePlacementsAdjacent(a, b);
}
