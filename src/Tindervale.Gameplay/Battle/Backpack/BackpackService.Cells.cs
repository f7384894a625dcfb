/*
 * Keeps weapons off two groups of cells: blocked ones, which can be opened one by one, and
 * unavailable ones. Each group lives twice, as a list in the state that gets saved and as a hash
 * set that answers lookups, so a change has to reach both. The setters go through ReplaceCells,
 * while a loaded board fills the sets from its lists in RebuildCellSets. Drop checks ask IsClosed,
 * which joins the two groups.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Battle.Backpack;

// Cells that are locked, and cells that do not exist.
public sealed partial class BackpackService
{
    private readonly HashSet<GridCoord> _blockedCells = [];
    private readonly HashSet<GridCoord> _unavailableCells = [];

    public IReadOnlyCollection<GridCoord> BlockedCells => _blockedCells;

    public IReadOnlyCollection<GridCoord> UnavailableCells => _unavailableCells;

    public int BlockedCellUnlockCost => Math.Max(0, _state.blockedCellUnlockCost);

    /// <summary>Cells opened since the blocked ones were set.</summary>
    public int OpenedBlockedCellCount => Math.Max(0, _state.openedBlockedCellCount);

    public bool IsCellBlocked(GridCoord cell) => _blockedCells.Contains(cell);

    public bool IsCellUnavailable(GridCoord cell) => _unavailableCells.Contains(cell);

    /// <summary>
    /// Replaces the blocked cells and starts the count of opened ones again at zero. Weapons
    /// already on these cells stay, since only later drops are checked.
    /// </summary>
    public void SetBlockedCells(IReadOnlyList<GridCoord>? blockedCells, int unlockCost)
    {
        SetBlockedCellUnlockCost(unlockCost);
        _state.openedBlockedCellCount = 0;
        ReplaceCells(_state.blockedCells, _blockedCells, blockedCells);
        _state.blockedCellCount = _blockedCells.Count;
    }

    public void SetUnavailableCells(IReadOnlyList<GridCoord>? unavailableCells) =>
        ReplaceCells(_state.unavailableCells, _unavailableCells, unavailableCells);

    public void SetBlockedCellUnlockCost(int unlockCost) => _state.blockedCellUnlockCost = Math.Max(0, unlockCost);

    /// <summary>Opens a blocked cell; the caller charges the price.</summary>
    public bool TryUnlockCell(GridCoord cell)
    {
        // The set decides: a cell that is not blocked, or was opened before, returns false and
        // leaves the counters alone.
        if (!_blockedCells.Remove(cell)) return false;
        _state.blockedCells.Remove(cell);
        _state.blockedCellCount = _blockedCells.Count;
        _state.openedBlockedCellCount++;
        return true;
    }

    /// <summary>Blocks the given number of random cells.</summary>
    public void GenerateBlockedCells(int blockedCellCount, int unlockCost)
    {
        var cells = new List<GridCoord>();
        for (var y = 0; y < GridSize.height; y++)
        {
            for (var x = 0; x < GridSize.width; x++) cells.Add(new GridCoord(x, y));
        }

        for (var n = cells.Count; n > 1;)
        {
            // The old n bounds the draw and is then lowered, so cells[n] is the last unsettled
            // cell. With 35 cells the first draw is Range(0, 35) and the swap is with cells[34].
            var k = EngineRandom.Range(0, n--);
            (cells[n], cells[k]) = (cells[k], cells[n]);
        }

        SetBlockedCells(cells.GetRange(0, Math.Clamp(blockedCellCount, 0, cells.Count)), unlockCost);
    }

    private bool IsClosed(GridCoord cell) => IsCellBlocked(cell) || IsCellUnavailable(cell);

    /// <summary>A saved board may name cells that its grid does not have: they stay in the lists but close nothing.</summary>
    private void RebuildCellSets()
    {
        _blockedCells.UnionWith(_state.blockedCells.Where(GridSize.Contains));
        _unavailableCells.UnionWith(_state.unavailableCells.Where(GridSize.Contains));
        // Counts the set and not the list, so three saved cells with one outside the grid give 2.
        _state.blockedCellCount = _blockedCells.Count;
    }

    private void ReplaceCells(List<GridCoord> list, HashSet<GridCoord> set, IReadOnlyList<GridCoord>? cells)
    {
        list.Clear();
        set.Clear();
        foreach (var cell in cells ?? [])
        {
            // Cells outside the grid and repeats are dropped here, which keeps list and set equal.
            if (GridSize.Contains(cell) && set.Add(cell)) list.Add(cell);
        }
    }
}
