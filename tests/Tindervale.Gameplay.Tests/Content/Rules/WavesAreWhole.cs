using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Activities;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Waves follow one another, pay in their first row only, and end each round with a boss.</summary>
internal sealed class WavesAreWhole : ContentRule
{
    /// <summary>More would lift the player over two levels of experience at once.</summary>
    private const int MostXp = 5;

    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var dungeons = content.ActivitiesConfig.Activities.OfType<DungeonActivityConfig>().Select(dungeon => dungeon.LevelDatabase!);
        return dungeons.Prepend(content.LevelDatabase).SelectMany(database => FindFaults(database, content));
    }

    private static IEnumerable<ContentFault> FindFaults(LevelDatabaseSO database, GameContent content)
    {
        var bosses = content.UnitDatabase.Units.Where(unit => unit.Definition.isBoss).Select(unit => unit.UnitId).Append("boss_random").ToHashSet();
        foreach (var (level, index) in database.Levels.Select((level, index) => (level, index)))
        {
            if (level.levelId != $"{index + 1}") yield return Fault("levelId", $"must be {index + 1}");
            var waves = level.data.GroupBy(row => row.waveId).ToList();
            if (!waves.Select(wave => wave.Key).SequenceEqual(Enumerable.Range(1, waves.Count))) yield return Fault("data", "waves must be 1, 2, 3 and so on");
            if (level.waveIndexReward3 != waves.Count) yield return Fault("waveIndexReward3", "must be the last wave");
            if (!(level.waveIndexReward1 < level.waveIndexReward2 && level.waveIndexReward2 < level.waveIndexReward3))
                yield return Fault("waveIndexReward1", "rewards must come one after the other");
            foreach (var wave in waves)
            {
                var place = $"data, wave {wave.Key}, ";
                var first = wave.First();
                if (first.waveReward <= 0 || first.waveXpReward is < 0 or > MostXp) yield return Fault(place + "waveReward", "must pay, but not too much experience");
                if (wave.Skip(1).Any(row => row.waveReward != 0 || row.waveXpReward != 0)) yield return Fault(place + "waveReward", "counts in the first row only");
                if (wave.Any(row => row.GetResolvedCycleCount() < 1 || row.Count_01 < 1 || row.HP_01 < 1)) yield return Fault(place + "Count_01", "a row brings nobody");
                var endsRound = waves.All(other => other.First().roundId != first.roundId || other.Key <= wave.Key);
                if (wave.Any(row => bosses.Contains(row.UnitID_01!)) != endsRound) yield return Fault(place + "UnitID_01", "the last wave of a round has the boss");
            }

            ContentFault Fault(string field, string text) => new($"{database.Name}, {level.levelId}, {field}", text);
        }
    }
}
