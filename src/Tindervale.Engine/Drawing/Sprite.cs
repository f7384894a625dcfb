using System.Numerics;
using SkiaSharp;
using Tindervale.Engine.Core;

namespace Tindervale.Engine.Drawing;

/// <summary>The widths of the edges that keep their size when a sprite is stretched, in the sprite's units.</summary>
public readonly record struct SpriteBorder(float Left, float Bottom, float Right, float Top)
{
    public bool IsEmpty => Left <= 0f && Bottom <= 0f && Right <= 0f && Top <= 0f;
}

/// <summary>
/// What a sprite shows: pictures played one over the other, the box of them that is shown (y points down), the point of
/// the box that stands where the sprite is placed, and the edges that are not stretched.
/// </summary>
internal sealed record SpriteArt(SKPicture[] Pictures, SKRect Box, SKPoint Pivot, SpriteBorder Border = default);

/// <summary>
/// A drawing, or one moving part of it. Its units are those in which it was drawn; a hundred of them make a unit of the
/// world. How many pixels it gets is the <see cref="SpriteStore"/>'s business. Its file is read when it is first needed,
/// so that content can name hundreds of drawings for nothing.
/// </summary>
public sealed class Sprite : EngineObject
{
    /// <summary>Sprite units to a unit of the world.</summary>
    public const float UnitsPerLength = 100f;

    private readonly Lazy<SpriteArt> _art;

    /// <param name="path">The name under which the sprite is found.</param>
    internal Sprite(string path, Lazy<SpriteArt> art)
    {
        Name = path;
        _art = art;
    }

    /// <summary>The drawing's path below the art folder, without extension; for a part "#" and its name follow.</summary>
    public string Path => Name;

    public Vector2 Size => new(Box.Width, Box.Height);

    /// <summary>From the lower left corner.</summary>
    public Vector2 Pivot => new(_art.Value.Pivot.X - Box.Left, Box.Bottom - _art.Value.Pivot.Y);

    /// <summary>The pivot with the size as 1.</summary>
    public Vector2 PivotShare => Size.X > 0f && Size.Y > 0f ? Pivot / Size : Vector2.Zero;

    public SpriteBorder Border => _art.Value.Border;

    /// <summary>What the sprite covers about its pivot, in world units.</summary>
    public Rect Bounds => new(-Pivot / UnitsPerLength, Size / UnitsPerLength);

    internal SKRect Box => _art.Value.Box;

    /// <summary>The images made of it so far, or requested.</summary>
    internal List<SpriteImage> Images { get; } = [];

    /// <summary>Draws the sprite straight onto a canvas, over the given pixels from its origin on.</summary>
    public void Draw(SKCanvas canvas, int width, int height)
    {
        canvas.Save();
        Play(canvas, width / Size.X, height / Size.Y);
        canvas.Restore();
    }

    /// <summary>Draws the sprite from the canvas' origin on. May run on any thread.</summary>
    internal void Play(SKCanvas canvas, float scaleX, float scaleY)
    {
        canvas.Scale(scaleX, scaleY);
        canvas.Translate(-Box.Left, -Box.Top);
        foreach (var picture in _art.Value.Pictures) canvas.DrawPicture(picture);
    }
}
