/*
 * Copies images to whole pixels of the surface, so that they stay as sharp as they were made. Draw
 * tries TryLayOnPixels for plain sprites when both the look and the camera are at rest, and falls
 * back on Cover if it returns false, which happens only before anything is drawn. Upright texts in
 * their own size come straight to PutOnPixels, which takes surface pixels and so needs no matrix.
 */
using System.Numerics;
using SkiaSharp;
using Tindervale.Engine.Drawing.Surfaces;

namespace Tindervale.Engine.Drawing;

public sealed partial class Painter
{
    /// <summary>
    /// Copies an upright sprite in its own size pixel by pixel. Returns false if it is rotated, mirrored or of another size; then it
    /// has to be drawn smoothly.
    /// </summary>
    private bool TryLayOnPixels(in SpriteLook look, SpriteImage image, in Matrix3x2 toPixels, float scale, Ink ink)
    {
        // M22 is negative for an upright sprite, as y points up in the world and down in pixels.
        if (toPixels is not { M12: 0f, M21: 0f, M11: > 0f, M22: < 0f } || look.Fill < 1f) return false;
        if (MathF.Abs(image.Scale - scale) > scale * 0.005f) return false;
        var left = (int)MathF.Round(toPixels.M31 + look.Area.X * toPixels.M11);
        var top = (int)MathF.Round(toPixels.M32 + look.Area.MaxY * toPixels.M22);
        var (width, height) = (look.Area.Width * toPixels.M11, -look.Area.Height * toPixels.M22);
        if (look.Mode == SpriteMode.Simple)
        {
            // Up to a pixel of difference is let pass, since the slot is then copied in its own
            // size and not fitted to the area.
            if (MathF.Abs(width - image.Covered.Width) > 1f || MathF.Abs(height - image.Covered.Height) > 1f) return false;
            PutOnPixels(image.Page!.Texture, image.Slot, SKRectI.Create(left, top, image.Slot.Width, image.Slot.Height), ink);
            return true;
        }

        return look.Mode == SpriteMode.Sliced
            && TrySliceOnPixels(image, SKRectI.Create(left, top, (int)MathF.Round(width), (int)MathF.Round(height)), ink);
    }

    /// <summary>Corners are copied, and what lies between them is stretched along itself.</summary>
    private bool TrySliceOnPixels(SpriteImage image, SKRectI area, Ink ink)
    {
        var border = image.Sprite.Border;
        var slot = image.Slot;
        // Rounded up, so that no part of a border falls into the stretched middle: 5.5 units at
        // scale 1.5 are 8.25 pixels and become 9.
        var (low, high) = ((int)MathF.Ceiling(border.Left * image.Scale), (int)MathF.Ceiling(border.Right * image.Scale));
        var (upper, lower) = ((int)MathF.Ceiling(border.Top * image.Scale), (int)MathF.Ceiling(border.Bottom * image.Scale));
        // The area may be just as large as its corners, but the slot must have at least a pixel
        // between them to stretch.
        if (area.Width < low + high || area.Height < upper + lower || slot.Width <= low + high || slot.Height <= upper + lower) return false;

        // Four edges bound three strips: an area from 10 to 60 with borders of 9 gives 10, 19, 51,
        // 60. Rows run from the top here, unlike in DrawSliced.
        ReadOnlySpan<int> fromX = [slot.Left, slot.Left + low, slot.Right - high, slot.Right];
        ReadOnlySpan<int> fromY = [slot.Top, slot.Top + upper, slot.Bottom - lower, slot.Bottom];
        ReadOnlySpan<int> toX = [area.Left, area.Left + low, area.Right - high, area.Right];
        ReadOnlySpan<int> toY = [area.Top, area.Top + upper, area.Bottom - lower, area.Bottom];
        for (var y = 0; y < 3; y++)
        {
            for (var x = 0; x < 3; x++)
            {
                if (toX[x] == toX[x + 1] || toY[y] == toY[y + 1]) continue;
                PutOnPixels(
                    image.Page!.Texture,
                    new SKRectI(fromX[x], fromY[y], fromX[x + 1], fromY[y + 1]),
                    new SKRectI(toX[x], toY[y], toX[x + 1], toY[y + 1]),
                    ink);
            }
        }

        return true;
    }

    private void PutOnPixels(Texture texture, SKRectI from, SKRectI to, Ink ink) =>
        _target.Surface.Draw(new Quad(texture, from, to, Matrix3x2.Identity, ink, IsSmooth: false), _clip);
}
