/*
 * Checks the perk table itself: how its numbers are written for players, which kinds count as
 * percentages, how it is filled from JSON and which faults validation reports. The formatting
 * tests call static methods of PerkDatabaseData. The loading test fills a PerkDatabaseSO,
 * validates it and then reads weights, texts and increments back through its Database.
 */
using System.Reflection;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;

namespace Tindervale.Gameplay.Tests.Progression.Perks;

public sealed class PerkDatabaseTests
{
    [Theory]
    [InlineData(2.99995f, "3")]
    [InlineData(2.5f, "2.5")]
    [InlineData(1f / 3f, "0.333")]
    [InlineData(-1.00001f, "-1")]
    [InlineData(12345678f, "12345678")]
    public void Numbers_are_short(float value, string text) => Assert.Equal(text, PerkDatabaseData.FormatNumber(value));

    [Theory]
    [InlineData(PerkCombatKinds.GlobalWeaponDamagePercentIncrease, 0.07f, "+7%", "7")]
    [InlineData(PerkCombatKinds.WeaponSpecificStunOnProjectileHitChance, 0.125f, "+12.5%", "12.5")]
    [InlineData(PerkCombatKinds.GlobalCorrosionArmorReductionPerCharge, 0.003f, "+0.3%", "0.3")]
    [InlineData(PerkCombatKinds.WeaponSpecificBurstShotsIncrease, 2f, "+2", "2")]
    [InlineData(PerkCombatKinds.WeaponSpecificBurstShotsIncrease, 0f, "0", "0")]
    [InlineData("globalweapondamagepercentincrease", 0.07f, "+0.07", "0.07")]
    public void Values_read_as_players_expect(string kind, float value, string signed, string token)
    {
        // Percent kinds are multiplied by 100 and get a percent sign, and a zero gets no plus. The
        // kind must match by exact case: in lower case 0.07 is treated as a plain number.
        Assert.Equal(signed, PerkDatabaseData.FormatValue(kind, value, includePlusSign: true));
        // The token has neither plus nor percent sign, because titles such as "+{incrementValue}%"
        // bring their own.
        Assert.Equal(token, PerkDatabaseData.FormatTokenValue(kind, value));
    }

    [Fact]
    public void There_are_36_kinds_of_which_21_are_percent()
    {
        // GetRawConstantValue works only on constants, so a public static field of another sort in
        // this class would make the test throw.
        string[] kinds = [.. typeof(PerkCombatKinds).GetFields(BindingFlags.Public | BindingFlags.Static).Select(
            field => (string)field.GetRawConstantValue()!)];
        // A new kind changes the first number, and the second too if it is a percentage. Two
        // constants with the same text count once in the first.
        Assert.Equal((36, 21), (kinds.Distinct().Count(), kinds.Count(PerkDatabaseData.IsPercentKind)));
    }

    [Fact]
    public void An_authored_file_fills_the_table()
    {
        var asset = new PerkDatabaseSO();
        ContentJson.Fill(
            asset,
            """
            {"database":{"weaponCategoryWeight":50,"weaponRarityWeights":{"commonWeight":70,"rareWeight":24,"epicWeight":6},
              "epicRarityPresentation":{"label":"EPIC","starCount":3,"starColor":"#FFCC00"},
              "perks":[{"perkTypeId":"damage","perkKind":"WeaponSpecificDamageIncrease","category":"Weapon","selectionWeight":10,
                "capValue":2,"allowedWeaponIds":["TheBoy"],"increments":{"common":0.15,"rare":0.25,"epic":0.4},
                "presentation":{"titleKey":"+{incrementValue}%","descriptionKey":"PERK_DAMAGE"}}]}}
            """,
            "perks.json");
        // The error is passed on as the message of the assertion, so a failing run names the
        // fault.
        Assert.True(asset.ValidateDatabase(out var error), error);
        var table = asset.Database;
        // The JSON does not mention isEnabled, so a perk is enabled unless it is switched off.
        Assert.True(table.HasAnyEnabledPerks);
        Assert.Equal("PERK_DAMAGE", table.GetDescription("damage"));
        Assert.Equal("", table.GetDescription("Damage"));
        // The file sets no weight for global perks, which leaves them at the default of 1.
        Assert.Equal((50, 1), (table.GetCategoryWeight(PerkCategory.Weapon), table.GetCategoryWeight(PerkCategory.Global)));
        Assert.Equal(24, table.GetRarityWeights(PerkCategory.Weapon)?.GetWeight(PerkRarity.Rare));
        Assert.Equal(0.4f, table.perks[0].increments.GetIncrement(PerkRarity.Epic));

        // The check looks at the perks each time it is asked, so switching off the only one shows
        // at once.
        table.perks[0].isEnabled = false;
        Assert.False(table.HasAnyEnabledPerks);
    }

    [Fact]
    public void The_first_fault_of_a_table_is_named()
    {
        Assert.Equal("PerkDatabaseSO has no perk definitions.", FaultOf());
        Assert.Equal("PerkDatabaseSO has null perk definition at index 1.", FaultOf(Perk("a"), null!));
        // Both ids are blank, and the first position is the one reported.
        Assert.Equal("PerkDatabaseSO has perk definition with empty perkTypeId at index 0.", FaultOf(Perk(" "), Perk(" ")));
        // "A" and "a" are different ids; the duplicate is the third entry.
        Assert.Equal("PerkDatabaseSO has duplicate perkTypeId 'a'.", FaultOf(Perk("a"), Perk("A"), Perk("a")));

        static PerkDefinitionData Perk(string id) => new() { perkTypeId = id };
        static string? FaultOf(params PerkDefinitionData[] perks)
        {
            // Validation has to fail here, so FaultOf cannot be used to show that a table is
            // valid.
            Assert.False(PerkDatabaseSO.ValidateDatabase(new PerkDatabaseData { perks = perks }, out var error));
            return error;
        }
    }
}
