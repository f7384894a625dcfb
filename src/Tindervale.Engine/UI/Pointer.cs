using System.Numerics;

namespace Tindervale.Engine.UI;

/// <summary>The pointer as it is in this frame, whatever lies under it. For code that polls instead of handling events.</summary>
public static class Pointer
{
    /// <summary>The pointer's position, in reference units of the screen.</summary>
    public static Vector2 Position { get; internal set; }

    /// <summary>Pressed in this frame.</summary>
    public static bool Down { get; internal set; }

    /// <summary>Released in this frame.</summary>
    public static bool Up { get; internal set; }

    /// <summary>Pressed; already in the frame of the press, no longer in that of the release.</summary>
    public static bool Held { get; internal set; }

    internal static void Reset()
    {
        Position = default;
        Down = Up = Held = false;
    }
}
