/*
 * Runs a run's combat in two halves around the battle's own step. TickBeforeBattle advances stuns,
 * abilities and bosses; TickAfterBattle compares the battle's state with the last one, resets
 * weapons and abilities when a wave starts or preparation begins, and then fires weapons, moves
 * projectiles and ticks effects. Both halves share the wave start gate, which is set in the second
 * half and read by the first in the next frame. BindCombatServices has to come first, since
 * without services both halves return at once.
 */
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Client.Run;

/// <summary>
/// The steps of a combat frame before and after the battle's own. At the start of a wave it holds the weapons back for a
/// moment: then no attack begins and no status, field or puddle works, while what is in the air flies on.
/// </summary>
public sealed class CombatTickCoordinator
{
    private readonly BackpackPlacedItemsPresenter _placedItemsPresenter;
    private readonly CombatPresentationBridge _combatPresentationBridge;
    private readonly CombatSubTickScheduler _subTickScheduler;
    private readonly Action _beginBattleSummonSequence;
    private readonly Action<float> _tickBattleSummonSequence;
    private readonly Action _clearBattleSummonedWeapons;
    private readonly Action _refreshCombatContributionState;
    private readonly WeaponAim _weaponAim;
    /// <summary>
    /// Never negative; 0 means that a wave starts without holding the weapons back.
    /// </summary>
    private readonly float _waveStartAttackDelay;

    // PERF: cached delegates, passed to combat every frame.
    private readonly ProjectileTargetPositionResolver _projectileTargetResolver;
    private readonly ProjectilePredictedTargetPositionResolver _projectilePredictedTargetResolver;
    private readonly EnemyWorldPositionResolver _enemyPositionResolver;

    private CombatServices? _services;

    /// <summary>
    /// The battle's state in the last frame. Most waves end within combat's own step, so that the state at the start of the
    /// next frame does not show the change.
    /// </summary>
    private BattleState _lastState;

    private bool _isCombatGateClosed;
    private float _combatGateRemaining;

    /// <summary>The delta by which weapons advance: 0 while they are held back.</summary>
    private float _combatTickDeltaTime;

    public CombatTickCoordinator(
        BackpackPlacedItemsPresenter placedItemsPresenter, CombatPresentationBridge combatPresentationBridge,
        CombatSubTickScheduler subTickScheduler, Action beginBattleSummonSequence, Action<float> tickBattleSummonSequence,
        Action clearBattleSummonedWeapons, Action refreshCombatContributionState, float waveStartAttackDelay)
    {
        ArgumentNullException.ThrowIfNull(placedItemsPresenter);
        ArgumentNullException.ThrowIfNull(combatPresentationBridge);
        ArgumentNullException.ThrowIfNull(subTickScheduler);
        ArgumentNullException.ThrowIfNull(beginBattleSummonSequence);
        ArgumentNullException.ThrowIfNull(tickBattleSummonSequence);
        ArgumentNullException.ThrowIfNull(clearBattleSummonedWeapons);
        ArgumentNullException.ThrowIfNull(refreshCombatContributionState);
        _placedItemsPresenter = placedItemsPresenter;
        _combatPresentationBridge = combatPresentationBridge;
        _subTickScheduler = subTickScheduler;
        _beginBattleSummonSequence = beginBattleSummonSequence;
        _tickBattleSummonSequence = tickBattleSummonSequence;
        _clearBattleSummonedWeapons = clearBattleSummonedWeapons;
        _refreshCombatContributionState = refreshCombatContributionState;
        _weaponAim = new WeaponAim(placedItemsPresenter, combatPresentationBridge);
        _waveStartAttackDelay = MathF.Max(0f, waveStartAttackDelay);
        _projectileTargetResolver = combatPresentationBridge.TryGetProjectileTargetWorldPosition;
        _projectilePredictedTargetResolver = combatPresentationBridge.TryGetProjectilePredictedTargetWorldPosition;
        _enemyPositionResolver = combatPresentationBridge.TryGetEnemyCombatWorldPosition;
    }

    public void BindCombatServices(CombatServices services)
    {
        _services = services;
        // Taking over the current state keeps the first tick from mistaking a battle already under
        // way for the start of a wave.
        _lastState = services.Battle.State;
    }

    /// <summary>
    /// Opens the gate and empties the scheduler, so nothing held back or queued in this run reaches
    /// the next one.
    /// </summary>
    public void UnbindCombatServices()
    {
        _services = null;
        OpenGate();
        _subTickScheduler.Clear();
    }

    public void TickBeforeBattle(float deltaTime)
    {
        if (_services is not { } run) return;
        var isFighting = run.Battle.State == BattleState.Battle;
        // Stuns run down in any state and also behind the closed gate. The costlier refresh
        // follows only when the tick reports a change.
        if (run.Weapons.TickStuns(deltaTime)) _refreshCombatContributionState();
        if (isFighting) run.Abilities.Tick(deltaTime, run.Weapons.Runtimes);
        run.AbilityEffects.Tick(deltaTime);
        // Bosses wait behind the gate like the weapons, whereas the ability timers above have
        // already advanced by the full delta.
        if (!isFighting || _isCombatGateClosed) return;
        run.BossAbilities.Tick(run.Battle, run.Weapons.Runtimes, deltaTime);
        run.Battle.TryCompleteActiveWaveIfReady();
    }

    public void TickAfterBattle(BattleState currentState, float deltaTime)
    {
        if (_services is not { } run) return;
        var previousState = _lastState;
        // Stored before Fight. If the wave ends in there, this still says Battle, and the next
        // call sees the change and runs the resets.
        _lastState = currentState;
        _combatTickDeltaTime = MathF.Max(0f, deltaTime);
        // Has to precede the weapon tick, because it may lower the delta that the weapons and the
        // summon sequence use.
        TickWaveStartCombatGate(previousState, currentState, deltaTime);
        TickWeaponRuntimes(run, previousState, currentState);
        if (currentState == BattleState.Battle) Fight(run, deltaTime);
        else
        {
            // Repeated in each frame outside battle, so no projectile, world effect or queued
            // sub-tick is left for the next wave.
            run.Projectiles.Clear();
            run.WorldEffects.Clear();
            _subTickScheduler.Clear();
        }

        _weaponAim.Update(run);
    }

    /// <summary>One step of combat. Scheduled shots are resolved twice, so that those without a delay leave in the same frame.</summary>
    private void Fight(CombatServices run, float deltaTime)
    {
        run.Combat.ResolveScheduledShots(run.Battle, run.Weapons);
        if (!_isCombatGateClosed)
        {
            run.Abilities.TryAutoCastNext(run.Battle, run.Weapons);
            run.Combat.ResolveReadyWeapons(run.Battle, run.Weapons);
            // Asked again after steps that may have removed the last enemy. Nothing returns early
            // when the wave completes, so the remaining steps of the frame still run.
            run.Battle.TryCompleteActiveWaveIfReady();
        }

        run.Combat.ResolveScheduledShots(run.Battle, run.Weapons);
        // Uses the full delta and not the gated one, so projectiles keep moving while the weapons
        // are held back.
        run.Projectiles.Tick(deltaTime, _projectileTargetResolver, _projectilePredictedTargetResolver);
        if (!_isCombatGateClosed) TickEffects(run, deltaTime);
        // Flushed after the steps above and before the last completion check, so that check also
        // takes in the results of the flush.
        _subTickScheduler.Flush();
        run.Battle.TryCompleteActiveWaveIfReady();
    }

    private void TickEffects(CombatServices run, float deltaTime)
    {
        run.Combat.TickStatusEffects(run.Battle, deltaTime);
        run.Battle.TryCompleteActiveWaveIfReady();

        // Modifiers are refreshed before the tick, so the fields work with the abilities active
        // now; rendering follows and shows the state after the tick.
        run.FieldEffects.RefreshActiveAbilityModifiers(run.Weapons.Runtimes);
        run.FieldEffects.Tick(run.Battle, deltaTime);
        _combatPresentationBridge.RenderFieldEffects(run.FieldEffects.Runtimes);
        run.Battle.TryCompleteActiveWaveIfReady();

        run.WorldEffects.Tick(run.Battle, deltaTime, _enemyPositionResolver);
        run.Battle.TryCompleteActiveWaveIfReady();
    }

    /// <summary>
    /// Closes the gate on entering battle and counts it down from the next frame. With a delay of
    /// 0.5 and frames of 0.2, the first frame gives the weapons 0, the next two leave 0.3 and 0.1,
    /// and the fourth opens the gate and gives the weapons the remaining 0.1.
    /// </summary>
    private void TickWaveStartCombatGate(BattleState previousState, BattleState currentState, float deltaTime)
    {
        if (currentState != BattleState.Battle) OpenGate();
        else if (previousState != BattleState.Battle)
        {
            _isCombatGateClosed = _waveStartAttackDelay > 0f;
            _combatGateRemaining = _waveStartAttackDelay;
            if (_isCombatGateClosed) _combatTickDeltaTime = 0f;
        }
        else if (_isCombatGateClosed)
        {
            // Below zero it is the time still to wait; above zero it is the part of this frame
            // that lies past the opening.
            var rest = deltaTime - _combatGateRemaining;
            _combatGateRemaining = MathF.Max(0f, -rest);
            _combatTickDeltaTime = MathF.Max(0f, rest);
            if (_combatGateRemaining > 0f) return;
            OpenGate();
            _refreshCombatContributionState();
        }
    }

    private void OpenGate()
    {
        _isCombatGateClosed = false;
        _combatGateRemaining = 0f;
    }

    private void TickWeaponRuntimes(CombatServices run, BattleState previousState, BattleState currentState)
    {
        var wasFighting = previousState == BattleState.Battle;
        var isFighting = currentState == BattleState.Battle;
        if (isFighting && !wasFighting)
        {
            // Summoning is set up before the resets, so cooldowns and abilities are reset for the
            // roster the battle starts with. The tick of 0 advances no time, and the branch for
            // fighting below still runs in this same call.
            _beginBattleSummonSequence();
            run.AbilityEffects.Reset();
            run.Weapons.ResetWeaponCooldowns();
            run.Abilities.ResetForBattleStart(run.Weapons.Runtimes);
            run.Weapons.Tick(0f);
        }
        else if (wasFighting && !isFighting)
        {
            // Runs for any way out of battle. When the next state is Prep, the block below follows
            // in the same call, so stuns are gone before the weapons are rebuilt.
            if (run.Weapons.ClearAllStuns()) _refreshCombatContributionState();
            _placedItemsPresenter.ResetAllStunPresentation();
        }

        // Tied to entering Prep and not to leaving battle: a battle that ends in another state
        // keeps its summoned weapons until Prep comes.
        if (currentState == BattleState.Prep && previousState != BattleState.Prep)
        {
            _clearBattleSummonedWeapons();
            run.AbilityEffects.Reset();
            run.Weapons.ResetWeaponCooldowns();
            run.Abilities.ResetForPrep(run.Weapons.Runtimes);
            _combatPresentationBridge.ReleaseHeldAbilityVfx();
        }
        else if (isFighting)
        {
            // Uses the gated delta like the weapons, so summoning also waits at the start of a
            // wave.
            _tickBattleSummonSequence(_combatTickDeltaTime);
            run.Weapons.Tick(_combatTickDeltaTime);
        }
    }
}
