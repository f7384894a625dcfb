/*
 * Shows a finished backpack through the IBackpackBoard interface without any editing. SetBackpack
 * stores the service, fits the grid to it, renders the placements and then tells the listeners.
 * The presenter draws on the same grid view that this class builds and disposes. Members for
 * unlocking cells and previewing drags are empty or report nothing.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Client.Backpack.Grid;
using Tindervale.Client.Backpack.Items;
using Tindervale.Client.Presentation;
using Tindervale.Client.Run;
using Tindervale.Gameplay.Backpack;
using Tindervale.Gameplay.Visuals;

namespace Tindervale.Client.Showcase;

/// <summary>A backpack that was packed in advance and that nobody repacks.</summary>
public sealed class ShowcaseBoard : IBackpackBoard, IDisposable
{
    private readonly BackpackGridView _grid;

    public ShowcaseBoard(GameplayPresentationSettings settings)
    {
        _grid = new BackpackGridView(settings.backpack.grid, settings.roots);
        PlacedItemsPresenter = new BackpackPlacedItemsPresenter(_grid, settings.backpack.placedItems, settings.roots, settings.visuals);
    }

    public event Action? OnBackpackStateChanged;

    public BackpackPlacedItemsPresenter PlacedItemsPresenter { get; }

    public BackpackService? CurrentBackpackService { get; private set; }

    public void SetBackpack(BackpackService backpack)
    {
        CurrentBackpackService = backpack;
        // Cells are built anew only when the size differs, so a new run of equal size keeps them.
        // This precedes RefreshAll because the presenter works on this grid.
        if (_grid.GridSize != backpack.GridSize) _grid.Build(backpack.GridSize);
        RefreshAll();
        // Raised last, so listeners find the new service and its items already rendered.
        OnBackpackStateChanged?.Invoke();
    }

    public void SetActiveTheme(VisualThemeConfig? theme) => _grid.SetActiveTheme(theme);

    /// <summary>
    /// Before the first SetBackpack there is no service, and the presenter is handed null.
    /// </summary>
    public void RefreshAll() => PlacedItemsPresenter.Render(CurrentBackpackService?.Placements);

    public void RefreshBlockedCells()
    {
    }

    public Vector3 GetBlockedCellWorldPosition(GridCoord cell) => _grid.GetCellWorldPosition(cell);

    public void PlayLumberBlockedCellUnlock(GridCoord cell)
    {
    }

    /// <summary>
    /// No drag ever happens here, so the answer is false; the nulls and the default origin then
    /// carry no meaning.
    /// </summary>
    public bool TryGetCurrentPreview(
        [NotNullWhen(true)] out BackpackDragPreviewResult? preview, [NotNullWhen(true)] out BackpackItemData? previewItem,
        out GridCoord origin)
    {
        (preview, previewItem, origin) = (null, null, default);
        return false;
    }

    public void Dispose() => _grid.Dispose();
}
