/*
 * Turns the geometry attributes of an element into Skia paths and matrices, without keeping any
 * state. Outline picks the reader by element name, and Transform multiplies the steps of a list
 * that Step builds one at a time. SvgPainter uses both for painting and for clips, so a shape
 * added here can do either. Text that can't be read throws instead of being skipped.
 */
using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Tindervale.Engine.Drawing.Svg;

/// <summary>Outlines and transforms as an SVG file writes them.</summary>
internal static class SvgShapes
{
    /// <summary>The outline of a shape; null for other elements.</summary>
    public static SKPath? Outline(XElement element)
    {
        // Each path returned is new and belongs to the caller, who disposes it.
        switch (element.Name.LocalName)
        {
            case "path":
                // A missing "d" gives an empty path; only unreadable data throws.
                return SKPath.ParseSvgPathData((string?)element.Attribute("d") ?? "")
                    ?? throw new FormatException($"This outline cannot be read: {element.Attribute("d")}");
            case "circle":
            {
                var outline = new SKPathBuilder();
                outline.AddCircle(Length(element, "cx"), Length(element, "cy"), Length(element, "r"));
                return outline.Detach();
            }

            case "ellipse":
            {
                var (x, y, rx, ry) = (Length(element, "cx"), Length(element, "cy"), Length(element, "rx"), Length(element, "ry"));
                var outline = new SKPathBuilder();
                outline.AddOval(new SKRect(x - rx, y - ry, x + rx, y + ry));
                return outline.Detach();
            }

            case "rect":
            {
                var box = SKRect.Create(Length(element, "x"), Length(element, "y"), Length(element, "width"), Length(element, "height"));
                // One radius given alone serves for both, and none at all leaves square corners.
                var rx = element.Attribute("rx") is null ? Length(element, "ry") : Length(element, "rx");
                var ry = element.Attribute("ry") is null ? rx : Length(element, "ry");
                var outline = new SKPathBuilder();
                // Each radius is capped at half its side after the copying above: rx 30 alone on a
                // box of 40 by 100 gives corners 20 wide and 30 high.
                outline.AddRoundRect(box, MathF.Min(rx, box.Width / 2f), MathF.Min(ry, box.Height / 2f));
                return outline.Detach();
            }

            default:
                return null;
        }
    }

    /// <summary>Reads a list such as "translate(3 4) rotate(20)".</summary>
    public static SKMatrix Transform(string? text)
    {
        var result = SKMatrix.Identity;
        if (text is null) return result;
        for (var rest = text.AsSpan().Trim(" ,"); rest.Length > 0; rest = rest.TrimStart(" ,"))
        {
            var open = rest.IndexOf('(');
            var close = rest.IndexOf(')');
            // Catches a missing bracket as well as a ")" that stands before the "(". Each pass
            // then cuts off everything up to the ")", so the loop ends.
            if (open < 0 || close < open) throw new FormatException($"This transform cannot be read: {text}");
            var numbers = SvgStyle.Numbers(rest[(open + 1)..close].ToString());
            // Steps are joined so that the last one written acts on a point first: "translate(10)
            // scale(2)" takes x = 1 to 12.
            result = result.PreConcat(Step(rest[..open].Trim().ToString(), numbers));
            rest = rest[(close + 1)..];
        }

        return result;
    }

    /// <summary>
    /// A missing attribute counts as 0. Only plain numbers are read; one with a unit, such as
    /// "10px", throws.
    /// </summary>
    public static float Length(XElement element, string name) =>
        element.Attribute(name) is { } attribute ? float.Parse(attribute.Value, CultureInfo.InvariantCulture) : 0f;

    /// <summary>
    /// Name and count must match together, so a known name with a wrong count throws too. SVG lists
    /// a matrix by columns and SKMatrix takes it by rows, hence the order 0, 2, 4, 1, 3, 5.
    /// </summary>
    private static SKMatrix Step(string name, float[] n) => (name, n.Length) switch
    {
        ("translate", 1) => SKMatrix.CreateTranslation(n[0], 0f),
        ("translate", 2) => SKMatrix.CreateTranslation(n[0], n[1]),
        ("scale", 1) => SKMatrix.CreateScale(n[0], n[0]),
        ("scale", 2) => SKMatrix.CreateScale(n[0], n[1]),
        ("rotate", 1) => SKMatrix.CreateRotationDegrees(n[0]),
        ("rotate", 3) => SKMatrix.CreateRotationDegrees(n[0], n[1], n[2]),
        ("matrix", 6) => new SKMatrix(n[0], n[2], n[4], n[1], n[3], n[5], 0f, 0f, 1f),
        _ => throw new FormatException($"The transform {name} with {n.Length} numbers is unknown."),
    };
}
