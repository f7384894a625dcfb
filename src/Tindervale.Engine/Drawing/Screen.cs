using System.Numerics;

namespace Tindervale.Engine.Drawing;

/// <summary>
/// The picture in reference units, the same on every machine. Pointer positions and canvas sizes count in them, from the
/// lower left corner.
/// </summary>
public static class Screen
{
    public const float Width = 1440f;
    public const float Height = 2960f;

    public static Vector2 Size => new(Width, Height);

    /// <summary>Fills the picture as long as no camera shows anything.</summary>
    public static Sprite? Splash { get; set; }

    /// <summary>A drawing in the colours of the scene, for the room that a window has beside the picture.</summary>
    public static Sprite? Backdrop { get; set; }
}
