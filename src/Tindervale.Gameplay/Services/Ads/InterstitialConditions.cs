namespace Tindervale.Gameplay.Services.Ads;

/// <summary>The conditions an interstitial has failed, in words for the log. It may be shown if there are none.</summary>
public sealed class InterstitialConditions
{
    private readonly List<string> _failures = [];

    public bool AreMet => _failures.Count == 0;

    public InterstitialConditions Require(bool isMet, string failure)
    {
        if (!isMet) _failures.Add(failure);
        return this;
    }

    /// <summary>Requires a minimum value; a failure is logged with both names and both values.</summary>
    public InterstitialConditions RequireAtLeast(string actualName, int actual, string requiredName, int required) =>
        Require(actual >= required, $"{actualName} {actual} < {requiredName} {required}");

    public override string ToString() => string.Join("; ", _failures);
}
