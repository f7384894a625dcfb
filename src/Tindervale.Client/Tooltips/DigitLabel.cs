/*
 * Draws a short text, centred, from one sprite per character. SetText copies the characters into a
 * fixed buffer, and Draw reads them back up to _length, so neither needs a string. Changing the
 * number therefore allocates nothing here, unlike reading Text, which builds a new string.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Tooltips;

/// <summary>Shows a number in the middle of its rectangle. A number never seen before costs nothing.</summary>
public sealed class DigitLabel : Graphic
{
    private const int MostLetters = 16;

    private readonly char[] _text = new char[MostLetters];

    private int _length;

    public DigitLabel() => RaycastTarget = false;

    public float FontSize { get; set; } = 0.4f;

    public string Text => new(_text, 0, _length);

    /// <summary>Takes digits and signs, at most sixteen of them.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        // Longer input is cut to its first sixteen characters. Older characters may remain behind
        // _length, where nothing reads them.
        _length = Math.Min(text.Length, MostLetters);
        text[.._length].CopyTo(_text);
    }

    public override void Draw(Painter painter)
    {
        var width = 0f;
        // The total width is needed before the first letter can be placed, hence two passes.
        for (var i = 0; i < _length; i++) width += LetterSprites.Get(_text[i]).Width;
        var scale = FontSize / Sprite.UnitsPerLength;
        var place = Area.Rect.Center - new Vector2(width * 0.5f * scale, 0f);
        for (var i = 0; i < _length; i++)
        {
            var letter = LetterSprites.Get(_text[i]);
            // The place is a letter's left edge: half a width leads to its centre, a whole one to
            // the next letter. Scaled widths of 0.1 and 0.2 start at -0.15 and put the centres at
            // -0.1 and 0.05.
            var half = new Vector2(letter.Width * 0.5f * scale, 0f);
            painter.Draw(new SpriteLook(letter.Sprite, Rect.Around(place + half, letter.Sprite.Size * scale)) { Color = Color }, Transform.Matrix);
            place += half * 2f;
        }
    }
}
