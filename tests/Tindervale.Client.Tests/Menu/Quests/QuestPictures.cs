/*
 * Brings the quests into two chosen states, saves pictures of them in both languages and checks a
 * few counts and texts on the screen. The first state comes from reported progress and claims, the
 * second is written straight into the quest state and the activity store. In both, the state is
 * set before the window opens, and frames are stepped before each picture so that the screen has
 * caught up.
 */
using Tindervale.Client.Menu.Quests;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Quests;

/// <summary>The quests to look at: the pictures lie beside the tests. Whatever the game logs fails them.</summary>
public sealed class QuestPictures
{
    [Theory]
    [InlineData(ELanguage.English)]
    [InlineData(ELanguage.Russian)]
    public void A_day_is_half_done(ELanguage language)
    {
        using var stage = new MenuStage(static (state, _) => state.CurrentLevelIndex = 12, hasRealWindows: true);
        GameLocalization.SetLanguage(language);
        var quests = stage.Game.Resolve<QuestController>();
        foreach (var (i, quest) in quests.GetActiveQuests(QuestProgramType.Daily).Index())
        {
            // Quest i gets (i + 1) quarters of its target, rounded down: the third shows 3 * 50 /
            // 4 = 37 of 50. From the fourth on the target is reached, and from the sixth on the
            // quest is claimed as well, which makes 3 open, 2 ready and 3 done rows out of eight.
            quests.ReportProgress(quest.EventType, (i + 1) * quest.TargetValue / 4, quest.FilterId);
            if (i > 4) quests.ClaimQuest(QuestProgramType.Daily, quest.Id);
        }

        stage.Open<DailyQuestsPopupWindow>();
        stage.Game.Step(30);
        stage.Game.SavePng($"quests-{language}.png");

        Assert.Equal((2, 3, 3), (OnScreen.Count("ui/row-ready"), OnScreen.Count("ui/row"), OnScreen.Count("ui/row-done")));
        OnScreen.AssertTexts("18/18", "1/2", "37/50");
    }

    [Theory]
    [InlineData(ELanguage.English)]
    [InlineData(ELanguage.Russian)]
    public void A_later_day_is_nearly_done(ELanguage language)
    {
        using var stage = new MenuStage(static (state, _) => state.CurrentLevelIndex = 12, hasRealWindows: true);
        GameLocalization.SetLanguage(language);
        var quests = stage.Game.Resolve<QuestController>();

        // Those with the longest titles, and the one for an ad.
        quests.State.ResetDaily(CalendarDay.KeyOf(Clock.LocalNow.AddDays(1)), 0, [21, 38, 39, 31, 29, 37, 34]);
        // The quest state already bears tomorrow's key when the clock gets there, so the chosen
        // quests count as those of the current day.
        stage.Game.SetWallClock(Clock.UtcNow.AddDays(1));
        // Points are given directly, so milestones can be claimed while the seven quests stay
        // without progress and keep the plain row.
        quests.State.AddActivityPoints(QuestProgramType.Daily, 85);
        quests.ClaimMilestone(QuestProgramType.Daily, 1);
        quests.ClaimMilestone(QuestProgramType.DailyRewarded, 3);

        // The day of the energy quest with the longest numbers.
        var (energy, days) = (stage.Game.Resolve<DailyQuestProgressService>(), stage.Game.Resolve<DailyQuestDatabaseSO>());
        // The store keeps its values as text. The index has to be in place before energy is
        // registered, as that is when the day's quest is needed.
        stage.Game.Resolve<ActivityProgressDomainService>().SetActivityStateValue("daily_quest", "last_config_index", "5");
        energy.RegisterSpentEnergy(days, 25);
        stage.Game.Step(70);
        stage.Game.SavePng($"quests-energy-{language}.png");
        OnScreen.AssertTexts("x450", "x5", "x24");

        stage.Open<DailyQuestsPopupWindow>();
        stage.Game.Step(30);
        stage.Game.SavePng($"quests-later-{language}.png");
        Assert.Equal((7, 1), (OnScreen.Count("ui/row"), OnScreen.Count("ui/button-ad")));
        Assert.Equal(2, OnScreen.Count("icons/check"));
    }
}
