/*
 * Checks the offers sold for real money: when they may be shown, what taking them grants, and
 * which of them end each other. The feature is registered on the stage in the constructor, and
 * Start then builds the offers and connects the feature to them, so each test calls Start before
 * it shows or takes anything. Filter rewrites an offer's condition in the live config, and Take
 * shows an offer and buys one of its products. Results are read from the saved project, the offer
 * list and the grants that the stage has noted.
 */
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Features;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Tests.Services.Ads;
using Xunit;
using static Tindervale.Gameplay.Tests.Meta.Offers.OfferStage;
using static Tindervale.Gameplay.Tests.Meta.Rewards.TestPlayer;

namespace Tindervale.Gameplay.Tests.Meta.Offers.Features;

public sealed class FiatOfferFeatureTests : IDisposable
{
    /// <summary>
    /// The second argument is the number of products. Offers with more than one are those where the
    /// choice of product changes what is granted.
    /// </summary>
    private readonly OfferStage _stage = new(
        Row(FiatOfferIds.GENERAL_PASS), Row(FiatOfferIds.NO_INTERSTITIALS, 2), Row(FiatOfferIds.X2_GAME_SPEED), Row(FiatOfferIds.UNIQUE_OFFER, 2),
        Row(FiatOfferIds.ADS_TICKETS, 3), Row(FiatOfferIds.FULL_ENERGY_PACK), Row(FiatOfferIds.STARTER_BUNDLE));

    private readonly TestAds _ads;
    private readonly MetaShopService _shop;
    private readonly FiatOfferFeature _feature;
    private readonly FullEnergyPackOfferService _energyPack;

    public FiatOfferFeatureTests()
    {
        var project = _stage.Game.Project;
        _ads = new TestAds(project);
        // The pass amounts, 50 hard and 5 tickets, come from the shop config and not from the
        // offer row.
        var shopConfig = new MetaShopConfigSO
        {
            generalPass = new MetaShopGeneralPassConfigData { productId = "pass", dailyAdSkipTicketAmount = 5, initialRewards = [Coins("hard", 50)] },
        };
        _shop = new MetaShopService(project, _stage.Time, _stage.Rewards, shopConfig);
        _energyPack = new FullEnergyPackOfferService(project, _stage.Game.Saves);
        _feature = new FiatOfferFeature(project, _stage.Game.UserMeta, _shop, _stage.Game.Saves, _stage.Time, _ads.Service, _energyPack);
        // Registration has to come before Start, which builds the offers from what is registered.
        _feature.Register(_stage.Registrations);
        // There are seven offers, so a limit of nine keeps any of them from being held back for
        // lack of room.
        _stage.Config.maxHotOffers = 9;
    }

    private bool OwnsNoInterstitials => _stage.Game.Project.NoInterstitialsPurchased;

    /// <summary>
    /// Bought speed and freedom from interstitials are also held in static storage, which would
    /// otherwise reach the next test.
    /// </summary>
    public void Dispose()
    {
        _feature.Dispose();
        _stage.Dispose();
        NoInterstitialsStorage.ResetStaticState();
        GameSpeedStorage.ResetStaticState();
    }

    /// <summary>
    /// The three numbers of ShowModeLevel are the lowest levels for automatic, manual and gameplay
    /// shows, and -1 closes that way altogether. With 3_-1_5, level 4 allows only the automatic
    /// show and level 5 the gameplay one too. "!" negates a condition, "&amp;" needs both sides,
    /// and Triggered holds back only the automatic show.
    /// </summary>
    [Theory]
    [InlineData("ShowModeLevel_3_-1_5", 4, true, false, false)]
    [InlineData("ShowModeLevel_3_-1_5", 5, true, false, true)]
    [InlineData("GameDay_1", 0, false, false, false)]
    [InlineData("!GameDay_1 & NoInterstitialsNotPurchased", 0, true, true, true)]
    [InlineData("Triggered", 0, false, true, true)]
    public void Offers_keep_to_their_conditions(string filter, int level, bool automatic, bool manual, bool gameplay)
    {
        Start();
        _stage.Game.Project.CurrentLevelIndex = level;
        Filter(FiatOfferIds.STARTER_BUNDLE, filter);
        var bundle = _stage.Ensure(FiatOfferIds.STARTER_BUNDLE);
        Assert.Equal(
            [automatic, manual, gameplay],
            new[] { OfferShowMode.Automatic, OfferShowMode.Manual, OfferShowMode.Gameplay }.Select(mode => _stage.Offers.CanShowOffer(bundle.InstanceId, mode)));
    }

    [Fact]
    public void Shows_are_counted_by_day_and_kind()
    {
        Start();
        // One automatic show a day and two in gameplay. After one of each, the first kind is used
        // up and the second has one left.
        Filter(FiatOfferIds.STARTER_BUNDLE, "AutoShowCount_1 & GameplayShowCount_2");
        // At 23:00 midnight is near, so a short wait is enough to reach the next day and free the
        // automatic show again.
        _stage.Host.SetWallClock(new DateTime(2026, 3, 1, 23, 0, 0, DateTimeKind.Utc));
        var bundle = _stage.Show(FiatOfferIds.STARTER_BUNDLE, OfferShowMode.Automatic);
        _stage.Show(FiatOfferIds.STARTER_BUNDLE, OfferShowMode.Gameplay);
        // Two shows took place, but the one from gameplay does not count here.
        Assert.Equal(1, _feature.CountAutomaticShowsToday(FiatOfferIds.STARTER_BUNDLE));
        Assert.False(_stage.Offers.CanShowOffer(bundle.InstanceId, OfferShowMode.Automatic));
        Assert.True(_stage.Offers.CanShowOffer(bundle.InstanceId, OfferShowMode.Gameplay));
        _stage.Pass(1.1);
        Assert.True(_stage.Offers.CanShowOffer(bundle.InstanceId, OfferShowMode.Automatic));
    }

    [Fact]
    public void A_pack_that_is_taken_does_not_come_again()
    {
        Start();
        Filter(FiatOfferIds.STARTER_BUNDLE, "!Purchased");
        var bundle = Take(FiatOfferIds.STARTER_BUNDLE, 0);
        // The offer is completed and much time goes by, so that the purchase itself is what keeps
        // it away and not an offer still running.
        _stage.Offers.CompleteOffer(bundle);
        _stage.Pass(100);
        Assert.False(_stage.Offers.CanShowOffer(bundle.InstanceId, OfferShowMode.Manual));
    }

    [Fact]
    public void The_general_pass_is_taken_once()
    {
        Start();
        var pass = Take(FiatOfferIds.GENERAL_PASS, 0);
        Assert.Contains("granted hard 50, ads_ticket 5", _stage.TakeTold());
        Assert.True(_shop.IsGeneralPassOwned);
        // No filter was set in this test, so owning the pass is enough to close the offer.
        Assert.False(_stage.Offers.CanShowOffer(pass.InstanceId, OfferShowMode.Manual));
    }

    [Fact]
    public void The_double_speed_is_taken_once()
    {
        Start();
        var speed = Take(FiatOfferIds.X2_GAME_SPEED, 0);
        // The purchase is remembered and the double speed is also selected at once, without a
        // further step by the player.
        Assert.Equal((true, 2f), (_stage.Game.Project.IsGameSpeedPurchased, _stage.Game.Project.SelectedBattleTimeScale));
        Assert.False(_stage.Offers.CanShowOffer(speed.InstanceId, OfferShowMode.Manual));
    }

    /// <summary>
    /// The first product only ends interstitials. The second adds five days of double speed, unless
    /// the player owns the speed already: then no end time is set and the selected speed stays as
    /// it was.
    /// </summary>
    [Theory]
    [InlineData(0, false, 0)]
    [InlineData(1, false, 5)]
    [InlineData(1, true, 0)]
    public void The_second_product_without_ads_also_brings_speed(int product, bool ownsSpeed, int days)
    {
        Start();
        _stage.Game.Project.IsGameSpeedPurchased = ownsSpeed;
        // Taken before the purchase, because the bonus is expected to end exactly five days after
        // this moment.
        var now = _stage.Time.UtcNow;
        Take(FiatOfferIds.NO_INTERSTITIALS, product);
        Assert.True(OwnsNoInterstitials);
        var end = _stage.Game.Project.TemporaryGameSpeedBonusUntilUtcTicks;
        Assert.Equal(days == 0 ? 0 : now.AddDays(days).Ticks, end);
        Assert.Equal(days == 0 ? 1f : 2f, _stage.Game.Project.SelectedBattleTimeScale);
    }

    [Fact]
    public void Interstitials_bring_offers_against_them()
    {
        _stage.Host.Publisher.HasInterstitials = true;
        Start();
        Filter(FiatOfferIds.NO_INTERSTITIALS, "Triggered");
        // Level 0 for each kind of show, so the level cannot be why the offer is refused below,
        // before any interstitial was shown.
        Filter(FiatOfferIds.UNIQUE_OFFER, "ShowModeLevel_0_0_0");
        var unique = _stage.Ensure(FiatOfferIds.UNIQUE_OFFER);
        Assert.False(_stage.Offers.CanShowOffer(unique.InstanceId, OfferShowMode.Manual));
        // Showing the interstitial creates the offer against them and sets its trigger, so the
        // filter now lets the automatic show through.
        Assert.True(_ads.Service.ShowInterstitial(RewardedAdPlacements.InterstitialBoss, null));
        Assert.True(_stage.Offers.TryGetOfferInstance(FiatOfferIds.NO_INTERSTITIALS, new EmptyOfferContext(), out var offer));
        Assert.True(_stage.Offers.CanShowOffer(offer.InstanceId, OfferShowMode.Automatic));

        // Whoever takes one needs the other no more.
        _stage.Show(FiatOfferIds.UNIQUE_OFFER);
        Take(FiatOfferIds.NO_INTERSTITIALS, 0);
        // Taking one removes both from the hot list, though only one was bought.
        Assert.Empty(_stage.Offers.Hot);
        // The wait rules out a mere pause between shows: both offers stay closed.
        _stage.Pass(100);
        Assert.False(_stage.Offers.CanShowOffer(unique.InstanceId, OfferShowMode.Manual));
        Assert.False(_stage.Offers.CanShowOffer(offer.InstanceId, OfferShowMode.Manual));
    }

    /// <summary>
    /// There are three products. With three rewards they are paired by position, so the second
    /// product brings only soft 2. With two rewards no pairing is possible, and the buyer gets them
    /// all.
    /// </summary>
    [Theory]
    [InlineData(3, "granted soft 2")]
    [InlineData(2, "granted soft 1, soft 2")]
    public void Each_ticket_product_has_its_own_reward(int rewards, string granted)
    {
        _stage.Config.TryGet(FiatOfferIds.ADS_TICKETS, out var row);
        row!.rewards = [.. Enumerable.Range(1, rewards).Select(amount => Coins("soft", amount))];
        Start();
        Take(FiatOfferIds.ADS_TICKETS, 1);
        Assert.Contains(granted, _stage.TakeTold());

        // It ends only when its popup says so.
        _stage.Pass(1000);
        Assert.Single(_stage.Offers.Hot);
    }

    /// <summary>
    /// Whoever still sees interstitials gets 25 energy and is rid of them. Whoever already is gets
    /// the 20 hard in place of that.
    /// </summary>
    [Theory]
    [InlineData(false, "granted energy 25", "energy NoInterstitialsPurchased")]
    [InlineData(true, "granted energy 25, hard 20", "energy hard")]
    public void The_energy_pack_ends_interstitials_or_brings_more(bool isRidOfThem, string granted, string shown)
    {
        _stage.Config.TryGet(FiatOfferIds.FULL_ENERGY_PACK, out var row);
        row!.rewards = [Coins("energy", 25), Coins("hard", 20)];
        _stage.Game.Project.NoInterstitialsPurchased = isRidOfThem;
        Start();
        // Asked before the purchase, since taking the pack sets the very flag that decides what is
        // shown.
        Assert.Equal(shown, string.Join(' ', _energyPack.BuildPresentationRewards(row).Select(item => item.IsCustom ? item.CustomRewardId : item.Reward!.Id)));
        Take(FiatOfferIds.FULL_ENERGY_PACK, 0);
        Assert.Contains(granted, _stage.TakeTold());
        Assert.True(OwnsNoInterstitials);
    }

    /// <summary>
    /// Products are numbered from 0, so an offer with two has "product 0" and "product 1". Take
    /// builds the same names.
    /// </summary>
    private static OfferConfigData Row(string id, int products = 1) => Offer(
        id, change: offer => offer.products = [.. Enumerable.Range(0, products).Select(i => new OfferProductData { productId = $"product {i}" })]);

    private void Start()
    {
        _stage.Start();
        _feature.Initialize(_stage.Offers);
        // The second call is on purpose: initialising again must not disturb the feature, and each
        // test that uses Start runs under that condition.
        _feature.Initialize(_stage.Offers);
    }

    /// <summary>
    /// Called after Start in these tests, so the condition has to be read from the row when it is
    /// checked and not kept from the start.
    /// </summary>
    private void Filter(string offerId, string filter)
    {
        _stage.Config.TryGet(offerId, out var row);
        row!.customFilter = filter;
    }

    private OfferInstanceStateData Take(string offerId, int product)
    {
        var instance = _stage.Show(offerId);
        // Clears what the stage noted up to the show, so that a later TakeTold holds only what the
        // purchase brought.
        _stage.TakeTold();
        Assert.True(_stage.Offers.TakeOffer(instance.InstanceId, $"product {product}"));
        return instance;
    }
}
