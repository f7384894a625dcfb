/*
 * Drives single tweens through a headless host with chosen frame lengths and checks values, hooks
 * and endings. A tween writes nothing when it is made; its first step shows the start value, and
 * later steps move it on by the frame's time. So a tween of 0.4 s needs five steps of 0.1 s to
 * end. Watched hangs start, complete and end hooks on a tween, and AssertCalls compares the words
 * they left in order. The allocation test leaves the host aside and advances time and tweens
 * itself.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Engine.Tests.Motion;

/// <summary>
/// Test classes in one collection do not run at the same time, which matters as the active scene,
/// the time scale and the running tweens are static.
/// </summary>
[Collection("host")]
public sealed class TweenTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly List<string> _calls = [];
    private float _value = -1f;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void It_shows_its_first_value_in_the_frame_it_was_made_in_and_the_last_exactly()
    {
        var tween = Watched(Tween.Value(2f, 6f, 0.4f, v => _value = v).Ease(Ease.Linear));
        Assert.Equal(-1f, _value);
        _host.Step(1, 0.1f);
        Assert.Equal(2f, _value);
        _host.Step(1, 0.1f);
        Assert.Equal(3f, _value, 0.0001f);
        Assert.True(tween.IsPlaying);
        // Four more steps bring the time to 0.5 s, past the end at 0.4 s, and the value must still
        // be exactly 6.
        _host.Step(4, 0.1f);
        Assert.Equal(6f, _value);
        Assert.False(tween.IsActive || tween.IsPlaying);
        AssertCalls("start complete end");
    }

    /// <summary>
    /// Each row holds a way to end, the value that must remain and the hooks expected. Killing
    /// leaves 0.5 and skips complete, completing jumps to 1, and further calls on an ended tween
    /// add no hooks.
    /// </summary>
    public static TheoryData<string, Action<Tween>, float, string> WaysToEnd => new()
    {
        { "killed", t => t.Kill(), 0.5f, "start end" },
        { "completed", t => t.Complete(), 1f, "start complete end" },
        { "killed by target", _ => Tween.KillAll("target"), 0.5f, "start end" },
        { "completed, then killed", t => { t.Complete(); t.Kill(); t.Complete(); }, 1f, "start complete end" },
        { "left alone", _ => { }, 1f, "start complete end" },
    };

    [Theory]
    [MemberData(nameof(WaysToEnd))]
    public void A_killed_tween_stays_where_it_is_and_never_completes(string way, Action<Tween> end, float value, string calls)
    {
        var tween = Watched(Tween.Value(0f, 1f, 0.1f, v => _value = v).Ease(Ease.Linear).Target("target"));
        // The first step shows 0 and the second adds 0.05 s of 0.1 s, so each way to end meets the
        // tween at 0.5.
        _host.Step(2, 0.05f);
        end(tween);
        _host.Step(5, 0.05f);
        // The row's name is compared along with the value so that a failure shows which way it
        // was.
        Assert.Equal((way, value), (way, MathF.Round(_value, 4)));
        Assert.False(tween.IsActive);
        AssertCalls(calls);
    }

    [Fact]
    public void A_link_ends_with_its_object_at_once_but_not_with_its_switch()
    {
        var item = new SceneObject("item");
        Scenes.Active.Add(item);
        var tween = Watched(Tween.Value(0f, 1f, 1f, v => _value = v).Ease(Ease.Linear).Link(item));
        item.SetActive(false);
        // Switched off, the object does not hold up the tween: six steps are the start and five
        // advances of 0.1 s, which makes 0.5.
        _host.Step(6, 0.1f);
        Assert.Equal(0.5f, _value, 0.0001f);
        // Destroying takes effect without another step, and as a kill: no complete is noted.
        Lifetime.Destroy(item);
        Assert.False(tween.IsActive);
        AssertCalls("start end");
    }

    [Fact]
    public void Scaled_time_stands_still_with_the_game_and_real_time_does_not()
    {
        var real = 0f;
        Tween.Value(0f, 1f, 1f, v => _value = v).Ease(Ease.Linear);
        Tween.Value(0f, 1f, 1f, v => real = v).Ease(Ease.Linear).Unscaled();
        // Both tweens have to show their start before time is halted, so that the five steps after
        // it count in full for the unscaled one.
        _host.Step();
        Time.Scale = 0f;
        _host.Step(5, 0.1f);
        Assert.Equal(0f, _value);
        Assert.Equal(0.5f, real, 0.0001f);
    }

    /// <summary>
    /// One step is half a pass. The count includes the first pass, and one way counts as a pass, so
    /// 2 back and forth is once there and once back. Where a pass ends and another follows, the new
    /// start shows: 0 instead of 1 in the third step of the first row. -1 repeats without end.
    /// </summary>
    [Theory]
    [InlineData(3, false, "0 0.5 0 0.5 0 0.5 1 1")]
    [InlineData(2, true, "0 0.5 1 0.5 0 0 0 0")]
    [InlineData(-1, false, "0 0.5 0 0.5 0 0.5 0 0.5")]
    [InlineData(-1, true, "0 0.5 1 0.5 0 0.5 1 0.5")]
    public void Repetitions_start_anew_or_go_back(int times, bool backAndForth, string expected)
    {
        Tween.Value(0f, 1f, 0.0625f, v => _value = v).Ease(Ease.Linear).Loops(times, backAndForth);
        var seen = new List<float>();
        for (var i = 0; i < 8; i++)
        {
            _host.Step(1, 0.03125f);
            seen.Add(_value);
        }

        Assert.Equal(expected, string.Join(' ', seen));
    }

    [Fact]
    public void A_property_starts_from_what_it_is_after_the_delay_and_keeps_that_for_its_repetitions()
    {
        var item = new SceneObject("item").Transform;
        Tween.MoveLocal(item, new Vector3(4f, 0f, 0f), 0.125f).Ease(Ease.Linear).Delay(0.0625f).Loops(2);
        _host.Step();
        // Written during the delay, this becomes the start: the move goes from 2 to 4 and the
        // second pass begins at 2 again. Read when the tween was made, the start would have been
        // 0.
        item.LocalPosition = new Vector3(2f, 0f, 0f);
        _host.Step(1, 0.0625f);
        Assert.Equal(2f, item.LocalPosition.X);
        _host.Step(1, 0.0625f);
        Assert.Equal(3f, item.LocalPosition.X);
        _host.Step(1, 0.0625f);
        Assert.Equal(2f, item.LocalPosition.X);
        _host.Step(2, 0.0625f);
        Assert.Equal(4f, item.LocalPosition.X);
    }

    [Fact]
    public void Without_duration_it_completes_in_the_next_step_even_if_it_starts_itself_again()
    {
        var count = 0;
        // A tween begun inside a complete hook has to wait for the next step; run in the same one,
        // this chain would never let the step return.
        void Begin() => Tween.Value(0f, 1f, 0f, _ => { }).OnComplete(CountAndBegin);
        void CountAndBegin()
        {
            count++;
            Begin();
        }

        Begin();
        Assert.Equal(0, count);
        _host.Step();
        Assert.Equal(1, count);
        _host.Step();
        Assert.Equal(2, count);
    }

    [Fact]
    public void A_punch_swings_about_the_scale_and_ends_on_it()
    {
        var item = new SceneObject("item").Transform;
        item.LocalScale = new Vector2(2f, 3f);
        Tween.Punch(item, strength: 0.4f, seconds: 1f, vibrato: 2f, elasticity: 0.5f);
        var (smallest, largest) = (2f, 2f);
        for (var i = 0; i < 64; i++)
        {
            // After 64 steps the tween stands at 63/64, since the first one shows the start; the
            // single step after the loop ends it.
            _host.Step(1, 1f / 64f);
            (smallest, largest) = (MathF.Min(smallest, item.LocalScale.X), MathF.Max(largest, item.LocalScale.X));
            // The swing adds the same amount to both axes instead of scaling them, so the distance
            // of 1 between 2 and 3 stays.
            Assert.Equal(item.LocalScale.X + 1f, item.LocalScale.Y, 0.0001f);
        }

        // An eighth and three eighths of the way: the first swing out, and the first one back at half its strength.
        Assert.Equal(2f + 0.4f * 0.875f, largest, 0.01f);
        // The strength fades evenly with time: 1 - 3/8 leaves 0.625, and the elasticity halves the
        // swing back, which gives 1.875. The swing out has 1 - 1/8 left and reaches 2.35.
        Assert.Equal(2f - 0.4f * 0.625f * 0.5f, smallest, 0.01f);
        _host.Step();
        Assert.Equal(new Vector2(2f, 3f), item.LocalScale);
    }

    [Fact]
    public void A_failing_call_costs_only_itself()
    {
        _host.Expect("no luck");
        // The watched tween is the one whose setter throws, so the hooks checked below show that
        // it still runs to its end, while the other one reaches 1 beside it.
        Watched(Tween.Value(0f, 1f, 0.1f, _ => throw new InvalidOperationException("no luck")));
        Tween.Value(0f, 1f, 0.1f, v => _value = v);
        _host.Step(12);
        Assert.Equal(1f, _value);
        AssertCalls("start complete end");
    }

    [Fact]
    public void Running_and_starting_again_allocates_nothing()
    {
        var item = new SceneObject("item").Transform;
        var tween = new Sequence().Append(Tween.Scale(item, 2f, 0.05f)).Join(Tween.Move(item, Vector3.One, 0.05f)).Append(Tween.Scale(item, 1f, 0.05f));
        // Warm-up rounds take the one-time costs, such as compiling methods and growing lists, out
        // of the measurement.
        for (var i = 0; i < 50; i++) Play();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 50; i++) Play();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Play()
        {
            // At 0.03 s a round the sequence of 0.1 s ends after a few rounds, so the 50 measured
            // ones cover restarts as well as running.
            Time.Advance(0.03f, 0);
            Tweens.Step();
            if (!tween.IsActive) tween.Restart();
        }
    }

    private Tween Watched(Tween tween) => tween
        .OnStart(() => _calls.Add("start")).OnComplete(() => _calls.Add("complete")).OnEnd(() => _calls.Add("end"));

    private void AssertCalls(string expected) => Assert.Equal(expected, string.Join(' ', _calls));
}
