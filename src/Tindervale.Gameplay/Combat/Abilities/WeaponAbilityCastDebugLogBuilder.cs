/*
 * Builds the text that ManualAbilityCasts logs when a player's cast is refused and cannot be
 * queued. It starts with the reason for the refusal, then goes through the weapons of the
 * requested kind and asks the ability service about each one, so that a reader can see which
 * condition held each weapon back. Nothing is cast or changed here.
 */
using System.Globalization;
using System.Text;
using Tindervale.Gameplay.Battle;

namespace Tindervale.Gameplay.Combat.Abilities;

public static class WeaponAbilityCastDebugLogBuilder
{
    /// <summary>Builds the log message for a rejected player cast, listing every weapon of that kind.</summary>
    public static string BuildManualCastRejectedMessage(
        string? weaponId, WeaponAbilityCastFailureReason failureReason, WeaponRuntime? selectedRuntime,
        BattleController? battleController, WeaponAbilityRuntimeService abilityService, IReadOnlyList<WeaponRuntime>? runtimes)
    {
        var text = new StringBuilder("GameplayRuntimeController manual weapon ability cast rejected. weaponId='")
            .Append(weaponId).Append("', reason=").Append(failureReason).Append('.');
        if (selectedRuntime is not null) text.Append(" Selected runtimeId='").Append(selectedRuntime.RuntimeId).Append("'.");
        // Without a list or a usable id there is nothing to match, so the message ends after the
        // reason.
        if (runtimes is null || string.IsNullOrWhiteSpace(weaponId)) return text.ToString();

        var hasRuntime = false;
        foreach (var runtime in runtimes)
        {
            if (!string.Equals(runtime.WeaponId, weaponId, StringComparison.Ordinal)) continue;
            hasRuntime = true;
            text.Append('\n').Append(CultureInfo.InvariantCulture, $" - runtimeId='{runtime.RuntimeId}', tier={runtime.Tier}")
                .Append(CultureInfo.InvariantCulture, $", fireState={runtime.FireState}, stunned={runtime.IsStunned}")
                .Append(CultureInfo.InvariantCulture, $", hasAbility={runtime.HasActiveAbility}");
            // The reason is written directly, because CanCastInstance would name a wrong battle
            // state or the global cooldown before a missing ability.
            if (!runtime.HasActiveAbility)
            {
                text.Append(", castReason=").Append(WeaponAbilityCastFailureReason.AbilityUnavailable).Append('.');
                continue;
            }

            // Battle state and global cooldown are tested first, so while one of them blocks, each
            // weapon with an ability shows that same reason and only the state values after it
            // tell them apart.
            abilityService.CanCastInstance(battleController, runtime, out var castReason);
            var state = runtime.ActiveAbility.State;
            text.Append(CultureInfo.InvariantCulture, $", castReason={castReason}, isReady={state.IsReady}")
                .Append(CultureInfo.InvariantCulture, $", cooldownRemaining={state.CooldownRemaining:F2}")
                .Append(CultureInfo.InvariantCulture, $", isCasting={state.IsCasting}, isActive={state.IsActive}")
                .Append(CultureInfo.InvariantCulture, $", attackLocked={state.IsNormalAttackLocked}.");
        }

        if (!hasRuntime) text.Append("\n - no runtimes found for weaponId='").Append(weaponId).Append("'.");
        return text.ToString();
    }
}
