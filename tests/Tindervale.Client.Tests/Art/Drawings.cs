using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Tindervale.Client.Tests.Art;

/// <summary>Where the drawings lie and what their checks share.</summary>
internal static class Drawings
{
    public static readonly string Root = Path.Combine(AppContext.BaseDirectory, "content", "art");

    /// <summary>All text constants of a class: ids that name drawings.</summary>
    public static IEnumerable<string> Constants(Type type) =>
        type.GetFields().Where(f => f.IsLiteral).Select(f => (string)f.GetRawConstantValue()!);

    public static bool IsPoint(XElement part, string attribute)
    {
        var numbers = ((string?)part.Attribute(attribute) ?? "").Split(' ');
        return numbers.Length == 2 && numbers.All(n => float.TryParse(n, CultureInfo.InvariantCulture, out _));
    }

    /// <summary>The drawing in pixels, one to a unit of its view box.</summary>
    public static SKBitmap Render(string name)
    {
        using var svg = new SKSvg();
        var picture = svg.Load(Path.Combine(Root, name + ".svg"))!;
        var bitmap = new SKBitmap((int)picture.CullRect.Width, (int)picture.CullRect.Height);
        using var canvas = new SKCanvas(bitmap);
        canvas.DrawPicture(picture);
        return bitmap;
    }
}
