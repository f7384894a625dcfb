using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.Activities;

/// <summary>What is authored about a dungeon: its levels, what they pay and when they open.</summary>
public abstract class DungeonActivityConfig : BaseActivityConfig
{
    /// <summary>The dungeon's levels; where it is set, the embedded ones do not count.</summary>
    public LevelDatabaseSO? levelDatabase;

    public LevelRewardsAndHpConfigSO? levelRewardsAndHpConfig;

    /// <summary>Embedded levels, for a dungeon without a database of its own.</summary>
    public List<LevelConfigData> levels = [];

    // What the window before the dungeon shows.
    public Sprite? preDungeonBackground;
    public Sprite? chapterPicture;
    public Sprite? bossPicture;

    /// <summary>How many main levels must be completed before a dungeon level opens, by the dungeon level's number.</summary>
    public Dictionary<int, int> requiredCompletedNormalLevelByDungeonLevelNumber = [];

    public LevelDatabaseSO? LevelDatabase => levelDatabase;

    public LevelRewardsAndHpConfigSO? LevelRewardsAndHpConfig => levelRewardsAndHpConfig;

    public Sprite? PreDungeonBackground => preDungeonBackground;

    public static int GetDisplayLevelNumber(int levelIndex) => Math.Max(0, levelIndex) + 1;

    public int GetLevelCount() =>
        levelDatabase.IsAlive() && levelDatabase.LevelCount > 0 ? levelDatabase.LevelCount : levels?.Count ?? 0;

    /// <summary>Looks up a level. Past the end, a database returns its last level and the embedded list its first.</summary>
    /// <param name="sourceLabel">Names the source in logs.</param>
    public bool TryGetLevelByIndex(int levelIndex, [NotNullWhen(true)] out LevelConfigData? level, out string sourceLabel)
    {
        level = null;
        if (levelDatabase.IsAlive())
        {
            sourceLabel = $"database '{levelDatabase.Name}'";
            return levelDatabase.TryGetLevelAtIndex(Math.Clamp(levelIndex, 0, Math.Max(0, levelDatabase.LevelCount - 1)), out level);
        }

        sourceLabel = "";
        if (levels is not { Count: > 0 }) return false;
        sourceLabel = "embedded activity levels";
        level = levels[levelIndex >= 0 && levelIndex < levels.Count ? levelIndex : 0];
        return level is not null;
    }

    public LevelConfigData? GetLevelByIndexOrNull(int levelIndex) => TryGetLevelByIndex(levelIndex, out var level, out _) ? level : null;

    /// <summary>The number under which rewards and conditions of the level are listed.</summary>
    public int GetLevelNumberByLevelIndex(int levelIndex) =>
        int.TryParse(GetLevelByIndexOrNull(levelIndex)?.levelId, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) && number > 0
            ? number
            : GetDisplayLevelNumber(levelIndex);

    public bool IsLevelAvailable(int dungeonLevelIndex, int completedNormalLevelCount, out int requiredCompletedNormalLevel)
    {
        requiredCompletedNormalLevel = 0;
        return requiredCompletedNormalLevelByDungeonLevelNumber?.TryGetValue(
                GetLevelNumberByLevelIndex(dungeonLevelIndex), out requiredCompletedNormalLevel) != true
            || requiredCompletedNormalLevel < 1
            || completedNormalLevelCount >= requiredCompletedNormalLevel;
    }

    public IReadOnlyList<Reward> GetRewardsByLevelIndexOrEmpty(int levelIndex)
    {
        if (!levelRewardsAndHpConfig.IsAlive()
            || !levelRewardsAndHpConfig.TryGetConfig(GetLevelNumberByLevelIndex(levelIndex), out var entry)) return [];
        var rewards = new List<Reward>();
        AddReward(rewards, entry.resultRewardId1, entry.resultRewardAmount1);
        AddReward(rewards, entry.resultRewardId2, entry.resultRewardAmount2);
        AddReward(rewards, entry.resultRewardId3, entry.resultRewardAmount3);
        AddReward(rewards, entry.resultRewardId4, entry.resultRewardAmount4);
        return rewards;
    }

    /// <summary>Half of the soft and hard currency, for a level that is not played again but skipped.</summary>
    public IReadOnlyList<Reward> GetQuickAttackRewardsByLevelIndexOrEmpty(int levelIndex) =>
    [
        .. GetRewardsByLevelIndexOrEmpty(levelIndex)
            .Where(reward => reward is
            {
                Kind: RewardKind.Currency,
                Id: GameConstants.CurrencyIds.Soft or GameConstants.CurrencyIds.Hard,
                Amount: >= 2,
            })
            .Select(reward => new Reward(reward.Kind, reward.Id, reward.Amount / 2, reward.ContextId, reward.Fallback)),
    ];

    private static void AddReward(List<Reward> rewards, string? id, int amount)
    {
        if (amount < 1 || string.IsNullOrWhiteSpace(id)) return;
        if (RewardNamespaceIdParser.TryParse(id, amount, out var reward, out var error))
        {
            rewards.Add(reward);
        }
        else if (id.Contains('.'))
        {
            Log.Error(FormattableString.Invariant($"DungeonActivityConfig could not parse reward '{id}' with amount {amount}. {error}"));
        }
        else
        {
            rewards.Add(new Reward(RewardKind.Currency, id.Trim(), amount));
        }
    }
}

public sealed class HellActivityConfig : DungeonActivityConfig
{
    public override Type ControllerType => typeof(HellActivityController);
}

public sealed class SewageActivityConfig : DungeonActivityConfig
{
    public override Type ControllerType => typeof(SewageActivityController);
}
