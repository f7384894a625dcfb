/*
 * Shows one daily quest bar on a test stage and drives it through Render, which hands it rewards,
 * progress and two callbacks for the remaining time and the day. Clicks on rewards come back
 * through RewardClaimRequested and a new day through DayChanged. The bar reads the day from a
 * field through its callback, so a test can change the day without rendering again.
 */
using Autofac;
using Tindervale.Client.Menu.Quests;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Quests;

public sealed class DailyQuestBarTests : IDisposable
{
    private static readonly Template<DailyQuestBar> s_template = new("Bar", () => DailyQuestBar.Build(out _).Object);

    private readonly InterfaceStage _stage = new(static services => services.RegisterInstance(new DailyQuestDatabaseSO()));
    private readonly DailyQuestBar _bar;
    private string _day = "2026-01-01";

    public DailyQuestBarTests() => _bar = _stage.Show(s_template);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Rewards_stand_at_the_energy_that_they_take_and_only_reached_ones_can_be_taken()
    {
        var claimed = new List<int>();
        _bar.RewardClaimRequested += claimed.Add;
        Render(15, 40, (10, DailyQuestItemState.Claimed), (20, DailyQuestItemState.Reached), (40, DailyQuestItemState.Locked));
        _stage.Host.Step();

        var items = new List<DailyQuestItem>();
        _bar.Object.FindAll(items);
        var width = ((RectTransform)items[0].Transform.Parent!).Size.X;
        // Places are the reward's energy divided by the most: 10/40, 20/40 and 40/40 of the
        // track's width.
        Assert.Equal([0.25f * width, 0.5f * width, width], items.Select(item => ((RectTransform)item.Transform).AnchoredPosition.X));
        foreach (var item in items) item.Object.Find<Button>()!.Raise();
        // Render numbers the rewards from 0, so 1 is the reached one; clicks on the claimed and
        // the locked one must stay silent.
        Assert.Equal([1], claimed);

        Render(0, 0);
        Assert.False(_bar.Object.ActiveSelf);
    }

    [Fact]
    public void The_end_of_the_day_is_told_once()
    {
        var days = 0;
        _bar.DayChanged += () => days++;
        Render(0, 10, (10, DailyQuestItemState.Locked));
        Assert.Equal("01:30:00", _stage.Host.Text("LastTimeText"));
        _stage.Host.Step(65);
        Assert.Equal(0, days);
        // Many more frames follow than the bar needs to notice the change, so a repeated event
        // would be counted too.
        _day = "2026-01-02";
        _stage.Host.Step(130);
        Assert.Equal(1, days);
    }

    private void Render(int progress, int most, params (int Energy, DailyQuestItemState State)[] rewards) => _bar.Render(
        [.. rewards.Select((reward, i) => new DailyQuestBarItemData(
            i, new DailyQuestRewardConfigData { requiredEnergy = reward.Energy, rewardType = "currency.soft", rewardAmount = 5 }, reward.State))],
        progress, most, () => TimeSpan.FromHours(1.5), () => _day, _stage);
}
