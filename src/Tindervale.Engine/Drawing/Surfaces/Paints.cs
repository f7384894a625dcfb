using SkiaSharp;

namespace Tindervale.Engine.Drawing.Surfaces;

/// <summary>
/// Paints that stay the same from frame to frame, found by what they do to the colours of an image. Colours that are
/// animated leave many behind, so all are thrown away when there are too many.
/// </summary>
internal static class Paints
{
    private const int Most = 1024;
    private const int FlashSteps = 16;

    private static readonly Dictionary<ulong, SKPaint> s_byUse = [];

    private enum Use : ulong
    {
        Tint = 1,
        Solid,
        Cover,
    }

    /// <summary>Multiplies an image by a colour; null for white, which needs no paint.</summary>
    public static SKPaint? Tint(Color color)
    {
        var bits = color.Bits;
        if (bits == uint.MaxValue) return null;
        if (s_byUse.TryGetValue(Key(Use.Tint, bits), out var paint)) return paint;
        paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)bits) };
        if (bits >> 8 != 0xFFFFFF) paint.ColorFilter = SKColorFilter.CreateBlendMode(color.WithAlpha(1f).ToSkia(), SKBlendMode.Modulate);
        return Keep(Use.Tint, bits, paint);
    }

    /// <summary>Fills with a colour.</summary>
    public static SKPaint Solid(Color color)
    {
        var bits = color.Bits;
        return s_byUse.TryGetValue(Key(Use.Solid, bits), out var paint) ? paint : Keep(Use.Solid, bits, new SKPaint { Color = color.ToSkia() });
    }

    /// <summary>
    /// Turns an image into a silhouette in the colour, with its alpha. Alphas come in steps, so that a flash that fades
    /// needs few paints.
    /// </summary>
    public static SKPaint Cover(Color color)
    {
        var step = MathF.Ceiling(color.A * FlashSteps) / FlashSteps;
        var bits = color.WithAlpha(step).Bits;
        if (s_byUse.TryGetValue(Key(Use.Cover, bits), out var paint)) return paint;
        return Keep(Use.Cover, bits, new SKPaint
        {
            Color = SKColors.White.WithAlpha((byte)bits),
            ColorFilter = SKColorFilter.CreateBlendMode(color.WithAlpha(1f).ToSkia(), SKBlendMode.SrcIn),
        });
    }

    /// <summary>Trims the cache. Call between frames, when no picture refers to the paints any more.</summary>
    public static void BeginFrame()
    {
        if (s_byUse.Count > Most) Reset();
    }

    public static void Reset()
    {
        foreach (var paint in s_byUse.Values)
        {
            paint.ColorFilter?.Dispose();
            paint.Dispose();
        }

        s_byUse.Clear();
    }

    private static ulong Key(Use use, uint bits) => (ulong)use << 32 | bits;

    private static SKPaint Keep(Use use, uint bits, SKPaint paint) => s_byUse[Key(use, bits)] = paint;
}
