using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>
/// Finds targets among the enemies on the road. Its random picks come from a source of its own, so a run's combat seed
/// does not repeat them. The list queries return a new list, or fill and return the one that the caller lends them, which
/// keeps per-frame callers free of allocations.
/// </summary>
public sealed class EnemyQueryService
{
    private static readonly Comparison<EnemyRuntime> s_firstOnPath = CompareFirstOnPath;

    private readonly Random _random;
    private readonly List<EnemyRuntime> _scratch = [];

    /// <param name="randomSeed">0 seeds from the clock.</param>
    public EnemyQueryService(int randomSeed) =>
        _random = new Random(randomSeed != 0 ? randomSeed : Clock.UtcNow.Ticks.GetHashCode());

    public static bool IsValidTarget([NotNullWhen(true)] EnemyRuntime? enemy) => enemy is { IsAlive: true, CurrentHp: > 0 };

    /// <summary>The valid enemies in the order they came onto the road.</summary>
    public List<EnemyRuntime> GetValidEnemiesSnapshot(
        IReadOnlyList<EnemyRuntime?>? aliveEnemies, List<EnemyRuntime>? into = null)
    {
        into ??= [];
        into.Clear();
        for (var i = 0; i < aliveEnemies?.Count; i++)
        {
            if (IsValidTarget(aliveEnemies[i])) into.Add(aliveEnemies[i]!);
        }

        return into;
    }

    /// <summary>The enemy nearest the base first; at equal distance the runtime ids decide, as text.</summary>
    public List<EnemyRuntime> GetValidEnemiesSortedByPathProgress(
        IReadOnlyList<EnemyRuntime?>? aliveEnemies, List<EnemyRuntime>? into = null)
    {
        into = GetValidEnemiesSnapshot(aliveEnemies, into);
        into.Sort(s_firstOnPath);
        return into;
    }

    public List<EnemyRuntime> GetValidEnemiesShuffled(
        IReadOnlyList<EnemyRuntime?>? aliveEnemies, List<EnemyRuntime>? into = null)
    {
        into = GetValidEnemiesSnapshot(aliveEnemies, into);
        for (var n = into.Count; n > 1;)
        {
            var k = _random.Next(n--);
            (into[n], into[k]) = (into[k], into[n]);
        }

        return into;
    }

    /// <summary>In road order, shuffled, or for every other mode in the order they came onto the road.</summary>
    public List<EnemyRuntime> GetEnemiesOrderedForTargeting(
        IReadOnlyList<EnemyRuntime?>? aliveEnemies, TargetingMode targetingMode, List<EnemyRuntime>? into = null) =>
        targetingMode switch
        {
            TargetingMode.FirstOnPath => GetValidEnemiesSortedByPathProgress(aliveEnemies, into),
            TargetingMode.Random => GetValidEnemiesShuffled(aliveEnemies, into),
            _ => GetValidEnemiesSnapshot(aliveEnemies, into),
        };

    /// <param name="targetEnemyIndexOnPath">1 is the enemy nearest the base; past the end gives the last.</param>
    public bool TryGetFirstOnPathEnemy(
        IReadOnlyList<EnemyRuntime?>? aliveEnemies, [NotNullWhen(true)] out EnemyRuntime? enemy,
        int targetEnemyIndexOnPath = 1)
    {
        GetValidEnemiesSortedByPathProgress(aliveEnemies, _scratch);
        return TryTakeFromScratch(Math.Min(Math.Max(1, targetEnemyIndexOnPath), _scratch.Count) - 1, out enemy);
    }

    public bool TryGetRandomEnemy(
        IReadOnlyList<EnemyRuntime?>? aliveEnemies, [NotNullWhen(true)] out EnemyRuntime? enemy)
    {
        GetValidEnemiesSnapshot(aliveEnemies, _scratch);
        return TryTakeFromScratch(_scratch.Count > 0 ? _random.Next(_scratch.Count) : -1, out enemy);
    }

    public bool TryGetFirstAliveEnemy(
        IReadOnlyList<EnemyRuntime?>? aliveEnemies, [NotNullWhen(true)] out EnemyRuntime? enemy)
    {
        GetValidEnemiesSnapshot(aliveEnemies, _scratch);
        return TryTakeFromScratch(_scratch.Count > 0 ? 0 : -1, out enemy);
    }

    /// <summary>The enemies nearest the base; all of them for a count of 0 or less.</summary>
    public List<EnemyRuntime> GetTopEnemiesByPathProgress(
        IReadOnlyList<EnemyRuntime?>? aliveEnemies, int count, List<EnemyRuntime>? into = null)
    {
        into = GetValidEnemiesSortedByPathProgress(aliveEnemies, into);
        if (count > 0 && count < into.Count) into.RemoveRange(count, into.Count - count);
        return into;
    }

    /// <summary>The enemies nearest the base, padded to the count by repeating the last of them.</summary>
    public List<EnemyRuntime> GetFirstOnPathEnemiesWithLastRepeat(
        IReadOnlyList<EnemyRuntime?>? aliveEnemies, int count, List<EnemyRuntime>? into = null)
    {
        into = GetTopEnemiesByPathProgress(aliveEnemies, count, into);
        while (into.Count > 0 && into.Count < count) into.Add(into[^1]);
        return into;
    }

    private static int CompareFirstOnPath(EnemyRuntime a, EnemyRuntime b)
    {
        var order = b.PathDistance.CompareTo(a.PathDistance);
        return order != 0 ? order : string.CompareOrdinal(a.RuntimeId, b.RuntimeId);
    }

    private bool TryTakeFromScratch(int index, [NotNullWhen(true)] out EnemyRuntime? enemy)
    {
        enemy = index >= 0 ? _scratch[index] : null;
        _scratch.Clear();
        return enemy is not null;
    }
}
