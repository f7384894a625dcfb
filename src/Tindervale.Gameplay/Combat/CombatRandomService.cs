using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Combat;

/// <summary>
/// The one source of chance in a run's combat: the same seed and the same order of draws give the same battle. Every draw
/// names its reason; in reason-stream mode each reason has a sequence of its own, so one purpose does not shift another.
/// </summary>
public sealed class CombatRandomService
{
    private readonly Dictionary<string, Random> _randomStreams = new(StringComparer.Ordinal);
    private Random _random = null!;
    private bool _useReasonStreams;

    public CombatRandomService(int seed) => SetSeed(seed);

    /// <summary>The seed last set.</summary>
    public int Seed { get; private set; }

    /// <summary>Folds level and wave into a base seed; wraps around on overflow.</summary>
    public static int CombineSeed(int baseSeed, int levelIndex, string? waveKey)
    {
        unchecked
        {
            var seed = (17 * 31 + baseSeed) * 31 + levelIndex;
            foreach (var letter in waveKey ?? "") seed = seed * 31 + letter;
            return seed;
        }
    }

    public void SetSeed(int seed) => SetSeed(seed, false);

    public void SetSeed(int seed, bool useReasonStreams)
    {
        Seed = seed;
        _random = new Random(seed);
        _useReasonStreams = useReasonStreams;
        _randomStreams.Clear();
    }

    public void SetSimulationSeed(int baseSeed, int levelIndex, string? waveKey) =>
        SetSeed(CombineSeed(baseSeed, levelIndex, waveKey), true);

    /// <summary>A number from 0 up to, but never, 1.</summary>
    public float NextFloat01(string? reason) => Numbers.ToFloatBelowOne(ResolveRandom(reason).NextDouble());

    /// <summary>A chance of 0 or less draws nothing, so it leaves all later draws as they were.</summary>
    public bool RollChance(float chance, string? reason) => chance > 0f && NextFloat01(reason) < chance;

    /// <summary>An empty range gives its lower end and draws nothing.</summary>
    public int RangeInt(int minInclusive, int maxExclusive, string? reason) =>
        minInclusive < maxExclusive ? ResolveRandom(reason).Next(minInclusive, maxExclusive) : minInclusive;

    /// <summary>An empty range gives its lower end and draws nothing.</summary>
    public float RangeFloat(float minInclusive, float maxInclusive, string? reason) =>
        minInclusive >= maxInclusive
            ? minInclusive
            : minInclusive + (maxInclusive - minInclusive) * NextFloat01(reason);

    private Random ResolveRandom(string? reason)
    {
        if (!_useReasonStreams || string.IsNullOrEmpty(reason)) return _random;
        if (!_randomStreams.TryGetValue(reason, out var stream))
            _randomStreams[reason] = stream = new Random(CombineSeed(Seed, 0, reason));
        return stream;
    }
}
