using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.BattlePass;

public enum BattlePassTrack
{
    Free = 0,
    Plus = 1,
    Elite = 2,
}

public enum BattlePassAvailability
{
    Hidden = 0,

    /// <summary>Shown, but locked.</summary>
    Preview = 1,

    Open = 2,
}

/// <summary>The authored ladder of the battle pass and the levels from which players see it.</summary>
public sealed class BattlePassConfigSO : DataAsset, IRewardProvider
{
    private readonly Dictionary<int, BattlePassLevelConfigData> _levelsByNumber = [];

    // Content files name these fields.
    public int preOpenCompletedLevelCount = 1;
    public int openCompletedLevelCount = 5;
    public List<BattlePassLevelConfigData> levels = [];

    /// <summary>The ladder's rows, sorted by level number once the asset is loaded.</summary>
    public IReadOnlyList<BattlePassLevelConfigData> Levels => levels;

    public int MaxLevel => levels.Count == 0 ? 0 : levels[^1].Level;

    /// <summary>Regular levels the player must have completed to see the pass.</summary>
    public int PreOpenCompletedLevelCount => Math.Max(0, preOpenCompletedLevelCount);

    public int OpenCompletedLevelCount => Math.Max(PreOpenCompletedLevelCount, openCompletedLevelCount);

    public BattlePassAvailability GetAvailability(int completedLevelCount)
    {
        if (completedLevelCount >= OpenCompletedLevelCount) return BattlePassAvailability.Open;
        return completedLevelCount >= PreOpenCompletedLevelCount ? BattlePassAvailability.Preview : BattlePassAvailability.Hidden;
    }

    public bool TryGetLevel(int level, [NotNullWhen(true)] out BattlePassLevelConfigData? config)
    {
        if (_levelsByNumber.Count == 0 && levels.Count > 0) RebuildRuntimeLookup();
        return _levelsByNumber.TryGetValue(level, out config);
    }

    public override void OnLoaded() => RebuildRuntimeLookup();

    /// <summary>Sorts the ladder and drops rows whose level number is repeated or below 1, logging a warning for each.</summary>
    public void RebuildRuntimeLookup()
    {
        _levelsByNumber.Clear();
        var ladder = new List<BattlePassLevelConfigData>();
        foreach (var level in levels.OrderBy(level => level?.Level))
        {
            if (level is null) continue;
            if (level.Level < 1) Log.Warning($"BattlePassConfigSO found level {level.Level}. Levels begin at 1.", this);
            else if (_levelsByNumber.TryAdd(level.Level, level)) ladder.Add(level);
            else Log.Warning($"BattlePassConfigSO found duplicate level {level.Level}. Keeping the first entry.", this);
        }

        levels = ladder;
    }

    /// <summary>Lists all rewards of the ladder, skipping those that do not parse.</summary>
    public IEnumerable<Reward> GetRewards()
    {
        foreach (var authored in levels.SelectMany(level => level.Rewards))
        {
            if (RewardNamespaceIdParser.TryParse(authored.RewardType, authored.RewardAmount, out var reward, out _)) yield return reward;
        }
    }
}

/// <summary>One step of the ladder.</summary>
public sealed class BattlePassLevelConfigData
{
    public int level;
    public int requiredXp;
    public List<BattlePassRewardConfigData> rewards = [];

    public int Level => level;

    /// <summary>Experience from this step to the next.</summary>
    public int RequiredXp => requiredXp;

    public IReadOnlyList<BattlePassRewardConfigData> Rewards => rewards;

    public bool TryGetReward(BattlePassTrack track, [NotNullWhen(true)] out BattlePassRewardConfigData? reward)
    {
        reward = rewards.Find(r => r.Track == track);
        return reward is not null;
    }
}

public sealed class BattlePassRewardConfigData
{
    public BattlePassTrack track;
    [Names(ContentId.Reward)] public string rewardType = "";
    public int rewardAmount;

    public BattlePassRewardConfigData()
    {
    }

    public BattlePassRewardConfigData(BattlePassTrack track, string rewardType, int rewardAmount)
    {
        this.track = track;
        this.rewardType = rewardType;
        this.rewardAmount = rewardAmount;
    }

    public BattlePassTrack Track => track;

    /// <summary>The reward's short text, such as "currency.soft".</summary>
    public string RewardType => rewardType;

    public int RewardAmount => rewardAmount;
}
