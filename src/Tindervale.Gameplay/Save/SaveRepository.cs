using Tindervale.Gameplay.Save.Format;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Save;

/// <summary>
/// The only bridge between the state of the running game and the save file. A document shares nothing with the state in
/// either direction, so it can be written, or dropped, while the game goes on.
/// </summary>
public sealed class SaveRepository(PlayerMetaSaveData playerMetaSaveData, ProjectSaveState projectSaveState)
{
    /// <summary>A document of the present state; launches, schema and write count are added by the caller.</summary>
    public SaveData CaptureSnapshot()
    {
        var saveData = new SaveData();
        SaveDataMapper.CapturePlayer(playerMetaSaveData, saveData.Player);
        SaveDataMapper.CaptureProgress(playerMetaSaveData, saveData.Progress);
        SaveDataMapper.CaptureProjectState(projectSaveState, saveData);
        return saveData;
    }

    /// <summary>Replaces the whole state with the document's; null gives that of a new player.</summary>
    public void ApplySnapshot(SaveData? saveData)
    {
        saveData ??= new SaveData();
        saveData.EnsureInitialized();
        playerMetaSaveData.ApplySchemaVersion(saveData.SchemaVersion);
        SaveDataApplier.ApplyPlayer(saveData.Player, playerMetaSaveData);
        SaveDataApplier.ApplyProgress(saveData.Progress, playerMetaSaveData);
        SaveDataApplier.ApplyProjectState(saveData.Progress, projectSaveState);
        SaveDataApplier.ApplySettings(saveData.Settings, projectSaveState);
    }
}
