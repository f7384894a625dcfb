/*
 * Runs the clocks that decide when a weapon may attack. Tick counts them down and gathers the
 * ready weapons; one of these stays ready until a shot is begun, RestartCooldown sets the next
 * wait, or a stun or reset takes it back. A shot that does not leave at once is kept on the
 * runtime as pending until CompletePendingShot returns the weapon to Idle. Time past a deadline is
 * carried over, so that attack rates do not depend on frame length. TickStuns belongs before Tick
 * in a frame, because it leaves the rest of the frame for Tick to use.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Combat;

// The timers of each weapon: attacks, bursts, stuns, and the shot that has begun but not yet left.
public sealed partial class WeaponRuntimeService
{
    /// <summary>
    /// Times this close to zero count as run out, since repeated float subtraction rarely lands on
    /// zero exactly.
    /// </summary>
    internal const float ReadyTimeEpsilon = 0.0001f;

    /// <summary>
    /// One list, cleared and filled again. GetReadyWeapons hands out this same list, so a caller
    /// that needs it beyond the next Tick has to copy it.
    /// </summary>
    private readonly List<WeaponRuntime> _readyWeapons = [];

    /// <summary>Raised when a weapon is stunned: what it gave to others is gone with the next refresh.</summary>
    public event Action? OnWeaponStunned;

    /// <summary>The weapons that may attack in this frame; filled anew by every <see cref="Tick"/>.</summary>
    public IReadOnlyList<WeaponRuntime> GetReadyWeapons() => _readyWeapons;

    public void Tick(float deltaTime)
    {
        deltaTime = MathF.Max(0f, deltaTime);
        _readyWeapons.Clear();
        foreach (var runtime in _runtimes)
        {
            var seconds = deltaTime;
            // A stun that ended within the frame leaves only the time after its end: with 0.04 s
            // of stun and a frame of 0.1 s, the weapon advances 0.06 s. Zero is a valid rest, so a
            // negative value marks that there is none.
            if (runtime.PendingPostStunDeltaSeconds >= 0f)
            {
                seconds = runtime.PendingPostStunDeltaSeconds;
                // Taken back at once, so the rest is used for one Tick only.
                runtime.PendingPostStunDeltaSeconds = WeaponRuntime.NoPostStunDelta;
            }

            if (TickWeapon(runtime, seconds)) _readyWeapons.Add(runtime);
        }
    }

    /// <summary>Resets every weapon's timers to the start of a wave. Stuns and ability cooldowns run on.</summary>
    public void ResetWeaponCooldowns()
    {
        _readyWeapons.Clear();
        var hasEndedBonuses = false;
        // The first loop clears all weapons before any wait is worked out. ResolveAttackInterval
        // reads bonuses that weapons give each other, and these are right only after the refresh
        // between the two loops.
        foreach (var runtime in _runtimes)
        {
            // An active ability or a running burst may be strengthening others.
            hasEndedBonuses |= runtime.ActiveAbility.State.IsActive || runtime.IsBurstSeriesActive;
            ClearCombatState(runtime);
        }

        if (hasEndedBonuses) RefreshDerivedCombatState();
        foreach (var runtime in _runtimes) StartFirstCooldown(runtime);
    }

    /// <summary>
    /// Resets one weapon without a refresh, so its derived numbers must be up to date already, as
    /// after adding or unlocking a temporary weapon.
    /// </summary>
    public void InitializeWeaponCooldown(WeaponRuntime? runtime)
    {
        if (runtime is null) return;
        ClearCombatState(runtime);
        StartFirstCooldown(runtime);
    }

    public void RestartCooldown(WeaponRuntime? runtime) => RestartCooldown(runtime, ResolveAttackInterval(runtime));

    /// <summary>Begins the wait for the next attack; every shot of a burst counts, and the last one starts the reload.</summary>
    public void RestartCooldown(WeaponRuntime? runtime, float attackInterval)
    {
        if (runtime is null) return;
        runtime.IsReadyToAttack = false;
        if (!runtime.IsAttacker)
        {
            WaitForEver(runtime);
            return;
        }

        // The first shot of a burst opens the series. The refresh lets bonuses that depend on
        // firing reach the neighbours.
        if (runtime is { UsesBurstAttackPattern: true, IsBurstSeriesActive: false })
        {
            runtime.IsBurstSeriesActive = true;
            RefreshDerivedCombatStateForFiringStateChange(runtime);
        }

        // Bonus shots are used up first and do not count towards the burst: 2 bonus shots with 3
        // shots a burst allow 5 shots before the reload.
        if (runtime.TemporaryBonusBurstShotsRemaining > 0) runtime.TemporaryBonusBurstShotsRemaining--;
        else if (runtime.UsesBurstAttackPattern && ++runtime.BurstShotCount >= runtime.ShotsPerBurst)
        {
            StartReload(runtime);
            return;
        }

        runtime.CurrentAttackInterval = MathF.Max(0f, attackInterval);
        // Added, not assigned: the wait may be below zero from time that passed while a shot was
        // pending. At -0.3 s, an interval of 1 s leaves 0.7 s, and the attack rate is kept.
        runtime.TimeUntilNextAttack += runtime.CurrentAttackInterval;
    }

    /// <summary>Stores an aimed shot that an event of the weapon's animation will fire.</summary>
    public void BeginWaitingForShotEvent(
        WeaponRuntime? runtime, string? targetRuntimeId, Vector3 targetWorldPosition, bool hasTargetWorldPosition,
        int baseDamage, int damage, bool isCritical, bool usesAbilityInstantKill)
    {
        if (runtime is null) return;
        BeginPendingShot(
            runtime, WeaponFireState.WaitingForShotEvent, targetRuntimeId, targetWorldPosition, hasTargetWorldPosition,
            baseDamage, damage, isCritical, usesAbilityInstantKill);
        // Comes after the fire state has changed, because the bonuses are rebuilt from the new
        // state.
        RefreshDerivedCombatStateForFiringStateChange(runtime);
    }

    /// <summary>The shot is aimed and leaves after the delay. What the frame had already passed counts towards it.</summary>
    public void BeginWaitingForScheduledShot(
        WeaponRuntime? runtime, string? targetRuntimeId, Vector3 targetWorldPosition, bool hasTargetWorldPosition,
        int baseDamage, int damage, bool isCritical, float fireDelaySeconds, bool usesAbilityInstantKill,
        float carryoverSeconds)
    {
        if (runtime is null) return;
        BeginPendingShot(
            runtime, WeaponFireState.WaitingForScheduledShot, targetRuntimeId, targetWorldPosition, hasTargetWorldPosition,
            baseDamage, damage, isCritical, usesAbilityInstantKill);
        // A delay of 0.2 s with 0.05 s carried over leaves 0.15 s to wait. A delay of 0.05 s with
        // 0.2 s carried over leaves no wait, and 0.15 s are passed on to the shot.
        var early = MathF.Max(0f, fireDelaySeconds) - MathF.Max(0f, carryoverSeconds);
        // Set after BeginPendingShot, which clears both fields.
        runtime.PendingShotDelayRemaining = MathF.Max(0f, early);
        runtime.PendingShotCarryoverSeconds = MathF.Max(0f, -early);
        RefreshDerivedCombatStateForFiringStateChange(runtime);
    }

    /// <summary>Clears the pending shot once it has been fired or dropped.</summary>
    public void CompletePendingShot(WeaponRuntime? runtime)
    {
        if (runtime is null) return;
        runtime.FireState = WeaponFireState.Idle;
        ClearCurrentAimTarget(runtime);
        ClearPendingShot(runtime);
        // The last shot of a burst starts the reload but may still be pending then, so the series
        // ends only when that shot is done.
        if (runtime.IsInBurstCooldown) runtime.IsBurstSeriesActive = false;
        RefreshDerivedCombatStateForFiringStateChange(runtime);
    }

    public void CancelPendingShot(WeaponRuntime? runtime)
    {
        if (runtime is null) return;
        // No new wait is begun. If the current one has run out, a weapon that can attack becomes
        // ready again with the next Tick.
        runtime.IsReadyToAttack = false;
        CompletePendingShot(runtime);
    }

    public void CompleteBurstSeriesIfReloading(WeaponRuntime? runtime)
    {
        // For a last shot that left without being pending; otherwise the series would stay open
        // through the reload.
        if (runtime is not { IsInBurstCooldown: true, IsBurstSeriesActive: true }) return;
        runtime.IsBurstSeriesActive = false;
        RefreshDerivedCombatStateForFiringStateChange(runtime);
    }

    /// <summary>Only one mastery effect depends on who is firing, so most weapons need no refresh.</summary>
    public void RefreshDerivedCombatStateForFiringStateChange(WeaponRuntime? runtime)
    {
        if (HasUnlockedMasteryEffect(runtime, WeaponMasteryEffectType.AdjacentWhileFiringAttackSpeedBonus))
            RefreshDerivedCombatState();
    }

    /// <summary>
    /// A target may be given by id, by position or both; the flag tells whether the position means
    /// anything.
    /// </summary>
    public void SetCurrentAimTarget(
        WeaponRuntime? runtime, string? targetRuntimeId, Vector3 targetWorldPosition, bool hasTargetWorldPosition)
    {
        if (runtime is null) return;
        runtime.CurrentAimTargetRuntimeId = targetRuntimeId;
        runtime.CurrentAimTargetWorldPosition = targetWorldPosition;
        runtime.HasCurrentAimTargetWorldPosition = hasTargetWorldPosition;
    }

    public void ClearCurrentAimTarget(WeaponRuntime? runtime) => SetCurrentAimTarget(runtime, null, default, false);

    /// <summary>Stuns the weapon. Replaces a running stun, so 0 seconds end it. A shot that has not left is lost.</summary>
    public bool ApplyStun(WeaponRuntime? runtime, float stunSeconds)
    {
        if (runtime is null) return false;
        var wasStunned = runtime.IsStunned;
        runtime.StunRemainingTime = MathF.Max(0f, stunSeconds);
        // Set before the pending shot is dropped, so a refresh caused by that already sees the
        // stun.
        runtime.IsStunned = runtime.StunRemainingTime > 0f;
        runtime.IsReadyToAttack = false;
        if (runtime.FireState is WeaponFireState.WaitingForShotEvent or WeaponFireState.WaitingForScheduledShot)
            CompletePendingShot(runtime);
        // A new stun only raises the event and leaves the refresh to others. If a call with 0
        // seconds ends a stun, the refresh happens here, so that the weapon's bonuses return.
        if (runtime.IsStunned) OnWeaponStunned?.Invoke();
        else if (wasStunned) RefreshDerivedCombatState();
        return runtime.IsStunned;
    }

    /// <summary>Counts the stuns down. Returns true if one ended.</summary>
    public bool TickStuns(float deltaTime)
    {
        deltaTime = MathF.Max(0f, deltaTime);
        var hasEnded = false;
        foreach (var runtime in _runtimes)
        {
            if (!runtime.IsStunned) continue;
            var left = runtime.StunRemainingTime - deltaTime;
            runtime.StunRemainingTime = MathF.Max(0f, left);
            runtime.IsReadyToAttack = false;
            if (left > 0f) continue;
            runtime.IsStunned = false;
            // What the frame had left after the stun: 0.04 s of stun in a frame of 0.1 s gives
            // 0.06 s. No refresh is made here; the return value tells the caller that one is due.
            runtime.PendingPostStunDeltaSeconds = -left;
            hasEnded = true;
        }

        return hasEnded;
    }

    /// <summary>Ends every stun. Returns true if there was one.</summary>
    public bool ClearAllStuns()
    {
        var hasEnded = false;
        foreach (var runtime in _runtimes)
        {
            hasEnded |= runtime.IsStunned;
            runtime.IsStunned = false;
            runtime.StunRemainingTime = 0f;
            // A leftover from a stun that had just ended goes too, so the next Tick uses its full
            // time.
            runtime.PendingPostStunDeltaSeconds = WeaponRuntime.NoPostStunDelta;
        }

        return hasEnded;
    }

    /// <summary>Grants critical shots beyond the burst's own, and ends a running reload.</summary>
    public void GrantTemporaryBurstCriticalShots(WeaponRuntime? runtime, int shotCount)
    {
        if (runtime is null || shotCount < 1) return;
        // Grants add up if the earlier shots are not used yet, unlike those of the sniper ability,
        // which replace each other.
        runtime.TemporaryBonusBurstShotsRemaining += shotCount;
        runtime.TemporaryGuaranteedCritShotsRemaining += shotCount;
        // The burst starts over, so its full number of shots follows the bonus shots.
        runtime.BurstShotCount = 0;
        if (!runtime.IsInBurstCooldown) return;
        runtime.IsInBurstCooldown = false;
        runtime.BurstCooldownRemaining = 0f;
        runtime.IsReadyToAttack = false;
        // The weapon becomes ready through the next Tick and not here, so that it also enters the
        // list. Without a running reload, the current wait is left as it is.
        runtime.TimeUntilNextAttack = 0f;
    }

    public void GrantTemporarySniperAbilityShots(
        WeaponRuntime? runtime, int shotCount, float attackIntervalOverride, float instantKillChance)
    {
        if (runtime is null || shotCount < 1) return;
        runtime.TemporarySniperAbilityShotsRemaining = shotCount;
        runtime.TemporarySniperAbilityAttackIntervalOverride = MathF.Max(0f, attackIntervalOverride);
        runtime.TemporarySniperAbilityInstantKillChance = Numbers.Clamp01(instantKillChance);
        // Only after the shots and the override are set, because ResolveAttackInterval reads both.
        // An override of 0 leaves the normal interval.
        runtime.CurrentAttackInterval = ResolveAttackInterval(runtime);
        runtime.IsReadyToAttack = false;
        runtime.TimeUntilNextAttack = 0f;
    }

    /// <summary>
    /// Leaves the attack wait as it is, so StartFirstCooldown has to follow. Stun fields are not
    /// touched.
    /// </summary>
    private void ClearCombatState(WeaponRuntime runtime)
    {
        runtime.BurstShotCount = 0;
        runtime.IsInBurstCooldown = false;
        runtime.IsBurstSeriesActive = false;
        runtime.IsReadyToAttack = false;
        runtime.FireState = WeaponFireState.Idle;
        runtime.BurstCooldownRemaining = 0f;
        runtime.TemporarySniperAbilityShotsRemaining = 0;
        runtime.TemporarySniperAbilityAttackIntervalOverride = 0f;
        runtime.TemporarySniperAbilityInstantKillChance = 0f;
        runtime.TemporaryMineGlobalDamageBonus = 0;
        runtime.TemporaryBonusBurstShotsRemaining = 0;
        runtime.TemporaryGuaranteedCritShotsRemaining = 0;
        runtime.TemporaryTargetCountOverride = 0;
        ClearCurrentAimTarget(runtime);
        ClearPendingShot(runtime);
        if (runtime.HasActiveAbility) runtime.ActiveAbility.State.EndCombatState();
    }

    private void StartFirstCooldown(WeaponRuntime runtime)
    {
        if (runtime.IsAttacker)
        {
            runtime.CurrentAttackInterval = ResolveAttackInterval(runtime);
            // A weapon that starts ready has no wait, and the first Tick that lets it attack makes
            // it ready.
            runtime.TimeUntilNextAttack = runtime.StartsReady ? 0f : runtime.CurrentAttackInterval;
        }
        else WaitForEver(runtime);
    }

    private static void WaitForEver(WeaponRuntime runtime)
    {
        runtime.CurrentAttackInterval = 0f;
        // Infinity stays infinite however much time is taken off, so no countdown can make this
        // weapon ready.
        runtime.TimeUntilNextAttack = float.PositiveInfinity;
    }

    /// <summary>
    /// The series flag stays set here, as the last shot may not have left yet. CompletePendingShot
    /// or CompleteBurstSeriesIfReloading clears it.
    /// </summary>
    private static void StartReload(WeaponRuntime runtime)
    {
        runtime.BurstShotCount = 0;
        runtime.IsInBurstCooldown = true;
        runtime.BurstCooldownRemaining = runtime.BurstCooldownDuration;
        runtime.TimeUntilNextAttack = 0f;
        // This ability lasts no longer than the burst, so the reload ends it early.
        if (runtime.ActiveAbility is not { Kind: WeaponActiveAbilityKind.MarineBurstCriticalRush, State.IsActive: true } rush) return;
        rush.State.IsActive = false;
        rush.State.ActiveUntil = 0f;
    }

    private static void ClearPendingShot(WeaponRuntime runtime)
    {
        runtime.PendingTargetRuntimeId = null;
        runtime.PendingTargetWorldPosition = default;
        runtime.HasPendingTargetWorldPosition = false;
        runtime.PendingShotBaseDamage = 0;
        runtime.PendingShotDamage = 0;
        runtime.PendingShotIsCritical = false;
        runtime.PendingShotUsesAbilityInstantKill = false;
        runtime.PendingShotDelayRemaining = 0f;
        runtime.PendingShotCarryoverSeconds = 0f;
        runtime.PendingProjectileBounceCount = 0;
        runtime.PendingDirectionalContinuationCount = 0;
        runtime.PendingDirectionalContinuationChanceRemainder = 0f;
        runtime.PendingProjectileUsesContactDamage = false;
    }

    private void BeginPendingShot(
        WeaponRuntime runtime, WeaponFireState fireState, string? targetRuntimeId, Vector3 targetWorldPosition,
        bool hasTargetWorldPosition, int baseDamage, int damage, bool isCritical, bool usesAbilityInstantKill)
    {
        // Also clears the bounce and continuation values, which are not set below and would
        // otherwise pass from the last shot to this one.
        ClearPendingShot(runtime);
        SetCurrentAimTarget(runtime, targetRuntimeId, targetWorldPosition, hasTargetWorldPosition);
        runtime.IsReadyToAttack = false;
        runtime.FireState = fireState;
        runtime.PendingTargetRuntimeId = targetRuntimeId;
        runtime.PendingTargetWorldPosition = targetWorldPosition;
        runtime.HasPendingTargetWorldPosition = hasTargetWorldPosition;
        runtime.PendingShotBaseDamage = Math.Max(0, baseDamage);
        runtime.PendingShotDamage = Math.Max(0, damage);
        runtime.PendingShotIsCritical = isCritical;
        runtime.PendingShotUsesAbilityInstantKill = usesAbilityInstantKill;
    }

    /// <summary>Advances one weapon's timers. Returns true if it may attack now.</summary>
    private bool TickWeapon(WeaponRuntime runtime, float seconds)
    {
        // Checked before the stun, so a stunned weapon goes on reloading.
        if (runtime.IsInBurstCooldown)
        {
            runtime.IsReadyToAttack = false;
            runtime.BurstCooldownRemaining -= seconds;
            if (runtime.BurstCooldownRemaining > ReadyTimeEpsilon) return false;

            // The time past the reload counts towards the next shot, and so does this frame once more.
            runtime.IsInBurstCooldown = false;
            // Zero or less, apart from the tolerance: 0.03 s of reload left in a frame of 0.1 s
            // gives -0.07.
            runtime.TimeUntilNextAttack = runtime.BurstCooldownRemaining;
            runtime.BurstCooldownRemaining = 0f;
        }

        if (runtime.IsStunned)
        {
            runtime.IsReadyToAttack = false;
            if (runtime.EffectiveStats.attackInterval > 0f)
                runtime.TimeUntilNextAttack = MathF.Max(0f, runtime.TimeUntilNextAttack - seconds);
            return false;
        }

        if (!runtime.CanAttack)
        {
            runtime.IsReadyToAttack = false;
            return false;
        }

        // Before the countdown, so that this frame's time is taken off the rescaled wait.
        RefreshDynamicAttackInterval(runtime);
        if (runtime.FireState != WeaponFireState.Idle)
        {
            runtime.IsReadyToAttack = false;
            // The next wait already runs while a shot is pending and may go below zero;
            // RestartCooldown adds the new interval to it.
            runtime.TimeUntilNextAttack -= seconds;
            if (runtime.FireState == WeaponFireState.WaitingForScheduledShot) TickPendingShot(runtime, seconds);
            return false;
        }

        // A ready weapon without a shot stays ready and its clock stands still, so waiting for a
        // target earns no extra shots.
        if (runtime.IsReadyToAttack) return true;
        runtime.TimeUntilNextAttack -= seconds;
        if (runtime.TimeUntilNextAttack > ReadyTimeEpsilon) return false;
        // The time past the deadline goes to the shot: 0.02 s left in a frame of 0.05 s carries
        // over 0.03 s.
        runtime.PendingShotCarryoverSeconds = MathF.Max(0f, -runtime.TimeUntilNextAttack);
        runtime.TimeUntilNextAttack = 0f;
        runtime.IsReadyToAttack = true;
        return true;
    }

    /// <summary>
    /// Only counts down. The fire state stays the same at zero, and the shot remains pending until
    /// CompletePendingShot is called.
    /// </summary>
    private static void TickPendingShot(WeaponRuntime runtime, float seconds)
    {
        var left = runtime.PendingShotDelayRemaining - seconds;
        runtime.PendingShotDelayRemaining = left > ReadyTimeEpsilon ? left : 0f;
        // Measured from the moment the shot was due: a delay of 0.02 s in a frame of 0.05 s
        // carries over 0.03 s.
        if (left <= ReadyTimeEpsilon) runtime.PendingShotCarryoverSeconds = MathF.Max(0f, -left);
    }
}
