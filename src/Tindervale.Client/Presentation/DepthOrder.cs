using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation;

/// <summary>Sorts an upright object by its height in the picture: the lower it stands, the further in front it is drawn.</summary>
public sealed class DepthOrder : Component
{
    /// <summary>How much higher than the object's place its feet are meant to stand.</summary>
    public float footHeight;

    protected override void OnEnable() => Apply();

    public void Apply()
    {
        if (Object.Get<SortedComponent>() is { } sorted) sorted.Order = BattleOrder.OfHeight(Transform.Position.Y + footHeight);
    }
}
