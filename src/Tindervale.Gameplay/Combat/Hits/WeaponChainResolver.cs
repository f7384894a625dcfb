using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>Finds the enemies that a hit leaps on to: those behind the one that was struck, the nearest first.</summary>
public sealed class WeaponChainResolver(CombatRandomService? randomService = null)
{
    private const string ContinuationReason = "mastery_chain_continuation";

    private static readonly Comparison<EnemyRuntime> s_furthestFirst = (a, b) => b.PathDistance.CompareTo(a.PathDistance);

    private readonly List<EnemyRuntime> _sortedEnemies = [];
    private readonly CombatRandomService _randomService = randomService ?? new CombatRandomService(1);

    /// <summary>Returns the chain's targets. The list is reused: copy it before hitting.</summary>
    /// <param name="forcedChainTargetCount">Above 1 it holds for any weapon. Counts include the first target.</param>
    public List<EnemyRuntime> ResolveChainTargets(
        WeaponRuntime? weapon, EnemyRuntime? firstTarget, IReadOnlyList<EnemyRuntime>? aliveEnemies, int forcedChainTargetCount)
    {
        _sortedEnemies.Clear();
        if (weapon is null || firstTarget is null || aliveEnemies is null) return _sortedEnemies;
        var count = forcedChainTargetCount;
        if (count < 2)
        {
            count = weapon.AttackPatternType == WeaponAttackPatternType.Chain ? weapon.EffectiveStats.chainTargetCount : 0;
            if (count < 2) return _sortedEnemies;
        }

        for (var i = 0; i < aliveEnemies.Count; i++)
        {
            var enemy = aliveEnemies[i];
            if (EnemyQueryService.IsValidTarget(enemy) && enemy.PathDistance < firstTarget.PathDistance
                && !string.Equals(enemy.RuntimeId, firstTarget.RuntimeId, StringComparison.Ordinal)) _sortedEnemies.Add(enemy);
        }

        _sortedEnemies.Sort(s_furthestFirst);
        if (weapon.ActiveAbility is { Kind: WeaponActiveAbilityKind.ElectricianOverload, State.IsActive: true }) return _sortedEnemies;
        var kept = ContinueChain(weapon, count - 1);
        if (kept < _sortedEnemies.Count) _sortedEnemies.RemoveRange(kept, _sortedEnemies.Count - kept);
        return _sortedEnemies;
    }

    /// <summary>Mastery may lead the chain on, enemy by enemy, until a roll fails.</summary>
    private int ContinueChain(WeaponRuntime weapon, int count)
    {
        var chance = weapon.MasteryBonuses.chainContinuationChance;
        while (count < _sortedEnemies.Count && _randomService.RollChance(chance, ContinuationReason, BuildStreamOwner(weapon, count)))
            count++;
        return count;
    }

    private string? BuildStreamOwner(WeaponRuntime weapon, int count)
    {
        if (!_randomService.UsesReasonStreams) return null;
        var runtimeId = string.IsNullOrWhiteSpace(weapon.RuntimeId) ? "unknown" : weapon.RuntimeId;
        return FormattableString.Invariant($"{runtimeId}|{count}");
    }
}
