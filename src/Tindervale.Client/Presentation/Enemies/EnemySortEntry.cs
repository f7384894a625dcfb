using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>An enemy of this frame with its view.</summary>
/// <param name="SequenceIndex">Its place among the living.</param>
internal readonly record struct EnemySortEntry(EnemyRuntime Runtime, EnemyView View, int SequenceIndex)
{
    private const float EqualDistance = 1e-4f;

    /// <summary>
    /// Puts those who have come furthest first. They hardly ever change places, so inserting is the quickest way, and one
    /// that keeps equals in order.
    /// </summary>
    public static void SortFrontFirst(List<EnemySortEntry> entries)
    {
        for (var i = 1; i < entries.Count; i++)
        {
            var entry = entries[i];
            var place = i;
            for (; place > 0 && entry.IsAheadOf(entries[place - 1]); place--) entries[place] = entries[place - 1];
            entries[place] = entry;
        }
    }

    private bool IsAheadOf(in EnemySortEntry other)
    {
        var lead = Runtime.PathDistance - other.Runtime.PathDistance;
        return MathF.Abs(lead) <= EqualDistance ? SequenceIndex < other.SequenceIndex : lead > 0f;
    }
}
