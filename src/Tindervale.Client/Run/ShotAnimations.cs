using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Run;

/// <summary>
/// A weapon that throws something begins its attack with an animation, and the shot leaves at the moment that the animation
/// marks. A weapon that cannot be animated shoots all the same.
/// </summary>
internal sealed class ShotAnimations(CombatServices run, BackpackPlacedItemsPresenter placedItems)
{
    public void HandleWeaponPreAttack(WeaponRuntime weapon, EnemyRuntime? target)
    {
        if (string.IsNullOrEmpty(weapon.RuntimeId) || placedItems.TryPlayShootAnimation(weapon.RuntimeId)) return;
        var who = $"RuntimeId={weapon.RuntimeId}, WeaponId={weapon.WeaponId}";
        if (weapon.HitDeliveryType == WeaponHitDeliveryType.InstantHit)
        {
            Log.Error($"GameplayRuntimeController failed to play shoot animation for instant-hit weapon {who}. Attack continues without animation.");
        }
        else if (run.Combat.TryFirePendingShot(run.Battle, run.Weapons, weapon.RuntimeId, out _, out _))
        {
            Log.Warning(
                $"GameplayRuntimeController failed to play shoot animation for weapon {who}. Pending shot was fired immediately without animation.");
        }
        else
        {
            Log.Error(
                $"GameplayRuntimeController failed to play shoot animation for weapon {who}. Pending shot fallback also failed, shot is cancelled.");
            run.Weapons.CancelPendingShot(weapon);
        }
    }

    public void HandleShootAnimationEvent(string runtimeId)
    {
        var state = WeaponFireState.Idle;
        if (run.Weapons.TryGetRuntime(runtimeId, out var weapon))
        {
            // A weapon may go through the motions without a shot, as when a wave has just ended.
            if (weapon.FireState == WeaponFireState.Idle) return;
            state = weapon.FireState;
        }

        // PERF: targets often fall before a shot leaves, and players keep no log of it.
        if (run.Combat.TryFirePendingShot(run.Battle, run.Weapons, runtimeId, out var fired, out _) || !Log.Enabled) return;
        Log.Info(
            $"Shot animation event was ignored or cancelled for weapon RuntimeId={runtimeId}, WeaponId={(weapon ?? fired)?.WeaponId ?? "unknown"}, FireStateBeforeEvent={state}.");
    }
}
