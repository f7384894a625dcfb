/*
 * Turns one kill into mastery charges and, for the Tomahawk, into a free cast.
 * TryApplyKillCounters charges the weapon that killed and then passes it to
 * TryApplyAuraKillStackingCounters, which charges the adjacent flags; calling both for the same
 * kill would charge the flags twice. TryApplyAbilityChargeCast stands apart and needs its own
 * call. The class holds no state: rows come from the context's snapshot of unlocked effects, and
 * counters are written through the roster. A true result means that a charge was accepted, not
 * that a threshold was reached.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

/// <summary>Counts kills: for the weapon that killed, and for the flags beside it.</summary>
public static class WeaponMasteryKillCounterHandler
{
    public static bool TryApplyKillCounters(WeaponRuntime? weapon, WeaponMasteryRunContext? context, WeaponRuntimeService? roster)
    {
        if (context is null || roster is null || string.IsNullOrWhiteSpace(weapon?.RuntimeId)) return false;
        var isApplied = false;
        var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapon.WeaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            if (row.effectType == WeaponMasteryEffectType.KillChargeReloadAmmo)
            {
                // An amount below 1 in the row still counts as one charge per kill. The compound
                // assignment makes the call for each matching row, even after an earlier one has
                // succeeded.
                isApplied |= roster.TryAddMasteryCounterCharge(
                    weapon.RuntimeId, row.effectId, Math.Max(1, row.chargeAmount), row.chargeCap, row.threshold,
                    MasteryCounterPersistence.PersistBetweenWaves, out _);
            }
        }

        // The single | runs the flags' method even when the weapon's own counter has already taken
        // a charge; || would skip the flags in that case.
        return isApplied | TryApplyAuraKillStackingCounters(weapon, context, roster);
    }

    /// <summary>Adds kill charges to the flags next to the weapon that killed.</summary>
    public static bool TryApplyAuraKillStackingCounters(
        WeaponRuntime? killingWeapon, WeaponMasteryRunContext? context, WeaponRuntimeService? roster)
    {
        if (killingWeapon is null || context is null || roster is null) return false;
        var isApplied = false;
        for (var i = 0; i < roster.Runtimes.Count; i++)
        {
            var flag = roster.Runtimes[i];
            if (!context.BoardQueries.IsAuraSourceAdjacentToTarget(flag, killingWeapon)) continue;
            var rows = context.Snapshot.GetUnlockedEffectsForWeapon(flag.WeaponId);
            for (var j = 0; j < rows.Count; j++)
            {
                var row = rows[j];
                if (row.effectType == WeaponMasteryEffectType.AuraKillStackingBonus
                    && DoesAuraKillStackingRowMatchSource(row, flag.SupportEffectType))
                {
                    isApplied |= roster.TryAddMasteryCounterCharge(
                        flag.RuntimeId, row.effectId, Math.Max(1, row.chargeAmount), row.chargeCap, row.threshold,
                        PersistenceOf(flag), out _);
                }
            }
        }

        return isApplied;
    }

    /// <summary>Enough kills let the Tomahawk cast for free. When it cannot just now, the next kill tries again.</summary>
    public static bool TryApplyAbilityChargeCast(
        WeaponRuntime? weapon, BattleController? battleController, WeaponMasteryRunContext? context, WeaponRuntimeService? roster,
        WeaponAbilityRuntimeService? abilityRuntimeService)
    {
        if (battleController is null || context is null || roster is null || abilityRuntimeService is null
            || !WeaponMasteryCounterEventRules.IsTomahawkWeaponId(weapon?.WeaponId)) return false;
        var isApplied = false;
        var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapon!.WeaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            // Cap and threshold are the same number, so a full counter waits at the threshold. The
            // retry on the next kill relies on the add returning true for a counter that is
            // already full, because false skips the cast.
            if (row is not { effectType: WeaponMasteryEffectType.AbilityChargeCast, threshold: > 0 }
                || !roster.TryAddMasteryCounterCharge(
                    weapon.RuntimeId, row.effectId, 1, row.threshold, row.threshold, MasteryCounterPersistence.PersistBetweenWaves,
                    out var change)) continue;
            isApplied = true;
            // The counter is emptied only after a successful cast, which is what keeps the charges
            // of a failed one.
            if (change.CurrentValue >= row.threshold
                && abilityRuntimeService.TryCastMasteryInstanceWithoutCooldown(battleController, roster, weapon, out _))
                roster.EmptyCounter(weapon, row, MasteryCounterPersistence.PersistBetweenWaves);
        }

        return isApplied;
    }

    /// <summary>
    /// A row feeds only the kind of flag whose bonus it raises: with damagePercent 0.1 and
    /// attackSpeedPercent 0 it matches a damage aura but not an attack speed aura. Other support
    /// types match no row.
    /// </summary>
    public static bool DoesAuraKillStackingRowMatchSource(in WeaponMasteryEffectRow row, WeaponSupportEffectType supportEffectType) =>
        supportEffectType switch
        {
            WeaponSupportEffectType.DamageAura => row.damagePercent > 0f,
            WeaponSupportEffectType.AttackSpeedAura => row.attackSpeedPercent > 0f,
            _ => false,
        };

    /// <summary>The damage flag's stacks last one wave; those of other flags last the whole run.</summary>
    private static MasteryCounterPersistence PersistenceOf(WeaponRuntime flag) => flag.WeaponId == GameConstants.WeaponIds.DamageFlag
        ? MasteryCounterPersistence.ResetBetweenWaves
        : MasteryCounterPersistence.PersistBetweenWaves;
}
