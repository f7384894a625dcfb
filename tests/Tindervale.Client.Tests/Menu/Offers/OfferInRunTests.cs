/*
 * Plays a real run from the menu through a wave to the offer popup, then buys the offer and checks
 * that the run picks up where it was held.
 */
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core.Timing;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Offers;

public sealed class OfferInRunTests
{
    [Fact]
    public void The_ad_after_a_boss_brings_the_offer_to_end_such_ads()
    {
        using var player = Player.AtLevel(8);
        var game = player.Game;
        player.EnterBattle();
        player.Battle.DebugChangeWave(4);
        player.Pack();
        player.Click("START");
        game.RunUntil(() => player.Battle.State == BattleState.Battle, 10);
        // Read before the wave is finished. An equal balance while the popup is up shows that the
        // run is held, and a higher one after the purchase shows that it went on.
        var coins = player.Battle.RunState.RunCurrency;
        player.Battle.DebugFinishWave();
        game.RunUntil(() => game.Find<NoInterstitialsOfferView>() is not null, 10);
        game.Step(120);
        game.SavePng("offer-in-run.png");
        Assert.Equal(coins, player.Battle.RunState.RunCurrency);

        game.Click("BonusBuyButton");
        game.Step(120);
        Assert.Null(game.Find<NoInterstitialsOfferView>());
        // The purchase also brings the faster battle speed, and selects it at once.
        Assert.Equal(TimeManager.PurchasedBattleTimeScale, game.Resolve<TimeManager>().SelectedBattleTimeScale);
        Assert.True(player.Battle.RunState.RunCurrency > coins);
    }
}
