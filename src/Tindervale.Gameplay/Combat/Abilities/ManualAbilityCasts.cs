using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;

namespace Tindervale.Gameplay.Combat.Abilities;

/// <summary>
/// Abilities that the player calls for. A weapon in the middle of a shot finishes it first: the request is queued until then, one
/// at a time, and no longer than the wave.
/// </summary>
public sealed class ManualAbilityCasts(CombatServices run, Action<string> reportStarted)
{
    private string? _pendingWeaponId;

    public bool TryCast(string weaponId)
    {
        if (TryCast(weaponId, out var runtime, out var reason)) return true;
        if (reason == WeaponAbilityCastFailureReason.NoReadyInstance && HasBusyReadyAbilityCharge(weaponId))
        {
            _pendingWeaponId = weaponId;
            return true;
        }

        Log.Warning(WeaponAbilityCastDebugLogBuilder.BuildManualCastRejectedMessage(
            weaponId, reason, runtime, run.Battle, run.Abilities, run.Weapons.Runtimes));
        return false;
    }

    public bool Queue(string? weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return false;
        _pendingWeaponId = weaponId;
        return true;
    }

    /// <summary>Retries the queued cast. Called each frame after the combat step.</summary>
    public void TryCastPending()
    {
        if (_pendingWeaponId is not { } weaponId) return;
        if (run.Battle.State != BattleState.Battle
            || (!TryCast(weaponId, out _, out _) && !HasBusyReadyAbilityCharge(weaponId))) _pendingWeaponId = null;
    }

    private bool TryCast(string weaponId, out WeaponRuntime? runtime, out WeaponAbilityCastFailureReason reason)
    {
        if (!run.Abilities.TryCastRandomReadyOfWeaponType(run.Battle, run.Weapons, weaponId, out runtime, out reason)) return false;
        _pendingWeaponId = null;
        reportStarted(weaponId);
        return true;
    }

    /// <summary>Some weapon of the kind could cast if it were not just about to shoot.</summary>
    private bool HasBusyReadyAbilityCharge(string weaponId)
    {
        foreach (var runtime in run.Weapons.Runtimes)
        {
            if (runtime.WeaponId == weaponId && runtime is
                {
                    HasActiveAbility: true,
                    ActiveAbility.State: { IsReady: true, IsCasting: false, IsActive: false, CooldownRemaining: <= 0f, IsNormalAttackLocked: false },
                    IsStunned: false,
                    FireState: not WeaponFireState.Idle,
                }) return true;
        }

        return false;
    }
}
