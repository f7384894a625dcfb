/*
 * Goes through the weapons on each Update and turns those that have a runtime id. In Prep they get
 * the rest direction; otherwise TryFindTarget tries the pending shot, a tracked path point or a
 * tracked enemy, depending on the weapon's state and policy. A failed search clears the weapon's
 * aim target.
 */
using System.Numerics;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Run;

/// <summary>Turns the weapons' views to what they shoot at next.</summary>
internal sealed class WeaponAim(BackpackPlacedItemsPresenter placedItemsPresenter, CombatPresentationBridge combatPresentationBridge)
{
    /// <summary>Where weapons look between the waves, seen from their muzzle: so far off that everybody turns round for it.</summary>
    private static readonly Vector3 s_restTarget = new(-10f, 0f, 0f);

    public void Update(CombatServices run)
    {
        var isPrep = run.Battle.State == BattleState.Prep;
        var weapons = run.Weapons.Runtimes;
        for (var i = 0; i < weapons.Count; i++)
        {
            var weapon = weapons[i];
            if (string.IsNullOrEmpty(weapon.RuntimeId)) continue;
            if (isPrep)
            {
                // The offset is added to the muzzle, so weapons face the same way wherever they
                // stand: a muzzle at (3, 1, 0) aims at (-7, 1, 0).
                if (placedItemsPresenter.TryGetItemProjectileSpawnWorldPosition(weapon.RuntimeId, out var muzzle))
                    placedItemsPresenter.TrySetAimAngle(weapon.RuntimeId, muzzle + s_restTarget);
            }
            else if (TryFindTarget(run, weapon, out var target)) placedItemsPresenter.TrySetAimAngle(weapon.RuntimeId, target);
            else run.Weapons.ClearCurrentAimTarget(weapon);
        }
    }

    private bool TryFindTarget(CombatServices run, WeaponRuntime weapon, out Vector3 target)
    {
        // A shot that waits to leave keeps its own target, so the view doesn't swing to another
        // enemy first. A stored position wins; otherwise the target's id is looked up, which
        // overwrites the value set first.
        if (weapon.FireState is WeaponFireState.WaitingForShotEvent or WeaponFireState.WaitingForScheduledShot)
        {
            target = weapon.PendingTargetWorldPosition;
            return weapon.HasPendingTargetWorldPosition
                || combatPresentationBridge.TryGetProjectileTargetWorldPosition(weapon.PendingTargetRuntimeId, out target);
        }

        if (weapon.TargetingPolicyType == WeaponTargetingPolicyType.RandomPathPoint)
            return run.Combat.TryResolveTrackedAimTargetWorldPosition(run.Battle, run.Weapons, weapon, out target);

        target = Vector3.Zero;
        if (!run.Combat.TryResolveTrackedAimTarget(run.Battle, run.Weapons, weapon, out var enemy)
            || !combatPresentationBridge.TryGetEnemyWorldPosition(enemy, out target)) return false;
        // Reached only with both an enemy and its position, so an enemy that can't be located is
        // not recorded.
        run.Weapons.SetCurrentAimTarget(weapon, enemy.RuntimeId, default, false);
        return true;
    }
}
