using System.Numerics;
using SkiaSharp;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing.Surfaces;

namespace Tindervale.Engine.Drawing;

public sealed partial class Painter
{
    /// <summary>Draws a text from its upper left corner on. The tint is multiplied into its colours, rim included.</summary>
    public void Draw(TextBlock text, Vector2 corner, in Matrix3x2 toWorld, Color tint)
    {
        var color = tint with { A = tint.A * _alpha };
        var area = new Rect(corner.X, corner.Y - text.Size.Y, text.Size.X, text.Size.Y);
        if (color.A <= 0f || !Begin(area.Grow(text.Size.Y * 0.25f), toWorld, out var toPixels)) return;

        TextStore.MarkDrawn(text);
        var scale = new Vector2(toPixels.M21, toPixels.M22).Length();
        if (!(scale > 0f) || text.ImageFor(scale, out var place) is not { } image) return;
        if (toPixels is { M12: 0f, M21: 0f, M11: > 0f } && MathF.Abs(image.Width - place.Width * scale) < 0.1f)
        {
            // Upright and in its own size: on whole pixels it stays as sharp as it was drawn.
            var at = Vector2.Transform(new Vector2(corner.X + place.Left, corner.Y - place.Top), toPixels);
            PutOnPixels(image, image.Bounds, SKRectI.Create((int)MathF.Round(at.X), (int)MathF.Round(at.Y), image.Width, image.Height), new Ink(color));
            return;
        }

        Put(image, image.Bounds, new Rect(corner.X + place.Left, corner.Y - place.Bottom, place.Width, place.Height), new Ink(color));
    }
}
