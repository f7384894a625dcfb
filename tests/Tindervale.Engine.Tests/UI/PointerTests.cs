/*
 * Checks how presses, moves and releases fed to a headless host become handler calls on UI
 * objects, and what the static Pointer and Input report. A test builds items with Item, lets Watch
 * point their witnesses at the shared _calls list, hangs them in the canvas with Show and drives
 * the host at s_middle. The witnesses write entries such as "item.down"; AssertCalls compares the
 * whole sequence and empties it, so an assertion covers just the calls since the one before.
 */
using System.Numerics;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.UI;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Engine.Tests.UI;

/// <summary>
/// Classes in one xUnit collection do not run in parallel, which matters because Pointer, InputFeed
/// and Scenes.Active are static and shared between tests.
/// </summary>
[Collection("host")]
public sealed class PointerTests : IDisposable
{
    private static readonly Vector2 s_middle = new(720, 1480);

    private readonly Stage _stage = new();
    private readonly List<string> _calls = [];

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Up_comes_before_the_click_and_the_click_before_the_end_of_the_drag()
    {
        Show(Item("item").With<DownUp>(Watch).With<Click>(Watch).With<Drag>(Watch).With<DragEnds>(Watch));
        _stage.Host.Press(s_middle);
        AssertCalls("item.potential item.down");
        // Nine pixels from the press are too few to start a drag, twelve are enough. The first
        // drag reports the movement since the last move, 12 - 9 = 3, not the distance from the
        // press. The Step brings no call because the pointer rests, and going back to 10 gives -2.
        _stage.Host.MoveTo(s_middle + new Vector2(9, 0));
        AssertCalls("");
        _stage.Host.MoveTo(s_middle + new Vector2(12, 0));
        _stage.Host.Step();
        _stage.Host.MoveTo(s_middle + new Vector2(10, 0));
        AssertCalls("item.begin item.begins item.drag+3 item.drag-2");
        _stage.Host.Release();
        AssertCalls("item.up item.click item.end item.ends");
    }

    [Fact]
    public void A_drag_of_something_else_ends_the_press()
    {
        Show(Item("list", 600).With<Drag>(Watch).Holds(Item("button").With<DownUp>(Watch).With<Click>(Watch)));
        _stage.Host.Press(s_middle);
        // The button has no drag handler, so the drag goes to the list around it. The button is
        // let up before the first drag call and gets no click on release.
        _stage.Host.MoveTo(s_middle + new Vector2(12, 0));
        _stage.Host.Release();
        AssertCalls("list.potential button.down list.begin button.up list.drag+12 list.end");

        _stage.Host.Press(s_middle);
        _stage.Host.Release();
        AssertCalls("list.potential button.down button.up button.click");
    }

    [Fact]
    public void Each_kind_goes_to_the_nearest_object_that_has_a_handler()
    {
        Show(Item("card", 600).With<Click>(Watch).With<DownUp>(Watch).Holds(
            Item("picture", 300).With<DownUp>(Watch).Holds(Item("mark"))));
        // The pointer hits the mark, which has no handlers. Down and up climb to the picture and
        // stop there, while the click passes it by and reaches the card.
        _stage.Host.Press(s_middle);
        _stage.Host.Release();
        AssertCalls("picture.down picture.up card.click");
    }

    /// <summary>
    /// A press is dropped when something new lies there and it comes soon after and close to the
    /// first click: 6 frames and 0 pixels drop it, whereas 40 pixels away or 31 frames later it
    /// counts.
    /// </summary>
    [Theory]
    [InlineData(false, 6, 0, "first.click")]
    [InlineData(true, 6, 0, "")]
    [InlineData(true, 6, 40, "second.click")]
    [InlineData(true, 31, 0, "second.click")]
    public void A_double_click_acts_only_on_what_was_there_at_its_first_press(bool isCovered, int frames, float stray, string calls)
    {
        Show(Item("first", 600).With<Click>(Watch));
        _stage.Host.Click("first");
        AssertCalls("first.click");
        if (isCovered) Show(Item("second", 600).With<Click>(Watch));
        _stage.Host.Step(frames);

        _stage.Host.Press(s_middle + new Vector2(stray, 0));
        // A dropped press is missing from the raw pointer state too, so an empty expectation also
        // means that Down is false.
        Assert.Equal(calls != "", Pointer.Down);
        _stage.Host.Release();
        AssertCalls(calls);
    }

    /// <summary>
    /// The last value holds the calls after the change. Under a cover the button still gets up and
    /// click; moving it 500 aside or putting it out of use costs only the click; an inactive or
    /// destroyed object gets nothing.
    /// </summary>
    public static TheoryData<string, Action<RectTransform, Stage>, string> ChangesWhileHeld => new()
    {
        { "covered", (_, stage) => stage.Canvas.Holds(Element("cover").Fill().With<Image>()), "button.up button.click" },
        { "moved away", (button, _) => button.AnchoredPosition = new Vector2(500, 0), "button.up" },
        { "switched off", (button, _) => button.Object.SetActive(false), "" },
        { "destroyed", (button, _) => Lifetime.Destroy(button.Object), "" },
        { "out of use", (button, _) => button.Object.Add<CanvasGroup>(g => g.Interactable = false), "button.up" },
    };

    [Theory]
    [MemberData(nameof(ChangesWhileHeld))]
    public void A_click_needs_the_pressed_object_under_the_pointer_but_not_on_top(string what, Action<RectTransform, Stage> change, string expected)
    {
        var button = Item("button").With<DownUp>(Watch).With<Click>(Watch);
        Show(button);
        _stage.Host.Press(s_middle);
        _calls.Clear();
        change(button, _stage);
        _stage.Host.Release();
        // The case name is compared with itself so that a failure message tells which change it
        // was.
        Assert.Equal((what, expected), (what, string.Join(' ', _calls)));
    }

    [Theory]
    [InlineData("up")]
    [InlineData("click")]
    public void An_object_may_be_destroyed_by_its_own_event(string when)
    {
        var button = Item("button").With<DownUp>(Watch).With<Click>(Watch).With<Drag>(Watch);
        // Both witnesses run the same callback, which destroys the button at the chosen event and
        // otherwise hands Destroy a null. A drag is under way by then, so the check of the last
        // call shows that neither a later click nor the end of the drag reaches the destroyed
        // object.
        foreach (var witness in new Witness[] { button.Object.Get<DownUp>()!, button.Object.Get<Click>()! })
            witness.Then = what => Lifetime.Destroy(what == when ? button.Object : null);
        Show(button);
        _stage.Host.Press(s_middle);
        _stage.Host.MoveTo(s_middle + new Vector2(12, 0));
        _stage.Host.Release();
        Assert.Equal($"button.{when}", _calls[^1]);
    }

    [Fact]
    public void A_button_out_of_use_swallows_the_click()
    {
        var clicks = 0;
        Show(Item("card", 600).With<Click>(Watch).Holds(Item("button").With(out Button button)));
        void Count() => clicks++;
        // The same handler added twice runs once per click, and a single removal further down
        // silences it.
        button.Clicked += Count;
        button.Clicked += Count;
        _stage.Host.Press(s_middle);
        _stage.Host.Release();
        Assert.Equal(1, clicks);

        // Press() obeys the same state as the pointer: it does nothing while the button is not
        // interactable or its object is inactive. The closing AssertCalls checks that the card
        // behind did not get the click instead.
        button.Interactable = false;
        _stage.Host.Press(s_middle);
        _stage.Host.Release();
        button.Press();
        button.Interactable = true;
        button.Object.SetActive(false);
        button.Press();
        button.Object.SetActive(true);
        button.Clicked -= Count;
        button.Press();
        Assert.Equal(1, clicks);
        AssertCalls("");
    }

    [Fact]
    public void A_toggle_tells_of_its_changes_unless_set_silently()
    {
        Show(Item("toggle").With(out Toggle toggle));
        toggle.Changed += on => _calls.Add($"{on}");
        _stage.Host.Press(s_middle);
        _stage.Host.Release();
        // The tap has reported the first True. The silent write turns the toggle off, writing
        // false again changes nothing, and the change back to true gives the second True.
        toggle.SetSilently(false);
        toggle.IsOn = false;
        toggle.IsOn = true;
        AssertCalls("True True");
    }

    [Fact]
    public void Losing_the_pointer_is_a_release_without_a_click()
    {
        Show(Item("item").With<DownUp>(Watch).With<Click>(Watch).With<Drag>(Watch));
        _stage.Host.Press(s_middle);
        _stage.Host.MoveTo(s_middle + new Vector2(12, 0));
        _calls.Clear();
        _stage.Host.Background(true);
        _stage.Host.Background(false);
        AssertCalls("item.up item.end");
        Assert.False(Pointer.Held);
    }

    [Fact]
    public void The_raw_state_tells_a_quick_tap_in_two_frames()
    {
        // Both events are queued before a frame runs. The release waits for the second frame, so
        // code that polls once a frame cannot miss the tap.
        InputFeed.Post(new InputEvent(InputKind.PointerDown, new Vector2(3, 4)));
        InputFeed.Post(new InputEvent(InputKind.PointerUp, new Vector2(3, 5)));
        _stage.Host.Step();
        Assert.Equal((new Vector2(3, 4), true, true, false), (Pointer.Position, Pointer.Down, Pointer.Held, Pointer.Up));
        _stage.Host.Step();
        Assert.Equal((new Vector2(3, 5), false, false, true), (Pointer.Position, Pointer.Down, Pointer.Held, Pointer.Up));
        _stage.Host.Step();
        Assert.Equal((false, false, false), (Pointer.Down, Pointer.Held, Pointer.Up));
    }

    [Fact]
    public void Escape_means_back()
    {
        void Note() => _calls.Add("back");
        Input.Back += Note;
        _stage.Host.Key(Key.Escape);
        // Back is static and would keep the handler beyond this test; the second Escape shows that
        // it is gone.
        Input.Back -= Note;
        _stage.Host.Key(Key.Escape);
        AssertCalls("back");
    }

    private static RectTransform Item(string name, float size = 200) => Element(name).At(Alignment.Center, size, size).With<Image>();

    private void Show(RectTransform element) => _stage.Canvas.Holds(element);

    /// <summary>
    /// One list for all witnesses keeps the order across objects and kinds of event.
    /// </summary>
    private void Watch(Witness witness) => witness.Calls = _calls;

    private void AssertCalls(string expected)
    {
        Assert.Equal(expected, string.Join(' ', _calls));
        _calls.Clear();
    }
}
