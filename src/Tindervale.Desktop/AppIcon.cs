using SDL;
using SkiaSharp;
using Tindervale.Engine.Drawing;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>The game's icon as an SDL surface, for the window and for notifications.</summary>
internal sealed unsafe class AppIcon : IDisposable
{
    private const int Side = 128;

    private readonly SKBitmap _bitmap = new(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Unpremul));

    public AppIcon()
    {
        using var drawing = SKSurface.Create(new SKImageInfo(Side, Side));
        drawing.Canvas.Clear();
        SpriteStore.Find("ui/app-icon")?.Draw(drawing.Canvas, Side, Side);
        drawing.ReadPixels(_bitmap.Info, _bitmap.GetPixels(), _bitmap.RowBytes, 0, 0);
        Surface = SDL_CreateSurfaceFrom(Side, Side, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, _bitmap.GetPixels(), _bitmap.RowBytes);
    }

    /// <summary>Valid until the icon is disposed.</summary>
    public SDL_Surface* Surface { get; }

    public void Dispose()
    {
        SDL_DestroySurface(Surface);
        _bitmap.Dispose();
    }
}
