/*
 * Turns records into JSON and back through one shared Json.NET serializer. Its resolver,
 * FieldsOnly, lists the fields of a type, and wraps the access to each in NeverNull, which swaps a
 * null for an empty value while writing. Reading uses the same field list, and reports malformed
 * text as an ArgumentException.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Tindervale.Engine.Services;

/// <summary>
/// The JSON form of plain records: public fields only, under their own names. A null text is written as "", a null list
/// as [] and a null record as an empty one, so readers decide by flags, never by null.
/// </summary>
public static class RecordJson
{
    /// <summary>
    /// Shared because the resolver keeps the contract of each type it has examined. Replace matters
    /// for lists that a constructor fills: with [1, 2] preset and [3] in the text, the field ends
    /// as [3], not [1, 2, 3].
    /// </summary>
    private static readonly JsonSerializer s_serializer = JsonSerializer.Create(new JsonSerializerSettings
    {
        ContractResolver = new FieldsOnly(),
        DateParseHandling = DateParseHandling.None,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
    });

    public static string Write(object? record, bool pretty = false)
    {
        if (record is null) return "{}";
        var text = new StringWriter(CultureInfo.InvariantCulture) { NewLine = "\n" };
        // The writer is closed before the text is taken, so nothing is left in its buffer.
        using (var writer = new JsonTextWriter(text) { Formatting = pretty ? Formatting.Indented : Formatting.None, Indentation = 4 })
            s_serializer.Serialize(writer, record);
        return text.ToString();
    }

    /// <summary>Returns null for a blank text; throws <see cref="ArgumentException"/> if the text is not such a record.</summary>
    public static T? Read<T>(string? text) where T : class => (T?)Read(text, typeof(T));

    public static object? Read(string? text, Type type)
    {
        if (string.IsNullOrWhiteSpace(text)) return null;
        try
        {
            using var reader = new JsonTextReader(new StringReader(text));
            var record = s_serializer.Deserialize(reader, type);
            // Deserialize stops at the end of the first value. Reading on rejects "{} {}" but
            // accepts a comment after the record. The exception is thrown inside the try, so
            // callers get it as an ArgumentException too.
            while (reader.Read())
            {
                if (reader.TokenType != JsonToken.Comment) throw new JsonReaderException("Additional text after the record.");
            }

            return record;
        }
        catch (JsonException e)
        {
            throw new ArgumentException("JSON parse error: " + e.Message, nameof(text), e);
        }
    }

    private sealed class FieldsOnly : DefaultContractResolver
    {
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization)
        {
            var properties = new List<JsonProperty>();
            foreach (var field in FieldsOf(type))
            {
                var property = CreateProperty(field, MemberSerialization.OptOut);
                property.ValueProvider = new NeverNull(property.ValueProvider!, field);
                properties.Add(property);
            }

            return properties;
        }

        private static IEnumerable<FieldInfo> FieldsOf(Type type)
        {
            // A stack hands out the type pushed last first, so base fields come before derived
            // ones. DeclaredOnly keeps an inherited field from being listed again at each level.
            var chain = new Stack<Type>();
            for (var t = type; t is not null && t != typeof(object); t = t.BaseType) chain.Push(t);
            return chain
                .SelectMany(t => t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
                .Where(f => !f.IsInitOnly && !f.IsDefined(typeof(NonSerializedAttribute)));
        }
    }

    private sealed class NeverNull(IValueProvider inner, FieldInfo field) : IValueProvider
    {
        private readonly Func<object?> _empty = EmptyOf(field);

        /// <summary>
        /// The empty value goes only to the writer; the field in the record stays null.
        /// </summary>
        public object? GetValue(object target) => inner.GetValue(target) ?? _empty();

        public void SetValue(object target, object? value) => inner.SetValue(target, value);

        /// <summary>
        /// Chooses by the declared type, once per field; the returned function then makes a new
        /// value for each null it meets. A nullable number, an interface such as IList, or a class
        /// without a public parameterless constructor stays null.
        /// </summary>
        private static Func<object?> EmptyOf(FieldInfo field)
        {
            var type = field.FieldType;
            if (type == typeof(string)) return () => "";
            if (type.IsArray) return () => Array.CreateInstance(type.GetElementType()!, 0);
            // A record that holds its own kind would go on for ever.
            if (type.IsValueType || type.IsAbstract || type == field.DeclaringType || type.GetConstructor(Type.EmptyTypes) is null)
                return () => null;
            return typeof(IEnumerable).IsAssignableFrom(type) || type.IsClass ? () => Activator.CreateInstance(type) : () => null;
        }
    }
}
