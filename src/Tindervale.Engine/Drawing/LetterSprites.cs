using SkiaSharp;

namespace Tindervale.Engine.Drawing;

/// <summary>A letter as a drawing, a hundred units high, about the middle of its line.</summary>
/// <param name="Width">The room that it takes in a word; its rim reaches beyond that.</param>
public sealed record LetterSprite(Sprite Sprite, float Width);

/// <summary>
/// White letters with the game's rim, for numbers that change all the time: put together out of these they cost nothing,
/// while each new text has to be laid out and drawn.
/// </summary>
public static class LetterSprites
{
    private const float Size = 100f;
    private const float RimWidth = 0.2f;

    private static readonly LetterSprite?[] s_letters = new LetterSprite?[128];

    /// <summary>Returns the sprite of a digit or sign; any other letter gives a question mark.</summary>
    public static LetterSprite Get(char letter)
    {
        if (letter >= s_letters.Length) letter = '?';
        return s_letters[letter] ??= Make(letter);
    }

    private static LetterSprite Make(char letter)
    {
        var text = new TextBlock(letter.ToString(), new TextFormat { Size = Size, OutlineWidth = RimWidth });
        var box = SKRect.Create(text.Size.X, text.Size.Y);
        var pivot = new SKPoint(box.MidX, box.MidY);
        box.Inflate(text.Margin * Size, text.Margin * Size);
        using var recorder = new SKPictureRecorder();
        text.Draw(recorder.BeginRecording(box), Size);
        var art = new SpriteArt([recorder.EndRecording()], box, pivot);
        return new LetterSprite(new Sprite($"letter {letter}", new Lazy<SpriteArt>(art)), text.Size.X);
    }
}
