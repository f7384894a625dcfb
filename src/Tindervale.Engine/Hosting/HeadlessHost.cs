using Autofac;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.Hosting;

/// <summary>
/// Runs a whole game without window, sound or network, on clocks that only the test moves and in a data folder of its own.
/// Disposing it quits the game as the player would, and fails if it logged an error that the test did not expect.
/// </summary>
public sealed partial class HeadlessHost : GameHost
{
    public const float UsualFrame = 1f / 60f;

    private static readonly DateTime s_firstDay = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    private readonly string _folder = Path.Combine(Path.GetTempPath(), "tindervale-" + Guid.NewGuid());
    private readonly List<LogEntry> _log = [];
    private readonly List<string> _expected = [];

    private double _real;
    private DateTime _utcNow;
    private bool? _nextForeground;
    private bool _hasFailed;

    /// <summary>Starts the game with the given files already in its data folder.</summary>
    public HeadlessHost(IGame game, params ReadOnlySpan<(string Name, string Text)> files) : this(game, s_firstDay, files)
    {
    }

    /// <summary>Starts the game at the given time and with the given files, as for a returning player.</summary>
    public HeadlessHost(IGame game, DateTime utcNow, params ReadOnlySpan<(string Name, string Text)> files) : base(game)
    {
        _utcNow = utcNow;
        Core.Log.Recorded += _log.Add;
        FileStore.DataFolder = _folder;
        FileStore.CreateDataFolder();
        foreach (var (name, text) in files) FileStore.WriteText(name, text);
        Machine.Device = Device = new ScriptedDevice(RequestQuit);
        Machine.Dialogs = Dialogs;
        Machine.AutomaticTime = AutomaticTime;
        Machine.Vibrator = Vibrator;
        Machine.Notifications = Notifications;
        Machine.Http = Http;
        Machine.Events = Events;
        Machine.Publisher = Publisher = new ScriptedPublisher(game.CreatePublisher());
        Clock.Replace(() => _utcNow);
        EngineRandom.Seed(1);
        try
        {
            Start();
        }
        catch
        {
            _hasFailed = true;
            Dispose();
            throw;
        }
    }

    public ScriptedDevice Device { get; }

    public ScriptedDialogs Dialogs { get; } = new();

    public ScriptedTime AutomaticTime { get; } = new();

    public ScriptedVibrator Vibrator { get; } = new();

    public NotificationList Notifications { get; } = new();

    public ScriptedHttp Http { get; } = new();

    public ScriptedEvents Events { get; } = new();

    /// <summary>Records what the game asks of its own publisher, and lets a test answer in its place.</summary>
    public ScriptedPublisher Publisher { get; }

    /// <summary>Whether the rewards of the next ads are earned. An ad with a result queued here ends at once.</summary>
    public Queue<bool> Ads => Publisher.Answers;

    /// <summary>All events that the game tracked.</summary>
    public IReadOnlyList<TrackedEvent> Tracked => Publisher.Tracked;

    /// <summary>All that was logged so far, also while the game has its log switched off.</summary>
    public IReadOnlyList<LogEntry> Log => _log;

    /// <summary>Names of the files in the game's data folder.</summary>
    public IReadOnlyList<string> Files => [.. FileStore.List().Select(f => Path.GetFileName(f))];

    /// <summary>Runs frames of <paramref name="delta"/> seconds.</summary>
    public void Step(int frames = 1, float delta = UsualFrame)
    {
        for (var i = 0; i < frames; i++)
        {
            Pass(delta);
            if (!RunFrame(_real, delta)) return;
        }
    }

    /// <summary>Runs frames until the test holds, and fails with a picture if it does not within that time.</summary>
    public void RunUntil(Func<bool> test, double seconds)
    {
        // Results of other threads need real time, which the game's frames here hardly take.
        var spareFrames = 200;
        for (var end = _real + seconds; !test(); Step())
        {
            if (_real < end && !HasQuit) continue;
            Thread.Sleep(1);
            if (spareFrames-- > 0 && !HasQuit) continue;
            throw Failure($"Not reached within {seconds} s of the game (frame {Time.Frame}, scene {Scenes.Active}).");
        }
    }

    /// <summary>Runs frames until the task is over; its error becomes the test's.</summary>
    public void Await(Task task, double seconds = 30)
    {
        RunUntil(() => task.IsCompleted, seconds);
        task.GetAwaiter().GetResult();
    }

    public T Await<T>(Task<T> task, double seconds = 30)
    {
        Await((Task)task, seconds);
        return task.Result;
    }

    /// <summary>Resolves a service from the active scene's scope.</summary>
    public T Resolve<T>() where T : notnull =>
        (Scenes.Active.Container ?? throw new InvalidOperationException($"Scene {Scenes.Active} has no scope.")).Resolve<T>();

    /// <summary>
    /// The first active component of the type in the active scene or the boot scene, on an object of that name if one is given.
    /// </summary>
    public T? Find<T>(string? name = null) where T : class =>
        AllActive<T>().Find(x => name is null || x is Component component && component.Name == name);

    public void SetWallClock(DateTime utcNow) => _utcNow = utcNow;

    /// <summary>Sends the game to the background or brings it back.</summary>
    public void Background(bool isInBackground)
    {
        _nextForeground = !isInBackground;
        if (isInBackground) RunFrame(_real);
        else Step();
    }

    /// <summary>Leaves the game for a while and comes back.</summary>
    public void Sleep(double seconds)
    {
        Background(true);
        Pass(seconds);
        Background(false);
    }

    /// <summary>Expects a logged error containing <paramref name="text"/>, so that it does not fail the test.</summary>
    public void Expect(string text) => _expected.Add(text);

    /// <summary>Draws the game as it stands and saves the picture; a plain name lands in the folder "pictures" beside the tests.</summary>
    public string SavePng(string path)
    {
        var file = Path.Combine(AppContext.BaseDirectory, "pictures", path);
        MemoryScreen.SavePicture(file);
        return file;
    }

    protected override void ReadEvents()
    {
        if (_nextForeground is { } isForeground) SetForeground(isForeground);
        _nextForeground = null;
    }

    protected override void Close()
    {
        var errors = UnexpectedErrors();
        Clock.Reset();
        Time.Reset();
        Directory.Delete(_folder, recursive: true);
        if (errors.Count > 0 && !_hasFailed) throw new InvalidOperationException("The game logged errors:\n" + string.Join("\n", errors));
    }

    private static List<T> AllActive<T>() where T : class
    {
        var found = new List<T>();
        foreach (var scene in (ReadOnlySpan<Scene>)[Scenes.Active, Scenes.Boot])
        {
            for (var i = 0; i < scene.RootCount; i++) scene.RootAt(i).FindAll(found);
            if (scene == Scenes.Boot) break;
        }

        return found;
    }

    private void Pass(double seconds)
    {
        _real += seconds;
        _utcNow += TimeSpan.FromSeconds(seconds);
    }

    private List<string> UnexpectedErrors() =>
        [.. _log.Where(e => e.Level >= LogLevel.Error && !_expected.Exists(e.Text.Contains)).Select(e => e.Text)];

    private InvalidOperationException Failure(string text)
    {
        _hasFailed = true;
        var picture = SavePng($"failure-{Guid.NewGuid()}.png");
        return new InvalidOperationException($"{text}\nPicture: {picture}\n{string.Join("\n", UnexpectedErrors())}");
    }
}
