namespace Tindervale.Engine.Drawing;

public enum TextAlignment
{
    Left,
    Center,
    Right,
}

/// <summary>Everything that decides how a text is laid out and looks.</summary>
public readonly record struct TextFormat
{
    public TextFormat()
    {
    }

    /// <summary>The height of a line's letters in the caller's units, however small those are.</summary>
    public float Size { get; init; } = 40f;

    /// <summary>How shorter lines stand beside the longest one, or within <see cref="WrapWidth"/>.</summary>
    public TextAlignment Alignment { get; init; }

    public Color Color { get; init; } = Color.White;

    public Color OutlineColor { get; init; } = Color.FromHex("#2A1A3A");

    /// <summary>The width of the rim as a share of the size; 0.2 is the game's usual one. Rims come with a small drop.</summary>
    public float OutlineWidth { get; init; }

    /// <summary>Lines are broken between words to stay within this width; 0 breaks none.</summary>
    public float WrapWidth { get; init; }
}
