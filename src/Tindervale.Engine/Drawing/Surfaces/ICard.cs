using System.Numerics;
using SkiaSharp;

namespace Tindervale.Engine.Drawing.Surfaces;

/// <summary>A corner of a quad on its way to a graphics card.</summary>
/// <param name="To">In pixels of the surface.</param>
/// <param name="Color">Premultiplied; goes into the colours of the texture by multiplication.</param>
/// <param name="From">The place in the texture, whose sides are 1 long.</param>
public readonly record struct Corner(Vector2 To, Vector4 Color, Vector2 From);

/// <summary>
/// What a <see cref="CardSurface"/> needs of a graphics card. All of it happens in the order of the calls. A card that fails
/// on the way takes the rest of the picture in silence: whoever shows the picture finds out and has it drawn again.
/// </summary>
public interface ICard
{
    /// <summary>Makes room for premultiplied pixels in the machine's native colour order.</summary>
    ICardTexture CreateTexture(int width, int height);

    /// <summary>
    /// Lays quads over what is there, as far as they lie within the clip. Each has four corners, one after the other around it.
    /// </summary>
    /// <param name="isSmooth">Blends the four nearest pixels of the texture instead of taking the nearest.</param>
    void Draw(ICardTexture texture, bool isSmooth, SKRectI clip, ReadOnlySpan<Corner> corners);
}

/// <summary>Pixels in the memory of a graphics card.</summary>
public interface ICardTexture : IDisposable
{
    /// <summary>Replaces a part. The pixels begin with its upper left corner.</summary>
    void Update(SKRectI part, nint pixels, int rowBytes);
}
