using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Shell;

public sealed class MenuShellTests
{
    private static readonly string[] s_usualLayers =
    [
        "BackgroundLayer", "SectionLayer", "SectionSlide", "FooterLayer", "HeaderLayer",
        "Dimmer", "PopupLayer", "OverlayLayer", "ForcedOverlayLayer",
    ];

    [Fact]
    public void The_frame_shows_what_the_upper_window_asks_for()
    {
        using var stage = new MenuStage();
        var (header, footer) = (stage.Shell.headerController!, stage.Shell.footerController!);
        Assert.Equal(("MainMenu", true), (footer.CurrentPolicy.ActiveTabId, header.CurrentPolicy.SettingsButtonVisible));

        stage.Open<Quests>();
        Assert.Equal(["energy", "soft", "hard", "ads_ticket"], header.CurrentPolicy.VisibleCurrencyIds);
        stage.Open<Offer>();
        Assert.Equal(("MainMenu", true), (footer.CurrentPolicy.ActiveTabId, header.CurrentPolicy.BackButtonVisible));
        Assert.Equal(["hard"], header.CurrentPolicy.VisibleCurrencyIds);

        stage.Windows["Quests"].hideHeader = true;
        stage.Game.Await(stage.Shell.CloseTopPopupAsync());
        Assert.True(header.CurrentPolicy.Visible);
        stage.Windows["Quests"].headerPolicyMode = ShellPolicyApplyMode.Apply;
        stage.Open<Offer>();
        stage.Game.Await(stage.Shell.CloseTopPopupAsync());
        Assert.False(header.CurrentPolicy.Visible);
        Assert.True(stage.Windows["Quests"].HeaderPolicy!.Visible);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void Talents_open_with_the_fourth_level(int levelIndex, bool isOpen)
    {
        using var stage = new MenuStage((state, _) => state.CurrentLevelIndex = levelIndex);
        stage.Windows["MainMenu"].FooterPolicy!.LockedTabIds.Add("talent");
        stage.Open<Quests>();
        Assert.Equal(["talent"], stage.Shell.footerController!.CurrentPolicy.LockedTabIds);

        stage.Windows["MainMenu"].FooterPolicy!.LockedTabIds.Clear();
        stage.Game.Await(stage.Shell.CloseTopPopupAsync());
        Assert.Equal(isOpen ? [] : ["Talent"], stage.Shell.footerController.CurrentPolicy.LockedTabIds);
        Assert.Empty(stage.Windows["MainMenu"].FooterPolicy!.LockedTabIds);
    }

    [Fact]
    public void The_shade_lies_below_the_top_popup_and_the_header_above_it_if_asked()
    {
        using var stage = new MenuStage();
        Assert.Equal(s_usualLayers, stage.LayerNames);
        stage.Open<Quests>();
        Assert.Equal(["Dimmer", "Quests"], stage.PopupNames);
        stage.Open<Offer>();
        Assert.Equal(["Quests", "Dimmer", "HeaderLayer", "Offer"], stage.PopupNames);
        stage.Game.Await(stage.Shell.CloseTopPopupAsync());
        Assert.Equal(["Dimmer", "Quests", "Offer"], stage.PopupNames);
        stage.Game.Await(stage.Shell.CloseTopPopupAsync());
        stage.Game.Step(60);
        Assert.Equal(s_usualLayers, stage.LayerNames);
        Assert.False(stage.Shell.dimmerController!.root!.ActiveSelf);
    }

    [Fact]
    public void A_popup_out_of_the_usual_order_takes_the_shade_along()
    {
        using var stage = new MenuStage();
        stage.Windows["Quests"].overrideWindowSetting =
            new OverrideWindowSetting { IsOverride = true, SortingLayerId = SortingPlace.UiLayer, Layer = 30 };
        stage.Open<Quests>();
        var shade = stage.Shell.dimmerController!.sortingCanvas!;
        Assert.Equal((true, 29), (shade.OverrideSorting, shade.Order));
        stage.Game.Await(stage.Shell.CloseTopPopupAsync());
        Assert.False(shade.OverrideSorting);
    }

    /// <summary>Quests may be left by a click beside them, the offer may not; both by the key.</summary>
    [Fact]
    public void The_player_leaves_popups_by_their_shade_or_by_the_key()
    {
        using var stage = new MenuStage();
        var quests = stage.Open<Quests>();
        var offer = stage.Open<Offer>();
        stage.ClickBeside();
        Assert.False(offer.IsCompleted);
        stage.Game.Key(Key.Escape);
        stage.Game.Step(20);
        Assert.Equal((true, false), (offer.IsCompleted, quests.IsCompleted));
        stage.ClickBeside();
        Assert.Equal(WindowCloseReason.Back, quests.CloseReason);
        stage.Game.Key(Key.Escape);
        Assert.NotNull(stage.Shell.ScreenService!.ActiveSection);

        stage.Windows["Quests"].NavigationPolicy!.AllowCloseByBack = false;
        quests = stage.Open<Quests>();
        stage.Game.Key(Key.Escape);
        stage.Game.Step(20);
        Assert.False(quests.IsCompleted);
    }

    [Fact]
    public void The_footer_rests_while_something_else_goes_on()
    {
        using var stage = new MenuStage();
        Assert.True(stage.IsFooterUsable);
        var opening = stage.Shell.OpenAsync<Quests>();
        Assert.False(stage.IsFooterUsable);
        stage.Game.Await(opening);
        Assert.False(stage.IsFooterUsable);
        stage.Game.Await(stage.Shell.CloseTopPopupAsync());
        stage.Game.Step();
        Assert.True(stage.IsFooterUsable);

        stage.Windows["Quests"].prefab = new Template<SceneObject>("Broken", static () => throw new FormatException("broken"));
        stage.Game.Await(stage.Shell.CloseAsync("Quests"));
        stage.Windows["Offer"].prefab = stage.Windows["Quests"].prefab;
        Assert.Throws<FormatException>(() => stage.Game.Await(stage.Shell.OpenAsync("Offer")));
        stage.Game.Step();
        Assert.True(stage.IsFooterUsable);
    }

    [Fact]
    public void Clicks_are_held_back_until_the_last_block_ends()
    {
        using var stage = new MenuStage();
        var blocker = stage.Shell.inputBlockerController!;
        stage.Game.Await(stage.Shell.OpenAsync<Quests>());
        Assert.False(blocker.IsBlocked);
        stage.Game.Await(stage.Shell.CloseTopPopupAsync());
        _ = stage.Shell.OpenAsync<Quests>(openSource: WindowOpenSource.UserAction);
        Assert.True(blocker.IsBlocked);
        stage.Game.Step(12);
        blocker.BlockFor(0.01f);
        Assert.True(blocker.IsBlocked);
        blocker.BlockFor(0.5f);
        stage.Game.Step(12);
        Assert.True(blocker.IsBlocked);
        stage.Game.Step(20);
        Assert.False(blocker.IsBlocked);
    }

    [Fact]
    public void Each_stay_on_a_screen_is_reported_once()
    {
        using var stage = new MenuStage();
        stage.Open<Quests>();
        stage.Open<Offer>();
        stage.Game.Await(stage.Shell.CloseTopPopupAsync());
        stage.Open<Offer>();
        Assert.Equal(["MainMenu", "Quests", "Offer", "Offer"], stage.Game.Tracked.Where(e => e.Name == "screen").Select(e => e["screen"]));
    }

    [Fact]
    public void Tutorials_hear_of_the_main_menu_and_of_the_end_of_a_weapons_window()
    {
        using var stage = new MenuStage();
        var closed = 0;
        var events = stage.Game.Resolve<MenuLifecycleEvents>();
        events.WeaponInfoViewClosed += () => closed++;
        stage.Open<WeaponPage>();
        Assert.True(events.IsWeaponInfoViewOpen);
        stage.Game.Await(stage.Shell.CloseTopPopupAsync());
        Assert.Equal((false, 1), (events.IsWeaponInfoViewOpen, closed));

        // The menu may end with it.
        stage.Open<WeaponPage>();
        stage.Game.Await(Scenes.UnloadAsync("Menu")!);
        Assert.Equal((false, 2), (events.IsWeaponInfoViewOpen, closed));
    }

    [Theory]
    [InlineData(2, false, null)]
    [InlineData(3, false, "start upgrade_talent")]
    [InlineData(3, true, "complete upgrade_talent")]
    public void The_first_talent_is_taught_when_nothing_is_in_the_way(int levelIndex, bool isBought, string? expected)
    {
        var tutorials = new TutorialNotes();
        using var stage = new MenuStage(
            (state, player) =>
            {
                state.CurrentLevelIndex = levelIndex;
                if (isBought) player.Talents.AddPurchasedNodeId("primary_1_0");
            },
            services => services.Offer<IMenuTutorials>(tutorials));
        stage.Open<Quests>();
        tutorials.Lines.Clear();
        stage.Shell.TryStartUpgradeTalentTutorialAfterStartupAsync(default).Forget();
        stage.Game.Step(5);
        Assert.Empty(tutorials.Lines);
        stage.Game.Await(stage.Shell.CloseTopPopupAsync());
        stage.Game.Step(2);
        Assert.Equal(expected is null ? [] : [expected], tutorials.Lines);
    }

    [Fact]
    public void Counters_run_to_what_the_player_owns()
    {
        using var stage = new MenuStage((_, player) => player.Wallet.AddCurrency("soft", 100));
        stage.Shell.rewardApplyDuration = 1f;
        var wallet = stage.Game.Resolve<WalletDomainService>();
        wallet.TrySpendCurrency("soft", 50, "test");
        wallet.AddCurrency("talent_token", 3, "test");
        Assert.Equal(["-50"], stage.DeltaTexts);
        stage.Game.Step(29);
        Assert.Equal(("75", "3"), (stage.Counter("soft"), stage.Counter("talent_token")));

        // A window that opens meanwhile changes nothing, and a second change goes on from what is shown.
        stage.Open<Quests>();
        var shown = int.Parse(stage.Counter("soft"), System.Globalization.CultureInfo.InvariantCulture);
        Assert.InRange(shown, 51, 74);
        wallet.AddCurrency("soft", 950, "test");
        stage.Game.Step();
        Assert.InRange(int.Parse(stage.Counter("soft"), System.Globalization.CultureInfo.InvariantCulture), shown, 100);
        stage.Game.Step(70);
        Assert.Equal("1000", stage.Counter("soft"));
        stage.Game.Step(240);
        Assert.Empty(stage.DeltaTexts);
    }

    [Fact]
    public void Quick_changes_add_up_to_one_number()
    {
        using var stage = new MenuStage((_, player) => player.Wallet.AddCurrency("soft", 5000));
        var wallet = stage.Game.Resolve<WalletDomainService>();
        foreach (var price in (int[])[500, 800, 1270])
        {
            stage.Game.Step(20);
            wallet.TrySpendCurrency("soft", price, "test");
        }

        Assert.Equal(["-2570"], stage.DeltaTexts);
        stage.Game.Step(70);
        Assert.Equal("2430", stage.Counter("soft"));

        // What has been counted is over.
        wallet.AddCurrency("soft", 8, "test");
        Assert.Equal(["+8"], stage.DeltaTexts);
        wallet.TrySpendCurrency("soft", 8, "test");
        Assert.Empty(stage.DeltaTexts);
        stage.Game.Step(70);
        Assert.Equal("2430", stage.Counter("soft"));
    }

    [Theory]
    [InlineData("Shop")]
    [InlineData("Talent")]
    public void Numbers_beside_the_counters_do_not_follow_to_the_next_section(string section)
    {
        using var stage = new MenuStage(
            (state, player) =>
            {
                state.CurrentLevelIndex = 12;
                player.Wallet.AddCurrency("soft", 100);
            },
            hasRealWindows: true);
        stage.Game.Await(stage.Router.GoTo(section));
        stage.Game.Step(30);
        stage.Game.Resolve<WalletDomainService>().TrySpendCurrency("soft", 50, "test");
        Assert.Equal(["-50"], stage.DeltaTexts);

        stage.Game.Await(stage.Router.GoTo("MainMenu"));
        Assert.Empty(stage.DeltaTexts);
    }
}
