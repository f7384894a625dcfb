using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Backpack.Dragging;

// The strip of offers and the trash beside it.
internal sealed partial class BackpackDragFlowController
{
    /// <summary>The sell price of the dragged weapon, cached for the length of the drag.</summary>
    private int? _sellPriceInHand;

    /// <summary>Projects a screen position onto the plane in which weapons are dragged.</summary>
    public Vector3 GetPointerWorldPosition(Vector2 screenPosition)
    {
        var depth = MathF.Abs(_presentationSettings.dragWorldZ - _worldCamera.Transform.Position.Z);
        return _worldCamera.ToWorld(screenPosition, depth) with { Z = _presentationSettings.dragWorldZ };
    }

    /// <summary>Starts dragging an offer if the run allows it; otherwise shows the weapon on its card again.</summary>
    private void SelectShopOffer(int offerIndex, ShopItemDragStartData dragStartData)
    {
        if (TrySelectShopOffer(offerIndex, dragStartData)) return;
        _shopView!.RestoreItemVisualAfterFailedDrag(offerIndex);
    }

    private bool TrySelectShopOffer(int offerIndex, ShopItemDragStartData dragStartData)
    {
        if (!_interactionEnabled || IsRewardedOfferPending || _shopService is not { } shop || !shop.TryGetOffer(offerIndex, out var offer))
            return false;
        if (!offer.isStoredFromBackpack && Callbacks.CanStartPurchase?.Invoke(offer) == false)
        {
            Callbacks.PurchaseRejected?.Invoke(offer);
            return false;
        }

        if (!shop.TryCreateBackpackItem(offerIndex, out var item)) return false;
        (_selectedShopOfferIndex, _selectedShopOfferId) = (offerIndex, offer.offerId);
        ForgetSellPrices();
        ForgetLastPurchase();
        _pointerPreviewController.SetPreviewItem(
            item, null, dragStartData.grabbedCellOffset, dragStartData.grabbedPointerOffsetInCells, dragStartData.mergeAnchorLocalCell,
            dragStartData.mergeAnchorPointerOffsetInCells);
        _shopView!.HideItemVisualForDrag(offerIndex);
        _dragItemPresenter.Show(item, OffsetFromPointer(item, dragStartData));
        _dragItemPresenter.SetWorldPosition(GetPointerWorldPosition(dragStartData.screenPosition));
        UpdateDragSurface();
        RefreshPlacedWeapons();
        RefreshBlockedCells();
        return true;
    }

    /// <summary>Brings the index of the offer in hand up to date. Null if that offer has left the strip.</summary>
    private ShopOfferData? FindOfferInHand()
    {
        for (var i = 0; i < _shopService?.Offers.Count; i++)
        {
            if (_shopService.Offers[i].offerId != _selectedShopOfferId) continue;
            _selectedShopOfferIndex = i;
            return _shopService.Offers[i];
        }

        return null;
    }

    /// <summary>Whether the offer in hand is still there and the player can still pay for it.</summary>
    private bool CanTakeOfferInHand()
    {
        if (FindOfferInHand() is not { } offer) return false;
        if (offer.isStoredFromBackpack || Callbacks.CanStartPurchase?.Invoke(offer) != false) return true;
        Callbacks.PurchaseRejected?.Invoke(offer);
        return false;
    }

    /// <summary>The weapon hangs on the cell by which it is held, so that it covers the cells that light up.</summary>
    private Vector3? OffsetFromPointer(BackpackItemData item, ShopItemDragStartData dragStartData)
    {
        if (item.shape is not { HasCells: true }) return null;
        var middle = new WeaponShapeGeometry(item.shape.occupiedCells, 1f).CenterInCells + new Vector2(0.5f);
        var held = ShapeCells.MiddleOf(dragStartData.grabbedCellOffset) + dragStartData.grabbedPointerOffsetInCells;
        return new Vector3((middle - held) * GridView.CellSize, 0f);
    }

    private void HandleShopOfferDragRejected(int offerIndex)
    {
        if (_shopService is { } shop && shop.TryGetOffer(offerIndex, out var offer)) Callbacks.PurchaseRejected?.Invoke(offer);
    }

    /// <summary>The button of an offer for an ad was pressed.</summary>
    private void ShowRewardedOfferFromShopButton(int offerIndex, Action<bool>? onClosed)
    {
        if (_shopService is not { } shop || !shop.TryGetOffer(offerIndex, out var offer) || !offer.isRewardedAdOffer)
        {
            onClosed?.Invoke(false);
            return;
        }

        if (Callbacks.ShowRewardedOffer is not { } show)
        {
            ReportMissingRewardedCallbacks();
            onClosed?.Invoke(false);
            return;
        }

        var offerId = offer.offerId;
        show(offer, isRewarded =>
        {
            if (isRewarded) HandleRewardedOfferPurchasedInShop(offerIndex, offerId);
            onClosed?.Invoke(isRewarded);
        });
    }

    private void HandleRewardedOfferPurchasedInShop(int offerIndex) => HandleRewardedOfferPurchasedInShop(offerIndex, null);

    /// <summary>The ad of an offer was watched: its weapon stays in the strip, and is the player's.</summary>
    private void HandleRewardedOfferPurchasedInShop(int offerIndex, string? expectedOfferId)
    {
        if (_shopService is not { } shop || !shop.TryGetOffer(offerIndex, out var offer)
            || (!string.IsNullOrWhiteSpace(expectedOfferId) && offer.offerId != expectedOfferId)) return;
        if (!shop.TryConvertRewardedOfferToStoredPurchased(offerIndex)) return;
        RefreshAll();
        OnRewardedOfferStored?.Invoke();
    }

    private static void ReportMissingRewardedCallbacks() => Log.Error(
        "BackpackDragFlowController cannot show rewarded shop offer because rewarded callbacks are not configured.");

    private void ForgetSellPrices() => _sellPriceInHand = null;

    private bool IsOverTrash(Vector2 screenPosition) =>
        _shopView.IsAlive() && _shopView.TrashDropZone.IsScreenPositionOver(screenPosition, _uiCamera);

    /// <summary>Whether the weapon in hand is the player's: one out of the grid, or one that he has stored.</summary>
    private bool IsOwnedWeaponInHand()
    {
        if (!_pointerPreviewController.HasActivePreview) return false;
        return _selectedShopOfferIndex != NoOffer
            ? _shopService?.IsStoredOffer(_selectedShopOfferIndex) == true
            : _backpackService!.TryGetPlacement(_pointerPreviewController.ActivePlacedInstanceId, out var placement) && placement.item is not null;
    }

    private int CountOwnedWeapons()
    {
        var count = 0;
        for (var i = 0; i < _backpackService?.Placements.Count; i++)
        {
            if (_backpackService.Placements[i].item is not null) count++;
        }

        for (var i = 0; i < _shopService?.Offers.Count; i++)
        {
            if (_shopService.Offers[i] is { isStoredFromBackpack: true, storedBackpackItem: not null }) count++;
        }

        return count;
    }

    /// <summary>The trash offers its price for what the player owns, but never takes his last weapon.</summary>
    private void UpdateDragSurface()
    {
        if (!_shopView.IsAlive()) return;
        var isOwned = IsOwnedWeaponInHand();
        if (isOwned && _sellPriceInHand is null && _pointerPreviewController.TryGetPreviewItem(out var item))
            _sellPriceInHand = Callbacks.SellPriceOf(item);
        _shopView.TrashDropZone.SetInteractive(!isOwned || CountOwnedWeapons() > 1);
        _shopView.SetBackpackItemDragState(isOwned, isOwned ? _sellPriceInHand ?? 0 : 0);
    }

    private void ResetDragSurface()
    {
        if (_shopView.IsAlive())
        {
            _shopView.TrashDropZone.SetInteractive(true);
            _shopView.SetBackpackItemDragState(false, 0);
        }

        if (!IsFieldFighterDragToDeckActive) return;
        IsFieldFighterDragToDeckActive = false;
        OnFieldFighterDragToDeckStateChanged?.Invoke(false);
    }
}
