using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Combat;

/// <summary>
/// The one source of chance in a run's combat: the same seed and the same order of draws give the same battle. Every draw
/// names its reason, and mostly the id of what it is made for; in reason-stream mode each such pair has a sequence of its
/// own, so one purpose does not shift another.
/// </summary>
public sealed class CombatRandomService
{
    private readonly Dictionary<string, Random> _randomStreams = new(StringComparer.Ordinal);
    private Random _random = null!;
    private bool _useReasonStreams;

    public CombatRandomService(int seed) => SetSeed(seed);

    /// <summary>The seed last set.</summary>
    public int Seed { get; private set; }

    /// <summary>Whether each reason has its own sequence. If not, callers need not build costly reason keys.</summary>
    public bool UsesReasonStreams => _useReasonStreams;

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
    public float NextFloat01(string? reason, string? ownerId = null) =>
        Numbers.ToFloatBelowOne(ResolveRandom(reason, ownerId).NextDouble());

    /// <summary>
    /// Returns true with the given chance. A chance of 0 or less draws nothing, so it leaves all later draws as they were.
    /// </summary>
    public bool RollChance(float chance, string? reason, string? ownerId = null) =>
        chance > 0f && NextFloat01(reason, ownerId) < chance;

    /// <summary>Returns a random number in the range. An empty range returns its lower end and draws nothing.</summary>
    public int RangeInt(int minInclusive, int maxExclusive, string? reason, string? ownerId = null) =>
        minInclusive < maxExclusive ? ResolveRandom(reason, ownerId).Next(minInclusive, maxExclusive) : minInclusive;

    /// <summary>Returns a random number in the range. An empty range returns its lower end and draws nothing.</summary>
    public float RangeFloat(float minInclusive, float maxInclusive, string? reason, string? ownerId = null) =>
        minInclusive >= maxInclusive
            ? minInclusive
            : minInclusive + (maxInclusive - minInclusive) * NextFloat01(reason, ownerId);

    private Random ResolveRandom(string? reason, string? ownerId)
    {
        if (!_useReasonStreams || string.IsNullOrEmpty(reason)) return _random;
        var key = string.IsNullOrEmpty(ownerId) ? reason : reason + "|" + ownerId;
        if (!_randomStreams.TryGetValue(key, out var stream))
            _randomStreams[key] = stream = new Random(CombineSeed(Seed, 0, key));
        return stream;
    }
}
