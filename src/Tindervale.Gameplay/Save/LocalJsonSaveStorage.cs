using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Save;

/// <summary>Keeps single records in files of their own. Failures are returned as error texts, not logged.</summary>
public sealed class LocalJsonSaveStorage
{
    /// <summary>Raised before a file is written or deleted.</summary>
    internal static event Action? Changing;

    public string GetPath(string fileName) => FileStore.PathOf(fileName);

    public bool Exists(string fileName) => FileStore.Exists(fileName);

    /// <summary>Reads a record. Returns false without an error text for a missing file, with one for a bad file.</summary>
    public bool TryLoad<T>(string fileName, [NotNullWhen(true)] out T? data, out string? error) where T : class
    {
        data = null;
        error = null;
        try
        {
            if (!Exists(fileName)) return false;
            data = RecordJson.Read<T>(SaveFiles.ReadText(fileName));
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
            var temporary = fileName + ".tmp";
            FileStore.WriteText(temporary, RecordJson.Write(data, pretty: true));
            FileStore.Move(temporary, fileName);
            return true;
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
            FileStore.Delete(fileName);
            return true;
        }
        catch (Exception e)
        {
            error = e.Message;
            return false;
        }
    }
}
