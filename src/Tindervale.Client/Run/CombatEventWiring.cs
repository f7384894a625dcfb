/*
 * Joins one run's gameplay services to the objects that react to them. Connect adds handlers to
 * the events of combat, weapons, ability effects, world effects, bosses, projectiles, weapon
 * views, casts, battle and the enemy field, then binds the presentation callbacks that some
 * services take directly. Event handlers go through one shared EventSubscriptions store, so
 * Disconnect drops them in a single call and only has to set the direct callbacks to null itself.
 * Where several handlers share an event, the order of the Add calls matters. A few private
 * handlers adapt an event whose arguments or effects don't match a single target method.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Hud;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.Presentation.Facts;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Client.Run;

/// <summary>
/// Subscribes the handlers of a run's combat events. Their order is part of the rules: a shot's projectile is spawned before
/// any other handler sees the shot.
/// </summary>
internal sealed class CombatEventWiring
{
    /// <summary>
    /// Source of most events wired here and also a target: mastery, world effects, field effects
    /// and boss abilities are driven from handlers below.
    /// </summary>
    private readonly CombatServices _run;
    private readonly BattlefieldViews _views;
    private readonly CombatPresentationBridge _bridge;
    private readonly CombatFactPublisherAdapter _publisher;
    private readonly BackpackPlacedItemsPresenter _weaponViews;
    private readonly IBattleHud _hud;
    /// <summary>
    /// Null when nobody listens for kills. Connect then leaves out the three subscriptions that
    /// would use it and the rest of the wiring stays the same.
    /// </summary>
    private readonly IWeaponKillListener? _kills;
    private readonly AbilityCastController _abilities;
    private readonly ShotAnimations _shots;
    private readonly MasteryGrenades _grenades;
    private readonly Action<WeaponRuntime, MineWalletThresholdCritChanceBonusChange> _handleWalletBonusChanged;
    /// <summary>
    /// Remembers what Connect has added, so that Disconnect needs no second list of events.
    /// Callbacks handed over with the Bind methods are not in it.
    /// </summary>
    private readonly EventSubscriptions _subscriptions = new();

    public CombatEventWiring(
        CombatServices run, BattlefieldViews views, CombatFactPublisherAdapter publisher, BackpackPlacedItemsPresenter weaponViews,
        IBattleHud hud, IWeaponKillListener? kills, AbilityCastController abilities, ShotAnimations shots, MasteryGrenades grenades,
        Action<WeaponRuntime, MineWalletThresholdCritChanceBonusChange> handleWalletBonusChanged)
    {
        _run = run;
        _views = views;
        // Taken from the views instead of passed separately, so the bridge and the world effect
        // views used here come from the same set.
        _bridge = views.Bridge;
        _publisher = publisher;
        _weaponViews = weaponViews;
        _hud = hud;
        _kills = kills;
        _abilities = abilities;
        _shots = shots;
        _grenades = grenades;
        _handleWalletBonusChanged = handleWalletBonusChanged;
    }

    /// <summary>
    /// Pair each call with a Disconnect: the method adds to the store without asking whether it is
    /// already connected. The services are read from _run while it executes, so they must be in
    /// place before the call.
    /// </summary>
    public void Connect()
    {
        // The source object and the event's name are passed apart. Using nameof ties the string to
        // a real member, so renaming the event without changing this line fails to compile.
        _subscriptions.Add(_run.Mastery, nameof(_run.Mastery.OnCorrosionDeathCooldownReduced), _hud.PlayWeaponAbilityButtonBounce);

        var combat = _run.Combat;
        _subscriptions.Add(combat, nameof(combat.OnWeaponPreAttack), _shots.HandleWeaponPreAttack);
        // Must stay ahead of the other two OnWeaponFired lines. The bridge handles the shot first,
        // so its projectile exists by the time the publisher reports the shot and mastery counts
        // it.
        _subscriptions.Add(combat, nameof(combat.OnWeaponFired), _bridge.HandleWeaponFired);
        _subscriptions.Add(combat, nameof(combat.OnWeaponFired), _publisher.PublishWeaponFired);
        _subscriptions.Add(combat, nameof(combat.OnWeaponFired), _run.Mastery.HandleWeaponFired);
        _subscriptions.Add(combat, nameof(combat.OnMasteryWeaponHit), _run.Mastery.HandleResolvedWeaponHit);
        // Mastery takes a weapon kill before the bridge shows it, and the optional kill listener
        // comes last. Kills by world effects keep the same order further down, so change both
        // places together.
        _subscriptions.Add(combat, nameof(combat.OnEnemyKilledByWeapon), _run.Mastery.HandleEnemyKilledByWeapon);
        _subscriptions.Add(combat, nameof(combat.OnEnemyKilledByWeapon), _bridge.HandleEnemyKilledByWeapon);
        if (_kills is not null) _subscriptions.Add(combat, nameof(combat.OnEnemyKilledByWeapon), _kills.HandleEnemyKilledByWeapon);
        _subscriptions.Add(combat, nameof(combat.OnEnemyInstantKilledByWeapon), _bridge.HandleEnemyInstantKilledByWeapon);
        _subscriptions.Add(combat, nameof(combat.OnEnemyExplosionTriggeredByWeapon), _bridge.HandleEnemyExplosionTriggeredByWeapon);
        _subscriptions.Add(
            combat, nameof(combat.OnEnemyCritBonusEffectTriggeredByWeapon), _bridge.HandleEnemyCritBonusEffectTriggeredByWeapon);
        _subscriptions.Add(
            combat, nameof(combat.OnMasteryPoisonEffectTriggeredByWeapon), _bridge.HandleMasteryPoisonEffectTriggeredByWeapon);
        _subscriptions.Add(
            combat, nameof(combat.OnMasteryAdjacentPoisonInstantHitResolved), _bridge.HandleMasteryAdjacentPoisonInstantHitResolved);
        _subscriptions.Add(combat, nameof(combat.OnChainFlightResolved), _bridge.HandleChainFlightResolved);
        // Combat only asks for the effect. The local handler passes the request to WorldEffects,
        // whose own events for spawning, expiry, explosion and kills are wired further down.
        _subscriptions.Add(combat, nameof(combat.OnSpawnedWorldEffectRequested), HandleSpawnedWorldEffectRequested);
        _subscriptions.Add(combat, nameof(combat.OnDelayedProjectileProcTriggered), _bridge.HandleDelayedProjectileProcTriggered);
        _subscriptions.Add(combat, nameof(combat.OnProjectileBounceProcTriggered), _bridge.HandleProjectileBounceProcTriggered);
        _subscriptions.Add(combat, nameof(combat.OnProjectileContinuationProcTriggered), _bridge.HandleProjectileContinuationProcTriggered);

        var weapons = _run.Weapons;
        // Weapon events go to the publisher with two exceptions: a reached counter threshold goes
        // to the grenades, and the mine wallet bonus goes to the delegate from the constructor. A
        // changed counter and a reached threshold are separate events, so a handler for one does
        // not hear the other.
        _subscriptions.Add(weapons, nameof(weapons.OnMasteryCounterChanged), _publisher.PublishMasteryCounterChanged);
        _subscriptions.Add(weapons, nameof(weapons.OnMasteryCounterThresholdReached), _grenades.HandleMasteryCounterThresholdReached);
        _subscriptions.Add(weapons, nameof(weapons.OnMineWalletThresholdCritChanceBonusChanged), _handleWalletBonusChanged);
        _subscriptions.Add(weapons, nameof(weapons.OnUniqueWeaponDamageBonusChanged), _publisher.PublishUniqueWeaponDamageBonusChanged);
        _subscriptions.Add(weapons, nameof(weapons.OnWeaponCountDamageBonusChanged), _publisher.PublishWeaponCountDamageBonusChanged);
        _subscriptions.Add(weapons, nameof(weapons.OnAndroidCritDamageBonusChanged), _publisher.PublishAndroidCritDamageBonusChanged);
        _subscriptions.Add(
            weapons, nameof(weapons.OnDamageFlagAuraCritDamageBonusChanged), _publisher.PublishDamageFlagAuraCritDamageBonusChanged);
        _subscriptions.Add(
            weapons, nameof(weapons.OnSpeedFlagAuraAttackSpeedBonusChanged), _publisher.PublishSpeedFlagAuraAttackSpeedBonusChanged);
        _subscriptions.Add(weapons, nameof(weapons.OnDamageFlagAuraDamageBonusChanged), _publisher.PublishDamageFlagAuraDamageBonusChanged);
        _subscriptions.Add(weapons, nameof(weapons.OnMineAdjacentIncomeBonusChanged), _publisher.PublishMineAdjacentIncomeBonusChanged);
        _subscriptions.Add(weapons, nameof(weapons.OnAdjacentPoisonOnHitBonusChanged), _publisher.PublishAdjacentPoisonOnHitBonusChanged);
        _subscriptions.Add(
            weapons, nameof(weapons.OnAdjacentCorrosionOnHitBonusChanged), _publisher.PublishAdjacentCorrosionOnHitBonusChanged);
        _subscriptions.Add(
            weapons, nameof(weapons.OnMarineAdjacentAttackSpeedBonusChanged), _publisher.PublishMarineAdjacentAttackSpeedBonusChanged);
        _subscriptions.Add(
            weapons, nameof(weapons.OnSniperAdjacentAttackSpeedBonusChanged), _publisher.PublishSniperAdjacentAttackSpeedBonusChanged);
        _subscriptions.Add(
            weapons, nameof(weapons.OnMrBlizzardFieldDamageBonusChanged), _publisher.PublishMrBlizzardFieldDamageBonusChanged);

        // The mastery context is optional and is read once, here. Without it these two events are
        // skipped, and a context set later is not heard until Connect runs again.
        if (_run.Weapons.WeaponMasteryRunContext is { } mastery)
        {
            _subscriptions.Add(
                mastery, nameof(mastery.OnChargeResetFactionStatusApplied), _publisher.PublishChargeResetFactionStatusApplied);
            _subscriptions.Add(
                mastery, nameof(mastery.OnMrBlizzardFieldKillExplosionApplied), _publisher.PublishMrBlizzardFieldKillExplosionApplied);
        }

        var abilityEffects = _run.AbilityEffects;
        _subscriptions.Add(abilityEffects, nameof(abilityEffects.OnEnemyInstantKilledByAbility), _bridge.HandleEnemyInstantKilledByAbility);
        // An instant kill by an ability enters the listener through the same method as a weapon
        // kill, so the listener cannot tell the two apart by the method called. Mastery is not
        // subscribed to this event.
        if (_kills is not null)
            _subscriptions.Add(abilityEffects, nameof(abilityEffects.OnEnemyInstantKilledByAbility), _kills.HandleEnemyKilledByWeapon);
        _subscriptions.Add(abilityEffects, nameof(abilityEffects.OnShotgunTrapBossDamaged), _bridge.HandleShotgunTrapBossDamaged);
        _subscriptions.Add(
            abilityEffects, nameof(abilityEffects.OnFirefighterWaveBarrageFinished), _abilities.HandleFirefighterWaveBarrageFinished);

        var worldEffects = _run.WorldEffects;
        _subscriptions.Add(worldEffects, nameof(worldEffects.OnEnemyKilledByEffect), _run.Mastery.HandleEnemyKilledBySpawnedWorldEffect);
        _subscriptions.Add(worldEffects, nameof(worldEffects.OnEnemyKilledByEffect), _bridge.HandleEnemyKilledBySpawnedWorldEffect);
        if (_kills is not null)
            _subscriptions.Add(worldEffects, nameof(worldEffects.OnEnemyKilledByEffect), _kills.HandleEnemyKilledBySpawnedWorldEffect);
        // Mastery hears of an effect's spawning, its expiry by lifetime and the clearing of all
        // effects. If one of these lines is dropped, whatever it tracks about live effects no
        // longer matches the service.
        _subscriptions.Add(worldEffects, nameof(worldEffects.OnEffectSpawned), _run.Mastery.HandleSpawnedWorldEffectSpawned);
        _subscriptions.Add(worldEffects, nameof(worldEffects.OnEffectExpiredByLifetime), _run.Mastery.HandleMutantPuddleExpired);
        _subscriptions.Add(worldEffects, nameof(worldEffects.OnEffectExpiredByLifetime), _views.WorldEffects.SpawnLifetimeExpiredVfx);
        _subscriptions.Add(worldEffects, nameof(worldEffects.OnEffectsCleared), _run.Mastery.HandleSpawnedWorldEffectsCleared);
        _subscriptions.Add(worldEffects, nameof(worldEffects.OnEffectExploded), _views.WorldEffects.SpawnExplosionVfx);

        var bosses = _run.BossAbilities;
        _subscriptions.Add(bosses, nameof(bosses.OnBossAbilityTriggered), _bridge.HandleBossAbilityTriggered);
        _subscriptions.Add(bosses, nameof(bosses.OnBossDisableWeaponProjectileLaunched), _bridge.HandleBossDisableWeaponProjectileLaunched);
        _subscriptions.Add(bosses, nameof(bosses.OnBossCleanseApplied), _bridge.HandleBossCleanseApplied);

        var projectiles = _run.Projectiles;
        // Four handlers receive each finished projectile in this order, and nothing is filtered
        // here. Telling an ability's projectile from a grenade or a weapon's shot is left to the
        // handlers.
        _subscriptions.Add(projectiles, nameof(projectiles.OnProjectileFinished), _bridge.HandleProjectileFinished);
        _subscriptions.Add(projectiles, nameof(projectiles.OnProjectileFinished), _abilities.HandleAbilityProjectileFinished);
        _subscriptions.Add(
            projectiles, nameof(projectiles.OnProjectileFinished), _grenades.HandleMasteryMineExpireGrenadeProjectileFinished);
        _subscriptions.Add(projectiles, nameof(projectiles.OnProjectileFinished), _run.Mastery.HandleMutantPuddleProjectileFinished);
        _subscriptions.Add(projectiles, nameof(projectiles.OnProjectileMoved), _bridge.HandleProjectileMoved);

        var weaponViews = _weaponViews;
        // Closes a loop with OnWeaponPreAttack above: combat announces the attack to _shots, and
        // the weapon view's animation event later comes back to the same object.
        _subscriptions.Add(weaponViews, nameof(weaponViews.OnShootAnimationEvent), _shots.HandleShootAnimationEvent);
        _subscriptions.Add(weaponViews, nameof(weaponViews.OnAbilityReleaseAnimationEvent), _abilities.HandleAbilityReleaseAnimationEvent);
        _subscriptions.Add(weaponViews, nameof(weaponViews.OnAbilityFinishAnimationEvent), _abilities.HandleAbilityFinishAnimationEvent);
        _subscriptions.Add(weaponViews, nameof(weaponViews.OnAbilityAnimationEnded), _abilities.HandleAbilityAnimationEnded);

        var casts = _run.Abilities;
        // The stages of a cast go to the same controller that receives the animation events above,
        // so the service's timing and the animation's timing meet in one place.
        _subscriptions.Add(casts, nameof(casts.OnAbilityCastStarted), _abilities.HandleAbilityCastStarted);
        _subscriptions.Add(casts, nameof(casts.OnAbilityActivated), _abilities.HandleAbilityActivated);
        _subscriptions.Add(casts, nameof(casts.OnAbilityActiveEnded), _abilities.HandleAbilityActiveEnded);
        _subscriptions.Add(casts, nameof(casts.OnAbilityCastFinished), _abilities.HandleAbilityCastFinished);

        var battle = _run.Battle;
        _subscriptions.Add(battle, nameof(battle.OnBaseHpChanged), HandleBaseHpChanged);
        _subscriptions.Add(battle, nameof(battle.OnEnemyDied), HandleEnemyDied);
        _subscriptions.Add(battle, nameof(battle.OnEnemyAttackedBase), _bridge.HandleEnemyAttackedBase);
        _subscriptions.Add(battle, nameof(battle.OnDamageApplied), _publisher.PublishDamageApplied);

        var field = _views.EnemyField;
        // Here a view drives a gameplay service: callbacks from enemy animations are reported back
        // to the boss abilities.
        _subscriptions.Add(field, nameof(field.OnEnemyAnimationCallback), _run.BossAbilities.HandleAnimationCallback);

        // These are plain callbacks and not events, so the store does not know them, and each Bind
        // call from here on needs its counterpart with null in Disconnect. Combat, field effects
        // and world effects get the same three bridge methods, so damage from any of them is
        // presented along one path.
        _run.Combat.BindPresentationCallbacks(
            _bridge.HandleEnemyDamagedDetailed, _bridge.HandleEnemyElectrified, _bridge.HandleDamageTooltipRequested);
        _run.FieldEffects.BindPresentationCallbacks(
            _bridge.HandleEnemyDamagedDetailed, _bridge.HandleEnemyElectrified, _bridge.HandleDamageTooltipRequested);
        _run.WorldEffects.BindPresentationCallbacks(
            _bridge.HandleEnemyDamagedDetailed, _bridge.HandleEnemyElectrified, _bridge.HandleDamageTooltipRequested);
        _run.WorldEffects.BindHpBarDamageFeedbackCallback(_bridge.HandleEnemyDamagedWithHpBarDamageFeedback);
        // Ability effects take two callbacks, without the one for electrified enemies. Like world
        // effects, they also get a separate callback for damage that gives feedback on the HP bar.
        _run.AbilityEffects.BindPresentationCallbacks(_bridge.HandleEnemyDamagedDetailed, _bridge.HandleDamageTooltipRequested);
        _run.AbilityEffects.BindHpBarDamageFeedbackCallback(_bridge.HandleEnemyDamagedWithHpBarDamageFeedback);
    }

    /// <summary>
    /// Undoes Connect in two parts: the store removes the event handlers, then the directly bound
    /// callbacks are cleared one by one. Without the second part the services would keep references
    /// to this run's bridge and go on calling it.
    /// </summary>
    public void Disconnect()
    {
        _subscriptions.RemoveAll();
        _run.Combat.BindPresentationCallbacks(null, null, null);
        _run.FieldEffects.BindPresentationCallbacks(null, null, null);
        _run.WorldEffects.BindPresentationCallbacks(null, null, null);
        _run.WorldEffects.BindHpBarDamageFeedbackCallback(null);
        _run.AbilityEffects.BindPresentationCallbacks(null, null);
        _run.AbilityEffects.BindHpBarDamageFeedbackCallback(null);
    }

    /// <summary>
    /// Lets combat ask for an effect without knowing the service that creates it; the weapon and
    /// the position are passed on unchanged.
    /// </summary>
    private void HandleSpawnedWorldEffectRequested(WeaponRuntime weapon, Vector3 worldPosition) =>
        _run.WorldEffects.Spawn(weapon, worldPosition);

    /// <summary>
    /// Weapon state is refreshed on a change in either direction, while the flash marks a loss
    /// only. A fall from 20 to 15 refreshes and flashes; a rise from 15 to 18 only refreshes.
    /// </summary>
    private void HandleBaseHpChanged(float previous, float current)
    {
        _run.Weapons.RefreshDerivedCombatState();
        if (current < previous) _hud.PlayBaseDamageFlash();
    }

    /// <summary>
    /// The event carries only the enemy, but the field effects also need the battle, so this
    /// handler adds it.
    /// </summary>
    private void HandleEnemyDied(EnemyRuntime enemy) => _run.FieldEffects.HandleEnemyDied(enemy, _run.Battle);
}
