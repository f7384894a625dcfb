using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tindervale.Desktop;

/// <summary>
/// Seconds on a clock that never jumps and also counts while the computer sleeps. The usual timers stop there on Linux and
/// macOS, and the game would take each wake-up for a changed clock.
/// </summary>
internal static partial class SystemClock
{
    private const int BootTime = 7;

    private static readonly double s_start = Read();

    public static double Seconds => Read() - s_start;

    private static double Read()
    {
        if (OperatingSystem.IsLinux() && GetTime(BootTime, out var time) == 0) return time.Seconds + time.Nanoseconds * 1e-9;
        if (OperatingSystem.IsWindows())
        {
            QueryInterruptTimePrecise(out var ticks);
            return ticks * 1e-7;
        }

        if (OperatingSystem.IsMacOS() && GetTimebase(out var timebase) == 0)
            return ContinuousTime() * (double)timebase.Numerator / timebase.Denominator * 1e-9;
        return Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeValue time);

    [LibraryImport("api-ms-win-core-realtime-l1-1-1.dll")]
    private static partial void QueryInterruptTimePrecise(out ulong ticks);

    [LibraryImport("libSystem", EntryPoint = "mach_continuous_time")]
    private static partial ulong ContinuousTime();

    [LibraryImport("libSystem", EntryPoint = "mach_timebase_info")]
    private static partial int GetTimebase(out Timebase timebase);

    private readonly struct TimeValue
    {
        public readonly nint Seconds;
        public readonly nint Nanoseconds;
    }

    private readonly struct Timebase
    {
        public readonly uint Numerator;
        public readonly uint Denominator;
    }
}
