/*
 * Tests QuestConfigSO, which divides one table of quests and milestones by program. The built-in
 * table is checked by its counts and sums, and rows read from JSON show which ones are kept,
 * dropped or reported. A last test maps the day of play to the state of a quest button.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.Quests;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Quests;

public sealed class QuestConfigTests
{
    [Fact]
    public void The_built_in_table_is_complete()
    {
        var config = QuestConfigSO.CreateRuntimeDefault();

        Assert.Equal("QuestConfig_RuntimeDefault", config.Name);
        Assert.Equal((43, 8, 42), (config.DailyQuests.Count, config.DailyQuestsFTUE.Count, config.BeginnerQuests.Count));
        // These sums guard the balance of the table: a change to any quest's points that is not
        // made up elsewhere fails here.
        Assert.Equal((640, 115), (config.DailyQuests.Sum(quest => quest.ActivityPoints), config.DailyQuestsFTUE.Sum(quest => quest.ActivityPoints)));
        Assert.Equal([21], config.DailyQuests.Where(quest => quest.IsMandatory).Select(quest => quest.Id));
        Assert.Equal((5, 5, 3, 5), (config.DailyMilestones.Count, config.DailyQuestsFTUEMilestones.Count, config.DailyRewardedMilestones.Count,
            config.BeginnerMilestones.Count));
        // 5 + 5 + 3 + 5 = 18, so every milestone of the table must have a reward that can be read.
        Assert.Equal(18, config.GetRewards().Count());
    }

    [Fact]
    public void Rows_go_to_their_programs_and_the_first_of_two_equal_ones_counts()
    {
        using var log = new LogRecorder();
        var config = new QuestConfigSO();
        ContentJson.Fill(
            config,
            """
            {
              "quests":[
                {"program":"Daily","id":1,"localizationKey":"a"}, {"program":"Daily","id":1,"localizationKey":"b"},
                {"program":"Daily","id":0,"localizationKey":"c"}, {"program":"Daily","id":2}, {"program":"DailyRewarded","id":1,"localizationKey":"d"}
              ],
              "milestones":[
                {"id":1,"threshold":100,"rewardType":"currency.soft"}, {"id":2,"threshold":20,"rewardType":"nonsense"}, {"id":3,"threshold":60}, {"id":3}
              ]
            }
            """,
            "quests");

        // Of the two rows with id 1 the first stays. The row with id 0 and the one without a
        // localization key are dropped, and the log checked below mentions neither.
        Assert.Equal("a", Assert.Single(config.DailyQuests).LocalizationKey);
        // A quest row marked DailyRewarded ends up among the beginner quests.
        Assert.Equal("d", Assert.Single(config.BeginnerQuests).LocalizationKey);
        Assert.False(config.TryGetQuest(QuestProgramType.Daily, 0, out _));
        // Rows without a program count as daily, and the list is sorted by threshold, not by id.
        // The second row with id 3 is dropped as a duplicate.
        Assert.Equal([20, 60, 100], config.DailyMilestones.Select(milestone => milestone.Threshold));
        // The unknown reward type and the missing one yield no reward, yet their milestones stay
        // in the list above.
        Assert.Equal("soft", Assert.Single(config.GetRewards()).Id);
        Assert.Equal(["QuestConfigSO found duplicate quest id '1'.", "QuestConfigSO found duplicate milestone id '3'."], log.Texts);
    }

    /// <summary>
    /// The daily button goes by the day alone: hidden, then a preview, then open. The beginner
    /// button also needs the event, and on day 11 it is hidden even if the event is said to be
    /// available.
    /// </summary>
    [Theory]
    [InlineData(QuestProgramType.Daily, 0, false, QuestButtonAvailability.Hidden)]
    [InlineData(QuestProgramType.Daily, 3, false, QuestButtonAvailability.Preview)]
    [InlineData(QuestProgramType.Daily, 5, false, QuestButtonAvailability.Open)]
    [InlineData(QuestProgramType.Beginner, 1, false, QuestButtonAvailability.Hidden)]
    [InlineData(QuestProgramType.Beginner, 10, true, QuestButtonAvailability.Open)]
    [InlineData(QuestProgramType.Beginner, 11, true, QuestButtonAvailability.Hidden)]
    public void Buttons_appear_by_the_day(QuestProgramType program, int day, bool isEventAvailable, QuestButtonAvailability expected) =>
        Assert.Equal(expected, QuestConfigSO.CreateRuntimeDefault().GetButtonAvailability(program, day, isEventAvailable));
}
