using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Timing;

namespace Tindervale.Client.Run;

/// <summary>
/// Slows the game down for a moment whenever a weapon uses its ability. The moment is a second of the player's time, also
/// while the game is paused; another cast begins it anew.
/// </summary>
internal sealed class AbilitySlowMotion(TimeManager timeManager)
{
    private const float TimeScale = 0.5f;
    private const double Seconds = 1.0;

    private CancellationTokenSource? _window;

    public void Start()
    {
        Cancel();
        _window = new CancellationTokenSource();
        timeManager.PushTimeScale(this, TimeScale);
        EndAfterAWhile(_window.Token).Forget();
    }

    public void Cancel()
    {
        if (_window is null) return;
        _window.Cancel();
        End();
    }

    private async Task EndAfterAWhile(CancellationToken cancellation)
    {
        // Whoever cancels the window has given the speed back.
        if (!await Frames.DelayReal(Seconds, cancellation).Quietly()) End();
    }

    private void End()
    {
        _window?.Dispose();
        _window = null;
        timeManager.PopTimeScale(this);
    }
}
