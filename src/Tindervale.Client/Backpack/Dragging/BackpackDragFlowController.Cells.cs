/*
 * Decides when blocked cells show their labels and what a tap on one does. Both depend on
 * CanUnlockCells, so the labels appear only while a tap could buy something. A successful tap
 * redraws the cells and the shop and then raises OnBackpackStateChanged.
 */
using System.Numerics;

namespace Tindervale.Client.Backpack.Dragging;

// Blocked cells: a tap opens them for a price.
internal sealed partial class BackpackDragFlowController
{
    private bool _blockedCellLabelsVisible = true;

    /// <summary>Whoever has no weapon yet must keep his coins for one.</summary>
    private bool CanUnlockCells
    {
        get
        {
            // Without a backpack service the list is empty and the answer is no.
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

    /// <summary>Whether the press was meant for such a cell.</summary>
    private bool TryHandleBlockedCellTap(Vector2 screenPosition)
    {
        if (_backpackService is not { } backpack || _pointerPreviewController.HasActivePreview
            || !GridView.TryGetCellCoordFromScreenPosition(screenPosition, _worldCamera, out var cell)) return false;
        // An unavailable cell cannot be bought, yet the press still counts as handled.
        if (!backpack.IsCellUnavailable(cell))
        {
            if (!backpack.IsCellBlocked(cell)) return false;
            var cost = backpack.BlockedCellUnlockCost;
            // The order matters: coins are asked for only once a weapon is placed. A cost of 0
            // skips the callback, while a missing callback refuses any other price.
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
