/*
 * Sells the nodes of a talent track one at a time, in a fixed order. TryPurchaseNext finds the
 * first node not yet bought, checks level, id and price, spends the currency, and only then
 * records the node and raises Purchased. Progress, wallet and save state are handed in and read
 * anew on each call, so answers follow changes made elsewhere. CanPurchaseAny and the other
 * lookups answer questions about the same nodes without buying.
 */
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Progression.Talents;

/// <summary>Buys talents, in each track one after the other. Callers ask for the save.</summary>
public sealed class TalentPurchaseService(
    TalentProgressStateData progress,
    WalletStateData wallet,
    ProjectSaveState projectSaveState,
    MetaPriceResolver? priceResolver,
    WalletDomainService? walletDomainService = null)
{
    private const string TalentUpgradeCurrencyPlace = "talent_upgrade";

    private readonly TalentProgressStateData _progress = progress ?? throw new ArgumentNullException(nameof(progress));
    private readonly WalletStateData _wallet = wallet ?? throw new ArgumentNullException(nameof(wallet));
    private readonly ProjectSaveState _projectSaveState =
        projectSaveState ?? throw new ArgumentNullException(nameof(projectSaveState));
    private readonly MetaPriceResolver _priceResolver = priceResolver ?? new MetaPriceResolver(() => false);

    /// <summary>Raised after every purchase, even a free one, for which the wallet raises no event.</summary>
    public event Action? Purchased;

    public TalentPurchaseResultData TryPurchaseNext(TalentDatabaseData? table, string? trackId) =>
        TryPurchaseNext(table, trackId, ignoreCost: false, ignoreLevelLock: false);

    /// <summary>
    /// The two flags skip the price and the level check, but not the order of the track or the
    /// check for a node already bought.
    /// </summary>
    public TalentPurchaseResultData TryPurchaseNext(
        TalentDatabaseData? table, string? trackId, bool ignoreCost, bool ignoreLevelLock)
    {
        // A null table, a blank track id or an unknown track also ends here, since no node is
        // found for it.
        if (FindNextNode(table, trackId) is not { } node)
            return new TalentPurchaseResultData(TalentPurchaseStatus.TrackCompleted, null, "Talent track is completed.");
        // A locked node stops the whole track; later nodes are not tried in its place.
        if (!ignoreLevelLock && _projectSaveState.CurrentLevelIndex < node.UnlockLevelIndex)
            return Refuse(TalentPurchaseStatus.LockedByLevel, "Talent node is locked by completed level.");

        // Ids are stored trimmed: one with outer blanks would be sold again and again.
        if (_progress.IsPurchased(node.nodeId.Trim()))
            return Refuse(TalentPurchaseStatus.InvalidConfig, "Talent node was already purchased.");
        if (!ignoreCost && node.costAmount > 0)
        {
            if (string.IsNullOrWhiteSpace(node.costCurrencyId))
                return Refuse(TalentPurchaseStatus.InvalidCost, "Talent node has cost without currency id.");
            if (!CanAfford(node)) return Refuse(TalentPurchaseStatus.NotEnoughCurrency, "Not enough currency.");
            var amount = GetResolvedCostAmount(node);
            // A resolved price of 0 needs no wallet call. The comparison with true also refuses
            // when no wallet service was given, so without one only nodes that cost nothing can be
            // had, unless the cost is ignored.
            if (amount > 0 && walletDomainService?.TrySpendCurrency(node.costCurrencyId, amount, TalentUpgradeCurrencyPlace) != true)
                return Refuse(TalentPurchaseStatus.NotEnoughCurrency, "Currency spend failed.");
        }

        // Recorded only after the spend has succeeded, so a refused purchase leaves the progress
        // as it was. The event comes last, so its handlers already see the node as bought.
        _progress.AddPurchasedNodeId(node.nodeId);
        Purchased?.Invoke();
        return new TalentPurchaseResultData(TalentPurchaseStatus.Success, node, "Purchased.");

        TalentPurchaseResultData Refuse(TalentPurchaseStatus status, string message) => new(status, node, message);
    }

    /// <summary>Whether any track offers a talent that the player can buy now.</summary>
    public bool CanPurchaseAny(TalentDatabaseData? table)
    {
        var tracks = (table?.nodes ?? []).Where(node => node is { IsAvailable: true }).Select(node => node.trackId.Trim());
        foreach (var track in tracks.Distinct(StringComparer.OrdinalIgnoreCase))
        {
            // Only the next node of each track counts: an affordable one further on does not help
            // while an earlier one is too dear or locked.
            if (FindNextNode(table, track) is { } next && _projectSaveState.CurrentLevelIndex >= next.UnlockLevelIndex && CanAfford(next))
                return true;
        }

        return false;
    }

    /// <summary>Gives up to that many nodes away, whatever they cost and need; returns how many.</summary>
    public int DebugPurchaseNextMany(TalentDatabaseData? table, string? trackId, int count)
    {
        // Stops at the first refusal, so asking for 5 with 3 nodes left returns 3. A count of 0 or
        // less buys nothing.
        var purchased = 0;
        while (purchased < count && TryPurchaseNext(table, trackId, ignoreCost: true, ignoreLevelLock: true).IsSuccess) purchased++;
        return purchased;
    }

    /// <summary>Forgets every bought node.</summary>
    public void Clear() => _progress.Clear();

    public int GetResolvedCostAmount(TalentNodeConfigData? node) =>
        node is null ? 0 : _priceResolver.ResolveAmount(node.costAmount, EconomyPriceScope.NonBattle);

    /// <summary>
    /// Decides on the listed price first, then on the resolved one: a node listed at 0 is free even
    /// without a currency id, while one with a listed price needs the id even if its price resolves
    /// to 0.
    /// </summary>
    public bool CanAfford(TalentNodeConfigData? node)
    {
        if (node is null) return false;
        if (node.costAmount <= 0) return true;
        if (string.IsNullOrWhiteSpace(node.costCurrencyId)) return false;
        var amount = GetResolvedCostAmount(node);
        return amount <= 0 || _wallet.GetCurrency(node.costCurrencyId) >= amount;
    }

    /// <summary>A track's talents in the order in which they are bought.</summary>
    public static IReadOnlyList<TalentNodeConfigData> GetTrack(TalentDatabaseData? table, string? trackId)
    {
        var nodes = NodesOf(table, trackId).ToList();
        nodes.Sort(CompareNodeOrder);
        return nodes;
    }

    /// <summary>The first talent of a track that is not bought; null at its end.</summary>
    public TalentNodeConfigData? FindNextNode(TalentDatabaseData? table, string? trackId)
    {
        // One pass that keeps the smallest unbought node, so the table need not be sorted. A node
        // added early in the order is offered next even if later ones are already bought.
        TalentNodeConfigData? next = null;
        foreach (var node in NodesOf(table, trackId))
        {
            if (!_progress.IsPurchased(node.nodeId) && (next is null || CompareNodeOrder(node, next) < 0)) next = node;
        }

        return next;
    }

    public int CountPurchasedInTrack(TalentDatabaseData? table, string? trackId) =>
        NodesOf(table, trackId).Count(node => _progress.IsPurchased(node.nodeId));

    /// <summary>
    /// Counts bought and unbought nodes alike, so it is the total to set against
    /// CountPurchasedInTrack.
    /// </summary>
    public int CountAvailableInTrack(TalentDatabaseData? table, string? trackId) => NodesOf(table, trackId).Count();

    private static IEnumerable<TalentNodeConfigData> NodesOf(TalentDatabaseData? table, string? trackId)
    {
        // A null id becomes empty and matches nothing, because available nodes have a track id
        // that is not blank.
        var id = trackId?.Trim() ?? "";
        return (table?.nodes ?? []).Where(node => node is { IsAvailable: true } && node.IsOnTrack(id));
    }

    /// <summary>
    /// Sorts by unlock level, then index, then id: level 1 with index 5 comes before level 2 with
    /// index 0. The ordinal id comparison gives both tracks' ties a fixed order, whatever the
    /// culture or the order of the table.
    /// </summary>
    private static int CompareNodeOrder(TalentNodeConfigData a, TalentNodeConfigData b)
    {
        var order = a.UnlockLevelIndex.CompareTo(b.UnlockLevelIndex);
        if (order == 0) order = a.trackIndex.CompareTo(b.trackIndex);
        return order != 0 ? order : string.CompareOrdinal(a.nodeId, b.nodeId);
    }
}
