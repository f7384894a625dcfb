/*
 * Forwards each call unchanged to the handler or rule class that does the work, holding no state
 * and making no checks of its own, so nulls reach the handlers as they are.
 */
using System.Numerics;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Gameplay.Progression.Mastery.Events;

/// <summary>The mastery operations that the run host and the roster need without an event.</summary>
public static class WeaponMasteryCounterEvents
{
    public static bool TickMasteryTimedEffectTimers(
        WeaponMasteryRunContext? context, WeaponRuntimeService? roster, float deltaTime) =>
        WeaponMasteryTimedCounterHandler.TickMasteryTimedEffectTimers(context, roster, deltaTime);

    public static bool TryApplyMolotovChargeGrenadeAtThreshold(
        WeaponRuntime? sourceWeapon, MasteryCounterChange change, BattleController? battleController,
        EnemyWorldPositionResolver? positionResolver, WeaponMasteryRunContext? context, WeaponRuntimeService? roster,
        MineExpireGrenadeProjectileSpawner? grenadeSpawner, Vector3 fallbackStartPosition) =>
        WeaponMasteryTrapHandler.TryApplyMolotovChargeGrenadeAtThreshold(
            sourceWeapon, change, battleController, positionResolver, context, roster, grenadeSpawner, fallbackStartPosition);

    /// <summary>
    /// StartMasteryTimer stores a running effect under the id built here, so code that looks up the
    /// timer must use this id and not the row's plain effect id.
    /// </summary>
    public static string BuildTimedCounterEffectId(string? effectId) =>
        WeaponMasteryCounterEventRules.BuildTimedCounterEffectId(effectId);
}
