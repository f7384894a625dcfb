using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Battle;

/// <summary>The wallet of one run and the price of its next shop reroll.</summary>
public sealed class RunEconomyService
{
    private readonly RunEconomyConfigData _economyConfig;
    private readonly ShopConfigData _shopConfig;
    private readonly Func<bool>? _isRerollFree;

    private RunState? _runState;
    private int _flyingCurrency;

    public RunEconomyService(
        RunEconomyConfigData? economyConfig, ShopConfigData? shopConfig, Func<bool>? isFreeRerollCost = null)
    {
        _economyConfig = economyConfig ?? new RunEconomyConfigData();
        _shopConfig = shopConfig ?? new ShopConfigData();
        _isRerollFree = isFreeRerollCost;
    }

    /// <summary>Raised with the new total when the currency changes.</summary>
    public event Action<int>? OnCurrencyChanged;

    public event Action<int>? OnRerollCostChanged;

    /// <summary>Raised with the amount when currency is spent.</summary>
    public event Action<int>? OnCurrencySpent;

    /// <summary>Raised with the amount when currency is earned.</summary>
    public event Action<int>? OnCurrencyGranted;

    public int CurrentCurrency => _runState?.RunCurrency ?? 0;

    /// <summary>What the counter shows: the coins that still fly to it are left out.</summary>
    public int ShownCurrency => Math.Max(0, CurrentCurrency - _flyingCurrency);

    public int CurrentRerollCost { get; set; }

    public int DefaultShopOfferPrice => Math.Max(0, _economyConfig.defaultShopOfferPrice);

    public int ReviveCurrencyReward => Math.Max(0, _economyConfig.reviveCurrencyReward);

    public int BossRoundReward => Math.Max(0, _economyConfig.bossRoundReward);

    /// <summary>Fills the wallet for a run; a level that names no start currency gets the configured one.</summary>
    /// <param name="bonus">Comes on top, and does not count as earned.</param>
    public void Initialize(RunState runState, int levelStartCurrency = 0, int bonus = 0)
    {
        ArgumentNullException.ThrowIfNull(runState);
        _runState = runState;
        _flyingCurrency = 0;
        runState.RunCurrency = levelStartCurrency >= 1 ? levelStartCurrency : Math.Max(0, _economyConfig.startingCurrency);
        TryAdd(bonus);
        CurrentRerollCost = ClampRerollCost(_shopConfig.baseRerollCost);
        NotifyCurrencyChanged();
        OnRerollCostChanged?.Invoke(CurrentRerollCost);
    }

    public bool CanAfford(int amount) => amount < 1 || CurrentCurrency >= amount;

    /// <summary>Returns false if the currency does not cover the amount. Spending 0 succeeds.</summary>
    public bool TrySpend(int amount)
    {
        amount = Math.Max(0, amount);
        if (_runState is null || _runState.RunCurrency < amount) return false;
        _runState.RunCurrency -= amount;
        NotifyCurrencyChanged();
        if (amount > 0) OnCurrencySpent?.Invoke(amount);
        return true;
    }

    public void GrantCurrency(int amount)
    {
        if (!TryAdd(amount)) return;
        NotifyCurrencyChanged();
        OnCurrencyGranted?.Invoke(amount);
    }

    /// <summary>
    /// Adds currency that flies to its counter: it can be spent at once, and <see cref="NotifyCurrencyArrived"/> shows it.
    /// </summary>
    public void GrantCurrencySilently(int amount)
    {
        if (TryAdd(amount)) _flyingCurrency = Numbers.AddSaturated(_flyingCurrency, amount);
    }

    public void NotifyCurrencyChanged()
    {
        if (_runState is not null) OnCurrencyChanged?.Invoke(_runState.RunCurrency);
    }

    /// <summary>Coins that were granted silently have reached their counter: from now on they count as earned.</summary>
    public void NotifyCurrencyArrived(int amount)
    {
        _flyingCurrency -= amount;
        NotifyCurrencyChanged();
        if (_runState is not null && amount > 0) OnCurrencyGranted?.Invoke(amount);
    }

    public void GrantReviveReward() => GrantCurrency(ReviveCurrencyReward);

    public bool IsFreeRerollCost() => _isRerollFree?.Invoke() ?? false;

    /// <summary>Pays the next reroll and raises its price. A free one leaves the price at 0 until the next reset.</summary>
    public bool TryPayReroll()
    {
        var isFree = IsFreeRerollCost();
        if (!isFree && !TrySpend(CurrentRerollCost)) return false;
        CurrentRerollCost = isFree
            ? 0
            : ClampRerollCost(Numbers.AddSaturated(CurrentRerollCost, Math.Max(0, _shopConfig.rerollCostDelta)));
        OnRerollCostChanged?.Invoke(CurrentRerollCost);
        return true;
    }

    public void ResetRerollCost()
    {
        CurrentRerollCost = ClampRerollCost(_shopConfig.baseRerollCost);
        OnRerollCostChanged?.Invoke(CurrentRerollCost);
    }

    private bool TryAdd(int amount)
    {
        if (_runState is null || amount < 1) return false;
        _runState.RunCurrency = Numbers.AddSaturated(_runState.RunCurrency, amount);
        return true;
    }

    private int ClampRerollCost(int cost)
    {
        cost = Math.Max(0, cost);
        return _shopConfig.maxRerollCost < 1 ? cost : Math.Min(cost, _shopConfig.maxRerollCost);
    }
}
