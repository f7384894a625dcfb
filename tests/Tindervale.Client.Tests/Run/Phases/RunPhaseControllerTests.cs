/*
 * Checks how a run moves from preparation to battle and back, using the controllers of a RunFlow.
 * TryStartBattle only sets the change going: the state stays Prep until frames have passed, so the
 * tests step the game before they expect a battle.
 */
using Tindervale.Gameplay.Battle;
using Xunit;

namespace Tindervale.Client.Tests.Run.Phases;

public sealed class RunPhaseControllerTests
{
    [Fact]
    public void A_wave_begins_when_the_shop_has_gone_and_ends_with_new_offers()
    {
        using var flow = new RunFlow();
        var firstOffers = flow.Shop.ShopService!.CreateOffersSnapshot();
        Assert.Equal(RunFlow.OfferCount, firstOffers.Count);
        Assert.True(flow.Hud.startBattleButton.Object.ActiveSelf);

        Assert.True(flow.Phases.TryStartBattle());
        // The state is still Prep, so it alone cannot refuse this second start; the one under way
        // must.
        Assert.False(flow.Phases.TryStartBattle());
        Assert.Equal(BattleState.Prep, flow.Battle.State);
        Assert.False(flow.Hud.startBattleButton.Object.ActiveSelf);
        flow.FightUntil(BattleState.Battle);
        Assert.False(flow.Phases.TryStartBattle());

        flow.Battle.DebugFinishWave();
        flow.Stage.Game.RunUntil(() => flow.Battle.State == BattleState.Prep, 5);
        Assert.True(flow.Hud.startBattleButton.Object.ActiveSelf);
        // Offers are compared by id, so a weapon may come again as long as its offer is new.
        Assert.DoesNotContain(flow.Shop.ShopService.Offers, offer => firstOffers.Exists(first => first.offerId == offer.offerId));
    }

    [Fact]
    public void An_empty_backpack_cannot_fight()
    {
        using var flow = new RunFlow();
        // Copied with ToList because TryRemove changes the collection being walked through.
        foreach (var placement in flow.Stage.Board.CurrentBackpackService!.Placements.ToList())
            flow.Stage.Board.CurrentBackpackService.TryRemove(placement.item.instanceId);
        Assert.False(flow.Phases.TryStartBattle());
    }

    [Fact]
    public void Who_could_not_begin_can_try_again()
    {
        using var flow = new RunFlow();
        // The stored weapon gives the start something to sell, which calls the throwing callback
        // set next.
        flow.Shop.ShopService!.TryStoreBackpackItem(flow.Stage.Board.CurrentBackpackService!.Placements[0].item);
        flow.Shop.SetSellVisualCallback(static _ => throw new FormatException("no coins"));
        flow.Stage.Game.Expect("no coins");
        Assert.True(flow.Phases.TryStartBattle());
        flow.Stage.Game.Step(2);
        // After the failure the button must be both visible and usable, or the player would be
        // stuck in preparation.
        Assert.True(flow.Hud.startBattleButton is { Object.ActiveSelf: true, Interactable: true });
        flow.FightUntil(BattleState.Battle);
    }
}
