using Tindervale.Client.Debugging.Menu;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Services.Device;

namespace Tindervale.Client.Debugging.Tabs;

/// <summary>The DEV tab's sections for save files and haptics.</summary>
public sealed class BasicDebugMenuModule(TextSaveTransferService textSaveTransferService) : IDebugMenuModule
{
    public void Build(DebugMenuBuilder builder)
    {
        var tab = builder.Tab("DEV", 0);
        var basic = tab.Section("Basic", true);
        basic.Label("Basic");
        basic.Toggle("Haptics Enabled", static () => GameHaptics.IsEnabled, GameHaptics.SetEnabled, 10);
        basic.DynamicLabel(ProjectSaveFilesUtility.BuildDebugLabel, 20);
        basic.Button("Clear Saves", ClearSaves, 21);

        var textSaves = tab.Section("TextSaves", false, 100);
        textSaves.Button("Export", textSaveTransferService.Export);
        textSaves.Button("Import", textSaveTransferService.Import, 1);
    }

    // The running game keeps its state and writes it again with its next save.
    private static void ClearSaves() =>
        Log.Info($"BasicDebugMenuModule cleared all saves and deleted {SaveResetUtility.ClearAllSaves()} save file(s).");
}
