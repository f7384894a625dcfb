using System.Numerics;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.Backpack.Items;

/// <summary>All that decides how a weapon stands in the backpack or hangs on the pointer.</summary>
public readonly record struct BackpackItemLook
{
    /// <summary>The weapon's visual config; null shows nothing.</summary>
    public WeaponVisualConfig? Config { get; init; }

    public int Level { get; init; }

    /// <summary>The middles of the weapon's cells, seen from the item.</summary>
    public IReadOnlyList<Vector3> CellPositions { get; init; }

    public float CellSize { get; init; }

    /// <summary>Where the drawing's own (0, 0) stands, seen from the item.</summary>
    public Vector3 VisualPosition { get; init; }

    public float Alpha { get; init; }

    public string SortingLayerName { get; init; }

    public int SortingOrder { get; init; }

    // Sorting while the weapon uses its ability. A blank layer name keeps the normal layer.
    public string? AbilitySortingLayerName { get; init; }

    public int AbilitySortingOrder { get; init; }
}
