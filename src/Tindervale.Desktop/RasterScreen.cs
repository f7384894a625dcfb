using SDL;
using SkiaSharp;
using Tindervale.Engine.Drawing.Surfaces;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>Draws on the processor, straight into the window's own pixels.</summary>
internal sealed unsafe class RasterScreen : IScreen
{
    private readonly SDL_Window* _window;

    private StripSurface? _surface;

    public RasterScreen(SDL_Window* window)
    {
        _window = window;
        Resize();
    }

    public int Width { get; private set; }

    public int Height { get; private set; }

    public bool KeepsPixels => true;

    public DrawSurface Surface => _surface!;

    public void Resize()
    {
        var pixels = SDL_GetWindowSurface(_window);
        if (pixels == null) throw new InvalidOperationException($"The window has no surface: {SDL_GetError()}");
        (Width, Height) = (pixels->w, pixels->h);
        _surface?.Dispose();
        _surface = new StripSurface(
            new SKImageInfo(Width, Height, ColorType(pixels->format), SKAlphaType.Opaque), pixels->pixels, pixels->pitch);
    }

    public bool Show(SKRectI part)
    {
        _surface!.Flush();
        var area = new SDL_Rect { x = part.Left, y = part.Top, w = part.Width, h = part.Height };
        SDL_UpdateWindowSurfaceRects(_window, &area, 1);
        return true;
    }

    public void Dispose() => _surface?.Dispose();

    private static SKColorType ColorType(SDL_PixelFormat format) => format switch
    {
        SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
        _ => throw new NotSupportedException($"The window wants its colours as {format}."),
    };
}
