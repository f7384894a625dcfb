/*
 * Gives the shared dungeon members their green values: the green key, the green count of passed
 * levels and the green hit point multiplier. The numbers live in the DungeonProgress of the save
 * passed to each call, beside the red ones of HellActivityController, and a win or loss here
 * changes only the green ones.
 */
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Activities;

/// <summary>The dungeon that opens with the green key.</summary>
public sealed class SewageActivityController(
    SewageActivityConfig activityConfig, ActivityStateStorage activityStateStorage, ProjectSaveState? projectSaveState = null)
    : DungeonActivityController(activityConfig, activityStateStorage, projectSaveState)
{
    public override string DungeonCurrencyId => GameConstants.CurrencyIds.DungeonGreen;

    public override int GetMaxPassedLevelIndex(PlayerMetaSaveData? playerMetaSaveData) =>
        playerMetaSaveData?.DungeonProgress.GreenMaxPassedLevelIndex ?? 0;

    public override void SetMaxPassedLevelIndex(PlayerMetaSaveData? playerMetaSaveData, int levelIndex) =>
        playerMetaSaveData?.DungeonProgress.SetGreenMaxPassedLevelIndex(levelIndex);

    /// <summary>
    /// Without a save the factor is 1, which leaves hit points unscaled.
    /// </summary>
    public override float GetAdaptiveDifficultyHpMultiplier(PlayerMetaSaveData? playerMetaSaveData) =>
        playerMetaSaveData?.DungeonProgress.GreenAdaptiveDifficultyHpMultiplier ?? 1f;

    public override void ApplyAdaptiveDifficultyWin(PlayerMetaSaveData? playerMetaSaveData, AdaptiveDifficultyConfig? config)
    {
        config ??= AdaptiveDifficultyConfig.Default;
        // The config supplies the wins needed and the step, while the multiplier itself is kept in
        // the save.
        playerMetaSaveData?.DungeonProgress.ApplyGreenAdaptiveDifficultyWin(config.DungeonWinsToIncrease, config.DungeonIncreaseStep);
    }

    public override void ApplyAdaptiveDifficultyLoss(PlayerMetaSaveData? playerMetaSaveData) =>
        playerMetaSaveData?.DungeonProgress.ApplyGreenAdaptiveDifficultyLoss();
}
