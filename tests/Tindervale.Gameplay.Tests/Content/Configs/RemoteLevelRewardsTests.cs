using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core.Levels;
using Xunit;

namespace Tindervale.Gameplay.Tests.Content.Configs;

public sealed class RemoteLevelRewardsTests
{
    [Theory]
    [InlineData("""{"bonus":[]}""", "Remote level rewards and HP JSON has no schemaVersion.")]
    [InlineData("""{"schemaVersion":3,"main":[{"level":1}]}""", "Unsupported remote level rewards and HP JSON schemaVersion: 3.")]
    [InlineData("""{"main":[],"hell":5}""", "Remote level rewards and HP JSON has no valid source sections.")]
    public void A_document_without_a_good_section_is_refused(string json, string expected)
    {
        Assert.False(LevelRewardsAndHpRemoteConfigJsonParser.TryParseRemoteRoot(json, out var document, out var error));
        Assert.Null(document);
        Assert.Equal(expected, error);
    }

    [Fact]
    public void A_broken_section_leaves_the_others_of_use()
    {
        var document = Read("""{"main":{"entries":[{"level":1}]},"hell":[{"level":3},{"level":3}]}""");
        Assert.True(document.TryGetEntries("main", out _, out _));
        Assert.False(document.TryGetEntries("hell", out _, out var error));
        Assert.Equal("Section 'hell' contains duplicate entry for level 3.", error);
        Assert.False(document.TryGetEntries("sewage", out _, out error));
        Assert.Equal("", error);
    }

    [Theory]
    [InlineData("\"level\":0,\"levelNumber\":5", 5)]
    [InlineData("\"level\":\"7\"", 7)]
    [InlineData("\"level\":2.5", 3)]
    [InlineData("\"level\":\"x\",\"levelNumber\":\"4.5\"", 5)]
    public void Level_numbers_come_in_several_forms(string members, int expected)
    {
        var document = Read($"{{\"main\":[{{{members},\"resultRewardId1\":\"currency.soft\",\"resultRewardAmount1\":\"abc\"}}]}}");
        var entry = Assert.Single(document.main);
        Assert.Equal((expected, "currency.soft", 0, ""), (entry.levelNumber, entry.resultRewardId1, entry.resultRewardAmount1, entry.resultRewardId2));
    }

    [Theory]
    [InlineData("\"levelEffects\":\"BlockPoison, blockslow,\"", new[] { LevelEffectType.BlockPoison, LevelEffectType.BlockSlow })]
    [InlineData("\"levelEffects\":[1,\"LevelEffectType.BlockCorrosion\",null,0]", new[] { LevelEffectType.BlockElectrified, LevelEffectType.BlockCorrosion })]
    [InlineData("\"levelEffects\":\"Tindervale.Gameplay.Levels.LevelEffectType.BlockSlow\"", new[] { LevelEffectType.BlockSlow })]
    [InlineData("\"levelBanEffects\":null,\"levelEffects\":2", new LevelEffectType[0])]
    [InlineData("\"levelBanEffects\":2", new[] { LevelEffectType.BlockPoison })]
    public void Level_effects_come_in_several_forms(string members, LevelEffectType[] expected) =>
        Assert.Equal(expected, Read($"{{\"main\":[{{\"level\":1,{members}}}]}}").main[0].levelEffects);

    [Theory]
    [InlineData("{\"levelNumber\":-1}", "Section 'hell' is invalid. Remote level rewards and HP entry 2 has invalid level number. ")]
    [InlineData("{\"levelNumber\":\"x\"}",
        "Section 'hell' is invalid. Remote level rewards and HP entry 2 has invalid level number. Could not parse 'levelNumber' from value 'x'.")]
    [InlineData("{\"level\":2,\"levelEffects\":5}",
        "Section 'hell' is invalid. Remote level rewards and HP entry 2 has invalid level effects. Unknown level effect value '5'.")]
    [InlineData("{\"level\":2,\"levelEffects\":\"BlockPoison, Fire\"}",
        "Section 'hell' is invalid. Remote level rewards and HP entry 2 has invalid level effects. Unknown level effect value ' Fire'.")]
    [InlineData("{\"level\":2,\"levelEffects\":[\"BlockElectrified,BlockPoison\"]}",
        "Section 'hell' is invalid. Remote level rewards and HP entry 2 has invalid level effects. Unknown level effect value 'BlockElectrified,BlockPoison'.")]
    [InlineData("{\"level\":2,\"levelEffects\":true}",
        "Section 'hell' is invalid. Remote level rewards and HP entry 2 has invalid level effects. Unsupported JSON token type for level effects: Boolean.")]
    [InlineData("null", "Section 'hell' entry 2 must be an object.")]
    public void A_broken_entry_says_where_and_why(string entry, string expected) =>
        Assert.Equal(expected, Read($"{{\"main\":[{{\"level\":1}}],\"hell\":[{{\"level\":1}},{entry}]}}").hellError);

    private static LevelRewardsAndHpRemoteConfigCollectionData Read(string json)
    {
        Assert.True(LevelRewardsAndHpRemoteConfigJsonParser.TryParseRemoteRoot(json, out var document, out var error), error);
        return document;
    }
}
