/*
 * Passes the engine's focus and pause callbacks on to the guard service that Initialize hands
 * over, together with the component's DestroyToken. Until Initialize has run, the null check makes
 * both callbacks do nothing.
 */
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Timing;

namespace Tindervale.Client.Services.Timing;

/// <summary>Forwards the application's focus and pause events to the time-change guard.</summary>
public sealed class ApplicationTimeChangeGuardBridge : Component
{
    private ApplicationTimeChangeGuardService? _guardService;

    public void Initialize(ApplicationTimeChangeGuardService guardService) => _guardService = guardService;

    protected override void OnFocus(bool hasFocus) => _guardService?.HandleApplicationFocusChanged(hasFocus, DestroyToken);

    protected override void OnPause(bool isPaused) => _guardService?.HandleApplicationPauseChanged(isPaused, DestroyToken);
}
