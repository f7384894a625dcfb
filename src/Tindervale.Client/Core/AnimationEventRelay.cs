using Tindervale.Engine.Objects;

namespace Tindervale.Client.Core;

/// <summary>Turns animation events into one event that carries their number.</summary>
public sealed class AnimationEventRelay : Component
{
    public event Action<int>? OnCallbackInvoked;

    public void Callback1() => OnCallbackInvoked?.Invoke(1);

    public void Callback2() => OnCallbackInvoked?.Invoke(2);

    public void Callback3() => OnCallbackInvoked?.Invoke(3);

    public void Callback4() => OnCallbackInvoked?.Invoke(4);
}
