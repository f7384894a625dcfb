using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Tindervale.Engine.Core;

namespace Tindervale.Engine.Drawing;

public sealed partial class Painter
{
    private readonly SKPathBuilder _shape = new();
    private readonly SKPaint _shapePaint = new() { IsAntialias = true };

    /// <summary>Fills the shape between some corners, which are given in world units.</summary>
    public void Fill(ReadOnlySpan<Vector2> corners, Rect bounds, Color color)
    {
        color = color with { A = color.A * _alpha };
        if (color.A <= 0f || !Begin(bounds, Matrix3x2.Identity, out var toPixels)) return;

        // Only here do coordinates come without the turn that images need.
        _canvas.SetMatrix(new SKMatrix(toPixels.M11, toPixels.M21, toPixels.M31, toPixels.M12, toPixels.M22, toPixels.M32, 0f, 0f, 1f));
        _shape.AddPoly(MemoryMarshal.Cast<Vector2, SKPoint>(corners), true);
        _shapePaint.Color = Paints.ToSkia(color.Bits);
        using var path = _shape.Detach();
        _canvas.DrawPath(path, _shapePaint);
    }
}
