using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Tindervale.Engine.Drawing.Surfaces;

/// <summary>
/// A quad made ready to be filled row by row on the processor. It covers the pixels whose middles lie in it.
/// </summary>
/// <remarks>
/// PERF: Skia can do the same, but takes several times as long for turned and smoothed images, and a battle is a thousand of
/// those.
/// </remarks>
internal readonly unsafe struct QuadRaster
{
    private readonly Texture? _texture;

    /// <summary>From a pixel's column and row to the place in the texture that its middle shows.</summary>
    private readonly Matrix3x2 _toTexture;
    private readonly SKRect _from;
    private readonly uint _color;
    private readonly Kind _kind;
    private readonly bool _isTurned;
    private readonly bool _isSilhouette;

    private QuadRaster(Kind kind, in Quad quad, Matrix3x2 toTexture = default, SKRect from = default, bool isTurned = false)
    {
        (_kind, _toTexture, _from, _isTurned) = (kind, toTexture, from, isTurned);
        _texture = quad.Texture;
        _color = PixelRows.Pack(quad.Ink.Color);
        _isSilhouette = quad.Ink.IsSilhouette;
    }

    private enum Kind : byte
    {
        Replace,
        Plain,

        /// <summary>Each pixel of the texture lands on one of the surface.</summary>
        Copy,
        Nearest,
        Smooth,
    }

    /// <summary>Puts a colour in the place of whatever it is filled over.</summary>
    public static QuadRaster Replacing(Color color) => new(Kind.Replace, default(Quad) with { Ink = new Ink(color) });

    /// <summary>Prepares the quad and finds its bounds in pixels. Returns false if nothing of it is visible.</summary>
    public static bool TryPrepare(in Quad quad, SKRectI clip, out QuadRaster raster, out SKRectI area)
    {
        raster = default;
        var (to, m) = (quad.To, quad.ToPixels);
        area = Quad.Covered(to, m, clip);
        if (area.IsEmpty || !Matrix3x2.Invert(m, out var toLocal)) return false;

        var from = quad.Texture is null ? to : quad.From;
        var toTexture = Matrix3x2.CreateTranslation(0.5f, 0.5f) * toLocal
            * Matrix3x2.CreateTranslation(-to.Left, -to.Top)
            * Matrix3x2.CreateScale(from.Width / to.Width, from.Height / to.Height)
            * Matrix3x2.CreateTranslation(from.Left, from.Top);
        if (!float.IsFinite(toTexture.GetDeterminant() + toTexture.M31 + toTexture.M32)) return false;

        var kind = quad.Texture is not { } texture ? Kind.Plain
            : quad.IsSmooth ? Kind.Smooth
            : IsCopy(toTexture, area, texture) ? Kind.Copy
            : Kind.Nearest;
        raster = new QuadRaster(kind, quad, toTexture, from, isTurned: m.M12 != 0f || m.M21 != 0f);
        return true;
    }

    /// <summary>Fills a part of the quad's rectangle. <paramref name="spare"/> comes from <see cref="PixelRows.NewRow"/>.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Fill(nint pixels, int rowBytes, SKRectI part, Span<uint> spare)
    {
        var step = new Vector2(_toTexture.M11, _toTexture.M12);
        if (_kind == Kind.Plain) spare[..part.Width].Fill(PixelRows.White);
        for (var y = part.Top; y < part.Bottom; y++)
        {
            var start = Vector2.Transform(new Vector2(0f, y), _toTexture);
            var (left, right) = (part.Left, part.Right);
            if (_isTurned)
            {
                Narrow(start.X, step.X, _from.Left, _from.Right, ref left, ref right);
                Narrow(start.Y, step.Y, _from.Top, _from.Bottom, ref left, ref right);
                if (left >= right) continue;
            }

            start += step * left;
            var target = new Span<uint>((uint*)(pixels + (nint)y * rowBytes) + left, right - left);
            var source = spare[..target.Length];
            switch (_kind)
            {
                case Kind.Replace:
                    target.Fill(_color);
                    continue;
                case Kind.Copy:
                    source = new Span<uint>(_texture!.Pixels + (nint)start.Y * _texture.Width + (nint)start.X, target.Length);
                    break;
                case Kind.Nearest:
                    PixelRows.ReadNearest(_texture!, start, step, source.Length, spare);
                    break;
                case Kind.Smooth:
                    PixelRows.ReadSmooth(_texture!, start, step, source.Length, spare);
                    break;
            }

            PixelRows.Blend(source, target, _color, _isSilhouette);
        }
    }

    /// <summary>Whether rows can be copied straight from the texture, which requires all of them to lie within it.</summary>
    private static bool IsCopy(in Matrix3x2 toTexture, SKRectI area, Texture texture) =>
        toTexture is { M11: 1f, M12: 0f, M21: 0f, M22: 1f }
        && area.Left + toTexture.M31 >= 0f && area.Right - 1 + toTexture.M31 < texture.Width - 0.25f
        && area.Top + toTexture.M32 >= 0f && area.Bottom - 1 + toTexture.M32 < texture.Height - 0.25f;

    /// <summary>Leaves those columns in which start + step * column lies between low and high.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Narrow(float start, float step, float low, float high, ref int left, ref int right)
    {
        if (step == 0f)
        {
            if (start < low || start >= high) right = left;
            return;
        }

        var (enters, leaves) = step > 0f ? (low, high) : (high, low);
        left = Math.Max(left, (int)MathF.Ceiling((enters - start) / step));
        right = Math.Min(right, (int)MathF.Ceiling((leaves - start) / step));
    }
}
