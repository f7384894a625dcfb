/*
 * Drives the grant loop through a whole test host, with simulated frames, sleep, clock shifts and
 * a return from the background, and checks that energy arrives when its time is due and stops
 * arriving once the loop is destroyed.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.TimedGrants;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.TimedGrants;

public sealed class TimedCurrencyGrantAutoLoopTests : IDisposable
{
    private readonly TestMeta _meta = new();

    public void Dispose() => _meta.Dispose();

    [Fact]
    public void It_wakes_when_energy_is_due()
    {
        var loop = _meta.Add<TimedCurrencyGrantAutoLoop>();
        // Game time stands still here, so the loop cannot measure its wait in scaled time.
        Time.Scale = 0f;
        _meta.Host.Step(1795, 1f);
        Assert.Equal(0, _meta.Energy);
        _meta.Host.Step(10, 1f);
        Assert.Equal(5, _meta.Energy);
        _meta.Host.Sleep(3600);
        // At 5405 seconds the grants of 3600 and 5400 have come due: 5 + 2 * 5 = 15.
        Assert.Equal(15, _meta.Energy);

        // The schedule moves, and the loop with it.
        _meta.Grants.DebugSetNextGrantIn3Seconds();
        _meta.Host.Step(4, 1f);
        Assert.Equal(20, _meta.Energy);
        _meta.DateTime.Shift(DateTimeOffsetUnit.Hours, 1);
        // An hour is worth 10, but the cap of 25 leaves room for only 5.
        Assert.Equal(25, _meta.Energy);

        // A clock may jump without the time of the engine, as in the sleep of some computers.
        _meta.Wallet.TrySpendCurrency("energy", 25, "test");
        _meta.Host.SetWallClock(Clock.UtcNow.AddHours(1));
        _meta.Host.Background(true);
        _meta.Host.Background(false);
        Assert.Equal(10, _meta.Energy);
        _meta.Wallet.AddCurrency("energy", 15, "test");

        Lifetime.Destroy(loop.Object);
        _meta.Wallet.TrySpendCurrency("energy", 25, "test");
        _meta.Host.Step(2000, 1f);
        Assert.Equal(0, _meta.Energy);
    }
}
