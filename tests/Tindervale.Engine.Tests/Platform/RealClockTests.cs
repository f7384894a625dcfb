/*
 * Sleeps 50 ms and expects a difference near 0.05, which a clock in milliseconds would miss.
 */
using Tindervale.Engine.Platform;
using Xunit;

namespace Tindervale.Engine.Tests.Platform;

public sealed class RealClockTests
{
    [Fact]
    public void It_runs_in_seconds()
    {
        var start = RealClock.Seconds;
        Thread.Sleep(50);
        Assert.InRange(RealClock.Seconds - start, 0.049, 5);
    }
}
