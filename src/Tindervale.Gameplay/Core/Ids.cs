namespace Tindervale.Gameplay.Core;

/// <summary>Compares ids as people write them into tables: outer blanks and letter case do not count.</summary>
public static class Ids
{
    /// <summary>A blank id equals nothing.</summary>
    public static bool Same(string? a, string? b) =>
        !string.IsNullOrWhiteSpace(a) && b is not null
        && a.AsSpan().Trim().Equals(b.AsSpan().Trim(), StringComparison.OrdinalIgnoreCase);
}
