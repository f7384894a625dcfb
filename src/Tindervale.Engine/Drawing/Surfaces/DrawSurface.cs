using SkiaSharp;

namespace Tindervale.Engine.Drawing.Surfaces;

/// <summary>The pixels of a surface that take the whole picture of a frame.</summary>
public readonly record struct DrawTarget(DrawSurface Surface, SKRectI Area);

/// <summary>What pictures are drawn on. Places count in its pixels from the upper left corner.</summary>
public abstract class DrawSurface
{
    /// <summary>Paints over a rectangle, whatever was there.</summary>
    public abstract void Clear(SKRectI area, Color color);

    /// <summary>Lays a quad over what is there, as far as it lies within the clip.</summary>
    internal abstract void Draw(in Quad quad, SKRectI clip);

    /// <summary>Lends out a canvas whose origin is the area's corner, for the little that is not made of quads.</summary>
    internal abstract void Draw(SKRectI area, Action<SKCanvas, SKSizeI> draw);

    private protected static void DrawWithin(SKCanvas canvas, SKRectI area, Action<SKCanvas, SKSizeI> draw)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(area);
        canvas.Translate(area.Left, area.Top);
        draw(canvas, area.Size);
    }
}
