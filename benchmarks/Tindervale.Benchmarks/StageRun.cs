/*
 * Plays StageGame at a fixed step of 1/60 second, draws it into a bitmap in memory and prints the
 * median and the 99 % time of each phase. Run warms the game up, discards those numbers and then
 * measures frame by frame. BeginPicture and EndPicture measure the drawing themselves, so Run
 * leaves that phase out of its own readings and takes its bytes off the total. Both sides write
 * into the same lists, one for each phase.
 */
using SkiaSharp;
using Tindervale.Client.Stage;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;

namespace Tindervale.Benchmarks;

/// <summary>
/// Plays the fullest battle in a picture of the usual size without a graphics card, and prints how long each phase of its
/// frames took and what they allocated. Start it with "stage", and with the number of seconds if 20 are not enough.
/// </summary>
internal sealed class StageRun : GameHost
{
    private const int Width = 540;
    private const int Height = 1110;
    /// <summary>
    /// Four seconds of play at this step, whose numbers Run discards.
    /// </summary>
    private const int FramesToWarmUp = 240;
    private const float Frame = 1f / 60f;

    private static readonly SKImageInfo s_info = new(Width, Height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque);

    private readonly SKBitmap _pixels = new(s_info);
    private readonly StripSurface _surface;
    /// <summary>
    /// The number of a phase is its index here, so FramePhase has to count up from 0 without gaps.
    /// </summary>
    private readonly List<double>[] _phases = [.. Enum.GetValues<FramePhase>().Select(_ => new List<double>())];
    private readonly List<double> _frames = [];

    private long _drawingBytes;
    private long _beforePicture;

    /// <summary>
    /// The surface is given the address of the bitmap's pixels, so the bitmap has to outlive it;
    /// Close disposes of them in that order.
    /// </summary>
    private StageRun() : base(new StageGame()) => _surface = new StripSurface(s_info, _pixels.GetPixels(), _pixels.RowBytes);

    public static void Run(double seconds)
    {
        using var run = new StageRun();
        run.Start();
        var real = 0.0;
        for (var i = 0; i < FramesToWarmUp; i++) run.RunFrame(real += Frame, Frame);

        run._drawingBytes = 0;
        run._frames.Clear();
        foreach (var phase in run._phases) phase.Clear();
        // Counts this thread only; what other threads allocate does not show up in the result.
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var collections = GC.CollectionCount(2);
        // The cast drops the fraction: 20 seconds give 1199 frames, as the float nearest to 1/60
        // lies slightly above it. At least one frame is needed, because Print indexes the lists
        // and count is a divisor.
        var count = (int)(seconds / Frame);
        for (var i = 0; i < count; i++)
        {
            var start = System.Diagnostics.Stopwatch.GetTimestamp();
            run.RunFrame(real += Frame, Frame);
            run._frames.Add(System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            for (var phase = FramePhase.Input; phase <= FramePhase.DeveloperGui; phase++)
            {
                // EndPicture has already added the time of the drawing; adding it here too would
                // give that phase two entries a frame.
                if (phase != FramePhase.Drawing) run._phases[(int)phase].Add(EngineLoop.TimeOf(phase).TotalMilliseconds);
            }
        }

        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes - run._drawingBytes;
        Console.WriteLine($"{count} frames of {Width} x {Height}, milliseconds:      median      99 %");
        for (var phase = FramePhase.Input; phase <= FramePhase.DeveloperGui; phase++) Print(phase.ToString(), run._phases[(int)phase]);
        Print("Whole frame", run._frames);
        Console.WriteLine($"Bytes a frame: {bytes / count} in the game's phases, {run._drawingBytes / count} for drawing");
        Console.WriteLine($"Full garbage collections: {GC.CollectionCount(2) - collections}");
    }

    protected override DrawTarget? BeginPicture()
    {
        _beforePicture = GC.GetAllocatedBytesForCurrentThread();
        _pictureStart = System.Diagnostics.Stopwatch.GetTimestamp();
        return new DrawTarget(_surface.Begin(), Width, Height);
    }

    protected override void EndPicture()
    {
        _surface.End();
        _phases[(int)FramePhase.Drawing].Add(System.Diagnostics.Stopwatch.GetElapsedTime(_pictureStart).TotalMilliseconds);
        _drawingBytes += GC.GetAllocatedBytesForCurrentThread() - _beforePicture;
    }

    private long _pictureStart;

    protected override void Close()
    {
        _surface.Dispose();
        _pixels.Dispose();
    }

    private static void Print(string name, List<double> times)
    {
        // Sorts in place, so the order of the frames is lost. Of 1199 times it prints those at
        // index 599 and 1187.
        times.Sort();
        Console.WriteLine($"{name,-48}{times[times.Count / 2],8:0.00}  {times[times.Count * 99 / 100],8:0.00}");
    }
}
