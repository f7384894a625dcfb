/*
 * Pins down the small value types of the grid and the merge and copy rules of backpack items. The
 * tests build plain objects and share no state.
 */
using Tindervale.Gameplay.Core;
using Xunit;

namespace Tindervale.Gameplay.Tests.Core;

public sealed class GridTests
{
    /// <summary>
    /// Cells count from zero, so a 7 by 5 grid ends at (6,4), and 7 or 5 is already outside.
    /// </summary>
    [Theory]
    [InlineData(0, 4, true)]
    [InlineData(6, 0, true)]
    [InlineData(7, 0, false)]
    [InlineData(0, 5, false)]
    [InlineData(-1, 0, false)]
    public void A_size_contains_its_cells_only(int x, int y, bool expected) =>
        Assert.Equal(expected, new GridSize(7, 5).Contains(new GridCoord(x, y)));

    [Fact]
    public void Cells_and_sizes_print_without_blanks()
    {
        Assert.Equal("(3,-1)", new GridCoord(3, -1).ToString());
        Assert.Equal("7x5", new GridSize(7, 5).ToString());
    }

    /// <summary>
    /// Tier 3 still merges and tier 4 does not. Ids are compared with case, and items one tier
    /// apart are refused even when their ids agree.
    /// </summary>
    [Theory]
    [InlineData("TheBoy", 3, true)]
    [InlineData("TheBoy", 4, false)]
    [InlineData("theboy", 3, false)]
    public void Equal_weapons_merge_below_the_highest_tier(string otherId, int tier, bool expected)
    {
        var item = new BackpackItemData { itemId = "TheBoy", tier = tier };
        Assert.Equal(expected, item.CanMergeWith(new BackpackItemData { itemId = otherId, tier = tier }));
        Assert.False(item.CanMergeWith(new BackpackItemData { itemId = otherId, tier = tier - 1 }));
    }

    [Fact]
    public void A_copy_has_a_shape_of_its_own()
    {
        var item = new BackpackItemData { shape = { occupiedCells = [new GridCoord(0, 1)] } };
        var copy = item.Clone();
        item.shape.occupiedCells.Clear();
        Assert.Equal([new GridCoord(0, 1)], copy.shape.occupiedCells);

        // An item whose shape is null can still be cloned, and the copy gets an empty shape rather
        // than null.
        item.shape = null!;
        Assert.False(item.Clone().shape.HasCells);
    }
}
