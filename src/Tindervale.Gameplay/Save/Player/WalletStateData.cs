using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Save.Player;

/// <summary>
/// The player's currencies. During play only <see cref="WalletDomainService"/> changes them. Ids keep their letter case,
/// and of two entries for one currency the first counts.
/// </summary>
public sealed class WalletStateData
{
    private List<WalletEntryData> _entries = [];

    public IReadOnlyList<WalletEntryData> Entries => _entries;

    public int GetCurrency(string? id) => TryGetEntry(id, out var entry) ? entry.Value : 0;

    public bool TryGetEntry(string? id, [NotNullWhen(true)] out WalletEntryData? entry)
    {
        entry = null;
        if (string.IsNullOrWhiteSpace(id)) return false;
        foreach (var candidate in _entries)
        {
            if (candidate.Id != id) continue;
            entry = candidate;
            return true;
        }

        return false;
    }

    public void AddCurrency(string? id, int amount)
    {
        if (amount <= 0 || string.IsNullOrWhiteSpace(id)) return;
        if (!TryGetEntry(id, out var entry))
        {
            entry = new WalletEntryData(id, 0);
            _entries.Add(entry);
        }

        entry.Value = Numbers.AddSaturated(entry.Value, amount);
    }

    /// <summary>Returns false if the balance is too low, and for an amount of 0: callers must skip free costs.</summary>
    public bool TrySpendCurrency(string? id, int amount)
    {
        if (amount <= 0 || !TryGetEntry(id, out var entry) || entry.Value < amount) return false;
        entry.Value -= amount;
        return true;
    }

    /// <summary>Takes over the list of a loaded save.</summary>
    public void ReplaceEntries(List<WalletEntryData>? nextEntries) => _entries = nextEntries ?? [];
}

public sealed class WalletEntryData(string? id, int value)
{
    public string Id { get; } = id ?? "";
    public int Value { get; set => field = Math.Max(0, value); } = Math.Max(0, value);
}
