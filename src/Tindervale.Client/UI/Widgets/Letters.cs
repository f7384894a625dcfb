using Tindervale.Engine.Drawing;

namespace Tindervale.Client.UI.Widgets;

/// <summary>The sizes of type, in units of the canvas. Nothing is smaller than <see cref="Small"/>.</summary>
public static class Letters
{
    public const float Title = 100f;
    public const float MainButton = 80f;
    public const float Heading = 64f;
    public const float Button = 60f;
    public const float Counter = 52f;
    public const float Label = 40f;
    public const float Small = 34f;

    /// <summary>The outline width of texts on coloured backgrounds, as a share of the font size.</summary>
    public const float Rim = 0.2f;
}

/// <summary>The colours of texts and tints; drawings have their own.</summary>
public static class Palette
{
    /// <summary>The colour of text on paper.</summary>
    public static readonly Color Print = Color.FromHex("#5B3A52");

    /// <summary>The colour of text on paper that names something lacking.</summary>
    public static readonly Color BadPrint = Color.FromHex("#C8384A");

    public static readonly Color Good = Color.FromHex("#6FC544");
    public static readonly Color Bad = Color.FromHex("#F2505E");
    public static readonly Color Warning = Color.FromHex("#FFB52E");
    public static readonly Color Gold = Color.FromHex("#FFE27A");
    public static readonly Color Night = Color.FromHex("#6F86D6");
    public static readonly Color Sky = Color.FromHex("#7CC8F5");
    public static readonly Color Lining = Color.FromHex("#46315A");
    public static readonly Color Pink = Color.FromHex("#F25FA6");
    public static readonly Color Energy = Color.FromHex("#3FD9B4");
    public static readonly Color Violet = Color.FromHex("#B98AF5");

    /// <summary>A price that the player cannot pay.</summary>
    public static readonly Color TooDear = Color.FromHex("#FF6A5E");
}
