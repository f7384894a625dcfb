using System.Globalization;
using R3;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing.Surfaces;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;

namespace Tindervale.Engine.Hosting;

/// <summary>
/// Runs a game from its start to its end, whatever stands around it: a window, or nothing at all. There is one host at a
/// time in a process. A concrete host sets up its side, calls <see cref="Start"/> and then <see cref="RunFrame"/> as long
/// as that returns true.
/// </summary>
public abstract class GameHost : IDisposable
{
    // A frame after a rest counts as one of the usual length, not as the time that passed.
    private const float UsualFrame = 1f / 60f;

    private readonly IGame _game;
    private readonly ErrorFile _errors;

    private double _lastReal;
    private bool _isRested = true;
    private bool _isQuitRequested;

    protected GameHost(IGame game)
    {
        _game = game;
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
        Log.Reset();
        _errors = new ErrorFile();
        EngineParts.Connect();
        MainThread.Take();
        ObservableSystem.RegisterUnhandledExceptionHandler(static e => Log.Exception(e));
    }

    /// <summary>Keeps the game running without the focus, for automated runs.</summary>
    public bool RunInBackground { get; set; }

    public bool IsInBackground { get; private set; }

    public bool HasQuit { get; private set; }

    /// <summary>Ends the game at the start of the next frame.</summary>
    public void RequestQuit() => _isQuitRequested = true;

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        try
        {
            Quit();
            Close();
        }
        finally
        {
            _errors.Dispose();
            MainThread.Leave();
        }
    }

    protected void Start()
    {
        try
        {
            _game.ResetStatics();
            _game.Load();
            var project = _game.ProjectScope();
            Scopes.Build(project);
            Scenes.Boot.Add(project.Object);
            Scopes.Start(project);
            _game.DefineScenes();
            Scenes.FillBoot();
        }
        catch (Exception e)
        {
            Log.Exception(e);
            throw;
        }
    }

    /// <summary>
    /// Reads the events and, unless the game rests in the background, runs one frame. <paramref name="real"/> is a clock in
    /// seconds that also counts while the computer sleeps; the frame lasts what it advanced, or <paramref name="seconds"/>.
    /// Returns false once the game has quit.
    /// </summary>
    protected bool RunFrame(double real, float? seconds = null)
    {
        Time.ReadReal(real);
        ReadEvents();
        if (_isQuitRequested) Quit();
        if (HasQuit) return false;
        if (IsInBackground)
        {
            EngineLoop.Rest();
            return true;
        }

        var elapsed = _isRested ? UsualFrame : (float)Math.Min(real - _lastReal, Time.LongestFrame);
        _isRested = false;
        _lastReal = real;
        Time.Advance(seconds ?? elapsed, real);
        EngineLoop.RunFrame();
        if (BeginPicture() is { } target) EngineLoop.Draw(target);
        EngineLoop.RunDeveloperGui();
        EndPicture();
        return true;
    }

    /// <summary>
    /// Passes on what happened since the last call: input to <see cref="InputFeed"/>, the window's state to
    /// <see cref="SetForeground"/> and <see cref="RequestQuit"/>.
    /// </summary>
    protected virtual void ReadEvents()
    {
    }

    /// <summary>The surface of the next picture, or null if none is drawn.</summary>
    protected virtual DrawTarget? BeginPicture() => null;

    protected virtual void EndPicture()
    {
    }

    /// <summary>Frees what the host itself holds, after the game has quit.</summary>
    protected virtual void Close()
    {
    }

    /// <summary>Pauses or resumes the game. An unfocused window and a minimised one both count as the background.</summary>
    protected void SetForeground(bool isForeground)
    {
        if (RunInBackground && !isForeground) return;
        if (IsInBackground != isForeground) return;
        IsInBackground = !isForeground;
        if (isForeground)
        {
            _isRested = true;
            ComponentLoop.Pause(false);
            ComponentLoop.Focus(true);
        }
        else
        {
            InputFeed.Post(new InputEvent(InputKind.PointerCancel));
            ComponentLoop.Focus(false);
            ComponentLoop.Pause(true);
        }
    }

    /// <summary>
    /// The pause comes first, while everything still lives: it saves. Cancelled flows then run to their end, so that what
    /// was in flight is granted before the last save.
    /// </summary>
    protected void Quit()
    {
        if (HasQuit) return;
        HasQuit = true;
        if (!IsInBackground) ComponentLoop.Pause(true);
        Scenes.UnloadAll();
        Frames.FinishCancelled();
        try
        {
            _game.Quitting();
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }

        Frames.FinishCancelled();
        Scopes.Close();
        Frames.FinishCancelled();
    }
}
