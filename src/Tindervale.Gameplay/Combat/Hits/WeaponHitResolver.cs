/*
 * Carries one weapon hit from damage to callbacks. ApplyHit forwards to
 * ApplyAbilityInstantKillHit, which deals the damage, applies statuses to a survivor, spreads a
 * critical hit to enemies nearby and then raises the electrified and tooltip callbacks. A Hit
 * struct passed by reference gathers the results along the way, so the order of these steps
 * decides what the later ones see. The damage to deal is worked out beforehand by the Resolve
 * methods, which also make the critical roll. Area spread and chains call ApplyHit again for each
 * further enemy.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>
/// Turns a weapon hitting an enemy into all that follows: damage, statuses, mastery effects, and callbacks. Random numbers
/// are drawn only for chances above 0, so that the run's later draws depend on nothing that could not happen.
/// </summary>
public sealed partial class WeaponHitResolver
{
    private readonly WeaponChainResolver _chainResolver;
    private readonly WeaponCriticalResolver _criticalResolver;
    private readonly EnemyOnHitEffectApplier _onHitEffectApplier;
    private readonly CombatRandomService _randomService;
    /// <summary>
    /// A pool and not one buffer, because loops nest: a critical chain hit can start an area loop
    /// while the chain still walks its own list.
    /// </summary>
    private readonly EnemyListPool _enemyLists = new();

    /// <summary>
    /// Optional, like the two delegates below: unbound, perks add no charges, field damage adds no
    /// poison, and distance adds no damage.
    /// </summary>
    private Func<string, WeaponPerkCombatStats>? _weaponPerkCombatStatsProvider;
    private Func<EnemyRuntime, string?, bool>? _masteryFieldDamageStatusApplier;
    private WeaponTargetDistanceResolver? _weaponTargetDistanceResolver;

    public WeaponHitResolver(
        WeaponChainResolver chainResolver, WeaponCriticalResolver criticalResolver, EnemyEffectResolver enemyEffectResolver,
        CombatRandomService? randomService)
    {
        ArgumentNullException.ThrowIfNull(chainResolver);
        ArgumentNullException.ThrowIfNull(criticalResolver);
        ArgumentNullException.ThrowIfNull(enemyEffectResolver);
        _chainResolver = chainResolver;
        _criticalResolver = criticalResolver;
        _onHitEffectApplier = new EnemyOnHitEffectApplier(enemyEffectResolver);
        // Without a shared service the resolver rolls on one of its own, so its draws do not
        // advance the caller's.
        _randomService = randomService ?? new CombatRandomService(1);
    }

    public void BindWeaponPerkCombatStatsProvider(Func<string, WeaponPerkCombatStats>? provider) =>
        _weaponPerkCombatStatsProvider = provider;

    public void BindMasteryFieldDamageStatusApplier(Func<EnemyRuntime, string?, bool>? applier) =>
        _masteryFieldDamageStatusApplier = applier;

    public void BindWeaponTargetDistanceResolver(WeaponTargetDistanceResolver? resolver) => _weaponTargetDistanceResolver = resolver;

    /// <summary>Applies one hit. Returns true if it dealt damage or applied a status.</summary>
    /// <param name="emitKillCallback">Off for main hits: their follow-ups report the kill.</param>
    /// <param name="effectChargesOverride">Status charges in place of the weapon's own; below 0 leaves those.</param>
    /// <param name="damageTypeOverride">Empty for the usual one of the weapon.</param>
    public bool ApplyHit(
        BattleController? battleController, WeaponRuntime? sourceWeapon, EnemyRuntime? impactTarget, int impactDamage,
        bool isCritical, in WeaponHitCallbacks callbacks, out bool killedByThisHit, bool emitKillCallback = true,
        int effectChargesOverride = ProjectileRuntime.NoEffectChargesOverride, string? damageTypeOverride = null) =>
        ApplyAbilityInstantKillHit(
            battleController, sourceWeapon, impactTarget, impactDamage, isCritical, callbacks, out killedByThisHit,
            emitKillCallback, effectChargesOverride, damageTypeOverride, usesAbilityInstantKillOverride: false);

    /// <summary>Applies one hit; with the instant-kill flag set, an enemy that is no boss loses all its HP.</summary>
    public bool ApplyAbilityInstantKillHit(
        BattleController? battleController, WeaponRuntime? sourceWeapon, EnemyRuntime? impactTarget, int impactDamage,
        bool isCritical, in WeaponHitCallbacks callbacks, out bool killedByThisHit, bool emitKillCallback,
        int effectChargesOverride, string? damageTypeOverride, bool usesAbilityInstantKillOverride)
    {
        // Set before the early return, so a null battle or a target that is already dead reports
        // no kill.
        killedByThisHit = false;
        if (battleController is null || impactTarget is not { IsAlive: true }) return false;
        // HadPoison has to be read here, before damage, callbacks and statuses can change the
        // enemy's charges.
        var hit = new Hit(
            battleController, sourceWeapon, impactTarget, impactDamage, isCritical, effectChargesOverride, damageTypeOverride)
        {
            HadPoison = impactTarget.PoisonCharges > 0,
        };
        // A hit of 0 or less skips the damage step but goes on to the statuses, so a weapon that
        // only applies effects still works.
        if (impactDamage > 0)
            killedByThisHit = DealDamage(ref hit, callbacks, emitKillCallback, usesAbilityInstantKillOverride);
        // IsAlive is read again because the damage step may just have killed the target.
        if (sourceWeapon is not null && impactTarget.IsAlive) ApplyStatuses(ref hit, sourceWeapon, callbacks);

        // Runs even when the target died, since the spread needs only its position and ID. It
        // comes after the target's own statuses.
        var hasStruckArea = TryApplyMasteryCriticalAreaDamageAndStatus(hit, callbacks);
        // The area step returns true only with a weapon present, which is why the null-forgiving
        // operator holds here.
        if (hasStruckArea) callbacks.OnMasteryPoisonEffectTriggeredByWeapon?.Invoke(sourceWeapon!, impactTarget);
        if (hit.Has(Statuses.Electrified)) callbacks.EnemyElectrifiedHandler?.Invoke(impactTarget);
        if (impactDamage > 0)
        {
            // Raised last, when the status flags are complete. It depends on the damage asked for,
            // so a hit that was reduced to 0 still sends a request, with FinalDamage 0.
            callbacks.DamageTooltipHandler?.Invoke(new DamageTooltipRequest(
                impactTarget, impactTarget.RuntimeId, sourceWeapon?.WeaponId, sourceWeapon?.Tier, sourceWeapon?.RuntimeId,
                hit.DamageType, hit.FinalDamage, isCritical, killedByThisHit, hit.Has(Statuses.Poison),
                hit.Has(Statuses.Slow), hit.Has(Statuses.Electrified), hit.Has(Statuses.Corrosion)));
        }

        return hit.FinalDamage > 0 || hit.Applied != Statuses.None || hasStruckArea;
    }

    /// <summary>What one enemy takes where a projectile lands. In an area each enemy has a critical roll of its own.</summary>
    public int ResolveImpactDamage(
        WeaponRuntime? sourceWeapon, ProjectileRuntime? projectileRuntime, EnemyRuntime? primaryTarget,
        EnemyRuntime? impactTarget, out bool isCritical)
    {
        isCritical = false;
        if (projectileRuntime is null || impactTarget is null) return 0;
        // Outside an area the projectile brings its damage and critical result with it. Rolling
        // again here would count the critical chance twice.
        if (sourceWeapon is not { ImpactShapeType: WeaponImpactShapeType.Aoe })
        {
            isCritical = projectileRuntime.IsCritical;
            return Math.Max(0, projectileRuntime.Damage);
        }

        // The primary target is recognised by runtime ID and not by reference. With a null primary
        // target all enemies count as secondary.
        var isPrimary = primaryTarget is not null
            && string.Equals(primaryTarget.RuntimeId, impactTarget.RuntimeId, StringComparison.Ordinal);
        ref readonly var stats = ref sourceWeapon.EffectiveStats;
        // Secondary enemies take aoeDamage if it is set, otherwise the full damage. With damage 20
        // and aoeDamage 8 the struck enemy starts from 20 and the others from 8; with aoeDamage 0
        // all start from 20.
        return ResolveCustomHitDamage(
            sourceWeapon, impactTarget, !isPrimary && stats.aoeDamage > 0 ? stats.aoeDamage : stats.damage, out isCritical);
    }

    /// <summary>Turns a base damage into the damage against one enemy: mastery bonuses, then a fresh critical roll.</summary>
    public int ResolveCustomHitDamage(WeaponRuntime? sourceWeapon, EnemyRuntime? impactTarget, int baseDamage, out bool isCritical)
    {
        isCritical = false;
        var damage = Math.Max(0, baseDamage);
        // Leaving here skips the critical roll, so a hit without base damage draws nothing. A
        // missing weapon or target gives back the base damage unchanged and not critical.
        if (damage == 0 || sourceWeapon is null || impactTarget is null) return damage;
        damage = WeaponMasteryDamageBonusResolver.ApplyTargetDamageBonuses(
            sourceWeapon, impactTarget, damage, _weaponTargetDistanceResolver);
        if (damage < 1) return 0;
        // Bonuses come before the critical factor: a base of 10 raised to 12 by mastery becomes 18
        // on a critical hit with critDamagePercent 0.5.
        isCritical = _criticalResolver.TryRollCriticalHit(sourceWeapon, impactTarget, out _);
        return WeaponCriticalResolver.ApplyCriticalDamage(damage, sourceWeapon.EffectiveStats.critDamagePercent, isCritical);
    }

    /// <summary>
    /// Goes straight to the effect applier and past the Hit, so none of the hit callbacks are
    /// raised for this corrosion.
    /// </summary>
    public bool ApplyMasteryCorrosion(WeaponRuntime? sourceWeapon, EnemyRuntime? target, int charges) =>
        sourceWeapon is not null
        && _onHitEffectApplier.Apply(target, WeaponAppliedEffectType.Corrosion, charges, sourceWeapon.RuntimeId);

    /// <summary>What a critical hit would have dealt as a normal hit.</summary>
    internal static int ResolveNonCriticalDamage(WeaponRuntime weapon, int criticalDamage) =>
        weapon.EffectiveStats.critDamagePercent > 0f
            ? Numbers.RoundToInt(criticalDamage / (1f + weapon.EffectiveStats.critDamagePercent))
            : criticalDamage;

    private static bool DealDamage(
        ref Hit hit, in WeaponHitCallbacks callbacks, bool emitKillCallback, bool usesAbilityInstantKillOverride)
    {
        var weapon = hit.Weapon;
        var target = hit.Target;
        // Bosses fall back to the ordinary damage path, defense included, even with the flag set.
        var isInstantKill = usesAbilityInstantKillOverride && !target.IsBoss;
        // Both optional numbers are filled only where they say something: the non-critical damage
        // for a critical hit with a weapon, and the replaced damage for an instant kill.
        var context = DamageDebugContextFactory.FromWeapon(
            weapon, hit.DamageType, hit.IsCritical,
            hit.IsCritical && weapon is not null ? ResolveNonCriticalDamage(weapon, hit.Damage) : null,
            isInstantKill, isInstantKill ? hit.Damage : null);
        // An instant kill asks for exactly the current HP and turns defense off, since defense
        // could leave the enemy alive.
        var isKilled = hit.Battle.ApplyDamage(
            new DamageRequest(
                target, isInstantKill ? target.CurrentHp : hit.Damage, ApplyElectrified: true, ApplyDefense: !isInstantKill,
                DebugContext: context),
            out var resolved);
        hit.FinalDamage = resolved.FinalDamage;
        // Must follow ApplyDamage, which is asked to count the electrified charges, and must
        // precede the statuses, so that charges this same hit adds are not wiped.
        WeaponCriticalResolver.ConsumeElectrifiedChargesOnCriticalHit(target, hit.IsCritical);
        if (hit.FinalDamage > 0)
        {
            // Listeners hear of the damage first, then of the weapon hit, and of the kill last.
            // These callbacks run before any status is applied.
            callbacks.OnEnemyDamaged?.Invoke(target, hit.FinalDamage);
            callbacks.EnemyDamagedDetailedHandler?.Invoke(target, hit.FinalDamage, hit.IsCritical);
            if (weapon is not null) Report(ref hit, weapon, callbacks);
        }

        // The return value tells of the kill even when the callback is held back, so that the
        // caller can report it after its follow-ups.
        if (weapon is not null && emitKillCallback && isKilled) callbacks.OnEnemyKilledByWeapon?.Invoke(weapon, target);
        return isKilled;
    }

    private static void Report(ref Hit hit, WeaponRuntime weapon, in WeaponHitCallbacks callbacks)
    {
        // This mark stops ApplyStatuses from reporting the same hit a second time.
        hit.IsReported = true;
        callbacks.OnWeaponHit?.Invoke(weapon, hit.Target, hit.FinalDamage);
        callbacks.OnMasteryWeaponHit?.Invoke(weapon, hit.Target, hit.FinalDamage, hit.DamageType);
    }

    /// <summary>
    /// A critical hit strikes all others near its target, wherever that one stands on the road. Those hits are not
    /// critical, so they never spread further.
    /// </summary>
    private bool TryApplyMasteryCriticalAreaDamageAndStatus(in Hit hit, in WeaponHitCallbacks callbacks)
    {
        // Tests the damage asked for and not what got through, so a critical hit absorbed by
        // defense still spreads.
        if (hit.Weapon is not { } weapon || hit.Damage < 1 || !hit.IsCritical) return false;
        var radius = weapon.MasteryBonuses.criticalAreaDamageAndStatusRadius;
        if (!(radius > 0f)) return false;

        // Worked out once as for a critical hit and handed on as an override. The neighbours thus
        // get the critical charges, such as 2 + 1 = 3, although their own hits are not critical.
        var charges = ResolveEffectCharges(weapon, true, hit.EffectChargesOverride, out _);
        var centre = hit.Target.PathPosition;
        var hasHit = false;
        // A copy, because the hits below can kill enemies and raise callbacks while the loop is
        // still running.
        var enemies = _enemyLists.Copy(hit.Battle.RunState.AliveEnemies);
        for (var i = enemies.Count - 1; i >= 0; i--)
        {
            var enemy = enemies[i];
            // Squared distances avoid a root: a radius of 2 compares with 4, and an enemy exactly
            // on the edge is struck. The target itself is left out by ID.
            if (!EnemyQueryService.IsValidTarget(enemy)
                || string.Equals(enemy.RuntimeId, hit.Target.RuntimeId, StringComparison.Ordinal)
                || Vector2.DistanceSquared(enemy.PathPosition, centre) > radius * radius) continue;
            // The neighbours take the damage with its critical factor already in it; passing false
            // keeps it from being raised again and ends the recursion. Kills are reported here
            // because no follow-up runs for these hits.
            hasHit |= ApplyHit(
                hit.Battle, weapon, enemy, hit.Damage, false, callbacks, out _, true, charges, DamageTypes.MasteryCriticalArea);
        }

        _enemyLists.Return(enemies);
        return hasHit;
    }

    /// <summary>
    /// The values are separate bits, so a single hit can record several: poison and slow together
    /// are 3.
    /// </summary>
    [Flags]
    private enum Statuses
    {
        None = 0,
        Poison = 1,
        Slow = 2,
        Electrified = 4,
        Corrosion = 8,
        Stun = 16,
    }

    /// <summary>
    /// Mutable, and so handed on by ref where a step records something. Passing it by value would
    /// lose the damage and flags set in that step.
    /// </summary>
    private struct Hit(
        BattleController battle, WeaponRuntime? weapon, EnemyRuntime target, int damage, bool isCritical,
        int effectChargesOverride, string? damageTypeOverride)
    {
        public readonly BattleController Battle = battle;
        public readonly WeaponRuntime? Weapon = weapon;
        public readonly EnemyRuntime Target = target;
        public readonly int Damage = damage;
        public readonly bool IsCritical = isCritical;
        public readonly int EffectChargesOverride = effectChargesOverride;
        public readonly string? DamageTypeOverride = damageTypeOverride;

        /// <summary>
        /// The type to report, with the weapon's shape filling in for a blank override.
        /// DamageTypeOverride keeps the raw value, which the direct-hit test and the field damage
        /// delegate receive.
        /// </summary>
        public readonly string DamageType = !string.IsNullOrWhiteSpace(damageTypeOverride) ? damageTypeOverride
            : weapon is { ImpactShapeType: WeaponImpactShapeType.Aoe } ? DamageTypes.Aoe
            : DamageTypes.Hit;

        public bool HadPoison;
        /// <summary>
        /// What ApplyDamage says was dealt. It stays 0 when the damage step is skipped, and the
        /// damage-bound mastery effects are skipped with it.
        /// </summary>
        public int FinalDamage;
        public bool IsReported;
        public Statuses Applied;

        public readonly bool Has(Statuses status) => (Applied & status) != Statuses.None;
    }
}
