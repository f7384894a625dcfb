using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core;
using Xunit;

namespace Tindervale.Gameplay.Tests.Content.Configs;

public sealed class RemoteLayoutsTests
{
    [Theory]
    [InlineData("""{"schemaVersion":1}""", "Remote layout JSON has no layouts array.")]
    [InlineData("""{"schemaVersion":1,"layouts":[]}""", "Remote layout JSON has no layout entries.")]
    [InlineData("""{"schemaVersion":1,"layouts":[{"fieldLayoutId":"A"},null]}""", "Remote layout JSON contains null layout at index 1.")]
    [InlineData("""{"schemaVersion":1,"layouts":[{"fieldLayoutId":" "}]}""", "Remote layout JSON contains layout without fieldLayoutId at index 0.")]
    [InlineData("""{"schemaVersion":1,"layouts":[{"fieldLayoutId":"A1"},{"fieldLayoutId":"a1"},{"fieldLayoutId":"A1"}]}""",
        "Remote layout JSON contains duplicate fieldLayoutId 'A1'.")]
    public void One_bad_layout_refuses_the_document(string json, string expected)
    {
        Assert.False(LayoutRemoteConfigJsonParser.TryParseRemoteRoot(json, out var document, out var error));
        Assert.Null(document);
        Assert.Equal(expected, error);
    }

    [Fact]
    public void An_element_that_is_no_layout_refuses_the_document()
    {
        Assert.False(LayoutRemoteConfigJsonParser.TryParseRemoteRoot("""{"schemaVersion":1,"layouts":[5]}""", out _, out var error));
        Assert.Contains("Exception", error!, StringComparison.Ordinal);
    }

    [Fact]
    public void Layouts_may_stand_under_an_older_name_and_leave_members_out()
    {
        Assert.True(LayoutRemoteConfigJsonParser.TryParseRemoteRoot(
            """
            {"schemaVersion":1,"layouts":"moved","fieldLayouts":[{"fieldLayoutId":"lane","size":{"width":7,"height":5},"path":null,
              "blockedBackpackCells":[{"x":1,"y":4}],"startWeapons":[{"weaponId":"TheBoy","origin":{"x":2,"y":3}}]}]}
            """,
            out var document,
            out _));
        var layout = Assert.Single(document.layouts);
        Assert.Equal(new GridSize(7, 5), layout.size);
        Assert.Empty(layout.path);
        Assert.Equal([new GridCoord(1, 4)], layout.blockedBackpackCells);
        Assert.Equal((1, new GridCoord(2, 3)), (layout.startWeapons[0].tier, layout.startWeapons[0].origin));
    }
}
