namespace Tindervale.Gameplay.Core.Weapons;

/// <summary>All weapons of a run, by id. The records are those of the assets, not copies.</summary>
public sealed class WeaponDatabaseData
{
    public WeaponDefinitionData[] weapons = [];

    /// <summary>Returns the weapon with the given id (case-sensitive), or null.</summary>
    public WeaponDefinitionData? FindWeaponDefinition(string? weaponId)
    {
        if (weapons is null || string.IsNullOrWhiteSpace(weaponId)) return null;
        foreach (var weapon in weapons)
        {
            if (weapon is not null && string.Equals(weapon.weaponId, weaponId, StringComparison.Ordinal)) return weapon;
        }

        return null;
    }
}
