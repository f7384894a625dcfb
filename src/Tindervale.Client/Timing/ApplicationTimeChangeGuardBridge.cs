using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Timing;

namespace Tindervale.Client.Timing;

/// <summary>Tells the guard of the clock when the game leaves the foreground and comes back.</summary>
public sealed class ApplicationTimeChangeGuardBridge : Component
{
    private ApplicationTimeChangeGuardService? _guardService;

    public void Initialize(ApplicationTimeChangeGuardService guardService) => _guardService = guardService;

    protected override void OnFocus(bool hasFocus) => _guardService?.HandleApplicationFocusChanged(hasFocus, DestroyToken);

    protected override void OnPause(bool isPaused) => _guardService?.HandleApplicationPauseChanged(isPaused, DestroyToken);
}
