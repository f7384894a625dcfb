using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Visuals;

namespace Tindervale.Client.Backpack.Fighters;

/// <summary>Hands out the looks of weapons to views that cannot do without them.</summary>
public sealed class WeaponViewFactory(WeaponVisualCatalog catalog)
{
    private readonly WeaponVisualCatalog _catalog = catalog ?? throw new ArgumentNullException(nameof(catalog));

    /// <summary>Throws for a weapon without looks.</summary>
    public WeaponVisualConfig GetConfig(string? weaponId) => _catalog.GetByWeaponId(weaponId);

    public Template? GetProjectilePrefab(string? weaponId) => GetConfig(weaponId).ProjectilePrefab;
}
