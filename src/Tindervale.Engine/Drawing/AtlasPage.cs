using SkiaSharp;
using Tindervale.Engine.Drawing.Surfaces;

namespace Tindervale.Engine.Drawing;

/// <summary>
/// A sheet of pixels that many sprites share, since drawing out of few images is much quicker than out of many. Sprites are
/// set side by side in rows. Workers may draw into their own slots while the main thread draws out of others.
/// </summary>
internal sealed class AtlasPage(int width, int height) : IDisposable
{
    /// <summary>Keeps neighbours from showing at the edges of turned sprites.</summary>
    private const int Gap = 2;

    private int _rowTop = Gap;
    private int _rowHeight;
    private int _rowEnd = Gap;

    public Texture Texture { get; } = new(width, height);

    /// <summary>Takes no more sprites, and goes once those in use are ready elsewhere.</summary>
    public bool IsOutdated { get; set; }

    /// <summary>By how many pixels the sprites that nobody draws any more outweigh the others.</summary>
    public int Idleness { get; set; }

    /// <summary>Finds room for a sprite; returns false if there is none.</summary>
    public bool TryPlace(int width, int height, out SKRectI slot)
    {
        var beginsRow = _rowEnd + width + Gap > Texture.Width;
        slot = beginsRow
            ? SKRectI.Create(Gap, _rowTop + _rowHeight + Gap, width, height)
            : SKRectI.Create(_rowEnd, _rowTop, width, height);
        if (slot.Right + Gap > Texture.Width || slot.Bottom + Gap > Texture.Height) return false;
        _rowHeight = beginsRow ? height : Math.Max(_rowHeight, height);
        _rowTop = slot.Top;
        _rowEnd = slot.Right + Gap;
        return true;
    }

    public void Dispose() => Texture.Dispose();
}
