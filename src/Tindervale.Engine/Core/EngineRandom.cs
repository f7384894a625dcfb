using System.Numerics;

namespace Tindervale.Engine.Core;

/// <summary>
/// The shared random source for all that is not part of a run's rules. Tests replace it through
/// <see cref="Seed"/> or <see cref="Replace"/>; the run's own seeded source is separate.
/// </summary>
public static class EngineRandom
{
    private static Func<double> s_next = new Random().NextDouble;
    private static Random? s_ids;

    /// <summary>A number from 0 up to, but never, 1.</summary>
    public static float Value => Numbers.ToFloatBelowOne(s_next());

    /// <summary>Repeats the same numbers, and the same ids, in every run.</summary>
    public static void Seed(int seed)
    {
        s_next = new Random(seed).NextDouble;
        s_ids = new Random(seed);
    }

    /// <summary>Draws all numbers from <paramref name="next"/>, which must return values in [0, 1).</summary>
    public static void Replace(Func<double> next) => s_next = next;

    /// <summary>A whole number from <paramref name="min"/> up to, but not, <paramref name="max"/>.</summary>
    public static int Range(int min, int max) =>
        max <= min ? min : (int)(min + (long)(s_next() * ((long)max - min)));

    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>Returns a unique id; after <see cref="Seed"/> the ids are reproducible.</summary>
    internal static Guid NewId()
    {
        if (s_ids is null) return Guid.NewGuid();
        Span<byte> bytes = stackalloc byte[16];
        s_ids.NextBytes(bytes);
        return new Guid(bytes);
    }

    /// <summary>A point inside the circle of radius 1, all places equally likely.</summary>
    public static Vector2 InsideCircle()
    {
        var radius = MathF.Sqrt(Value);
        var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
        return new Vector2(cos, sin) * radius;
    }
}
