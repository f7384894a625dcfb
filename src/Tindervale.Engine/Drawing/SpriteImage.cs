using SkiaSharp;

namespace Tindervale.Engine.Drawing;

/// <summary>A sprite in pixels, for one size on the screen.</summary>
internal sealed class SpriteImage(Sprite sprite, float scale)
{
    public Sprite Sprite { get; } = sprite;

    /// <summary>Pixels to a sprite unit.</summary>
    public float Scale { get; } = scale;

    public AtlasPage? Page { get; private set; }

    /// <summary>The size of the window for which it was made: pixels to a reference unit.</summary>
    public float PixelsPerUnit { get; private set; }

    public SKRectI Slot { get; private set; }

    /// <summary>What the sprite covers of its slot; the last pixels may be covered in part.</summary>
    public SKRect Covered => SKRect.Create(Slot.Left, Slot.Top, Sprite.Box.Width * Scale, Sprite.Box.Height * Scale);

    /// <summary>True once the pixels are rasterised.</summary>
    public bool IsReady { get; private set; }

    /// <summary>The last frame in which it was drawn, or the one in which it was made.</summary>
    public int LastDrawn { get; set; }

    /// <summary>The number of frames in which this size was requested but not ready.</summary>
    public int Misses { get; set; }

    public int LastMiss { get; set; }

    public int Width => Math.Max((int)MathF.Ceiling(Sprite.Box.Width * Scale - 0.01f), 1);

    public int Height => Math.Max((int)MathF.Ceiling(Sprite.Box.Height * Scale - 0.01f), 1);

    public bool Fits(float scale) => scale > Scale * 0.97f && scale < Scale * 1.03f;

    public void Place(AtlasPage page, SKRectI slot, float pixelsPerUnit)
    {
        PixelsPerUnit = pixelsPerUnit;
        Page = page;
        Slot = slot;
    }

    /// <summary>Draws the sprite into its slot. May run on any thread.</summary>
    public void Rasterize()
    {
        using var surface = Page!.Texture.Open(Slot);
        Sprite.Play(surface.Canvas, Scale, Scale);
    }

    public void MakeReady()
    {
        Page!.Texture.MarkChanged(Slot);
        IsReady = true;
    }
}
