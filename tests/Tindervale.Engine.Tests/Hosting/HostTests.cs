using System.Numerics;
using R3;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.Tests.Objects;
using Xunit;

namespace Tindervale.Engine.Tests.Hosting;

[Collection("host")]
public sealed class HostTests
{
    [Fact]
    public void In_the_background_the_game_stands_still()
    {
        using var host = new HeadlessHost(new EmptyGame());
        var recorder = Add();
        host.Step();
        recorder.Calls.Clear();
        var frame = Time.Frame;
        var real = Time.Real;
        host.Background(true);
        host.Background(true);
        host.Step(10);
        Assert.Equal(frame, Time.Frame);
        Assert.True(Time.Real > real);
        host.Background(false);
        Assert.Equal(frame + 1, Time.Frame);
        Assert.Equal("x.blur x.pause x.resume x.focus x.update x.late", string.Join(' ', recorder.Calls));

        host.RunInBackground = true;
        host.Background(true);
        Assert.False(host.IsInBackground);
    }

    [Fact]
    public void Time_away_counts_only_on_the_real_clock()
    {
        using var host = new HeadlessHost(new EmptyGame());
        host.Step();
        var (now, real, wall) = (Time.Now, Time.Real, Clock.UtcNow);
        host.Sleep(3600);
        Assert.Equal(HeadlessHost.UsualFrame, Time.Now - now, 1e-5f);
        Assert.InRange(Time.Real - real, 3600, 3601);
        Assert.InRange((Clock.UtcNow - wall).TotalSeconds, 3600, 3601);
        host.Step(1, 5f);
        Assert.Equal(Time.LongestFrame, Time.Delta);
    }

    [Fact]
    public void Frames_still_count_after_a_month()
    {
        using var host = new HeadlessHost(new EmptyGame());
        Time.Scale = 30 * 86400 / Time.LongestFrame;
        host.Step(1, Time.LongestFrame);
        Time.Scale = 1f;
        var now = Time.Now;
        host.Step();
        Assert.Equal(HeadlessHost.UsualFrame, Time.Now - now, 1e-5f);
    }

    [Fact]
    public void Quitting_pauses_first_and_lets_cancelled_flows_finish()
    {
        var calls = new List<string>();
        var game = new LoadedGame { Calls = calls };
        using (var host = new HeadlessHost(game))
        {
            host.Await(Scenes.LoadAsync("Play", LoadMode.Single)!);
            var recorder = Add();
            recorder.Calls = calls;
            Flight(recorder.DestroyToken).Forget();
            Machine.Device.Quit();
            Assert.False(host.HasQuit);
            host.Step();
            Assert.True(host.HasQuit);
        }

        Assert.Equal("x.pause x.disable x.destroy granted quitting", string.Join(' ', calls));

        async Task Flight(CancellationToken token)
        {
            await Frames.Delay(100, token).Quietly();
            await Task.Yield();
            calls.Add("granted");
        }
    }

    [Fact]
    public void Errors_reach_the_file_while_the_log_is_off_and_fail_the_run()
    {
        var host = new HeadlessHost(new EmptyGame(), ("save.json", "{}"));
        Log.Enabled = false;
        Log.Error("out of wood");
        Assert.Equal(["errors.log", "save.json"], host.Files);
        Assert.Contains("out of wood", FileStore.ReadText("errors.log"));
        Assert.Contains("out of wood", Assert.Throws<InvalidOperationException>(host.Dispose).Message);
    }

    [Fact]
    public void A_quick_tap_is_spread_over_two_frames()
    {
        using var host = new HeadlessHost(new EmptyGame());
        InputFeed.Post(new InputEvent(InputKind.PointerDown, Vector2.One));
        InputFeed.Post(new InputEvent(InputKind.PointerUp, Vector2.One));
        InputFeed.Post(new InputEvent(InputKind.KeyDown, Key: Key.Escape));
        host.Step();
        Assert.Equal([InputKind.PointerDown], InputFeed.Events.ToArray().Select(e => e.Kind));
        host.Step();
        Assert.Equal([InputKind.PointerUp, InputKind.KeyDown], InputFeed.Events.ToArray().Select(e => e.Kind));
    }

    [Fact]
    public void A_subject_tells_its_subscribers_in_order_and_past_one_that_fails()
    {
        using var host = new HeadlessHost(new EmptyGame());
        host.Expect("deaf");
        var calls = new List<int>();
        using var subject = new Subject<int>();
        using var first = subject.Subscribe(calls.Add);
        using var second = subject.Subscribe(_ => throw new InvalidOperationException("deaf"));
        using var third = subject.Subscribe(x => calls.Add(x * 10));
        subject.OnNext(1);
        subject.OnNext(2);
        Assert.Equal([1, 10, 2, 20], calls);
        Assert.Equal(2, host.Log.Count);
    }

    private static Recorder Add()
    {
        var item = new SceneObject("x").Add<Recorder>();
        Scenes.Active.Add(item.Object);
        return item;
    }

    private sealed class LoadedGame : EmptyGame
    {
        public List<string> Calls { get; init; } = [];

        public override void DefineScenes() => Scenes.Define("Play", _ => { });

        public override void Quitting() => Calls.Add("quitting");
    }
}
