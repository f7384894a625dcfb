using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Core;

/// <summary>Turns its object all the time.</summary>
public sealed class Spin : Component
{
    public float degreesPerSecond = 360f;

    protected override void OnUpdate() => Transform.LocalRotation = (Transform.LocalRotation + degreesPerSecond * Time.Delta) % 360f;
}
