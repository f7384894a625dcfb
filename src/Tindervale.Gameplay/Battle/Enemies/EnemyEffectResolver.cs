/*
 * Guards and applies status charges, and turns poison into periodic damage. The Add methods pass
 * through CanAdd before they write to the enemy. TickPoison works in two passes: it first collects
 * the due ticks in a list, then schedules them or runs them directly through ApplyPoisonTick. That
 * list, the battle and the callback are fields shared with the delayed calls, so scheduled ticks
 * must have run before TickPoison is called again. TickTemporaryStates is separate and only counts
 * immunities down.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Hits;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>
/// The only way status charges get onto enemies: it knows immunities and the level's blocks. The instance that holds the sub-tick
/// scheduler also runs the poison of each frame.
/// </summary>
public sealed class EnemyEffectResolver
{
    /// <summary>
    /// Lets a tick fire when float error leaves a tiny rest on the timer, instead of one frame
    /// late.
    /// </summary>
    private const float ReadyTimeEpsilon = 0.0001f;

    private readonly CombatSubTickScheduler? _subTickScheduler;
    private readonly EnemyEffectBlockRules _effectBlockRules;
    /// <summary>
    /// Scheduled calls carry only an index into this list, so its entries must stay in place until
    /// those calls have run.
    /// </summary>
    private readonly List<PoisonTickData> _poisonTicks = [];
    /// <summary>
    /// Created once, so that scheduling a tick does not allocate a new delegate each time.
    /// </summary>
    private readonly Action<int> _applyPoisonTick;

    private BattleController? _poisonedBattle;
    private Action<DamageTooltipRequest>? _onPoisonDamageApplied;

    public EnemyEffectResolver(
        CombatSubTickScheduler? subTickScheduler = null, EnemyEffectBlockRules effectBlockRules = default)
    {
        _subTickScheduler = subTickScheduler;
        _effectBlockRules = effectBlockRules;
        _applyPoisonTick = ApplyPoisonTick;
    }

    /// <summary>
    /// Relies on the numeric order of the enum: a status numbered outside Slow to Corrosion would
    /// not be stopped by immunity.
    /// </summary>
    public static bool IsNegativeEffect(EnemyEffectType effectType) =>
        effectType is >= EnemyEffectType.Slow and <= EnemyEffectType.Corrosion;

    public static bool IsBlockedByNegativeEffectImmunity(EnemyRuntime enemy, EnemyEffectType effectType) =>
        enemy.HasNegativeEffectImmunity && IsNegativeEffect(effectType);

    public bool IsBlockedByLevelEffect(EnemyEffectType effectType) => _effectBlockRules.IsBlocked(effectType);

    /// <summary>Adds status charges; returns true when the enemy's charges changed.</summary>
    public bool AddCharges(
        EnemyRuntime? enemy, EnemyEffectType effectType, int amount, string? ownerId, string? sourceWeaponId = null) =>
        effectType switch
        {
            EnemyEffectType.Slow => AddSlowCharges(enemy, amount, ownerId),
            EnemyEffectType.Poison => AddPoisonCharges(enemy, amount, ownerId, sourceWeaponId),
            EnemyEffectType.Electrified => AddElectrifiedCharges(enemy, amount, ownerId),
            EnemyEffectType.Corrosion => AddCorrosionCharges(enemy, amount, ownerId),
            _ => false,
        };

    public bool AddSlowCharges(EnemyRuntime? enemy, int amount, string? ownerId)
    {
        if (!CanAdd(enemy, EnemyEffectType.Slow, amount)) return false;
        var before = enemy.SlowCharges;
        // The sum saturates, so a huge amount can't wrap to a negative count. The enemy limits
        // what it stores, which is why the count is read back on the next line: at the cap nothing
        // changes and the result is false.
        enemy.SetSlowCharges(Numbers.AddSaturated(before, amount));
        if (enemy.SlowCharges == before) return false;
        // Only the first charges start the decay timer. Later ones leave it running, otherwise
        // steady hits would put off the decay again and again.
        if (before == 0) enemy.SlowTickTimer = EnemyEffectChargeRules.SlowDecayIntervalSeconds;
        return true;
    }

    /// <summary>The weapon that poisons last is credited with all later ticks. A running timer runs on.</summary>
    public bool AddPoisonCharges(EnemyRuntime? enemy, int amount, string? ownerId, string? sourceWeaponId = null)
    {
        if (!CanAdd(enemy, EnemyEffectType.Poison, amount)) return false;
        enemy.SetPoisonCharges(Numbers.AddSaturated(enemy.PoisonCharges, amount));
        // The source is replaced even if the count is already at its limit.
        enemy.SetPoisonSource(sourceWeaponId, ownerId);
        // A timer at or below zero is not running, so the first damage comes a full interval after
        // the poisoning.
        if (enemy.PoisonTickTimer <= 0f) enemy.PoisonTickTimer = EnemyEffectChargeRules.PoisonTickInterval;
        return true;
    }

    public bool AddElectrifiedCharges(EnemyRuntime? enemy, int amount, string? ownerId)
    {
        if (!CanAdd(enemy, EnemyEffectType.Electrified, amount)) return false;
        enemy.SetElectrifiedCharges(Numbers.AddSaturated(enemy.ElectrifiedCharges, amount));
        return true;
    }

    public bool AddCorrosionCharges(EnemyRuntime? enemy, int amount, string? ownerId)
    {
        if (!CanAdd(enemy, EnemyEffectType.Corrosion, amount)) return false;
        enemy.SetCorrosionCharges(Numbers.AddSaturated(enemy.CorrosionCharges, amount));
        return true;
    }

    /// <summary>Counts the immunity to status charges down.</summary>
    public void TickTemporaryStates(BattleController? battleController, float deltaTime)
    {
        if (battleController is null || deltaTime <= 0f) return;
        var enemies = battleController.RunState.AliveEnemies;
        for (var i = 0; i < enemies.Count; i++)
        {
            if (enemies[i].IsAlive) enemies[i].TickNegativeEffectImmunity(deltaTime);
        }
    }

    /// <summary>
    /// Finds the poison ticks due in this frame and queues them at its end, or applies them at once without a scheduler.
    /// </summary>
    public void TickPoison(
        BattleController? battleController, float deltaTime, Action<DamageTooltipRequest>? onPoisonDamageApplied = null)
    {
        if (battleController is null || deltaTime <= 0f) return;
        // Discards the previous call's ticks. The battle and callback below are replaced along
        // with them, because ApplyPoisonTick reads all three.
        _poisonTicks.Clear();
        _poisonedBattle = battleController;
        _onPoisonDamageApplied = onPoisonDamageApplied;

        var enemies = battleController.RunState.AliveEnemies;
        for (var i = 0; i < enemies.Count; i++)
        {
            var enemy = enemies[i];
            // The timer stands still while an enemy has no poison.
            if (!enemy.IsAlive || enemy.PoisonCharges <= 0) continue;
            enemy.PoisonTickTimer -= deltaTime;
            if (enemy.PoisonTickTimer > ReadyTimeEpsilon) continue;
            // Adding the interval instead of setting it keeps the overshoot: a timer of 0.01 after
            // a frame of 0.03 is at -0.02 and goes on at 1.98. An enemy gets at most one tick per
            // call, and a longer delay is carried over in the timer.
            enemy.PoisonTickTimer += EnemyEffectChargeRules.PoisonTickInterval;
            // Damage and source are recorded now, so charges added before the tick runs don't
            // change it. The offset is the whole frame time, which places the tick at the frame's
            // end.
            _poisonTicks.Add(new PoisonTickData(
                enemy, enemy.PoisonValue, deltaTime, enemy.PoisonSourceWeaponId, enemy.PoisonSourceWeaponRuntimeId));
        }

        // A second pass, so that no damage or healing happens while the list of living enemies is
        // being walked.
        for (var i = 0; i < _poisonTicks.Count; i++)
        {
            if (_subTickScheduler is null) ApplyPoisonTick(i);
            else
            {
                _subTickScheduler.Schedule(
                    _poisonTicks[i].FrameOffsetSeconds, CombatSubTickScheduler.PeriodicDamagePriority,
                    _poisonTicks[i].Enemy.PoisonTickId, _applyPoisonTick, i);
            }
        }
    }

    /// <summary>
    /// The attribute tells the compiler that the enemy is not null after a true result, so callers
    /// need no check of their own.
    /// </summary>
    private bool CanAdd([NotNullWhen(true)] EnemyRuntime? enemy, EnemyEffectType effectType, int amount) =>
        amount > 0 && enemy is { IsAlive: true } && !IsBlockedByNegativeEffectImmunity(enemy, effectType)
        && !IsBlockedByLevelEffect(effectType);

    private void ApplyPoisonTick(int index)
    {
        var tick = _poisonTicks[index];
        // Another hit may have killed the enemy between the queueing and this call.
        if (!tick.Enemy.IsAlive || tick.BaseDamage <= 0) return;
        // With this passive the tick's amount heals the enemy instead. No damage request is made
        // and the callback stays silent.
        if (tick.Enemy.IsPoisonHealPassiveActive)
        {
            _poisonedBattle!.Heal(tick.Enemy, tick.BaseDamage);
            return;
        }

        // Poison is subject to defense and electrified charges like a direct hit. Both are read
        // when the damage is resolved, while the base amount dates from the queueing.
        var request = new DamageRequest(
            tick.Enemy, tick.BaseDamage, ApplyElectrified: true, ApplyDefense: true, tick.SourceWeaponRuntimeId,
            new DamageDebugContext(
                tick.SourceWeaponId, SourceWeaponRuntimeId: tick.SourceWeaponRuntimeId, DamageType: DamageTypes.PoisonTick));
        var didKill = _poisonedBattle!.ApplyDamage(request, out var resolved);
        // Reports the resolved damage after all multipliers, not the recorded poison value.
        _onPoisonDamageApplied?.Invoke(new DamageTooltipRequest(
            tick.Enemy, tick.Enemy.RuntimeId, tick.SourceWeaponId, null, tick.SourceWeaponRuntimeId, DamageTypes.PoisonTick,
            resolved.FinalDamage, IsCritical: false, didKill, AppliedPoison: true));
    }

    private readonly record struct PoisonTickData(
        EnemyRuntime Enemy, int BaseDamage, float FrameOffsetSeconds, string? SourceWeaponId,
        string? SourceWeaponRuntimeId);
}
