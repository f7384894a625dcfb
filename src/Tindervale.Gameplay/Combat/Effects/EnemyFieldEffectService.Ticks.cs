/*
 * Counts down each area's timer, works out which strikes fell due inside the frame and hands them
 * to the sub-tick scheduler, or runs them at once if there is none. A queued strike comes back
 * through ApplyTick when the scheduler is flushed, and hits the living enemies that stand in the
 * area at that time. Strike rolls the crit, deals damage, tells the handlers, applies the status
 * and sends the tooltip, in that order.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Effects;

// When the areas strike, and what they do then.
public sealed partial class EnemyFieldEffectService
{
    /// <summary>
    /// Queues what falls due in this frame at its moment. Damage catches up with long frames; statuses come once a frame.
    /// </summary>
    public void Tick(BattleController? battleController, float deltaTime)
    {
        // The negated comparison also turns away NaN, which would otherwise stick in the timers.
        if (battleController is null || !(deltaTime > 0f)) return;
        _tickedBattle = battleController;
        for (var i = 0; i < _runtimes.Count; i++)
        {
            var runtime = _runtimes[i];
            if (!CanTick(runtime)) continue;
            var left = runtime.TimeUntilNextTick -= deltaTime;
            if (left > ReadyTimeEpsilon) continue;
            var interval = runtime.Stats.attackInterval;
            // With an interval of 0.5, a timer of 0.2 and a frame of 1.3, left is -1.1 and 3
            // intervals have ended: strikes fall at 0.2, 0.7 and 1.2, and the timer restarts at
            // 0.4. Max covers a tiny positive left, which would give 0.
            var endedIntervals = Math.Max(1, Numbers.FloorToInt(-left / interval) + 1);
            runtime.TimeUntilNextTick = left + interval * endedIntervals;
            // Without damage one tick is enough, as only the first carries the status; the timer
            // still moves on by all ended intervals.
            var tickCount = runtime.Stats.damage > 0 ? endedIntervals : 1;
            for (var tick = 0; tick < tickCount; tick++)
            {
                ScheduleOrApplyTick(
                    runtime, Math.Clamp(left + deltaTime + interval * tick, 0f, deltaTime),
                    tick == 0 ? runtime.ApplyFirstTick! : runtime.ApplyFurtherTick!);
            }
        }
    }

    /// <summary>
    /// Tick skips an area that fails this before touching its timer, so the countdown stands still
    /// meanwhile. The positive interval also guards the division there.
    /// </summary>
    private static bool CanTick(EnemyFieldEffectRuntime runtime) =>
        runtime is { EffectType: EnemyFieldEffectType.AreaDamage, Stats.attackInterval: > 0f, OccupiedFieldCells.Count: > 0 }
        && (runtime.Stats.damage > 0
            || (runtime.AppliedEffectType != WeaponAppliedEffectType.None && runtime.Stats.effectCharges > 0));

    private static int ResolveNonCriticalDamage(EnemyFieldEffectRuntime runtime)
    {
        var damage = Math.Max(0, runtime.Stats.damage);
        return runtime.DamageMultiplier > 1f ? Math.Max(0, Numbers.RoundToInt(runtime.DamageMultiplier * damage)) : damage;
    }

    /// <summary>
    /// The runtime id breaks ties, so areas that strike at the same moment do so in id order.
    /// </summary>
    private void ScheduleOrApplyTick(EnemyFieldEffectRuntime runtime, float frameOffsetSeconds, Action applyTick)
    {
        if (_subTickScheduler is null) applyTick();
        else
        {
            _subTickScheduler.Schedule(
                frameOffsetSeconds, CombatSubTickScheduler.PeriodicDamagePriority, runtime.RuntimeId, applyTick);
        }
    }

    private void ApplyTick(EnemyFieldEffectRuntime runtime, bool appliesStatus)
    {
        var battle = _tickedBattle!;
        // Loops over a pooled list instead of AliveEnemies, which a kill may change midway.
        // IsAlive is checked for each enemy because an earlier strike's handlers may have killed
        // it.
        var enemies = _enemyLists.Copy(battle.RunState.AliveEnemies);
        foreach (var enemy in enemies)
        {
            if (enemy.IsAlive && runtime.Covers(enemy)) Strike(battle, runtime, enemy, appliesStatus);
        }

        _enemyLists.Return(enemies);
    }

    private void Strike(BattleController battle, EnemyFieldEffectRuntime runtime, EnemyRuntime enemy, bool appliesStatus)
    {
        var isCritical = _criticalResolver.TryRollCriticalHit(runtime.Stats.critChance, runtime.RuntimeId, enemy, out _);
        var normalDamage = ResolveNonCriticalDamage(runtime);
        var damage = WeaponCriticalResolver.ApplyCriticalDamage(normalDamage, runtime.Stats.critDamagePercent, isCritical);
        var finalDamage = 0;
        var isKilled = false;
        if (damage > 0)
        {
            isKilled = battle.ApplyDamage(
                new DamageRequest(
                    enemy, damage, ApplyElectrified: true, ApplyDefense: true,
                    DebugContext: DamageDebugContextFactory.FromFieldEffect(
                        runtime, DamageTypes.FieldEffect, isCritical, normalDamage)),
                out var resolved);
            finalDamage = resolved.FinalDamage;
            if (finalDamage > 0)
            {
                _masteryFieldDamageHandler?.Invoke(runtime, enemy);
                OnEnemyDamaged?.Invoke(enemy, finalDamage);
                _enemyDamagedHandler?.Invoke(enemy, finalDamage, isCritical);
            }
        }

        // Comes before the status is applied, so a critical strike does not use up electrified
        // charges that it adds itself.
        WeaponCriticalResolver.ConsumeElectrifiedChargesOnCriticalHit(enemy, isCritical);
        var applied = appliesStatus && _onHitEffectApplier.Apply(
            enemy, runtime.AppliedEffectType, runtime.Stats.effectCharges, runtime.SourceWeaponRuntimeId, runtime.WeaponId)
            ? runtime.AppliedEffectType
            : WeaponAppliedEffectType.None;
        if (applied == WeaponAppliedEffectType.Electrified) _enemyElectrifiedHandler?.Invoke(enemy);
        // Tests the damage asked for, not the final damage: a tick that only applies a status
        // shows no number, but a hit reduced to 0 does.
        if (damage < 1) return;
        _damageTooltipHandler?.Invoke(new DamageTooltipRequest(
            enemy, enemy.RuntimeId, runtime.WeaponId, runtime.Tier, runtime.SourceWeaponRuntimeId, DamageTypes.FieldEffect,
            finalDamage, isCritical, isKilled, applied == WeaponAppliedEffectType.Poison, applied == WeaponAppliedEffectType.Slow,
            applied == WeaponAppliedEffectType.Electrified, applied == WeaponAppliedEffectType.Corrosion));
    }
}
