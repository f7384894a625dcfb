/*
 * Counts kills made in a field for each matching mastery row of the weapon behind it, and at the
 * row's threshold damages the other living enemies the field covers. The count is kept in the
 * roster by weapon and effect id, so all fields of one weapon share it.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Hits;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

/// <summary>Enough kills in Mr Blizzard's field make it explode.</summary>
public static class WeaponMasteryFieldKillHandler
{
    public static bool TryApplyFieldKillExplosion(
        EnemyFieldEffectRuntime? fieldEffect, EnemyRuntime? killedEnemy, BattleController? battleController,
        WeaponMasteryRunContext? context, WeaponRuntimeService? roster)
    {
        if (fieldEffect is null || killedEnemy is null || battleController is null || context is null
            || roster?.TryGetRuntime(fieldEffect.SourceWeaponRuntimeId, out var weapon) != true) return false;
        var isApplied = false;
        var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapon!.WeaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            if (row is not { effectType: WeaponMasteryEffectType.FieldKillExplosion, damagePercent: > 0f, threshold: > 0 }
                || !MasteryDerivedStatRules.IsMrBlizzardRow(row)) continue;
            // True as soon as a kill is counted. With a threshold of 5, kills 1 to 4 return true
            // without an explosion.
            isApplied = true;
            // The counter is emptied inside this call, before any damage is dealt, so a kill
            // reported during the explosion counts towards the next one.
            if (!roster.TryCountToThreshold(weapon, row)) continue;
            ApplyFieldKillExplosionDamage(fieldEffect, killedEnemy, battleController, weapon, row);
            // Sent for every full count, even if the damage came to nothing or no one else stood
            // in the field.
            context.NotifyMrBlizzardFieldKillExplosionApplied(weapon);
        }

        return isApplied;
    }

    private static void ApplyFieldKillExplosionDamage(
        EnemyFieldEffectRuntime fieldEffect, EnemyRuntime killedEnemy, BattleController battleController, WeaponRuntime weapon,
        in WeaponMasteryEffectRow row)
    {
        // The percentage is a plain factor: 0.5 with 40 damage gives 20. A negative damage stat
        // counts as 0, and a result below 1 deals nothing.
        var damage = Numbers.RoundToInt(row.damagePercent * Math.Max(0, weapon.EffectiveStats.damage));
        if (damage < 1) return;

        // Those killed may take others with them, so who is hit is settled first.
        var targets = battleController.RunState.AliveEnemies.FindAll(
            enemy => enemy.IsAlive && enemy.RuntimeId != killedEnemy.RuntimeId && fieldEffect.Covers(enemy));
        foreach (var enemy in targets)
        {
            if (!enemy.IsAlive) continue;
            battleController.ApplyDamage(
                new DamageRequest(
                    enemy, damage, ApplyElectrified: true, ApplyDefense: true,
                    DebugContext: DamageDebugContextFactory.FromFieldEffect(
                        fieldEffect, DamageTypes.MasteryFieldKillExplosion, false, damage)),
                out _);
        }
    }
}
