/*
 * Passes each combat event to static handlers along with the run context, the roster and whatever
 * the providers return at that moment; the counters themselves live in the roster. Results that
 * can alter stats go through RefreshIf, so the refresh comes after the handler's writes. The state
 * held here is the set of bound puddle services and the ids of puddle projectiles in flight, which
 * link TickTimedMutantPuddleProjectiles to HandleMutantPuddleProjectileFinished.
 * BindMutantPuddleRuntime has to be called before a landing projectile can leave a puddle.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Combat.Projectiles;
using WeaponIds = Tindervale.Gameplay.Core.GameConstants.WeaponIds;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

/// <summary>
/// Routes one run's combat events to the mastery handlers. When a handler changes a counter that feeds a bonus, the
/// roster refreshes the weapons' stats. Methods with a bool result return whether anything was done.
/// </summary>
public sealed class WeaponMasteryEventService(
    WeaponRuntimeService? runtimeService,
    WeaponAbilityRuntimeService? abilityRuntimeService,
    Func<IReadOnlyList<EnemyRuntime>?>? aliveEnemiesProvider,
    Func<BattleController?>? battleControllerProvider,
    CombatRandomService? randomService,
    MineExpireGrenadeProjectileSpawner? mineExpireGrenadeProjectileSpawner)
{
    /// <summary>
    /// Shared with the Mutant handler, which is given the set on every tick and is the only source
    /// of its ids. They leave it when the projectile finishes or the services are bound anew.
    /// Comparison is case-sensitive.
    /// </summary>
    private readonly HashSet<string> _pendingMutantPuddleProjectileRuntimeIds = new(StringComparer.Ordinal);

    private SpawnedWorldEffectService? _spawnedWorldEffectService;
    private EnemyWorldPositionResolver? _enemyWorldPositionResolver;
    private AbilityPathWorldPositionResolver? _pathWorldPositionResolver;
    private AbilityWorldProjectileLaunchHandler? _mutantPuddleProjectileSpawner;

    /// <summary>Raised with the id of the weapon whose ability cooldown was shortened.</summary>
    public event Action<string>? OnCorrosionDeathCooldownReduced;

    /// <summary>
    /// Read from the roster at every use, so a context exchanged during the run takes effect at
    /// once. Null without a roster.
    /// </summary>
    private WeaponMasteryRunContext? Context => runtimeService?.WeaponMasteryRunContext;

    public void BindMutantPuddleRuntime(
        SpawnedWorldEffectService? spawnedWorldEffectService, EnemyWorldPositionResolver? enemyWorldPositionResolver,
        AbilityPathWorldPositionResolver? pathWorldPositionResolver, AbilityWorldProjectileLaunchHandler? mutantPuddleProjectileSpawner)
    {
        _spawnedWorldEffectService = spawnedWorldEffectService;
        _enemyWorldPositionResolver = enemyWorldPositionResolver;
        _pathWorldPositionResolver = pathWorldPositionResolver;
        _mutantPuddleProjectileSpawner = mutantPuddleProjectileSpawner;
        // Forgets projectiles launched under the earlier binding, so a late landing cannot put a
        // puddle into the newly bound service.
        _pendingMutantPuddleProjectileRuntimeIds.Clear();
    }

    /// <summary>Counts hits that did damage. The ice fisher's splash does not count, only what it struck first.</summary>
    public void HandleResolvedWeaponHit(WeaponRuntime? weapon, EnemyRuntime? enemy, int damage, string? damageType)
    {
        // The enemy list is fetched only once the hit is known to count, so hits without damage
        // never call the provider.
        if (damage > 0 && weapon is not null && CountsAsHit(weapon, damageType)) RefreshIf(
            WeaponMasteryHitCounterHandler.TryApplyHitCounters(weapon, Context, runtimeService, aliveEnemiesProvider?.Invoke()));
    }

    public void HandleWeaponFired(WeaponRuntime? weapon, EnemyRuntime? target) =>
        RefreshIf(WeaponMasteryShotCounterHandler.TryApplyShotCounters(weapon, Context, runtimeService));

    public void HandleEnemyKilledByWeapon(WeaponRuntime? weapon, EnemyRuntime? enemy)
    {
        // The killing weapon is not passed on: the reduction is decided by the enemy, so the event
        // names the Chemist's id whoever made the kill.
        if (WeaponMasteryShotCounterHandler.TryApplyCorrosionDeathCooldownReduction(enemy, Context, runtimeService, abilityRuntimeService))
            OnCorrosionDeathCooldownReduced?.Invoke(WeaponIds.Chemist);
        // Comes before the charge cast, so that a cast set off by this kill finds the stats
        // already refreshed.
        RefreshIf(WeaponMasteryKillCounterHandler.TryApplyKillCounters(weapon, Context, runtimeService));
        WeaponMasteryKillCounterHandler.TryApplyAbilityChargeCast(
            weapon, battleControllerProvider?.Invoke(), Context, runtimeService, abilityRuntimeService);
        TrySpawnBossKillPuddle(weapon, enemy);
    }

    public bool HandleEnemyKilledByFieldEffect(
        EnemyFieldEffectRuntime? fieldEffect, EnemyRuntime? enemy, BattleController? battleController)
    {
        // Both results are taken before they are combined, so an explosion does not keep the burst
        // from being tried. This one is also true when the kill was merely counted. Only the burst
        // leads to a refresh.
        var hasExplosion = WeaponMasteryFieldKillHandler.TryApplyFieldKillExplosion(
            fieldEffect, enemy, battleController, Context, runtimeService);
        var hasBurst = WeaponMasteryTrapHandler.TryApplyTrapKillAttackSpeedBurst(fieldEffect, enemy, Context, runtimeService);
        RefreshIf(hasBurst);
        return hasExplosion || hasBurst;
    }

    public bool HandleEnemyDamagedByFieldEffect(EnemyFieldEffectRuntime? fieldEffect, EnemyRuntime? enemy) =>
        WeaponMasteryTrapHandler.TryApplyTrapStatusOnDamage(fieldEffect, enemy, Context, randomService);

    /// <summary>
    /// The single "|" is needed: both handlers must run, and "||" would skip the pushback whenever
    /// a status had been applied.
    /// </summary>
    public bool HandleEnemyDamagedBySpawnedWorldEffect(
        SpawnedWorldEffectRuntime? effect, EnemyRuntime? enemy, BattleController? battleController) =>
        WeaponMasteryTrapHandler.TryApplyTrapStatusOnDamage(effect, enemy, Context, randomService)
        | WeaponMasteryTrapHandler.TryApplyMinePushback(effect, enemy, battleController, Context, runtimeService);

    public bool HandleEnemyTickedByAbilityAreaEffect(SpawnedWorldEffectRuntime? effect, EnemyRuntime? enemy) =>
        WeaponMasteryAbilityHandler.TryApplyAbilityAreaSlow(effect, enemy, Context);

    public bool HandleSpawnedWorldEffectExpiredByLifetime(
        SpawnedWorldEffectRuntime? effect, BattleController? battleController, EnemyWorldPositionResolver? positionResolver) =>
        RefreshIf(WeaponMasteryTrapHandler.TryApplyMineExpireChargeGrenade(
            effect, battleController, positionResolver, Context, runtimeService, mineExpireGrenadeProjectileSpawner));

    public void HandleEnemyKilledBySpawnedWorldEffect(SpawnedWorldEffectRuntime? effect, EnemyRuntime? enemy)
    {
        RefreshIf(WeaponMasteryTrapHandler.TryApplyTrapKillAttackSpeedBurst(effect, enemy, Context, runtimeService));
        // The effect knows its weapon only by runtime id, so no puddle is left if the roster no
        // longer has that weapon.
        if (runtimeService?.TryGetRuntime(effect?.SourceWeaponRuntimeId, out var weapon) == true) TrySpawnBossKillPuddle(weapon, enemy);
    }

    /// <summary>
    /// Any spawned effect leads to a recount, whether or not it is a puddle.
    /// </summary>
    public void HandleSpawnedWorldEffectSpawned(SpawnedWorldEffectRuntime? effect) => SynchronizeMutantPuddleCount(null);

    /// <summary>Recounts the puddles without the expiring one, which is still in the list.</summary>
    public void HandleMutantPuddleExpired(SpawnedWorldEffectRuntime? effect) => SynchronizeMutantPuddleCount(effect?.RuntimeId);

    public void HandleSpawnedWorldEffectsCleared() => SynchronizeMutantPuddleCount(null);

    /// <summary>Leaves a puddle where a projectile of the Mutant has landed; one that was lost on the way leaves none.</summary>
    public void HandleMutantPuddleProjectileFinished(ProjectileRuntime? projectile)
    {
        // The order of the tests matters. Remove comes before the finish reason, so a lost
        // projectile also leaves the set, and a second report of the same projectile finds no id
        // and spawns nothing.
        if (projectile is { PayloadType: ProjectilePayloadType.MasteryMutantPuddle }
            && _pendingMutantPuddleProjectileRuntimeIds.Remove(projectile.RuntimeId)
            && projectile.FinishReason == ProjectileFinishReason.Impact
            && runtimeService?.TryGetRuntime(projectile.SourceWeaponRuntimeId, out var weapon) == true)
            _spawnedWorldEffectService?.Spawn(weapon, projectile.Position);
    }

    public void HandleAbilityCastStarted(WeaponRuntime? weapon, long castToken) =>
        RefreshIf(WeaponMasteryAbilityHandler.TryApplyAbilityCastAttackSpeedBuff(weapon, Context, runtimeService));

    /// <summary>Runs the Mutants' puddle timers. Called every frame of a battle.</summary>
    public void TickTimedMutantPuddleProjectiles(float deltaTime) => WeaponMasteryMutantHandler.TickTimedPuddleProjectiles(
        Context, runtimeService, randomService, deltaTime, _pathWorldPositionResolver, _mutantPuddleProjectileSpawner,
        _pendingMutantPuddleProjectileRuntimeIds);

    /// <summary>
    /// Weapons other than the Iceman count with any damage type, even null. For the Iceman the type
    /// must begin with the hit or primary area prefix, so longer names built on these count too.
    /// Weapon ids ignore case; damage types do not.
    /// </summary>
    private static bool CountsAsHit(WeaponRuntime weapon, string? damageType) =>
        !string.Equals(weapon.WeaponId, WeaponIds.Iceman, StringComparison.OrdinalIgnoreCase)
        || (damageType is not null
            && (damageType.StartsWith(DamageTypes.Hit, StringComparison.Ordinal)
                || damageType.StartsWith(DamageTypes.AoePrimary, StringComparison.Ordinal)));

    private void TrySpawnBossKillPuddle(WeaponRuntime? weapon, EnemyRuntime? enemy) =>
        WeaponMasteryMutantHandler.TrySpawnBossKillPersistentPuddle(
            weapon, enemy, Context, _spawnedWorldEffectService, _enemyWorldPositionResolver);

    /// <summary>
    /// Hands over the whole effect list instead of adding or subtracting one, so the count does not
    /// rely on spawns and expiries arriving in pairs.
    /// </summary>
    private void SynchronizeMutantPuddleCount(string? excludedRuntimeId) => RefreshIf(WeaponMasteryMutantHandler.SynchronizePuddleCount(
        _spawnedWorldEffectService?.Runtimes, excludedRuntimeId, Context, runtimeService));

    /// <summary>
    /// Gives its argument back, so a caller can refresh and return the result in one expression.
    /// Without a change the stats are left alone.
    /// </summary>
    private bool RefreshIf(bool hasChanged)
    {
        if (hasChanged) runtimeService?.RefreshDerivedCombatState();
        return hasChanged;
    }
}
