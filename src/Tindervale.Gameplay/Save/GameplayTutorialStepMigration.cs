using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Save;

/// <summary>
/// Maps the tutorial steps of older saves. Each of three versions put new lessons before the last step, so its number, and
/// that of the last lesson before it, mean different things by the file's schema.
/// </summary>
public static class GameplayTutorialStepMigration
{
    public const int TierMergeTutorialSchemaVersion = 9;
    public const int UltimateTutorialSchemaVersion = 10;
    public const int LocationDependenceTutorialSchemaVersion = 11;

    private const int LegacyBackpackToShopDragValue = 7;
    private const int TierMergeBackpackToShopDragValue = 10;
    private const int UltimateBackpackToShopDragValue = 11;

    // Whoever has come this far needs no lessons in merging.
    private const int LevelAfterTierMergeTutorialIndex = 2;

    public static GameplayTutorialStepType Migrate(
        int rawValue, int sourceSchemaVersion, int currentLevelIndex, bool hasUsedBackpackToShopDrag) => sourceSchemaVersion switch
    {
        >= LocationDependenceTutorialSchemaVersion => NormalizeCurrent(rawValue),
        UltimateTutorialSchemaVersion =>
            MigrateNumbered(rawValue, UltimateBackpackToShopDragValue, (int)GameplayTutorialStepType.ActivateUltimate),
        TierMergeTutorialSchemaVersion =>
            MigrateNumbered(rawValue, TierMergeBackpackToShopDragValue, (int)GameplayTutorialStepType.MergeTier4),
        _ when hasUsedBackpackToShopDrag => GameplayTutorialStepType.BackpackToShopDrag,
        _ => MigrateNumbered(
            rawValue,
            LegacyBackpackToShopDragValue,
            currentLevelIndex >= LevelAfterTierMergeTutorialIndex ? (int)GameplayTutorialStepType.NextWave : null),
    };

    /// <summary>
    /// The step of a current save. A tutorial interrupted in the lesson on locations resumes after it; an unknown number stands
    /// for a finished tutorial.
    /// </summary>
    public static GameplayTutorialStepType NormalizeCurrent(int rawValue)
    {
        var step = (GameplayTutorialStepType)rawValue;
        if (step == GameplayTutorialStepType.LocationDependence) return GameplayTutorialStepType.LocationDependenceDescription;
        return Enum.IsDefined(step) ? step : GameplayTutorialStepType.BackpackToShopDrag;
    }

    private static GameplayTutorialStepType MigrateNumbered(int rawValue, int firstFinishedValue, int? lastLessonValue)
    {
        if (rawValue < 0 || rawValue >= firstFinishedValue) return GameplayTutorialStepType.BackpackToShopDrag;
        return rawValue == lastLessonValue ? GameplayTutorialStepType.LocationDependenceDescription : (GameplayTutorialStepType)rawValue;
    }
}
