using Tindervale.Gameplay.Battle;

namespace Tindervale.Gameplay.Combat.Abilities;

/// <summary>
/// Decides who may cast and leads each cast through release, active time and end. What an ability does is for the
/// listeners. A weapon's animation events, if it has them, release and finish its cast.
/// </summary>
public sealed partial class WeaponAbilityRuntimeService
{
    private const string CastInstanceReason = "ability_cast_instance";

    private readonly float _globalCooldownDuration;
    private readonly CombatRandomService _randomService;
    private readonly List<WeaponRuntime> _readyCandidates = [];

    private long _castTokenCounter;

    public WeaponAbilityRuntimeService(float globalCooldownDuration, CombatRandomService randomService)
    {
        ArgumentNullException.ThrowIfNull(randomService);
        _globalCooldownDuration = MathF.Max(0f, globalCooldownDuration);
        _randomService = randomService;
    }

    /// <summary>Raised with the weapon and the cast token when a cast starts.</summary>
    public event Action<WeaponRuntime, long>? OnAbilityCastStarted;

    /// <summary>Raised when the cast is released and the ability takes effect.</summary>
    public event Action<WeaponRuntime, long>? OnAbilityActivated;

    /// <summary>Raised when an ability's active time ends; the cast itself may still go on.</summary>
    public event Action<WeaponRuntime, long>? OnAbilityActiveEnded;

    public event Action<WeaponRuntime, long>? OnAbilityCastFinished;

    public WeaponAbilityGlobalRuntimeState State { get; } = new();

    public bool IsAutoCastEnabled => State.IsAutoCastEnabled;

    public void SetAutoCastEnabled(bool isEnabled) => State.IsAutoCastEnabled = isEnabled;

    /// <summary>The player's cast: one of the ready weapons of that kind, by chance.</summary>
    public bool TryCastRandomReadyOfWeaponType(
        BattleController? battleController, WeaponRuntimeService? weaponRuntimeService, string? weaponId,
        out WeaponRuntime? selectedRuntime, out WeaponAbilityCastFailureReason failureReason)
    {
        selectedRuntime = null;
        if (!CanCastWeaponType(battleController, weaponRuntimeService, weaponId, out failureReason)) return false;
        selectedRuntime = _readyCandidates[_randomService.RangeInt(0, _readyCandidates.Count, CastInstanceReason, weaponId)];
        return TryCastInstance(battleController, weaponRuntimeService, selectedRuntime, out failureReason);
    }

    /// <summary>Casts the first ability that is eligible for auto-cast; at most one a call.</summary>
    public bool TryAutoCastNext(BattleController? battleController, WeaponRuntimeService? weaponRuntimeService)
    {
        if (weaponRuntimeService is null || !IsAutoCastEnabled || battleController is not { State: BattleState.Battle }
            || State.GlobalCooldownRemaining > 0f) return false;
        for (var i = 0; i < weaponRuntimeService.Runtimes.Count; i++)
        {
            var runtime = weaponRuntimeService.Runtimes[i];
            if (runtime.HasActiveAbility && runtime.ActiveAbility.State.AutoCastEligible
                && TryCastInstance(battleController, weaponRuntimeService, runtime, out _)) return true;
        }

        return false;
    }

    /// <summary>A cast that mastery grants: at any tier, without a cooldown before or after.</summary>
    public bool TryCastMasteryInstanceWithoutCooldown(
        BattleController? battleController, WeaponRuntimeService? weaponRuntimeService, WeaponRuntime? runtime,
        out WeaponAbilityCastFailureReason failureReason)
    {
        failureReason = battleController is not { State: BattleState.Battle } ? WeaponAbilityCastFailureReason.BattleOnly
            : runtime is null
            || (!runtime.HasActiveAbility && weaponRuntimeService?.TryPrepareMaxTierActiveAbilityRuntime(runtime) != true)
                ? WeaponAbilityCastFailureReason.AbilityUnavailable
            : runtime.ActiveAbility.State.IsCasting ? WeaponAbilityCastFailureReason.AlreadyCasting
            : runtime.ActiveAbility.State.IsNormalAttackLocked ? WeaponAbilityCastFailureReason.AttackLocked
            : !runtime.ActiveAbility.State.IsReady || runtime.ActiveAbility.State.CooldownRemaining > 0f || !IsFree(runtime)
                ? WeaponAbilityCastFailureReason.RuntimeBusy
            : WeaponAbilityCastFailureReason.None;
        if (failureReason != WeaponAbilityCastFailureReason.None) return false;
        StartCast(runtime!, usesCooldowns: false);
        RebuildFromWeaponRuntimes(weaponRuntimeService?.Runtimes);
        return true;
    }

    public bool TryCastInstance(
        BattleController? battleController, WeaponRuntimeService? weaponRuntimeService, WeaponRuntime? runtime,
        out WeaponAbilityCastFailureReason failureReason)
    {
        if (!CanCastInstance(battleController, runtime, out failureReason)) return false;
        StartCast(runtime!);
        RebuildFromWeaponRuntimes(weaponRuntimeService?.Runtimes);
        return true;
    }

    /// <summary>Fills the candidates from which <see cref="TryCastRandomReadyOfWeaponType"/> chooses.</summary>
    public bool CanCastWeaponType(
        BattleController? battleController, WeaponRuntimeService? weaponRuntimeService, string? weaponId,
        out WeaponAbilityCastFailureReason failureReason)
    {
        _readyCandidates.Clear();
        if (!CanCastAtAll(battleController, out failureReason)) return false;
        if (weaponRuntimeService is null || string.IsNullOrWhiteSpace(weaponId))
        {
            failureReason = WeaponAbilityCastFailureReason.WeaponTypeNotFound;
            return false;
        }

        for (var i = 0; i < weaponRuntimeService.Runtimes.Count; i++)
        {
            var runtime = weaponRuntimeService.Runtimes[i];
            if (string.Equals(runtime.WeaponId, weaponId, StringComparison.Ordinal)
                && CanCastInstance(battleController, runtime, out _)) _readyCandidates.Add(runtime);
        }

        if (_readyCandidates.Count == 0) failureReason = WeaponAbilityCastFailureReason.NoReadyInstance;
        return _readyCandidates.Count > 0;
    }

    public bool CanCastInstance(
        BattleController? battleController, WeaponRuntime? runtime, out WeaponAbilityCastFailureReason failureReason)
    {
        if (!CanCastAtAll(battleController, out failureReason)) return false;
        failureReason = runtime is not { HasActiveAbility: true, ActiveAbility.IsMasteryTemporary: false }
                ? WeaponAbilityCastFailureReason.AbilityUnavailable
            : runtime.ActiveAbility.State.IsCasting ? WeaponAbilityCastFailureReason.AlreadyCasting
            : runtime.ActiveAbility.State.CooldownRemaining > 0f || !runtime.ActiveAbility.State.IsReady
                ? WeaponAbilityCastFailureReason.PersonalCooldownActive
            : runtime.ActiveAbility.State.IsNormalAttackLocked ? WeaponAbilityCastFailureReason.AttackLocked
            : !IsFree(runtime) ? WeaponAbilityCastFailureReason.RuntimeBusy
            : WeaponAbilityCastFailureReason.None;
        return failureReason == WeaponAbilityCastFailureReason.None;
    }

    public void StartCast(WeaponRuntime runtime) => StartCast(runtime, usesCooldowns: true);

    /// <summary>Handles the release event of a weapon's animation. Events of older casts are ignored.</summary>
    public bool HandleAbilityReleaseEvent(string? runtimeId, long castToken, WeaponRuntimeService? weaponRuntimeService)
    {
        if (!TryResolveCast(runtimeId, castToken, weaponRuntimeService, out var runtime)
            || runtime.ActiveAbility.State is not { IsCasting: true, IsPendingRelease: true }) return false;
        ReleaseAndFinishIfDone(runtime);
        RebuildFromWeaponRuntimes(weaponRuntimeService!.Runtimes);
        return true;
    }

    public bool HandleAbilityFinishEvent(string? runtimeId, long castToken, WeaponRuntimeService? weaponRuntimeService)
    {
        if (!TryResolveCast(runtimeId, castToken, weaponRuntimeService, out var runtime)) return false;

        // Animations send their finish event whether or not the cast has waited for it.
        if (!runtime.ActiveAbility.State.IsCasting) return true;
        FinishCast(runtime, castToken, KeepsActiveAfterCast(runtime.ActiveAbility));
        RebuildFromWeaponRuntimes(weaponRuntimeService!.Runtimes);
        return true;
    }

    /// <summary>
    /// The weapon's animation is over, or there is none: events that it has not sent by now count as sent, or the weapon
    /// would be silent for the rest of the battle.
    /// </summary>
    /// <param name="isFinishedByEffect">The ability goes on by itself and will end the cast.</param>
    public bool HandleAbilityAnimationEnded(
        string? runtimeId, long castToken, WeaponRuntimeService? weaponRuntimeService, bool isFinishedByEffect)
    {
        var hasReleased = HandleAbilityReleaseEvent(runtimeId, castToken, weaponRuntimeService);
        return !isFinishedByEffect && TryResolveCast(runtimeId, castToken, weaponRuntimeService, out var runtime)
            && runtime.ActiveAbility.State.IsCasting
            ? HandleAbilityFinishEvent(runtimeId, castToken, weaponRuntimeService)
            : hasReleased;
    }

    /// <summary>Resets the service for another run.</summary>
    public void ResetRuntimeState()
    {
        State.ResetBattleState();
        State.IsAutoCastEnabled = true;
        State.MutableAggregates.Clear();
        _aggregateByWeaponId.Clear();
        _readyCandidates.Clear();
        _buttonUiStates.Clear();
        _castTokenCounter = 0;
    }

    private static bool IsFree(WeaponRuntime runtime) => runtime is
    {
        ActiveAbility.State: { IsCasting: false, IsActive: false, IsNormalAttackLocked: false },
        FireState: WeaponFireState.Idle,
        IsStunned: false,
    };

    private bool CanCastAtAll(BattleController? battleController, out WeaponAbilityCastFailureReason failureReason)
    {
        failureReason = battleController is not { State: BattleState.Battle } ? WeaponAbilityCastFailureReason.BattleOnly
            : State.GlobalCooldownRemaining > 0f ? WeaponAbilityCastFailureReason.GlobalCooldownActive
            : WeaponAbilityCastFailureReason.None;
        return failureReason == WeaponAbilityCastFailureReason.None;
    }
}
