using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Meta.Quests;

// Counts what happens in the game. Battles report every hit, so nothing here may allocate.
public sealed partial class QuestController
{
    private enum Advancement
    {
        None,
        Progress,
        Completion,
    }

    /// <summary>Reports an event whose amount is added to the progress of matching quests.</summary>
    public void ReportProgress(QuestEventType eventType, int amount, string filterId) => Report(eventType, amount, filterId, isMaximum: false);

    /// <summary>Reports a value of which matching quests keep the maximum.</summary>
    public void ReportMaxProgress(QuestEventType eventType, int value, string filterId) => Report(eventType, value, filterId, isMaximum: true);

    private void Report(QuestEventType eventType, int value, string? filterId, bool isMaximum)
    {
        if (value < 1) return;
        EnsureCurrentDailyState();
        var advancement = Advance(DailyProgram, eventType, value, filterId, isMaximum);
        if (IsBeginnerEventAvailable)
        {
            var beginner = Advance(QuestProgramType.Beginner, eventType, value, filterId, isMaximum);
            if (beginner > advancement) advancement = beginner;
        }

        if (advancement == Advancement.None) return;

        // PERF: a save takes milliseconds, and these come many times a second. Their progress goes with the next save.
        var isFrequent = eventType is QuestEventType.EnemyKilled or QuestEventType.DamageDealt or QuestEventType.RunCurrencyEarned;
        if (isFrequent && advancement == Advancement.Progress) Changed?.Invoke();
        else NotifyChanged();
    }

    private Advancement Advance(QuestProgramType program, QuestEventType eventType, int value, string? filterId, bool isMaximum)
    {
        var advancement = Advancement.None;
        var unlockedBeginnerDay = UnlockedBeginnerDay;
        var quests = QuestsOf(program);
        for (var i = 0; i < quests.Count; i++)
        {
            var quest = quests[i];
            if (quest.EventType != eventType || quest.Program != program) continue;
            if (!IsActive(quest, unlockedBeginnerDay) || !Matches(quest.FilterId, filterId)) continue;
            var progress = State.GetOrCreateProgress(program, quest.Id);
            if (progress.Claimed || progress.Progress >= quest.TargetValue) continue;
            var counted = isMaximum ? Math.Max(progress.Progress, value) : Numbers.AddSaturated(progress.Progress, value);
            if (!progress.SetProgress(Math.Min(counted, quest.TargetValue))) continue;
            if (progress.Progress == quest.TargetValue) advancement = Advancement.Completion;
            else if (advancement == Advancement.None) advancement = Advancement.Progress;
        }

        return advancement;
    }

    private static bool Matches(string wantedFilterId, string? filterId) =>
        string.IsNullOrWhiteSpace(wantedFilterId) || wantedFilterId.Equals(filterId, StringComparison.OrdinalIgnoreCase);
}
