using System.Numerics;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Backpack.Dragging;

// A press on a weapon in the grid: it asks about the weapon, or takes it in hand.
internal sealed partial class BackpackDragFlowController
{
    /// <summary>The distance the pointer must move for a press to become a drag.</summary>
    private const float BackpackTapDragThresholdPixels = 12f;

    /// <summary>The pressed weapon, until the press turns out to be a tap or a drag.</summary>
    private BackpackPlacementData? _backpackPressPlacement;

    private Vector2 _backpackPressScreenPosition;

    /// <summary>Handles input while interaction is disabled: a tap still opens a weapon's info.</summary>
    private void TickWeaponInfoOnly(in BackpackDragInputState inputState)
    {
        if (inputState.pointerDownThisFrame) BeginPress(inputState.screenPosition);
        if (inputState.pointerHeld && HasLeftPress(inputState.screenPosition)) _backpackPressPlacement = null;
        if (inputState.pointerUpThisFrame) EndTap(inputState.screenPosition);
    }

    /// <summary>Begins a press. Returns false if a blocked cell or the trash consumed it.</summary>
    private bool TryPress(Vector2 screenPosition)
    {
        if (TryHandleBlockedCellTap(screenPosition)) return false;
        if (!_pointerPreviewController.HasActivePreview && IsOverTrash(screenPosition))
        {
            Callbacks.SellHintRequested?.Invoke();
            return false;
        }

        BeginPress(screenPosition);
        return true;
    }

    private void BeginPress(Vector2 screenPosition)
    {
        _backpackPressPlacement = null;
        if (_pointerPreviewController.HasActivePreview
            || !GridView.TryGetCellCoordFromScreenPosition(screenPosition, _worldCamera, out var cell)
            || !_backpackService!.TryGetPlacementAt(cell, out var placement) || placement.item is null) return;
        _backpackPressPlacement = placement;
        _backpackPressScreenPosition = screenPosition;
    }

    private bool HasLeftPress(Vector2 screenPosition) =>
        Vector2.DistanceSquared(screenPosition, _backpackPressScreenPosition)
            >= BackpackTapDragThresholdPixels * BackpackTapDragThresholdPixels;

    /// <summary>Opens the weapon's info unless the pointer has moved away, which a flick can do within one frame.</summary>
    private void EndTap(Vector2 screenPosition)
    {
        if (_backpackPressPlacement?.item is { } item && !HasLeftPress(screenPosition)) ShowWeaponInfo(item.itemId, item.tier);
        _backpackPressPlacement = null;
    }

    private void ShowWeaponInfo(string weaponId, int level)
    {
        if (!string.IsNullOrWhiteSpace(weaponId)) Callbacks.ShowWeaponInfo?.Invoke(weaponId, level);
    }

    private void TryStartBackpackDrag(in BackpackDragInputState inputState)
    {
        if (_backpackPressPlacement is not { item: { } item, origin: var origin } || _pointerPreviewController.HasActivePreview
            || !HasLeftPress(inputState.screenPosition)) return;

        // Measured from the press, like the cells that light up: the pointer may be far from there already.
        Vector3? offset = _placedItemsPresenter.TryGetItemWorldCenter(item.instanceId, out var center)
            ? center - GetPointerWorldPosition(_backpackPressScreenPosition)
            : null;
        ForgetLastPurchase();
        ForgetSellPrices();
        _selectedShopOfferIndex = NoOffer;
        TakeInHand(item, origin);
        _dragItemPresenter.Show(item, offset);
        _dragItemPresenter.SetWorldPosition(inputState.pointerWorldPosition);
        _backpackPressPlacement = null;
        if (!IsFieldFighterDragToDeckActive)
        {
            IsFieldFighterDragToDeckActive = true;
            OnFieldFighterDragToDeckStateChanged?.Invoke(true);
        }

        UpdateDragSurface();
        RefreshAll();
    }

    /// <summary>The weapon is held where it was pressed, wherever the pointer has come since.</summary>
    private void TakeInHand(BackpackItemData item, GridCoord origin)
    {
        var grabbed = default(GridCoord);
        if (GridView.TryGetCellCoordFromScreenPosition(_backpackPressScreenPosition, _worldCamera, out var cell)) grabbed = cell - origin;
        if (!GridView.TryGetCellSpacePositionFromScreenPosition(_backpackPressScreenPosition, _worldCamera, out var press))
        {
            _pointerPreviewController.SetPreviewItem(item, item.instanceId, grabbed);
            return;
        }

        press -= new Vector2(origin.x, origin.y);
        var anchor = ShapeCells.FindNearest(item.shape?.occupiedCells, press);
        _pointerPreviewController.SetPreviewItem(
            item, item.instanceId, grabbed, press - ShapeCells.MiddleOf(grabbed), anchor, press - ShapeCells.MiddleOf(anchor));
    }
}
