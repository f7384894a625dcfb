using System.Numerics;

namespace Tindervale.Engine.Core;

/// <summary>Arithmetic that must give the same result on every machine.</summary>
public static class Numbers
{
    private const float NormalizeLimit = 0.00001f;

    private const float LargestBelowOne = 0.99999994f;

    /// <summary>Equal within a millionth of the larger value, or within a few of the smallest steps near zero.</summary>
    public static bool Approximately(float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8f);

    /// <summary>Rounds half to even; values past the range of int stop at its ends, and NaN gives 0.</summary>
    public static int RoundToInt(float value) => Saturate(Math.Round((double)value, MidpointRounding.ToEven));

    public static int FloorToInt(float value) => Saturate(Math.Floor((double)value));

    public static int CeilToInt(float value) => Saturate(Math.Ceiling((double)value));

    /// <summary>A random draw in [0, 1) as a float. A draw just below 1 must not round up to it: a chance of 1 always holds.</summary>
    public static float ToFloatBelowOne(double draw) => MathF.Min((float)draw, LargestBelowOne);

    public static float Clamp01(float value) => value < 0f ? 0f : value > 1f ? 1f : value;

    public static float Lerp(float from, float to, float t) => from + (to - from) * Clamp01(t);

    public static float LerpUnclamped(float from, float to, float t) => from + (to - from) * t;

    /// <summary>Where <paramref name="value"/> lies between the two ends, 0 to 1; 0 when they are equal.</summary>
    public static float InverseLerp(float from, float to, float value) =>
        from == to ? 0f : Clamp01((value - from) / (to - from));

    public static float MoveTowards(float current, float target, float step) =>
        MathF.Abs(target - current) <= step ? target : current + MathF.Sign(target - current) * step;

    /// <summary>The length-1 vector of the same direction, or zero for a vector too short to have one.</summary>
    public static Vector2 Normalize(Vector2 value)
    {
        var length = value.Length();
        return length > NormalizeLimit ? value / length : Vector2.Zero;
    }

    public static Vector3 Normalize(Vector3 value)
    {
        var length = value.Length();
        return length > NormalizeLimit ? value / length : Vector3.Zero;
    }

    public static float Repeat(float value, float length)
    {
        var rest = value - MathF.Floor(value / length) * length;
        return rest < 0f ? 0f : rest > length ? length : rest;
    }

    /// <summary>Adds without running past the range of int, so a full balance stays full.</summary>
    public static int AddSaturated(int a, int b) => SaturateToInt((long)a + b);

    public static int MultiplySaturated(int a, int b) => SaturateToInt((long)a * b);

    public static int SaturateToInt(long value) =>
        value > int.MaxValue ? int.MaxValue : value < int.MinValue ? int.MinValue : (int)value;

    /// <summary>A new unique id: 32 lower-case hex digits.</summary>
    public static string NewId() => EngineRandom.NewId().ToString("N");

    private static int Saturate(double value) =>
        double.IsNaN(value) ? 0 : value >= int.MaxValue ? int.MaxValue : value <= int.MinValue ? int.MinValue : (int)value;
}
