/*
 * Sums up the abilities on the board by kind of weapon and turns the sums into what the ability
 * buttons display. RebuildFromWeaponRuntimes does the counting through Count and GetAggregate, and
 * GetButtonUiStates reads only the stored sums. A change to a weapon's ability therefore shows on
 * its button after the next rebuild, while the global cooldown is read afresh on each call.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Combat.Abilities;

// What the ability buttons show.
public sealed partial class WeaponAbilityRuntimeService
{
    // PERF: recounted every frame, so the records are reused.
    private readonly Dictionary<string, WeaponAbilityWeaponTypeAggregateState> _aggregateByWeaponId = new(StringComparer.Ordinal);
    private readonly List<WeaponAbilityButtonUiState> _buttonUiStates = [];
    private readonly WeaponAbilityAutoCastUiState _autoCastUiState = new();

    /// <summary>Counts the abilities on the board by kind of weapon.</summary>
    public void RebuildFromWeaponRuntimes(IReadOnlyList<WeaponRuntime>? runtimes)
    {
        // Only the list is emptied. The records stay in the dictionary with their old numbers
        // until GetAggregate resets them, and a kind that has left the board is no longer listed.
        State.MutableAggregates.Clear();
        for (var i = 0; i < runtimes?.Count; i++)
        {
            // Temporary mastery abilities are left out because CanCastInstance refuses them, so a
            // press could not cast them.
            if (runtimes[i] is { HasActiveAbility: true, ActiveAbility.IsMasteryTemporary: false }) Count(runtimes[i]);
        }
    }

    /// <summary>Returns one button state for each kind of weapon. The list is reused by the next call.</summary>
    public IReadOnlyList<WeaponAbilityButtonUiState> GetButtonUiStates(bool isBattleActive)
    {
        _buttonUiStates.Clear();
        var isBlocked = State.GlobalCooldownRemaining > 0f;
        foreach (var aggregate in State.MutableAggregates)
        {
            // The fill follows the shortest wait only while no weapon of the kind is ready: 3
            // seconds left of 12 give 1 - 0.25 = 0.75. One ready weapon makes it 1 during battle,
            // even under the global cooldown.
            _buttonUiStates.Add(new WeaponAbilityButtonUiState(
                aggregate.WeaponId, aggregate.HasAbility, aggregate.ReadyCount, aggregate.MaxLevelInstanceCount,
                aggregate.CastingCount, aggregate.ReadyCount > 0 && !isBlocked && isBattleActive, isBlocked,
                State.GlobalCooldownRemaining, aggregate.NextReadyCooldownRemaining, GetCooldownFill(aggregate, isBattleActive)));
        }

        return _buttonUiStates;
    }

    public WeaponAbilityAutoCastUiState GetAutoCastUiState(bool isBattleActive)
    {
        // The same object is refilled and returned each time, so a caller that keeps it sees the
        // values of later calls.
        _autoCastUiState.IsEnabled = IsAutoCastEnabled;
        _autoCastUiState.IsBattleActive = isBattleActive;
        _autoCastUiState.IsGlobalCooldownBlocking = State.GlobalCooldownRemaining > 0f;
        _autoCastUiState.GlobalCooldownRemaining = State.GlobalCooldownRemaining;
        return _autoCastUiState;
    }

    /// <summary>The share of the button that its cover leaves free. Before and after the fight that is nothing, since no press casts.</summary>
    private static float GetCooldownFill(WeaponAbilityWeaponTypeAggregateState aggregate, bool isBattleActive) =>
        !isBattleActive ? 0f
        : aggregate is { ReadyCount: < 1, NextReadyCooldownRemaining: > 0f, NextReadyCooldownDuration: > 0f }
            ? 1f - Numbers.Clamp01(aggregate.NextReadyCooldownRemaining / aggregate.NextReadyCooldownDuration)
            : 1f;

    private void Count(WeaponRuntime runtime)
    {
        var aggregate = GetAggregate(runtime.WeaponId);
        var state = runtime.ActiveAbility.State;
        aggregate.MaxLevelInstanceCount++;
        // Stun and fire state are not considered here. A weapon in the middle of a shot still
        // counts as ready, and ManualAbilityCasts queues the press for it.
        if (state.IsReady) aggregate.ReadyCount++;
        if (state.IsCasting) aggregate.CastingCount++;

        // Of equal waits the later weapon gives the duration.
        if (state.IsReady || !(state.CooldownRemaining > 0f)
            || (aggregate.NextReadyCooldownRemaining > 0f && state.CooldownRemaining > aggregate.NextReadyCooldownRemaining)) return;
        // Zero means that no wait has been noted yet, so the first weapon on cooldown is taken.
        // Waits of 8, 5 and 6 seconds leave 5 here, together with the full cooldown of that same
        // weapon.
        aggregate.NextReadyCooldownRemaining = state.CooldownRemaining;
        aggregate.NextReadyCooldownDuration = runtime.ActiveAbility.Cooldown;
    }

    private WeaponAbilityWeaponTypeAggregateState GetAggregate(string weaponId)
    {
        if (!_aggregateByWeaponId.TryGetValue(weaponId, out var aggregate))
            _aggregateByWeaponId[weaponId] = aggregate = new WeaponAbilityWeaponTypeAggregateState { WeaponId = weaponId };
        else if (State.MutableAggregates.Contains(aggregate)) return aggregate;

        // Reached once per kind and rebuild, when the record is new or not yet listed. Without
        // this reset a reused record would add to the counts of the previous rebuild.
        aggregate.HasAbility = true;
        aggregate.ReadyCount = aggregate.MaxLevelInstanceCount = aggregate.CastingCount = 0;
        aggregate.NextReadyCooldownRemaining = aggregate.NextReadyCooldownDuration = 0f;
        State.MutableAggregates.Add(aggregate);
        return aggregate;
    }
}
