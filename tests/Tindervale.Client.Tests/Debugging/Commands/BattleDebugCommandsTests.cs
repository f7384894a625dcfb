/*
 * Drives the battle debug commands against a complete game, from the menu, in a running battle and
 * during a dungeon run. The Player helper owns the game and brings it to the state that a test
 * needs. Commands act on whatever run is current, so the order matters: a test enters the battle
 * first, and weapons must be placed before it starts. Results are read from the saved state, the
 * backpack, the log and the labels of the commands.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Debugging.Commands;
using Tindervale.Client.Debugging.Tabs;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Debugging.Commands;

public sealed class BattleDebugCommandsTests : IDisposable
{
    /// <summary>
    /// The helper counts levels from one and the save from zero, so level 5 is stored as index 4.
    /// </summary>
    private readonly Player _player = Player.AtLevel(5);

    private BattleDebugCommands Commands => _player.Game.Resolve<BattleDebugCommands>();

    private ProjectSaveState Saved => _player.Game.Resolve<ProjectSaveState>();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Without_a_run_the_saved_level_moves_and_the_rest_says_why_not()
    {
        _player.WaitForScene(SceneNames.Menu);
        Commands.NextLevel();
        Assert.Equal(5, Saved.CurrentLevelIndex);
        // Index 119 is the last level, where the command must stop instead of counting on.
        Saved.CurrentLevelIndex = 119;
        Commands.NextLevel();
        Assert.Equal(119, Saved.CurrentLevelIndex);
        // The message is announced before the command that logs it.
        _player.Game.Expect("could not resolve current BattleController for ForceWin.");
        Commands.ForceWin();
        Assert.False(_player.Game.Resolve<BattleDamageTraceRecorder>().IsRecording);
    }

    /// <summary>
    /// The dungeon's level would become the player's place in the main game, and a level of the main game would be won as the
    /// dungeon's.
    /// </summary>
    [Fact]
    public void A_dungeon_run_is_exchanged_for_no_other()
    {
        _player.EnterBattle();
        var dungeons = _player.Game.Resolve<DungeonRunSessionService>();
        dungeons.QueueLaunch("hell", 11);
        // Only the launch is made active, and the battle already entered stays as it is. It can
        // therefore be compared by reference after the commands.
        dungeons.TryActivatePendingLaunch(out _);
        var run = _player.Battle;
        Action[] otherRuns =
        [
            Commands.NextLevel, Commands.ClearLevelProgress, Commands.ForceLoadRunProgressCheckpoint, Commands.SelectNextThemeOverride,
            Commands.SelectPreviousThemeOverride, () => Commands.SetUseThemeOverride(true), Commands.ClearThemeOverride,
        ];
        // Each of these would replace the run or move the saved level, so both are checked once
        // all have been called.
        foreach (var command in otherRuns) command();
        Assert.Equal(4, Saved.CurrentLevelIndex);
        Assert.Same(run, _player.Battle);

        // In a dungeon the step goes to the dungeon's own multiplier, 1.05, while the saved one of
        // the main game stays at 1.
        Commands.IncreaseAdaptiveDifficulty();
        Assert.Equal("Dungeon Hell: HP x1.05, wins 0, losses 0", Commands.GetAdaptiveDifficultyDebugLabel());
        Assert.Equal(1f, Saved.AdaptiveDifficultyHpMultiplier);
        dungeons.ClearActiveLaunch();
    }

    [Fact]
    public void Weapons_come_into_the_middle_and_only_before_the_battle()
    {
        _player.EnterBattle();
        // An empty, fully unlocked backpack makes the place of the weapon predictable and leaves
        // it as the only placement.
        BattleDebugCommands.ClearBackpack(_player.Backpack);
        BattleDebugCommands.UnlockAllBlockedCells(_player.Backpack);
        Commands.SetWeaponSpawnTier(3);
        Assert.True(Commands.TrySpawnWeapon("Marine"));
        var placed = Assert.Single(_player.Backpack.Placements);
        Assert.Equal((new GridCoord(2, 1), 3), (placed.origin, placed.item!.tier));

        // The custom wave and the spawn position are set before the battle starts.
        var settings = _player.Game.Resolve<BattleDebugSettings>();
        (settings.CustomWaveEnabled, settings.DebugSpawnPosition) = (true, 0.5f);
        _player.Host.StartBattle();
        // Recording starts before the enemy appears, so that the first hits on it are caught.
        Commands.StartDamageTrace();
        Commands.SpawnDebugMob();
        // Waits until the label no longer reports zero events, so that the saved file has damage
        // to show.
        _player.Game.RunUntil(() => !Commands.GetDamageTraceStatusLabel().Contains("events=0"), 20);
        Commands.SaveDamageTraceToFile();
        var path = _player.Game.Resolve<BattleDamageTraceRecorder>().LastSavedFilePath!;
        Assert.StartsWith("manual_", Path.GetFileName(path));
        Assert.Contains("source=Marine-T3(", FileStore.ReadText(path));

        // The battle has begun by now, so the request is refused with a logged reason and the
        // result false.
        _player.Game.Expect("because current state is Battle, expected Prep.");
        Assert.False(Commands.TrySpawnWeapon("TheBoy"));
    }

    [Fact]
    public void The_theme_goes_round_and_back_to_that_of_the_level()
    {
        _player.EnterBattle();
        var theme = Commands.GetCurrentThemeLabel();
        // The step back starts from the level's own theme and must still reach a different one,
        // which then counts as an override until it is cleared.
        Commands.SelectPreviousThemeOverride();
        Assert.NotEqual(theme, Commands.GetCurrentThemeLabel());
        Assert.Equal("Debug Override", Commands.GetCurrentThemeSourceLabel());
        Commands.ClearThemeOverride();
        Assert.Equal((theme, "Level Data"), (Commands.GetCurrentThemeLabel(), Commands.GetCurrentThemeSourceLabel()));
    }

    /// <summary>
    /// Typing 1 stores the minimum 2 but leaves the 1 standing in the field. NaN never reaches the
    /// setter, where MathF.Max would pass it on, and an empty field shows the stored 5 again.
    /// </summary>
    [Theory]
    [InlineData("1", 2f, "1")]
    [InlineData("NaN", 5f, "NaN")]
    [InlineData("", 5f, "5")]
    public void A_number_field_shows_what_was_typed(string typed, float value, string shown)
    {
        var setting = 5f;
        var field = new DebugNumberField("History", () => setting, number => setting = MathF.Max(2f, number));
        field.Type(typed);
        Assert.Equal((value, shown), (setting, field.Text));
    }
}
