/*
 * Handles two separate events: a shot, which charges the counters of the weapon that fired, and
 * the death of a corroded enemy, which shortens the Chemist's cooldown. For the second,
 * TryApplyCorrosionDeathCooldownReduction asks ResolveCorrosionDeathCooldownDelta for the seconds
 * and passes them to the ability service. Nothing is stored here; shot charges go through the
 * roster and last until the wave ends.
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Core;
using WeaponIds = Tindervale.Gameplay.Core.GameConstants.WeaponIds;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

/// <summary>Counts shots, and lets corroded deaths shorten the Chemist's ability cooldown.</summary>
public static class WeaponMasteryShotCounterHandler
{
    public static bool TryApplyShotCounters(WeaponRuntime? weapon, WeaponMasteryRunContext? context, WeaponRuntimeService? roster)
    {
        if (context is null || roster is null || string.IsNullOrWhiteSpace(weapon?.RuntimeId)) return false;
        var isApplied = false;
        var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapon.WeaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            if (row.effectType == WeaponMasteryEffectType.ShotChargeWaveDamageBonus)
            {
                // The cap is raised to the threshold where it is lower, so the threshold can be
                // reached: a chargeCap of 0 with a threshold of 20 gives a cap of 20.
                isApplied |= roster.TryAddMasteryCounterCharge(
                    weapon.RuntimeId, row.effectId, Math.Max(1, row.chargeAmount), Math.Max(row.chargeCap, row.threshold), row.threshold,
                    MasteryCounterPersistence.ResetBetweenWaves, out _);
            }
        }

        return isApplied;
    }

    /// <summary>Shortens the Chemist's ability cooldown when a corroded enemy is killed by any weapon.</summary>
    public static bool TryApplyCorrosionDeathCooldownReduction(
        EnemyRuntime? killedEnemy, WeaponMasteryRunContext? context, WeaponRuntimeService? roster,
        WeaponAbilityRuntimeService? abilityRuntimeService)
    {
        // Only the corrosion charges are read here, not whether the enemy is dead, so the caller
        // must call this for a kill and before those charges are cleared.
        if (killedEnemy is not { CorrosionCharges: > 0 } || context is null || roster is null || abilityRuntimeService is null)
            return false;
        var seconds = ResolveCorrosionDeathCooldownDelta(context, roster.Runtimes);
        return seconds > 0f && abilityRuntimeService.TryReduceCooldownForWeaponId(roster.Runtimes, WeaponIds.Chemist, seconds);
    }

    /// <summary>Seconds that a corroded death takes off; 0 without a Chemist on the board.</summary>
    public static float ResolveCorrosionDeathCooldownDelta(WeaponMasteryRunContext context, IReadOnlyList<WeaponRuntime> weapons)
    {
        var seconds = 0f;
        for (var i = 0; i < weapons.Count; i++)
        {
            if (!Ids.Same(weapons[i].WeaponId, WeaponIds.Chemist)) continue;
            var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapons[i].WeaponId);
            for (var row = 0; row < rows.Count; row++)
            {
                // The largest reduction wins and reductions do not add up: rows with 0.5 and 1.2
                // seconds give 1.2, and a second Chemist with the same rows changes nothing.
                // Starting from 0 also drops negative values.
                if (rows[row].effectType == WeaponMasteryEffectType.CorrosionDeathCooldownReduction)
                    seconds = MathF.Max(seconds, rows[row].cooldownDeltaSeconds);
            }
        }

        return seconds;
    }
}
