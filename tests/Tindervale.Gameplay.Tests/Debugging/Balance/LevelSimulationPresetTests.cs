/*
 * Checks that a simulation preset holds one snapshot and one reference per wave, replacing an
 * entry when its key comes again, and that ResetRecording empties both lists.
 */
using Tindervale.Gameplay.Debugging.Balance;
using Xunit;

namespace Tindervale.Gameplay.Tests.Debugging.Balance;

public sealed class LevelSimulationPresetTests
{
    [Fact]
    public void Each_wave_is_kept_once()
    {
        // Starting from null, the lookup must answer false and the first upsert must make the
        // list.
        var preset = new LevelSimulationPresetSO { referenceWaveReports = null };
        preset.UpsertWaveSnapshot(new LevelSimulationWaveSnapshot { waveKey = "wave_3", currentXp = 1 });
        // Keys match without regard to letter case, so this replaces the first snapshot.
        preset.UpsertWaveSnapshot(new LevelSimulationWaveSnapshot { waveKey = "Wave_3", currentXp = 2 });
        preset.UpsertWaveSnapshot(null);
        Assert.Equal(2, Assert.Single(preset.waveSnapshots).currentXp);

        Assert.False(preset.TryGetWaveReference("wave_3", out _));
        preset.UpsertWaveReference(new LevelSimulationWaveReference { waveKey = " " });
        preset.UpsertWaveReference(new LevelSimulationWaveReference { waveKey = "wave_3", enemiesKilled = 7 });
        Assert.True(preset.TryGetWaveReference("WAVE_3", out var reference));
        Assert.Equal(7, reference.enemiesKilled);

        preset.ResetRecording(4, "level_005", "meadow");
        Assert.Empty(preset.waveSnapshots);
        Assert.Empty(preset.referenceWaveReports!);
        Assert.Equal("level_005", preset.levelId);
    }
}
