using System.Collections;
using System.Reflection;
using Newtonsoft.Json.Linq;
using Tindervale.Engine.Services;

namespace Tindervale.Content.Files;

/// <summary>Turns records into what content files hold of them: what differs from a new record.</summary>
internal static class Tokens
{
    /// <param name="keys">Members that are written in any case, because they name the record.</param>
    public static JObject Of(object record, params ReadOnlySpan<string> keys)
    {
        var token = Read(record);
        var full = (JObject)token.DeepClone();
        DropDefaults(token, record.GetType());
        foreach (var key in keys)
        {
            if (token[key] is null) token.AddFirst(new JProperty(key, full[key]));
        }

        return token;
    }

    private static JObject Read(object record)
    {
        var token = JObject.Parse(ContentJson.Write(record));

        // Whole numbers stand without a point, whatever they are in the record.
        foreach (var number in token.Descendants().OfType<JValue>().Where(value => value.Value is double whole && whole == Math.Floor(whole)).ToList())
            number.Value = (long)(double)number.Value!;
        return token;
    }

    private static void DropDefaults(JObject token, Type type)
    {
        var defaults = Read(Activator.CreateInstance(type)!);
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (token.Property(field.Name) is not { } member) continue;
            if (member.Value is JObject inner && !field.FieldType.IsValueType) DropDefaults(inner, field.FieldType);
            else if (member.Value is JArray items && ElementOf(field.FieldType) is { IsClass: true } element && element != typeof(string))
            {
                foreach (var item in items.OfType<JObject>()) DropDefaults(item, element);
            }

            if (member.Value is JObject { HasValues: false } || JToken.DeepEquals(member.Value, defaults[field.Name])) member.Remove();
        }
    }

    private static Type? ElementOf(Type type) =>
        type.IsArray ? type.GetElementType() : type.IsAssignableTo(typeof(IList)) ? type.GetGenericArguments().FirstOrDefault() : null;
}
