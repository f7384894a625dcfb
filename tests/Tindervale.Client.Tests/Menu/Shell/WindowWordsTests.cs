/*
 * Plays the whole game up to a given window and checks the words, the button looks and the places
 * of hints that tell the player what is lacking or locked. InCamp brings a player of a given level
 * into the menu, Open shows a window there, and Pictures saves it in both languages. Texts are
 * compared in English, which Pictures leaves switched on. Each test owns its player and disposes
 * of it at the end.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Hud;
using Tindervale.Client.Menu.BattlePass;
using Tindervale.Client.Menu.NotEnough;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.WeaponInfo;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Shell;

/// <summary>Windows of the whole game say what is lacking, what is locked and what a button does. Their pictures lie beside the tests.</summary>
public sealed class WindowWordsTests
{
    [Fact]
    public void An_upgrade_that_lacks_kills_looks_so_until_they_are_trained()
    {
        using var player = InCamp(3);
        var game = player.Game;
        game.Resolve<PlayerMetaSaveData>().Wallet.AddCurrency("soft", 5000);
        game.Resolve<PlayerMetaSaveData>().Wallet.AddCurrency("training_ticket", 50);
        // Four points are there and the label below names six as missing, which makes ten for the
        // upgrade.
        game.Resolve<PlayerMetaSaveData>().Collections.AddWeaponXp("TheBoy", 4);
        Open<WeaponInfoView>(player, new WeaponInfoWindowArgs("TheBoy", 1));
        Pictures(player, "kills-missing");

        Assert.EndsWith(": 6", game.Text("MissingKillsText"));
        // The button only looks disabled: it still takes the click, which answers by moving the
        // label.
        Assert.Equal("ui/button-disabled", game.Find<Image>("UpgradeButton")!.Sprite!.Path);
        game.Click("UpgradeButton");
        game.Step(3);
        // Three steps after the click the label is caught in the middle of its animation, when its
        // scale differs from 1.
        Assert.NotEqual(1f, game.Find<TextLabel>("MissingKillsText")!.Transform.LocalScale.X);

        game.Click("TicketsButton");
        game.Step(30);
        // Once the tickets have made up for the kills, the label is no longer found at all, rather
        // than being empty.
        Assert.Null(game.Find<TextLabel>("MissingKillsText"));
        Assert.Equal("ui/button-good", game.Find<Image>("UpgradeButton")!.Sprite!.Path);
    }

    [Theory]
    [InlineData("DamageFlag")]
    [InlineData("Mine")]
    public void Who_never_fights_asks_for_tickets_in_place_of_kills(string weaponId)
    {
        using var player = InCamp(30);
        Open<WeaponInfoView>(player, new WeaponInfoWindowArgs(weaponId, 1));
        Pictures(player, "tickets-missing-" + weaponId);
        Assert.StartsWith("Training tickets needed", player.Game.Text("MissingKillsText"));
    }

    [Fact]
    public void An_unfinished_dungeon_is_named()
    {
        using var player = InCamp(15);
        // Saved through a service of its own, so the game's prompt can learn of the run only from
        // the storage.
        new RunProgressSaveService(new LocalJsonSaveStorage()).TrySave(new RunProgressSaveData { levelSourceId = "hell", totalWaves = 10 });
        Assert.True(player.Game.Resolve<IRunProgressPrompt>().TryBuildArgs(out var args));
        Open<RunProgressPopupView>(player, args);
        player.Game.SavePng("words-dungeon-run-English.png");
        // The window shows the dungeon's name, not the id "hell" from the save.
        Assert.Contains("Boiler Room", player.Game.Text("MessageText"));
    }

    [Fact]
    public void What_is_locked_says_when_it_opens()
    {
        using var player = InCamp(2);
        Pictures(player, "camp-locked");
        // The player is at level 2, so the next win is the one that opens it.
        Assert.Equal("Win level 3", player.Game.Find<RectTransform>("Opens")!.Object.Find<TextLabel>()!.Text);

        player.EnterBattle();
        player.Game.Step(240);
        player.Click("x1");
        player.Game.Step(10);
        Pictures(player, "speed-locked");
        // A tap on the locked speed button brings up its explanation, with the same level 3 as in
        // the camp.
        Assert.Equal("Opens at level 3", player.Game.Resolve<GameplayLoopHudView>().gameSpeedView._lockDescriprion!.Find<TextLabel>()!.Text);
    }

    [Fact]
    public void Double_speed_for_good_is_taken_like_any_other_gift()
    {
        using var player = InCamp(5);
        player.EnterBattle();
        player.Game.Step(240);
        player.Click("x1");
        player.Game.Step(40);
        player.Game.SavePng("words-speed-English.png");
        // At level 5 the speed button is open, so the same tap leads to the offer instead of the
        // lock.
        Assert.Equal("Take it!", player.Game.Text("PriceText1"));
    }

    [Fact]
    public void On_a_computer_the_settings_offer_only_what_answers()
    {
        using var player = InCamp(5);
        player.EnterBattle();
        // Has to be set before the settings open, because the window leaves out the vibration
        // button when it is built.
        player.Game.Vibrator.IsThere = false;
        player.Game.Click("ReturnToMenuButton");
        player.Game.Step(240);
        Pictures(player, "settings-run");

        Assert.All(["SupportButton", "ConsentButton", "VibrationButton", "LegalRow"], name => Assert.Null(player.Game.Find<RectTransform>(name)));
        // Shows that the window is really there; otherwise the missing names above would prove
        // nothing.
        Assert.NotNull(player.Game.Find<Button>("LanguageButton"));
    }

    [Fact]
    public void The_hint_on_selling_points_at_the_bin()
    {
        using var player = InCamp(5);
        player.EnterBattle();
        player.Game.Step(240);
        var hud = player.Game.Resolve<GameplayLoopHudView>();
        hud.ShowSellDragHint();
        player.Game.Step(20);
        player.Game.SavePng("words-sell-English.png");

        var way = Player.Seen(player.Game.Find<BackpackTrashDropZone>()!.Transform) - Player.Seen(hud.sellHintTail.Transform);
        // The distance is measured between the places as seen on screen, so it holds however deep
        // either object lies in its layout.
        Assert.InRange(way.Length(), 0f, 250f);
        hud.ShowInsufficientCurrencyHint();
        // The two hints exclude each other: showing the one about money hides the tail that points
        // at the bin.
        Assert.False(hud.sellHintTail.ActiveSelf);
    }

    [Fact]
    public void Whatever_can_be_lacking_is_named()
    {
        using var player = InCamp(5);
        // The keys come from the game's own data, so a currency added there is checked without a
        // change here.
        foreach (var key in ContentJson.Read<Dictionary<string, CurrencySourceType[]>>("data/currency-sources.json").Keys)
        {
            // A card needs its kind and the weapon it belongs to; for the others the id is enough.
            Open<NotEnoughView>(player, key == "weapon_card" ? new(key, RewardKind.WeaponCard, "Sniper") : new NotEnoughWindowArgs(key));
            Assert.StartsWith("You need more ", player.Game.Text("NeedText"));
            // Closed in each round, so that the next text is not read from a window left
            // underneath.
            player.Game.Await(player.Game.Resolve<MenuShell>().CloseTopPopupAsync());
        }
    }

    [Fact]
    public void A_single_reward_of_the_pass_stands_in_the_middle_of_its_column()
    {
        using var player = InCamp(8);
        Open<BattlePassLongOfferView>(player);
        Pictures(player, "pass-offer");

        var column = player.Game.Find<TrackView>("Elite")!;
        var way = Player.Seen(column.Object.Find<RewardItemView>()!.Transform) - Player.Seen(column.Transform);
        // Compares the place of the reward with that of its column; a reward at the start of the
        // track would be farther off than 20.
        Assert.InRange(way.Length(), 0f, 20f);
    }

    private static Player InCamp(int level)
    {
        var player = Player.AtLevel(level);
        player.WaitForScene(SceneNames.Menu);
        // Offers can only be refused once the menu is there. One left open would cover the windows
        // the tests look at.
        player.RefuseOffers();
        return player;
    }

    private static void Open<TWindow>(Player player, IWindowArgs? args = null) where TWindow : BaseWindow
    {
        player.Game.Await(player.Game.Resolve<MenuShell>().OpenAsync<TWindow>(args));
        player.Game.Step(40);
    }

    private static void Pictures(Player player, string name)
    {
        // English comes last on purpose: it stays the current language, and the texts compared
        // after the pictures are English.
        foreach (var language in (ELanguage[])[ELanguage.Russian, ELanguage.English])
        {
            GameLocalization.SetLanguage(language);
            player.Game.Step(5);
            player.Game.SavePng($"words-{name}-{language}.png");
        }
    }
}
