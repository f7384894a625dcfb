/*
 * Measures that a frame of a busy scene allocates no managed memory on the thread that runs it.
 * The test builds a scroll view with twenty animated rows, runs 300 frames to warm up, and
 * compares the thread's allocated bytes before and after 100 more. The local Run makes one frame:
 * it advances time, posts a pointer move, rewrites unchanged values and runs the engine loop.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Platform;
using Tindervale.Engine.UI;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Engine.Tests.UI;

[Collection("host")]
public sealed class SteadyFrameTests
{
    /// <summary>Everything moves, is dragged and laid out, and views are synchronised with values that do not change.</summary>
    [Fact]
    public void A_frame_in_full_swing_allocates_nothing()
    {
        using var stage = new Stage();
        Element("list").At(Alignment.Center, 400, 600).With<Image>().With<RectMask>().With(out ScrollView view).As(out var list).Holds(
            Element("content").At(Alignment.Top, 400, 3000).With<VerticalGroup>(g => g.Spacing = 5).As(out var content));
        (view.Content, view.Vertical) = (content, true);
        var labels = new TextLabel[20];
        for (var i = 0; i < labels.Length; i++)
        {
            content.Holds(Element("row").At(Alignment.Top, 400, 100).With<CanvasGroup>().With(out labels[i]));
            // Declared inside the loop, so each clip captures and scales its own row.
            var row = (RectTransform)content.ChildAt(i);
            var controller = new AnimatorController().Bool("On").Layer("Base", l => l
                .State("Idle", new Clip(0.3f, loop: true).Scale(row, p => 1f + p * 0.1f)).State("On").Go("Idle", "On", p => p.Bool("On")));
            row.With<Animator>(a => a.Controller = controller).With<ParticleEffect>(p => (p.Rate, p.IsLooping) = (20f, true)).With<Trail>();
            new Sequence().Append(Tween.Alpha(row.Object.Get<CanvasGroup>()!, 0f, 0.2f)).Call(() => { }).Wait(0.1f).Loops(-1);
        }

        stage.Canvas.Holds(list);
        // Pressed once and not released, so the moves posted by Run drag the view.
        stage.Host.Press(new Vector2(720, 1480));
        // Allocations made only on first use fall into these frames. As 300 is a multiple of 50
        // and of 2, the measured frames continue the same pattern of moves and switches.
        for (var i = 0; i < 300; i++) Run(i);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) Run(i);
        // The counter is read before Assert.Equal is entered, so the assertion's own allocations
        // do not count.
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Run(int i)
        {
            Time.Advance(1f / 60f, 0);
            InputFeed.Post(new InputEvent(InputKind.PointerMove, new Vector2(720, 1480 + i % 50)));
            foreach (var label in labels)
            {
                label.Text = "5/10";
                label.Area.AnchoredPosition = label.Area.AnchoredPosition;
            }

            // The first row drops out in every other frame, so switching objects on and off is
            // measured too.
            content.ChildAt(0).Object.SetActive(i % 2 == 0);
            EngineLoop.RunFrame();
        }
    }
}
