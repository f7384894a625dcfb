using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Drawing;

/// <summary>Draws its object and all below it together, so that nothing else comes between them.</summary>
public sealed class SortingGroup : Component, IVisualGroup
{
    private SortingPlace _place;

    public string LayerName
    {
        get => _place.LayerName;
        set => _place = new SortingPlace(value, _place.Order);
    }

    public int Order
    {
        get => _place.Order;
        set => _place = _place with { Order = value };
    }

    public void Enter(ref VisualState state) => state.BeginUnit(_place);
}
