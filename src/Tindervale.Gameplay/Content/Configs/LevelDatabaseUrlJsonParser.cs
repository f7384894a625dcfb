using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>Reads levels from remote documents and from exported tables. Their content is not checked here.</summary>
public static class LevelDatabaseUrlJsonParser
{
    private static readonly JsonSerializer s_serializer = JsonSerializer.Create(SaveJson.Settings(new TolerantNumberConverter()));

    public static bool TryParseRemoteRoot(
        string? rawJson, [NotNullWhen(true)] out LevelRemoteConfigData? remoteConfig, out string? error) =>
        RemoteConfigJson.TryRead(rawJson, "level", ReadRoot, out remoteConfig, out error);

    /// <summary>Parses a table without a header: an array, or an object that holds levels or arrays of them.</summary>
    public static bool TryParse(string? rawJson, out List<LevelConfigData> levels, out string? error)
    {
        levels = [];
        error = null;
        if (string.IsNullOrWhiteSpace(rawJson))
        {
            error = "JSON is empty.";
            return false;
        }

        try
        {
            var root = SaveJson.ReadToken(rawJson);
            if (root is JArray array) ReadLevels(array, levels);
            else if (root is JObject table) ReadTable(table, levels);
            else error = $"Unsupported root JSON type: {root.Type}";
        }
        catch (Exception e) when (RemoteConfigJson.IsReaderError(e))
        {
            error = e.ToString();
        }

        if (levels.Count == 0) error ??= "No level entries were parsed from JSON.";
        return error is null;
    }

    private static (LevelRemoteConfigData? Document, string? Error) ReadRoot(JObject root)
    {
        if (root["levels"] is not JArray array) return (null, "Remote level JSON has no levels array.");
        var levels = new List<LevelConfigData>();
        ReadLevels(array, levels);
        return levels.Count > 0
            ? (new LevelRemoteConfigData { levels = levels }, null)
            : (null, "Remote level JSON has no level entries.");
    }

    private static void ReadTable(JObject table, List<LevelConfigData> levels)
    {
        if (table["levels"] is JArray own)
        {
            ReadLevels(own, levels);
            return;
        }

        foreach (var member in table.PropertyValues())
        {
            if (member is JArray array) ReadLevels(array, levels);
            else if (member is JObject nested && nested["levels"] is JArray inner) ReadLevels(inner, levels);
            else if (member is JObject level) levels.Add(ReadLevel(level));
        }
    }

    private static void ReadLevels(JArray array, List<LevelConfigData> levels)
    {
        foreach (var level in array.OfType<JObject>()) levels.Add(ReadLevel(level));
    }

    private static LevelConfigData ReadLevel(JObject token)
    {
        var level = token.ToObject<LevelConfigData>(s_serializer)!;
        LegacyWeaponIdReplacer.Replace(level);
        level.RefreshParsedData();
        return level;
    }
}
