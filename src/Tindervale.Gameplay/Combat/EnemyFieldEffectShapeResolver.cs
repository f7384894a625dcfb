/*
 * Turns a placed weapon into a list of field cells. RebuildOccupiedCells picks the row, the column
 * or the shape, AddScaled enlarges the shape when asked, and every candidate passes through Add,
 * which drops cells outside the field and repeats.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat;

/// <summary>Finds which cells of the enemy field a placed weapon covers: those with its own coordinates, its column or its row.</summary>
public sealed class EnemyFieldEffectShapeResolver
{
    /// <summary>Fills <paramref name="cells"/> anew, each cell once. Only the weapon's own shape can be scaled.</summary>
    public void RebuildOccupiedCells(
        EnemyFieldEffectShapeType shapeType, BackpackPlacementData? placement, GridSize fieldSize, List<GridCoord> cells,
        int scaleMultiplier = 1)
    {
        // Cleared first, so a placement without a shape leaves an empty list, not the last result.
        cells.Clear();
        if (placement?.item?.shape?.occupiedCells is not { } shapeCells) return;
        var origin = placement.origin;
        switch (shapeType)
        {
            case EnemyFieldEffectShapeType.Horizontal:
                for (var x = 0; x < fieldSize.width; x++) Add(new GridCoord(x, origin.y), fieldSize, cells);
                break;
            case EnemyFieldEffectShapeType.Vertical:
                for (var y = 0; y < fieldSize.height; y++) Add(new GridCoord(origin.x, y), fieldSize, cells);
                break;
            default:
                // A multiplier of 1 or less leaves the shape as it is.
                if (scaleMultiplier > 1) AddScaled(shapeCells, origin, scaleMultiplier, fieldSize, cells);
                else
                {
                    for (var i = 0; i < shapeCells.Count; i++) Add(origin + shapeCells[i], fieldSize, cells);
                }

                break;
        }
    }

    /// <summary>Grows every cell about the middle of the shape and takes all cells that it touches.</summary>
    private static void AddScaled(
        List<GridCoord> shapeCells, GridCoord origin, int scale, GridSize fieldSize, List<GridCoord> cells)
    {
        if (shapeCells.Count == 0) return;
        var (minX, minY) = (int.MaxValue, int.MaxValue);
        var (maxX, maxY) = (int.MinValue, int.MinValue);
        foreach (var cell in shapeCells)
        {
            (minX, minY) = (Math.Min(minX, cell.x), Math.Min(minY, cell.y));
            (maxX, maxY) = (Math.Max(maxX, cell.x + 1), Math.Max(maxY, cell.y + 1));
        }

        // Edges, not cell indices, give the middle: cells 0 and 1 span 0 to 2, with the centre at
        // 1. Scaled by 2 they become the four cells from -1 to 2.
        var (centreX, centreY) = ((minX + maxX) * 0.5f, (minY + maxY) * 0.5f);
        foreach (var cell in shapeCells)
        {
            var (fromX, toX) = Scale(cell.x, centreX, scale);
            var (fromY, toY) = Scale(cell.y, centreY, scale);
            for (var x = fromX; x < toX; x++)
            {
                for (var y = fromY; y < toY; y++) Add(origin + new GridCoord(x, y), fieldSize, cells);
            }
        }
    }

    /// <summary>
    /// Returns a half-open range, rounded outwards. A single cell 0 has its centre at 0.5; scaled
    /// by 2 it spans -0.5 to 1.5, which gives -1 to 2 and so the cells -1, 0 and 1.
    /// </summary>
    private static (int From, int To) Scale(int low, float centre, int scale) =>
        (Numbers.FloorToInt((low - centre) * scale + centre), Numbers.CeilToInt((low + 1 - centre) * scale + centre));

    private static void Add(GridCoord cell, GridSize fieldSize, List<GridCoord> cells)
    {
        // Rounding outwards lets neighbours overlap, so a cell may be offered twice.
        if (fieldSize.Contains(cell) && !cells.Contains(cell)) cells.Add(cell);
    }
}
