/*
 * Records which tutorial steps are done, how far level checkpoints and wave rewards have come, and
 * in which levels the base repair was used. Checkpoint and wave records are sparse: the Set
 * methods create one on demand and drop it once it reports no progress, and a level without a
 * record reads as Locked. The Replace methods load whole lists under the same rule. Checkpoints go
 * by level index from 0, waves by level number from 1.
 */
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Save.Player;

public sealed partial class ProjectSaveState
{
    /// <summary>
    /// Searched with a freshly built step, so Contains, Remove and Distinct work only while that
    /// type compares by its values.
    /// </summary>
    private readonly List<MetaTutorialCompletedStepData> _completedMetaTutorialSteps = [];
    /// <summary>
    /// Holds one record per level, because the setter searches before it adds and the Replace
    /// method goes through a dictionary. New records are appended, not sorted in.
    /// </summary>
    private readonly List<LevelRewardCheckpointProgressData> _levelRewardCheckpointProgress = [];
    private readonly List<WaveRewardLevelProgressData> _waveRewardProgress = [];
    /// <summary>
    /// Enumerates in ascending order. Numbers below 1 are turned away by the setter, which loading
    /// uses too.
    /// </summary>
    private readonly SortedSet<int> _baseHpRestoreRewardedUsedLevelNumbers = [];

    public IReadOnlyList<MetaTutorialCompletedStepData> CompletedMetaTutorialSteps => _completedMetaTutorialSteps;

    /// <summary>By level index, levels without progress left out.</summary>
    public IReadOnlyList<LevelRewardCheckpointProgressData> LevelRewardCheckpointProgress => _levelRewardCheckpointProgress;

    /// <summary>By level number, levels without progress left out.</summary>
    public IReadOnlyList<WaveRewardLevelProgressData> WaveRewardProgress => _waveRewardProgress;

    /// <summary>Levels in which the player has repaired the base for an ad, which is offered once.</summary>
    public IReadOnlyCollection<int> BaseHpRestoreRewardedUsedLevelNumbers => _baseHpRestoreRewardedUsedLevelNumbers;

    public bool IsMetaTutorialStepCompleted(string? tutorialId, string? stepId) =>
        _completedMetaTutorialSteps.Contains(StepOf(tutorialId, stepId));

    public void SetMetaTutorialStepCompleted(string? tutorialId, string? stepId, bool completed)
    {
        // Null ids become empty ones here just as in the query, so both look for the same step.
        var step = StepOf(tutorialId, stepId);
        // Only adding needs the validity check; removing a step that was never stored changes
        // nothing.
        if (!completed) _completedMetaTutorialSteps.Remove(step);
        else if (step.IsValid && !_completedMetaTutorialSteps.Contains(step)) _completedMetaTutorialSteps.Add(step);
    }

    public void ClearMetaTutorialProgress() => _completedMetaTutorialSteps.Clear();

    public void ReplaceMetaTutorialCompletedSteps(IReadOnlyList<MetaTutorialCompletedStepData>? steps)
    {
        // Built in full before the list is cleared, so passing CompletedMetaTutorialSteps itself
        // does not lose the steps.
        MetaTutorialCompletedStepData[] next = [.. (steps ?? []).Where(step => step.IsValid).Distinct()];
        _completedMetaTutorialSteps.Clear();
        _completedMetaTutorialSteps.AddRange(next);
    }

    /// <summary>
    /// A negative level index reads level 0, as it does when writing.
    /// </summary>
    public LevelRewardCheckpointState GetLevelRewardCheckpointState(int levelIndex, int checkpointIndex) =>
        FindCheckpoints(levelIndex)?.GetCheckpointState(checkpointIndex) ?? LevelRewardCheckpointState.Locked;

    public void SetLevelRewardCheckpointState(int levelIndex, int checkpointIndex, LevelRewardCheckpointState state)
    {
        var progress = FindCheckpoints(levelIndex);
        if (progress is null)
        {
            // Must clamp exactly as FindCheckpoints does. Stored as -3, the record would never be
            // found again, and each further call would add another.
            progress = new LevelRewardCheckpointProgressData { LevelIndex = Math.Max(0, levelIndex) };
            _levelRewardCheckpointProgress.Add(progress);
        }

        progress.SetCheckpointState(checkpointIndex, state);
        // Resetting the last checkpoint removes the record; so does setting Locked on an untouched
        // level, whose record is created just above.
        if (!progress.HasAnyProgress()) _levelRewardCheckpointProgress.Remove(progress);
    }

    /// <summary>
    /// Keeps the current level and, while a reward waits there, the one before; returns whether anything was removed.
    /// </summary>
    public bool PruneLevelRewardCheckpointProgress(int currentLevelIndex)
    {
        var current = Math.Max(0, currentLevelIndex);
        // With current index 5, record 5 stays, record 4 stays only with an open checkpoint, and 3
        // or 6 go. At index 0 the level before would be -1, which the writers here do not store.
        return _levelRewardCheckpointProgress.RemoveAll(progress =>
            progress.LevelIndex != current && !(progress.LevelIndex == current - 1 && progress.HasOpenCheckpoint())) > 0;
    }

    public void ClearLevelRewardCheckpointProgress() => _levelRewardCheckpointProgress.Clear();

    /// <summary>Takes over the records; of two for one level the later counts.</summary>
    public void ReplaceLevelRewardCheckpointProgress(IReadOnlyList<LevelRewardCheckpointProgressData>? entries)
    {
        var byLevel = new Dictionary<int, LevelRewardCheckpointProgressData>();
        foreach (var entry in entries ?? [])
        {
            // Entries without progress are skipped before the dictionary sees them, so an empty
            // record does not erase an earlier one for the same level.
            if (entry.LevelIndex >= 0 && entry.HasAnyProgress()) byLevel[entry.LevelIndex] = entry;
        }

        _levelRewardCheckpointProgress.Clear();
        // The entries themselves are stored, not copies, so the caller must not go on changing
        // them.
        _levelRewardCheckpointProgress.AddRange(byLevel.Values);
    }

    public WaveRewardProgressState GetWaveRewardState(int levelNumber, int waveNumber) =>
        FindWaves(levelNumber)?.GetWaveState(waveNumber) ?? WaveRewardProgressState.Locked;

    public void SetWaveRewardState(int levelNumber, int waveNumber, WaveRewardProgressState state)
    {
        // Wave numbers start at 1. Leaving before the search keeps a bad number from creating a
        // level record.
        if (waveNumber < 1) return;
        var progress = FindWaves(levelNumber);
        if (progress is null)
        {
            progress = new WaveRewardLevelProgressData { LevelNumber = Math.Max(1, levelNumber) };
            _waveRewardProgress.Add(progress);
        }

        progress.SetWaveState(waveNumber, state);
        if (!progress.HasAnyProgress()) _waveRewardProgress.Remove(progress);
    }

    public void ClearWaveRewardProgress() => _waveRewardProgress.Clear();

    /// <summary>Takes copies of the records; of two for one level the later counts.</summary>
    public void ReplaceWaveRewardProgress(IReadOnlyList<WaveRewardLevelProgressData>? entries)
    {
        var byLevel = new Dictionary<int, WaveRewardLevelProgressData>();
        foreach (var entry in entries ?? [])
        {
            // The checks below run on the copy, since that is what gets stored; later changes to
            // the caller's record do not reach this state.
            var copy = entry.Clone();
            if (copy.LevelNumber > 0 && copy.HasAnyProgress()) byLevel[copy.LevelNumber] = copy;
        }

        _waveRewardProgress.Clear();
        _waveRewardProgress.AddRange(byLevel.Values);
    }

    /// <summary>
    /// Unlike the wave lookups this does not clamp: a number below 1 is simply not in the set and
    /// gives false.
    /// </summary>
    public bool IsBaseHpRestoreRewardedUsedForLevel(int levelNumber) =>
        _baseHpRestoreRewardedUsedLevelNumbers.Contains(levelNumber);

    public void SetBaseHpRestoreRewardedUsedForLevel(int levelNumber, bool used)
    {
        if (!used) _baseHpRestoreRewardedUsedLevelNumbers.Remove(levelNumber);
        else if (levelNumber > 0) _baseHpRestoreRewardedUsedLevelNumbers.Add(levelNumber);
    }

    public void ReplaceBaseHpRestoreRewardedUsedLevelNumbers(IEnumerable<int>? levelNumbers)
    {
        // Copied first, because the argument may be the set that is cleared next.
        int[] next = [.. levelNumbers ?? []];
        _baseHpRestoreRewardedUsedLevelNumbers.Clear();
        foreach (var levelNumber in next) SetBaseHpRestoreRewardedUsedForLevel(levelNumber, used: true);
    }

    private static MetaTutorialCompletedStepData StepOf(string? tutorialId, string? stepId) => new(tutorialId ?? "", stepId ?? "");

    private LevelRewardCheckpointProgressData? FindCheckpoints(int levelIndex) =>
        _levelRewardCheckpointProgress.Find(progress => progress.LevelIndex == Math.Max(0, levelIndex));

    /// <summary>
    /// Levels below 1 count as level 1, so 0 and -4 find the same record.
    /// </summary>
    private WaveRewardLevelProgressData? FindWaves(int levelNumber) =>
        _waveRewardProgress.Find(progress => progress.LevelNumber == Math.Max(1, levelNumber));
}
