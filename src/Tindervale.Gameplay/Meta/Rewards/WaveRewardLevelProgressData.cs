namespace Tindervale.Gameplay.Meta.Rewards;

public enum WaveRewardProgressState
{
    Locked = 0,
    Open = 1,
    Claimed = 2,
}

/// <summary>How far the player has come with the wave rewards of one level. Saved.</summary>
public sealed class WaveRewardLevelProgressData
{
    /// <summary>Number of the level, from 1.</summary>
    public int LevelNumber { get; set; }

    /// <summary>Waves whose reward is open or claimed; locked ones are left out.</summary>
    public List<WaveRewardProgressEntryData> Waves { get; set; } = [];

    public WaveRewardProgressState GetWaveState(int waveNumber)
    {
        var index = IndexOf(waveNumber);
        return index < 0 ? WaveRewardProgressState.Locked : Waves[index].State;
    }

    public void SetWaveState(int waveNumber, WaveRewardProgressState state)
    {
        if (waveNumber < 1) return;
        Waves ??= [];
        var index = IndexOf(waveNumber);
        if (state == WaveRewardProgressState.Locked)
        {
            if (index >= 0) Waves.RemoveAt(index);
        }
        else if (index >= 0)
        {
            Waves[index].State = state;
        }
        else
        {
            Waves.Add(new WaveRewardProgressEntryData { WaveNumber = waveNumber, State = state });
        }
    }

    public bool HasAnyProgress() => Waves is { Count: > 0 };

    /// <summary>A copy without locked or invalid entries.</summary>
    public WaveRewardLevelProgressData Clone()
    {
        var clone = new WaveRewardLevelProgressData { LevelNumber = LevelNumber };
        if (Waves is null) return clone;
        foreach (var wave in Waves)
        {
            if (wave is { WaveNumber: > 0, State: not WaveRewardProgressState.Locked })
                clone.Waves.Add(new WaveRewardProgressEntryData { WaveNumber = wave.WaveNumber, State = wave.State });
        }

        return clone;
    }

    private int IndexOf(int waveNumber)
    {
        if (waveNumber < 1 || Waves is null) return -1;
        for (var i = 0; i < Waves.Count; i++)
        {
            if (Waves[i] is { } wave && wave.WaveNumber == waveNumber) return i;
        }

        return -1;
    }
}

public sealed class WaveRewardProgressEntryData
{
    /// <summary>Number of the wave within its level, from 1.</summary>
    public int WaveNumber { get; set; }

    public WaveRewardProgressState State { get; set; }
}
