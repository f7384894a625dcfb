/*
 * Reads a weapon's level from the given provider, or from the shared default one, and compares it
 * with a required level. Nothing is cached, so each call asks the provider again.
 */
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>A weapon's mastery level is its upgrade level.</summary>
public sealed class WeaponMasteryLevelSource(IWeaponUpgradeLevelProvider? upgradeLevelProvider = null)
{
    private readonly IWeaponUpgradeLevelProvider _upgradeLevelProvider =
        upgradeLevelProvider ?? DefaultWeaponUpgradeLevelProvider.Instance;

    /// <summary>
    /// A blank id gives zero without asking the provider, and negative levels are raised to zero.
    /// </summary>
    public int GetMasteryLevel(string? weaponId) =>
        string.IsNullOrWhiteSpace(weaponId) ? 0 : Math.Max(0, _upgradeLevelProvider.GetWeaponLevel(weaponId));

    /// <summary>
    /// A requirement below one is met even for a blank id; a requirement of 5 is met from level 5
    /// on.
    /// </summary>
    public bool IsUnlocked(string? weaponId, int requiredLevel) => requiredLevel < 1 || GetMasteryLevel(weaponId) >= requiredLevel;
}
