using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Battle.Shop;

/// <summary>
/// One offer in the battle shop's strip: for sale, for a watched ad, or a weapon stored from the backpack. The field names
/// are those of the run's checkpoint.
/// </summary>
public sealed class ShopOfferData
{
    public string offerId = "";
    public string weaponId = "";

    /// <summary>Tier of the weapon.</summary>
    public int level = 1;

    /// <summary>Run currency; 0 is free.</summary>
    public int price = 10;

    public bool isMasteryDiscounted;

    /// <summary>What the highest-tier discount takes off now, so that it can be taken back.</summary>
    public int highestTierShopDiscountAmount;

    public bool isStoredFromBackpack;
    public bool isRewardedAdOffer;
    public string? rewardedAdPlacement;
    public BackpackItemData? storedBackpackItem;

    /// <summary>True when the offer shows no marker of a new weapon.</summary>
    public bool showedNewMarker;

    /// <summary>For sale: neither stored nor for an ad. Only these count as the offers of a roll.</summary>
    internal bool IsPurchasable => !isStoredFromBackpack && !isRewardedAdOffer;

    public ShopOfferData Clone()
    {
        var copy = (ShopOfferData)MemberwiseClone();
        copy.storedBackpackItem = storedBackpackItem?.Clone();
        return copy;
    }

    internal static ShopOfferData Create(string weaponId, int level, int price) =>
        new() { offerId = Numbers.NewId(), weaponId = weaponId, level = level, price = price };

    internal bool IsFor(string? weaponId) => string.Equals(this.weaponId, weaponId, StringComparison.OrdinalIgnoreCase);

    internal void TurnIntoRewarded(string placement)
    {
        isRewardedAdOffer = true;
        rewardedAdPlacement = placement;
        price = 0;
        isMasteryDiscounted = false;
        showedNewMarker = true;
    }
}
