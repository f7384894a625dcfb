using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Drawing;

/// <summary>A component that says where it is drawn among its neighbours.</summary>
public abstract class SortedComponent : Component
{
    private protected SortedComponent()
    {
    }

    /// <summary>One of the names in <see cref="SortingPlace"/>.</summary>
    public string LayerName
    {
        get => Sorting.LayerName;
        set => Sorting = new SortingPlace(value, Sorting.Order);
    }

    public int Order
    {
        get => Sorting.Order;
        set => Sorting = Sorting with { Order = value };
    }

    public SortingPlace Sorting { get; private set; }
}
