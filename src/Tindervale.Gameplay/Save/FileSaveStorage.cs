using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Save;

/// <summary>Keeps the player's save on the disk: the present file and the one before.</summary>
public sealed class FileSaveStorage
{
    private string? _lastFault;

    public bool TryReadPrimary([NotNullWhen(true)] out string? json) => TryRead(SaveFiles.Primary, out json);

    public bool TryReadBackup([NotNullWhen(true)] out string? json) => TryRead(SaveFiles.Backup, out json);

    /// <summary>Returns false for a missing, unreadable or blank file; <paramref name="json"/> is null unless it was read.</summary>
    public bool TryRead(string fileName, [NotNullWhen(true)] out string? json)
    {
        json = null;
        try
        {
            if (FileStore.Exists(fileName)) json = SaveFiles.ReadText(fileName);
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }

        return !string.IsNullOrWhiteSpace(json);
    }

    /// <summary>
    /// Makes the text the new primary and the old primary the backup. Wherever this is interrupted, the primary is a whole
    /// file, old or new. True means that the text is on the disk.
    /// </summary>
    public bool WriteAtomic(ReadOnlySpan<byte> json)
    {
        try
        {
            FileStore.WriteBytes(SaveFiles.Temporary, json);
            ReplacePrimary(SaveFiles.Temporary);
            _lastFault = null;
            return true;
        }
        catch (Exception e)
        {
            // A full disk refuses every few seconds, always for the same reason.
            if (e.Message != _lastFault) Log.Exception(e);
            _lastFault = e.Message;
            SaveFiles.TryDelete(SaveFiles.Temporary);
            return false;
        }
    }

    /// <summary>Moves a file into the place of the primary, which becomes the backup.</summary>
    public bool TryReplacePrimaryFromFile(string? sourcePath)
    {
        try
        {
            if (string.IsNullOrWhiteSpace(sourcePath) || !FileStore.Exists(sourcePath)) return false;
            ReplacePrimary(sourcePath);
            return true;
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return false;
        }
    }

    /// <summary>Keeps a copy that no later write touches, for a file that the game cannot fully use.</summary>
    public void SetAside(string fileName, string reason)
    {
        try
        {
            if (!FileStore.Exists(fileName)) return;
            var time = Clock.UtcNow.ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture);
            var copy = $"{fileName}.{time}.kept";
            for (var i = 2; FileStore.Exists(copy); i++) copy = $"{fileName}.{time}-{i}.kept";
            FileStore.Keep(fileName, copy);
            Log.Warning($"{fileName} {reason}. A copy is kept as {FileStore.PathOf(copy)}.");
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    private static void ReplacePrimary(string source)
    {
        if (FileStore.Exists(SaveFiles.Primary)) FileStore.Replace(source, SaveFiles.Primary, SaveFiles.Backup);
        else FileStore.Move(source, SaveFiles.Primary);
    }
}
