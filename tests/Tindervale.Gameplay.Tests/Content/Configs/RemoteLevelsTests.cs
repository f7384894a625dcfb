using System.Globalization;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core.Levels;
using Xunit;

namespace Tindervale.Gameplay.Tests.Content.Configs;

public sealed class RemoteLevelsTests
{
    [Theory]
    [InlineData(" ", "Remote level JSON is empty.")]
    [InlineData("[]", "Remote level JSON root must be an object.")]
    [InlineData("{}", "Remote level JSON has no schemaVersion.")]
    [InlineData("""{"schemaVersion":2}""", "Unsupported remote level JSON schemaVersion: 2.")]
    [InlineData("""{"schemaVersion":1.4}""", "Unsupported remote level JSON schemaVersion: 1.4.")]
    [InlineData("""{"schemaVersion":1,"levels":{}}""", "Remote level JSON has no levels array.")]
    [InlineData("""{"schemaVersion":1,"levels":[3]}""", "Remote level JSON has no level entries.")]
    public void A_document_of_another_form_is_refused_with_the_reason(string json, string expected)
    {
        Assert.False(LevelDatabaseUrlJsonParser.TryParseRemoteRoot(json, out var document, out var error));
        Assert.Null(document);
        Assert.Equal(expected, error);
    }

    [Theory]
    [InlineData("no JSON")]
    [InlineData("""{"schemaVersion":1,"levels":[{}]} trailing""")]
    [InlineData("""{"schemaVersion":1,"levels":[{"startCurrency":99999999999}]}""")]
    [InlineData("""{"schemaVersion":1,"levels":[{"data":[{"hp":{}}]}]}""")]
    [InlineData("""{"schemaVersion":1,"configVersion":"new","levels":[{}]}""")]
    public void What_the_reader_cannot_take_refuses_the_document(string json)
    {
        Assert.False(LevelDatabaseUrlJsonParser.TryParseRemoteRoot(json, out _, out var error));
        Assert.Contains("Exception", error!, StringComparison.Ordinal);
    }

    [Fact]
    public void Levels_keep_their_order_and_the_document_its_labels()
    {
        Assert.True(LevelDatabaseUrlJsonParser.TryParseRemoteRoot(
            """
            {"schemaVersion":"1","configVersion":"7","balanceId":"winter","updatedAt":"2026-01-02T03:04:05Z",
             "levels":[3,"x",{"LEVELID":"b","unknown":1},{"levelId":"a"}]}
            """,
            out var document,
            out _));
        Assert.Equal(["b", "a"], document.levels.Select(level => level.levelId));
        Assert.Equal((1, 7, "winter", "2026-01-02T03:04:05Z"), (document.schemaVersion, document.configVersion, document.balanceId, document.updatedAt));
        Assert.Empty(document.levels[1].data);
    }

    [Theory]
    [InlineData("2.5", 2)]
    [InlineData("3.5", 4)]
    [InlineData("\"3.5\"", 4)]
    [InlineData("\" 12 \"", 12)]
    [InlineData("\"abc\"", 0)]
    [InlineData("\"\"", 0)]
    [InlineData("true", 0)]
    [InlineData("null", 0)]
    public void Badly_typed_whole_numbers_do_no_harm(string value, int expected) =>
        Assert.Equal(expected, ReadRow($"\"Count_01\":{value}").Count_01);

    [Theory]
    [InlineData("\"0.75\"", 0.75f)]
    [InlineData("1", 1f)]
    [InlineData("\"0,75\"", 0f)]
    [InlineData("\"Infinity\"", 0f)]
    [InlineData("1e99", 0f)]
    public void Decimal_numbers_have_a_point_whatever_the_system_says(string value, float expected)
    {
        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("") { NumberFormat = { NumberDecimalSeparator = ",", NumberGroupSeparator = "." } };
        try
        {
            Assert.Equal(expected, ReadRow($"\"firstExitDelay\":{value}").firstExitDelay);
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void Retired_weapons_are_replaced_in_every_place()
    {
        var level = ReadLevel(
            """
            {"startItem":"general","data":[null,{"shopSlot2":"MECHANIC","shopAvailableList":"Sniper, Mechanic",
              "shopUnavailableWeaponIds":["Marine"]}]}
            """);
        var row = level.data[1];
        Assert.Equal(("DamageFlag", "SpeedFlag", "Sniper, SpeedFlag"), (level.startItem, row.shopSlot2, row.shopAvailableList));
        Assert.Equal(["Sniper", "SpeedFlag"], row.shopAvailableWeaponIds);
        Assert.Empty(row.shopUnavailableWeaponIds);
    }

    [Theory]
    [InlineData("""[{"levelId":"a"},3,{"levelId":"b"}]""", "a b", null)]
    [InlineData("""{"levels":[{"levelId":"a"}],"other":[{"levelId":"b"}]}""", "a", null)]
    [InlineData("""{"x":[{"levelId":"a"}],"y":{"levels":[{"levelId":"b"}]},"z":{"levelId":"c"},"w":5}""", "a b c", null)]
    [InlineData("\"text\"", "", "Unsupported root JSON type: String")]
    [InlineData("[]", "", "No level entries were parsed from JSON.")]
    [InlineData("", "", "JSON is empty.")]
    public void Tables_without_header_come_in_several_shapes(string json, string ids, string? expected)
    {
        Assert.Equal(expected is null, LevelDatabaseUrlJsonParser.TryParse(json, out var levels, out var error));
        Assert.Equal(expected, error);
        Assert.Equal(ids, string.Join(' ', levels.Select(level => level.levelId)));
    }

    private static WaveRowConfigData ReadRow(string members) => ReadLevel($"{{\"data\":[{{{members}}}]}}").data[0];

    private static LevelConfigData ReadLevel(string json)
    {
        Assert.True(LevelDatabaseUrlJsonParser.TryParseRemoteRoot($"{{\"schemaVersion\":1,\"levels\":[{json}]}}", out var document, out var error), error);
        return document.levels[0];
    }
}
