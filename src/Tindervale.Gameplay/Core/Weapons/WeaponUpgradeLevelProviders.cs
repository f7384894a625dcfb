using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Core.Weapons;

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

/// <summary>The levels of the player's cards.</summary>
public sealed class SavedWeaponUpgradeLevelProvider(CollectionsStateData collections) : IWeaponUpgradeLevelProvider
{
    private readonly CollectionsStateData _collections = collections ?? throw new ArgumentNullException(nameof(collections));

    public int GetWeaponLevel(string? weaponId) => _collections.GetWeaponState(weaponId)?.Level ?? 0;
}

/// <summary>Fixed weapon levels, for test battles.</summary>
public sealed class PresetWeaponUpgradeLevelProvider : IWeaponUpgradeLevelProvider
{
    private readonly Dictionary<string, int> _levels = new(StringComparer.Ordinal);

    public PresetWeaponUpgradeLevelProvider(IReadOnlyDictionary<string, int>? levels)
    {
        foreach (var (weaponId, level) in levels ?? new Dictionary<string, int>())
        {
            if (!string.IsNullOrWhiteSpace(weaponId)) _levels[weaponId] = Math.Max(0, level);
        }
    }

    public int GetWeaponLevel(string? weaponId) => weaponId is null ? 0 : _levels.GetValueOrDefault(weaponId);
}
