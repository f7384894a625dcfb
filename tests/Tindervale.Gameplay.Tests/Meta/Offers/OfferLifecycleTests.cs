/*
 * Follows offers through their states: pending, hot while they run, cooldown while they rest, and
 * pending again. The tests drive an OfferStage, move its clock, and compare the controller's lists
 * with the events the stage has recorded. TakeTold empties that record, so each comparison covers
 * what happened since the last one. Also covered are restarts, clock changes, places for running
 * offers, contexts, and calls made too early or too late.
 */
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Xunit;
using static Tindervale.Gameplay.Tests.Meta.Offers.OfferStage;

namespace Tindervale.Gameplay.Tests.Meta.Offers;

public sealed class OfferLifecycleTests
{
    [Fact]
    public void An_offer_waits_runs_rests_and_comes_again()
    {
        using var stage = new OfferStage(Offer("Pack", hot: 2, rest: 3)).Start();
        var pack = Assert.Single(stage.Offers.Pending);
        Assert.Equal(["ready Pack"], stage.TakeTold());

        Assert.True(stage.ShowAutomatically());
        Assert.Equal(pack, Assert.Single(stage.Offers.Hot));
        Assert.Equal(["shown Pack"], stage.TakeTold());
        stage.Pass(1.9);
        Assert.Empty(stage.TakeTold());

        // Nobody asks: the controller wakes by itself, also at the end of the rest.
        stage.Pass(0.2);
        Assert.Equal(["ended Pack"], stage.TakeTold());
        Assert.Equal(pack, Assert.Single(stage.Offers.Cooldown));
        Assert.False(stage.Offers.CanShowOffer(pack.InstanceId, OfferShowMode.Manual));
        // This brings the time to 5.2 hours, past the end of the rest whether it is counted from
        // the due end at 2.0 or from 2.1, when it was noticed.
        stage.Pass(3.1);
        Assert.Equal(["ready Pack"], stage.TakeTold());
        Assert.True(stage.ShowAutomatically());
        Assert.Equal((1, 0, 0), (stage.Offers.Hot.Count, stage.Offers.Cooldown.Count, stage.Offers.Pending.Count));
    }

    [Fact]
    public void Offers_go_on_while_the_game_is_closed()
    {
        using var stage = new OfferStage(Offer("Long", hot: 48), Offer("Short", hot: 1, rest: 100)).Start();
        var (longId, shortId) = (stage.Show("Long").InstanceId, stage.Show("Short").InstanceId);
        // The controller goes before the time passes, so nothing can end an offer until the
        // restart works it out from the save. After 30 hours Long has 18 left, while Short ended
        // after 1 and rests until hour 101.
        stage.Offers.Dispose();
        stage.Host.Sleep(30 * 3600);
        stage.Restart();
        Assert.Equal(longId, Assert.Single(stage.Offers.Hot).InstanceId);
        Assert.Equal(shortId, Assert.Single(stage.Offers.Cooldown).InstanceId);
        Assert.Equal(2, stage.State.Shown.Count);
    }

    [Fact]
    public void There_is_an_offer_for_each_free_place_the_best_first()
    {
        using var stage = new OfferStage(
            Offer("Low", 1), Offer("First", 5), Offer("Second", 5), Offer("Off", 9, change: offer => offer.active = false),
            Offer("Later", 9, change: offer => offer.minLevelFilter = 1), Offer("Own", 9));
        stage.Registrations.Lifecycles.Register("Own", OfferLifecycleMode.Manual);
        // Two places go to First and Second, which share priority 5 and keep the order of the
        // table. Off is inactive, Later needs level 1, and Own, being manual, is not brought by
        // itself, though both of the latter have priority 9.
        stage.Config.maxHotOffers = 2;
        stage.Start();
        Assert.Equal(["First", "Second"], stage.Offers.Pending.Select(offer => offer.OfferId));
        // Two offers are pending, but only the best one is announced.
        Assert.Equal(["ready First"], stage.TakeTold());

        // An offer that ends by its own rules takes no place.
        stage.Show("Own");
        stage.Show("First");
        stage.Offers.CheckReadyOffers();
        // How often "ready First" is repeated is left open, so it is filtered out.
        Assert.Equal(["shown Own", "shown First", "ready Second"], stage.TakeTold().Where(told => told != "ready First"));
        stage.Show("Second");
        stage.Offers.CheckReadyOffers();
        // First and Second now fill both places, so the check announces nothing more.
        Assert.Equal(["shown Second"], stage.TakeTold());

        stage.Game.Project.CurrentLevelIndex = 1;
        Assert.True(stage.Offers.CompleteOffer(stage.Offers.Hot[0]));
        // Completing an offer takes it out of Hot, so index 0 is Own the first time and First the
        // second. The place First leaves goes to Later, which level 1 has opened.
        Assert.True(stage.Offers.CompleteOffer(stage.Offers.Hot[0]));
        Assert.Equal(["ended Own", "ended First", "ready Later"], stage.TakeTold());
        Assert.False(stage.Offers.CompleteOffer(stage.Offers.Cooldown[0]));
    }

    [Fact]
    public void An_offer_exists_once_for_each_context()
    {
        using var stage = new OfferStage(Offer("Pack"), Offer("Off", change: offer => offer.active = false));
        // The comparer decides what counts as the same context: two PlaceContext objects with
        // equal Place lead to one instance.
        stage.Registrations.Contexts.Register<PlaceContext>(
            "Place", 1, new DelegateOfferContextComparer<PlaceContext>((a, b) => a.Place == b.Place), null);
        stage.Start();
        Assert.Equal(stage.Ensure("Pack"), stage.Ensure("Pack"));
        Assert.True(stage.Offers.EnsureOffer("Pack", new PlaceContext { Place = 1 }, out var first));
        Assert.True(stage.Offers.EnsureOffer("Pack", new PlaceContext { Place = 2 }, out var second));
        Assert.True(stage.Offers.TryGetOfferInstance("Pack", new PlaceContext { Place = 1 }, out var found));
        // The three are the one with the empty context and those for places 1 and 2.
        Assert.Equal((first, 3), (found, stage.Offers.Pending.Count));
        Assert.NotEqual(first, second);

        // Also while it rests.
        stage.Show("Pack");
        stage.Offers.CompleteOffer(stage.Offers.Hot[0]);
        // Asking while the offer rests gives back the resting instance, so a rest cannot be got
        // round by making a new one.
        Assert.Equal(stage.Offers.Cooldown[0], stage.Ensure("Pack"));
        Assert.False(stage.Offers.EnsureOffer("Off", new EmptyOfferContext(), out _));
        Assert.False(stage.Offers.TriggerOffer("Off", new EmptyOfferContext()));
    }

    [Fact]
    public void Whoever_hears_of_an_end_may_end_other_offers()
    {
        using var stage = new OfferStage(Offer("A", hot: 1), Offer("B", hot: 1), Offer("C")).Start();
        foreach (var id in (string[])["A", "B", "C"]) stage.Show(id);
        stage.Offers.OfferCompleted += _ =>
        {
            // Hot shrinks as offers complete, so the loop runs over a copy.
            foreach (var offer in stage.Offers.Hot.ToArray()) stage.Offers.CompleteOffer(offer);
        };
        stage.TakeTold();
        stage.Pass(2);
        // A and B run out in the same step, and the handler ends B and C while the controller is
        // still busy with A. Each end must be told once; its order is left open, hence the
        // sorting.
        Assert.Equal(["ended A", "ended B", "ended C"], stage.TakeTold().Order());
        Assert.Equal(3, stage.Offers.Cooldown.Count);
    }

    [Fact]
    public void Moving_the_clock_ends_what_lies_in_between()
    {
        using var stage = new OfferStage(Offer("Pack", hot: 24)).Start();
        stage.Show("Pack");
        stage.TakeTold();
        // The shift alone ends the offer; no Pass is needed to make the controller look.
        stage.Time.Shift(DateTimeOffsetUnit.Hours, 25);
        Assert.Equal(["ended Pack"], stage.TakeTold());
    }

    [Fact]
    public void A_clock_that_was_years_ahead_holds_up_nothing()
    {
        using var stage = new OfferStage(Offer("Running", hot: 1), Offer("Resting", rest: 1), Offer("Next")).Start();
        var now = stage.Time.UtcNow;
        // The end times and the time of the last automatic show are saved three years ahead. Taken
        // at face value after the clock goes back, they would block everything until then.
        stage.Host.SetWallClock(now.AddYears(3));
        stage.Show("Running");
        stage.Show("Resting");
        // Hot keeps the order of showing, so index 1 is Resting.
        stage.Offers.CompleteOffer(stage.Offers.Hot[1]);
        Assert.True(stage.ShowAutomatically());
        stage.Host.SetWallClock(now);
        stage.Restart();
        // 1.1 hours outlast both the run of Running and the rest of Resting. That Resting then
        // comes by itself shows that the future automatic show does not hold it up either.
        stage.Pass(1.1);
        Assert.DoesNotContain(stage.Offers.Hot, offer => offer.OfferId == "Running");
        Assert.True(stage.ShowAutomatically());
        Assert.Equal("Resting", stage.LastRequest.Instance.OfferId);
    }

    [Fact]
    public void Developers_can_begin_anew()
    {
        using var stage = new OfferStage(Offer("Pack")).Start();
        stage.Show("Pack");
        stage.TakeTold();
        stage.Offers.DebugClearSave();
        Assert.Equal((0, 0), (stage.Offers.Hot.Count, stage.State.Shown.Count));
        // Clearing tells of itself alone; the running offer is dropped without an "ended".
        Assert.Equal(["cleared"], stage.TakeTold());
    }

    [Fact]
    public void Nothing_works_before_the_start_or_after_the_end()
    {
        using var stage = new OfferStage(Offer("Pack"));
        Assert.Equal("OfferController is not initialized.", Assert.Throws<InvalidOperationException>(stage.Offers.CheckReadyOffers).Message);
        stage.Start();
        Assert.Throws<InvalidOperationException>(() => stage.Registrations.Lifecycles.Register("Pack", OfferLifecycleMode.Manual));
        stage.Offers.Dispose();
        Assert.False(stage.Offers.IsInitialized);
        // Assert.Throws wants the exact type, so this is kept apart from the plain
        // InvalidOperationException before the start, though ObjectDisposedException derives from
        // it.
        Assert.Throws<ObjectDisposedException>(stage.Offers.CheckReadyOffers);
    }

    private sealed class PlaceContext : OfferContext
    {
        public int Place { get; set; }
    }
}
