/*
 * Plays the way from the menu into a dungeon and back with the whole game running. Helpers walk
 * the player to the dungeon's door or through it, and the tests then give up, win or resume and
 * compare wallet, progress and scene. To test an unfinished run, one player is sent to the
 * background, the save files are read into memory, and a second player starts from them. Scenes
 * change over many steps, so tests wait for the scene before they touch anything in it.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Hud;
using Tindervale.Client.Menu.Activities;
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Activities;

/// <summary>The way down and back, with the whole game. An error in the log fails it.</summary>
public sealed class DungeonJourneyTests
{
    [Fact]
    public void A_dungeon_takes_a_key_and_leads_back_to_its_door()
    {
        using var player = Player.AtLevel(12);
        player.WaitForScene(SceneNames.Menu);
        // Read before going down, so that the final check counts exactly one key for the whole
        // trip, even though the player gave up.
        var keys = player.Game.Resolve<PlayerMetaSaveData>().Wallet.GetCurrency("dungeon_red");
        GoDown(player);
        player.Game.SavePng("dungeon-stage.png");
        Assert.Equal("Stage", player.Game.Text("LevelWordText"));
        Assert.Equal("Stage 1", player.Game.Resolve<GameplayLoopHudView>().waveInfoPopupView._levelText.Object.Get<TextLabel>()!.Text);
        player.Game.Click("ReturnToMenuButton");
        player.Game.Step(60);
        player.GiveUp();
        player.WaitForScene(SceneNames.Menu);
        // Coming back has to end at the dungeon's door, not merely in the menu.
        Assert.NotNull(player.Game.Find<PreDungeonView>());
        Assert.Equal(keys - 1, player.Game.Resolve<PlayerMetaSaveData>().Wallet.GetCurrency("dungeon_red"));
    }

    [Fact]
    public void A_stage_that_was_won_pays_once_and_opens_the_next()
    {
        using var player = Player.AtLevel(12);
        player.WaitForScene(SceneNames.Menu);
        GoDown(player);
        var wallet = player.Game.Resolve<PlayerMetaSaveData>().Wallet;
        var rewards = player.Game.Resolve<HellActivityConfig>().GetRewardsByLevelIndexOrEmpty(0);
        // The expected balances are worked out before the fight, after the key has been paid. A
        // reward paid twice or not at all would miss them.
        int[] expected = [.. rewards.Select(reward => wallet.GetCurrency(reward.Id) + reward.Amount)];
        player.Pack();
        player.Battle.DebugForceWin();
        player.Game.Step(120);
        player.Click("Claim");
        player.WaitForScene(SceneNames.Menu);
        // The return may still be opening screens, so the wallet is compared after the screen
        // service has come to rest.
        player.Game.RunUntil(() => !player.Game.Resolve<ScreenService>().IsBusy, 10);
        player.Game.SavePng("dungeon-return.png");
        Assert.Equal(expected, rewards.Select(reward => wallet.GetCurrency(reward.Id)));
        // Level 12 has index 11. A dungeon win must leave the main progress where it was.
        Assert.Equal(11, player.Game.Resolve<ProjectSaveState>().CurrentLevelIndex);

        player.Click("Go down");
        player.WaitForScene(SceneNames.Gameplay);
        Assert.Equal(("2", "cave"), (player.Host.CurrentLevelConfig!.levelId, player.Host.CurrentLevelConfig.fieldLayoutId));
    }

    [Fact]
    public void A_stage_past_the_last_one_keeps_its_number_when_it_is_taken_up_again()
    {
        (string Name, string Text)[] files;
        // The first game is disposed at the end of this block. The files are kept as text outside
        // it, so that the second can start from them.
        using (var player = Player.AtLevel(100))
        {
            player.WaitForScene(SceneNames.Menu);
            // With 22 passed, the next stage is number 23. The same number has to stand in the
            // question after the restart and in the progress after the win.
            Progress(player).SetRedMaxPassedLevelIndex(22);
            GoDown(player);
            // Going to the background is the moment at which the run is saved here, so the files
            // must be read after it.
            player.Game.Background(true);
            files = [Read("save.json"), Read(RunProgressSaveService.FileName)];
        }

        using var later = new Player(files);
        later.WaitForScene(SceneNames.Menu);
        later.Game.SavePng("dungeon-resume.png");
        Assert.Contains("stage 23", later.Game.Text("MessageText"));
        later.Click("Continue");
        later.WaitForScene(SceneNames.Gameplay);
        later.Pack();
        later.Battle.DebugForceWin();
        later.Game.Step(120);
        Assert.Equal(23, Progress(later).RedMaxPassedLevelIndex);

        static DungeonProgressStateData Progress(Player player) => player.Game.Resolve<PlayerMetaSaveData>().DungeonProgress;

        static (string, string) Read(string name) => (name, File.ReadAllText(Path.Combine(FileStore.DataFolder, name)));
    }

    /// <summary>
    /// The first column is the unfinished run, the second the keys in hand, and the last the answer
    /// to the question, with null for dismissing it. Keys may be touched when the player gives up
    /// the old run, and not before.
    /// </summary>
    [Theory]
    [InlineData("main", 2, null)]
    [InlineData("main", 0, null)]
    [InlineData("main", 2, "Continue")]
    [InlineData("main", 2, "Give up")]
    [InlineData("main", 0, "Give up")]
    [InlineData("sewage", 0, "Continue")]
    public void Another_run_is_asked_about_before_a_key_or_an_ad_is_spent(string other, int keys, string? answer)
    {
        using var player = ComeBackToUnfinished(other, keys);
        var game = player.Game;
        // Kept to prove that dismissing the question leaves the saved run exactly as it was.
        var checkpoint = FileStore.ReadText(RunProgressSaveService.FileName);
        GoToDoor(player);
        player.Click("Go down");
        game.Step(60);
        game.SavePng("dungeon-over-run.png");
        // Going down has been asked for, but until the player answers, no key is gone and no ad
        // has been shown.
        Assert.Equal((keys, 0), (Keys(player), game.Publisher.Shown.Count));

        if (answer is null)
        {
            game.Key(Key.Escape);
            game.Step(60);
            Assert.NotNull(game.Find<PreDungeonView>());
            Assert.Equal((keys, checkpoint), (Keys(player), FileStore.ReadText(RunProgressSaveService.FileName)));
            return;
        }

        player.Click(answer);
        game.Step(30);
        // Called whatever the answer was, so the helper also has to cope with rows in which no ad
        // comes up.
        player.WatchAd();
        player.WaitForScene(SceneNames.Gameplay);
        // A run without an active dungeon launch is the main one.
        var entered = game.Resolve<DungeonRunSessionService>().TryGetActiveLaunch(out var launch) ? launch.ActivityId : "main";
        // Continue leads back to the old run with the keys untouched. Give up leads into "hell": 2
        // keys become 1, while 0 stay 0 because an ad pays instead.
        Assert.Equal(answer == "Continue" ? (other, keys) : ("hell", Math.Max(0, keys - 1)), (entered, Keys(player)));
    }

    /// <summary>
    /// Zero and one key must behave alike, since the stage was already entered and is merely taken
    /// up again.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void An_unfinished_stage_shows_no_price_and_asks_for_none(int keys)
    {
        using var player = ComeBackToUnfinished("hell", keys);
        GoToDoor(player);
        player.Game.SavePng("dungeon-resumed.png");
        // The label of the price still exists in the window, so the check is that it is hidden,
        // not that it is missing.
        Assert.False(player.Game.Find<RewardSlot>("TryNextCurrencyButton")!.CountText.Object.ActiveInHierarchy);
        player.Click("Go down");
        player.WaitForScene(SceneNames.Gameplay);
        Assert.Equal((keys, 0), (Keys(player), player.Game.Publisher.Shown.Count));
    }

    private static int Keys(Player player) => player.Game.Resolve<PlayerMetaSaveData>().Wallet.GetCurrency("dungeon_red");

    /// <summary>A player who quit during a run and has now dismissed the question about it.</summary>
    private static Player ComeBackToUnfinished(string run, int keys)
    {
        (string Name, string Text)[] files;
        using (var player = Player.AtLevel(30))
        {
            player.WaitForScene(SceneNames.Menu);
            // A dungeon launch is queued before the battle starts, so that the battle is the
            // dungeon's. Without it, the main run begins.
            if (run != "main") player.Game.Resolve<DungeonRunSessionService>().QueueLaunch(run, 0);
            player.EnterBattle();
            // Set after entering, so that the price of the way in can't change the number, and
            // before the save, so that the next game loads it.
            player.Game.Resolve<PlayerMetaSaveData>().Wallet.SetCurrency("dungeon_red", keys);
            player.Game.Background(true);
            files = [.. ((string[])["save.json", RunProgressSaveService.FileName]).Select(name => (name, FileStore.ReadText(name)))];
        }

        var later = new Player(files);
        later.WaitForScene(SceneNames.Menu);
        // Escape dismisses the question about the run that comes up in the menu. The run itself
        // stays saved. The caller has to dispose the returned player.
        later.Game.Key(Key.Escape);
        later.Game.Step(60);
        return later;
    }

    /// <summary>
    /// Needs the menu scene. It clears offers that could cover the buttons, opens the activities,
    /// and stops at the door of the Boiler Room without paying. The 60 steps give each window time
    /// to open before the next click.
    /// </summary>
    private static void GoToDoor(Player player)
    {
        player.RefuseOffers();
        player.Click(player.Game.Find<DungeonButtonUi>()!.Button.Transform);
        player.Game.Step(60);
        player.Click("Boiler Room");
        player.Game.Step(60);
    }

    private static void GoDown(Player player)
    {
        GoToDoor(player);
        player.Click("Go down");
        player.WaitForScene(SceneNames.Gameplay);
        // The main run uses the same scene, so reaching it is not proof enough. An active launch
        // shows that the battle belongs to a dungeon.
        Assert.True(player.Game.Resolve<DungeonRunSessionService>().HasActiveLaunch);
    }
}
