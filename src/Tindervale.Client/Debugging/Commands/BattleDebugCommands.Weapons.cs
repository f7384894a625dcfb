/*
 * Changes and queries the weapons in the run's backpack for debugging. The static helpers empty
 * the board, unlock its cells and find a runtime by id, and the mastery scenarios use them as
 * well. Spawning and merging change the backpack first and then call RefreshDebugBackpackState, so
 * that the rest of the run follows the new contents. Requests that cannot be met are logged and
 * leave the backpack as it was.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Debugging;

namespace Tindervale.Client.Debugging.Commands;

// Weapons in the backpack of the run.
public sealed partial class BattleDebugCommands
{
    /// <summary>Removes all weapons from the backpack.</summary>
    public static void ClearBackpack(BackpackService? backpackService)
    {
        if (backpackService?.Placements is not { } placements) return;
        // The ids are copied into a list before the first removal, so the placements are not
        // enumerated while they change. A placement without an item or with a blank instance id is
        // passed over.
        foreach (var id in placements.Select(static placed => placed.item?.instanceId).Where(static id => !string.IsNullOrWhiteSpace(id)).ToList())
            backpackService.TryRemove(id);
    }

    public static void UnlockAllBlockedCells(BackpackService? backpackService)
    {
        if (backpackService is null) return;
        // Copied for the same reason, as unlocking a cell may change the collection being walked.
        foreach (var cell in backpackService.BlockedCells.ToList()) backpackService.TryUnlockCell(cell);
    }

    /// <summary>
    /// Returns the first runtime whose id matches exactly, including case. A missing list, a blank
    /// id or no match gives null, and null entries are skipped, so callers can pass optional values
    /// straight in.
    /// </summary>
    public static WeaponRuntime? FindRuntime(IReadOnlyList<WeaponRuntime?>? runtimes, string? runtimeId)
    {
        if (runtimes is null || string.IsNullOrWhiteSpace(runtimeId)) return null;
        for (var i = 0; i < runtimes.Count; i++)
        {
            if (runtimes[i]?.RuntimeId == runtimeId) return runtimes[i];
        }

        return null;
    }

    public void IncreaseRandomWeaponMergeLevel()
    {
        // Both services are resolved before the merge, so a level is not raised in a run that
        // could not be refreshed afterwards.
        if (Require(Backpack) is not { } backpack || Require(Loop) is not { } loop) return;
        if (!backpack.TryIncreaseRandomWeaponMergeLevel(out var raised))
        {
            Log.Warning("BattleDebugCommands could not find upgradable weapon for IncreaseRandomWeaponMergeLevel.");
            return;
        }

        loop.DebugController.RefreshDebugBackpackState();
        Log.Info(
            $"BattleDebugCommands increased random weapon merge level. weaponId={raised.item?.itemId}, "
            + $"instanceId={raised.item?.instanceId}, newLevel={raised.item?.tier}.");
    }

    public void SetWeaponSpawnTier(int tier) => _battleDebugSettings.WeaponSpawnTier = tier;

    public int GetWeaponSpawnTier() => _battleDebugSettings.WeaponSpawnTier;

    public IReadOnlyList<string> GetAllWeaponIds()
    {
        var table = Runtime?.WeaponDatabase;
        // The run's own table is preferred, and the injected database is asked only when there is
        // none. If that is missing too or fails, the comparison with true holds and the list is
        // empty.
        if (table is null && _weaponDatabase?.TryGetDatabase(out table, out _) != true) return [];
        var ids = (table?.weapons ?? [])
            .Select(static weapon => weapon?.weaponId ?? "").Where(static id => !string.IsNullOrWhiteSpace(id)).ToList();
        // Ordinal order does not depend on the culture, so the list looks the same on each
        // machine.
        ids.Sort(StringComparer.Ordinal);
        return ids;
    }

    /// <summary>
    /// The first unmet condition decides the text, so only one reason is shown even if several
    /// apply.
    /// </summary>
    public string GetWeaponSpawnAvailabilityLabel() => "Spawn state: " + (
        Loop is null ? "GameplayLoopController unavailable."
        : Backpack is null ? "BackpackService unavailable."
        : Runtime?.WeaponDatabase is null ? "gameplay runtime is not initialized."
        : Loop.CurrentBattleState != BattleState.Prep ? "available only in Prep."
        : "Ready in Prep.");

    /// <summary>Puts a weapon of the chosen tier into the backpack, as near to its middle as there is room.</summary>
    public bool TrySpawnWeapon(string? weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return Refuse("could not spawn weapon because weaponId is empty.");
        if (Require(Loop) is not { } loop) return false;
        // The board may be changed only in Prep, and this is checked before the backpack, the
        // database and the definition are looked at.
        if (loop.CurrentBattleState != BattleState.Prep)
            return Refuse($"refused to spawn weapon '{weaponId}' because current state is {loop.CurrentBattleState}, expected Prep.");
        if (Require(Backpack) is not { } backpack) return false;
        if (loop.RuntimeController.WeaponDatabase is not { } weapons)
            return Refuse($"could not spawn weapon '{weaponId}' because gameplay runtime is not initialized.");
        // An unknown id is refused before an item is created, since the item is made from the
        // definition.
        if (weapons.FindWeaponDefinition(weaponId) is not { } definition)
            return Refuse($"could not spawn weapon because weaponId '{weaponId}' was not found.");

        var tier = GetWeaponSpawnTier();
        if (!CenterPlacement.TryPlaceNearCenter(backpack, definition.CreateBackpackItem(tier, ""), out var origin, out var result))
        {
            Log.Warning(
                $"BattleDebugCommands could not place weapon '{weaponId}' in backpack. FailureReason={result.failureReason}, "
                + $"gridSize={backpack.GridSize}.");
            return false;
        }

        // Reached only after the weapon has found a place. A full backpack returns above without a
        // refresh, because nothing has changed.
        loop.DebugController.RefreshDebugBackpackState();
        Log.Info($"BattleDebugCommands spawned weapon '{weaponId}' at {origin} with tier {tier}.");
        return true;
    }
}
