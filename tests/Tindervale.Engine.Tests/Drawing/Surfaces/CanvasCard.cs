using System.Runtime.InteropServices;
using SkiaSharp;
using Tindervale.Engine.Drawing.Surfaces;

namespace Tindervale.Engine.Tests.Drawing.Surfaces;

/// <summary>A graphics card for machines without one: triangles on a canvas.</summary>
internal sealed class CanvasCard(SKCanvas canvas) : ICard
{
    public ICardTexture CreateTexture(int width, int height) => new Pixels(width, height);

    public void Draw(ICardTexture texture, bool isSmooth, SKRectI clip, ReadOnlySpan<Corner> corners)
    {
        var pixels = ((Pixels)texture).Bitmap;
        var (places, from, colors) = (new List<SKPoint>(), new List<SKPoint>(), new List<SKColor>());
        for (var i = 0; i < corners.Length; i += 4)
        {
            foreach (var j in new[] { 0, 1, 2, 0, 2, 3 })
            {
                var (to, color, part) = corners[i + j];
                places.Add(new SKPoint(to.X, to.Y));
                from.Add(new SKPoint(part.X * pixels.Width, part.Y * pixels.Height));
                colors.Add((SKColor)new SKColorF(color.X / color.W, color.Y / color.W, color.Z / color.W, color.W));
            }
        }

        using var image = SKImage.FromBitmap(pixels);
        using var shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(isSmooth ? SKFilterMode.Linear : SKFilterMode.Nearest));
        using var paint = new SKPaint { Shader = shader };
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(clip);
        canvas.DrawVertices(SKVertexMode.Triangles, [.. places], [.. from], [.. colors], SKBlendMode.Modulate, null, paint);
    }

    private sealed class Pixels(int width, int height) : ICardTexture
    {
        public SKBitmap Bitmap { get; } = new(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);

        public unsafe void Update(SKRectI part, nint pixels, int rowBytes)
        {
            for (var y = 0; y < part.Height; y++)
            {
                NativeMemory.Copy(
                    (void*)(pixels + y * rowBytes), (void*)Bitmap.GetAddress(part.Left, part.Top + y), (nuint)(part.Width * Bitmap.BytesPerPixel));
            }
        }

        public void Dispose() => Bitmap.Dispose();
    }
}
