/*
 * Drives the frame loop of HeadlessHost by hand to check when awaited waits go on. A test starts
 * flows built on Frames, moves time with _host.Step(count, seconds) and looks at what was added to
 * _calls or at the state of the tasks. Waits that are not over at once go on inside a step, so a
 * test has to step before it can see their effect. Flows that no one awaits are given to Forget,
 * which logs errors but not cancellations.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Xunit;

namespace Tindervale.Engine.Tests.Tasks;

[Collection("host")]
public sealed class FramesTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly List<string> _calls = [];

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// With 0.1 s a frame, 0.25 s of game time take 3 frames at speed 1 (0.3) and 2 at speed 2
    /// (0.4). At speed 0 they never end, and 99 is where the test's loop gives up; real time
    /// ignores the speed.
    /// </summary>
    public static TheoryData<string, float, int> Waits => new()
    {
        // Frames of 0.1 s: how many pass until the wait is over, at the given speed of the game.
        { "next", 0f, 1 },
        { "scaled 0", 0f, 0 },
        { "scaled 0.25", 1f, 3 },
        { "scaled 0.25", 2f, 2 },
        { "scaled 0.25", 0f, 99 },
        { "real 0.25", 0f, 3 },
        { "real 0.25", 2f, 3 },
        { "until", 1f, 4 },
    };

    [Theory]
    [MemberData(nameof(Waits))]
    public void Waits_last_as_long_as_they_say(string wait, float scale, int frames)
    {
        Time.Scale = scale;
        _host.Step(1, 0.1f);
        var start = Time.Frame;
        var task = wait switch
        {
            "next" => Frames.NextUpdate(),
            "scaled 0" => Frames.Delay(0f),
            "scaled 0.25" => Frames.Delay(0.25f),
            "real 0.25" => Frames.DelayReal(0.25),
            _ => Frames.Until(() => Time.Frame == start + 4),
        };
        var flow = task.AsTask();
        var passed = 0;
        for (; !flow.IsCompleted && passed < 99; passed++) _host.Step(1, 0.1f);
        Assert.Equal(frames, passed);
    }

    [Fact]
    public void A_frame_runs_its_phases_in_order()
    {
        var item = new SceneObject("x");
        item.Add<Probe>(p => p.Calls = _calls);
        Scenes.Active.Add(item);
        var context = SynchronizationContext.Current!;
        Loop().Forget();
        foreach (var phase in Enum.GetValues<FramePhase>()) EngineLoop.Add(phase, () => _calls.Add(phase.ToString()));
        // This first step carries Loop through one round, so the recorded frame finds it waiting
        // for NextUpdate again.
        _host.Step();
        _calls.Clear();
        context.Post(_ => _calls.Add("posted"), null);
        // Due in the next step, where "destroyed" must come after the flows' turn and before the
        // callback of the Update phase.
        Lifetime.Destroy(item, 0.001f);
        _host.Step();
        Assert.Equal(
            "Input update posted turn destroyed Update Tweens Animators LateUpdate Layout end EndOfFrame BeforeDrawing DeveloperGui",
            string.Join(' ', _calls));

        async Task Loop()
        {
            while (true)
            {
                await Frames.NextUpdate();
                _calls.Add("turn");
                await Frames.EndOfFrame();
                _calls.Add("end");
            }
        }
    }

    [Fact]
    public void Due_waits_go_on_in_the_order_in_which_they_began()
    {
        async Task Wait(string name, ValueTask wait)
        {
            await wait;
            _calls.Add(name);
        }

        // At 0.1 s a step, b and d are due in the first and a and c in the second. Within a step
        // the order of starting decides, not the length of the wait or its kind.
        Wait("a", Frames.Delay(0.15f)).Forget();
        Wait("b", Frames.NextUpdate()).Forget();
        Wait("c", Frames.DelayReal(0.15)).Forget();
        Wait("d", Frames.Delay(0.05f)).Forget();
        _host.Step(2, 0.1f);
        Assert.Equal("b d a c", string.Join(' ', _calls));
    }

    [Fact]
    public void A_wait_for_the_end_of_the_frame_ends_in_this_frame_or_after_it_in_the_next()
    {
        var first = 0;
        var second = 0;
        async Task Run()
        {
            await Frames.NextUpdate();
            var frame = Time.Frame;
            // Asked for during the update, so it ends in the same frame: 0. The next one is asked
            // for when that end has come and has to wait a frame: 1.
            await Frames.EndOfFrame();
            first = Time.Frame - frame;
            await Frames.EndOfFrame();
            second = Time.Frame - frame;
        }

        _host.Await(Run());
        Assert.Equal((0, 1), (first, second));
    }

    [Fact]
    public void A_cancelled_wait_ends_at_its_next_turn()
    {
        using var source = new CancellationTokenSource();
        var wasCancelled = false;
        async Task Quiet() => wasCancelled = await Frames.Delay(100f, source.Token).Quietly();
        var quiet = Quiet();
        var loud = Frames.Until(() => false, source.Token).AsTask();
        source.Cancel();
        // Cancel does not complete the waits itself; the next step does. Quietly then returns true
        // where the plain wait ends as cancelled.
        Assert.False(quiet.IsCompleted || loud.IsCompleted);
        _host.Step();
        Assert.True(wasCancelled && loud.IsCanceled);
    }

    [Fact]
    public void What_ends_on_this_thread_goes_on_at_once_unless_it_asks_for_the_next_update()
    {
        var direct = new TaskCompletionSource();
        // With this option the continuation is posted to the synchronization context, which runs
        // it in a step, although this source is completed first.
        var later = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        async Task Follow(Task task, string name)
        {
            await task;
            _calls.Add(name);
        }

        Follow(direct.Task, "direct").Forget();
        Follow(later.Task, "later").Forget();
        later.SetResult();
        direct.SetResult();
        Assert.Equal(["direct"], _calls);
        _host.Step();
        Assert.Equal(["direct", "later"], _calls);
    }

    [Fact]
    public void A_task_can_be_awaited_as_long_as_a_token_allows()
    {
        using var source = new CancellationTokenSource();
        var answer = new TaskCompletionSource<int>();
        // Both wait for one task; cancelling hasty must leave answer and patient untouched.
        var patient = answer.Task.UntilCancelled(CancellationToken.None);
        var hasty = answer.Task.UntilCancelled(source.Token);
        source.Cancel();
        _host.Step();
        Assert.True(hasty.IsCanceled);
        answer.SetResult(7);
        _host.Step();
        Assert.Equal(7, patient.Result);
    }

    [Fact]
    public void Results_of_other_threads_arrive_on_the_games_thread()
    {
        var thread = Environment.CurrentManagedThreadId;
        async Task<int> Run()
        {
            var answer = await Task.Run(() => Environment.CurrentManagedThreadId);
            Assert.NotEqual(thread, answer);
            return Environment.CurrentManagedThreadId;
        }

        var task = Run();
        // What follows the await in Run is run by a step, so the test keeps stepping; blocking on
        // the task here would wait for ever. After 10 s it fails.
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                _host.Step();
                return task.IsCompleted;
            },
            TimeSpan.FromSeconds(10)));
        Assert.Equal(thread, task.Result);
    }

    [Fact]
    public void Forgotten_errors_are_logged_and_cancellations_are_not()
    {
        _host.Expect("Unobserved task error");
        async Task Fail()
        {
            await Frames.NextUpdate();
            throw new InvalidOperationException("lost");
        }

        Fail().Forget();
        Frames.NextUpdate(new CancellationToken(true)).Forget();
        _host.Step();
        // A single entry proves that the cancelled wait was forgotten without a log.
        Assert.Contains("lost", Assert.Single(_host.Log).Text);
    }

    [Fact]
    public void A_repeated_call_does_not_make_up_for_time_away()
    {
        using var source = new CancellationTokenSource();
        var count = 0;
        Frames.Every(1, firstAtOnce: true, () => count++, source.Token);
        Assert.Equal(1, count);
        // 2.5 s add two calls to the first one: 3. The 60 s asleep and 0.5 s of frames then add
        // one call, not sixty.
        _host.Step(25, 0.1f);
        Assert.Equal(3, count);
        _host.Sleep(60);
        _host.Step(5, 0.1f);
        Assert.Equal(4, count);
        source.Cancel();
        _host.Step(20, 0.1f);
        Assert.Equal(4, count);
    }

    [Fact]
    public void Steady_frames_and_waits_allocate_nothing()
    {
        for (var i = 0; i < 20; i++)
        {
            var item = new SceneObject("x");
            item.Add<Idle>();
            Scenes.Active.Add(item);
            Turn(item.Transform.DestroyToken).Forget();
        }

        // Warms up, so that one-time allocations are over before counting starts; the counter
        // covers this thread, on which the flows go on.
        _host.Step(100);
        var before = GC.GetAllocatedBytesForCurrentThread();
        _host.Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        static async Task Turn(CancellationToken token)
        {
            while (!await Frames.NextUpdate(token).Quietly())
            {
                await Frames.EndOfFrame(token);
                await Frames.Delay(0.02f, token);
                await Frames.DelayReal(0.02, token);
            }
        }
    }

    private sealed class Idle : Component
    {
        /// <summary>
        /// Changes the transform in each frame, so OnLateUpdate asks for the matrix of a changed
        /// one.
        /// </summary>
        protected override void OnUpdate() => Transform.LocalRotation += 1f;

        protected override void OnLateUpdate() => _ = Transform.Matrix;
    }

    private sealed class Probe : Component
    {
        public List<string> Calls { get; set; } = [];

        protected override void OnUpdate() => Calls.Add("update");

        protected override void OnDestroy() => Calls.Add("destroyed");
    }
}
