using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Backpack.Fighters;

/// <summary>Passes on the moments of a weapon's animations that combat waits for.</summary>
public sealed class WeaponAnimationEventRelay : Component
{
    public event Action? OnShootEvent;

    public event Action? OnAbilityReleaseEvent;

    public event Action? OnAbilityFinishEvent;

    // What the clips call.
    public void SetReadyCreateProjectile() => OnShootEvent?.Invoke();

    public void SetReadyReleaseAbility() => OnAbilityReleaseEvent?.Invoke();

    public void SetReadyFinishAbility() => OnAbilityFinishEvent?.Invoke();
}
