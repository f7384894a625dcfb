namespace Tindervale.Gameplay.Save.Player;

internal static class SavedIds
{
    /// <summary>The ids of a saved list, trimmed, each once and none blank, in the order of their first mention.</summary>
    public static string[] Clean(IEnumerable<string?>? ids, StringComparer? comparer = null) =>
        [.. (ids ?? []).OfType<string>().Select(id => id.Trim()).Where(id => id.Length > 0).Distinct(comparer ?? StringComparer.Ordinal)];
}
