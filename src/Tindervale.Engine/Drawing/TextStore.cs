using System.Numerics;

namespace Tindervale.Engine.Drawing;

/// <summary>
/// Lays texts out and keeps them while they are on the screen: many labels show the same words, and damage numbers come
/// again and again.
/// </summary>
public static class TextStore
{
    private const int FramesToKeep = 600;

    private static readonly Dictionary<(string Text, TextFormat Format), TextBlock> s_blocks = [];
    private static readonly List<(string Text, TextFormat Format)> s_forgotten = [];

    private static int s_frame;

    /// <summary>The text in lines, ready to be measured and drawn. The alpha of the format's colour is left to the drawing.</summary>
    public static TextBlock Layout(string text, TextFormat format)
    {
        var key = (text, format with { Color = format.Color.WithAlpha(1f) });
        if (!s_blocks.TryGetValue(key, out var block))
        {
            s_blocks[key] = block = new TextBlock(text, key.Item2);
            block.LastDrawn = s_frame;
        }

        return block;
    }

    /// <summary>The width of the text on one line.</summary>
    public static float WidthOf(string text, TextFormat format) => Layout(text, format with { WrapWidth = 0f }).Size.X;

    /// <summary>The largest size, between the two given ones, in which the text fits into a box.</summary>
    public static float FittingSize(string text, TextFormat format, Vector2 box, float smallest, float largest, bool wraps)
    {
        if (largest <= smallest) return largest;
        if (!wraps)
        {
            var one = new TextBlock(text, format with { Size = 1f, WrapWidth = 0f }).Size;
            var fitting = MathF.Min(box.X / MathF.Max(one.X, 0.001f), box.Y / one.Y);
            return Math.Clamp(fitting, smallest, largest);
        }

        // Wrapped heights jump from line to line, so the size is closed in on.
        var (low, high) = (smallest, largest);
        if (Fits(text, format, box, largest)) return largest;
        for (var i = 0; i < 8; i++)
        {
            var middle = (low + high) * 0.5f;
            if (Fits(text, format, box, middle)) low = middle;
            else high = middle;
        }

        return low;
    }

    /// <summary>Evicts texts that were not drawn for some seconds.</summary>
    internal static void BeginFrame()
    {
        if (++s_frame % FramesToKeep != 0) return;
        foreach (var (key, block) in s_blocks)
        {
            if (s_frame - block.LastDrawn >= FramesToKeep) s_forgotten.Add(key);
        }

        foreach (var key in s_forgotten)
        {
            s_blocks[key].DropImage();
            s_blocks.Remove(key);
        }

        s_forgotten.Clear();
    }

    internal static void MarkDrawn(TextBlock block) => block.LastDrawn = s_frame;

    private static bool Fits(string text, TextFormat format, Vector2 box, float size)
    {
        var needed = new TextBlock(text, format with { Size = size, WrapWidth = box.X }).Size;
        return needed.X <= box.X * 1.0001f && needed.Y <= box.Y * 1.0001f;
    }
}
