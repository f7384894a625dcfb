/*
 * Keeps two separate lists, card counts and weapon states, each searched linearly by weapon id. A
 * weapon may appear in one, both or neither, and changing one list leaves the other as it is.
 * AddWeaponCards, AddWeaponXp and UnlockWeapon create a missing entry, while the Try methods that
 * spend or set return false instead. ReplaceData swaps in the lists of a save.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Save.Player;

/// <summary>
/// The player's weapons and weapon cards. Ids ignore letter case, a blank id never matches, and of two entries for one
/// weapon the first counts.
/// </summary>
public sealed class CollectionsStateData
{
    private List<WeaponCardEntryData> _weaponCards = [];
    private List<WeaponMetaStateData> _weapons = [];

    public IReadOnlyList<WeaponCardEntryData> WeaponCards => _weaponCards;
    public IReadOnlyList<WeaponMetaStateData> Weapons => _weapons;

    public int GetWeaponCardCount(string? weaponId) => TryGetWeaponCardEntry(weaponId, out var entry) ? entry.Count : 0;

    public bool TryGetWeaponCardEntry(string? weaponId, [NotNullWhen(true)] out WeaponCardEntryData? entry)
    {
        entry = null;
        if (string.IsNullOrWhiteSpace(weaponId)) return false;
        foreach (var candidate in _weaponCards)
        {
            if (!IsSame(candidate.WeaponId, weaponId)) continue;
            entry = candidate;
            return true;
        }

        return false;
    }

    public bool IsWeaponUnlocked(string? weaponId) => GetWeaponState(weaponId) is { Unlocked: true };

    public WeaponMetaStateData? GetWeaponState(string? weaponId) => TryGetWeaponState(weaponId, out var state) ? state : null;

    public bool TryGetWeaponState(string? weaponId, [NotNullWhen(true)] out WeaponMetaStateData? state)
    {
        state = null;
        if (string.IsNullOrWhiteSpace(weaponId)) return false;
        foreach (var candidate in _weapons)
        {
            if (!IsSame(candidate.WeaponId, weaponId)) continue;
            state = candidate;
            return true;
        }

        return false;
    }

    public IReadOnlyList<string> GetPurchasedWeaponMasteryEffectIds(string? weaponId) =>
        GetWeaponState(weaponId)?.PurchasedMasteryEffectIds ?? [];

    public bool IsWeaponMasteryPurchased(string? weaponId, string? effectId) =>
        !string.IsNullOrWhiteSpace(effectId) && GetWeaponState(weaponId)?.IsMasteryPurchased(effectId) == true;

    /// <summary>
    /// A missing entry is added with 0 cards and then raised like an existing one. Later calls find
    /// it in any letter case, so 2 cards for "Bow" and 3 for "bow" make one entry of 5.
    /// </summary>
    public void AddWeaponCards(string? weaponId, int amount)
    {
        if (amount <= 0 || string.IsNullOrWhiteSpace(weaponId)) return;
        if (!TryGetWeaponCardEntry(weaponId, out var entry))
        {
            entry = new WeaponCardEntryData(weaponId, 0);
            _weaponCards.Add(entry);
        }

        entry.SetCount(Numbers.AddSaturated(entry.Count, amount));
    }

    /// <summary>
    /// Pays all or nothing: with 3 cards, a price of 5 returns false and leaves 3, while a price of
    /// 3 returns true and leaves an entry with 0. An amount of 0 or less also returns false, so a
    /// free purchase does not succeed here.
    /// </summary>
    public bool TrySpendWeaponCards(string? weaponId, int amount)
    {
        if (amount <= 0 || !TryGetWeaponCardEntry(weaponId, out var entry) || entry.Count < amount) return false;
        entry.SetCount(entry.Count - amount);
        return true;
    }

    /// <summary>A weapon the player does not own yet gathers experience too and stays locked.</summary>
    public void AddWeaponXp(string? weaponId, int amount)
    {
        if (amount <= 0 || string.IsNullOrWhiteSpace(weaponId)) return;
        var state = GetOrCreateWeaponState(weaponId);
        // The new total is worked out before SetXp runs and written after it, so anything SetXp
        // may do to the total is neither counted in nor kept.
        var totalXp = Numbers.AddSaturated(state.TotalXp, amount);
        state.SetXp(Numbers.AddSaturated(state.Xp, amount));
        state.SetTotalXp(totalXp);
    }

    public void UnlockWeapon(string? weaponId)
    {
        if (!string.IsNullOrWhiteSpace(weaponId)) GetOrCreateWeaponState(weaponId).Unlocked = true;
    }

    /// <summary>
    /// Takes out the weapon's state but leaves its cards. Should the list hold a second entry for
    /// the weapon, later lookups find that one.
    /// </summary>
    public bool RemoveWeaponState(string? weaponId) => TryGetWeaponState(weaponId, out var state) && _weapons.Remove(state);

    public bool TrySetWeaponLevel(string? weaponId, int level)
    {
        if (!TryGetWeaponState(weaponId, out var state)) return false;
        state.SetLevel(level);
        return true;
    }

    public bool TrySetWeaponXp(string? weaponId, int xp)
    {
        if (!TryGetWeaponState(weaponId, out var state)) return false;
        state.SetXp(xp);
        return true;
    }

    public bool TryAddPurchasedWeaponMasteryEffectId(string? weaponId, string? effectId) =>
        TryGetWeaponState(weaponId, out var state) && state.TryAddPurchasedMasteryEffectId(effectId);

    /// <summary>Takes over the lists of a loaded save.</summary>
    public void ReplaceData(List<WeaponCardEntryData>? weaponCards, List<WeaponMetaStateData>? weapons)
    {
        // The lists are adopted without copying, so later changes here also reach whoever still
        // holds them.
        _weaponCards = weaponCards ?? [];
        _weapons = weapons ?? [];
    }

    /// <summary>
    /// Callers rule out a blank id first: TryGetWeaponState finds nothing for one, so each call
    /// would add another state that no lookup can reach.
    /// </summary>
    private WeaponMetaStateData GetOrCreateWeaponState(string weaponId)
    {
        if (TryGetWeaponState(weaponId, out var state)) return state;
        state = new WeaponMetaStateData(weaponId);
        _weapons.Add(state);
        return state;
    }

    /// <summary>
    /// Ordinal comparison keeps the result independent of the system's language.
    /// </summary>
    private static bool IsSame(string id, string otherId) => id.Equals(otherId, StringComparison.OrdinalIgnoreCase);
}
