/*
 * Checks the SVG drawings on disk in four independent tests: general rules for all files, the
 * presence of fighter files, the structure of fighters, and the room they take up. The first,
 * third and fourth collect faults in a list and assert only at the end that it is empty, so one
 * run names many broken files. Fighter files are named by weapon id and tier, and their top-level
 * groups are the parts, described by data attributes.
 */
using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;
using Tindervale.Gameplay.Core;
using Xunit;

namespace Tindervale.Client.Tests.Art;

/// <summary>Goes over all drawings as the game finds them; each check lists every fault with its file.</summary>
public class DrawingTests
{
    private const int MaxSize = 12_000;
    /// <summary>
    /// The highest value allowed for the second number of a body's data-counter.
    /// </summary>
    private const int LowestCounter = 20;

    private static readonly string s_art = Drawings.Root;

    /// <summary>
    /// Compared with local names, so a namespace prefix does not hide an element.
    /// </summary>
    private static readonly HashSet<string> s_forbidden = ["text", "filter", "mask", "style", "image"];

    /// <summary>
    /// The closed list of ids for a fighter's top-level groups. A drawing with a new part fails
    /// until its id is added here.
    /// </summary>
    private static readonly HashSet<string> s_fighterParts =
    [
        "mat", "prop", "cape", "tail", "body", "head", "scarf", "hose", "arm", "weapon", "hand", "tier",
        "eyes-glow", "gun-light", "snow", "green-stone", "wind", "aura", "shine", "lightning", "red-body",
    ];

    /// <summary>What a fighter shows only while a bonus is active.</summary>
    private static readonly Dictionary<string, string[]> s_hiddenParts = new()
    {
        ["Electrician"] = ["eyes-glow", "gun-light"],
        ["Lumberjack"] = ["eyes-glow"],
        ["Iceman"] = ["snow"],
        ["TheBoy"] = ["green-stone"],
        ["Tomahawk"] = ["wind"],
        ["Engineer"] = ["aura"],
        ["Mine"] = ["shine"],
        ["SpeedFlag"] = ["lightning", "shine"],
        ["DamageFlag"] = ["red-body", "shine"],
    };

    [Fact]
    public void EveryDrawingLoadsAndIsSmallAndPlain()
    {
        var faults = new List<string>();
        foreach (var file in Directory.EnumerateFiles(s_art, "*.svg", SearchOption.AllDirectories))
        {
            var name = Path.GetRelativePath(s_art, file);
            if (new FileInfo(file).Length > MaxSize)
                faults.Add($"{name}: larger than {MaxSize} bytes");

            var root = XDocument.Load(file).Root!;
            foreach (var element in root.Descendants().Where(e => s_forbidden.Contains(e.Name.LocalName)))
                faults.Add($"{name}: <{element.Name.LocalName}> is not allowed");

            // Elements without an id drop out here. The list keeps duplicates, which the grouping
            // below needs to find them.
            var ids = root.Descendants().Select(e => (string?)e.Attribute("id")).OfType<string>().ToList();
            foreach (var id in ids.GroupBy(i => i).Where(g => g.Count() > 1))
                faults.Add($"{name}: id {id.Key} is used twice");
            // A use element must point to an id in the same file. The leading # is cut off before
            // the lookup, so #hat looks for hat.
            foreach (var use in root.Descendants().Where(e => e.Name.LocalName == "use"))
                if (!ids.Contains(use.Attribute("href")!.Value[1..]))
                    faults.Add($"{name}: {use.Attribute("href")!.Value} is not drawn");

            using var svg = new SKSvg();
            if (svg.Load(file) is not { } picture || picture.CullRect.IsEmpty)
                faults.Add($"{name}: shows nothing");
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void EveryWeaponHasItsFighterInFourTiers()
    {
        // Pairs each weapon id with tiers 1 to 4, so an id Mine asks for Mine-1.svg to Mine-4.svg.
        var missing = Drawings.Constants(typeof(GameConstants.WeaponIds))
            .SelectMany(id => Enumerable.Range(1, 4), (id, tier) => $"{id}-{tier}")
            .Where(name => !File.Exists(Path.Combine(s_art, "fighters", name + ".svg")));
        Assert.Empty(missing);
    }

    [Fact]
    public void EveryFighterHasItsPartsAndPoints()
    {
        var faults = new List<string>();
        foreach (var file in Directory.EnumerateFiles(Path.Combine(s_art, "fighters"), "*.svg"))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            var groups = XDocument.Load(file).Root!.Elements().Where(e => e.Name.LocalName == "g").ToList();
            if (groups.Any(g => g.Attribute("id") == null))
                faults.Add($"{name}: a top-level group has no id");
            // Groups without an id are left out, having been reported just above. Two groups with
            // the same id make ToDictionary throw, which ends the test at that file.
            var parts = groups.Where(g => g.Attribute("id") != null).ToDictionary(g => g.Attribute("id")!.Value);

            foreach (var (id, part) in parts)
            {
                if (!s_fighterParts.Contains(id))
                    faults.Add($"{name}: unknown part {id}");
                // The cloth and the tier mark are the two parts that need no pivot.
                if (id is not ("mat" or "tier") && !Drawings.IsPoint(part, "data-pivot"))
                    faults.Add($"{name}: {id} has no pivot");
                // A parent must itself be a top-level group with an id in the same drawing.
                if (part.Attribute("data-parent") is { } parent && !parts.ContainsKey(parent.Value))
                    faults.Add($"{name}: {id} hangs on {parent.Value}, which is missing");
            }

            if (!parts.ContainsKey("mat"))
                faults.Add($"{name}: stands on no cloth");
            // The counter is parsed only once IsPoint has accepted it. Its second number is then
            // held to the limit: "40 18" passes, "40 25" is reported.
            if (!parts.TryGetValue("body", out var body) || !Drawings.IsPoint(body, "data-counter"))
                faults.Add($"{name}: body has no data-counter");
            else if (int.Parse(((string)body.Attribute("data-counter")!).Split(' ')[1], CultureInfo.InvariantCulture) > LowestCounter)
                faults.Add($"{name}: in the lowest row its counter is cut off");
            // A fighter may lack a weapon, but one that is drawn needs its muzzle point.
            if (parts.TryGetValue("weapon", out var weapon) && !Drawings.IsPoint(weapon, "data-muzzle"))
                faults.Add($"{name}: weapon has no data-muzzle");
            // Cutting at the last hyphen turns SpeedFlag-3 into SpeedFlag, whose lightning and
            // shine must then carry data-hidden="1". Fighters not in the table have nothing to
            // check; a file name without a hyphen would throw.
            foreach (var hidden in s_hiddenParts.GetValueOrDefault(name[..name.LastIndexOf('-')], []))
                if (!parts.TryGetValue(hidden, out var part) || (string?)part.Attribute("data-hidden") != "1")
                    faults.Add($"{name}: {hidden} is missing or not hidden");
        }
        Assert.Empty(faults);
    }

    /// <summary>
    /// Draws each fighter into a bitmap and looks for visible pixels outside the allowed area.
    /// </summary>
    [Fact]
    public void NoFighterCoversItsNeighbours()
    {
        // Units past the view box's own rim of 20: muzzles to the left, hats above, nothing much elsewhere.
        const float Left = 13, Top = 16, Right = 5, Bottom = 3, Rim = 20;
        var faults = new List<string>();
        foreach (var file in Directory.EnumerateFiles(Path.Combine(s_art, "fighters"), "*.svg"))
        {
            using var svg = new SKSvg();
            var picture = svg.Load(file)!;
            // The four numbers are left, top, width and height. The bitmap takes its size from the
            // last two, so one pixel stands for one unit.
            var box = XDocument.Load(file).Root!.Attribute("viewBox")!.Value.Split(' ')
                .Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
            using var bitmap = new SKBitmap((int)box[2], (int)box[3]);
            using (var canvas = new SKCanvas(bitmap))
                canvas.DrawPicture(picture);

            for (var y = 0; y < bitmap.Height; y++)
            {
                for (var x = 0; x < bitmap.Width; x++)
                {
                    // For a view box 100 wide and 100 high, x may run from 7 to below 85 and y
                    // from 4 to below 83. Pixels less than about half opaque do not count, so
                    // faint edges may reach further.
                    var inside = x >= Rim - Left && y >= Rim - Top && x < box[2] - Rim + Right && y < box[3] - Rim + Bottom;
                    if (inside || bitmap.GetPixel(x, y).Alpha < 128)
                        continue;
                    // Adding the view box's corner turns the pixel into the drawing's own
                    // coordinates: pixel 3 with a left edge of -50 is reported as -47. Setting x
                    // and y to the bitmap's size then ends both loops, so a drawing is listed
                    // once, with its first stray pixel.
                    faults.Add($"{Path.GetFileNameWithoutExtension(file)}: reaches {x + box[0]}, {y + box[1]}");
                    (x, y) = (bitmap.Width, bitmap.Height);
                }
            }
        }
        Assert.Empty(faults);
    }
}
