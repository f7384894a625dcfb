/*
 * Checks the run's currency, the reroll price and the experience levels, both as values and as
 * events in their order. Create hooks the service's four events up to _told, so a test compares
 * one list of texts to see which events came and in what order. The service works on the RunState
 * given to Initialize, which the tests also read and change directly.
 */
using Tindervale.Gameplay.Battle;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle;

public sealed class RunEconomyServiceTests
{
    private readonly RunState _run = new(100f);
    private readonly List<string> _told = [];
    private bool _isRerollFree;

    [Theory]
    [InlineData(0, 50)]
    [InlineData(-3, 50)]
    [InlineData(1, 1)]
    public void A_level_may_name_the_start_currency(int levelStartCurrency, int expected)
    {
        // A start currency of 0 or less means the default of 50. The currency is announced before
        // the reroll price.
        var economy = Create();
        economy.Initialize(_run, levelStartCurrency);
        Assert.Equal(expected, _run.RunCurrency);
        Assert.Equal([$"now {expected}", "reroll 5"], _told);
    }

    [Fact]
    public void Spending_and_granting_tell_the_total_first()
    {
        var economy = Create();
        // Before Initialize there is no run to pay from: even a spend of 0 fails, while the same
        // spend succeeds afterwards.
        Assert.True(economy.CanAfford(0));
        Assert.False(economy.CanAfford(1) || economy.TrySpend(0));
        economy.GrantCurrency(10);
        economy.Initialize(_run, 10);
        _told.Clear();

        Assert.True(economy.TrySpend(0));
        Assert.True(economy.TrySpend(4));
        Assert.False(economy.TrySpend(7));
        economy.GrantCurrency(0);
        economy.GrantCurrency(3);
        economy.GrantCurrencySilently(int.MaxValue);
        // Spending 0 repeats the total but reports no spending. The refused spend of 7 out of 6,
        // the grant of 0 and the silent grant leave no entry, and the silent one stops at
        // int.MaxValue instead of overflowing.
        Assert.Equal(["now 10", "now 6", "spent 4", "now 9", "granted 3"], _told);
        Assert.Equal(int.MaxValue, economy.CurrentCurrency);
    }

    [Fact]
    public void Rerolls_grow_dearer_up_to_the_limit_until_the_next_reset()
    {
        var economy = Create(new ShopConfigData { maxRerollCost = 6 });
        economy.Initialize(_run, 100);
        var paid = new List<int>();
        for (var i = 0; i < 4; i++)
        {
            paid.Add(economy.CurrentRerollCost);
            Assert.True(economy.TryPayReroll());
        }

        // The price rises by 1 from 5 and stops at 6, so four rerolls cost 23 of the 100.
        Assert.Equal([5, 6, 6, 6], paid);
        Assert.Equal(77, economy.CurrentCurrency);

        // A free reroll costs nothing and leaves the price at 0, also when it is no longer free.
        _isRerollFree = true;
        _run.RunCurrency = 0;
        Assert.True(economy.TryPayReroll());
        _isRerollFree = false;
        Assert.Equal(0, economy.CurrentRerollCost);
        // At price 0 this succeeds without currency and raises the price to 1, which the empty
        // purse cannot pay next time.
        Assert.True(economy.TryPayReroll());
        Assert.Equal(1, economy.CurrentRerollCost);
        Assert.False(economy.TryPayReroll());
        economy.ResetRerollCost();
        Assert.Equal(5, economy.CurrentRerollCost);
    }

    [Fact]
    public void One_grant_of_experience_reaches_one_level_at_most()
    {
        Assert.False(_run.TryGrantXp(0, out _));
        Assert.True(_run.TryGrantXp(10, out var level));
        // The first level needs 3, so 10 leaves 7. That already exceeds the 5 for the next level,
        // but it takes another grant to reach it: 7 + 1 - 5 = 3.
        Assert.Equal((1, 7, 5), (level, _run.currentXp, _run.currentRequiredXp));
        Assert.True(_run.TryGrantXp(1, out level));
        Assert.Equal((2, 3, 7), (level, _run.currentXp, _run.currentRequiredXp));
        Assert.False(_run.TryGrantXp(1, out level));
        Assert.Equal(2, level);
    }

    private RunEconomyService Create(ShopConfigData? shopConfig = null)
    {
        // The lambda reads the field at each call, so a test can switch free rerolls on and off
        // after creating the service.
        var economy = new RunEconomyService(null, shopConfig, () => _isRerollFree);
        economy.OnCurrencyChanged += total => _told.Add($"now {total}");
        economy.OnRerollCostChanged += cost => _told.Add($"reroll {cost}");
        economy.OnCurrencySpent += amount => _told.Add($"spent {amount}");
        economy.OnCurrencyGranted += amount => _told.Add($"granted {amount}");
        return economy;
    }
}
