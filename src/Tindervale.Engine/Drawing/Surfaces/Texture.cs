using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tindervale.Engine.Drawing.Surfaces;

/// <summary>Premultiplied pixels to draw from, in the machine's native colour order.</summary>
internal sealed unsafe class Texture : IDisposable
{
    /// <summary>Smoothing always reads two pixels across and two down.</summary>
    private const int ShortestSide = 2;

    private static readonly List<Texture> s_disposed = [];

    private CardCopy? _copy;
    private CardCopy? _silhouette;
    private bool _isDisposed;

    /// <summary>Creates a transparent texture.</summary>
    public Texture(int width, int height)
    {
        Info = new SKImageInfo(Math.Max(width, ShortestSide), Math.Max(height, ShortestSide), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        Pixels = (uint*)NativeMemory.AllocZeroed((nuint)Info.BytesSize64);
    }

    public SKImageInfo Info { get; }

    public int Width => Info.Width;

    public int Height => Info.Height;

    public SKRectI Bounds => Info.Rect;

    /// <summary>Row after row, without gaps.</summary>
    public uint* Pixels { get; }

    /// <summary>Frees the pixels of disposed textures; call between pictures.</summary>
    public static void FreeDisposed()
    {
        foreach (var texture in s_disposed)
        {
            texture._copy?.Dispose();
            texture._silhouette?.Dispose();
            NativeMemory.Free(texture.Pixels);
        }

        s_disposed.Clear();
    }

    /// <summary>A surface to draw into a part of the pixels. Any thread may do so while others use other parts.</summary>
    public SKSurface Open(SKRectI part) =>
        SKSurface.Create(Info.WithSize(part.Width, part.Height), (nint)(Pixels + (long)part.Top * Width + part.Left), Info.RowBytes)
        ?? throw new InvalidOperationException($"No surface of {part.Width} x {part.Height} pixels.");

    /// <summary>The copy that a graphics card keeps. Most textures never need one for silhouettes.</summary>
    public CardCopy CopyOn(ICard card, bool isSilhouette)
    {
        ref var copy = ref isSilhouette ? ref _silhouette : ref _copy;
        if (copy?.Card == card) return copy;
        copy?.Dispose();
        return copy = new CardCopy(card, this, isSilhouette);
    }

    public void MarkChanged(SKRectI part)
    {
        _copy?.MarkChanged(part);
        _silhouette?.MarkChanged(part);
    }

    /// <summary>Frees the copy for silhouettes unless it was used since the last call. It is soon made again.</summary>
    public void DropIdleSilhouettes()
    {
        if (_silhouette is null) return;
        if (_silhouette.IsUsed)
        {
            _silhouette.IsUsed = false;
            return;
        }

        _silhouette.Dispose();
        _silhouette = null;
    }

    /// <summary>Frees the pixels when the next picture begins: the current one may still have them queued for drawing.</summary>
    public void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        s_disposed.Add(this);
    }
}
