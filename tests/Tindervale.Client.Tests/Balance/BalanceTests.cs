using Tindervale.Client.Bootstrap;
using Tindervale.Client.Tests.Run.Loop;
using Xunit;

namespace Tindervale.Client.Tests.Balance;

/// <summary>A beginner wins the early levels. The later ones ask for upgrades, and those are worth their price.</summary>
public sealed class BalanceTests
{
    private const int LaterLevel = 20;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void Early_levels_are_won_without_upgrades(int level) => Assert.True(Play(level, isUpgraded: false));

    [Fact]
    public void A_later_level_is_lost_without_upgrades() => Assert.False(Play(LaterLevel, isUpgraded: false));

    [Fact]
    public void A_later_level_is_won_with_what_the_income_has_bought() => Assert.True(Play(LaterLevel, isUpgraded: true));

    /// <summary>Plays the level at the first try, after all before it; true if it is won.</summary>
    private static bool Play(int level, bool isUpgraded)
    {
        using var player = Player.AtLevel(level);
        player.WaitForScene(MenuScene.Name);
        var income = new Income(player);
        income.EarnBefore(level);
        if (isUpgraded) income.Spend();
        player.EnterBattle();
        return new SimpleBuyer(player).Play();
    }
}
