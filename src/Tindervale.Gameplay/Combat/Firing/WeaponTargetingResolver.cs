/*
 * Chooses one enemy from the list by the weapon's targeting policy. TryResolveTarget hands random
 * and first-on-path choices to the query service, while the other enemy policies scan the list in
 * the private Find methods, which skip invalid entries and prefer the enemy further along among
 * equals. The poison, slow and corrosion policies fall back to the first enemy on the path when
 * their scan finds none. Nothing is remembered between calls.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Firing;

/// <summary>Picks the enemy that a weapon aims at, by the weapon's targeting policy.</summary>
public sealed class WeaponTargetingResolver
{
    private readonly EnemyQueryService _enemyQueryService;

    public WeaponTargetingResolver(EnemyQueryService enemyQueryService)
    {
        ArgumentNullException.ThrowIfNull(enemyQueryService);
        _enemyQueryService = enemyQueryService;
    }

    public static bool IsValidTarget([NotNullWhen(true)] EnemyRuntime? enemy) => EnemyQueryService.IsValidTarget(enemy);

    /// <summary>Picks the weapon's target. Returns false for weapons that shoot at the road itself.</summary>
    public bool TryResolveTarget(
        IReadOnlyList<EnemyRuntime?>? aliveEnemies, WeaponRuntime? weapon, [NotNullWhen(true)] out EnemyRuntime? target)
    {
        target = null;
        if (weapon is null) return false;
        switch (weapon.TargetingPolicyType)
        {
            case WeaponTargetingPolicyType.Random:
                return _enemyQueryService.TryGetRandomEnemy(aliveEnemies, out target);
            case WeaponTargetingPolicyType.RandomPathPoint:
                return false;
            case WeaponTargetingPolicyType.HighestMaxHpFirstOnPathTieBreak:
                target = FindHighestMaxHp(aliveEnemies);
                // Returns directly, without the fallback below: the scan gives null just when the
                // list has no valid enemy.
                return target is not null;
            case WeaponTargetingPolicyType.PreferUnpoisonedOrWeakerPoison:
                target = FindWeakerStatus(aliveEnemies, weapon.EffectiveStats.effectCharges, static enemy => enemy.PoisonCharges);
                break;
            case WeaponTargetingPolicyType.PreferUnslowedOrWeakerSlow:
                target = FindWeakerStatus(aliveEnemies, weapon.EffectiveStats.effectCharges, static enemy => enemy.SlowCharges);
                break;
            case WeaponTargetingPolicyType.PreferLessCorroded:
                target = FindLessCorroded(aliveEnemies);
                break;
            default:
                // Handles policies without a case of their own. The weapon's path index counts
                // here but is not passed in the fallback below.
                return _enemyQueryService.TryGetFirstOnPathEnemy(aliveEnemies, out target, weapon.TargetEnemyIndexOnPath);
        }

        // The fallback matters when each enemy already has as many charges as the weapon would
        // add: the weapon still gets a target.
        return target is not null || _enemyQueryService.TryGetFirstOnPathEnemy(aliveEnemies, out target);
    }

    /// <summary>The enemy furthest along that has fewer charges than the weapon would put on it.</summary>
    private static EnemyRuntime? FindWeakerStatus(
        IReadOnlyList<EnemyRuntime?>? enemies, int weaponCharges, Func<EnemyRuntime, int> getCharges)
    {
        EnemyRuntime? best = null;
        for (var i = 0; i < enemies?.Count; i++)
        {
            // With 3 weapon charges, enemies holding 0 to 2 qualify and one holding 3 does not.
            // Among those that qualify distance alone decides, so an enemy with 2 charges beats an
            // uncharged one behind it.
            if (IsValidTarget(enemies[i]) && getCharges(enemies[i]!) < weaponCharges && IsFurther(enemies[i]!, best)) best = enemies[i];
        }

        return best;
    }

    private static EnemyRuntime? FindLessCorroded(IReadOnlyList<EnemyRuntime?>? enemies)
    {
        // Uncorroded and corroded enemies are tracked apart, so one pass is enough to find the
        // best of both.
        EnemyRuntime? clean = null;
        EnemyRuntime? least = null;
        for (var i = 0; i < enemies?.Count; i++)
        {
            if (!IsValidTarget(enemies[i])) continue;
            var enemy = enemies[i]!;
            if (enemy.CorrosionCharges < 1)
            {
                if (IsFurther(enemy, clean)) clean = enemy;
            }
            else if (least is null || enemy.CorrosionCharges < least.CorrosionCharges
                || (enemy.CorrosionCharges == least.CorrosionCharges && IsFurther(enemy, least))) least = enemy;
        }

        // An uncorroded enemy wins wherever it stands: at distance 5 it beats one with a single
        // charge at distance 50.
        return clean ?? least;
    }

    private static EnemyRuntime? FindHighestMaxHp(IReadOnlyList<EnemyRuntime?>? enemies)
    {
        EnemyRuntime? best = null;
        for (var i = 0; i < enemies?.Count; i++)
        {
            if (!IsValidTarget(enemies[i])) continue;
            var enemy = enemies[i]!;
            // Compares maximum health, not what is left of it, so damage dealt does not shift the
            // choice.
            if (best is null || enemy.MaxHp > best.MaxHp || (enemy.MaxHp == best.MaxHp && IsFurther(enemy, best))) best = enemy;
        }

        return best;
    }

    /// <summary>Whether the enemy is strictly further along the road, so a tie keeps the one found first.</summary>
    private static bool IsFurther(EnemyRuntime enemy, EnemyRuntime? than) => than is null || enemy.PathDistance > than.PathDistance;
}
