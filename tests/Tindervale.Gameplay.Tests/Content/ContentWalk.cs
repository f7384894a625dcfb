using System.Collections;
using System.Reflection;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Gameplay.Tests.Content;

/// <summary>Goes through all fields of all authored records.</summary>
internal static class ContentWalk
{
    /// <summary>The values of all fields that carry the attribute, those in lists one by one, with their places.</summary>
    public static IEnumerable<(TAttribute Attribute, string Place, string Value)> Texts<TAttribute>(GameContent content)
        where TAttribute : Attribute
    {
        foreach (var (place, record) in Records<object>(content))
        {
            foreach (var field in FieldsOf(record))
            {
                if (field.GetCustomAttribute<TAttribute>() is not { } attribute || field.GetValue(record) is not { } value) continue;
                foreach (var text in value is string one ? [one] : ((IEnumerable)value).Cast<string>())
                {
                    if (!string.IsNullOrWhiteSpace(text)) yield return (attribute, $"{place}, {field.Name}", text);
                }
            }
        }
    }

    /// <summary>All records of a type, with their places.</summary>
    public static IEnumerable<(string Place, TRecord Record)> Records<TRecord>(GameContent content) where TRecord : class =>
        Roots(content).SelectMany(root => Visit(root.Root, root.Place)).Where(found => found.Record is TRecord)
            .Select(found => (found.Place, (TRecord)found.Record));

    private static IEnumerable<(string Place, object Root)> Roots(GameContent content)
    {
        foreach (var property in typeof(GameContent).GetProperties())
            yield return (property.GetValue(content) is DataAsset asset ? asset.Name : "run-settings", property.GetValue(content)!);
        yield return ("talents", TalentDatabaseData.LoadDefault());
    }

    private static IEnumerable<(string Place, object Record)> Visit(object record, string place)
    {
        yield return (place, record);
        foreach (var field in FieldsOf(record))
        {
            if (field.GetValue(record) is not { } value || IsLinkToAnotherFile(record, field)) continue;
            var fieldPlace = $"{place}, {field.Name}";
            if (value is IEnumerable list and not string)
            {
                foreach (var (item, index) in list.Cast<object?>().Select((item, index) => (item, index)))
                {
                    if (item is null || !IsRecord(item)) continue;
                    foreach (var found in Visit(item, $"{fieldPlace} {FindId(item) ?? index.ToString()}")) yield return found;
                }
            }
            else if (IsRecord(value))
            {
                foreach (var found in Visit(value, value is DataAsset { Name.Length: > 0 } file ? file.Name : fieldPlace)) yield return found;
            }
        }
    }

    private static FieldInfo[] FieldsOf(object record) => record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public);

    private static bool IsRecord(object value) =>
        value.GetType() is { IsEnum: false, IsPrimitive: false } type && type.Namespace!.StartsWith("Tindervale.Gameplay", StringComparison.Ordinal);

    private static bool IsLinkToAnotherFile(object record, FieldInfo field) =>
        (record is LayoutDatabaseSO && field.Name == nameof(LayoutDatabaseSO.levelDatabase))
        || (record is WeaponCatalogSO && field.Name == nameof(WeaponCatalogSO.weaponDatabase));

    /// <summary>What people call the record.</summary>
    private static string? FindId(object record)
    {
        foreach (var field in FieldsOf(record))
        {
            if (field.Name == "definition") return FindId(field.GetValue(record)!);
            if (field.Name.EndsWith("Id", StringComparison.OrdinalIgnoreCase) && field.GetValue(record) is string { Length: > 0 } id) return id;
        }

        return null;
    }
}
