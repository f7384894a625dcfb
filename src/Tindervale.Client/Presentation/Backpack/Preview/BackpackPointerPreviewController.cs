using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Grid;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Backpack.Preview;

/// <summary>
/// Works out where the dragged weapon would land, highlights the cells and commits the drop. The placement origin follows the
/// grabbed cell; the merge origin can lag behind it, so that a merge target does not flicker at the edge of a cell.
/// </summary>
public sealed partial class BackpackPointerPreviewController
{
    private const int LevelBelowHighest = BackpackItemData.HighestTier - 1;

    private readonly BackpackPreviewPresenter _presenter;
    private readonly MergeXpReward _mergeXp = new();
    private readonly Camera _pointerCamera;
    private readonly float _mergeActivationThreshold;
    private readonly bool _requirePointerHeld;
    private readonly bool _clearPreviewOutsideGrid;
    private readonly List<GridCoord> _suppressedHighlightCells = [];

    private BackpackService? _service;
    private BackpackItemData? _previewItem;
    private GridCoord _grabbedCellOffset;
    private Vector2 _grabbedPointerOffsetInCells;
    private GridCoord _mergeAnchorLocalCell;
    private Vector2 _mergeAnchorPointerOffsetInCells;

    // The current origins and their previews; the previews are null until a tick has found the grid.
    private GridCoord _lastCoord;
    private BackpackDragPreviewResult? _lastPreview;
    private GridCoord _lastMergeCoord;
    private BackpackDragPreviewResult? _lastMergePreview;

    public BackpackPointerPreviewController(
        BackpackGridView gridView, BackpackPresentationSettings settings, GameplayCameraSettings cameras,
        GameplaySceneRootsSettings roots, GameplayVisualCatalogSettings visuals)
    {
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(gridView);
        if (settings.preview is null) throw new InvalidOperationException("BackpackPointerPreviewController requires preview settings.");
        ArgumentNullException.ThrowIfNull(roots);
        ArgumentNullException.ThrowIfNull(visuals);
        _presenter = new BackpackPreviewPresenter(gridView, settings.preview, roots, visuals);
        ArgumentNullException.ThrowIfNull(cameras);
        _pointerCamera = cameras.worldCamera.IsAlive()
            ? cameras.worldCamera
            : throw new InvalidOperationException("BackpackPointerPreviewController requires worldCamera.");
        _mergeActivationThreshold = Numbers.Clamp01(settings.mergeActivationThreshold);
        _requirePointerHeld = settings.previewRequiresPointerHeld;
        _clearPreviewOutsideGrid = settings.clearPreviewOutsideGrid;
    }

    /// <summary>Raised when a drag preview starts (true) or ends (false).</summary>
    public event Action<bool>? ActiveStateChanged;

    public BackpackGridView GridView => _presenter.GridView;

    /// <summary>Whether a weapon is in hand.</summary>
    [MemberNotNullWhen(true, nameof(_service), nameof(_previewItem))]
    public bool HasActivePreview { get; private set; }

    /// <summary>Merge experience that waits for the end of a celebration.</summary>
    public int DeferredMergeXp => _mergeXp.Deferred;

    /// <summary>The weapon in hand if it lies in the backpack; empty for one out of the shop.</summary>
    public string ActivePlacedInstanceId { get; private set; } = "";

    public void SetWeaponMetaLevelResolver(Func<string, int>? getWeaponMetaLevel) =>
        _presenter.SetWeaponMetaLevelResolver(getWeaponMetaLevel);

    public void BindXpRuntime(
        Func<RunState?>? getRunState, BattleDebugSettings? battleDebugSettings, GameplayRuntimeSettings? runtimeSettings,
        Func<string, Vector3?>? getMergeXpSourceWorldPoint, Func<Vector3?>? getXpTargetWorldPoint,
        Action<RunState>? handleXpProjectileArrived, Func<RewardFlightBatchRequest, bool>? startXpRewardFlight,
        Action<RunState, int>? handleXpRewardFlightStarted) =>
        _mergeXp.Bind(
            getRunState, battleDebugSettings, runtimeSettings, getMergeXpSourceWorldPoint, getXpTargetWorldPoint,
            handleXpProjectileArrived, startXpRewardFlight, handleXpRewardFlightStarted);

    /// <summary>Binds a backpack, then passes the other arguments to <see cref="SetPreviewItem"/>.</summary>
    public void Initialize(
        BackpackService? service, BackpackItemData? previewItem = null, string? ignoredInstanceId = null,
        GridCoord? grabbedCellOffset = null, Vector2? grabbedPointerOffsetInCells = null,
        GridCoord? mergeAnchorLocalCell = null, Vector2? mergeAnchorPointerOffsetInCells = null)
    {
        _service = service;
        SetPreviewItem(
            previewItem, ignoredInstanceId, grabbedCellOffset, grabbedPointerOffsetInCells, mergeAnchorLocalCell,
            mergeAnchorPointerOffsetInCells);
    }

    /// <summary>Takes a weapon in hand.</summary>
    /// <param name="previewItem">The weapon, which is copied; null ends the preview.</param>
    /// <param name="ignoredInstanceId">Its id if it lies in the backpack: its own cells count as free then.</param>
    /// <param name="grabbedCellOffset">The cell of its shape by which it is held.</param>
    /// <param name="grabbedPointerOffsetInCells">Where the pointer is, seen from that cell's middle.</param>
    /// <param name="mergeAnchorLocalCell">The cell that looks for partners; the middle one by default.</param>
    /// <param name="mergeAnchorPointerOffsetInCells">The pointer's offset from the middle of the merge anchor cell.</param>
    public void SetPreviewItem(
        BackpackItemData? previewItem, string? ignoredInstanceId = null,
        GridCoord? grabbedCellOffset = null, Vector2? grabbedPointerOffsetInCells = null,
        GridCoord? mergeAnchorLocalCell = null, Vector2? mergeAnchorPointerOffsetInCells = null)
    {
        _previewItem = previewItem?.Clone();
        ActivePlacedInstanceId = ignoredInstanceId ?? "";
        _grabbedCellOffset = grabbedCellOffset ?? default;
        _grabbedPointerOffsetInCells = grabbedPointerOffsetInCells ?? Vector2.Zero;
        _mergeAnchorLocalCell = mergeAnchorLocalCell ?? ShapeCells.FindMiddle(_previewItem?.shape?.occupiedCells);
        _mergeAnchorPointerOffsetInCells = mergeAnchorPointerOffsetInCells ?? Vector2.Zero;

        var isActive = _service is not null && _previewItem is not null;
        if (isActive != HasActivePreview)
        {
            HasActivePreview = isActive;
            ActiveStateChanged?.Invoke(isActive);
        }

        // The old highlights stay until the next tick shows new ones.
        _lastPreview = _lastMergePreview = null;
        RebuildSuppressedHighlightCells();
        if (!HasActivePreview) ClearPreview();
    }

    /// <summary>Ends the preview without committing it.</summary>
    public void StopPreview() => SetPreviewItem(null);

    /// <summary>Clears the current previews and their highlights; the drag stays active.</summary>
    public void ClearPreview()
    {
        _lastPreview = _lastMergePreview = null;
        _presenter.ClearPreview();
    }

    public void Tick(Vector2 screenPosition, bool isPointerHeld)
    {
        if (!HasActivePreview) return;
        if (_requirePointerHeld && !isPointerHeld)
        {
            ClearPreview();
            return;
        }

        if (!GridView.TryGetCellSpacePositionFromScreenPosition(screenPosition, _pointerCamera, out var pointer))
        {
            if (_clearPreviewOutsideGrid) ClearPreview();
            return;
        }

        var origin = CalculatePreviewOrigin(pointer);
        var mergeOrigin = CalculateMergeOrigin(pointer, origin);
        if (_lastPreview is not null && _lastMergePreview is not null && origin == _lastCoord && mergeOrigin == _lastMergeCoord) return;
        LookAt(origin, mergeOrigin);
    }

    public bool TryGetCurrentPreview([NotNullWhen(true)] out BackpackDragPreviewResult? preview) => (preview = _lastPreview) is not null;

    public bool TryGetCurrentMergePreview([NotNullWhen(true)] out BackpackDragPreviewResult? preview) =>
        (preview = _lastMergePreview) is not null;

    public bool TryGetCurrentPreviewOrigin(out GridCoord origin)
    {
        origin = _lastCoord;
        return _lastPreview is not null;
    }

    public bool TryGetPreviewItem([NotNullWhen(true)] out BackpackItemData? item) => (item = _previewItem) is not null;

    /// <summary>Grants the experience for a merge to that tier at once.</summary>
    public void GrantMergeXp(int resultingMergeLevel) => CreateMergeXpReward(resultingMergeLevel)?.Invoke();

    public void ShowTutorialHighlights(IReadOnlyList<GridCoord>? cells) => _presenter.ShowTutorialHighlights(cells);

    public void ClearTutorialHighlights() => _presenter.ClearTutorialHighlights();

    /// <summary>The origin that snaps the grabbed cell to the nearest grid cell.</summary>
    private GridCoord CalculatePreviewOrigin(Vector2 pointer)
    {
        var held = pointer - _grabbedPointerOffsetInCells;
        return new GridCoord((int)MathF.Floor(held.X), (int)MathF.Floor(held.Y)) - _grabbedCellOffset;
    }

    private GridCoord CalculateMergeOrigin(Vector2 pointer, GridCoord previewOrigin)
    {
        if (_lastMergePreview is null) return previewOrigin;
        var anchor = pointer - _mergeAnchorPointerOffsetInCells;
        return new GridCoord(
            AdvanceAnchorAxis(_lastMergeCoord.x, anchor.X, _mergeAnchorLocalCell.x),
            AdvanceAnchorAxis(_lastMergeCoord.y, anchor.Y, _mergeAnchorLocalCell.y));
    }

    /// <summary>Steps the merge origin along one axis while the anchor is beyond the threshold from its cell's middle.</summary>
    private int AdvanceAnchorAxis(int origin, float place, int anchorCell)
    {
        while (place >= origin + anchorCell + 0.5f + _mergeActivationThreshold) origin++;
        while (place < origin + anchorCell + 0.5f - _mergeActivationThreshold) origin--;
        return origin;
    }

    private void LookAt(GridCoord origin, GridCoord mergeOrigin)
    {
        _lastCoord = origin;
        _lastPreview = _service!.BuildDragPreview(_previewItem, origin, ActivePlacedInstanceId);
        _lastMergeCoord = mergeOrigin;
        _lastMergePreview = _service.BuildDragPreview(_previewItem, mergeOrigin, ActivePlacedInstanceId);
        _presenter.ShowPreview(_lastPreview, _lastMergePreview, _previewItem, origin, _suppressedHighlightCells);
    }

    private void RebuildSuppressedHighlightCells()
    {
        _suppressedHighlightCells.Clear();
        if (ActivePlacedInstanceId.Length == 0 || _service is null
            || !_service.TryGetPlacement(ActivePlacedInstanceId, out var placement) || placement.item is not { shape.HasCells: true }) return;
        for (var i = 0; i < placement.item.shape.occupiedCells.Count; i++) _suppressedHighlightCells.Add(placement.GetAbsoluteCell(i));
    }

    private Action? CreateMergeXpReward(int resultingMergeLevel) =>
        _mergeXp.Create(resultingMergeLevel, ActivePlacedInstanceId, GridView.GetCellWorldPosition(_lastCoord));
}
