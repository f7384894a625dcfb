using System.Numerics;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Backpack;
using Tindervale.Client.Presentation.Backpack.Grid;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Backpack.Grid;

public sealed class BackpackGridViewTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly BackpackGridPresentationSettings _settings = new() { cellPrefab = BackpackTemplates.GridCell, cellSize = 0.5f };
    private readonly GameplaySceneRootsSettings _roots;
    private readonly Camera _camera;

    public BackpackGridViewTests()
    {
        _roots = GameplaySceneRoots.Build(Scenes.Active);
        _roots.backpackGridRoot!.Position = new Vector3(10f, 20f, 5f);
        var eye = new SceneObject("Camera");
        eye.Transform.LocalPosition = new Vector3(10f, 20f, 0f);
        _camera = eye.Add<Camera>();
        Scenes.Active.Add(eye);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Cells_lie_row_by_row_from_the_lower_left_corner()
    {
        var grid = new BackpackGridView(_settings, _roots);
        grid.Build(new GridSize(2, 2));
        grid.Build(new GridSize(7, 5));
        var cells = _roots.backpackGridCellsRoot!;
        Assert.Equal(35, cells.ChildCount);
        Assert.Equal(("Cell_0_0", "Cell_0_1", "Cell_6_4"), (cells.ChildAt(0).Name, cells.ChildAt(7).Name, cells.ChildAt(34).Name));
        Assert.Equal(new Vector3(13.25f, 22.25f, 5f), grid.GetCellWorldPosition(new GridCoord(6, 4)));
        Assert.Equal(new Vector3(13.25f, 22.25f, 5f), cells.ChildAt(34).Position);
        Assert.Equal(new Vector3(11.75f, 21.25f, 5f), grid.GetGridCenterWorldPosition());
    }

    [Theory]
    [InlineData(0f, 0f, true, 0f, 0f, true)]
    [InlineData(-0.01f, 1f, false, 0f, 0f, false)]
    [InlineData(1.3f, 0.3f, true, 2.6f, 0.6f, true)]
    [InlineData(3.6f, 2.55f, true, 7.2f, 5.1f, false)]
    public void The_pointer_finds_cells_and_places_beyond_them(float x, float y, bool hasPlace, float cellX, float cellY, bool isInside)
    {
        var grid = new BackpackGridView(_settings, _roots);
        grid.Build(new GridSize(7, 5));
        var seen = _camera.ToScreen(new Vector3(10f + x, 20f + y, 5f));
        var pointer = new Vector2(seen.X, seen.Y);
        Assert.Equal(hasPlace, grid.TryGetCellSpacePositionFromScreenPosition(pointer, _camera, out var place));
        Assert.True(Vector2.Distance(new Vector2(cellX, cellY), place) < 0.001f);
        Assert.Equal(isInside, grid.TryGetCellCoordFromScreenPosition(pointer, _camera, out var coord));
        Assert.Equal(new GridCoord((int)cellX, (int)cellY), coord);
        Assert.False(grid.TryGetCellCoordFromScreenPosition(pointer, null, out _));
    }

    [Fact]
    public void A_theme_that_draws_the_grid_takes_the_place_of_the_cells()
    {
        var grid = new BackpackGridView(_settings, _roots);
        var cloth = new VisualThemeConfig { backpackGridCellVisualPrefab = new Template<SceneObject>("cloth", () => new SceneObject()) };
        grid.SetActiveTheme(cloth);
        Assert.Equal(0, _roots.backpackThemeGridCellsRoot!.ChildCount);
        grid.Build(new GridSize(2, 1));
        Assert.Equal(("cloth", false), (_roots.backpackThemeGridCellsRoot.ChildAt(0).Name, IsCellSeen()));
        grid.SetActiveTheme(new VisualThemeConfig());
        Assert.Equal((0, true), (_roots.backpackThemeGridCellsRoot.ChildCount, IsCellSeen()));

        bool IsCellSeen() => _roots.backpackGridCellsRoot!.ChildAt(0).Object.Get<SpriteRenderer>()!.Enabled;
    }

    [Fact]
    public void Unusable_settings_are_refused()
    {
        Assert.Equal("roots", Assert.Throws<ArgumentNullException>(() => new BackpackGridView(_settings, null!)).ParamName);
        AssertRefused("BackpackGridView requires cellVisualScale in (0, 1].", () => _settings.cellVisualScale = 1.1f);
        AssertRefused("BackpackGridView requires cellSize to be greater than zero.", () => _settings.cellSize = 0f);
        AssertRefused("BackpackGridView requires gridRoot, cellsRoot, and cellPrefab.", () => _settings.cellPrefab = null);

        void AssertRefused(string message, Action spoil)
        {
            spoil();
            Assert.Equal(message, Assert.Throws<InvalidOperationException>(() => new BackpackGridView(_settings, _roots)).Message);
        }
    }

    [Fact]
    public void A_cell_pulses_while_the_game_is_paused_and_comes_to_rest()
    {
        var cell = Templates.Create(BackpackTemplates.GridCell, null);
        (cell.tutorialPulseMinScale, cell.tutorialPulseMinAlpha, cell.tutorialPulseHalfDuration) = (0.5f, 0.05f, 0f);
        cell.Initialize(default, Vector3.Zero, 2f, Color.White, SortingPlace.DefaultLayer, 0);
        cell.PlayTutorialPulse();
        Assert.Equal((1.6f, 0.2f), (cell.Transform.LocalScale.X, cell.spriteRenderer!.Color.A));
        Time.Scale = 0f;
        _host.Step(7);
        Assert.True(cell.Transform.LocalScale.X > 1.9f);
        _host.Step(6);
        Assert.True(cell.Transform.LocalScale.X < 1.7f);
        cell.SetColor(Color.Black);
        _host.Step(3);
        Assert.Equal((2f, Color.Black), (cell.Transform.LocalScale.X, cell.spriteRenderer.Color));
    }
}
