using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Save;

/// <summary>
/// Keeps single records in files of their own. Failures are returned as error texts, not logged. A change that the disk has
/// refused is read back as if it had been made, and made as soon as the disk takes it.
/// </summary>
public sealed class LocalJsonSaveStorage
{
    /// <summary>The texts of files that the disk does not hold yet; null deletes the file.</summary>
    private static readonly Dictionary<string, string?> s_owed = new(StringComparer.Ordinal);

    /// <summary>Raised before a file is written or deleted.</summary>
    internal static event Action? Changing;

    /// <summary>Raised when the disk has refused a change; somebody must call <see cref="TryWriteOwed"/> later.</summary>
    internal static event Action? Refused;

    /// <summary>
    /// The player's save is not on the disk, so no change is made either: a checkpoint must not lie beside a save that lacks
    /// its price, nor be deleted before its reward is saved.
    /// </summary>
    internal static bool WaitsForSave { get; set; }

    public static void ResetStaticState()
    {
        s_owed.Clear();
        WaitsForSave = false;
        Changing = Refused = null;
    }

    public string GetPath(string fileName) => FileStore.PathOf(fileName);

    public bool Exists(string fileName) => s_owed.TryGetValue(fileName, out var owed) ? owed is not null : FileStore.Exists(fileName);

    /// <summary>Reads a record. Returns false without an error text for a missing file, with one for a bad file.</summary>
    public bool TryLoad<T>(string fileName, [NotNullWhen(true)] out T? data, out string? error) where T : class
    {
        data = null;
        error = null;
        try
        {
            if (!Exists(fileName)) return false;
            data = RecordJson.Read<T>(s_owed.GetValueOrDefault(fileName) ?? SaveFiles.ReadText(fileName));
            if (data is null) error = "The JSON reader returned nothing.";
        }
        catch (Exception e)
        {
            error = e.Message;
        }

        return data is not null;
    }

    /// <summary>Writes a record atomically: if interrupted, the file is whole, old or new.</summary>
    public bool TrySave<T>(string fileName, T? data, out string? error) where T : class
    {
        error = null;
        if (data is null)
        {
            error = "Save data is null.";
            return false;
        }

        try
        {
            Changing?.Invoke();
            s_owed[fileName] = RecordJson.Write(data, pretty: true);
            return TryWriteOwed(out error);
        }
        catch (Exception e)
        {
            error = e.Message;
            return false;
        }
    }

    /// <summary>Deletes a file; returns true also when there was nothing to delete.</summary>
    public bool TryDelete(string fileName, out string? error)
    {
        error = null;
        try
        {
            if (!Exists(fileName)) return true;
            Changing?.Invoke();
            s_owed[fileName] = null;
            return TryWriteOwed(out error);
        }
        catch (Exception e)
        {
            error = e.Message;
            return false;
        }
    }

    /// <summary>Makes the changes that are owed. They count as made while they only wait for the player's save.</summary>
    internal static bool TryWriteOwed(out string? error)
    {
        error = null;
        if (WaitsForSave) return true;
        foreach (var (fileName, text) in s_owed)
        {
            try
            {
                Write(fileName, text);
                s_owed.Remove(fileName);
            }
            catch (Exception e)
            {
                error = e.Message;
            }
        }

        if (error is not null) Refused?.Invoke();
        return error is null;
    }

    private static void Write(string fileName, string? text)
    {
        if (text is null)
        {
            FileStore.Delete(fileName);
            return;
        }

        var temporary = fileName + ".tmp";
        FileStore.WriteText(temporary, text);
        FileStore.Move(temporary, fileName);
    }
}
