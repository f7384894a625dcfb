using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tindervale.Engine.Services;

/// <summary>
/// The JSON form of the save file and of remote documents: public fields and properties in declared order, two blanks
/// a level, enums as numbers. Reading fills what the constructor made in place, so its lists are appended to.
/// </summary>
public static class SaveJson
{
    private static readonly JsonSerializerSettings s_settings = new()
    {
        Formatting = Formatting.Indented,
        DateParseHandling = DateParseHandling.None,
    };

    private static readonly JsonSerializer s_serializer = JsonSerializer.Create(s_settings);

    /// <summary>A copy of the settings, for readers that add converters of their own.</summary>
    public static JsonSerializerSettings Settings(params JsonConverter[] converters) => new(s_settings)
    {
        Converters = converters,
    };

    public static string Write(object? value)
    {
        using var text = new StringWriter(CultureInfo.InvariantCulture);
        Write(value, text);
        return text.ToString();
    }

    /// <summary>Serialises to a writer, for documents too long to be kept as one string.</summary>
    public static void Write(object? value, TextWriter target)
    {
        target.NewLine = "\n";
        using var writer = new JsonTextWriter(target) { CloseOutput = false };
        s_serializer.Serialize(writer, value);
    }

    /// <summary>Returns null for a blank text or "null"; throws a <see cref="JsonException"/> for anything that does not fit.</summary>
    public static T? Read<T>(string text) => JsonConvert.DeserializeObject<T>(text, s_settings);

    /// <summary>Parses one JSON object as a tree. Unlike with JObject.Parse, date-like texts stay strings.</summary>
    public static JObject ReadTree(string text) => ReadToken(text) as JObject
        ?? throw new JsonReaderException("The text holds no JSON object.");

    /// <summary>Parses any JSON value as a tree. Date-like texts stay strings.</summary>
    public static JToken ReadToken(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var tree = JToken.Load(reader);
        while (reader.Read())
        {
            if (reader.TokenType != JsonToken.Comment)
                throw new JsonReaderException("Additional text found after the end of the JSON value.");
        }

        return tree;
    }
}
