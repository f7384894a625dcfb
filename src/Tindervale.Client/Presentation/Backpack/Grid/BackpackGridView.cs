using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.Backpack.Grid;

/// <summary>
/// Where the cells of the backpack lie in the world, and the pictures of the empty ones. The grid begins at the lower left
/// corner of cell (0, 0); a cell's position is its middle.
/// </summary>
public sealed class BackpackGridView : IDisposable
{
    private readonly BackpackGridPresentationSettings _settings;
    private readonly GameplaySceneRootsSettings _roots;
    private readonly List<BackpackGridCellView> _cells = [];

    private VisualThemeConfig? _activeTheme;
    private SceneObject? _themeGridVisualInstance;

    public BackpackGridView(BackpackGridPresentationSettings settings, GameplaySceneRootsSettings roots)
    {
        _settings = settings ?? throw new ArgumentNullException(nameof(settings));
        _roots = roots ?? throw new ArgumentNullException(nameof(roots));
        if (!roots.backpackGridRoot.IsAlive() || !roots.backpackGridCellsRoot.IsAlive()
            || !roots.backpackThemeGridCellsRoot.IsAlive() || !settings.cellPrefab.IsAlive())
            throw new InvalidOperationException("BackpackGridView requires gridRoot, cellsRoot, and cellPrefab.");
        if (!(settings.cellSize > 0f)) throw new InvalidOperationException("BackpackGridView requires cellSize to be greater than zero.");
        if (settings.cellVisualScale is not (> 0f and <= 1f))
            throw new InvalidOperationException("BackpackGridView requires cellVisualScale in (0, 1].");
    }

    /// <summary>The size passed to the last <see cref="Build"/>; zero before that.</summary>
    public GridSize GridSize { get; private set; }

    public float CellSize => _settings.cellSize;

    public Vector3 OriginWorldPosition => _roots.backpackGridRoot!.Position;

    /// <summary>Destroys the cell views and creates new ones for the given size.</summary>
    public void Build(GridSize gridSize)
    {
        GridSize = gridSize;
        Clear();
        var themeGrid = _activeTheme.IsAlive() ? _activeTheme.BackpackGridCellVisualPrefab : null;
        if (themeGrid.IsAlive()) SpawnThemeGrid(themeGrid);

        // A theme that draws the grid takes the place of the plain cells.
        for (var y = 0; y < gridSize.height; y++)
        {
            for (var x = 0; x < gridSize.width; x++) SpawnCell(new GridCoord(x, y), isVisible: !themeGrid.IsAlive());
        }
    }

    public void SetActiveTheme(VisualThemeConfig? activeTheme)
    {
        _activeTheme = activeTheme;
        if (GridSize is { width: > 0, height: > 0 }) Build(GridSize);
    }

    /// <summary>The middle of a cell, which may lie outside the grid.</summary>
    public Vector3 GetCellWorldPosition(GridCoord coord) =>
        OriginWorldPosition + new Vector3((coord.x + 0.5f) * CellSize, (coord.y + 0.5f) * CellSize, 0f);

    public Vector3 GetGridCenterWorldPosition() =>
        OriginWorldPosition + new Vector3(GridSize.width * CellSize * 0.5f, GridSize.height * CellSize * 0.5f, 0f);

    /// <summary>
    /// The place below the pointer, counted in cells. False left of the grid and below it; to the right and above it the
    /// numbers just go on, for weapons that are held by a cell which hangs out.
    /// </summary>
    public bool TryGetCellSpacePositionFromScreenPosition(Vector2 screenPosition, Camera? worldCamera, out Vector2 cellSpacePosition)
    {
        cellSpacePosition = Vector2.Zero;
        if (!worldCamera.IsAlive()) return false;
        var origin = OriginWorldPosition;
        var world = worldCamera.ToWorld(screenPosition, MathF.Abs(origin.Z - worldCamera.Transform.Position.Z));
        var offset = new Vector2(world.X - origin.X, world.Y - origin.Y);
        if (offset.X < 0f || offset.Y < 0f) return false;
        cellSpacePosition = offset / CellSize;
        return true;
    }

    /// <summary>The cell below the pointer; false if it lies outside the grid.</summary>
    public bool TryGetCellCoordFromScreenPosition(Vector2 screenPosition, Camera? worldCamera, out GridCoord coord)
    {
        coord = default;
        if (!TryGetCellSpacePositionFromScreenPosition(screenPosition, worldCamera, out var place)) return false;
        coord = new GridCoord((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
        return GridSize.Contains(coord);
    }

    public void Dispose() => Clear();

    private void Clear()
    {
        for (var i = _cells.Count - 1; i >= 0; i--)
        {
            if (_cells[i].IsAlive()) Lifetime.Destroy(_cells[i].Object);
        }

        _cells.Clear();
        Lifetime.Destroy(_themeGridVisualInstance);
        _themeGridVisualInstance = null;
    }

    private void SpawnThemeGrid(Template template)
    {
        _themeGridVisualInstance = Templates.Create(template, _roots.backpackThemeGridCellsRoot);
        _themeGridVisualInstance.Name = template.Name;
        var place = _themeGridVisualInstance.Transform;
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, 0f, Vector2.One);
    }

    private void SpawnCell(GridCoord coord, bool isVisible)
    {
        var cell = Templates.Create(_settings.cellPrefab!, _roots.backpackGridCellsRoot).Get<BackpackGridCellView>()!;
        cell.Initialize(
            coord, GetCellWorldPosition(coord), CellSize * _settings.cellVisualScale, _settings.cellColor,
            _settings.sortingLayerName, _settings.sortingOrder);
        cell.SetVisualVisible(isVisible);
        _cells.Add(cell);
    }
}
