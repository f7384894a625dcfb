using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Timing;

namespace Tindervale.Client.Run;

/// <summary>
/// Slows the game down for a moment whenever a weapon uses its ability. The slow motion lasts one real second, also
/// while the game is paused; another cast restarts it.
/// </summary>
internal sealed class AbilitySlowMotion(TimeManager timeManager)
{
    private const float TimeScale = 0.5f;
    private const double Seconds = 1.0;

    private readonly Routine _window = new();

    public void Start()
    {
        Cancel();
        timeManager.PushTimeScale(this, TimeScale);
        EndAfterAWhile(_window.Begin()).Forget();
    }

    public void Cancel()
    {
        if (!_window.IsRunning) return;
        _window.Cancel();
        timeManager.PopTimeScale(this);
    }

    private async Task EndAfterAWhile(CancellationToken cancellation)
    {
        // A cancellation has already restored the time scale.
        if (!await Frames.DelayReal(Seconds, cancellation).Quietly()) Cancel();
    }
}
