/*
 * Runs the follow-ups that perks add after a weapon hit has been dealt. ResolveWeaponProcFollowUps
 * takes the outcome of that hit, settles whether the kill is instant or ordinary, and then tries a
 * chain, an explosion, a stun and a splash in that order. Further damage goes back through
 * WeaponHitResolver, which does not call this class, so procs do not set off more procs by
 * themselves. The perk and position delegates are bound after construction, and effects whose
 * delegate is missing do nothing.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>What perks make of a hit that has just been dealt: executions, chains, explosions, stuns and splashes.</summary>
public sealed class WeaponPerkProcResolver
{
    /// <summary>
    /// Passed as the forced target count of the chain proc, in place of the count from
    /// ResolveChainTargetCount.
    /// </summary>
    private const int ProcChainTargetCount = 3;
    /// <summary>
    /// Like the splash radius below, this holds only for weapons whose own aoeRadius is not above
    /// 0.
    /// </summary>
    private const float ProcExplosionRadius = 0.75f;
    private const float ProcProjectileHitStunDuration = 1f;
    private const float ProcProjectileImpactAoeRadius = 0.75f;
    /// <summary>
    /// A float, so that it can clamp the chance before the whole part is split off.
    /// </summary>
    private const float MostExtraProjectiles = 3f;

    private const string InstantKillReason = "weapon_perk_proc|instant_kill_on_crit";
    private const string ChainLightningReason = "weapon_perk_proc|chain_lightning_on_hit";
    private const string StunReason = "weapon_perk_proc|stun_on_projectile_hit";
    private const string ExtraProjectileReason = "extra_projectile_count";

    private readonly WeaponHitResolver _hitResolver;
    private readonly WeaponImpactResolver _impactResolver;
    private readonly CombatRandomService _randomService;
    /// <summary>
    /// Each loop borrows its own copy, because the impact resolver reuses one list and a callback
    /// during a hit may ask it again.
    /// </summary>
    private readonly EnemyListPool _enemyLists = new();

    /// <summary>
    /// Needed by the explosion and the splash, which are skipped without it. Executions, chains and
    /// stuns work without positions.
    /// </summary>
    private EnemyWorldPositionResolver? _enemyWorldPositionResolver;
    private Func<string, WeaponPerkCombatStats>? _weaponPerkCombatStatsProvider;
    private Func<string, WeaponPerkProcStats>? _weaponPerkProcStatsProvider;

    public WeaponPerkProcResolver(
        WeaponHitResolver hitResolver, WeaponImpactResolver impactResolver, CombatRandomService randomService)
    {
        ArgumentNullException.ThrowIfNull(hitResolver);
        ArgumentNullException.ThrowIfNull(impactResolver);
        ArgumentNullException.ThrowIfNull(randomService);
        _hitResolver = hitResolver;
        _impactResolver = impactResolver;
        _randomService = randomService;
    }

    public void BindEnemyWorldPositionResolver(EnemyWorldPositionResolver? resolver) => _enemyWorldPositionResolver = resolver;

    public void BindWeaponPerkCombatStatsProvider(Func<string, WeaponPerkCombatStats>? provider) =>
        _weaponPerkCombatStatsProvider = provider;

    public void BindWeaponPerkProcStatsProvider(Func<string, WeaponPerkProcStats>? provider) =>
        _weaponPerkProcStatsProvider = provider;

    /// <summary>The perks of the weapon's kind; a summoned weapon shares its summoner's extra projectiles.</summary>
    public WeaponPerkProcStats ResolveWeaponPerkProcStats(WeaponRuntime? weapon)
    {
        // The default result has all chances and damages at 0, so an unbound provider or a blank
        // weapon ID turns the procs off.
        if (_weaponPerkProcStatsProvider is not { } getStats || string.IsNullOrWhiteSpace(weapon?.WeaponId)) return default;
        var stats = getStats(weapon.WeaponId);
        // Only this one chance is shared; the other perks stay those of the weapon itself. With
        // 0.5 of its own and 0.75 from the owner the weapon has 1.25, which makes one extra
        // projectile for sure.
        if (HasOtherPerkOwner(weapon))
            stats.extraDelayedProjectileChance += getStats(weapon.ProcPerkOwnerWeaponId!).extraDelayedProjectileChance;
        return stats;
    }

    /// <summary>Runs the perk procs of one hit and reports its kill, so the hit itself must not report it.</summary>
    public void ResolveWeaponProcFollowUps(
        BattleController? battleController, WeaponRuntime? sourceWeapon, EnemyRuntime? impactTarget, bool wasCritical,
        bool usesAbilityInstantKillOverride, bool killedByThisHit, bool isProjectileOrigin, Vector3 impactWorldPosition,
        bool countsTowardStunImmunity, int normalHitDamageBeforeInstantKill, in WeaponHitCallbacks callbacks)
    {
        if (battleController is null || sourceWeapon is null || impactTarget is null) return;
        var perks = ResolveWeaponPerkProcStats(sourceWeapon);
        var isExecuted = false;
        // An ability shot uses the chance stored on the weapon in place of the perk's chance; the
        // two are not added.
        var instantKillChance = usesAbilityInstantKillOverride
            ? sourceWeapon.TemporarySniperAbilityInstantKillChance
            : perks.instantKillOnCritChance;
        // Only critical hits roll. A lost roll falls through to the else branch below, so a
        // critical hit that killed is still reported as an ordinary kill.
        if (wasCritical && TryRollProc(sourceWeapon, InstantKillReason, instantKillChance))
        {
            // The enemy is already dead, so the won roll only decides which of the two kill
            // callbacks is raised.
            if (killedByThisHit) callbacks.OnEnemyInstantKilledByWeapon?.Invoke(sourceWeapon, impactTarget);
            else
            {
                // Raises the instant-kill callback itself when it kills. The result is kept
                // because an executed enemy may explode just like one killed by the hit.
                isExecuted = TryApplyInstantKillOnCrit(
                    battleController, sourceWeapon, impactTarget, normalHitDamageBeforeInstantKill, callbacks);
            }
        }
        else if (killedByThisHit) callbacks.OnEnemyKilledByWeapon?.Invoke(sourceWeapon, impactTarget);

        // Not bound to the target's survival: the chain starts from an enemy that the hit or the
        // execution may have killed.
        if (TryRollProc(sourceWeapon, ChainLightningReason, perks.chainLightningOnHitChance))
        {
            _hitResolver.ApplyChainFollowUp(
                battleController, sourceWeapon, impactTarget, battleController.RunState.AliveEnemies, callbacks,
                ProcChainTargetCount);
        }

        // Both ways of dying meet here, so the explosion is tried once for this target.
        if (killedByThisHit || isExecuted)
            ApplyExplosionOnKill(battleController, sourceWeapon, impactTarget, perks.explosionOnKillDamage, callbacks);
        // Hits from other origins end here, before the stun roll, and so draw no random number for
        // it.
        if (!isProjectileOrigin) return;
        Stun(sourceWeapon, impactTarget, perks, countsTowardStunImmunity);
        ApplyProjectileImpactSplash(
            battleController, sourceWeapon, impactWorldPosition, perks.projectileImpactAoeDamage, callbacks);
    }

    /// <summary>Rolls the stun perk alone, for the contact hits of piercing projectiles.</summary>
    public void TryApplyProjectileHitStunProc(WeaponRuntime? weapon, EnemyRuntime? target, bool countsTowardStunImmunity)
    {
        // Looks the perks up anew for each call and leaves kills, chains and explosions alone.
        if (weapon is not null && target is not null)
            Stun(weapon, target, ResolveWeaponPerkProcStats(weapon), countsTowardStunImmunity);
    }

    /// <summary>How many enemies a chain from this weapon's impact reaches, the first included.</summary>
    public int ResolveChainTargetCount(WeaponRuntime? weapon)
    {
        if (weapon is null) return 0;
        var count = Math.Max(0, weapon.EffectiveStats.chainTargetCount);
        // Without perk stats the weapon's own count stands, floored at 0.
        if (_weaponPerkCombatStatsProvider is not { } getStats || string.IsNullOrWhiteSpace(weapon.WeaponId)) return count;
        var extra = getStats(weapon.WeaponId).additionalChainLightningTargets;
        // Here too a summoned weapon adds its owner's perk to its own.
        if (HasOtherPerkOwner(weapon)) extra += getStats(weapon.ProcPerkOwnerWeaponId!).additionalChainLightningTargets;
        if (extra <= 0) return count;
        // A chain weapon with 3 targets and 2 extra reaches 5. Any other weapon ignores its own
        // count and gets the struck enemy plus the extras, so 2 extra make 3.
        return weapon.AttackPatternType == WeaponAttackPatternType.Chain ? count + extra : extra + 1;
    }

    /// <summary>Rolls a projectile count: a chance of 1.25 is one for sure and one more with a quarter chance.</summary>
    public int ResolveExtraProjectileCount(WeaponRuntime? weapon, float chance) =>
        ResolveExtraProjectileCount(_randomService, weapon, chance);

    internal static int ResolveExtraProjectileCount(CombatRandomService randomService, WeaponRuntime? weapon, float chance)
    {
        // Clamping first bounds the result: 2.4 gives 2 and a 0.4 chance of a third, while 3 or
        // more gives 3 with a remaining chance of 0.
        chance = Math.Clamp(chance, 0f, MostExtraProjectiles);
        var count = (int)chance;
        return randomService.RollChance(chance - count, ExtraProjectileReason, weapon?.RuntimeId) ? count + 1 : count;
    }

    /// <summary>
    /// Ignores case, so an owner with the same weapon ID does not have its perks counted twice.
    /// </summary>
    private static bool HasOtherPerkOwner(WeaponRuntime weapon) =>
        !string.IsNullOrWhiteSpace(weapon.ProcPerkOwnerWeaponId)
        && !string.Equals(weapon.ProcPerkOwnerWeaponId, weapon.WeaponId, StringComparison.OrdinalIgnoreCase);

    private static bool TryApplyInstantKillOnCrit(
        BattleController battleController, WeaponRuntime weapon, EnemyRuntime target, int normalDamage,
        in WeaponHitCallbacks callbacks)
    {
        // A target that is dead or a boss cannot be executed, and the caller then goes on as if
        // there had been no execution.
        if (!target.IsAlive || target.IsBoss) return false;
        // Asks for exactly the HP that is left, with electrified bonus and defense both off so
        // that neither changes the amount.
        var isKilled = battleController.ApplyDamage(
            new DamageRequest(
                target, target.CurrentHp, ApplyElectrified: false, ApplyDefense: false,
                DebugContext: DamageDebugContextFactory.FromWeapon(
                    weapon, DamageTypes.Execute, isInstantKill: true, instantKillNormalDamage: normalDamage)),
            out var resolved);
        if (resolved.FinalDamage > 0)
        {
            // Views are told of a critical hit, as only critical hits lead here. OnWeaponHit is
            // not raised for this extra damage.
            callbacks.OnEnemyDamaged?.Invoke(target, resolved.FinalDamage);
            callbacks.EnemyDamagedDetailedHandler?.Invoke(target, resolved.FinalDamage, true);
        }

        callbacks.DamageTooltipHandler?.Invoke(new DamageTooltipRequest(
            target, target.RuntimeId, weapon.WeaponId, weapon.Tier, weapon.RuntimeId, DamageTypes.Execute, resolved.FinalDamage,
            IsCritical: true, isKilled));
        if (isKilled) callbacks.OnEnemyInstantKilledByWeapon?.Invoke(weapon, target);
        return isKilled;
    }

    /// <summary>
    /// Clamped because summed perks can pass 1; a chance of 1.3 then rolls as 1.
    /// </summary>
    private bool TryRollProc(WeaponRuntime weapon, string reason, float chance) =>
        _randomService.RollChance(Numbers.Clamp01(chance), reason, weapon.RuntimeId);

    private void Stun(WeaponRuntime weapon, EnemyRuntime target, in WeaponPerkProcStats perks, bool countsTowardStunImmunity)
    {
        // The immunity flag only goes along to the enemy; it has no part in the roll.
        if (TryRollProc(weapon, StunReason, perks.stunOnProjectileHitChance))
            target.ApplyStun(ProcProjectileHitStunDuration, countsTowardStunImmunity);
    }

    /// <summary>Enemies that an explosion kills do not explode in turn.</summary>
    private void ApplyExplosionOnKill(
        BattleController battleController, WeaponRuntime weapon, EnemyRuntime killedEnemy, int damage,
        in WeaponHitCallbacks callbacks)
    {
        // The resolver must still give a position for an enemy that has just died, otherwise there
        // is no explosion.
        if (damage < 1 || _enemyWorldPositionResolver is null
            || !_enemyWorldPositionResolver(killedEnemy, out var position)) return;
        // Raised before the search, so listeners hear of an explosion that reaches nobody as well.
        callbacks.OnEnemyExplosionTriggeredByWeapon?.Invoke(weapon, killedEnemy);
        var enemies = FindAround(battleController, weapon, position, ProcExplosionRadius);
        foreach (var enemy in enemies)
        {
            // Checked at each step because an earlier hit in this loop, or a callback it raised,
            // may have killed an enemy in the copied list.
            if (enemy.IsAlive && !string.Equals(enemy.RuntimeId, killedEnemy.RuntimeId, StringComparison.Ordinal))
            {
                // The perk damage goes in as it is, without mastery bonuses or a critical roll.
                // Kills are reported as ordinary ones, since the kill callback is on by default.
                _hitResolver.ApplyHit(
                    battleController, weapon, enemy, damage, false, callbacks, out _, damageTypeOverride: DamageTypes.PerkExplosion);
            }
        }

        _enemyLists.Return(enemies);
    }

    /// <summary>Splashes all enemies around the impact, the projectile's own target included.</summary>
    private void ApplyProjectileImpactSplash(
        BattleController battleController, WeaponRuntime weapon, Vector3 position, int splashDamage,
        in WeaponHitCallbacks callbacks)
    {
        // Area weapons are left out because their impact already reaches the enemies around it; so
        // are weapons that do not deliver hits by projectile.
        if (splashDamage < 1 || weapon.HitDeliveryType != WeaponHitDeliveryType.Projectile
            || weapon.ImpactShapeType == WeaponImpactShapeType.Aoe || _enemyWorldPositionResolver is null) return;
        var enemies = FindAround(battleController, weapon, position, ProcProjectileImpactAoeRadius);
        foreach (var enemy in enemies)
        {
            if (!enemy.IsAlive) continue;
            // Each enemy gets its own bonuses and critical roll, so one splash can be critical for
            // some and not for others.
            var damage = _hitResolver.ResolveCustomHitDamage(weapon, enemy, splashDamage, out var isCritical);
            // Without this test a splash reduced to 0 would still go through ApplyHit and leave
            // the weapon's statuses.
            if (damage > 0)
            {
                _hitResolver.ApplyHit(
                    battleController, weapon, enemy, damage, isCritical, callbacks, out _, damageTypeOverride: DamageTypes.PerkSplash);
            }
        }

        _enemyLists.Return(enemies);
    }

    /// <summary>
    /// Returns a pooled copy that the caller has to give back after its loop. The weapon's own
    /// radius replaces the usual one even when smaller: 0.5 is used as 0.5 and not raised to 0.75.
    /// </summary>
    private List<EnemyRuntime> FindAround(
        BattleController battleController, WeaponRuntime weapon, Vector3 position, float usualRadius) =>
        _enemyLists.Copy(_impactResolver.ResolveImpactTargetsAtPosition(
            position, battleController.RunState.AliveEnemies, _enemyWorldPositionResolver,
            weapon.EffectiveStats.aoeRadius > 0f ? weapon.EffectiveStats.aoeRadius : usualRadius));
}
