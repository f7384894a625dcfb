/*
 * Runs the whole game without a window and lets half an hour pass, to show that energy returns and
 * daily quests exist without a call from the test.
 */
using Tindervale.Client.Bootstrap;
using Tindervale.Engine.Hosting;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Bootstrap;

public sealed class ProjectScopeTests
{
    [Fact]
    public void Time_brings_energy_while_the_game_runs()
    {
        using var game = new HeadlessHost(new TindervaleGame());
        game.Step(2);
        var wallet = game.Resolve<PlayerMetaSaveData>().Wallet;
        Assert.Equal(25, wallet.GetCurrency("energy"));
        Assert.NotEmpty(game.Resolve<QuestController>().GetActiveQuests(QuestProgramType.Daily));

        // Spending 12 of 25 leaves 13, and the 31 minutes of sleep bring back 5, hence 18 below.
        game.Resolve<WalletDomainService>().TrySpendCurrency("energy", 12, "test");
        game.Sleep(31 * 60);
        game.Step(2);
        Assert.Equal(18, wallet.GetCurrency("energy"));
    }
}
