using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Quests;

public enum DailyQuestPresentationState
{
    InProgress = 0,
    Claimable = 1,
    Claimed = 2,
}

/// <summary>What the card of a quest shows.</summary>
public sealed class DailyQuestPresentationData
{
    public int QuestId { get; init; }

    public string Title { get; init; } = "";

    public int Progress { get; init; }

    public int Target { get; init; }

    public int ActivityPoints { get; init; }

    /// <summary>The quest is done by watching an ad, right from its card.</summary>
    public bool IsRewardedAdQuest { get; init; }

    public DailyQuestPresentationState State { get; init; }
}

public sealed class DailyQuestMilestonePresentationData
{
    public int MilestoneId { get; init; }

    /// <summary>The activity points needed to claim the milestone.</summary>
    public int Threshold { get; init; }

    public required Reward Reward { get; init; }

    public bool CanClaim { get; init; }

    public bool IsClaimed { get; init; }
}

/// <summary>All that the popup shows.</summary>
public sealed class DailyQuestsPresentationData
{
    public IReadOnlyList<DailyQuestPresentationData> Quests { get; init; } = [];

    public IReadOnlyList<DailyQuestMilestonePresentationData> Milestones { get; init; } = [];

    /// <summary>The milestones that also require an ad.</summary>
    public IReadOnlyList<DailyQuestMilestonePresentationData> RewardedMilestones { get; init; } = [];

    public bool HasAdSkipTicket { get; init; }

    public int ActivityPoints { get; init; }

    /// <summary>The points at which the bar is full.</summary>
    public int MaxActivityPoints { get; init; }

    public bool CanClaimAll { get; init; }
}
