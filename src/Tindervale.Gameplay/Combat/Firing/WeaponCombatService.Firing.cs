/*
 * Takes weapons from ready to fired. ResolveReadyWeapons copies the living enemies and the ready
 * weapons and lets TryAttack choose for each: an instant hit is dealt at once, anything else
 * becomes a pending shot through BeginShot. ResolveScheduledShots hands shots whose delay has run
 * out to TryFirePendingShot, which checks a single target again, raises OnWeaponFired and
 * completes or cancels the shot. The pending fields on the weapon carry damage and critical state
 * alongside the event, so they must be filled before it and reset or completed only after it.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Firing;

// From a ready weapon to the shot that leaves it.
public sealed partial class WeaponCombatService
{
    private const float ScheduledShotReadyEpsilon = 0.0001f;

    /// <summary>
    /// Filled once per ResolveReadyWeapons call and shared by its weapons, so enemies killed by an
    /// earlier instant hit are still in it.
    /// </summary>
    private readonly List<EnemyRuntime> _targetSnapshot = [];
    private readonly List<WeaponRuntime> _readyWeaponBuffer = [];
    private readonly List<WeaponRuntime> _scheduledShotBuffer = [];
    private readonly Action<WeaponRuntime, EnemyRuntime> _markInstantHitPoisoned;

    /// <summary>
    /// Cleared before an instant hit and read after its chain and extra hits, so it speaks for the
    /// whole hit and not for one enemy.
    /// </summary>
    private bool _hasPoisonedWithInstantHit;

    /// <summary>
    /// Lets ready weapons attack, in the order of their runtime ids. One that finds no enemy stays ready. A cooldown starts
    /// anew when the weapon aims, so a shot whose target dies before it leaves is lost.
    /// </summary>
    public int ResolveReadyWeapons(BattleController? battleController, WeaponRuntimeService? weaponRuntimeService)
    {
        if (_battleDebugSettings is { SkipShoots: true }) return 0;
        LastResolvedFireCount = 0;
        if (battleController is null || weaponRuntimeService?.GetReadyWeapons() is not { Count: > 0 } readyWeapons) return 0;
        _targetSnapshot.Clear();
        _targetSnapshot.AddRange(battleController.RunState.AliveEnemies);

        // The roster keeps them in order already.
        _readyWeaponBuffer.Clear();
        // Copied before the first attack, because attacks restart cooldowns and so change which
        // weapons are ready.
        for (var i = 0; i < readyWeapons.Count; i++)
        {
            if (CanResolveWeapon(readyWeapons[i])) _readyWeaponBuffer.Add(readyWeapons[i]);
        }

        var count = 0;
        foreach (var weapon in _readyWeaponBuffer)
        {
            if (TryAttack(battleController, weaponRuntimeService, weapon)) count++;
        }

        return LastResolvedFireCount = count;
    }

    /// <summary>Fires the shots whose delay has run out. Called before and after the ready weapons.</summary>
    public int ResolveScheduledShots(BattleController? battleController, WeaponRuntimeService? weaponRuntimeService)
    {
        if (battleController is null || weaponRuntimeService is null) return 0;
        _scheduledShotBuffer.Clear();
        // Collected first, since firing changes the state tested here. The shot is then looked up
        // again by id, so one that a subscriber has cancelled in the meantime is passed over.
        for (var i = 0; i < weaponRuntimeService.Runtimes.Count; i++)
        {
            var weapon = weaponRuntimeService.Runtimes[i];
            if (weapon.FireState == WeaponFireState.WaitingForScheduledShot
                && weapon.PendingShotDelayRemaining <= ScheduledShotReadyEpsilon) _scheduledShotBuffer.Add(weapon);
        }

        var count = 0;
        foreach (var weapon in _scheduledShotBuffer)
        {
            if (TryFirePendingShot(battleController, weaponRuntimeService, weapon.RuntimeId, out _, out _)) count++;
        }

        return count;
    }

    /// <summary>Fires a pending shot now. A shot whose target is gone is dropped.</summary>
    public bool TryFirePendingShot(
        BattleController? battleController, WeaponRuntimeService? weaponRuntimeService, string? weaponRuntimeId,
        [NotNullWhen(true)] out WeaponRuntime? weaponRuntime, out EnemyRuntime? target)
    {
        weaponRuntime = null;
        target = null;
        // Both waiting states may fire, but only WaitingForScheduledShot is picked up by
        // ResolveScheduledShots; the other needs a direct call.
        if (battleController is null || weaponRuntimeService is null
            || !weaponRuntimeService.TryGetRuntime(weaponRuntimeId, out var weapon)
            || weapon.FireState is not (WeaponFireState.WaitingForShotEvent or WeaponFireState.WaitingForScheduledShot)) return false;
        weaponRuntime = weapon;
        var isAimedAtEnemy = !weapon.HasPendingTargetWorldPosition;
        if (isAimedAtEnemy && WeaponMultiTargetResolver.IsMultiShotWeapon(weapon))
            return TryFireMultiShot(battleController, weaponRuntimeService, weapon, out target);

        // A wave aims at no single enemy, and a shot at a road point has none either; for both,
        // target stays null.
        var isWave = isAimedAtEnemy && weapon.AttackPatternType == WeaponAttackPatternType.VerticalWave;
        if (isAimedAtEnemy && !isWave && !TryGetAliveTarget(battleController, weapon.PendingTargetRuntimeId, out target))
        {
            weaponRuntimeService.CancelPendingShot(weapon);
            return false;
        }

        // Proc state comes first, then the event, then the extra projectiles, which read the
        // pending target position. Completing the shot comes last because the steps before it
        // still use its data.
        PrepareProjectileProcState(weapon);
        OnWeaponFired?.Invoke(weapon, target);
        if (!isWave) EmitExtraProjectileProcRequests(battleController, weapon, target);
        weaponRuntimeService.CompletePendingShot(weapon);
        return true;
    }

    private bool TryAttack(BattleController battleController, WeaponRuntimeService roster, WeaponRuntime weapon)
    {
        // A wave needs a living enemy and base damage above zero; otherwise the weapon goes on to
        // the cases below.
        if (weapon.AttackPatternType == WeaponAttackPatternType.VerticalWave && HasAnyAliveEnemyOnField(battleController)
            && ResolveBaseShotDamage(weapon) is > 0 and var waveDamage)
        {
            BeginShot(battleController, roster, new WeaponPendingShot(weapon, null, waveDamage));
            return true;
        }

        // The shot is given no damage here. When no road point is found, the weapon falls through
        // to aiming at an enemy.
        if (weapon.TargetingPolicyType == WeaponTargetingPolicyType.RandomPathPoint
            && _randomPathPointTargetResolver.TryResolveTrackedAimTargetWorldPosition(weapon, out var position))
        {
            BeginShot(
                battleController, roster,
                new WeaponPendingShot(weapon, null, TargetWorldPosition: position, HasTargetWorldPosition: true));
            return true;
        }

        // Nothing has been restarted yet, so false leaves the weapon ready.
        if (!_targetingResolver.TryResolveTarget(_targetSnapshot, weapon, out var target)) return false;
        var shot = _shotDamageResolver.ResolvePendingShot(weapon, target);
        if (weapon.HitDeliveryType == WeaponHitDeliveryType.InstantHit)
        {
            ResolveInstantHit(battleController, roster, weapon, target, shot);
            // An instant hit does not pass through CompletePendingShot, so the burst is dealt with
            // here.
            roster.CompleteBurstSeriesIfReloading(weapon);
        }
        else BeginShot(battleController, roster, shot);
        return true;
    }

    private void BeginShot(BattleController battleController, WeaponRuntimeService roster, in WeaponPendingShot shot)
    {
        var weapon = shot.Weapon!;
        // The carryover is read from the weapon below, after this restart, so whatever the restart
        // leaves there goes into the wait.
        RestartCooldownForShot(battleController, roster, weapon);
        // A missing provider or a negative delay gives 0, and the shot is then due at the next
        // ResolveScheduledShots.
        roster.BeginWaitingForScheduledShot(
            weapon, shot.Target?.RuntimeId, shot.TargetWorldPosition, shot.HasTargetWorldPosition, shot.BaseDamage, shot.Damage,
            shot.IsCritical, MathF.Max(0f, _fireDelaySecondsProvider?.Invoke(weapon) ?? 0f), shot.UsesAbilityInstantKillOverride,
            weapon.PendingShotCarryoverSeconds);
        OnWeaponPreAttack?.Invoke(weapon, shot.Target);
    }

    private static void RestartCooldownForShot(BattleController battleController, WeaponRuntimeService roster, WeaponRuntime weapon)
    {
        if (!weapon.EffectiveStats.HasElectrifiedNextAttackIntervalBonus)
        {
            roster.RestartCooldown(weapon);
            return;
        }

        // The interval depends on the charges of the valid enemies together: charges of 3, 0 and
        // -1 add up to 3.
        var charges = 0;
        foreach (var enemy in battleController.RunState.AliveEnemies)
        {
            if (EnemyQueryService.IsValidTarget(enemy)) charges += Math.Max(0, enemy.ElectrifiedCharges);
        }

        roster.RestartCooldown(weapon, roster.ResolveAttackInterval(weapon, charges));
    }

    /// <summary>Each projectile's damage is worked out against its own enemy.</summary>
    private bool TryFireMultiShot(
        BattleController battleController, WeaponRuntimeService roster, WeaponRuntime weapon, out EnemyRuntime? target)
    {
        PrepareProjectileProcState(weapon);
        // Copied into a pooled list, so the loop does not depend on the resolver's own list while
        // subscribers run.
        var targets = _enemyLists.Copy(_multiTargetResolver.ResolveMultiShotTargets(battleController, weapon));
        // The first target stands for the volley in the result; none means that nothing was fired.
        target = targets.Count > 0 ? targets[0] : null;
        foreach (var enemy in targets)
        {
            // The event carries only the weapon and the enemy, so this projectile's damage is put
            // on the weapon first.
            SetPendingShot(weapon, _shotDamageResolver.ResolvePendingShot(weapon, enemy));
            OnWeaponFired?.Invoke(weapon, enemy);
        }

        _enemyLists.Return(targets);
        if (target is null) roster.CancelPendingShot(weapon);
        else roster.CompletePendingShot(weapon);
        return target is not null;
    }

    private static void SetPendingShot(WeaponRuntime weapon, in WeaponPendingShot shot)
    {
        weapon.PendingShotBaseDamage = shot.BaseDamage;
        weapon.PendingShotDamage = shot.Damage;
        weapon.PendingShotIsCritical = shot.IsCritical;
        weapon.PendingShotUsesAbilityInstantKill = shot.UsesAbilityInstantKillOverride;
    }

    private void PrepareProjectileProcState(WeaponRuntime weapon) => _projectileProcResolver.PreparePendingProjectileProcState(
        weapon, _perkProcResolver.ResolveWeaponPerkProcStats(weapon));

    private void EmitExtraProjectileProcRequests(BattleController battleController, WeaponRuntime weapon, EnemyRuntime? target)
    {
        var requests = _extraProjectileProcResolver.ResolveExtraProjectileRequests(
            battleController, weapon, target, weapon.PendingTargetWorldPosition, weapon.HasPendingTargetWorldPosition);
        for (var i = 0; i < requests.Count; i++) OnDelayedProjectileProcTriggered?.Invoke(requests[i]);
    }

    private void ResolveInstantHit(
        BattleController battleController, WeaponRuntimeService roster, WeaponRuntime weapon, EnemyRuntime target,
        in WeaponPendingShot shot)
    {
        // Restarted before the damage, so charges that this hit adds or uses up do not change the
        // interval.
        RestartCooldownForShot(battleController, roster, weapon);
        OnWeaponPreAttack?.Invoke(weapon, target);
        // From two targets on, each enemy gets its own damage, the first included, and the shot
        // passed in is not used.
        var targetCount = WeaponMultiTargetResolver.ResolveTemporaryTargetCountOverride(weapon);
        if (targetCount < 2) ApplyInstantHit(battleController, weapon, target, shot);
        else
        {
            var targets = _enemyLists.Copy(
                _multiTargetResolver.ResolveRandomInstantHitTargets(battleController, target, targetCount));
            foreach (var enemy in targets)
            {
                // The chain or extra hits of an earlier target may have killed this one.
                if (enemy.IsAlive)
                    ApplyInstantHit(battleController, weapon, enemy, _shotDamageResolver.ResolvePendingShot(weapon, enemy));
            }

            _enemyLists.Return(targets);
        }

        // Leaves no damage or critical state of this hit behind on the weapon.
        SetPendingShot(weapon, default);
        // Asked once after the hits, since any of them may have killed the wave's last enemy.
        battleController.TryCompleteActiveWaveIfReady();
    }

    private void ApplyInstantHit(
        BattleController battleController, WeaponRuntime weapon, EnemyRuntime target, in WeaponPendingShot shot)
    {
        _hasPoisonedWithInstantHit = false;
        var callbacks = CreateHitCallbacks(_markInstantHitPoisoned);
        var position = Vector3.Zero;
        // Taken before the strike, which may kill the target; stays at zero when no resolver is
        // bound.
        _enemyWorldPositionResolver?.Invoke(target, out position);

        // Extra hits go by the pending shot, as extra projectiles do.
        SetPendingShot(weapon, shot);
        OnWeaponFired?.Invoke(weapon, target);
        Strike(
            battleController, weapon, target, shot.Damage, shot.IsCritical, shot.UsesAbilityInstantKillOverride, shot.BaseDamage,
            callbacks);
        ApplyChainIfNeeded(battleController, weapon, target, callbacks);

        var extraHits = _extraProjectileProcResolver.ResolveExtraProjectileRequests(battleController, weapon, target, default, false);
        for (var i = 0; i < extraHits.Count; i++)
        {
            var extra = extraHits[i];
            if (extra.TargetEnemy is not { IsAlive: true } enemy) continue;
            OnWeaponFired?.Invoke(weapon, enemy);
            Strike(battleController, weapon, enemy, extra.Damage, extra.IsCritical, false, extra.BaseDamage, callbacks);
        }

        if (weapon.MasteryBonuses.HasAdjacentPoisonOnHit)
            OnMasteryAdjacentPoisonInstantHitResolved?.Invoke(weapon, position, _hasPoisonedWithInstantHit);
    }

    private void Strike(
        BattleController battleController, WeaponRuntime weapon, EnemyRuntime enemy, int damage, bool isCritical,
        bool usesAbilityInstantKill, int normalDamage, in WeaponHitCallbacks callbacks)
    {
        // The kill callback is held back here; the outcome goes to the follow-ups through isKilled
        // instead.
        _hitResolver.ApplyAbilityInstantKillHit(
            battleController, weapon, enemy, damage, isCritical, callbacks, out var isKilled, emitKillCallback: false,
            ProjectileRuntime.NoEffectChargesOverride, null, usesAbilityInstantKill);
        _perkProcResolver.ResolveWeaponProcFollowUps(
            battleController, weapon, enemy, isCritical, usesAbilityInstantKill, isKilled, isProjectileOrigin: false, default,
            countsTowardStunImmunity: false, normalDamage, callbacks);
    }
}
