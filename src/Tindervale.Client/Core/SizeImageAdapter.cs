using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Core;

/// <summary>Fits each sprite into the box that its image had at first.</summary>
public sealed class SizeImageAdapter : Component
{
    private const float NoSize = 1e-10f;

    internal Image? _image;

    private Vector2 _originalSize;

    public void SetSprite(SpriteResizerData? resizer)
    {
        if (resizer is null) SetSprite(null, 1f, 1f);
        else SetSprite(resizer.sprite, resizer.ration > 0f ? resizer.ration : GetSpriteRatio(resizer.sprite), resizer.scale);
    }

    public void SetSprite(Sprite? sprite) => SetSprite(sprite, GetSpriteRatio(sprite), 1f);

    /// <param name="ratio">Width divided by height.</param>
    public void SetSprite(Sprite? sprite, float ratio, float scale)
    {
        RememberSize();
        var box = _originalSize * scale;
        var size = box.X / ratio > box.Y ? new Vector2(box.Y * ratio, box.Y) : new Vector2(box.X, box.X / ratio);
        _image!.Area.SetSize(Axis.Horizontal, size.X);
        _image.Area.SetSize(Axis.Vertical, size.Y);
        _image.Sprite = sprite;

        // Without a sprite an image is a plain rectangle.
        _image.Enabled = sprite.IsAlive();
    }

    public float GetSpriteRatio(Sprite? sprite) => sprite is { Size.Y: > 0f } ? sprite.Size.X / sprite.Size.Y : 1f;

    protected override void OnWake() => RememberSize();

    /// <summary>Sprites may be set before the component has woken.</summary>
    private void RememberSize()
    {
        if (_originalSize.LengthSquared() < NoSize) _originalSize = _image!.Area.Size;
    }
}
