/*
 * Tests the daily quest, in which spent energy opens the rewards of the day's config and a new day
 * moves on to the next config. The service keeps its values as texts in _state, where the tests
 * can read or damage them through Read and Write. Time comes from the replaced Clock, which
 * follows _now, and _saves counts the calls of the save callback.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Quests;

public sealed class DailyQuestProgressServiceTests : IDisposable
{
    private readonly ActivityProgressStateData _state = new();
    private readonly DailyQuestProgressService _quest;
    /// <summary>
    /// Three days of play with rewards at 20 and 40 energy, so the config index runs from 0 to 2
    /// and then starts over.
    /// </summary>
    private readonly DailyQuestDatabaseSO _database = new()
    {
        configs = [.. Enumerable.Range(1, 3).Select(id => new DailyQuestDayConfigData
        {
            configId = id,
            rewards = [new DailyQuestRewardConfigData { requiredEnergy = 20 }, new DailyQuestRewardConfigData { requiredEnergy = 40 }],
        })],
    };

    private DateTime _now = new(2026, 5, 10, 23, 59, 30, DateTimeKind.Utc);
    private int _saves;

    public DailyQuestProgressServiceTests()
    {
        Clock.Replace(() => _now);
        _quest = new DailyQuestProgressService(
            new ActivityProgressDomainService(_state), new DateTimeService(new ProjectSaveState(), () => { }), () => _saves++);
    }

    /// <summary>
    /// Clock is static; without the reset, later tests would go on reading this instance's time.
    /// </summary>
    public void Dispose() => Clock.Reset();

    [Fact]
    public void Each_day_of_play_has_the_next_rewards()
    {
        // It is 23:59:30 UTC, half a minute before the day changes at midnight.
        Assert.Equal(TimeSpan.FromSeconds(30), _quest.GetTimeUntilNextReset());
        Assert.Equal((0, "2026-05-10"), (_quest.GetCurrentSnapshot(_database).ActiveConfigIndex, Read("active_date")));
        _quest.RegisterSpentEnergy(_database, 20);
        _quest.MarkRewardClaimed(_database, 0);
        var expected = new[] { 1, 2, 0 };
        foreach (var index in expected)
        {
            // Five calendar days pass but the index moves by one, so skipped days use up no
            // rewards. After 0 come 1, 2 and 0 again, each with energy and claims cleared.
            _now = _now.AddDays(5);
            var today = _quest.GetCurrentSnapshot(_database);
            Assert.Equal((index, 0, 0), (today.ActiveConfigIndex, today.SpentEnergy, today.ClaimedRewardIndices.Count));
        }
    }

    [Fact]
    public void A_reward_opens_by_spent_energy_and_is_claimed_once()
    {
        var snapshot = _quest.RegisterSpentEnergy(_database, 19);
        Assert.False(_quest.CanClaim(snapshot, _database.configs[0], 0));
        snapshot = _quest.RegisterSpentEnergy(_database, 1);
        Assert.True(_quest.CanClaim(snapshot, _database.configs[0], 0));
        // Reward 1 needs 40 energy and only 20 are spent; index 2 lies past the two rewards and is
        // refused without an exception.
        Assert.False(_quest.CanClaim(snapshot, _database.configs[0], 1) || _quest.CanClaim(snapshot, _database.configs[0], 2));

        snapshot = _quest.MarkRewardClaimed(_database, 0);
        Assert.False(_quest.CanClaim(snapshot, _database.configs[0], 0));
        // A repeated claim, negative energy and a database without configs change nothing, so none
        // of them may cause a save.
        var saves = _saves;
        _quest.MarkRewardClaimed(_database, 0);
        _quest.RegisterSpentEnergy(_database, -5);
        Assert.Same(DailyQuestProgressSnapshot.Empty, _quest.RegisterSpentEnergy(new DailyQuestDatabaseSO(), 5));
        Assert.Equal(saves, _saves);
        // 20 energy is spent already, so adding int.MaxValue would overflow; the sum stops at the
        // largest int.
        Assert.Equal(int.MaxValue, _quest.RegisterSpentEnergy(_database, int.MaxValue).SpentEnergy);

        // Setting the clock back does not open it again.
        _now = _now.AddDays(-1);
        Assert.True(_quest.GetCurrentSnapshot(_database).IsRewardClaimed(0));
    }

    [Fact]
    public void Damaged_values_are_repaired()
    {
        // Today's date is written so that no new day begins and wipes the other values before they
        // can be repaired.
        Write("active_date", "2026-05-10");
        Write("last_config_index", "5");
        Write("spent_energy", "many");
        Write("claimed_rewards", "2, 0,x,-1,2");

        var snapshot = _quest.GetCurrentSnapshot(_database);

        // Index 5 is past the three configs and becomes 2, and "many" counts as 0. The claims lose
        // "x", -1 and the repeated 2 and come out sorted, and the repaired texts are written back
        // to the state.
        Assert.Equal((2, 0, "2", "0,2"), (snapshot.ActiveConfigIndex, snapshot.SpentEnergy, Read("last_config_index"), Read("claimed_rewards")));
    }

    private string Read(string id) => _state.GetActivityStateValue("daily_quest", id);

    private void Write(string id, string value) => _state.SetActivityStateValue("daily_quest", id, value);
}
