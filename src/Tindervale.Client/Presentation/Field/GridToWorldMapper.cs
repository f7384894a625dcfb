using System.Numerics;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Field;

/// <summary>Finds the cells of the enemy field in the world.</summary>
/// <param name="origin">The lower left corner of cell (0, 0).</param>
/// <param name="cellSize">Units of the world to a cell.</param>
public sealed class GridToWorldMapper(Vector3 origin, float cellSize)
{
    /// <summary>The middle of a cell.</summary>
    public Vector3 ToWorld(GridCoord coord) => ToWorld(new Vector2(coord.x + 0.5f, coord.y + 0.5f));

    /// <summary>A point counted in cells; the middle of the first cell is (0.5, 0.5).</summary>
    public Vector3 ToWorld(Vector2 gridPosition) => origin + new Vector3(gridPosition * cellSize, 0f);
}
