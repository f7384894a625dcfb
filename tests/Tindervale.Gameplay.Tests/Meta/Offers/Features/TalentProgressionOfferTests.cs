/*
 * Checks the talent offer against a real offer controller: which tier a talent tree earns, when
 * the offer comes, and what buying it does. The constructor joins the service under test to an
 * OfferStage, and the tests move the level, the medals and the clock by hand. Reach and SetMedals
 * change the saved game, and the stage's controller then decides. One stage and one service serve
 * a single test, since xUnit makes a new instance of the class for each case.
 */
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Features;
using Tindervale.Gameplay.Save.Player;
using Xunit;
using static Tindervale.Gameplay.Tests.Meta.Offers.OfferStage;
using static Tindervale.Gameplay.Tests.Meta.Rewards.TestPlayer;

namespace Tindervale.Gameplay.Tests.Meta.Offers.Features;

public sealed class TalentProgressionOfferTests : IDisposable
{
    // The talent table opens two blocks with each level.
    private const int EntryLevel = 5;
    /// <summary>
    /// At two blocks for each level index, 17 gives 34 blocks, just past the 33 where Early begins;
    /// index 5 gives 10, past the 9 of Entry.
    /// </summary>
    private const int EarlyLevel = 17;

    private readonly OfferStage _stage = new(Offer(FiatOfferIds.TALENT_PROGRESSION, hot: 12, rest: 12, change: offer =>
    {
        offer.products = [.. Enumerable.Range(0, 5).Select(tier => new OfferProductData { productId = $"tier {tier}" })];
        // The first reward is shared and the rest go by tier: buying "tier 0" grants the 15 tokens
        // and soft 1.
        offer.rewards = [Coins("talent_token", 15), .. Enumerable.Range(1, 5).Select(tier => Coins("soft", tier))];
        offer.customFilter = "TalentProgressionAvailable";
    }));

    private readonly TalentProgressionOfferService _service;

    public TalentProgressionOfferTests()
    {
        _service = new TalentProgressionOfferService(_stage.Game.Project, _stage.Game.Player, _stage.Time, _stage.Game.Saves);
        // Registering has to come before Start, which closes the registrations, while Initialize
        // needs the controller already running.
        _service.Register(_stage.Registrations);
        _stage.Start();
        _service.Initialize(_stage.Offers);
    }

    public void Dispose()
    {
        _service.Dispose();
        _stage.Dispose();
    }

    /// <summary>
    /// Entry, Early's end of Entry and Late are tested on both sides of their border (8/9, 32/33,
    /// 128/129). Below 9 blocks TryGetTier returns false, which the test turns into null.
    /// </summary>
    [Theory]
    [InlineData(8, null)]
    [InlineData(9, TalentProgressionTier.Entry)]
    [InlineData(32, TalentProgressionTier.Entry)]
    [InlineData(33, TalentProgressionTier.Early)]
    [InlineData(73, TalentProgressionTier.Mid)]
    [InlineData(128, TalentProgressionTier.Mid)]
    [InlineData(129, TalentProgressionTier.Late)]
    [InlineData(193, TalentProgressionTier.Endgame)]
    public void The_tier_follows_the_talent_tree(int blocks, TalentProgressionTier? expected) =>
        Assert.Equal(expected, TalentProgressionOfferRules.TryGetTier(blocks, out var tier) ? tier : null);

    [Fact]
    public void Each_tier_is_offered_until_it_is_bought()
    {
        // Index 4 gives 8 blocks, one short of the first tier.
        Reach(EntryLevel - 1);
        Assert.Empty(_stage.Offers.Pending);
        Reach(EntryLevel);
        Assert.True(_stage.ShowAutomatically());

        // The running offer stays what it was when it began.
        Reach(EarlyLevel);
        SetMedals(100);
        var offer = Assert.Single(_stage.Offers.Hot);
        Assert.False(_stage.Offers.TakeOffer(offer.InstanceId, "tier 1"));
        Assert.True(_stage.Offers.TakeOffer(offer.InstanceId, "tier 0"));
        Assert.Contains("granted talent_token 15, soft 1", _stage.TakeTold());
        Assert.False(_stage.Offers.TakeOffer(offer.InstanceId, "tier 0"));

        // After its rest it comes with the next tier, to those who are short of medals.
        _stage.Pass(12.1);
        // The 100 medals hold the offer back here, though they did not stop the purchase while it
        // ran.
        Assert.False(_stage.ShowAutomatically());
        SetMedals(9);
        Assert.True(_stage.ShowAutomatically());
        Assert.Equal(TalentProgressionTier.Early, Assert.IsType<TalentProgressionOfferContext>(_stage.LastRequest.Context).Tier);
        Assert.True(_stage.Offers.TakeOffer(offer.InstanceId, "tier 1"));
        // With no medals left, the shortage is met, so it is the bought Early tier that keeps the
        // offer away; 34 blocks do not reach Mid.
        SetMedals(0);
        _stage.Pass(12.1);
        Assert.False(_stage.ShowAutomatically());
    }

    [Fact]
    public void There_is_one_talent_offer_at_a_time()
    {
        // Reaching the level already brings one offer; once another is ensured by hand, neither a
        // manual nor an automatic show gets through.
        Reach(EntryLevel);
        Assert.True(_stage.Offers.EnsureOffer(FiatOfferIds.TALENT_PROGRESSION, new TalentProgressionOfferContext(), out var second));
        Assert.False(_stage.Offers.CanShowOffer(second.InstanceId, OfferShowMode.Manual));
        Assert.False(_stage.ShowAutomatically());
    }

    [Fact]
    public void An_offer_that_ends_while_it_is_bought_rests_from_then_on()
    {
        Reach(EntryLevel);
        Assert.True(_stage.ShowAutomatically());
        var offer = _stage.Offers.Hot[0];
        _stage.Offers.OfferPurchased += _ =>
        {
            _stage.Offers.CompleteOffer(offer);
            // The 1 is a mark that would survive if TakeOffer did not write the end time after
            // raising the event. The exact comparison needs the clock to stand still in between.
            offer.ExpiredAtUtcTicks = 1;
        };
        Assert.True(_stage.Offers.TakeOffer(offer.InstanceId, "tier 0"));
        Assert.Equal(_stage.Time.UtcNow.Ticks, offer.ExpiredAtUtcTicks);
    }

    private void Reach(int levelIndex)
    {
        // Setting the index alone tells the controller nothing, so it is asked to look again.
        _stage.Game.Project.CurrentLevelIndex = levelIndex;
        _stage.Offers.CheckReadyOffers();
    }

    /// <summary>
    /// The list passed holds medals alone, so a test should not count on other currencies
    /// afterwards.
    /// </summary>
    private void SetMedals(int amount) =>
        _stage.Game.Player.Wallet.ReplaceEntries([new WalletEntryData(TalentProgressionOfferRules.MEDAL_CURRENCY, amount)]);
}
