using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;
using Xunit;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.UI.Windows;

/// <summary>How windows and the shade behind them come and go, also while the game stands still.</summary>
public sealed class WindowMotionTests : IDisposable
{
    private readonly InterfaceStage _stage = new();

    public WindowMotionTests() => Time.Scale = 0f;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_window_fades_in_from_the_start_even_when_it_interrupts_its_end()
    {
        Add(Element("Window").With(out CanvasGroup group).As(out var root).With(
            out TweenWindowAnimationAdapter motion, m => (m.canvasGroup, m.animatedRoot) = (group, root)));
        Assert.Equal((0f, 0.92f), (group.Alpha, root.LocalScale.X));
        _stage.Host.Await(motion.PlayOpenAsync(null!, default), seconds: 0.25);
        Assert.Equal((1f, 1f), (group.Alpha, root.LocalScale.X));

        var closing = motion.PlayCloseAsync(null!, default);
        _stage.Host.Step(6);
        Assert.InRange(group.Alpha, 0.1f, 0.99f);
        var opening = motion.PlayOpenAsync(null!, default);
        Assert.Equal(0f, group.Alpha);
        _stage.Host.Await(closing, seconds: 0.05);
        motion.Skip();
        _stage.Host.Await(opening, seconds: 0.05);
        Assert.Equal(1f, group.Alpha);
    }

    [Fact]
    public void An_animator_gets_its_trigger_and_its_time()
    {
        var controller = new AnimatorController().Trigger("Open").Layer("Base", layer => layer
            .State("Shut", new Clip(0f)).State("Open", new Clip(0.1f)).Go("Shut", "Open", p => p.Trigger("Open")));
        Add(Element("Window").With(out Animator animator, a => (a.Controller, a.Unscaled) = (controller, true)).With(
            out AnimatorWindowAnimationAdapter motion, m => (m.animator, m.isSkippable) = (animator, false)));
        var opening = motion.PlayOpenAsync(null!, default);
        _stage.Host.Step(3);
        Assert.Equal("Open", animator.CurrentState()?.Name);
        motion.Skip();
        _stage.Host.Step(3);
        Assert.False(opening.IsCompleted);
        motion.CompleteImmediately();
        _stage.Host.Step();
        Assert.True(opening.IsCompleted);
    }

    [Fact]
    public void The_dimmer_stays_when_a_popup_follows_another()
    {
        var clicks = 0;
        Add(Dimmer(out var dimmer));
        var (root, group) = (dimmer.root!, dimmer.canvasGroup!);
        dimmer.Clicked += () => clicks++;

        dimmer.ApplyState(true, canCloseOnClick: true, fadeDurationSeconds: 0f, targetAlpha: 0.5f);
        Assert.Equal(0.5f, group.Alpha);
        _stage.Host.Click("Shade");
        dimmer.ApplyState(true, canCloseOnClick: false, fadeDurationSeconds: 0.1f, targetAlpha: 2f);
        _stage.Host.Step(10);
        _stage.Host.Click("Shade");
        Assert.Equal((1f, 1), (group.Alpha, clicks));

        // One popup closes and the next one opens, in the same frame and in the middle of the fade.
        dimmer.ApplyState(false, true);
        dimmer.ApplyState(true, true);
        _stage.Host.Step(60);
        Assert.Equal((true, 1f), (root.ActiveSelf, group.Alpha));
        dimmer.ApplyState(false, true);
        _stage.Host.Step(10);
        dimmer.ApplyState(true, true);
        _stage.Host.Step(60);
        Assert.Equal((true, 1f), (root.ActiveSelf, group.Alpha));

        dimmer.ApplyState(false, true);
        Assert.False(group.BlocksRaycasts);
        _stage.Host.Step(40);
        Assert.False(root.ActiveSelf);
    }

    [Fact]
    public void A_popup_still_hears_of_clicks_on_its_hidden_shade()
    {
        var clicks = 0;
        Add(Element("Local").With(out Button button).With(out WindowLocalDimmer local, l => l.legacyClickButton = button));
        button.Clicked += () => clicks++;
        local.HideLocalLayer();
        Assert.True(local.TryInvokeLegacyClick());
        button.Interactable = false;
        Assert.True(local.TryInvokeLegacyClick());
        Assert.Equal((1, false), (clicks, local.Object.ActiveSelf));
    }

    private void Add(RectTransform element) => element.SetParent(_stage.Canvas);
}
