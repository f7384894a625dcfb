/*
 * Checks how a scroll view moves its content when positions are written, a finger drags, the wheel
 * turns or the content shrinks. Show puts a masked window of 400 by 400 in the middle of the
 * canvas, where input at s_middle meets it. The content's alignment picks the place from which
 * AnchoredPosition counts: with Top, 0 is the start and a larger Y shows what lies further down.
 */
using System.Numerics;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.UI;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Engine.Tests.UI;

[Collection("host")]
public sealed class ScrollViewTests : IDisposable
{
    private static readonly Vector2 s_middle = new(720, 1480);

    private readonly Stage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>A window of 400 by 400 before a content: its size, the normalised positions written, and those read back.</summary>
    [Theory]
    [InlineData(1000, 1000, 0.25f, 0.75f, 0.25f, 0.75f)]
    [InlineData(1000, 1000, -1f, 7f, 0f, 1f)]
    [InlineData(400, 1000, 0.5f, 0f, 0f, 0f)]
    [InlineData(300, 300, 0.5f, 0.5f, 0f, 1f)]
    public void Positions_count_from_the_left_and_from_the_bottom(float width, float height, float x, float y, float readX, float readY)
    {
        // Written values are clamped, so -1 and 7 read back as 0 and 1. An axis with no room to
        // scroll ignores the write and reads 0 across or 1 upwards, as with content of 300 by 300.
        var view = Show(width, height, Alignment.Center);
        (view.HorizontalNormalizedPosition, view.VerticalNormalizedPosition) = (x, y);
        _stage.Host.Step();
        Assert.Equal((readX, readY), (MathF.Round(view.HorizontalNormalizedPosition, 4), MathF.Round(view.VerticalNormalizedPosition, 4)));
        // A larger share moves the content left: at 0.25 and a width of 1000 its left edge is at
        // -200 - 0.25 * 600 = -350.
        if (width <= 400) Assert.Equal(0, view.Content!.AnchoredPosition.X);
        else Assert.Equal(-200 - readX * (width - 400), view.Content!.BoundsIn(view.Transform).X, 0.01f);
    }

    [Fact]
    public void The_content_follows_the_finger_to_its_end_and_runs_on_when_thrown()
    {
        var view = Show(400, 2000, Alignment.Top);
        view.Horizontal = false;
        _stage.Host.Press(s_middle);
        // The sideways 30 is ignored because Horizontal is off, and the upward 100 counts in full,
        // with nothing lost to the distance that starts a drag.
        _stage.Host.MoveTo(s_middle + new Vector2(30, 100));
        Assert.Equal(new Vector2(0, 100), Rounded(view.Content!.AnchoredPosition));
        _stage.Host.MoveTo(s_middle + new Vector2(30, 150));
        _stage.Host.Release();
        // The finger left the content at 150, so at least 200 shows that it ran on, and at most
        // 1500 that it stopped short of the end at 1600.
        _stage.Host.Step(60);
        var rest = view.Content.AnchoredPosition.Y;
        Assert.InRange(rest, 200, 1500);
        _stage.Host.Step(600);
        Assert.False(view.IsMoving);

        _stage.Host.Drag(s_middle, s_middle - new Vector2(0, 1400), 0.1);
        _stage.Host.Step(300);
        Assert.Equal(1f, view.VerticalNormalizedPosition);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 0.01f);
    }

    [Fact]
    public void A_notch_of_the_wheel_moves_it_by_a_tenth_of_the_picture()
    {
        var view = Show(400, 2000, Alignment.Top);
        // A wheel event carries notches in its vector, not a place, so the pointer has to be over
        // the view beforehand.
        _stage.Host.MoveTo(s_middle);
        InputFeed.Post(new InputEvent(InputKind.Wheel, new Vector2(0, -2)));
        _stage.Host.Step();
        Assert.Equal(0.2f, view.Content!.AnchoredPosition.Y / Engine.Drawing.Screen.Height, 0.01f);
    }

    [Fact]
    public void Content_that_shrinks_comes_back_into_sight()
    {
        var view = Show(400, 2000, Alignment.Top);
        view.VerticalNormalizedPosition = 0f;
        Assert.Equal(1600, view.Content!.AnchoredPosition.Y, 0.01f);
        // The room to scroll falls from 1600 to 1000 - 400 = 600, then to none, and the next step
        // pulls the content back within it.
        view.Content.SetSize(Axis.Vertical, 1000);
        _stage.Host.Step();
        Assert.Equal(600, view.Content.AnchoredPosition.Y, 0.01f);
        view.Content.SetSize(Axis.Vertical, 100);
        _stage.Host.Step();
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 0.01f);
    }

    [Fact]
    public void A_child_may_hand_it_its_own_drag_and_switch_it_off_in_between()
    {
        var view = Show(1000, 400, Alignment.Left);
        // The item lies nearer to the pointer than the view and handles drags itself, so the view
        // hears of them only through Passer.
        view.Content!.Holds(Element("item").At(Alignment.Left, 400, 400).With<Image>().With<Passer>(p => p.View = view));
        _stage.Host.Press(s_middle);
        _stage.Host.MoveTo(s_middle - new Vector2(40, 0));
        Assert.Equal(-40, view.Content!.AnchoredPosition.X, 0.01f);
        // While the view is off, the calls handed on move nothing. Switching it on again brings
        // neither the missed 40 nor a run-on.
        view.Enabled = false;
        _stage.Host.MoveTo(s_middle - new Vector2(80, 0));
        _stage.Host.Release();
        view.Enabled = true;
        _stage.Host.Step(5);
        Assert.Equal(-40, view.Content.AnchoredPosition.X, 0.01f);
    }

    private static Vector2 Rounded(Vector2 value) => new(MathF.Round(value.X, 2), MathF.Round(value.Y, 2));

    private ScrollView Show(float width, float height, Alignment alignment)
    {
        _stage.Canvas.Holds(Element("view").At(Alignment.Center, 400, 400).With<Image>().With<RectMask>().With(out ScrollView view)
            .Holds(Element("content").At(alignment, width, height).As(out var content)));
        (view.Content, view.Horizontal, view.Vertical) = (content, true, true);
        return view;
    }

    /// <summary>
    /// View has to be set before the first drag, which the test does while adding the component.
    /// </summary>
    private sealed class Passer : Component, IBeginDrag, IDrag, IEndDrag
    {
        public ScrollView View { get; set; } = null!;

        public void OnBeginDrag(PointerEvent e) => View.OnBeginDrag(e);

        public void OnDrag(PointerEvent e) => View.OnDrag(e);

        public void OnEndDrag(PointerEvent e) => View.OnEndDrag(e);
    }
}
