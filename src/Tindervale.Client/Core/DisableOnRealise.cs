using Tindervale.Engine.Objects;

namespace Tindervale.Client.Core;

/// <summary>Switches its object off as soon as that wakes up: for parts that must exist but begin hidden.</summary>
public sealed class DisableOnRealise : Component
{
    protected override void OnWake() => Object.SetActive(false);
}
