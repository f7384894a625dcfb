using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;

namespace Tindervale.Client.Tests.Art;

/// <summary>Icons and interface pieces are found by names made from ids, stretched along their edges and shown in tight places.</summary>
public class InterfaceDrawingTests
{
    private static readonly string s_art = Drawings.Root;

    [Fact]
    public void EveryIdHasItsIcon()
    {
        var names = new List<string>();
        names.AddRange(Drawings.Constants(typeof(GameConstants.CurrencyIds)).Select(id => "currency-" + id));
        names.AddRange(Drawings.Constants(typeof(GameConstants.WeaponIds)).Where(id => id != GameConstants.WeaponIds.ElectricCoil).Select(id => "ability-" + id));
        names.AddRange(Enum.GetValues<WeaponDamageType>().Where(t => t != WeaponDamageType.Unknown).Select(t => "type-" + t));
        names.AddRange(Enum.GetValues<LevelEffectType>().Where(e => e != LevelEffectType.None).Select(e => "effect-" + e));
        names.AddRange(Enum.GetValues<RewardKind>().Where(k => k is not (RewardKind.Currency or RewardKind.WeaponUnlock or RewardKind.MetaCounter)).Select(k => "reward-" + k));

        names.RemoveAll(n => File.Exists(Path.Combine(s_art, "icons", n + ".svg")));
        Assert.Empty(names);
    }

    [Fact]
    public void NoIconIsCutOffByItsBox()
    {
        var faults = new List<string>();
        foreach (var file in Directory.EnumerateFiles(Path.Combine(s_art, "icons"), "*.svg"))
        {
            using var svg = new SKSvg();
            using var bitmap = new SKBitmap(100, 100);
            using (var canvas = new SKCanvas(bitmap))
                canvas.DrawPicture(svg.Load(file)!);
            for (var i = 0; i < 100; i++)
            {
                if (Covered(i, 0) || Covered(i, 99) || Covered(0, i) || Covered(99, i))
                {
                    faults.Add(Path.GetFileNameWithoutExtension(file));
                    break;
                }
            }

            bool Covered(int x, int y) => bitmap.GetPixel(x, y).Alpha > 200;
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void StretchedPiecesKeepAMiddle()
    {
        var faults = new List<string>();
        foreach (var file in Directory.EnumerateFiles(s_art, "*.svg", SearchOption.AllDirectories))
        {
            var root = XDocument.Load(file).Root!;
            if (root.Attribute("data-slice") is not { } slice)
                continue;
            var edges = Numbers(slice.Value);
            var box = Numbers(root.Attribute("viewBox")!.Value);
            if (edges.Length != 4 || edges[0] + edges[2] >= box[2] || edges[1] + edges[3] >= box[3])
                faults.Add($"{Path.GetRelativePath(s_art, file)}: {slice.Value}");
        }
        Assert.Empty(faults);
    }

    private static float[] Numbers(string text) =>
        [.. text.Split(' ').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
}
