using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>What a run of the main game pays at its end, as a share of what its level promises.</summary>
public static class LevelResultRewards
{
    private const float ReplayedWinFactor = 0.5f;
    private const float LossFactor = 0.5f;

    /// <param name="isReplayed">The level has been won before.</param>
    public static float ResolveWinFactor(bool isReplayed) => isReplayed ? ReplayedWinFactor : 1f;

    public static float ResolveLossFactor(int completedWaves, int lastWave) =>
        lastWave < 1 ? 0f : Numbers.Clamp01((float)completedWaves / lastWave) * LossFactor;

    /// <summary>Scales the level's rewards. Amounts below 1 are left out, and a loss pays no hard currency.</summary>
    public static List<Reward> Build(LevelRewardsAndHpConfigData config, float factor, bool isWin)
    {
        ArgumentNullException.ThrowIfNull(config);
        var rewards = new List<Reward>();
        Add(config.resultRewardId1, config.resultRewardAmount1);
        Add(config.resultRewardId2, config.resultRewardAmount2);
        Add(config.resultRewardId3, config.resultRewardAmount3);
        Add(config.resultRewardId4, config.resultRewardAmount4);
        return rewards;

        void Add(string? id, int amount)
        {
            var scaled = Numbers.FloorToInt(MathF.Max(0f, factor) * Math.Max(0, amount));
            if (scaled < 1 || string.IsNullOrWhiteSpace(id)) return;
            if (!RewardNamespaceIdParser.TryParse(id, scaled, out var reward, out var error))
            {
                if (id.Contains('.'))
                {
                    Log.Warning($"GameplayLoopController skipped result reward '{id}'. {error}");
                    return;
                }

                // Older tables name a currency by its id alone.
                reward = new Reward(RewardKind.Currency, id.Trim(), scaled);
            }

            if (isWin || reward.Kind != RewardKind.Currency || !Ids.Same(reward.Id, GameConstants.CurrencyIds.Hard)) rewards.Add(reward);
        }
    }
}
