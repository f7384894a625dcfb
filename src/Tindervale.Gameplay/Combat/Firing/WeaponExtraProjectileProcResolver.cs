/*
 * Turns a perk roll into a list of extra projectiles for one shot. ResolveExtraProjectileRequests
 * checks that the weapon qualifies, asks the perk resolver for a count, and then fills the request
 * buffer with road points or with enemies other than the primary target. The three lists are
 * fields that are refilled on later calls, so calls must not overlap and a caller must be done
 * with one result before asking for the next. The weapon's pending shot values must be set
 * beforehand, because both branches read them.
 */
using System.Numerics;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Firing;

/// <summary>Lets perks add projectiles to a shot, each at another target.</summary>
public sealed class WeaponExtraProjectileProcResolver
{
    private readonly EnemyQueryService _enemyQueryService;
    private readonly WeaponRandomPathPointTargetResolver _randomPathPointTargetResolver;
    private readonly WeaponPerkProcResolver _perkProcResolver;
    private readonly WeaponHitResolver _hitResolver;
    private readonly List<WeaponDelayedProjectileRequest> _requestBuffer = [];
    private readonly List<Vector3> _usedRandomPathPointTargets = [];
    private readonly List<EnemyRuntime> _candidates = [];

    public WeaponExtraProjectileProcResolver(
        EnemyQueryService enemyQueryService, WeaponRandomPathPointTargetResolver randomPathPointTargetResolver,
        WeaponPerkProcResolver perkProcResolver, WeaponHitResolver hitResolver)
    {
        ArgumentNullException.ThrowIfNull(enemyQueryService);
        ArgumentNullException.ThrowIfNull(randomPathPointTargetResolver);
        ArgumentNullException.ThrowIfNull(perkProcResolver);
        ArgumentNullException.ThrowIfNull(hitResolver);
        _enemyQueryService = enemyQueryService;
        _randomPathPointTargetResolver = randomPathPointTargetResolver;
        _perkProcResolver = perkProcResolver;
        _hitResolver = hitResolver;
    }

    /// <summary>Returns the extra projectiles of one shot. The list is reused by the next call.</summary>
    public List<WeaponDelayedProjectileRequest> ResolveExtraProjectileRequests(
        BattleController? battleController, WeaponRuntime? weapon, EnemyRuntime? primaryTarget,
        Vector3 primaryTargetWorldPosition, bool hasPrimaryTargetWorldPosition)
    {
        // Cleared before the checks, so that an early return hands back an empty list and not the
        // requests of the shot before.
        _requestBuffer.Clear();
        if (battleController is null || weapon is null || !CanUseProc(weapon)) return _requestBuffer;
        var count = _perkProcResolver.ResolveExtraProjectileCount(
            weapon, _perkProcResolver.ResolveWeaponPerkProcStats(weapon).extraDelayedProjectileChance);
        if (count < 1) return _requestBuffer;
        if (weapon.TargetingPolicyType == WeaponTargetingPolicyType.RandomPathPoint)
            AddPathPoints(weapon, count, primaryTargetWorldPosition, hasPrimaryTargetWorldPosition);
        else if (primaryTarget is not null) AddEnemies(battleController, weapon, primaryTarget, count);
        return _requestBuffer;
    }

    /// <summary>
    /// An instant-hit weapon qualifies only with Random targeting. Other weapons must fire at most
    /// one projectile, and with FirstOnPath their target index must be below 2: index 1 passes,
    /// index 2 does not.
    /// </summary>
    private static bool CanUseProc(WeaponRuntime weapon) => weapon.HitDeliveryType == WeaponHitDeliveryType.InstantHit
        ? weapon.TargetingPolicyType == WeaponTargetingPolicyType.Random
        : weapon.EffectiveStats.multiShotProjectileCount <= 1
            && (weapon.TargetingPolicyType != WeaponTargetingPolicyType.FirstOnPath || weapon.TargetEnemyIndexOnPath < 2);

    private void AddPathPoints(WeaponRuntime weapon, int count, Vector3 primaryPosition, bool hasPrimaryPosition)
    {
        _usedRandomPathPointTargets.Clear();
        // Each accepted point joins the exclusions, so later points keep clear of it as well as of
        // the primary position. The first failed search ends the loop, which can leave fewer than
        // count requests.
        while (_requestBuffer.Count < count && _randomPathPointTargetResolver.TryResolveAlternateTargetWorldPosition(
            weapon, primaryPosition, hasPrimaryPosition, _usedRandomPathPointTargets, out var position))
        {
            _usedRandomPathPointTargets.Add(position);
            // There is no enemy to work out damage against, so the request carries the pending
            // shot's damage and critical result unchanged.
            _requestBuffer.Add(new WeaponDelayedProjectileRequest(
                weapon, null, weapon.PendingShotBaseDamage, weapon.PendingShotDamage, weapon.PendingShotIsCritical, position, true));
        }
    }

    private void AddEnemies(BattleController battleController, WeaponRuntime weapon, EnemyRuntime primaryTarget, int count)
    {
        var enemies = battleController.RunState.AliveEnemies;
        if (weapon.TargetingPolicyType == WeaponTargetingPolicyType.Random)
            _enemyQueryService.GetEnemiesOrderedForTargeting(enemies, TargetingMode.Random, _candidates);
        else _enemyQueryService.GetTopEnemiesByPathProgress(enemies, count + 1, _candidates);
        if (_candidates.Count < 2) return;

        var baseDamage = Math.Max(0, weapon.PendingShotBaseDamage);
        for (var i = 0; i < _candidates.Count && _requestBuffer.Count < count; i++)
        {
            var enemy = _candidates[i];
            // Enemies are matched by RuntimeId, so the primary target gets no second projectile.
            if (!enemy.IsAlive || string.Equals(enemy.RuntimeId, primaryTarget.RuntimeId, StringComparison.Ordinal)) continue;
            var damage = baseDamage;
            var isCritical = false;

            // What lies in an area is worked out where the projectile lands.
            if (weapon.ImpactShapeType != WeaponImpactShapeType.Aoe)
                damage = _hitResolver.ResolveCustomHitDamage(weapon, enemy, baseDamage, out isCritical);
            // Outside Aoe, damage and critical come from this enemy's own hit, so extra
            // projectiles of one shot can differ from each other and from the primary one.
            _requestBuffer.Add(new WeaponDelayedProjectileRequest(weapon, enemy, baseDamage, damage, isCritical));
        }
    }
}
