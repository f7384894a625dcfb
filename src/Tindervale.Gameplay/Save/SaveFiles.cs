using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Save;

/// <summary>The names of the save files, all in the data folder.</summary>
internal static class SaveFiles
{
    public const string Primary = "save.json";

    /// <summary>Exists only while a save is being written.</summary>
    public const string Temporary = "save.json.tmp";

    /// <summary>The primary as it was before the last write.</summary>
    public const string Backup = "save.json.bak";

    /// <summary>A full save is a few hundred kilobytes; nothing near this size was written by the game.</summary>
    private const long LongestFile = 16 * 1024 * 1024;

    public static string ReadText(string fileName)
    {
        var length = FileStore.Length(fileName);
        return length <= LongestFile
            ? FileStore.ReadText(fileName)
            : throw new InvalidDataException($"{fileName} is no save file: it has {length} bytes.");
    }

    public static int CountExisting(string[] fileNames) => Array.FindAll(fileNames, FileStore.Exists).Length;

    public static int DeleteAll(string[] fileNames) => Array.FindAll(fileNames, TryDelete).Length;

    /// <summary>Returns true if the file existed and was deleted; errors are logged.</summary>
    public static bool TryDelete(string path)
    {
        try
        {
            if (!FileStore.Exists(path)) return false;
            FileStore.Delete(path);
            return true;
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return false;
        }
    }
}
