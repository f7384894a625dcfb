/*
 * Checks how saved offer data is kept within its limits and brought up to date. Most tests write
 * entries straight into the stage's saved state or config, then start the controller and look at
 * what is left. Pending, shown and purchased lists each have their own limit and their own rule
 * for what must stay. The last test covers contexts saved under an older version or an unknown
 * type.
 */
using Newtonsoft.Json.Linq;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Xunit;
using static Tindervale.Gameplay.Tests.Meta.Offers.OfferStage;

namespace Tindervale.Gameplay.Tests.Meta.Offers;

public sealed class OfferSaveLimitsTests
{
    private static readonly OfferContextEnvelopeData s_empty = new(OfferContextEnvelopeData.EmptyContextType, 1, null);

    /// <summary>
    /// Pack is still in the table, so "wanted" stays although it is the oldest and its level is out
    /// of reach. Of the "Gone" entries the oldest go first: with limit 3, four entries lose
    /// "first". At limit 0 the wanted one still stays, and the excess is logged.
    /// </summary>
    [Theory]
    [InlineData(3, "wanted, second, third")]
    [InlineData(1, "wanted")]
    [InlineData(0, "wanted")]
    public void At_the_start_only_offers_go_that_the_table_has_no_more(int limit, string left)
    {
        using var stage = new OfferStage(Offer("Pack", change: offer => offer.minLevelFilter = 9));
        stage.Config.pendingSaveLimit = limit;
        // Entries have to be in place before Start, since the trimming happens there.
        stage.State.Pending.Add(new OfferInstanceStateData("wanted", "Pack", s_empty, 1));
        stage.State.Pending.Add(new OfferInstanceStateData("first", "Gone", s_empty, 2));
        stage.State.Pending.Add(new OfferInstanceStateData("second", "Gone", s_empty, 3));
        stage.State.Pending.Add(new OfferInstanceStateData("third", "Gone", s_empty, 4));
        if (limit == 0) stage.Host.Expect("Offers pending list exceeds configured limit 0. Active lifecycle entries were preserved.");
        stage.Start();
        Assert.Equal(left, string.Join(", ", stage.State.Pending.Select(offer => offer.InstanceId)));
    }

    [Fact]
    public void A_new_offer_pushes_out_the_oldest()
    {
        using var stage = new OfferStage(Offer("A"), Offer("B"), Offer("C"));
        (stage.Config.pendingSaveLimit, stage.Config.maxHotOffers) = (2, 0);
        stage.Start();
        stage.Ensure("A");
        // The hour makes A clearly older than B; C is then the third entry and exceeds the limit
        // of 2.
        stage.Pass(1);
        stage.Ensure("B");
        stage.Ensure("C");
        Assert.Equal(["B", "C"], stage.Offers.Pending.Select(offer => offer.OfferId));
    }

    [Fact]
    public void The_oldest_shows_are_forgotten()
    {
        using var stage = new OfferStage(Offer("A", hot: 999), Offer("B", hot: 999)).Start();
        // The limit is set after the start and still counts, because the history is trimmed when
        // an offer is shown.
        stage.Config.shownSaveLimit = 2;
        // Showing B again while it runs adds another entry, so the third show pushes out that of
        // A.
        foreach (var id in (string[])["A", "B", "B"])
        {
            stage.Show(id);
            stage.Pass(1);
        }

        Assert.Equal(["B", "B"], stage.State.Shown.Select(shown => shown.OfferId));
    }

    [Fact]
    public void No_offer_is_forgotten_as_taken()
    {
        using var stage = new OfferStage(Offer("Once"), Offer("Often"));
        stage.Config.purchasedSaveLimit = 3;
        AddPurchased(FiatOfferIds.TALENT_PROGRESSION, 1);
        AddPurchased(FiatOfferIds.TALENT_PROGRESSION, 2);
        AddPurchased("Once", 3);
        for (var time = 4; time < 9; time++) AddPurchased("Often", time);
        stage.Start();
        // Four entries stay despite the limit of 3: both talent purchases, and the newest one of
        // each other offer. Only the repeats of Often, times 4 to 7, may go.
        Assert.Equal([1, 2, 3, 8], stage.State.Purchased.Select(purchased => purchased.PurchasedAtUtcTicks));

        // Entries differ in offer and time alone, so nothing else can decide which of them stay.
        void AddPurchased(string offerId, long time) =>
            stage.State.Purchased.Add(new OfferPurchasedHistoryData("id", offerId, s_empty, "product", 0, 1, time, false));
    }

    [Fact]
    public void Saved_contexts_are_brought_up_to_date()
    {
        using var stage = new OfferStage(Offer("Pack"), Offer("Odd"));
        stage.Registrations.Contexts.Register<Place>("Place", 2, new DelegateOfferContextComparer<Place>((a, b) => a.Number == b.Number), new Renaming());
        // The saved type is in lower case while the registered one is not, so the names must match
        // without regard to case.
        var old = new OfferContextEnvelopeData("place", 1, new JObject { ["Nr"] = 7 });
        var odd = new OfferContextEnvelopeData("Lost", 1, null);
        stage.State.Pending.Add(new OfferInstanceStateData("a", "Pack", old));
        stage.State.Pending.Add(new OfferInstanceStateData("b", "Odd", odd));
        stage.State.Shown.Add(new OfferShownHistoryData("a", "Pack", old, 1, OfferShowMode.Manual));
        stage.State.Shown.Add(new OfferShownHistoryData("b", "Odd", odd, 1, OfferShowMode.Manual));
        stage.Host.Expect("Offer 'Odd' context failed. Offer context type is not registered: 'Lost'.");
        stage.Host.Expect("Offer 'Odd' saved context failed. Offer context type is not registered: 'Lost'.");
        stage.Start();
        // A second look must not log again: the unknown type is told once for each of the two
        // messages.
        stage.Offers.CheckReadyOffers();
        Assert.Equal(2, stage.Host.Log.Count(entry => entry.Text.Contains("'Lost'")));

        var contexts = SavedContexts(stage);
        Assert.Equal([2, 2], contexts.Select(context => context.ContextVersion));
        Assert.All(contexts, context => Assert.Equal(7, context.Payload["Number"]));

        // Index 0 is Pack in both lists; the odd entries follow it.
        static OfferContextEnvelopeData[] SavedContexts(OfferStage stage) => [stage.State.Pending[0].Context, stage.State.Shown[0].Context];
    }

    private sealed class Place : OfferContext
    {
        /// <summary>
        /// The name must equal the key the migrator writes, as the payload is matched by property
        /// name.
        /// </summary>
        public int Number { get; set; }
    }

    private sealed class Renaming : IOfferContextMigrator
    {
        public bool TryMigrate(int sourceVersion, int targetVersion, JObject sourcePayload, out JObject? migratedPayload, out string? error)
        {
            // Json.NET copies a token that already has a parent, so the old payload keeps its own
            // value.
            migratedPayload = new JObject { ["Number"] = sourcePayload["Nr"] };
            error = null;
            return true;
        }
    }
}
