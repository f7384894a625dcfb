/*
 * Draws the feedback for a drag on the backpack grid from previews that the caller has already
 * worked out. Each ShowPreview first clears the last picture, then colours cells for the placement
 * and the merge, and finally marks the neighbours that the weapon could affect. Drag highlights
 * are hidden and pooled between calls, whereas neighbour marks are destroyed. Tutorial highlights
 * live in a list of their own, so clearing the drag preview leaves them alone.
 */
using Tindervale.Client.Presentation.Backpack.Grid;
using Tindervale.Client.Presentation.Backpack.Mastery;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Backpack.Preview;

/// <summary>
/// Lights up the cells below a dragged weapon, marks those that it would strengthen, and lets cells pulse for tutorials.
/// </summary>
public sealed class BackpackPreviewPresenter
{
    private readonly BackpackPreviewPresentationSettings _settings;
    private readonly GameplaySceneRootsSettings _roots;
    private readonly WeaponVisualLookup _visuals;
    private readonly List<BackpackGridCellView> _highlightViews = [];
    /// <summary>
    /// Hidden views waiting for reuse. A view is either in here or in _highlightViews, not in both.
    /// </summary>
    private readonly Stack<BackpackGridCellView> _pooledHighlightViews = [];
    private readonly List<BackpackGridCellView> _tutorialHighlightViews = [];
    private readonly List<SceneObject> _auraPreviewVisuals = [];
    private readonly NeighbourCells _neighbours = new();

    /// <summary>
    /// While this is null, the level counts as 0, which matters only for the weapon whose use for
    /// neighbours depends on it.
    /// </summary>
    private Func<string, int>? _getWeaponMetaLevel;

    public BackpackPreviewPresenter(
        BackpackGridView gridView, BackpackPreviewPresentationSettings settings, GameplaySceneRootsSettings roots,
        GameplayVisualCatalogSettings visuals)
    {
        GridView = gridView ?? throw new ArgumentNullException(nameof(gridView));
        _settings = settings ?? throw new ArgumentNullException(nameof(settings));
        _roots = roots ?? throw new ArgumentNullException(nameof(roots));
        // Checked once here, because CreateHighlightView later uses the prefab and the root
        // without a check.
        if (!roots.backpackPreviewHighlightsRoot.IsAlive() || !settings.highlightPrefab.IsAlive())
            throw new InvalidOperationException("BackpackPreviewPresenter requires highlightsRoot and highlightPrefab.");
        if (visuals is null || !visuals.weaponVisualCatalog.IsAlive())
            throw new InvalidOperationException("BackpackPreviewPresenter requires weaponVisualCatalog.");
        _visuals = new WeaponVisualLookup(visuals.weaponVisualCatalog);
    }

    public BackpackGridView GridView { get; }

    public void SetWeaponMetaLevelResolver(Func<string, int>? getWeaponMetaLevel) => _getWeaponMetaLevel = getWeaponMetaLevel;

    /// <summary>Replaces what was shown before.</summary>
    /// <param name="preview">What a drop at <paramref name="origin"/> would do.</param>
    /// <param name="mergePreview">What it would do where the weapon looks for partners.</param>
    /// <param name="suppressedCells">Where the weapon still lies itself: those cells stay dark.</param>
    public void ShowPreview(
        BackpackDragPreviewResult? preview, BackpackDragPreviewResult? mergePreview, BackpackItemData? previewItem, GridCoord origin,
        IReadOnlyList<GridCoord> suppressedCells)
    {
        // Runs before the null check, so a null preview simply empties the picture. It also
        // refills the pool from which Highlight then draws.
        ClearPreview();
        if (preview is null) return;
        Highlight(preview.validCells, _settings.validColor, _settings.validSortingOrder);
        // A partner's cells take the place of the invalid ones: a drop would merge, so blocked
        // cells at the placement origin do not matter. Without a partner, one that was missed for
        // lack of overlap is shown in addition to the invalid cells.
        if (mergePreview?.mergeCandidate is { } partner)
            Highlight(partner.occupiedCells, _settings.mergeColor, _settings.mergeSortingOrder);
        else
        {
            Highlight(preview.invalidCells, _settings.invalidColor, _settings.invalidSortingOrder);
            if (mergePreview is { HasInsufficientMergeOverlap: true, bestMergeCandidate: { } missed })
                Highlight(missed.occupiedCells, _settings.mergeInsufficientColor, _settings.mergeInsufficientSortingOrder);
        }

        // Uses the placement origin, not that of the merge, and runs even if the placement is
        // invalid.
        SpawnAuraPreview(previewItem, origin);

        void Highlight(List<GridCoord> cells, Color color, int sortingOrder)
        {
            foreach (var cell in cells)
            {
                if (suppressedCells.Contains(cell)) continue;
                var view = TakeHighlightView();
                // ClearPreview only hides a view, so a reused one needs its new cell, colour and
                // order here.
                Initialize(view, cell, color, sortingOrder);
                _highlightViews.Add(view);
            }
        }
    }

    public void ClearPreview()
    {
        foreach (var mark in _auraPreviewVisuals) Lifetime.Destroy(mark);
        _auraPreviewVisuals.Clear();
        // Going backwards puts the first view on top of the stack. Views A, B, C are pushed as C,
        // B, A and come out again as A, B, C, so the next preview takes them in the same order.
        for (var i = _highlightViews.Count - 1; i >= 0; i--)
        {
            // A view that has been destroyed elsewhere is dropped instead of pooled.
            if (!_highlightViews[i].IsAlive()) continue;
            _highlightViews[i].Object.SetActive(false);
            _pooledHighlightViews.Push(_highlightViews[i]);
        }

        _highlightViews.Clear();
    }

    /// <summary>Lets cells pulse until they are cleared, whatever is dragged meanwhile.</summary>
    public void ShowTutorialHighlights(IReadOnlyList<GridCoord>? cells)
    {
        ClearTutorialHighlights();
        foreach (var cell in cells ?? [])
        {
            // Bypasses the pool, as these views pulse and are destroyed in
            // ClearTutorialHighlights, not handed back.
            var view = CreateHighlightView();
            Initialize(view, cell, _settings.validColor, _settings.validSortingOrder);
            _tutorialHighlightViews.Add(view);
            view.PlayTutorialPulse();
        }
    }

    public void ClearTutorialHighlights() => Lifetime.DestroyAndClear(_tutorialHighlightViews);

    private void Initialize(BackpackGridCellView view, GridCoord cell, Color color, int sortingOrder) => view.Initialize(
        cell, GridView.GetCellWorldPosition(cell), GridView.CellSize, color, _settings.sortingLayerName, sortingOrder);

    private BackpackGridCellView TakeHighlightView()
    {
        while (_pooledHighlightViews.TryPop(out var view))
        {
            // A view can also be destroyed while it waits in the pool, so the loop discards dead
            // ones until it finds a live one or runs out.
            if (!view.IsAlive()) continue;
            view.Object.SetActive(true);
            return view;
        }

        return CreateHighlightView();
    }

    private BackpackGridCellView CreateHighlightView() =>
        Templates.Create(_settings.highlightPrefab!, _roots.backpackPreviewHighlightsRoot).Get<BackpackGridCellView>()!;

    /// <summary>Marks each cell next to a helper, whoever stands there.</summary>
    private void SpawnAuraPreview(BackpackItemData? item, GridCoord origin)
    {
        // Without a resolver, WeaponIds.Mine has level 0, which is below 5, and gets no marks;
        // from level 5 on it does. Other weapons pass at level 0 too, provided that their config
        // has a BuffCellPrefab.
        if (item is not { shape.HasCells: true } || !_visuals.TryGet(item.itemId, out var config) || config.BuffCellPrefab is not { } prefab
            || !WeaponMasteryLook.HasUseForNeighbours(item.itemId, _getWeaponMetaLevel?.Invoke(item.itemId) ?? 0)) return;
        foreach (var cell in _neighbours.Find(item.shape.occupiedCells, origin, GridView.GridSize))
        {
            // The prefab comes from the weapon's own config, so these marks are not kept for the
            // next weapon as the highlights are.
            _auraPreviewVisuals.Add(Templates.Create(
                prefab, GridView.GetCellWorldPosition(cell), null, _roots.backpackPreviewHighlightsRoot));
        }
    }
}
