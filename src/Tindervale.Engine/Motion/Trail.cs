using System.Numerics;
using Tindervale.Engine.Drawing;

namespace Tindervale.Engine.Motion;

/// <summary>Draws the path that its object has just travelled, pointed at the far end.</summary>
public sealed class Trail : Effect
{
    private const int MostPoints = 32;

    // The newest point comes first; the object itself stands before it.
    private readonly Vector2[] _points = new Vector2[MostPoints];
    private readonly float[] _ages = new float[MostPoints];

    private int _count;

    /// <summary>World units across, where the object is.</summary>
    public float Width { get; set; } = 0.1f;

    /// <summary>How long a place is remembered.</summary>
    public float Seconds { get; set; } = 0.2f;

    public Color Color { get; set; } = Color.White;

    /// <summary>Clears the trail; call after teleporting the object.</summary>
    public void Clear() => _count = 0;

    public override void Draw(Painter painter) => painter.DrawTail(_points.AsSpan(0, _count), Width, Color);

    protected override void OnDisable()
    {
        base.OnDisable();
        Clear();
    }

    private protected override void Step(float seconds)
    {
        for (var i = 0; i < _count; i++) _ages[i] += seconds;
        while (_count > 0 && _ages[_count - 1] > Seconds) _count--;
        if (seconds <= 0f && _count > 0) return;

        var kept = Math.Min(_count, MostPoints - 1);
        Array.Copy(_points, 0, _points, 1, kept);
        Array.Copy(_ages, 0, _ages, 1, kept);
        var position = Transform.Position;
        _points[0] = new Vector2(position.X, position.Y);
        _ages[0] = 0f;
        _count = kept + 1;
    }
}
