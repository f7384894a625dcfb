using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Save;

/// <summary>Deletes and counts the files of the player's save, for developers.</summary>
public static class SaveFilesUtility
{
    private static readonly string[] s_fileNames = [SaveFiles.Primary, SaveFiles.Temporary, SaveFiles.Backup];

    /// <summary>Deletes the save files and returns how many there were.</summary>
    public static int DeleteAll() => SaveFiles.DeleteAll(s_fileNames);

    public static bool TryDeleteFile(string path) => SaveFiles.TryDelete(path);

    public static string BuildDebugLabel() => $"Save files: {SaveFiles.CountExisting(s_fileNames)}/3 in {FileStore.DataFolder}";
}

/// <summary>Deletes and counts the save files and the checkpoint of an interrupted run, for developers.</summary>
public static class ProjectSaveFilesUtility
{
    public const string RunProgressSaveFileName = "run-progress-save.json";

    private static readonly string[] s_fileNames =
        [SaveFiles.Primary, SaveFiles.Temporary, SaveFiles.Backup, RunProgressSaveFileName];

    public static int DeleteAll() => SaveFiles.DeleteAll(s_fileNames);

    public static bool TryDeleteFile(string path) => SaveFiles.TryDelete(path);

    public static string BuildDebugLabel() =>
        $"Project save files: {SaveFiles.CountExisting(s_fileNames)}/4 in {FileStore.DataFolder}";
}

public static class SaveResetUtility
{
    /// <summary>
    /// Wipes preferences and save files, and returns how many files there were. What is in memory stays until a restart.
    /// </summary>
    public static int ClearAllSaves()
    {
        Preferences.DeleteAll();
        Preferences.Save();
        return ProjectSaveFilesUtility.DeleteAll();
    }
}
