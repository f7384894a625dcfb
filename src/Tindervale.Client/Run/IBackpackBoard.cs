using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Client.Backpack.Items;
using Tindervale.Gameplay.Backpack;
using Tindervale.Gameplay.Visuals;

namespace Tindervale.Client.Run;

/// <summary>The backpack as the player sees it and packs it. It outlives the runs of its scene.</summary>
public interface IBackpackBoard
{
    /// <summary>A weapon was placed, moved, merged or taken away, or a cell was opened.</summary>
    event Action? OnBackpackStateChanged;

    BackpackPlacedItemsPresenter PlacedItemsPresenter { get; }

    /// <summary>The backpack of the run; null between runs.</summary>
    BackpackService? CurrentBackpackService { get; }

    void SetActiveTheme(VisualThemeConfig? theme);

    /// <summary>Draws everything anew.</summary>
    void RefreshAll();

    void RefreshBlockedCells();

    Vector3 GetBlockedCellWorldPosition(GridCoord cell);

    /// <summary>Fells the tree on a cell that has just been opened.</summary>
    void PlayLumberBlockedCellUnlock(GridCoord cell);

    /// <summary>The weapon that is held over the grid, and where it would lie.</summary>
    bool TryGetCurrentPreview(
        [NotNullWhen(true)] out BackpackDragPreviewResult? preview, [NotNullWhen(true)] out BackpackItemData? previewItem,
        out GridCoord origin);
}
