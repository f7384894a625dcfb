using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tindervale.Engine.Drawing.Surfaces;

/// <summary>
/// Draws into plain memory with several cores: what a picture is made of is noted first, then each thread fills a strip
/// of it.
/// </summary>
public sealed unsafe class StripSurface : DrawSurface, IDisposable
{
    private const int MostThreads = 8;

    /// <summary>Some strips hold much more than others, so a thread that is done early takes another.</summary>
    private const int StripsPerThread = 4;

    private static readonly ParallelOptions s_threads = new() { MaxDegreeOfParallelism = Math.Min(Environment.ProcessorCount, MostThreads) };

    private readonly List<Step> _steps = [];
    private readonly Strip[] _strips = new Strip[s_threads.MaxDegreeOfParallelism * StripsPerThread];
    private readonly Action<int> _fillStrip;
    private readonly SKRectI _bounds;
    private readonly nint _pixels;
    private readonly int _rowBytes;
    private readonly bool _swapsRedAndBlue;

    private SKRectI _drawn;

    /// <summary>The pixels are of four bytes with alpha last, and must stay where they are as long as the surface is used.</summary>
    public StripSurface(SKImageInfo info, nint pixels, int rowBytes)
    {
        if (info.ColorType is not (SKColorType.Bgra8888 or SKColorType.Rgba8888)) throw new ArgumentException($"Cannot draw in {info.ColorType}.");
        (_bounds, _pixels, _rowBytes) = (info.Rect, pixels, rowBytes);
        _swapsRedAndBlue = info.ColorType != SKImageInfo.PlatformColorType;
        _fillStrip = i => Fill(_strips[i]);
        for (var i = 0; i < _strips.Length; i++)
        {
            var area = new SKRectI(0, info.Height * i / _strips.Length, info.Width, info.Height * (i + 1) / _strips.Length);
            var surface = SKSurface.Create(info.WithColorType(SKImageInfo.PlatformColorType), pixels, rowBytes)
                ?? throw new ArgumentException($"There is no surface of {info.Width} x {info.Height} pixels.");
            surface.Canvas.ClipRect(area);
            _strips[i] = new Strip(area, surface, PixelRows.NewRow(info.Width));
        }
    }

    internal StripSurface(Texture texture) : this(texture.Info, (nint)texture.Pixels, texture.Info.RowBytes)
    {
    }

    public override void Clear(SKRectI area, Color color) =>
        _steps.Add(new Step(SKRectI.Intersect(area, _bounds), QuadRaster.Replacing(color), null));

    /// <summary>
    /// Fills the pixels with all that was drawn since the last call. It must have covered the rectangle around it whole; what lies
    /// outside keeps its pixels.
    /// </summary>
    public void Flush()
    {
        _drawn = SKRectI.Empty;
        foreach (ref readonly var step in CollectionsMarshal.AsSpan(_steps)) _drawn = _drawn.IsEmpty ? step.Area : SKRectI.Union(_drawn, step.Area);
        try
        {
            Parallel.For(0, _strips.Length, s_threads, _fillStrip);
        }
        finally
        {
            foreach (ref readonly var step in CollectionsMarshal.AsSpan(_steps)) step.Picture?.Dispose();
            _steps.Clear();
        }
    }

    public void Dispose()
    {
        foreach (var strip in _strips) strip.Surface.Dispose();
    }

    internal override void Draw(in Quad quad, SKRectI clip)
    {
        if (QuadRaster.TryPrepare(quad, SKRectI.Intersect(clip, _bounds), out var raster, out var area)) _steps.Add(new Step(area, raster, null));
    }

    internal override void Draw(SKRectI area, Action<SKCanvas, SKSizeI> draw)
    {
        using var recorder = new SKPictureRecorder();
        DrawWithin(recorder.BeginRecording(_bounds), area, draw);
        _steps.Add(new Step(area, default, recorder.EndRecording()));
    }

    private void Fill(Strip strip)
    {
        foreach (ref readonly var step in CollectionsMarshal.AsSpan(_steps))
        {
            var (top, bottom) = (Math.Max(step.Area.Top, strip.Area.Top), Math.Min(step.Area.Bottom, strip.Area.Bottom));
            if (top >= bottom) continue;
            if (step.Picture is { } picture) strip.Surface.Canvas.DrawPicture(picture);
            else step.Raster.Fill(_pixels, _rowBytes, step.Area with { Top = top, Bottom = bottom }, strip.Row);
        }

        if (!_swapsRedAndBlue) return;
        for (var y = Math.Max(strip.Area.Top, _drawn.Top); y < Math.Min(strip.Area.Bottom, _drawn.Bottom); y++)
            PixelRows.SwapRedAndBlue(new Span<uint>((uint*)(_pixels + y * _rowBytes) + _drawn.Left, _drawn.Width));
    }

    /// <summary>A quad, or what was drawn on a canvas.</summary>
    private readonly record struct Step(SKRectI Area, QuadRaster Raster, SKPicture? Picture);

    /// <param name="Row">Room for one row of a quad on its way.</param>
    private sealed record Strip(SKRectI Area, SKSurface Surface, uint[] Row);
}
