namespace Tindervale.Gameplay.Meta.Quests;

/// <summary>The sets of quests and milestones. The numbers are stored in save files.</summary>
public enum QuestProgramType
{
    /// <summary>The day's quests.</summary>
    Daily = 0,

    /// <summary>The event of the player's first seven days.</summary>
    Beginner = 1,

    /// <summary>A second row of daily milestones, claimed for an ad. It has no quests of its own.</summary>
    DailyRewarded = 2,

    /// <summary>The fixed quests of the player's first day.</summary>
    DailyFTUE = 3,
}
