using System.Numerics;
using SkiaSharp;
using Tindervale.Engine.Drawing.Surfaces;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.Drawing;

/// <summary>A text laid out in lines. It is measured with letters of one fixed size, so that tiny units lose nothing.</summary>
public sealed class TextBlock
{
    /// <summary>The size in which letters are measured; widths are kept as shares of it.</summary>
    private const float Em = 100f;

    // The shares of the size above and below the letters' foot in which all of them find room.
    private const float Rise = 0.96875f;
    private const float LineHeight = 1.2102f;

    /// <summary>Letters with a rim are drawn this much fatter, or they would look thin.</summary>
    private const float Weight = 0.015f;
    private const float Drop = 0.07f;

    /// <summary>Stands between two words that stay on one line, such as a number and its unit.</summary>
    private const char NoBreakSpace = '\u00A0';

    private static readonly SKTypeface s_typeface = SKTypeface.FromStream(Resources.OpenRead("fonts/Inter-Bold.ttf"));

    private readonly List<TextSpan> _spans = [];
    private readonly List<Line> _lines = [];
    private readonly string _text;
    private readonly TextFormat _format;

    private Texture? _image;
    private float _imageScale;
    private float _wantedScale;
    private int _wantedFrames;

    internal TextBlock(string text, in TextFormat format)
    {
        _text = TextMarkup.Read(text, _spans);
        _format = format;
        using var font = NewFont(Em);
        Break(font, format.WrapWidth > 0f && format.Size > 0f ? format.WrapWidth / format.Size : float.PositiveInfinity);
        var widest = 0f;
        foreach (var line in _lines) widest = MathF.Max(widest, line.Width);
        Size = new Vector2(widest, _lines.Count * LineHeight) * format.Size;
    }

    /// <summary>The widest line and the height of all, in the units of the format.</summary>
    public Vector2 Size { get; }

    public int LineCount => _lines.Count;

    internal int LastDrawn { get; set; }

    /// <summary>The room around the lines that rims and drops need, as a share of the size.</summary>
    internal float Margin => _format.OutlineWidth * 0.5f + Weight + Drop;

    /// <summary>Added to each space, as a share of the size: rims would otherwise fill it and join the words.</summary>
    private float WordGap => _format.OutlineWidth * 0.4f;

    /// <summary>
    /// The text as an image. The place is where it belongs, in the format's units from the upper left corner with y down.
    /// A text that grows or shrinks is not drawn anew for each size on its way.
    /// </summary>
    internal Texture? ImageFor(float scale, out SKRect place)
    {
        _wantedFrames = MathF.Abs(scale - _wantedScale) <= scale * 0.002f ? _wantedFrames + 1 : 0;
        _wantedScale = scale;
        var isSettled = _wantedFrames >= 3 && MathF.Abs(scale - _imageScale) > scale * 0.002f;
        if (_image is null || isSettled || scale > _imageScale * 1.3f) Rasterize(scale);

        var margin = Margin * _format.Size;
        place = _image is null ? default : SKRect.Create(-margin, -margin, _image.Width / _imageScale, _image.Height / _imageScale);
        return _image;
    }

    internal void DropImage()
    {
        _image?.Dispose();
        _image = null;
    }

    private void Rasterize(float scale)
    {
        const float smallest = 12f;
        DropImage();
        var size = MathF.Max(_format.Size * scale, smallest);
        _imageScale = size / _format.Size;
        var margin = Margin * size;
        var width = (int)MathF.Ceiling(Size.X * _imageScale + margin * 2f);
        var height = (int)MathF.Ceiling(Size.Y * _imageScale + margin * 2f);
        if (Size.X <= 0f) return;

        _image = new Texture(width, height);
        using var surface = _image.Open(_image.Bounds);
        surface.Canvas.Translate(margin, margin);
        Draw(surface.Canvas, size);
    }

    /// <summary>Draws the letters in a size from the text's upper left corner on; the rim reaches beyond it.</summary>
    internal void Draw(SKCanvas canvas, float size)
    {
        using var font = NewFont(size);
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        if (_format.OutlineWidth > 0f)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = size * (_format.OutlineWidth + Weight);
            var rim = _format.OutlineColor.ToSkia();
            paint.Color = rim.WithAlpha((byte)(rim.Alpha * 0.43f));
            DrawLines(canvas, font, paint, size, size * Drop, isRim: true);
            paint.Color = rim;
            DrawLines(canvas, font, paint, size, 0f, isRim: true);
            paint.StrokeWidth = size * Weight;
        }

        DrawLines(canvas, font, paint, size, 0f, isRim: false);
    }

    private void DrawLines(SKCanvas canvas, SKFont font, SKPaint paint, float size, float drop, bool isRim)
    {
        for (var i = 0; i < _lines.Count; i++)
        {
            var line = _lines[i];
            var left = _format.Alignment switch
            {
                TextAlignment.Center => (Size.X / _format.Size - line.Width) * 0.5f,
                TextAlignment.Right => Size.X / _format.Size - line.Width,
                _ => 0f,
            };
            var x = left * size;
            var y = (i * LineHeight + Rise) * size + drop;
            if (isRim) DrawLetters(canvas, font, paint, line.Start, line.End, x, y);
            else DrawSpans(canvas, font, paint, line, x, y);
        }
    }

    private void DrawSpans(SKCanvas canvas, SKFont font, SKPaint paint, Line line, float x, float y)
    {
        for (var i = 0; i < _spans.Count; i++)
        {
            var start = Math.Max(_spans[i].Start, line.Start);
            var end = Math.Min(i + 1 < _spans.Count ? _spans[i + 1].Start : _text.Length, line.End);
            if (start >= end) continue;
            paint.Color = (_spans[i].Color ?? _format.Color).ToSkia();
            x += DrawLetters(canvas, font, paint, start, end, x, y);
        }
    }

    private float DrawLetters(SKCanvas canvas, SKFont font, SKPaint paint, int start, int end, float x, float y)
    {
        var width = 0f;
        for (var rest = _text.AsSpan(start, end - start); !rest.IsEmpty;)
        {
            var space = WordGap > 0f ? rest.IndexOfAny(' ', NoBreakSpace) : -1;
            var letters = space < 0 ? rest : rest[..(space + 1)];
            using var blob = SKTextBlob.Create(letters, font);
            if (blob is not null) canvas.DrawText(blob, x + width, y, paint);
            width += font.MeasureText(letters) + (space < 0 ? 0f : WordGap * font.Size);
            rest = rest[letters.Length..];
        }

        return width;
    }

    /// <summary>Splits the text into lines of at most the given width, measured in sizes.</summary>
    private void Break(SKFont font, float widest)
    {
        var start = 0;
        while (true)
        {
            var end = _text.IndexOf('\n', start);
            BreakEvenly(font, start, end < 0 ? _text.Length : end, widest);
            if (end < 0) return;
            start = end + 1;
        }
    }

    /// <summary>Narrows a paragraph for as long as it takes no more lines, so that no word is left alone below a full line.</summary>
    private void BreakEvenly(SKFont font, int start, int end, float widest)
    {
        const float step = 0.01f;
        var first = _lines.Count;
        BreakParagraph(font, start, end, widest);
        var count = _lines.Count - first;
        // A longer text along an edge reads best when it fills its lines.
        if (count > 2 && _format.Alignment != TextAlignment.Center) return;
        while (count > 1)
        {
            var longest = 0f;
            for (var i = first; i < first + count; i++) longest = MathF.Max(longest, _lines[i].Width);
            // A single word is wider than the room, and cannot be broken.
            if (longest > widest) return;
            widest = longest - step;
            BreakParagraph(font, start, end, widest);
            if (_lines.Count - first > 2 * count)
            {
                _lines.RemoveRange(first + count, _lines.Count - first - count);
                return;
            }

            _lines.RemoveRange(first, count);
        }
    }

    private void BreakParagraph(SKFont font, int start, int end, float widest)
    {
        var lineEnd = start;
        var width = 0f;
        for (var next = start; next < end;)
        {
            var wordEnd = _text.IndexOf(' ', next + 1, end - next - 1);
            if (wordEnd < 0) wordEnd = end;
            var wider = WidthOf(font, start, wordEnd);
            if (wider > widest && lineEnd > start)
            {
                _lines.Add(new Line(start, lineEnd, width));
                start = lineEnd;
                while (start < end && _text[start] == ' ') start++;
                if (start == end) return;
                lineEnd = next = start;
                width = 0f;
                continue;
            }

            (lineEnd, width, next) = (wordEnd, wider, wordEnd);
        }

        _lines.Add(new Line(start, lineEnd, width));
    }

    private float WidthOf(SKFont font, int start, int end)
    {
        var letters = _text.AsSpan(start, end - start);
        return font.MeasureText(letters) / Em + (letters.Count(' ') + letters.Count(NoBreakSpace)) * WordGap;
    }

    private static SKFont NewFont(float size) => new(s_typeface, size)
    {
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.None,
        Subpixel = true,
        LinearMetrics = true,
    };

    private readonly record struct Line(int Start, int End, float Width);
}
