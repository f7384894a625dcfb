using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Battle.Backpack;

/// <summary>A weapon in its place. The field names are those of the run's checkpoint.</summary>
public sealed class BackpackPlacementData
{
    public BackpackItemData item = new();
    public GridCoord origin;

    public GridCoord GetAbsoluteCell(int cellIndex) => origin + item.shape.occupiedCells[cellIndex];

    public BackpackPlacementData Clone() => new() { item = item?.Clone() ?? new BackpackItemData(), origin = origin };
}

/// <summary>The whole board: kept in the run's checkpoint, and handed out as a snapshot.</summary>
public sealed class BackpackStateData
{
    public GridSize gridSize = new(5, 7);

    /// <summary>In the order they were placed.</summary>
    public List<BackpackPlacementData> placements = [];

    /// <summary>Cells that can still be opened.</summary>
    public List<GridCoord> blockedCells = [];

    /// <summary>Cells that this layout does not have.</summary>
    public List<GridCoord> unavailableCells = [];

    public int blockedCellCount;

    /// <summary>Run currency for opening one cell.</summary>
    public int blockedCellUnlockCost;

    public int openedBlockedCellCount;

    /// <summary>How many cells a weapon must lie on another to merge with it.</summary>
    public float mergeMinOverlapCells = 1f;

    public BackpackStateData Clone() => new()
    {
        gridSize = gridSize,
        placements = placements?.ConvertAll(placement => placement?.Clone() ?? new BackpackPlacementData()) ?? [],
        blockedCells = [.. blockedCells ?? []],
        unavailableCells = [.. unavailableCells ?? []],
        blockedCellCount = blockedCellCount,
        blockedCellUnlockCost = blockedCellUnlockCost,
        openedBlockedCellCount = openedBlockedCellCount,
        mergeMinOverlapCells = mergeMinOverlapCells,
    };
}
