using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>Puts the present ids in place of those that older level tables use.</summary>
internal static class LegacyWeaponIdReplacer
{
    public static void Replace(LevelConfigData level)
    {
        level.startItem = GameConstants.LegacyWeaponIds.Replace(level.startItem);
        if (level.data is null) return;
        foreach (var row in level.data)
        {
            if (row is null) continue;
            row.shopSlot1 = GameConstants.LegacyWeaponIds.Replace(row.shopSlot1);
            row.shopSlot2 = GameConstants.LegacyWeaponIds.Replace(row.shopSlot2);
            row.shopSlot3 = GameConstants.LegacyWeaponIds.Replace(row.shopSlot3);
            row.shopAvailableList = ReplaceInList(row.shopAvailableList);
            row.shopUnavailableList = ReplaceInList(row.shopUnavailableList);
        }
    }

    private static string? ReplaceInList(string? list)
    {
        if (string.IsNullOrWhiteSpace(list)) return list;
        var pieces = list.Split(',');
        for (var i = 0; i < pieces.Length; i++)
        {
            var id = pieces[i].Trim();
            if (id.Length > 0) pieces[i] = pieces[i].Replace(id, GameConstants.LegacyWeaponIds.Replace(id), StringComparison.Ordinal);
        }

        return string.Join(',', pieces);
    }
}
