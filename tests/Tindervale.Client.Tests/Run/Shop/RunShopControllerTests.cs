/*
 * Checks what the shop of a run sells, what a reroll costs and when an ad may pay for it. The
 * constructor builds the economy and the shop over a RunStage with two weapons in the backpack,
 * and prepares the first three offers. Tests then set coins or remote settings, call the shop and
 * read its current offers. The economy and SetCoins work on the same RunState, so a change of
 * coins counts at once.
 */
using Tindervale.Client.Run.Shop;
using Tindervale.Client.Tests.UI.Ads;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Xunit;

namespace Tindervale.Client.Tests.Run.Shop;

public sealed class RunShopControllerTests : IDisposable
{
    private const int OfferCount = 3;

    /// <summary>
    /// TheBoy is at level 2 and Iceman at level 1. The boss test expects the higher one to be
    /// matched, and the purchase test counts on two weapons being there.
    /// </summary>
    private readonly RunStage _stage = new(("TheBoy", 2, 0, 0), ("Iceman", 1, 1, 0));
    private readonly RunEconomyService _economy;
    private readonly RunShopController _shop;
    private int _hints;

    public RunShopControllerTests()
    {
        // Rerolls cost 5, 10, 15 and so on, as each paid one adds 5 to the next.
        _economy = new RunEconomyService(
            new RunEconomyConfigData { startingCurrency = 100 }, new ShopConfigData { baseRerollCost = 5, rerollCostDelta = 5 });
        _economy.Initialize(_stage.Battle.RunState);
        // The counter stands in for the hint shown when coins are lacking, so a refused reroll can
        // be told from a silent one.
        _shop = new RunShopController(
            _stage.Host, () => _stage.Host.Controller, () => _economy, _stage.Game.Resolve<ProjectSaveState>(),
            _stage.Game.Resolve<PlayerMetaSaveData>(), null, () => _hints++, _stage.Game.Resolve<RewardedAdsService>(),
            _stage.Game.Resolve<AnalyticsService>(), _stage.Game.Resolve<DungeonRunSessionService>());
        // Initialize has to come before the first wave is prepared, as it hands the shop its
        // weapons and the backpack.
        _shop.Initialize(_stage.Host.WeaponDatabase, _stage.Board.CurrentBackpackService, null);
        _shop.PrepareShopForUpcomingWave(OfferCount);
    }

    public void Dispose() => _stage.Dispose();

    private IReadOnlyList<ShopOfferData> Offers => _shop.ShopService!.Offers;

    /// <summary>The level is the fifth, and a reroll costs 5.</summary>
    [Theory]
    [InlineData(14, 99, false, false, false)]
    [InlineData(15, 99, false, true, false)]
    [InlineData(14, 5, false, true, true)]
    [InlineData(4, 5, false, false, true)]
    [InlineData(15, 5, false, true, false)]
    [InlineData(0, 5, true, true, false)]
    public void A_reroll_costs_coins_or_else_an_ad(int coins, int adsFromLevel, bool isFree, bool canPay, bool isForAd)
    {
        // A setting of 99 keeps ads locked on level five, and 5 unlocks them. While locked, a
        // reroll is open with 15 coins but not with 14, although it costs 5. Once unlocked, 14
        // coins allow both coins and an ad, 4 only the ad, and 15 only coins. A free reroll works
        // with no coins and shows no ad.
        Configure($$"""{"rv_reroll_unlock_level":{{adsFromLevel}}}""");
        SetCoins(coins);
        Assert.Equal((canPay, isForAd), (_shop.CanUseSoftReroll(isFree), _shop.ShouldShowRewardedRerollButton(isFree)));
    }

    [Fact]
    public void After_an_ad_one_of_the_new_offers_is_free()
    {
        SetCoins(4);
        // The first ad ends without a reward: the request is accepted, but the answer is false and
        // the offers keep their prices.
        _stage.Game.Ads.Enqueue(false);
        var answers = new List<bool>();
        Assert.True(_shop.TryShowRewardedReroll(OfferCount, answers.Add));
        Assert.All(Offers, offer => Assert.True(offer.price > 0));
        Assert.True(_shop.TryShowRewardedReroll(OfferCount, answers.Add));
        _stage.Game.WatchAd();
        // The wave's ad reroll is spent, so this call is refused and still answers false, which is
        // the third entry in the list.
        Assert.False(_shop.TryShowRewardedReroll(OfferCount, answers.Add));
        Assert.Equal([false, true, false], answers);
        // All three are free only until one is taken.
        Assert.Equal([0, 0, 0], Offers.Select(offer => offer.price));

        // The purchase leaves the 4 coins alone and adds a third weapon to the two in the
        // backpack. The two offers that remain now ask for an ad.
        _stage.Buy(1, 3, 1);
        Assert.Equal((4, 3), (_economy.CurrentCurrency, _stage.Board.CurrentBackpackService!.Placements.Count));
        Assert.Equal(2, Offers.Count);
        Assert.All(Offers, offer => Assert.Equal(RewardedAdPlacements.RvRerollExtraOffer, offer.rewardedAdPlacement));

        // Preparing the same wave again does not give the ad reroll back; moving on by a wave
        // does.
        _shop.PrepareShopForUpcomingWave(OfferCount);
        Assert.False(_shop.ShouldShowRewardedRerollButton(false));
        _stage.Battle.DebugChangeWave(1);
        _shop.PrepareShopForUpcomingWave(OfferCount);
        Assert.True(_shop.ShouldShowRewardedRerollButton(false));
    }

    [Fact]
    public void Who_has_rerolled_all_away_before_his_first_fighter_gets_another_ad()
    {
        var backpack = _stage.Board.CurrentBackpackService!;
        // Works on a copy, because TryRemove changes the collection being walked.
        foreach (var placement in backpack.Placements.ToArray()) backpack.TryRemove(placement.item!.instanceId);
        SetCoins(5);
        Assert.True(_shop.TryShowRewardedReroll(OfferCount, null));
        _stage.Game.WatchAd();
        Assert.False(_shop.ShouldShowRewardedRerollButton(false));
        // The 5 coins suffice because the reroll by ad did not raise the price. Afterwards there
        // are no coins and no fighter, and only then does the ad return within the same wave.
        Assert.True(_shop.TryPayAndReroll(OfferCount));
        Assert.True(_shop.ShouldShowRewardedRerollButton(false));
    }

    [Fact]
    public void Rerolls_grow_dearer_until_the_coins_run_out()
    {
        // 16 - 5 - 10 leaves 1, and the third reroll would cost 15. It is refused with one hint,
        // no commit event and the offers still in place.
        SetCoins(16);
        var rerolls = 0;
        _shop.OnRerollCommitted += () => rerolls++;
        Assert.True(_shop.TryPayAndReroll(OfferCount));
        Assert.True(_shop.TryPayAndReroll(OfferCount));
        Assert.False(_shop.TryPayAndReroll(OfferCount));
        Assert.Equal((1, 2, 1, OfferCount), (_economy.CurrentCurrency, rerolls, _hints, Offers.Count));
    }

    [Fact]
    public void The_first_level_sells_common_weapons()
    {
        _stage.Host.Settings.currentLevelIndex = 0;
        // With every weapon unlocked, only the rule for the first level can keep the rarer ones
        // out.
        foreach (var weapon in _stage.Host.WeaponDatabase!.weapons) _stage.Game.Resolve<PlayerMetaSaveData>().Collections.UnlockWeapon(weapon.weaponId);
        // Several rounds of offers are looked at, since a single one might be common by chance.
        for (var i = 0; i < 5; i++)
        {
            _shop.PrepareShopForUpcomingWave(OfferCount);
            Assert.All(Offers, offer => Assert.True(
                _stage.Host.WeaponVisualCatalog!.TryGetByWeaponId(offer.weaponId, out var visual) && visual.PopupRarity == WeaponInfoPopupRarity.Common));
        }
    }

    [Fact]
    public void Before_a_boss_an_ad_brings_a_partner_for_the_best_weapon()
    {
        // With the ticket dialog, it is the dialog that reports the offer.
        Configure("""{"ads_ticket_dialog":0}""");
        while (!_stage.Battle.HasBossInUpcomingWave()) Assert.True(_stage.Battle.DebugChangeWave(1));
        // The offers from the constructor belong to an earlier wave, so they are made anew once
        // the boss is next.
        _shop.PrepareShopForUpcomingWave(OfferCount);
        var offer = Assert.Single(Offers, offer => offer.isRewardedAdOffer);
        // The offer repeats the weapon and level of the best one in the backpack.
        Assert.Equal(("TheBoy", 2, RewardedAdPlacements.RvBossPairUpgrade), (offer.weaponId, offer.level, offer.rewardedAdPlacement));
        Assert.Single(_stage.Game.Tracked, e => e.Values.Values.Contains(RewardedAdPlacements.RvBossPairUpgrade));

        SetCoins(100);
        // A paid reroll replaces the ad offer too and does not bring another.
        Assert.True(_shop.TryPayAndReroll(OfferCount));
        Assert.DoesNotContain(Offers, offer => offer.isRewardedAdOffer);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Weapons_left_in_the_shop_are_sold_as_the_battle_begins(bool hasVisual)
    {
        var shown = 0;
        if (hasVisual) _shop.SetSellVisualCallback(sale => shown += sale.SellPrice);
        // Moves a weapon worth 8 from the backpack into the shop. With a callback the 8 goes there
        // and the economy stays at 100; without one the economy itself rises to 108.
        _shop.ShopService!.TryStoreBackpackItem(_stage.Board.CurrentBackpackService!.Placements[0].item);
        Assert.True(_shop.HasStoredOffers());
        _shop.AutoSellStoredItemsBeforeBattle();
        Assert.False(_shop.HasStoredOffers());

        // Whoever shows the coins pays them too.
        Assert.Equal(hasVisual ? (8, 100) : (0, 108), (shown, _economy.CurrentCurrency));
    }

    [Fact]
    public void The_player_can_be_asked_whether_to_pay_with_a_ticket()
    {
        SetCoins(4);
        Action<bool>? answer = null;
        // With this callback set, the shop hands over the decision and keeps its own ad back.
        // Nothing is shown, and the reroll happens only when the kept answer is called with true.
        _shop.SetRewardedAdDialogCallback((_, onClosed) => answer = onClosed);
        Assert.True(_shop.TryShowRewardedReroll(OfferCount, null));
        Assert.Empty(_stage.Game.Publisher.Shown);
        answer!(true);
        Assert.All(Offers, offer => Assert.Equal(0, offer.price));
    }

    /// <summary>
    /// Replaces the whole configuration, so a second call drops the values of the first.
    /// </summary>
    private void Configure(string values) => _stage.Game.Publisher.ConfigJson = values;

    /// <summary>
    /// Writes past the economy, so no purchase or income is booked.
    /// </summary>
    private void SetCoins(int coins) => _stage.Battle.RunState.RunCurrency = coins;
}
