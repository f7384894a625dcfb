/*
 * Keeps one level's checkpoint states in three separate properties and lets callers reach them by
 * checkpoint number as well. No order of states is enforced here: any state may overwrite any
 * other, so callers that need a fixed order have to check the old state first.
 */
namespace Tindervale.Gameplay.Meta.Rewards;

public enum LevelRewardCheckpointState
{
    /// <summary>
    /// The value 0 makes a new progress object start with its checkpoints locked, without any
    /// initialiser.
    /// </summary>
    Locked = 0,
    Open = 1,
    Claimed = 2,
}

/// <summary>The state of a level's three reward checkpoints. Saved.</summary>
public sealed class LevelRewardCheckpointProgressData
{
    /// <summary>Place of the level in the order of play, from 0.</summary>
    public int LevelIndex { get; set; }

    public LevelRewardCheckpointState Checkpoint1 { get; set; }
    public LevelRewardCheckpointState Checkpoint2 { get; set; }
    public LevelRewardCheckpointState Checkpoint3 { get; set; }

    /// <summary>The state of checkpoint 1, 2 or 3; any other is locked.</summary>
    public LevelRewardCheckpointState GetCheckpointState(int checkpoint) => checkpoint switch
    {
        1 => Checkpoint1,
        2 => Checkpoint2,
        3 => Checkpoint3,
        _ => LevelRewardCheckpointState.Locked,
    };

    public void SetCheckpointState(int checkpoint, LevelRewardCheckpointState state)
    {
        // There is no default case, so a number outside 1 to 3 is dropped without an exception or
        // a return value.
        switch (checkpoint)
        {
            case 1:
                Checkpoint1 = state;
                break;
            case 2:
                Checkpoint2 = state;
                break;
            case 3:
                Checkpoint3 = state;
                break;
        }
    }

    /// <summary>
    /// Claimed counts as progress too: with claimed, claimed and locked this is true, while
    /// HasOpenCheckpoint is false.
    /// </summary>
    public bool HasAnyProgress() =>
        Checkpoint1 != LevelRewardCheckpointState.Locked
        || Checkpoint2 != LevelRewardCheckpointState.Locked
        || Checkpoint3 != LevelRewardCheckpointState.Locked;

    public bool HasOpenCheckpoint() =>
        Checkpoint1 == LevelRewardCheckpointState.Open
        || Checkpoint2 == LevelRewardCheckpointState.Open
        || Checkpoint3 == LevelRewardCheckpointState.Open;
}
