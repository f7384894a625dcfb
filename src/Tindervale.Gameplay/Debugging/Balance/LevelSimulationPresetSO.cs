/*
 * Holds one recorded run of a level: the perk choices, a snapshot for each wave and the reference
 * results to compare with. A recording starts with ResetRecording, which names the level and
 * empties what an earlier run left. Snapshots and results then come in through the two upsert
 * methods, which share one replace-or-append helper, and TryGetWaveReference finds a result again.
 * Both lists use the wave key as identity, compared without regard to case.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Debugging.Balance;

/// <summary>
/// A level as it was once played, wave by wave, with the results of that run. Balance tools play it again after a change and
/// compare; the game itself has no use for it.
/// </summary>
public sealed class LevelSimulationPresetSO : DataAsset
{
    public string presetId = "level_simulation_preset";
    public int levelIndex;
    public string levelId = "";
    public string fieldLayoutId = "";
    public string recordedAtUtc = "";
    public string notes = "";
    public List<LevelSimulationPerkChoiceSnapshot> perkChoiceOrder = [];
    public List<LevelSimulationWaveSnapshot> waveSnapshots = [];
    public LevelSimulationReferenceSettings referenceSettings = new();
    public LevelSimulationLevelReference referenceLevelRun = new();
    /// <summary>
    /// May be null, for which the methods below allow: writers create the list when they need it,
    /// and the lookup finds nothing.
    /// </summary>
    public List<LevelSimulationWaveReference>? referenceWaveReports = [];

    /// <summary>
    /// Leaves presetId, notes and referenceSettings as they are, so tolerances outlive a new
    /// recording.
    /// </summary>
    public void ResetRecording(int newLevelIndex, string newLevelId, string newFieldLayoutId)
    {
        levelIndex = newLevelIndex;
        levelId = newLevelId;
        fieldLayoutId = newFieldLayoutId;
        recordedAtUtc = Clock.UtcNow.ToString("O", CultureInfo.InvariantCulture);
        perkChoiceOrder.Clear();
        waveSnapshots.Clear();
        ClearReferences();
    }

    public void ClearReferences()
    {
        // A fresh object also turns hasReference back to false, so no old total can pass for a
        // current one.
        referenceLevelRun = new LevelSimulationLevelReference();
        (referenceWaveReports ??= []).Clear();
    }

    public void UpsertWaveSnapshot(LevelSimulationWaveSnapshot? snapshot)
    {
        if (snapshot is not null) Upsert(waveSnapshots, snapshot, known => IsSameWave(known?.waveKey, snapshot.waveKey));
    }

    public void UpsertWaveReference(LevelSimulationWaveReference? reference)
    {
        if (string.IsNullOrWhiteSpace(reference?.waveKey)) return;
        Upsert(referenceWaveReports ??= [], reference, known => IsSameWave(known?.waveKey, reference.waveKey));
    }

    public bool TryGetWaveReference(string? waveKey, [NotNullWhen(true)] out LevelSimulationWaveReference? reference)
    {
        reference = string.IsNullOrWhiteSpace(waveKey) ? null : referenceWaveReports?.Find(known => IsSameWave(known?.waveKey, waveKey));
        return reference is not null;
    }

    private static bool IsSameWave(string? key, string? otherKey) => string.Equals(key, otherKey, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Replaces the first match in place, so a wave that is recorded again keeps its position in
    /// the list; only an unknown one goes to the end.
    /// </summary>
    private static void Upsert<T>(List<T> list, T item, Predicate<T?> isSame)
    {
        var index = list.FindIndex(isSame);
        if (index < 0) list.Add(item);
        else list[index] = item;
    }
}
