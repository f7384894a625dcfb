using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Meta.Quests;

/// <summary>Picks the quests of a day: the mandatory ones, then as many others as it takes for all points of the day.</summary>
internal static class DailyQuestSelection
{
    /// <summary>The points that the quests of a day must be worth together.</summary>
    public const int ActivityPointTarget = 100;

    /// <summary>Returns the chosen quests' ids. An event type repeats only after every other type had its turn.</summary>
    public static List<int> Build(IReadOnlyList<QuestConfigData> quests)
    {
        var ids = new List<int>();
        var points = 0;
        foreach (var quest in quests)
        {
            if (quest.IsMandatory) Take(quest);
        }

        List<List<QuestConfigData>> groups = [.. quests.Where(quest => !quest.IsMandatory).GroupBy(quest => quest.EventType).Select(group => group.ToList())];
        Shuffle(groups);
        while (points < ActivityPointTarget && groups.Count > 0)
        {
            foreach (var group in groups)
            {
                if (points >= ActivityPointTarget) break;
                var index = EngineRandom.Range(0, group.Count);
                Take(group[index]);
                group.RemoveAt(index);
            }

            groups.RemoveAll(group => group.Count == 0);
        }

        return ids;

        void Take(QuestConfigData quest)
        {
            ids.Add(quest.Id);
            points = Numbers.AddSaturated(points, quest.ActivityPoints);
        }
    }

    private static void Shuffle<T>(List<T> items)
    {
        for (var i = items.Count - 1; i > 0; i--)
        {
            var j = EngineRandom.Range(0, i + 1);
            (items[i], items[j]) = (items[j], items[i]);
        }
    }
}
