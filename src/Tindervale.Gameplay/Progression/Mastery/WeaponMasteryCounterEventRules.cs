using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using WeaponIds = Tindervale.Gameplay.Core.GameConstants.WeaponIds;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>How the event handlers tell weapons and rows apart, and how they name the counters of timers.</summary>
public static class WeaponMasteryCounterEventRules
{
    private const string TimerSuffix = ":timer";
    private const float MillisecondsPerSecond = 1000f;

    // PERF: timers are looked up every frame, and there are only as many ids as mastery rows.
    private static readonly Dictionary<string, string> s_timerIdByEffectId = new(StringComparer.Ordinal);

    public static bool IsTomahawkWeaponId(string? weaponId) => Ids.Same(weaponId, WeaponIds.Tomahawk);

    public static bool IsShotgunWeaponId(string? weaponId) => Ids.Same(weaponId, WeaponIds.Shotgun);

    public static bool IsMolotovWeaponId(string? weaponId) => Ids.Same(weaponId, WeaponIds.Molotov);

    public static bool IsMolotovRow(in WeaponMasteryEffectRow row) => IsMolotovWeaponId(row.weaponId);

    public static bool IsShotgunStunTrapRow(in WeaponMasteryEffectRow row) =>
        MasteryDerivedStatRules.IsShotgunRow(row) && MasteryDerivedStatRules.IsStunStatusRow(row);

    /// <summary>Whether the row gives something for a time.</summary>
    public static bool IsTimedEffectRow(in WeaponMasteryEffectRow row) => row.effectType
        is WeaponMasteryEffectType.TrapKillAttackSpeedBurst or WeaponMasteryEffectType.AbilityCastAttackSpeedBuff;

    /// <summary>Converts seconds to the whole milliseconds that timers count.</summary>
    public static int DurationToCounterValue(float durationSeconds) =>
        Numbers.RoundToInt(MathF.Max(0f, durationSeconds) * MillisecondsPerSecond);

    /// <summary>The counter that holds the time left of an effect; empty for a blank id.</summary>
    public static string BuildTimedCounterEffectId(string? effectId)
    {
        if (string.IsNullOrWhiteSpace(effectId)) return "";
        if (!s_timerIdByEffectId.TryGetValue(effectId, out var timerId))
            s_timerIdByEffectId[effectId] = timerId = effectId.Trim() + TimerSuffix;
        return timerId;
    }
}
