using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;

namespace Tindervale.Engine.UI;

/// <summary>Shows a sprite, or without one a plain rectangle in its colour.</summary>
public sealed class Image : Graphic, ISized
{
    public Sprite? Sprite { get; set => Change(ref field, value); }

    public SpriteMode Mode { get; set => Change(ref field, value); }

    public Material? Material { get; set; }

    /// <summary>Fits the sprite into the rectangle without distorting it.</summary>
    public bool PreserveAspect { get; set; }

    /// <summary>Makes the edges of a sliced sprite, or the tiles, this many times smaller.</summary>
    public float PixelsPerUnitMultiplier { get; set; } = 1f;

    /// <summary>The share that is shown. A sliced sprite becomes shorter instead, so that its end keeps its shape.</summary>
    public float FillAmount { get; set; } = 1f;

    /// <summary>Fills from the bottom instead of from the left.</summary>
    public bool FillsUpwards { get; set; }

    public float PreferredSize(Axis axis)
    {
        if (Sprite is not { } sprite) return 0f;
        var size = sprite.Size;
        if (Mode != SpriteMode.Simple)
            size = new Vector2(sprite.Border.Left + sprite.Border.Right, sprite.Border.Bottom + sprite.Border.Top) / PixelsPerUnitMultiplier;
        return (axis == Axis.Horizontal ? size.X : size.Y) / SpriteUnits;
    }

    /// <summary>Makes the rectangle as large as the sprite was drawn.</summary>
    public void SetNativeSize()
    {
        if (Sprite is not { } sprite) return;
        Area.SetSize(Axis.Horizontal, sprite.Size.X / SpriteUnits);
        Area.SetSize(Axis.Vertical, sprite.Size.Y / SpriteUnits);
    }

    public override void Draw(Painter painter)
    {
        var area = Area.Rect;
        if (PreserveAspect && Sprite is { Size: { X: > 0f, Y: > 0f } size })
            area = Rect.Around(area.Center, size * MathF.Min(area.Width / size.X, area.Height / size.Y));
        var fill = Math.Clamp(FillAmount, 0f, 1f);
        if (Mode == SpriteMode.Sliced && fill < 1f)
        {
            area = FillsUpwards ? area with { Height = area.Height * fill } : area with { Width = area.Width * fill };
            fill = 1f;
        }

        painter.Draw(new SpriteLook(Sprite, area)
        {
            Mode = Mode,
            UnitsPerLength = Mode == SpriteMode.Simple ? 1f : SpriteUnits * PixelsPerUnitMultiplier,
            Color = Color,
            IsAtRest = Transform.IsAtRest,
            Fill = fill,
            FillsUpwards = FillsUpwards,
            Material = Material,
        }, Transform.Matrix);
    }

    /// <summary>Sprite units to a unit of the canvas.</summary>
    private float SpriteUnits => IsInWorldUnits ? Sprite.UnitsPerLength : 1f;

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Layout.MarkDirty(Transform);
    }
}
