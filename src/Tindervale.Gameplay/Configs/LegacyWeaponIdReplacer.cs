/*
 * Rewrites a level's legacy weapon ids in place, in its start item and in each row's shop slots
 * and comma-separated shop lists. Every id goes through Current, which swaps two known legacy ids
 * and passes anything else through.
 */
using Tindervale.Gameplay.Levels;

namespace Tindervale.Gameplay.Configs;

/// <summary>Puts the present ids in place of those that older level tables use.</summary>
internal static class LegacyWeaponIdReplacer
{
    public static void Replace(LevelConfigData level)
    {
        level.startItem = Current(level.startItem);
        if (level.data is null) return;
        foreach (var row in level.data)
        {
            if (row is null) continue;
            row.shopSlot1 = Current(row.shopSlot1);
            row.shopSlot2 = Current(row.shopSlot2);
            row.shopSlot3 = Current(row.shopSlot3);
            row.shopAvailableList = ReplaceInList(row.shopAvailableList);
            row.shopUnavailableList = ReplaceInList(row.shopUnavailableList);
        }
    }

    /// <summary>
    /// A null or blank list comes back as it was. Only the id inside a piece is swapped, so spaces
    /// and empty pieces survive: " x,,y" keeps its leading space and both commas.
    /// </summary>
    private static string? ReplaceInList(string? list)
    {
        if (string.IsNullOrWhiteSpace(list)) return list;
        var pieces = list.Split(',');
        for (var i = 0; i < pieces.Length; i++)
        {
            var id = pieces[i].Trim();
            if (id.Length > 0) pieces[i] = pieces[i].Replace(id, Current(id), StringComparison.Ordinal);
        }

        return string.Join(',', pieces);
    }

    /// <summary>
    /// Matching ignores case, and null or an unknown id is returned unchanged.
    /// </summary>
    private static string? Current(string? weaponId)
    {
        if (string.Equals(weaponId, GameConstants.LegacyWeaponIds.General, StringComparison.OrdinalIgnoreCase))
            return GameConstants.WeaponIds.DamageFlag;
        if (string.Equals(weaponId, GameConstants.LegacyWeaponIds.Mechanic, StringComparison.OrdinalIgnoreCase))
            return GameConstants.WeaponIds.SpeedFlag;
        return weaponId;
    }
}
