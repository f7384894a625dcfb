using Tindervale.Gameplay.Tests.Content;
using Xunit;

namespace Tindervale.Gameplay.Tests.Balance;

/// <summary>
/// A beginner wins the early levels; the later ones ask for upgrades. Not all of a run's draws take a seed, so a later level is
/// judged by most of its tries: one in fifty goes the other way.
/// </summary>
[Collection(AuthoredContent.TestCollection)]
public sealed class BalanceTests
{
    private const int Tries = 5;
    private const int LaterLevel = 20;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void Early_levels_are_won_without_upgrades(int level) => Assert.Equal(Tries, CountWins(level, upgradeLevel: 0));

    [Fact]
    public void A_later_level_is_lost_without_upgrades() => Assert.InRange(CountWins(LaterLevel, upgradeLevel: 0), 0, Tries / 2);

    [Fact]
    public void A_later_level_is_won_with_upgrades() => Assert.InRange(CountWins(LaterLevel, upgradeLevel: 12), Tries / 2 + 1, Tries);

    private static int CountWins(int level, int upgradeLevel) =>
        Enumerable.Range(1, Tries).Count(seed => new LevelTrial(AuthoredContent.Game, level, seed, upgradeLevel).Play());
}
