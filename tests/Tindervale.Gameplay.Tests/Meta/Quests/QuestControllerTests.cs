/*
 * Drives QuestController against the save of a TestPlayer, from choosing the day's quests to
 * claiming milestones. Start sets the clock to a day of play and builds and initializes a
 * controller; tests then report events or write points into State and look at the result. Moving
 * _now later is noticed when the controller is next called. Clock and EngineRandom are shared by
 * the whole process, so Dispose resets the one and reseeds the other.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Tests.Meta.Rewards;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Quests;

public sealed class QuestControllerTests : IDisposable
{
    private static readonly DateTime s_firstDay = new(2026, 5, 10, 12, 0, 0, DateTimeKind.Utc);

    private readonly TestPlayer _player = new();
    private DateTime _now = s_firstDay;
    private int _saves;
    /// <summary>
    /// Counts the Changed events of each controller made by Start, including those raised while it
    /// initializes.
    /// </summary>
    private int _changes;

    public QuestControllerTests() => Clock.Replace(() => _now);

    private QuestStateData State => _player.Save.Quests;

    public void Dispose()
    {
        Clock.Reset();
        EngineRandom.Seed(1);
        _player.Dispose();
    }

    [Fact]
    public void The_first_day_has_quests_of_its_own()
    {
        var quests = Start();

        // Asking for Daily on the first day yields the DailyFTUE rows, so callers need not know
        // which of the two tables is in use.
        Assert.Equal(Enumerable.Range(1, 8), quests.GetActiveQuests(QuestProgramType.Daily).Select(quest => quest.Id));
        Assert.All(quests.GetActiveDailyMilestones(), milestone => Assert.Equal(QuestProgramType.DailyFTUE, milestone.Program));
        // Starting the controller already counts for beginner quest 1, while daily quest 1 waits
        // for a battle.
        Assert.Equal((1, 0), (quests.GetProgress(QuestProgramType.Beginner, 1), quests.GetProgress(QuestProgramType.Daily, 1)));
        quests.ReportProgress(QuestEventType.BattleStarted, 1, "");
        Assert.True(quests.ClaimQuest(QuestProgramType.Daily, 1));
        Assert.False(quests.ClaimQuest(QuestProgramType.Daily, 1));
        // The refused second claim must add no points, so the 10 of a single claim remain.
        Assert.Equal(10, quests.GetActivityPoints(QuestProgramType.Daily));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Other_days_have_quests_of_different_kinds_for_all_points(int seed)
    {
        // The choice is random. Each seed gives one that can be repeated, and the rules below must
        // hold for all of them.
        EngineRandom.Seed(seed);
        var quests = Start(day: 2);
        var active = quests.GetActiveQuests(QuestProgramType.Daily);

        Assert.Equal(7, active.Count);
        Assert.Contains(active, quest => quest.EventType == QuestEventType.RewardedAdViewed && quest.IsMandatory);
        // Every event type occurs once, except that an optional ad quest may join the mandatory
        // one. In that case 7 quests have 6 types, and 6 + 1 is 7 again.
        Assert.Equal(active.Count, active.Select(quest => quest.EventType).Distinct().Count() + active.Count(IsSecondAdQuest));
        Assert.InRange(active.Sum(quest => quest.ActivityPoints), 100, 105);

        // The mandatory quest stands outside of the turns.
        static bool IsSecondAdQuest(QuestConfigData quest) => quest is { EventType: QuestEventType.RewardedAdViewed, IsMandatory: false };
    }

    [Fact]
    public void A_new_day_begins_once_whatever_the_clock_does()
    {
        var quests = Start(day: 2);
        Earn(100);
        Assert.True(quests.ClaimMilestone(QuestProgramType.Daily, 1));
        // A copy, because the state's own list may change when a day begins.
        var selection = State.DailyQuestIds.ToArray();

        // Back to yesterday, which was the first day, then to today again: nothing is to be had twice.
        foreach (var day in new[] { 1, 2, 1 })
        {
            _now = s_firstDay.AddDays(day - 1);
            Assert.False(quests.CanClaimMilestone(QuestProgramType.Daily, 1));
            // The state keeps the ids in the order they were chosen while GetActiveQuests returns
            // them ascending, hence the sorting. An unchanged selection shows that no new day was
            // begun.
            Assert.Equal(selection.Order(), quests.GetActiveQuests(QuestProgramType.Daily).Select(quest => quest.Id));
        }

        _now = s_firstDay.AddDays(2);
        // The next real day clears the points and takes its own date as key.
        Assert.Equal((0, "2026-05-12"), (quests.GetActivityPoints(QuestProgramType.Daily), State.DailyCycleKey));

        // A clock that was ahead is not waited for.
        foreach (var ahead in new[] { 3000, 5 })
        {
            _now = s_firstDay.AddDays(ahead);
            quests.GetActiveQuests(QuestProgramType.Daily);
            // Going back one day, as above, keeps the running day. From 3000 or 5 days ahead the
            // way back to 3 is longer, and the key must follow to the present date.
            _now = s_firstDay.AddDays(3);
            quests.GetActiveQuests(QuestProgramType.Daily);
            Assert.Equal("2026-05-13", State.DailyCycleKey);
        }
    }

    [Fact]
    public void Quests_that_no_longer_fit_are_chosen_anew()
    {
        var quests = Start(day: 2);
        // Each list breaks one rule: 21 occurs twice, the mandatory 21 is missing, there are six
        // quests and not seven, or an id, 99, stands for no quest in the table.
        foreach (var ids in (int[][])[[21, 21, 1, 2, 3, 4, 5, 6], [1, 2, 3, 4, 5, 6, 7], [21, 1, 2, 3, 4, 5], [21, 1, 2, 3, 4, 5, 99]])
        {
            // The cycle key stays the same, so a new choice can come from the ids alone and not
            // from a change of day.
            State.ResetDaily(State.DailyCycleKey, 0, ids);
            Assert.NotEqual(ids.Order(), quests.GetActiveQuests(QuestProgramType.Daily).Select(quest => quest.Id));
        }
    }

    [Fact]
    public void A_short_table_does_not_begin_the_day_again_and_again()
    {
        // One quest per program cannot fill a day. If such a short choice were taken for a broken
        // one at each call, the second report would start from zero and give 4, not 8.
        var config = new QuestConfigSO
        {
            quests =
            [
                new QuestConfigData(QuestProgramType.Daily, 1, "a", 0, QuestEventType.EnemyKilled, 9, "", 15, false),
                new QuestConfigData(QuestProgramType.DailyFTUE, 1, "a", 0, QuestEventType.EnemyKilled, 9, "", 15, true),
            ],
        };
        // A config built in code is not loaded from content, so this step has to be run by hand
        // before it is used.
        config.OnLoaded();
        // Day 1 uses the DailyFTUE row and day 2 the Daily one. Both run on the same save, so
        // ending at 8 again, below the target of 9, also shows that the new day cleared the
        // progress.
        foreach (var day in new[] { 1, 2 })
        {
            var quests = Start(day, config);
            quests.ReportProgress(QuestEventType.EnemyKilled, 4, "");
            quests.ReportProgress(QuestEventType.EnemyKilled, 4, "");
            Assert.Equal(8, quests.GetProgress(QuestProgramType.Daily, 1));
        }
    }

    [Fact]
    public void Events_count_for_the_quests_about_them()
    {
        var quests = Start(day: 7);
        quests.ReportMaxProgress(QuestEventType.WaveReached, 12, "");
        quests.ReportMaxProgress(QuestEventType.WaveReached, 8, "");
        quests.ReportProgress(QuestEventType.BattleStartedWithFaction, 1, "frost");
        quests.ReportProgress(QuestEventType.BattleStartedWithFaction, 1, "");
        quests.ReportProgress(QuestEventType.EnemyKilled, 30, "");
        quests.ReportProgress(QuestEventType.EnemyKilled, int.MaxValue, "");
        quests.ReportProgress(QuestEventType.PawnMerged, -5, "");

        // Wave 10, wave 15, frost, electricity, 100 enemies, a merge.
        Assert.Equal([10, 12, 1, 0, 100, 0], new[] { 21, 41, 12, 15, 37, 5 }.Select(id => quests.GetProgress(QuestProgramType.Beginner, id)));
    }

    /// <summary>
    /// On day 9 the event still runs but has no more than 7 days to unlock; on day 11 it is over
    /// and the unlocked day falls to 0.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(9, 7, true)]
    [InlineData(11, 0, false)]
    public void The_beginner_event_opens_day_by_day(int day, int unlockedDay, bool isAvailable)
    {
        var quests = Start(day);
        // The points are there in every row, so whether the milestone can be claimed depends on
        // the event alone.
        State.AddActivityPoints(QuestProgramType.Beginner, 20);

        Assert.Equal((unlockedDay, isAvailable), (quests.UnlockedBeginnerDay, quests.IsBeginnerEventAvailable));
        Assert.Equal(isAvailable, quests.CanClaimMilestone(QuestProgramType.Beginner, 1));
        Assert.Equal(isAvailable ? 1 : 0, quests.GetProgress(QuestProgramType.Beginner, 1));
        Assert.Equal(isAvailable, quests.GetActiveQuests(QuestProgramType.Beginner).Any(quest => quest.Day == unlockedDay));
    }

    [Fact]
    public void Points_open_both_rows_of_milestones()
    {
        var quests = Start(day: 2);
        // 59 points reach the second daily milestone but not the first rewarded one; 41 more make
        // 100, enough for all five daily ones.
        Earn(59);
        Assert.True(quests.CanClaimMilestone(QuestProgramType.Daily, 2));
        Assert.False(quests.CanClaimMilestone(QuestProgramType.DailyRewarded, 1));
        Earn(41);

        var rewards = quests.ClaimAllAvailableMilestones(QuestProgramType.Daily);

        // Five milestones give four entries, since rewards of the same kind are added up into one.
        Assert.Equal([("soft", 100), ("training_ticket", 25), ("ads_ticket", 1), ("hard", 35)], rewards.Select(reward => (reward.Id, reward.Amount)));
        Assert.Equal([1, 2, 3, 4, 5], State.DailyClaimedMilestoneIds);
        // All rewards are granted in one go, so the player sees a single change.
        Assert.Single(_player.Changes);
        Assert.Empty(quests.ClaimAllAvailableMilestones(QuestProgramType.Daily));
        // The token shown beforehand must be the very one that the claim hands over.
        Assert.True(quests.TryGetMilestoneReward(QuestProgramType.DailyRewarded, 2, out var token));
        Assert.True(quests.TryClaimMilestone(QuestProgramType.DailyRewarded, 2, out var applied));
        Assert.Equal((token.Id, 3), (Assert.Single(applied).Id, _player.Has(token.Id)));
    }

    [Fact]
    public void A_reward_that_cannot_be_given_stays_and_holds_up_no_other()
    {
        using var log = new LogRecorder();
        var config = QuestConfigSO.CreateRuntimeDefault();
        // Milestone 1 now has a reward that cannot be given and milestone 2 one that cannot be
        // read. Claiming all must pass over both, grant the third and mark just that one, so the
        // others stay open.
        config.DailyMilestones[0].rewardType = "weapon_token.any";
        config.DailyMilestones[1].rewardType = "nonsense";
        var quests = Start(day: 2, config);
        Earn(60);

        Assert.False(quests.ClaimMilestone(QuestProgramType.Daily, 1));
        Assert.Equal("ads_ticket", Assert.Single(quests.ClaimAllAvailableMilestones(QuestProgramType.Daily)).Id);
        Assert.Equal([3], State.DailyClaimedMilestoneIds);
        Assert.Contains(log.Texts, text => text.StartsWith("Quest milestone reward is invalid. id=2. ", StringComparison.Ordinal));
    }

    [Fact]
    public void Whoever_plays_past_midnight_is_there_already()
    {
        var config = QuestConfigSO.CreateRuntimeDefault();
        // A mandatory quest is part of every choice, so quest 1 is certain to be active on both
        // days.
        config.DailyQuests[0].isMandatory = true;
        var quests = Start(day: 2, config);
        Assert.True(quests.ClaimQuest(QuestProgramType.Daily, 1));
        _now = _now.AddDays(1);
        // No event was reported and the controller was not initialized again, so the change of day
        // itself must complete the new quest 1.
        Assert.Equal(1, quests.ClaimAllCompleted(QuestProgramType.Daily));
    }

    [Fact]
    public void Hits_neither_save_nor_allocate()
    {
        var quests = Start(day: 7);
        // Replaces the random choice with a fixed, valid one, so the same quests react to the hits
        // in every run.
        State.ResetDaily(State.DailyCycleKey, 0, [21, 34, 1, 2, 3, 4, 5]);
        // The first hit may create progress entries and run code for the first time, so it is kept
        // out of the measurement.
        quests.ReportProgress(QuestEventType.DamageDealt, 1, "");
        (_saves, _changes) = (0, 0);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++) quests.ReportProgress(QuestEventType.DamageDealt, 1, "");
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Each hit raises Changed, but progress that completes nothing is not saved.
        Assert.Equal((0, 1000), (_saves, _changes));

        // A hit this large completes what was still open, which causes the one save. The hit after
        // it finds nothing left to advance and raises no event, so the count stops at 1001.
        quests.ReportProgress(QuestEventType.DamageDealt, 30000, "");
        quests.ReportProgress(QuestEventType.DamageDealt, 1, "");
        Assert.Equal((1, 1001), (_saves, _changes));
    }

    /// <summary>
    /// Each call makes a new controller over the same save, so a second call acts like a later
    /// session. Day 1 is s_firstDay itself, and the day number is counted from calendar dates: May
    /// 11 gives 1 + 1 = 2.
    /// </summary>
    private QuestController Start(int day = 1, QuestConfigSO? config = null)
    {
        _now = s_firstDay.AddDays(day - 1);
        var quests = new QuestController(
            config ?? QuestConfigSO.CreateRuntimeDefault(), _player.Save, _player.Rewards, new DateTimeService(_player.Project, () => { }),
            () => (_now.Date - s_firstDay.Date).Days + 1, () => _saves++);
        quests.Changed += () => _changes++;
        quests.Initialize();
        return quests;
    }

    /// <summary>
    /// Writes the points straight into the state, so milestones can be reached without completing
    /// quests.
    /// </summary>
    private void Earn(int points) => State.AddActivityPoints(QuestProgramType.Daily, points);
}
