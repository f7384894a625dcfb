/*
 * Leads a weapon's ability through the stages of a cast and runs down the cooldowns. StartCast
 * issues a token, locks the normal attack and, unless an animation has to send a release event,
 * goes straight on to ReleaseAndFinishIfDone, which lets the ability take effect and calls
 * FinishCast if no finish event is awaited. The token ties later events to the cast they belong
 * to. Tick must run regularly, since it ends the active time and lets abilities become ready
 * again. The cast stages leave the recount for the buttons to their callers.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Abilities;

// The stages of one cast, and the countdowns.
public sealed partial class WeaponAbilityRuntimeService
{
    private readonly List<WeaponRuntime> _tickedRuntimes = [];

    public void Tick(float deltaTime, IReadOnlyList<WeaponRuntime>? runtimes)
    {
        deltaTime = MathF.Max(0f, deltaTime);
        // This comes before the abilities are ticked, so a cast that a listener starts during this
        // tick keeps its full global cooldown.
        State.GlobalCooldownRemaining = MathF.Max(0f, State.GlobalCooldownRemaining - deltaTime);

        // A copy: an ability that ends may take weapons off the board.
        _tickedRuntimes.Clear();
        for (var i = 0; i < runtimes?.Count; i++)
        {
            if (runtimes[i].HasActiveAbility) _tickedRuntimes.Add(runtimes[i]);
        }

        foreach (var runtime in _tickedRuntimes) TickAbility(runtime, deltaTime);
        _tickedRuntimes.Clear();
        RebuildFromWeaponRuntimes(runtimes);
    }

    /// <summary>Cancels running casts without raising events; cooldowns stay.</summary>
    public void ResetForBattleStart(IReadOnlyList<WeaponRuntime>? runtimes) => ResetCasts(runtimes);

    public void ResetForPrep(IReadOnlyList<WeaponRuntime>? runtimes) => ResetCasts(runtimes);

    public void ResetAllCooldowns(IReadOnlyList<WeaponRuntime>? runtimes)
    {
        State.GlobalCooldownRemaining = 0f;
        for (var i = 0; i < runtimes?.Count; i++)
        {
            // An ability that is still casting or active gets no cooldown but is not made ready,
            // see SetCooldown.
            if (runtimes[i].HasActiveAbility) SetCooldown(runtimes[i].ActiveAbility.State, 0f);
        }

        RebuildFromWeaponRuntimes(runtimes);
    }

    /// <summary>Clears the ability cooldowns of one kind of weapon. Returns true if any was running.</summary>
    public bool ResetCooldownsForWeaponType(IReadOnlyList<WeaponRuntime>? runtimes, string? weaponId)
    {
        var hasChanged = false;
        for (var i = 0; i < runtimes?.Count; i++)
        {
            if (string.IsNullOrWhiteSpace(weaponId) || !runtimes[i].HasActiveAbility
                || !string.Equals(runtimes[i].WeaponId, weaponId, StringComparison.Ordinal)) continue;
            // The old value has to be read before SetCooldown overwrites it on the next line.
            hasChanged |= runtimes[i].ActiveAbility.State.CooldownRemaining > 0f;
            SetCooldown(runtimes[i].ActiveAbility.State, 0f);
        }

        // The global cooldown is lifted only if a weapon of this kind was itself on cooldown;
        // otherwise it goes on blocking.
        if (hasChanged) State.GlobalCooldownRemaining = 0f;
        RebuildFromWeaponRuntimes(runtimes);
        return hasChanged;
    }

    /// <summary>Shortens the ability cooldowns of one kind of weapon. The id is trimmed and compared ignoring case.</summary>
    public bool TryReduceCooldownForWeaponId(IReadOnlyList<WeaponRuntime>? runtimes, string? weaponId, float seconds)
    {
        // Written as a negated comparison so that NaN is refused along with zero and negative
        // values.
        if (runtimes is null || !(seconds > 0f)) return false;
        var hasChanged = false;
        for (var i = 0; i < runtimes.Count; i++)
        {
            var state = runtimes[i].ActiveAbility.State;
            if (!runtimes[i].HasActiveAbility || !Ids.Same(weaponId, runtimes[i].WeaponId) || !(state.CooldownRemaining > 0f)) continue;
            // Taking 6 seconds from a wait of 4 gives 0, not -2. The global cooldown is left alone
            // here, unlike in ResetCooldownsForWeaponType.
            SetCooldown(state, MathF.Max(0f, state.CooldownRemaining - seconds));
            hasChanged = true;
        }

        if (hasChanged) RebuildFromWeaponRuntimes(runtimes);
        return hasChanged;
    }

    /// <summary>Abilities with a duration outlast their cast, and so do the rushes, until their shots are used up.</summary>
    private static bool KeepsActiveAfterCast(WeaponActiveAbilityRuntime ability) => ability.HasDuration
        || ability.Kind is WeaponActiveAbilityKind.MarineBurstCriticalRush or WeaponActiveAbilityKind.SniperExecutionRush;

    /// <summary>
    /// Sets the cooldown and derives IsReady from it, so the two should be changed together. No
    /// cooldown left is not enough: the ability must be neither casting nor active.
    /// </summary>
    private static void SetCooldown(WeaponActiveAbilityState state, float seconds)
    {
        state.CooldownRemaining = seconds;
        state.IsReady = !state.IsCasting && !state.IsActive && seconds <= 0f;
    }

    private static bool TryResolveCast(
        string? runtimeId, long castToken, WeaponRuntimeService? weaponRuntimeService, [NotNullWhen(true)] out WeaponRuntime? runtime)
    {
        runtime = null;
        // Tokens start at 1, so 0 never names a cast. A late event with token 4 finds token 5 on a
        // weapon that has cast again and is dropped. Whether the cast is still running is for the
        // caller to check.
        return weaponRuntimeService is not null && castToken > 0 && !string.IsNullOrWhiteSpace(runtimeId)
            && weaponRuntimeService.TryGetRuntime(runtimeId, out runtime) && runtime.HasActiveAbility
            && runtime.ActiveAbility.State.CastToken == castToken;
    }

    private void TickAbility(WeaponRuntime runtime, float deltaTime)
    {
        var ability = runtime.ActiveAbility;
        var state = ability.State;
        state.CooldownRemaining = MathF.Max(0f, state.CooldownRemaining - deltaTime);
        if (state.IsActive && ability.HasDuration)
        {
            // ActiveUntil holds the seconds left, not a point in time. An active ability without a
            // duration skips this block, so the passing of time does not end it.
            state.ActiveUntil = MathF.Max(0f, state.ActiveUntil - deltaTime);
            if (state.ActiveUntil <= 0f)
            {
                state.IsActive = false;
                OnAbilityActiveEnded?.Invoke(runtime, state.CastToken);
            }
        }

        // Reads the cooldown again, as a listener may have started a new cast just above. With a
        // cooldown of 5 seconds and an active time of 8, the ability becomes ready only in the
        // tick that ends the active time.
        SetCooldown(state, state.CooldownRemaining);
    }

    private void ResetCasts(IReadOnlyList<WeaponRuntime>? runtimes)
    {
        for (var i = 0; i < runtimes?.Count; i++)
        {
            if (runtimes[i].HasActiveAbility) runtimes[i].ActiveAbility.State.EndCombatState();
        }

        State.ResetBattleState();
        RebuildFromWeaponRuntimes(runtimes);
    }

    /// <summary>
    /// Checks nothing itself: callers must first make sure that the weapon may cast. Without
    /// usesCooldowns both countdowns stay as they are.
    /// </summary>
    private void StartCast(WeaponRuntime runtime, bool usesCooldowns)
    {
        var ability = runtime.ActiveAbility;
        var state = ability.State;
        var token = ++_castTokenCounter;
        if (usesCooldowns)
        {
            // The cooldown runs from the start of the cast, so casting and active time count
            // towards it.
            state.CooldownRemaining = ability.Cooldown;
            State.GlobalCooldownRemaining = _globalCooldownDuration;
        }

        state.IsActive = false;
        state.ActiveUntil = 0f;
        state.IsReady = false;
        state.IsCasting = true;
        state.IsNormalAttackLocked = true;
        state.IsPendingRelease = ability.AnimationHooks.usesReleaseEvent;
        state.IsWaitingForFinish = ability.AnimationHooks.usesFinishEvent;
        state.CastToken = token;
        State.CurrentCastingRuntimeId = runtime.RuntimeId;
        State.CurrentCastToken = token;
        // The whole state is set before this event, so a listener that sends the release event at
        // once is already accepted.
        OnAbilityCastStarted?.Invoke(runtime, token);
        if (!ability.AnimationHooks.usesReleaseEvent) ReleaseAndFinishIfDone(runtime);
    }

    /// <summary>Releases the cast, and finishes it unless a finish event is awaited, even if a handler throws.</summary>
    private void ReleaseAndFinishIfDone(WeaponRuntime runtime)
    {
        var ability = runtime.ActiveAbility;
        // Kept from before the event: if a listener starts another cast on this weapon, FinishCast
        // sees a different token and leaves the new cast alone.
        var token = ability.State.CastToken;
        try
        {
            // Cleared before the listeners run, so a second release event of the same cast is
            // refused.
            ability.State.IsPendingRelease = false;
            // False for an ability without a duration, and FinishCast never turns it on. Such an
            // ability stays active after the cast only if IsActive is set in between.
            ability.State.IsActive = ability.HasDuration;
            ability.State.ActiveUntil = ability.Duration;
            OnAbilityActivated?.Invoke(runtime, token);
        }
        finally
        {
            if (!ability.State.IsWaitingForFinish) FinishCast(runtime, token, KeepsActiveAfterCast(ability));
        }
    }

    private void FinishCast(WeaponRuntime runtime, long castToken, bool keepsActive)
    {
        var state = runtime.ActiveAbility.State;
        if (!runtime.HasActiveAbility || state.CastToken != castToken) return;
        state.IsCasting = false;
        if (!keepsActive)
        {
            state.IsActive = false;
            state.ActiveUntil = 0f;
        }

        // The weapon may shoot normally again even while its ability stays active.
        state.IsNormalAttackLocked = false;
        state.IsPendingRelease = false;
        state.IsWaitingForFinish = false;
        // Another weapon may have begun a cast since, and its entry must not be wiped when this
        // older one ends.
        if (State.CurrentCastToken == castToken
            && string.Equals(State.CurrentCastingRuntimeId, runtime.RuntimeId, StringComparison.Ordinal))
        {
            State.CurrentCastingRuntimeId = null;
            State.CurrentCastToken = 0;
        }

        // Raised last, so listeners see the cast as over. IsReady is still false at this point;
        // the next Tick works it out again.
        OnAbilityCastFinished?.Invoke(runtime, castToken);
    }
}
