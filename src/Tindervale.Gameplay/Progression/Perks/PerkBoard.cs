using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>What perks ask about the weapons in the backpack.</summary>
public static class PerkBoard
{
    public const string WeaponPoolSource = "backpack.placements";

    /// <summary>The weapons that a weapon's perk can go to, each id once, in the order in which they were placed.</summary>
    public static string[] ResolveAvailableWeaponIds(BackpackService? backpack) =>
        [.. (backpack?.Placements ?? []).Select(placement => placement?.item?.itemId).OfType<string>()
            .Where(id => !string.IsNullOrWhiteSpace(id)).Distinct(StringComparer.Ordinal)];

    public static int CountUpgradableFighters(BackpackService? backpack, WeaponDatabaseData? weaponDatabase) =>
        (backpack?.Placements ?? []).Count(placement => IsValidUpgradableFighter(placement, weaponDatabase));

    /// <summary>Whether the weapon can rise a tier as a gift. Flags and their like cannot.</summary>
    public static bool IsValidUpgradableFighter(BackpackPlacementData? placement, WeaponDatabaseData? weaponDatabase) =>
        placement?.item is { tier: < BackpackItemData.HighestTier } item
        && weaponDatabase?.FindWeaponDefinition(item.itemId) is { category: not WeaponCategory.Buff } weapon
        && weapon.GetTierData(item.tier + 1) is not null;
}
