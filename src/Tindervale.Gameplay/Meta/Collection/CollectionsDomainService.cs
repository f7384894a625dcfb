/*
 * Wraps the player's collection state so that changes to cards, experience, levels, unlocks and
 * masteries made through it reach the notifier. Reads pass straight to the state. Where the
 * state's method reports success, that result decides whether to notify; otherwise the value is
 * read before and after and compared. The notifier and the save state are optional, and without
 * them the change still takes place.
 */
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Collection;

/// <summary>Changes the collection during play and announces every real change. Callers request the save.</summary>
public sealed class CollectionsDomainService(
    CollectionsStateData collections,
    MetaStateChangeNotifier? metaStateChangeNotifier = null,
    ProjectSaveState? projectSaveState = null)
{
    private readonly CollectionsStateData _collections = collections ?? throw new ArgumentNullException(nameof(collections));

    public CollectionsStateData CollectionsState => _collections;

    public int GetWeaponCardCount(string? weaponId) => _collections.GetWeaponCardCount(weaponId);

    public bool IsWeaponUnlocked(string? weaponId) => _collections.IsWeaponUnlocked(weaponId);

    public WeaponMetaStateData? GetWeaponState(string? weaponId) => _collections.GetWeaponState(weaponId);

    public IReadOnlyList<string> GetPurchasedWeaponMasteryEffectIds(string? weaponId) =>
        _collections.GetPurchasedWeaponMasteryEffectIds(weaponId);

    public bool IsWeaponMasteryPurchased(string? weaponId, string? effectId) =>
        _collections.IsWeaponMasteryPurchased(weaponId, effectId);

    public void AddWeaponCards(string? weaponId, int amount)
    {
        // The add gives no result to go by, so the count on either side of it tells whether
        // anything changed.
        var countBefore = _collections.GetWeaponCardCount(weaponId);
        _collections.AddWeaponCards(weaponId, amount);
        if (_collections.GetWeaponCardCount(weaponId) != countBefore) Notify(weaponId);
    }

    public bool TrySpendWeaponCards(string? weaponId, int amount)
    {
        if (!_collections.TrySpendWeaponCards(weaponId, amount)) return false;
        Notify(weaponId);
        return true;
    }

    public void AddWeaponXp(string? weaponId, int amount)
    {
        // Both the current and the total experience are compared, so a change in either one is
        // announced.
        var before = XpOf(weaponId);
        _collections.AddWeaponXp(weaponId, amount);
        if (XpOf(weaponId) != before) Notify(weaponId);
    }

    public void UnlockWeapon(string? weaponId)
    {
        var wasUnlocked = _collections.IsWeaponUnlocked(weaponId);
        _collections.UnlockWeapon(weaponId);
        // Going on takes a switch from locked to unlocked. A repeated unlock, or one the state did
        // not accept, registers no shop guarantee and notifies nobody.
        if (wasUnlocked || !_collections.IsWeaponUnlocked(weaponId)) return;
        projectSaveState?.RegisterNewWeaponShopGuarantee(weaponId);
        Notify(weaponId);
    }

    public bool RemoveWeaponState(string? weaponId)
    {
        if (!_collections.RemoveWeaponState(weaponId)) return false;
        Notify(weaponId);
        return true;
    }

    public bool TrySetWeaponLevel(string? weaponId, int level)
    {
        // The result says whether the weapon has a state, not whether its level moved: setting the
        // level it already has returns true without a notification.
        if (!_collections.TryGetWeaponState(weaponId, out var state)) return false;
        var levelBefore = state.Level;
        state.SetLevel(level);
        if (state.Level != levelBefore) Notify(weaponId);
        return true;
    }

    public bool TrySetWeaponXp(string? weaponId, int xp)
    {
        if (!_collections.TryGetWeaponState(weaponId, out var state)) return false;
        var xpBefore = state.Xp;
        state.SetXp(xp);
        if (state.Xp != xpBefore) Notify(weaponId);
        return true;
    }

    public bool TryPurchaseWeaponMastery(string? weaponId, string? effectId)
    {
        // The unlock check comes first, so a locked weapon never gets as far as storing the
        // effect. No price is charged here.
        if (!_collections.IsWeaponUnlocked(weaponId) || !_collections.TryAddPurchasedWeaponMasteryEffectId(weaponId, effectId))
            return false;
        Notify(weaponId);
        return true;
    }

    /// <summary>
    /// A weapon without a state counts as (0, 0), which lets AddWeaponXp notice experience that
    /// arrives together with a new state.
    /// </summary>
    private (int Xp, int TotalXp) XpOf(string? weaponId) =>
        _collections.TryGetWeaponState(weaponId, out var state) ? (state.Xp, state.TotalXp) : (0, 0);

    private void Notify(string? weaponId) => metaStateChangeNotifier?.NotifyCollectionsChanged(weaponId);
}
