using SkiaSharp;

namespace Tindervale.Engine.Drawing.Surfaces;

/// <summary>Hands everything on to a canvas, such as that of a graphics card. Nobody else may use the canvas meanwhile.</summary>
public sealed class CanvasSurface(SKCanvas canvas) : DrawSurface
{
    private static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear);
    private static readonly SKSamplingOptions s_exact = new(SKFilterMode.Nearest);

    private readonly int _unclipped = canvas.SaveCount;

    private SKRectI? _clip;

    public override void Clear(SKRectI area, Color color)
    {
        Clip(area);
        canvas.Clear(color.ToSkia());
    }

    internal override void Draw(in Quad quad, SKRectI clip)
    {
        Clip(clip);
        var m = quad.ToPixels;
        canvas.SetMatrix(new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0f, 0f, 1f));
        var color = quad.Ink.Color;
        if (quad.Texture is not { } texture)
        {
            canvas.DrawRect(quad.To, Paints.Solid(color));
            return;
        }

        canvas.DrawImage(
            texture.Image, quad.From, quad.To, quad.IsSmooth ? s_smooth : s_exact, quad.Ink.IsSilhouette ? Paints.Cover(color) : Paints.Tint(color));
    }

    internal override void Draw(SKRectI area, Action<SKCanvas, SKSizeI> draw)
    {
        Clip(null);
        DrawWithin(canvas, area, draw);
    }

    private void Clip(SKRectI? clip)
    {
        if (clip == _clip) return;
        _clip = clip;
        canvas.RestoreToCount(_unclipped);
        if (clip is not { } area) return;
        canvas.Save();
        canvas.ClipRect(area);
    }
}
