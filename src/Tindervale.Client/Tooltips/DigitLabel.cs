using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Tooltips;

/// <summary>
/// Shows a number letter by letter in the middle of its rectangle. The letters are drawn once for all labels, so that a
/// number never seen before costs nothing.
/// </summary>
public sealed class DigitLabel : Graphic
{
    private const int MostLetters = 16;

    // Letters stand a little wider apart than in words, or each rim would cover the one before.
    private const float Spacing = 0.03f;
    private const float RimWidth = 0.2f;

    private static readonly TextBlock?[] s_letters = new TextBlock?[128];

    private readonly char[] _text = new char[MostLetters];

    private int _length;

    public DigitLabel() => RaycastTarget = false;

    public float FontSize { get; set; } = 0.4f;

    public string Text => new(_text, 0, _length);

    /// <summary>Takes digits and signs, at most sixteen of them.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        _length = Math.Min(text.Length, MostLetters);
        text[.._length].CopyTo(_text);
    }

    public override void Draw(Painter painter)
    {
        var width = -Spacing;
        for (var i = 0; i < _length; i++) width += LetterOf(_text[i]).Size.X + Spacing;
        var middle = Area.Rect.Center;
        var place = Matrix3x2.CreateScale(FontSize) * Matrix3x2.CreateTranslation(middle) * Transform.Matrix;
        var x = -width * 0.5f;
        for (var i = 0; i < _length; i++)
        {
            var letter = LetterOf(_text[i]);
            painter.Draw(letter, new Vector2(x, letter.Size.Y * 0.5f), place, Color);
            x += letter.Size.X + Spacing;
        }
    }

    private static TextBlock LetterOf(char letter) =>
        s_letters[letter & 127] ??= TextStore.Layout(
            ((char)(letter & 127)).ToString(), new TextFormat { Size = 1f, OutlineWidth = RimWidth });
}
