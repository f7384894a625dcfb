using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;

namespace Tindervale.Gameplay.Meta.TimedGrants;

/// <summary>Wakes the timed grants when something is due, and sleeps in between.</summary>
public sealed class TimedCurrencyGrantAutoLoop : Component
{
    private const double ShortestWaitSeconds = 1;

    [Inject] private readonly TimedCurrencyGrantService _timedCurrencyGrantService = null!;

    private readonly Routine _loop = new();

    protected override void OnStart()
    {
        _timedCurrencyGrantService.CheckScheduleChanged += Restart;
        Restart();
    }

    /// <summary>The clock may have jumped while the computer slept or the player was in its settings.</summary>
    protected override void OnFocus(bool hasFocus)
    {
        if (hasFocus) Restart();
    }

    protected override void OnDestroy()
    {
        _timedCurrencyGrantService.CheckScheduleChanged -= Restart;
        _loop.Cancel();
    }

    private void Restart() => RunAsync(_loop.Begin()).Forget(this);

    private async Task RunAsync(CancellationToken cancellation)
    {
        while (true)
        {
            _timedCurrencyGrantService.Tick();

            // The tick itself may have moved the schedule and so begun the next loop.
            if (cancellation.IsCancellationRequested) return;
            var milliseconds = _timedCurrencyGrantService.MillisecondsUntilNextCheck;
            if (await Frames.DelayReal(milliseconds > 0 ? milliseconds / 1000.0 : ShortestWaitSeconds, cancellation).Quietly()) return;
        }
    }
}
