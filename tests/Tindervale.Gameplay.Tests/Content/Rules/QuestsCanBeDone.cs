using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Meta.Quests;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Every day has enough quests, and they are worth all of its milestones.</summary>
internal sealed class QuestsCanBeDone : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var config = content.QuestConfig;
        if (config.DailyQuestsFTUE.Count != config.DailyQuestCount)
            yield return Fault("first day", $"has {config.DailyQuestsFTUE.Count} quests, not {config.DailyQuestCount}");
        if (config.DailyQuests.Count + config.DailyQuestsFTUE.Count + config.BeginnerQuests.Count != config.quests.Count)
            yield return Fault("quests", "some have no title, no id or that of another");
        foreach (var quest in config.DailyQuests.Where(quest => quest.EventType == QuestEventType.TalentUpgraded))
            yield return Fault($"daily {quest.Id}", "cannot be done once all talents are bought");

        (string Name, IReadOnlyList<QuestConfigData> Quests, IReadOnlyList<QuestMilestoneConfigData> Milestones)[] tracks =
        [
            ("days", config.DailyQuests, config.DailyMilestones),
            ("days, for ads", config.DailyQuests, config.DailyRewardedMilestones),
            ("first day", config.DailyQuestsFTUE, config.DailyQuestsFTUEMilestones),
            ("beginner event", config.BeginnerQuests, config.BeginnerMilestones),
        ];
        if (tracks.Sum(track => track.Milestones.Count) != config.milestones.Count)
            yield return Fault("milestones", "some have no id or that of another");
        foreach (var (name, quests, milestones) in tracks)
        {
            var points = quests.Sum(quest => quest.ActivityPoints);
            if (points < 100 || milestones.Count == 0 || milestones[^1].Threshold > 100)
                yield return Fault(name, $"{points} points for milestones up to {milestones.LastOrDefault()?.Threshold}; both must go with 100");
        }

        static ContentFault Fault(string record, string text) => new("quests, " + record, text);
    }
}
