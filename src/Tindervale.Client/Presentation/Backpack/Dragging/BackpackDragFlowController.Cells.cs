using System.Numerics;

namespace Tindervale.Client.Presentation.Backpack.Dragging;

// Blocked cells: a tap opens them for a price.
internal sealed partial class BackpackDragFlowController
{
    private bool _blockedCellLabelsVisible = true;

    /// <summary>Cells cannot be bought before a weapon is placed, so that the coins are kept for one.</summary>
    private bool CanUnlockCells
    {
        get
        {
            foreach (var placement in _backpackService?.Placements ?? [])
            {
                if (placement.item is not null) return true;
            }

            return false;
        }
    }

    public void SetBlockedCellLabelsVisible(bool isVisible)
    {
        _blockedCellLabelsVisible = isVisible;
        RefreshBlockedCells();
    }

    public void RefreshBlockedCells() =>
        _blockedCellsPresenter.Render(_backpackService, Callbacks.CurrentCurrency, _blockedCellLabelsVisible && CanUnlockCells);

    /// <summary>Tries to unlock the pressed cell. Returns true if it was blocked or unavailable, which consumes the press.</summary>
    private bool TryHandleBlockedCellTap(Vector2 screenPosition)
    {
        if (_backpackService is not { } backpack || _pointerPreviewController.HasActivePreview
            || !GridView.TryGetCellCoordFromScreenPosition(screenPosition, _worldCamera, out var cell)) return false;
        if (!backpack.IsCellUnavailable(cell))
        {
            if (!backpack.IsCellBlocked(cell)) return false;
            var cost = backpack.BlockedCellUnlockCost;
            if (CanUnlockCells && (cost == 0 || Callbacks.TrySpendCurrency?.Invoke(cost) == true) && backpack.TryUnlockCell(cell))
            {
                RefreshBlockedCells();
                RefreshShop();
                OnBackpackStateChanged?.Invoke();
                return true;
            }
        }

        RefreshBlockedCells();
        return true;
    }
}
