using SkiaSharp;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing.Surfaces;

namespace Tindervale.Engine.Hosting;

/// <summary>Pixels for pictures that no window shows, as many as the window has at first.</summary>
public sealed class MemoryScreen : IDisposable
{
    public const int Width = 540;
    public const int Height = 1110;

    private readonly SKBitmap _pixels = new(new SKImageInfo(Width, Height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
    private readonly StripSurface _surface;

    public MemoryScreen() => _surface = new StripSurface(_pixels.Info, _pixels.GetPixels(), _pixels.RowBytes);

    public DrawTarget Target => new(_surface, _pixels.Info.Rect);

    /// <summary>Draws the game as it stands into a PNG file.</summary>
    public static void SavePicture(string file)
    {
        using var screen = new MemoryScreen();
        EngineLoop.Draw(screen.Target);
        screen.Flush();
        using var data = screen._pixels.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    /// <inheritdoc cref="StripSurface.Flush"/>
    public void Flush() => _surface.Flush();

    public void Dispose()
    {
        _surface.Dispose();
        _pixels.Dispose();
    }
}
