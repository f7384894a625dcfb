/*
 * Finds the sprite of each SVG under art and draws it once into a new Skia surface, at the pixel
 * size that its top folder calls for: canvas scale for ui and menu, world scale for the rest.
 */
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using SkiaSharp;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Services;

namespace Tindervale.Benchmarks.Content;

/// <summary>Reads every drawing and makes its image for a window of 540 x 1110, on one thread. It should stay under 3 s.</summary>
[SimpleJob(RunStrategy.ColdStart, launchCount: 5, iterationCount: 1)]
public class DrawingBenchmarks
{
    private const float CanvasScale = 540f / Screen.Width;
    private const float WorldScale = 72f / Sprite.UnitsPerLength;

    [Benchmark]
    public void RasteriseAll()
    {
        foreach (var file in Resources.List("art", "*.svg"))
        {
            // Strips folder and extension, so "art/ui/button.svg" becomes "ui/button", the name
            // that SpriteStore expects.
            var path = file["art/".Length..^".svg".Length];
            var sprite = SpriteStore.Find(path)!;
            var size = sprite.Size * (path.Split('/')[0] is "ui" or "menu" ? CanvasScale : WorldScale);
            // Rounded up, so that a fraction of a pixel at the edge still has room.
            var (width, height) = ((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y));
            using var surface = SKSurface.Create(new SKImageInfo(width, height));
            sprite.Draw(surface.Canvas, width, height);
        }
    }
}
