/*
 * Carries the paint settings down the element tree as an immutable value. It starts from the
 * defaults below, and Inherit returns a copy for each element with that element's attributes laid
 * over it, so a child can't change its parent or siblings. SvgPainter handles opacity, transform
 * and clip itself, since they act on an element as a whole and aren't handed down. The number
 * readers here also serve SvgShapes.
 */
using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Tindervale.Engine.Drawing.Svg;

/// <summary>What an element inherits from those around it.</summary>
internal readonly record struct SvgStyle
{
    /// <summary>
    /// The initial values below are set only through this constructor. A default(SvgStyle) skips it
    /// and has a null Fill and no widths.
    /// </summary>
    public SvgStyle()
    {
    }

    /// <summary>
    /// Kept as text, because it may be a colour, "none", "currentColor" or a "url(...)" that is
    /// only resolved when painting.
    /// </summary>
    public string Fill { get; init; } = "#000";

    public float FillOpacity { get; init; } = 1f;

    public SKPathFillType FillRule { get; init; } = SKPathFillType.Winding;

    public string Stroke { get; init; } = "none";

    public float StrokeWidth { get; init; } = 1f;

    public SKStrokeCap Cap { get; init; } = SKStrokeCap.Butt;

    public SKStrokeJoin Join { get; init; } = SKStrokeJoin.Miter;

    /// <summary>
    /// Null means a solid line. Copies of the style share this array, so it must not be written to.
    /// </summary>
    public float[]? Dashes { get; init; }

    public float DashOffset { get; init; }

    public bool IsStrokeFirst { get; init; }

    public SKColor CurrentColor { get; init; } = SKColors.Black;

    public bool HasFill => Fill != "none";

    /// <summary>
    /// Width 0 has to be ruled out here, because Skia would draw it as a hairline.
    /// </summary>
    public bool HasStroke => Stroke != "none" && StrokeWidth > 0f;

    /// <summary>The style of an element inside one with this style.</summary>
    public SvgStyle Inherit(XElement element)
    {
        var style = this;
        foreach (var attribute in element.Attributes())
        {
            var value = attribute.Value;
            // Each attribute sets a property of its own, so their order doesn't matter. Attributes
            // not named here leave the style alone.
            style = attribute.Name.LocalName switch
            {
                "fill" => style with { Fill = value },
                "fill-opacity" => style with { FillOpacity = Number(value) },
                "fill-rule" => style with { FillRule = value == "evenodd" ? SKPathFillType.EvenOdd : SKPathFillType.Winding },
                "stroke" => style with { Stroke = value },
                "stroke-width" => style with { StrokeWidth = Number(value) },
                "stroke-linecap" => style with { Cap = CapOf(value) },
                "stroke-linejoin" => style with { Join = JoinOf(value) },
                "stroke-dasharray" => style with { Dashes = DashesOf(value) },
                "stroke-dashoffset" => style with { DashOffset = Number(value) },
                "paint-order" => style with { IsStrokeFirst = value.StartsWith("stroke", StringComparison.Ordinal) },
                "color" => style with { CurrentColor = SKColor.Parse(value) },
                _ => style,
            };
        }

        return style;
    }

    /// <summary>
    /// The invariant culture keeps "0.5" the same number on machines that write a decimal comma.
    /// </summary>
    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Runs of spaces and commas count as one gap, so "3, 4" gives two numbers and a blank text
    /// none.
    /// </summary>
    public static float[] Numbers(string text) =>
        Array.ConvertAll(text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries), Number);

    private static SKStrokeCap CapOf(string value) => value switch
    {
        "round" => SKStrokeCap.Round,
        "square" => SKStrokeCap.Square,
        _ => SKStrokeCap.Butt,
    };

    private static SKStrokeJoin JoinOf(string value) => value switch
    {
        "round" => SKStrokeJoin.Round,
        "bevel" => SKStrokeJoin.Bevel,
        _ => SKStrokeJoin.Miter,
    };

    private static float[]? DashesOf(string value)
    {
        // Null replaces inherited dashes, so a child can return to a solid line.
        if (value == "none") return null;
        // Skia takes only an even count: "5 3 2" becomes 5 3 2 5 3 2, drawn as dash 5, gap 3, dash
        // 2, gap 5, dash 3, gap 2.
        var dashes = Numbers(value);

        // An odd number of lengths is meant to be repeated, so that dashes and gaps change places.
        return dashes.Length % 2 == 0 ? dashes : [.. dashes, .. dashes];
    }
}
