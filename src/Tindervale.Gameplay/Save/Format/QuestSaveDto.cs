/*
 * Carries the quest state of the save for the daily and the beginner program: quests, progress,
 * activity points and claimed milestones. EnsureInitialized, called by ProgressSaveDto, clamps
 * counters to 0 and passes the lists through two helpers that replace null and drop entries
 * without a valid id. Each list is repaired on its own; nothing compares one with another.
 */
using Tindervale.Gameplay.Meta.Quests;

namespace Tindervale.Gameplay.Save.Format;

public sealed class QuestSaveDto
{
    public string DailyCycleKey { get; set; } = "";
    public int DailyRotationIndex { get; set; }
    public List<int> DailyQuestIds { get; set; } = [];
    public int DailyActivityPoints { get; set; }
    public List<QuestProgressSaveDto?> DailyProgress { get; set; } = [];
    public List<int> DailyClaimedMilestoneIds { get; set; } = [];
    public List<int> DailyRewardedClaimedMilestoneIds { get; set; } = [];
    public List<QuestResolvedMilestoneRewardSaveDto?> ResolvedMilestoneRewards { get; set; } = [];
    public int BeginnerActivityPoints { get; set; }
    public List<QuestProgressSaveDto?> BeginnerProgress { get; set; } = [];
    public List<int> BeginnerClaimedMilestoneIds { get; set; } = [];

    public void EnsureInitialized()
    {
        DailyCycleKey ??= "";
        DailyRotationIndex = Math.Max(0, DailyRotationIndex);
        DailyActivityPoints = Math.Max(0, DailyActivityPoints);
        BeginnerActivityPoints = Math.Max(0, BeginnerActivityPoints);
        DailyQuestIds = RemoveInvalidIds(DailyQuestIds);
        DailyProgress = NormalizeProgress(DailyProgress);
        DailyClaimedMilestoneIds = RemoveInvalidIds(DailyClaimedMilestoneIds);
        DailyRewardedClaimedMilestoneIds = RemoveInvalidIds(DailyRewardedClaimedMilestoneIds);
        ResolvedMilestoneRewards ??= [];
        // The null test must come first, as the others read the entry. Program is not checked.
        ResolvedMilestoneRewards.RemoveAll(reward => reward is null || reward.MilestoneId < 1 || string.IsNullOrWhiteSpace(reward.RewardId));
        BeginnerProgress = NormalizeProgress(BeginnerProgress);
        BeginnerClaimedMilestoneIds = RemoveInvalidIds(BeginnerClaimedMilestoneIds);
    }

    /// <summary>
    /// Cleans the given list in place and returns it, because a list newly made for null reaches
    /// the property only through the caller's assignment. Ids count from 1: 3, 0, -1, 3 becomes 3,
    /// 3, with the duplicate kept.
    /// </summary>
    private static List<int> RemoveInvalidIds(List<int>? ids)
    {
        ids ??= [];
        ids.RemoveAll(id => id < 1);
        return ids;
    }

    private static List<QuestProgressSaveDto?> NormalizeProgress(List<QuestProgressSaveDto?>? entries)
    {
        entries ??= [];
        entries.RemoveAll(entry => entry is null || entry.QuestId < 1);
        // Null entries are gone by now, so the entry can be used directly. A progress of -5
        // becomes 0; there is no upper limit.
        foreach (var entry in entries) entry!.Progress = Math.Max(0, entry.Progress);
        return entries;
    }
}

public sealed class QuestProgressSaveDto
{
    public int QuestId { get; set; }
    public int Progress { get; set; }
    public bool Claimed { get; set; }
}

public sealed class QuestResolvedMilestoneRewardSaveDto
{
    /// <summary>A <see cref="QuestProgramType"/>.</summary>
    public int Program { get; set; }

    public int MilestoneId { get; set; }
    public string? RewardId { get; set; } = "";
}
