namespace Tindervale.Sounds.Music;

/// <summary>
/// Reads music written as bars of eighth steps, such as <c>C5 - A5 - - ~G5 ~F5 . | F5 - - - . . . .</c>:
/// a note sounds until the next sign, <c>-</c> holds it, <c>.</c> is a rest, <c>~</c> slurs it to the note before,
/// <c>!</c> behind it is an accent, <c>?</c> a whisper, and <c>C5/D5</c> parts a step in two.
/// </summary>
public static class Grid
{
    public const int StepsInBar = 8;

    /// <summary>One sign with its place and length in steps.</summary>
    public readonly record struct Sign(string Name, double Start, double Length, double Strength, bool Slurred);

    public static List<Sign> Read(string text)
    {
        var signs = new List<Sign>();
        var step = 0.0;
        foreach (var bar in text.Split('|', StringSplitOptions.TrimEntries))
        {
            var steps = bar.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (steps.Length != StepsInBar)
                throw new FormatException($"The bar '{bar}' has {steps.Length} steps.");
            foreach (var written in steps)
            {
                var parts = written.Split('/');
                foreach (var part in parts)
                {
                    Add(signs, part, step, 1.0 / parts.Length);
                    step += 1.0 / parts.Length;
                }
            }
        }

        return signs;
    }

    private static void Add(List<Sign> signs, string written, double start, double length)
    {
        if (written == ".")
            return;
        if (written == "-")
        {
            signs[^1] = signs[^1] with { Length = start + length - signs[^1].Start };
            return;
        }

        var strength = written[^1] switch { '!' => 1, '?' => 0.55, _ => 0.8 };
        signs.Add(new Sign(written.Trim('~', '!', '?'), start, length, strength, written[0] == '~'));
    }
}
