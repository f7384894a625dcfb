/*
 * Checks how a new backpack is filled at the start of a level, from the field's layout or, without
 * one, from the level's single start item. Each test calls Create and then compares both the
 * placements and the logged errors, since a bad entry is reported and skipped and does not stop
 * the rest.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Tests.Combat;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle.Backpack;

public sealed class BackpackInitializationServiceTests : IDisposable
{
    /// <summary>
    /// "Bare" has no tiers at all, which gives the tests a weapon that is found but cannot be
    /// placed.
    /// </summary>
    private static readonly WeaponDatabaseData s_weapons = new()
    {
        weapons = [TestWeapons.Define("Boy"), TestWeapons.Define("Bare", change: weapon => weapon.tiers = [])],
    };

    private readonly LogRecorder _log = new();

    /// <summary>
    /// Cuts the service's name off each message, so the expected texts hold only what differs.
    /// </summary>
    private IEnumerable<string> Errors => _log.Texts.Select(text => text.Replace("BackpackInitializationService ", ""));

    public void Dispose() => _log.Dispose();

    [Fact]
    public void A_field_brings_its_cells_and_weapons()
    {
        var layout = new FieldLayoutConfigData
        {
            blockedBackpackCells = [new GridCoord(1, 1)], unavailableBackpackCells = [new GridCoord(2, 2)],
            startWeapons =
            [
                Weapon("Boy", 2, 3), Weapon("Boy", 1, 3), Weapon("", 1, 0), Weapon("Nobody", 1, 0), Weapon("Bare", 1, 0),
                Weapon("Boy", 0, 0), Weapon("Boy", 5, 0),
            ],
        };
        // The level names a start item too, at a free cell. The single placement below shows that
        // it is ignored once the field has brought a weapon.
        var backpack = Create(layout, new LevelConfigData { startItem = "Boy", startItemPosition = "0,0" });

        var placed = Assert.Single(backpack.Placements);
        // Both good "Boy" entries want (3,0). The first, of tier 2, gets it, and the second fails
        // with Overlap.
        Assert.Equal((2, new GridCoord(3, 0)), (placed.item.tier, placed.origin));
        Assert.True(backpack.IsCellBlocked(new GridCoord(1, 1)) && backpack.IsCellUnavailable(new GridCoord(2, 2)));
        Assert.Equal(5, backpack.BlockedCellUnlockCost);
        // One message for each rejected entry, in the order of the layout. Entries are counted
        // from 0, so #2 is the third one, with the empty id.
        Assert.Equal(
        [
            "could not place layout start weapon 'Boy' tier 1 at (3,0). FailureReason=Overlap.",
            "skipped layout start weapon #2 because weaponId is empty.",
            "could not place layout start weapon because weaponId 'Nobody' was not found.",
            "could not place layout start weapon 'Bare' because weapon has no configured tiers.",
            "could not place layout start weapon 'Boy' because tier 0 is outside valid range 1..4.",
            "could not place layout start weapon 'Boy' because tier 5 is outside valid range 1..4.",
        ], Errors);
    }

    [Theory]
    [InlineData("3, 4", "(3,4)")]
    [InlineData("3,4,5", null)]
    [InlineData("3", null)]
    [InlineData("a,4", null)]
    [InlineData(null, null)]
    public void Without_weapons_of_the_field_the_level_gives_one(string? position, string? cell)
    {
        var backpack = Create(null, new LevelConfigData { startItem = "Boy", startItemPosition = position });
        // With no placement the left side is null, so a null cell means that the backpack stayed
        // empty.
        Assert.Equal(cell, backpack.Placements.FirstOrDefault()?.origin.ToString());
        // A missing position appears in the message as nothing between the quotes.
        if (cell is null)
            Assert.Equal([$"could not place level start item 'Boy' because startItemPosition '{position}' is invalid. Expected format: x,y."], Errors);
    }

    /// <summary>
    /// The 7 by 5 board has room for all positions used here, so a failure comes from the entry and
    /// not from the edge.
    /// </summary>
    private static BackpackService Create(FieldLayoutConfigData? layout, LevelConfigData level) =>
        new BackpackInitializationService().Create(new GridSize(7, 5), 5, layout, level, s_weapons);

    private static StartLayoutWeaponData Weapon(string id, int tier, int x) =>
        new() { weaponId = id, tier = tier, origin = new GridCoord(x, 0) };
}
