namespace Tindervale.Gameplay.Meta.Quests;

/// <summary>The currency picked for a milestone that rewards any squad token, kept so that the pick does not change.</summary>
public sealed class QuestResolvedMilestoneRewardStateData(QuestProgramType program, int milestoneId, string? rewardId)
{
    public QuestProgramType Program { get; } = program;
    public int MilestoneId { get; } = Math.Max(0, milestoneId);
    public string RewardId { get; private set; } = rewardId ?? "";

    /// <summary>Stores the id; returns true if it changed.</summary>
    public bool SetRewardId(string? rewardId)
    {
        rewardId ??= "";
        if (rewardId == RewardId) return false;
        RewardId = rewardId;
        return true;
    }
}
