using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Meta.Quests;

/// <summary>One quest of a program.</summary>
public sealed class QuestConfigData
{
    // Content files name these fields.
    public QuestProgramType program;
    public int id = 1;
    [TextKey("")] public string localizationKey = "";
    public int day;
    public QuestEventType eventType;
    public int targetValue = 1;
    public string filterId = "";
    public int activityPoints;
    public bool isMandatory;

    public QuestConfigData()
    {
    }

    public QuestConfigData(
        QuestProgramType program, int id, string? localizationKey, int day, QuestEventType eventType, int targetValue, string? filterId,
        int activityPoints, bool isMandatory)
    {
        this.program = program;
        this.id = Math.Max(1, id);
        this.localizationKey = localizationKey ?? "";
        this.day = Math.Max(0, day);
        this.eventType = eventType;
        this.targetValue = Math.Max(1, targetValue);
        this.filterId = filterId ?? "";
        this.activityPoints = Math.Max(0, activityPoints);
        this.isMandatory = isMandatory;
    }

    public QuestProgramType Program => program;
    public int Id => id;

    /// <summary>The title's localization term. Without a translation the event type's title is used.</summary>
    public string LocalizationKey => localizationKey ?? "";

    /// <summary>The day of the beginner event on which the quest opens, from 1; 0 for other programs.</summary>
    public int Day => day;

    public QuestEventType EventType => eventType;
    public int TargetValue => Math.Max(1, targetValue);

    /// <summary>If not blank, only events with this filter count, ignoring case.</summary>
    public string FilterId => filterId ?? "";

    /// <summary>What a claim adds to the points of the program.</summary>
    public int ActivityPoints => Math.Max(0, activityPoints);

    /// <summary>Whether the quest is part of every day's selection.</summary>
    public bool IsMandatory => isMandatory;
}

/// <summary>A reward for gathered activity points.</summary>
public sealed class QuestMilestoneConfigData
{
    // Content files name these fields.
    public QuestProgramType program;
    public int id = 1;
    public int threshold = 1;
    [Names(ContentId.Reward)] public string rewardType = "";
    public int rewardAmount = 1;

    public QuestMilestoneConfigData()
    {
    }

    public QuestMilestoneConfigData(QuestProgramType program, int id, int threshold, string? rewardType, int rewardAmount)
    {
        this.program = program;
        this.id = Math.Max(1, id);
        this.threshold = Math.Max(1, threshold);
        this.rewardType = rewardType ?? "";
        this.rewardAmount = Math.Max(1, rewardAmount);
    }

    public QuestProgramType Program => program;
    public int Id => id;

    /// <summary>The activity points needed to claim the milestone.</summary>
    public int Threshold => Math.Max(1, threshold);

    /// <summary>The reward's short text, such as "currency.soft".</summary>
    public string RewardType => rewardType ?? "";

    public int RewardAmount => Math.Max(1, rewardAmount);
}
