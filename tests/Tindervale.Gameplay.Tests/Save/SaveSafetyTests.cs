/*
 * Checks that progress survives interrupted writes, damaged files and extreme values. CountStops
 * repeats an action with a file system that fails one operation later in each round, then starts
 * again from what is left on disk. The remaining tests write a bad or unusual save.json by hand,
 * start a game and look at its state, at the files ending in ".kept" and at the log. Starting a
 * game writes the save as well, so the number of starts before a damage decides what the backup
 * holds.
 */
using System.Text;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Save;
using Xunit;

namespace Tindervale.Gameplay.Tests.Save;

public sealed class SaveSafetyTests : IDisposable
{
    /// <summary>
    /// Its amount of 99 differs from the 2 saved before the import, so the result shows which of
    /// the two saves was loaded.
    /// </summary>
    private const string OtherSave = """{"Player":{"Currency":{"Entries":[{"Id":"soft","Value":99}]}},"Progress":{},"Settings":{}}""";

    private readonly SaveFolder _folder = new();
    private readonly LogRecorder _log = new();

    public void Dispose()
    {
        _log.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void A_save_stopped_anywhere_leaves_the_last_state_or_the_one_before()
    {
        var stops = CountStops(() =>
        {
            GameStart.Loaded().Save(1);
            // Each write turns the previous save into the backup, so there are two usable states
            // before the third save begins.
            GameStart.Loaded().Save(2);
        }, () => GameStart.Loaded().Save(3), () => Assert.InRange(GameStart.Loaded().Soft, 2, 3));

        // Two writes, the one at the start and the save, each of which is several steps.
        Assert.InRange(stops, 8, 20);
    }

    [Fact]
    public void A_start_from_the_backup_stopped_anywhere_keeps_the_state()
    {
        CountStops(() =>
        {
            GameStart.Loaded().Save(2);
            // This start writes once more, which puts the amount 2 into the backup too. Without it
            // the backup would still hold the 0 of the first start.
            GameStart.Loaded();
            FileStore.WriteText("save.json", "{ damaged");
        }, () => GameStart.Loaded(), () => Assert.Equal(2, GameStart.Loaded().Soft));
    }

    [Fact]
    public void An_import_stopped_anywhere_leaves_the_old_save_or_the_imported_one()
    {
        // Both results are valid after a stop, the old 2 or the imported 99; a new player with 0
        // would mean that the save was lost.
        CountStops(
            () =>
            {
                GameStart.Loaded().Save(2);
                FileStore.WriteText("save.json.import", OtherSave);
            },
            () => new GameStart().Saves.ImportExternalSaveAsync(FileStore.PathOf("save.json.import")),
            () => Assert.Contains(GameStart.Loaded().Soft, new[] { 2, 99 }));
    }

    [Fact]
    public void A_single_record_stopped_anywhere_is_the_old_one_or_the_new()
    {
        var storage = new LocalJsonSaveStorage();
        var stops = CountStops(
            () => storage.TrySave("record.json", new Record { wave = 1 }, out _),
            () => storage.TrySave("record.json", new Record { wave = 2 }, out _),
            () =>
            {
                Assert.True(storage.TryLoad<Record>("record.json", out var record, out var error), error);
                Assert.InRange(record.wave, 1, 2);
            });

        // The lower bound proves that the action really was interrupted at several points, and the
        // upper one notices when a write takes more steps.
        Assert.InRange(stops, 2, 6);
    }

    /// <summary>
    /// Valid JSON is not enough: an empty object, root names in the wrong case, and a write count
    /// that is null or too large for its type also make the save unusable.
    /// </summary>
    [Theory]
    [InlineData("[]")]
    [InlineData("{}")]
    [InlineData("null")]
    [InlineData("{\"Player\":{\"Currency\":{\"Entries\":[{\"Id\":\"soft\",\"Val")]
    [InlineData("{\"player\":{},\"progress\":{},\"settings\":{}}")]
    [InlineData("{\"Player\":[1,2,3]}")]
    [InlineData("{\"Player\":{},\"WriteCount\":null}")]
    [InlineData("{\"Player\":{},\"WriteCount\":99999999999999999999999999}")]
    [InlineData("{\"Player\":{\"Currency\":{\"Entries\":[{\"Id\":\"soft\",\"Value\":{}}]}}}")]
    [InlineData("PK\u0003\u0004 not a text at all \u0000\u0001")]
    public void A_save_that_cannot_be_used_is_kept_and_the_backup_counts(string text)
    {
        GameStart.Loaded().Save(7);
        // The second start writes the amount 7 again, so the backup holds it when save.json is
        // overwritten below.
        GameStart.Loaded();
        FileStore.WriteText("save.json", text);

        var game = GameStart.Loaded();

        Assert.Equal(7, game.Soft);
        Assert.True(game.Saves.IsInitialized);
        // Two more saves replace both save.json and its backup, so the damaged text can be found
        // afterwards only if it was set aside.
        game.Save(8);
        game.Save(9);
        Assert.Equal(text, FileStore.ReadText(Assert.Single(_folder.FileNames, name => name.EndsWith(".kept", StringComparison.Ordinal))));
        Assert.Contains(_log.Texts, entry => entry.StartsWith("save.json could not be loaded.", StringComparison.Ordinal));
    }

    [Fact]
    public void Nesting_without_end_and_fifty_megabytes_stop_nobody()
    {
        // The first text opens 200,000 objects and closes none, the second has a single string of
        // 50 million characters. Neither counts as a save, so both are set aside and the game
        // starts with 0.
        FileStore.WriteText("save.json", "{\"Player\":" + string.Concat(Enumerable.Repeat("{\"a\":", 200_000)));
        FileStore.WriteText("save.json.bak", "{\"Player\":{\"a\":\"" + new string('x', 50_000_000) + "\"}}");

        var game = GameStart.Loaded();

        Assert.True(game.Saves.IsInitialized);
        Assert.Equal(0, game.Soft);
        Assert.Equal(2, _folder.FileNames.Count(name => name.EndsWith(".kept", StringComparison.Ordinal)));
    }

    [Fact]
    public void Absurd_numbers_are_cut_to_what_the_game_can_bear()
    {
        const long Most = long.MaxValue;
        var entries = string.Join(',', Enumerable.Range(0, 50_000).Select(i => $"{{\"WeaponId\":\"{i}\",\"Hidden\":true}}"));
        // With two dollar signs the doubled braces insert values and single ones are plain JSON.
        // Schema version 5 makes the old MenuOfferAutoShows list count, where a ShowCount turns
        // into that many records.
        FileStore.WriteText("save.json", $$"""
            {
              "SchemaVersion": 5, "WriteCount": {{int.MaxValue}}, "Player": { "Inventory": { "Weapons": [null, { "WeaponId": null, "Xp": -5 }] } },
              "Progress": {
                "CurrentLevelIndex": {{int.MaxValue}}, "AdaptiveDifficultyHpMultiplier": 1e39, "RedDungeonAdaptiveDifficultyHpMultiplier": "NaN",
                "RateUsNextPromptUtcTicks": {{Most}}, "HiddenWeaponMarkers": [{{entries}}],
                "MenuOfferAutoShows": [{ "OfferId": "a", "ShowDateKey": "2024-03-01", "ShowCount": {{int.MaxValue}} }],
                "AutoGrind": { "LastClaimLocalTicks": {{Most}} }, "Offers": { "LastAutoPopupUtcTicks": {{Most}} }
              },
              "Settings": { "DateTimeOffsetTicks": {{long.MinValue}}, "SelectedBattleTimeScale": -1e30 }
            }
            """);

        var game = GameStart.Loaded();

        // The index must stay below int.MaxValue, or adding 1 for the next level would overflow to
        // a negative number.
        Assert.True(game.Project.CurrentLevelIndex + 1 > 0);
        // 1e39 is beyond the range of a float and "NaN" is no usable factor, so both fall back to
        // the neutral 1.
        Assert.Equal(1f, game.Project.AdaptiveDifficultyHpMultiplier);
        Assert.Equal(1f, game.Player.DungeonProgress.RedAdaptiveDifficultyHpMultiplier);
        Assert.Equal(0f, game.Project.SelectedBattleTimeScale);
        Assert.Equal(0, game.Project.DateTimeOffsetTicks);
        // Unbounded, the count would ask for over two billion records.
        Assert.InRange(game.Project.Offers.Shown.Count, 1, 1000);
        // Ticks above the DateTime range would throw on conversion, so they are cut to its
        // maximum.
        Assert.Equal(DateTime.MaxValue.Ticks, game.Project.AutoGrind.LastClaimLocalTicks);
    }

    [Fact]
    public void A_newer_save_is_loaded_and_kept_with_what_this_version_does_not_know()
    {
        var text = """{"SchemaVersion":12,"Player":{"Pets":["cat"]},"Progress":{"CurrentLevelIndex":4}}""";
        FileStore.WriteText("save.json", text);

        // This start rewrites save.json without the unknown "Pets", which is why the text is set
        // aside first.
        Assert.Equal(4, GameStart.Loaded().Project.CurrentLevelIndex);

        var kept = Assert.Single(_folder.FileNames, name => name.EndsWith(".kept", StringComparison.Ordinal));
        Assert.Equal(text, FileStore.ReadText(kept));
        // By now save.json has been rewritten, so another start must not set aside a second copy.
        GameStart.Loaded();
        Assert.Single(_folder.FileNames, name => name.EndsWith(".kept", StringComparison.Ordinal));
    }

    [Fact]
    public void A_blank_save_counts_as_missing()
    {
        FileStore.WriteText("save.json", " \r\n ");

        GameStart.Loaded();

        Assert.DoesNotContain(_log.Entries, entry => entry.Level > LogLevel.Info);
    }

    /// <summary>Runs an action again and again, stopped after none, one, two ... file operations, until it comes to its end.</summary>
    private static int CountStops(Action prepare, Action act, Action verify)
    {
        // The first round that runs to its end has exactly as many allowed operations as the
        // action needs, so its number is returned.
        for (var stops = 0; ; stops++)
        {
            using var folder = new SaveFolder();
            // Runs on the real disk, in a new folder for each round, so a stop can hit the tested
            // action alone.
            prepare();
            var files = new StoppingFileSystem(stops);
            FileStore.Files = files;
            act();
            // The check starts a game that writes too, and the failing file system would disturb
            // it.
            FileStore.Files = new DiskFileSystem();
            verify();
            if (!files.HasStopped) return stops;
        }
    }

    private sealed class Record
    {
        public int wave;
        public string note = new StringBuilder().Append('x', 1000).ToString();
    }
}
