using Tindervale.Gameplay.Combat;

namespace Tindervale.Gameplay.Mastery.Events;

/// <summary>The event handlers' operations in one place, for those outside of mastery that need one of them.</summary>
public static class WeaponMasteryCounterEvents
{
    public static bool TickMasteryTimedEffectTimers(
        WeaponMasteryRunContext? context, WeaponRuntimeService? roster, float deltaTime) =>
        WeaponMasteryTimedCounterHandler.TickMasteryTimedEffectTimers(context, roster, deltaTime);

    public static string BuildTimedCounterEffectId(string? effectId) =>
        WeaponMasteryCounterEventRules.BuildTimedCounterEffectId(effectId);
}
