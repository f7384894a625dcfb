using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Tindervale.Art;

/// <summary>
/// How the moving parts stand: degrees the arm is raised, mirrored for targets to the right, hidden parts shown
/// (all, or the one called <paramref name="Shown"/>), and further parts turned by hand.
/// </summary>
internal readonly record struct Pose(float Raise = 0, bool Mirrored = false, bool ShowHidden = false,
    string? Shown = null, IReadOnlyDictionary<string, float>? Turns = null);

/// <summary>One SVG of content/art, posed as the game would pose it.</summary>
internal sealed class Drawing
{
    private static readonly string[] s_mirroredParts = ["head", "arm", "weapon", "hand", "cape", "scarf"];

    private readonly Dictionary<string, XElement> _parts = [];
    private readonly Pose _pose;
    private readonly SKPicture _picture;

    public Drawing(string path, Pose pose = default, string[]? without = null)
    {
        _pose = pose;
        var document = XDocument.Load(path);
        var root = document.Root!;
        foreach (var part in root.Elements().Where(e => e.Attribute("id") != null))
            _parts[part.Attribute("id")!.Value] = part;

        var transforms = _parts.ToDictionary(p => p.Key, p => Transform(p.Value));
        foreach (var (name, part) in _parts)
        {
            if (without?.Contains(name) == true || part.Attribute("data-hidden") != null && !pose.ShowHidden && name != pose.Shown)
                part.Remove();
            else if (transforms[name] != "")
                part.SetAttributeValue("transform", transforms[name] + (string?)part.Attribute("transform"));
        }

        var box = Numbers(root.Attribute("viewBox")!.Value);
        Box = SKRect.Create(box[0], box[1], box[2], box[3]);
        root.SetAttributeValue("width", Text(Box.Width));
        root.SetAttributeValue("height", Text(Box.Height));
        var svg = new SKSvg();
        _picture = svg.FromSvg(document.ToString()) ?? throw new InvalidDataException(path);
    }

    public SKRect Box { get; }

    /// <summary>Draws with the drawing's own (0, 0) at x, y.</summary>
    public void Draw(SKCanvas canvas, float x, float y, float scale)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        canvas.Translate(Box.Left, Box.Top);
        canvas.ClipRect(SKRect.Create(Box.Width, Box.Height));
        canvas.DrawPicture(_picture);
        canvas.Restore();
    }

    /// <summary>A part turns about its own pivot, then with its parent about the parent's.</summary>
    private string Transform(XElement part)
    {
        var steps = "";
        for (XElement? link = part; link != null; link = Parent(link))
            steps = Turn(link) + steps;

        var root = part;
        while (Parent(root) is { } parent)
            root = parent;
        if (_pose.Mirrored && s_mirroredParts.Contains(root.Attribute("id")!.Value))
            steps = $"translate({Text(2 * Pivot(_parts["body"])[0])} 0) scale(-1 1)" + steps;
        return steps;
    }

    private string Turn(XElement part)
    {
        var name = part.Attribute("id")!.Value;
        var degrees = name == "arm" ? _pose.Raise : name == "head" ? _pose.Raise * 0.15f : 0;
        degrees += _pose.Turns?.GetValueOrDefault(name) ?? 0;
        if (degrees == 0)
            return "";

        // A raised arm moves outwards, so that the weapon stays beside the face.
        var outwards = name == "arm" ? -22 * MathF.Sin(MathF.Max(degrees, 0) * MathF.PI / 180) : 0;
        var pivot = Pivot(part);
        return $"translate({Text(outwards)} 0) rotate({Text(degrees)} {Text(pivot[0])} {Text(pivot[1])})";
    }

    private XElement? Parent(XElement part) =>
        part.Attribute("data-parent") is { } parent ? _parts[parent.Value] : null;

    private static float[] Pivot(XElement part) => Numbers(part.Attribute("data-pivot")!.Value);

    private static float[] Numbers(string text) =>
        [.. text.Split(' ').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];

    private static string Text(float number) => number.ToString(CultureInfo.InvariantCulture);
}
