/*
 * Exercises the rules a dungeon activity reads from its configuration: which level an index leads
 * to, how that level is numbered, when it opens and what it pays. The tests share no state,
 * because xUnit creates a new instance, and with it a new _dungeon, for each case. Each test fills
 * only the configuration fields it needs and then queries the config directly.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Activities;

public sealed class DungeonActivityTests
{
    private readonly HellActivityConfig _dungeon = new();

    [Fact]
    public void Past_the_end_a_database_gives_its_last_level_and_the_embedded_list_its_first()
    {
        _dungeon.levels = [LevelOf("1"), LevelOf("2"), LevelOf("3")];
        // Index 7 is past the three embedded levels, so the lookup falls back to the first, "1".
        // The database below falls back to its last instead.
        Assert.True(_dungeon.TryGetLevelByIndex(7, out var level, out var source));
        Assert.Equal(("1", "embedded activity levels"), (level.levelId, source));

        // A database without levels still takes over the lookup, which then fails even for index
        // 0, while the count goes on reporting the 3 embedded levels.
        _dungeon.levelDatabase = new LevelDatabaseSO { Name = "levels-hell" };
        Assert.Equal(3, _dungeon.GetLevelCount());
        Assert.False(_dungeon.TryGetLevelByIndex(0, out _, out _));

        _dungeon.levelDatabase.levels = [LevelOf("4"), LevelOf("5")];
        Assert.True(_dungeon.TryGetLevelByIndex(7, out level, out source));
        Assert.Equal(("5", "database 'levels-hell'", 2), (level.levelId, source, _dungeon.GetLevelCount()));
    }

    [Theory]
    [InlineData("12", 12)]
    [InlineData("0", 1)]
    [InlineData("x1", 1)]
    public void A_level_is_numbered_by_its_id_if_that_is_a_number(string id, int expected)
    {
        // An id counts as the number only if it parses to a positive one: "12" gives 12, while "0"
        // and "x1" both give 1 for index 0.
        _dungeon.levels = [LevelOf(id)];
        Assert.Equal(expected, _dungeon.GetLevelNumberByLevelIndex(0));
    }

    [Theory]
    [InlineData(25, 24, false)]
    [InlineData(25, 25, true)]
    [InlineData(0, 0, true)]
    public void A_level_opens_with_enough_main_levels(int required, int completed, bool expected)
    {
        // The table is keyed by level number, not index: key 3 governs index 2. Level 1 has no
        // requirement here and is open with 0 completed levels.
        _dungeon.requiredCompletedNormalLevelByDungeonLevelNumber[3] = required;
        Assert.Equal(expected, _dungeon.IsLevelAvailable(2, completed, out var asked));
        Assert.Equal(required, asked);
        Assert.True(_dungeon.IsLevelAvailable(0, 0, out _));
    }

    [Fact]
    public void A_skipped_level_pays_half_of_its_currency()
    {
        using var log = new LogRecorder();
        _dungeon.levelRewardsAndHpConfig = new LevelRewardsAndHpConfigSO
        {
            entries =
            [
                new LevelRewardsAndHpConfigData
                {
                    // The only row is for level 1, yet index 4 is paid from it. The ids also cover
                    // a "currency." prefix, a trailing space that gets trimmed, and an unknown id
                    // that is dropped with one logged error.
                    levelNumber = 1,
                    resultRewardId1 = "currency.soft",
                    resultRewardAmount1 = 101,
                    resultRewardId2 = "hard ",
                    resultRewardAmount2 = 3,
                    resultRewardId3 = "nonsense.x",
                    resultRewardAmount3 = 10,
                    resultRewardId4 = "energy",
                    resultRewardAmount4 = 8,
                },
            ],
        };
        Assert.Equal([("soft", 101), ("hard", 3), ("energy", 8)], Amounts(_dungeon.GetRewardsByLevelIndexOrEmpty(4)));
        Assert.Equal(LogLevel.Error, Assert.Single(log.Entries).Level);
        // Halves are rounded down: 101 gives 50 and 3 gives 1. Energy is left out altogether
        // rather than halved to 4.
        Assert.Equal([("soft", 50), ("hard", 1)], Amounts(_dungeon.GetQuickAttackRewardsByLevelIndexOrEmpty(4)));
    }

    private static IEnumerable<(string, int)> Amounts(IEnumerable<Reward> rewards) => rewards.Select(reward => (reward.Id, reward.Amount));

    private static LevelConfigData LevelOf(string id) => new() { levelId = id };
}
