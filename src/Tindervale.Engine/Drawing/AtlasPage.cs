using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tindervale.Engine.Drawing;

/// <summary>
/// A sheet of pixels that many sprites share, since drawing out of few images is much quicker than out of many. Sprites are
/// set side by side in rows. Workers may draw into their own slots while the main thread draws out of others.
/// </summary>
internal sealed unsafe class AtlasPage : IDisposable
{
    /// <summary>Keeps neighbours from showing at the edges of turned sprites.</summary>
    private const int Gap = 2;

    private readonly SKImageInfo _info;
    private readonly void* _pixels;

    private SKImage? _image;
    private int _rowTop = Gap;
    private int _rowHeight;
    private int _rowEnd = Gap;

    public AtlasPage(int width, int height)
    {
        _info = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        _pixels = NativeMemory.AllocZeroed((nuint)_info.BytesSize64);
    }

    /// <summary>Something was drawn that <see cref="Image"/> does not promise to show yet.</summary>
    public bool IsStale { get; set; } = true;

    /// <summary>Made for another size of the window.</summary>
    public bool IsOutdated { get; set; }

    /// <summary>The pixels as they were at the last <see cref="Renew"/>.</summary>
    public SKImage Image => _image ?? throw new InvalidOperationException("The page was never renewed.");

    /// <summary>Finds room for a sprite; false if there is none.</summary>
    public bool TryPlace(int width, int height, out SKRectI slot)
    {
        var beginsRow = _rowEnd + width + Gap > _info.Width;
        slot = beginsRow
            ? SKRectI.Create(Gap, _rowTop + _rowHeight + Gap, width, height)
            : SKRectI.Create(_rowEnd, _rowTop, width, height);
        if (slot.Right + Gap > _info.Width || slot.Bottom + Gap > _info.Height) return false;
        _rowHeight = beginsRow ? height : Math.Max(_rowHeight, height);
        _rowTop = slot.Top;
        _rowEnd = slot.Right + Gap;
        return true;
    }

    /// <summary>A surface over the pixels of one slot.</summary>
    public SKSurface OpenSlot(SKRectI slot) =>
        SKSurface.Create(_info.WithSize(slot.Width, slot.Height), (nint)PixelsAt(slot), _info.RowBytes)
        ?? throw new InvalidOperationException($"No surface of {slot.Width} x {slot.Height} pixels.");

    /// <summary>
    /// Makes a new image over the pixels. A graphics card takes that as a new texture, so this happens once for all that
    /// was drawn in the meantime.
    /// </summary>
    public void Renew()
    {
        _image?.Dispose();
        _image = SKImage.FromPixels(_info, (nint)_pixels, _info.RowBytes);
        IsStale = false;
    }

    public void Dispose()
    {
        _image?.Dispose();
        _image = null;
        NativeMemory.Free(_pixels);
    }

    private byte* PixelsAt(SKRectI slot) => (byte*)_pixels + (long)slot.Top * _info.RowBytes + slot.Left * _info.BytesPerPixel;
}
