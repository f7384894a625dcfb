/*
 * Plays a game in fixed steps of a 60th of a second, whatever the real time, and gathers samples
 * of time and memory. PlayFrame advances the clock and runs a frame, in which BeginPicture and
 * EndPicture bracket the drawing and do their work only while IsSeen is set. Measure takes the
 * other phases from EngineLoop but drawing from EndPicture, and subtracts the bytes of drawing so
 * that the game's own allocations stand alone.
 */
using System.Diagnostics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing.Surfaces;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Platform;

namespace Tindervale.Benchmarks.Run;

/// <summary>
/// Runs a game without a graphics card, in pictures of the usual size, and notes how long the phases of its frames take and
/// what they allocate.
/// </summary>
internal sealed class MeasuringHost : GameHost
{
    private const float Frame = 1f / 60f;

    /// <summary>The preallocated number of samples; a growing list would count as the game's allocations.</summary>
    private const int MostFrames = 4000;

    private readonly MemoryScreen _screen = new();
    /// <summary>
    /// Indexed by the number of the phase, so the values of FramePhase must run from 0 without
    /// gaps.
    /// </summary>
    private readonly List<double>[] _phases = [.. Enum.GetValues<FramePhase>().Select(_ => new List<double>(MostFrames))];
    private readonly List<double> _recordings = new(MostFrames);
    private readonly List<double> _frames = new(MostFrames);

    private double _real;
    private long _pictureStart;
    private long _bytesBeforePicture;
    private long _drawingBytes;

    public MeasuringHost(IGame game) : base(game)
    {
        // Set before Start, so that the publisher is there while the game starts up.
        Machine.Publisher = game.CreatePublisher();
        Start();
    }

    public bool IsSeen { get; set; }

    public void Play(float seconds)
    {
        // A part of a frame counts as a whole one, and zero or less plays nothing.
        for (var left = seconds; left > 0f; left -= Frame) PlayFrame();
    }

    public void PlayFrame() => RunFrame(_real += Frame, Frame);

    /// <summary>Plays on and prints what the frames cost.</summary>
    public void Measure(string title, float seconds)
    {
        // EndPicture also adds samples outside a measurement, for example while warming up, so
        // everything is emptied first.
        _drawingBytes = 0;
        _frames.Clear();
        _recordings.Clear();
        foreach (var phase in _phases) phase.Clear();
        var processor = Environment.CpuUsage.TotalTime;
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var collections = GC.CollectionCount(2);
        var quietFrames = 0;
        // A minute gives about 3600 frames, which fits into MostFrames. The time must cover at
        // least one frame, because the count is a divisor below.
        var count = (int)(seconds / Frame);
        for (var i = 0; i < count; i++)
        {
            // Drawing bytes are left out before and after the frame, so a frame in which only
            // drawing allocated still counts as quiet.
            var before = GC.GetAllocatedBytesForCurrentThread() - _drawingBytes;
            var start = Stopwatch.GetTimestamp();
            PlayFrame();
            _frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            if (GC.GetAllocatedBytesForCurrentThread() - _drawingBytes == before) quietFrames++;
            for (var phase = FramePhase.Input; phase <= FramePhase.DeveloperGui; phase++)
            {
                // EndPicture has already added its own sample for drawing, flush included; a
                // second one here would mix two measures.
                if (phase != FramePhase.Drawing) _phases[(int)phase].Add(EngineLoop.TimeOf(phase).TotalMilliseconds);
            }
        }

        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes - _drawingBytes;
        processor = Environment.CpuUsage.TotalTime - processor;
        Console.WriteLine($"== {title}");
        Console.WriteLine($"{count} frames of {MemoryScreen.Width} x {MemoryScreen.Height}, milliseconds:      median      99 %");
        for (var phase = FramePhase.Input; phase <= FramePhase.DeveloperGui; phase++) Print(phase.ToString(), _phases[(int)phase]);
        Print("Drawing on the game's own thread alone", _recordings);
        Print("Whole frame", _frames);
        Console.WriteLine($"Processor time of a frame, all cores together: {processor.TotalMilliseconds / count:0.0} ms");
        Console.WriteLine($"Bytes a frame: {bytes / count} in the game's phases, {_drawingBytes / count} for drawing");
        Console.WriteLine($"Frames in which the game allocated nothing: {100f * quietFrames / count:0.0} %");
        Console.WriteLine($"Full collections: {GC.CollectionCount(2) - collections}");
    }

    protected override DrawTarget? BeginPicture()
    {
        if (!IsSeen) return null;
        _bytesBeforePicture = GC.GetAllocatedBytesForCurrentThread();
        _pictureStart = Stopwatch.GetTimestamp();
        return _screen.Target;
    }

    protected override void EndPicture()
    {
        if (!IsSeen) return;
        // Taken before the flush, so this is the time of issuing the drawing alone; the sample
        // after the flush covers both.
        _recordings.Add(Stopwatch.GetElapsedTime(_pictureStart).TotalMilliseconds);
        _screen.Flush();
        _phases[(int)FramePhase.Drawing].Add(Stopwatch.GetElapsedTime(_pictureStart).TotalMilliseconds);
        _drawingBytes += GC.GetAllocatedBytesForCurrentThread() - _bytesBeforePicture;
    }

    protected override void Close() => _screen.Dispose();

    private static void Print(string name, List<double> times)
    {
        // Empty for drawing when nothing was seen.
        if (times.Count == 0) return;
        // Sorts in place, which loses the order of the frames. Of 3600 samples, number 1800 is
        // then the median and number 3564 the 99 % mark.
        times.Sort();
        Console.WriteLine($"{name,-48}{times[times.Count / 2],8:0.00}  {times[times.Count * 99 / 100],8:0.00}");
    }
}
