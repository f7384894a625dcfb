using System.Numerics;

namespace Tindervale.Engine.UI;

/// <summary>One of nine places in a rectangle.</summary>
public enum Alignment
{
    Center,
    UpperLeft,
    Top,
    UpperRight,
    Left,
    Right,
    LowerLeft,
    Bottom,
    LowerRight,
}

internal static class AlignmentExtensions
{
    extension(Alignment alignment)
    {
        /// <summary>The place as a point, with the rectangle's lower left corner as (0, 0) and its upper right one as (1, 1).</summary>
        public Vector2 Point => alignment switch
        {
            Alignment.UpperLeft => new Vector2(0f, 1f),
            Alignment.Top => new Vector2(0.5f, 1f),
            Alignment.UpperRight => new Vector2(1f, 1f),
            Alignment.Left => new Vector2(0f, 0.5f),
            Alignment.Right => new Vector2(1f, 0.5f),
            Alignment.LowerLeft => new Vector2(0f, 0f),
            Alignment.Bottom => new Vector2(0.5f, 0f),
            Alignment.LowerRight => new Vector2(1f, 0f),
            _ => new Vector2(0.5f),
        };

        /// <summary>The share of free room that lies before the contents, from the left or from the top.</summary>
        public float Share(Axis axis) => axis == Axis.Horizontal ? alignment.Point.X : 1f - alignment.Point.Y;
    }

    extension(Axis axis)
    {
        public Axes Flag => axis == Axis.Horizontal ? Axes.Width : Axes.Height;
    }
}
