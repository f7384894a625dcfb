/*
 * Applies the side effects of traps and mines when they hurt or kill an enemy. Traps exist as two
 * types, world effects of the mine kind and field effects of the area damage kind; the public
 * overloads check the kind and lead both into one private method per effect, where the rules
 * stand. The stun needs an enemy that survived the damage and the speed burst one that died, so
 * both must be called after the damage has been applied. Mine pushback belongs to the Molotov and
 * finds its weapon through the same helper as the grenade.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

/// <summary>What traps, mines and waves do besides their damage: the Shotgun's, the Molotov's and the Firefighter's.</summary>
public static partial class WeaponMasteryTrapHandler
{
    private const string TrapStatusReason = "mastery_trap_status_on_damage";

    /// <summary>A trap's damage may stun. Each row has its own roll, until one succeeds.</summary>
    public static bool TryApplyTrapStatusOnDamage(
        SpawnedWorldEffectRuntime? effect, EnemyRuntime? enemy, WeaponMasteryRunContext? context, CombatRandomService? randomService) =>
        effect is { EffectType: SpawnedWorldEffectType.Mine }
        && TryApplyTrapStatusOnDamage(effect.WeaponId, effect.RuntimeId, enemy, context, randomService);

    public static bool TryApplyTrapStatusOnDamage(
        EnemyFieldEffectRuntime? effect, EnemyRuntime? enemy, WeaponMasteryRunContext? context, CombatRandomService? randomService) =>
        effect is { EffectType: EnemyFieldEffectType.AreaDamage }
        && TryApplyTrapStatusOnDamage(effect.WeaponId, effect.RuntimeId, enemy, context, randomService);

    /// <summary>Enough kills by traps make the Shotgun faster for a while.</summary>
    public static bool TryApplyTrapKillAttackSpeedBurst(
        SpawnedWorldEffectRuntime? effect, EnemyRuntime? enemy, WeaponMasteryRunContext? context, WeaponRuntimeService? roster) =>
        effect is { EffectType: SpawnedWorldEffectType.Mine }
        && TryApplyTrapKillAttackSpeedBurst(effect.SourceWeaponRuntimeId, enemy, context, roster);

    public static bool TryApplyTrapKillAttackSpeedBurst(
        EnemyFieldEffectRuntime? effect, EnemyRuntime? enemy, WeaponMasteryRunContext? context, WeaponRuntimeService? roster) =>
        effect is { EffectType: EnemyFieldEffectType.AreaDamage }
        && TryApplyTrapKillAttackSpeedBurst(effect.SourceWeaponRuntimeId, enemy, context, roster);

    /// <summary>
    /// The weapon is looked up from the mine before the row, because the unlocked rows are stored
    /// by weapon id. The row's radius is the distance of the push.
    /// </summary>
    public static bool TryApplyMinePushback(
        SpawnedWorldEffectRuntime? effect, EnemyRuntime? enemy, BattleController? battleController, WeaponMasteryRunContext? context,
        WeaponRuntimeService? roster) =>
        battleController is not null && context is not null
        && TryGetMolotovOfMine(effect, roster, out var weapon)
        && context.Snapshot.TryFindUnlockedEffect(
            weapon.WeaponId, WeaponMasteryEffectType.MinePushback, static row => row.radius > 0f, out var row)
        && battleController.TryMoveEnemyBackwardOnPath(enemy, row.radius);

    private static bool TryApplyTrapStatusOnDamage(
        string weaponId, string effectRuntimeId, EnemyRuntime? enemy, WeaponMasteryRunContext? context,
        CombatRandomService? randomService)
    {
        if (context is null || randomService is null || enemy is not { IsAlive: true } || string.IsNullOrWhiteSpace(effectRuntimeId))
            return false;
        var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            // The roll comes last, so rows that cannot stun use up no random number. Two rows with
            // chances of 20% and 30% succeed in 1 - 0.8 * 0.7 = 44% of hits.
            if (row is not { effectType: WeaponMasteryEffectType.TrapStatusOnDamage, durationSeconds: > 0f }
                || !WeaponMasteryCounterEventRules.IsShotgunStunTrapRow(row)
                || !randomService.RollChance(row.chancePercent, TrapStatusReason, effectRuntimeId)) continue;
            enemy.ApplyStun(row.durationSeconds);
            // The enemy's own state is returned because a successful roll need not leave it
            // stunned. The remaining rows are not rolled in either case.
            return enemy.IsStunned;
        }

        return false;
    }

    private static bool TryApplyTrapKillAttackSpeedBurst(
        string sourceWeaponRuntimeId, EnemyRuntime? enemy, WeaponMasteryRunContext? context, WeaponRuntimeService? roster)
    {
        // Only a dead enemy counts. A missing roster or a weapon no longer in it also ends here,
        // which is why weapon can be used without a null check below.
        if (context is null || enemy is not { IsAlive: false } || roster?.TryGetRuntime(sourceWeaponRuntimeId, out var weapon) != true
            || !WeaponMasteryCounterEventRules.IsShotgunWeaponId(weapon!.WeaponId)) return false;
        var isApplied = false;
        var rows = context.Snapshot.GetUnlockedEffectsForWeapon(weapon.WeaponId);
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            // All three numbers must be above 0: without a duration, a bonus or a threshold the
            // row is skipped and the kill is not counted for it.
            if (row is not
                {
                    effectType: WeaponMasteryEffectType.TrapKillAttackSpeedBurst,
                    durationSeconds: > 0f, attackSpeedPercent: > 0f, threshold: > 0,
                }) continue;
            // Set before the threshold is tested, so true means that a matching row was found for
            // the kill, not that the burst has started.
            isApplied = true;
            // The timer starts only on the kill that completes the count; earlier kills just move
            // the counter on.
            if (roster.TryCountToThreshold(weapon, row)) roster.StartMasteryTimer(weapon, row);
        }

        return isApplied;
    }
}
