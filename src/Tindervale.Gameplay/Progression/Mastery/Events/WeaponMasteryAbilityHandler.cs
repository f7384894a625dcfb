/*
 * Looks up the unlocked mastery rows in the run's snapshot on each call and turns the matching
 * ones into a timed counter on the roster or into slow charges on an enemy. No progress is kept
 * here: the running time of a buff lives in the roster's counters. The bool results say whether
 * anything took effect.
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Effects;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

/// <summary>The Tomahawk's ability masteries: a speed buff on every cast, and slow in its own ability area.</summary>
public static class WeaponMasteryAbilityHandler
{
    // A resolver without the level's rules: mastery slows enemies even where the level blocks slow.
    private static readonly EnemyEffectResolver s_effectResolver = new();

    /// <summary>Whoever casts, every Tomahawk is faster for a while.</summary>
    public static bool TryApplyAbilityCastAttackSpeedBuff(
        WeaponRuntime? castingWeapon, WeaponMasteryRunContext? context, WeaponRuntimeService? roster)
    {
        if (castingWeapon is null || context is null || roster is null) return false;
        var isApplied = false;
        for (var i = 0; i < roster.Runtimes.Count; i++)
        {
            var weapon = roster.Runtimes[i];
            if (!WeaponMasteryCounterEventRules.IsTomahawkWeaponId(weapon.WeaponId)) continue;
            var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapon.WeaponId);
            for (var row = 0; row < rows.Count; row++)
            {
                // The timer is set and not added to, so a new cast restarts it: with a duration of
                // 10 seconds and 4 left, it goes back to 10 and not to 14. Rows without a bonus or
                // a duration start nothing.
                if (rows[row] is
                    {
                        effectType: WeaponMasteryEffectType.AbilityCastAttackSpeedBuff, attackSpeedPercent: > 0f, durationSeconds: > 0f,
                    }) isApplied |= roster.StartMasteryTimer(weapon, rows[row]);
            }
        }

        return isApplied;
    }

    public static bool TryApplyAbilityAreaSlow(
        SpawnedWorldEffectRuntime? effect, EnemyRuntime? enemy, WeaponMasteryRunContext? context)
    {
        if (effect is not { IsAbilitySpawned: true } || context is null
            || !WeaponMasteryCounterEventRules.IsTomahawkWeaponId(effect.WeaponId)) return false;
        var isApplied = false;
        var rows = context.Snapshot.GetUnlockedEffectsForWeapon(effect.WeaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            // The type check guards the call, so other rows add no charges. The compound "or"
            // still evaluates its right side after a success, so every matching row adds its own.
            isApplied |= rows[i].effectType == WeaponMasteryEffectType.AbilityAreaSlow
                && s_effectResolver.AddSlowCharges(enemy, rows[i].chargeAmount, effect.SourceWeaponRuntimeId);
        }

        return isApplied;
    }
}
