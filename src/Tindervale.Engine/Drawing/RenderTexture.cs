using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing.Surfaces;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Drawing;

/// <summary>
/// A picture that a camera draws into and a texture image shows. It keeps the size it was asked for but holds only as many
/// pixels as the screen would show of it.
/// </summary>
public sealed class RenderTexture(int width, int height) : EngineObject
{
    private Texture? _image;

    public int Width { get; } = Math.Max(width, 1);

    public int Height { get; } = Math.Max(height, 1);

    internal Texture? Image => _image;

    /// <summary>Draws a whole scene as the camera sees it.</summary>
    internal void Draw(Scene scene, Camera camera)
    {
        var scale = MathF.Min(Atlas.PixelsPerUnit, 1f);
        var image = new Texture((int)MathF.Ceiling(Width * scale), (int)MathF.Ceiling(Height * scale));
        using var surface = new StripSurface(image);
        ScenePainter.Draw(scene, camera, new DrawTarget(surface, image.Bounds));
        surface.Flush();
        _image?.Dispose();
        _image = image;
    }

    protected override void Release()
    {
        _image?.Dispose();
        _image = null;
    }
}
