/*
 * Checks the save service over the life of a game: loading, counted writes, failures, import,
 * disposal and wiping. The tests start games through GameStart.Loaded and compare their state with
 * the files on disk, where Written reads save.json directly. A start itself writes the save, so
 * the expected counts include one write for each start. For failures the tests put a
 * StoppingFileSystem into FileStore and later bring the disk back, to see that the same game can
 * still save.
 */
using Newtonsoft.Json.Linq;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Save;

public sealed class SaveServiceTests : IDisposable
{
    private readonly SaveFolder _folder = new();
    private readonly LogRecorder _log = new();

    public void Dispose()
    {
        _log.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public async Task A_first_start_writes_the_save_and_every_write_is_counted()
    {
        var game = GameStart.Loaded();
        Assert.Equal(1, Written("WriteCount"));
        Assert.Equal(AppLaunchInstallKind.CleanInstall, game.UserMeta.Data.LastLaunchInstallKind);
        // There is no backup yet, since the first write had no earlier save to move aside.
        Assert.Equal(["save.json"], _folder.FileNames);

        // Initializing a second time must not write: the count of 2 below comes from the save
        // alone.
        await game.Saves.InitializeAsync(TestContext.Current.CancellationToken);
        game.Save(5);

        Assert.Equal(2, Written("WriteCount"));
        Assert.Equal(["save.json", "save.json.bak"], _folder.FileNames);
        Assert.True(game.Player.Collections.IsWeaponUnlocked("TheBoy"));

        game = GameStart.Loaded();
        // The third write is the one of this start, which also records the second session.
        Assert.Equal(3, Written("WriteCount"));
        Assert.Equal((5, 2, AppLaunchInstallKind.SameVersion), (game.Soft, game.UserMeta.Data.sessionNumber, game.UserMeta.Data.LastLaunchInstallKind));
    }

    [Fact]
    public void A_save_asked_for_before_the_load_loads_first()
    {
        GameStart.Loaded().Save(5);

        var game = new GameStart();
        // The count of 4 below is two writes from the first game, one from the load that this
        // request sets off, and the requested save. Without that load the new game would overwrite
        // the 5 with its empty state.
        game.Saves.RequestForceSave();

        Assert.Equal(5, game.Soft);
        Assert.Equal(4, Written("WriteCount"));
    }

    [Fact]
    public void When_the_first_write_fails_the_game_goes_on_and_the_next_save_keeps_what_was_won_since()
    {
        GameStart.Loaded().Save(5);
        Preferences.SetInt("Gameplay.RateUs.Completed", 1);
        Preferences.Save();
        // No write succeeds from here on, yet the 5 is still loaded, so the game is playable
        // although it is not initialized.
        FileStore.Files = new StoppingFileSystem(0);
        var game = GameStart.Loaded();

        Assert.False(game.Saves.IsInitialized);
        Assert.Equal(5, game.Soft);
        game.Save(50);
        Assert.Contains(_log.Entries, entry => entry.Text.Contains("Save write failed during InitializeAsync.", StringComparison.Ordinal));

        FileStore.Files = new DiskFileSystem();
        // The old preference may go only after a save that contains its value has been written, or
        // a crash in between would lose it.
        Assert.True(Preferences.HasKey("Gameplay.RateUs.Completed"));
        // Finishes the failed start with the state in memory. Loading again at this point would
        // bring back the 5 and discard what was won since.
        game.Save(60);

        Assert.True(game.Saves.IsInitialized);
        Assert.False(Preferences.HasKey("Gameplay.RateUs.Completed"));
        Assert.True(GameStart.Loaded() is { Soft: 60, Project.RateUsCompleted: true });
    }

    [Fact]
    public async Task A_failed_save_reaches_who_waits_for_it_and_else_the_log()
    {
        var game = GameStart.Loaded();
        FileStore.Files = new StoppingFileSystem(0);

        // A caller who awaits gets the exception. RequestForceSave gives its caller nothing to
        // wait for, so the same error must turn up in the log.
        var error = await Assert.ThrowsAsync<InvalidOperationException>(() => game.Saves.ForceSaveAsync(TestContext.Current.CancellationToken));
        Assert.Equal("Save write failed during ForceSaveAsync.", error.Message);
        // Cleared so that the next check cannot be met by an earlier entry.
        _log.Entries.Clear();
        game.Saves.RequestForceSave();
        Assert.Contains(_log.Entries, entry => entry.Exception?.Message == error.Message);

        FileStore.Files = new DiskFileSystem();
        game.Save(8);
        Assert.Equal(8, GameStart.Loaded().Soft);
    }

    [Fact]
    public async Task An_import_replaces_the_save_and_ends_saving()
    {
        var cancellation = TestContext.Current.CancellationToken;
        var game = GameStart.Loaded();
        game.Save(5);
        var path = FileStore.PathOf("save.json.import");
        FileStore.WriteText(path, "{}");
        // A file without usable save data and a missing one are both refused with false, and the
        // game goes on saving, as the 6 shows.
        Assert.False(await game.Saves.ImportExternalSaveAsync(path, cancellation));
        Assert.False(await game.Saves.ImportExternalSaveAsync(path + "-missing", cancellation));
        game.Save(6);

        FileStore.WriteText(path, """{"SchemaVersion":9,"WriteCount":3,"Progress":{"TutorialStep":9}}""");
        Assert.True(await game.Saves.ImportExternalSaveAsync(path, cancellation));
        // The running game still holds the old state, so after the import neither kind of save may
        // write. The count therefore stays at the imported 3, and the backup keeps the replaced
        // save with the 6.
        game.Save(7);
        await game.Saves.ForceSaveAsync(cancellation);

        Assert.Equal(3, Written("WriteCount"));
        Assert.Contains("\"Value\": 6", FileStore.ReadText("save.json.bak"), StringComparison.Ordinal);
        Assert.False(FileStore.Exists(path));
        // The imported text has the numbering of version 9, where step 9 corresponds to today's
        // 12.
        Assert.Equal(GameplayTutorialStepType.LocationDependenceDescription, GameStart.Loaded().Project.TutorialStep);
    }

    [Fact]
    public void Nothing_is_written_once_the_service_is_disposed()
    {
        var game = GameStart.Loaded();
        game.Saves.Dispose();
        // Disposing twice is allowed, and a later save is ignored without an exception.
        game.Saves.Dispose();
        game.Save(5);

        Assert.Equal(1, Written("WriteCount"));
    }

    [Fact]
    public void The_first_scene_is_chosen_by_save_backup_or_old_preferences()
    {
        var reader = new SavePreviewReader();
        Assert.Equal(GameplayTutorialStepType.Default, reader.LoadTutorialStepOrDefault());

        // With no save and no backup the old preferences decide, and step 6 at level 3 is
        // translated from the old numbering.
        Preferences.SetInt("Gameplay.Tutorial", 6);
        Preferences.SetInt("Gameplay.CurrentLevelIndex", 3);
        Assert.Equal(GameplayTutorialStepType.LocationDependenceDescription, reader.LoadTutorialStepOrDefault());

        // A readable backup ranks above the preferences, which are still set, when save.json is
        // damaged.
        FileStore.WriteText("save.json.bak", """{"Progress":{"TutorialStep":4}}""");
        FileStore.WriteText("save.json", "{ damaged");
        Assert.Equal(GameplayTutorialStepType.Reroll, reader.LoadTutorialStepOrDefault());

        // A readable save.json comes first, and its step is migrated too: 10 in version 10 is 12
        // now.
        FileStore.WriteText("save.json", """{"SchemaVersion":10,"Progress":{"TutorialStep":10}}""");
        Assert.Equal(GameplayTutorialStepType.LocationDependenceDescription, reader.LoadTutorialStepOrDefault());
    }

    [Fact]
    public void A_wipe_counts_the_files_it_deletes()
    {
        Assert.Equal(0, ProjectSaveFilesUtility.DeleteAll());
        foreach (var name in new[] { "save.json", "save.json.tmp", "save.json.bak", "run-progress-save.json" }) FileStore.WriteText(name, "{}");
        Preferences.SetInt("a", 1);

        // The first label covers save.json with its temporary and backup files; the second adds
        // the run progress, hence 3 and 4.
        Assert.Equal("Save files: 3/3 in " + FileStore.DataFolder, SaveFilesUtility.BuildDebugLabel());
        Assert.Equal("Project save files: 4/4 in " + FileStore.DataFolder, ProjectSaveFilesUtility.BuildDebugLabel());
        Assert.Equal(4, SaveResetUtility.ClearAllSaves());
        Assert.False(Preferences.HasKey("a"));
        // Preferences are emptied rather than deleted, so their file remains and is not part of
        // the count of 4.
        Assert.Equal(["preferences.json"], _folder.FileNames);
    }

    [Fact]
    public void A_single_record_tells_a_missing_file_from_a_bad_one()
    {
        var storage = new LocalJsonSaveStorage();
        Assert.False(storage.TryLoad<UserMetaData>("a.json", out _, out var error));
        // A null error with a false result means that there is no file; a damaged one gives false
        // with a message.
        Assert.Null(error);
        FileStore.WriteText("a.json", "{ damaged");
        Assert.False(storage.TryLoad<UserMetaData>("a.json", out _, out error));
        Assert.NotNull(error);
        Assert.False(storage.TrySave<UserMetaData>("a.json", null, out error));
        Assert.Equal("Save data is null.", error);
        Assert.True(storage.TryDelete("a.json", out _));
        // Deleting a file that is already gone counts as success.
        Assert.True(storage.TryDelete("a.json", out _));
        // The storage reports problems through the error value and leaves it to the caller to log
        // them.
        Assert.DoesNotContain(_log.Entries, entry => entry.Level > LogLevel.Info);
    }

    /// <summary>
    /// Reads the file itself, because starting a game to look at the count would raise it. It
    /// throws when the file or the key is missing.
    /// </summary>
    private static int Written(string key) => (int)JObject.Parse(FileStore.ReadText("save.json"))[key]!;
}
