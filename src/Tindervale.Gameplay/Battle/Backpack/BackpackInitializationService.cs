/*
 * Builds a BackpackService, marks its blocked and unavailable cells, and only then places items,
 * so that each placement is tried against the field's finished grid. The layout's start weapons
 * take precedence, and the level's start item is read only when that list is null or empty. Both
 * routes look the weapon up by id, turn it into a backpack item and hand it to TryPlace. A missing
 * database throws, while a faulty entry is logged and left out, so the caller still gets a
 * backpack.
 */
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Battle.Backpack;

/// <summary>Packs the backpack for a new run: with what its field brings along, else with the level's one weapon.</summary>
public sealed class BackpackInitializationService
{
    private const string Owner = nameof(BackpackInitializationService);

    public BackpackService Create(
        GridSize backpackSize, int blockedCellUnlockCost, FieldLayoutConfigData? layout, LevelConfigData? level,
        WeaponDatabaseData? weaponDatabase)
    {
        if (weaponDatabase is null) throw new InvalidOperationException($"{Owner} requires weapon database.");
        var backpack = new BackpackService(backpackSize);
        backpack.SetBlockedCells(layout?.blockedBackpackCells, blockedCellUnlockCost);
        backpack.SetUnavailableCells(layout?.unavailableBackpackCells);

        // A field whose weapons are all faulty stays bare: that is a fault to mend, not one to cover up.
        if (layout?.startWeapons is { Length: > 0 } weapons)
        {
            // Entries are tried in array order, and one that fails does not stop those after it.
            // The index goes along only for the log, where it counts from 0.
            for (var i = 0; i < weapons.Length; i++) PlaceStartWeapon(backpack, weapons[i], i, weaponDatabase);
        }
        else if (!string.IsNullOrWhiteSpace(level?.startItem))
        {
            PlaceStartItem(backpack, level.startItem, level.startItemPosition, weaponDatabase);
        }

        return backpack;
    }

    private static void PlaceStartWeapon(
        BackpackService backpack, StartLayoutWeaponData? entry, int number, WeaponDatabaseData weaponDatabase)
    {
        if (string.IsNullOrWhiteSpace(entry?.weaponId))
        {
            Log.Error(FormattableString.Invariant($"{Owner} skipped layout start weapon #{number} because weaponId is empty."));
            return;
        }

        var (id, tier) = (entry.weaponId, entry.tier);
        if (weaponDatabase.FindWeaponDefinition(id) is not { } weapon)
        {
            Log.Error($"{Owner} could not place layout start weapon because weaponId '{id}' was not found.");
            return;
        }

        var highest = weapon.GetMaxTier();
        // Tested before the range, which would otherwise read 1..0 in the log. With a highest tier
        // of 3, tiers 1 to 3 go on to placement, while 0 and 4 are logged.
        if (highest <= 0) Log.Error($"{Owner} could not place layout start weapon '{id}' because weapon has no configured tiers.");
        else if (tier < 1 || tier > highest)
        {
            Log.Error(FormattableString.Invariant(
                $"{Owner} could not place layout start weapon '{id}' because tier {tier} is outside valid range 1..{highest}."));
        }
        else if (!backpack.TryPlace(weapon.CreateBackpackItem(tier, ""), entry.origin, out var result))
        {
            Log.Error(FormattableString.Invariant(
                $"{Owner} could not place layout start weapon '{id}' tier {tier} at {entry.origin}. FailureReason={result.failureReason}."));
        }
    }

    private static void PlaceStartItem(BackpackService backpack, string id, string? position, WeaponDatabaseData weaponDatabase)
    {
        // A level names no tier for its item, so it is created at tier 1.
        if (weaponDatabase.FindWeaponDefinition(id) is not { } weapon)
            Log.Error($"{Owner} could not place level start item because weaponId '{id}' was not found.");
        else if (!TryParseGridCoord(position, out var cell))
        {
            Log.Error(
                $"{Owner} could not place level start item '{id}' because startItemPosition '{position}' is invalid. Expected format: x,y.");
        }
        else if (!backpack.TryPlace(weapon.CreateBackpackItem(1, ""), cell, out var result))
            Log.Error($"{Owner} could not place level start item '{id}' at {cell}. FailureReason={result.failureReason}.");
    }

    private static bool TryParseGridCoord(string? text, out GridCoord cell)
    {
        // The pattern below can fail before either coordinate is written, yet an out parameter
        // needs a value.
        cell = default;
        // "2, 3" gives x 2 and y 3; null, "2" and "2,3,4" do not match two parts. "-1,2" parses,
        // as the grid's bounds are not tested here. "2,a" returns false with x already 2, so use
        // the cell only after true.
        return text?.Split(',') is [var x, var y]
            && int.TryParse(x.Trim(), NumberStyles.Integer, CultureInfo.InvariantCulture, out cell.x)
            && int.TryParse(y.Trim(), NumberStyles.Integer, CultureInfo.InvariantCulture, out cell.y);
    }
}
