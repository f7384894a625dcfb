using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Energy;

/// <summary>What the player gets when the energy runs out, and what he pays.</summary>
public sealed class EnergyRefillValues
{
    /// <summary>Energy for an ad.</summary>
    public int usualCurrencyAmount;

    /// <summary>Energy for paying <see cref="exchangeCosts"/>.</summary>
    public int plusCurrencyAmount;

    public CurrencyExchangePrice[] exchangeCosts = [];
}

public sealed class CurrencyExchangePrice
{
    public string? currencyId;
    public int amount;

    public string CurrencyId => currencyId ?? "";

    public int Amount => amount;

    public Reward ToReward() => new(RewardKind.Currency, CurrencyId, amount);
}
