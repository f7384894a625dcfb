using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Meta.TimedGrants;

/// <summary>The currency that regenerates over time, and how fast.</summary>
public sealed class TimedCurrencyGrantConfig
{
    public bool enabled = true;

    /// <summary>The currency that regenerates, up to its cap if it has one.</summary>
    public string? currencyId = GameConstants.CurrencyIds.Energy;

    /// <summary>The amount granted once in each interval.</summary>
    public int amount = 5;

    public int intervalSeconds = 1800;

    /// <summary>Whether grants are switched on and have both a currency and an amount.</summary>
    public bool Enabled => enabled && Amount > 0 && !string.IsNullOrWhiteSpace(currencyId);

    public string CurrencyId => currencyId ?? "";

    public int Amount => Math.Max(0, amount);

    public long IntervalMilliseconds => Math.Max(1, intervalSeconds) * 1000L;
}
