using System.Numerics;
using SkiaSharp;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing.Surfaces;

namespace Tindervale.Engine.Drawing;

public sealed partial class Painter
{
    /// <summary>Draws a band along points of the world. It is as wide as given at the first, and pointed at the last.</summary>
    public void DrawTail(ReadOnlySpan<Vector2> points, float width, Color color)
    {
        var ink = new Ink(color with { A = color.A * _alpha });
        if (ink.Color.A <= 0f) return;
        var across = width * Wedge.Height / Wedge.Base;
        var pixelsPerPiece = Wedge.Length / (points.Length - 1f);
        for (var i = 1; i < points.Length; i++)
        {
            var along = points[i] - points[i - 1];
            var length = along.Length();
            along /= length;
            var area = new Rect(0f, -across * 0.5f, length, across);
            if (!Begin(area, new Matrix3x2(along.X, along.Y, -along.Y, along.X, points[i - 1].X, points[i - 1].Y), out _)) continue;
            Put(Wedge.Image, SKRect.Create((i - 1) * pixelsPerPiece, 0f, pixelsPerPiece, Wedge.Height), area, ink);
        }
    }

    /// <summary>The one picture that all tails are cut from. The clear rim beside its base keeps their edges smooth.</summary>
    private static class Wedge
    {
        public const int Length = 64;
        public const int Height = 14;
        public const int Base = 10;

        public static Texture Image { get; } = Make();

        private static Texture Make()
        {
            var image = new Texture(Length, Height);
            using var surface = image.Open(image.Bounds);
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
            using var corners = new SKPathBuilder();
            corners.AddPoly([new SKPoint(0f, (Height - Base) / 2f), new SKPoint(Length, Height / 2f), new SKPoint(0f, (Height + Base) / 2f)], true);
            using var path = corners.Detach();
            surface.Canvas.DrawPath(path, paint);
            return image;
        }
    }
}
