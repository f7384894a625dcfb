using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Widgets;

public static class Images
{
    /// <summary>Shows a sprite, or nothing: without one an image is a plain rectangle.</summary>
    public static void Show(this Image image, Sprite? sprite) => (image.Sprite, image.Enabled) = (sprite, sprite.IsAlive());
}
