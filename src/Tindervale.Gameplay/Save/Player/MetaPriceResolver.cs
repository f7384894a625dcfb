using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Save.Player;

public enum EconomyPriceScope
{
    Battle = 0,
    NonBattle = 1,
    Iap = 2,
}

/// <summary>Turns a price into what is charged. Only prices outside of battles can be made free, by a developer.</summary>
public sealed class MetaPriceResolver
{
    private readonly Func<bool> _isFreeNonBattlePricesEnabled;

    public MetaPriceResolver(NonBattlePriceDebugSettings? settings)
        : this(() => settings is { FreeNonBattlePrices: true })
    {
    }

    public MetaPriceResolver(Func<bool>? isFreeNonBattlePricesEnabled) =>
        _isFreeNonBattlePricesEnabled = isFreeNonBattlePricesEnabled ?? (() => false);

    public int ResolveAmount(int originalAmount, EconomyPriceScope scope) =>
        scope == EconomyPriceScope.NonBattle && _isFreeNonBattlePricesEnabled() ? 0 : Math.Max(0, originalAmount);

    /// <summary>Returns a copy of the cost with the amount that is charged.</summary>
    [return: NotNullIfNotNull(nameof(originalCost))]
    public Reward? ResolveCost(Reward? originalCost, EconomyPriceScope scope) => originalCost is null
        ? null
        : new Reward(
            originalCost.Kind, originalCost.Id, ResolveAmount(originalCost.Amount, scope), originalCost.ContextId, originalCost.Fallback);

    public IReadOnlyList<Reward> ResolveCosts(IEnumerable<Reward>? originalCosts, EconomyPriceScope scope) =>
        [.. (originalCosts ?? []).Select(cost => ResolveCost(cost, scope))];
}
