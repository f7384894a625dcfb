using System.Globalization;
using Newtonsoft.Json;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>
/// Reads numbers from hand-kept tables: numeric strings are parsed; other strings, booleans and null read as 0.
/// An integer outside the range of int, an object or an array rejects the document.
/// </summary>
internal sealed class TolerantNumberConverter : JsonConverter
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type objectType) => objectType == typeof(int) || objectType == typeof(float);

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var whole = objectType == typeof(int);
        switch (reader.TokenType)
        {
            case JsonToken.Integer:
                if (whole) return Convert.ToInt32(reader.Value, CultureInfo.InvariantCulture);
                return Convert.ToSingle(reader.Value, CultureInfo.InvariantCulture);
            case JsonToken.Float:
                return Box(Convert.ToSingle(reader.Value, CultureInfo.InvariantCulture), whole);
            case JsonToken.String:
                return ReadText((string)reader.Value!, whole);
            case JsonToken.Null or JsonToken.Undefined or JsonToken.Boolean:
                return Box(0f, whole);
            default:
                throw new JsonSerializationException($"Unexpected {reader.TokenType} in place of a number. Path '{reader.Path}'.");
        }
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();

    private static object ReadText(string text, bool whole)
    {
        if (whole && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)) return number;
        return Box(float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0f, whole);
    }

    // An infinite number would stall whatever waits for it.
    private static object Box(float value, bool whole)
    {
        if (!float.IsFinite(value)) value = 0f;
        if (whole) return Numbers.RoundToInt(value);
        return value;
    }
}
