using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tindervale.Engine.Platform;

/// <summary>
/// The clock behind a real host: it only goes forward, nobody can set it, and it counts on while the computer sleeps. The
/// usual stopwatch stands still then, and every wake-up would look as if the player had moved the wall clock.
/// </summary>
public static partial class RealClock
{
    private const int BootTime = 7;

    private static readonly Func<double> s_read = Choose();
    private static readonly double s_start = s_read();

    /// <summary>Seconds since the first use.</summary>
    public static double Seconds => s_read() - s_start;

    private static Func<double> Choose()
    {
        Func<double> best = OperatingSystem.IsLinux() ? ReadLinux
            : OperatingSystem.IsWindows() ? ReadWindows
            : OperatingSystem.IsMacOS() ? MacReader()
            : ReadStopwatch;
        try
        {
            best();
            return best;
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            return ReadStopwatch;
        }
    }

    private static double ReadStopwatch() => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    private static double ReadLinux() => ClockGetTime(BootTime, out var time) == 0 ? time.Seconds + time.Nanoseconds * 1e-9 : ReadStopwatch();

    private static double ReadWindows()
    {
        QueryInterruptTimePrecise(out var hundredNanoseconds);
        return hundredNanoseconds * 1e-7;
    }

    private static Func<double> MacReader()
    {
        if (MachTimebaseInfo(out var scale) != 0) return ReadStopwatch;
        var seconds = scale.Numerator * 1e-9 / scale.Denominator;
        return () => MachContinuousTime() * seconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ClockGetTime(int clock, out TimeSpec time);

    [LibraryImport("KernelBase.dll")]
    private static partial void QueryInterruptTimePrecise(out ulong time);

    [LibraryImport("libSystem.dylib", EntryPoint = "mach_continuous_time")]
    private static partial ulong MachContinuousTime();

    [LibraryImport("libSystem.dylib", EntryPoint = "mach_timebase_info")]
    private static partial int MachTimebaseInfo(out Timebase scale);

    private readonly record struct TimeSpec(nint Seconds, nint Nanoseconds);

    private readonly record struct Timebase(uint Numerator, uint Denominator);
}
