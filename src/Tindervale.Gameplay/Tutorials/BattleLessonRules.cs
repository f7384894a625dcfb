using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Tutorials;

/// <summary>What the lessons of the battle look for in the backpack and in the shop.</summary>
public static class BattleLessonRules
{
    /// <summary>Turns the numbers of cells, counted row by row from below, into cells. False if one lies outside or comes twice.</summary>
    public static bool TryGetCells(IReadOnlyList<int>? indices, GridSize gridSize, List<GridCoord> cells)
    {
        cells.Clear();
        if (indices is not { Count: > 0 } || gridSize is not { width: > 0, height: > 0 }) return false;
        foreach (var index in indices)
        {
            if (index < 0 || index >= gridSize.width * gridSize.height) return false;
            var cell = new GridCoord(index % gridSize.width, index / gridSize.width);
            if (cells.Contains(cell)) return false;
            cells.Add(cell);
        }

        return true;
    }

    /// <summary>Whether a weapon lies on these cells and on no others.</summary>
    public static bool Covers(BackpackPlacementData? placement, IReadOnlyList<GridCoord> cells)
    {
        if (placement?.item?.shape?.occupiedCells is not { } shape || shape.Count != cells.Count) return false;
        for (var i = 0; i < shape.Count; i++)
        {
            if (!cells.Contains(placement.GetAbsoluteCell(i))) return false;
        }

        return true;
    }

    /// <summary>The weapon that lies on most cells; of equal ones the first.</summary>
    public static BackpackPlacementData? FindLargest(IReadOnlyList<BackpackPlacementData>? placements)
    {
        var (largest, size) = (default(BackpackPlacementData), 0);
        foreach (var placement in placements ?? [])
        {
            var count = placement.item?.shape?.occupiedCells?.Count ?? 0;
            if (count > size) (largest, size) = (placement, count);
        }

        return largest;
    }

    /// <summary>Finds the highest-tier pair of weapons in the backpack that can merge.</summary>
    public static bool TryFindPair(
        IReadOnlyList<BackpackPlacementData> placements, [NotNullWhen(true)] out BackpackPlacementData? source,
        [NotNullWhen(true)] out BackpackPlacementData? target)
    {
        for (var tier = BackpackItemData.HighestTier - 1; tier >= 1; tier--)
        {
            for (var i = 0; i < placements.Count; i++)
            {
                if (placements[i].item is not { } item || item.tier != tier) continue;
                for (var j = i + 1; j < placements.Count; j++)
                {
                    if (!item.CanMergeWith(placements[j].item)) continue;
                    (source, target) = (placements[j], placements[i]);
                    return true;
                }
            }
        }

        (source, target) = (null, null);
        return false;
    }

    /// <summary>The weapon with which an offer can merge.</summary>
    public static BackpackPlacementData? FindPartner(IReadOnlyList<BackpackPlacementData> placements, ShopOfferData offer)
    {
        if (offer.level >= BackpackItemData.HighestTier) return null;
        foreach (var placement in placements)
        {
            if (placement.item is { } item && item.tier == offer.level
                && string.Equals(item.itemId, offer.weaponId, StringComparison.OrdinalIgnoreCase)) return placement;
        }

        return null;
    }

    /// <summary>
    /// Whether the player can put anything of the shop into the backpack. If not, a lesson that keeps him from everything
    /// else must let him go.
    /// </summary>
    public static bool CanUseAnyOffer(ShopService shop, BackpackService backpack, int currency)
    {
        for (var i = 0; i < shop.Offers.Count; i++)
        {
            var offer = shop.Offers[i];
            if (!offer.isStoredFromBackpack && !shop.CanBuyOffer(i, currency)) continue;
            if (FindPartner(backpack.Placements, offer) is not null) return true;
            if (shop.TryCreateBackpackItem(i, out var item) && backpack.TryFindFreeOriginForItem(item, out _)) return true;
        }

        return false;
    }
}
