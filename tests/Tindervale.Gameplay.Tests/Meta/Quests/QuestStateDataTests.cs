/*
 * Tests QuestStateData by itself, without a controller or clock. Daily and DailyFTUE share
 * progress, points and claims, while Beginner keeps its own, and DailyRewarded has a separate row
 * of claimed milestones. Most calls that change something answer whether they did.
 */
using Tindervale.Gameplay.Meta.Quests;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Quests;

public sealed class QuestStateDataTests
{
    private readonly QuestStateData _quests = new();

    [Fact]
    public void A_new_day_takes_back_the_daily_part_only()
    {
        _quests.GetOrCreateProgress(QuestProgramType.DailyFTUE, 1).SetProgress(4);
        _quests.GetOrCreateProgress(QuestProgramType.Beginner, 1).SetProgress(5);
        _quests.AddActivityPoints(QuestProgramType.DailyFTUE, 15);
        _quests.AddActivityPoints(QuestProgramType.Beginner, 5);
        Assert.Equal((15, 5), (_quests.DailyActivityPoints, _quests.BeginnerActivityPoints));

        // Ids of 0 and below are dropped but the repeated 5 stays, so a list with duplicates can
        // be stored and has to be judged by whoever reads it.
        _quests.ResetDaily("2026-01-02", 0, [0, 5, -1, 5]);

        Assert.Equal([5, 5], _quests.DailyQuestIds);
        // The progress was made under DailyFTUE and is looked up under Daily, which works since
        // both share one store; null shows that it is gone.
        Assert.Null(_quests.FindProgress(QuestProgramType.Daily, 1));
        Assert.Equal(5, _quests.FindProgress(QuestProgramType.Beginner, 1)!.Progress);
        Assert.Equal((0, 5), (_quests.DailyActivityPoints, _quests.BeginnerActivityPoints));
    }

    [Fact]
    public void Points_stop_at_the_largest_number()
    {
        _quests.AddActivityPoints(QuestProgramType.Daily, int.MaxValue - 7);
        // Only 7 points fit below int.MaxValue. The total still grows, so the answer is true,
        // while negative points are refused.
        Assert.True(_quests.AddActivityPoints(QuestProgramType.Daily, 100));
        Assert.False(_quests.AddActivityPoints(QuestProgramType.Daily, -3));
        Assert.Equal(int.MaxValue, _quests.DailyActivityPoints);
    }

    [Fact]
    public void Milestones_are_claimed_once_in_each_row()
    {
        Assert.True(_quests.TryMarkMilestoneClaimed(QuestProgramType.DailyFTUE, 2));
        Assert.True(_quests.IsMilestoneClaimed(QuestProgramType.Daily, 2));
        Assert.False(_quests.TryMarkMilestoneClaimed(QuestProgramType.Daily, 2));
        Assert.True(_quests.TryMarkMilestoneClaimed(QuestProgramType.DailyRewarded, 2));
        // Milestone ids start at 1, so 0 cannot be claimed.
        Assert.False(_quests.TryMarkMilestoneClaimed(QuestProgramType.Beginner, 0));

        Assert.True(_quests.SetResolvedMilestoneReward(QuestProgramType.DailyRewarded, 2, "squad_token_frost"));
        // Storing the same reward again changes nothing and answers false. The reward belongs to
        // its row, so milestone 2 of Daily still gives an empty text, not null.
        Assert.False(_quests.SetResolvedMilestoneReward(QuestProgramType.DailyRewarded, 2, "squad_token_frost"));
        Assert.Equal(("squad_token_frost", ""), (_quests.GetResolvedMilestoneReward(QuestProgramType.DailyRewarded, 2),
            _quests.GetResolvedMilestoneReward(QuestProgramType.Daily, 2)));
    }
}
