/*
 * Resolves what a projectile does to enemies, either where it lands or along a step of its flight.
 * Both entry points look up the source weapon, which may be gone, find targets through a resolver,
 * walk a pooled copy of that list and pass each hit to the shared hit and proc resolvers. Contact
 * hits leave enemy ids on the projectile, and a later landing skips those enemies. A landing's
 * direct hit can also raise requests for a bounce or a continuation, whose damage is worked out
 * here before the event goes out.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery.Events;

namespace Tindervale.Gameplay.Combat.Firing;

// What projectiles do where they land, and to those they fly through.
public sealed partial class WeaponCombatService
{
    private const string ContinuationReason = "directional_continuation";
    /// <summary>
    /// Compared with a squared length, so a launch direction of length 0.01 or less counts as no
    /// direction.
    /// </summary>
    private const float SmallestSquaredDirection = 0.0001f;

    /// <summary>
    /// Built once in the constructor. It writes to `_landingProjectile` without a null check, so it
    /// may only go into callbacks that run while that field is set.
    /// </summary>
    private readonly Action<WeaponRuntime, EnemyRuntime> _markProjectilePoisoned;

    /// <summary>
    /// Holds a projectile only while `ApplyProjectileImpact` runs its hits and chain, so that the
    /// poison callback knows which one to mark.
    /// </summary>
    private ProjectileRuntime? _landingProjectile;

    /// <summary>Applies a landed projectile and returns true if it had any effect. The weapon may have left the board meanwhile.</summary>
    public bool ApplyProjectileImpact(
        BattleController? battleController, WeaponRuntimeService? weaponRuntimeService, ProjectileRuntime? projectileRuntime,
        EnemyWorldPositionResolver? enemyWorldPositionResolver)
    {
        if (battleController is null || projectileRuntime is null) return false;
        WeaponRuntime? weapon = null;
        weaponRuntimeService?.TryGetRuntime(projectileRuntime.SourceWeaponRuntimeId, out weapon);
        // A mine is requested wherever the projectile lands, even with no damage or nobody in
        // reach, and that alone makes the result true.
        var hasApplied = weapon is { SpawnedWorldEffectType: SpawnedWorldEffectType.Mine };
        if (hasApplied) OnSpawnedWorldEffectRequested?.Invoke(weapon!, projectileRuntime.Position);
        if (projectileRuntime.Damage < 1
            || !TryFindImpactTargets(
                battleController, weapon, projectileRuntime, enemyWorldPositionResolver, out var primary, out var found))
            return hasApplied;

        _landingProjectile = projectileRuntime;
        var callbacks = CreateHitCallbacks(_markProjectilePoisoned);
        // Hits raise events and run further resolvers, so the loop walks its own copy; a change to
        // the found list cannot disturb it. The copy goes back to the pool after the loop and must
        // not be kept.
        var targets = _enemyLists.Copy(found);
        for (var i = 0; i < targets.Count; i++)
        {
            var target = targets[i];
            // An earlier hit in this loop may have killed this enemy through its follow-ups, and
            // an enemy struck in flight is not struck again on landing.
            if (!target.IsAlive || projectileRuntime.HasContactHitEnemyRuntimeId(target.RuntimeId)) continue;
            var isPrimaryDirect = primary is not null && string.Equals(target.RuntimeId, primary.RuntimeId, StringComparison.Ordinal);
            var position = projectileRuntime.Position;
            if (isPrimaryDirect && enemyWorldPositionResolver is not null) enemyWorldPositionResolver(target, out position);
            var damageType = ResolveDamageType(weapon, projectileRuntime, isPrimaryDirect, isPrimaryArea: primary is null && i == 0);
            // The `|=` does not short-circuit, so `Land` still runs for later targets once one hit
            // has counted.
            hasApplied |= Land(
                battleController, weapon, projectileRuntime, primary, target, isPrimaryDirect, position, damageType, callbacks);
        }

        _enemyLists.Return(targets);
        // The chain needs a living enemy to start from, so a landing on bare ground has none. It
        // runs before `_landingProjectile` is cleared because it shares the same callbacks.
        if (weapon is not null && primary is not null) hasApplied |= ApplyChainIfNeeded(battleController, weapon, primary, callbacks);
        _landingProjectile = null;
        return hasApplied;
    }

    /// <summary>Hits the enemies that a piercing projectile went through in one step.</summary>
    public bool ApplyProjectileContactHits(
        BattleController? battleController, WeaponRuntimeService? weaponRuntimeService, ProjectileRuntime? projectileRuntime,
        Vector3 segmentStart, Vector3 segmentEnd, EnemyWorldPositionResolver? enemyWorldPositionResolver)
    {
        if (battleController is null || projectileRuntime is not { UsesContactDamage: true, BaseDamage: > 0 }) return false;
        var found = _projectileContactResolver.ResolveContactTargets(
            battleController.RunState.AliveEnemies, projectileRuntime, segmentStart, segmentEnd, enemyWorldPositionResolver);
        if (found.Count == 0) return false;

        WeaponRuntime? weapon = null;
        weaponRuntimeService?.TryGetRuntime(projectileRuntime.SourceWeaponRuntimeId, out weapon);
        // No projectile is landing here, so the poison callback is left out; it would dereference
        // a null `_landingProjectile`.
        var callbacks = CreateHitCallbacks(null);
        var targets = _enemyLists.Copy(found);
        var hasApplied = false;
        foreach (var target in targets)
        {
            if (!target.IsAlive) continue;
            // Recorded before the hit is tried, so an enemy that the hit fails to affect is still
            // skipped when the projectile lands.
            projectileRuntime.AddContactHitEnemyRuntimeId(target.RuntimeId);
            var position = Vector3.Zero;
            var hasPosition = enemyWorldPositionResolver is not null && enemyWorldPositionResolver(target, out position);
            // The multiplier needs a known position whose height is in range: base damage 10 with
            // multiplier 1.5 gives 15. Otherwise the plain base damage is used.
            var baseDamage = hasPosition && projectileRuntime.IsWithinInitialDamageRange(position.Y)
                ? Math.Max(0, Numbers.RoundToInt(projectileRuntime.InitialDamageMultiplier * projectileRuntime.BaseDamage))
                : projectileRuntime.BaseDamage;
            var damage = _hitResolver.ResolveCustomHitDamage(weapon, target, baseDamage, out var isCritical);
            if (!_hitResolver.ApplyHit(
                battleController, weapon, target, damage, isCritical, callbacks, out _,
                damageTypeOverride: DamageTypes.OfProjectile(DamageTypes.Hit, projectileRuntime.DamageSourceKind))) continue;
            hasApplied = true;
            // Done after this hit's damage is settled, so its own height cannot change its own
            // multiplier; enemies later in the loop are checked afterwards. The order of targets
            // therefore matters.
            if (hasPosition) projectileRuntime.SetInitialDamageEndWorldYFromFirstHit(position.Y);
            _perkProcResolver.TryApplyProjectileHitStunProc(weapon, target, countsTowardStunImmunity: true);
            var mastery = weaponRuntimeService?.WeaponMasteryRunContext;
            WeaponMasteryTrapHandler.TryApplyVerticalWavePushback(weapon, target, battleController, mastery);
            _hitResolver.ApplyMasteryCorrosion(
                weapon, target,
                WeaponMasteryTrapHandler.ResolveFirefighterWaveCorrosionCharges(weapon, mastery, weaponRuntimeService));
        }

        _enemyLists.Return(targets);
        return hasApplied;
    }

    private static string ResolveDamageType(
        WeaponRuntime? weapon, ProjectileRuntime projectile, bool isPrimaryDirect, bool isPrimaryArea)
    {
        // Without a weapon, or with one that has no area, the type is a plain hit. For an area
        // weapon and three targets, a living primary gives Hit, Aoe, Aoe; a landing without one
        // gives AoePrimary, Aoe, Aoe.
        var baseType = weapon is not { ImpactShapeType: WeaponImpactShapeType.Aoe } || isPrimaryDirect ? DamageTypes.Hit
            : isPrimaryArea ? DamageTypes.AoePrimary
            : DamageTypes.Aoe;
        return DamageTypes.OfProjectile(baseType, projectile.DamageSourceKind);
    }

    /// <summary>Finds the enemies around the projectile's target; if that is gone, only an area weapon reaches anybody.</summary>
    private bool TryFindImpactTargets(
        BattleController battleController, WeaponRuntime? weapon, ProjectileRuntime projectile,
        EnemyWorldPositionResolver? enemyWorldPositionResolver, out EnemyRuntime? primary, out List<EnemyRuntime> targets)
    {
        var enemies = battleController.RunState.AliveEnemies;
        // A planned id replaces the original target outright. If the planned enemy is dead, the
        // search goes by the landing position and does not fall back to the original target.
        var impactId = string.IsNullOrWhiteSpace(projectile.PlannedImpactEnemyRuntimeId)
            ? projectile.TargetEnemyRuntimeId
            : projectile.PlannedImpactEnemyRuntimeId;
        targets = TryGetAliveTarget(battleController, impactId, out primary)
            ? _impactResolver.ResolveImpactTargets(weapon, primary, enemies, enemyWorldPositionResolver)
            : _impactResolver.ResolveImpactTargetsAtPosition(weapon, projectile.Position, enemies, enemyWorldPositionResolver);
        return targets.Count > 0;
    }

    /// <summary>
    /// Deals one landing hit and its follow-ups. Procs run for area neighbours too, while bounce,
    /// continuation and the kill's world effect belong to the direct hit of a weapon that still
    /// exists.
    /// </summary>
    private bool Land(
        BattleController battleController, WeaponRuntime? weapon, ProjectileRuntime projectile, EnemyRuntime? primary,
        EnemyRuntime target, bool isPrimaryDirect, Vector3 position, string damageType, in WeaponHitCallbacks callbacks)
    {
        var damage = _hitResolver.ResolveImpactDamage(weapon, projectile, primary, target, out var isCritical);
        // The kill callback is held back here, and `isKilled` is handed to the proc follow-ups
        // instead.
        var hasHit = _hitResolver.ApplyAbilityInstantKillHit(
            battleController, weapon, target, damage, isCritical, callbacks, out var isKilled, emitKillCallback: false,
            projectile.EffectChargesOverride, damageType, projectile.UsesAbilityInstantKillOverride);
        // Procs run even if the hit did not apply. Their damage leaves the critical out: a direct
        // hit with base damage 20 that crits for 40 passes 20, while a critical neighbour passes
        // its damage reduced to the non-critical value.
        _perkProcResolver.ResolveWeaponProcFollowUps(
            battleController, weapon, target, isCritical, projectile.UsesAbilityInstantKillOverride, isKilled,
            isProjectileOrigin: true, position, projectile.PayloadType != ProjectilePayloadType.AbilityDamage,
            isPrimaryDirect && projectile.BaseDamage > 0 ? projectile.BaseDamage
            : isCritical && weapon is not null ? WeaponHitResolver.ResolveNonCriticalDamage(weapon, damage)
            : damage,
            callbacks);
        if (!isPrimaryDirect || weapon is null) return hasHit;
        if (hasHit)
        {
            // One hit can start both. The bounce request goes out before the continuation adds
            // this enemy to the contact hits.
            TrySpawnPerkBounceProjectile(battleController, weapon, projectile, target);
            TrySpawnProjectileContinuation(battleController, weapon, projectile, target);
        }

        if (isKilled && weapon.SpawnedWorldEffectType != SpawnedWorldEffectType.None)
            OnSpawnedWorldEffectRequested?.Invoke(weapon, position);
        return hasHit;
    }

    /// <summary>Without another enemy to leap on to, the bounce is not spent.</summary>
    private void TrySpawnPerkBounceProjectile(
        BattleController battleController, WeaponRuntime weapon, ProjectileRuntime projectile, EnemyRuntime target)
    {
        if (projectile.RemainingPerkBounceCount < 1) return;
        // Added before the search, so the ids given to the resolver already include the enemy just
        // hit.
        projectile.AddPerkBounceHitEnemyRuntimeId(target.RuntimeId);
        if (!_projectileProcResolver.TryResolvePerkBounceTarget(
            battleController.RunState.AliveEnemies, weapon, target, projectile.PerkBounceHitEnemyRuntimeIds, out var next)) return;
        // Lowered before the event, so handlers see what remains: with 2 bounces left they read 1.
        projectile.RemainingPerkBounceCount--;
        var damage = ResolveFollowingDamage(weapon, projectile, next, out var isCritical);
        OnProjectileBounceProcTriggered?.Invoke(new WeaponProjectileBounceRequest(weapon, projectile, next, damage, isCritical));
    }

    private void TrySpawnProjectileContinuation(
        BattleController battleController, WeaponRuntime weapon, ProjectileRuntime projectile, EnemyRuntime target)
    {
        // The direction is tested first, so a projectile without one spends nothing. Past this
        // point the continuation is spent even if no next enemy is found, unlike a bounce.
        if (projectile.LaunchDirection.LengthSquared() <= SmallestSquaredDirection || !TryConsumeDirectionalContinuation(projectile))
            return;
        var way = _projectileProcResolver.ResolveProjectileContinuation(battleController.RunState.AliveEnemies, projectile, target);
        if (way is not { HasTargetWorldPosition: true, TargetEnemy: { } next }) return;

        // The continuation starts inside this enemy and inherits the contact hits, so it must not hit it again.
        projectile.AddContactHitEnemyRuntimeId(target.RuntimeId);
        var damage = ResolveFollowingDamage(weapon, projectile, next, out var isCritical);
        OnProjectileContinuationProcTriggered?.Invoke(new WeaponProjectileContinuationRequest(
            weapon, projectile, next, way.TargetWorldPosition, true, damage, isCritical));
    }

    /// <summary>Spends guaranteed continuations first; then one roll, which spends the chance either way.</summary>
    private bool TryConsumeDirectionalContinuation(ProjectileRuntime projectile)
    {
        if (projectile.RemainingDirectionalContinuationCount > 0)
        {
            projectile.RemainingDirectionalContinuationCount--;
            return true;
        }

        // With one guaranteed continuation and a remainder of 0.35, the first call succeeds, the
        // second rolls at 35 percent and the third fails. A zero chance returns before any roll,
        // so it draws no random number.
        var chance = Numbers.Clamp01(projectile.DirectionalContinuationChanceRemainder);
        projectile.DirectionalContinuationChanceRemainder = 0f;
        return chance > 0f && _randomService.RollChance(
            chance, ContinuationReason, _randomService.UsesReasonStreams ? projectile.RuntimeId : null);
    }

    /// <summary>
    /// Damage for a bounce or continuation starts from the projectile's base damage, not from what
    /// the last hit dealt, so criticals do not build up from enemy to enemy. Area weapons pass it
    /// on as it is, never critical; others resolve it against the next enemy, with a critical of
    /// its own.
    /// </summary>
    private int ResolveFollowingDamage(WeaponRuntime weapon, ProjectileRuntime projectile, EnemyRuntime next, out bool isCritical)
    {
        isCritical = false;
        return weapon.ImpactShapeType == WeaponImpactShapeType.Aoe
            ? Math.Max(0, projectile.BaseDamage)
            : _hitResolver.ResolveCustomHitDamage(weapon, next, projectile.BaseDamage, out isCritical);
    }
}
