/*
 * Checks the choice a player gets after losing a wave: watch an ad and play it again, or accept
 * the loss. The controller under test listens to the battle's OnRunLost, so Lose, which forces a
 * defeat in a running battle, is enough to bring up the offer. _lostRuns counts how often a loss
 * became final.
 */
using Tindervale.Client.Hud.Results;
using Tindervale.Client.Run.Ending;
using Tindervale.Client.Tests.UI.Ads;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Services.Ads;
using Xunit;

namespace Tindervale.Client.Tests.Run.Ending;

public sealed class RunReviveFlowControllerTests : IDisposable
{
    private readonly RunFlow _flow = new();
    private readonly RunReviveFlowController _revive;
    private int _lostRuns;

    public RunReviveFlowControllerTests()
    {
        // Economy and Phases are passed as functions, so the controller gets the flow's current
        // ones whenever it asks.
        _revive = new RunReviveFlowController(
            _flow.Stage.Host, _flow.Hud, () => _flow.Economy, () => _flow.Phases, _flow.Resolve<RewardedAdsService>(), _flow.Analytics,
            _flow.Resolve<UserMetaService>(), static _ => { }, static _ => { }, () => _lostRuns++, static () => { }, static _ => { },
            _flow.HudController.Refresh);
        _flow.Battle.OnRunLost += () => _revive.HandleRunLost(_flow.Battle);
    }

    public void Dispose() => _flow.Dispose();

    [Fact]
    public void An_ad_brings_the_lost_wave_back_with_coins_for_it()
    {
        Lose();
        Assert.True(_flow.Screens.TryGetWindow<ReviveScreenView>(out _));
        _revive.HandleReviveAgreeClicked();
        // While the ad is pending, a second yes and a late no change nothing.
        _revive.HandleReviveAgreeClicked();
        _revive.HandleReviveCancelClicked();
        _flow.Stage.Game.WatchAd();
        Assert.Equal((BattleState.Prep, 0, 120), (_flow.Battle.State, _lostRuns, _flow.Economy.CurrentCurrency));
    }

    [Fact]
    public void Without_the_ad_the_player_can_choose_again()
    {
        Lose();
        // The queued false makes the next ad fail without WatchAd, and the loss stays undecided
        // instead of being counted.
        _flow.Stage.Game.Ads.Enqueue(false);
        _revive.HandleReviveAgreeClicked();
        Assert.Equal((BattleState.Lose, 0), (_flow.Battle.State, _lostRuns));
        _revive.HandleReviveAgreeClicked();
        _flow.Stage.Game.WatchAd();
        Assert.Equal(BattleState.Prep, _flow.Battle.State);
    }

    [Fact]
    public void Who_declines_has_lost_once()
    {
        Lose();
        _revive.HandleReviveCancelClicked();
        _revive.HandleReviveCancelClicked();
        _revive.HandleReviveAgreeClicked();
        // The 100 coins here against 120 after a revival show that the ad brings 20.
        Assert.Equal((BattleState.Lose, 1, 100), (_flow.Battle.State, _lostRuns, _flow.Economy.CurrentCurrency));
    }

    [Fact]
    public void The_second_loss_is_final()
    {
        Lose();
        _revive.HandleReviveAgreeClicked();
        _flow.Stage.Game.WatchAd();
        // A run is revived once, so this loss is counted without any click.
        Lose();
        Assert.Equal(1, _lostRuns);
    }

    private void Lose()
    {
        _flow.FightUntil(BattleState.Battle);
        _flow.Battle.DebugForceLose();
        _flow.Rest();
    }
}
