/*
 * Runs the whole game headless and puts its text save export and import through file dialogs whose
 * answers are queued beforehand. xUnit builds a new instance for each test case, so each starts
 * from the seeded files and a game that the constructor has stepped to the menu. Results are read
 * from the dialog requests, the log, the stored files and whether the device has quit.
 */
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Debugging;

public sealed class TextSaveTransferTests : IDisposable
{
    private const string RunFile = "run-progress-save.json";

    private readonly HeadlessHost _game = new(
        new TindervaleGame(),
        ("save.json", """{ "Progress": { "TutorialStep": 13, "CurrentLevelIndex": 5 } }"""),
        ("debug-menu-config.json", """{ "LoggingLevel": "All" }"""));

    public TextSaveTransferTests() => _game.RunUntil(static () => Scenes.Active.Name == SceneNames.Menu, 5);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_save_goes_out_under_the_name_of_the_moment()
    {
        _game.SetWallClock(new DateTime(2026, 3, 2, 9, 5, 7, DateTimeKind.Utc));
        _game.Dialogs.Answers.Enqueue(new FileAnswer(FileOutcome.Completed, "there/save.json"));
        _game.Resolve<TextSaveTransferService>().Export();
        _game.Step();
        Assert.Equal(["save Tindervale_save_20260302_090507.json"], _game.Dialogs.Requests);
        Assert.Equal("there/save.json", Preferences.GetString(TextSaveTransferService.ExportLastUriPrefsKey));
    }

    [Fact]
    public void A_cancelled_dialog_leaves_both_buttons_working()
    {
        var transfer = _game.Resolve<TextSaveTransferService>();
        // No answer is queued here, and the import then logs itself as cancelled. The count of 2
        // shows that the export could still open its dialog afterwards.
        transfer.Import();
        transfer.Export();
        Assert.Equal(2, _game.Dialogs.Requests.Count);
        Assert.Contains(_game.Log, static entry => entry.Text == "Text save import was cancelled.");
    }

    [Theory]
    [InlineData("no save at all")]
    [InlineData("{ \"Progress\": 7 }")]
    [InlineData("[]")]
    [InlineData("""{ "name": "another program's file" }""")]
    public void A_foreign_file_changes_nothing(string text)
    {
        _game.Expect("Json");
        _game.Expect("not a valid save");
        Import(text);
        Assert.False(_game.Device.HasQuit);
        Assert.DoesNotContain(TextSaveTransferService.ImportedSaveFileName, _game.Files);
        // Level 5 comes from the save seeded in the host, so finding it here proves that the old
        // progress was kept.
        Assert.Contains("\"CurrentLevelIndex\": 5", FileStore.ReadText("save.json"));
    }

    [Fact]
    public void An_imported_save_ends_the_game_and_the_interrupted_run_of_the_old_one()
    {
        // This interrupted run belongs to the old save and must not be resumed on top of the
        // imported one.
        FileStore.WriteText(RunFile, """{ "saveVersion": 3, "levelIndex": 5 }""");
        Import("""{ "SchemaVersion": 11, "Progress": { "TutorialStep": 13, "CurrentLevelIndex": 2 } }""");
        Assert.True(_game.Device.HasQuit);
        Assert.DoesNotContain(RunFile, _game.Files);

        // The old progress still lives in memory after the import. Even with level 9 set and a
        // save forced, the file must keep the imported level 2.
        _game.Resolve<ProjectSaveState>().CurrentLevelIndex = 9;
        _game.Resolve<SaveService>().RequestForceSave();
        Assert.Contains("\"CurrentLevelIndex\": 2", FileStore.ReadText("save.json"));
    }

    private void Import(string text)
    {
        // Text and answer must both be in place before Import asks for them.
        _game.Dialogs.PickedText = text;
        _game.Dialogs.Answers.Enqueue(new FileAnswer(FileOutcome.Completed, "elsewhere/save.json"));
        _game.Resolve<TextSaveTransferService>().Import();
    }
}
