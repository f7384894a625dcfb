/*
 * Turns a weapon's base interval into the seconds it waits, in a fixed order: buffs divide the
 * base, electrified charges take a flat amount off, a sniper override or an active ability steps
 * in, and the weapon's floor comes last. The parts are left on the runtime as AttackIntervalTerms.
 * RefreshDynamicAttackInterval repeats the sum while a weapon waits and rescales what is left of
 * the wait. The inputs are the runtime's EffectiveStats, AuraBonuses and MasteryBonuses, so these
 * must be up to date before a call.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat;

// How long a weapon waits between two attacks.
public sealed partial class WeaponRuntimeService
{
    private const float SmallestDivisor = 0.0001f;

    /// <summary>Returns the attack interval, given the electrified charges on the enemies now.</summary>
    public float ResolveAttackInterval(WeaponRuntime? runtime) =>
        runtime is null ? 0f : ResolveAttackInterval(runtime, CountElectrifiedCharges(runtime));

    public float ResolveAttackInterval(WeaponRuntime? runtime, int totalElectrifiedCharges)
    {
        if (runtime is null) return 0f;
        var buffs = ResolveAttackSpeedBuffs(runtime);
        var staticInterval = BuildAttackIntervalFromBase(runtime.BaseStats.attackInterval, buffs.Total);
        var interval = ApplyElectrifiedAttackIntervalReduction(runtime, staticInterval, totalElectrifiedCharges);
        var electrifiedInterval = interval;

        // The override counts only while sniper shots remain; 0 stands for no override.
        var sniperOverride = runtime.TemporarySniperAbilityShotsRemaining > 0
            ? runtime.TemporarySniperAbilityAttackIntervalOverride
            : 0f;
        var abilityMultiplier = 0f;
        // An override replaces the interval with its buffs and charges, and an active ability's
        // multiplier is then ignored.
        if (sniperOverride > 0f) interval = sniperOverride;
        else if (UsesActiveAbilityAttackSpeedMultiplier(runtime) && runtime.ActiveAbility.State.IsActive)
        {
            // At least 1, so an ability cannot slow the weapon. In the stored terms 0 means that
            // no multiplier was used.
            abilityMultiplier = MathF.Max(1f, runtime.ActiveAbility.AttackSpeedMultiplier);
            interval = MathF.Max(0f, interval / abilityMultiplier);
        }

        // The floor comes after the override and the ability, so it binds these too.
        interval = ApplyMinAttackInterval(runtime, interval, out var minInterval);
        var isElectrified = totalElectrifiedCharges > 0 && runtime.EffectiveStats.HasElectrifiedNextAttackIntervalBonus;
        runtime.SetAttackIntervalTerms(new AttackIntervalTerms(
            interval, MathF.Max(0f, runtime.BaseStats.attackInterval), buffs, staticInterval,
            isElectrified ? totalElectrifiedCharges : 0, electrifiedInterval, sniperOverride, abilityMultiplier, minInterval,
            runtime.AuraBonuses.attackSpeedSourceDebugInfo));
        return interval;
    }

    /// <summary>
    /// Weapons that gain speed from electrified enemies follow every change of these, and keep the share of the wait that is
    /// behind them.
    /// </summary>
    public void RefreshDynamicAttackInterval(WeaponRuntime? runtime)
    {
        // A shot on its way keeps its timing, so only idle weapons are rescaled.
        if (runtime is not { FireState: WeaponFireState.Idle } || !runtime.EffectiveStats.HasElectrifiedNextAttackIntervalBonus
            || _aliveEnemyElectrifiedChargeCountProvider is null) return;
        var before = MathF.Max(0f, runtime.CurrentAttackInterval);
        var now = ResolveAttackInterval(runtime);
        runtime.CurrentAttackInterval = now;
        if (Numbers.Approximately(now, before)) return;
        // With 0.5 s left of 2 s, progress is 0.75; a new interval of 1 s then leaves 0.25 s. An
        // old interval of about zero counts as fully waited, which also avoids dividing by it.
        var progress = before <= ReadyTimeEpsilon
            ? 1f
            : Numbers.Clamp01(1f - MathF.Max(0f, runtime.TimeUntilNextAttack) / before);
        runtime.TimeUntilNextAttack = MathF.Max(0f, now * (1f - progress));
    }

    private static bool UsesActiveAbilityAttackSpeedMultiplier(WeaponRuntime runtime) => runtime.ActiveAbility.Kind
        is WeaponActiveAbilityKind.SelfAttackSpeedBoost or WeaponActiveAbilityKind.ElectricianOverload;

    private static float BuildAttackIntervalFromBase(float baseInterval, float totalBuff)
    {
        // Written as a negated test so that NaN gives 0 as well.
        if (!(baseInterval > 0f)) return 0f;
        // The total is a fraction: a base of 2 s with a total of 1 gives 1 s. Buffs shorten the
        // wait less and less, and never to zero.
        var divisor = 1f + MathF.Max(0f, totalBuff);
        return divisor > SmallestDivisor ? baseInterval / divisor : baseInterval;
    }

    private static float ApplyElectrifiedAttackIntervalReduction(WeaponRuntime runtime, float interval, int charges)
    {
        var perCharge = runtime.EffectiveStats.attackIntervalReductionPerElectrifiedCharge;
        // Subtracts seconds, not a share: 1 s with 0.1 per charge and 3 charges gives 0.7 s.
        return charges > 0 && perCharge > 0f ? MathF.Max(0f, interval - perCharge * charges) : interval;
    }

    /// <summary>No buff brings the interval below the weapon's floor, and no floor makes it slower than it is by nature.</summary>
    private static float ApplyMinAttackInterval(WeaponRuntime runtime, float interval, out float minInterval)
    {
        // A floor of 0.5 s on a weapon with a base of 0.4 s is cut to 0.4 s.
        minInterval = Math.Clamp(
            runtime.EffectiveStats.minFinalAttackInterval, 0f, MathF.Max(0f, runtime.BaseStats.attackInterval));
        return MathF.Max(minInterval, interval);
    }

    private AttackSpeedBuffs ResolveAttackSpeedBuffs(WeaponRuntime runtime)
    {
        var cells = ResolveOpenedCellBuff(runtime, out var perCell, out var openedCells);
        return new AttackSpeedBuffs(
            ResolveGlobalAttackSpeedBuffPercent(),
            ResolveWeaponAttackSpeedBuffPercent(runtime),
            MathF.Max(0f, runtime.AuraBonuses.bonusAttackSpeedPercent),
            MathF.Max(0f, runtime.MasteryBonuses.attackSpeedPercent),
            perCell, openedCells, cells);
    }

    private float ResolveGlobalAttackSpeedBuffPercent() => _globalPerkCombatStatsProvider is { } getStats
        ? MathF.Max(0f, getStats().attackIntervalReductionPercent)
        : 0f;

    private float ResolveWeaponAttackSpeedBuffPercent(WeaponRuntime runtime) =>
        MathF.Max(0f, GetWeaponPerkCombatStats(runtime).attackIntervalReductionPercent);

    private float ResolveOpenedCellBuff(WeaponRuntime runtime, out float perCell, out int openedCells)
    {
        perCell = MathF.Max(0f, runtime.EffectiveStats.attackIntervalReductionPerOpenedBlockedCell);
        // The provider is asked only if the weapon gains from opened cells at all.
        openedCells = perCell > 0f && _openedBlockedCellCountProvider is { } count ? Math.Max(0, count()) : 0;
        // Capped at 1: 30 cells at 0.05 would give 1.5 but count as 1.
        return openedCells > 0 ? MathF.Min(1f, perCell * openedCells) : 0f;
    }

    private int CountElectrifiedCharges(WeaponRuntime runtime) =>
        runtime.EffectiveStats.HasElectrifiedNextAttackIntervalBonus && _aliveEnemyElectrifiedChargeCountProvider is { } count
            ? Math.Max(0, count())
            : 0;
}
