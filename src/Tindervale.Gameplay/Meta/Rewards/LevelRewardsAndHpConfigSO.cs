using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>What a finished level pays, and what is special about it. The member names are those of the tables.</summary>
public sealed class LevelRewardsAndHpConfigData
{
    /// <summary>Number of the level, from 1.</summary>
    public int levelNumber;

    // Rewards in their short text form, such as "currency.soft".
    [Names(ContentId.Reward)] public string? resultRewardId1;
    public int resultRewardAmount1;
    [Names(ContentId.Reward)] public string? resultRewardId2;
    public int resultRewardAmount2;
    [Names(ContentId.Reward)] public string? resultRewardId3;
    public int resultRewardAmount3;
    [Names(ContentId.Reward)] public string? resultRewardId4;
    public int resultRewardAmount4;

    public List<LevelEffectType> levelEffects = [];
}

/// <summary>The result rewards and level effects of one campaign.</summary>
public sealed class LevelRewardsAndHpConfigSO : DataAsset
{
    public const string MainSourceId = "main";
    public const string HellSourceId = "hell";
    public const string SewageSourceId = "sewage";

    // Where the table is imported from.
    public string sourceAction = "LevelRewardsAndHp";
    public string sourceDocumentUrl = "";

    public string sourceId = MainSourceId;
    public List<LevelRewardsAndHpConfigData> entries = [];

    private readonly Dictionary<int, LevelRewardsAndHpConfigData> _entriesByLevelNumber = [];

    public string SourceId => string.IsNullOrWhiteSpace(sourceId) ? MainSourceId : sourceId;

    public IReadOnlyList<LevelRewardsAndHpConfigData> Entries => entries;

    public override void OnLoaded() => RebuildLookup();

    /// <summary>The entry of that level, or of the nearest level below it.</summary>
    public bool TryGetConfig(int levelNumber, [NotNullWhen(true)] out LevelRewardsAndHpConfigData? config)
    {
        if (_entriesByLevelNumber.Count == 0 && entries is { Count: > 0 }) RebuildLookup();
        if (_entriesByLevelNumber.TryGetValue(levelNumber, out config)) return true;
        config = levelNumber > 0 ? FindNearestBelow(entries, levelNumber) : null;
        return config is not null;
    }

    /// <summary>Of the entries up to a level the one with the highest number; the first of equal ones.</summary>
    internal static LevelRewardsAndHpConfigData? FindNearestBelow(IReadOnlyList<LevelRewardsAndHpConfigData>? entries, int levelNumber)
    {
        LevelRewardsAndHpConfigData? nearest = null;
        if (entries is null) return nearest;
        foreach (var entry in entries)
        {
            if (entry is null || entry.levelNumber > levelNumber) continue;
            if (nearest is null || entry.levelNumber > nearest.levelNumber) nearest = entry;
        }

        return nearest;
    }

    private void RebuildLookup()
    {
        _entriesByLevelNumber.Clear();
        if (entries is null) return;
        foreach (var entry in entries)
        {
            if (entry is null) continue;
            entry.levelEffects ??= [];
            if (!_entriesByLevelNumber.TryAdd(entry.levelNumber, entry))
            {
                Log.Warning(
                    FormattableString.Invariant($"LevelRewardsAndHpConfigSO found duplicate entry for level {entry.levelNumber}. Keeping the first entry."),
                    this);
            }
        }
    }
}
