using SDL;
using SkiaSharp;
using Tindervale.Engine.Drawing.Surfaces;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>Draws on the processor, straight into the window's own pixels if they have eight bits a colour.</summary>
internal sealed unsafe class RasterScreen : IScreen
{
    private readonly SDL_Window* _window;

    private StripSurface? _surface;

    /// <summary>Where pictures are drawn first if the window has other pixels, as on screens of 16 or 30 bits; else null.</summary>
    private SDL_Surface* _draft;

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
        Dispose();
        var pixels = SDL_GetWindowSurface(_window);
        if (pixels != null && ColorType(pixels->format) == SKColorType.Unknown) pixels = _draft = CreateDraft(pixels);
        if (pixels == null) throw new InvalidOperationException($"The window has no surface: {SDL_GetError()}");
        (Width, Height) = (pixels->w, pixels->h);
        _surface = new StripSurface(
            new SKImageInfo(Width, Height, ColorType(pixels->format), SKAlphaType.Opaque), pixels->pixels, pixels->pitch);
    }

    public bool Show(SKRectI part)
    {
        _surface!.Flush();
        var area = new SDL_Rect { x = part.Left, y = part.Top, w = part.Width, h = part.Height };
        if (_draft != null) SDL_BlitSurface(_draft, &area, SDL_GetWindowSurface(_window), &area);
        SDL_UpdateWindowSurfaceRects(_window, &area, 1);
        return true;
    }

    public void Dispose()
    {
        _surface?.Dispose();
        SDL_DestroySurface(_draft);
        _draft = null;
    }

    /// <summary>Returns a surface that can be drawn on, and copied onto the given one as it looks.</summary>
    internal static SDL_Surface* CreateDraft(SDL_Surface* pixels)
    {
        var draft = SDL_CreateSurface(pixels->w, pixels->h, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);

        // Colours of ten bits are taken for those of a brighter screen: without this, ours would turn pale on the way there.
        SDL_SetSurfaceColorspace(draft, SDL_GetSurfaceColorspace(pixels));
        return draft;
    }

    private static SKColorType ColorType(SDL_PixelFormat format) => format switch
    {
        SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
        _ => SKColorType.Unknown,
    };
}
