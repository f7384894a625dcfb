/*
 * Covers the path from authored weapon assets to the list the game looks weapons up in, along with
 * the messages for bad data. TryGetDatabase hands out the list even when it returns false, so
 * callers must look at the result and not only at the list. Validation stops at its first fault,
 * which lets one test add faults in turn and watch the message change. Definitions come from
 * WeaponDefinitionTests.WithTiers or, in one test, from JSON.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Gameplay.Tests.Core.Weapons;

public sealed class WeaponDatabaseTests
{
    [Fact]
    public void Weapons_are_found_by_their_exact_id()
    {
        var database = DatabaseOf("TheBoy", "Iceman");
        Assert.True(database.TryGetDatabase(out var weapons, out var error), error);
        // The lookup returns the authored definition object itself, so a change to one is seen
        // through the other.
        Assert.Same(database.weapons[1].definition, weapons.FindWeaponDefinition("Iceman"));
        Assert.Null(weapons.FindWeaponDefinition("iceman"));
        Assert.Null(weapons.FindWeaponDefinition(" "));
    }

    [Fact]
    public void Missing_assets_are_left_out_without_a_word()
    {
        var database = DatabaseOf("TheBoy", "Iceman", "Marine");
        // One asset is null and the next has no definition; both are dropped, and the result is
        // still true.
        database.weapons[0] = null!;
        database.weapons[1].definition = null!;
        Assert.True(database.TryGetDatabase(out var weapons, out _));
        Assert.Equal("Marine", Assert.Single(weapons.weapons).weaponId);
    }

    [Fact]
    public void A_bad_database_is_handed_out_with_its_first_fault()
    {
        var database = DatabaseOf("TheBoy", "Iceman", "TheBoy");
        Assert.False(database.TryGetDatabase(out var weapons, out var error));
        Assert.Equal("WeaponDatabaseSO has duplicate weaponId 'TheBoy'.", error);
        Assert.Equal(3, weapons.weapons.Length);

        // The duplicate at index 2 is still there, but the missing tiers at index 1 are met first.
        database.weapons[1].definition.tiers = [];
        Assert.False(database.ValidateDatabase(out error));
        Assert.Equal("WeaponDatabaseSO weaponId 'Iceman' has no tiers.", error);

        // A blank id at index 0 now comes ahead of both earlier faults.
        database.weapons[0].definition.weaponId = " ";
        Assert.False(database.ValidateDatabase(out error));
        Assert.Equal("WeaponDatabaseSO has weapon definition with empty weaponId at index 0.", error);

        // A null database gets the message for having no definitions instead of an exception.
        Assert.False(WeaponDatabaseSO.ValidateDatabase(null, out error));
        Assert.Equal("WeaponDatabaseSO has no weapon definitions.", error);
    }

    [Fact]
    public void An_authored_file_fills_the_database()
    {
        var database = new WeaponDatabaseSO();
        ContentJson.Fill(
            database,
            """
            {"weapons":[{"definition":{"weaponId":"Marine","attackPatternType":"Burst",
              "shape":{"occupiedCells":[{"x":0,"y":0},{"x":1,"y":1}]},
              "tiers":[{"tier":1,"price":14,"stats":{"damage":5,"attackInterval":0.15}}]}}]}
            """,
            "weapons.json");
        Assert.True(database.TryGetDatabase(out var weapons, out var error), error);
        var marine = weapons.FindWeaponDefinition("Marine")!;
        Assert.Equal(WeaponAttackPatternType.Burst, marine.GetResolvedAttackPatternType());
        Assert.Equal(14, marine.GetTierPrice(1, 0));
        Assert.Equal("(1,1)", marine.CreateBackpackItem(1, "id").shape.occupiedCells[1].ToString());
    }

    [Fact]
    public void Authors_are_told_what_an_asset_lacks()
    {
        var asset = new WeaponConfigSO { definition = WeaponDefinitionTests.WithTiers(2) };
        Assert.False(asset.HasDefinitionWarnings);
        asset.definition.tiers[1].stats.attackInterval = 0f;
        Assert.Equal("Tier 2 attackInterval should be greater than 0.", asset.DefinitionStatusMessage);
        // The interval of 0 is still in place, so this also shows that tier numbering is checked
        // before the stats.
        asset.definition.tiers[1].tier = 3;
        Assert.Equal("Tiers should be consecutive and start at 1.", asset.DefinitionStatusMessage);
    }

    /// <summary>
    /// Gives each weapon one tier with a valid interval, so only the ids or later edits can cause a
    /// fault.
    /// </summary>
    private static WeaponDatabaseSO DatabaseOf(params string[] ids) => new()
    {
        weapons = [.. ids.Select(id => new WeaponConfigSO { definition = WeaponDefinitionTests.WithTiers(1, id) })],
    };
}
