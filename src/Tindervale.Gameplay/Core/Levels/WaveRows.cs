namespace Tindervale.Gameplay.Core.Levels;

/// <summary>Finds the waves in a level's table, where each takes one or more rows that follow each other.</summary>
public static class WaveRows
{
    /// <summary>The first row of a wave; -1 if the table does not have it.</summary>
    public static int IndexOf(IReadOnlyList<WaveRowConfigData?>? rows, int roundId, int waveId)
    {
        for (var i = 0; i < rows?.Count; i++)
        {
            if (rows[i] is { } row && row.roundId == roundId && row.waveId == waveId) return i;
        }

        return -1;
    }

    /// <summary>How many waves the table has, or how many of them begin before a row.</summary>
    public static int CountWaves(IReadOnlyList<WaveRowConfigData?>? rows, int endIndex = int.MaxValue)
    {
        var count = 0;
        WaveRowConfigData? last = null;
        for (var i = 0; i < rows?.Count && i < endIndex; i++)
        {
            if (rows[i] is not { } row) continue;
            if (last is null || row.roundId != last.roundId || row.waveId != last.waveId) count++;
            last = row;
        }

        return count;
    }
}
