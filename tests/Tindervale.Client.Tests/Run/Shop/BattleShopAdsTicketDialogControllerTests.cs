/*
 * Puts the ticket dialog of the battle shop through a whole run and checks how each way out of it
 * is answered. Ask opens the popup for a reroll and waits until it has settled; the tests then
 * click its buttons through the stage of the shared RunFlow. Every answer lands in one list, so a
 * missing or doubled answer shows as well as a wrong one. Tickets and offers are read from the
 * services the dialog was built with.
 */
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.Run.Shop;
using Tindervale.Client.Tests.UI.Ads;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Xunit;

namespace Tindervale.Client.Tests.Run.Shop;

public sealed class BattleShopAdsTicketDialogControllerTests : IDisposable
{
    private readonly RunFlow _flow = new();
    private readonly BattleShopAdsTicketDialogController _dialog;
    private readonly List<bool> _answers = [];

    public BattleShopAdsTicketDialogControllerTests()
    {
        _dialog = new BattleShopAdsTicketDialogController(
            _flow.Hud, _flow.Resolve<RewardedAdsService>(), _flow.Resolve<AnalyticsService>(), _flow.Resolve<PlayerMetaSaveData>(), Offers);
        _dialog.ConfigureScreenService(_flow.Screens);
    }

    public void Dispose()
    {
        // The dialog goes first, since it was built on services and screens that the flow owns.
        // One test has already disposed of it by then, so a second call must do no harm.
        _dialog.Dispose();
        _flow.Dispose();
    }

    private OfferController Offers => _flow.Resolve<OfferController>();

    private WalletStateData Wallet => _flow.Resolve<PlayerMetaSaveData>().Wallet;

    private int Tickets => Wallet.GetCurrency(GameConstants.CurrencyIds.AdSkipTicket);

    [Theory]
    [InlineData("TicketButton", true, 1)]
    [InlineData("AdsButton", true, 2)]
    [InlineData("CloseButton", false, 2)]
    public void The_player_chooses_how_to_pay(string button, bool isPaid, int ticketsLeft)
    {
        // Brings the balance to two tickets, so that paying with one leaves 1 while the ad and the
        // close button leave 2.
        Wallet.AddCurrency(GameConstants.CurrencyIds.AdSkipTicket, 2 - Tickets);
        Ask();
        _flow.Stage.Game.Click(button);
        // Runs in all three cases, even where no ad was chosen; there it must not add a second
        // answer.
        _flow.Stage.Game.WatchAd();
        _flow.Rest();
        Assert.Equal([isPaid], _answers);
        Assert.Equal((ticketsLeft, false, 0), (Tickets, _dialog.HasPendingRequest(), _flow.Screens.PopupStack.Count));
    }

    [Fact]
    public void Nobody_waits_for_ever_for_a_run_that_was_left()
    {
        Ask();
        // Disposing answers the pending request with false, and a request made afterwards gets
        // false at once, with no frame run in between.
        _dialog.Dispose();
        Assert.Equal([false], _answers);
        _dialog.Show(RewardedAdPlacements.RvReroll, _answers.Add);
        Assert.Equal([false, false], _answers);
    }

    [Fact]
    public void Who_has_no_ticket_is_offered_some_and_pays_with_one_of_them()
    {
        Ask();
        _flow.Stage.Game.Click("TicketButton");
        _flow.Rest();
        Assert.True(_flow.Screens.TryGetWindow<AdsTicketOfferWindow>(out _));
        // The pack brings three tickets and the waiting request takes one, hence the 2 at the end.
        Assert.True(Offers.TakeOffer(Offers.Hot.Single(static offer => offer.OfferId == FiatOfferIds.ADS_TICKETS).InstanceId, "ads_tickets_3"));
        _flow.Stage.Game.RunUntil(() => _flow.Screens.TryGetWindow<RewardSummaryView>(out _), 5);
        _flow.Rest();
        // The purchase alone answers nothing: the request is paid only after the summary of the
        // reward is closed.
        Assert.Empty(_answers);
        Assert.True(_flow.Screens.TryGetWindow<RewardSummaryView>(out var summary));
        summary.Close(WindowCloseReason.User);
        _flow.Rest();
        Assert.Equal([true], _answers);
        Assert.Equal((2, 0), (Tickets, _flow.Screens.PopupStack.Count));
    }

    [Fact]
    public void An_offer_that_was_left_leads_back_to_the_choice()
    {
        Ask();
        _flow.Stage.Game.Click("TicketButton");
        _flow.Rest();
        Assert.True(_flow.Screens.TryGetWindow<AdsTicketOfferWindow>(out var window));
        // Leaving the offer without buying is no refusal. The request stays open and the first
        // dialog is back, so its ad button can still be clicked.
        window.Close(WindowCloseReason.User);
        _flow.Rest();
        Assert.Empty(_answers);
        _flow.Stage.Game.Click("AdsButton");
        _flow.Stage.Game.WatchAd();
        _flow.Rest();
        Assert.Equal([true], _answers);
    }

    private void Ask()
    {
        _dialog.Show(RewardedAdPlacements.RvReroll, _answers.Add);
        // The popup opens some frames after Show, and a click before that would find no button.
        _flow.Stage.Game.RunUntil(() => _flow.Screens.TryGetWindow<AdsTicketDialogPopup>(out _), 3);
        _flow.Rest();
    }
}
