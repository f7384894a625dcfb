using Tindervale.Client.Shop;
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

    /// <summary>Dresses a card of the shop's strip. Throws for a weapon without looks.</summary>
    /// <param name="metaLevel">The weapon's level in the player's collection.</param>
    public void ApplyShopVisual(ShopItemView itemView, string? weaponId, int level, int metaLevel)
    {
        ArgumentNullException.ThrowIfNull(itemView);
        var config = GetConfig(weaponId);
        var title = string.IsNullOrWhiteSpace(config.WeaponDisplayName) ? weaponId : config.WeaponDisplayName;
        itemView.SetWeaponVisual(config.ShopVisualPrefab, config, title, level, metaLevel);
    }
}
