using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation;

public sealed class BackpackPresentationSettings
{
    public BackpackGridPresentationSettings grid = new();
    public BackpackBlockedCellsPresentationSettings blockedCells = new();
    public BackpackPreviewPresentationSettings preview = new();
    public BackpackPlacedItemsPresentationSettings placedItems = new();
    public BackpackDragItemPresentationSettings dragItem = new();

    /// <summary>Depth of the pointer's place in the world while dragging.</summary>
    public float dragWorldZ;

    /// <summary>How much of a weapon must lie over another one for them to merge.</summary>
    public float mergeActivationThreshold = 0.5f;

    public bool previewRequiresPointerHeld;
    public bool clearPreviewOutsideGrid = true;
}

public sealed class BackpackGridPresentationSettings
{
    public Template? cellPrefab;
    public float cellSize = 1f;

    /// <summary>The share of a cell's size that its picture covers.</summary>
    public float cellVisualScale = 0.92f;

    public Color cellColor = new(0.15f, 0.18f, 0.22f, 0.9f);
    public string sortingLayerName = SortingPlace.DefaultLayer;
    public int sortingOrder;

    // The size of the grid outline in the developer view.
    public GridSize gizmoGridSize = new(7, 5);
    public Color gizmoGridColor = new(0.3f, 0.9f, 1f, 0.55f);
}

public sealed class BackpackBlockedCellsPresentationSettings
{
    /// <summary>The template of the price label on a cell that can be opened.</summary>
    public Template? labelPrefab;

    public Template? unavailableLabelPrefab;
    public Vector3 worldOffset = new(0f, 0f, -0.1f);
    public Color affordableColor = Color.White;
    public Color insufficientColor = new(0.95f, 0.2f, 0.2f);
}

/// <summary>The cells that light up below a dragged weapon.</summary>
public sealed class BackpackPreviewPresentationSettings
{
    public Template? highlightPrefab;
    public Color validColor = new(0.2f, 0.85f, 0.35f, 0.45f);
    public Color invalidColor = new(0.95f, 0.2f, 0.2f, 0.45f);
    public Color mergeColor = new(1f, 0.78f, 0.2f, 0.55f);
    public Color mergeInsufficientColor = new(1f, 0.45f, 0.12f, 0.5f);
    public string sortingLayerName = SortingPlace.TowerLayer;
    public int validSortingOrder = -10;
    public int invalidSortingOrder = -11;
    public int mergeSortingOrder = -12;
    public int mergeInsufficientSortingOrder = -12;
}

public sealed class BackpackPlacedItemsPresentationSettings
{
    public float itemCellScale = 0.82f;

    /// <summary>The opacity of a placed weapon while its copy is dragged.</summary>
    public float activeDraggedAlpha = 0.2f;

    public float highlightBoost = 0.2f;
    public string sortingLayerName = SortingPlace.DefaultLayer;
    public int sortingOrder = 10;

    // A weapon stands in front of all others while it uses its ability.
    public string abilitySkillSortingLayerName = SortingPlace.DragLayer;
    public int abilitySkillSortingOrder = 1010;
}

public sealed class BackpackDragItemPresentationSettings
{
    public string sortingLayerName = SortingPlace.DragLayer;
    public int sortingOrder = 20;
    public float cellSize = 1f;
    public float itemCellScale = 0.82f;
}
