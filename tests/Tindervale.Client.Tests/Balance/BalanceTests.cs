using Tindervale.Client.Core;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;
using Xunit;

namespace Tindervale.Client.Tests.Balance;

/// <summary>A beginner wins the early levels. The later ones ask for upgrades, and those are worth their price.</summary>
public sealed class BalanceTests
{
    private const int LaterLevel = 20;

    /// <summary>After it the game repeats earlier levels.</summary>
    private const int LastLevel = RepeatedLevelSelectionResolver.FirstRepeatedLevelIndex;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void Early_levels_are_won_without_upgrades(int level) => Assert.True(Play(level));

    [Fact]
    public void A_later_level_is_lost_without_upgrades() => Assert.False(WinsTwoOfThree(LaterLevel));

    [Fact]
    public void A_later_level_is_won_with_what_the_income_has_bought() => Assert.True(WinsTwoOfThree(LaterLevel, income => income.Spend()));

    [Fact]
    public void The_last_level_is_won_with_all_upgrades() => Assert.True(Play(LastLevel, income => income.BuyEverything()));

    /// <summary>Now and then the shop's luck decides a run, and any change, even of a drawing's muzzle, deals it anew.</summary>
    private static bool WinsTwoOfThree(int level, Action<Income>? upgrade = null)
    {
        var first = Play(level, upgrade, seed: 1);
        return Play(level, upgrade, seed: 2) == first ? first : Play(level, upgrade, seed: 3);
    }

    /// <summary>Plays the level at the first try, after all before it; true if it is won.</summary>
    private static bool Play(int level, Action<Income>? upgrade = null, int seed = 1)
    {
        using var player = Player.AtLevel(level);
        player.WaitForScene(SceneNames.Menu);
        var income = new Income(player);
        income.EarnBefore(level);
        upgrade?.Invoke(income);

        // Some generators are seeded from the clock.
        EngineRandom.Seed(seed);
        player.Game.Step(seed);
        player.EnterBattle();
        return new SimpleBuyer(player).Play();
    }
}
