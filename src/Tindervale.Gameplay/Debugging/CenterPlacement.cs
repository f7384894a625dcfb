/*
 * Tries the cells of the backpack grid as origins, starting near the one that would centre the
 * item's bounding box, and stops at the first that the backpack accepts. The order is worked out
 * separately from the placing, so it can be had without changing a backpack.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Debugging;

/// <summary>Puts an item where the backpack has room, as near to its middle as possible.</summary>
public static class CenterPlacement
{
    public static bool TryPlaceNearCenter(
        BackpackService backpack, BackpackItemData item, out GridCoord origin, out BackpackPlacementValidationResult validationResult)
    {
        validationResult = new BackpackPlacementValidationResult();
        foreach (var candidate in BuildCenterFirstOrigins(backpack.GridSize, item))
        {
            // A success has already placed the item, so the search must end here. If all
            // candidates fail, the caller gets the result of the last one tried.
            if (!backpack.TryPlace(item, candidate, out validationResult)) continue;
            origin = candidate;
            return true;
        }

        origin = default;
        return false;
    }

    /// <summary>All cells of the grid. Of two that are equally far the upper one comes first, then the left one.</summary>
    public static IReadOnlyList<GridCoord> BuildCenterFirstOrigins(GridSize grid, BackpackItemData? item)
    {
        var center = BuildPreferredCenterOrigin(grid, item);
        return
        [
            .. Enumerable.Range(0, grid.width * grid.height)
                .Select(i => new GridCoord(i % grid.width, i / grid.width))
                .OrderBy(cell => SquaredDistance(cell, center)).ThenByDescending(static cell => cell.y).ThenBy(static cell => cell.x),
        ];
    }

    private static GridCoord BuildPreferredCenterOrigin(GridSize grid, BackpackItemData? item)
    {
        // An item without cells is treated as a single cell at (0, 0).
        IReadOnlyList<GridCoord> cells = item?.shape is { HasCells: true } shape ? shape.occupiedCells : [default];
        var (minX, minY) = (cells.Min(static cell => cell.x), cells.Min(static cell => cell.y));
        var width = cells.Max(static cell => cell.x) - minX + 1;
        var height = cells.Max(static cell => cell.y) - minY + 1;
        // In a 6x5 grid a 2x2 shape starting at (0, 0) gets (2, 1); if its cells start at x = 1,
        // the origin moves left to (1, 1). The result may lie outside the grid, as it only serves
        // to measure distances.
        return new GridCoord(Math.Max(0, (grid.width - width) / 2) - minX, Math.Max(0, (grid.height - height) / 2) - minY);
    }

    private static int SquaredDistance(GridCoord a, GridCoord b) => (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);
}
