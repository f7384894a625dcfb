using System.Globalization;

namespace Tindervale.Client.Presentation.Facts;

/// <summary>
/// Names something to show by a number made from its key: a weapon's attack, a mastery counter. Nothing leads back from
/// the number to the key.
/// </summary>
public readonly record struct PresentationSemanticId(int Value)
{
    private const uint Seed = 0x811C9DC5;
    private const uint Prime = 16777619;

    /// <summary>Hashes a key exactly as it is written. A null or empty key has an id too.</summary>
    public static PresentationSemanticId FromKey(string? key)
    {
        var hash = Seed;
        foreach (var unit in key.AsSpan()) hash = unchecked((hash ^ unit) * Prime);
        return new PresentationSemanticId(unchecked((int)hash));
    }

    public override int GetHashCode() => Value;

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}
