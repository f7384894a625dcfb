/*
 * Checks that the log level is read from the debug menu's file at start and written back without
 * losing the other settings. The data folder and the log are static, so the constructor points
 * them at this test's own folder and error list, and Dispose undoes that after each case.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Debugging;
using Xunit;

namespace Tindervale.Gameplay.Tests.Debugging;

public sealed class DebugMenuConfigTests : IDisposable
{
    private const string FileName = "debug-menu-config.json";

    private readonly string _folder = Path.Combine(Path.GetTempPath(), "tindervale-" + Guid.NewGuid());
    /// <summary>
    /// Read before the constructor body changes the folder, so Dispose can put the old one back.
    /// </summary>
    private readonly string _dataFolder = FileStore.DataFolder;
    private readonly List<LogEntry> _errors = [];

    public DebugMenuConfigTests()
    {
        FileStore.DataFolder = _folder;
        Log.ErrorWritten += _errors.Add;
    }

    public void Dispose()
    {
        Log.Reset();
        FileStore.DataFolder = _dataFolder;
        // A case that writes no file may leave no folder behind, and deleting a missing one would
        // throw.
        if (Directory.Exists(_folder)) Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// No file, no level and an empty level all mean None without an error. An unknown level or
    /// broken JSON also gives None, but is reported.
    /// </summary>
    [Theory]
    [InlineData(null, DebugLogLevel.None, false)]
    [InlineData("""{ "SelectedTabIndex": 3 }""", DebugLogLevel.None, false)]
    [InlineData("""{ "LoggingLevel": "warnings" }""", DebugLogLevel.Warnings, false)]
    [InlineData("""{ "LoggingLevel": "" }""", DebugLogLevel.None, false)]
    [InlineData("""{ "LoggingLevel": "Verbose" }""", DebugLogLevel.None, true)]
    [InlineData("{ broken", DebugLogLevel.None, true)]
    public void The_log_starts_as_the_developer_left_it(string? file, DebugLogLevel level, bool isError)
    {
        if (file is not null) FileStore.WriteText(FileName, file);
        var service = new DebugLogSettingsService(new FileDebugMenuConfigStorage());
        service.Initialize();
        Assert.Equal(level, service.CurrentLevel);
        Assert.Equal(level != DebugLogLevel.None, Log.Enabled);
        Assert.Equal(isError, _errors.Count > 0);
    }

    [Fact]
    public void A_new_level_keeps_the_rest_of_the_file()
    {
        var storage = new FileDebugMenuConfigStorage();
        var service = new DebugLogSettingsService(storage);
        // Setting None when there is no file must not create one.
        service.SetLevel(DebugLogLevel.None);
        Assert.False(FileStore.Exists(FileName));

        // The null among the states must survive the load and be skipped by FindExpanded, which
        // matches keys by letter case.
        FileStore.WriteText(FileName, """{ "SelectedTabIndex": 3, "SectionExpansionStates": [null, { "Key": "DEV.Info", "IsExpanded": true }] }""");
        service.SetLevel(DebugLogLevel.Errors);
        var config = storage.Load();
        Assert.Equal(("Errors", 3, true), (config.LoggingLevel, config.SelectedTabIndex, config.FindExpanded("DEV.Info")));
        Assert.Null(config.FindExpanded("dev.info"));
    }
}
