/*
 * Keeps the quest table in two forms: public lists and settings as the content files give them,
 * and rows indexed by program for the game to read. RebuildRuntimeData derives the second from the
 * first; OnLoaded runs it, and TryGetQuest and TryGetMilestone run it on first use if nothing has
 * yet. The list properties do not, so they are empty before the first build. After a change to
 * quests or milestones, RebuildRuntimeData must run again. The day settings need no build: their
 * properties limit the raw fields at each read.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.Quests;

/// <summary>
/// GetButtonAvailability gives all three for the daily programs, but just Hidden or Open for the
/// beginner event.
/// </summary>
public enum QuestButtonAvailability
{
    Hidden = 0,

    /// <summary>Shown, but locked.</summary>
    Preview = 1,

    Open = 2,
}

/// <summary>The daily and beginner quests with their milestones, and the days on which their buttons appear.</summary>
public sealed partial class QuestConfigSO : DataAsset, IRewardProvider
{
    // The sheets that the table is imported from.
    public const string DailyQuestsSheetName = "DailyQuests";
    public const string DailyQuestsFTUESheetName = "DailyQuestsFTUE";
    public const string BeginnerQuestsSheetName = "BeginnerQuests";
    public const string MilestonesSheetName = "Milestones";

    // Where the table is imported from.
    public string sourceAction = "Perks";
    public string sourceDocumentUrl = "";

    // Content files refer to these fields by name.
    public int dailyQuestCount = 8;
    public int beginnerQuestDays = 7;
    public int beginnerGraceDays = 3;
    public int dailyButtonVisibleDay = 3;
    public int dailyButtonOpenDay = 5;
    public int beginnerButtonOpenDay = 1;
    public int beginnerButtonLastDay = 10;
    /// <summary>
    /// Raw rows, which may hold null, blank titles or repeated ids; RebuildRuntimeData filters
    /// them.
    /// </summary>
    public List<QuestConfigData> quests = [];
    public List<QuestMilestoneConfigData> milestones = [];

    /// <summary>
    /// One index per program, so two programs may use the same id. The text in brackets serves the
    /// duplicate warning.
    /// </summary>
    private readonly Rows<QuestConfigData> _dailyQuests = new("quest");
    private readonly Rows<QuestConfigData> _dailyQuestsFtue = new("quest");
    private readonly Rows<QuestConfigData> _beginnerQuests = new("quest");
    private readonly Rows<QuestMilestoneConfigData> _dailyMilestones = new("milestone");
    private readonly Rows<QuestMilestoneConfigData> _dailyFtueMilestones = new("milestone");
    private readonly Rows<QuestMilestoneConfigData> _dailyRewardedMilestones = new("milestone");
    private readonly Rows<QuestMilestoneConfigData> _beginnerMilestones = new("milestone");
    /// <summary>
    /// Stays true after the first build, so later edits of the raw lists are not noticed.
    /// </summary>
    private bool _isBuilt;

    /// <summary>How many quests the player's first day has.</summary>
    public int DailyQuestCount => Math.Max(1, dailyQuestCount);

    /// <summary>Days on which the beginner event opens new quests.</summary>
    public int BeginnerQuestDays => Math.Max(1, beginnerQuestDays);

    /// <summary>Days that the beginner event goes on after its last quests have opened.</summary>
    public int BeginnerGraceDays => Math.Max(0, beginnerGraceDays);

    /// <summary>
    /// By default 7 + 3 = 10 days; the sum is capped instead of overflowing.
    /// </summary>
    public int BeginnerEventDurationDays => Numbers.AddSaturated(BeginnerQuestDays, BeginnerGraceDays);

    // Game days, from 1.
    public int DailyButtonVisibleDay => Math.Max(1, dailyButtonVisibleDay);
    /// <summary>
    /// Never earlier than the visible day: with visible 6 and open 5 the button opens on day 6.
    /// </summary>
    public int DailyButtonOpenDay => Math.Max(DailyButtonVisibleDay, dailyButtonOpenDay);
    public int BeginnerButtonOpenDay => Math.Max(1, beginnerButtonOpenDay);
    /// <summary>
    /// Inclusive. If set before the opening day it becomes that day, which leaves the button open
    /// for one day.
    /// </summary>
    public int BeginnerButtonLastDay => Math.Max(BeginnerButtonOpenDay, beginnerButtonLastDay);

    /// <summary>
    /// These hand out the live lists, which a rebuild empties and refills in place.
    /// </summary>
    public IReadOnlyList<QuestConfigData> DailyQuests => _dailyQuests.List;
    public IReadOnlyList<QuestConfigData> DailyQuestsFTUE => _dailyQuestsFtue.List;
    public IReadOnlyList<QuestConfigData> BeginnerQuests => _beginnerQuests.List;

    // Milestones lie in the order of their thresholds.
    public IReadOnlyList<QuestMilestoneConfigData> DailyMilestones => _dailyMilestones.List;
    public IReadOnlyList<QuestMilestoneConfigData> DailyQuestsFTUEMilestones => _dailyFtueMilestones.List;
    public IReadOnlyList<QuestMilestoneConfigData> DailyRewardedMilestones => _dailyRewardedMilestones.List;
    public IReadOnlyList<QuestMilestoneConfigData> BeginnerMilestones => _beginnerMilestones.List;

    /// <summary>The quests that the game has when nobody authored others.</summary>
    public static QuestConfigSO CreateRuntimeDefault()
    {
        var config = new QuestConfigSO { Name = "QuestConfig_RuntimeDefault" };
        config.AddDefaultData();
        config.RebuildRuntimeData();
        return config;
    }

    public override void OnLoaded() => RebuildRuntimeData();

    /// <summary>Sorts the authored rows by program. Rows without id or title are left out.</summary>
    public void RebuildRuntimeData()
    {
        _isBuilt = true;
        // Without this a second build would meet the rows of the first and report each as a
        // duplicate.
        foreach (var rows in (Rows<QuestConfigData>[])[_dailyQuests, _dailyQuestsFtue, _beginnerQuests]) rows.Clear();
        foreach (var quest in quests)
        {
            // Blank titles are dropped here, ids below 1 and repeated ids in Rows.Add.
            if (quest is not null && !string.IsNullOrWhiteSpace(quest.LocalizationKey)) QuestsOf(quest.Program).Add(quest.Id, quest, this);
        }

        Rows<QuestMilestoneConfigData>[] tracks = [_dailyMilestones, _dailyFtueMilestones, _dailyRewardedMilestones, _beginnerMilestones];
        foreach (var track in tracks) track.Clear();
        foreach (var milestone in milestones)
        {
            if (milestone is not null) MilestonesOf(milestone.Program).Add(milestone.Id, milestone, this);
        }

        // Sorting waits until all rows are in. List.Sort is not stable, so milestones with equal
        // thresholds have no guaranteed order.
        foreach (var track in tracks) track.List.Sort((a, b) => a.Threshold.CompareTo(b.Threshold));
    }

    public bool TryGetQuest(QuestProgramType program, int id, [NotNullWhen(true)] out QuestConfigData? quest)
    {
        if (!_isBuilt) RebuildRuntimeData();
        return QuestsOf(program).ById.TryGetValue(id, out quest);
    }

    public bool TryGetMilestone(QuestProgramType program, int id, [NotNullWhen(true)] out QuestMilestoneConfigData? milestone)
    {
        if (!_isBuilt) RebuildRuntimeData();
        return MilestonesOf(program).ById.TryGetValue(id, out milestone);
    }

    /// <param name="playerDay">The player's game day, from 1.</param>
    public QuestButtonAvailability GetButtonAvailability(QuestProgramType program, int playerDay, bool isBeginnerEventAvailable)
    {
        playerDay = Math.Max(1, playerDay);
        if (program == QuestProgramType.Beginner)
        {
            // Both ends count: by default the button is open from day 1 through day 10 while the
            // event is available.
            var isOpen = isBeginnerEventAvailable && playerDay >= BeginnerButtonOpenDay && playerDay <= BeginnerButtonLastDay;
            return isOpen ? QuestButtonAvailability.Open : QuestButtonAvailability.Hidden;
        }

        // Open can be tested first, as its day is never before the visible one. With the defaults,
        // day 2 gives Hidden, day 4 Preview and day 5 Open.
        if (playerDay >= DailyButtonOpenDay) return QuestButtonAvailability.Open;
        return playerDay >= DailyButtonVisibleDay ? QuestButtonAvailability.Preview : QuestButtonAvailability.Hidden;
    }

    /// <summary>Lists the rewards of all milestones, skipping those that do not parse.</summary>
    public IEnumerable<Reward> GetRewards()
    {
        // Reads the raw list, so it needs no build and also lists milestones that the index leaves
        // out as duplicates.
        foreach (var milestone in milestones)
        {
            if (milestone is not null && RewardNamespaceIdParser.TryParse(milestone.RewardType, milestone.RewardAmount, out var reward, out _))
                yield return reward;
        }
    }

    /// <summary>
    /// DailyRewarded has milestones but no quest rows of its own, so here it falls to the beginner
    /// rows.
    /// </summary>
    private Rows<QuestConfigData> QuestsOf(QuestProgramType program) => program switch
    {
        QuestProgramType.Daily => _dailyQuests,
        QuestProgramType.DailyFTUE => _dailyQuestsFtue,
        _ => _beginnerQuests,
    };

    private Rows<QuestMilestoneConfigData> MilestonesOf(QuestProgramType program) => program switch
    {
        QuestProgramType.Daily => _dailyMilestones,
        QuestProgramType.DailyFTUE => _dailyFtueMilestones,
        QuestProgramType.DailyRewarded => _dailyRewardedMilestones,
        _ => _beginnerMilestones,
    };

    /// <summary>The rows of one program. Of two with one id the first counts.</summary>
    private sealed class Rows<T>(string name)
    {
        public List<T> List { get; } = [];

        public Dictionary<int, T> ById { get; } = [];

        public void Clear()
        {
            List.Clear();
            ById.Clear();
        }

        /// <summary>
        /// TryAdd decides for both collections, so the list and the dictionary hold the same rows.
        /// If two rows have id 3, the second gets a warning and is in neither.
        /// </summary>
        public void Add(int id, T row, QuestConfigSO config)
        {
            if (id < 1) return;
            if (ById.TryAdd(id, row)) List.Add(row);
            else Log.Warning($"QuestConfigSO found duplicate {name} id '{id}'.", config);
        }
    }
}
