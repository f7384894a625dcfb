/*
 * Raises a base damage by two mastery bonuses, one for slowed targets and one for distance. They
 * run in that order, each rounding to a whole number, so they multiply. Where a bonus does not
 * apply, its step returns the damage floored at 0.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>Mastery damage that depends on which enemy is hit.</summary>
public static class WeaponMasteryDamageBonusResolver
{
    /// <summary>
    /// With 100 damage, a slow of 0.2 gives 120; 0.1 per cell over 3 cells then makes that 156,
    /// where adding the two bonuses would give 150.
    /// </summary>
    public static int ApplyTargetDamageBonuses(
        WeaponRuntime? weapon, EnemyRuntime? target, int baseDamage, WeaponTargetDistanceResolver? weaponTargetDistanceResolver) =>
        ApplyDistanceDamageBonus(
            weapon, target, ApplyTargetSlowDamageBonus(weapon, target, baseDamage), weaponTargetDistanceResolver);

    public static int ApplyTargetSlowDamageBonus(WeaponRuntime? weapon, EnemyRuntime? target, int baseDamage)
    {
        var damage = Math.Max(0, baseDamage);
        if (damage == 0 || weapon is null || target is null || !weapon.MasteryBonuses.targetSlowDamageBonusEnabled) return damage;
        // Used as a fraction, so 0.25 adds a quarter.
        var slow = target.SlowPercent;
        return slow > 0f ? Math.Max(0, Numbers.RoundToInt((1f + slow) * damage)) : damage;
    }

    /// <summary>Adds the mastery bonus for each whole field cell between weapon and target.</summary>
    public static int ApplyDistanceDamageBonus(
        WeaponRuntime? weapon, EnemyRuntime? target, int baseDamage, WeaponTargetDistanceResolver? weaponTargetDistanceResolver)
    {
        var damage = Math.Max(0, baseDamage);
        if (damage == 0 || weapon is null || target is null) return damage;
        var percent = weapon.MasteryBonuses.distanceDamagePercentPerPathDistance;
        if (!(percent > 0f) || weaponTargetDistanceResolver is null
            || !weaponTargetDistanceResolver(weapon, target, out var distance)) return damage;
        // Part cells are dropped: a distance of 2.9 counts as 2, and below 1 there is no bonus.
        var cells = Numbers.FloorToInt(MathF.Max(0f, distance));
        return cells > 0 ? Math.Max(0, Numbers.RoundToInt((percent * cells + 1f) * damage)) : damage;
    }
}
