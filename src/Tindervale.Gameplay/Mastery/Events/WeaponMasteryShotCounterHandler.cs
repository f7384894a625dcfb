/*
 * Turns a shot of one weapon into charges on its mastery counters, by going through the effects
 * unlocked for that weapon and passing the charge of each matching one to the roster, which holds
 * the counters.
 */
using Tindervale.Gameplay.Combat;

namespace Tindervale.Gameplay.Mastery.Events;

/// <summary>Counts shots.</summary>
public static class WeaponMasteryShotCounterHandler
{
    public static bool TryApplyShotCounters(WeaponRuntime? weapon, WeaponMasteryRunContext? context, WeaponRuntimeService? roster)
    {
        // A null weapon ends here too, because its id then reads as null; below this line the
        // weapon is known to exist.
        if (context is null || roster is null || string.IsNullOrWhiteSpace(weapon?.RuntimeId)) return false;
        var isApplied = false;
        var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapon.WeaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            if (row.effectType == WeaponMasteryEffectType.ShotChargeWaveDamageBonus)
            {
                // A charge amount of 0 still counts as 1, and the cap is never below the
                // threshold: cap 0 with threshold 5 gives 5, so the threshold stays reachable. The
                // |= calls the roster for each matching row, even after an earlier one has
                // succeeded.
                isApplied |= roster.TryAddMasteryCounterCharge(
                    weapon.RuntimeId, row.effectId, Math.Max(1, row.chargeAmount), Math.Max(row.chargeCap, row.threshold), row.threshold,
                    MasteryCounterPersistence.ResetBetweenWaves, out _);
            }
        }

        return isApplied;
    }
}
