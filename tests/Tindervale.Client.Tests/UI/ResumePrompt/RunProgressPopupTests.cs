/*
 * Checks whether a saved run is offered for continuing and what the popup says about it. Each case
 * saves a run, lets the resolver build the popup's arguments and then looks at the save and at the
 * player's level. The resolver does more than read: it deletes a run that cannot go on and moves
 * the player to the level of one that can.
 */
using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Engine.Hosting;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.UI.ResumePrompt;

public sealed class RunProgressPopupTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly RunProgressSaveService _runs = new(new LocalJsonSaveStorage());
    private readonly ProjectSaveState _player = new() { CurrentLevelIndex = 5 };
    /// <summary>
    /// Ten equal levels of five rows but only three waves, since neighbouring rows with the same
    /// round and wave belong together: (1,1), (1,2) and (2,1).
    /// </summary>
    private readonly LevelDatabaseSO _levels = new()
    {
        levels =
        [
            .. Enumerable.Range(0, 10).Select(_ => new LevelConfigData
            {
                data = [Row(1, 1), Row(1, 1), Row(1, 2), Row(2, 1), Row(2, 1)],
            }),
        ],
    };

    public void Dispose() => _host.Dispose();

    /// <summary>The player is at level index 5.</summary>
    [Theory]
    [InlineData("main", 5, 0, 3, "6: 2/3", 5)]
    [InlineData("MAIN", 7, 9, 0, "9: 0/3", 7)]
    [InlineData("main", 4, 0, 3, null, 5)]
    [InlineData("main", 7, 0, 5, null, 5)]
    [InlineData("main", 7, 0, -1, null, 5)]
    [InlineData("hell", -3, 0, 0, "1: 10/10", 5)]
    [InlineData("hell", 2, 3, 0, "3: 10/10", 5)]
    public void A_run_is_offered_again_if_it_can_go_on(
        string source, int levelIndex, int shownLevel, int row, string? offered, int levelAfterwards)
    {
        // On the main source waves are counted from the rows: row 3 opens the third wave, giving
        // 2/3, and rows -1 and 5 lie outside 0 to 4. Level 4 is behind the player's 5 and is
        // dropped. The other source uses the saved counts, with 12 of 10 cut to 10/10. A shown
        // number of 0 is replaced by the index plus one, so -3 becomes level 1.
        _runs.TrySave(new RunProgressSaveData
        {
            levelSourceId = source, levelIndex = levelIndex, displayLevelNumber = shownLevel, waveRowIndex = row, completedWaves = 12, totalWaves = 10,
        });
        var isOffered = RunProgressPopupArgsResolver.TryBuild(_player, _levels, null, null, _runs, out var args);
        Assert.Equal(offered, args is null ? null : $"{args.LevelNumber}: {args.CompletedWaves}/{args.TotalWaves}");

        // What cannot go on is gone, and has not moved the player.
        Assert.Equal((isOffered, levelAfterwards), (_runs.HasSave, _player.CurrentLevelIndex));
    }

    [Fact]
    public void Texts_that_the_table_lacks_are_replaced()
    {
        var missing = new LocalizationTerm("MISSING", "Common");
        // A term without an entry gives a fixed English text, while the default term for the
        // continue button gives way to the usual key.
        var args = new RunProgressPopupArgs(7, 2, 10, missing, missing, missing, default, missing);
        Assert.Equal(("Continue level?", "Level 7 has unfinished progress.", "Waves completed: 2/10"), (args.Title, args.Message, args.Progress));
        Assert.Equal((LocalizationKeys.Common.CONTINUE, "Restart"), (args.ContinueButtonKey, args.RestartButton));
    }

    private static WaveRowConfigData Row(int round, int wave) => new() { roundId = round, waveId = wave };
}
