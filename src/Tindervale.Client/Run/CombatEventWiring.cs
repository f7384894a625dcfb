using System.Numerics;
using Tindervale.Client.Backpack.Items;
using Tindervale.Client.Facts;
using Tindervale.Client.Presentation;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Enemies;

namespace Tindervale.Client.Run;

/// <summary>
/// Who hears what in a run. The order of an event's handlers is part of the rules: a shot's projectile flies before anybody
/// is told of the shot.
/// </summary>
internal sealed class CombatEventWiring
{
    private readonly CombatServices _run;
    private readonly BattlefieldViews _views;
    private readonly CombatPresentationBridge _bridge;
    private readonly CombatFactPublisherAdapter _publisher;
    private readonly BackpackPlacedItemsPresenter _weaponViews;
    private readonly IBattleHud _hud;
    private readonly IWeaponKillListener? _kills;
    private readonly AbilityCastController _abilities;
    private readonly ShotAnimations _shots;
    private readonly MasteryGrenades _grenades;
    private readonly Action<WeaponRuntime, MineWalletThresholdCritChanceBonusChange> _handleWalletBonusChanged;

    public CombatEventWiring(
        CombatServices run, BattlefieldViews views, CombatFactPublisherAdapter publisher, BackpackPlacedItemsPresenter weaponViews,
        IBattleHud hud, IWeaponKillListener? kills, AbilityCastController abilities, ShotAnimations shots, MasteryGrenades grenades,
        Action<WeaponRuntime, MineWalletThresholdCritChanceBonusChange> handleWalletBonusChanged)
    {
        _run = run;
        _views = views;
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

    public void Connect()
    {
        _run.Mastery.OnCorrosionDeathCooldownReduced += _hud.PlayWeaponAbilityButtonBounce;

        var combat = _run.Combat;
        combat.OnWeaponPreAttack += _shots.HandleWeaponPreAttack;
        combat.OnWeaponFired += _bridge.HandleWeaponFired;
        combat.OnWeaponFired += _publisher.PublishWeaponFired;
        combat.OnWeaponFired += _run.Mastery.HandleWeaponFired;
        combat.OnMasteryWeaponHit += _run.Mastery.HandleResolvedWeaponHit;
        combat.OnEnemyKilledByWeapon += _run.Mastery.HandleEnemyKilledByWeapon;
        combat.OnEnemyKilledByWeapon += _bridge.HandleEnemyKilledByWeapon;
        if (_kills is not null) combat.OnEnemyKilledByWeapon += _kills.HandleEnemyKilledByWeapon;
        combat.OnEnemyInstantKilledByWeapon += _bridge.HandleEnemyInstantKilledByWeapon;
        combat.OnEnemyExplosionTriggeredByWeapon += _bridge.HandleEnemyExplosionTriggeredByWeapon;
        combat.OnEnemyCritBonusEffectTriggeredByWeapon += _bridge.HandleEnemyCritBonusEffectTriggeredByWeapon;
        combat.OnMasteryPoisonEffectTriggeredByWeapon += _bridge.HandleMasteryPoisonEffectTriggeredByWeapon;
        combat.OnMasteryAdjacentPoisonInstantHitResolved += _bridge.HandleMasteryAdjacentPoisonInstantHitResolved;
        combat.OnChainFlightResolved += _bridge.HandleChainFlightResolved;
        combat.OnSpawnedWorldEffectRequested += HandleSpawnedWorldEffectRequested;
        combat.OnDelayedProjectileProcTriggered += _bridge.HandleDelayedProjectileProcTriggered;
        combat.OnProjectileBounceProcTriggered += _bridge.HandleProjectileBounceProcTriggered;
        combat.OnProjectileContinuationProcTriggered += _bridge.HandleProjectileContinuationProcTriggered;

        var weapons = _run.Weapons;
        weapons.OnMasteryCounterChanged += _publisher.PublishMasteryCounterChanged;
        weapons.OnMasteryCounterThresholdReached += _grenades.HandleMasteryCounterThresholdReached;
        weapons.OnMineWalletThresholdCritChanceBonusChanged += _handleWalletBonusChanged;
        weapons.OnUniqueWeaponDamageBonusChanged += _publisher.PublishUniqueWeaponDamageBonusChanged;
        weapons.OnWeaponCountDamageBonusChanged += _publisher.PublishWeaponCountDamageBonusChanged;
        weapons.OnAndroidCritDamageBonusChanged += _publisher.PublishAndroidCritDamageBonusChanged;
        weapons.OnDamageFlagAuraCritDamageBonusChanged += _publisher.PublishDamageFlagAuraCritDamageBonusChanged;
        weapons.OnSpeedFlagAuraAttackSpeedBonusChanged += _publisher.PublishSpeedFlagAuraAttackSpeedBonusChanged;
        weapons.OnDamageFlagAuraDamageBonusChanged += _publisher.PublishDamageFlagAuraDamageBonusChanged;
        weapons.OnMineAdjacentIncomeBonusChanged += _publisher.PublishMineAdjacentIncomeBonusChanged;
        weapons.OnAdjacentPoisonOnHitBonusChanged += _publisher.PublishAdjacentPoisonOnHitBonusChanged;
        weapons.OnAdjacentCorrosionOnHitBonusChanged += _publisher.PublishAdjacentCorrosionOnHitBonusChanged;
        weapons.OnMarineAdjacentAttackSpeedBonusChanged += _publisher.PublishMarineAdjacentAttackSpeedBonusChanged;
        weapons.OnSniperAdjacentAttackSpeedBonusChanged += _publisher.PublishSniperAdjacentAttackSpeedBonusChanged;
        weapons.OnMrBlizzardFieldDamageBonusChanged += _publisher.PublishMrBlizzardFieldDamageBonusChanged;

        if (_run.Weapons.WeaponMasteryRunContext is { } mastery)
        {
            mastery.OnChargeResetFactionStatusApplied += _publisher.PublishChargeResetFactionStatusApplied;
            mastery.OnMrBlizzardFieldKillExplosionApplied += _publisher.PublishMrBlizzardFieldKillExplosionApplied;
        }

        var abilityEffects = _run.AbilityEffects;
        abilityEffects.OnEnemyInstantKilledByAbility += _bridge.HandleEnemyInstantKilledByAbility;
        if (_kills is not null) abilityEffects.OnEnemyInstantKilledByAbility += _kills.HandleEnemyKilledByWeapon;
        abilityEffects.OnShotgunTrapBossDamaged += _bridge.HandleShotgunTrapBossDamaged;
        abilityEffects.OnFirefighterWaveBarrageFinished += _abilities.HandleFirefighterWaveBarrageFinished;

        var worldEffects = _run.WorldEffects;
        worldEffects.OnEnemyKilledByEffect += _run.Mastery.HandleEnemyKilledBySpawnedWorldEffect;
        worldEffects.OnEnemyKilledByEffect += _bridge.HandleEnemyKilledBySpawnedWorldEffect;
        if (_kills is not null) worldEffects.OnEnemyKilledByEffect += _kills.HandleEnemyKilledBySpawnedWorldEffect;
        worldEffects.OnEffectSpawned += _run.Mastery.HandleSpawnedWorldEffectSpawned;
        worldEffects.OnEffectExpiredByLifetime += _run.Mastery.HandleMutantPuddleExpired;
        worldEffects.OnEffectExpiredByLifetime += _views.WorldEffects.SpawnLifetimeExpiredVfx;
        worldEffects.OnEffectsCleared += _run.Mastery.HandleSpawnedWorldEffectsCleared;
        worldEffects.OnEffectExploded += _views.WorldEffects.SpawnExplosionVfx;

        var bosses = _run.BossAbilities;
        bosses.OnBossAbilityTriggered += _bridge.HandleBossAbilityTriggered;
        bosses.OnBossDisableWeaponProjectileLaunched += _bridge.HandleBossDisableWeaponProjectileLaunched;
        bosses.OnBossCleanseApplied += _bridge.HandleBossCleanseApplied;

        var projectiles = _run.Projectiles;
        projectiles.OnProjectileFinished += _bridge.HandleProjectileFinished;
        projectiles.OnProjectileFinished += _abilities.HandleAbilityProjectileFinished;
        projectiles.OnProjectileFinished += _grenades.HandleMasteryMineExpireGrenadeProjectileFinished;
        projectiles.OnProjectileFinished += _run.Mastery.HandleMutantPuddleProjectileFinished;
        projectiles.OnProjectileMoved += _bridge.HandleProjectileMoved;

        var weaponViews = _weaponViews;
        weaponViews.OnShootAnimationEvent += _shots.HandleShootAnimationEvent;
        weaponViews.OnAbilityReleaseAnimationEvent += _abilities.HandleAbilityReleaseAnimationEvent;
        weaponViews.OnAbilityFinishAnimationEvent += _abilities.HandleAbilityFinishAnimationEvent;
        weaponViews.OnAbilityAnimationEnded += _abilities.HandleAbilityAnimationEnded;

        var casts = _run.Abilities;
        casts.OnAbilityCastStarted += _abilities.HandleAbilityCastStarted;
        casts.OnAbilityActivated += _abilities.HandleAbilityActivated;
        casts.OnAbilityActiveEnded += _abilities.HandleAbilityActiveEnded;
        casts.OnAbilityCastFinished += _abilities.HandleAbilityCastFinished;

        var battle = _run.Battle;
        battle.OnBaseHpChanged += HandleBaseHpChanged;
        battle.OnEnemyDied += HandleEnemyDied;
        battle.OnEnemyAttackedBase += _bridge.HandleEnemyAttackedBase;
        battle.OnDamageApplied += _publisher.PublishDamageApplied;

        var field = _views.EnemyField;
        field.OnEnemyAnimationCallback += _run.BossAbilities.HandleAnimationCallback;

        _run.Combat.BindPresentationCallbacks(
            _bridge.HandleEnemyDamagedDetailed, _bridge.HandleEnemyElectrified, _bridge.HandleDamageTooltipRequested);
        _run.FieldEffects.BindPresentationCallbacks(
            _bridge.HandleEnemyDamagedDetailed, _bridge.HandleEnemyElectrified, _bridge.HandleDamageTooltipRequested);
        _run.WorldEffects.BindPresentationCallbacks(
            _bridge.HandleEnemyDamagedDetailed, _bridge.HandleEnemyElectrified, _bridge.HandleDamageTooltipRequested);
        _run.WorldEffects.BindHpBarDamageFeedbackCallback(_bridge.HandleEnemyDamagedWithHpBarDamageFeedback);
        _run.AbilityEffects.BindPresentationCallbacks(_bridge.HandleEnemyDamagedDetailed, _bridge.HandleDamageTooltipRequested);
        _run.AbilityEffects.BindHpBarDamageFeedbackCallback(_bridge.HandleEnemyDamagedWithHpBarDamageFeedback);
    }

    public void Disconnect()
    {
        _run.Mastery.OnCorrosionDeathCooldownReduced -= _hud.PlayWeaponAbilityButtonBounce;

        var combat = _run.Combat;
        combat.OnWeaponPreAttack -= _shots.HandleWeaponPreAttack;
        combat.OnWeaponFired -= _bridge.HandleWeaponFired;
        combat.OnWeaponFired -= _publisher.PublishWeaponFired;
        combat.OnWeaponFired -= _run.Mastery.HandleWeaponFired;
        combat.OnMasteryWeaponHit -= _run.Mastery.HandleResolvedWeaponHit;
        combat.OnEnemyKilledByWeapon -= _run.Mastery.HandleEnemyKilledByWeapon;
        combat.OnEnemyKilledByWeapon -= _bridge.HandleEnemyKilledByWeapon;
        if (_kills is not null) combat.OnEnemyKilledByWeapon -= _kills.HandleEnemyKilledByWeapon;
        combat.OnEnemyInstantKilledByWeapon -= _bridge.HandleEnemyInstantKilledByWeapon;
        combat.OnEnemyExplosionTriggeredByWeapon -= _bridge.HandleEnemyExplosionTriggeredByWeapon;
        combat.OnEnemyCritBonusEffectTriggeredByWeapon -= _bridge.HandleEnemyCritBonusEffectTriggeredByWeapon;
        combat.OnMasteryPoisonEffectTriggeredByWeapon -= _bridge.HandleMasteryPoisonEffectTriggeredByWeapon;
        combat.OnMasteryAdjacentPoisonInstantHitResolved -= _bridge.HandleMasteryAdjacentPoisonInstantHitResolved;
        combat.OnChainFlightResolved -= _bridge.HandleChainFlightResolved;
        combat.OnSpawnedWorldEffectRequested -= HandleSpawnedWorldEffectRequested;
        combat.OnDelayedProjectileProcTriggered -= _bridge.HandleDelayedProjectileProcTriggered;
        combat.OnProjectileBounceProcTriggered -= _bridge.HandleProjectileBounceProcTriggered;
        combat.OnProjectileContinuationProcTriggered -= _bridge.HandleProjectileContinuationProcTriggered;

        var weapons = _run.Weapons;
        weapons.OnMasteryCounterChanged -= _publisher.PublishMasteryCounterChanged;
        weapons.OnMasteryCounterThresholdReached -= _grenades.HandleMasteryCounterThresholdReached;
        weapons.OnMineWalletThresholdCritChanceBonusChanged -= _handleWalletBonusChanged;
        weapons.OnUniqueWeaponDamageBonusChanged -= _publisher.PublishUniqueWeaponDamageBonusChanged;
        weapons.OnWeaponCountDamageBonusChanged -= _publisher.PublishWeaponCountDamageBonusChanged;
        weapons.OnAndroidCritDamageBonusChanged -= _publisher.PublishAndroidCritDamageBonusChanged;
        weapons.OnDamageFlagAuraCritDamageBonusChanged -= _publisher.PublishDamageFlagAuraCritDamageBonusChanged;
        weapons.OnSpeedFlagAuraAttackSpeedBonusChanged -= _publisher.PublishSpeedFlagAuraAttackSpeedBonusChanged;
        weapons.OnDamageFlagAuraDamageBonusChanged -= _publisher.PublishDamageFlagAuraDamageBonusChanged;
        weapons.OnMineAdjacentIncomeBonusChanged -= _publisher.PublishMineAdjacentIncomeBonusChanged;
        weapons.OnAdjacentPoisonOnHitBonusChanged -= _publisher.PublishAdjacentPoisonOnHitBonusChanged;
        weapons.OnAdjacentCorrosionOnHitBonusChanged -= _publisher.PublishAdjacentCorrosionOnHitBonusChanged;
        weapons.OnMarineAdjacentAttackSpeedBonusChanged -= _publisher.PublishMarineAdjacentAttackSpeedBonusChanged;
        weapons.OnSniperAdjacentAttackSpeedBonusChanged -= _publisher.PublishSniperAdjacentAttackSpeedBonusChanged;
        weapons.OnMrBlizzardFieldDamageBonusChanged -= _publisher.PublishMrBlizzardFieldDamageBonusChanged;

        if (_run.Weapons.WeaponMasteryRunContext is { } mastery)
        {
            mastery.OnChargeResetFactionStatusApplied -= _publisher.PublishChargeResetFactionStatusApplied;
            mastery.OnMrBlizzardFieldKillExplosionApplied -= _publisher.PublishMrBlizzardFieldKillExplosionApplied;
        }

        var abilityEffects = _run.AbilityEffects;
        abilityEffects.OnEnemyInstantKilledByAbility -= _bridge.HandleEnemyInstantKilledByAbility;
        if (_kills is not null) abilityEffects.OnEnemyInstantKilledByAbility -= _kills.HandleEnemyKilledByWeapon;
        abilityEffects.OnShotgunTrapBossDamaged -= _bridge.HandleShotgunTrapBossDamaged;
        abilityEffects.OnFirefighterWaveBarrageFinished -= _abilities.HandleFirefighterWaveBarrageFinished;

        var worldEffects = _run.WorldEffects;
        worldEffects.OnEnemyKilledByEffect -= _run.Mastery.HandleEnemyKilledBySpawnedWorldEffect;
        worldEffects.OnEnemyKilledByEffect -= _bridge.HandleEnemyKilledBySpawnedWorldEffect;
        if (_kills is not null) worldEffects.OnEnemyKilledByEffect -= _kills.HandleEnemyKilledBySpawnedWorldEffect;
        worldEffects.OnEffectSpawned -= _run.Mastery.HandleSpawnedWorldEffectSpawned;
        worldEffects.OnEffectExpiredByLifetime -= _run.Mastery.HandleMutantPuddleExpired;
        worldEffects.OnEffectExpiredByLifetime -= _views.WorldEffects.SpawnLifetimeExpiredVfx;
        worldEffects.OnEffectsCleared -= _run.Mastery.HandleSpawnedWorldEffectsCleared;
        worldEffects.OnEffectExploded -= _views.WorldEffects.SpawnExplosionVfx;

        var bosses = _run.BossAbilities;
        bosses.OnBossAbilityTriggered -= _bridge.HandleBossAbilityTriggered;
        bosses.OnBossDisableWeaponProjectileLaunched -= _bridge.HandleBossDisableWeaponProjectileLaunched;
        bosses.OnBossCleanseApplied -= _bridge.HandleBossCleanseApplied;

        var projectiles = _run.Projectiles;
        projectiles.OnProjectileFinished -= _bridge.HandleProjectileFinished;
        projectiles.OnProjectileFinished -= _abilities.HandleAbilityProjectileFinished;
        projectiles.OnProjectileFinished -= _grenades.HandleMasteryMineExpireGrenadeProjectileFinished;
        projectiles.OnProjectileFinished -= _run.Mastery.HandleMutantPuddleProjectileFinished;
        projectiles.OnProjectileMoved -= _bridge.HandleProjectileMoved;

        var weaponViews = _weaponViews;
        weaponViews.OnShootAnimationEvent -= _shots.HandleShootAnimationEvent;
        weaponViews.OnAbilityReleaseAnimationEvent -= _abilities.HandleAbilityReleaseAnimationEvent;
        weaponViews.OnAbilityFinishAnimationEvent -= _abilities.HandleAbilityFinishAnimationEvent;
        weaponViews.OnAbilityAnimationEnded -= _abilities.HandleAbilityAnimationEnded;

        var casts = _run.Abilities;
        casts.OnAbilityCastStarted -= _abilities.HandleAbilityCastStarted;
        casts.OnAbilityActivated -= _abilities.HandleAbilityActivated;
        casts.OnAbilityActiveEnded -= _abilities.HandleAbilityActiveEnded;
        casts.OnAbilityCastFinished -= _abilities.HandleAbilityCastFinished;

        var battle = _run.Battle;
        battle.OnBaseHpChanged -= HandleBaseHpChanged;
        battle.OnEnemyDied -= HandleEnemyDied;
        battle.OnEnemyAttackedBase -= _bridge.HandleEnemyAttackedBase;
        battle.OnDamageApplied -= _publisher.PublishDamageApplied;

        var field = _views.EnemyField;
        field.OnEnemyAnimationCallback -= _run.BossAbilities.HandleAnimationCallback;

        _run.Combat.BindPresentationCallbacks(null, null, null);
        _run.FieldEffects.BindPresentationCallbacks(null, null, null);
        _run.WorldEffects.BindPresentationCallbacks(null, null, null);
        _run.WorldEffects.BindHpBarDamageFeedbackCallback(null);
        _run.AbilityEffects.BindPresentationCallbacks(null, null);
        _run.AbilityEffects.BindHpBarDamageFeedbackCallback(null);
    }

    private void HandleSpawnedWorldEffectRequested(WeaponRuntime weapon, Vector3 worldPosition) =>
        _run.WorldEffects.Spawn(weapon, worldPosition);

    private void HandleBaseHpChanged(float previous, float current)
    {
        _run.Weapons.RefreshDerivedCombatState();
        if (current < previous) _hud.PlayBaseDamageFlash();
    }

    private void HandleEnemyDied(EnemyRuntime enemy) => _run.FieldEffects.HandleEnemyDied(enemy, _run.Battle);
}
