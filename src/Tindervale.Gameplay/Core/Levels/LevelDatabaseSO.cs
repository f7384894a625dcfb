/*
 * Keeps a campaign's levels in a list whose order is the order of play, with a dictionary beside
 * it for lookups by id. OnLoaded first refreshes the data parsed from each level's waves, then
 * builds the dictionary; TryGetLevel builds it later if it is still empty. Lookups by position
 * read the list directly and do not depend on ids.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Core.Levels;

/// <summary>All levels of one campaign, in the order of play.</summary>
public sealed class LevelDatabaseSO : DataAsset
{
    /// <summary>Export action of the level and wave sheet.</summary>
    public string sourceAction = "LoadWaves2";

    public List<LevelConfigData> levels = [];

    /// <summary>The level that <see cref="InspectLevel"/> shows.</summary>
    public string inspectLevelId = "";

    /// <summary>
    /// Derived from levels, with case-sensitive keys; it does not follow later edits of the list.
    /// </summary>
    private readonly Dictionary<string, LevelConfigData> _levelsById = new(StringComparer.Ordinal);

    public IReadOnlyList<LevelConfigData> Levels => levels;

    /// <summary>
    /// Counts null entries too, so it can exceed the number of LevelSummaries.
    /// </summary>
    public int LevelCount => levels?.Count ?? 0;

    public LevelConfigData? InspectLevel => TryGetLevel(inspectLevelId, out var level) ? level : null;

    public IReadOnlyList<LevelSummary> LevelSummaries =>
        levels is null ? [] : [.. levels.Where(l => l is not null).Select(l => new LevelSummary(l.levelId, l.fieldLayoutId, l.data?.Length ?? 0))];

    public override void OnLoaded()
    {
        if (levels is not null)
        {
            // Also turns a null wave table into an empty one.
            foreach (var level in levels) level?.RefreshParsedData();
        }

        RebuildRuntimeLookup();
    }

    /// <summary>Finds a level by its zero-based position in the order of play, not by its id.</summary>
    public bool TryGetLevelAtIndex(int levelIndex, [NotNullWhen(true)] out LevelConfigData? level)
    {
        // With three levels, 0 to 2 are valid, while -1 and 3 give false. A null list counts as 0
        // and is never indexed; a null entry within range also gives false.
        level = levelIndex >= 0 && levelIndex < LevelCount ? levels[levelIndex] : null;
        return level is not null;
    }

    public bool TryGetLevel(string? levelId, [NotNullWhen(true)] out LevelConfigData? level)
    {
        if (_levelsById.Count == 0 && LevelCount > 0) RebuildRuntimeLookup();
        level = null;
        return levelId is not null && _levelsById.TryGetValue(levelId, out level);
    }

    private void RebuildRuntimeLookup()
    {
        _levelsById.Clear();
        for (var i = 0; i < LevelCount; i++)
        {
            // A null entry is skipped but keeps its place, so the positions of later levels do not
            // shift.
            if (levels[i] is not { } level) continue;
            if (string.IsNullOrWhiteSpace(level.levelId))
            {
                // The level is missing only from lookups by id; TryGetLevelAtIndex still finds it.
                Log.Error(
                    FormattableString.Invariant($"LevelDatabaseSO cannot add level to runtime lookup because levelId is empty. Asset='{Name}', levels index={i}. Set a non-empty levelId in the level config."),
                    this);
            }
            else if (!_levelsById.TryAdd(level.levelId, level))
            {
                // With ids A, B, A, the id A finds index 0, and the third level can be reached
                // only by position.
                Log.Warning(
                    FormattableString.Invariant($"LevelDatabaseSO found duplicate levelId '{level.levelId}' at levels index={i}. Asset='{Name}'. Keeping the first entry."),
                    this);
            }
        }
    }
}

/// <summary>One line of the level list for authors.</summary>
public readonly record struct LevelSummary(string LevelId, string FieldLayoutId, int WavesCount);
