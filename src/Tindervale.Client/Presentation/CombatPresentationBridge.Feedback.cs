/*
 * Passes combat events on to what the player sees and hears: flashes and bursts on placed weapons,
 * mastery counters, damage numbers, kill effects, chain lightning, the shotgun's trap and boss
 * abilities. Handlers that need a weapon, an enemy or a position look it up first and drop the
 * event quietly if it cannot be found. Kills go through TryHearKill, which plays the sound and
 * finds the place for the effect. Counters meet in ShowAttachedMasteryCounter, and bolts are built
 * in one shared list of points that BeginBolt starts afresh.
 */
using System.Numerics;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Presentation;

// What the field and the backpack show of hits, kills, counters and abilities.
public sealed partial class CombatPresentationBridge
{
    /// <summary>The mastery effect without which the marine's counter never shows as full.</summary>
    private const string MarineFullChargeEffectId = "marine-10";

    /// <summary>
    /// Reused for each bolt, by SendBolt and HandleChainFlightResolved alike. BeginBolt must run
    /// before points are added, or the new bolt would carry on from the end of the last one.
    /// </summary>
    private readonly List<Vector3> _chainFlightPoints = [];

    /// <summary>
    /// An empty id means that there is no placed weapon to flash and is ignored; null is not
    /// allowed, as its length is read.
    /// </summary>
    public void HandleWeaponFiredFeedback(string weaponRuntimeId)
    {
        if (weaponRuntimeId.Length > 0) PlacedItems.TryFlashItem(weaponRuntimeId, _weaponFlashDuration);
    }

    public void SetTomahawkMasteryWindActive(string weaponRuntimeId, bool isActive)
    {
        if (weaponRuntimeId.Length > 0) PlacedItems.TrySetTomahawkMasteryWind(weaponRuntimeId, isActive);
    }

    public void HandleIcemanChargeResetFrostbite(string weaponRuntimeId)
    {
        if (weaponRuntimeId.Length > 0) PlacedItems.TryPlayIcemanMasterySnowBurst(weaponRuntimeId);
    }

    /// <summary>
    /// This counter comes without a maximum, so it is passed on as not full, whatever its value.
    /// </summary>
    public void HandleIcemanMasteryCounterChanged(string weaponRuntimeId, int value) =>
        ShowAttachedMasteryCounter(weaponRuntimeId, value);

    public void HandleMutantMasteryPuddleCounterChanged(string weaponRuntimeId, int value) =>
        ShowAttachedMasteryCounter(weaponRuntimeId, value);

    public void HandleShotgunMasteryCounterChanged(string weaponRuntimeId, int value) =>
        ShowAttachedMasteryCounter(weaponRuntimeId, value);

    public void HandleMrBlizzardMasteryCounterChanged(string weaponRuntimeId, int value) =>
        ShowAttachedMasteryCounter(weaponRuntimeId, value);

    public void HandleSpeedFlagMasteryCounterChanged(string weaponRuntimeId, int value) =>
        ShowAttachedMasteryCounter(weaponRuntimeId, value);

    public void HandleDamageFlagMasteryCounterChanged(string weaponRuntimeId, int value) =>
        ShowAttachedMasteryCounter(weaponRuntimeId, value);

    public void HandleMolotovMasteryCounterChanged(string weaponRuntimeId, int value) =>
        ShowAttachedMasteryCounter(weaponRuntimeId, value);

    public void HandleTomahawkMasteryCounterChanged(string weaponRuntimeId, int value) =>
        ShowAttachedMasteryCounter(weaponRuntimeId, value);

    /// <summary>
    /// Without the test for a positive maximum, a counter at 0 of 0 would show as full.
    /// </summary>
    public void HandleAndroidMasteryCounterChanged(string weaponRuntimeId, int value, int maximum) =>
        ShowAttachedMasteryCounter(weaponRuntimeId, value, maximum > 0 && value >= maximum);

    /// <summary>
    /// Reaching the maximum is not enough here: the weapon must be known to the runtime service and
    /// have its mastery effect unlocked in the current run. If the service or the run context is
    /// missing, the counter still shows its value, but not as full.
    /// </summary>
    public void HandleMarineMasteryCounterChanged(string weaponRuntimeId, int value, int maximum) => ShowAttachedMasteryCounter(
        weaponRuntimeId, value,
        maximum > 0 && value >= maximum && _weaponRuntimeService is not null
        && _weaponRuntimeService.TryGetRuntime(weaponRuntimeId, out var weapon)
        && _weaponRuntimeService.WeaponMasteryRunContext?.Snapshot.IsEffectUnlocked(weapon.WeaponId, MarineFullChargeEffectId) == true);

    public void PlayMolotovMasteryCounterBounce(string weaponRuntimeId) => _masteryCounterPresenter?.PlayBounce(weaponRuntimeId);

    /// <summary>Attaches the mastery counters to the weapons' views again, since those may have been recreated.</summary>
    public void SyncMasteryCounterAttachments() => _masteryCounterPresenter?.SyncAttachedAnchors(FindChargeCounterAnchor);

    /// <summary>
    /// The same as the method below with the health bar's feedback turned off.
    /// </summary>
    public void HandleEnemyDamagedDetailed(EnemyRuntime enemy, int damage, bool isCritical) =>
        _enemyFieldPresenter.HandleEnemyDamagedWithHpBarDamageFeedback(enemy, damage, isCritical, false);

    public void HandleEnemyDamagedWithHpBarDamageFeedback(EnemyRuntime enemy, int damage, bool isCritical, bool playHpBarFeedback) =>
        _enemyFieldPresenter.HandleEnemyDamagedWithHpBarDamageFeedback(enemy, damage, isCritical, playHpBarFeedback);

    public void HandleDamageTooltipRequested(DamageTooltipRequest request)
    {
        if (_damageTooltipPresenter is null) return;
        var enemy = request.TargetEnemy;
        // The enemy in the request comes first, and it may be dead already. The search by runtime
        // id finds only living enemies, so a killing blow that names its target by id alone gets
        // no number.
        if (enemy is null && !TryGetAliveEnemy(request.TargetRuntimeId, out enemy)) return;
        if (TryResolveDamageTooltipWorldPosition(enemy, out var place)) _damageTooltipPresenter.Show(request, place);
    }

    /// <summary>
    /// The number appears at the enemy that attacks, not at the base.
    /// </summary>
    public void HandleEnemyAttackedBase(EnemyRuntime enemy, float damage)
    {
        if (_damageTooltipPresenter is not null && TryResolveDamageTooltipWorldPosition(enemy, out var place))
            _damageTooltipPresenter.ShowBaseAttackDamage(damage, place);
    }

    public void HandleEnemyKilledByWeapon(WeaponRuntime? weapon, EnemyRuntime? enemy)
    {
        // TryHearKill returns false for a missing weapon, which is why the weapon can be used here
        // without another check.
        if (TryHearKill(weapon, enemy, out var place)) _projectilePresenter.SpawnKillVfx(weapon!.WeaponId, place);
    }

    public void HandleEnemyInstantKilledByWeapon(WeaponRuntime? weapon, EnemyRuntime? enemy)
    {
        if (TryHearKill(weapon, enemy, out var place)) _projectilePresenter.SpawnInstantKillVfx(weapon!.WeaponId, place);
    }

    public void HandleEnemyExplosionTriggeredByWeapon(WeaponRuntime? weapon, EnemyRuntime? enemy)
    {
        if (TryHearKill(weapon, enemy, out var place)) _projectilePresenter.SpawnExplosionOnKillVfx(weapon!.WeaponId, place);
    }

    public void HandleEnemyCritBonusEffectTriggeredByWeapon(WeaponRuntime? weapon, EnemyRuntime? enemy)
    {
        if (TryHearKill(weapon, enemy, out var place)) _projectilePresenter.SpawnPerkCritBonusHitVfx(weapon!.WeaponId, place);
    }

    /// <summary>
    /// Poison taking hold is not a kill, so this asks for the position directly and plays no kill
    /// sound.
    /// </summary>
    public void HandleMasteryPoisonEffectTriggeredByWeapon(WeaponRuntime? weapon, EnemyRuntime? enemy)
    {
        if (weapon is not null && TryGetEnemyWorldPosition(enemy, out var place))
            _projectilePresenter.SpawnMasteryPoisonProcVfx(weapon.WeaponId, place);
    }

    /// <summary>
    /// The killer is an effect left in the world instead of a weapon, but it carries the weapon id
    /// by which the kill effect is chosen.
    /// </summary>
    public void HandleEnemyKilledBySpawnedWorldEffect(SpawnedWorldEffectRuntime? effect, EnemyRuntime? enemy)
    {
        if (TryHearKill(effect, enemy, out var place)) _projectilePresenter.SpawnKillVfx(effect!.WeaponId, place);
    }

    /// <summary>
    /// The position comes from the caller, so the effect does not depend on the enemy still having
    /// a view.
    /// </summary>
    public void HandleMasteryAdjacentPoisonInstantHitResolved(WeaponRuntime? weapon, Vector3 targetWorldPosition, bool poisonApplied)
    {
        if (weapon is null) return;
        _projectilePresenter.SpawnShamanAdjacentPoisonInstantHitVfx(
            weapon.WeaponId, targetWorldPosition, weapon.UsePerkHitFx, HasMasteryPoison(weapon), poisonApplied);
    }

    /// <summary>
    /// Only the runtime id is given, so the service supplies the weapon id that the effect needs.
    /// The explosion is placed at the centre of the weapon's field, not at the enemy that died.
    /// </summary>
    public void HandleMrBlizzardFieldKillExplosion(string weaponRuntimeId)
    {
        if (_weaponRuntimeService is not null && _weaponRuntimeService.TryGetRuntime(weaponRuntimeId, out var weapon)
            && !string.IsNullOrEmpty(weapon.WeaponId) && _enemyFieldPresenter.TryGetFieldEffectWorldCenter(weaponRuntimeId, out var center))
            _projectilePresenter.SpawnExplosionOnKillVfx(weapon.WeaponId, center);
    }

    /// <summary>Sends a bolt along the enemies that a chain has hit.</summary>
    public void HandleChainFlightResolved(WeaponRuntime? weapon, EnemyRuntime? first, IReadOnlyList<EnemyRuntime>? chain)
    {
        // Without a place for the first enemy the bolt has no start, so nothing is drawn.
        if (weapon is null || first is null || chain is not { Count: > 0 } || !TryGetEnemyWorldPosition(first, out var place)) return;
        BeginBolt(place);
        for (var i = 0; i < chain.Count; i++)
        {
            // An enemy without a position is left out and the bolt runs straight on to the next.
            // For a first enemy A and a chain of B and C the points are A, A, B, C; without a
            // place for B they are A, A, C.
            if (TryGetEnemyWorldPosition(chain[i], out place)) _chainFlightPoints.Add(place);
        }

        _projectilePresenter.SpawnChainFlightVfx(weapon.WeaponId, _chainFlightPoints);
    }

    public void HandleEnemyInstantKilledByAbility(WeaponRuntime? weapon, EnemyRuntime? enemy)
    {
        // The trap's own animation comes on top of the usual sound and effect of an instant kill,
        // which follow for other weapons as well.
        if (IsShotgun(weapon)) _enemyFieldPresenter.PlayShotgunTrapInstaKill(weapon!.RuntimeId);
        HandleEnemyInstantKilledByWeapon(weapon, enemy);
    }

    public void HandleShotgunTrapBossDamaged(WeaponRuntime? weapon, EnemyRuntime? enemy)
    {
        // Damage to ordinary enemies is ignored; the trap reacts in this way only to a boss.
        if (weapon is not null && enemy is { IsBoss: true }) _enemyFieldPresenter.PlayShotgunTrapBossDamage(weapon.RuntimeId);
    }

    public void SetShotgunTrapAbilityActive(WeaponRuntime? weapon, bool isActive)
    {
        if (IsShotgun(weapon)) _enemyFieldPresenter.SetShotgunTrapAbilityActive(weapon!.RuntimeId, isActive);
    }

    /// <summary>Ends what is shown over the backpack as long as an ability lasts. Call it if no ability will report its own end.</summary>
    public void ReleaseHeldAbilityVfx() => _projectilePresenter.ReleaseHeldVfx();

    public void RenderFieldEffects(IReadOnlyList<EnemyFieldEffectRuntime> effects) => _enemyFieldPresenter.RenderFieldEffects(effects);

    public void HandleEnemyElectrified(EnemyRuntime enemy) => _enemyFieldPresenter.PlayElectrifiedTrigger(enemy);

    public void HandleBossCleanseApplied(EnemyRuntime enemy) => _enemyFieldPresenter.SyncEnemyRuntimeStateAfterCleanse(enemy);

    public void HandleBossAbilityTriggered(EnemyRuntime? enemy, string? triggerName)
    {
        if (enemy is null || string.IsNullOrWhiteSpace(triggerName)) return;
        // The sound follows from the type of the ability, while the trigger name only selects the
        // animation. An ability without a sound still plays its animation.
        if (SoundOf(enemy.BossAbilityConfig.abilityType) is { } sound) _audioService.PlaySfx(sound);
        _enemyFieldPresenter.PlayBossAbilityTrigger(enemy, triggerName);
    }

    /// <summary>
    /// A missing weapon gives a null id, which does not match, so callers can use the weapon after
    /// a true result.
    /// </summary>
    private static bool IsShotgun(WeaponRuntime? weapon) =>
        string.Equals(weapon?.WeaponId, GameConstants.WeaponIds.Shotgun, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Null means that the ability is silent. Two types share one sound, and any type not listed
    /// here falls to null.
    /// </summary>
    private static ESound? SoundOf(BossAbilityType ability) => ability switch
    {
        BossAbilityType.Summoner => ESound.Battle_BossNippySkill,
        BossAbilityType.DisableWeapon => ESound.Battle_BossZombieKongSkill,
        BossAbilityType.PassiveCycle or BossAbilityType.CleanseNegativeEffects => ESound.Battle_BossHypnoSkill,
        BossAbilityType.SpeedBoost => ESound.Battle_BossSumoSkill_Slam,
        _ => null,
    };

    /// <summary>Plays the sound of a kill. Returns true if there is also a position for its effect.</summary>
    private bool TryHearKill(object? killer, EnemyRuntime? enemy, out Vector3 place)
    {
        place = Vector3.Zero;
        if (killer is null || enemy is null) return false;
        // The sound comes before the search for a position, so a kill is heard even if the enemy's
        // view is gone and no effect can be shown.
        _audioService.PlaySfx(enemy.IsBoss ? ESound.Battle_DestroyBoss : ESound.Battle_DestroyEnemy);
        return TryGetEnemyWorldPosition(enemy, out place);
    }

    /// <summary>Sends a bolt from the weapon to the enemy that it hits.</summary>
    private void SendBolt(WeaponRuntime weapon, Vector3 place)
    {
        // A weapon without a known muzzle sends no bolt. Otherwise the points are muzzle, muzzle,
        // target.
        if (!TryGetProjectileSpawnWorldPosition(weapon, out var muzzle)) return;
        BeginBolt(muzzle);
        _chainFlightPoints.Add(place);
        _projectilePresenter.SpawnChainFlightVfx(weapon.WeaponId, _chainFlightPoints);
    }

    /// <summary>Lightning is drawn from where it is first seen, so its flight waits there for a frame.</summary>
    private void BeginBolt(Vector3 start)
    {
        _chainFlightPoints.Clear();
        // The start is added twice on purpose: the first stretch has no length, and that is what
        // holds the bolt in place. With a single point it would set off at once.
        _chainFlightPoints.Add(start);
        _chainFlightPoints.Add(start);
    }

    private void ShowAttachedMasteryCounter(string weaponRuntimeId, int value, bool isAtMaximum = false)
    {
        if (_masteryCounterPresenter is null || weaponRuntimeId.Length == 0) return;
        // The weapon id stays null if the service is missing or does not know the weapon; the
        // counter is set all the same.
        string? weaponId = null;
        if (_weaponRuntimeService is not null && _weaponRuntimeService.TryGetRuntime(weaponRuntimeId, out var weapon)) weaponId = weapon.WeaponId;
        _masteryCounterPresenter.SetAttachedValue(weaponRuntimeId, value, FindChargeCounterAnchor(weaponRuntimeId), weaponId, isAtMaximum);
    }

    /// <summary>
    /// Null tells the counter's presenter that the weapon has no anchor at the moment.
    /// </summary>
    private Transform? FindChargeCounterAnchor(string weaponRuntimeId) =>
        PlacedItems.TryGetChargeCounterAnchor(weaponRuntimeId, out var anchor) ? anchor : null;
}
