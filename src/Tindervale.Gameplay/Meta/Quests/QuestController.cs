using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Quests;

/// <summary>
/// Runs the quest programs: chooses the quests of each day, counts what happens in the game for them, and lets the player
/// claim. "Daily" always means the quests of today, which on the player's first day are a program of their own.
/// </summary>
public sealed partial class QuestController : IQuestProgress
{
    private readonly QuestConfigSO _config;
    private readonly PlayerMetaSaveData _save;
    private readonly RewardService _rewardService;
    private readonly DateTimeService _dateTimeService;
    private readonly Func<int> _getPlayerDay;
    private readonly Action? _saveAction;

    private bool _isInitialized;

    // The program that goes on although the clock was set back to a day with the other one.
    private QuestProgramType? _keptDailyProgram;

    /// <param name="getPlayerDay">The player's game day, from 1.</param>
    /// <param name="saveAction">Asks for a save.</param>
    public QuestController(
        QuestConfigSO config, PlayerMetaSaveData save, RewardService rewardService, DateTimeService dateTimeService, Func<int> getPlayerDay,
        Action? saveAction = null)
    {
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(save);
        ArgumentNullException.ThrowIfNull(rewardService);
        ArgumentNullException.ThrowIfNull(dateTimeService);
        ArgumentNullException.ThrowIfNull(getPlayerDay);
        _config = config;
        _save = save;
        _rewardService = rewardService;
        _dateTimeService = dateTimeService;
        _getPlayerDay = getPlayerDay;
        _saveAction = saveAction;
    }

    /// <summary>Raised after progress, a claim or the start of a new day.</summary>
    public event Action? Changed;

    public QuestStateData State => _save.Quests;

    public int PlayerDay => Math.Max(1, _getPlayerDay());

    public bool IsBeginnerEventAvailable => PlayerDay <= _config.BeginnerEventDurationDays;

    /// <summary>The last day of the beginner event whose quests are open; 0 when the event is over.</summary>
    public int UnlockedBeginnerDay => PlayerDay is var day && day <= _config.BeginnerEventDurationDays ? Math.Min(_config.BeginnerQuestDays, day) : 0;

    private QuestProgramType DailyProgram =>
        _keptDailyProgram ?? (_config.DailyQuestsFTUE.Count > 0 && PlayerDay == 1 ? QuestProgramType.DailyFTUE : QuestProgramType.Daily);

    /// <summary>Call once, after the save is loaded.</summary>
    public void Initialize()
    {
        EnsureCurrentDailyState();
        _isInitialized = true;
        ReportProgress(QuestEventType.AppLaunched, 1, "");
    }

    /// <summary>Returns the program's active quests in the order of the authored table.</summary>
    public IReadOnlyList<QuestConfigData> GetActiveQuests(QuestProgramType program)
    {
        EnsureCurrentDailyState();
        var unlockedBeginnerDay = UnlockedBeginnerDay;
        return [.. QuestsOf(Resolve(program)).Where(quest => IsActive(quest, unlockedBeginnerDay))];
    }

    /// <summary>Finds a quest among today's daily quests.</summary>
    public bool TryGetActiveQuest(int questId, [NotNullWhen(true)] out QuestConfigData? quest)
    {
        quest = GetActiveQuests(QuestProgramType.Daily).FirstOrDefault(active => active.Id == questId);
        return quest is not null;
    }

    public int GetActivityPoints(QuestProgramType program)
    {
        EnsureCurrentDailyState();
        return program is QuestProgramType.Daily or QuestProgramType.DailyFTUE or QuestProgramType.DailyRewarded
            ? State.DailyActivityPoints
            : State.BeginnerActivityPoints;
    }

    public int GetProgress(QuestProgramType program, int questId)
    {
        EnsureCurrentDailyState();
        return State.FindProgress(Resolve(program), questId)?.Progress ?? 0;
    }

    public bool IsQuestClaimed(QuestProgramType program, int questId)
    {
        EnsureCurrentDailyState();
        return State.FindProgress(Resolve(program), questId) is { Claimed: true };
    }

    public IReadOnlyList<QuestMilestoneConfigData> GetActiveDailyMilestones() => MilestonesOf(DailyProgram);

    private QuestProgramType Resolve(QuestProgramType program) => program == QuestProgramType.Daily ? DailyProgram : program;

    private IReadOnlyList<QuestConfigData> QuestsOf(QuestProgramType program) => program switch
    {
        QuestProgramType.Daily => _config.DailyQuests,
        QuestProgramType.DailyFTUE => _config.DailyQuestsFTUE,
        _ => _config.BeginnerQuests,
    };

    private IReadOnlyList<QuestMilestoneConfigData> MilestonesOf(QuestProgramType program) => program switch
    {
        QuestProgramType.Daily => _config.DailyMilestones,
        QuestProgramType.DailyFTUE => _config.DailyQuestsFTUEMilestones,
        QuestProgramType.DailyRewarded => _config.DailyRewardedMilestones,
        _ => _config.BeginnerMilestones,
    };

    private bool IsActive(QuestConfigData quest, int unlockedBeginnerDay) => quest.Program == QuestProgramType.Beginner
        ? unlockedBeginnerDay > 0 && unlockedBeginnerDay >= quest.Day
        : State.IsDailyQuest(quest.Id);

    /// <summary>Starts a new day if one is due. Called first by every query and every report.</summary>
    private void EnsureCurrentDailyState()
    {
        var today = _dateTimeService.Today;
        _keptDailyProgram = null;
        var isNewDay = CalendarDay.IsNew(today, State.DailyCycleKey);
        if (!isNewDay)
        {
            if (IsDailySelectionValid(DailyProgram)) return;
            if (CalendarDay.IsAhead(State.DailyCycleKey, today))
            {
                // A clock that was set back does not bring back the quests of the first day, with all their rewards.
                var other = DailyProgram == QuestProgramType.Daily ? QuestProgramType.DailyFTUE : QuestProgramType.Daily;
                if (IsDailySelectionValid(other))
                {
                    _keptDailyProgram = other;
                    return;
                }
            }
        }

        var selection = DailyProgram == QuestProgramType.DailyFTUE
            ? _config.DailyQuestsFTUE.Select(quest => quest.Id)
            : DailyQuestSelection.Build(_config.DailyQuests);
        State.ResetDaily(isNewDay ? CalendarDay.KeyOf(today) : State.DailyCycleKey, 0, selection);

        // Playing on past midnight counts as the new day's launch.
        if (_isInitialized) Advance(DailyProgram, QuestEventType.AppLaunched, 1, "", isMaximum: false);
        NotifyChanged();
    }

    /// <summary>
    /// Whether the saved selection still fits the table. A selection of all its quests always counts as enough, or
    /// a short table would restart the day on every call.
    /// </summary>
    private bool IsDailySelectionValid(QuestProgramType program)
    {
        var ids = State.DailyQuestIds;
        var points = 0;
        for (var i = 0; i < ids.Count; i++)
        {
            if (!_config.TryGetQuest(program, ids[i], out var quest)) return false;
            for (var j = 0; j < i; j++)
            {
                if (ids[j] == ids[i]) return false;
            }

            points += quest.ActivityPoints;
        }

        var quests = QuestsOf(program);
        if (ids.Count == quests.Count) return true;
        if (program == QuestProgramType.DailyFTUE || points < DailyQuestSelection.ActivityPointTarget) return false;
        for (var i = 0; i < quests.Count; i++)
        {
            if (quests[i].IsMandatory && !State.IsDailyQuest(quests[i].Id)) return false;
        }

        return true;
    }

    private void NotifyChanged()
    {
        _saveAction?.Invoke();
        Changed?.Invoke();
    }
}
