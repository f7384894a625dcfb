using System.Numerics;
using SkiaSharp;

namespace Tindervale.Engine.Drawing.Surfaces;

/// <summary>How a quad's colour goes into its pixels.</summary>
/// <param name="IsSilhouette">The colour replaces that of the texture instead of being multiplied into it.</param>
internal readonly record struct Ink(Color Color, bool IsSilhouette = false);

/// <summary>A rectangle of a texture on its way to the screen. All that the game shows is made of these.</summary>
/// <param name="Texture">None for a plain rectangle in the colour of the ink.</param>
/// <param name="From">In pixels of the texture.</param>
/// <param name="To">In a space whose y points down; <paramref name="ToPixels"/> leads from there to the surface.</param>
/// <param name="IsSmooth">Blends the four nearest pixels of the texture instead of taking the nearest.</param>
internal readonly record struct Quad(Texture? Texture, SKRect From, SKRect To, Matrix3x2 ToPixels, Ink Ink, bool IsSmooth = true)
{
    /// <summary>
    /// Many edges run through the very middle of pixels, and graphics cards disagree about who gets those. So smooth quads are
    /// moved by this much everywhere.
    /// </summary>
    public const float Hair = 1f / 128f;

    /// <summary>The pixels within the clip whose middles lie in the upright rectangle around an area.</summary>
    public static SKRectI Covered(SKRect area, in Matrix3x2 toPixels, SKRectI clip)
    {
        // From the corners, so that neighbours which share an edge round it alike.
        var a = Vector2.Transform(new Vector2(area.Left, area.Top), toPixels);
        var b = Vector2.Transform(new Vector2(area.Right, area.Top), toPixels);
        var c = Vector2.Transform(new Vector2(area.Left, area.Bottom), toPixels);
        var d = Vector2.Transform(new Vector2(area.Right, area.Bottom), toPixels);
        var low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        var (left, right) = (Math.Max(Round(low.X), clip.Left), Math.Min(Round(high.X), clip.Right));
        var (top, bottom) = (Math.Max(Round(low.Y), clip.Top), Math.Min(Round(high.Y), clip.Bottom));
        return left < right && top < bottom ? new SKRectI(left, top, right, bottom) : SKRectI.Empty;

        static int Round(float x) => (int)MathF.Floor(x + 0.5f + Hair);
    }
}
