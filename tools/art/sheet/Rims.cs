/*
 * Renders a drawing into a transparent bitmap, finds the outermost covered pixels and gives their
 * distance past the cells as text, in drawing units. Two pixels per unit make the result exact to
 * half a unit.
 */
using System.Globalization;
using SkiaSharp;

namespace Tindervale.Art;

/// <summary>Measures how far a fighter reaches past its cells, from the pixels it covers.</summary>
internal static class Rims
{
    private const int Scale = 2;

    /// <summary>The view box holds the cells and 20 units around them.</summary>
    private const int Rim = 20;

    public static string Measure(Drawing drawing)
    {
        var box = drawing.Box;
        using var bitmap = new SKBitmap((int)box.Width * Scale, (int)box.Height * Scale);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            drawing.Draw(canvas, -box.Left * Scale, -box.Top * Scale, Scale);
        }

        // These start at the opposite edges so that the first covered pixel replaces them.
        int left = bitmap.Width, top = bitmap.Height, right = 0, bottom = 0;
        for (var y = 0; y < bitmap.Height; y++)
            for (var x = 0; x < bitmap.Width; x++)
            {
                if (bitmap.GetPixel(x, y).Alpha < 40)
                    continue;
                (left, right) = (Math.Min(left, x), Math.Max(right, x));
                (top, bottom) = (Math.Min(top, y), Math.Max(bottom, y));
            }

        // In a bitmap 280 wide, a first covered column of 20 gives 20 - 10 = 10 units past the
        // cells; 60 gives -10, short of them.
        float[] rims = [Rim - left / (float)Scale, Rim - top / (float)Scale,
            Rim - (bitmap.Width - 1 - right) / (float)Scale, Rim - (bitmap.Height - 1 - bottom) / (float)Scale];
        return string.Join("  ", rims.Select(r => r.ToString("0.0", CultureInfo.InvariantCulture).PadLeft(5)));
    }
}
