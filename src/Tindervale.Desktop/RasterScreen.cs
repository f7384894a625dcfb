using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>Draws on the processor. The picture is recorded and then played on all cores at once, a strip on each.</summary>
internal sealed unsafe class RasterScreen : IScreen
{
    private const int MostStrips = 8;

    private readonly SDL_Window* _window;
    private readonly SKSurface?[] _strips = new SKSurface?[Math.Clamp(Environment.ProcessorCount, 1, MostStrips)];
    private readonly Action<int> _playStrip;

    private SKPictureRecorder? _recorder;
    private SKPicture? _picture;

    public RasterScreen(SDL_Window* window)
    {
        _window = window;
        _playStrip = i => _strips[i]!.Canvas.DrawPicture(_picture);
        Resize();
    }

    public int Width { get; private set; }

    public int Height { get; private set; }

    public void Resize()
    {
        var pixels = SDL_GetWindowSurface(_window);
        if (pixels == null) throw new InvalidOperationException($"The window has no surface: {SDL_GetError()}");
        (Width, Height) = (pixels->w, pixels->h);
        var info = new SKImageInfo(Width, Height, ColorType(pixels->format), SKAlphaType.Opaque);
        for (var i = 0; i < _strips.Length; i++)
        {
            _strips[i]?.Dispose();
            _strips[i] = SKSurface.Create(info, pixels->pixels, pixels->pitch);
            _strips[i]!.Canvas.ClipRect(new SKRect(0, Height * i / _strips.Length, Width, Height * (i + 1) / _strips.Length));
        }
    }

    public SKCanvas Begin()
    {
        _recorder = new SKPictureRecorder();
        return _recorder.BeginRecording(new SKRect(0, 0, Width, Height));
    }

    public void End()
    {
        _picture = _recorder!.EndRecording();
        Parallel.For(0, _strips.Length, _playStrip);
        _picture.Dispose();
        _recorder.Dispose();
        SDL_UpdateWindowSurface(_window);
    }

    public void Dispose()
    {
        foreach (var strip in _strips) strip?.Dispose();
    }

    private static SKColorType ColorType(SDL_PixelFormat format) => format switch
    {
        SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
        _ => throw new NotSupportedException($"The window wants its colours as {format}."),
    };
}
