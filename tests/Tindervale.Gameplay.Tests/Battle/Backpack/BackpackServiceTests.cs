/*
 * Pins down the rules of the backpack grid: placing, moving, merging, removing, previewing a drop
 * and opening blocked cells. Most tests share a 4 by 3 board whose events are written to a list,
 * so they can check what was announced as well as what changed. Item builds a weapon from cell
 * offsets, and Place puts one on the board and fails the test at once if it does not fit.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;
using static Tindervale.Gameplay.Battle.Backpack.BackpackPlacementFailureReason;

namespace Tindervale.Gameplay.Tests.Battle.Backpack;

public sealed class BackpackServiceTests
{
    private readonly BackpackService _backpack = new(new GridSize(4, 3));
    /// <summary>
    /// Filled by the handlers below in the order of the events. Place adds its entries too, so a
    /// test that uses it must count or skip them.
    /// </summary>
    private readonly List<string> _told = [];

    public BackpackServiceTests()
    {
        _backpack.OnPlacement += result => _told.Add($"placed on {result.occupiedCells.Count}");
        _backpack.OnMove += _ => _told.Add("moved");
        // A merge without a source id is written as coming from the shop.
        _backpack.OnMerge += result => _told.Add($"merged {result.mergeSourceInstanceId ?? "shop"} into {result.mergeTargetInstanceId}");
        _backpack.OnRemove += id => _told.Add($"removed {id}");
    }

    [Fact]
    public void A_placed_weapon_is_a_copy_with_an_id_of_its_own()
    {
        var item = Item("", "A", (0, 0), (1, 0));
        Assert.True(_backpack.TryPlace(item, new GridCoord(1, 1), out _));
        // The caller's item keeps its empty id; the new one, 32 characters long, is given to the
        // stored copy alone.
        Assert.Equal("", item.instanceId);
        Assert.Equal(32, _backpack.Placements[0].item.instanceId.Length);
        // The shape covers (0,0) and (1,0), so from origin (1,1) it takes (1,1) and (2,1) but not
        // (3,1).
        Assert.True(_backpack.TryGetPlacementAt(new GridCoord(2, 1), out _));
        Assert.False(_backpack.TryGetPlacementAt(new GridCoord(3, 1), out _));
        Assert.Equal(["placed on 2"], _told);
    }

    [Fact]
    public void A_weapon_may_move_over_its_own_cells_and_leaves_the_old_ones()
    {
        Place("a", "A", (0, 0), (0, 0), (1, 0));
        // The weapon goes from (0,0) and (1,0) to (1,0) and (2,0). Its own cell (1,0) must not
        // count as an overlap, and (0,0) must become free.
        Assert.True(_backpack.TryMove("a", new GridCoord(1, 0), out _));
        Assert.False(_backpack.TryGetPlacementAt(default, out _));
        Assert.True(_backpack.TryGetPlacementAt(new GridCoord(2, 0), out _));
        Assert.False(_backpack.TryMove("b", default, out var result));
        Assert.Equal(MissingItem, result.failureReason);
        Assert.True(_backpack.TryRemove("a"));
        Assert.False(_backpack.TryRemove("a"));
        // The shape's only cell is (1,0), so origin (0,0) stands for the cell beside it. The
        // search returns the origin, not the covered cell.
        Assert.True(_backpack.TryFindFreeOriginForItem(Item("", "A", (1, 0)), out var origin));
        Assert.Equal(default, origin);
        // The move of an unknown id and the second removal failed, and neither raised an event.
        Assert.Equal(["placed on 2", "moved", "removed a"], _told);
    }

    [Fact]
    public void Equal_weapons_merge_into_the_one_below_and_nothing_else_may_take_its_place()
    {
        Place("a", "A", (0, 0), (0, 0));
        Place("b", "A", (2, 0), (0, 0));
        // Placing or moving onto an equal weapon is refused as an overlap; only TryMerge joins two
        // of them.
        Assert.False(_backpack.TryPlace(Item("", "A", (0, 0)), default, out var result));
        Assert.Equal(Overlap, result.failureReason);
        Assert.False(_backpack.TryMove("b", default, out _));

        // The id "b" names the source, which leaves the board in the merge. A copy is passed, as a
        // drag would hand over an item apart from its placement.
        Assert.True(_backpack.TryMerge(_backpack.Placements[1].item.Clone(), default, "b", out result));
        Assert.True(result.HasMergeRuntimePair);
        var offered = Item("", "A", (0, 0));
        // The first merge brought "a" to tier 2, so the offered weapon must have tier 2 as well.
        offered.tier = 2;
        Assert.True(_backpack.TryMerge(offered, default, null, out result));
        Assert.False(result.HasMergeRuntimePair);
        var left = Assert.Single(_backpack.Placements);
        // The target keeps its id and its cell and has risen from tier 1 to 3 in two merges.
        Assert.Equal(("a", 3, default(GridCoord)), (left.item.instanceId, left.item.tier, left.origin));
        // Skips the two entries from Place. The source's disappearance is told by the merge alone,
        // without a "removed b".
        Assert.Equal(["merged b into a", "merged shop into a"], _told.Skip(2));
    }

    [Theory]
    [InlineData(0f, 2, 3)]
    [InlineData(1f, 1, 3)]
    [InlineData(1f, 2, 4)]
    [InlineData(1f, 3, 4)]
    public void Perks_can_raise_a_merge_by_one_more_tier(float chance, int tier, int expected)
    {
        // A chance of 1 makes the extra tier certain and 0 rules it out, so the results do not
        // hang on luck. Tier 1 then becomes 3, while tier 3 stops at 4.
        _backpack.BindGlobalPerkCombatStatsProvider(() => new GlobalPerkCombatStats { extraMergeLevelUpChance = chance });
        Place("a", "A", (0, 0), (0, 0));
        _backpack.Placements[0].item.tier = tier;
        var dragged = Item("", "A", (0, 0));
        dragged.tier = tier;
        Assert.True(_backpack.TryMerge(dragged, default, null, out _));
        Assert.Equal(expected, _backpack.Placements[0].item.tier);
        // Two weapons of the top tier do not merge, perk or not, and the drop counts as a plain
        // overlap.
        dragged.tier = 4;
        _backpack.Placements[0].item.tier = 4;
        Assert.False(_backpack.TryMerge(dragged, default, null, out var result));
        Assert.Equal(Overlap, result.failureReason);
    }

    // The grid: weapon A on (0,0) and (1,0), another A on (0,1) and (1,1), B on (2,0), a blocked cell at (2,1).
    [Theory]
    [InlineData(0, 0, "00 01", None, "a")]
    [InlineData(0, 0, "01 00", None, "b")]
    [InlineData(1, 0, "00 10", None, "a")]
    [InlineData(1, 1, "00 10", None, "b")]
    [InlineData(2, 0, "00 01", Blocked, null)]
    [InlineData(2, 0, "00 10", Overlap, null)]
    [InlineData(-1, 0, "00 10", OutOfBounds, null)]
    [InlineData(3, 0, "00", None, null)]
    [InlineData(3, 2, "", InvalidShape, null)]
    public void A_drop_merges_fits_or_fails_in_this_order(int x, int y, string shape, BackpackPlacementFailureReason reason, string? partner)
    {
        // The rows show which rule wins. Covering one cell each of "a" and "b", the drop goes to
        // the partner under the shape's first listed cell. A partner beats an overlap with "c" and
        // a blocked cell, and a blocked cell beats an overlap. Leaving the board beats even a
        // partner: from (-1,0) the second cell lies on "a", yet the result is OutOfBounds.
        Place("a", "A", (0, 0), (0, 0), (1, 0));
        Place("b", "A", (0, 1), (0, 0), (1, 0));
        Place("c", "B", (2, 0), (0, 0));
        _backpack.SetBlockedCells([new GridCoord(2, 1)], 5);
        // Each pair of digits is one cell offset, so "10" means (1,0); an empty text gives a shape
        // without cells.
        var cells = shape.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(xy => (xy[0] - '0', xy[1] - '0'));
        var preview = _backpack.BuildDragPreview(Item("", "A", [.. cells]), new GridCoord(x, y), null);
        Assert.Equal((reason, partner), (preview.failureReason, preview.mergeCandidate?.instanceId));
        // The needed overlap stays 0 for a drop that leaves the board or has no shape.
        Assert.Equal(reason is OutOfBounds or InvalidShape ? 0f : 1f, preview.requiredMergeOverlap);
    }

    [Fact]
    public void A_partner_covered_too_little_is_shown_as_wrong()
    {
        var backpack = new BackpackService(new BackpackStateData { gridSize = new GridSize(4, 1), mergeMinOverlapCells = 2f });
        backpack.TryPlace(Item("a", "A", (0, 0), (1, 0)), default, out _);
        // The drop covers (1,0) and (2,0) and shares only (1,0) with "a". That is one cell where
        // two are asked for, so the shared cell is invalid and the free one valid.
        var preview = backpack.BuildDragPreview(Item("", "A", (0, 0), (1, 0)), new GridCoord(1, 0), null);
        Assert.True(preview.HasInsufficientMergeOverlap);
        Assert.Equal(Overlap, preview.failureReason);
        Assert.Equal([new GridCoord(2, 0)], preview.validCells);
        Assert.Equal([new GridCoord(1, 0)], preview.invalidCells);
    }

    [Fact]
    public void Blocked_cells_open_once()
    {
        // Of these four, the repeated cell counts once and (9,9) is outside the board, which
        // leaves two. The negative price becomes 0.
        _backpack.SetBlockedCells([default, default, new GridCoord(9, 9), new GridCoord(1, 1)], -5);
        Assert.Equal((2, 0), (_backpack.BlockedCells.Count, _backpack.BlockedCellUnlockCost));
        Assert.True(_backpack.TryUnlockCell(default));
        Assert.False(_backpack.TryUnlockCell(default));
        // The refused second try must not raise the count.
        Assert.Equal(1, _backpack.OpenedBlockedCellCount);
        Assert.Equal([new GridCoord(1, 1)], _backpack.CreateSnapshot().blockedCells);
    }

    [Fact]
    public void A_restored_board_forgives_what_does_not_fit()
    {
        // The cell (50,0) is off the board and the placement added next is null. Both are passed
        // over without an exception, and the count of opened cells is taken as saved.
        var state = new BackpackStateData { blockedCells = [new GridCoord(50, 0), default], openedBlockedCellCount = 3 };
        state.placements.Add(null!);
        var backpack = new BackpackService(state);
        Assert.Equal((1, 3, 0), (backpack.BlockedCells.Count, backpack.OpenedBlockedCellCount, backpack.Placements.Count));
        // The snapshot still counts both blocked cells, so the one that does not fit is not lost
        // when the state is saved again.
        Assert.Equal(2, backpack.CreateSnapshot().blockedCells.Count);
    }

    private static BackpackItemData Item(string instanceId, string itemId, params (int X, int Y)[] cells) => new()
    {
        instanceId = instanceId,
        itemId = itemId,
        shape = new ShapeLayoutData { occupiedCells = [.. cells.Select(cell => new GridCoord(cell.X, cell.Y))] },
    };

    private void Place(string instanceId, string itemId, (int X, int Y) origin, params (int X, int Y)[] cells) =>
        Assert.True(_backpack.TryPlace(Item(instanceId, itemId, cells), new GridCoord(origin.X, origin.Y), out _));
}
