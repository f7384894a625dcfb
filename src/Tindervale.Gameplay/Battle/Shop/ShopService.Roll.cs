using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Battle.Shop;

// Rolling new offers.
public sealed partial class ShopService
{
    private readonly HashSet<string> _predefinedOfferIds = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Rolls new offers until <paramref name="count"/> are for sale. Stored weapons and offers for ads stay in front.
    /// </summary>
    /// <param name="predefinedWeaponIds">Weapons that come first, as far as their rarity is allowed.</param>
    /// <param name="currentLevel">Number of the level, from 1.</param>
    /// <param name="resolveMaxAllowedRarity">The highest rarity on a level; it limits the tier as well.</param>
    /// <param name="excludedRandomWeaponId">A weapon that is never picked at random.</param>
    public void Reroll(
        int count, BackpackStateData? backpackState = null, IReadOnlyList<string?>? predefinedWeaponIds = null,
        int currentLevel = 1, Func<int, int>? resolveMaxAllowedRarity = null, string? excludedRandomWeaponId = null)
    {
        KeepOnlyOffersThatStay();
        if (_weaponDatabase.weapons is not { Length: > 0 }) return;
        var roll = new RollContext(
            _levelRoll.CalculateWeights(backpackState), currentLevel, ResolveLimit(currentLevel, resolveMaxAllowedRarity));
        _levelRoll.LogWeights(roll.Weights);
        var pool = BuildWeaponPool(roll);
        if (pool.Count == 0) return;

        AddPredefinedOffers(count, predefinedWeaponIds, roll);
        var attempts = Math.Max(2L * pool.Count, 10L * count);
        for (var i = 0; i < attempts && CountPurchasable() < count; i++)
        {
            var weapon = pool[_random.Next(pool.Count)];
            if (string.Equals(weapon.weaponId, excludedRandomWeaponId, StringComparison.OrdinalIgnoreCase)) continue;
            var offer = CreateOffer(weapon, roll, "Random");
            if (offer.price > 0) _offers.Add(offer);
        }

        ApplyNewWeaponMarkers();
    }

    /// <summary>Ensures that one of the given weapons is on offer, replacing a random offer if needed.</summary>
    public bool TryEnsureInitialWeaponOffer(
        IReadOnlyList<string?>? weaponIds, BackpackStateData? backpackState, int currentLevel,
        Func<int, int>? resolveMaxAllowedRarity)
    {
        if (weaponIds is not { Count: > 0 }) return false;
        if (_offers.Exists(offer => !offer.isStoredFromBackpack && weaponIds.Any(id => !string.IsNullOrWhiteSpace(id) && offer.IsFor(id))))
            return true;
        var slots = _offers.FindAll(offer => offer.IsPurchasable && !_predefinedOfferIds.Contains(offer.offerId));
        var roll = new RollContext(
            _levelRoll.CalculateWeights(backpackState), currentLevel, ResolveLimit(currentLevel, resolveMaxAllowedRarity));
        var weapons = weaponIds.Select(GetWeaponDefinition).OfType<WeaponDefinitionData>()
            .Where(weapon => IsRarityAllowed(weapon, roll)).ToList();
        if (slots.Count == 0 || weapons.Count == 0) return false;

        var guaranteed = CreateOffer(weapons[_random.Next(weapons.Count)], roll, "NewWeaponGuarantee");
        if (guaranteed.price <= 0) return false;
        _offers[_offers.IndexOf(slots[_random.Next(slots.Count)])] = guaranteed;
        guaranteed.showedNewMarker = !CanShowNewMarkers() || _projectSaveState.IsWeaponMarkerHidden(guaranteed.weaponId);
        _projectSaveState.SetWeaponMarkerHidden(guaranteed.weaponId, true);
        return true;
    }

    private static int ResolveLimit(int currentLevel, Func<int, int>? resolveMaxAllowedRarity) =>
        resolveMaxAllowedRarity?.Invoke(Math.Max(1, currentLevel)) ?? int.MaxValue;

    private bool CanShowNewMarkers() => _canShowNewMarkerOnOffers?.Invoke() ?? true;

    private int CountPurchasable() => _offers.Count(offer => offer.IsPurchasable);

    private bool IsRarityAllowed(WeaponDefinitionData weapon, RollContext roll) =>
        _resolveWeaponRarity(weapon.weaponId) <= roll.MaxAllowedRarity;

    private void KeepOnlyOffersThatStay()
    {
        _predefinedOfferIds.Clear();
        _offers.RemoveAll(offer => offer.IsPurchasable);
        foreach (var offer in _offers)
        {
            offer.price = 0;
            offer.isMasteryDiscounted = false;
            offer.highestTierShopDiscountAmount = 0;
        }
    }

    private void AddPredefinedOffers(int count, IReadOnlyList<string?>? weaponIds, RollContext roll)
    {
        foreach (var weaponId in weaponIds ?? [])
        {
            if (CountPurchasable() >= count) return;
            if (string.IsNullOrWhiteSpace(weaponId)) continue;
            if (GetWeaponDefinition(weaponId) is not { } weapon)
            {
                Log.Error($"ShopService could not find predefined shop weaponId '{weaponId}'.");
                continue;
            }

            if (!IsRarityAllowed(weapon, roll)) continue;
            var offer = CreateOffer(weapon, roll, "Predefined");
            if (offer.price <= 0) continue;
            _offers.Add(offer);
            _predefinedOfferIds.Add(offer.offerId);
        }
    }

    /// <summary>The weapons that random offers are picked from. A rarity limit that leaves none is lifted.</summary>
    private List<WeaponDefinitionData> BuildWeaponPool(RollContext roll)
    {
        var weapons = (_weaponDatabase.weapons ?? []).Where(weapon => !string.IsNullOrWhiteSpace(weapon?.weaponId)).ToList();
        if (_availableWeaponIds.Length > 0)
        {
            var available = _availableWeaponIds.Where(id => !string.IsNullOrWhiteSpace(id)).ToHashSet(StringComparer.OrdinalIgnoreCase);
            foreach (var weaponId in available.Where(id => !weapons.Exists(weapon => IsSameId(weapon.weaponId, id))))
                Log.Error($"ShopService availableWeaponIds contains unknown weaponId '{weaponId}'.");
            weapons.RemoveAll(weapon => !available.Contains(weapon.weaponId));
            if (weapons.Count == 0)
            {
                Log.Error(
                    "ShopService could not build shop pool from layout availableWeaponIds. No matching weaponIds were found in "
                    + "weapon database.");
            }
        }

        var allowed = weapons.FindAll(weapon => IsRarityAllowed(weapon, roll));
        if (allowed.Count > 0 || weapons.Count == 0) return allowed;
        Log.Warning(
            $"ShopService rarity filter produced an empty pool for currentLevel={roll.CurrentLevel}, "
            + $"maxAllowedRarity={roll.MaxAllowedRarity}. Falling back to the unfiltered pool.");
        return weapons;

        static bool IsSameId(string a, string b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);
    }

    private ShopOfferData CreateOffer(WeaponDefinitionData weapon, RollContext roll, string source)
    {
        var rolledLevel = _levelRoll.RollLevel(roll.Weights, _random);
        var highestTier = Math.Max(1, Numbers.AddSaturated(roll.MaxAllowedRarity, 1));
        var tier = ResolveExistingTier(weapon, Math.Min(rolledLevel, highestTier));
        Log.Info(
            $"ShopService generated offer. source={source}, currentLevel={roll.CurrentLevel}, "
            + $"maxAllowedRarity={roll.MaxAllowedRarity}, weaponId={weapon.weaponId}, rolledLevel={rolledLevel}, finalLevel={tier}.");
        return ShopOfferData.Create(weapon.weaponId, tier, ResolveShopTierPrice(weapon, tier));
    }

    private int ResolveExistingTier(WeaponDefinitionData weapon, int tier)
    {
        if (weapon.GetTierData(tier) is not null) return tier;
        Log.Error($"ShopService could not find level {tier} for weaponId={weapon.weaponId}. Falling back to level 1.");
        return weapon.GetTierData(1) is not null ? 1 : tier;
    }

    /// <summary>
    /// A weapon's marker is shown once. It is used up by being offered, also while the tutorial keeps it from showing.
    /// </summary>
    private void ApplyNewWeaponMarkers()
    {
        var canShow = CanShowNewMarkers();
        var offered = new List<string>();
        foreach (var offer in _offers)
        {
            var isUsedUp = offer.isStoredFromBackpack || string.IsNullOrWhiteSpace(offer.weaponId)
                || (canShow && _projectSaveState.IsWeaponMarkerHidden(offer.weaponId));
            offer.showedNewMarker = isUsedUp || !canShow;
            if (!isUsedUp) offered.Add(offer.weaponId);
        }

        foreach (var weaponId in offered) _projectSaveState.SetWeaponMarkerHidden(weaponId, true);
    }

    private readonly record struct RollContext(ShopWeaponLevelWeights Weights, int CurrentLevel, int MaxAllowedRarity);
}
