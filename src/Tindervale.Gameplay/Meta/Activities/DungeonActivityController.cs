using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Activities;

/// <summary>
/// Reads and writes the player's progress in one dungeon. Given a null save, getters return defaults and nothing
/// is written.
/// </summary>
public abstract class DungeonActivityController(
    DungeonActivityConfig activityConfig, ActivityStateStorage activityStateStorage, ProjectSaveState? projectSaveState)
    : BaseActivityController(activityConfig, activityStateStorage, projectSaveState)
{
    public DungeonActivityStateDto State { get; private set; } = new();

    public DungeonActivityConfig? Config => ActivityConfig as DungeonActivityConfig;

    /// <summary>The currency of the keys that open this dungeon.</summary>
    public abstract string DungeonCurrencyId { get; }

    /// <summary>What one level costs.</summary>
    public Reward Key => new(RewardKind.Currency, DungeonCurrencyId, 1);

    /// <summary>Levels passed so far, which is also the index of the next one.</summary>
    public abstract int GetMaxPassedLevelIndex(PlayerMetaSaveData? playerMetaSaveData);

    public abstract void SetMaxPassedLevelIndex(PlayerMetaSaveData? playerMetaSaveData, int levelIndex);

    /// <summary>Scales the hit points of the dungeon's enemies.</summary>
    public abstract float GetAdaptiveDifficultyHpMultiplier(PlayerMetaSaveData? playerMetaSaveData);

    /// <summary>Records a win, which may raise the HP multiplier. A null config means the default one.</summary>
    public abstract void ApplyAdaptiveDifficultyWin(PlayerMetaSaveData? playerMetaSaveData, AdaptiveDifficultyConfig? config);

    public abstract void ApplyAdaptiveDifficultyLoss(PlayerMetaSaveData? playerMetaSaveData);

    protected override void OnInitialize() => State = LoadState<DungeonActivityStateDto>();
}
