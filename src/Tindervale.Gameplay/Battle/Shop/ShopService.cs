using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Battle.Shop;

/// <summary>
/// The strip of weapons on offer between the waves of a run. It rolls the offers, keeps what the player stored back from
/// the backpack and sells that; the caller handles the currency.
/// </summary>
public sealed partial class ShopService
{
    private readonly WeaponDatabaseData _weaponDatabase;
    private readonly Func<string, int> _resolveWeaponRarity;
    private readonly ProjectSaveState _projectSaveState;
    private readonly Func<bool>? _canShowNewMarkerOnOffers;
    private readonly ShopWeaponLevelRollService _levelRoll = new();
    private readonly WeaponUpgradeModifierApplier _modifierApplier = new();
    private readonly Random _random;
    private readonly int _defaultOfferPrice;
    private readonly List<ShopOfferData> _offers = [];

    private string[] _availableWeaponIds = [];

    /// <param name="seed">0 seeds from the clock.</param>
    /// <param name="defaultOfferPrice">For a weapon or tier without a price of its own.</param>
    public ShopService(
        WeaponDatabaseData? database, Func<string, int> resolveWeaponRarity, ProjectSaveState projectSaveState, int seed = 0,
        int defaultOfferPrice = 10, Func<bool>? canShowNewMarkerOnOffers = null)
    {
        ArgumentNullException.ThrowIfNull(resolveWeaponRarity);
        ArgumentNullException.ThrowIfNull(projectSaveState);
        _weaponDatabase = database ?? new WeaponDatabaseData();
        _resolveWeaponRarity = resolveWeaponRarity;
        _projectSaveState = projectSaveState;
        _random = new Random(seed != 0 ? seed : Clock.UtcNow.Ticks.GetHashCode());
        _defaultOfferPrice = Math.Max(0, defaultOfferPrice);
        _canShowNewMarkerOnOffers = canShowNewMarkerOnOffers;
    }

    /// <summary>In the order of the strip.</summary>
    public IReadOnlyList<ShopOfferData> Offers => _offers;

    public List<ShopOfferData> CreateOffersSnapshot() => _offers.ConvertAll(offer => offer.Clone());

    public void RestoreOffersSnapshot(IReadOnlyList<ShopOfferData?>? offers)
    {
        _predefinedOfferIds.Clear();
        _offers.Clear();
        _offers.AddRange((offers ?? []).OfType<ShopOfferData>().Select(offer => offer.Clone()));
    }

    public void BindGlobalPerkCombatStatsProvider(Func<GlobalPerkCombatStats>? provider) =>
        _levelRoll.BindGlobalPerkCombatStatsProvider(provider);

    /// <summary>The weapons that the wave allows; an empty list allows all.</summary>
    public void SetAvailableWeaponIds(string[]? availableWeaponIds) => _availableWeaponIds = availableWeaponIds ?? [];

    public bool TryGetOffer(int index, [NotNullWhen(true)] out ShopOfferData? offer)
    {
        offer = index >= 0 && index < _offers.Count ? _offers[index] : null;
        return offer is not null;
    }

    public bool CanBuyOffer(int index, int currentCurrency) =>
        TryGetOffer(index, out var offer) && !offer.isStoredFromBackpack
        && (offer.isRewardedAdOffer || currentCurrency >= offer.price || offer.price < 1);

    /// <summary>The weapon to put into the backpack: the stored one itself, or a new one without an id.</summary>
    public bool TryCreateBackpackItem(int index, [NotNullWhen(true)] out BackpackItemData? item)
    {
        item = null;
        if (!TryGetOffer(index, out var offer)) return false;
        item = offer is { isStoredFromBackpack: true, storedBackpackItem: { } stored }
            ? stored.Clone()
            : GetWeaponDefinition(offer.weaponId)?.CreateBackpackItem(offer.level, "");
        return item is not null;
    }

    public bool IsStoredOffer(int index) => TryGetOffer(index, out var offer) && offer.isStoredFromBackpack;

    /// <summary>Takes an offer out once its weapon is placed or merged.</summary>
    public bool ConsumeOffer(int index)
    {
        if (!TryGetOffer(index, out _)) return false;
        _offers.RemoveAt(index);
        return true;
    }

    public bool RemoveOffer(string? offerId) =>
        !string.IsNullOrWhiteSpace(offerId)
        && ConsumeOffer(_offers.FindIndex(offer => string.Equals(offer.offerId, offerId, StringComparison.Ordinal)));

    public WeaponDefinitionData? GetWeaponDefinition(string? weaponId) => _weaponDatabase.FindWeaponDefinition(weaponId);

    public int GetWeaponPrice(string? weaponId, int level) => ResolveShopTierPrice(GetWeaponDefinition(weaponId), level);

    /// <summary>Half of the price in the shop, rounded down.</summary>
    public int GetSellPrice(BackpackItemData? item) => item is null ? 0 : GetWeaponPrice(item.itemId, item.tier) / 2;

    /// <summary>Puts a copy of a weapon at the end of the strip; returns the offer's id, or null for an unknown weapon.</summary>
    public string? TryStoreBackpackItem(BackpackItemData? item)
    {
        if (item is null || string.IsNullOrWhiteSpace(item.itemId)) return null;
        if (GetWeaponDefinition(item.itemId) is null)
        {
            Log.Error($"ShopService could not store backpack item because weaponId '{item.itemId}' was not found.");
            return null;
        }

        var offer = ShopOfferData.Create(item.itemId, Math.Max(1, item.tier), 0);
        StoreInOffer(offer, item.Clone());
        _offers.Add(offer);
        return offer.offerId;
    }

    public bool TrySellStoredOffer(int index, SellSourceType sourceType, out SellEventData sellEvent)
    {
        sellEvent = default;
        if (!TryGetOffer(index, out var offer) || offer is not { isStoredFromBackpack: true, storedBackpackItem: { } stored })
            return false;
        var item = stored.Clone();
        sellEvent = new SellEventData(item, GetSellPrice(item), sourceType, null, offer.offerId);
        _offers.RemoveAt(index);
        Log.Info(
            $"ShopService sold stored backpack item from shop. weaponId: {item.itemId}, tier: {item.tier}, "
            + $"sellPrice: {sellEvent.SellPrice}");
        return true;
    }

    /// <summary>Sells every stored weapon, the last first; returns how many were sold.</summary>
    public int SellAllStoredOffers(Action<SellEventData>? onSold)
    {
        var sold = 0;
        for (var i = _offers.Count - 1; i >= 0; i--)
        {
            if (!TrySellStoredOffer(i, SellSourceType.StoredShopAuto, out var sellEvent)) continue;
            onSold?.Invoke(sellEvent);
            sold++;
        }

        return sold;
    }

    public void ClearStoredOffers() => _offers.RemoveAll(offer => offer.isStoredFromBackpack);

    private static void StoreInOffer(ShopOfferData offer, BackpackItemData item)
    {
        offer.isStoredFromBackpack = true;
        offer.storedBackpackItem = item;
        offer.showedNewMarker = true;
    }

    private int ResolveShopTierPrice(WeaponDefinitionData? definition, int tier) =>
        definition?.GetTierData(tier) is { } tierData
            ? Math.Max(0, _modifierApplier.BuildTierData(definition, tierData, 0).price)
            : _defaultOfferPrice;
}
