using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Battle.Shop;

public enum SellSourceType
{
    Backpack = 0,
    StoredShopManual = 1,

    /// <summary>Sold automatically because the wave began.</summary>
    StoredShopAuto = 2,
}

/// <summary>A weapon was sold.</summary>
/// <param name="PlacedInstanceId">Set for a weapon sold from the backpack.</param>
/// <param name="ShopOfferId">Set for a weapon sold from the strip.</param>
public readonly record struct SellEventData(
    BackpackItemData Item, int SellPrice, SellSourceType SourceType, string? PlacedInstanceId, string? ShopOfferId);
