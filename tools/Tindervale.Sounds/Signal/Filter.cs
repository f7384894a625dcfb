namespace Tindervale.Sounds.Signal;

/// <summary>
/// A two-pole filter whose cutoff may move while it runs. Keeps its two states as charges of a trapezoidal
/// integrator, which stays quiet and stable under fast sweeps.
/// </summary>
public struct Filter
{
    private double _first;
    private double _second;
    private double _g;
    private double _k;
    private double _scale;

    public double Low { get; private set; }

    /// <summary>The band-pass output, with a gain of 1 at the cutoff.</summary>
    public double Band { get; private set; }

    public double High { get; private set; }

    public static Filter At(double hz, double q)
    {
        var filter = new Filter();
        filter.Tune(hz, q);
        return filter;
    }

    public void Tune(double hz, double q)
    {
        _g = Math.Tan(Math.PI * Math.Clamp(hz, 5, Sound.Rate * 0.47) / Sound.Rate);
        _k = 1 / q;
        _scale = 1 / (1 + _g * (_g + _k));
    }

    public void Feed(double input)
    {
        High = (input - (_g + _k) * _first - _second) * _scale;
        var band = _g * High + _first;
        Low = _g * band + _second;
        Band = band * _k;
        _first = _g * High + band;
        _second = _g * band + Low;
    }
}
