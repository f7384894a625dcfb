/*
 * Draws an SVG element tree by recursion. Draw takes the style handed down, applies the element's
 * transform, clip and opacity to the canvas, then descends into a group, follows a reference, or
 * passes an outline to DrawShape. The canvas is put back before Draw returns, so siblings don't
 * affect each other. Clips take a separate path, in which ClipOutline and AddTo gather shapes into
 * one outline without painting. Bounds grows with each visible shape and is not reset between
 * calls to Draw.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Tindervale.Engine.Drawing.Svg;

/// <summary>
/// Plays the elements of one file onto a canvas. It knows what the game's drawings are made of (groups, shapes, clips,
/// repeated shapes, straight gradients) and refuses everything else, so that no drawing looks different from how it was made.
/// </summary>
internal sealed class SvgPainter
{
    /// <summary>
    /// Keys carry no leading '#', because Referred trims it before looking up.
    /// </summary>
    private readonly IReadOnlyDictionary<string, XElement> _byId;
    private readonly SKCanvas _canvas;

    public SvgPainter(IReadOnlyDictionary<string, XElement> byId, SKCanvas canvas)
    {
        _byId = byId;
        _canvas = canvas;
    }

    /// <summary>Around everything drawn so far, strokes included, in the canvas' own units.</summary>
    public SKRect Bounds { get; private set; }

    public void Draw(XElement element, SvgStyle inherited)
    {
        var name = element.Name.LocalName;
        // Definitions draw nothing where they stand; they take effect only through a reference.
        if (name is "defs" or "clipPath" or "linearGradient" or "title" or "desc") return;

        var style = inherited.Inherit(element);
        // Save returns the depth before it, so the one RestoreToCount below undoes transform, clip
        // and, if there was one, the fade layer.
        var count = _canvas.Save();
        var transform = SvgShapes.Transform((string?)element.Attribute("transform"));
        _canvas.Concat(transform);
        if ((string?)element.Attribute("clip-path") is { } clip)
        {
            // "url(#a)" is cut to "#a". The transform is already on the canvas, so the clip is
            // read in the element's own coordinates.
            using var outline = ClipOutline(Referred(clip["url(".Length..^1]));
            _canvas.ClipPath(outline, SKClipOperation.Intersect, antialias: true);
        }

        var opacity = element.Attribute("opacity") is { } o ? SvgStyle.Number(o.Value) : 1f;
        // A shape with only a fill or only a stroke can carry the opacity in its paint. With both,
        // the inner half of the stroke overlaps the fill and one would show through the other, so
        // they are drawn solid into a layer that fades as a whole.
        var isSingle = name is not ("g" or "use") && style.HasFill != style.HasStroke;
        if (opacity < 1f && !isSingle)
        {
            using var fade = new SKPaint { Color = SKColors.White.WithAlpha(Byte(opacity)) };
            _canvas.SaveLayer(fade);
            // The layer now holds the opacity; keeping it here too would fade a shape twice, 0.5
            // becoming 0.25.
            opacity = 1f;
        }

        switch (name)
        {
            case "g":
                foreach (var child in element.Elements()) Draw(child, style);
                break;
            case "use":
                // The shift comes after the element's own transform and before that of the
                // referred element, which its own Draw adds. AddTo must keep the same order.
                _canvas.Translate(SvgShapes.Length(element, "x"), SvgShapes.Length(element, "y"));
                Draw(Referred((string)element.Attribute("href")!), style);
                break;
            default:
                using (var outline = SvgShapes.Outline(element) ?? throw new NotSupportedException($"<{name}> is not part of the game's drawings."))
                    DrawShape(outline, style, opacity);
                break;
        }

        _canvas.RestoreToCount(count);
    }

    /// <summary>
    /// Paints in the order the style asks for, then adds the shape to Bounds.
    /// </summary>
    private void DrawShape(SKPath outline, SvgStyle style, float opacity)
    {
        outline.FillType = style.FillRule;
        if (style.HasStroke && style.IsStrokeFirst) Stroke(outline, style, opacity);
        if (style.HasFill) Fill(outline, style, opacity);
        if (style.HasStroke && !style.IsStrokeFirst) Stroke(outline, style, opacity);

        var box = outline.Bounds;
        // A stroke lies half outside its outline: a width of 4 adds 2 on each side. This is done
        // before mapping, so the transform scales it too.
        if (style.HasStroke) box.Inflate(style.StrokeWidth / 2f, style.StrokeWidth / 2f);
        box = _canvas.TotalMatrix.MapRect(box);
        // Parts outside the clip don't count, and a shape clipped away entirely leaves Bounds as
        // it was.
        box.Intersect(_canvas.DeviceClipBounds);
        // The first box replaces the empty one, since a union with it would pull in the corner at
        // 0,0.
        if (!box.IsEmpty) Bounds = Bounds.IsEmpty ? box : SKRect.Union(Bounds, box);
    }

    private void Fill(SKPath outline, SvgStyle style, float opacity)
    {
        using var paint = new SKPaint { IsAntialias = true };
        SetColor(paint, style.Fill, style, opacity * style.FillOpacity, outline.Bounds);
        _canvas.DrawPath(outline, paint);
        paint.Shader?.Dispose();
    }

    private void Stroke(SKPath outline, SvgStyle style, float opacity)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = style.StrokeWidth,
            StrokeCap = style.Cap,
            StrokeJoin = style.Join,
            StrokeMiter = 4f,
        };
        // The box is that of the bare outline, so a gradient on a stroke spans the same stretch as
        // one on the fill.
        SetColor(paint, style.Stroke, style, opacity, outline.Bounds);
        // Without dashes the effect is null and the line is solid. The effect must live until the
        // path is drawn.
        using var dashes = style.Dashes is { } lengths ? SKPathEffect.CreateDash(lengths, style.DashOffset) : null;
        paint.PathEffect = dashes;
        _canvas.DrawPath(outline, paint);
        paint.Shader?.Dispose();
    }

    private void SetColor(SKPaint paint, string value, SvgStyle style, float opacity, SKRect box)
    {
        if (value.StartsWith("url(", StringComparison.Ordinal))
        {
            paint.Shader = Gradient(Referred(value["url(".Length..^1]), box);
            // The shader brings the colours; only the alpha of this black counts.
            paint.Color = SKColors.Black.WithAlpha(Byte(opacity));
            return;
        }

        var color = value == "currentColor" ? style.CurrentColor : SKColor.Parse(value);
        // The colour's own alpha is multiplied in: alpha 128 at opacity 0.5 gives 64.
        paint.Color = color.WithAlpha(Byte(opacity * color.Alpha / 255f));
    }

    /// <summary>
    /// Places the gradient's ends as shares of the shape's box: with left 10, width 40 and x2
    /// "50%", the end lies at 30. Without any ends it runs from left to right. The caller disposes
    /// the shader.
    /// </summary>
    private static SKShader Gradient(XElement gradient, SKRect box)
    {
        if (gradient.Name.LocalName != "linearGradient") throw new NotSupportedException($"<{gradient.Name.LocalName}> is not part of the game's drawings.");
        var colors = new List<SKColor>();
        var places = new List<float>();
        foreach (var stop in gradient.Elements())
        {
            var opacity = stop.Attribute("stop-opacity") is { } o ? SvgStyle.Number(o.Value) : 1f;
            colors.Add(SKColor.Parse((string)stop.Attribute("stop-color")!).WithAlpha(Byte(opacity)));
            places.Add(Share(stop, "offset", 0f));
        }

        return SKShader.CreateLinearGradient(
            new SKPoint(box.Left + box.Width * Share(gradient, "x1", 0f), box.Top + box.Height * Share(gradient, "y1", 0f)),
            new SKPoint(box.Left + box.Width * Share(gradient, "x2", 1f), box.Top + box.Height * Share(gradient, "y2", 0f)),
            colors.ToArray(), places.ToArray(), SKShaderTileMode.Clamp);
    }

    /// <summary>
    /// Both "25%" and "0.25" give 0.25.
    /// </summary>
    private static float Share(XElement element, string name, float otherwise) =>
        (string?)element.Attribute(name) is not { } text ? otherwise
        : text.EndsWith('%') ? SvgStyle.Number(text[..^1]) / 100f
        : SvgStyle.Number(text);

    /// <summary>
    /// Joins all children into one path, which the caller disposes. A clip without children gives
    /// an empty path, which hides everything.
    /// </summary>
    private SKPath ClipOutline(XElement clip)
    {
        using var outline = new SKPathBuilder();
        foreach (var child in clip.Elements()) AddTo(outline, child, SKMatrix.Identity);
        return outline.Detach();
    }

    private void AddTo(SKPathBuilder outline, XElement element, SKMatrix matrix)
    {
        // PreConcat lets the newer matrix act on a point first, so inner transforms come before
        // outer ones. With scale(2) and x="5" on a "use", a point at 1 lands at 12.
        matrix = matrix.PreConcat(SvgShapes.Transform((string?)element.Attribute("transform")));
        if (element.Name.LocalName == "use")
        {
            var shift = SKMatrix.CreateTranslation(SvgShapes.Length(element, "x"), SvgShapes.Length(element, "y"));
            AddTo(outline, Referred((string)element.Attribute("href")!), matrix.PreConcat(shift));
            return;
        }

        using var shape = SvgShapes.Outline(element) ?? throw new NotSupportedException($"<{element.Name.LocalName}> cannot clip.");
        outline.AddPath(shape, matrix);
    }

    private XElement Referred(string reference) =>
        _byId.TryGetValue(reference.TrimStart('#'), out var element) ? element : throw new KeyNotFoundException($"{reference} is not drawn.");

    /// <summary>
    /// Adding 0.5 rounds to the nearest, as the cast cuts off: 0.5 gives 128. The clamp keeps the
    /// result within 0 to 255.
    /// </summary>
    private static byte Byte(float share) => (byte)(Math.Clamp(share, 0f, 1f) * 255f + 0.5f);
}
