/*
 * Carries a weapon's ability from the start of its cast to its end and keeps the rules, the views
 * and the board in step. Animation events go in through the release, finish and ended handlers,
 * which only pass them to the ability service; the started, activated, active-ended and
 * cast-finished handlers carry out what follows from each step. The cast token travels through the
 * steps so that they refer to the same cast. What one step switches on, a later one has to switch
 * off: the cast's own state ends with the cast, that of the coils and the held effect with the
 * active phase.
 */
using Tindervale.Client.Hud;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Client.Run;

/// <summary>
/// Takes the weapons' abilities through their steps: animation events mark the release and the end of a cast, the
/// effects follow, and the board is brought in line with what they did to it.
/// </summary>
internal sealed class AbilityCastController
{
    private readonly CombatServices _run;
    private readonly BattlefieldViews _views;
    private readonly BackpackPlacedItemsPresenter _weaponViews;
    private readonly IBattleHud _hud;
    private readonly CombatRuntimeRebuildCoordinator _rebuildCoordinator;
    private readonly AbilitySlowMotion _slowMotion;
    /// <summary>
    /// Receives the weapon's id, not its runtime id, and is not called when that id is blank.
    /// </summary>
    private readonly Action<string> _reportCooldownStarted;

    public AbilityCastController(
        CombatServices run, BattlefieldViews views, BackpackPlacedItemsPresenter weaponViews, IBattleHud hud,
        CombatRuntimeRebuildCoordinator rebuildCoordinator, AbilitySlowMotion slowMotion, Action<string> reportCooldownStarted)
    {
        _run = run;
        _views = views;
        _weaponViews = weaponViews;
        _hud = hud;
        _rebuildCoordinator = rebuildCoordinator;
        _slowMotion = slowMotion;
        _reportCooldownStarted = reportCooldownStarted;
    }

    /// <summary>
    /// Sets up everything that lasts for the cast: mastery, presentation states, captured targets
    /// and slow motion. A weapon without an active ability is ignored.
    /// </summary>
    public void HandleAbilityCastStarted(WeaponRuntime runtime, long castToken)
    {
        if (!runtime.HasActiveAbility) return;
        if (!string.IsNullOrWhiteSpace(runtime.WeaponId)) _reportCooldownStarted(runtime.WeaponId);
        _run.Mastery.HandleAbilityCastStarted(runtime, castToken);
        // Set for any weapon with an ability and cleared again in HandleAbilityCastFinished.
        _views.Bridge.SetShotgunTrapAbilityActive(runtime, true);
        if (HasSnowflakes(runtime)) _views.WorldEffects.EnableTomahawkMasterySnowflakes(runtime.RuntimeId);
        _hud.PlayAbilityCastStartedSpawn();
        // The targets are taken now, under the cast's token, and not when the ability is released,
        // by which time the enemies may have moved.
        _run.AbilityEffects.CaptureCastTargets(runtime, castToken, _run.Battle);

        var trigger = runtime.ActiveAbility.AnimationHooks?.startTrigger;
        _weaponViews.TryPlayAbilityAnimation(runtime.RuntimeId, trigger);
        _weaponViews.TrySetAbilityPresentationState(runtime.RuntimeId, true);
        // The engineer's coils play the same start trigger as the engineer. Their state is the
        // external one, which HandleAbilityActiveEnded clears, while the weapon's own lasts until
        // the cast is finished.
        foreach (var coil in CoilsOf(runtime))
        {
            _weaponViews.TryPlayAbilityAnimation(coil.RuntimeId, trigger);
            _weaponViews.TrySetExternalAbilityPresentationState(coil.RuntimeId, true);
        }

        _slowMotion.Start();
    }

    /// <summary>
    /// Applies the ability's effect and then brings everything that depends on it up to date. The
    /// spawning methods are handed over as delegates, so the effect service can create projectiles
    /// and waves through the bridge.
    /// </summary>
    public void HandleAbilityActivated(WeaponRuntime runtime, long castToken)
    {
        var isEngineer = WeaponActiveAbilityEffectService.IsEngineerCoilOverdriveAbility(runtime);
        // The batch has to be open before the effect runs and is closed by CompleteCoilLabels
        // after it, when the coils it has summoned are among the runtimes.
        if (isEngineer) _views.Bridge.BeginWeaponCountDamageBonusBatch();
        var hasChangedBoard = _run.AbilityEffects.HandleAbilityActivated(
            runtime, castToken, _run.Battle,
            _views.Bridge.TrySpawnAbilityProjectile,
            weapon => _views.Bridge.TrySpawnFirefighterAbilityVerticalWave(weapon, _run.Combat.ResolveBaseShotDamage(weapon)),
            _views.Bridge.TrySpawnAbilityProjectile,
            _views.Bridge.TrySpawnAbilityProjectile,
            _views.Bridge.TryGetPathWorldPositionAtNormalizedPath,
            _run.Weapons, _run.FieldEffects);
        if (isEngineer) CompleteCoilLabels(runtime);

        // The board comes first, because the steps after it read the weapons as the ability has
        // left them.
        RefreshAfterAbilityRuntimeMutation(hasChangedBoard, scheduleTemporaryAttackUnlock: true);
        SetCoilDurationBool(runtime, true);
        RefreshEnemyFieldEffects();
        ShowEffects(runtime);
    }

    /// <summary>
    /// Undoes what lasted for the active phase: the held effect, the coils' state and their
    /// duration flag. The weapon's own state is left to HandleAbilityCastFinished.
    /// </summary>
    public void HandleAbilityActiveEnded(WeaponRuntime runtime, long castToken)
    {
        var hasChangedBoard = _run.AbilityEffects.HandleAbilityActiveEnded(runtime, castToken, _run.Weapons);
        _views.Projectiles.ReleaseAbilityCastFinishedPlayerFieldVfx(runtime.RuntimeId);
        foreach (var coil in CoilsOf(runtime)) _weaponViews.TrySetExternalAbilityPresentationState(coil.RuntimeId, false);
        // Uses the same refresh as the activation, but without scheduling an unlock of temporary
        // attacks.
        RefreshAfterAbilityRuntimeMutation(hasChangedBoard, scheduleTemporaryAttackUnlock: false);
        SetCoilDurationBool(runtime, false);
        RefreshEnemyFieldEffects();
    }

    public void HandleAbilityCastFinished(WeaponRuntime runtime, long castToken)
    {
        // The weapon can attack again, and an ability without a duration has just ended.
        _run.Weapons.RefreshDerivedCombatState();
        _weaponViews.TrySetAbilityPresentationState(runtime.RuntimeId, false);
        _views.Bridge.SetShotgunTrapAbilityActive(runtime, false);
    }

    /// <summary>
    /// Only forwards the event; the effect itself follows in HandleAbilityActivated.
    /// </summary>
    public void HandleAbilityReleaseAnimationEvent(string runtimeId, long castToken) =>
        _run.Abilities.HandleAbilityReleaseEvent(runtimeId, castToken, _run.Weapons);

    public void HandleAbilityFinishAnimationEvent(string runtimeId, long castToken) =>
        _run.Abilities.HandleAbilityFinishEvent(runtimeId, castToken, _run.Weapons);

    /// <summary>Releases and finishes a cast whose animation ended without raising its events.</summary>
    public void HandleAbilityAnimationEnded(string runtimeId, long castToken)
    {
        // The release may start the firefighter's waves, whose last one ends the cast.
        _run.Abilities.HandleAbilityReleaseEvent(runtimeId, castToken, _run.Weapons);
        // Looked up after the release, so that the check for a running barrage also sees waves
        // which the release has just started.
        _run.Weapons.TryGetRuntime(runtimeId, out var runtime);
        _run.Abilities.HandleAbilityAnimationEnded(
            runtimeId, castToken, _run.Weapons, _run.AbilityEffects.HasRunningFirefighterWaveBarrage(runtime, castToken));
    }

    /// <summary>The firefighter's cast lasts until its last wave, not until its animation is over.</summary>
    public void HandleFirefighterWaveBarrageFinished(WeaponRuntime runtime, long castToken) =>
        _run.Abilities.HandleAbilityFinishEvent(runtime.RuntimeId, castToken, _run.Weapons);

    /// <summary>Spawns the area effect of an ability's projectile where it lands.</summary>
    public void HandleAbilityProjectileFinished(ProjectileRuntime projectile)
    {
        // The order of the checks matters: only an impact with the right payload uses up the
        // projectile's registration, and it is used up even if the weapon is no longer there.
        if (projectile is not { FinishReason: ProjectileFinishReason.Impact, PayloadType: ProjectilePayloadType.AbilitySpawnedWorldEffect }
            || !_run.AbilityEffects.ConsumeAbilitySpawnedWorldEffectProjectile(projectile.RuntimeId)
            || !_run.Weapons.TryGetRuntime(projectile.SourceWeaponRuntimeId, out var weapon)) return;

        // The mutant's puddles lie side by side; any other weapon has one area at a time.
        var isMutant = WeaponActiveAbilityEffectService.IsMutantAcidMassBarrageAbility(weapon);
        // The mutant passes its applied effect on to the puddle and leaves earlier ones in place;
        // any other weapon passes None and replaces its earlier area.
        _run.WorldEffects.SpawnAbilityAreaDamageEffect(
            weapon, projectile.Position, weapon.ActiveAbility.SpawnedWorldEffectStats,
            isMutant ? weapon.SpawnedWorldEffectAppliedEffectType : WeaponAppliedEffectType.None, replacesEarlier: !isMutant);
    }

    /// <summary>
    /// Comparing the summoner keeps the coils of two engineers apart. An engineer with a blank
    /// summoned id has none, even if a weapon's id is blank as well.
    /// </summary>
    private static bool IsCoilOf(WeaponRuntime weapon, WeaponRuntime engineer) =>
        weapon.IsTemporaryBattleWeapon && !string.IsNullOrWhiteSpace(engineer.BattleSummonedWeaponId)
        && weapon.WeaponId == engineer.BattleSummonedWeaponId && weapon.SummonerRuntimeId == engineer.RuntimeId;

    /// <summary>
    /// The comparison with true turns a missing mastery context into "no snowflakes".
    /// </summary>
    private bool HasSnowflakes(WeaponRuntime runtime) =>
        string.Equals(runtime.WeaponId, GameConstants.WeaponIds.Tomahawk, StringComparison.OrdinalIgnoreCase)
        && _run.Weapons.WeaponMasteryRunContext?.Snapshot.TryFindUnlockedEffect(
            runtime.WeaponId, WeaponMasteryEffectType.AbilityAreaSlow, static _ => true, out _) == true;

    /// <summary>Shows the ability where it acts, in the moment in which it does: later it would look like a second one.</summary>
    private void ShowEffects(WeaponRuntime runtime)
    {
        // Without a position for the centre of the field this effect is left out, but the one over
        // the backpack still follows.
        if (_views.EnemyField.TryGetWorldPosition(BattlefieldViews.FieldCenter, out var field))
            _views.Projectiles.SpawnAbilityCastFinishedVfx(runtime.WeaponId, field);

        var backpack = _weaponViews.GridView.GetGridCenterWorldPosition();
        // An effect is held only while the ability is active, since HandleAbilityActiveEnded is
        // what releases it. An ability without an active phase gets the effect that is merely
        // spawned.
        if (runtime.ActiveAbility is { AnimationHooks.holdSkillCastFinishedPlayerFieldVfxWhileActive: true, State.IsActive: true })
            _views.Projectiles.HoldAbilityCastFinishedPlayerFieldVfx(runtime.RuntimeId, runtime.WeaponId, backpack);
        else _views.Projectiles.SpawnAbilityCastFinishedPlayerFieldVfx(runtime.WeaponId, backpack);
    }

    /// <summary>Returns the coils that an engineer has summoned; empty for any other weapon.</summary>
    private List<WeaponRuntime> CoilsOf(WeaponRuntime engineer)
    {
        // Collected anew at each call, because activating or ending an ability can change which
        // coils exist.
        var coils = new List<WeaponRuntime>();
        if (!WeaponActiveAbilityEffectService.IsEngineerCoilOverdriveAbility(engineer)) return coils;
        foreach (var weapon in _run.Weapons.Runtimes)
        {
            if (IsCoilOf(weapon, engineer)) coils.Add(weapon);
        }

        return coils;
    }

    /// <summary>
    /// The name of the flag comes from the engineer's ability, not from the coil's own.
    /// </summary>
    private void SetCoilDurationBool(WeaponRuntime engineer, bool isActive)
    {
        foreach (var coil in CoilsOf(engineer))
        {
            _weaponViews.TrySetExternalAbilityDurationBool(
                coil.RuntimeId, engineer.ActiveAbility.AnimationHooks?.durationBoolName, isActive);
        }
    }

    /// <summary>
    /// Matches by weapon id alone, which is wider than IsCoilOf: a weapon of the same kind that
    /// this engineer did not summon is tracked as well. The batch is closed even if none was found.
    /// </summary>
    private void CompleteCoilLabels(WeaponRuntime engineer)
    {
        foreach (var weapon in _run.Weapons.Runtimes)
        {
            if (weapon.WeaponId == engineer.BattleSummonedWeaponId)
                _views.Bridge.TrackWeaponCountDamageBonusBatchRuntime(weapon.RuntimeId);
        }

        _views.Bridge.CompleteWeaponCountDamageBonusBatch();
    }

    /// <summary>
    /// If temporary weapons came or went, the coordinator rebuilds the state and nothing more is
    /// done here. Otherwise it is enough to recompute the derived values and then draw the auras
    /// from them. The unlock flag matters only in the first case.
    /// </summary>
    private void RefreshAfterAbilityRuntimeMutation(bool temporaryBattlePlacementsChanged, bool scheduleTemporaryAttackUnlock)
    {
        if (temporaryBattlePlacementsChanged)
        {
            _rebuildCoordinator.RefreshTemporaryBattleRuntimeState(scheduleTemporaryAttackUnlock);
            return;
        }

        _run.Weapons.RefreshDerivedCombatState();
        _weaponViews.SetAuraBuffVisuals(_run.Weapons.Runtimes);
    }

    /// <summary>
    /// The modifiers are recomputed before drawing, because the field is drawn from the effects
    /// they change.
    /// </summary>
    private void RefreshEnemyFieldEffects()
    {
        _run.FieldEffects.RefreshActiveAbilityModifiers(_run.Weapons.Runtimes);
        _views.EnemyField.RenderFieldEffects(_run.FieldEffects.Runtimes);
    }
}
