using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Battle.Backpack;

/// <summary>Finds the cells around a weapon that its aura reaches.</summary>
public sealed class NeighbourCells
{
    private readonly HashSet<GridCoord> _touched = [];
    private readonly List<GridCoord> _found = [];

    /// <summary>Each cell of the grid that shares an edge with the weapon, once. The next call reuses the list.</summary>
    public IReadOnlyList<GridCoord> Find(IReadOnlyList<GridCoord> shape, GridCoord origin, GridSize gridSize)
    {
        _touched.Clear();
        _found.Clear();
        for (var i = 0; i < shape.Count; i++) _touched.Add(origin + shape[i]);
        for (var i = 0; i < shape.Count; i++)
        {
            foreach (var side in BackpackAuraResolver.Sides)
            {
                var neighbour = origin + shape[i] + side;
                if (gridSize.Contains(neighbour) && _touched.Add(neighbour)) _found.Add(neighbour);
            }
        }

        return _found;
    }
}
