/*
 * Checks where rectangles end up for given anchors, pivots, sizes and parents, and when a change
 * marks a layout as dirty. Trees are built with Element and its chained calls, then read back
 * through BoundsIn, Position, WorldCorners or the hit functions. Some tests use trees outside the
 * canvas, whose root then stands at the world's origin; those that need the camera or a layout
 * pass hang the tree in the stage and call Step first.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Engine.Tests.UI;

[Collection("host")]
public sealed class RectTransformTests : IDisposable
{
    private readonly Stage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>In a parent of 400 by 200 whose pivot is its centre: the rectangle's corner and size as the parent sees them.</summary>
    public static TheoryData<string, Func<RectTransform, RectTransform>, Rect> Placements => new()
    {
        { "centre", e => e.At(Alignment.Center, 100, 50, 10, -20), new Rect(-40, -45, 100, 50) },
        { "upper right", e => e.At(Alignment.UpperRight, 100, 50, -10, -20), new Rect(90, 30, 100, 50) },
        { "bottom", e => e.At(Alignment.Bottom, 100, 50, 0, 5), new Rect(-50, -95, 100, 50) },
        { "all of it", e => e.Fill(), new Rect(-200, -100, 400, 200) },
        { "all but a margin", e => e.Fill(new Padding(1, 2, 3, 4)), new Rect(-199, -98, 396, 194) },
        { "along the top", e => e.Along(Edge.Top, 30, distance: 5, margin: 10), new Rect(-190, 65, 380, 30) },
        { "along the left", e => e.Along(Edge.Left, 30), new Rect(-200, -100, 30, 200) },
        { "along the right", e => e.Along(Edge.Right, 30, distance: 5), new Rect(165, -100, 30, 200) },
        { "by insets", e => Set(e, r => (r.AnchorMin, r.AnchorMax, r.InsetLow, r.InsetHigh) = (new(0.25f, 0f), new(0.5f, 1f), new(5, 6), new(7, -8))), new Rect(-95, -94, 102, 186) },
    };

    /// <summary>
    /// For "upper right" the parent spans -200 to 200 by -100 to 100, so the right edge is 200 - 10
    /// = 190 and the top 100 - 20 = 80, which puts the corner at (90, 30). Padding goes left,
    /// bottom, right, top. Insets are added to the anchor points: left -100 + 5 = -95, right 0 + 7
    /// = 7, hence a width of 102.
    /// </summary>
    [Theory]
    [MemberData(nameof(Placements))]
    public void An_element_stands_where_its_anchors_put_it(string what, Func<RectTransform, RectTransform> place, Rect expected)
    {
        var element = place(Element("child"));
        var parent = Element("parent").At(Alignment.Center, 400, 200).Holds(element);
        _stage.Canvas.Holds(parent);
        var found = element.BoundsIn(parent);
        Assert.Equal((what, expected), (what, new Rect(
            MathF.Round(found.X, 2), MathF.Round(found.Y, 2), MathF.Round(found.Width, 2), MathF.Round(found.Height, 2))));
    }

    [Fact]
    public void Children_follow_when_the_parent_changes_its_size_or_pivot()
    {
        Element("parent").At(Alignment.LowerLeft, 400, 200).As(out var parent).Holds(
            Element("child").Fill().As(out var child).Holds(Element("grandchild").At(Alignment.UpperRight, 10, 10).As(out var corner)));
        // The parent's pivot is its lower left corner, which stands at the origin. The
        // grandchild's pivot is its own upper right corner, so its Position reads the upper right
        // corner of the child.
        Assert.Equal(new Vector3(400, 200, 0), corner.Position);
        parent.SetSize(Axis.Horizontal, 500);
        Assert.Equal(new Vector3(500, 200, 0), corner.Position);
        Assert.Equal(500, child.Size.X);
        // The filled child shrinks about its middle at height 100, so its top comes to 100 + 25 =
        // 125.
        child.SetSize(Axis.Vertical, 50);
        Assert.Equal(new Vector3(500, 125, 0), corner.Position);
        child.SetSize(Axis.Vertical, 200);
        // The pivot point stays at the origin and the rectangle shifts, so its upper right corner
        // comes to lie there.
        parent.Pivot = new Vector2(1f, 1f);
        Assert.Equal(new Vector3(0, 0, 0), corner.Position);
    }

    [Fact]
    public void Moved_to_another_parent_it_keeps_its_anchored_place_or_its_place_in_the_world()
    {
        var element = Element("child").At(Alignment.LowerLeft, 10, 10, 3, 4);
        Element("a").At(Alignment.Center, 100, 100).Holds(element);
        var other = Element("b").At(Alignment.Center, 300, 300);
        // By default the offset (3, 4) holds and the world place follows the new parent, whose
        // lower left corner is at -150: -150 + 3 and -150 + 4.
        element.SetParent(other);
        Assert.Equal(new Vector3(-147, -146, 0), element.Position);
        // With keepWorld the world place holds instead, although the new parent is smaller and
        // stands at (70, 70).
        element.SetParent(Element("c").At(Alignment.Center, 50, 50, 70, 70), keepWorld: true);
        Assert.Equal(new Vector3(-147, -146, 0), element.Position);
        element.Position = new Vector3(1, 2, 3);
        Assert.Equal(new Vector3(1, 2, 3), element.Position);
    }

    [Fact]
    public void A_canvas_lies_over_the_picture_wherever_the_camera_goes()
    {
        Element("button").At(Alignment.LowerLeft, 100, 100, 20, 30).As(out var button);
        _stage.Canvas.Holds(button);
        _stage.Camera.Transform.Position = new Vector3(5, 7, -10);
        _stage.Camera.Height = 30f;
        _stage.Host.Step();

        Span<Vector3> corners = stackalloc Vector3[4];
        button.WorldCorners(corners);
        // Corner 2 is the upper right one: the offset (20, 30) plus the size of 100 gives (120,
        // 130) on the screen, whatever the camera's place and height.
        var screen = _stage.Camera.ToScreen(corners[2]);
        Assert.Equal((120f, 130f, 10f), (MathF.Round(screen.X, 2), MathF.Round(screen.Y, 2), screen.Z));
        Assert.True(button.Contains(new Vector2(20.5f, 30.5f)));
        Assert.False(button.Contains(new Vector2(120.5f, 30.5f)));
        // The local point counts from the pivot, here the lower left corner: (20, 130) - (20, 30)
        // = (0, 100).
        Assert.True(button.TryScreenToLocal(new Vector2(20, 130), null, out var local));
        Assert.Equal(new Vector2(0, 100), new Vector2(MathF.Round(local.X, 2), MathF.Round(local.Y, 2)));
    }

    [Fact]
    public void A_present_value_dirties_nothing()
    {
        Element("parent").With<VerticalGroup>().Holds(Element("child").As(out var child));
        _stage.Canvas.Holds((RectTransform)child.Parent!);
        // Building the tree dirties the layout. The step settles it, so a flag seen afterwards
        // comes from the assignments below.
        _stage.Host.Step();
        (child.ExtraSize, child.Pivot, child.AnchoredPosition) = (child.ExtraSize, child.Pivot, child.AnchoredPosition);
        Assert.False(((RectTransform)child.Parent!).IsLayoutDirty);
        child.ExtraSize += Vector2.One;
        Assert.True(((RectTransform)child.Parent!).IsLayoutDirty);
    }

    /// <summary>
    /// Gives a plain assignment the shape that Placements asks for, a function that returns its
    /// element.
    /// </summary>
    private static RectTransform Set(RectTransform element, Action<RectTransform> change)
    {
        change(element);
        return element;
    }
}
