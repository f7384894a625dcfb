using SkiaSharp;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Drawing;

/// <summary>
/// A picture that a camera draws into and a texture image shows. It keeps the size it was asked for but holds only as many
/// pixels as the screen would show of it.
/// </summary>
public sealed class RenderTexture(int width, int height) : EngineObject
{
    private SKImage? _image;

    public int Width { get; } = Math.Max(width, 1);

    public int Height { get; } = Math.Max(height, 1);

    internal SKImage? Image => _image;

    /// <summary>Draws a whole scene as the camera sees it.</summary>
    internal void Draw(Scene scene, Camera camera)
    {
        var scale = MathF.Min(Atlas.PixelsPerUnit, 1f);
        var info = new SKImageInfo(
            Math.Max((int)MathF.Ceiling(Width * scale), 1), Math.Max((int)MathF.Ceiling(Height * scale), 1),
            SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        ScenePainter.Draw(scene, camera, surface, info.Width, info.Height);
        _image?.Dispose();
        _image = surface.Snapshot();
    }

    protected override void Release()
    {
        _image?.Dispose();
        _image = null;
    }
}
