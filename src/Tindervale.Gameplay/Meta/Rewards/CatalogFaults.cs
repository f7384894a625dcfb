namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>Gathers what is wrong in the lists of a catalog.</summary>
internal sealed class CatalogFaults
{
    private readonly List<string> _faults = [];

    /// <param name="keyOf">The key that must be unique.</param>
    /// <param name="findFault">Returns any other fault of an entry, or null.</param>
    public void Check<T>(
        IReadOnlyList<T?>? entries, string entryName, string duplicateText, StringComparer comparer,
        Func<T, string?> idOf, Func<T, string> keyOf, Func<T, string?>? findFault = null) where T : class
    {
        var keys = new HashSet<string>(comparer);
        for (var i = 0; i < (entries?.Count ?? 0); i++)
        {
            if (entries![i] is not { } entry)
            {
                _faults.Add($"{entryName} #{i} is null.");
                continue;
            }

            if (string.IsNullOrWhiteSpace(idOf(entry)))
            {
                _faults.Add($"{entryName} #{i} has empty id.");
                continue;
            }

            if (findFault?.Invoke(entry) is { } fault) _faults.Add($"{entryName} #{i} {fault}");
            if (!keys.Add(keyOf(entry))) _faults.Add($"{duplicateText} '{keyOf(entry)}'.");
        }
    }

    /// <summary>Returns true if no fault was found; otherwise the text lists them, one per line.</summary>
    public bool AreNone(out string? text)
    {
        text = _faults.Count > 0 ? string.Join('\n', _faults) : null;
        return text is null;
    }
}
