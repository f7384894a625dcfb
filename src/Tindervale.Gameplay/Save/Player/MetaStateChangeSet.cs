namespace Tindervale.Gameplay.Save.Player;

/// <summary>What changed in the player's meta state since the last notification; every id is listed once.</summary>
public sealed class MetaStateChangeSet(
    bool walletChanged,
    IReadOnlyCollection<string> currencyIds,
    bool collectionsChanged,
    IReadOnlyCollection<string> weaponIds,
    bool priceSettingsChanged)
{
    public bool WalletChanged { get; } = walletChanged;
    public IReadOnlyList<string> CurrencyIds { get; } = [.. currencyIds];
    public bool CollectionsChanged { get; } = collectionsChanged;
    public IReadOnlyList<string> WeaponIds { get; } = [.. weaponIds];
    public bool PriceSettingsChanged { get; } = priceSettingsChanged;

    public bool HasWalletCurrency(string? currencyId) => Holds(CurrencyIds, currencyId, StringComparison.Ordinal);

    /// <summary>Whether a weapon changed. Unlike currency ids, weapon ids ignore letter case.</summary>
    public bool HasChangedWeapon(string? weaponId) => Holds(WeaponIds, weaponId, StringComparison.OrdinalIgnoreCase);

    private static bool Holds(IReadOnlyList<string> ids, string? id, StringComparison comparison)
    {
        if (string.IsNullOrWhiteSpace(id)) return false;
        foreach (var changedId in ids)
        {
            if (changedId.Equals(id, comparison)) return true;
        }

        return false;
    }
}
