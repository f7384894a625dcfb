using System.Numerics;

namespace Tindervale.Engine.Core;

/// <summary>A rectangle with its lower left corner at (X, Y); y points up.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 corner, Vector2 size) : this(corner.X, corner.Y, size.X, size.Y)
    {
    }

    public float MaxX => X + Width;

    public float MaxY => Y + Height;

    public Vector2 Min => new(X, Y);

    public Vector2 Max => new(MaxX, MaxY);

    public Vector2 Size => new(Width, Height);

    public Vector2 Center => new(X + Width * 0.5f, Y + Height * 0.5f);

    public static Rect Around(Vector2 center, Vector2 size) => new(center - size * 0.5f, size);

    public static Rect Between(Vector2 min, Vector2 max) => new(min, max - min);

    /// <summary>Whether the point lies inside; the lower and left edges belong to the rectangle, the others do not.</summary>
    public bool Contains(Vector2 point) => point.X >= X && point.Y >= Y && point.X < MaxX && point.Y < MaxY;

    /// <summary>Whether the two share a point; touching edges count.</summary>
    public bool Touches(Rect other) => X <= other.MaxX && other.X <= MaxX && Y <= other.MaxY && other.Y <= MaxY;

    public Rect Grow(float by) => new(X - by, Y - by, Width + by * 2f, Height + by * 2f);

    /// <summary>The smallest upright rectangle around this one after it went through the matrix.</summary>
    public Rect Transform(in Matrix3x2 matrix)
    {
        var center = Vector2.Transform(Center, matrix);
        var half = new Vector2(
            MathF.Abs(matrix.M11) * Width + MathF.Abs(matrix.M21) * Height,
            MathF.Abs(matrix.M12) * Width + MathF.Abs(matrix.M22) * Height) * 0.5f;
        return Between(center - half, center + half);
    }
}
