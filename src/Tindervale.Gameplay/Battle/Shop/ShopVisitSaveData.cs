namespace Tindervale.Gameplay.Battle.Shop;

/// <summary>What the player has used of the shop before one wave. The field names are those of the run's checkpoint.</summary>
public sealed class ShopVisitSaveData
{
    /// <summary>The price of the next reroll.</summary>
    public int rerollCost;

    public bool hasUsedRewardedReroll;

    /// <summary>An ad has made the offers free, and the player has not taken one yet.</summary>
    public bool hasFreeOffers;

    public bool hasOfferedBossPair;
    public bool hasOfferedPartner;
}
