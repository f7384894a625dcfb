using Tindervale.Engine.Objects;

namespace Tindervale.Client.Services.Audio;

/// <summary>Brings frames and the application's state to the audio service, which is no component itself.</summary>
internal sealed class SoundRuntimeHost : Component
{
    public event Action? Updated;
    public event Action<bool>? ApplicationPauseChanged;
    public event Action<bool>? ApplicationFocusChanged;

    protected override void OnUpdate() => Updated?.Invoke();

    protected override void OnPause(bool isPaused) => ApplicationPauseChanged?.Invoke(isPaused);

    protected override void OnFocus(bool hasFocus) => ApplicationFocusChanged?.Invoke(hasFocus);
}
