/*
 * Works out the result of dropping a shape at an origin, and is the shared rule behind validating,
 * placing, moving and merging. BuildDragPreview sorts each covered cell into valid or invalid and
 * counts how many cells lie on each possible merge partner. Only after the loop does it choose one
 * outcome, in a fixed order: outside the grid, merge, closed cell, too little overlap with a
 * partner, then a weapon that cannot merge. A merge leaves the failure reason at None, so callers
 * that want a plain placement must also look at CanMerge.
 */
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Battle.Backpack;

// What a drop would do.
public sealed partial class BackpackService
{
    /// <summary>
    /// Predicts a drop without changing anything. A merge wins even if other cells are blocked or taken, but not if any is outside.
    /// </summary>
    /// <param name="ignoredInstanceId">The dragged weapon, if it comes from the grid: its own cells count as free.</param>
    public BackpackDragPreviewResult BuildDragPreview(BackpackItemData? item, GridCoord origin, string? ignoredInstanceId)
    {
        var preview = new BackpackDragPreviewResult();
        if (item is null || item.shape is not { HasCells: true })
        {
            preview.failureReason = item is null
                ? BackpackPlacementFailureReason.MissingItem
                : BackpackPlacementFailureReason.InvalidShape;
            return preview;
        }

        var hasCellOutside = false;
        var hasClosedCell = false;
        var hasForeignBlocker = false;
        var partners = new List<(BackpackPlacementData Placement, int Overlap)>();
        foreach (var offset in item.shape.occupiedCells)
        {
            var cell = origin + offset;
            var isFine = false;
            preview.occupiedCells.Add(cell);
            // The order of these tests matters: the dragged weapon's own cells are passed as free
            // before the merge test, so it cannot become its own partner.
            if (!GridSize.Contains(cell)) hasCellOutside = true;
            else if (IsClosed(cell)) hasClosedCell = true;
            else if (!TryGetPlacementAt(cell, out var placement) || IsIgnored(placement, ignoredInstanceId)) isFine = true;
            else
            {
                // A partner's cell counts as valid for now; MarkInvalid takes that back if the
                // overlap turns out too small. The partner's id is still listed as blocking.
                isFine = item.CanMergeWith(placement.item);
                hasForeignBlocker |= !isFine;
                if (isFine) CountOverlap(partners, placement);
                var blockingId = placement.item?.instanceId ?? "";
                if (!preview.blockingItemInstanceIds.Contains(blockingId)) preview.blockingItemInstanceIds.Add(blockingId);
            }

            (isFine ? preview.validCells : preview.invalidCells).Add(cell);
        }

        if (hasCellOutside)
        {
            preview.failureReason = BackpackPlacementFailureReason.OutOfBounds;
            return preview;
        }

        preview.requiredMergeOverlap = MergeMinOverlapCells;
        preview.bestMergeCandidate = FindBestPartner(partners);
        // Without a partner the comparison with null is false and the next cases decide. With a
        // minimum of 2, a shape with two cells on a partner and one on a blocked cell merges, but
        // with one cell on each it fails as Blocked.
        if (preview.bestMergeCandidate?.overlapCellCount >= MergeMinOverlapCells)
            preview.mergeCandidate = preview.bestMergeCandidate;
        else if (hasClosedCell) preview.failureReason = BackpackPlacementFailureReason.Blocked;
        else if (preview.bestMergeCandidate is { } tooLittleCovered)
        {
            preview.failureReason = BackpackPlacementFailureReason.Overlap;
            MarkInvalid(preview, tooLittleCovered.occupiedCells);
        }
        else if (hasForeignBlocker) preview.failureReason = BackpackPlacementFailureReason.Overlap;

        return preview;
    }

    private static void CountOverlap(List<(BackpackPlacementData Placement, int Overlap)> partners, BackpackPlacementData placement)
    {
        // Placements are compared by reference. New partners go to the end, and this order of
        // first touch settles ties in FindBestPartner.
        var index = partners.FindIndex(partner => partner.Placement == placement);
        if (index < 0) partners.Add((placement, 1));
        else partners[index] = (placement, partners[index].Overlap + 1);
    }

    /// <summary>The merge partner with the most overlap; on a tie, the one touched first.</summary>
    private static BackpackMergeCandidateData? FindBestPartner(List<(BackpackPlacementData Placement, int Overlap)> partners)
    {
        // MaxBy throws on an empty list of tuples, so this case has to leave first.
        if (partners.Count == 0) return null;
        var (placement, overlap) = partners.MaxBy(partner => partner.Overlap);
        return new BackpackMergeCandidateData
        {
            instanceId = placement.item.instanceId,
            itemId = placement.item.itemId,
            tier = placement.item.tier,
            origin = placement.origin,
            overlapCellCount = overlap,
            occupiedCells = placement.item.shape.occupiedCells.ConvertAll(offset => placement.origin + offset),
        };
    }

    private static void MarkInvalid(BackpackDragPreviewResult preview, List<GridCoord> cells)
    {
        // Runs backwards because RemoveAt shifts the later entries. Only cells the shape covers
        // can move over; the partner's other cells are not in validCells.
        for (var i = preview.validCells.Count - 1; i >= 0; i--)
        {
            var cell = preview.validCells[i];
            if (!cells.Contains(cell)) continue;
            preview.validCells.RemoveAt(i);
            if (!preview.invalidCells.Contains(cell)) preview.invalidCells.Add(cell);
        }
    }
}
