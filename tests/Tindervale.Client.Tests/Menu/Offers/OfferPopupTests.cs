/*
 * Drives the real offer popups with clicks and checks what becomes of the offer, the wallet and
 * the popup stack. Open takes an offer through creation and showing and returns its state, while
 * Run leaves offers running with their popups closed. An offer that is bought normally moves from
 * Hot to Cooldown, a declined one stays Hot, and tickets stay Hot even after a purchase. Most
 * checks come some frames after the click, to give popups time to close.
 */
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Offers;

public sealed class OfferPopupTests : IDisposable
{
    /// <summary>
    /// The assignment to a tuple sets both save values in a single expression, so it fits a static
    /// lambda.
    /// </summary>
    private readonly MenuStage _stage = new(
        static (state, _) => (state.CurrentLevelIndex, state.HasSeenRealInterstitial) = (60, true), hasRealWindows: true);

    private OfferController Offers => _stage.Game.Resolve<OfferController>();

    private IReadOnlyList<ScreenInstance> Popups => _stage.Shell.ScreenService!.PopupStack;

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Each row names the offer, the button that buys it, the click element expected to be
    /// reported, and the currency with the amount that it must add.
    /// </summary>
    [Theory]
    [InlineData(FiatOfferIds.STARTER_BUNDLE, "BuyButton", "purchase_starter_bundle", "soft", 500)]
    [InlineData(FiatOfferIds.UNIQUE_OFFER, "PriceButton", "purchase_unique_offer", "hard", 60)]
    [InlineData(FiatOfferIds.TALENT_PROGRESSION, "PriceButton", "purchase_talent_progression", "talent_token", 15)]
    [InlineData(FiatOfferIds.FULL_ENERGY_PACK, "PurchaseButton", "purchase_full_energy_pack", "energy", 25)]
    [InlineData(FiatOfferIds.X2_GAME_SPEED, "BuyButton2", "purchase", "", 0)]
    [InlineData(FiatOfferIds.NO_INTERSTITIALS, "BonusBuyButton", "purchase", "", 0)]
    public void An_offer_is_taken_once_and_ends(string offerId, string button, string element, string currency, int amount)
    {
        var offer = Open(offerId);
        // Read after the popup has opened and before the click, so the difference comes from the
        // purchase: the starter bundle must raise "soft" by exactly 500.
        var before = _stage.Wallet.GetCurrency(currency);
        _stage.Game.Click(button);
        _stage.Game.Step(30);

        Assert.Equal(before + amount, _stage.Wallet.GetCurrency(currency));
        Assert.Empty(Popups);
        Assert.Contains(offer, Offers.Cooldown);
        Assert.Equal(1, offer.PurchaseCount);
        Assert.Equal([element], _stage.Clicks);
        // This popup sells more than one product, so the last purchase is checked to be the one at
        // index 1, which belongs to the bonus button.
        if (offerId == FiatOfferIds.NO_INTERSTITIALS) Assert.Equal(1, Offers.State.Purchased[^1].ProductIndex);
    }

    [Theory]
    [InlineData(FiatOfferIds.STARTER_BUNDLE, "NoThanksButton")]
    [InlineData(FiatOfferIds.UNIQUE_OFFER, "CloseButton")]
    [InlineData(FiatOfferIds.X2_GAME_SPEED, "NoThanksButton")]
    [InlineData(FiatOfferIds.X2_GAME_SPEED, "CloseButton")]
    [InlineData(FiatOfferIds.ADS_TICKETS, "NoThanksButton")]
    [InlineData(FiatOfferIds.GENERAL_PASS, "NoThanksButton")]
    public void A_declined_offer_goes_on(string offerId, string button)
    {
        var offer = Open(offerId);
        _stage.Game.Click(button);
        _stage.Game.Step(30);

        Assert.Empty(Popups);
        // Declining closes only the popup. The offer keeps running and can be opened again.
        Assert.Contains(offer, Offers.Hot);
        Assert.Equal(["no_thanks"], _stage.Clicks);
    }

    [Fact]
    public void A_popup_closes_when_its_offer_runs_out()
    {
        var offer = Open(FiatOfferIds.UNIQUE_OFFER);
        Assert.Equal("24:00:00", _stage.Game.Text("ClockContainerView"));
        // Of the 24 hours, 23.5 have now passed, which leaves about 30 minutes and so a text that
        // starts with "00:". The frames after it let the clock view catch up.
        _stage.Game.SetWallClock(Clock.UtcNow.AddHours(23.5));
        _stage.Game.Step(61);
        Assert.StartsWith("00:", _stage.Game.Text("ClockContainerView"));

        // The offer is ended from outside the popup, which has to notice this and close without a
        // click.
        Offers.CompleteOffer(offer);
        _stage.Game.Step(30);
        Assert.Empty(Popups);
    }

    [Fact]
    public void An_offer_that_gets_the_last_free_place_can_be_taken()
    {
        // Both offers keep running after their popups close, so they occupy places when the third
        // one is opened.
        Run(FiatOfferIds.GENERAL_PASS, FiatOfferIds.STARTER_BUNDLE);
        var offer = Open(FiatOfferIds.TALENT_PROGRESSION);
        _stage.Game.Click("PriceButton");
        // Filling the last place must not make the offer just opened count as one too many and
        // refuse its purchase.
        Assert.Equal(1, offer.PurchaseCount);
    }

    [Fact]
    public void The_camp_leads_to_offers_as_long_as_they_run()
    {
        Run(FiatOfferIds.UNIQUE_OFFER, FiatOfferIds.STARTER_BUNDLE, FiatOfferIds.TALENT_PROGRESSION);
        var camp = _stage.Game.Find<MainMenuOfferController>()!;
        _stage.Game.Step(30);
        _stage.Game.SavePng("offer-buttons.png");
        // Declined offers keep their buttons. The ids are sorted, so the expected list is in
        // ordinal order and not in the order of opening.
        Assert.Equal([FiatOfferIds.STARTER_BUNDLE, FiatOfferIds.TALENT_PROGRESSION, FiatOfferIds.UNIQUE_OFFER], ShownButtons());

        // The machine has slept, so no timer has ended them.
        _stage.Game.SetWallClock(Clock.UtcNow.AddHours(30));
        // No frame is stepped after the clock jumps, so the refresh itself has to leave out offers
        // whose time is over. Of the three, only the starter bundle outlasts the 30 hours.
        camp.RefreshWidgets();
        Assert.Equal([FiatOfferIds.STARTER_BUNDLE], ShownButtons());

        IEnumerable<string> ShownButtons()
        {
            var buttons = new List<OfferButton>();
            camp.Object.FindAll(buttons);
            return buttons.Select(button => button.OfferId).Order(StringComparer.Ordinal);
        }
    }

    [Fact]
    public void Tickets_can_be_taken_again_and_again()
    {
        var offer = Open(FiatOfferIds.ADS_TICKETS);
        // The numbers are running totals: one ticket after the first purchase, two after the
        // second.
        foreach (var tickets in (int[])[1, 2])
        {
            _stage.Game.Click("FiatButton");
            _stage.Game.Step(30);
            Assert.Equal(tickets, _stage.Wallet.GetCurrency("ads_ticket"));
            Assert.IsType<RewardSummaryView>(Popups[^1].Window);
            // The summary lies on top of the offer window. Closing it uncovers the button that the
            // next round clicks.
            _stage.Game.Await(_stage.Shell.CloseTopPopupAsync());
        }

        Assert.Contains(offer, Offers.Hot);
        Assert.NotNull(_stage.Game.Find<AdsTicketOfferWindow>());
    }

    [Theory]
    [InlineData("MainMenu")]
    [InlineData("Collection")]
    public void The_general_pass_leaves_with_the_summary_of_what_it_brought(string section)
    {
        // The section is chosen first, so the pass is opened and closed above the camp as well as
        // above another section.
        _stage.Game.Await(_stage.Router.GoTo(section));
        Open(FiatOfferIds.GENERAL_PASS);
        _stage.Game.Click("Button");
        _stage.Game.Step(30);
        // The offer window must still exist beneath the summary here, and it goes only once the
        // summary has been closed.
        Assert.NotNull(_stage.Game.Find<StarterPackOfferWindow>());

        Assert.IsType<RewardSummaryView>(Popups[^1].Window);
        _stage.Game.Await(_stage.Shell.CloseTopPopupAsync());
        _stage.Game.Step(30);
        Assert.Null(_stage.Game.Find<StarterPackOfferWindow>());
    }

    [Fact]
    public void The_starter_bundle_can_be_looked_at_before_it_is_offered()
    {
        // With the offer save cleared and the window opened without a request, there is nothing to
        // buy: the button is locked, but the contents are still listed.
        Offers.DebugClearSave();
        _stage.Open<StarterBundleWindow>();
        Assert.False(_stage.Game.Find<Button>("BuyButton")!.Interactable);
        var rewards = new List<RewardItemView>();
        _stage.Game.Find<StarterBundleWindow>()!.Object.FindAll(rewards);
        Assert.Equal(4, rewards.Count);
    }

    /// <summary>
    /// A popup that the player asked for shows its way out at full size from the start. One that
    /// comes by itself starts it at scale 0 and lets it grow.
    /// </summary>
    [Theory]
    [InlineData(OfferShowMode.Manual, 1f)]
    [InlineData(OfferShowMode.Automatic, 0f)]
    public void The_way_out_of_an_unasked_offer_comes_up_later(OfferShowMode mode, float scale)
    {
        Assert.True(Offers.EnsureOffer(FiatOfferIds.STARTER_BUNDLE, new EmptyOfferContext(), out var offer));
        Assert.True(_stage.Game.Resolve<OffersConfigSO>().TryGet(offer.OfferId, out var config));
        var request = new OfferPopupRequest(config, offer, new EmptyOfferContext(), false, mode);
        // Opened through the shell with a request made by hand, because the case has to choose the
        // show mode itself.
        _stage.Game.Await(_stage.Shell.OpenOfferAsync(typeof(StarterBundleWindow), request, default));
        var words = _stage.Game.Find<NoThanksButtonView>()!._textRoot;
        Assert.Equal(scale, words.LocalScale.X, 0.01f);
        _stage.Game.Step(120);
        // The tolerance is wider than before, so the words may still be slightly off their final
        // size after 120 frames.
        Assert.Equal(1f, words.LocalScale.X, 0.1f);
    }

    /// <summary>
    /// Creates the offer if needed and shows it through the controller, asserting every step so
    /// that a failure points to the stage that refused. Callers read the returned state after their
    /// clicks, so they rely on the controller updating this same object.
    /// </summary>
    private OfferInstanceStateData Open(string offerId)
    {
        var registrations = _stage.Game.Resolve<OfferRegistrationContext>();
        Assert.True(_stage.Game.Resolve<OffersConfigSO>().TryGet(offerId, out var config));
        Assert.True(registrations.InstanceFactories.TryCreateContext(config, out var context));
        Assert.True(Offers.EnsureOffer(offerId, context, out var offer));
        Assert.True(_stage.Game.Await(Offers.ShowOfferAsync(offer.InstanceId, _stage.Shell)));
        _stage.Game.Step(5);
        return offer;
    }

    /// <summary>
    /// Each popup is closed before the next offer is opened, and the offers themselves stay Hot.
    /// </summary>
    private void Run(params string[] offerIds)
    {
        foreach (var offerId in offerIds)
        {
            Open(offerId);
            Assert.True(_stage.Game.Await(_stage.Shell.CloseTopPopupAsync()));
        }
    }
}
