namespace Tindervale.Sounds.Signal;

/// <summary>A value that changes with time, in seconds: a loudness, a pitch, the cutoff of a filter.</summary>
public sealed class Curve
{
    private readonly (double Time, double Value)[] _points;
    private readonly Func<double, double, double, double> _between;

    private Curve((double, double)[] points, Func<double, double, double, double> between)
    {
        _points = points;
        _between = between;
    }

    /// <summary>Straight from point to point.</summary>
    public static Curve Lines(params (double Time, double Value)[] points) => new(points, static (a, b, t) => a + (b - a) * t);

    /// <summary>Soft at each point, as a hand or a breath moves.</summary>
    public static Curve Swells(params (double Time, double Value)[] points) =>
        new(points, static (a, b, t) => a + (b - a) * (0.5 - 0.5 * Math.Cos(Math.PI * t)));

    /// <summary>Even steps for the ear: for pitches, which must be above 0.</summary>
    public static Curve Glides(params (double Time, double Value)[] points) =>
        new(points, static (a, b, t) => a * Math.Pow(b / a, t));

    /// <summary>Up to 1 within the attack, then falling by 40 dB within <paramref name="fall"/> seconds.</summary>
    public static Curve Strike(double attack, double fall) =>
        new([(0, 0), (attack, 1), (attack + 2 * fall, 0)],
            (a, _, t) => a == 0 ? Math.Sin(Math.PI / 2 * t) : Math.Pow(10, -4 * t) * (1 - t));

    public static implicit operator Curve(double value) => new([(0, value)], static (a, _, _) => a);

    public double At(double time)
    {
        if (time <= _points[0].Time)
            return _points[0].Value;
        for (var i = 1; i < _points.Length; i++)
        {
            var (from, a) = _points[i - 1];
            var (to, b) = _points[i];
            if (time < to)
                return _between(a, b, (time - from) / (to - from));
        }

        return _points[^1].Value;
    }
}
