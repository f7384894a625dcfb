namespace Tindervale.Sounds.Signal;

/// <summary>
/// A repeatable random source: each sound is seeded with its own name, so a change to one recipe
/// leaves all others as they were.
/// </summary>
public sealed class Dice
{
    private ulong _state;

    public Dice(string name)
    {
        _state = 14695981039346656037;
        foreach (var letter in name)
            _state = (_state ^ letter) * 1099511628211;
    }

    /// <summary>A number in [0, 1).</summary>
    public double Next()
    {
        _state += 0x9E3779B97F4A7C15;
        var mixed = _state;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return ((mixed ^ (mixed >> 31)) >> 11) * (1.0 / (1UL << 53));
    }

    public double Between(double low, double high) => low + (high - low) * Next();

    /// <summary>A number between minus and plus <paramref name="reach"/>.</summary>
    public double Around(double reach) => (2 * Next() - 1) * reach;

    /// <summary>The value, up to the given share larger or smaller.</summary>
    public double Vary(double value, double share) => value * (1 + Around(share));
}
