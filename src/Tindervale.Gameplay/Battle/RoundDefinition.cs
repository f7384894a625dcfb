using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Battle;

/// <summary>A round of a level: its waves in order, the last of them the boss wave.</summary>
public sealed record RoundDefinition(int RoundId, IReadOnlyList<WaveDefinition> Waves)
{
    /// <summary>Groups a level's rows; they may be listed in any order.</summary>
    public static List<RoundDefinition> Build(IEnumerable<WaveRowConfigData?>? waveRows)
    {
        var rounds = new List<RoundDefinition>();
        foreach (var round in (waveRows ?? []).OfType<WaveRowConfigData>().GroupBy(row => row.roundId).OrderBy(round => round.Key))
        {
            var waves = round.GroupBy(row => row.waveId).OrderBy(wave => wave.Key).ToList();
            rounds.Add(new RoundDefinition(
                round.Key, waves.ConvertAll(wave => WaveDefinition.Build([.. wave], isBossWave: wave.Key == waves[^1].Key))));
        }

        return rounds;
    }
}

/// <summary>One wave. Its rewards come from its first row only.</summary>
/// <param name="IsBossWave">The last wave of its round, whatever enemies it brings.</param>
public sealed record WaveDefinition(
    int RoundId, int WaveId, IReadOnlyList<WaveRowConfigData> Rows, bool IsBossWave, int WaveReward, int WaveXpReward)
{
    internal static WaveDefinition Build(List<WaveRowConfigData> rows, bool isBossWave)
    {
        var first = rows[0];
        var place = FormattableString.Invariant($"wave roundId={first.roundId}, waveId={first.waveId}");
        var waveReward = first.GetResolvedWaveReward();
        if (waveReward < 1)
        {
            Log.Error($"waveReward must be set on the first row of {place}.");
            waveReward = 0;
        }

        foreach (var row in rows.Skip(1))
        {
            if (row.GetResolvedWaveReward() != 0) LogExtraValue("waveReward", place, row);
            if (row.GetResolvedWaveXpReward() != 0) LogExtraValue("waveXpReward", place, row);
        }

        return new WaveDefinition(
            first.roundId, first.waveId, rows, isBossWave, waveReward, Math.Max(0, first.GetResolvedWaveXpReward()));
    }

    private static void LogExtraValue(string field, string place, WaveRowConfigData row) => Log.Error(
        $"{field} is allowed only on the first row of {place}. Extra value on rowId={row.GetDebugRowId()} will be ignored.");
}
