/*
 * Opens a reward summary window on an InterfaceStage and checks which rewards can be seen while
 * the reward animation plays, and when the player may leave. Each test calls ShowRewards first and
 * then, where needed, PlayRewardAnimationAsync, and reads the result through Seen and CloseButton.
 * Time moves only when the stage's host is stepped, so the order of the reveals can be checked
 * between steps. The last test leaves the animation out and measures the layout instead.
 */
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;

namespace Tindervale.Client.Tests.UI.Rewards;

public sealed class RewardSummaryViewTests : IDisposable
{
    private readonly InterfaceStage _stage = new();
    private readonly RewardSummaryView _window;

    public RewardSummaryViewTests() => _window = _stage.Open(RewardSummaryView.Template);

    private Button CloseButton => _stage.Host.Find<Button>("CloseButton")!;

    /// <summary>Which of the rewards can be seen, in order.</summary>
    private string Seen => string.Concat(Enumerable.Range(0, Items.ChildCount)
        .Select(i => Items.ChildAt(i).Object.Get<CanvasGroup>() is { Alpha: 0f } ? '-' : 'x'));

    /// <summary>
    /// Looked up anew at each use, because showing an empty list leaves no RewardPanelView to find.
    /// </summary>
    private RectTransform Items => _stage.Host.Find<RewardPanelView>()!.itemsRoot!;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Usual_rewards_are_there_at_once()
    {
        _window.ShowRewards([Currency("soft"), Currency("hard")], _stage);
        Assert.True(_window.PlayRewardAnimationAsync(default).IsCompletedSuccessfully);
        Assert.Equal(("xx", true), (Seen, CloseButton.Interactable));
        _window.ShowRewards([], _stage);
        Assert.Null(_stage.Host.Find<RewardPanelView>());
    }

    [Fact]
    public void New_weapons_show_up_one_after_the_other_and_then_the_player_may_go()
    {
        _window.ShowRewards([Weapon("energy"), Currency("soft"), Weapon("hard")], _stage);
        var animation = _window.PlayRewardAnimationAsync(default);
        // Weapons start hidden with an alpha of 0 while the currency between them is visible from
        // the start, which Seen writes as "-x-". The close button stays locked until the last
        // weapon is out.
        Assert.Equal(("-x-", false), (Seen, CloseButton.Interactable));
        _stage.Host.RunUntil(() => Seen == "xx-", 3.2);
        Assert.False(CloseButton.Interactable);
        _stage.Host.RunUntil(() => animation.IsCompleted, 2.9);
        Assert.Equal(("xxx", true), (Seen, CloseButton.Interactable));
        Assert.Null(_stage.Host.Find<RectTransform>("MovedRoot"));
    }

    [Fact]
    public void An_interrupted_show_hides_nothing()
    {
        _window.ShowRewards([Weapon("energy"), Weapon("hard")], _stage);
        var animation = _window.PlayRewardAnimationAsync(default);
        _stage.Host.Step(60);
        Assert.NotNull(_stage.Host.Find<RectTransform>("MovedRoot"));
        // The state is checked before the task is awaited, so the cancel itself has to reveal both
        // weapons, unlock the button and remove MovedRoot.
        _window.CancelRewardAnimation();
        Assert.Equal(("xx", true), (Seen, CloseButton.Interactable));
        Assert.Null(_stage.Host.Find<RectTransform>("MovedRoot"));
        _stage.Host.Await(animation);
    }

    [Theory]
    [InlineData(16)]
    [InlineData(20)]
    [InlineData(30)]
    [InlineData(70)]
    public void However_many_rewards_there_are_all_stay_on_the_screen(int count)
    {
        // Each third reward is "hard", starting with the first: a count of 16 gives 6 hard and 10
        // soft.
        _window.ShowRewards([.. Enumerable.Range(0, count).Select(static i => Currency(i % 3 == 0 ? "hard" : "soft"))], _stage);
        _stage.Host.Step(40);
        _stage.Host.SavePng($"reward-summary-{count}.png");
        var panel = (RectTransform)Items.Parent!;
        AssertWithin(_stage.Canvas, panel.Parent!);
        for (var i = 0; i < count; i++) AssertWithin(panel, Items.ChildAt(i));

        static void AssertWithin(RectTransform outer, Transform inner)
        {
            // Both rectangles are measured in the coordinates of the outer one, so their edges can
            // be compared directly. Touching an edge still counts as inside.
            var (room, area) = (outer.Rect, ((RectTransform)inner).BoundsIn(outer));
            Assert.True(area.X >= room.X && area.Y >= room.Y && area.MaxX <= room.MaxX && area.MaxY <= room.MaxY, $"{area} leaves {room}.");
        }
    }

    private static Reward Currency(string id) => new(RewardKind.Currency, id, 15);

    private static Reward Weapon(string id) => new(RewardKind.WeaponUnlock, id, 1);
}
