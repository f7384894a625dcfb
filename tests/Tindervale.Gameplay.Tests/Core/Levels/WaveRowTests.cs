/*
 * Checks how a wave row answers for its unit slots, including rows written with the older
 * single-unit fields, and how a level splits its comma-separated weapon lists. Rows are built in
 * memory and asked directly; the lists are filled by RefreshParsedData, which must run before they
 * are read.
 */
using Tindervale.Gameplay.Core.Levels;
using Xunit;

namespace Tindervale.Gameplay.Tests.Core.Levels;

public sealed class WaveRowTests
{
    /// <summary>
    /// A first slot of blanks counts as unset, so unitId, quantity and hp answer for slot 0.
    /// </summary>
    [Fact]
    public void A_row_of_the_older_form_stands_in_for_its_blank_first_slot()
    {
        var row = new WaveRowConfigData { UnitID_01 = "  ", unitId = "mob", quantity = 5, hp = 40 };
        Assert.True(row.TryGetSlot(0, out var unitId, out var count, out var hp));
        Assert.Equal(("mob", 5, 40), (unitId, count, hp));
        Assert.Equal(1, row.GetResolvedCycleCount());
    }

    [Fact]
    public void Slots_answer_as_they_were_authored()
    {
        var row = new WaveRowConfigData { UnitID_01 = "a", UnitID_06 = "f", Count_06 = 2, HP_06 = 9 };
        Assert.Equal(0, row.GetResolvedCycleCount());
        Assert.True(row.TryGetSlot(5, out var unitId, out var count, out var hp));
        Assert.Equal(("f", 2, 9), (unitId, count, hp));
        // An unset slot within range still returns true with a null id, so callers must check the
        // id too. False means that the index lies outside 0 to 5.
        Assert.True(row.TryGetSlot(3, out unitId, out _, out _));
        Assert.Null(unitId);
        foreach (var beyond in (int[])[-1, 6])
        {
            Assert.False(row.TryGetSlot(beyond, out unitId, out count, out hp));
            Assert.Equal((null, 0, 0), (unitId, count, hp));
        }
    }

    [Fact]
    public void A_row_without_name_is_named_by_its_place() =>
        Assert.Equal("round_2_wave_3", new WaveRowConfigData { roundId = 2, waveId = 3 }.GetDebugRowId());

    [Theory]
    [InlineData(" Sniper, ,TheBoy ,", new[] { "Sniper", "TheBoy" })]
    [InlineData(" , ", new string[0])]
    [InlineData(null, new string[0])]
    public void Weapon_lists_lose_blanks_and_empty_entries(string? list, string[] expected)
    {
        // The null row checks that the refresh passes over gaps in the data instead of throwing.
        var level = new LevelConfigData { data = [new WaveRowConfigData { shopUnavailableList = list }, null!] };
        level.RefreshParsedData();
        Assert.Equal(expected, level.data[0].shopUnavailableWeaponIds);
    }
}
