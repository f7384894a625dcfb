using System.Xml.Linq;
using Tindervale.Gameplay.Core;
using Xunit;

namespace Tindervale.Client.Tests.Art;

/// <summary>Monsters are moved by their parts, places are exchanged for each other, and shots are found by the fighter's id.</summary>
public class WorldDrawingTests
{
    private static readonly string[] s_monsterParts = ["leg-back", "leg-front", "body", "head", "eyes-shut"];

    private static readonly string[] s_themePieces =
    [
        "field", "road-straight", "road-corner", "road-start", "gate", "cloth", "crate", "label-1", "label-2", "chapter", "menu",
    ];

    public static TheoryData<string> Themes => [.. Folders("themes")];

    [Fact]
    public void EveryMonsterHasItsPartsAndPoints()
    {
        var faults = new List<string>();
        foreach (var file in Directory.EnumerateFiles(Path.Combine(Drawings.Root, "monsters"), "*.svg"))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            var parts = XDocument.Load(file).Root!.Elements().Where(e => e.Name.LocalName == "g").ToDictionary(g => (string)g.Attribute("id")!);
            faults.AddRange(s_monsterParts.Where(p => !parts.ContainsKey(p)).Select(p => $"{name}: {p} is missing"));
            faults.AddRange(parts.Where(p => !Drawings.IsPoint(p.Value, "data-pivot")).Select(p => $"{name}: {p.Key} has no pivot"));
            faults.AddRange(parts.Where(p => p.Value.Attribute("data-parent") is { } parent && !parts.ContainsKey(parent.Value))
                .Select(p => $"{name}: {p.Key} hangs on a missing part"));
            if (!Drawings.IsPoint(parts["body"], "data-shoot"))
                faults.Add($"{name}: shots do not know where to hit");
            if ((string?)parts["eyes-shut"].Attribute("data-hidden") != "1")
                faults.Add($"{name}: always asleep");
        }
        Assert.Empty(faults);
    }

    [Theory]
    [InlineData("monsters")]
    [InlineData("effects")]
    public void NothingIsCutOffByItsBox(string folder)
    {
        var faults = new List<string>();
        foreach (var name in Directory.EnumerateFiles(Path.Combine(Drawings.Root, folder), "*.svg").Select(f => Path.GetFileNameWithoutExtension(f)))
        {
            using var bitmap = Drawings.Render($"{folder}/{name}");
            var (right, bottom) = (bitmap.Width - 1, bitmap.Height - 1);
            // The rows of a column's preview lie on top of each other.
            if (name != "column-preview" && (Enumerable.Range(0, right).Any(x => Covered(x, 0) || Covered(x, bottom)) || Enumerable.Range(0, bottom).Any(y => Covered(0, y) || Covered(right, y))))
                faults.Add(name);

            bool Covered(int x, int y) => bitmap.GetPixel(x, y).Alpha > 200;
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void EveryFighterHasItsShot() =>
        Assert.All(Drawings.Constants(typeof(GameConstants.WeaponIds)), id => Assert.True(File.Exists(Path.Combine(Drawings.Root, "effects", $"shot-{id}.svg")), id));

    [Theory]
    [MemberData(nameof(Themes))]
    public void EveryPlaceIsComplete(string theme)
    {
        Assert.All(s_themePieces, piece => Assert.True(File.Exists(Path.Combine(Drawings.Root, "themes", theme, piece + ".svg")), piece));
        var parts = XDocument.Load(Path.Combine(Drawings.Root, "themes", theme, "field.svg")).Root!.Elements().Select(e => (string?)e.Attribute("id"));
        Assert.Contains("ground", parts);
        Assert.Contains("fence", parts);
    }

    [Theory]
    [MemberData(nameof(Themes))]
    public void RoadTilesMeet(string theme)
    {
        using var straight = Drawings.Render($"themes/{theme}/road-straight");
        using var corner = Drawings.Render($"themes/{theme}/road-corner");

        // The road is as wide at the right end of a straight tile as at both ends of a corner, and in its middle.
        var last = straight.Width - 1;
        var end = Covered(i => straight.GetPixel(last, i).Alpha);
        Assert.Equal(end, Covered(i => straight.GetPixel(0, i).Alpha));
        Assert.Equal(end, Covered(i => corner.GetPixel(0, i).Alpha));
        Assert.Equal(end, Covered(i => corner.GetPixel(i, last).Alpha));
        Assert.Equal(last, end.First + end.Last);

        (int First, int Last) Covered(Func<int, byte> alpha)
        {
            var covered = Enumerable.Range(0, last + 1).Where(i => alpha(i) > 128).ToList();
            return (covered[0], covered[^1]);
        }
    }

    private static IEnumerable<string> Folders(string name) =>
        Directory.EnumerateDirectories(Path.Combine(Drawings.Root, name)).Select(f => Path.GetFileName(f));
}
