using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Core.Levels;

public static class LevelIndexClampUtility
{
    /// <summary>Brings an index into the range of the levels that exist; false when there are none.</summary>
    public static bool TryClamp(int requestedLevelIndex, int availableLevelCount, string ownerLabel, out int clampedLevelIndex)
    {
        clampedLevelIndex = 0;
        if (availableLevelCount < 1)
        {
            Log.Error(ownerLabel + " cannot continue because there are no available levels.");
            return false;
        }

        clampedLevelIndex = Math.Clamp(requestedLevelIndex, 0, availableLevelCount - 1);
        return true;
    }
}
