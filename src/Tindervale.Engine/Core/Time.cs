namespace Tindervale.Engine.Core;

/// <summary>The frame's clocks. Only the loop advances them; only the game's time manager writes <see cref="Scale"/>.</summary>
public static class Time
{
    /// <summary>No frame is longer than this, whatever the machine did in between.</summary>
    public const float LongestFrame = 0.1f;

    private static float s_scale = 1f;

    /// <summary>Seconds of this frame at the game's speed.</summary>
    public static float Delta { get; private set; }

    /// <summary>Real seconds of this frame, cut at <see cref="LongestFrame"/>.</summary>
    public static float UnscaledDelta { get; private set; }

    /// <summary>Sum of all <see cref="Delta"/>. In double: a float would stutter in a game left open for days.</summary>
    public static double Now { get; private set; }

    /// <summary>Real seconds since the start; runs on in the background and while the computer sleeps.</summary>
    public static double Real { get; private set; }

    public static int Frame { get; private set; }

    public static float Scale
    {
        get => s_scale;
        set => s_scale = float.IsFinite(value) && value > 0f ? value : 0f;
    }

    /// <summary>Begins a frame. Called by the loop, and by tests that need no loop.</summary>
    public static void Advance(float realSeconds, double real)
    {
        UnscaledDelta = Math.Clamp(realSeconds, 0f, LongestFrame);
        Delta = UnscaledDelta * s_scale;
        Now += Delta;
        Real = real;
        Frame++;
    }

    /// <summary>Moves only the real clock, for events that arrive while no frames run.</summary>
    internal static void ReadReal(double real) => Real = real;

    public static void Reset()
    {
        Delta = UnscaledDelta = 0f;
        Now = Real = 0;
        Frame = 0;
        s_scale = 1f;
    }
}
