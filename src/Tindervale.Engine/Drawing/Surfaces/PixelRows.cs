using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using SkiaSharp;
using Tindervale.Engine.Core;

namespace Tindervale.Engine.Drawing.Surfaces;

/// <summary>
/// The arithmetic of drawing on the processor. Pixels have the form that <see cref="Texture"/> keeps them in.
/// </summary>
/// <remarks>
/// PERF: millions of pixels pass here in each frame. Shares count in 256ths so that a shift does the dividing, and the
/// loops are compiled fully at their first call, or the first pictures would crawl.
/// </remarks>
internal static unsafe class PixelRows
{
    public const uint White = uint.MaxValue;

    private const uint Alpha = 0xFF000000;

    /// <summary>Fractional bits of fixed-point texture positions.</summary>
    private const int FineBits = 16;

    public static uint Pack(Color color)
    {
        if (color == Color.White) return White;
        var (r, g, b, a) = (Numbers.Clamp01(color.R), Numbers.Clamp01(color.G), Numbers.Clamp01(color.B), Numbers.Clamp01(color.A));
        if (SKImageInfo.PlatformColorType == SKColorType.Rgba8888) (r, b) = (b, r);
        return BitOperations.RotateRight(new Color(r * a, g * a, b * a, a).Bits, 8);
    }

    /// <summary>Allocates a row, with padding for the readers' vector writes.</summary>
    public static uint[] NewRow(int length) => new uint[length + Vector256<uint>.Count];

    /// <summary>Fills the start of a row with the nearest pixels along a line through the texture.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void ReadNearest(Texture texture, Vector2 start, Vector2 step, int count, Span<uint> row)
    {
        var (xs, ys) = (new Walk(start.X, step.X, texture.Width), new Walk(start.Y, step.Y, texture.Height));
        for (var i = 0; i < count; i += Vector256<uint>.Count)
            Gather(texture.Pixels, (ys.Next() >> FineBits) * texture.Width + (xs.Next() >> FineBits)).CopyTo(row[i..]);
    }

    /// <summary>Fills the start of a row with bilinearly filtered pixels along a line through the texture.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void ReadSmooth(Texture texture, Vector2 start, Vector2 step, int count, Span<uint> row)
    {
        var (xs, ys) = (new Walk(start.X - 0.5f, step.X, texture.Width - 1), new Walk(start.Y - 0.5f, step.Y, texture.Height - 1));
        var upper = texture.Pixels;
        var lower = upper + texture.Width;
        for (var i = 0; i < count; i += Vector256<uint>.Count)
        {
            var x = xs.Next();
            var y = ys.Next();
            var at = (y >> FineBits) * texture.Width + (x >> FineBits);
            var across = Shares(x);
            Mix(MixAcross(upper, at, across), MixAcross(lower, at, across), Shares(y)).CopyTo(row[i..]);
        }
    }

    /// <summary>Lays one row over another, tinted by a colour or as a silhouette in it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Blend(ReadOnlySpan<uint> row, Span<uint> under, uint color, bool isSilhouette)
    {
        var tint = Vector128.Create(color);
        var isPlain = color == White && !isSilhouette;
        fixed (uint* from = row, to = under)
        {
            var i = 0;
            for (; i <= row.Length - Vector128<uint>.Count; i += Vector128<uint>.Count)
            {
                var top = Vector128.Load(from + i);
                if (top == Vector128<uint>.Zero) continue;
                if (!isPlain) top = Dye(top, tint, isSilhouette);
                (Vector128.GreaterThanOrEqualAll(top, Vector128.Create(Alpha)) ? top : Over(top, Vector128.Load(to + i))).Store(to + i);
            }

            for (; i < row.Length; i++)
            {
                var top = Vector128.CreateScalar(from[i]);
                to[i] = Over(isPlain ? top : Dye(top, tint, isSilhouette), Vector128.CreateScalar(to[i])).ToScalar();
            }
        }
    }

    /// <summary>Gives white pixels with the alphas of a row.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Whiten(ReadOnlySpan<uint> row, Span<uint> white)
    {
        for (var i = 0; i < row.Length; i++) white[i] = (row[i] >> 24) * 0x01010101;
    }

    public static void SwapRedAndBlue(Span<uint> row)
    {
        foreach (ref var pixel in row) pixel = pixel & 0xFF00FF00 | BitOperations.RotateLeft(pixel & 0x00FF00FF, 16);
    }

    // PERF: measured to be quicker than the processor's own instruction for gathering.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<uint> Gather(uint* pixels, Vector256<int> at) =>
        Vector256.Create(pixels[at[0]], pixels[at[1]], pixels[at[2]], pixels[at[3]], pixels[at[4]], pixels[at[5]], pixels[at[6]], pixels[at[7]]);

    /// <summary>Mixes each of the pixels with its right neighbour, which comes along in the same read.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<uint> MixAcross(uint* pixels, Vector256<int> at, Vector256<ushort> share)
    {
        var first = Vector256.Create(*(ulong*)(pixels + at[0]), *(ulong*)(pixels + at[1]), *(ulong*)(pixels + at[2]), *(ulong*)(pixels + at[3]));
        var second = Vector256.Create(*(ulong*)(pixels + at[4]), *(ulong*)(pixels + at[5]), *(ulong*)(pixels + at[6]), *(ulong*)(pixels + at[7]));
        return Mix(Vector256.Narrow(first, second), Vector256.Narrow(first >>> 32, second >>> 32), share);
    }

    /// <summary>How far each place lies within its pixel, in both halves of its lane.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> Shares(Vector256<int> places)
    {
        var share = places >> FineBits - 8 & Vector256.Create(0xFF);
        return (share | share << 16).AsUInt16();
    }

    /// <summary>Goes a share of the way from a to b, even and odd bytes in turn. Differences may wrap around; the sums fit.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<uint> Mix(Vector256<uint> a, Vector256<uint> b, Vector256<ushort> share)
    {
        var low = Vector256.Create((ushort)0xFF);
        var half = Vector256.Create((ushort)0x80);
        var from = a.AsUInt16();
        var to = b.AsUInt16();
        var even = (from << 8) + ((to & low) - (from & low)) * share + half;
        var odd = (from & ~low) + ((to >>> 8) - (from >>> 8)) * share + half;
        return (even >>> 8 | odd & ~low).AsUInt32();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<uint> Dye(Vector128<uint> pixels, Vector128<uint> tint, bool isSilhouette) =>
        Multiply(isSilhouette ? Alphas(pixels) : pixels, tint);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<uint> Over(Vector128<uint> top, Vector128<uint> under) =>
        (top.AsByte() + Multiply(under, ~Alphas(top)).AsByte()).AsUInt32();

    /// <summary>Each pixel's alpha in all four of its bytes.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<uint> Alphas(Vector128<uint> pixels) =>
        Vector128.Shuffle(pixels.AsByte(), Vector128.Create((byte)3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15)).AsUInt32();

    /// <summary>Multiplies byte by byte, with 255 as one. Even and odd bytes take turns, since a product needs 16 bits.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<uint> Multiply(Vector128<uint> a, Vector128<uint> b)
    {
        var low = Vector128.Create((ushort)0xFF);
        var (x, y) = (a.AsUInt16(), b.AsUInt16());
        var even = (x & low) * (y & low) + (x & low);
        var odd = (x >>> 8) * (y >>> 8) + (x >>> 8);
        return (even >>> 8 | odd & ~low).AsUInt32();
    }

    /// <summary>Gives the places along one axis of a texture, a handful at a time, and keeps them short of an end.</summary>
    [method: MethodImpl(MethodImplOptions.AggressiveInlining)]
    private struct Walk(float start, float step, int end)
    {
        private readonly Vector256<int> _stride = Vector256.Create(Fine(step * Vector256<int>.Count));
        private readonly Vector256<int> _last = Vector256.Create((end << FineBits) - 1);
        private Vector256<int> _places = Vector256.CreateSequence(Fine(start), Fine(step));

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Vector256<int> Next()
        {
            var places = Vector256.Clamp(_places, Vector256<int>.Zero, _last);
            _places += _stride;
            return places;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static int Fine(float pixels) => float.ConvertToIntegerNative<int>(pixels * (1 << FineBits));
    }
}
