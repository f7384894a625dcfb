using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save.Format;

namespace Tindervale.Gameplay.Save;

/// <summary>
/// Owns the player's save: loads it once and writes it on request. All steps of a write are synchronous. One that the disk
/// refuses is repeated until it works.
/// </summary>
public sealed class SaveService(
    SaveRepository saveRepository,
    FileSaveStorage fileSaveStorage,
    JsonSaveSerializer jsonSaveSerializer,
    SaveMigrationService saveMigrationService,
    LegacyPreferenceSaveMigration legacyPreferenceSaveMigration,
    SaveValidator saveValidator,
    DefaultSaveFactory defaultSaveFactory,
    UserMetaService userMetaService) : IDisposable
{
    private readonly SemaphoreSlim _semaphore = new(1, 1);
    private readonly SaveRepeater _repeater = new();
    private bool _hasLegacyData;
    private bool _isExternalImportPendingRestart;
    private bool _isRequested;
    private int _writeCount;

    /// <summary>Raised when nothing could be saved for half a minute.</summary>
    public event Action? SavingStuck
    {
        add => _repeater.PatienceLost += value;
        remove => _repeater.PatienceLost -= value;
    }

    /// <summary>The player's state has been loaded, whether or not it could be written back.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>The save was loaded, applied and written once.</summary>
    public bool IsInitialized { get; private set; }

    public bool IsDisposed { get; private set; }

    // After an import the state in memory is that of the replaced save, and writing it would undo the import.
    private bool IsClosed => IsDisposed || _isExternalImportPendingRestart;

    /// <summary>
    /// Loads the save and writes it back as this version understands it. When that first write fails, the game goes on with
    /// what was loaded, and the next call or save tries to write again.
    /// </summary>
    public async Task InitializeAsync(CancellationToken cancellationToken = default)
    {
        try
        {
            await LoadAndWriteAsync(cancellationToken);
        }
        catch (InvalidOperationException e) when (IsLoaded)
        {
            Log.Exception(e);
        }
    }

    /// <summary>Writes the whole state; fails with an <see cref="InvalidOperationException"/> when that is not possible.</summary>
    public async Task ForceSaveAsync(CancellationToken cancellationToken = default)
    {
        if (IsClosed) return;
        if (!IsInitialized) await LoadAndWriteAsync(cancellationToken);
        if (IsClosed || !IsInitialized) return;
        await _semaphore.WaitAsync(cancellationToken);
        try
        {
            if (!IsClosed) Write(nameof(ForceSaveAsync));
        }
        finally
        {
            _semaphore.Release();
        }
    }

    /// <summary>
    /// Saves without anyone waiting for it; failures are logged. The requests of a frame become one write at its end, so a
    /// price, a claim's mark and its reward reach the disk together, whichever of them asks first. Between frames, as on
    /// pause and quit, it writes at once.
    /// </summary>
    public void RequestForceSave()
    {
        if (EngineLoop.Phase is null or > FramePhase.BeforeDrawing)
        {
            _ = SaveAndLogFailureAsync();
        }
        else if (!_isRequested)
        {
            _isRequested = true;
            EngineLoop.FrameFinished += WriteRequested;

            // A run's checkpoint must not overtake the save that holds its price or its rewards.
            LocalJsonSaveStorage.Changing += WriteRequested;
        }
    }

    /// <summary>
    /// Puts a save from elsewhere in the place of the player's, whose file becomes the backup. From then on nothing is
    /// saved until the game starts anew.
    /// </summary>
    public async Task<bool> ImportExternalSaveAsync(string? importedSavePath, CancellationToken cancellationToken = default)
    {
        if (IsClosed || string.IsNullOrWhiteSpace(importedSavePath)) return false;
        await _semaphore.WaitAsync(cancellationToken);
        try
        {
            if (IsClosed || !TryImport(importedSavePath)) return false;
            _isExternalImportPendingRestart = true;
            WriteRecords();
            return true;
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return false;
        }
        finally
        {
            _semaphore.Release();
        }
    }

    /// <summary>Stops all further saving. The lock is not disposed, so that a running operation can finish.</summary>
    public void Dispose()
    {
        IsDisposed = true;
        LocalJsonSaveStorage.Refused -= RepeatLater;
        _repeater.Stop();
    }

    private void WriteRequested()
    {
        _isRequested = false;
        EngineLoop.FrameFinished -= WriteRequested;
        LocalJsonSaveStorage.Changing -= WriteRequested;
        _ = SaveAndLogFailureAsync();
    }

    private async Task SaveAndLogFailureAsync()
    {
        try
        {
            await ForceSaveAsync();
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    private void RepeatLater() => _repeater.Start(() => _ = RepeatAsync());

    private async Task RepeatAsync()
    {
        try
        {
            await ForceSaveAsync();
        }
        catch (InvalidOperationException)
        {
            // Logged when it failed first.
        }
    }

    private async Task LoadAndWriteAsync(CancellationToken cancellationToken)
    {
        if (IsClosed) return;
        await _semaphore.WaitAsync(cancellationToken);
        try
        {
            if (IsClosed || IsInitialized) return;

            // Loaded once only: by the time a failed write is tried again, the player has moved on.
            if (!IsLoaded) Load();
            Write(nameof(InitializeAsync));
            if (_hasLegacyData) legacyPreferenceSaveMigration.ClearLegacyKeys();
            IsInitialized = true;
        }
        finally
        {
            _semaphore.Release();
        }
    }

    private void Load()
    {
        var isLoaded = TryLoad(SaveFiles.Primary) || TryLoad(SaveFiles.Backup);
        if (!isLoaded) Apply(defaultSaveFactory.Create());
        userMetaService.RegisterAppLaunch(isLoaded || _hasLegacyData);
        IsLoaded = true;
        LocalJsonSaveStorage.Refused += RepeatLater;
    }

    private bool TryLoad(string fileName)
    {
        // What the game cannot use, or not fully, is copied before the first write replaces it.
        var isRead = fileSaveStorage.TryRead(fileName, out var json);
        if (isRead && TryApply(json, out var isNewer))
        {
            if (isNewer) fileSaveStorage.SetAside(fileName, "was written by a newer version of the game");
            return true;
        }

        if (isRead || json is null) fileSaveStorage.SetAside(fileName, "could not be loaded");
        return false;
    }

    private bool TryApply(string? json, out bool isNewer)
    {
        isNewer = false;
        if (!jsonSaveSerializer.TryDeserialize(json, out var saveData)) return false;
        isNewer = saveData.SchemaVersion > SaveData.CurrentSchemaVersion;
        try
        {
            Apply(saveData);
            return true;
        }
        catch (Exception e)
        {
            // No text may keep the game from starting. The next candidate replaces whatever this one has set.
            Log.Exception(e);
            return false;
        }
    }

    private void Apply(SaveData loaded)
    {
        var migrated = saveMigrationService.Migrate(loaded).SaveData;
        var imported = legacyPreferenceSaveMigration.Migrate(migrated);
        _hasLegacyData = imported.HasLegacyData;
        if (!saveValidator.TryValidate(imported.SaveData, out var error))
            throw new InvalidOperationException($"Save validation failed during {nameof(InitializeAsync)}. {error}");
        saveRepository.ApplySnapshot(imported.SaveData);
        userMetaService.ApplySaveData(imported.SaveData.UserMeta);
        _writeCount = Math.Max(0, imported.SaveData.WriteCount);
    }

    private void Write(string operation)
    {
        var saveData = saveRepository.CaptureSnapshot();
        saveData.UserMeta = userMetaService.CaptureSaveData();
        saveData.WriteCount = Numbers.AddSaturated(_writeCount, 1);
        if (!jsonSaveSerializer.TrySerialize(saveData, out var json))
            throw new InvalidOperationException($"Save serialization failed during {operation}.");
        if (!fileSaveStorage.WriteAtomic(json.Span))
        {
            LocalJsonSaveStorage.WaitsForSave = true;
            RepeatLater();
            throw new InvalidOperationException($"Save write failed during {operation}.");
        }

        _writeCount = saveData.WriteCount;
        WriteRecords();
    }

    /// <summary>Writes the records that had to wait for the save.</summary>
    private void WriteRecords()
    {
        LocalJsonSaveStorage.WaitsForSave = false;
        if (LocalJsonSaveStorage.TryWriteOwed(out _)) _repeater.Stop();
    }

    private bool TryImport(string path)
    {
        if (!FileStore.Exists(path) || !jsonSaveSerializer.TryDeserialize(SaveFiles.ReadText(path), out var saveData)) return false;
        var migrated = saveMigrationService.Migrate(saveData).SaveData;
        if (!saveValidator.TryValidate(migrated, out _) || !jsonSaveSerializer.TrySerialize(migrated, out var json)) return false;
        FileStore.WriteBytes(path, json.Span);
        return fileSaveStorage.TryReplacePrimaryFromFile(path);
    }
}
