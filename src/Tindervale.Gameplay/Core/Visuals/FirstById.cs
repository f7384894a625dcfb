using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Core.Visuals;

/// <summary>Finds authored records by their id, case-sensitive by default. Of two with one id the first is found.</summary>
internal sealed class FirstById<T>(Func<T, string?> idOf, StringComparer? comparer = null) where T : class
{
    private readonly Dictionary<string, T> _byId = new(comparer ?? StringComparer.Ordinal);
    private bool _isStale = true;

    /// <summary>Marks the index as stale; the next lookup rebuilds it.</summary>
    public void Renew() => _isStale = true;

    public bool TryGet(string? id, IReadOnlyList<T?>? records, [NotNullWhen(true)] out T? record)
    {
        if (_isStale) Read(records ?? []);
        record = null;
        return !string.IsNullOrWhiteSpace(id) && _byId.TryGetValue(id, out record);
    }

    private void Read(IReadOnlyList<T?> records)
    {
        _byId.Clear();
        foreach (var record in records)
        {
            if (record.IsAlive() && idOf(record) is { } id && !string.IsNullOrWhiteSpace(id)) _byId.TryAdd(id, record);
        }

        _isStale = false;
    }
}
