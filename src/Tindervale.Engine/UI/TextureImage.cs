using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;

namespace Tindervale.Engine.UI;

/// <summary>Shows the texture that a camera has rendered.</summary>
public sealed class TextureImage : Graphic
{
    public RenderTexture? Texture { get; set; }

    /// <summary>The part that is shown, in shares of the texture from its lower left corner.</summary>
    public Rect UvRect { get; set; } = new(0f, 0f, 1f, 1f);

    public override void Draw(Painter painter)
    {
        if (Texture.IsAlive()) painter.Draw(Texture, UvRect, Area.Rect, Transform.Matrix, Color);
    }
}
