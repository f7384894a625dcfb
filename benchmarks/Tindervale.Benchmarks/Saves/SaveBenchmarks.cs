/*
 * Measures a forced save as a whole and then its steps apart: capturing the state, turning it into
 * JSON, writing the file, and the way back. SetUp fills the state and keeps one snapshot and its
 * bytes, so that each partial benchmark starts from a finished input and does not pay for the step
 * before it. All of them use the same storage in a temporary folder, which CleanUp deletes.
 */
using BenchmarkDotNet.Attributes;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Format;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Benchmarks.Saves;

/// <summary>
/// What a save costs the frame in which it is asked for, at the largest state there is. The first figure counts and should
/// stay under 4 ms; the others break it down.
/// </summary>
[MemoryDiagnoser]
[MedianColumn]
public class SaveBenchmarks
{
    private readonly FileSaveStorage _storage = new();
    private readonly JsonSaveSerializer _serializer = new();
    private readonly SaveMigrationService _migration = new();
    private SaveRepository _repository = null!;
    private SaveService _saves = null!;
    private SaveData _snapshot = null!;
    private byte[] _json = [];

    [GlobalSetup]
    public void SetUp()
    {
        // Has to come before the first save, or the benchmark would write into whatever folder was
        // set before.
        FileStore.DataFolder = Directory.CreateTempSubdirectory("tindervale-benchmark-").FullName;
        var player = new PlayerMetaSaveData();
        var project = new ProjectSaveState();
        _repository = new SaveRepository(player, project);
        _saves = new SaveService(
            _repository, _storage, _serializer, _migration, new LegacyPreferenceSaveMigration(), new SaveValidator(),
            new DefaultSaveFactory(), new UserMetaService(new DateTimeService(project, () => { }), "1.0"));
        _saves.RequestForceSave();
        VeteranState.Fill(player, project);
        _snapshot = _repository.CaptureSnapshot();
        // Also puts the file in place that LoadAndApply reads, and stops the run if the largest
        // state cannot be saved.
        if (!_serializer.TrySerialize(_snapshot, out var json) || !_storage.WriteAtomic(json.Span))
            throw new InvalidOperationException("The save cannot be written.");
        // A copy of its own, so that ToDisk has the same bytes whatever happens to the
        // serializer's result later.
        _json = json.ToArray();
        Console.WriteLine($"The save has {_json.Length} bytes.");
    }

    [GlobalCleanup]
    public void CleanUp() => Directory.Delete(FileStore.DataFolder, recursive: true);

    [Benchmark(Baseline = true)]
    public void WholeSave() => _saves.RequestForceSave();

    [Benchmark]
    public SaveData Capture() => _repository.CaptureSnapshot();

    [Benchmark]
    public bool ToText() => _serializer.TrySerialize(_snapshot, out _);

    [Benchmark]
    public bool ToDisk() => _storage.WriteAtomic(_json);

    [Benchmark]
    public void LoadAndApply()
    {
        // Throws when reading or parsing fails, so that a failed load cannot pass for a fast one.
        if (!_storage.TryReadPrimary(out var json) || !_serializer.TryDeserialize(json, out var saveData))
            throw new InvalidOperationException("There is no save.");
        // Applies the state to the same objects it was captured from, so repeated calls keep its
        // size.
        _repository.ApplySnapshot(_migration.Migrate(saveData).SaveData);
    }
}
