/*
 * Works out the reward lists of the idle window from the level table and the bonus kept in the
 * save. GetBaseSet reads a level's row and Create multiplies, parses and filters each entry; the
 * full and instant sets add the stored bonus, while the accumulated set scales the base by time.
 * RollBonus writes the next bonus to the state without saving, which is left to AutoGrindService.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.AutoGrind;

/// <summary>
/// What the mine holds: the first rewards of the last completed level, more of some, never hard currency, and at the end of
/// the window a few squad tokens drawn in advance.
/// </summary>
internal sealed class AutoGrindRewards(LevelRewardsAndHpConfigSO levelRewardsAndHpConfig, ProjectSaveState projectSaveState)
{
    private const int SoftRewardMultiplier = 3;
    private const int IdleTrainingTicketRewardMultiplier = 10;
    private const int InstantTrainingTicketRewardMultiplier = 5;
    /// <summary>
    /// With an exclusive bound of 3 a roll gives 0, 1 or 2 tokens, and 0 means no bonus.
    /// </summary>
    private const int MaxFinalFactionTokenAmountExclusive = 3;
    private const string CurrencyPrefix = "currency.";

    private AutoGrindProgressStateData State => projectSaveState.AutoGrind;

    /// <summary>All that a whole window brings.</summary>
    public IReadOnlyList<Reward> GetFullSet() => [.. GetBaseSet(IdleTrainingTicketRewardMultiplier), .. GetBonus()];

    /// <summary>All that a claim for an ad or for energy brings.</summary>
    public IReadOnlyList<Reward> GetInstantSet() => [.. GetBaseSet(InstantTrainingTicketRewardMultiplier), .. GetBonus()];

    /// <summary>The rewards gathered so far in an unfinished window, without the bonus.</summary>
    public IReadOnlyList<Reward> GetAccumulatedSet(int elapsedMinutes)
    {
        var rewards = new List<Reward>();
        foreach (var reward in GetBaseSet(IdleTrainingTicketRewardMultiplier))
        {
            // Multiplied as long, since the product could overflow an int, then rounded down: 90
            // for the window gives 90 * 100 / 240 = 37 after 100 minutes.
            reward.ChangeAmount((int)((long)reward.Amount * elapsedMinutes / AutoGrindService.AccumulationMinutes));
            // Small rewards are left out until they reach 1: an amount of 10 first shows at minute
            // 24.
            if (reward.Amount > 0) rewards.Add(reward);
        }

        return rewards;
    }

    public void RollBonus()
    {
        var tokens = RewardService.AnySquadTokenCurrencyIds;
        // The token id is stored even when the amount is 0, so EnsureCurrent sees a finished roll
        // and does not roll again.
        State.SetFinalTimerBonus(
            tokens[EngineRandom.Range(0, tokens.Count)], EngineRandom.Range(0, MaxFinalFactionTokenAmountExclusive), "", 0);
    }

    /// <summary>
    /// Table ids may come with or without the prefix, and both forms must get the same multiplier.
    /// </summary>
    private static bool IsCurrency(string id, string currencyId) =>
        id.Equals(currencyId, StringComparison.OrdinalIgnoreCase) || id.Equals(CurrencyPrefix + currencyId, StringComparison.OrdinalIgnoreCase);

    private IEnumerable<Reward> GetBonus()
    {
        if (State.FinalFactionTokenAmount > 0 && !string.IsNullOrWhiteSpace(State.FinalFactionTokenCurrencyId))
            yield return new Reward(RewardKind.Currency, State.FinalFactionTokenCurrencyId, State.FinalFactionTokenAmount);
    }

    private IEnumerable<Reward> GetBaseSet(int trainingTicketMultiplier)
    {
        // The current index equals the number of the level completed last, with 1 as the floor for
        // a new player. A missing row gives an empty set.
        if (!levelRewardsAndHpConfig.TryGetConfig(Math.Max(1, projectSaveState.CurrentLevelIndex), out var level)) yield break;
        (string? Id, int Amount)[] results =
        [
            (level.resultRewardId1, level.resultRewardAmount1),
            (level.resultRewardId2, level.resultRewardAmount2),
            (level.resultRewardId3, level.resultRewardAmount3),
        ];
        foreach (var (id, amount) in results)
        {
            if (!string.IsNullOrWhiteSpace(id) && Create(id.Trim(), amount, trainingTicketMultiplier) is { } reward) yield return reward;
        }
    }

    private static Reward? Create(string id, int baseAmount, int trainingTicketMultiplier)
    {
        // A row with 20 training tickets yields 200 for a whole window but 100 for an instant
        // claim.
        var multiplier = IsCurrency(id, GameConstants.CurrencyIds.Soft) ? SoftRewardMultiplier
            : IsCurrency(id, GameConstants.CurrencyIds.TrainingTicket) ? trainingTicketMultiplier
            : 1;
        var amount = Numbers.MultiplySaturated(baseAmount, multiplier);
        if (amount < 1) return null;

        // Older tables name a currency by its id alone.
        if (!id.Contains('.')) id = CurrencyPrefix + id;
        if (!RewardNamespaceIdParser.TryParse(id, amount, out var reward, out _)) return null;
        // Tested after parsing, so that an id written with or without the prefix is caught alike.
        var isHard = reward.Kind == RewardKind.Currency && reward.Id.Equals(GameConstants.CurrencyIds.Hard, StringComparison.OrdinalIgnoreCase);
        return isHard ? null : reward;
    }
}
