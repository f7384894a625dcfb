/*
 * Checks the ads service from the outside: each test builds a TestAds, which plays the purse, the
 * XP awards and the quests for one service, and compares its list of told lines with the expected
 * ones. Tests that reach the publisher also hold a TestPublisher, whose Backend scripts the
 * answers and records the shown placements, or a HeadlessHost where frames have to pass. TakeTold
 * empties the list, so an exact comparison covers just what happened since the last one.
 */
using Tindervale.Engine.Hosting;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Tests.Save;
using Tindervale.Gameplay.Tests.Services.Publisher;
using Xunit;

namespace Tindervale.Gameplay.Tests.Services.Ads;

public sealed class RewardedAdsServiceTests
{
    private const string Reroll = RewardedAdPlacements.RvReroll;
    private const string Boss = RewardedAdPlacements.InterstitialBoss;

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so the answers of one test don't
    /// reach another.
    /// </summary>
    private readonly List<bool> _answers = [];

    [Fact]
    public void A_ticket_is_spent_before_an_ad_and_earns_the_same()
    {
        using var publisher = new TestPublisher();
        var ads = new TestAds { Tickets = 1 };
        ads.Service.ShowRewarded(Reroll, _answers.Add);
        // The order matters: the purse is charged first, then the ticket change is announced, and
        // only then come the same two awards that a watched ad earns.
        Assert.Equal(["spent AdSkipTicketRvReroll", "ticket", "xp RewardedAdViewed", "quest RewardedAdViewed 1"], ads.TakeTold());
        Assert.Empty(publisher.Backend.Shown);

        // The queued false answers the first ad only. The second finds the queue empty and
        // succeeds, so two ads are shown but one pair of awards is told, and the answers read true
        // (ticket), false, true.
        publisher.Backend.Answers.Enqueue(false);
        ads.Service.ShowRewarded(Reroll, _answers.Add);
        ads.Service.ShowRewarded(Reroll, _answers.Add);
        Assert.Equal(["xp RewardedAdViewed", "quest RewardedAdViewed 1"], ads.TakeTold());
        Assert.Equal([Reroll, Reroll], publisher.Backend.Shown);
        Assert.Equal([true, false, true], _answers);
    }

    [Fact]
    public void The_player_may_choose_the_ad_over_the_ticket()
    {
        using var publisher = new TestPublisher();
        var ads = new TestAds { Tickets = 1 };
        ads.Service.ShowRewardedAdOnly(Reroll, _answers.Add);
        Assert.Equal((1, 1), (ads.Tickets, publisher.Backend.Shown.Count));
    }

    /// <summary>
    /// The words "outside battle" show which of the two spending methods of the purse was called. A
    /// placement without a source of its own is still paid for, as Unknown, and an item id of the
    /// shop works like a placement.
    /// </summary>
    [Theory]
    [InlineData(RewardedAdPlacements.DailyQuest, "spent Unknown")]
    [InlineData(RewardedAdPlacements.PreDungeonSewageRevive, "spent AdSkipTicketRevive")]
    [InlineData(RewardedAdPlacements.AutoGrind, "spent outside battle AdSkipTicketAutoGrind")]
    [InlineData("SHOP_SOFT_2", "spent outside battle AdSkipTicketShopSoft")]
    public void Each_placement_names_its_ticket(string place, string spent)
    {
        var ads = new TestAds { Tickets = 1 };
        Assert.True(ads.Service.TrySpendAdSkipTicket(place));
        // Only the first line is compared, because the purse writes its line before the service
        // announces anything about tickets.
        Assert.Equal(spent, ads.Told[0]);
    }

    [Fact]
    public void Items_of_the_shop_share_placements()
    {
        // An item id is turned into the placement it shares with others, while a name that is no
        // shop item comes back unchanged. The Try form reports that second case with false and an
        // empty placement.
        Assert.Equal("ad_rewarded_Shop_Soft", MetaShopRewardedAdPlacementResolver.ResolveRewardedPlacement("SHOP_SOFT_2"));
        Assert.Equal(Reroll, MetaShopRewardedAdPlacementResolver.ResolveRewardedPlacement(Reroll));
        Assert.False(MetaShopRewardedAdPlacementResolver.TryResolveAnalyticsPlacement(Reroll, out var placement));
        Assert.Equal("", placement);
    }

    [Fact]
    public void An_unavailable_placement_is_asked_for_until_it_is_ready()
    {
        using var host = new HeadlessHost(new EmptyGame());
        host.Publisher.HasAds = false;
        var ads = new TestAds();
        Assert.False(ads.Service.IsRewardedPlacementAvailable(Reroll));
        Assert.False(ads.Service.IsRewardedPlacementAvailable(Reroll));
        // Two questions give one line, since availability is announced only when it differs from
        // what was last told.
        Assert.Equal([$"{Reroll} False"], ads.TakeTold());

        // The ads return after step 90, yet nothing is told by step 115 and the change is told by
        // step 125: the service looks again at intervals, not on each frame.
        host.Step(90);
        host.Publisher.HasAds = true;
        host.Step(25);
        Assert.Empty(ads.Told);
        host.Step(10);
        Assert.Equal([$"{Reroll} True"], ads.TakeTold());

        // Once a placement is ready the service stops looking, so the loss goes unnoticed for 120
        // steps until somebody asks.
        host.Publisher.HasAds = false;
        host.Step(120);
        Assert.Empty(ads.Told);
        Assert.False(ads.Service.IsRewardedPlacementAvailable(Reroll));
        // The failed question just before would start the looking again. Disposing ends it, so the
        // returning ads are not announced.
        ads.Service.Dispose();
        host.Publisher.HasAds = true;
        host.Step(120);
        Assert.Equal([$"{Reroll} False"], ads.TakeTold());
    }

    [Fact]
    public void With_a_ticket_every_placement_is_ready()
    {
        using var publisher = new TestPublisher();
        publisher.Backend.HasAds = false;
        var ads = new TestAds { Tickets = 1 };
        Assert.True(ads.Service.IsRewardedPlacementAvailable(Reroll));
        Assert.True(ads.Service.IsRewardedPlacementAvailable(Reroll));
        Assert.Equal([$"{Reroll} True", "ticket"], ads.TakeTold());
        // Changing the purse raises no event by itself. The refresh compares with the last known
        // state and returns true for the change, then false when there is nothing new.
        ads.Tickets = 0;
        Assert.True(ads.Service.RefreshAdSkipTicketState());
        Assert.False(ads.Service.RefreshAdSkipTicketState());
    }

    [Fact]
    public void An_interstitial_is_shown_unless_the_player_paid_for_none()
    {
        using var publisher = new TestPublisher();
        using var log = new LogRecorder();
        publisher.Backend.HasInterstitials = true;
        var ads = new TestAds();
        var closed = 0;
        Assert.True(ads.Service.ShowInterstitial(Boss, () => closed++));
        Assert.Equal([$"shown {Boss}"], ads.TakeTold());
        // The log is emptied so that the exact comparison at the end holds the lines of the
        // refused request alone.
        log.Entries.Clear();

        // The storage writes to the same save state that the service holds, so the purchase counts
        // for a service that is already running.
        new NoInterstitialsStorage(ads.Project).SaveNoInterstitialsPurchased();
        Assert.False(ads.Service.IsInterstitialAvailable(Boss));
        Assert.False(ads.Service.ShowInterstitial(Boss, () => closed++));
        // Both numbers stem from the first interstitial: the refused one neither reaches the
        // publisher nor calls its closing callback.
        Assert.Equal((1, 1), (closed, publisher.Backend.Shown.Count));
        Assert.Equal(
            [
                $"[TVL_INTERSTITIAL] RewardedAdsService received interstitial request for placement '{Boss}'.",
                $"[TVL_INTERSTITIAL] RewardedAdsService skipped interstitial for placement '{Boss}'"
                    + " because no-interstitials purchase is active.",
            ],
            log.Texts);
    }

    [Fact]
    public void Developers_can_have_every_ad_succeed_at_once()
    {
        using var preferences = new SaveFolder();
        using var publisher = new TestPublisher();
        publisher.Backend.HasInterstitials = true;
        var ads = new TestAds();
        ads.DebugSettings.FakeRewardedAdsSuccess = true;
        ads.Service.ShowRewarded(Reroll, _answers.Add);
        // The setting covers rewarded ads by answering true with the usual awards. An interstitial
        // is refused instead, although the backend has one, and the publisher is asked for
        // neither.
        Assert.False(ads.Service.ShowInterstitial(Boss, null));
        Assert.Equal([true], _answers);
        Assert.Equal(["xp RewardedAdViewed", "quest RewardedAdViewed 1"], ads.TakeTold());
        Assert.Empty(publisher.Backend.Shown);
    }

    [Fact]
    public void A_failure_at_the_publisher_is_no_ad_and_one_answer()
    {
        using var publisher = new TestPublisher();
        using var log = new LogRecorder();
        publisher.Backend.Failure = new InvalidOperationException("no network");
        var ads = new TestAds();
        ads.Service.ShowRewarded(Reroll, _answers.Add);
        // The callback would add a true, so the single false expected below also proves that a
        // failed interstitial never reports itself closed.
        Assert.False(ads.Service.ShowInterstitial(Boss, () => _answers.Add(true)));
        Assert.False(ads.Service.IsInterstitialAvailable(Boss));
        Assert.Equal([false], _answers);
        Assert.Empty(ads.Told);
        Assert.StartsWith(
            $"RewardedAdsService failed to invoke OstrelKit.showRewarded for placement '{Reroll}'. Exception: System.Invalid", log.Texts.First());
    }

    [Fact]
    public void A_caller_that_fails_on_its_answer_is_not_answered_again()
    {
        using var publisher = new TestPublisher();
        var ads = new TestAds();
        // The exception of the callback must pass through to the caller. If the service took it
        // for a failed ad, it would answer a second time and the list would be true, false.
        Assert.Throws<TimeoutException>(() => ads.Service.ShowRewarded(Reroll, isRewarded =>
        {
            _answers.Add(isRewarded);
            throw new TimeoutException();
        }));
        Assert.Equal([true], _answers);
    }

    [Fact]
    public void An_ad_needs_a_placement()
    {
        // No publisher is set up here, because the argument is checked before one is needed. A
        // blank name counts as missing, just as an empty one does.
        var ads = new TestAds();
        Assert.Equal("place", Assert.Throws<ArgumentException>(() => ads.Service.ShowRewarded(" ", null)).ParamName);
        Assert.StartsWith(
            "Interstitial ad placement must be provided.",
            Assert.Throws<ArgumentException>(() => ads.Service.ShowInterstitial("", null)).Message);
    }
}
