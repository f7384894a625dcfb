using System.Numerics;
using Tindervale.Client.Menu.BattlePass;
using Tindervale.Client.Menu.MetaShop;
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Settings;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Xunit;

namespace Tindervale.Client.Tests.Menu.MetaShop;

/// <summary>The player has 100 gems and has learnt what the cards of fighters are for.</summary>
public sealed class MetaShopTests : IDisposable
{
    private readonly TutorialNotes _tutorials = new() { Completed = { "pawn_mastery_token" } };
    private readonly MenuStage _stage;

    public MetaShopTests() => _stage = new MenuStage(
        static (state, player) =>
        {
            state.CurrentLevelIndex = 6;
            player.Wallet.AddCurrency("hard", 100);
        },
        services => services.Offer<IMenuTutorials>(_tutorials),
        hasRealWindows: true);

    private MetaShopView View => _stage.Game.Find<MetaShopView>()!;

    private ScrollView Goods => View.Object.Find<ScrollView>()!;

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Gifts_are_taken_once_a_day_and_come_again_while_the_shop_is_open(bool areFightersSold)
    {
        if (!areFightersSold) _tutorials.Completed.Clear();
        Open();
        Press("ads_ticket_gift");
        _stage.Game.RunUntil(() => _stage.Game.Find<RewardSummaryView>() is { State: WindowState.Opened }, 2);
        Assert.Equal((1, MetaShopClaimMode.None), (_stage.Wallet.GetCurrency("ads_ticket"), Card("ads_ticket_gift")!.CurrentClaimMode));
        Assert.Equal("Tomorrow", _stage.Game.Text("UsedUpContainer"));

        _stage.Game.SetWallClock(Clock.UtcNow.AddDays(1));
        _stage.Game.Step(70);
        Assert.Equal(MetaShopClaimMode.Free, Card("ads_ticket_gift")!.CurrentClaimMode);
    }

    [Fact]
    public void Gems_buy_goods_until_they_run_out()
    {
        Open();
        Press("soft_stack");
        Assert.Equal((20, 1020), (_stage.Wallet.GetCurrency("hard"), _stage.Wallet.GetCurrency("soft")));
        Assert.True(_stage.Game.Await(_stage.Shell.CloseTopPopupAsync()));

        // What is missing can be had further below.
        Press("soft_stack");
        Assert.Equal(20, _stage.Wallet.GetCurrency("hard"));
        Assert.True(IsInSight("hard_gift"));
    }

    [Fact]
    public void A_pack_shows_what_it_gave_and_only_the_largest_keeps_its_bonus()
    {
        _tutorials.Completed.Add("shop");
        Open();
        Press("hard_pack_1");
        Assert.Equal(140, _stage.Wallet.GetCurrency("hard"));
        Assert.Equal("RewardSummary", Assert.Single(_stage.Shell.ScreenService!.PopupStack).Config.Id);
        Assert.False(Card("hard_pack_1")!.Object.Descendant("FirstPurchaseBonusBadge")!.ActiveSelf);
        Assert.True(Card("hard_pack_2")!.Object.Descendant("FirstPurchaseBonusBadge")!.ActiveSelf);
    }

    [Fact]
    public void Ads_pay_for_goods_and_for_other_fighters()
    {
        _tutorials.Completed.Add("shop");
        Open();
        _stage.Game.Ads.Enqueue(true);
        View.Object.Find<CapAdsButton>()!.Click();
        _stage.Game.Step(30);
        Assert.Equal(2, _stage.Game.Resolve<MetaShopService>().BuildWeaponTokenSectionPresentation().RerollsRemaining);

        var before = _stage.Wallet.GetCurrency("energy");
        _stage.Game.Ads.Enqueue(true);
        Press("energy_gift");
        Assert.Equal((before + 5, "2/3"), (_stage.Wallet.GetCurrency("energy"), Card("energy_gift")!.Object.Descendant("AdsRemainCountText")!.Get<TextLabel>()!.Text));
    }

    [Fact]
    public void The_card_of_the_general_pass_leads_to_it_and_goes_once_it_is_taken()
    {
        _tutorials.Completed.Add("shop");
        Open();
        var offers = _stage.Game.Resolve<OfferController>();
        Assert.True(offers.EnsureOffer(FiatOfferIds.GENERAL_PASS, new EmptyOfferContext(), out var pass));
        Assert.True(offers.ShowOffer(pass.InstanceId, OfferShowMode.Manual, static _ => true));
        _stage.Game.Step(5);
        _stage.Game.Click("starter_pack");
        _stage.Game.Step(60);
        _stage.Game.Find<StarterPackOfferWindow>()!.Object.Find<GeneralPassView>()!.Object.Descendant("Button")!.Get<Button>()!.Press();
        _stage.Game.Step(90);
        Assert.Equal((150, 5), (_stage.Wallet.GetCurrency("hard"), _stage.Wallet.GetCurrency("ads_ticket")));
        Assert.Equal("RewardSummary", _stage.Shell.ScreenService!.PopupStack[^1].Config.Id);
        Assert.Null(View.Object.Find<GeneralPassView>());
    }

    [Fact]
    public void An_ad_that_runs_past_midnight_is_not_in_vain()
    {
        Open();
        var before = _stage.Wallet.GetCurrency("training_ticket");
        Press("training_ticket_gift");
        Assert.True(_stage.Game.Await(_stage.Shell.CloseTopPopupAsync()));
        Assert.Equal(MetaShopClaimMode.Ads, Card("training_ticket_gift")!.CurrentClaimMode);

        var card = Card("training_ticket_gift")!;
        _stage.Game.SetWallClock(Clock.UtcNow.AddDays(1));
        card.Object.Find<AdsButton>()!.SetRewardedRequestHandler(static finish => finish(true));
        card.Object.Find<AdsButton>()!.Click();
        _stage.Game.Step(5);
        Assert.Equal(before + 40, _stage.Wallet.GetCurrency("training_ticket"));
    }

    [Theory]
    [InlineData(false, "BattlePassLongOffer")]
    [InlineData(true, "BattlePassShortOffer")]
    public void Cards_of_the_pass_lead_to_what_the_player_lacks(bool hasElite, string windowId)
    {
        if (hasElite) _stage.Game.Resolve<BattlePassService>().SetTrackPurchased(BattlePassTrack.Elite);
        Open();
        _stage.Game.Click("mutant");
        _stage.Game.Step(60);
        var screens = _stage.Shell.ScreenService!;
        Assert.Equal(windowId, Assert.Single(screens.PopupStack).Config.Id);
        Assert.IsType<BattlePassView>(screens.ActiveSection);
    }

    [Theory]
    [InlineData("hard", "hard_gift", true)]
    [InlineData("weapon_card", "weapon_token_index_2", true)]
    [InlineData("talent_token", "hard_gift", false)]
    public void The_player_is_led_to_what_he_lacks(string currencyId, string itemId, bool isSold)
    {
        _tutorials.Completed.Add("shop");
        _ = _stage.Open<Client.Tests.Menu.Shell.Quests>();
        _stage.Game.Await(_stage.Game.Resolve<MetaRedirectService>().GoToShopCurrencyAsync(currencyId));
        _stage.Game.Step(2);
        Assert.Equal((isSold, 0), (IsInSight(itemId), _stage.Shell.ScreenService!.PopupStack.Count));
        Assert.Contains("stop", _tutorials.Lines);
        Assert.DoesNotContain("start shop", _tutorials.Lines);
    }

    [Fact]
    public void The_shop_explains_itself_and_holds_still_meanwhile()
    {
        Open();
        Assert.Contains("start shop", _tutorials.Lines);
        Assert.True(IsInSight("training_ticket_gift"));

        (_tutorials.CurrentTutorialId, _tutorials.CurrentStepId) = ("shop", "soft_item_click");
        _stage.Game.Step(2);
        Assert.False(Goods.Vertical);
        _tutorials.CurrentTutorialId = "";
        _stage.Game.Step(2);
        Assert.True(Goods.Vertical);
    }

    [Fact]
    public void The_shop_has_its_own_way_to_the_settings()
    {
        Open();
        Assert.False(_stage.Shell.headerController!.settingsButton!.ActiveSelf);
        _stage.Game.SavePng("shop-top.png");
        _stage.Game.Click("SettingsButton");
        _stage.Game.RunUntil(() => _stage.Game.Find<SettingsView>() is { State: WindowState.Opened }, 2);
        Assert.Contains(_stage.Game.Tracked, static e => e.Name == "click" && e["screen"] is "Shop" && e["element"] is "open_settings");
    }

    private void Open()
    {
        _stage.Game.Click("ShopTab");
        _stage.Game.RunUntil(() => _stage.Game.Find<MetaShopView>() is { State: WindowState.Opened } && _stage.IsFooterUsable, 2);
        _stage.Game.Step(30);
    }

    private MetaShopProductView? Card(string itemId)
    {
        var cards = new List<MetaShopProductView>();
        View.Object.FindAll(cards);
        return cards.Find(card => card.CurrentItemId == itemId);
    }

    private void Press(string itemId)
    {
        var card = (RectTransform)Card(itemId)!.Transform;
        var content = Goods.Content!;
        var height = ((RectTransform)Goods.Transform).Size.Y;
        Goods.VerticalNormalizedPosition = Numbers.Clamp01((card.BoundsIn(content).Center.Y - content.Rect.Y - 0.5f * height) / (content.Size.Y - height));
        card.Object.Name = itemId;
        _stage.Game.Step(2);
        _stage.Game.Click(itemId);
        _stage.Game.Step(30);
    }

    private bool IsInSight(string itemId)
    {
        var place = ((RectTransform)Card(itemId)!.Transform).BoundsIn(Goods.Transform).Center;
        return ((RectTransform)Goods.Transform).Rect.Contains(new Vector2(0f, place.Y));
    }
}
