using SDL;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Drawing.Surfaces;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Platform;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>Runs the game in a window.</summary>
internal sealed partial class DesktopHost : GameHost
{
    private const ulong SecondInNanoseconds = 1_000_000_000;

    /// <summary>How often a game in the background polls for events.</summary>
    private const ulong BackgroundStep = SecondInNanoseconds / 10;

    private readonly Options _options;
    private readonly GameWindow _window;
    private readonly SystemDevice _device;
    private readonly SystemNotifications _reminders = new(new SdlNotificationArea());

    private readonly Loudspeakers _loudspeakers;

    private bool _hasErrors;
    private bool _isResized;
    private volatile bool _isEnding;

    public DesktopHost(IGame game, Options options) : base(game)
    {
        _options = options;
        Log.ErrorWritten += _ => _hasErrors = true;
        Log.Written += static entry => Console.WriteLine($"{entry.Level}: {entry.Text}");
        RunInBackground = options.Seconds is not null;

        // The system names the sender of a notification by this.
        SDL_SetHint(SDL_HINT_APP_NAME, GameWindow.Title);
        StartVideo(options);
        XErrors.Survive();
        _window = new GameWindow();
        ShowSplash();
        WatchResizing();

        _device = new SystemDevice(() => _isEnding = true);
        Machine.Device = _device;
        Machine.Dialogs = new SystemDialogs();
        Machine.AutomaticTime = new SystemTime();
        Machine.Vibrator = new NoVibrator();
        Machine.Notifications = _reminders;
        Machine.Http = new HttpsClient();
        Machine.Events = new NoEvents();
        Machine.Publisher = game.CreatePublisher();
        _loudspeakers = new Loudspeakers();
        WatchEnding();
    }

    /// <summary>Runs until the game ends; returns the program's exit code.</summary>
    public int Run()
    {
        Start();
        var next = SDL_GetTicksNS();
        while (RunFrame(RealClock.Seconds))
        {
            _reminders.ShowDue(Clock.LocalNow, IsInBackground);
            _loudspeakers.Update(RealClock.Seconds);
            var step = IsInBackground ? BackgroundStep : SecondInNanoseconds / (ulong)Math.Clamp(_device.TargetFrameRate, 10, 240);
            next += step;
            var now = SDL_GetTicksNS();

            // What a long frame has missed is not caught up.
            if (now > next + 4 * step) next = now;
            if (next <= now) continue;

            // The precise wait wakes up every millisecond, which a game that rests must not.
            if (IsInBackground) SDL_DelayNS(next - now);
            else SDL_DelayPrecise(next - now);
        }

        return _hasErrors ? 1 : 0;
    }

    protected override DrawTarget? BeginPicture() => _window.Begin();

    protected override void EndPicture()
    {
        if (!_window.End()) DrawAgain();
        _window.TakeText(DeveloperGui.WantsText);
    }

    protected override void Close()
    {
        _loudspeakers.Dispose();
        StopWatching();
        _window.Dispose();
        StopWatchingEnding();
        SDL_Quit();
    }

    /// <summary>Automated runs that only want a picture need no screen.</summary>
    private static void StartVideo(Options options)
    {
        if (SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) return;
        var reason = SDL_GetError();
        if (options is { Seconds: not null, Picture: not null })
        {
            SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "dummy"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
            if (SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) return;
        }

        throw new StartRefusal($"Tindervale needs a screen ({reason}); only with --seconds and --picture together does it draw without one.");
    }

    /// <summary>The first thing the player sees, before anything of the game is loaded.</summary>
    private void ShowSplash()
    {
        Screen.Splash = SpriteStore.Find("menu/splash");
        DrawAgain();
        SpriteStore.ReadAheadAsync();
        _window.ShowIcon();
    }

    /// <summary>Redraws the picture without running a frame.</summary>
    private void DrawAgain()
    {
        do EngineLoop.Draw(_window.Begin());
        while (!_window.End());
    }
}
