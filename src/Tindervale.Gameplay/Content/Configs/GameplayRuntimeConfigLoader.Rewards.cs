/*
 * Finds the rewards and level effects for the level just resolved. A source id, either the active
 * dungeon's activity id or MainSourceId, selects both the section of the remote document and the
 * local table. Within that source the entry is looked up by level number, and an entry for another
 * level is accepted with a warning. The level must be resolved first, since this needs its id and
 * the launch that it may have activated.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Rewards;
using RewardsAttempt = Tindervale.Gameplay.Content.Configs.GameplayRemoteConfigResolveAttempt<Tindervale.Gameplay.Meta.Rewards.LevelRewardsAndHpConfigData>;
using RewardsResult = Tindervale.Gameplay.Content.Configs.GameplayRemoteConfigResolutionResult<Tindervale.Gameplay.Meta.Rewards.LevelRewardsAndHpConfigData>;

namespace Tindervale.Gameplay.Content.Configs;

// Result rewards and level effects: of the dungeon that is played, else of the main campaign.
public sealed partial class GameplayRuntimeConfigLoader
{
    private bool TryResolveRewardsAndHp(LevelConfigData level, int levelIndex, [NotNullWhen(true)] out RewardsResult? result)
    {
        // A positive number in the id wins over the place in the list: id "12" gives 12 at any
        // index, while "0", "-4" or "boss" at index 6 gives 7.
        var levelNumber = int.TryParse(level.levelId, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) && number > 0
            ? number
            : levelIndex + 1;
        var (sourceId, table) = FindRewardsSource();
        return _resolver.TryResolve(
            LevelRewardsAndHpRemoteConfigJsonProvider.TryGetJson,
            json => Parse<LevelRewardsAndHpRemoteConfigCollectionData>(
                json, LevelRewardsAndHpRemoteConfigJsonParser.TryParseRemoteRoot, "level rewards and HP"),
            document => ResolveRemoteRewards(document, sourceId, levelNumber),
            () => ResolveLocalRewards(table, sourceId, levelNumber),
            out result);
    }

    /// <summary>
    /// Without an active launch, or with one whose id is blank or equals MainSourceId, the
    /// campaign's table is used.
    /// </summary>
    private (string SourceId, LevelRewardsAndHpConfigSO? Table) FindRewardsSource()
    {
        if (!_dungeonRunSessionService.TryGetActiveLaunch(out var launch)
            || string.IsNullOrWhiteSpace(launch.ActivityId)
            || launch.ActivityId == LevelRewardsAndHpConfigSO.MainSourceId)
            return (LevelRewardsAndHpConfigSO.MainSourceId, _levelRewardsAndHpConfig);
        // A dungeon without controller, config or table yields null and not the campaign's table.
        // The remote section can still serve it; otherwise the local attempt fails.
        return (launch.ActivityId, TryGetDungeon(launch, out var dungeon) ? dungeon.Config?.LevelRewardsAndHpConfig : null);
    }

    private static RewardsAttempt ResolveRemoteRewards(
        LevelRewardsAndHpRemoteConfigCollectionData document, string sourceId, int levelNumber)
    {
        var section = $"Remote LevelRewardsAndHp config section '{sourceId}'";
        // An empty error means that the section is absent; a text means that it is there but
        // invalid. The failure message keeps the two apart.
        if (!document.TryGetEntries(sourceId, out var entries, out var error))
        {
            return RewardsAttempt.CreateFailure(
                error.Length > 0 ? $"{section} is invalid. {error}" : $"Remote LevelRewardsAndHp config has no section '{sourceId}'.");
        }

        return LevelRewardsAndHpConfigSO.FindNearestBelow(entries, levelNumber) is { } entry
            ? Resolved("remote", entry, sourceId, levelNumber, entries.Count)
            : RewardsAttempt.CreateFailure(FormattableString.Invariant($"{section} has no entry for level {levelNumber}."));
    }

    private static RewardsAttempt ResolveLocalRewards(LevelRewardsAndHpConfigSO? table, string sourceId, int levelNumber)
    {
        // Also catches the null that FindRewardsSource returns for a dungeon without a table.
        if (!table.IsAlive())
        {
            Log.Error($"GameplayRuntimeConfigLoader has no local LevelRewardsAndHpConfig asset for source '{sourceId}'.");
            return RewardsAttempt.CreateFailure($"Local LevelRewardsAndHpConfig asset is missing for source '{sourceId}'.");
        }

        if (table.TryGetConfig(levelNumber, out var entry)) return Resolved("local", entry, sourceId, levelNumber, table.Entries.Count);
        // With neither a remote nor a local entry, TryLoad returns false, so this is an error and
        // not a warning.
        Log.Error(FormattableString.Invariant(
            $"GameplayRuntimeConfigLoader did not find local LevelRewardsAndHpConfig entry for source '{sourceId}' and level {levelNumber}."));
        return RewardsAttempt.CreateFailure(
            FormattableString.Invariant($"Local LevelRewardsAndHpConfig source '{sourceId}' has no entry for level {levelNumber}."));
    }

    /// <summary>
    /// Common end of both ways; it always succeeds. If level 12 was asked for and the entry is for
    /// 10, a warning names both and the entry of 10 is used unchanged.
    /// </summary>
    private static RewardsAttempt Resolved(string kind, LevelRewardsAndHpConfigData entry, string sourceId, int levelNumber, int count)
    {
        if (entry.levelNumber != levelNumber)
        {
            Log.Warning(FormattableString.Invariant(
                $"GameplayRuntimeConfigLoader used {kind} LevelRewardsAndHp fallback for source '{sourceId}'. Requested level {levelNumber}, resolved last available level {entry.levelNumber}."));
        }

        return RewardsAttempt.CreateSuccess(
            entry,
            FormattableString.Invariant(
                $"sourceId='{sourceId}', requestedLevelNumber={levelNumber}, resolvedLevelNumber={entry.levelNumber}, entries={count}."));
    }
}
