using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Firing;

// What the weapons' views look at between the shots.
public sealed partial class WeaponCombatService
{
    private readonly List<EnemyRuntime> _aimSnapshot = [];

    /// <summary>Finds the enemy that the weapon aims at; a new one when the last has gone.</summary>
    public bool TryResolveTrackedAimTarget(
        BattleController? battleController, WeaponRuntimeService? weaponRuntimeService, WeaponRuntime? weapon,
        [NotNullWhen(true)] out EnemyRuntime? target)
    {
        target = null;
        if (battleController is null || weaponRuntimeService is null || !CanResolveWeapon(weapon)) return false;
        if (TryGetAliveTarget(battleController, weapon.CurrentAimTargetRuntimeId, out target)) return true;

        weaponRuntimeService.ClearCurrentAimTarget(weapon);
        _aimSnapshot.Clear();
        _aimSnapshot.AddRange(battleController.RunState.AliveEnemies);
        if (!_targetingResolver.TryResolveTarget(_aimSnapshot, weapon, out target)) return false;
        weaponRuntimeService.SetCurrentAimTarget(weapon, target.RuntimeId, default, false);
        return true;
    }

    /// <summary>Finds the road point that the weapon aims at. Returns false for weapons that aim at enemies.</summary>
    public bool TryResolveTrackedAimTargetWorldPosition(
        BattleController? battleController, WeaponRuntimeService? weaponRuntimeService, WeaponRuntime? weapon,
        out Vector3 targetWorldPosition)
    {
        targetWorldPosition = default;
        if (battleController is null || weaponRuntimeService is null || !CanResolveWeapon(weapon)) return false;
        if (weapon.TargetingPolicyType != WeaponTargetingPolicyType.RandomPathPoint)
        {
            TryResolveTrackedAimTarget(battleController, weaponRuntimeService, weapon, out _);
            return false;
        }

        if (!_randomPathPointTargetResolver.TryResolveTrackedAimTargetWorldPosition(weapon, out targetWorldPosition)) return false;
        weaponRuntimeService.SetCurrentAimTarget(weapon, null, targetWorldPosition, true);
        return true;
    }
}
