/*
 * Checks where layout groups, hints and fitters put elements, and when. A test builds a tree under
 * the canvas of a Stage, has it laid out by a host step or at once by Layout.RebuildNow, and reads
 * the result. Describe turns the children's rectangles into text, measured from the parent's lower
 * left corner, so y counts upwards and a column's first child has the largest. Sizes that depend
 * on text are compared with the label's own preferred values, not with fixed numbers.
 */
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Engine.Tests.UI;

[Collection("host")]
public sealed class LayoutTests : IDisposable
{
    private readonly Stage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>A row of 300 by 100 with children of 40 by 20 and 60 by 30: their rectangles from its lower left corner.</summary>
    public static TheoryData<string, Action<HorizontalGroup>, string> Rows => new()
    {
        { "plain", _ => { }, "0,80,40,20 40,70,60,30" },
        { "spaced", g => (g.Spacing, g.Padding) = (10, new Padding(1, 2, 3, 4)), "1,76,40,20 51,66,60,30" },
        { "centred", g => g.Alignment = Alignment.Center, "100,40,40,20 140,35,60,30" },
        { "lower right", g => g.Alignment = Alignment.LowerRight, "200,0,40,20 240,0,60,30" },
        { "expanded", g => g.Expand = Axes.Width, "0,80,40,20 140,70,60,30" },
        { "expanded and centred", g => (g.Expand, g.Alignment) = (Axes.Both, Alignment.Center), "50,40,40,20 190,35,60,30" },
        { "controlled", g => g.Control = Axes.Both, "0,100,0,0 0,100,0,0" },
        { "controlled and expanded", g => (g.Control, g.Expand) = (Axes.Both, Axes.Both), "0,0,150,100 150,0,150,100" },
    };

    /// <summary>
    /// The children are 100 wide together and leave 200 free. Centred starts at 100; expanded gives
    /// each 100 more room, so b starts at 40 + 100 = 140. With padding 4 at the top, a lies at 100
    /// - 4 - 20 = 76. Controlled children without wishes shrink to nothing.
    /// </summary>
    [Theory]
    [MemberData(nameof(Rows))]
    public void A_group_lines_its_children_up(string what, Action<HorizontalGroup> configure, string expected)
    {
        Element("row").At(Alignment.Center, 300, 100).With(configure).As(out var row).Holds(
            Element("a").At(Alignment.Center, 40, 20), Element("b").At(Alignment.Center, 60, 30));
        _stage.Canvas.Holds(row);
        _stage.Host.Step();
        Assert.Equal((what, expected), (what, Describe(row)));
    }

    /// <summary>Wishes of two children (least, preferred, flexible) and the widths they get out of 300.</summary>
    [Theory]
    [InlineData(50, 100, 0, 50, 100, 0, "100 100")]
    [InlineData(50, 100, 1, 50, 100, 3, "125 175")]
    [InlineData(100, 200, 0, 50, 300, 0, "142.86 157.14")]
    [InlineData(200, 200, 0, 200, 300, 1, "200 200")]
    [InlineData(-1, 100, 0, -1, -1, 1, "100 200")]
    public void Controlled_children_share_the_room(float minA, float a, float flexA, float minB, float b, float flexB, string expected)
    {
        // Spare room goes by flexibility: 100 split 1 to 3 gives 125 and 175. Between least and
        // preferred the same share is granted: (300 - 150) / (500 - 150) = 0.4286, so a gets 100 +
        // 42.86 and b 50 + 107.14. Least widths hold even if they overflow, 200 and 200 in 300; a
        // wish of -1 counts as none.
        Element("row").At(Alignment.Center, 300, 100).With<HorizontalGroup>(g => g.Control = Axes.Width).As(out var row).Holds(
            Element("a").With<LayoutHints>(h => (h.MinWidth, h.PreferredWidth, h.FlexibleWidth) = (minA, a, flexA)),
            Element("b").With<LayoutHints>(h => (h.MinWidth, h.PreferredWidth, h.FlexibleWidth) = (minB, b, flexB)));
        _stage.Canvas.Holds(row);
        Layout.RebuildNow(row);
        Assert.Equal(expected, $"{MathF.Round(Child(row, 0).Size.X, 2)} {MathF.Round(Child(row, 1).Size.X, 2)}");
    }

    [Fact]
    public void What_is_off_or_ignored_takes_no_room_until_it_does()
    {
        Element("column").At(Alignment.Center, 100, 300).With<VerticalGroup>().As(out var column).Holds(
            Element("off").At(Alignment.Center, 100, 50).Off(),
            Element("ignored").At(Alignment.Center, 10, 10).With(out LayoutHints hints, h => h.Ignore = true),
            Element("last").At(Alignment.Center, 100, 50));
        _stage.Canvas.Holds(column);
        _stage.Host.Step();
        // Neither of the first two takes room, so the last one sits at the top: 300 - 50 = 250.
        // Later all three count: 300 - 50 - 10 - 50 = 190.
        Assert.Equal("0,250,100,50", Describe(column).Split(' ')[^1]);
        column.Object.Child("off")!.SetActive(true);
        hints.Ignore = false;
        _stage.Host.Step();
        Assert.Equal("0,190,100,50", Describe(column).Split(' ')[^1]);

        // An ignored element may be a group itself.
        hints.Ignore = true;
        hints.Object.Add<HorizontalGroup>(group => group.Padding = 7f);
        ((RectTransform)hints.Transform).Holds(Element("inner").At(Alignment.Center, 4, 4).As(out var inner));
        _stage.Host.Step();
        // Padding 7 plus half of the width 4: the ignored group still lays out its own child.
        Assert.Equal(9f, inner.AnchoredPosition.X);
        hints.Ignore = false;
        Lifetime.Destroy(column.Object.Child("off"));
        _stage.Host.Step();
        Assert.Equal("0,240,100,50", Describe(column).Split(' ')[^1]);
    }

    [Fact]
    public void A_group_that_sets_sizes_leaves_those_it_passes_over_to_their_fitters()
    {
        Element("column").At(Alignment.Center, 100, 300).With<VerticalGroup>(g => g.Control = Axes.Both).As(out var column).Holds(
            Element("bubble").At(Alignment.Center, 80, 0).With<LayoutHints>(h => h.Ignore = true).With<VerticalGroup>(g => g.Padding = 7f)
                .With<ContentSizeFitter>(f => f.Fit = Axes.Height).As(out var bubble).Holds(Element("inner").At(Alignment.Center, 4, 40)));
        _stage.Canvas.Holds(column);
        _stage.Host.Step();
        // Column leaves the ignored bubble alone, so its own fitter sets the height: 7 + 40 + 7.
        Assert.Equal(54f, bubble.Size.Y);
    }

    [Fact]
    public void At_once_means_texts_first_widths_before_heights_and_children_before_parents()
    {
        Element("bubble").At(Alignment.Center, 400, 10).With<VerticalGroup>(g => (g.Control, g.Padding) = (Axes.Both, 20))
            .With<ContentSizeFitter>(f => f.Fit = Axes.Height).As(out var bubble).Holds(
                Element("text").With(out TextLabel text, t => (t.FontSize, t.Wrap) = (40, true)),
                Element("row").With<HorizontalGroup>(g => g.Spacing = 10).Holds(
                    Element("a").At(Alignment.Center, 50, 70), Element("b").At(Alignment.Center, 50, 30)));
        _stage.Canvas.Holds(bubble);
        text.Text = "A text that is surely much too long for a single line of this bubble";
        Layout.RebuildNow(bubble);
        // 400 less 20 of padding on each side. Unwrapped the text needs over 720, twice that
        // width, hence at least three lines; its height can be known only after its width is set.
        Assert.Equal(360, text.Area.Size.X);
        Assert.True(text.PreferredWidth > 720);
        Assert.Equal(text.PreferredHeight, text.Area.Size.Y);
        Assert.True(text.PreferredHeight > 3 * 40);
        // Padding 40, the text and the row, which is as high as its tallest child, 70.
        Assert.Equal(40 + text.PreferredHeight + 70, bubble.Size.Y, 0.01f);

        text.Text = "Short";
        // Asking for the height right after a change must not give the old one, and it leaves the
        // bubble resized as well.
        Assert.Equal(40 + text.PreferredHeight + 70, Layout.PreferredHeight(bubble), 0.01f);
        Assert.Equal(40 + text.PreferredHeight + 70, bubble.Size.Y, 0.01f);
    }

    [Fact]
    public void A_fitted_child_is_placed_by_the_size_it_is_about_to_get()
    {
        Element("row").At(Alignment.Center, 500, 100).With<HorizontalGroup>(g => g.Alignment = Alignment.Center).As(out var row).Holds(
            Element("label").At(Alignment.Center, 1, 40).With(out TextLabel label, t => t.Text = "12").With<ContentSizeFitter>(f => f.Fit = Axes.Width),
            Element("icon").At(Alignment.Center, 40, 40));
        _stage.Canvas.Holds(row);
        _stage.Host.Step();
        // The label's fitter and the row work in the same step, so the row has to place both
        // children by the new width, not the old one.
        label.Text = "12 345";
        _stage.Host.Step();
        Assert.Equal(label.PreferredWidth, label.Area.Size.X);
        // BoundsIn counts from the row's middle, so 250 turns it into a distance from the left
        // edge.
        Assert.Equal(250 - (label.PreferredWidth + 40) / 2, Child(row, 0).BoundsIn(row).X + 250, 0.01f);
        Assert.Equal(250 + (label.PreferredWidth + 40) / 2, Child(row, 1).BoundsIn(row).MaxX + 250, 0.01f);
    }

    [Fact]
    public void A_change_right_before_drawing_still_shows_in_this_picture()
    {
        Element("column").At(Alignment.Center, 100, 300).With<VerticalGroup>().As(out var column)
            .Holds(Element("a").At(Alignment.Center, 100, 50).As(out var first), Element("b").At(Alignment.Center, 100, 50));
        _stage.Canvas.Holds(column);
        _stage.Host.Step();
        // Grow comes after the frame's own layout, so going from 50 to 100 needs another pass: 300
        // - 100 - 50 = 150. The event is static and has to be let go again.
        Canvas.PreRender += Grow;
        _stage.Host.Step();
        Canvas.PreRender -= Grow;
        Assert.Equal("0,150,100,50", Describe(column).Split(' ')[^1]);

        void Grow() => first.SetSize(Axis.Vertical, 100);
    }

    private static RectTransform Child(RectTransform parent, int index) => (RectTransform)parent.ChildAt(index);

    private static string Describe(RectTransform parent) => string.Join(' ', Enumerable.Range(0, parent.ChildCount).Select(i =>
    {
        var (corner, rect) = (parent.Rect.Min, Child(parent, i).BoundsIn(parent));
        return FormattableString.Invariant($"{MathF.Round(rect.X - corner.X, 2)},{MathF.Round(rect.Y - corner.Y, 2)},{MathF.Round(rect.Width, 2)},{MathF.Round(rect.Height, 2)}");
    }));
}
