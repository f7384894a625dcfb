/*
 * Tests the camp as the player's main screen: gifts for spent energy, the energy counter, buttons
 * for offers and quests, markers and the ways to other windows. The tests change the state through
 * services, step the game and read the view, with All as the common way to find widgets below it.
 * Widgets are picked by their position in the camp, so a new order of buttons or gifts changes
 * what the tests press. Two tests move the clock a day on while the camp stays open.
 */
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Menu.Quests;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Camp;

public sealed class MainMenuTests : IDisposable
{
    private readonly MenuStage _stage = new(static (state, _) => state.CurrentLevelIndex = 6, hasRealWindows: true);

    private MainMenuView View => _stage.Game.Find<MainMenuView>()!;

    /// <summary>The rewards that can be taken, by their places.</summary>
    private string Gifts => string.Join(' ', All<DailyQuestItem>().Index()
        .Where(static gift => gift.Item.Object.Find<Button>()!.Interactable)
        .Select(static gift => gift.Index));

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Spent_energy_brings_rewards_once_a_day()
    {
        Assert.Equal("", Gifts);
        _stage.Game.Resolve<DailyQuestProgressService>().RegisterSpentEnergy(_stage.Game.Resolve<DailyQuestDatabaseSO>(), 20);
        // The registered energy reaches the view with a change of the wallet. This one coin is
        // also part of the 151 below, next to 150 from the gift.
        _stage.Game.Resolve<WalletDomainService>().AddCurrency("soft", 1, "test");
        _stage.Game.Step(2);
        Assert.Equal("0 1", Gifts);

        ClaimGift();
        Assert.Equal(("1", 151), (Gifts, _stage.Wallet.GetCurrency("soft")));

        // The next day has rewards of its own, and finds the menu open.
        _stage.Game.SetWallClock(Clock.UtcNow.AddDays(1));
        // The camp has to notice the new day by itself, which takes longer than the two frames
        // used elsewhere.
        _stage.Game.Step(70);
        Assert.Equal("", Gifts);
    }

    [Fact]
    public void Energy_is_counted_and_comes_back()
    {
        Assert.Equal("25/25", _stage.Game.Text("CountText"));
        // 25 - 7 leaves 18 and starts the countdown of 30 minutes. When it has run out, 5 come
        // back at once: 23.
        _stage.Game.Resolve<WalletDomainService>().TrySpendCurrency("energy", 7, "test");
        _stage.Game.Step(2);
        Assert.Equal(("18/25", "30:00"), (_stage.Game.Text("CountText"), _stage.Game.Text("TimeText")));
        _stage.Game.Sleep(30 * 60);
        _stage.Game.Step(2);
        Assert.Equal("23/25", _stage.Game.Text("CountText"));
    }

    [Fact]
    public void Offers_have_a_button_while_they_last()
    {
        var offers = _stage.Game.Resolve<OfferController>();
        // The button exists from the start and is only hidden, which is why the search has to
        // include inactive objects.
        var button = Array.Find([.. All<OfferButton>()], offer => offer.OfferId == "StarterBundle")!;
        Assert.False(button.Object.ActiveSelf);
        Assert.True(offers.EnsureOffer("StarterBundle", new EmptyOfferContext(), out var offer));
        // The callback answers true for a shown offer without opening a window. The popup then
        // comes from the press on the button alone.
        Assert.True(offers.ShowOffer(offer.InstanceId, OfferShowMode.Manual, static _ => true));
        Assert.True(button.Object.ActiveSelf);

        button.Object.Find<Button>()!.Press();
        _stage.Game.Step(30);
        Assert.Equal("StarterBundle", _stage.Shell.ScreenService!.TopPopupInstance!.Config.Id);
        // Completing the offer hides the button at once, so no step is needed before the check.
        offers.CompleteOffer(offer.InstanceId);
        Assert.False(button.Object.ActiveSelf);
    }

    [Theory]
    [InlineData(1, null)]
    [InlineData(2, "Opens on day 4")]
    [InlineData(4, "Quests")]
    public void Quests_open_with_a_day(int playerDay, string? caption)
    {
        var config = _stage.Game.Resolve<QuestConfigSO>();
        (config.dailyButtonVisibleDay, config.dailyButtonOpenDay) = (2, 4);
        // Seen from day 2 and open from day 4, so day 1 hides the button and day 2 tells when it
        // opens. Claimable quests are reported in all the cases, but the marker may only light up
        // once the button is open.
        View.RenderQuestButtons(playerDay, isBeginnerEventAvailable: true, hasDailyClaimableQuests: true);
        var button = All<QuestMenuButton>()[0];
        Assert.Equal(caption, button.Object.ActiveSelf ? button.Object.Find<TextLabel>()!.Text : null);
        if (caption is null) return;
        Assert.Equal((playerDay == 4, playerDay == 4), (button.Button.Interactable, button.GreenMarker.ActiveSelf));
        if (playerDay < 4) return;
        // The caption must change on the button already shown, without another render.
        GameLocalization.SetLanguage(ELanguage.Russian);
        Assert.Equal("Задания", button.Object.Find<TextLabel>()!.Text);
    }

    [Fact]
    public void Markers_follow_a_day_that_begins_in_the_open_camp()
    {
        var quests = _stage.Game.Resolve<QuestController>();
        // Gives the day a quest with something to claim, while the loop below empties the shop of
        // free items. The new day turns both around: the quests start again and the shop has
        // something free.
        quests.ReportProgress(QuestEventType.BattleStarted, 1, "");
        var shop = _stage.Game.Resolve<MetaShopService>();
        foreach (var item in shop.Sections.SelectMany(section => section.Items)) shop.TryClaimFree(item.Id);
        shop.RefreshPresentation();
        _stage.Game.Step(2);
        Assert.Equal((true, false), Markers());

        _stage.Game.SetWallClock(Clock.UtcNow.AddDays(1));
        _stage.Game.Step(70);
        Assert.Equal((false, true), Markers());

        (bool Quests, bool Shop) Markers() => (
            All<QuestMenuButton>()[0].GreenMarker.ActiveSelf,
            _stage.Shell.footerController!.tabs.Find(tab => tab.id == "Shop")!.inactiveStateMarker!.ActiveSelf);
    }

    [Theory]
    [InlineData(0, "DailyQuestsPopup")]
    [InlineData(2, "AutoGrind")]
    [InlineData(3, "Activities")]
    public void All_ways_lead_out_of_the_camp(int way, string windowId)
    {
        // The camp was built for level index 6, where some ways may still be closed. Leaving and
        // coming back makes it read the new level.
        _stage.Game.Resolve<ProjectSaveState>().CurrentLevelIndex = 12;
        _stage.Game.Await(_stage.Router.GoTo("Collection"));
        _stage.Game.Await(_stage.Router.GoTo("MainMenu"));
        // The number is the position among the camp's buttons, so the cases depend on their order.
        All<CampButton>()[way].Button.Press();
        _stage.Game.Step(20);
        Assert.Equal(windowId, _stage.Shell.ScreenService!.TopPopupInstance?.Config.Id);
    }

    [Fact]
    public void What_the_shop_gives_by_itself_is_shown()
    {
        var shop = _stage.Game.Resolve<MetaShopPurchaseController>();
        // Two purchases in a row must end in one summary, with their amounts joined into a single
        // item.
        shop.BuyFiatItem("hard_pack_1");
        shop.BuyFiatItem("hard_pack_2");
        _stage.Game.RunUntil(() => _stage.Game.Find<RewardSummaryView>() is { State: WindowState.Opened }, 2);
        Assert.Single(All<RewardItemView>(_stage.Game.Find<RewardSummaryView>()!));
    }

    private void ClaimGift()
    {
        All<DailyQuestItem>()[0].Object.Find<Button>()!.Press();
        // Waits until the summary is fully open and not merely found, so its rewards are there to
        // be looked at.
        _stage.Game.RunUntil(() => _stage.Game.Find<RewardSummaryView>() is { State: WindowState.Opened }, 2);
    }

    /// <summary>
    /// Without a component the search covers the whole camp, hidden objects included. Below a given
    /// component it takes only active ones, so that spare items are not counted.
    /// </summary>
    private List<T> All<T>(Component? below = null) where T : class
    {
        var found = new List<T>();
        (below ?? View).Object.FindAll(found, inactive: below is null);
        return found;
    }
}
