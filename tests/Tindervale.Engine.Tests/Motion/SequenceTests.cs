/*
 * Plays sequences of tweens, waits and calls in a headless host and compares the values and calls
 * they leave behind. The helpers A and B build linear tweens that write into two fields, while
 * calls and end hooks add words to one shared list, so order can be checked across parts. The
 * first step after a sequence is made shows time zero, so a state at n ticks is seen in step n +
 * 1.
 */
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Engine.Tests.Motion;

[Collection("host")]
public sealed class SequenceTests : IDisposable
{
    /// <summary>
    /// A sixteenth of a second is exact in binary, so sums of ticks hit the borders between parts
    /// exactly and values can be compared as text.
    /// </summary>
    private const float Tick = 0.0625f;

    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly List<string> _calls = [];
    /// <summary>
    /// The tweens write values from 0 to 1, so -1 shows that a part has not written yet.
    /// </summary>
    private float _a = -1f;
    private float _b = -1f;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Parts_follow_each_other_or_run_side_by_side()
    {
        new Sequence()
            .Append(A(2f * Tick)).Join(B(Tick))
            .Wait(Tick).Call(() => _calls.Add("call"))
            .Append(B(Tick)).Insert(0f, Tween.Value(0f, 1f, 0f, _ => _calls.Add("first")))
            .OnComplete(() => _calls.Add("complete"));
        // A fills ticks 0 to 2 with the first B beside it, the wait lasts until tick 3, and the
        // second B runs from 3 to 4. That is why b falls back to 0 in the fourth step.
        AssertSteps("0/0 0.5/1 1/1 1/0 1/1");
        Assert.Equal(["first", "call", "complete"], _calls);
    }

    [Fact]
    public void A_long_frame_leaves_no_part_out_and_keeps_their_order()
    {
        var item = new SceneObject("item").Transform;
        new Sequence()
            .Append(Tween.Scale(item, 3f, 0.01f)).Call(() => _calls.Add($"{item.LocalScale.X}"))
            .Append(Tween.Scale(item, 5f, 0.01f)).Call(() => _calls.Add($"{item.LocalScale.X}"))
            .Append(Tween.Scale(item, 4f, 1f).Ease(Ease.Linear));
        _host.Step();
        // One frame of 0.1 s covers both parts of 0.01 s and leaves 0.08 s for the third, which
        // goes from 5 towards 4 in one second and so stands at 4.92. Each call must see the scale
        // its own predecessor ended on.
        _host.Step(1, 0.1f);
        Assert.Equal(["3", "5"], _calls);
        Assert.Equal(5f - 0.08f, item.LocalScale.X, 0.0001f);
    }

    [Fact]
    public void An_endless_one_begins_again_with_its_first_wait()
    {
        new Sequence().Wait(2f * Tick).Call(() => _calls.Add("show")).Append(A(Tick)).Call(() => _calls.Add("hide")).Loops(-1);
        // A round takes three ticks: two of waiting, one of A. The second round waits again from
        // tick 3 to 5, during which A's last value 1 stays.
        AssertSteps("-1/-1 -1/-1 0/-1 1/-1 1/-1 0/-1 1/-1");
        Assert.Equal(["show", "hide", "show", "hide"], _calls);
    }

    [Fact]
    public void Back_and_forth_all_parts_return_the_way_they_came()
    {
        var item = new SceneObject("item").Transform;
        new Sequence().Append(Tween.Scale(item, 2f, Tick * 2f).Ease(Ease.Linear)).Append(Tween.Scale(item, 3f, Tick * 2f).Ease(Ease.Linear))
            .Call(() => _calls.Add("end")).Loops(-1, backAndForth: true);
        var seen = new List<float>();
        for (var i = 0; i < 11; i++)
        {
            _host.Step(1, Tick);
            seen.Add(item.LocalScale.X);
        }

        // The call at the far end is noted once: the way back does not repeat it, and the second
        // way out would reach it at tick 12, after the last of these steps.
        Assert.Equal([1f, 1.5f, 2f, 2.5f, 3f, 2.5f, 2f, 1.5f, 1f, 1.5f, 2f], seen);
        Assert.Equal(["end"], _calls);
    }

    [Fact]
    public void What_is_nested_belongs_to_the_outer_one()
    {
        var inner = new Sequence().Append(A(Tick)).Call(() => _calls.Add("hidden"));
        var outer = new Sequence().Append(inner).Wait(Tick).Loops(-1);
        _host.Step(1, Tick);
        // A nested sequence ignores being killed or completed directly; its outer one decides.
        inner.Kill();
        inner.Complete();
        Assert.True(inner.IsActive);
        // The outer round lasts two ticks, so in ticks 0 to 5 the inner call comes at 1, 3 and 5.
        _host.Step(5, Tick);
        Assert.Equal(["hidden", "hidden", "hidden"], _calls);

        outer.Kill();
        Assert.False(inner.IsActive || inner.IsPlaying);
        _host.Step(5, Tick);
        Assert.Equal(3, _calls.Count);
    }

    [Fact]
    public void Killed_by_one_of_its_own_calls_it_goes_no_further()
    {
        // Declared on its own because the lambda below captures the variable, which must be
        // assigned first.
        Sequence sequence = new();
        sequence.Call(() => sequence.Kill()).Call(() => _calls.Add("late")).OnComplete(() => _calls.Add("complete")).OnEnd(() => _calls.Add("end"));
        _host.Step(3);
        Assert.Equal(["end"], _calls);
    }

    [Fact]
    public void Completed_it_plays_out_all_that_is_left()
    {
        var sequence = new Sequence().Append(A(1f)).Call(() => _calls.Add("call")).Append(B(1f)).OnComplete(() => _calls.Add("complete"));
        _host.Step(2);
        // Completing also runs the parts that have not begun: B jumps from unwritten to 1, and the
        // call between them is still made in its place.
        sequence.Complete();
        Assert.Equal((1f, 1f), (_a, _b));
        Assert.Equal(["call", "complete"], _calls);
    }

    private Tween A(float seconds) => Tween.Value(0f, 1f, seconds, v => _a = v).Ease(Ease.Linear);

    private Tween B(float seconds) => Tween.Value(0f, 1f, seconds, v => _b = v).Ease(Ease.Linear);

    /// <summary>Compares both values after each step.</summary>
    private void AssertSteps(string expected)
    {
        var seen = new List<string>();
        // The number of steps comes from the text: one more than its spaces, so four spaces make
        // five steps.
        while (seen.Count <= expected.Count(c => c == ' '))
        {
            _host.Step(1, Tick);
            seen.Add($"{_a}/{_b}");
        }

        Assert.Equal(expected, string.Join(' ', seen));
    }
}
