using System.Buffers;
using SkiaSharp;

namespace Tindervale.Engine.Drawing.Surfaces;

/// <summary>What a graphics card keeps of a texture: its pixels, or for silhouettes white ones with the same alpha.</summary>
/// <remarks>
/// PERF: silhouettes are made in squares, when something is cut from them. To whiten a whole page of the atlas would halt the
/// picture when the first sprite flashes.
/// </remarks>
internal sealed unsafe class CardCopy : IDisposable
{
    private const int Side = 64;

    private readonly Texture _texture;
    private readonly ICardTexture _pixels;
    private readonly bool _isSilhouette;

    /// <summary>The squares that have changed since they were last handed over, row after row.</summary>
    private readonly bool[] _isStale;
    private readonly int _squaresAcross;

    private int _staleCount;

    public CardCopy(ICard card, Texture texture, bool isSilhouette)
    {
        (Card, _texture, _isSilhouette) = (card, texture, isSilhouette);
        _pixels = card.CreateTexture(texture.Width, texture.Height);
        var squares = Squares(texture.Bounds);
        _squaresAcross = squares.Right;
        _isStale = new bool[squares.Right * squares.Bottom];
        MarkChanged(texture.Bounds);
    }

    public ICard Card { get; }

    /// <summary>Set whenever something is cut from it.</summary>
    public bool IsUsed { get; set; }

    public void MarkChanged(SKRectI part) => Mark(part, isStale: true);

    /// <summary>The copy, up to date for whatever is cut from a part of it.</summary>
    public ICardTexture For(SKRect part)
    {
        IsUsed = true;
        if (_staleCount == 0) return _pixels;

        var needed = _texture.Bounds;
        if (_isSilhouette)
        {
            // Smoothing looks at the neighbours too.
            part.Inflate(1f, 1f);
            needed.Intersect(SKRectI.Ceiling(part, outwards: true));
        }

        var stale = Mark(needed, isStale: false);
        if (stale.IsEmpty) return _pixels;
        var first = _texture.Pixels + (long)stale.Top * _texture.Width + stale.Left;
        if (_isSilhouette) UpdateWhite(stale, first);
        else _pixels.Update(stale, (nint)first, _texture.Width * sizeof(uint));
        return _pixels;
    }

    public void Dispose() => _pixels.Dispose();

    private static SKRectI Squares(SKRectI part) =>
        new(part.Left / Side, part.Top / Side, (part.Right + Side - 1) / Side, (part.Bottom + Side - 1) / Side);

    /// <summary>Marks the squares that a part touches, and returns the pixels around those that were not marked so before.</summary>
    private SKRectI Mark(SKRectI part, bool isStale)
    {
        var changed = SKRectI.Empty;
        var squares = Squares(part);
        for (var y = squares.Top; y < squares.Bottom; y++)
        {
            for (var x = squares.Left; x < squares.Right; x++)
            {
                ref var square = ref _isStale[y * _squaresAcross + x];
                if (square == isStale) continue;
                square = isStale;
                _staleCount += isStale ? 1 : -1;
                var pixels = SKRectI.Create(x * Side, y * Side, Side, Side);
                changed = changed.IsEmpty ? pixels : SKRectI.Union(changed, pixels);
            }
        }

        return SKRectI.Intersect(changed, _texture.Bounds);
    }

    private void UpdateWhite(SKRectI part, uint* from)
    {
        var (width, height) = (part.Width, part.Height);
        var white = ArrayPool<uint>.Shared.Rent(width * height);
        for (var y = 0; y < height; y++) PixelRows.Whiten(new ReadOnlySpan<uint>(from + (long)y * _texture.Width, width), white.AsSpan(y * width));
        fixed (uint* pixels = white) _pixels.Update(part, (nint)pixels, width * sizeof(uint));
        ArrayPool<uint>.Shared.Return(white);
    }
}
