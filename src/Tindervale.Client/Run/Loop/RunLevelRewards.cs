using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Run.Loop;

/// <summary>
/// Unlocks the rewards that the menu gives for the waves of a level. Not for dungeons, whose stage numbers mean nothing there.
/// </summary>
internal sealed class RunLevelRewards(
    GameplayRuntimeController runtimeController, DungeonRunSessionService dungeons, LevelRewardCheckpointProgressStorage checkpoints,
    WaveRewardProgressStorage waves, WaveRewardsDatabaseSO? waveRewardsDatabase)
{
    public void ForgetOldLevels()
    {
        if (!dungeons.HasActiveLaunch) checkpoints.PruneToCurrentAndPreviousIncomplete(runtimeController.CurrentLevelIndex);
    }

    public void OpenLevelRewards(int completedWaveCount)
    {
        if (dungeons.HasActiveLaunch) return;
        if (runtimeController.CurrentLevelConfig is { } level)
        {
            ReadOnlySpan<int> requiredWaves = [level.waveIndexReward1, level.waveIndexReward2, level.waveIndexReward3];
            var checkpoint = LevelRewardCheckpointProgressStorage.FirstCheckpointIndex;
            foreach (var wave in requiredWaves)
            {
                if (wave > 0 && wave <= completedWaveCount) checkpoints.TryMarkOpen(runtimeController.CurrentLevelIndex, checkpoint);
                checkpoint++;
            }
        }

        OpenWaveRewards(completedWaveCount);
    }

    public void OpenWaveRewards(int completedWaveCount)
    {
        if (dungeons.HasActiveLaunch) return;
        var levelNumber = runtimeController.CurrentLevelIndex + 1;
        foreach (var reward in waveRewardsDatabase?.GetRewardsForLevel(levelNumber) ?? [])
        {
            if (reward.waveNumber > 0 && reward.waveNumber <= completedWaveCount) waves.TryMarkOpen(levelNumber, reward.waveNumber);
        }
    }
}
