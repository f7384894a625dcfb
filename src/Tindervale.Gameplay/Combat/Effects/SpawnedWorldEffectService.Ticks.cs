/*
 * Ages the spawned mines and puddles frame by frame and turns them into hits. Tick stores the
 * battle and the position resolver in fields, walks the list and removes finished effects at the
 * end. A puddle counts down to its ticks, which strike at once or wait in the sub-tick scheduler,
 * in both cases through ApplyAreaDamageTick. A mine goes from arming to idle to detonating and
 * ends in ExplodeMine. Both find enemies with FindWithin and hurt them through DealDamage. IsOver
 * marks an effect as finished, and queued ticks check it before they strike.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Effects;

// How mines and puddles live, and what they do to the enemies near them.
public sealed partial class SpawnedWorldEffectService
{
    /// <summary>
    /// A puddle tick due within this many seconds counts as due now, so rounding in the countdown
    /// does not push it into the next frame.
    /// </summary>
    private const float ReadyTimeEpsilon = 0.0001f;
    private const float ProcProjectileHitStunDuration = 1f;
    private const string MineStunReason = "mine_stun_proc";

    public void Tick(BattleController? battleController, float deltaTime, EnemyWorldPositionResolver? enemyWorldPositionResolver)
    {
        if (battleController is null || !(deltaTime > 0f) || enemyWorldPositionResolver is null) return;
        // The fields keep their values after the loop, because a tick that the scheduler runs
        // later takes its battle and positions from them.
        _tickedBattle = battleController;
        _tickedPositionResolver = enemyWorldPositionResolver;

        // Effects spawned during the loop are ticked in this frame too.
        for (var i = 0; i < _runtimes.Count; i++)
        {
            var effect = _runtimes[i];
            if (effect.EffectType == SpawnedWorldEffectType.Mine) TickMineRuntime(effect, deltaTime);
            else TickAreaDamageRuntime(effect, deltaTime);
        }

        // Removal waits for the end of the loop, which goes by index and would skip an effect if
        // an earlier one left the list.
        RemoveThoseOver();
    }

    private void TickAreaDamageRuntime(SpawnedWorldEffectRuntime effect, float deltaTime)
    {
        if (effect.EffectType != SpawnedWorldEffectType.AreaDamage || !(effect.RemainingLifetime > 0f)
            || !CanTickArea(effect.Stats, effect.AppliedEffectType))
        {
            effect.IsOver = true;
            return;
        }

        if (!effect.IsPersistentUntilLevelEnd)
        {
            // The lifetime is used up before the ticks are counted, so a puddle that runs out in
            // this frame deals none of the ticks due in it.
            effect.RemainingLifetime -= deltaTime;
            if (effect.RemainingLifetime <= 0f)
            {
                OnEffectExpiredByLifetime?.Invoke(effect);
                effect.IsOver = true;
                return;
            }
        }

        var left = effect.TimeUntilNextTick -= deltaTime;
        if (left > ReadyTimeEpsilon) return;

        // The last of these ticks is not quite due yet; it comes at the end of the frame, and the next one waits for it.
        var interval = effect.Stats.attackInterval;
        // With an interval of 0.5, a countdown of 0.1 and a frame of 0.3, left is -0.2 and the
        // count is ceil(0.4) + 1 = 2. The countdown becomes 0.8. The minimum of one covers a tick
        // that is due only by the epsilon.
        var tickCount = Math.Max(1, Numbers.CeilToInt(-left / interval) + 1);
        effect.TimeUntilNextTick = left + interval * tickCount;
        for (var tick = 0; tick < tickCount; tick++)
        {
            if (_subTickScheduler is null) effect.ApplyAreaTick!();
            else
            {
                // The offset is the tick's time within the frame: 0.1 for the first tick of that
                // example, and 0.6, cut to 0.3, for the second.
                _subTickScheduler.Schedule(
                    Math.Clamp(left + deltaTime + interval * tick, 0f, deltaTime), CombatSubTickScheduler.PeriodicDamagePriority,
                    effect.RuntimeId, effect.ApplyAreaTick);
            }
        }
    }

    private void TickMineRuntime(SpawnedWorldEffectRuntime mine, float deltaTime)
    {
        // Spawn gives a mine its first state; one still in None would never arm, so it is dropped.
        if (!CanExplode(mine.Stats) || mine.State == SpawnedWorldEffectState.None)
        {
            mine.IsOver = true;
            return;
        }

        // A mine that has been set off explodes, however old it is.
        if (mine.State == SpawnedWorldEffectState.Detonating)
        {
            mine.PhaseRemainingTime = MathF.Max(0f, mine.PhaseRemainingTime - deltaTime);
            if (mine.PhaseRemainingTime <= 0f) ExplodeMine(mine);
            return;
        }

        mine.RemainingLifetime -= deltaTime;
        if (mine.RemainingLifetime <= 0f)
        {
            _masteryLifetimeExpiredHandler?.Invoke(mine, _tickedBattle, _tickedPositionResolver);
            OnEffectExpiredByLifetime?.Invoke(mine);
            mine.IsOver = true;
        }
        else if (mine.State == SpawnedWorldEffectState.Arming)
        {
            mine.PhaseRemainingTime = MathF.Max(0f, mine.PhaseRemainingTime - deltaTime);
            // A mine that has just armed looks for enemies from the next frame on, as each call
            // goes through one branch only.
            if (mine.PhaseRemainingTime <= 0f) mine.State = SpawnedWorldEffectState.ArmedIdle;
        }
        else if (HasEnemyWithin(mine, mine.Stats.detonationTriggerRadius))
        {
            mine.State = SpawnedWorldEffectState.Detonating;
            mine.PhaseRemainingTime = mine.Stats.detonationDelay;
            if (mine.PhaseRemainingTime <= 0f) ExplodeMine(mine);
        }
    }

    private bool HasEnemyWithin(SpawnedWorldEffectRuntime effect, float radius)
    {
        foreach (var enemy in _tickedBattle!.RunState.AliveEnemies)
        {
            if (IsWithin(effect, enemy, radius)) return true;
        }

        return false;
    }

    /// <summary>
    /// An enemy without a known position counts as out of range. The border belongs to the radius:
    /// at radius 3, a squared distance of 9 still counts.
    /// </summary>
    private bool IsWithin(SpawnedWorldEffectRuntime effect, EnemyRuntime enemy, float radius) =>
        enemy.IsAlive && _tickedPositionResolver!(enemy, out var position)
        && Vector3.DistanceSquared(position, effect.WorldPosition) <= radius * radius;

    /// <summary>Returns a pooled list of the enemies in the radius, which deaths during the strikes do not change.</summary>
    private List<EnemyRuntime> FindWithin(SpawnedWorldEffectRuntime effect, float radius)
    {
        var enemies = _enemyLists.Copy(_tickedBattle!.RunState.AliveEnemies);
        // Going backwards keeps the indices still to be visited valid after a removal. The caller
        // must give the list back to _enemyLists.
        for (var i = enemies.Count - 1; i >= 0; i--)
        {
            if (!IsWithin(effect, enemies[i], radius)) enemies.RemoveAt(i);
        }

        return enemies;
    }

    private void ApplyAreaDamageTick(SpawnedWorldEffectRuntime effect)
    {
        // The scheduler may run this tick after the puddle has been replaced or cleared.
        if (effect.IsOver) return;
        var enemies = FindWithin(effect, effect.Stats.radius);
        for (var i = enemies.Count - 1; i >= 0; i--)
        {
            if (enemies[i].IsAlive) StrikeWithArea(effect, enemies[i]);
        }

        _enemyLists.Return(enemies);
    }

    private void StrikeWithArea(SpawnedWorldEffectRuntime effect, EnemyRuntime enemy)
    {
        var hit = DealDamage(effect, enemy);
        if (hit.FinalDamage > 0)
        {
            if (effect is { IsAbilitySpawned: true, WeaponId: TomahawkId } && _hpBarDamageFeedbackHandler is not null)
                _hpBarDamageFeedbackHandler(enemy, hit.FinalDamage, hit.IsCritical, true);
            else _enemyDamagedHandler?.Invoke(enemy, hit.FinalDamage, hit.IsCritical);
        }

        // Charges are used up before the puddle's own effect is applied, so a critical tick does
        // not consume the ones it brings.
        WeaponCriticalResolver.ConsumeElectrifiedChargesOnCriticalHit(enemy, hit.IsCritical);
        var applied = _onHitEffectApplier.Apply(
            enemy, effect.AppliedEffectType, effect.Stats.effectCharges, effect.SourceWeaponRuntimeId, effect.WeaponId)
            ? effect.AppliedEffectType
            : WeaponAppliedEffectType.None;
        if (applied == WeaponAppliedEffectType.Electrified) _enemyElectrifiedHandler?.Invoke(enemy);
        // The mastery handler stands first, so it runs even when the puddle itself has slowed the
        // enemy.
        var isSlowed = _masteryAbilityAreaTickHandler?.Invoke(effect, enemy) == true || applied == WeaponAppliedEffectType.Slow;
        // The test uses the damage before the battle resolved it, so a hit reduced to zero still
        // shows a tooltip.
        if (hit.Damage > 0) ShowTooltip(effect, enemy, hit, applied, isSlowed);
    }

    private void ExplodeMine(SpawnedWorldEffectRuntime mine)
    {
        // Set before any callback, so that a weapon that spawns from one of them no longer counts
        // this mine against its limit.
        mine.IsOver = true;
        var enemies = FindWithin(mine, mine.Stats.explosionRadius);
        foreach (var enemy in enemies)
        {
            if (!enemy.IsAlive) continue;
            var hit = DealDamage(mine, enemy);
            if (hit.FinalDamage > 0)
            {
                _enemyDamagedHandler?.Invoke(enemy, hit.FinalDamage, hit.IsCritical);
                TryApplyMineStunProc(mine, enemy);
                _masteryTrapDamageHandler?.Invoke(mine, enemy, _tickedBattle);
            }

            WeaponCriticalResolver.ConsumeElectrifiedChargesOnCriticalHit(enemy, hit.IsCritical);
            if (hit.Damage > 0) ShowTooltip(mine, enemy, hit, WeaponAppliedEffectType.None, false);
            if (hit.IsKilled) OnEnemyKilledByEffect?.Invoke(mine, enemy);
        }

        _enemyLists.Return(enemies);
        OnEffectExploded?.Invoke(mine);
    }

    /// <summary>
    /// Returns both the damage asked for and what the battle made of it. A puddle may deal zero
    /// damage and only carry a status; it still rolls for a critical hit here but sends no request
    /// to the battle.
    /// </summary>
    private Hit DealDamage(SpawnedWorldEffectRuntime effect, EnemyRuntime enemy)
    {
        var isCritical = _criticalResolver.TryRollCriticalHit(effect.Stats.critChance, effect.RuntimeId, enemy, out _);
        var normalDamage = Math.Max(0, effect.Stats.damage);
        var damage = WeaponCriticalResolver.ApplyCriticalDamage(normalDamage, effect.Stats.critDamagePercent, isCritical);
        if (damage < 1) return new Hit(damage, 0, isCritical, false);
        var isKilled = _tickedBattle!.ApplyDamage(
            new DamageRequest(
                enemy, damage, ApplyElectrified: true, ApplyDefense: true,
                DebugContext: DamageDebugContextFactory.FromWorldEffect(effect, DamageTypes.WorldEffect, isCritical, normalDamage)),
            out var resolved);
        return new Hit(damage, resolved.FinalDamage, isCritical, isKilled);
    }

    private void TryApplyMineStunProc(SpawnedWorldEffectRuntime mine, EnemyRuntime enemy)
    {
        if (_weaponPerkProcStatsProvider is not { } getStats || string.IsNullOrWhiteSpace(mine.WeaponId)) return;
        if (_randomService.RollChance(getStats(mine.WeaponId).stunOnProjectileHitChance, MineStunReason, mine.RuntimeId))
            enemy.ApplyStun(ProcProjectileHitStunDuration, countsTowardImmunity: false);
    }

    private void ShowTooltip(
        SpawnedWorldEffectRuntime effect, EnemyRuntime enemy, in Hit hit, WeaponAppliedEffectType applied, bool isSlowed) =>
        _damageTooltipHandler?.Invoke(new DamageTooltipRequest(
            enemy, enemy.RuntimeId, effect.WeaponId, effect.Tier, effect.SourceWeaponRuntimeId, DamageTypes.WorldEffect,
            hit.FinalDamage, hit.IsCritical, hit.IsKilled, applied == WeaponAppliedEffectType.Poison, isSlowed,
            applied == WeaponAppliedEffectType.Electrified, applied == WeaponAppliedEffectType.Corrosion));

    private readonly record struct Hit(int Damage, int FinalDamage, bool IsCritical, bool IsKilled);
}
