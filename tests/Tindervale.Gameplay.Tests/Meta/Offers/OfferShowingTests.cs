/*
 * Tests what happens when an offer's popup is opened: who may open it, how often it comes by
 * itself, and which place it takes while it opens. Two paths are used. ShowOffer takes a callback
 * that answers at once, while ShowOfferAsync goes through the stage's popup, which can be left
 * waiting and finished later. An offer runs once its popup reports that it opened; otherwise it
 * stays pending and its place is free again.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Xunit;
using static Tindervale.Gameplay.Tests.Meta.Offers.OfferStage;

namespace Tindervale.Gameplay.Tests.Meta.Offers;

public sealed class OfferShowingTests
{
    [Fact]
    public void Offers_come_by_themselves_only_now_and_then()
    {
        using var stage = new OfferStage(Offer("A", 2), Offer("B", 1), Offer("C")).Start();
        Assert.True(stage.ShowAutomatically());
        Assert.Equal((OfferShowMode.Automatic, false, "A"), (stage.LastRequest.ShowMode, stage.LastRequest.IsAlreadyHot, stage.LastRequest.Config.Id));
        stage.Pass(0.1);
        // 0.1 hours after A it is still too early for another.
        Assert.False(stage.ShowAutomatically());

        // What the player asks for does not count.
        Assert.True(stage.Host.Await(stage.Offers.ShowOfferAsync(stage.Ensure("C").InstanceId, stage)));
        stage.Pass(0.11);
        // B comes 0.21 hours after A but just 0.11 after C, as the wait is counted from the last
        // automatic show.
        Assert.True(stage.ShowAutomatically());
        Assert.Equal(["A", "C", "B"], stage.State.Shown.Select(shown => shown.OfferId));
    }

    [Fact]
    public void A_running_offer_shown_again_does_not_run_longer()
    {
        using var stage = new OfferStage(Offer("Pack", hot: 2), Offer("Other")).Start();
        stage.Config.maxHotOffers = 1;
        var pack = stage.Show("Pack");
        stage.Pass(1);
        // Pack fills the single place, so Other is refused although nothing else is against it.
        Assert.False(stage.Offers.CanShowOffer(stage.Ensure("Other").InstanceId, OfferShowMode.Manual));
        // The callback doubles as a check: the show succeeds only if the request says that the
        // offer already runs.
        Assert.True(stage.Offers.ShowOffer(pack.InstanceId, OfferShowMode.Gameplay, request => request.IsAlreadyHot));
        // This is hour 2.1. Had the second show started the run afresh, Pack would last until hour
        // 3.
        stage.Pass(1.1);
        Assert.Equal(pack, Assert.Single(stage.Offers.Cooldown));
        Assert.Equal(2, stage.State.Shown.Count);
    }

    [Fact]
    public void A_popup_on_its_way_keeps_its_place()
    {
        using var stage = new OfferStage(Offer("A"), Offer("B")).Start();
        stage.Config.maxHotOffers = 1;
        var (a, b) = (stage.Ensure("A"), stage.Ensure("B"));
        // With null the popup neither opens nor fails until FinishPopup is called, so the show
        // stays under way.
        stage.PopupOpens = null;
        var opening = stage.Offers.ShowOfferAsync(a.InstanceId, stage);
        // While A is opening, a second request for it is refused, and its place counts as taken
        // for B too.
        Assert.False(stage.Host.Await(stage.Offers.ShowOfferAsync(a.InstanceId, stage)));
        Assert.False(stage.Offers.CanShowOffer(b.InstanceId, OfferShowMode.Manual));

        stage.FinishPopup(isOpen: false);
        Assert.False(stage.Host.Await(opening));
        // A popup that did not open leaves no trace: both offers are pending and no show is
        // recorded.
        Assert.Equal((2, 0), (stage.Offers.Pending.Count, stage.State.Shown.Count));
        Assert.True(stage.Offers.CanShowOffer(b.InstanceId, OfferShowMode.Manual));
    }

    [Fact]
    public void A_popup_that_opens_after_a_clean_start_leaves_the_places_right()
    {
        using var stage = new OfferStage(Offer("A"), Offer("B"), Offer("C")).Start();
        stage.Config.maxHotOffers = 1;
        stage.PopupOpens = null;
        var opening = stage.Offers.ShowOfferAsync(stage.Ensure("A").InstanceId, stage);
        // Clearing happens while A still holds a place. If the late answer gave that place back a
        // second time, the count would be one too low and C would fit beside B.
        stage.Offers.DebugClearSave();
        stage.FinishPopup(isOpen: false);
        stage.Host.Await(opening);
        stage.Show("B");
        Assert.False(stage.Offers.CanShowOffer(stage.Ensure("C").InstanceId, OfferShowMode.Manual));
    }

    [Fact]
    public void A_popup_that_fails_takes_nothing()
    {
        using var stage = new OfferStage(Offer("Pack")).Start();
        var pack = stage.Ensure("Pack");
        // The exception reaches the caller, yet the place must be given back just as when the
        // callback returns false.
        Assert.Throws<NotSupportedException>(() => stage.Offers.ShowOffer(pack.InstanceId, OfferShowMode.Manual, _ => throw new NotSupportedException()));
        Assert.False(stage.Offers.ShowOffer(pack.InstanceId, OfferShowMode.Manual, _ => false));
        Assert.Equal(pack, Assert.Single(stage.Offers.Pending));
        Assert.True(stage.Offers.CanShowOffer(pack.InstanceId, OfferShowMode.Manual));
    }

    [Fact]
    public void Tickets_are_there_whenever_the_player_asks_in_a_battle()
    {
        using var stage = new OfferStage(Offer(FiatOfferIds.ADS_TICKETS, change: offer => offer.minLevelFilter = 99)).Start();
        var tickets = stage.Show(FiatOfferIds.ADS_TICKETS);
        stage.Offers.CompleteOffer(tickets);
        // In Gameplay mode the resting tickets are refused. The Manual show below gets through,
        // both during the rest and below level 99, and reuses the same instance.
        Assert.False(stage.Offers.ShowOffer(tickets.InstanceId, OfferShowMode.Gameplay, _ => true));
        Assert.Equal(tickets, stage.Show(FiatOfferIds.ADS_TICKETS));
    }

    [Fact]
    public void An_offer_may_settle_its_context_when_it_begins_to_run()
    {
        // Without a rest, the refusal at the end can only come from the factory having no context
        // to give.
        using var stage = new OfferStage(Offer("Pack", rest: 0));
        var factory = new CountingFactory();
        stage.Registrations.Contexts.Register<CountContext>(
            "Count", 1, new DelegateOfferContextComparer<CountContext>((a, b) => a.Count == b.Count), null);
        stage.Registrations.InstanceFactories.RegisterActivation("Pack", factory);
        stage.Start();
        var pack = stage.Show("Pack");
        // The empty context given by Ensure is replaced when the offer starts to run. A count of 1
        // also shows that no earlier check drew a context and threw it away.
        Assert.Equal("""{"Count":1}""", pack.Context.Payload.ToString(Newtonsoft.Json.Formatting.None));
        stage.Offers.CompleteOffer(pack);
        factory.HasNone = true;
        Assert.False(stage.Offers.CanShowOffer(pack.InstanceId, OfferShowMode.Manual));
    }

    [Fact]
    public void Offers_without_a_popup_never_come_by_themselves()
    {
        using var stage = new OfferStage(Offer("Ghost", 9));
        // Start would register a popup for the offer, so the controller is initialized directly.
        stage.Offers.Initialize();
        Assert.False(stage.ShowAutomatically());
        Assert.Empty(stage.Offers.Pending);
        // The offer can still be ensured by hand; it is opening it that fails, for want of a
        // popup.
        Assert.Throws<KeyNotFoundException>(() => stage.Host.Await(stage.Offers.ShowOfferAsync(stage.Ensure("Ghost").InstanceId, stage)));
    }

    private sealed class CountContext : OfferContext
    {
        public int Count { get; set; }
    }

    private sealed class CountingFactory : IOfferInstanceFactory
    {
        private int _count;

        public bool HasNone { get; set; }

        /// <summary>
        /// The context is null exactly when the result is false, as NotNullWhen promises the
        /// caller. Each success counts up, so a test can tell which call a context came from.
        /// </summary>
        public bool TryCreateContext(OfferConfigData config, [NotNullWhen(true)] out OfferContext? context)
        {
            context = HasNone ? null : new CountContext { Count = ++_count };
            return !HasNone;
        }
    }
}
