using System.Numerics;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Backpack.Items;

/// <summary>Where the cells of a weapon lie about the middle of the rectangle around them, in units of the world.</summary>
public sealed class WeaponShapeGeometry
{
    /// <param name="cellSize">Units of the world to a cell.</param>
    /// <param name="origin">Where the shape's own cell (0, 0) lies.</param>
    public WeaponShapeGeometry(IReadOnlyList<GridCoord> occupiedCells, float cellSize, GridCoord origin = default)
    {
        var (min, max) = (occupiedCells[0], occupiedCells[0]);
        foreach (var cell in occupiedCells)
        {
            min = new GridCoord(Math.Min(min.x, cell.x), Math.Min(min.y, cell.y));
            max = new GridCoord(Math.Max(max.x, cell.x), Math.Max(max.y, cell.y));
        }

        var center = new Vector2(min.x + max.x, min.y + max.y) * 0.5f;
        CenterInCells = center + new Vector2(origin.x, origin.y);
        MinCellY = min.y + origin.y;
        OriginPosition = new Vector3(-center * cellSize, 0f);
        CellPositions = new Vector3[occupiedCells.Count];
        for (var i = 0; i < CellPositions.Length; i++)
            CellPositions[i] = new Vector3((new Vector2(occupiedCells[i].x, occupiedCells[i].y) - center) * cellSize, 0f);
    }

    /// <summary>The middle of the shape in grid coordinates; for a single cell, that cell's coordinate.</summary>
    public Vector2 CenterInCells { get; }

    /// <summary>The lowest row.</summary>
    public int MinCellY { get; }

    public Vector3[] CellPositions { get; }

    /// <summary>The middle of the shape's own cell (0, 0), where drawings have theirs.</summary>
    public Vector3 OriginPosition { get; }
}
