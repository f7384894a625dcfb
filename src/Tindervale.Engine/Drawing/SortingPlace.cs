namespace Tindervale.Engine.Drawing;

/// <summary>
/// Where something is drawn among its neighbours: by layer, then by order, then as it stands in the hierarchy. Layers are
/// known by name: "Default" lies lowest, then "Tower", "Drag" and "UI".
/// </summary>
public readonly record struct SortingPlace(int Layer, int Order) : IComparable<SortingPlace>
{
    public const string DefaultLayer = "Default";
    public const string TowerLayer = "Tower";
    public const string DragLayer = "Drag";
    public const string UiLayer = "UI";

    private static readonly string[] s_layers = [DefaultLayer, TowerLayer, DragLayer, UiLayer];

    public SortingPlace(string layer, int order) : this(IndexOf(layer), order)
    {
    }

    public string LayerName => s_layers[Layer];

    /// <summary>The layer's number; an unknown name means the lowest one.</summary>
    public static int IndexOf(string layer) => Math.Max(Array.IndexOf(s_layers, layer), 0);

    public int CompareTo(SortingPlace other) => Layer != other.Layer ? Layer.CompareTo(other.Layer) : Order.CompareTo(other.Order);
}
