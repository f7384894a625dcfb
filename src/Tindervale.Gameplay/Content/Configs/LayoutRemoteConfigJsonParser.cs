using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>A remote document with field layouts.</summary>
public sealed class LayoutRemoteConfigData : RemoteConfigData
{
    public List<FieldLayoutConfigData> layouts = [];
}

/// <summary>Reads remote field layouts; one bad layout rejects the whole document.</summary>
public static class LayoutRemoteConfigJsonParser
{
    private static readonly string[] s_arrayMembers = ["layouts", "fieldLayouts", "LayoutDatabase", "Layouts"];

    private static readonly JsonSerializer s_serializer = JsonSerializer.Create(SaveJson.Settings());

    public static bool TryParseRemoteRoot(
        string? rawJson, [NotNullWhen(true)] out LayoutRemoteConfigData? remoteConfig, out string? error) =>
        RemoteConfigJson.TryRead(rawJson, "layout", ReadRoot, out remoteConfig, out error);

    /// <summary>The array with the layouts, under any of the names it has had.</summary>
    public static bool TryExtractLayouts(JToken? root, [NotNullWhen(true)] out JArray? layouts)
    {
        layouts = null;
        if (root is not JObject members) return false;
        foreach (var name in s_arrayMembers)
        {
            layouts = members[name] as JArray;
            if (layouts is not null) return true;
        }

        return false;
    }

    private static (LayoutRemoteConfigData? Document, string? Error) ReadRoot(JObject root)
    {
        if (!TryExtractLayouts(root, out var array)) return (null, "Remote layout JSON has no layouts array.");
        var layouts = array.ToObject<List<FieldLayoutConfigData>>(s_serializer)!;
        if (layouts.Count == 0) return (null, "Remote layout JSON has no layout entries.");
        return FindFaultAndFillArrays(layouts) is { } fault
            ? (null, fault)
            : (new LayoutRemoteConfigData { layouts = layouts }, null);
    }

    private static string? FindFaultAndFillArrays(List<FieldLayoutConfigData> layouts)
    {
        var ids = new HashSet<string>(StringComparer.Ordinal);
        for (var i = 0; i < layouts.Count; i++)
        {
            if (layouts[i] is not { } layout) return FormattableString.Invariant($"Remote layout JSON contains null layout at index {i}.");
            if (string.IsNullOrWhiteSpace(layout.fieldLayoutId))
                return FormattableString.Invariant($"Remote layout JSON contains layout without fieldLayoutId at index {i}.");
            layout.path ??= [];
            layout.blockedBackpackCells ??= [];
            layout.unavailableBackpackCells ??= [];
            layout.availableWeaponIds ??= [];
            if (!ids.Add(layout.fieldLayoutId)) return $"Remote layout JSON contains duplicate fieldLayoutId '{layout.fieldLayoutId}'.";
        }

        return null;
    }
}
