namespace Tindervale.Client.Tests.RandomPlay;

/// <summary>Times states that are fine for a moment and a fault when they stay.</summary>
internal sealed class LastingStates
{
    private readonly List<(string State, double MostSeconds)> _seen = [];

    /// <summary>How much of its time each present state has used.</summary>
    private Dictionary<string, double> _shares = [];

    public double LongestShare => _shares.Values.DefaultIfEmpty().Max();

    public void Limit(double mostSeconds, string state, bool holds)
    {
        if (holds) _seen.Add((state, mostSeconds));
    }

    /// <summary>Ends a check. Returns the states that have lasted too long; those not seen this time are forgotten.</summary>
    public IEnumerable<string> End(double seconds)
    {
        _shares = _seen.ToDictionary(
            seen => seen.State, seen => _shares.TryGetValue(seen.State, out var share) ? share + seconds / seen.MostSeconds : 0);
        _seen.Clear();
        return _shares.Where(pair => pair.Value > 1).Select(pair => pair.Key);
    }
}
