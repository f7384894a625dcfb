using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Run;

/// <summary>Finds the cells that an engineer can fill with coils: those on which nothing lies, row by row.</summary>
internal sealed class FreeBackpackCells(BackpackShopDragController board, WeaponRuntimeService weapons)
{
    private readonly List<GridCoord> _free = [];
    private readonly HashSet<GridCoord> _occupied = [];

    /// <summary>Returns the free cells in a list that the next call reuses.</summary>
    public IReadOnlyList<GridCoord> Collect(WeaponRuntime engineer)
    {
        _free.Clear();
        if (board.CurrentBackpackService is not { } backpack) return _free;
        foreach (var placement in weapons.TemporaryBattlePlacements)
        {
            for (var i = 0; i < placement.item.shape.occupiedCells.Count; i++) _occupied.Add(placement.GetAbsoluteCell(i));
        }

        for (var y = 0; y < backpack.GridSize.height; y++)
        {
            for (var x = 0; x < backpack.GridSize.width; x++)
            {
                var cell = new GridCoord(x, y);
                if (!backpack.IsCellBlocked(cell) && !backpack.IsCellUnavailable(cell) && !_occupied.Contains(cell)
                    && !backpack.TryGetPlacementAt(cell, out _)) _free.Add(cell);
            }
        }

        _occupied.Clear();
        return _free;
    }
}
