/*
 * Checks how a path of grid points becomes road tiles, how a theme replaces them and how the
 * finish piece reacts to the base. Tiles are recognised by name, made of the tile set, the piece
 * and the cell, as in "base-upLeft_1_2". The stage supplies the "base" set, and each Rebuild
 * replaces the tiles of the one before.
 */
using Tindervale.Client.Presentation.Field;
using Tindervale.Engine.Motion;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Field;

public sealed class EnemyRoadPresenterTests : IDisposable
{
    private readonly FieldStage _stage = new();
    private readonly EnemyRoadPresenter _road;

    public EnemyRoadPresenterTests() => _road = new EnemyRoadPresenter(_stage.Settings.road, _stage.Roots, 1f);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Each_cell_gets_the_tile_that_its_neighbours_ask_for()
    {
        // Corners are named after the sides they join, with up meaning a greater y: (1, 2) lies
        // between (0, 2) on its left and (1, 3) above, hence upLeft. The ends at (-1, 2) and (5,
        // 4) are outside the grid and get no tile, but they give the border cells a direction.
        _road.Rebuild(FieldStage.Layout(new GridSize(5, 5), new(-1, 2), new(0, 2), new(1, 2), new(1, 3), new(1, 4), new(2, 4), new(5, 4)));
        Assert.Equal(
            [
                "base-horizontal_0_2", "base-start_0_2", "base-upLeft_1_2", "base-vertical_1_3", "base-downRight_1_4",
                "base-horizontal_2_4", "base-finish_2_4",
            ],
            TileNames());
        // This path begins inside the grid, so (0, 1) has no point before it: it gets a start
        // piece but no plain tile, and the gap is logged.
        _road.Rebuild(FieldStage.Layout(new GridSize(5, 5), new(0, 1), new(0, 0), new(1, 0), new(1, 1), new(1, 5)));
        _stage.Host.Expect("neighbor path points are missing");
        Assert.Equal(["base-start_0_1", "base-upRight_0_0", "base-upLeft_1_0", "base-vertical_1_1", "base-finish_1_1"], TileNames());
        _road.Clear();
        Assert.Empty(TileNames());
    }

    [Fact]
    public void A_theme_brings_all_tiles_or_none()
    {
        var layout = FieldStage.Layout(new GridSize(1, 1), new(-1, 0), new(0, 0), new(1, 0));
        var own = FieldStage.Road("own");
        var theme = new VisualThemeConfig { themeId = "cave" };
        // Seven of the eight pieces are set. Without cornerDownLeftPrefab the whole override is
        // refused, even though this straight road needs no corner.
        theme.roadPrefabOverride = new EnemyRoadThemePrefabOverride
        {
            startPrefab = own.startPrefab, finishPrefab = own.finishPrefab, horizontalPrefab = own.horizontalPrefab,
            verticalPrefab = own.verticalPrefab, cornerUpRightPrefab = own.cornerUpRightPrefab, cornerUpLeftPrefab = own.cornerUpLeftPrefab,
            cornerDownRightPrefab = own.cornerDownRightPrefab,
        };
        _road.SetActiveTheme(theme);
        _road.Rebuild(layout);
        Assert.Equal("base-horizontal_0_0", TileNames()[0]);
        Assert.Contains(_stage.Host.Log, e => e.Text.EndsWith("will use base road settings. themeId=cave.", StringComparison.Ordinal));

        theme.roadPrefabOverride.cornerDownLeftPrefab = own.cornerDownLeftPrefab;
        _road.SetActiveTheme(theme);
        _road.Rebuild(layout);
        Assert.Equal("own-horizontal_0_0", TileNames()[0]);
        _road.SetActiveTheme(null);
        _road.Rebuild(layout);
        Assert.Equal("base-horizontal_0_0", TileNames()[0]);
    }

    [Fact]
    public void The_last_piece_shows_what_happens_to_the_base()
    {
        // There is no finish piece before the first Rebuild, so this call must pass without
        // effect.
        _road.PlayBaseDamage();
        _road.Rebuild(FieldStage.Layout(new GridSize(1, 1), new(-1, 0), new(0, 0), new(1, 0)));
        var gate = _stage.Roots.enemyRoadRoot!.Object.Find<Animator>()!;
        // Reset comes last because the gate must return from "Lost"; checked first, "Whole" would
        // prove nothing. The animator takes up a trigger only when the host steps.
        foreach (var (play, state) in (ReadOnlySpan<(Action, string)>)[(_road.PlayBaseDamage, "Hurt"), (_road.PlayLose, "Lost"), (_road.PlayReset, "Whole")])
        {
            play();
            _stage.Host.Step();
            Assert.Equal(state, gate.CurrentState()!.Name);
        }
    }

    private List<string> TileNames()
    {
        var root = _stage.Roots.enemyRoadRoot!;
        return [.. Enumerable.Range(0, root.ChildCount).Select(i => root.ChildAt(i).Name)];
    }
}
