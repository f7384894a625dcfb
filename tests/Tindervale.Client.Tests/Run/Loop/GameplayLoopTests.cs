/*
 * Plays whole runs through a simulated player and checks the run's state, the interface and the
 * saved files. A test usually enters a run through Player or RunScenes, brings it to a chosen
 * moment with debug calls, acts, and steps the game until the effect should be there. Tests about
 * leaving a run read the saved files back, and some hand them to a second Player that continues
 * from them. The order of the steps and the waits between them decide which moment of a flight, a
 * window or a wave is tested.
 */
using System.Numerics;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Client.Hud;
using Tindervale.Client.Hud.Perks;
using Tindervale.Client.Hud.WeaponInfo;
using Tindervale.Client.Presentation.Field;
using Tindervale.Client.Tests.Run.Checkpoint;
using Tindervale.Client.Tests.UI.Ads;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Run.Loop;

public sealed class GameplayLoopTests
{
    [Fact]
    public void A_run_that_was_left_goes_on_where_it_was()
    {
        (string Name, string Text)[] files;
        string board;
        int coins;
        // The first player is disposed at the end of this block, before the second is made, so the
        // run is carried over by the two files read here.
        using (var player = Player.AtLevel(3))
        {
            player.EnterBattle();
            player.PlayWave();
            player.Pack();
            // No frame is stepped between this save, the description of the board and the reading
            // of the files, so all three stand for the same moment.
            player.Loop.DebugController.ForceSaveRunProgressCheckpoint();
            (board, coins) = (Describe(player), player.Battle.RunState.RunCurrency);
            files = [Read("save.json"), Read(RunProgressSaveService.FileName)];
        }

        using var later = new Player(files);
        later.WaitForScene(SceneNames.Menu);
        later.Click("Continue");
        later.WaitForScene(SceneNames.Gameplay);
        // One wave was played before leaving, so the run goes on in wave 2, and the wave played
        // below brings it to 3.
        Assert.Equal((2, coins, board), (later.Battle.RunState.CurrentWave, later.Battle.RunState.RunCurrency, Describe(later)));
        later.PlayWave();
        Assert.Equal(3, later.Battle.RunState.CurrentWave);

        // The placements are sorted as text, so the order in which the backpack keeps them does
        // not matter. A TheBoy of tier 1 gives a part that begins with "TheBoy1@" and ends with
        // its origin.
        static string Describe(Player player) =>
            string.Join(' ', player.Backpack.Placements.Select(placed => $"{placed.item!.itemId}{placed.item.tier}@{placed.origin}").Order())
            + player.Loop.DebugController.DebugBuildShopOffersSummary();
    }

    [Fact]
    public void Experience_on_its_way_to_the_bar_is_in_the_checkpoint()
    {
        using var player = Player.AtLevel(7);
        player.EnterBattle();
        player.Pack();
        var run = player.Battle.RunState;
        // A high requirement keeps the experience of this wave from filling the bar, so the two
        // figures can be compared without a new level between them.
        run.currentRequiredXp = 1000;
        player.Click("START");
        player.Game.RunUntil(() => player.Battle.State == BattleState.Battle, 10);
        var before = run.currentXp;
        player.Battle.DebugFinishWave();
        // The checkpoint is read before another frame passes. The 300 steps after it let the
        // experience arrive in the run, and the saved figure must already equal that later sum.
        new RunProgressSaveService(new LocalJsonSaveStorage()).TryLoad(out var checkpoint);
        player.Game.Step(300);
        Assert.True(run.currentXp > before);
        Assert.Equal(run.currentXp, checkpoint!.currentXp);
    }

    [Fact]
    public void A_tier_whose_star_still_flies_survives_leaving_the_game()
    {
        using var player = Player.AtLevel(7);
        player.EnterBattle();
        player.Pack();
        var perks = player.Battle.RunState.Perks;
        // Without a pending choice the left side is null, which differs from "promotion", so the
        // loop also draws the first offer. A wrong offer is cleared before the next is drawn.
        while (perks.PendingChoice?.card1?.perkTypeId != "promotion")
        {
            perks.ClearPendingChoice();
            player.Loop.DebugController.ShowDebugPerkChoice();
        }

        // The tiers are summed over the whole backpack, so the rise is seen whichever weapon is
        // promoted.
        var tiers = player.Backpack.Placements.Sum(placed => placed.item!.tier);
        player.Game.Step(60);
        player.Game.Click("Card1");
        player.Game.Step(30);
        // The quit is asked for 30 steps after the click, while the star is still on its way, and
        // the checkpoint is read one step later.
        player.Game.RequestQuit();
        player.Game.Step();
        new RunProgressSaveService(new LocalJsonSaveStorage()).TryLoad(out var checkpoint);
        Assert.True(new BackpackService(checkpoint!.backpackState!).Placements.Sum(placed => placed.item!.tier) > tiers);
    }

    /// <summary>His coils, and the banner's ability, make the squad stronger for a fight only.</summary>
    [Fact]
    public void The_badge_of_the_squad_s_strength_shows_only_what_the_player_has_changed()
    {
        using var player = RunScenes.InSecondWave(("Engineer", 4), ("DamageFlag", 4), ("TheBoy", 1));
        player.Battle.RunState.currentRequiredXp = 1000;
        player.Game.Step(180);
        Assert.Null(player.Game.Find<DeckPowerPanelView>());
        player.Game.Resolve<BattleDebugSettings>().CustomWaveEnabled = true;
        player.Fight();
        player.Battle.DebugSpawnMob();
        player.Game.Step(180);
        player.Host.TryManualCastWeaponAbility("DamageFlag");
        player.Game.Step(60);
        player.Battle.DebugFinishWave();
        player.Game.RunUntil(() => player.Battle.State == BattleState.Prep, 5);
        // The badge is looked for in each of 150 frames, because one that appeared and vanished
        // again would escape a single check at the end.
        for (var frame = 0; frame < 150; frame++)
        {
            Assert.Null(player.Game.Find<DeckPowerPanelView>());
            player.Game.Step();
        }

        // Putting a weapon away is the player's own change and weakens the squad, so now the badge
        // must be there with its downward arrow visible.
        player.Store(player.Backpack.Placements.Single(placed => placed.item!.itemId == "TheBoy"));
        Assert.True(player.Game.Find<DeckPowerPanelView>()!.negativeArrowCanvasGroup.Alpha > 0f);
    }

    [Theory]
    [InlineData("wave")]
    [InlineData("perk")]
    [InlineData("sale")]
    [InlineData("sale of what was left in the shop")]
    public void The_coin_counter_rises_when_the_coins_have_landed(string source)
    {
        using var player = RunScenes.InSecondWave(("TheBoy", 1), ("Lumberjack", 1));
        var hud = player.Game.Resolve<GameplayLoopHudView>();
        // The name of the coin is also the name under which the flying object is found in the
        // scene.
        var coin = RunRewardFlights.FindCoin(player.Host.Settings)!.Name;
        if (source == "wave")
        {
            player.Fight();
            player.Game.RunUntil(() => player.Battle.RunState.AliveEnemies.Count > 0, 5);
            player.Battle.DebugFinishWave();
        }
        else if (source == "perk")
        {
            player.OfferPerk("gold_pouch");
            player.Game.Click("Card1");
        }
        else if (source == "sale") player.Game.Drag(player.Seen(player.Backpack.Placements[0].origin), Player.Seen(player.Game.Find<Transform>("Trash")!), 0.3);
        else
        {
            // With a weapon lying in the shop the first press does not start the battle; the
            // second does, and sells the weapon.
            player.Store(player.Backpack.Placements[0]);
            player.Click("START");
            player.Click("START");
        }

        var before = hud.currencyText.Text;
        // The wait is first for a coin to appear and then for the counter to change. In the frame
        // of that change no coin may be left, and the counter must already show the full sum.
        player.Game.RunUntil(() => player.Game.Find<Transform>(coin) is not null, 5);
        player.Game.RunUntil(() => hud.currencyText.Text != before, 5);
        Assert.Null(player.Game.Find<Transform>(coin));
        Assert.Equal(Amounts.Plain(player.Battle.RunState.RunCurrency), hud.currencyText.Text);
    }

    [Fact]
    public void The_button_that_mends_the_base_opens_no_blocked_cell()
    {
        using var player = RunScenes.InSecondWave(("TheBoy", 1));
        player.Battle.DebugSetBaseHpPercent(40f);
        player.Game.Step(60);
        var coins = player.Battle.RunState.RunCurrency;
        var button = (RectTransform)player.Game.Find<Transform>("BaseHpBar")!.Object.Find<AdsButton>(inactive: false)!.Transform;
        // The press is aimed 5 units above the middle of the button's lower edge, not at its
        // centre, to show that the button takes the touch even there.
        var edge = button.ToWorld(new Vector3(button.Rect.Center.X, button.Rect.Min.Y + 5f, 0f));
        player.Game.Press(Player.Seen(new Vector2(edge.X, edge.Y)));
        player.Game.Release();
        Assert.True(player.Game.WatchAd());
        // Unchanged coins stand for a press that did not also buy the cell beneath the button.
        Assert.Equal(coins, player.Battle.RunState.RunCurrency);
    }

    [Fact]
    public void Who_puts_his_last_fighter_away_while_experience_flies_still_gets_a_perk()
    {
        using var player = Player.AtLevel(7);
        player.EnterBattle();
        player.Loop.DebugController.DebugRegenerateShopWithPredefinedWeapons(["TheBoy", "TheBoy", "TheBoy"]);
        player.Game.Step(60);
        // With a requirement of 1, the experience from the merge below is enough for a perk.
        player.Battle.RunState.currentRequiredXp = 1;
        // The free cell is found once and used for both purchases: the second weapon lands on the
        // first and merges with it. The Single call below relies on this, as it throws if two
        // weapons lie there.
        player.Backpack.TryFindFreeOriginForShape(player.Strip.TryGetItemView(0)!.CurrentShape, out var cell);
        player.Buy(player.Strip.TryGetItemView(0)!, cell);
        player.Buy(player.Strip.TryGetItemView(0)!, cell);
        player.Store(player.Backpack.Placements.Single());
        player.Game.Step(60);
        Assert.Empty(player.Backpack.Placements);
        Assert.NotNull(player.Game.Find<ChoosePerksScreenView>());
    }

    /// <summary>The window of the perks does not stop the battle: its button may be pressed when the wave is just over.</summary>
    [Theory]
    [InlineData(BattleState.Battle)]
    [InlineData(BattleState.FinishedWave)]
    public void A_raise_of_perks_that_waits_for_the_next_wave_survives_leaving_the_game(BattleState state)
    {
        (string Name, string Text)[] files;
        float strength;
        using (var player = Player.AtLevel(7))
        {
            player.EnterBattle();
            player.Pack();
            // Perks are offered and taken until one with a lasting value is owned, because a raise
            // could not be measured on a sum of 0.
            while (Strength(player) == 0f)
            {
                player.Loop.DebugController.ShowDebugPerkChoice();
                player.Game.Step(30);
                player.TakePerks();
            }

            player.Click("START");
            player.Game.RunUntil(() => player.Battle.State == BattleState.Battle, 10);
            player.Game.Step(60);
            player.Game.Find<Button>("OwnedPerksButton")!.Press();
            player.Game.Step(30);
            if (state == BattleState.FinishedWave) player.Battle.DebugFinishWave();
            Assert.Equal(state, player.Battle.State);
            strength = Strength(player);
            player.Game.Find<OwnedPerksScreenView>()!.Object.Find<AdsButton>(inactive: false)!.Click();
            player.Game.WatchAd();
            // The ad has been watched, but the values stay as they were: the raise is only noted
            // for the next wave, and the files are read in that state.
            Assert.Equal(strength, Strength(player));
            files = [Read("save.json"), Read(RunProgressSaveService.FileName)];
        }

        using var later = new Player(files);
        later.WaitForScene(SceneNames.Menu);
        later.Click("Continue");
        later.WaitForScene(SceneNames.Gameplay);
        // Continuing applies the raise that was waiting. The next two checks show that it cannot
        // be claimed again and that the new checkpoint holds no waiting raise, so another return
        // would not apply it twice.
        Assert.True(Strength(later) > strength);
        Assert.False(later.Battle.RunState.Perks.CanShowOwnedPerksUpgradeForLevel(6));
        Assert.Equal(0, RunScenes.ReadCheckpoint()!.perkState!.pendingOwnedPerksUpgradeBatchCount);

        static float Strength(Player player) => player.Battle.RunState.Perks.PersistentEntriesByKey.Values.Sum(perk => perk.currentValue);
    }

    /// <summary>As for a player who opens the settings in the very moment in which the wave ends.</summary>
    [Fact]
    public void A_perk_can_be_taken_over_a_window_that_stops_the_time()
    {
        using var player = Player.AtLevel(7);
        player.EnterBattle();
        player.Pack();
        // The window that stops the time is opened first, so the perk screen has to open, take the
        // click and close while the game's time stands still.
        player.Game.Click("ReturnToMenuButton");
        player.Loop.DebugController.ShowDebugPerkChoice();
        player.Game.Step(60);
        player.Game.Click("Card1");
        player.Game.Step(60);
        Assert.Null(player.Game.Find<ChoosePerksScreenView>());
    }

    /// <summary>Whoever closes the game before he has claimed his reward gets it all the same.</summary>
    [Theory]
    [InlineData("won", true)]
    [InlineData("lost", true)]
    [InlineData("open", false)]
    public void A_run_that_is_over_is_paid_also_without_a_click(string end, bool isPaid)
    {
        using var player = Player.AtLevel(3);
        player.EnterBattle();
        var coins = player.Game.Resolve<PlayerMetaSaveData>().Wallet.GetCurrency("soft");
        if (end == "won") player.Battle.DebugForceWin();
        if (end == "lost")
        {
            // The lost run has one finished wave behind it, whereas the won one is ended at once.
            player.PlayWave();
            player.Battle.DebugForceLose();
        }

        player.Game.Step(120);
        player.Game.Device.Quit();
        player.Game.Step();
        new JsonSaveSerializer().TryDeserialize(FileStore.ReadText("save.json"), out var save);
        // The saved wallet is compared with the one from before the end of the run. A missing
        // "soft" entry counts as not paid.
        Assert.Equal(isPaid, save!.Player.Currency.Entries.Any(currency => currency!.Id == "soft" && currency.Value > coins));
    }

    [Fact]
    public void A_run_that_cannot_be_built_leads_to_the_menu_and_keeps_its_checkpoint_aside()
    {
        (string, string)[] files;
        using (RunScenes.InSecondWave(("TheBoy", 1))) files = RunScenes.ReadFiles();
        using var player = new Player(files);
        player.WaitForScene(SceneNames.Menu);
        // The expected messages are announced before the failure is provoked. They follow it
        // upwards, from the missing config to the runtime and then to the loop.
        player.Game.Expect("Economy config not found");
        player.Game.Expect("Gameplay runtime config is incomplete.");
        player.Game.Expect("Gameplay loop could not initialize runtime.");
        // The path is spoilt when a scene with a bootstrap has loaded, before the loop is built
        // from it; the menu has none and loads as usual.
        Scenes.SceneLoaded += static scene =>
        {
            if (scene.Find<GameplayBootstrap>() is { } bootstrap) bootstrap.runtimeSettings.economyResourcePath = "Configs/gone";
        };
        player.Click("Continue");
        // Gameplay must have become active first, or the wait for the menu could be met by the
        // menu that the player is just leaving.
        player.Game.RunUntil(static () => Scenes.Active.Name == SceneNames.Gameplay, 5);
        player.WaitForScene(SceneNames.Menu);
        Assert.False(SceneTransitionService.IsSceneLoaded(SceneNames.Gameplay));
        // The checkpoint is gone under its own name, so the menu will not offer the broken run
        // again, but its content stays in a file ending in ".kept".
        Assert.DoesNotContain(RunProgressSaveService.FileName, player.Game.Files);
        Assert.Contains(player.Game.Files, static file => file.EndsWith(".kept", StringComparison.Ordinal));
    }

    [Fact]
    public void Without_a_menu_another_run_begins()
    {
        using var player = Player.Untaught();
        player.WaitForScene(SceneNames.Gameplay);
        player.PlayWave();
        player.Battle.DebugForceWin();
        player.Game.Step(120);
        // The menu is made to fail only now, when the first run has been won, so it is the claim
        // that meets the missing scene.
        Scenes.Define(SceneNames.Menu, static _ => throw new InvalidOperationException("No menu today."));
        player.Game.Expect("No menu today.");
        player.Game.Expect("could not resolve loaded scene 'Menu'");
        player.Click("Claim");
        player.Game.Step(90);
        // Level index 1, wave 1 and preparation together mean a fresh run, not the won one shown
        // again.
        Assert.Equal((1, 1, BattleState.Prep), (player.Host.CurrentLevelIndex, player.Battle.RunState.CurrentWave, player.Battle.State));
    }

    [Fact]
    public void A_run_that_was_given_up_is_over()
    {
        using var player = Player.AtLevel(7);
        player.EnterBattle();
        // The checkpoint has to exist here, or its absence after giving up would prove nothing.
        Assert.Contains(RunProgressSaveService.FileName, player.Game.Files);
        var difficulty = player.Game.Resolve<ProjectSaveState>().AdaptiveDifficultyHpMultiplier;
        player.Click(player.Game.Resolve<GameplayLoopHudView>().returnToMenuButton.Transform);
        player.Game.Step(60);
        player.GiveUp();
        player.WaitForScene(SceneNames.Menu);
        Assert.DoesNotContain(RunProgressSaveService.FileName, player.Game.Files);
        Assert.True(player.Game.Resolve<ProjectSaveState>().AdaptiveDifficultyHpMultiplier < difficulty);
    }

    [Fact]
    public void Rewards_for_a_boss_come_after_the_ad_and_are_kept()
    {
        using var player = Player.AtLevel(8);
        player.EnterBattle();
        player.Battle.DebugChangeWave(4);
        player.Pack();
        player.Click("START");
        player.Game.RunUntil(() => player.Battle.State == BattleState.Battle, 10);
        // The coins are read once the battle runs, because its start can sell what is left in the
        // shop and change the sum.
        var coins = player.Battle.RunState.RunCurrency;
        player.Battle.DebugFinishWave();
        player.Game.RunUntil(() => player.Battle.State == BattleState.Prep, 10);
        Assert.Equal(coins, player.Battle.RunState.RunCurrency);
        // The checkpoint already contains the reward while the run does not. With 100 coins and a
        // reward of 20, the run would show 100 and the save 120 during the offer, and both 120
        // after it is refused.
        var savedDuringAd = SavedCoins();
        player.RefuseOffers();
        Assert.True(player.Battle.RunState.RunCurrency > coins);
        Assert.Equal((savedDuringAd, savedDuringAd), (player.Battle.RunState.RunCurrency, SavedCoins()));

        static int SavedCoins() =>
            new RunProgressSaveService(new LocalJsonSaveStorage()).TryLoad(out var checkpoint) ? checkpoint.runCurrency : 0;
    }

    /// <summary>The button on the bar shows the ad itself.</summary>
    [Fact]
    public void One_ad_mends_the_base()
    {
        using var player = Player.AtLevel(7);
        player.EnterBattle();
        player.Battle.DebugSetBaseHpPercent(30f);
        player.Game.Step(90);
        player.Click(player.Game.Find<BackpackHpBar>()!.Object.Find<AdsButton>(inactive: false)!.Transform);
        player.WatchAd();
        Assert.Equal(["ad_rewarded_RV_Base_HP_Restore"], player.Game.Publisher.Shown);
        // Single also fails on a second event, so one press may be tracked just once.
        Assert.Single(player.Game.Tracked, static e => e["screen"] is "Gameplay" && e["element"] is "restore_base_hp_rewarded");
        Assert.Equal((player.Battle.StartingBaseHp, true), (player.Battle.RunState.BaseHp, player.Battle.RunState.AssistUsed));
    }

    [Fact]
    public void A_tap_on_an_ad_does_not_reach_the_backpack_below()
    {
        using var player = Player.Untaught();
        player.WaitForScene(SceneNames.Gameplay);
        player.Pack();
        AdCard.Open(static () => { });
        Assert.False(AsksAboutWeapon());
        // After these steps the ad no longer covers the backpack. The same tap must now open the
        // weapon's window, which shows that the first one was aimed well and was held back by the
        // ad.
        player.Game.Step(240);
        Assert.True(AsksAboutWeapon());

        bool AsksAboutWeapon()
        {
            player.Board.PlacedItemsPresenter.TryGetItemWorldCenter(player.Backpack.Placements[0].item!.instanceId, out var center);
            var seen = player.Host.WorldCamera!.ToScreen(center);
            player.Game.Press(new Vector2(seen.X, seen.Y));
            player.Game.Release();
            player.Game.Step(30);
            return player.Game.Find<WeaponInfoPopupView>() is not null;
        }
    }

    /// <summary>What lies in the shop is sold when the battle begins: the first press only points at it.</summary>
    [Fact]
    public void Weapons_left_in_the_shop_delay_the_battle_once()
    {
        using var player = Player.Untaught();
        player.WaitForScene(SceneNames.Gameplay);
        player.Pack();
        player.Store(player.Backpack.Placements[0]);
        player.Click("START");
        player.Game.Step(120);
        Assert.Equal(BattleState.Prep, player.Battle.State);
        player.Click("START");
        player.Game.RunUntil(() => player.Battle.State == BattleState.Battle, 10);
        // The weapon that was put away has been sold with the start, so the one left in the
        // backpack is all that remains.
        Assert.Single(player.Backpack.Placements);
    }

    [Fact]
    public void A_weapon_in_the_shop_is_not_forgotten_when_merges_bring_perks()
    {
        using var player = Player.AtLevel(7);
        player.EnterBattle();
        player.PlayWave();
        player.Pack();
        while (player.Backpack.Placements.Count > 1) player.Backpack.TryRemove(player.Backpack.Placements[1].item!.instanceId);
        // One weapon was left in the backpack, and two of tier 1 join it at columns 2 and 4 of row
        // 4, which makes three.
        for (var i = 0; i < 2; i++)
        {
            var boy = player.Host.WeaponDatabase!.FindWeaponDefinition("TheBoy")!.CreateBackpackItem(1, $"boy{i}");
            Assert.True(player.Backpack.TryPlace(boy, new GridCoord(2 * i + 2, 4), out _));
        }

        // The weapons were changed directly in the backpack's service, so the loop is told to take
        // up the new state before the player acts on it.
        player.Loop.DebugController.RefreshDebugBackpackState();
        var run = player.Battle.RunState;
        // One point short of the requirement, the run gets its perk from the merge below.
        run.currentXp = run.currentRequiredXp - 1;
        player.Store(player.Backpack.Placements[0]);
        player.Merge(player.Backpack.Placements[0], player.Backpack.Placements[1]);
        player.Game.RunUntil(() => run.Perks.HasPendingChoice, 5);
        Assert.True(new RunProgressSaveService(new LocalJsonSaveStorage()).TryLoad(out var save));
        // Of the three weapons one was put away and two became one, which leaves 1 placement and 1
        // offer stored from the backpack.
        Assert.Equal(
            (1, 1), (save.backpackState!.placements.Count, save.shopOffers.Count(static offer => offer.isStoredFromBackpack)));
    }

    [Fact]
    public void A_new_beginning_in_the_same_scene_hears_everything_once()
    {
        using var player = Player.Untaught();
        player.WaitForScene(SceneNames.Gameplay);
        // The scene has already begun the loop once. Were listeners added again by these two calls
        // without the old ones being removed, one wave would count more than once in the quest.
        player.Loop.InitializeLoop();
        player.Loop.InitializeLoop();
        player.PlayWave();
        Assert.Equal(1, player.Game.Resolve<QuestController>().GetProgress(QuestProgramType.Daily, 4));
        Assert.Single(player.Game.Tracked, static e => e.Name == "screen" && e["screen"] is "Gameplay");
    }

    /// <summary>The levels of dungeons have the numbers of levels that the player may never have seen.</summary>
    [Theory]
    [InlineData(false, WaveRewardProgressState.Open)]
    [InlineData(true, WaveRewardProgressState.Locked)]
    public void Only_levels_of_the_main_game_open_its_wave_rewards(bool isDungeon, WaveRewardProgressState expected)
    {
        using var player = Player.AtLevel(1);
        player.WaitForScene(SceneNames.Menu);
        // The dungeon has to be queued before the click on PLAY, since the launch that follows is
        // the one it applies to.
        if (isDungeon) player.Game.Resolve<DungeonRunSessionService>().QueueLaunch("hell", 0);
        player.Click("PLAY");
        player.WaitForScene(SceneNames.Gameplay);
        player.PlayWave();
        player.PlayWave();
        // Both cases play two waves and ask about the same reward, level 1 and wave 2; only the
        // kind of run differs.
        Assert.Equal(expected, player.Game.Resolve<ProjectSaveState>().GetWaveRewardState(1, 2));
    }

    /// <summary>
    /// Pairs the name with the text, in the form in which a new Player takes its files.
    /// </summary>
    private static (string, string) Read(string name) => (name, FileStore.ReadText(name));
}
