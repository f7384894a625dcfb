/*
 * Ties the shared dungeon members to the red key and the red part of the player's dungeon
 * progress. The members that take a save forward to its DungeonProgress and keep no copy here, so
 * the caller decides with each call which save is read or changed. SewageActivityController does
 * the same with the green part, so the two dungeons advance separately.
 */
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Activities;

/// <summary>The dungeon that opens with the red key.</summary>
public sealed class HellActivityController(
    HellActivityConfig activityConfig, ActivityStateStorage activityStateStorage, ProjectSaveState? projectSaveState = null)
    : DungeonActivityController(activityConfig, activityStateStorage, projectSaveState)
{
    public override string DungeonCurrencyId => GameConstants.CurrencyIds.DungeonRed;

    public override int GetMaxPassedLevelIndex(PlayerMetaSaveData? playerMetaSaveData) =>
        playerMetaSaveData?.DungeonProgress.RedMaxPassedLevelIndex ?? 0;

    public override void SetMaxPassedLevelIndex(PlayerMetaSaveData? playerMetaSaveData, int levelIndex) =>
        playerMetaSaveData?.DungeonProgress.SetRedMaxPassedLevelIndex(levelIndex);

    public override float GetAdaptiveDifficultyHpMultiplier(PlayerMetaSaveData? playerMetaSaveData) =>
        playerMetaSaveData?.DungeonProgress.RedAdaptiveDifficultyHpMultiplier ?? 1f;

    public override void ApplyAdaptiveDifficultyWin(PlayerMetaSaveData? playerMetaSaveData, AdaptiveDifficultyConfig? config)
    {
        config ??= AdaptiveDifficultyConfig.Default;
        // Both arguments come from the config, so the default has to be in place first; with a
        // null save they are not evaluated at all.
        playerMetaSaveData?.DungeonProgress.ApplyRedAdaptiveDifficultyWin(config.DungeonWinsToIncrease, config.DungeonIncreaseStep);
    }

    public override void ApplyAdaptiveDifficultyLoss(PlayerMetaSaveData? playerMetaSaveData) =>
        playerMetaSaveData?.DungeonProgress.ApplyRedAdaptiveDifficultyLoss();
}
