/*
 * Pairs a shop item with the weapon whose cards it sells and remembers whether the offer has been
 * bought.
 */
namespace Tindervale.Gameplay.Meta.MetaShop;

/// <summary>One of the day's offers of weapon cards.</summary>
public sealed class MetaShopWeaponTokenOfferData(string? itemId, string? weaponId)
{
    public string ItemId { get; } = itemId ?? "";
    public string WeaponId { get; } = weaponId ?? "";
    public bool IsSold { get; private set; }
    public bool IsValid => !string.IsNullOrWhiteSpace(ItemId) && !string.IsNullOrWhiteSpace(WeaponId);

    public void MarkSold() => IsSold = true;

    public void MarkAvailable() => IsSold = false;

    /// <summary>
    /// The constructor starts an offer as unsold, so the sold state has to be carried over
    /// separately.
    /// </summary>
    public MetaShopWeaponTokenOfferData Clone() => new(ItemId, WeaponId) { IsSold = IsSold };
}
