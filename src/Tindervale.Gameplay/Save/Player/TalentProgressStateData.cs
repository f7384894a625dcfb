/*
 * Holds the bought talents twice, as a list that keeps their order and a set that answers lookups;
 * every change must reach both.
 */
namespace Tindervale.Gameplay.Save.Player;

/// <summary>The bought nodes of the talent tree, trimmed and each once.</summary>
public sealed class TalentProgressStateData
{
    private readonly List<string> _purchasedNodeIds = [];
    private readonly HashSet<string> _purchased = new(StringComparer.Ordinal);

    public IReadOnlyList<string> PurchasedNodeIds => _purchasedNodeIds;

    public bool IsPurchased(string? nodeId) => nodeId is not null && _purchased.Contains(nodeId);

    public bool AddPurchasedNodeId(string? nodeId)
    {
        // Adding to the set doubles as the check for repeats, so the list grows only for a new id.
        if (string.IsNullOrWhiteSpace(nodeId) || !_purchased.Add(nodeId.Trim())) return false;
        _purchasedNodeIds.Add(nodeId.Trim());
        return true;
    }

    public void ReplacePurchasedNodeIds(IReadOnlyList<string?>? nodeIds)
    {
        // Cleaned into an array before clearing, so PurchasedNodeIds may be passed in.
        var next = SavedIds.Clean(nodeIds);
        Clear();
        _purchasedNodeIds.AddRange(next);
        _purchased.UnionWith(next);
    }

    public void Clear()
    {
        _purchasedNodeIds.Clear();
        _purchased.Clear();
    }
}
