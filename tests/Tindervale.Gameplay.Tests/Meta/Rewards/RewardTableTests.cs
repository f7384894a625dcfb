/*
 * Checks the lookups of the reward tables: result rewards by level, wave rewards by level and
 * wave, the unlock level of a weapon, and the days of the energy quest. The tables are filled in
 * memory and out of order, so that a lookup that trusted the order of the rows would fail.
 * Duplicate rows must leave the first one in force and be logged once.
 */
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Rewards;

public sealed class RewardTableTests
{
    /// <summary>
    /// A level without an entry takes the highest one below it: 7 gets that of 5, and 12 that of
    /// 10. Nothing lies below level 1, so 0 finds none.
    /// </summary>
    [Theory]
    [InlineData(0, null)]
    [InlineData(1, "first")]
    [InlineData(7, "five")]
    [InlineData(12, "ten")]
    public void A_level_without_result_rewards_has_those_of_the_nearest_below(int level, string? expected)
    {
        using var log = new LogRecorder();
        var table = new LevelRewardsAndHpConfigSO { entries = [EntryOf(1, "first"), EntryOf(5, "five"), EntryOf(10, "ten"), EntryOf(5, "again")] };
        Assert.Equal(expected is not null, table.TryGetConfig(level, out var config));
        Assert.Equal(expected, config?.resultRewardId1);
        // The warning is expected for every level asked, even those that do not use entry 5, so
        // the lookup must go through the whole table.
        Assert.Equal(["LevelRewardsAndHpConfigSO found duplicate entry for level 5. Keeping the first entry."], log.Texts);
    }

    [Fact]
    public void Wave_rewards_are_found_by_level_and_wave()
    {
        using var log = new LogRecorder();
        var table = new WaveRewardsDatabaseSO { rewards = [RowOf(4, 5), RowOf(1, 3), RowOf(1, 2), RowOf(1, 2)] };
        // Level 3 has no rows and takes those of level 1, sorted by wave and without the
        // duplicate.
        Assert.Equal([2, 3], table.GetRewardsForLevel(3).Select(row => row.waveNumber));
        Assert.Empty(table.GetRewardsForLevel(0));
        Assert.True(table.TryGetLastRewardForLevel(3, out var last));
        Assert.Equal((1, 3), (last.levelNumber, last.waveNumber));
        Assert.True(table.TryGetReward(4, 5, out _));
        // Unlike the two lookups by level, this one does not fall back to a lower level: wave 2
        // exists for level 1 only.
        Assert.False(table.TryGetReward(3, 2, out _));
        Assert.Equal(["WaveRewardsDatabaseSO found duplicate reward for level 1 wave 2. Keeping the first entry."], log.Texts);
    }

    /// <summary>
    /// Level 3 wins although the row of level 6 stands first, and the unreadable "nonsense" in the
    /// same row does not hide the unlock after it. Marine has a type but no amount at its index, so
    /// it counts as not given, which is -1.
    /// </summary>
    [Fact]
    public void A_weapon_unlocks_at_the_first_level_that_gives_it()
    {
        var table = new WaveRewardsDatabaseSO
        {
            rewards =
            [
                RowOf(6, 1, ("weapon_unlock.Sniper", 1)),
                RowOf(3, 1, ("currency.soft", 10), ("nonsense", 1), ("weapon_unlock.Sniper", 1)),
                new WaveRewardConfigData { levelNumber = 2, rewardType = ["currency.soft", "weapon_unlock.Marine"], rewardAmount = [1] },
            ],
        };
        Assert.Equal(3, table.GetWeaponUnlockLevel("sniper"));
        Assert.Equal(-1, table.GetWeaponUnlockLevel("Marine"));
        Assert.Equal(-1, table.GetWeaponUnlockLevel(" "));
    }

    [Fact]
    public void Energy_quest_days_are_served_in_order()
    {
        var table = new DailyQuestDatabaseSO
        {
            configs =
            [
                new DailyQuestDayConfigData { configId = 3 },
                null!,
                new DailyQuestDayConfigData { configId = 1, rewards = [new() { requiredEnergy = 40 }, new() { requiredEnergy = 10 }] },
            ],
        };
        // OnLoaded drops the null, sorts the days by configId and the rewards of a day by energy.
        // The lookup index is therefore a position, not a configId: 0 finds day 1 and 1 finds day
        // 3.
        table.OnLoaded();
        Assert.True(table.TryGetConfig(0, out var day));
        Assert.Equal((1, 40), (day.configId, day.MaxRequiredEnergy));
        Assert.Equal(10, day.rewards[0].requiredEnergy);
        Assert.True(table.TryGetConfig(1, out day));
        Assert.Equal((3, 0), (day.configId, day.MaxRequiredEnergy));
        Assert.False(table.TryGetConfig(2, out _));
    }

    private static LevelRewardsAndHpConfigData EntryOf(int level, string reward) => new() { levelNumber = level, resultRewardId1 = reward };

    /// <summary>
    /// Types and amounts are two lists matched by index, so both are built from the same pairs to
    /// keep them equal in length.
    /// </summary>
    private static WaveRewardConfigData RowOf(int level, int wave, params (string Type, int Amount)[] rewards) => new()
    {
        levelNumber = level,
        waveNumber = wave,
        rewardType = [.. rewards.Select(reward => reward.Type)],
        rewardAmount = [.. rewards.Select(reward => reward.Amount)],
    };
}
