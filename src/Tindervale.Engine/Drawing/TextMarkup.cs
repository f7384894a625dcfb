using System.Text;

namespace Tindervale.Engine.Drawing;

/// <summary>From <paramref name="Start"/> on, the letters have this colour; null is the text's own.</summary>
internal readonly record struct TextSpan(int Start, Color? Color);

/// <summary>Takes the colour tags out of a text: "&lt;color=#FFB52E&gt;", "&lt;color=white&gt;" and the closing tag.</summary>
internal static class TextMarkup
{
    private const string Open = "<color=";
    private const string Close = "</color>";

    private static readonly Dictionary<string, Color> s_names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = Color.White,
        ["black"] = Color.Black,
        ["red"] = new(1f, 0f, 0f),
        ["green"] = new(0f, 0.5f, 0f),
        ["blue"] = new(0f, 0f, 1f),
        ["yellow"] = new(1f, 1f, 0f),
        ["orange"] = new(1f, 0.65f, 0f),
        ["grey"] = new(0.5f, 0.5f, 0.5f),
        ["gray"] = new(0.5f, 0.5f, 0.5f),
    };

    /// <summary>The text to show. Anything that is no tag stays as it is.</summary>
    public static string Read(string text, List<TextSpan> spans)
    {
        spans.Add(new TextSpan(0, null));
        if (!text.Contains('<')) return text;
        var shown = new StringBuilder(text.Length);
        var outer = new Stack<Color?>();
        Color? current = null;
        for (var i = 0; i < text.Length; i++)
        {
            var rest = text.AsSpan(i);
            if (rest.StartsWith(Close) && outer.Count > 0)
            {
                current = outer.Pop();
                i += Close.Length - 1;
            }
            else if (rest.StartsWith(Open) && rest.IndexOf('>') is > 0 and var end && TryColor(rest[Open.Length..end], out var color))
            {
                outer.Push(current);
                current = color;
                i += end;
            }
            else
            {
                shown.Append(text[i]);
                continue;
            }

            spans.Add(new TextSpan(shown.Length, current));
        }

        return shown.ToString();
    }

    private static bool TryColor(ReadOnlySpan<char> text, out Color color) =>
        text.StartsWith("#") ? Color.TryFromHex(text, out color) : s_names.TryGetValue(text.ToString(), out color);
}
