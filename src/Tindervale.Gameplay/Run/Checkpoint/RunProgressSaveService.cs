/*
 * Guards the single checkpoint file of a run through a JSON storage, adding version checks and log
 * messages. TrySave stamps the current version into the data before writing, and TryLoad accepts
 * only versions from 1 to that number. A file that fails the check stays on disk until the caller
 * uses Refuse, which keeps a copy, or Clear, which does not.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Save;

namespace Tindervale.Gameplay.Run.Checkpoint;

/// <summary>Reads, writes and deletes the checkpoint's file. Failures are logged, never thrown.</summary>
public sealed class RunProgressSaveService
{
    public const string FileName = ProjectSaveFilesUtility.RunProgressSaveFileName;
    /// <summary>
    /// Raising this makes older builds refuse new files, while files from version 1 upward still
    /// load here.
    /// </summary>
    public const int CurrentSaveVersion = 3;

    private readonly LocalJsonSaveStorage _storage;

    public RunProgressSaveService(LocalJsonSaveStorage storage)
    {
        ArgumentNullException.ThrowIfNull(storage);
        _storage = storage;
    }

    /// <summary>
    /// Tells only that the file exists; TryLoad may still reject it.
    /// </summary>
    public bool HasSave => _storage.Exists(FileName);

    public string SavePath => _storage.GetPath(FileName);

    /// <summary>Loads the checkpoint. An unusable file is left in place for the caller to deal with.</summary>
    public bool TryLoad([NotNullWhen(true)] out RunProgressSaveData? data)
    {
        if (!_storage.TryLoad(FileName, out data, out var error))
        {
            // A failure without an error text returns false silently, so callers cannot tell the
            // two kinds of failure apart by the result.
            if (!string.IsNullOrEmpty(error)) Log.Error($"{nameof(RunProgressSaveService)} failed to load run progress save. {error}");
            return false;
        }

        var version = data.saveVersion;
        if (version is >= 1 and <= CurrentSaveVersion) return true;
        // Version 0 or 4 ends here. The data was read but must not reach the caller, for whom
        // false means null.
        data = null;
        Log.Error(version < 1
            ? $"{nameof(RunProgressSaveService)} loaded invalid run progress save."
            : FormattableString.Invariant($"{nameof(RunProgressSaveService)} cannot load newer run progress save version {version}. Supported version: {CurrentSaveVersion}."));
        return false;
    }

    public bool TrySave(RunProgressSaveData? data)
    {
        if (data is null)
        {
            Log.Error($"{nameof(RunProgressSaveService)} refused to save null run progress data.");
            return false;
        }

        // Changes the caller's object, overwriting whatever version it carried, so a checkpoint
        // loaded as version 1 is written back as 3.
        data.saveVersion = CurrentSaveVersion;
        if (!_storage.TrySave(FileName, data, out var error))
        {
            Log.Error($"{nameof(RunProgressSaveService)} failed to save run progress. {error}");
            return false;
        }

        Log.Info(FormattableString.Invariant(
            $"{nameof(RunProgressSaveService)} saved run progress. levelIndex={data.levelIndex}, levelSourceId={data.levelSourceId}, waveRowIndex={data.waveRowIndex}, path={SavePath}."));
        return true;
    }

    public void Clear()
    {
        if (_storage.TryDelete(FileName, out var error)) Log.Info($"{nameof(RunProgressSaveService)} cleared run progress save.");
        else Log.Error($"{nameof(RunProgressSaveService)} failed to clear run progress save. {error}");
    }

    /// <summary>Logs why the checkpoint cannot be used, keeps a copy of it and deletes it.</summary>
    public void Refuse(string fault)
    {
        // The copy has to be made before Clear deletes the file, or nothing would be left to
        // examine.
        new FileSaveStorage().SetAside(FileName, $"was refused: {fault}");
        Clear();
    }

    /// <summary>Logs the checkpoint as indented JSON.</summary>
    public void Print() => Log.Info(TryLoad(out var data)
        ? RecordJson.Write(data, pretty: true)
        : $"{nameof(RunProgressSaveService)} has no valid run progress save. path={SavePath}.");
}
