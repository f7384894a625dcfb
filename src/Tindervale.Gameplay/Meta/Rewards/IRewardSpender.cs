namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>Takes prices from the player. Each call checks all costs before it takes the first.</summary>
public interface IRewardSpender
{
    RewardCanSpendResult CanSpend(IReadOnlyList<Reward>? costs);

    RewardSpendResult Spend(IReadOnlyList<Reward>? costs, RewardSource source);

    /// <summary>Checks costs paid outside battles, which developers can make free.</summary>
    RewardCanSpendResult CanSpendNonBattleCosts(IReadOnlyList<Reward>? costs);

    RewardSpendResult SpendNonBattleCosts(IReadOnlyList<Reward>? costs, RewardSource source);
}
