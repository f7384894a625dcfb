/*
 * Checks the weapon and unit table parsers and the resolver that rewrites Google addresses, using
 * literal JSON and example hosts. The parser tests pass text to TryParse and inspect the records
 * or the error that come out. The resolver tests compare strings, and they rest on the static host
 * names that the static constructor sets before a test body runs.
 */
using Tindervale.Gameplay.Content.TableImport;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Gameplay.Tests.Content.TableImport;

public sealed class TableImportTests
{
    /// <summary>
    /// The resolver compares addresses with these static hosts, so they must be set before the
    /// first test and must match the hosts spelled in the test data.
    /// </summary>
    static TableImportTests() =>
        (GoogleConfigUrlResolver.SpreadsheetHost, GoogleConfigUrlResolver.DriveHost, GoogleConfigUrlResolver.ScriptHost)
        = ("sheets.example", "drive.example", "script.example");

    /// <summary>
    /// The older field names must land in the current ones: criticalEffectBonusCharges in
    /// critBonusEffectCharges, and upgradeProgression in levels. The quoted "1.1" must not make the
    /// parse fail either.
    /// </summary>
    [Fact]
    public void Weapon_tables_of_the_older_form_are_understood()
    {
        Assert.True(WeaponDatabaseJsonParser.TryParse(
            """
            {"weapons":[{"weaponId":"Marine","damageType":"Electric",
              "levels":[{"level":1,"price":14,"stats":{"criticalEffectBonusCharges":3}},{"tier":2,"level":9,"price":28}],
              "upgradeProgression":[{"level":1,"modifiers":[{"path":"stats.damage","operation":"Multiply","value":"1.1"}]}]}]}
            """,
            out var database,
            out var error), error);
        var marine = Assert.Single(database.weapons);
        // An entry without a tier takes its number from level, so the first becomes tier 1. Where
        // both are given tier wins, so the second is tier 2 and not 9.
        Assert.Equal([(1, 14), (2, 28)], marine.tiers.Select(tier => (tier.tier, tier.price)));
        Assert.Equal(3, marine.tiers[0].stats.critBonusEffectCharges);
        Assert.Equal(WeaponProgressionOperation.Multiply, Assert.Single(Assert.Single(marine.levels).modifiers).operation);
    }

    /// <summary>
    /// The parse failures are compared by prefix because details follow the colon. The number 2 as
    /// damageType must fail, while the name "Electric" in the test above is accepted.
    /// </summary>
    [Theory]
    [InlineData("", "Weapon database JSON is empty.")]
    [InlineData("null", "Weapon database JSON produced null result.")]
    [InlineData("""{"weapons":[{"damageType":2}]}""", "Weapon database JSON parse failed: ")]
    [InlineData("{", "Weapon database JSON parse failed: ")]
    public void A_bad_weapon_table_says_why(string json, string expected)
    {
        Assert.False(WeaponDatabaseJsonParser.TryParse(json, out var database, out var error));
        Assert.Null(database);
        Assert.StartsWith(expected, error, StringComparison.Ordinal);
    }

    /// <summary>
    /// Callers may read nested records without null checks, so an explicit null and an absent field
    /// must both end as a filled record, down to the inner passives list. A document without units
    /// gives an empty list.
    /// </summary>
    [Fact]
    public void Enemies_get_the_records_that_their_table_leaves_out()
    {
        Assert.True(UnitTypeDatabaseJsonParser.TryParse(
            """{"units":[{"unitId":"mob","passive":null,"bossAbility":null},{"bossAbility":{"abilityType":"Summoner","passiveCycle":{"passives":null}}}]}""",
            out var database,
            out var error), error);
        Assert.Empty(database.units![0].passive.passives);
        Assert.Equal(3f, database.units[0].bossAbility.disableWeapon.projectileLifetime);
        Assert.Empty(database.units[1].bossAbility.passiveCycle.passives);
        Assert.True(UnitTypeDatabaseJsonParser.TryParse("{}", out database, out _));
        Assert.Empty(database.units!);
    }

    /// <summary>
    /// The old action is matched regardless of case and dropped, and the trimmed new one goes last
    /// in the query but before the fragment, since text after # would not reach the server.
    /// </summary>
    [Theory]
    [InlineData("https://script.example/x?Action=Old&a=1#end", "https://script.example/x?a=1&action=Units#end")]
    [InlineData("https://script.example/x", "https://script.example/x?action=Units")]
    public void An_action_replaces_the_one_before(string url, string expected) =>
        Assert.Equal(expected, GoogleConfigUrlResolver.ResolveAppsScriptActionUrl(url, " Units "));

    /// <summary>
    /// A given sheet name is trimmed, escaped and used instead of a number. Otherwise gid comes
    /// from the query, then from the fragment, then falls back to 0: with gid=3 in the query and
    /// gid=12 in the fragment, 3 wins.
    /// </summary>
    [Theory]
    [InlineData("https://sheets.example/spreadsheets/d/abc/edit#gid=12", null, "gid=12")]
    [InlineData("sheets.example/spreadsheets/d/abc?gid=3#gid=12", null, "gid=3")]
    [InlineData("https://sheets.example/spreadsheets/d/abc", null, "gid=0")]
    [InlineData("https://sheets.example/spreadsheets/d/abc", " Wave table ", "sheet=Wave%20table")]
    public void A_sheet_is_exported_by_number_or_name(string url, string? sheet, string expected) =>
        Assert.Equal(
            "https://sheets.example/spreadsheets/d/abc/gviz/tq?tqx=out:json&" + expected,
            GoogleConfigUrlResolver.ResolveGoogleSheetJsonDownloadUrl(url, sheet));

    [Fact]
    public void Documents_and_folders_are_named_by_address_or_id()
    {
        Assert.Equal("abc", GoogleConfigUrlResolver.ExtractSpreadsheetId(" abc "));
        Assert.Equal("abc", GoogleConfigUrlResolver.ExtractSpreadsheetId("HTTPS://Sheets.Example/spreadsheets/d/abc?x=1"));
        // A full address on another host gives null; it is not mistaken for a bare id such as
        // "abc".
        Assert.Null(GoogleConfigUrlResolver.ExtractSpreadsheetId("https://example.org/spreadsheets/d/abc"));
        Assert.True(GoogleConfigUrlResolver.TryExtractGoogleDriveFolderId("https://drive.example/drive/u/2/folders/f1?usp=x", out var folder));
        Assert.Equal("f1", folder);
        // In a sheet address the id inside the path is swapped and the query stays. Another
        // address gets the id as a spreadsheetId parameter, as the next check shows.
        Assert.Equal(
            "https://sheets.example/spreadsheets/d/new/edit?gid=1",
            GoogleConfigUrlResolver.Resolve("https://sheets.example/spreadsheets/d/old/edit?gid=1", "new"));
        Assert.Equal("https://example.org/run?spreadsheetId=new", GoogleConfigUrlResolver.Resolve("https://example.org/run", "new"));
        // With a null id the one already in the address is kept, and action is put before it. An
        // address outside the script host gives null even when an id is passed.
        Assert.Equal(
            "https://script.example/x?action=DocumentTitle&spreadsheetId=abc",
            GoogleConfigUrlResolver.ResolveDocumentTitleRequestUrl("https://script.example/x?spreadsheetId=abc", null));
        Assert.Null(GoogleConfigUrlResolver.ResolveDocumentTitleRequestUrl("https://example.org/x", "abc"));
    }
}
