using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.Backpack.Fighters;

/// <summary>Looks up weapons' visual configs for views that require one.</summary>
public sealed class WeaponViewFactory(WeaponVisualCatalog catalog)
{
    private readonly WeaponVisualCatalog _catalog = catalog ?? throw new ArgumentNullException(nameof(catalog));

    /// <summary>Returns a weapon's visual config; throws if the catalog has none.</summary>
    public WeaponVisualConfig GetConfig(string? weaponId) => _catalog.GetByWeaponId(weaponId);

    public Template? GetProjectilePrefab(string? weaponId) => GetConfig(weaponId).ProjectilePrefab;

    /// <summary>Shows a weapon on a card of the shop's strip. Throws if the weapon has no visual config.</summary>
    /// <param name="metaLevel">The weapon's level in the player's collection.</param>
    public void ApplyShopVisual(ShopItemView itemView, string? weaponId, int level, int metaLevel)
    {
        ArgumentNullException.ThrowIfNull(itemView);
        var config = GetConfig(weaponId);
        var title = string.IsNullOrWhiteSpace(config.WeaponDisplayName) ? weaponId : config.WeaponDisplayName;
        itemView.SetWeaponVisual(config.ShopVisualPrefab, config, title, level, metaLevel);
    }
}
