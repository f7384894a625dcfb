/*
 * Remembers which weapons have lost their "new" mark, which descriptions were opened, and which
 * fresh unlocks the battle shop owes the player. The first two are plain id lists that share
 * SetListed and Replace. The shop guarantee joins a list to one target level: registering for
 * another level starts the list afresh, and loading without usable ids resets the level to
 * NoLevel.
 */
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Save.Player;

public sealed partial class ProjectSaveState
{
    // The starting weapon is never marked as new.
    private readonly List<string> _hiddenWeaponMarkerIds = [GameConstants.WeaponIds.TheBoy];
    private readonly List<string> _viewedWeaponInfoIds = [];
    /// <summary>
    /// Compared without regard to letter case, unlike the two lists above. The ids mean something
    /// only together with NewWeaponShopTargetLevelIndex.
    /// </summary>
    private readonly List<string> _newWeaponShopWeaponIds = [];

    /// <summary>Weapons that are no longer marked as new.</summary>
    public IReadOnlyList<string> HiddenWeaponMarkerIds => _hiddenWeaponMarkerIds;

    /// <summary>Weapons whose description the player has opened.</summary>
    public IReadOnlyList<string> ViewedWeaponInfoIds => _viewedWeaponInfoIds;

    /// <summary>The level in which the battle shop must offer <see cref="NewWeaponShopWeaponIds"/>.</summary>
    public int NewWeaponShopTargetLevelIndex { get; private set; } = NoLevel;

    public IReadOnlyList<string> NewWeaponShopWeaponIds => _newWeaponShopWeaponIds;

    public bool IsWeaponMarkerHidden(string? weaponId) => weaponId is not null && _hiddenWeaponMarkerIds.Contains(weaponId);

    public void SetWeaponMarkerHidden(string? weaponId, bool hidden) => SetListed(_hiddenWeaponMarkerIds, weaponId, hidden);

    /// <summary>
    /// The starting weapon is put in front, so it stays hidden even if the save is null or omits
    /// it; Clean drops the repeat if the save names it too.
    /// </summary>
    public void ReplaceHiddenWeaponMarkers(IEnumerable<string?>? weaponIds) =>
        Replace(_hiddenWeaponMarkerIds, SavedIds.Clean([GameConstants.WeaponIds.TheBoy, .. weaponIds ?? []]));

    public bool IsWeaponInfoViewed(string? weaponId) => weaponId is not null && _viewedWeaponInfoIds.Contains(weaponId);

    public void SetWeaponInfoViewed(string? weaponId, bool viewed) => SetListed(_viewedWeaponInfoIds, weaponId, viewed);

    public void ReplaceViewedWeaponInfos(IEnumerable<string?>? weaponIds) =>
        Replace(_viewedWeaponInfoIds, SavedIds.Clean(weaponIds));

    /// <summary>A weapon unlocked now is sure to turn up in the shop of the level the player goes on to.</summary>
    public void RegisterNewWeaponShopGuarantee(string? weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return;
        // Guarantees do not carry over. With two ids held for index 4, a weapon registered at
        // index 5 replaces both, while a second one at index 5 joins it.
        if (NewWeaponShopTargetLevelIndex != CurrentLevelIndex)
        {
            NewWeaponShopTargetLevelIndex = CurrentLevelIndex;
            _newWeaponShopWeaponIds.Clear();
        }

        weaponId = weaponId.Trim();
        if (!IsGuaranteed(weaponId)) _newWeaponShopWeaponIds.Add(weaponId);
    }

    /// <summary>
    /// The check for a negative index keeps NoLevel from matching an unset target, as both are -1.
    /// </summary>
    public bool HasNewWeaponShopGuaranteeForLevel(int levelIndex) =>
        levelIndex >= 0 && levelIndex == NewWeaponShopTargetLevelIndex && _newWeaponShopWeaponIds.Count > 0;

    public bool IsNewWeaponShopGuaranteeWeapon(int levelIndex, string? weaponId) =>
        HasNewWeaponShopGuaranteeForLevel(levelIndex) && IsGuaranteed(weaponId);

    public void ReplaceNewWeaponShopGuarantee(int targetLevelIndex, IEnumerable<string?>? weaponIds)
    {
        // A negative target discards the ids. Clean returns a finished array before Replace clears
        // the list, so the current list may be passed in.
        Replace(_newWeaponShopWeaponIds, targetLevelIndex < 0 ? [] : SavedIds.Clean(weaponIds, StringComparer.OrdinalIgnoreCase));
        // Reads the list after cleaning: a save with target 7 and only blank ids ends up with
        // NoLevel.
        NewWeaponShopTargetLevelIndex = _newWeaponShopWeaponIds.Count > 0 ? targetLevelIndex : NoLevel;
    }

    private static void SetListed(List<string> ids, string? id, bool listed)
    {
        if (string.IsNullOrWhiteSpace(id)) return;
        if (!listed) ids.Remove(id);
        else if (!ids.Contains(id)) ids.Add(id);
    }

    /// <summary>
    /// Takes an array because the list is cleared first; a lazy query over the same list would then
    /// yield nothing.
    /// </summary>
    private static void Replace(List<string> ids, string[] next)
    {
        ids.Clear();
        ids.AddRange(next);
    }

    /// <summary>
    /// A loop, since List.Contains would compare letter case. A null id matches nothing.
    /// </summary>
    private bool IsGuaranteed(string? weaponId)
    {
        foreach (var guaranteedId in _newWeaponShopWeaponIds)
        {
            if (guaranteedId.Equals(weaponId, StringComparison.OrdinalIgnoreCase)) return true;
        }

        return false;
    }
}
