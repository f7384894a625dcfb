/*
 * Computes the damage and the critical result of a weapon's next shot at one enemy.
 * ResolvePendingShot adds the poison bonus to the base damage, puts the sum through the mastery
 * bonuses, settles whether the shot is critical and returns it all as a WeaponPendingShot. It also
 * changes the weapon, using up ability shots and guaranteed crits, so call it once for each shot
 * fired and not for a preview. The Bind methods supply optional inputs; without a cell count
 * provider the bonus for opened cells is zero.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Firing;

/// <summary>Works out what a weapon's next shot deals to the enemy it aims at, and spends what abilities gave that shot.</summary>
public sealed class WeaponShotDamageResolver
{
    private readonly WeaponCriticalResolver _criticalResolver;

    private Func<int>? _openedBlockedCellCountProvider;
    private WeaponTargetDistanceResolver? _weaponTargetDistanceResolver;

    public WeaponShotDamageResolver(WeaponCriticalResolver criticalResolver)
    {
        ArgumentNullException.ThrowIfNull(criticalResolver);
        _criticalResolver = criticalResolver;
    }

    public void BindOpenedBlockedCellCountProvider(Func<int>? provider) => _openedBlockedCellCountProvider = provider;

    public void BindWeaponTargetDistanceResolver(WeaponTargetDistanceResolver? resolver) => _weaponTargetDistanceResolver = resolver;

    public WeaponPendingShot ResolvePendingShot(WeaponRuntime? weapon, EnemyRuntime? target)
    {
        if (weapon is null || target is null) return new WeaponPendingShot(weapon, target);
        var damage = WeaponMasteryDamageBonusResolver.ApplyTargetDamageBonuses(
            weapon, target, Numbers.AddSaturated(ResolveBaseShotDamage(weapon), ResolvePoisonProcBonusDamage(weapon, target)),
            _weaponTargetDistanceResolver);
        // Leaves before anything is spent, so a shot without damage keeps the weapon's ability
        // shots and guaranteed crits.
        if (damage < 1) return new WeaponPendingShot(weapon, target);

        // Read before spending, because spending the last shot clears the very fields that this
        // check looks at.
        var isSniperAbilityShot = IsSniperAbilityShotActive(weapon);
        if (isSniperAbilityShot) SpendSniperAbilityShot(weapon);
        // The order saves charges: a sniper shot is critical by itself and leaves guaranteed crits
        // alone, and a guaranteed crit skips the random roll.
        var isCritical = isSniperAbilityShot || TrySpendGuaranteedCrit(weapon)
            || _criticalResolver.TryRollCriticalHit(weapon, target, out _);
        return new WeaponPendingShot(
            weapon, target, damage,
            WeaponCriticalResolver.ApplyCriticalDamage(damage, weapon.EffectiveStats.critDamagePercent, isCritical),
            isCritical, isSniperAbilityShot);
    }

    /// <summary>Returns a shot's damage before anything that depends on its target.</summary>
    public int ResolveBaseShotDamage(WeaponRuntime? weapon) => weapon is null
        ? 0
        : Numbers.AddSaturated(Math.Max(0, weapon.EffectiveStats.damage), ResolveOpenedBlockedCellBonusDamage(weapon));

    /// <summary>
    /// All three values must be above zero; shots that remain without an interval override or a
    /// kill chance do not count as an active ability.
    /// </summary>
    private static bool IsSniperAbilityShotActive(WeaponRuntime weapon) => weapon is
    {
        TemporarySniperAbilityShotsRemaining: > 0,
        TemporarySniperAbilityAttackIntervalOverride: > 0f,
        TemporarySniperAbilityInstantKillChance: > 0f,
    };

    /// <summary>Spends one shot of the sniper's ability; the last shot ends the ability.</summary>
    private static void SpendSniperAbilityShot(WeaponRuntime weapon)
    {
        // From 3 remaining it goes to 2 and returns; from 1 it goes to 0 and the ability's values
        // are cleared below.
        if (--weapon.TemporarySniperAbilityShotsRemaining > 0) return;
        weapon.TemporarySniperAbilityAttackIntervalOverride = 0f;
        weapon.TemporarySniperAbilityInstantKillChance = 0f;
        if (!weapon.HasActiveAbility) return;
        weapon.ActiveAbility.State.IsActive = false;
        weapon.ActiveAbility.State.ActiveUntil = 0f;
    }

    private static bool TrySpendGuaranteedCrit(WeaponRuntime weapon)
    {
        if (weapon.TemporaryGuaranteedCritShotsRemaining < 1) return false;
        weapon.TemporaryGuaranteedCritShotsRemaining--;
        return true;
    }

    /// <summary>A share of what the enemy's poison would deal.</summary>
    private static int ResolvePoisonProcBonusDamage(WeaponRuntime weapon, EnemyRuntime target)
    {
        // A negative multiplier counts as zero. With a multiplier of 0.5 and a poison tick of 8,
        // the bonus is 4.
        var multiplier = MathF.Max(0f, weapon.EffectiveStats.poisonProcMultiplier);
        return multiplier > 0f && target.PoisonCharges > 0
            ? Math.Max(0, Numbers.RoundToInt(multiplier * EnemyEffectChargeRules.GetPoisonTickDamage(target.PoisonCharges)))
            : 0;
    }

    private int ResolveOpenedBlockedCellBonusDamage(WeaponRuntime weapon)
    {
        if (weapon is not
            {
                AttackType: WeaponAttackType.Target,
                AttackPatternType: WeaponAttackPatternType.SingleShot,
                EffectiveStats.damagePerOpenedBlockedCell: > 0,
            } || _openedBlockedCellCountProvider is null) return 0;
        var bonus = Numbers.MultiplySaturated(
            Math.Max(0, _openedBlockedCellCountProvider()), weapon.EffectiveStats.damagePerOpenedBlockedCell);
        var most = weapon.EffectiveStats.maxBonusDamageFromOpenedBlockedCells;
        // A limit of zero or less means no limit: 4 cells at 3 damage give 12, which a limit of 10
        // cuts to 10 and a limit of 0 leaves at 12.
        return most > 0 ? Math.Min(bonus, most) : bonus;
    }
}
