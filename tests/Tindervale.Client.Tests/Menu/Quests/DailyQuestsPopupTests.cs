/*
 * Runs the daily quests window inside a whole menu with its real windows, while the quest
 * controller of the same game serves as both input and judge. Tests usually finish quests through
 * Finish, open the window, press by object name or screen place, step some frames and then ask the
 * controller what was claimed. Whether quests are finished before or after the window opens
 * matters: before, the window starts with them; after, it has to animate the change. The menu
 * starts at level index 12, and a test that needs another progress overwrites it before opening
 * the window.
 */
using Tindervale.Client.Menu.Quests;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.Tests.Services.Audio;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Quests;

public sealed class DailyQuestsPopupTests : IDisposable
{
    private readonly MenuStage _stage = new(static (state, _) => state.CurrentLevelIndex = 12, hasRealWindows: true);

    private QuestController Quests => _stage.Game.Resolve<QuestController>();

    private IReadOnlyList<QuestConfigData> Today => Quests.GetActiveQuests(QuestProgramType.Daily);

    /// <summary>
    /// Reads the number on the label, not the controller's, so that a test can catch the counter
    /// while it still runs.
    /// </summary>
    private int ShownPoints =>
        int.Parse(_stage.Game.Find<DailyQuestsPopupWindow>()!.Object.Descendant("ManualLogic")!.Child("ActivityPointsText")!.Get<TextLabel>()!.Text);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void What_can_be_claimed_comes_first_and_what_is_claimed_last()
    {
        // The first quest of the day gets claimed and the last stays claimable, so the window must
        // turn their order round; a list left in the controller's order would fail.
        var (claimed, claimable) = (Today[0], Today[^1]);
        Finish(claimed, claimable);
        Quests.ClaimQuest(QuestProgramType.Daily, claimed.Id);
        _stage.Open<DailyQuestsPopupWindow>();

        var buttons = new List<UITextButtonView>();
        _stage.Game.Find<DailyQuestsPopupWindow>()!.Object.FindAll(buttons);
        // The button for claiming everything is of the same view type and would otherwise stand
        // among the cards' texts.
        var texts = buttons.Select(button => button.LabelText.Text).Where(text => text != "Claim all").ToArray();
        Assert.Equal(("Claim", "Claimed"), (texts[0], texts[^1]));

        var recorder = new SoundRecorder();
        _stage.Game.Click("ActionButton");
        // Any sound from the first to the last quest button sound will do, as the test does not
        // fix which of them plays.
        Assert.Contains(recorder.Started, start => start.Sound is >= ESound.UX_QuestBtn and <= ESound.UX_QuestBtn3);
        Assert.True(Quests.IsQuestClaimed(QuestProgramType.Daily, claimable.Id));
        Assert.Equal(["claim_quest", "claim_quest_success"], _stage.Clicks);
    }

    [Fact]
    public void A_double_click_claims_one_quest()
    {
        Finish([.. Today]);
        _stage.Open<DailyQuestsPopupWindow>();
        // Taken once, so that later clicks land on the same spot of the screen even when the cards
        // have moved.
        var place = _stage.Game.PlaceOf("ActionButton");

        // The calls run from left to right and build on each other: the first click claims one
        // quest, the second, 6 frames later, claims none, and the third, after 40 more frames,
        // claims the second quest.
        Assert.Equal([1, 1, 2], [ClickAfter(0), ClickAfter(6), ClickAfter(40)]);

        int ClickAfter(int frames)
        {
            _stage.Game.Step(frames);
            _stage.Game.Press(place);
            _stage.Game.Release();
            return Today.Count(quest => Quests.IsQuestClaimed(QuestProgramType.Daily, quest.Id));
        }
    }

    [Fact]
    public void Claiming_all_counts_the_points_first_and_sums_up_the_rewards()
    {
        Finish([.. Today]);
        _stage.Open<DailyQuestsPopupWindow>();
        _stage.Game.Click("ClaimAllButton");
        _stage.Game.Step(30);

        Assert.False(Quests.HasClaimableQuests(QuestProgramType.Daily));
        // The one press takes the daily milestones along with the quests, because the quest points
        // are counted first and make those milestones reachable.
        Assert.All(Quests.GetActiveDailyMilestones(), milestone => Assert.False(Quests.CanClaimMilestone(QuestProgramType.Daily, milestone.Id)));
        Assert.NotNull(_stage.Game.Find<RewardSummaryView>());
        Assert.Equal(["claim_all", "claim_all_success"], _stage.Clicks);
        // Milestones of the rewarded program are left out of the sum: they stay claimable until an
        // ad is watched.
        Assert.True(Quests.CanClaimMilestone(QuestProgramType.DailyRewarded, 3));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Some_rewards_take_an_ad_to_its_end(bool isWatched)
    {
        Finish([.. Today]);
        // Claimed before the window opens, which supplies the points that make rewarded milestone
        // 3 claimable.
        Quests.ClaimAllCompleted(QuestProgramType.Daily);
        _stage.Open<DailyQuestsPopupWindow>();
        // The outcome of the ad is queued before the press that starts it. An ad broken off must
        // leave the milestone claimable and bring no summary.
        _stage.Game.Ads.Enqueue(isWatched);
        _stage.Game.Find<DailyQuestMilestoneTemplateView>("RewardedMilestone_0")!.Object.Find<Button>()!.Press();
        _stage.Game.Step(30);

        Assert.Equal(!isWatched, Quests.CanClaimMilestone(QuestProgramType.DailyRewarded, 3));
        Assert.Equal(isWatched, _stage.Game.Find<RewardSummaryView>() is not null);
    }

    /// <summary>
    /// The talent rows hold the border: with 2 levels won the quest leads to the main menu, with 3
    /// to the talents.
    /// </summary>
    [Theory]
    [InlineData(QuestEventType.PawnUpgraded, 0, "Collection")]
    [InlineData(QuestEventType.EnemyKilled, 0, "MainMenu")]
    [InlineData(QuestEventType.TalentUpgraded, 2, "MainMenu")]
    [InlineData(QuestEventType.TalentUpgraded, 3, "Talent")]
    public void A_quest_leads_to_where_it_is_done_or_to_the_battles_that_open_it(QuestEventType type, int wonLevels, string section)
    {
        _stage.Game.Resolve<ProjectSaveState>().CurrentLevelIndex = wonLevels;
        _stage.Open<DailyQuestsPopupWindow>();
        var cards = new List<DailyQuestItemView>();
        _stage.Game.Find<DailyQuestsPopupWindow>()!.Object.FindAll(cards);
        // Cards are matched by quest id, since the window sorts them and their place tells nothing
        // about the type.
        var card = cards.Single(card => card.QuestId == Today.First(quest => quest.EventType == type).Id);
        card.Object.Find<UITextButtonView>()!.Button.Press();
        _stage.Game.Step(60);

        Assert.Null(_stage.Game.Find<DailyQuestsPopupWindow>());
        Assert.Equal(section, _stage.Router.CurrentSectionId);
    }

    [Fact]
    public void New_points_run_in_and_a_new_day_begins_at_once()
    {
        _stage.Open<DailyQuestsPopupWindow>();
        Finish([.. Today]);
        Quests.ClaimAllCompleted(QuestProgramType.Daily);
        _stage.Game.Step(10);
        var points = Quests.GetActivityPoints(QuestProgramType.Daily);
        // After 10 frames the number must lie strictly between the ends: 0 would mean that it has
        // not begun to run, the full sum that it has jumped.
        Assert.InRange(ShownPoints, 1, points - 1);
        _stage.Game.Step(60);
        Assert.Equal(points, ShownPoints);

        // The window stays open while the clock moves, so it has to notice the new day by itself.
        _stage.Game.SetWallClock(Clock.UtcNow.AddDays(1));
        _stage.Game.Step(65);
        Assert.Equal(0, ShownPoints);
    }

    [Fact]
    public void The_list_begins_at_its_top_again_where_the_finished_quests_are()
    {
        _stage.Open<DailyQuestsPopupWindow>();
        var list = _stage.Game.Find<DailyQuestsPopupWindow>()!.Object.Find<ScrollView>()!;
        // Position 0 is the bottom of the list and 1 its top, so the window is closed in the state
        // that the next opening must not keep.
        list.VerticalNormalizedPosition = 0f;
        _stage.Game.Await(_stage.Shell.CloseTopPopupAsync());
        _stage.Open<DailyQuestsPopupWindow>();

        Assert.Equal(1f, _stage.Game.Find<DailyQuestsPopupWindow>()!.Object.Find<ScrollView>()!.VerticalNormalizedPosition, 0.001f);
    }

    [Theory]
    [InlineData(ELanguage.English)]
    [InlineData(ELanguage.Russian)]
    public void Every_title_finds_room_on_its_card(ELanguage language)
    {
        GameLocalization.SetLanguage(language);
        _stage.Open<DailyQuestsPopupWindow>();
        // One card's title is filled with the text of each configured quest in turn, so quests
        // that are not on today's list are measured too.
        var title = _stage.Game.Find<DailyQuestCardTemplateView>()!.titleText;
        var area = (RectTransform)title.Transform;

        Assert.All(_stage.Game.Resolve<QuestConfigSO>().quests, quest =>
        {
            title.Text = GameLocalization.WithParameters(GameLocalization.GetText(quest.LocalizationKey, ""), quest.TargetValue);
            // The text may outgrow its area by less than half the font size; a line too many would
            // need more than that.
            Assert.True(title.PreferredHeight < area.Size.Y + 0.5f * title.FontSize, title.Text);
        });
    }

    /// <summary>
    /// Progress is reported by event and filter, not by quest id. The full target value in one
    /// report is enough to finish a quest that has no progress yet.
    /// </summary>
    private void Finish(params QuestConfigData[] quests)
    {
        foreach (var quest in quests) Quests.ReportProgress(quest.EventType, quest.TargetValue, quest.FilterId);
    }
}
