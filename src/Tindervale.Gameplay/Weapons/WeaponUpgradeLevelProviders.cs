namespace Tindervale.Gameplay.Weapons;

/// <summary>Knows how far the player has upgraded a weapon outside the runs.</summary>
public interface IWeaponUpgradeLevelProvider
{
    int GetWeaponLevel(string? weaponId);
}

/// <summary>For runs without upgrades: every weapon has level 0.</summary>
public sealed class DefaultWeaponUpgradeLevelProvider : IWeaponUpgradeLevelProvider
{
    private DefaultWeaponUpgradeLevelProvider()
    {
    }

    public static DefaultWeaponUpgradeLevelProvider Instance { get; } = new();

    public int GetWeaponLevel(string? weaponId) => 0;
}
