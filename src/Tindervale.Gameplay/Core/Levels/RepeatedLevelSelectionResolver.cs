namespace Tindervale.Gameplay.Core.Levels;

/// <summary>
/// Chooses which authored level stands in once the player has won them all. The choice is saved, so that a repeated
/// level stays the same until it is won.
/// </summary>
public static class RepeatedLevelSelectionResolver
{
    public const int FirstRepeatedLevelIndex = 100;
    public const int FirstTemplateLevelIndex = 29;
    public const int LastTemplateLevelIndex = 99;

    public static bool IsRepeatedLevel(int logicalLevelIndex) => logicalLevelIndex >= FirstRepeatedLevelIndex;

    /// <param name="randomRange">Returns a random integer; the lower bound is inclusive, the upper exclusive.</param>
    public static bool TryResolveTemplateLevelIndex(
        int logicalLevelIndex,
        int savedTemplateLevelIndex,
        int availableLevelCount,
        Func<int, int, int>? randomRange,
        out int templateLevelIndex)
    {
        templateLevelIndex = logicalLevelIndex;
        if (!IsRepeatedLevel(logicalLevelIndex))
        {
            return LevelIndexClampUtility.TryClamp(
                logicalLevelIndex, availableLevelCount, nameof(RepeatedLevelSelectionResolver), out templateLevelIndex);
        }

        if (availableLevelCount <= LastTemplateLevelIndex) return false;
        if (IsTemplate(savedTemplateLevelIndex))
        {
            templateLevelIndex = savedTemplateLevelIndex;
            return true;
        }

        if (randomRange is null) return false;
        templateLevelIndex = randomRange(FirstTemplateLevelIndex, LastTemplateLevelIndex + 1);
        return true;
    }

    /// <summary>Returns the level to show for an index, without drawing a new template.</summary>
    public static int ResolvePresentationTemplateLevelIndex(int logicalLevelIndex, int savedTemplateLevelIndex, int availableLevelCount)
    {
        var last = Math.Max(0, availableLevelCount - 1);
        if (!IsRepeatedLevel(logicalLevelIndex)) return Math.Clamp(logicalLevelIndex, 0, last);
        return IsTemplate(savedTemplateLevelIndex) ? savedTemplateLevelIndex : last;
    }

    private static bool IsTemplate(int levelIndex) => levelIndex is >= FirstTemplateLevelIndex and <= LastTemplateLevelIndex;
}
