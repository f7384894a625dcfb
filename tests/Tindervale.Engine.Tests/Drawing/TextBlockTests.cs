using System.Numerics;
using Tindervale.Engine.Drawing;
using Xunit;

namespace Tindervale.Engine.Tests.Drawing;

[Collection("host")]
public class TextBlockTests
{
    private static readonly TextFormat s_format = new() { Size = 40f };

    [Theory]
    [InlineData("one two three", 0f, 1)]
    [InlineData("one\ntwo\n", 0f, 3)]
    [InlineData("one two three", 90f, 3)]
    [InlineData("one two three", 170f, 2)]
    [InlineData("один два три четыре", 260f, 2)]
    [InlineData("one two\u00A0three", 170f, 2)]
    [InlineData("two\u00A0three", 90f, 1)]
    [InlineData("incomprehensibilities", 50f, 1)]
    [InlineData("end   ", 80f, 1)]
    [InlineData("", 80f, 1)]
    public void Lines_break_between_words(string text, float width, int lines)
    {
        var block = TextStore.Layout(text, s_format with { WrapWidth = width });

        Assert.Equal(lines, block.LineCount);
        Assert.Equal(lines * 48.4f, block.Size.Y, 0.1f);
    }

    [Fact]
    public void Centred_lines_are_as_even_as_their_words_allow()
    {
        var format = s_format with { Alignment = TextAlignment.Center };
        var block = TextStore.Layout("Win level 10", format with { WrapWidth = TextStore.WidthOf("Win level 1", format) });

        Assert.Equal(2, block.LineCount);
        Assert.Equal(TextStore.WidthOf("level 10", format), block.Size.X, 0.1f);
    }

    [Fact]
    public void Widths_grow_with_the_size_however_small_the_units()
    {
        var large = TextStore.WidthOf("125", s_format);

        Assert.InRange(large, 60f, 80f);
        Assert.Equal(large / 100f, TextStore.WidthOf("125", s_format with { Size = 0.4f }), 0.0001f);
    }

    [Theory]
    [InlineData("<color=#FFB52E>+5</color> coins", "+5 coins", "0: 0:#FFB52E 2:")]
    [InlineData("a<color=white>b<color=#000000>c</color>d</color>e", "abcde", "0: 1:#FFFFFF 2:#000000 3:#FFFFFF 4:")]
    [InlineData("1 < 2, <b>bold</b>, <color=nothing>", "1 < 2, <b>bold</b>, <color=nothing>", "0:")]
    [InlineData("</color>", "</color>", "0:")]
    public void Only_colour_tags_are_taken_out(string text, string shown, string spans)
    {
        var found = new List<TextSpan>();

        Assert.Equal(shown, TextMarkup.Read(text, found));
        Assert.Equal(spans, string.Join(' ', found.Select(s => $"{s.Start}:{s.Color?.ToHex()}")));
    }

    [Theory]
    [InlineData("OK", false, 60f)]
    [InlineData("A rather long label", false, 23.5f)]
    [InlineData("A rather long label", true, 41f)]
    [InlineData("A label that is much too long to be read by anyone at all, whatever is done about it", true, 20f)]
    public void Texts_shrink_to_fit_their_box(string text, bool wraps, float expected)
    {
        var size = TextStore.FittingSize(text, s_format, new Vector2(210f, 100f), smallest: 20f, largest: 60f, wraps);

        Assert.Equal(expected, size, 1.5f);
    }

    [Fact]
    public void Rimmed_words_stand_further_apart()
    {
        static float Width(string text, float rim) => TextStore.Layout(text, new TextFormat { Size = 100f, OutlineWidth = rim }).Size.X;

        Assert.Equal(Width("level", 0f), Width("level", 0.2f));
        Assert.True(Width("Win level 5", 0.2f) > Width("Win level 5", 0f) + 10f);
        Assert.Equal(Width("for 5 s", 0.2f), Width("for 5\u00A0s", 0.2f));
    }

    [Fact]
    public void Letters_stand_side_by_side_like_a_word()
    {
        var word = TextStore.Layout("!107", new TextFormat { Size = 100f, OutlineWidth = 0.2f });
        Assert.Equal(word.Size.X, "!107".Sum(letter => LetterSprites.Get(letter).Width), 1f);
        var seven = LetterSprites.Get('7');
        Assert.True(seven.Sprite.Size.X > seven.Width && seven.Sprite.Size.Y > word.Size.Y);
        Assert.Same(LetterSprites.Get('?'), LetterSprites.Get('\u00e9'));
    }
}
