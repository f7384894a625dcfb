/*
 * Guards the order of checkpoint states on top of ProjectSaveState, which holds the data, while
 * the given action does the saving. Both marking methods go through TryMove, which acts only when
 * the stored state is exactly the expected one. A checkpoint therefore has to be opened before it
 * can be claimed, and a second claim returns false.
 */
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>
/// Moves the three reward checkpoints of a level forward, from locked over open to claimed, and has each step saved.
/// </summary>
public sealed class LevelRewardCheckpointProgressStorage
{
    public const int FirstCheckpointIndex = 1;
    public const int LastCheckpointIndex = 3;

    private readonly ProjectSaveState _projectSaveState;
    private readonly Action _saveAction;

    public LevelRewardCheckpointProgressStorage(ProjectSaveState projectSaveState, Action saveAction)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(saveAction);
        _projectSaveState = projectSaveState;
        _saveAction = saveAction;
    }

    public static bool IsValidCheckpointIndex(int checkpointIndex) =>
        checkpointIndex is >= FirstCheckpointIndex and <= LastCheckpointIndex;

    /// <summary>
    /// Passes the indexes on unchecked; TryMove tests the checkpoint index before it calls this.
    /// </summary>
    public LevelRewardCheckpointState LoadOrDefault(int levelIndex, int checkpointIndex) =>
        _projectSaveState.GetLevelRewardCheckpointState(levelIndex, checkpointIndex);

    public bool TryMarkOpen(int levelIndex, int checkpointIndex) =>
        TryMove(levelIndex, checkpointIndex, LevelRewardCheckpointState.Locked, LevelRewardCheckpointState.Open);

    public bool TryMarkClaimed(int levelIndex, int checkpointIndex) =>
        TryMove(levelIndex, checkpointIndex, LevelRewardCheckpointState.Open, LevelRewardCheckpointState.Claimed);

    /// <summary>Forgets all levels but the current one and, while a reward waits there, the one before.</summary>
    public void PruneToCurrentAndPreviousIncomplete(int currentLevelIndex)
    {
        // Saves only when the pruning reports true, which spares a save when it reports nothing
        // done.
        if (_projectSaveState.PruneLevelRewardCheckpointProgress(currentLevelIndex)) _saveAction();
    }

    public void Clear()
    {
        _projectSaveState.ClearLevelRewardCheckpointProgress();
        _saveAction();
    }

    /// <summary>
    /// Calls the action directly and gives the caller nothing to await.
    /// </summary>
    public void SaveAsync() => _saveAction();

    private bool TryMove(int levelIndex, int checkpointIndex, LevelRewardCheckpointState from, LevelRewardCheckpointState to)
    {
        // The range test comes first, so an invalid index is never looked up. Claiming a locked
        // checkpoint ends here: nothing is written or saved.
        if (!IsValidCheckpointIndex(checkpointIndex) || LoadOrDefault(levelIndex, checkpointIndex) != from) return false;
        // The state has to be set before the action runs, or the save would miss it.
        _projectSaveState.SetLevelRewardCheckpointState(levelIndex, checkpointIndex, to);
        _saveAction();
        return true;
    }
}
