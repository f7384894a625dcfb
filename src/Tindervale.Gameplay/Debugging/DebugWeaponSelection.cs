using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Debugging;

/// <summary>The weapon that the developer works on, and how he looks for it. Both stay on this computer.</summary>
public sealed class DebugWeaponSelection
{
    private const string SelectedWeaponIdPrefsKey = "Debug.MetaDebugMenu.SelectedWeaponId";
    private const string WeaponSearchPrefsKey = "Debug.MetaDebugMenu.WeaponSearch";

    public DebugWeaponSelection()
    {
        WeaponId = DebugText.Or(Preferences.GetString(SelectedWeaponIdPrefsKey), GameConstants.WeaponIds.TheBoy);
        Search = Preferences.GetString(WeaponSearchPrefsKey) ?? "";
    }

    public string WeaponId { get; private set; }

    public string Search { get; private set; }

    public bool IsSelected(string id) => string.Equals(id, WeaponId, StringComparison.OrdinalIgnoreCase);

    public void SetSelectedWeaponId(string? id)
    {
        if (IsSelected(id ?? "")) return;
        WeaponId = id ?? "";
        Store(SelectedWeaponIdPrefsKey, WeaponId);
    }

    public void SetWeaponSearch(string? text)
    {
        if (Search == (text ?? "")) return;
        Search = text ?? "";
        Store(WeaponSearchPrefsKey, Search);
    }

    /// <summary>Returns the selected weapon's index in the list, or 0 if it is not listed.</summary>
    public int GetSelectedWeaponIndex(IReadOnlyList<string> weaponIds)
    {
        for (var i = 0; i < weaponIds.Count; i++)
        {
            if (IsSelected(weaponIds[i])) return i;
        }

        return 0;
    }

    /// <summary>Moves the selection through the list, wrapping around at the ends.</summary>
    public void SelectWeaponByOffset(IReadOnlyList<string> weaponIds, int offset)
    {
        if (weaponIds.Count > 0)
            SetSelectedWeaponId(weaponIds[(GetSelectedWeaponIndex(weaponIds) + offset + weaponIds.Count) % weaponIds.Count]);
    }

    /// <summary>Returns the weapons that match the search, and selects the first if the selection is not among them.</summary>
    public IReadOnlyList<string> Filter(IReadOnlyList<string> weaponIds)
    {
        IReadOnlyList<string> found = string.IsNullOrWhiteSpace(Search)
            ? weaponIds
            : [.. weaponIds.Where(id => id.Contains(Search.Trim(), StringComparison.OrdinalIgnoreCase))];

        // While nothing is found, a weapon that exists stays selected.
        var candidates = found.Count > 0 ? found : weaponIds;
        if (candidates.Count > 0 && !candidates.Any(IsSelected)) SetSelectedWeaponId(candidates[0]);
        return found;
    }

    private static void Store(string key, string text)
    {
        Preferences.SetString(key, text);
        Preferences.Save();
    }
}
