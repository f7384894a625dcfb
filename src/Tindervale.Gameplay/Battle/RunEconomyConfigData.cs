namespace Tindervale.Gameplay.Battle;

/// <summary>The run currency's settings, as the built-in economy table names them.</summary>
public sealed class RunEconomyConfigData
{
    /// <summary>Currency at the start of a run whose level names none.</summary>
    public int startingCurrency = 50;

    /// <summary>Price of a weapon that has none of its own.</summary>
    public int defaultShopOfferPrice = 10;

    public int bossRoundReward = 25;
    public int reviveCurrencyReward = 50;
}

/// <summary>The price rules of shop rerolls, as the built-in shop table names them.</summary>
public sealed class ShopConfigData
{
    public int baseRerollCost = 5;
    public int rerollCostDelta = 1;

    /// <summary>The highest price of a reroll; 0 means no limit.</summary>
    public int maxRerollCost;
}
