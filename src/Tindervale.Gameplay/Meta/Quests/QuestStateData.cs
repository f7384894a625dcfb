/*
 * Keeps quest progress, activity points, claimed milestones and drawn rewards in memory for
 * QuestController, which reaches them through its State property. ReplaceData fills the state from
 * a save, ResetDaily empties the daily part and sets the new day's quests, and between the two
 * GetOrCreateProgress hands out the entries that reports advance. ProgressOf and
 * ClaimedMilestonesOf choose the list for a program, so a rule about which programs share data
 * belongs there. Nothing here saves or raises an event; whoever changes the state must do that.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Meta.Quests;

/// <summary>
/// The saved state of all quest programs. The daily part lasts one calendar day, the beginner part for good. What may be
/// claimed or reported is decided elsewhere.
/// </summary>
public sealed class QuestStateData
{
    private List<int> _dailyQuestIds = [];
    private List<QuestProgressStateData> _dailyProgress = [];
    private List<int> _dailyClaimedMilestoneIds = [];
    private List<int> _dailyRewardedClaimedMilestoneIds = [];
    private List<QuestResolvedMilestoneRewardStateData> _resolvedMilestoneRewards = [];
    private List<QuestProgressStateData> _beginnerProgress = [];
    private List<int> _beginnerClaimedMilestoneIds = [];

    /// <summary>The day of the current daily part as "yyyy-MM-dd"; empty before the first.</summary>
    public string DailyCycleKey { get; private set; } = "";

    public int DailyRotationIndex { get; private set; }
    public IReadOnlyList<int> DailyQuestIds => _dailyQuestIds;

    /// <summary>One pool for the day's quests and both rows of daily milestones.</summary>
    public int DailyActivityPoints { get; private set; }

    /// <summary>
    /// A view of the live list, not a copy: later additions show up in it, and adding an entry
    /// while a caller enumerates it breaks that loop. ReplaceData swaps the list, so a view kept
    /// from before goes stale.
    /// </summary>
    public IReadOnlyList<QuestProgressStateData> DailyProgress => _dailyProgress;
    public IReadOnlyList<int> DailyClaimedMilestoneIds => _dailyClaimedMilestoneIds;
    public IReadOnlyList<int> DailyRewardedClaimedMilestoneIds => _dailyRewardedClaimedMilestoneIds;
    public IReadOnlyList<QuestResolvedMilestoneRewardStateData> ResolvedMilestoneRewards => _resolvedMilestoneRewards;
    public int BeginnerActivityPoints { get; private set; }
    public IReadOnlyList<QuestProgressStateData> BeginnerProgress => _beginnerProgress;
    public IReadOnlyList<int> BeginnerClaimedMilestoneIds => _beginnerClaimedMilestoneIds;

    /// <summary>
    /// A negative current value counts as 0 first, so -5 plus 3 gives 3.
    /// </summary>
    public static int AddClamped(int current, int amount) => Numbers.AddSaturated(Math.Max(0, current), amount);

    /// <summary>Takes over the lists of a loaded save and drops what has no valid id.</summary>
    public void ReplaceData(
        string? dailyCycleKey,
        int dailyRotationIndex,
        List<int>? dailyQuestIds,
        int dailyActivityPoints,
        List<QuestProgressStateData>? dailyProgress,
        List<int>? dailyClaimedMilestoneIds,
        List<int>? dailyRewardedClaimedMilestoneIds,
        List<QuestResolvedMilestoneRewardStateData>? resolvedMilestoneRewards,
        int beginnerActivityPoints,
        List<QuestProgressStateData>? beginnerProgress,
        List<int>? beginnerClaimedMilestoneIds)
    {
        DailyCycleKey = dailyCycleKey ?? "";
        DailyRotationIndex = Math.Max(0, dailyRotationIndex);
        // The helper filters the caller's own list and keeps it, so the caller must not go on
        // using the list it passed in.
        _dailyQuestIds = WithValidIds(dailyQuestIds);
        DailyActivityPoints = Math.Max(0, dailyActivityPoints);
        _dailyProgress = WithValidIds(dailyProgress);
        _dailyClaimedMilestoneIds = WithValidIds(dailyClaimedMilestoneIds);
        _dailyRewardedClaimedMilestoneIds = WithValidIds(dailyRewardedClaimedMilestoneIds);
        _resolvedMilestoneRewards = resolvedMilestoneRewards ?? [];
        BeginnerActivityPoints = Math.Max(0, beginnerActivityPoints);
        _beginnerProgress = WithValidIds(beginnerProgress);
        _beginnerClaimedMilestoneIds = WithValidIds(beginnerClaimedMilestoneIds);
    }

    /// <summary>Begins a new day; the beginner event goes on.</summary>
    public void ResetDaily(string? cycleKey, int rotationIndex, IEnumerable<int> questIds)
    {
        DailyCycleKey = cycleKey ?? "";
        DailyRotationIndex = Math.Max(0, rotationIndex);
        // The spread runs the sequence here, once, into a new list. The controller passes a lazy
        // query, which must not be kept and run again later.
        _dailyQuestIds = WithValidIds([.. questIds]);
        DailyActivityPoints = 0;
        // Emptied in place, so views handed out earlier become empty too.
        _dailyProgress.Clear();
        _dailyClaimedMilestoneIds.Clear();
        _dailyRewardedClaimedMilestoneIds.Clear();
        _resolvedMilestoneRewards.Clear();
    }

    /// <summary>
    /// Expects an id from 1. The entry stores a negative id as 0, so a later search for that id
    /// would miss it and add another entry.
    /// </summary>
    public QuestProgressStateData GetOrCreateProgress(QuestProgramType program, int questId)
    {
        if (FindProgress(program, questId) is { } progress) return progress;
        progress = new QuestProgressStateData(questId, 0, claimed: false);
        ProgressOf(program).Add(progress);
        return progress;
    }

    public bool IsDailyQuest(int questId) => _dailyQuestIds.Contains(questId);

    /// <summary>
    /// Null means that nothing was counted yet; the controller's GetProgress turns that into 0.
    /// </summary>
    public QuestProgressStateData? FindProgress(QuestProgramType program, int questId)
    {
        // PERF: asked at every hit of a battle, so there is no closure.
        foreach (var progress in ProgressOf(program))
        {
            if (progress.QuestId == questId) return progress;
        }

        return null;
    }

    public IReadOnlyList<QuestProgressStateData> GetProgressEntries(QuestProgramType program) => ProgressOf(program);

    /// <summary>
    /// Returns true for any positive amount, and leaves both totals alone for zero or less.
    /// </summary>
    public bool AddActivityPoints(QuestProgramType program, int amount)
    {
        if (amount <= 0) return false;
        if (IsDaily(program)) DailyActivityPoints = AddClamped(DailyActivityPoints, amount);
        else BeginnerActivityPoints = AddClamped(BeginnerActivityPoints, amount);
        return true;
    }

    public bool IsMilestoneClaimed(QuestProgramType program, int milestoneId) => ClaimedMilestonesOf(program).Contains(milestoneId);

    public IReadOnlyList<int> GetClaimedMilestoneIds(QuestProgramType program) => ClaimedMilestonesOf(program);

    public bool TryMarkMilestoneClaimed(QuestProgramType program, int milestoneId)
    {
        // An id below 1 is refused because the next load would drop it, and the claim with it. The
        // second claim of an id returns false, so the list holds no duplicates from here.
        if (milestoneId < 1 || IsMilestoneClaimed(program, milestoneId)) return false;
        ClaimedMilestonesOf(program).Add(milestoneId);
        return true;
    }

    /// <summary>Returns the currency drawn for the milestone; empty if none was drawn yet.</summary>
    public string GetResolvedMilestoneReward(QuestProgramType program, int milestoneId) =>
        FindResolvedReward(program, milestoneId)?.RewardId ?? "";

    public bool SetResolvedMilestoneReward(QuestProgramType program, int milestoneId, string? rewardId)
    {
        // A blank id is refused because GetResolvedMilestoneReward uses the empty string to say
        // that nothing was drawn.
        if (milestoneId < 1 || string.IsNullOrWhiteSpace(rewardId)) return false;
        // An existing draw is overwritten, and setting the same id again returns false.
        if (FindResolvedReward(program, milestoneId) is { } reward) return reward.SetRewardId(rewardId);
        _resolvedMilestoneRewards.Add(new QuestResolvedMilestoneRewardStateData(program, milestoneId, rewardId));
        return true;
    }

    private static bool IsDaily(QuestProgramType program) => program is QuestProgramType.Daily or QuestProgramType.DailyFTUE;

    private static List<int> WithValidIds(List<int>? ids)
    {
        ids ??= [];
        ids.RemoveAll(id => id < 1);
        return ids;
    }

    private static List<QuestProgressStateData> WithValidIds(List<QuestProgressStateData>? entries)
    {
        entries ??= [];
        // The entry's constructor has already raised negative ids to 0, so this drops them
        // together with the zeros.
        entries.RemoveAll(entry => entry.QuestId < 1);
        return entries;
    }

    /// <summary>
    /// Daily and DailyFTUE share one list, so a quest id used in both would find the same entry.
    /// The return type stays List, whose enumerator is a struct; through an interface the loop in
    /// FindProgress would allocate one at each hit.
    /// </summary>
    private List<QuestProgressStateData> ProgressOf(QuestProgramType program) =>
        IsDaily(program) ? _dailyProgress : _beginnerProgress;

    /// <summary>
    /// The two rows of daily milestones are claimed apart: claiming id 3 under Daily leaves id 3
    /// open under DailyRewarded.
    /// </summary>
    private List<int> ClaimedMilestonesOf(QuestProgramType program) => program switch
    {
        QuestProgramType.Daily or QuestProgramType.DailyFTUE => _dailyClaimedMilestoneIds,
        QuestProgramType.DailyRewarded => _dailyRewardedClaimedMilestoneIds,
        _ => _beginnerClaimedMilestoneIds,
    };

    /// <summary>
    /// Matches the exact program, unlike the claimed lists: Daily and DailyFTUE each keep their own
    /// draw for the same milestone id.
    /// </summary>
    private QuestResolvedMilestoneRewardStateData? FindResolvedReward(QuestProgramType program, int milestoneId) =>
        _resolvedMilestoneRewards.Find(r => r.Program == program && r.MilestoneId == milestoneId);
}
