/*
 * Turns combat's shots, procs and ability casts into projectiles, and hands moving and landed
 * projectiles back to combat. A handler or Try method checks its input and fills a ProjectileOrder
 * from the weapon's pending shot (OrderShot), from an earlier projectile (OrderLike) or from its
 * own arguments; SpawnProjectile then resolves start, aim and speed and calls the projectile
 * service. The boss's weapon-disabling projectile goes to the service directly.
 * HandleProjectileMoved and HandleProjectileFinished bring the results back as contact hits,
 * impacts or a weapon stun. The services come from BindCombatServices and are null again after
 * UnbindCombatServices, so code here checks them before use.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Firing;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Presentation;

// Makes all projectiles: of shots, of what perks add to them, of abilities and masteries. Their flight is combat's own.
public sealed partial class CombatPresentationBridge
{
    /// <summary>
    /// Chooses one of three deliveries by the weapon's type: a rising wave, an instant hit without
    /// a projectile, or an ordinary projectile. The pending shot values are read from the weapon
    /// itself, so this must run while they still describe the shot that was fired.
    /// </summary>
    public void HandleWeaponFired(WeaponRuntime? weapon, EnemyRuntime? target)
    {
        // A null weapon gives a null id here, so this one test covers both a missing weapon and
        // one without an id.
        if (string.IsNullOrEmpty(weapon?.RuntimeId)) return;
        if (weapon.AttackPatternType == WeaponAttackPatternType.VerticalWave)
        {
            // A wave flies straight up from the muzzle and ignores the target, so it is sent even
            // when target is null.
            if (TryGetProjectileSpawnWorldPosition(weapon, out var muzzle))
                SpawnVerticalWaveProjectile(weapon, muzzle, weapon.PendingShotBaseDamage, useSkillVisuals: false);
        }
        else if (weapon.HitDeliveryType == WeaponHitDeliveryType.InstantHit)
        {
            // An instant hit has no flight in which to find its target, so without an enemy whose
            // position is known there is nowhere to draw the bolt or the effect.
            if (target is null || !TryGetEnemyWorldPosition(target, out var place)) return;
            SendBolt(weapon, place);

            // A weapon that poisons adjacent enemies has a hit effect of its own.
            if (!weapon.MasteryBonuses.HasAdjacentPoisonOnHit)
            {
                _projectilePresenter.SpawnInstantHitVfx(
                    weapon.WeaponId, place, weapon.UsePerkHitFx, HasMasteryPoison(weapon), IsOverloaded(weapon));
            }
        }
        else
        {
            // A null target is allowed here: TryGetAim then falls back to the weapon's pending
            // target position, and nothing is spawned if there is none. An instant kill by an
            // ability also switches on the skill visuals.
            SpawnProjectile(OrderShot(weapon) with
            {
                Target = target,
                BaseDamage = weapon.PendingShotBaseDamage,
                Damage = weapon.PendingShotDamage,
                IsCritical = weapon.PendingShotIsCritical,
                UsesAbilityInstantKill = weapon.PendingShotUsesAbilityInstantKill,
                UseSkillVisuals = weapon.PendingShotUsesAbilityInstantKill,
                InitialSeconds = weapon.PendingShotCarryoverSeconds,
            });
        }
    }

    /// <summary>
    /// Spawns an extra projectile with the damage and critical flag of the request, while bounces,
    /// continuations and contact damage still come from the weapon's pending shot through
    /// OrderShot.
    /// </summary>
    public void HandleDelayedProjectileProcTriggered(WeaponDelayedProjectileRequest request)
    {
        // A request without damage is dropped unless the weapon spawns a world effect; then the
        // projectile is still needed to carry that effect to its place.
        if (request.SourceWeapon is not { } weapon
            || (request.Damage <= 0 && weapon.SpawnedWorldEffectType == SpawnedWorldEffectType.None)) return;
        SpawnProjectile(OrderShot(weapon) with
        {
            Target = request.TargetEnemy,
            SourceKind = ProjectileDamageSourceKind.ExtraProjectile,
            BaseDamage = request.BaseDamage,
            Damage = request.Damage,
            IsCritical = request.IsCritical,
            Aim = request.HasTargetWorldPosition ? request.TargetWorldPosition : null,
            OutlivesTarget = request.HasTargetWorldPosition,
        });
    }

    /// <summary>
    /// Starts the bounce where the source projectile is now and takes damage and critical flag from
    /// the request. Base damage, payload, visuals and remaining bounces come from the source
    /// through OrderLike; its continuations are not passed on.
    /// </summary>
    public void HandleProjectileBounceProcTriggered(WeaponProjectileBounceRequest request)
    {
        if (request.SourceWeapon is null || request.SourceProjectile is not { } source || request.TargetEnemy is null) return;
        var bounce = SpawnProjectile(OrderLike(source, request.SourceWeapon) with
        {
            Target = request.TargetEnemy,
            SourceKind = ProjectileDamageSourceKind.Bounce,
            IsPerkBounce = true,
            Damage = request.Damage,
            IsCritical = request.IsCritical,
        });
        // Hands the source's list of bounced enemies to the new projectile, so the record of who
        // was hit lasts along the chain instead of starting empty at each bounce.
        bounce?.CopyPerkBounceHitEnemyRuntimeIdsFrom(source);
    }

    /// <summary>
    /// Sends a projectile onward from the source's position towards a point, not an enemy. The
    /// enemy expected in its path is passed only as the planned impact id, so the new projectile
    /// does not home in on it.
    /// </summary>
    public void HandleProjectileContinuationProcTriggered(WeaponProjectileContinuationRequest request)
    {
        if (request.SourceWeapon is null || request.SourceProjectile is not { } source) return;
        // The remaining count and chance are copied from the source, not from the weapon's pending
        // shot as in OrderShot; otherwise each continuation would begin with a full allowance
        // again.
        var next = SpawnProjectile(OrderLike(source, request.SourceWeapon) with
        {
            SourceKind = ProjectileDamageSourceKind.Continuation,
            Aim = request.HasContinuationTarget ? request.ContinuationTargetPosition : null,
            OutlivesTarget = true,
            PlannedImpactEnemyId = request.ImpactTargetEnemy?.RuntimeId,
            Damage = request.Damage,
            IsCritical = request.IsCritical,
            Continuations = source.RemainingDirectionalContinuationCount,
            ContinuationChanceRemainder = source.DirectionalContinuationChanceRemainder,
            UsesContactDamage = source.UsesContactDamage,
        });
        // Carries over the enemies the source has touched, so contact hits are judged against the
        // whole chain and not against this leg alone.
        next?.CopyContactHitEnemyRuntimeIdsFrom(source);
    }

    /// <summary>Fires a shot of an ability at an enemy.</summary>
    public bool TrySpawnAbilityProjectile(
        WeaponRuntime? weapon, EnemyRuntime? target, int damage, int effectChargesOverride, bool useSkillVisuals, float initialSeconds) =>
        SpawnAbilityProjectile(
            weapon, target, null, ProjectilePayloadType.AbilityDamage, useSkillVisuals, outlivesTarget: false, damage,
            effectChargesOverride, initialSeconds) is not null;

    /// <summary>Throws an ability's projectile at an enemy. Returns the projectile's id, or null.</summary>
    public string? TrySpawnAbilityProjectile(
        WeaponRuntime? weapon, EnemyRuntime? target, ProjectilePayloadType payloadType, bool useSkillVisuals,
        bool continueToLastTargetPositionOnTargetLost) =>
        SpawnAbilityProjectile(weapon, target, null, payloadType, useSkillVisuals, continueToLastTargetPositionOnTargetLost)?.RuntimeId;

    /// <summary>Throws an ability's projectile at a point of the world. Returns the projectile's id, or null.</summary>
    public string? TrySpawnAbilityProjectile(
        WeaponRuntime? weapon, Vector3 targetWorldPosition, ProjectilePayloadType payloadType, bool useSkillVisuals) =>
        SpawnAbilityProjectile(weapon, null, targetWorldPosition, payloadType, useSkillVisuals, outlivesTarget: true)?.RuntimeId;

    /// <summary>
    /// Differs from the throw at a point above only in asking for the poison visuals outright.
    /// SpawnProjectile would otherwise show them only if the weapon's own mastery adds poison
    /// charges on hit.
    /// </summary>
    public string? TrySpawnMutantMasteryPuddleProjectile(
        WeaponRuntime? weapon, Vector3 targetWorldPosition, ProjectilePayloadType payloadType, bool useSkillVisuals) =>
        SpawnAbilityProjectile(
            weapon, null, targetWorldPosition, payloadType, useSkillVisuals, outlivesTarget: true, useMasteryPoisonVisuals: true)?.RuntimeId;

    /// <summary>Throws a grenade that goes off at its landing place.</summary>
    public bool TrySpawnMasteryMineExpireGrenadeProjectile(
        WeaponRuntime? sourceWeapon, Vector3 startPosition, string? targetEnemyRuntimeId, Vector3 targetWorldPosition, int damage, float radius)
    {
        // Radius, damage and enemy id are all required, so a grenade that could hurt nobody is
        // refused before anything is spawned.
        if (sourceWeapon is null || radius <= 0f || damage <= 0 || string.IsNullOrWhiteSpace(targetEnemyRuntimeId)) return false;
        // Starts at the weapon's muzzle if that can be resolved, and at startPosition otherwise.
        // The order names no Target, because a Target would replace the fixed landing place as the
        // aim.
        var grenade = SpawnProjectile(new ProjectileOrder(sourceWeapon)
        {
            Payload = ProjectilePayloadType.MasteryMineExpireGrenade,
            Start = TryGetProjectileSpawnWorldPosition(sourceWeapon, out var muzzle) ? muzzle : startPosition,
            Aim = targetWorldPosition,
            OutlivesTarget = true,
            PlannedImpactEnemyId = targetEnemyRuntimeId,
            BaseDamage = damage,
            Damage = damage,
        });
        if (grenade is null) return false;
        // Set only after the spawn: the projectile knows its enemy by id, yet its aim and its
        // switched-off homing were already settled from the fixed point.
        grenade.TargetEnemyRuntimeId = targetEnemyRuntimeId;
        grenade.ImpactRadius = radius;
        return true;
    }

    /// <summary>
    /// Launches the boss's projectile at a weapon in the backpack. Prefab and speed come from the
    /// enemy's visual config, and a faulty config is logged and stops the launch, whereas missing
    /// services or positions end it silently.
    /// </summary>
    public void HandleBossDisableWeaponProjectileLaunched(
        EnemyRuntime? enemy, string? targetWeaponRuntimeId, float stunDuration, float lifetime, float maxDistance)
    {
        if (_projectileService is null || string.IsNullOrWhiteSpace(targetWeaponRuntimeId)
            || !TryGetEnemyShootWorldPosition(enemy, out var start)
            || !PlacedItems.TryGetItemWorldCenter(targetWeaponRuntimeId, out var target)) return;
        // The null-forgiving mark relies on TryGetEnemyShootWorldPosition having returned false
        // for a null enemy.
        var unitId = enemy!.UnitId;
        if (_presentationSettings.visuals?.enemyVisualCatalog is not { } catalog || !catalog.TryGetByUnitId(unitId, out var config))
        {
            Log.Error($"CombatPresentationBridge could not resolve EnemyVisualConfig for boss disable-weapon projectile. unitId={unitId}.");
            return;
        }

        if (!config.disableWeaponProjectilePrefab.IsAlive())
        {
            Log.Error($"CombatPresentationBridge requires disableWeaponProjectilePrefab in EnemyVisualConfig. unitId={unitId}.");
            return;
        }

        // Written as a negated comparison so that NaN is refused too; a test for speed <= 0 would
        // let it through.
        if (!(config.disableWeaponProjectileSpeed > 0f))
        {
            Log.Error($"CombatPresentationBridge requires disableWeaponProjectileSpeed > 0 in EnemyVisualConfig. unitId={unitId}.");
            return;
        }

        // A lifetime or distance of zero or less means "not given" and is replaced by the bridge's
        // default, which the constructor keeps above zero.
        _projectileService.SpawnBossDisableWeaponProjectile(
            enemy.RuntimeId, unitId, targetWeaponRuntimeId, start, target, stunDuration, config.disableWeaponProjectileSpeed,
            lifetime > 0f ? lifetime : _projectileLifetime, maxDistance > 0f ? maxDistance : _projectileMaxDistance);
    }

    /// <summary>
    /// Passes both ends of the step to combat, so that an enemy between them can be found even if
    /// the projectile is past it by the end. Payloads without damage are left out.
    /// </summary>
    public void HandleProjectileMoved(ProjectileRuntime projectile, Vector3 segmentStart, Vector3 segmentEnd)
    {
        if (_battleController is not null && DoesDamage(projectile))
        {
            _weaponCombatService?.ApplyProjectileContactHits(
                _battleController, _weaponRuntimeService, projectile, segmentStart, segmentEnd, _enemyCombatPositionResolver);
        }
    }

    /// <summary>
    /// Only an impact has consequences here; a projectile that ends for another reason is ignored.
    /// Damage payloads go to combat, the boss's payload stuns a weapon, and a payload such as the
    /// mastery grenade's matches neither branch.
    /// </summary>
    public void HandleProjectileFinished(ProjectileRuntime projectile)
    {
        if (_battleController is null || projectile.FinishReason != ProjectileFinishReason.Impact) return;
        if (DoesDamage(projectile))
        {
            _weaponCombatService?.ApplyProjectileImpact(
                _battleController, _weaponRuntimeService, projectile, _enemyCombatPositionResolver);
        }
        else if (projectile.PayloadType == ProjectilePayloadType.BossDisableWeapon) StunWeapon(projectile);
    }

    /// <summary>
    /// Decides for both moving and landed projectiles whether combat applies damage. A new payload
    /// that should do damage through these paths must be added here, or its contacts and impacts
    /// are skipped.
    /// </summary>
    private static bool DoesDamage(ProjectileRuntime projectile) =>
        projectile.PayloadType is ProjectilePayloadType.Damage or ProjectilePayloadType.AbilityDamage;

    private static bool HasMasteryPoison(WeaponRuntime weapon) => weapon.MasteryBonuses.poisonChargesOnHit > 0;

    /// <summary>
    /// The pattern is false when there is no active ability or no state, so no separate null checks
    /// are needed.
    /// </summary>
    private static bool IsOverloaded(WeaponRuntime weapon) =>
        weapon.ActiveAbility is { Kind: WeaponActiveAbilityKind.ElectricianOverload, State.IsActive: true };

    /// <summary>Creates an order with the values that all projectiles of the weapon's pending shot share.</summary>
    private static ProjectileOrder OrderShot(WeaponRuntime weapon) => new(weapon)
    {
        PerkBounces = weapon.PendingProjectileBounceCount,
        Continuations = weapon.PendingDirectionalContinuationCount,
        ContinuationChanceRemainder = weapon.PendingDirectionalContinuationChanceRemainder,
        UsesContactDamage = weapon.PendingProjectileUsesContactDamage,
    };

    /// <summary>An order for a projectile that carries on from where another has landed.</summary>
    private static ProjectileOrder OrderLike(ProjectileRuntime source, WeaponRuntime weapon) => new(weapon)
    {
        Start = source.Position,
        BaseDamage = source.BaseDamage,
        Payload = source.PayloadType,
        EffectChargesOverride = source.EffectChargesOverride,
        UseSkillVisuals = source.UseSkillVisuals,
        PerkBounces = source.RemainingPerkBounceCount,
        UseMasteryPoisonVisuals = source.UseMasteryPoisonVisuals,
        UseActiveAbilityHitVfx = source.UseActiveAbilityHitVfx,
    };

    /// <summary>
    /// Common end of the ability methods: it refuses unusable requests, then builds an order from
    /// the arguments alone. Nothing is taken from the pending shot, so perk bounces and
    /// continuations are not set.
    /// </summary>
    private ProjectileRuntime? SpawnAbilityProjectile(
        WeaponRuntime? weapon, EnemyRuntime? target, Vector3? aim, ProjectilePayloadType payload, bool useSkillVisuals, bool outlivesTarget,
        int damage = 0, int effectChargesOverride = ProjectileRuntime.NoEffectChargesOverride, float initialSeconds = -1f,
        bool useMasteryPoisonVisuals = false)
    {
        // The damage rule covers both damage payloads, as "or" belongs to the pattern.
        // AbilityDamage with damage 0 gives null, while another payload with damage 0 passes; the
        // overloads that return an id pass no damage and therefore suit only those other payloads.
        if (weapon is null || (target is null && aim is null)
            || (damage <= 0 && payload is ProjectilePayloadType.Damage or ProjectilePayloadType.AbilityDamage)) return null;
        return SpawnProjectile(new ProjectileOrder(weapon)
        {
            Target = target,
            Aim = aim,
            BaseDamage = damage,
            Damage = damage,
            Payload = payload,
            EffectChargesOverride = effectChargesOverride,
            UseSkillVisuals = useSkillVisuals,
            UseMasteryPoisonVisuals = useMasteryPoisonVisuals,
            OutlivesTarget = outlivesTarget,
            InitialSeconds = initialSeconds,
        });
    }

    /// <summary>
    /// Resolves start, aim and speed before it touches the service, so a failure leaves no
    /// half-made projectile behind. Callers must expect null.
    /// </summary>
    private ProjectileRuntime? SpawnProjectile(in ProjectileOrder order)
    {
        var weapon = order.Weapon;
        if (_projectileService is null || _weaponRuntimeService is null
            || !TryGetStart(order, out var start) || !TryGetAim(order, out var aim)
            || !TryGetProjectileSpeed(weapon.WeaponId, order.IsPerkBounce, out var speed)) return null;
        // The projectile may outlive its target if the order says so, if it hits an area, or if it
        // flies to a fixed point. A null UseActiveAbilityHitVfx means "look at the weapon now"; a
        // follow-up from OrderLike carries its source's value and so keeps that look after the
        // ability has ended.
        var projectile = _projectileService.SpawnProjectile(
            weapon.RuntimeId, weapon.WeaponId, start, order.Target?.RuntimeId, order.PlannedImpactEnemyId, order.SourceKind,
            order.BaseDamage, order.Damage, order.IsCritical, weapon.UsePerkHitFx, order.UsesAbilityInstantKill,
            order.OutlivesTarget || weapon.ImpactShapeType == WeaponImpactShapeType.Aoe || weapon.HasPendingTargetWorldPosition || order.Aim is not null,
            aim, speed,
            order.Lifetime > 0f ? order.Lifetime : _projectileLifetime,
            order.MaxDistance > 0f ? order.MaxDistance : _projectileMaxDistance,
            order.Payload, order.EffectChargesOverride, order.UseSkillVisuals, order.PerkBounces, order.IsPerkBounce,
            order.Continuations, order.ContinuationChanceRemainder, order.UsesContactDamage, order.InitialSeconds, order.ContactRadius,
            order.UseMasteryPoisonVisuals || HasMasteryPoison(weapon), order.UseActiveAbilityHitVfx ?? IsOverloaded(weapon),
            order.InitialDamageDeltaY, order.InitialDamageMultiplier, order.UseFirefighterCorrosionVisuals);
        projectile.UsesVerticalLineContactDamage = order.HitsWholeLine;

        // Only a shot at an enemy homes in; a shot at a fixed point does not.
        projectile.IsSoftHomingEnabled = projectile.HasLastValidPredictedTargetPosition =
            order.Target is not null && order.Aim is null && !weapon.HasPendingTargetWorldPosition;
        // Both positions are filled for fixed shots too, although the flag set just before stays
        // false for them.
        projectile.PredictedTargetPosition = projectile.LastValidPredictedTargetPosition = aim;
        return projectile;
    }

    private bool TryGetStart(in ProjectileOrder order, out Vector3 start)
    {
        if (order.Start is not { } given) return TryGetProjectileSpawnWorldPosition(order.Weapon, out start);
        start = given;
        return true;
    }

    /// <summary>
    /// Picks the aim in a fixed order: the enemy's position, then the order's point, then the
    /// weapon's pending point. If an enemy is given but cannot be located, the result is false,
    /// with no fallback to a point.
    /// </summary>
    private bool TryGetAim(in ProjectileOrder order, out Vector3 aim)
    {
        if (order.Target is { } target) return TryGetProjectileTargetWorldPosition(target.RuntimeId, out aim);
        aim = order.Aim ?? order.Weapon.PendingTargetWorldPosition;
        return order.Aim is not null || order.Weapon.HasPendingTargetWorldPosition;
    }

    /// <summary>
    /// Perk bounces have a speed of their own in the weapon's visual config. On false, speed may
    /// still hold the rejected value, so callers must go by the result.
    /// </summary>
    private bool TryGetProjectileSpeed(string? weaponId, bool isPerkBounce, out float speed)
    {
        speed = 0f;
        if (_presentationSettings.visuals?.weaponVisualCatalog is not { } catalog || !catalog.TryGetByWeaponId(weaponId, out var config))
        {
            Log.Error($"CombatPresentationBridge could not resolve WeaponVisualConfig for projectile speed. weaponId={weaponId}.");
            return false;
        }

        speed = isPerkBounce ? config.ResolvedBounceProjectileSpeed : config.ProjectileSpeed;
        if (speed > 0f) return true;
        Log.Error($"CombatPresentationBridge requires projectile speed > 0 in WeaponVisualConfig. weaponId={weaponId}, config={config.Name}.");
        return false;
    }

    /// <summary>
    /// Expects _battleController to be set, which HandleProjectileFinished checks before it calls
    /// this.
    /// </summary>
    private void StunWeapon(ProjectileRuntime projectile)
    {
        // The battle or the weapon's place may have changed during the flight, so both are checked
        // on landing: the weapon must still exist, be placed and have its item.
        if (_battleController!.State != BattleState.Battle || string.IsNullOrWhiteSpace(projectile.TargetWeaponRuntimeId)
            || _weaponRuntimeService is null || !_weaponRuntimeService.TryGetRuntime(projectile.TargetWeaponRuntimeId, out var weapon)
            || weapon is not { RuntimeId.Length: > 0, Placement: not null, SourceItem: not null }) return;
        // The reaction is played only when the stun was really applied.
        if (_weaponRuntimeService.ApplyStun(weapon, projectile.DisableWeaponStunDuration)) PlacedItems.TryPlayStunActivatedReaction(weapon.RuntimeId);
    }
}
