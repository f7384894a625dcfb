/*
 * Checks that a merge presentation ends in a task whose result tells whether it ran to its end,
 * while two callbacks note their order in a shared list. The tests start it through Play, then
 * finish it with a click, close its screen, dispose the coordinator, or ask for a second one
 * meanwhile.
 */
using Tindervale.Client.Hud.MaxMerge;
using Tindervale.Client.Run.Hud;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Xunit;

namespace Tindervale.Client.Tests.Run.Hud;

public sealed class MaxMergeFlowCoordinatorTests : IDisposable
{
    private readonly RunFlow _flow = new();
    private readonly MaxMergeFlowCoordinator _merge;
    private readonly List<string> _told = [];

    public MaxMergeFlowCoordinatorTests()
    {
        _merge = new MaxMergeFlowCoordinator(_flow.Stage.Board.PlacedItemsPresenter);
        _merge.ConfigureScreenService(_flow.Screens);
    }

    public void Dispose() => _flow.Dispose();

    [Fact]
    public void A_weapon_is_celebrated_and_flies_to_its_place()
    {
        var merge = Play();
        _flow.Stage.Game.Step(180);
        _flow.Stage.Game.Click("MaxMerge");
        Assert.True(_flow.Stage.Game.Await(merge));
        Assert.Equal(["closed", "landed"], _told);
    }

    [Fact]
    public void A_screen_that_goes_away_does_not_keep_the_weapon()
    {
        _flow.Stage.Game.Expect("before impact finalize");
        var merge = Play();
        Assert.True(_flow.Screens.TryGetWindow<MaxMergeScreenView>(out var screen));
        screen.Close(WindowCloseReason.Redirect);
        Assert.False(_flow.Stage.Game.Await(merge));

        merge = Play();
        _merge.Dispose();
        Assert.False(_flow.Stage.Game.Await(merge));
        // Neither callback may have run in the two plays that were cut short, so the list is still
        // empty.
        Assert.Empty(_told);
    }

    [Fact]
    public void Weapons_are_celebrated_one_at_a_time()
    {
        _flow.Stage.Game.Expect("already active");
        var first = Play();
        // The refused request ends with false by itself, while the first, which nobody has clicked
        // away, is still running.
        Assert.False(_flow.Stage.Game.Await(Play()));
        Assert.False(first.IsCompleted);
    }

    private Task<bool> Play()
    {
        var sprite = SpriteStore.Find("icons/star-white")!;
        var merge = _merge.PlayPresentationAsync(
            sprite, sprite, sprite, "", "TheBoy-0-0", () => _told.Add("landed"), () => _told.Add("closed"));
        _flow.Rest();
        return merge;
    }
}
