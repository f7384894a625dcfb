using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tindervale.Content.Files;

/// <summary>
/// Writes content as people like to read and compare it: one record a line as long as it fits, and short values side by
/// side where it does not.
/// </summary>
internal static class JsonLayout
{
    private const int LineLength = 140;
    private const int RecordLength = 420;
    private const int SmallValueLength = 24;

    public static string Write(JToken token)
    {
        var text = new StringBuilder();
        Write(text, token, 0);
        return text.Append('\n').ToString();
    }

    private static void Write(StringBuilder text, JToken token, int depth)
    {
        var line = OnOneLine(token);
        if (token is not JContainer || line.Length <= LineLength || (line.Length <= RecordLength && IsRecord(token)))
        {
            text.Append(line);
            return;
        }

        var isObject = token is JObject;
        text.Append(isObject ? '{' : '[');
        WriteParts(text, isObject ? ((JObject)token).Properties() : token.Children(), depth + 1, fillsLines: isObject || HasSmallValues(token));
        text.Append('\n').Append(' ', depth * 2).Append(isObject ? '}' : ']');
    }

    private static void WriteParts(StringBuilder text, IEnumerable<JToken> parts, int depth, bool fillsLines)
    {
        var room = 0;
        var isFirst = true;
        foreach (var part in parts)
        {
            var (name, value) = part is JProperty property ? (JsonConvert.ToString(property.Name) + ":", property.Value) : ("", part);
            if (!isFirst) text.Append(',');
            isFirst = false;

            var length = name.Length + OnOneLine(value).Length + 2;
            var fits = fillsLines && length <= LineLength - depth * 2;
            if (fits && length <= room)
            {
                text.Append(' ');
            }
            else
            {
                text.Append('\n').Append(' ', depth * 2);
                room = LineLength - depth * 2;
            }

            room = fits ? room - length : 0;
            text.Append(name);
            Write(text, value, depth);
        }
    }

    /// <summary>Whether there is nothing in it but values and lists of values.</summary>
    private static bool IsRecord(JToken token) => token is JObject record
        && record.Properties().All(part => part.Value is JValue || (part.Value is JArray list && list.All(item => item is JValue)));

    private static bool HasSmallValues(JToken token) => token.All(part => OnOneLine(part).Length <= SmallValueLength);

    private static string OnOneLine(JToken token) => token switch
    {
        JObject o => "{" + string.Join(',', o.Properties().Select(p => JsonConvert.ToString(p.Name) + ":" + OnOneLine(p.Value))) + "}",
        JArray a => "[" + string.Join(',', a.Select(OnOneLine)) + "]",
        JValue { Type: JTokenType.Float } number => Convert.ToDouble(number.Value, CultureInfo.InvariantCulture).ToString("R", CultureInfo.InvariantCulture),
        _ => token.ToString(Formatting.None),
    };
}
