using System.Collections.Concurrent;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Serialization;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Services;

/// <summary>A content file that does not fit its records; the message names file, record and field.</summary>
public sealed class ContentException(string message, Exception? inner = null) : Exception(message, inner);

/// <summary>
/// Fills data assets from authored files. Members are public fields and private ones without their underscore; enums
/// stand by name; engine assets (pictures, sounds, templates) stand by path or name. An unknown member is an error.
/// </summary>
public static class ContentJson
{
    private static readonly ConcurrentDictionary<Type, Func<string, object?>> s_loaders = new();

    private static readonly JsonSerializerSettings s_settings = new()
    {
        ContractResolver = new AuthoredFields(),
        DateParseHandling = DateParseHandling.None,
        MissingMemberHandling = MissingMemberHandling.Error,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        Converters = { new StringEnumConverter(), new ByReference() },
    };

    /// <summary>Registers how a member of type <typeparamref name="T"/> is resolved from its text in the file.</summary>
    public static void RegisterReference<T>(Func<string, T?> find) where T : class => s_loaders[typeof(T)] = find;

    /// <summary>Reads a file below the content folder, such as "data/weapons.json", into a new asset named after it.</summary>
    public static T Load<T>(string file) where T : DataAsset, new()
    {
        var asset = new T { Name = Path.GetFileNameWithoutExtension(file) };
        Fill(asset, Resources.ReadText(file), file);
        return asset;
    }

    /// <summary>Reads a file that holds plain records rather than an asset.</summary>
    public static T Read<T>(string file) where T : class => Parse<T>(Resources.ReadText(file), file);

    public static void Fill(DataAsset asset, string text, string file)
    {
        Guarded(file, () =>
        {
            JsonConvert.PopulateObject(text, asset, s_settings);
            return asset;
        });
        asset.OnLoaded();
    }

    public static T Parse<T>(string text, string file) where T : class =>
        Guarded(file, () => JsonConvert.DeserializeObject<T>(text, s_settings))
        ?? throw new ContentException($"{file}: the file is empty.");

    /// <summary>Serialises a value in the format of content files, for the content generator.</summary>
    public static string Write(object value) => JsonConvert.SerializeObject(value, Formatting.Indented, s_settings);

    private static T Guarded<T>(string file, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (JsonException e)
        {
            // The reader's message ends with the path of the record and field and with the line.
            throw new ContentException($"{file}: {e.Message}", e);
        }
    }

    private sealed class AuthoredFields : DefaultContractResolver
    {
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization)
        {
            var chain = new Stack<Type>();
            for (var t = type; t is not null && t != typeof(object) && t != typeof(DataAsset); t = t.BaseType) chain.Push(t);
            var properties = new List<JsonProperty>();
            foreach (var field in chain.SelectMany(t => t.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)))
            {
                if (field.IsDefined(typeof(NonSerializedAttribute)) || field.Name[0] == '<') continue;
                if (field.IsInitOnly && !field.IsPublic) continue;
                var property = CreateProperty(field, MemberSerialization.Fields);
                property.PropertyName = field.Name.TrimStart('_');
                property.Readable = property.Writable = true;
                property.Ignored = false;
                properties.Add(property);
            }

            return properties;
        }
    }

    private sealed class ByReference : JsonConverter
    {
        public override bool CanWrite => false;

        public override bool CanConvert(Type objectType) => s_loaders.ContainsKey(objectType) || objectType.IsAssignableTo(typeof(Template));

        public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
        {
            if (reader.Value is null or "" && reader.TokenType is JsonToken.Null or JsonToken.String) return null;
            if (reader.Value is not string name) throw new JsonSerializationException($"'{reader.Path}' must name a {objectType.Name} by text.");
            return Find(objectType, name) ?? throw new JsonSerializationException($"'{reader.Path}' names no {objectType.Name}: \"{name}\".");
        }

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();

        private static object? Find(Type type, string name)
        {
            if (s_loaders.TryGetValue(type, out var find)) return find(name);
            return Templates.Find(name) is { } template && type.IsInstanceOfType(template) ? template : null;
        }
    }
}
