using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tindervale.Engine.Drawing.Surfaces;

/// <summary>Premultiplied pixels to draw from, in the machine's native colour order.</summary>
internal sealed unsafe class Texture : IDisposable
{
    /// <summary>Smoothing always reads two pixels across and two down.</summary>
    private const int ShortestSide = 2;

    private static readonly List<Texture> s_disposed = [];

    private readonly SKImageInfo _info;

    private SKImage? _image;
    private bool _isDisposed;

    /// <summary>Creates a transparent texture.</summary>
    public Texture(int width, int height)
    {
        _info = new SKImageInfo(Math.Max(width, ShortestSide), Math.Max(height, ShortestSide), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        Pixels = (uint*)NativeMemory.AllocZeroed((nuint)_info.BytesSize64);
    }

    public int Width => _info.Width;

    public int Height => _info.Height;

    public SKRectI Bounds => _info.Rect;

    /// <summary>Row after row, without gaps.</summary>
    public uint* Pixels { get; }

    /// <summary>The pixels for a canvas. A graphics card keeps its copy of them until <see cref="MarkChanged"/>.</summary>
    public SKImage Image => _image ??= SKImage.FromPixels(_info, (nint)Pixels, _info.RowBytes);

    /// <summary>Frees the pixels of disposed textures; call between pictures.</summary>
    public static void FreeDisposed()
    {
        foreach (var texture in s_disposed)
        {
            texture._image?.Dispose();
            NativeMemory.Free(texture.Pixels);
        }

        s_disposed.Clear();
    }

    /// <summary>A surface to draw into a part of the pixels. Any thread may do so while others use other parts.</summary>
    public SKSurface Open(SKRectI part) =>
        SKSurface.Create(_info.WithSize(part.Width, part.Height), (nint)(Pixels + (long)part.Top * Width + part.Left), _info.RowBytes)
        ?? throw new InvalidOperationException($"No surface of {part.Width} x {part.Height} pixels.");

    public void MarkChanged()
    {
        _image?.Dispose();
        _image = null;
    }

    /// <summary>Frees the pixels when the next picture begins: the current one may still have them queued for drawing.</summary>
    public void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        s_disposed.Add(this);
    }
}
