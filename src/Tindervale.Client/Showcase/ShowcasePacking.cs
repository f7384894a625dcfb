/*
 * Fills a new BackpackService from a fixed table of weapons, tiers and cells. Pack takes the rows
 * in order, so an earlier row claims its cells first. A weapon that the database lacks is passed
 * over, and a refused placement is ignored, so the rest is still tried.
 */
using Tindervale.Gameplay.Backpack;
using Tindervale.Gameplay.Weapons;

namespace Tindervale.Client.Showcase;

/// <summary>A full backpack with fighters of every kind.</summary>
internal static class ShowcasePacking
{
    /// <summary>
    /// Origins span columns 0 to 6 and rows 0 to 4, which calls for a grid of at least 7 by 5.
    /// </summary>
    private static readonly (string WeaponId, int Tier, int X, int Y)[] s_fighters =
    [
        ("Sniper", 3, 0, 0), ("GreenSnake", 4, 1, 0), ("TheBoy", 2, 4, 0), ("Firefighter", 4, 5, 0),
        ("TheBoy", 4, 1, 1), ("TheBoy", 3, 2, 1), ("Iceman", 4, 3, 1), ("TheBoy", 1, 4, 1),
        ("Marine", 4, 1, 2), ("TheBoy", 1, 2, 2), ("Electrician", 4, 4, 2), ("Chemist", 3, 5, 2), ("Shaman", 4, 6, 2),
        ("DamageFlag", 3, 0, 3), ("TheBoy", 2, 3, 3),
        ("Shotgun", 3, 0, 4), ("Molotov", 4, 2, 4), ("Android", 3, 4, 4), ("SpeedFlag", 2, 6, 4),
    ];

    public static BackpackService Pack(GridSize size, WeaponDatabaseData weapons)
    {
        var backpack = new BackpackService(size);
        foreach (var (weaponId, tier, x, y) in s_fighters)
        {
            if (weapons.FindWeaponDefinition(weaponId) is { } weapon)
                backpack.TryPlace(weapon.CreateBackpackItem(tier, ""), new GridCoord(x, y), out _);
        }

        return backpack;
    }
}
