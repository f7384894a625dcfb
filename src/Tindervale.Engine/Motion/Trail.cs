using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;

namespace Tindervale.Engine.Motion;

/// <summary>Draws the way that its object has just come, pointed at the far end.</summary>
public sealed class Trail : Effect
{
    private const int MostPoints = 32;

    // The newest point comes first; the object itself stands before it.
    private readonly Point[] _points = new Point[MostPoints];
    private readonly Vector2[] _outline = new Vector2[MostPoints * 2];

    private int _count;

    /// <summary>World units across, where the object is.</summary>
    public float Width { get; set; } = 0.1f;

    /// <summary>How long a place is remembered.</summary>
    public float Seconds { get; set; } = 0.2f;

    public Color Color { get; set; } = Color.White;

    /// <summary>Forgets the way; to be called after the object was put somewhere else.</summary>
    public void Clear() => _count = 0;

    public override void Draw(Painter painter)
    {
        if (_count < 2) return;
        var low = new Vector2(float.PositiveInfinity);
        var high = new Vector2(float.NegativeInfinity);
        var side = Vector2.Zero;
        for (var i = 0; i < _count; i++)
        {
            // Across the way, at right angles to the line between the neighbours.
            var along = Numbers.Normalize(_points[Math.Max(i - 1, 0)].Position - _points[Math.Min(i + 1, _count - 1)].Position);
            if (along != Vector2.Zero) side = new Vector2(-along.Y, along.X);
            var half = side * Width * 0.5f * (1f - i / (_count - 1f));
            _outline[i] = _points[i].Position + half;
            _outline[_count * 2 - 1 - i] = _points[i].Position - half;
            low = Vector2.Min(low, _points[i].Position);
            high = Vector2.Max(high, _points[i].Position);
        }

        painter.Fill(_outline.AsSpan(0, _count * 2), Rect.Between(low, high).Grow(Width), Color);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Clear();
    }

    private protected override void Step(float seconds)
    {
        for (var i = 0; i < _count; i++) _points[i].Age += seconds;
        while (_count > 0 && _points[_count - 1].Age > Seconds) _count--;
        if (seconds <= 0f && _count > 0) return;

        var kept = Math.Min(_count, MostPoints - 1);
        Array.Copy(_points, 0, _points, 1, kept);
        var position = Transform.Position;
        _points[0] = new Point { Position = new Vector2(position.X, position.Y) };
        _count = kept + 1;
    }

    private struct Point
    {
        public Vector2 Position;
        public float Age;
    }
}
