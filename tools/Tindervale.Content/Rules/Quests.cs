using Tindervale.Content.Files;
using Tindervale.Gameplay.Meta.Quests;

namespace Tindervale.Content.Rules;

/// <summary>The game's built-in quests, made to fit its levels and its squad.</summary>
internal static class Quests
{
    private const string Factionless = "Corrosion";
    private const string PoisonFaction = "Poison";

    /// <summary>Targets that the first levels could not meet.</summary>
    private static readonly Dictionary<(QuestProgramType Program, int Id), int> s_targets = new()
    {
        [(QuestProgramType.Daily, 5)] = 2,
        [(QuestProgramType.Daily, 14)] = 5000,
        [(QuestProgramType.Daily, 20)] = 5,
        [(QuestProgramType.Daily, 24)] = 3,
        [(QuestProgramType.Daily, 29)] = 3,
        [(QuestProgramType.Daily, 34)] = 8000,
        [(QuestProgramType.Daily, 40)] = 6,
        [(QuestProgramType.Daily, 42)] = 8,
        [(QuestProgramType.Beginner, 41)] = 10,
        [(QuestProgramType.DailyFTUE, 6)] = 7,
        [(QuestProgramType.DailyFTUE, 7)] = 30000,
    };

    public static IContentRule[] Rules { get; } =
    [
        new RuledList("quests", "quests", ["program", "id"], () => QuestConfigSO.CreateRuntimeDefault().quests.Where(CanAlwaysBeDone).Select(Fit)),
        new RuledList("quests", "milestones", ["program", "id"], () => QuestConfigSO.CreateRuntimeDefault().milestones.Select(Fit)),
    ];

    /// <summary>Talents run out, and a day's last chest needs all of the day's quests.</summary>
    private static bool CanAlwaysBeDone(QuestConfigData quest) =>
        quest is not { program: QuestProgramType.Daily, eventType: QuestEventType.TalentUpgraded };

    private static QuestConfigData Fit(QuestConfigData quest)
    {
        if (quest.filterId == Factionless) quest.filterId = PoisonFaction;
        if (s_targets.TryGetValue((quest.program, quest.id), out var target)) quest.targetValue = target;
        quest.localizationKey = QuestTitles.TermOf(quest.eventType).FullKey;
        if (quest.filterId.Length > 0) quest.localizationKey = $"Quests/BATTLE_STARTED_WITH_{quest.filterId.ToUpperInvariant()}";

        // "Start a battle", not "Start 1 battles".
        if (quest is { targetValue: 1, eventType: not QuestEventType.AppLaunched }) quest.localizationKey += "_ONE";
        return quest;
    }

    /// <summary>The ads of the rewarded milestones are named after the numbers 3 to 5.</summary>
    private static QuestMilestoneConfigData Fit(QuestMilestoneConfigData milestone)
    {
        if (milestone.program == QuestProgramType.DailyRewarded) milestone.id += 2;
        return milestone;
    }
}
