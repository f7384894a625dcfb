/*
 * Draws the window of daily quests in both languages, with quests at different stages, and saves
 * each as a picture for a person to judge. Progress is reported before the window opens, so it is
 * drawn with the final state.
 */
using Tindervale.Client.Quests;
using Tindervale.Client.Tests.Menu;
using Tindervale.Gameplay.Localization;
using Tindervale.Gameplay.Quests;
using Xunit;

namespace Tindervale.Client.Tests.Quests;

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
            // A target of 8 gets 2, 4, 6, then the full 8; later quests get more than they need,
            // and from the sixth on they are claimed too.
            quests.ReportProgress(quest.EventType, (i + 1) * quest.TargetValue / 4, quest.FilterId);
            if (i > 4) quests.ClaimQuest(QuestProgramType.Daily, quest.Id);
        }

        stage.Open<DailyQuestsPopupWindow>();
        stage.Game.Step(30);
        stage.Game.SavePng($"quests-{language}.png");
    }
}
