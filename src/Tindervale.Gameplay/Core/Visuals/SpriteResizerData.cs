using Tindervale.Engine.Drawing;

namespace Tindervale.Gameplay.Core.Visuals;

/// <summary>A picture with its proportions, so that views can size it without looking into it.</summary>
public sealed class SpriteResizerData
{
    public Sprite? sprite;

    /// <summary>Width divided by height. Content files spell it so.</summary>
    public float ration;

    public float scale = 1f;

    public void ComputeRate() => ration = sprite is { Size.Y: > 0f } ? sprite.Size.X / sprite.Size.Y : 0f;
}
