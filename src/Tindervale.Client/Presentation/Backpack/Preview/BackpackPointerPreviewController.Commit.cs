/*
 * Turns the last preview into a change of the backpack when the dragged weapon is dropped. A merge
 * partner comes first, then a valid placement, and anything else is refused with the preview's own
 * reasons. Both branches act on the origins that the last LookAt stored, not on the pointer. After
 * a success the active instance id, the suppressed cells and the preview are brought up to date in
 * that order, because each step reads what the earlier ones set.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Backpack.Preview;

// Committing a drop. The preview stays active afterwards and describes the weapon in its new place.
public sealed partial class BackpackPointerPreviewController
{
    /// <summary>Merges if there is a partner, and otherwise places or moves the weapon. A failure changes nothing.</summary>
    public bool TryCommitCurrentPreview(out BackpackPlacementValidationResult validationResult, out BackpackCommitResult commitResult)
    {
        validationResult = new BackpackPlacementValidationResult();
        commitResult = default;
        if (!HasActivePreview || _lastPreview is not { } preview)
        {
            validationResult.failureReason = BackpackPlacementFailureReason.MissingItem;
            return false;
        }

        if (_lastMergePreview?.mergeCandidate is { } candidate) return TryMerge(candidate, out validationResult, out commitResult);
        if (preview.IsPlacementValid) return TryPlaceOrMove(out validationResult, out commitResult);
        validationResult.failureReason = preview.failureReason;
        validationResult.occupiedCells.AddRange(preview.occupiedCells);
        validationResult.blockingItemInstanceIds.AddRange(preview.blockingItemInstanceIds);
        return false;
    }

    private bool TryMerge(
        BackpackMergeCandidateData candidate, out BackpackPlacementValidationResult validationResult, out BackpackCommitResult commitResult)
    {
        commitResult = default;
        if (!_service!.TryMerge(_previewItem, _lastMergeCoord, ActivePlacedInstanceId, out validationResult)) return false;
        // Stands only if the merged weapon cannot be looked up below. The result then stays at its
        // default, but the experience is still granted for this tier.
        var resultingLevel = candidate.tier + 1;
        if (_service.TryGetPlacement(candidate.instanceId, out var merged) && merged.item is { } item)
        {
            // A perk may have added a tier.
            resultingLevel = item.tier;
            // WasMaxMerge needs a partner exactly one tier below the highest: a perk that lifts a
            // merge from two below straight to the highest does not count.
            commitResult = new BackpackCommitResult
            {
                WasMerge = true,
                WasMaxMerge = candidate.tier == LevelBelowHighest && item.tier == BackpackItemData.HighestTier,
                PlacedInstanceId = item.instanceId,
                MergedInstanceId = item.instanceId,
            };
            _previewItem = item.Clone();
            ActivePlacedInstanceId = item.instanceId;
            RebuildSuppressedHighlightCells();
            LookAt(merged.origin, merged.origin);
        }

        // Has to come after LookAt: the reward takes its source from ActivePlacedInstanceId or
        // else from _lastCoord, and both now point at the merged weapon. Its amount counts as
        // deferred until the action runs.
        var xpReward = CreateMergeXpReward(resultingLevel);
        if (commitResult.WasMaxMerge) commitResult = commitResult with { StartDeferredMergeXpRewardFlight = xpReward };
        else xpReward?.Invoke();
        return true;
    }

    private bool TryPlaceOrMove(out BackpackPlacementValidationResult validationResult, out BackpackCommitResult commitResult)
    {
        commitResult = default;
        if (ActivePlacedInstanceId.Length > 0)
        {
            if (!_service!.TryMove(ActivePlacedInstanceId, _lastCoord, out validationResult)) return false;
        }
        else
        {
            // The id stays on the preview copy if TryPlace refuses, so the next try uses the same
            // one.
            if (string.IsNullOrEmpty(_previewItem!.instanceId)) _previewItem.instanceId = Numbers.NewId();
            if (!_service!.TryPlace(_previewItem, _lastCoord, out validationResult)) return false;
            ActivePlacedInstanceId = _previewItem.instanceId;
        }

        commitResult = new BackpackCommitResult { PlacedInstanceId = ActivePlacedInstanceId };
        RebuildSuppressedHighlightCells();
        LookAt(_lastCoord, _lastCoord);
        return true;
    }
}
