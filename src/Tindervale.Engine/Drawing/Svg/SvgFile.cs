using System.Xml.Linq;
using SkiaSharp;

namespace Tindervale.Engine.Drawing.Svg;

/// <summary>A top-level element of a file, recorded in the file's own units (y points down).</summary>
internal sealed record SvgPart(string? Name, SKPicture Picture, SKRect Bounds, IReadOnlyDictionary<string, string> Notes)
{
    public bool IsHidden => Notes.ContainsKey("hidden");

    /// <summary>A named point such as "pivot".</summary>
    public SKPoint? Point(string name) =>
        Notes.TryGetValue(name, out var text) && SvgStyle.Numbers(text) is [var x, var y] ? new SKPoint(x, y) : null;
}

/// <summary>A drawing that was read whole. Reading may happen on any thread, and the pictures may be played on any.</summary>
internal sealed class SvgFile
{
    private SvgFile(SKRect box, IReadOnlyDictionary<string, string> notes, IReadOnlyList<SvgPart> parts)
    {
        Box = box;
        Notes = notes;
        Parts = parts;
    }

    public SKRect Box { get; }

    /// <summary>The root's "data-" attributes, without that prefix.</summary>
    public IReadOnlyDictionary<string, string> Notes { get; }

    public IReadOnlyList<SvgPart> Parts { get; }

    public static SvgFile Read(Stream stream)
    {
        var root = XDocument.Load(stream).Root!;
        var numbers = SvgStyle.Numbers((string)root.Attribute("viewBox")!);
        var box = SKRect.Create(numbers[0], numbers[1], numbers[2], numbers[3]);
        var style = new SvgStyle().Inherit(root);
        var byId = new Dictionary<string, XElement>(StringComparer.Ordinal);
        foreach (var element in root.Descendants())
        {
            if ((string?)element.Attribute("id") is { } id) byId[id] = element;
        }

        var parts = new List<SvgPart>();
        foreach (var element in root.Elements())
        {
            if (element.Name.LocalName == "defs") continue;
            using var recorder = new SKPictureRecorder();

            // Moving parts may reach out of the file's frame, so much more is recorded than is shown at rest.
            var reach = SKRect.Inflate(box, box.Width, box.Height);
            var painter = new SvgPainter(byId, recorder.BeginRecording(reach));
            painter.Draw(element, style);
            parts.Add(new SvgPart((string?)element.Attribute("id"), recorder.EndRecording(), painter.Bounds, NotesOf(element)));
        }

        return new SvgFile(box, NotesOf(root), parts);
    }

    private static Dictionary<string, string> NotesOf(XElement element)
    {
        const string prefix = "data-";
        var notes = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (var attribute in element.Attributes())
        {
            if (attribute.Name.LocalName.StartsWith(prefix, StringComparison.Ordinal)) notes[attribute.Name.LocalName[prefix.Length..]] = attribute.Value;
        }

        return notes;
    }
}
