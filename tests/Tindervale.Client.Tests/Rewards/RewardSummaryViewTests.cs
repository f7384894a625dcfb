/*
 * Checks how the reward window brings its items into sight, by opening its template on a stage and
 * running frames. Seen turns the items' alpha into letters, and the tests compare it with whether
 * the close button works. xUnit creates a new instance for each test, so no window or stage is
 * shared.
 */
using Tindervale.Client.Rewards;
using Tindervale.Client.Tests.Interface;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Rewards;
using Xunit;

namespace Tindervale.Client.Tests.Rewards;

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
    /// Looked up on each use, because ShowRewards decides whether there is a panel at all.
    /// </summary>
    private RectTransform Items => _stage.Host.Find<RewardPanelView>()!.itemsRoot!;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Usual_rewards_are_there_at_once()
    {
        _window.ShowRewards([Currency("soft"), Currency("hard")], _stage);
        // Without a new weapon there is nothing to wait for, so the task is complete on return,
        // before any frame has run.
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
        // The currency in the middle is visible from the start. Only the two weapons wait for
        // their turn.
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
        // Makes sure that the interruption hits a weapon on its way.
        Assert.NotNull(_stage.Host.Find<RectTransform>("MovedRoot"));
        _window.CancelRewardAnimation();
        // No frame runs after the cancellation, so the call itself must show the items and free
        // the button.
        Assert.Equal(("xx", true), (Seen, CloseButton.Interactable));
        Assert.Null(_stage.Host.Find<RectTransform>("MovedRoot"));
        _stage.Host.Await(animation);
    }

    private static Reward Currency(string id) => new(RewardKind.Currency, id, 15);

    private static Reward Weapon(string id) => new(RewardKind.WeaponUnlock, id, 1);
}
