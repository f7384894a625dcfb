using System.Diagnostics;
using Tindervale.Engine.Drawing.Surfaces;

namespace Tindervale.Engine.Core;

/// <summary>The phases of a frame in the order in which they run.</summary>
public enum FramePhase
{
    /// <summary>The pointer and keys of this frame; pointer events of the UI.</summary>
    Input,

    /// <summary>Starts, updates, ticks of the scopes, waits that are due, scenes that come and go.</summary>
    Update,
    Tweens,

    /// <summary>Poses, the events they passed, then particles and trails.</summary>
    Animators,
    LateUpdate,

    /// <summary>Canvases follow their camera, then whatever is dirty is laid out.</summary>
    Layout,

    /// <summary>Waits for the end of the frame; sizes and positions are final.</summary>
    EndOfFrame,

    /// <summary>The last changes, and the layout again if there were any.</summary>
    BeforeDrawing,

    /// <summary>No game code runs here.</summary>
    Drawing,

    /// <summary>Developer windows; what they change shows in the next picture.</summary>
    DeveloperGui,
}

/// <summary>
/// Runs the steps of each phase, as listed in <see cref="Hosting.EngineParts"/>. A step catches the exceptions of each callback
/// it calls, so that the remaining ones still run.
/// </summary>
public static class EngineLoop
{
    private static readonly List<Action>[] s_steps = NewLists<Action>();
    private static readonly List<Action<DrawTarget>> s_painters = [];
    private static readonly long[] s_ticks = new long[Enum.GetValues<FramePhase>().Length];

    /// <summary>Raised when the game code of a frame has run, before the picture is drawn.</summary>
    public static event Action? FrameFinished;

    /// <summary>Raised several times a second while the game rests in the background, where no frames run.</summary>
    public static event Action? Resting;

    /// <summary>The phase under way; null between frames.</summary>
    public static FramePhase? Phase { get; private set; }

    /// <summary>Adds a step behind those that the phase already has.</summary>
    public static void Add(FramePhase phase, Action step) => s_steps[(int)phase].Add(step);

    /// <summary>Adds something that draws, above what was added before. Runs only when there is a picture to fill.</summary>
    public static void AddPainter(Action<DrawTarget> painter) => s_painters.Add(painter);

    /// <summary>Runs everything that comes before the picture.</summary>
    public static void RunFrame()
    {
        for (var phase = FramePhase.Input; phase < FramePhase.Drawing; phase++) Run(phase);
        if (FrameFinished is { } finished) Log.Guard(finished);
    }

    internal static void Rest()
    {
        if (Resting is { } resting) Log.Guard(resting);
    }

    public static void Draw(DrawTarget target)
    {
        var start = Begin(FramePhase.Drawing);
        foreach (var painter in s_painters)
        {
            try
            {
                painter(target);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }

        End(FramePhase.Drawing, start);
    }

    public static void RunDeveloperGui() => Run(FramePhase.DeveloperGui);

    /// <summary>How long the phase took when it last ran.</summary>
    public static TimeSpan TimeOf(FramePhase phase) => Stopwatch.GetElapsedTime(0, s_ticks[(int)phase]);

    internal static void Reset()
    {
        foreach (var steps in s_steps) steps.Clear();
        s_painters.Clear();
        FrameFinished = null;
        Resting = null;
        Array.Clear(s_ticks);
        Phase = null;
    }

    private static void Run(FramePhase phase)
    {
        var start = Begin(phase);
        foreach (var step in s_steps[(int)phase])
        {
            try
            {
                step();
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }

        End(phase, start);
    }

    private static long Begin(FramePhase phase)
    {
        Phase = phase;
        return Stopwatch.GetTimestamp();
    }

    private static void End(FramePhase phase, long start)
    {
        s_ticks[(int)phase] = Stopwatch.GetTimestamp() - start;
        Phase = null;
    }

    private static List<T>[] NewLists<T>()
    {
        var lists = new List<T>[Enum.GetValues<FramePhase>().Length];
        for (var i = 0; i < lists.Length; i++) lists[i] = [];
        return lists;
    }
}
