/*
 * Checks a list that shows many items with few cells: which cells exist at a position, how jumps,
 * loops and reloads set the position, and what breaks a jump off. Show builds a view of 400 by
 * 400, connects it to the Rows source and calls Reload; the list then asks Rows for sizes and
 * cells, and Rows takes cells from the templates and stamps them with their index. Describe reads
 * the stamps back from the content's children. Plain items are 100 long with gaps of 10, so item n
 * starts at 110 * n.
 */
using System.Numerics;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Engine.Tests.UI;

[Collection("host")]
public sealed class RecyclingListTests : IDisposable
{
    /// <summary>
    /// The heights of the two templates, 100 and 50, have to agree with what Rows.SizeOf answers.
    /// </summary>
    private static readonly Template<Row> s_row = new("Row", () => Element("Row").At(Alignment.Top, 300, 100).With<Row>().Object);
    private static readonly Template<Row> s_footer = new("Footer", () => Element("Footer").At(Alignment.Top, 300, 50).With<Row>().Object);

    private readonly Stage _stage = new();
    private readonly Rows _rows = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Only_what_is_in_sight_has_cells_and_they_are_used_again()
    {
        var list = Show(vertical: true, count: 100);
        // A viewport of 400 reaches item 3 at 330 but not item 4 at 440.
        Assert.Equal("0:0 1:110 2:220 3:330", Describe(list));
        Assert.Equal((100 * 110 - 10 - 400, 0f), (list.ScrollSize, list.Position));

        var recycled = new List<int>();
        list.WillRecycle += cell => recycled.Add(((Row)cell).Index);
        // Item 1 ends at 210 but its gap runs to 220, so at 215 it keeps its cell and only item 0
        // is given back. The lower edge at 615 brings in item 5 at 550.
        list.Position = 215;
        Assert.Equal("1:110 2:220 3:330 4:440 5:550", Describe(list));
        Assert.Equal([0], recycled);
        list.Position = 5000;
        // A position past the end is clamped to the scroll size, 10590.
        list.Position = 99999;
        Assert.Equal((list.ScrollSize, 1f), (list.Position, list.NormalisedPosition));
        Assert.Equal("96:10560 97:10670 98:10780 99:10890", Describe(list));
        Assert.InRange(_rows.Made, 5, 10);
        Assert.Equal(10890, list.StartOf(99));
    }

    /// <summary>
    /// Eighteen items take 18 * 110 - 10 = 1970, which leaves 1570 to scroll beyond the viewport;
    /// half of that is 785. The share is of the new length, not of the five items shown before.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f)]
    [InlineData(1f, 1570f)]
    [InlineData(0.5f, 785f)]
    public void Reloading_keeps_a_share_of_the_way(float normalised, float position)
    {
        var list = Show(vertical: false, count: 5);
        _rows.Count = 18;
        list.Reload(normalised);
        Assert.Equal(position, list.Position, 0.01f);
        Assert.Equal(normalised, list.NormalisedPosition, 0.0001f);
    }

    /// <summary>
    /// Item 10 starts at 1100. Its middle in the middle of the viewport gives 1100 + 50 - 200 =
    /// 950; with spacing the half is taken of 110, hence 955. The last two cases are clamped: item
    /// 0 would land below 0, and item 19 at 2090, beyond the scroll size of 1790.
    /// </summary>
    [Theory]
    [InlineData(10, 0f, 0f, true, 1100)]
    [InlineData(10, 0.5f, 0.5f, false, 950)]
    [InlineData(10, 0.5f, 0.5f, true, 955)]
    [InlineData(0, 0.5f, 0.5f, true, 0)]
    [InlineData(19, 0f, 0f, true, 1790)]
    public void A_jump_brings_a_point_of_a_cell_to_a_point_of_the_viewport(int index, float listOffset, float cellOffset, bool useSpacing, float expected)
    {
        var list = Show(vertical: true, count: 20);
        var isDone = false;
        // Without a duration the jump is over, callback included, before JumpTo returns.
        list.JumpTo(index, listOffset, cellOffset, useSpacing, done: () => isDone = true);
        Assert.Equal((expected, true), (list.Position, isDone));

        list.Position = 200;
        isDone = false;
        list.JumpTo(index, listOffset, cellOffset, useSpacing, Ease.InOutCubic, 0.45f, () => isDone = true);
        _stage.Host.Step(10);
        Assert.False(isDone);
        _stage.Host.Step(20);
        Assert.Equal((expected, true), (list.Position, isDone));
    }

    /// <summary>
    /// The last value tells whether done still runs. Setting the position or starting another jump
    /// drops the callback, while a reload or a finger ends the jump and calls it once.
    /// </summary>
    public static TheoryData<string, Action<RecyclingList, Stage>, bool> Interruptions => new()
    {
        { "position", (list, _) => list.Position = 10, false },
        { "another jump", (list, _) => list.JumpTo(1), false },
        { "reload", (list, _) => list.Reload(), true },
        { "finger", (_, stage) => stage.Host.Drag(new Vector2(720, 1480), new Vector2(720, 1500), 0.1), true },
    };

    [Theory]
    [MemberData(nameof(Interruptions))]
    public void A_jump_that_others_break_off_is_over(string what, Action<RecyclingList, Stage> interrupt, bool isDone)
    {
        var list = Show(vertical: true, count: 50);
        var calls = 0;
        list.JumpTo(40, seconds: 1f, done: () => calls++);
        _stage.Host.Step(10);
        interrupt(list, _stage);
        var place = list.Position;
        // Takes away the run-on of a drag, so that movement in the steps below could come only
        // from a jump that is still alive.
        list.View.StopMovement();
        _stage.Host.Step(120);
        Assert.Equal((what, isDone ? 1 : 0, place), (what, calls, list.Position));
    }

    /// <summary>
    /// The loop is 330 long. From position 0, Down to item 0 makes a full turn to 330 and Up one to
    /// -330. Item 2 lies at 220 one way and at 220 - 330 = -110 the other, and Closest takes the
    /// shorter.
    /// </summary>
    [Theory]
    [InlineData(LoopDirection.Down, 0, 330)]
    [InlineData(LoopDirection.Up, 0, -330)]
    [InlineData(LoopDirection.Closest, 2, -110)]
    [InlineData(LoopDirection.Down, 2, 220)]
    public void A_loop_has_no_ends(LoopDirection direction, int index, float expected)
    {
        var list = Show(vertical: true, count: 3, loop: true);
        Assert.Equal("0:0 1:110 2:220 0:330", Describe(list));
        list.JumpTo(index, loopDirection: direction);
        Assert.Equal(expected, list.Position);
        Assert.Equal(index, ((Row)list.CellAt(index)!).Index);
        // The position is neither clamped nor wrapped into one turn; it simply runs on below zero.
        list.Position -= 1000;
        _stage.Host.Step();
        Assert.Equal(expected - 1000, list.Position);
    }

    [Fact]
    public void Cells_of_several_kinds_share_a_list()
    {
        var list = Show(vertical: true, count: 8, footer: true);
        list.Reload(1f);
        Assert.Equal("Footer", list.CellAt(7)!.Name);
        // Back at the start the footer is out of sight and recycled. The second trip to the end
        // must get a footer cell again, not a used row.
        list.Reload(0f);
        list.Reload(1f);
        Assert.Equal("Footer", list.CellAt(7)!.Name);
        Assert.Equal(50, ((RectTransform)list.CellAt(7)!.Transform).Size.Y);
    }

    [Fact]
    public void A_viewport_that_grows_is_filled()
    {
        var list = Show(vertical: true, count: 20);
        ((RectTransform)list.Transform).SetSize(Axis.Vertical, 800);
        _stage.Host.Step();
        Assert.Equal("7:770", Describe(list).Split(' ')[^1]);
    }

    private RecyclingList Show(bool vertical, int count, bool loop = false, bool footer = false)
    {
        _stage.Canvas.Holds(Element("list").At(Alignment.Center, 400, 400).With<Image>().With(out ScrollView view).With(out RecyclingList list)
            .Holds(Element("content").At(Alignment.Center, 400, 400).As(out var content)));
        (view.Content, view.Vertical, view.Horizontal) = (content, vertical, !vertical);
        (_rows.Count, _rows.HasFooter) = (count, footer);
        (list.Source, list.Spacing, list.Loop) = (_rows, 10f, loop);
        // Comes last, since the cells are built from the source, spacing, axis and content set
        // above.
        list.Reload();
        return list;
    }

    /// <summary>The active cells as "place:distance from the start of the content".</summary>
    private static string Describe(RecyclingList list) => string.Join(' ', list.View.Content!.Children()
        .Where(c => c.Object.ActiveSelf)
        .Select(c => (c.Object.Get<Row>()!.Index, At: -c.AnchoredPosition.Y))
        .OrderBy(c => c.At)
        .Select(c => $"{c.Index}:{(int)MathF.Round(c.At)}"));

    /// <summary>
    /// Remembers which item a cell stands for. The number stays until ViewFor writes a new one, so
    /// a WillRecycle handler can still read it.
    /// </summary>
    private sealed class Row : Component
    {
        public int Index { get; set; }
    }

    private sealed class Rows : IListSource
    {
        public int Count { get; set; }

        public bool HasFooter { get; set; }

        /// <summary>
        /// The largest child count seen while cells were being asked for, which shows whether cells
        /// are reused or pile up.
        /// </summary>
        public int Made { get; private set; }

        public float SizeOf(int index) => HasFooter && index == Count - 1 ? 50f : 100f;

        /// <summary>
        /// Chooses the template by the same condition as SizeOf. The two must change together, or a
        /// cell would not fit the room kept for it.
        /// </summary>
        public Component ViewFor(RecyclingList list, int index)
        {
            var row = list.Take(HasFooter && index == Count - 1 ? s_footer : s_row);
            row.Index = index;
            Made = Math.Max(Made, list.View.Content!.ChildCount);
            return row;
        }
    }
}

internal static class TransformExtensions
{
    /// <summary>
    /// The count is read at the call, but children are fetched only as the sequence is walked; one
    /// that is not a RectTransform fails the cast.
    /// </summary>
    public static IEnumerable<RectTransform> Children(this Transform parent) =>
        Enumerable.Range(0, parent.ChildCount).Select(i => (RectTransform)parent.ChildAt(i));
}
