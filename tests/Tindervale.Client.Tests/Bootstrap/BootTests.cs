/*
 * Starts the whole game without a display, from a save written as JSON or from none, and checks
 * what the player finds once the boot scene is over. Each test builds its own host, runs it until
 * a scene is reached, and only then reads services and save data, because booting takes several
 * frames.
 */
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Activities;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Bootstrap;

public sealed class BootTests
{
    /// <summary>
    /// Steps 10 and 11 are the two sides of the border; 0 and 12 stand for what lies beyond them.
    /// </summary>
    [Theory]
    [InlineData(0, SceneNames.Gameplay)]
    [InlineData(10, SceneNames.Gameplay)]
    [InlineData(11, SceneNames.Menu)] // The save itself moves an interrupted lesson on.
    [InlineData(12, SceneNames.Menu)]
    public void The_first_battles_come_before_the_menu(int tutorialStep, string firstScene)
    {
        using var game = new HeadlessHost(new TindervaleGame(), ("save.json", $$"""{ "Progress": { "TutorialStep": {{tutorialStep}} } }"""));
        // Waits only until the boot scene is left, not for the expected scene, so a wrong scene on
        // the way there fails the test.
        game.RunUntil(static () => Scenes.Active != Scenes.Boot, 2);
        Assert.Equal(firstScene, Scenes.Active.Name);
        Assert.Single(game.Tracked, static e => e.Name == "application_loaded");
    }

    [Fact]
    public void Energy_and_keys_come_also_when_the_first_save_cannot_be_written()
    {
        // The disk is full before the host exists, so that the very first write is refused.
        using var disk = new WatchedDisk { IsFull = true };
        using var game = new HeadlessHost(
            new TindervaleGame(), ("save.json", """{ "Progress": { "CurrentLevelIndex": 20, "TutorialStep": 13 } }"""));
        // Both messages are announced before the run that brings them about.
        game.Expect(WatchedDisk.Refusal);
        game.Expect("Save write failed");
        game.RunUntil(static () => Scenes.Active.Name == SceneNames.Menu, 2);
        var wallet = game.Resolve<PlayerMetaSaveData>().Wallet;
        Assert.Equal((25, 2), (wallet.GetCurrency("energy"), wallet.GetCurrency("dungeon_red")));
        game.Step(10);
        Assert.True(game.Find<DungeonKeyMarkerToggle>()!.targetObject.ActiveSelf);
        Assert.Contains(game.Resolve<MenuShell>().footerController!.tabs, static tab => tab.InactiveMarkerVisible);

        // With room again, going to the background writes a save. The newest one must hold the
        // keys, so what was granted during the refused write is not lost.
        disk.IsFull = false;
        game.Background(true);
        Assert.Contains("dungeon_red", disk.Saves[^1]);
    }

    /// <summary>The pass was a fifth as long once, and cards asked for other things.</summary>
    [Fact]
    public void A_save_from_before_prices_rose_loses_nothing()
    {
        // Marks levels 1 to 15 of track 0 as claimed, separated by commas to fit into the JSON
        // array below.
        var claimed = string.Join(',', Enumerable.Range(1, 15).Select(static level => $$"""{ "Level": {{level}}, "Track": 0 }"""));
        using var game = new HeadlessHost(new TindervaleGame(), ("save.json", $$"""
            {
              "Player": { "Inventory": { "Weapons": [
                { "WeaponId": "TheBoy", "Unlocked": true, "Level": 5, "Xp": 61, "TotalXp": 211 },
                { "WeaponId": "Iceman", "Unlocked": true, "Level": 14, "Xp": 3, "TotalXp": 1053 } ] } },
              "Progress": {
                "CurrentLevelIndex": 11, "TutorialStep": 13, "Talents": { "PurchasedNodeIds": [ "primary_1_0", "secondary_1_0" ] },
                "BattlePass": { "TotalXp": 1890, "ClaimedRewards": [ {{claimed}} ] } }
            }
            """));
        game.RunUntil(static () => Scenes.Active.Name == SceneNames.Menu, 2);
        var pass = game.Resolve<BattlePassService>();
        // The stored experience must still give level 15. With a higher level there would be
        // something left to claim; with a lower one the player would have lost progress.
        Assert.Equal((15, false), (pass.Progress.Level, pass.HasClaimableRewards()));
        var player = game.Resolve<PlayerMetaSaveData>();
        (string WeaponId, int Level, int Xp)[] cards = [("TheBoy", 5, 61), ("Iceman", 14, 3)];
        // Level and kills must come through unchanged: 61 kills at level 5 may neither be reset
        // nor turned into levels.
        Assert.Equal(cards, cards.Select(card => player.Collections.GetWeaponState(card.WeaponId)!).Select(card => (card.WeaponId, card.Level, card.Xp)));
        Assert.Equal(["primary_1_0", "secondary_1_0"], player.Talents.PurchasedNodeIds);
    }

    [Fact]
    public void Nothing_begins_before_the_clock_can_be_trusted()
    {
        using var game = new HeadlessHost(new TindervaleGame());
        // Switched off before the first step, so the boot meets the wrong setting from the start.
        game.AutomaticTime.IsOn = false;
        game.Step(30);
        Assert.Equal((Scenes.Boot, true), (Scenes.Active, game.AutomaticTime.Dialog is not null));
        // Switching the setting on is enough: the test never touches the dialog, and the boot goes
        // on to the first battle of a new player.
        game.AutomaticTime.IsOn = true;
        game.RunUntil(static () => Scenes.Active.Name == SceneNames.Gameplay, 2);
    }
}
