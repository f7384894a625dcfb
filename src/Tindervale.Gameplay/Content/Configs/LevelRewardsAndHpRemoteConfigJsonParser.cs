using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json.Linq;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>
/// Reads remote result rewards and level effects. A broken section is set aside with its reason, and the others stay usable.
/// </summary>
public static class LevelRewardsAndHpRemoteConfigJsonParser
{
    private const string Subject = "level rewards and HP";

    private static readonly string[] s_sections =
        [LevelRewardsAndHpConfigSO.MainSourceId, LevelRewardsAndHpConfigSO.HellSourceId, LevelRewardsAndHpConfigSO.SewageSourceId];

    private static readonly string[] s_arrayMembers =
        ["entries", "levelRewardsAndHpConfig", "LevelRewardsAndHpConfig", "rewardsAndHp", "data"];

    public static bool TryParseRemoteRoot(
        string? rawJson,
        [NotNullWhen(true)] out LevelRewardsAndHpRemoteConfigCollectionData? remoteConfig,
        out string? error) =>
        RemoteConfigJson.TryRead(
            rawJson, Subject, ReadRoot, out remoteConfig, out error, passesWithoutSchema: root => s_sections.Any(root.ContainsKey));

    private static (LevelRewardsAndHpRemoteConfigCollectionData? Document, string? Error) ReadRoot(JObject root)
    {
        var document = new LevelRewardsAndHpRemoteConfigCollectionData();
        var anyGood = false;
        foreach (var section in s_sections)
        {
            if (TryReadSection(root[section], section, out var entries, out var error))
            {
                document.SetEntries(section, entries);
                anyGood = true;
            }
            else
            {
                document.SetError(section, error);
            }
        }

        return anyGood ? (document, null) : (null, $"Remote {Subject} JSON has no valid source sections.");
    }

    private static bool TryReadSection(JToken? section, string id, out List<LevelRewardsAndHpConfigData> entries, out string error)
    {
        entries = [];
        error = "";
        if (FindEntries(section) is not { } array) return false;
        var levels = new HashSet<int>();
        for (var i = 0; i < array.Count; i++)
        {
            var position = i + 1;
            if (array[i] is not JObject token)
            {
                error = FormattableString.Invariant($"Section '{id}' entry {position} must be an object.");
                return false;
            }

            if (!TryReadEntry(token, position, out var entry, out var entryError))
            {
                error = $"Section '{id}' is invalid. {entryError}";
                return false;
            }

            if (!levels.Add(entry.levelNumber))
            {
                error = FormattableString.Invariant($"Section '{id}' contains duplicate entry for level {entry.levelNumber}.");
                return false;
            }

            entries.Add(entry);
        }

        if (entries.Count == 0) error = $"Section '{id}' has no entries.";
        return entries.Count > 0;
    }

    private static JArray? FindEntries(JToken? section) => section switch
    {
        JArray array => array,
        JObject members => s_arrayMembers.Select(name => members[name]).OfType<JArray>().FirstOrDefault(),
        _ => null,
    };

    private static bool TryReadEntry(
        JObject token, int position, [NotNullWhen(true)] out LevelRewardsAndHpConfigData? entry, out string error)
    {
        entry = null;
        error = "";
        if (!TryReadLevelNumber(token, out var levelNumber, out var levelError))
        {
            error = FormattableString.Invariant($"Remote {Subject} entry {position} has invalid level number. {levelError}");
            return false;
        }

        var effects = token.TryGetValue("levelBanEffects", out var banned) ? banned : token["levelEffects"];
        if (!LevelEffectJsonReader.TryRead(effects, out var levelEffects, out var effectError))
        {
            error = FormattableString.Invariant($"Remote {Subject} entry {position} has invalid level effects. {effectError}");
            return false;
        }

        entry = new LevelRewardsAndHpConfigData
        {
            levelNumber = levelNumber,
            resultRewardId1 = ReadText(token, "resultRewardId1"),
            resultRewardAmount1 = ReadAmount(token, "resultRewardAmount1"),
            resultRewardId2 = ReadText(token, "resultRewardId2"),
            resultRewardAmount2 = ReadAmount(token, "resultRewardAmount2"),
            resultRewardId3 = ReadText(token, "resultRewardId3"),
            resultRewardAmount3 = ReadAmount(token, "resultRewardAmount3"),
            resultRewardId4 = ReadText(token, "resultRewardId4"),
            resultRewardAmount4 = ReadAmount(token, "resultRewardAmount4"),
            levelEffects = levelEffects,
        };
        return true;
    }

    private static bool TryReadLevelNumber(JObject token, out int levelNumber, out string error) =>
        (TolerantInteger.TryRead(token, "level", out levelNumber, out error) && levelNumber > 0)
        || (TolerantInteger.TryRead(token, "levelNumber", out levelNumber, out error) && levelNumber > 0);

    private static string ReadText(JObject token, string member) => token[member]?.ToString() ?? "";

    private static int ReadAmount(JObject token, string member) =>
        TolerantInteger.TryRead(token, member, out var amount, out _) ? amount : 0;
}
