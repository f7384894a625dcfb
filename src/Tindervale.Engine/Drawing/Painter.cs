using System.Numerics;
using SkiaSharp;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing.Surfaces;

namespace Tindervale.Engine.Drawing;

/// <summary>
/// Puts sprites and texts on a surface. Places are given in a space of the caller's with a matrix that leads to the world;
/// y points up.
/// </summary>
public sealed partial class Painter
{
    private DrawTarget _target;
    private Matrix3x2 _toPixels;
    private ClipArea? _mask;
    private SKRectI _clip;

    /// <summary>Transforms the current drawing space to pixels, with y pointing down as in images.</summary>
    private Matrix3x2 _space;
    private float _alpha;
    private bool _isAtRest;

    /// <summary>Draws a list of components. <paramref name="toPixels"/> leads from the world to the surface's pixels.</summary>
    internal void Draw(ReadOnlySpan<DrawItem> items, DrawTarget target, in Matrix3x2 toPixels, bool isAtRest)
    {
        _target = target;
        _toPixels = toPixels;
        _isAtRest = isAtRest;
        Mask(null);
        foreach (var item in items)
        {
            if (item.Alpha <= 0f) continue;
            _alpha = item.Alpha;
            if (item.Clip != _mask) Mask(item.Clip);
            try
            {
                item.Visual.Draw(this);
            }
            catch (Exception e)
            {
                Log.Exception(e, item.Visual);
            }
        }
    }

    /// <summary>Covers a rectangle with a sprite, or with the plain colour.</summary>
    public void Draw(in SpriteLook look, in Matrix3x2 toWorld)
    {
        var color = look.Color with { A = look.Color.A * _alpha };
        if (color.A <= 0f || !Begin(look.Area, toWorld, out var toPixels)) return;
        if (look.Sprite is not { } sprite)
        {
            Put(null, default, Filled(look), new Ink(color));
            return;
        }

        // What the sprite's own pixels are worth here decides which of its images serves best.
        var (unitsX, unitsY) = look.Mode == SpriteMode.Simple
            ? (sprite.Size.X / look.Area.Width, sprite.Size.Y / look.Area.Height)
            : (look.UnitsPerLength, look.UnitsPerLength);
        var scale = MathF.Max(
            new Vector2(toPixels.M11, toPixels.M12).Length() / unitsX,
            new Vector2(toPixels.M21, toPixels.M22).Length() / unitsY);
        if (Atlas.Get(sprite, scale) is not { } found) return;
        var image = new Pixels(found.Page!.Texture, found.Covered, sprite);
        switch (look.Material?.Kind ?? MaterialKind.Plain)
        {
            case MaterialKind.Flash:
                DrawFlash(look, image, color);
                break;
            case MaterialKind.Cooldown:
                DrawCooldown(look, image, color);
                break;
            case MaterialKind.Ripple:
            case MaterialKind.RippleBurst:
                DrawRipple(look, color);
                break;
            default:
                if (!look.IsAtRest || !_isAtRest || !TryLayOnPixels(look, found, toPixels, scale, new Ink(color)))
                    Cover(look, image, new Ink(color));
                break;
        }
    }

    /// <summary>
    /// Covers a rectangle with a part of a camera's picture. The part counts in shares from the lower left corner.
    /// </summary>
    public void Draw(RenderTexture texture, Rect part, Rect area, in Matrix3x2 toWorld, Color tint)
    {
        var color = tint with { A = tint.A * _alpha };
        if (texture.Image is not { } image || color.A <= 0f || !Begin(area, toWorld, out _)) return;
        var from = new SKRect(part.X * image.Width, (1f - part.MaxY) * image.Height, part.MaxX * image.Width, (1f - part.Y) * image.Height);
        Put(image, from, area, new Ink(color));
    }

    private void Cover(in SpriteLook look, in Pixels image, Ink ink)
    {
        switch (look.Mode)
        {
            case SpriteMode.Sliced when !image.Sprite.Border.IsEmpty:
                DrawSliced(look, image, ink);
                break;
            case SpriteMode.Tiled:
                DrawTiled(look, image, ink);
                break;
            default:
                DrawShare(look.Area, image, new Rect(0f, 0f, look.FillsUpwards ? 1f : look.Fill, look.FillsUpwards ? look.Fill : 1f), ink);
                break;
        }
    }

    /// <summary>Draws a part of the sprite where it lies when the whole covers the area. The share counts from below.</summary>
    private void DrawShare(Rect area, in Pixels image, Rect share, Ink ink)
    {
        if (share.Width <= 0f || share.Height <= 0f) return;
        var to = new Rect(area.X + share.X * area.Width, area.Y + share.Y * area.Height, share.Width * area.Width, share.Height * area.Height);
        Put(image.Source, image.Part(share), to, ink);
    }

    private void DrawSliced(in SpriteLook look, in Pixels image, Ink ink)
    {
        var border = image.Sprite.Border;
        var size = image.Sprite.Size;
        var area = look.Area;

        // In an area too small for its edges they shrink together.
        var length = 1f / look.UnitsPerLength;
        length = MathF.Min(length, area.Width / MathF.Max(border.Left + border.Right, 0.001f));
        length = MathF.Min(length, area.Height / MathF.Max(border.Bottom + border.Top, 0.001f));
        ReadOnlySpan<float> fromX = [0f, border.Left / size.X, 1f - border.Right / size.X, 1f];
        ReadOnlySpan<float> fromY = [0f, border.Bottom / size.Y, 1f - border.Top / size.Y, 1f];
        ReadOnlySpan<float> toX = [area.X, area.X + border.Left * length, area.MaxX - border.Right * length, area.MaxX];
        ReadOnlySpan<float> toY = [area.Y, area.Y + border.Bottom * length, area.MaxY - border.Top * length, area.MaxY];
        for (var y = 0; y < 3; y++)
        {
            for (var x = 0; x < 3; x++)
            {
                var from = new Rect(fromX[x], fromY[y], fromX[x + 1] - fromX[x], fromY[y + 1] - fromY[y]);
                var to = new Rect(toX[x], toY[y], toX[x + 1] - toX[x], toY[y + 1] - toY[y]);
                if (from.Width <= 0f || from.Height <= 0f || to.Width <= 0f || to.Height <= 0f) continue;

                // Half a pixel less, or the colours of the edges would be smeared into what is stretched.
                var pixels = image.Part(from);
                if (x == 1) pixels.Inflate(MathF.Max(-0.5f, -pixels.Width * 0.25f), 0f);
                if (y == 1) pixels.Inflate(0f, MathF.Max(-0.5f, -pixels.Height * 0.25f));
                Put(image.Source, pixels, to, ink);
            }
        }
    }

    private void DrawTiled(in SpriteLook look, in Pixels image, Ink ink)
    {
        var area = look.Area;
        var tile = image.Sprite.Size / look.UnitsPerLength;
        for (var y = area.Y; y < area.MaxY; y += tile.Y)
        {
            for (var x = area.X; x < area.MaxX; x += tile.X)
            {
                var share = new Rect(0f, 0f, MathF.Min((area.MaxX - x) / tile.X, 1f), MathF.Min((area.MaxY - y) / tile.Y, 1f));
                DrawShare(new Rect(x, y, tile.X, tile.Y), image, share, ink);
            }
        }
    }

    /// <summary>Sets the caller's drawing space; returns false if nothing in the area is visible.</summary>
    private bool Begin(Rect area, in Matrix3x2 toWorld, out Matrix3x2 toPixels)
    {
        toPixels = toWorld * _toPixels;
        _space = Flip(toPixels);
        return area.Width > 0f && area.Height > 0f && !_clip.IsEmpty
            && area.Transform(toPixels).Touches(new Rect(_clip.Left, _clip.Top, _clip.Width, _clip.Height));
    }

    /// <summary>Draws pixels of a texture smoothly over an area of the space under way.</summary>
    private void Put(Texture? texture, SKRect from, Rect area, Ink ink) =>
        _target.Surface.Draw(new Quad(texture, from, Flip(area), _space, ink), _clip);

    /// <summary>Masks stand upright on the screen: a turned one lets through all of the rectangle around it.</summary>
    private void Mask(ClipArea? mask)
    {
        _mask = mask;
        _clip = _target.Area;
        for (; mask is not null; mask = mask.Outer) _clip = Quad.Covered(Flip(mask.Area), Flip(mask.ToWorld * _toPixels), _clip);
    }

    private static Rect Filled(in SpriteLook look) => look.FillsUpwards
        ? look.Area with { Height = look.Area.Height * look.Fill }
        : look.Area with { Width = look.Area.Width * look.Fill };

    private static SKRect Flip(Rect area) => new(area.X, -area.MaxY, area.MaxX, -area.Y);

    private static Matrix3x2 Flip(in Matrix3x2 m) => new(m.M11, m.M12, -m.M21, -m.M22, m.M31, m.M32);

    /// <summary>Where a sprite's pixels lie.</summary>
    private readonly record struct Pixels(Texture Source, SKRect Place, Sprite Sprite)
    {
        /// <summary>The pixels of a share of the sprite, which counts from below.</summary>
        public SKRect Part(Rect share) => new(
            Place.Left + share.X * Place.Width,
            Place.Bottom - share.MaxY * Place.Height,
            Place.Left + share.MaxX * Place.Width,
            Place.Bottom - share.Y * Place.Height);
    }
}
