using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>What a finished wave of a level unlocks.</summary>
public sealed class WaveRewardConfigData
{
    /// <summary>Number of the level, from 1.</summary>
    public int levelNumber;

    public int waveNumber;

    /// <summary>Rewards in their short text form, such as "currency.soft".</summary>
    [Names(ContentId.Reward)] public string[] rewardType = [];

    /// <summary>The amount of each entry of <see cref="rewardType"/>, by index.</summary>
    public int[] rewardAmount = [];
}

/// <summary>The chapter rewards, by level and wave.</summary>
public sealed class WaveRewardsDatabaseSO : DataAsset
{
    /// <summary>The document that the table is imported from unless another one is named; a setting of the studio.</summary>
    public const string DefaultSourceDocumentUrl = "";

    private static readonly IReadOnlyList<WaveRewardConfigData> s_emptyRewards = [];

    // Where the table is imported from.
    public string sourceAction = "WaveChapterRewards";
    public string sourceDocumentUrl = "";

    public List<WaveRewardConfigData> rewards = [];

    private readonly Dictionary<(int Level, int Wave), WaveRewardConfigData> _rewardsByKey = [];
    private readonly Dictionary<int, List<WaveRewardConfigData>> _rewardsByLevelNumber = [];
    private readonly Dictionary<string, int> _weaponUnlockLevelByWeaponId = new(StringComparer.OrdinalIgnoreCase);

    public IReadOnlyList<WaveRewardConfigData> Rewards => rewards;

    /// <summary>A level and wave as text, such as "12:3".</summary>
    public static string BuildKey(int levelNumber, int waveNumber) => FormattableString.Invariant($"{levelNumber}:{waveNumber}");

    public override void OnLoaded() => RebuildLookups();

    /// <summary>The row of exactly that level and wave.</summary>
    public bool TryGetReward(int levelNumber, int waveNumber, [NotNullWhen(true)] out WaveRewardConfigData? reward)
    {
        EnsureLookups();
        return _rewardsByKey.TryGetValue((levelNumber, waveNumber), out reward);
    }

    /// <summary>The rows of that level, or of the nearest level below it, by wave.</summary>
    public IReadOnlyList<WaveRewardConfigData> GetRewardsForLevel(int levelNumber)
    {
        EnsureLookups();
        if (_rewardsByLevelNumber.TryGetValue(levelNumber, out var own)) return own;
        var nearest = 0;
        foreach (var level in _rewardsByLevelNumber.Keys)
        {
            if (level <= levelNumber) nearest = Math.Max(nearest, level);
        }

        return nearest > 0 ? _rewardsByLevelNumber[nearest] : s_emptyRewards;
    }

    public bool TryGetLastRewardForLevel(int levelNumber, [NotNullWhen(true)] out WaveRewardConfigData? reward)
    {
        var rows = GetRewardsForLevel(levelNumber);
        reward = rows.Count > 0 ? rows[^1] : null;
        return reward is not null;
    }

    /// <summary>The first level whose rewards unlock the weapon; -1 when none does.</summary>
    public int GetWeaponUnlockLevel(string? weaponId)
    {
        EnsureLookups();
        return !string.IsNullOrWhiteSpace(weaponId) && _weaponUnlockLevelByWeaponId.TryGetValue(weaponId, out var level) ? level : -1;
    }

    private void EnsureLookups()
    {
        if (_rewardsByKey.Count == 0 && rewards is { Count: > 0 }) RebuildLookups();
    }

    private void RebuildLookups()
    {
        _rewardsByKey.Clear();
        _rewardsByLevelNumber.Clear();
        _weaponUnlockLevelByWeaponId.Clear();
        if (rewards is null) return;
        foreach (var row in rewards)
        {
            if (row is null) continue;
            if (!_rewardsByKey.TryAdd((row.levelNumber, row.waveNumber), row))
            {
                Log.Warning(
                    FormattableString.Invariant($"WaveRewardsDatabaseSO found duplicate reward for level {row.levelNumber} wave {row.waveNumber}. Keeping the first entry."),
                    this);
                continue;
            }

            if (!_rewardsByLevelNumber.TryGetValue(row.levelNumber, out var rows))
                _rewardsByLevelNumber.Add(row.levelNumber, rows = []);
            rows.Add(row);
            RecordUnlockLevels(row);
        }

        foreach (var rows in _rewardsByLevelNumber.Values) rows.Sort((a, b) => a.waveNumber.CompareTo(b.waveNumber));
    }

    private void RecordUnlockLevels(WaveRewardConfigData row)
    {
        if (row.rewardType is null || row.rewardAmount is null) return;
        for (var i = 0; i < Math.Min(row.rewardType.Length, row.rewardAmount.Length); i++)
        {
            if (!RewardNamespaceIdParser.TryParse(row.rewardType[i], row.rewardAmount[i], out var reward, out _)
                || reward.Kind != RewardKind.WeaponUnlock
                || string.IsNullOrWhiteSpace(reward.Id)) continue;
            if (!_weaponUnlockLevelByWeaponId.TryGetValue(reward.Id, out var known) || row.levelNumber < known)
                _weaponUnlockLevelByWeaponId[reward.Id] = row.levelNumber;
        }
    }
}
