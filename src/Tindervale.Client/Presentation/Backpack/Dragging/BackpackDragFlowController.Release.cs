/*
 * Decides what letting go of the pointer means and brings backpack, strip and display back into
 * agreement. Release picks one outcome: a tap, a returned offer, storing in the strip, the trash,
 * a rewarded ad or the grid. The services are changed first; then EndDrag clears the hand and the
 * views are refreshed. Drops on the grid and earned ads meet in FinishCommit, which sends merges
 * to the highest tier through their celebration and the others through FinishRelease. A queued
 * instance id tells ShowBackpack which weapon should play its arrival.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Preview;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Gameplay.Services.Device;

namespace Tindervale.Client.Presentation.Backpack.Dragging;

// The end of a drag.
internal sealed partial class BackpackDragFlowController
{
    /// <summary>
    /// Null unless the last drag ended in a purchase; starting another drag clears it through
    /// ForgetLastPurchase.
    /// </summary>
    private BackpackCommitResult? _lastShopPurchaseCommitResult;

    // The weapon that shows its arrival as soon as its view is there.
    private string? _pendingPlacementSpawnInstanceId;
    private bool _pendingPlacementSpawnIsMerge;

    public string? LastRemovedWeaponId { get; private set; }

    public int LastSellPrice { get; private set; }

    /// <summary>What the last purchase has done to the backpack, as long as no other drag has begun.</summary>
    public bool TryGetLastShopPurchaseCommitResult(out BackpackCommitResult commitResult)
    {
        commitResult = _lastShopPurchaseCommitResult ?? default;
        return _lastShopPurchaseCommitResult is not null;
    }

    /// <summary>
    /// The order of the tests matters. CanTakeOfferInHand also brings the index of the offer up to
    /// date, which the later branches rely on. The strip is tested before the trash, but only for
    /// weapons out of the grid.
    /// </summary>
    private void Release(Vector2 screenPosition)
    {
        if (!_pointerPreviewController.HasActivePreview) EndTap(screenPosition);
        else if (_selectedShopOfferIndex != NoOffer && !CanTakeOfferInHand()) ReturnSelectedOffer();
        else if (_selectedShopOfferIndex == NoOffer && _shopView!.IsScreenPositionOver(screenPosition, _uiCamera)) DropOnShop();
        else if (IsOverTrash(screenPosition)
            && (_shopView!.TrashDropZone.Interactable || (IsOwnedWeaponInHand() && CountOwnedWeapons() < 2))) DropOnTrash();
        else if (!TryReleaseRewardedOffer()) DropOnGrid();
    }

    /// <summary>
    /// The weapon is added to the strip before it leaves the grid. If the removal fails, the new
    /// offer is taken back, so the weapon neither vanishes nor exists twice. If the strip does not
    /// accept it, it stays where it was.
    /// </summary>
    private void DropOnShop()
    {
        var instanceId = _pointerPreviewController.ActivePlacedInstanceId;
        var isStored = false;
        if (_shopService is { } shop && _backpackService!.TryGetPlacement(instanceId, out var placement)
            && shop.TryStoreBackpackItem(placement.item) is { } offerId)
        {
            isStored = _backpackService.TryRemove(instanceId);
            if (!isStored) shop.RemoveOffer(offerId);
        }

        EndDrag();
        RefreshAll();
        if (!isStored) return;
        _audioService.PlaySfx(ESound.UX_SummonBtn);
        OnBackpackWeaponStoredToShop?.Invoke();
        OnBackpackStateChanged?.Invoke();
    }

    private void DropOnTrash()
    {
        var isSold = false;
        // Grid and stored weapons count together: one of each makes two, so either may be sold,
        // while a single one is refused.
        if (CountOwnedWeapons() < 2)
        {
            GameHaptics.Play(HapticType.Error);
            Log.Warning("BackpackDragFlowController blocked weapon sale because the player cannot sell the last owned weapon.");
        }
        else if (_selectedShopOfferIndex == NoOffer) isSold = TrySellPlacedWeapon();
        else if (_shopService?.TrySellStoredOffer(_selectedShopOfferIndex, SellSourceType.StoredShopManual, out var sellEvent) == true)
        {
            isSold = true;
            HandleSold(sellEvent);
        }

        EndDrag();
        RefreshAll();
        if (isSold) OnBackpackStateChanged?.Invoke();
    }

    private bool TrySellPlacedWeapon()
    {
        if (!_backpackService!.TryGetPlacement(_pointerPreviewController.ActivePlacedInstanceId, out var placement)
            || placement.item is not { } item) return false;

        // A price may depend on what lies in the backpack.
        var price = Callbacks.SellPriceOf(item);
        // Nothing is paid unless the weapon has really left the backpack.
        if (!_backpackService.TryRemove(item.instanceId)) return false;
        _audioService.PlaySfx(ESound.Battle_SuccessSellWeapon);
        HandleSold(new SellEventData(item, price, SellSourceType.Backpack, item.instanceId, null));
        return true;
    }

    /// <summary>
    /// The two properties are set before the callback, so its receiver can already read them.
    /// </summary>
    private void HandleSold(in SellEventData sellEvent)
    {
        LastRemovedWeaponId = sellEvent.Item.itemId;
        LastSellPrice = sellEvent.SellPrice;
        Callbacks.SellCommitted?.Invoke(sellEvent);
    }

    /// <summary>
    /// Commits the preview first and consumes the offer only after that succeeds, so a failed drop
    /// costs nothing. The offer is fetched before it is consumed, because the purchase report still
    /// needs it. A stored weapon leaves the strip too, but is not reported as a purchase since it
    /// was already the player's.
    /// </summary>
    private void DropOnGrid()
    {
        if (!_pointerPreviewController.TryCommitCurrentPreview(out _, out var commitResult))
        {
            HandleCommitFailure();
            return;
        }

        if (_selectedShopOfferIndex != NoOffer && _shopService is { } shop && shop.TryGetOffer(_selectedShopOfferIndex, out var offer)
            && shop.ConsumeOffer(_selectedShopOfferIndex) && !offer.isStoredFromBackpack) HandlePurchased(offer, commitResult);
        _audioService.PlaySfx(commitResult.WasMerge ? ESound.UX_UpgradeBtn : ESound.UX_SummonBtn);
        if (commitResult.WasMerge) GameHaptics.Play(HapticType.Success);
        FinishCommit(commitResult);
    }

    /// <summary>
    /// The result is stored before the callback, so TryGetLastShopPurchaseCommitResult already
    /// answers for this purchase while it runs.
    /// </summary>
    private void HandlePurchased(ShopOfferData offer, in BackpackCommitResult commitResult)
    {
        _lastShopPurchaseCommitResult = commitResult;
        Callbacks.PurchaseCommitted?.Invoke(_selectedShopOfferIndex, offer);
    }

    private void FinishCommit(in BackpackCommitResult commitResult)
    {
        if (commitResult.WasMaxMerge) FinishMaxMerge(commitResult);
        else FinishRelease(commitResult);
    }

    /// <summary>Ends the drag, shows the weapon in its place and raises <see cref="OnBackpackStateChanged"/>.</summary>
    private void FinishRelease(in BackpackCommitResult commitResult)
    {
        QueuePlacementSpawn(commitResult);
        FinalizeRelease(isBackpackChanged: true, shouldRefreshShop: true);
    }

    /// <summary>
    /// The previews are examined before the drag ends, since they show what the player attempted.
    /// The shop is not refreshed here, so the hidden card has to be restored by hand, and an empty
    /// result clears the queued arrival.
    /// </summary>
    private void HandleCommitFailure()
    {
        GameHaptics.Play(HapticType.Error);
        _pointerPreviewController.TryGetCurrentPreview(out var preview);
        _pointerPreviewController.TryGetCurrentMergePreview(out var mergePreview);
        if (IsLegendaryMergeAttempt(mergePreview) || IsLegendaryMergeAttempt(preview)) Callbacks.MaxMergeBlocked?.Invoke();
        QueuePlacementSpawn(default);
        RestoreSelectedOffer();
        FinalizeRelease(isBackpackChanged: false, shouldRefreshShop: false);
    }

    /// <summary>Whether a weapon of the highest tier was dropped onto another one of its kind.</summary>
    private bool IsLegendaryMergeAttempt(BackpackDragPreviewResult? preview)
    {
        if (preview is null || !_pointerPreviewController.TryGetPreviewItem(out var item) || item.tier < BackpackItemData.HighestTier) return false;
        foreach (var cell in preview.occupiedCells)
        {
            // A weapon dragged out of the grid keeps its placement until the drop is carried out,
            // so it may find itself under its own preview; comparing instance ids rules that out.
            if (_backpackService!.TryGetPlacementAt(cell, out var placement) && placement.item is { tier: >= BackpackItemData.HighestTier } other
                && other.itemId == item.itemId && other.instanceId != _pointerPreviewController.ActivePlacedInstanceId) return true;
        }

        return false;
    }

    /// <summary>Shows the ad for a dropped rewarded offer and freezes the drag until it closes. False for other drags.</summary>
    private bool TryReleaseRewardedOffer()
    {
        // Other drags return false, so that Release goes on to DropOnGrid; a rewarded offer is
        // handled here to the end, even when it is turned down.
        if (_selectedShopOfferIndex == NoOffer || _shopService is not { } shop || !shop.TryGetOffer(_selectedShopOfferIndex, out var offer)
            || !offer.isRewardedAdOffer) return false;
        // A valid place or a possible merge is required before the ad, so the player does not
        // watch one for a drop that cannot be carried out.
        var isAcceptable = (_pointerPreviewController.TryGetCurrentPreview(out var preview) && preview.IsPlacementValid)
            || (_pointerPreviewController.TryGetCurrentMergePreview(out var mergePreview) && mergePreview.CanMerge);
        if (isAcceptable && Callbacks.ShowRewardedOffer is { } show)
        {
            // The drag is not ended here: the preview stays in place to be committed when the ad
            // closes.
            IsRewardedOfferPending = true;
            _dragItemPresenter.SendBehindWindows();
            var backpack = _backpackService;
            show(offer, isRewarded =>
            {
                // The ad may outlast its run.
                if (backpack == _backpackService) HandleRewardedOfferClosed(isRewarded);
            });
            return true;
        }

        if (isAcceptable) ReportMissingRewardedCallbacks();
        ReturnSelectedOffer();
        return true;
    }

    /// <summary>
    /// Without a reward the commit is not even tried. A failed commit takes the same way back: the
    /// offer returns to the strip and no arrival is played.
    /// </summary>
    private void HandleRewardedOfferClosed(bool isRewarded)
    {
        IsRewardedOfferPending = false;
        if (!isRewarded || !_pointerPreviewController.TryCommitCurrentPreview(out _, out var commitResult))
        {
            ForgetLastPurchase();
            QueuePlacementSpawn(default);
            ReturnSelectedOffer();
            return;
        }

        // The weapon is earned and lies in the backpack, even if its offer has gone meanwhile.
        if (FindOfferInHand() is { isRewardedAdOffer: true } offer && _shopService!.ConsumeOffer(_selectedShopOfferIndex))
            HandlePurchased(offer, commitResult);
        FinishCommit(commitResult);
    }

    /// <summary>
    /// Refreshing the shop brings the card back, so RestoreSelectedOffer is not needed on this
    /// path.
    /// </summary>
    private void ReturnSelectedOffer()
    {
        // New cards would bring the row back to its beginning.
        _shopView!.CaptureScrollPosition();
        FinalizeRelease(isBackpackChanged: false, shouldRefreshShop: true);
        _shopView.RestoreCapturedScrollPositionAsync().Forget(this);
    }

    private void RestoreSelectedOffer()
    {
        if (_selectedShopOfferIndex != NoOffer) _shopView!.RestoreItemVisualAfterFailedDrag(_selectedShopOfferIndex);
    }

    /// <summary>
    /// An empty result queues a null id, which ShowBackpack takes as no arrival to play.
    /// </summary>
    private void QueuePlacementSpawn(in BackpackCommitResult commitResult) =>
        (_pendingPlacementSpawnInstanceId, _pendingPlacementSpawnIsMerge) = (commitResult.PlacedInstanceId, commitResult.WasMerge);

    private void ForgetLastPurchase() => _lastShopPurchaseCommitResult = null;

    private void FinalizeRelease(bool isBackpackChanged, bool shouldRefreshShop)
    {
        EndDrag();
        ShowBackpack(isBackpackChanged, shouldRefreshShop);
    }

    /// <summary>
    /// The weapons are refreshed before the arrival is played, because the animation needs the view
    /// of the new weapon. The id is then dropped whether or not it played, so a later refresh does
    /// not repeat it. The event comes last, when the views already match the backpack.
    /// </summary>
    private void ShowBackpack(bool isBackpackChanged, bool shouldRefreshShop)
    {
        if (shouldRefreshShop) RefreshShop();
        RefreshPlacedWeapons();
        RefreshBlockedCells();
        if (!string.IsNullOrEmpty(_pendingPlacementSpawnInstanceId))
            _placedItemsPresenter.TryPlayPlacementSpawnAnimation(_pendingPlacementSpawnInstanceId, _pendingPlacementSpawnIsMerge);
        _pendingPlacementSpawnInstanceId = null;
        if (isBackpackChanged) OnBackpackStateChanged?.Invoke();
    }
}
