using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Drawing;

/// <summary>Shows a sprite in the world, about its pivot.</summary>
public sealed class SpriteRenderer : SortedComponent, IVisual
{
    private PropertyBlock? _properties;
    /// <summary>The sprite to show; null shows nothing.</summary>
    public Sprite? Sprite { get; set; }

    public Color Color { get; set; } = Color.White;

    public SpriteMode Mode { get; set; }

    /// <summary>World units to cover when the sprite is sliced or tiled.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>The shared material; use <see cref="SetProperties"/> for values of this renderer alone.</summary>
    public Material? Material { get; set; }

    /// <summary>The upright rectangle around the sprite in the world.</summary>
    public Rect Bounds => Area.Transform(Transform.Matrix);

    private Rect Area => Sprite is not { } sprite ? default
        : Mode == SpriteMode.Simple ? sprite.Bounds
        : new Rect(-Size * sprite.PivotShare, Size);

    /// <summary>Fills the block with the values set for this renderer.</summary>
    public void GetProperties(PropertyBlock into)
    {
        if (_properties is null) into.Clear();
        else into.Values.CopyFrom(_properties.Values);
    }

    /// <summary>Replaces the values set for this renderer.</summary>
    public void SetProperties(PropertyBlock from) => (_properties ??= new PropertyBlock()).Values.CopyFrom(from.Values);

    public void Draw(Painter painter)
    {
        if (Sprite is not { } sprite) return;
        painter.Draw(new SpriteLook(sprite, Area)
        {
            Mode = Mode,
            UnitsPerLength = Sprite.UnitsPerLength,
            Color = Color,
            IsAtRest = Transform.IsAtRest,
            Material = Material,
            Properties = _properties,
        }, Transform.Matrix);
    }
}
