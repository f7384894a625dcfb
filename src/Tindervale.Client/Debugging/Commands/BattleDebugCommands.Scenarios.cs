/*
 * Selects mastery scenarios and builds their boards in the running game. RunWeaponMasteryScenario
 * is the centre: it checks the preconditions, empties the backpack, raises weapon levels and buys
 * effects, places the weapons, refreshes the run, sets a mastery counter and then starts a battle
 * or shows a shop or perk result. The order matters, because later steps read what earlier ones
 * wrote. The selected index lives in the debug settings and is clamped before it is used. Failures
 * to set a level, buy an effect or place a weapon are only logged, while a failed precondition or
 * counter ends the scenario.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Run;
using Tindervale.Client.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Debugging.Scenarios;

namespace Tindervale.Client.Debugging.Commands;

// Boards that show what a mastery does. They change the player's real collection and the run's real backpack.
public sealed partial class BattleDebugCommands
{
    private const int PerkSeedCount = 64;

    public string GetSelectedWeaponMasteryScenarioLabel()
    {
        // The index counts from 0 and the label from 1, so a stored 0 is shown as the first
        // scenario.
        var index = GetSafeMasteryScenarioIndex();
        return $"Selected Scenario: {index + 1}/{MasteryScenarios.All.Count} - {MasteryScenarios.All[index].Label}";
    }

    /// <summary>
    /// Reading can also write: a stored index outside the list, such as 99 after the list became
    /// shorter, is replaced by the nearest valid one. The list must hold at least one scenario,
    /// because Math.Clamp throws when the upper bound is -1.
    /// </summary>
    public int GetSafeMasteryScenarioIndex()
    {
        var stored = _battleDebugSettings.SelectedMasteryScenarioIndex;
        var index = Math.Clamp(stored, 0, MasteryScenarios.All.Count - 1);
        if (index != stored) SetSelectedMasteryScenarioIndex(index);
        return index;
    }

    public void SelectPreviousWeaponMasteryScenario() => SelectScenarioByOffset(-1);

    public void SelectNextWeaponMasteryScenario() => SelectScenarioByOffset(1);

    public void SetSelectedMasteryScenarioIndex(int index) =>
        _battleDebugSettings.SelectedMasteryScenarioIndex = Math.Clamp(index, 0, MasteryScenarios.All.Count - 1);

    public void SetupSelectedWeaponMasteryScenario() => RunSelectedWeaponMasteryScenario(startBattle: false);

    public void StartSelectedWeaponMasteryScenario() => RunSelectedWeaponMasteryScenario(startBattle: true);

    public void RunSelectedWeaponMasteryScenario(bool startBattle) =>
        RunWeaponMasteryScenario(MasteryScenarios.All[GetSafeMasteryScenarioIndex()], startBattle);

    /// <summary>
    /// With startBattle false the board is only prepared, except that a scenario may open its perk
    /// choice. With true, a scenario that has no battle shows its shop or perk result instead.
    /// </summary>
    public void RunWeaponMasteryScenario(MasteryScenario scenario, bool startBattle)
    {
        // Both are read once, so the checks and the steps after them work on the same objects.
        var (loop, backpack) = (Loop, Backpack);
        if (!TryPrepareWeaponMasteryMechanicTest(scenario.Name, loop, backpack)) return;
        var runtime = loop.RuntimeController;
        foreach (var (weaponId, level) in scenario.Levels) SetMasteryScenarioLevel(weaponId, level);
        var shift = ResolveScenarioShift(runtime, backpack, scenario);
        // Count does the placing itself as it walks the weapons, so it cannot be dropped as a mere
        // tally. One shift applies to all of them and keeps their arrangement: with a shift of (2,
        // 0), a weapon at (1, 2) goes to (3, 2).
        var placed = scenario.Weapons.Count(weapon =>
            TryPlaceScenarioWeapon(runtime, backpack, weapon with { X = weapon.X + shift.x, Y = weapon.Y + shift.y }));
        FinishWeaponMasteryMechanicTest(loop, scenario, placed);
        // This comes after the run has been refreshed, because the counter is set on the runtime
        // of a weapon that has just been placed.
        if (!TryPrimeMasteryCounter(runtime, scenario)) return;
        if (!startBattle)
        {
            if (scenario.OpensPerkChoice) OpenScenarioPerkChoice(loop, scenario);
        }
        else if (scenario.Battle is { } battle) StartMasteryScenarioBattle(runtime, scenario, battle);
        else ShowWithoutBattle(loop, scenario);
    }

    private void SelectScenarioByOffset(int offset)
    {
        var count = MasteryScenarios.All.Count;
        // Adding the count keeps the sum from going negative. With 5 scenarios, going back from
        // index 0 gives (0 - 1 + 5) % 5 = 4, the last one.
        SetSelectedMasteryScenarioIndex((GetSafeMasteryScenarioIndex() + offset + count) % count);
    }

    /// <summary>Empties the board. All preconditions are checked before anything changes.</summary>
    private static bool TryPrepareWeaponMasteryMechanicTest(
        string mechanicName, [NotNullWhen(true)] GameplayLoopController? loop, [NotNullWhen(true)] BackpackService? backpack)
    {
        var test = $"mastery mechanic test '{mechanicName}'";
        if (loop is null) return Refuse($"could not resolve current GameplayLoopController for {test}.");
        if (loop.CurrentBattleState != BattleState.Prep)
            return Refuse($"refused to run {test} because current state is {loop.CurrentBattleState}, expected Prep.");
        if (backpack is null) return Refuse($"could not resolve current BackpackService for {test}.");
        if (loop.RuntimeController.WeaponDatabase is null) return Refuse($"could not run {test} because gameplay runtime is not initialized.");

        // From here on the run is changed. Perks are reset so that earlier choices do not mix with
        // the mastery being shown, and the cells are unlocked so that the scenario's origins are
        // not blocked.
        loop.RuntimeController.Controller?.RunState.Perks.Reset();
        ClearBackpack(backpack);
        UnlockAllBlockedCells(backpack);
        return true;
    }

    /// <summary>
    /// The weapon is unlocked before its level is set. If setting the level fails, the effects up
    /// to the wanted level are still bought.
    /// </summary>
    private void SetMasteryScenarioLevel(string weaponId, int level)
    {
        _collectionsDomainService.UnlockWeapon(weaponId);
        if (!_collectionsDomainService.TrySetWeaponLevel(weaponId, level))
            Log.Warning($"BattleDebugCommands could not set mastery scenario level for weaponId '{weaponId}'.");
        PurchaseMasteryScenarioEffects(weaponId, level);
    }

    private void PurchaseMasteryScenarioEffects(string weaponId, int level)
    {
        foreach (var row in _weaponMasteryDatabase?.GetEffectsForWeapon(weaponId) ?? [])
        {
            // Only enabled rows with an id, a real effect type and an unlock level from 1 up to
            // the wanted level are bought. For level 3 that means levels 1, 2 and 3, but not 0 or
            // 4. Effects already owned are skipped, so repeating a scenario does not warn about
            // them.
            if (row.unlockLevel <= 0 || row.unlockLevel > level || !row.enabled || row.effectType == default
                || string.IsNullOrWhiteSpace(row.effectId) || _collectionsDomainService.IsWeaponMasteryPurchased(weaponId, row.effectId)) continue;
            if (!_collectionsDomainService.TryPurchaseWeaponMastery(weaponId, row.effectId))
                Log.Warning($"BattleDebugCommands could not purchase mastery scenario effect '{row.effectId}' for weaponId '{weaponId}'.");
        }
    }

    /// <summary>Returns the offset that puts the first weapon's field on this layout's road.</summary>
    private static GridCoord ResolveScenarioShift(GameplayRuntimeController runtime, BackpackService backpack, MasteryScenario scenario)
    {
        // Without a battle in the field, or without a path, the default offset of (0, 0) leaves
        // the weapons at their written origins.
        if (scenario.Battle is not { IsInField: true } || runtime.CurrentLayout?.path is not { } path) return default;
        return MasteryScenarios.ResolveFieldShift(path, backpack.GridSize, [.. scenario.Weapons.Select(CellsOf)]);

        // Gives the board cells a weapon would cover, each shape cell added to its origin. An
        // unknown weapon gives an empty array, so the outer list keeps one entry per weapon in the
        // scenario's order.
        GridCoord[] CellsOf(ScenarioWeapon weapon) =>
        [
            .. runtime.WeaponDatabase?.FindWeaponDefinition(weapon.WeaponId)?.CreateBackpackItem(weapon.Tier, weapon.InstanceId)
                .shape.occupiedCells.Select(cell => weapon.Origin + cell) ?? [],
        ];
    }

    private string DescribeMastery(MasteryScenario scenario, string hint) =>
        MasteryScenario.Describe(hint, scenario.FindMastery(_weaponMasteryDatabase));

    private static bool TryPlaceScenarioWeapon(GameplayRuntimeController runtime, BackpackService backpack, ScenarioWeapon weapon)
    {
        if (runtime.WeaponDatabase?.FindWeaponDefinition(weapon.WeaponId) is not { } definition)
        {
            Log.Warning($"BattleDebugCommands skipped mastery scenario weapon because weaponId '{weapon.WeaponId}' was not found.");
            return false;
        }

        var item = definition.CreateBackpackItem(weapon.Tier, weapon.InstanceId);
        // The preferred origin is tried first. A place near the centre also counts as success, but
        // it is logged, since a scenario that depends on the arrangement may then look different.
        if (backpack.TryPlace(item, weapon.Origin, out _)) return true;
        if (CenterPlacement.TryPlaceNearCenter(backpack, item, out var origin, out var result))
        {
            Log.Warning(
                $"BattleDebugCommands placed mastery scenario weapon '{weapon.WeaponId}' at fallback origin {origin} because preferred "
                + $"origin {weapon.Origin} was unavailable.");
            return true;
        }

        Log.Warning(
            $"BattleDebugCommands could not place mastery scenario weapon '{weapon.WeaponId}'. FailureReason={result.failureReason}, "
            + $"preferredOrigin={weapon.Origin}, gridSize={backpack.GridSize}.");
        return false;
    }

    /// <summary>
    /// Runs after the levels, purchases and placements, so that the mastery context begins its run
    /// and the backpack state is refreshed with all of them in place. The forced save is requested
    /// for the collection changes made on the way.
    /// </summary>
    private void FinishWeaponMasteryMechanicTest(GameplayLoopController loop, MasteryScenario scenario, int placedCount)
    {
        loop.RuntimeController.WeaponRuntimeService?.WeaponMasteryRunContext?.BeginRun();
        loop.DebugController.RefreshDebugBackpackState();
        _saveService.RequestForceSave();
        Log.Info(
            $"BattleDebugCommands ran mastery mechanic test '{scenario.Name}'. placed={placedCount}. "
            + DescribeMastery(scenario, scenario.Expected));
        LogWeaponMasteryRuntimeState();
    }

    private bool TryPrimeMasteryCounter(GameplayRuntimeController runtime, MasteryScenario scenario)
    {
        // A scenario that needs no counter returns true, so the caller goes on. Only a failed
        // change returns false and stops it before a battle.
        if (scenario.Counter?.Invoke(scenario.FindMastery(_weaponMasteryDatabase)) is not { } counter) return true;
        var weapons = runtime.WeaponRuntimeService;
        var runtimeId = scenario.Weapons[0].InstanceId;
        // FindRuntime returns null for a missing list, so weapons cannot be null once the second
        // half of the condition is reached.
        if (FindRuntime(weapons?.Runtimes, runtimeId) is null || !weapons!.TrySetMasteryCounterValue(
            runtimeId, counter.EffectId, counter.Value, counter.Cap, counter.Threshold, counter.Persistence, out _))
            return Refuse("could not " + (counter.SetFailure ?? counter.Failure));
        // The counter is first set to its starting value, and the extra charge then goes through
        // the adding call. With a value of 4 and 1 added, 4 is set and 1 is charged on top.
        if (counter.Added > 0 && !weapons.TryAddMasteryCounterCharge(
            runtimeId, counter.EffectId, counter.Added, counter.Cap, counter.Threshold, counter.Persistence, out _))
            return Refuse("could not " + counter.Failure);

        // Derived combat values are refreshed only after both counter changes, so they reflect the
        // final state.
        weapons.RefreshDerivedCombatState();
        Log.Info("BattleDebugCommands primed " + counter.Done);
        return true;
    }

    private void OpenScenarioPerkChoice(GameplayLoopController loop, MasteryScenario scenario)
    {
        Log.Info(
            $"BattleDebugCommands opened the {scenario.StartName} perk-choice check. Select an {scenario.WeaponId} perk, then inspect "
            + DescribeMastery(scenario, "the perk resolution log for the additional +{xp} XP."));
        loop.DebugController.ShowDebugPerkChoice();
    }

    private static void ShowWithoutBattle(GameplayLoopController loop, MasteryScenario scenario)
    {
        // Shop weapons are tested before the perk kind, so a scenario that has both shows only the
        // shop. One that has neither gets a warning.
        if (scenario.ShopWeaponIds is { } weaponIds)
        {
            loop.DebugController.DebugRegenerateShopWithPredefinedWeapons(weaponIds);
            Log.Info(
                $"BattleDebugCommands regenerated shop for mastery scenario '{scenario.Name}'. Expected: {scenario.Watch}\n"
                + loop.DebugController.DebugBuildShopOffersSummary());
        }
        else if (scenario.PerkKind is { } perkKind)
        {
            Log.Info(
                $"BattleDebugCommands ran mastery scenario '{scenario.Name}'. Expected: Perk Candidate Check found=true for "
                + $"{scenario.WeaponId} {perkKind}.\n"
                + loop.DebugController.DebugBuildWeaponPerkCandidateSummary(scenario.WeaponId, perkKind, PerkSeedCount));
        }
        else
        {
            Log.Warning($"BattleDebugCommands selected mastery scenario '{scenario.Label}' has setup-only support for now.");
        }
    }
}
