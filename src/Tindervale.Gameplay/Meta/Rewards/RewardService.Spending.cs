using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Rewards;

// Prices are paid whole or not at all.
public sealed partial class RewardService
{
    public RewardCanSpendResult CanSpend(IReadOnlyList<Reward>? costs)
    {
        var obstacle = FindObstacle(costs ?? []);
        return new RewardCanSpendResult(obstacle is null, obstacle);
    }

    public RewardSpendResult Spend(IReadOnlyList<Reward>? costs, RewardSource source) => Spend(costs ?? [], source, nameof(Spend));

    /// <summary>A copy of the cost with its effective amount: 0 while developers have made prices free.</summary>
    [return: NotNullIfNotNull(nameof(cost))]
    public Reward? ResolveNonBattleCost(Reward? cost) => _priceResolver.ResolveCost(cost, EconomyPriceScope.NonBattle);

    public IReadOnlyList<Reward> ResolveNonBattleCosts(IReadOnlyList<Reward>? costs) =>
        _priceResolver.ResolveCosts(costs, EconomyPriceScope.NonBattle);

    public RewardCanSpendResult CanSpendNonBattleCosts(IReadOnlyList<Reward>? costs) => CanSpend(ResolveDueCosts(costs));

    public RewardSpendResult SpendNonBattleCosts(IReadOnlyList<Reward>? costs, RewardSource source) =>
        Spend(ResolveDueCosts(costs), source, nameof(SpendNonBattleCosts));

    /// <summary>The resolved costs, leaving out those that are free.</summary>
    private List<Reward> ResolveDueCosts(IReadOnlyList<Reward>? costs) =>
        [.. ResolveNonBattleCosts(costs).Where(cost => cost is not { Amount: 0 })];

    private RewardSpendResult Spend(IReadOnlyList<Reward> costs, RewardSource source, string operation)
    {
        if (FindObstacle(costs) is { } obstacle)
        {
            Log.Warning($"RewardService.{operation} failed. source={source}, reason={obstacle}");
            return new RewardSpendResult(false, obstacle);
        }

        _notifier.BeginBatch();
        try
        {
            foreach (var cost in costs) Take(cost, source);
        }
        finally
        {
            _notifier.EndBatch();
        }

        return new RewardSpendResult(true, "");
    }

    /// <summary>Spends one cost. Cannot fail, since all costs were checked together.</summary>
    private void Take(Reward cost, RewardSource source)
    {
        if (cost.Kind == RewardKind.WeaponCard) _collections.TrySpendWeaponCards(cost.Id, cost.Amount);
        else _wallet.TrySpendCurrency(cost.Id, cost.Amount, source.ToString());
        Log.Info($"RewardService.Spend source={source}, kind={cost.Kind}, id={cost.Id}, amount={cost.Amount}, contextId={cost.ContextId}.");
    }

    /// <summary>Why the costs cannot be paid, or null.</summary>
    private string? FindObstacle(IReadOnlyList<Reward> costs)
    {
        for (var i = 0; i < costs.Count; i++)
        {
            var cost = costs[i];
            if (cost is null) return "Cost is null.";
            if (cost.Amount < 1) return "Cost amount must be greater than zero.";
            if (string.IsNullOrWhiteSpace(cost.Id)) return "Cost id is empty.";

            // Costs in the same currency are paid out of one balance.
            var total = 0L;
            for (var j = 0; j <= i; j++)
            {
                if (costs[j].Kind == cost.Kind && IsSameId(costs[j], cost)) total += costs[j].Amount;
            }

            switch (cost.Kind)
            {
                case RewardKind.WeaponCard when _collections.GetWeaponCardCount(cost.Id) < total:
                    return $"Not enough weapon cards '{cost.Id}'.";
                case RewardKind.Currency when _wallet.GetCurrency(cost.Id) < total:
                    return $"Not enough currency '{cost.Id}'.";
                case not (RewardKind.WeaponCard or RewardKind.Currency):
                    return $"Spend is not supported for reward kind '{cost.Kind}'.";
            }
        }

        return null;
    }

    /// <summary>Compares ids as their owners do: card ids ignore case, currency ids do not.</summary>
    private static bool IsSameId(Reward a, Reward b) => string.Equals(
        a.Id, b.Id, a.Kind == RewardKind.WeaponCard ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal);
}
