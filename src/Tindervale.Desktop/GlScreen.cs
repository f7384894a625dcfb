using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Drawing.Surfaces;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>Draws on the graphics card.</summary>
internal sealed unsafe class GlScreen : IScreen
{
    private const uint Renderer = 0x1F01;
    private const uint Rgba8 = 0x8058;
    private const int StencilBits = 8;
    private const long CacheBytes = 256L << 20;

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly GRContext _skia;

    private GRBackendRenderTarget? _target;
    private SKSurface? _surface;

    private GlScreen(SDL_Window* window, SDL_GLContextState* context, GRContext skia)
    {
        _window = window;
        _context = context;
        _skia = skia;
        _skia.SetResourceCacheLimit(CacheBytes);
        SDL_GL_SetSwapInterval(1);
        Resize();
    }

    public int Width { get; private set; }

    public int Height { get; private set; }

    public DrawSurface Surface { get; private set; } = null!;

    /// <summary>To be called before the window is created.</summary>
    public static void Prepare()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
    }

    /// <summary>Returns null if there is no graphics card, or none that can be used.</summary>
    public static GlScreen? TryOpen(SDL_Window* window)
    {
        var context = SDL_GL_CreateContext(window);
        if (context == null) return null;
        if (!IsSoftware())
        {
            // The lookup crashes on Linux for names of the other window system.
            using var api = GRGlInterface.Create(static name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
            if (api is not null && GRContext.CreateGl(api) is { } skia) return new GlScreen(window, context, skia);
        }

        SDL_GL_DestroyContext(context);
        return null;
    }

    public void Resize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        (Width, Height) = (width, height);
        _surface?.Dispose();
        _target?.Dispose();
        _target = new GRBackendRenderTarget(width, height, 0, StencilBits, new GRGlFramebufferInfo(0, Rgba8));
        _surface = SKSurface.Create(_skia, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        Surface = new CanvasSurface(_surface.Canvas);
    }

    public void Show()
    {
        _skia.Flush();
        SDL_GL_SwapWindow(_window);
    }

    public void Dispose()
    {
        _surface?.Dispose();
        _target?.Dispose();
        _skia.Dispose();
        SDL_GL_DestroyContext(_context);
    }

    /// <summary>Drivers that only pretend to be a graphics card are slower than drawing without them.</summary>
    private static bool IsSoftware()
    {
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        var name = getString == null ? null : Marshal.PtrToStringUTF8((nint)getString(Renderer));
        return name is null
            || name.StartsWith("llvmpipe", StringComparison.Ordinal)
            || name.StartsWith("softpipe", StringComparison.Ordinal)
            || name.Contains("SwiftShader", StringComparison.Ordinal)
            || name.StartsWith("GDI Generic", StringComparison.Ordinal);
    }
}
