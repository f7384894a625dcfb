/*
 * Drives the meta shop through its claims, daily resets, weapon card offers, fiat packs and
 * general pass, with real rewards and wallet behind it. A test describes its items with Item, Pack
 * or Shop, and Open builds a service over them on the shared player. Progress lives in the
 * player's project and not in the service, so it outlasts a second Open. Time is the _now field,
 * which the replaced clock reads on each call, so a test moves the shop to another day by
 * assigning it.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Tests.Meta.Rewards;
using Xunit;
using static Tindervale.Gameplay.Tests.Meta.Rewards.TestPlayer;

namespace Tindervale.Gameplay.Tests.Meta.MetaShop;

public sealed class MetaShopServiceTests : IDisposable
{
    /// <summary>
    /// Three weapons, so that a draw has something to leave out: Coil is hidden, and the others
    /// count only once a test unlocks them.
    /// </summary>
    private readonly TestPlayer _player = new(Weapon("Sniper"), Weapon("Iceman"), Weapon("Coil", isHidden: true));
    private DateTime _now = new(2026, 5, 10, 12, 0, 0, DateTimeKind.Utc);
    /// <summary>
    /// Counts the StateChanged events of services built through Open, which shows that refused
    /// claims raise none.
    /// </summary>
    private int _refreshes;

    public MetaShopServiceTests() => Clock.Replace(() => _now);

    private MetaShopProgressStateData Progress => _player.Project.MetaShop;

    /// <summary>
    /// The clock and the random source are static and would carry over into other tests, so both
    /// are put back here.
    /// </summary>
    public void Dispose()
    {
        Clock.Reset();
        EngineRandom.Seed(1);
        _player.Dispose();
    }

    [Fact]
    public void An_item_is_free_then_for_ads_then_for_its_price()
    {
        var shop = Open(Item("tickets", item =>
        {
            item.freeRewards = [Coins("energy", 1)];
            item.adsRewards = [Coins("energy", 10)];
            item.rewards = [Coins("energy", 100)];
            (item.adClaimLimit, item.exchangeCost) = (2, Coins("hard", 5));
        }));
        // Exactly one payment's worth, so that the second exchange below fails for lack of money
        // and not because of the claim mode.
        _player.Give("hard", 5);

        // The order is fixed: while the free claim is open, a claim for ads is refused.
        Assert.Equal("MetaShopService.TryClaimAfterAds failed because current mode is not Ads.", shop.TryClaimAfterAds("tickets").FailureReason);
        Assert.Equal(1, Assert.Single(shop.TryClaimFree("tickets").Rewards).Amount);
        Assert.False(shop.TryClaimFree("tickets").Succeeded);
        Assert.True(shop.TryClaimAfterAds("tickets").Succeeded);
        Assert.Equal(1, shop.BuildItemPresentation("tickets").AdsRemainingClaims);
        Assert.True(shop.TryClaimAfterAds("tickets").Succeeded);
        Assert.True(shop.BuildItemPresentation("tickets") is { ClaimMode: MetaShopClaimMode.Exchange, IsInteractable: true, DisplayReward.Amount: 100 });
        Assert.True(shop.TryClaimByExchange("tickets", false).Succeeded);
        Assert.Equal("Not enough currency 'hard'.", shop.TryClaimByExchange("tickets", false).FailureReason);

        // Energy adds up from 1 free, 2 x 10 for ads and 100 bought, which is 121. The four
        // refreshes belong to the four claims that succeeded.
        Assert.Equal((121, 0, 4), (_player.Has("energy"), _player.Has("hard"), _refreshes));
        // The first transaction is the test's own gift of hard currency, so it is left out.
        Assert.All(_player.Transactions[1..], transaction => Assert.Equal("Shop", transaction.Place));
    }

    [Fact]
    public void A_claim_that_gives_nothing_takes_nothing()
    {
        // Four ways to have nothing to give: no rewards, a reward kind the shop cannot grant, an
        // amount of 0, and an item with its claim modes all switched off.
        var shop = Open(
            Item("empty"), Item("bad", item => item.rewards = [new Reward(RewardKind.MetaCounter, "x", 1)]),
            Item("odd", item => (item.freeClaimEnabled, item.adsClaimEnabled, item.rewards) = (false, false, [Coins("soft", 0)])),
            Item("closed", item => (item.freeClaimEnabled, item.adsClaimEnabled, item.exchangeClaimEnabled) = (false, false, false)));
        _player.Give("hard", 100);

        Assert.Equal("MetaShopService.ApplyRewards failed because reward list is empty.", shop.TryClaimFree("empty").FailureReason);
        Assert.Equal("MetaShopService.ApplyRewards failed because one or more rewards are invalid.", shop.TryClaimFree("bad").FailureReason);
        Assert.False(shop.TryClaimByExchange("odd", false).Succeeded);
        Assert.False(shop.TryClaimByExchange("gone", false).Succeeded);
        Assert.True(shop.BuildItemPresentation("closed") is { ClaimMode: MetaShopClaimMode.None, IsInteractable: false });
        // A failed claim must leave no trace: the 100 hard are still there, no item progress was
        // created and no refresh was raised.
        Assert.Equal((100, 0, 0), (_player.Has("hard"), Progress.ItemProgress.Count, _refreshes));
    }

    [Fact]
    public void Players_may_pay_when_there_is_no_ad()
    {
        // Without a free claim the item starts in the ads phase. There an exchange passes only
        // when the caller says with the second argument that paying is allowed.
        var shop = Open(Item("soft", item => (item.freeClaimEnabled, item.rewards, item.exchangeCost) = (false, [Coins("soft", 1)], Coins("hard", 1))));
        _player.Give("hard", 1);
        Assert.False(shop.TryClaimByExchange("soft", false).Succeeded);
        Assert.True(shop.TryClaimByExchange("soft", true).Succeeded);
        // Paying in place of an ad also leaves no ad claims open.
        Assert.Equal(0, shop.BuildItemPresentation("soft").AdsRemainingClaims);
    }

    /// <summary>
    /// With the reset at 5 o'clock, 04:59 still belongs to the old shop day and 05:00 starts a new
    /// one. Going back one day does not renew the claim, while going back a whole year does.
    /// </summary>
    [Theory]
    [InlineData("2026-05-11T04:59", false)]
    [InlineData("2026-05-11T05:00", true)]
    [InlineData("2026-05-09T12:00", false)]
    [InlineData("2025-05-10T12:00", true)]
    public void Claims_come_back_with_a_new_shop_day(string next, bool isNew)
    {
        var shop = Open(Item("soft", item => item.rewards = [Coins("soft", 1)]));
        shop.Config!.dailyResetHour = 5;
        // The service is opened again so that it starts out with the changed reset hour.
        shop = Open(shop.Config);
        Assert.True(shop.TryClaimFree("soft").Succeeded);
        // From 12:00 until 05:00 the next morning it is 17 hours.
        Assert.Equal(TimeSpan.FromHours(17), shop.GetTimeUntilNextReset());

        // Clocks may also go back: a little on a journey, a lot when they were wrong before.
        _now = DateTime.Parse(next + "Z").ToUniversalTime();
        Assert.Equal(isNew, shop.TryClaimFree("soft").Succeeded);
    }

    [Fact]
    public void Soft_currency_grows_with_the_level()
    {
        // The level's id "7" leads to the row with levelNumber 7. Of its two rewards only the soft
        // one matters here, although it stands second.
        var results = new LevelRewardsAndHpConfigSO
        {
            entries =
            [
                new()
                {
                    levelNumber = 7, resultRewardId1 = "currency.hard", resultRewardAmount1 = 9,
                    resultRewardId2 = "currency.soft", resultRewardAmount2 = 250,
                },
            ],
        };
        var levels = new LevelDatabaseSO { levels = [new LevelConfigData { levelId = "7" }] };
        var item = Item("soft", item => (item.freeSoftRewardMultiplier, item.rewards) = (3, [Coins("soft", 100), Coins("energy", 2)]));
        var shop = new MetaShopService(
            _player.Project, new DateTimeService(_player.Project, () => { }), _player.Rewards, Shop("any", item), null, null, levels, results);
        // The soft amount is 250 x 3 = 750 and replaces the configured 100, while energy stays at
        // 2.
        Assert.Equal([750, 2], shop.TryClaimFree("soft").Rewards.Select(reward => reward.Amount));
        // The scaled amount must go into a new reward. Writing it into the config would change the
        // item for later claims as well.
        Assert.Equal(100, item.rewards[0].Amount);
    }

    [Fact]
    public void A_sequential_offer_leads_from_free_to_paid()
    {
        var shop = Open(Item("soft", item =>
            (item.sequentialSoftShopOffer, item.rewards, item.exchangeCost) = (true, [Coins("soft", 1)], Coins("hard", 1))));
        _player.Give("hard", 2);
        Assert.Equal(
            "MetaShopService could not claim sequential soft-shop rewarded reward outside the ads phase.", shop.TryClaimAfterAds("soft").FailureReason);
        // A reload is possible only after the paid step, not while the free one is still open.
        Assert.False(shop.TryReloadSequentialSoftShopAfterAds("soft").Succeeded);
        // Each round goes free, ads, paid and then reload. The first reload opens the second
        // round, and after the second round no reload is left. Six claims of 1 give 6 soft, and
        // the 2 hard pay for the two exchanges.
        for (var round = 0; round < 2; round++)
        {
            Assert.True(shop.TryClaimFree("soft").Succeeded);
            Assert.True(shop.TryClaimAfterAds("soft").Succeeded);
            Assert.True(shop.TryClaimByExchange("soft", false).Succeeded);
            Assert.Equal(round == 0, shop.TryReloadSequentialSoftShopAfterAds("soft").Succeeded);
        }

        Assert.Equal(6, _player.Has("soft"));
    }

    [Fact]
    public void Weapon_cards_are_sold_once_a_draw()
    {
        // Only Iceman can now be drawn: Sniper is still locked and Coil is hidden. This makes the
        // random offers predictable.
        _player.Collections.UnlockWeapon("Iceman");
        var shop = Open([.. MetaShopService.WeaponTokenItemIds.Select(id => Item(id, item =>
        {
            (item.freeClaimEnabled, item.adsClaimEnabled, item.exchangeCost) = (false, false, Coins("hard", 1));
            // The configured token is a placeholder for "any" weapon and is granted as cards of
            // the drawn one, 2 of them. The 5 soft beside it are not granted, as the balance below
            // shows.
            item.rewards = [new Reward(RewardKind.WeaponToken, "any", 2), Coins("soft", 5)];
        }))]);
        _player.Give("hard", 9);
        var second = MetaShopService.WeaponTokenItemIds[1];

        Assert.All(shop.BuildWeaponTokenSectionPresentation().Items, item => Assert.Equal("Iceman", item.DisplayReward!.Id));
        var cards = Assert.Single(shop.TryClaimByExchange(second, false).Rewards);
        Assert.Equal((RewardKind.WeaponCard, 2), (cards.Kind, cards.Amount));
        // The slot is sold until the next draw, so this attempt takes no money: of 9 hard, 8 are
        // left.
        Assert.False(shop.TryClaimByExchange(second, false).Succeeded);
        Assert.Equal([false, true, false], shop.BuildWeaponTokenSectionPresentation().Items.Select(item => item.IsSold));
        Assert.Equal((2, 0, 8), (_player.Collections.GetWeaponCardCount("Iceman"), _player.Has("soft"), _player.Has("hard")));

        // Three rerolls a day, and the fourth is refused. A reroll also puts the sold slot back on
        // sale.
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => shop.TryRerollWeaponTokenOffers()));
        Assert.True(shop.BuildWeaponTokenSectionPresentation() is { RerollsRemaining: 0, Items: [_, { IsSold: false }, _] });
        _now = _now.AddDays(1);
        // On a new day the first call renews the offers and reports a change. The second finds the
        // day already prepared and returns false.
        Assert.True(shop.EnsureWeaponTokenDailyState());
        Assert.False(shop.EnsureWeaponTokenDailyState());
        Assert.Equal(3, shop.BuildWeaponTokenSectionPresentation().RerollsRemaining);
    }

    /// <summary>
    /// Before any purchase each hard currency pack carries the bonus, and a pack of soft currency
    /// never does here. After the first purchase only the largest has it, and of two equal packs
    /// that is the one listed first.
    /// </summary>
    [Fact]
    public void The_first_pack_is_doubled_and_then_the_largest()
    {
        var shop = Open(Shop("hard", Pack("small", 500), Pack("large", 1200), Pack("soft pack", 2000, "soft"), Pack("also large", 1200)));
        Assert.Equal("+ + - +", Bonuses());
        Assert.Equal(1000, Assert.Single(shop.HandleFiatItemPurchase("small", true).Rewards).Amount);
        Assert.Equal("- + - -", Bonuses());
        // The waiting time runs from this second purchase. Twenty days later there is no bonus,
        // after 21 the largest pack has it again, and after 28 the hard packs all do, as at the
        // start.
        _now = _now.AddDays(27);
        Assert.True(shop.HandleFiatItemPurchase("large", false).Succeeded);
        _now = _now.AddDays(20);
        Assert.Equal("- - - -", Bonuses());
        _now = _now.AddDays(1);
        Assert.Equal("- + - -", Bonuses());
        _now = _now.AddDays(7);
        Assert.Equal("+ + - +", Bonuses());

        // Rewards passed in by the caller are granted as they are: 3 stays 3, although the bonus
        // is active for this pack.
        Assert.Equal(3, Assert.Single(shop.HandleFiatItemPurchase("small", true, [Coins("hard", 3)]).Rewards).Amount);
        Assert.True(shop.TryConsumePendingRewardSummary(out var summary));
        // The wallet got 1000 + 2400 + 3 = 3403. The summary holds only 1003, because the purchase
        // of "large" passed false and so stayed out of it. Same currencies are merged into one
        // entry, and reading the summary empties it.
        Assert.Equal((1003, 3403), (Assert.Single(summary).Amount, _player.Has("hard")));
        Assert.False(shop.TryConsumePendingRewardSummary(out _));

        string Bonuses() => string.Join(
            ' ', shop.Sections[0].Items.Select(item => shop.BuildItemPresentation(item.Id).IsFirstPurchaseBonusActive ? '+' : '-'));
    }

    [Fact]
    public void The_general_pass_brings_tickets_once_a_day()
    {
        var config = Shop("any");
        config.generalPass = new MetaShopGeneralPassConfigData { productId = "pass", initialRewards = [Coins("hard", 50)] };
        var shop = Open(config);
        Assert.True(shop.BuildGeneralPassPresentation(_ => "1 €") is { IsInteractable: true, PriceText: "1 €" });
        // The first entry of a day reports a change even without the pass, and a second one on the
        // same day does not.
        Assert.True(shop.ProcessAppEntry());
        Assert.False(shop.ProcessAppEntry());

        // Owning the pass brings the initial reward and the first day's tickets at once, so the
        // entry that follows on the same day must not add more.
        Assert.Equal(["hard", "ads_ticket"], shop.HandleGeneralPassEntitlement().Rewards.Select(reward => reward.Id));
        Assert.False(shop.HandleGeneralPassEntitlement().StateChanged);
        Assert.False(shop.ProcessAppEntry());
        _now = _now.AddDays(1);
        Assert.True(shop.ProcessAppEntry());
        // The 50 hard came once, and the 10 tickets came in two grants, one with the pass and one
        // on the next day.
        Assert.Equal((50, 10), (_player.Has("hard"), _player.Has("ads_ticket")));
        Assert.True(shop.BuildGeneralPassPresentation() is { IsOwned: true, IsInteractable: false, PriceText: "-" });
    }

    [Fact]
    public void Without_a_config_the_shop_is_empty()
    {
        using var log = new LogRecorder();
        // The cast is needed because a plain null would fit both overloads of Open.
        var shop = Open((MetaShopConfigSO?)null);
        // Even for an owner of the pass no tickets can be granted, since the config that describes
        // them is absent.
        Progress.GeneralPassOwned = true;
        Assert.False(shop.ProcessAppEntry());
        Assert.False(shop.HandleGeneralPassEntitlement().Succeeded);
        Assert.Equal(("", 0), (Progress.CurrentCycleKey, _player.Has("ads_ticket")));
        Assert.Equal(["MetaShopService could not resolve MetaShopConfigSO from DI."], log.Texts);
    }

    [Fact]
    public void What_has_no_name_of_its_own_is_left_out()
    {
        using var log = new LogRecorder();
        // The first "x" is kept and the second is dropped. The last item gets a name of its own
        // but shares the product of the first, so it stays an item while the product keeps leading
        // to "x".
        var config = Shop("a", Pack("x", 1), Item(""), Item("x"), Pack("y", 1));
        config.sections[0].items[^1].fiatProductId = "product x";
        // The second section "a" is dropped together with its items, which is why "z" cannot be
        // found.
        config.sections.AddRange([new MetaShopSectionConfigData(), new MetaShopSectionConfigData { id = "a", items = [Item("z")] }]);
        var shop = Open(config);
        Assert.True(shop.TryResolveFiatItemId("product x", out var itemId));
        Assert.Equal(("x", false), (itemId, shop.TryGetItemConfig("z", out _)));
        Assert.Equal(
            [
                "MetaShopService skipped item with empty id in section 'a'.", "MetaShopService found duplicate item id 'x'.",
                "MetaShopService found duplicate fiat product id 'product x'.", "MetaShopService skipped section with empty id at index 1.",
                "MetaShopService found duplicate section id 'a'.",
            ],
            log.Texts);
    }

    /// <summary>
    /// Free, ads and exchange claims keep the config's own defaults. The configure step runs last,
    /// so it can override anything set here.
    /// </summary>
    private static MetaShopItemConfigData Item(string id, Action<MetaShopItemConfigData>? configure = null)
    {
        var item = new MetaShopItemConfigData { id = id, fiatClaimEnabled = false };
        configure?.Invoke(item);
        return item;
    }

    /// <summary>
    /// The product id is built from the item id, so "x" is sold as "product x".
    /// </summary>
    private static MetaShopItemConfigData Pack(string id, int amount, string currency = "hard") => new()
    {
        id = id, freeClaimEnabled = false, adsClaimEnabled = false, exchangeClaimEnabled = false,
        fiatProductId = "product " + id, rewards = [Coins(currency, amount)],
    };

    private static MetaShopConfigSO Shop(string section, params List<MetaShopItemConfigData> items) =>
        new() { sections = [new MetaShopSectionConfigData { id = section, items = items }] };

    private MetaShopService Open(params List<MetaShopItemConfigData> items) => Open(Shop("any", items));

    /// <summary>
    /// Each call makes a new service over the same player, so claims made earlier still count. The
    /// counter is attached after construction and therefore sees only later events.
    /// </summary>
    private MetaShopService Open(MetaShopConfigSO? config)
    {
        var shop = new MetaShopService(
            _player.Project, new DateTimeService(_player.Project, () => { }), _player.Rewards, config, _player.Collections, _player.Database);
        shop.StateChanged += () => _refreshes++;
        return shop;
    }
}
