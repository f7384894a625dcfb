/*
 * Plays through days of real visits with RegularPlayer to check when offers and interstitials turn
 * up. The first test expects all of them within a week, and the other two check that purchases put
 * an end to interstitials. Each test has its own player, whose history spans all his starts.
 */
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.Tests.RandomPlay;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Services.Ads;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Offers;

/// <summary>With the publisher, the remote values and the offers that ship.</summary>
public sealed class WeekOfPlayTests
{
    /// <summary>
    /// The complete set expected of a player who buys nothing. The comparison sorts both sides, so
    /// the order here does not matter.
    /// </summary>
    private static readonly string[] s_interstitials =
    [
        RewardedAdPlacements.InterstitialBoss, RewardedAdPlacements.InterstitialLevelFinish,
        RewardedAdPlacements.InterstitialDungeonLevelFinish, RewardedAdPlacements.InterstitialRevive,
    ];

    [Fact]
    public void Two_levels_a_day_bring_every_offer_every_interstitial_and_the_ticket_dialog_within_a_week()
    {
        using var player = new RegularPlayer(levelNumber: 2);
        // Six days of 8 + 16 hours make 144 hours and twelve won levels. With the last 8 hours the
        // total is 152, within the 168 of a week.
        for (var day = 1; day <= 6; day++)
        {
            player.WinLevel();
            player.ComeBackAfter(hours: 8);
            player.WinLevel();
            player.ComeBackAfter(hours: 16);
        }

        player.WinDungeon();
        player.LoseAndRefuseRevive();
        player.LookAtEnergyPack();
        player.DeclineAll();
        player.ComeBackAfter(hours: 8);

        Assert.True(player.AskForTickets());
        // Ads holds each placement once, however often it was shown, so equality means that none
        // is missing and none is extra.
        Assert.Equal(s_interstitials.Order(), player.Ads.Order());
        Assert.Equal(player.Game.Resolve<OffersConfigSO>().Offers.Select(offer => offer!.id).Order(), player.Offers.Order());
    }

    [Fact]
    public void The_unique_offer_waits_in_the_camp_after_the_first_interstitial_and_makes_it_the_last()
    {
        using var player = new RegularPlayer(levelNumber: 14);
        player.WinDungeon();
        // Comes back up to six times, 48 hours in all, and stops as soon as the offer has been
        // shown.
        for (var visit = 0; visit < 6 && !player.Offers.Contains(FiatOfferIds.UNIQUE_OFFER); visit++) player.ComeBackAfter(hours: 8);
        player.Game.SavePng("camp-with-offers.png");
        // Single also fails the test if the offer never came or has more than one button.
        var button = Watchman.All<UniqueOfferButton>().Single(button => button.OfferId == FiatOfferIds.UNIQUE_OFFER);
        player.Press(button.Transform);
        player.Press("PriceButton");
        player.DeclineAll();
        Assert.False(button.IsActiveAndEnabled);

        player.WinLevel();
        // This list covers only the current start, so ads from before the last return do not
        // count.
        Assert.Empty(player.Game.Publisher.Shown);
    }

    [Fact]
    public void Who_has_taken_no_ads_sees_no_interstitial()
    {
        using var player = new RegularPlayer(levelNumber: 14);
        // Buys the energy pack first; the level, the dungeon and the refused revive that follow
        // would each be an occasion for an interstitial.
        player.LookAtEnergyPack();
        player.Press("PurchaseButton");
        player.ComeBackAfter(hours: 8);
        player.WinLevel();
        player.WinDungeon();
        player.LoseAndRefuseRevive();

        // Ads reaches back over all starts, so this also covers the time before the return.
        Assert.Empty(player.Ads);
        Assert.DoesNotContain(FiatOfferIds.NO_INTERSTITIALS, player.Offers);
    }
}
