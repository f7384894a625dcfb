/*
 * Evaluates the database's weapons in turn and stops at the first that can be upgraded with what
 * the player has now. Without a readable database the answer is false.
 */
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Meta.Collection;

/// <summary>Decides whether the menu points the player to the collection.</summary>
public sealed class WeaponCollectionUpgradeMarkerService(WeaponDatabaseSO? weaponDatabase, WeaponCardProgressionService progressionService)
{
    private readonly WeaponCardProgressionService _progressionService =
        progressionService ?? throw new ArgumentNullException(nameof(progressionService));

    public bool HasAnyUpgradeableWeapon() =>
        weaponDatabase is not null && weaponDatabase.TryGetDatabase(out var database, out _)
        && Array.Exists(database.weapons, weapon => _progressionService.Evaluate(weapon.weaponId, weapon.GetResolvedDamageType()).CanUpgrade);
}
