/*
 * Holds captured enemies in place for the time of an ability. A cast is first recorded in
 * _freezeCasts with its enemies, then activated, which adds the locks and starts the clock.
 * TickFreezeCasts counts it down, and ReleaseFreezeCast takes the locks off and adds the charges
 * that come after the hold. The shaman's trap captures and activates in one step, while the other
 * freezes are captured at the start of the cast and activated later. Casts are found by weapon
 * runtime id and cast token together.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Effects;

namespace Tindervale.Gameplay.Combat.Abilities;

// Abilities that hold enemies still. Every hold is counted: an enemy walks on when the last one lets go.
public sealed partial class WeaponActiveAbilityEffectService
{
    /// <summary>
    /// Waiting and active casts together. An earlier record of the same weapon and token is removed
    /// before a new one is added.
    /// </summary>
    private readonly List<FreezeCastRuntime> _freezeCasts = [];

    /// <summary>Captures the enemies that a freeze will hold: those on the road when the cast begins.</summary>
    public void CaptureCastTargets(WeaponRuntime? weapon, long castToken, BattleController? battleController)
    {
        var isFreeze = IsIcemanFreezeAbility(weapon);
        if ((!isFreeze && !IsAndroidShockStopAbility(weapon)) || castToken < 1 || battleController is null) return;
        RemoveFreezeCast(weapon!, castToken);
        // The iceman's freeze shows a visual and leaves slow when it ends. The android's stop does
        // neither; its charges are spent as electrified ones on activation.
        var cast = new FreezeCastRuntime(weapon!.RuntimeId, castToken)
        {
            EffectCharges = weapon.ActiveAbility.EffectCharges,
            DelayedEffectType = isFreeze ? EnemyEffectType.Slow : EnemyEffectType.None,
            AppliesFreezeVisual = isFreeze,
        };
        foreach (var enemy in battleController.RunState.AliveEnemies)
        {
            if (enemy.IsAlive) cast.CapturedEnemies.Add(enemy);
        }

        _freezeCasts.Add(cast);
    }

    /// <summary>Poisons and holds those who stand in the weapon's field.</summary>
    private void StartShamanFieldPoisonTrap(
        WeaponRuntime weapon, long castToken, BattleController? battleController, EnemyFieldEffectService? enemyFieldEffectService)
    {
        if (castToken < 1 || battleController is null || enemyFieldEffectService is null) return;
        RemoveFreezeCast(weapon, castToken);
        if (FindFieldEffect(weapon, enemyFieldEffectService) is not { } field) return;
        var cast = new FreezeCastRuntime(weapon.RuntimeId, castToken) { EffectCharges = weapon.ActiveAbility.EffectCharges };
        foreach (var enemy in battleController.RunState.AliveEnemies)
        {
            if (enemy.IsAlive && field.Covers(enemy)) cast.CapturedEnemies.Add(enemy);
        }

        // With nobody in the field no cast is recorded, so there is nothing to tick.
        if (cast.CapturedEnemies.Count == 0) return;
        foreach (var enemy in cast.CapturedEnemies)
            _enemyEffectResolver.AddPoisonCharges(enemy, cast.EffectCharges, weapon.RuntimeId, weapon.WeaponId);
        _freezeCasts.Add(cast);
        ActivateFreezeCast(weapon, castToken);
    }

    private void ActivateFreezeCast(WeaponRuntime weapon, long castToken)
    {
        // An active cast is not matched, so a second call cannot add the locks twice or restart
        // the clock.
        if (FindFreezeCast(weapon, castToken) is not { IsActive: false } cast) return;
        // A blocked cast adds no locks but still becomes active and runs its full time, after
        // which the delayed charges are handed out.
        var isBlocked = IsBlocked(cast);
        foreach (var enemy in cast.CapturedEnemies)
        {
            if (!enemy.IsAlive || isBlocked) continue;
            enemy.AddAbilityStopLock();
            if (cast.AppliesFreezeVisual && !enemy.HasNegativeEffectImmunity) enemy.AddAbilityFreezeVisualLock();
        }

        cast.IsActive = true;
        cast.RemainingDuration = weapon.ActiveAbility.Duration;
    }

    private void ActivateAndroidShockStop(WeaponRuntime weapon, long castToken)
    {
        // ActivateFreezeCast makes the same check, but the charges are added before it runs, so a
        // repeated call has to be stopped here.
        if (FindFreezeCast(weapon, castToken) is not { IsActive: false } cast) return;
        foreach (var enemy in cast.CapturedEnemies)
            _enemyEffectResolver.AddElectrifiedCharges(enemy, cast.EffectCharges, weapon.RuntimeId);
        ActivateFreezeCast(weapon, castToken);
    }

    private void TickFreezeCasts(float deltaTime)
    {
        for (var i = _freezeCasts.Count - 1; i >= 0; i--)
        {
            var cast = _freezeCasts[i];
            if (!cast.IsActive) continue;
            // With 0.02 seconds left and a frame of 0.05 the overshoot is 0.03 and the cast ends.
            // With 0.05 left and a frame of 0.02 it is -0.03, so 0.03 seconds remain.
            var overshoot = deltaTime - cast.RemainingDuration;
            cast.RemainingDuration = MathF.Max(0f, -overshoot);
            if (overshoot < 0f) continue;
            ReleaseFreezeCast(cast, appliesDelayedCharges: true, overshoot);
            _freezeCasts.RemoveAt(i);
        }
    }

    private void ReleaseFreezeCast(FreezeCastRuntime cast, bool appliesDelayedCharges, float overshootSeconds)
    {
        // A cast that is waiting or blocked has placed no locks. The block is asked for anew, so
        // the level's answer has to be the same as at activation for the locks to come off.
        var isHolding = cast.IsActive && !IsBlocked(cast);
        foreach (var enemy in cast.CapturedEnemies)
        {
            if (isHolding)
            {
                enemy.RemoveAbilityStopLock();
                if (cast.AppliesFreezeVisual) enemy.RemoveAbilityFreezeVisualLock();
                // Hands the enemy the part of the frame that lies after the end of the hold, so
                // that long frames do not lengthen it.
                if (overshootSeconds > 0f) enemy.SetPendingInitialMovementDelta(overshootSeconds);
            }

            if (appliesDelayedCharges)
                _enemyEffectResolver.AddCharges(enemy, cast.DelayedEffectType, cast.EffectCharges, cast.RuntimeId);
        }
    }

    /// <summary>A level that blocks slow also blocks freezes.</summary>
    private bool IsBlocked(FreezeCastRuntime cast) =>
        (cast.AppliesFreezeVisual || cast.DelayedEffectType == EnemyEffectType.Slow)
        && _enemyEffectResolver.IsBlockedByLevelEffect(EnemyEffectType.Slow);

    private FreezeCastRuntime? FindFreezeCast(WeaponRuntime weapon, long castToken)
    {
        foreach (var cast in _freezeCasts)
        {
            if (IsOf(cast.RuntimeId, cast.CastToken, weapon, castToken)) return cast;
        }

        return null;
    }

    /// <summary>
    /// Only drops the record. Taking off locks and adding charges is the work of ReleaseFreezeCast.
    /// </summary>
    private void RemoveFreezeCast(WeaponRuntime weapon, long castToken)
    {
        if (FindFreezeCast(weapon, castToken) is { } earlier) _freezeCasts.Remove(earlier);
    }

    /// <summary>
    /// A token below 1 or a blank id matches no cast.
    /// </summary>
    private static bool IsOf(string runtimeId, long token, WeaponRuntime weapon, long castToken) =>
        token == castToken && castToken > 0 && !string.IsNullOrWhiteSpace(runtimeId)
        && string.Equals(runtimeId, weapon.RuntimeId, StringComparison.Ordinal);

    /// <summary>Returns null when the weapon has no field area, or one without a cell.</summary>
    private static EnemyFieldEffectRuntime? FindFieldEffect(WeaponRuntime weapon, EnemyFieldEffectService enemyFieldEffectService)
    {
        foreach (var field in enemyFieldEffectService.Runtimes)
        {
            // The weapon's first field decides: if it has no cells, the search does not go on to
            // another.
            if (string.Equals(field.SourceWeaponRuntimeId, weapon.RuntimeId, StringComparison.Ordinal))
                return field.OccupiedFieldCells.Count > 0 ? field : null;
        }

        return null;
    }
}
