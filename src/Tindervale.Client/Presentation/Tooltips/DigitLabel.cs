using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Presentation.Tooltips;

/// <summary>Shows a number in the middle of its rectangle. Changing the number allocates nothing.</summary>
public sealed class DigitLabel : Graphic
{
    private const int MostLetters = 16;
    private const char CriticalMark = '!';

    private readonly char[] _text = new char[MostLetters];

    private int _length;

    public DigitLabel() => RaycastTarget = false;

    public float FontSize { get; set; } = 0.4f;

    /// <summary>Drawn in its own colours in place of "!", which the typeface makes look like a 1. A letter is 100 units high.</summary>
    public Sprite? CriticalSprite { get; set; }

    public string Text => new(_text, 0, _length);

    /// <summary>Returns the width and height that a text would have.</summary>
    public Vector2 Measure(ReadOnlySpan<char> text)
    {
        var width = 0f;
        foreach (var letter in text) width += WidthOf(letter);
        return new Vector2(width / Sprite.UnitsPerLength, 1f) * FontSize;
    }

    /// <summary>Takes digits and signs, at most sixteen of them.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        _length = Math.Min(text.Length, MostLetters);
        text[.._length].CopyTo(_text);
    }

    public override void Draw(Painter painter)
    {
        var scale = FontSize / Sprite.UnitsPerLength;
        var place = Area.Rect.Center - new Vector2(Measure(_text.AsSpan(0, _length)).X * 0.5f, 0f);
        for (var i = 0; i < _length; i++)
        {
            var half = new Vector2(WidthOf(_text[i]) * 0.5f * scale, 0f);
            var (sprite, color) = _text[i] == CriticalMark && CriticalSprite is { } mark
                ? (mark, Color.White.WithAlpha(Color.A))
                : (LetterSprites.Get(_text[i]).Sprite, Color);
            painter.Draw(new SpriteLook(sprite, Rect.Around(place + half, sprite.Size * scale)) { Color = color }, Transform.Matrix);
            place += half * 2f;
        }
    }

    private float WidthOf(char letter) =>
        letter == CriticalMark && CriticalSprite is { } mark ? mark.Size.X : LetterSprites.Get(letter).Width;
}
