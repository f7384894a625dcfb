using Tindervale.Client.UI.Windows;
using Xunit;

namespace Tindervale.Client.Tests.UI.Windows;

public sealed class ScreenServiceTests : IDisposable
{
    private readonly WindowStage _stage = new();

    private ScreenService Service => _stage.Service;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Each_step_of_a_window_comes_in_its_order()
    {
        var handle = _stage.Host.Await(Service.OpenAsync<Quests, Words, int>(new Words("hi"), openSource: WindowOpenSource.UserAction));
        Assert.Equal(
            [
                "Quests presenter created", "Quests args hi", "Quests presenter opening", "Quests opens",
                "Quests announced by UserAction", "sound UX_PopUp_OpenPopUp", "Quests presenter opened",
            ],
            _stage.Diary.Take());

        Assert.True(_stage.Host.Await(Service.CloseAsync("Quests", result: 7)));
        Assert.Equal(
            [
                "Quests presenter closing", "Quests closes by User", "Quests presenter closed, answered",
                "sound UX_PopUp_ClosePopUp", "Quests gone by User",
            ],
            _stage.Diary.Take());
        Assert.Equal(new WindowResult<int>(WindowCloseReason.User, 7, true, null), _stage.Host.Await(handle.AwaitWindowResultAsync()));
        Assert.False(_stage.Host.Await(Service.CloseAsync("Quests")));

        // The same instance serves the next opening, with new arguments and a new handle.
        Assert.NotSame(handle, _stage.Host.Await(Service.OpenAsync("Quests")));
        Assert.Equal("Quests args none", _stage.Diary.Take()[0]);
    }

    [Fact]
    public void A_section_sends_popups_and_the_old_section_away_without_their_sounds()
    {
        Open("Camp");
        Open("Quests");
        Open("Offer");
        Open("Hint");
        _stage.Diary.Take();
        Open("Shop");
        Assert.Equal(
            ["Offer gone by Redirect", "Quests gone by Redirect", "Camp gone by Redirect", "Shop announced by Application", "sound UX_CommonBtn"],
            _stage.Diary.Take().Where(line => line.Contains("gone") || line.Contains("announced") || line.Contains("sound")));
        Assert.IsType<Shop>(Service.ActiveSection);
        Assert.Empty(Service.PopupStack);
        Assert.True(Service.TryGetWindow<Hint>(out var hint) && hint.State == WindowState.Opened);

        // A section that replaces none, or itself, only comes to the front.
        Open("Offer");
        _stage.Diary.Take();
        Open("Shop");
        Assert.Equal(["Shop announced by Application"], _stage.Diary.Take());
        Assert.Single(Service.PopupStack);
    }

    [Fact]
    public void A_second_opening_of_the_same_window_shares_its_handle_and_another_popup_is_refused()
    {
        _stage.Diary.Pace = 0.2f;
        var first = Service.OpenAsync("Quests");
        var second = Service.OpenAsync("Quests", new Words("ignored"));
        Assert.True(Service.IsInputLocked);
        Assert.True(_stage.Host.Await(Service.OpenAsync("Offer")) is { IsCompleted: true, CloseReason: WindowCloseReason.None });
        Assert.False(Service.TryGetWindow("Offer", out _));
        Assert.True(_stage.Host.Await(Service.OpenAsync<int>("Quests")).IsCompleted);
        Assert.Same(_stage.Host.Await(first), _stage.Host.Await(second));

        // Once open, it is brought to the top and keeps what it was opened with.
        Open("Offer");
        _stage.Diary.Take();
        Assert.Same(first.Result, _stage.Host.Await(Service.OpenAsync("Quests", new Words("ignored"))));
        Assert.Equal(["Quests announced by Application"], _stage.Diary.Take());
        Assert.Equal("Quests", Service.TopPopupInstance?.Config.Id);
    }

    [Fact]
    public void Overlays_and_developers_pass_a_locked_stack()
    {
        _stage.Diary.Pace = 0.2f;
        var quests = Service.OpenAsync("Quests");
        var hint = Service.OpenAsync("Hint");
        var offer = Service.OpenDebugAsync<Offer>();
        Assert.Equal(3, _stage.Diary.Take().Count(line => line.Contains("announced")));
        _stage.Host.Await(Task.WhenAll(quests, hint, offer));
        Assert.False(Service.IsBusy);
        Assert.Equal(2, Service.PopupStack.Count);
    }

    [Fact]
    public void A_window_that_wants_to_close_while_it_opens_does_so_afterwards_with_its_first_wish()
    {
        _stage.Diary.Pace = 0.2f;
        var opening = Service.OpenAsync<Quests, string>();
        Assert.True(Service.TryGetWindow<Quests>(out var quests));
        quests.Close("first", WindowCloseReason.Back);
        quests.Close("second");
        Assert.True(_stage.Host.Await(Service.CloseTopPopupAsync()));

        var handle = _stage.Host.Await(opening);
        Assert.True(handle is { IsCompleted: true, CloseReason: WindowCloseReason.Back, Result: "first" });
        Assert.Equal(WindowState.Closed, quests.State);
    }

    [Fact]
    public void A_window_that_wants_to_close_while_another_opens_waits_for_its_turn()
    {
        Open("Quests");
        _stage.Diary.Pace = 0.2f;
        var offer = Service.OpenAsync("Offer");
        Assert.True(Service.TryGetWindow<Quests>(out var quests));
        quests.Close();
        _stage.Host.Step(5);
        Assert.Equal(WindowState.Opened, quests.State);
        _stage.Host.Await(offer);
        _stage.Host.RunUntil(() => quests.State == WindowState.Closed, seconds: 1);
        Assert.Equal("Offer", Service.TopPopupInstance?.Config.Id);
    }

    [Fact]
    public void Whoever_waits_for_an_answer_may_open_the_next_popup_at_once()
    {
        var flow = AskThenOffer();
        Assert.True(Service.TryGetWindow<Quests>(out var quests));
        quests.Close(true);
        _stage.Host.Await(flow);
        Assert.Equal("Offer", Service.TopPopupInstance?.Config.Id);

        async Task AskThenOffer()
        {
            var question = await Service.OpenAsync<Quests, bool>();
            if (await question.AwaitResultAsync()) await Service.OpenAsync("Offer");
        }
    }

    [Theory]
    [InlineData("Quests presenter created")]
    [InlineData("Quests args none")]
    [InlineData("Quests presenter opening")]
    [InlineData("Quests opens")]
    [InlineData("Quests announced by Application")]
    [InlineData("Quests presenter opened")]
    public void A_failed_opening_leaves_nothing_behind(string step)
    {
        _stage.Host.Expect("failed");
        _stage.Diary.Fault = step;
        var opening = Service.OpenAsync("Quests");
        Assert.Throws<InvalidOperationException>(() => _stage.Host.Await(opening));
        AssertClean();

        _stage.Diary.Fault = null;
        Open("Quests");
        Assert.Single(Service.PopupStack);
    }

    [Theory]
    [InlineData("Quests presenter closing")]
    [InlineData("Quests closes by User")]
    [InlineData("Quests presenter closed, answered")]
    [InlineData("Quests gone by User")]
    public void A_failed_close_leaves_nothing_behind(string step)
    {
        _stage.Host.Expect("failed");
        var handle = _stage.Host.Await(Service.OpenAsync("Quests"));
        _stage.Diary.Fault = step;
        Assert.Throws<InvalidOperationException>(() => _stage.Host.Await(Service.CloseAsync("Quests")));
        Assert.True(handle.IsCompleted);
        AssertClean();
    }

    [Fact]
    public void Others_who_wait_for_an_opening_hear_of_its_failure()
    {
        _stage.Host.Expect("failed");
        _stage.Diary.Pace = 0.2f;
        _stage.Diary.Fault = "Quests presenter opened";
        var opening = Service.OpenAsync("Quests");
        var shared = _stage.Host.Await(Service.OpenAsync("Quests"));
        Assert.Throws<InvalidOperationException>(() => _stage.Host.Await(opening));
        Assert.True(_stage.Host.Await(shared.AwaitCloseAsync()) is { Reason: WindowCloseReason.Error, Error: InvalidOperationException });
    }

    [Fact]
    public void The_end_of_the_scene_ends_all_windows_at_once()
    {
        var open = _stage.Host.Await(Service.OpenAsync("Quests"));
        _stage.Diary.Pace = 0.2f;
        var opening = Service.OpenAsync("Offer");
        _stage.Diary.Take();

        Assert.True(_stage.Runtime.HandleSceneUnloadAsync().IsCompletedSuccessfully);
        Assert.Equal(["Quests presenter disposed", "Offer presenter disposed"], _stage.Diary.Take());
        Assert.Equal(WindowCloseReason.SceneUnloaded, open.CloseReason);
        Assert.Equal(WindowCloseReason.SceneUnloaded, _stage.Host.Await(opening).CloseReason);
        Assert.False(Service.IsBusy);
        Assert.True(Service.OpenAsync("Offer").IsCanceled);
        Assert.Empty(_stage.Diary.Take());
    }

    [Fact]
    public void Unknown_windows_answer_with_an_error()
    {
        var byId = _stage.Host.Await(Service.OpenAsync("Casino"));
        Assert.Equal("ScreenService could not resolve window id 'Casino'.", byId.Error?.Message);
        var byType = _stage.Host.Await(Service.OpenAsync((Type?)null));
        Assert.Equal((WindowCloseReason.Error, "ScreenService could not resolve window type 'null'."), (byType.CloseReason, byType.Error?.Message));
        var rootless = Assert.Throws<InvalidOperationException>(() => _stage.Host.Await(Service.OpenAsync("Lost")));
        Assert.Equal("ScreenService could not resolve root for layer 'Header' and window 'Lost'.", rootless.Message);
    }

    private void Open(string id) => _stage.Host.Await(Service.OpenAsync(id));

    private void AssertClean()
    {
        Assert.False(Service.IsBusy);
        Assert.Empty(Service.PopupStack);
        Assert.False(Service.TryGetWindow("Quests", out _));
        Assert.Null(_stage.Host.Find<Quests>());
        var diary = _stage.Diary.Take();
        Assert.Equal(diary.Count(line => line.Contains("announced")), diary.Count(line => line.Contains("gone")));
    }
}
