using System.Numerics;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Battle.Backpack;

/// <summary>Finds cells of a weapon's shape. A cell's middle lies half a cell from its corner.</summary>
public static class ShapeCells
{
    public static Vector2 MiddleOf(GridCoord cell) => new(cell.x + 0.5f, cell.y + 0.5f);

    /// <summary>The cell whose middle is nearest to a point; the first on a tie, and (0, 0) without cells.</summary>
    public static GridCoord FindNearest(IReadOnlyList<GridCoord>? cells, Vector2 point)
    {
        var nearest = default(GridCoord);
        var least = float.PositiveInfinity;
        for (var i = 0; i < cells?.Count; i++)
        {
            var distance = Vector2.DistanceSquared(MiddleOf(cells[i]), point);
            if (distance < least) (nearest, least) = (cells[i], distance);
        }

        return nearest;
    }

    /// <summary>The cell nearest to the middle of all.</summary>
    public static GridCoord FindMiddle(IReadOnlyList<GridCoord>? cells)
    {
        if (cells is not { Count: > 0 }) return default;
        var sum = Vector2.Zero;
        for (var i = 0; i < cells.Count; i++) sum += MiddleOf(cells[i]);
        return FindNearest(cells, sum / cells.Count);
    }
}
