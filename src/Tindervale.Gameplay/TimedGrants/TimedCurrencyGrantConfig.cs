namespace Tindervale.Gameplay.TimedGrants;

/// <summary>What time brings again and again.</summary>
public sealed class TimedCurrencyGrantConfig
{
    public bool enabled = true;

    /// <summary>It is filled up to its cap, if it has one.</summary>
    public string? currencyId = GameConstants.CurrencyIds.Energy;

    /// <summary>Given once in each interval.</summary>
    public int amount = 5;

    public int intervalSeconds = 1800;

    /// <summary>Also false when there is nothing to give.</summary>
    public bool Enabled => enabled && Amount > 0 && !string.IsNullOrWhiteSpace(currencyId);

    public string CurrencyId => currencyId ?? "";

    public int Amount => Math.Max(0, amount);

    public long IntervalMilliseconds => Math.Max(1, intervalSeconds) * 1000L;
}
