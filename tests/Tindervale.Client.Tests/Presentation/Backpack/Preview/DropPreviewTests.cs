/*
 * Drives a BackpackPointerPreviewController by hand and checks the origin, merge, lit cells and
 * experience that come of it. Except for the tutorial test, which goes through the stage's own
 * controller, each test places its weapons, calls Begin, names the dragged item with
 * SetPreviewItem and then moves the pointer with Tick. Results are read from the controller's Try
 * methods or from the objects under the highlights root, which Lit and Marks count. Positions are
 * given through At in cells, so 4.5 is the middle of column 4.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Grid;
using Tindervale.Client.Presentation.Backpack.Preview;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Backpack.Preview;

/// <summary>Where the weapon in hand would fall, and what shows it.</summary>
public sealed class DropPreviewTests : IDisposable
{
    private readonly PackingStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// The weapon is held by its second cell, column 1, so its origin lies one column left of the
    /// cell under the pointer. Pointer 5.2 is in column 5 and gives origin 4, while 4.9 and 4.69
    /// are still in column 4 and give 3.
    /// </summary>
    [Theory]
    [InlineData(4.9f, 3)]
    [InlineData(4.69f, 3)]
    [InlineData(5.2f, 4)]
    public void A_weapon_moves_on_when_its_held_cell_is_nearer_to_the_next(float pointer, int column)
    {
        var preview = Begin(_stage.Backpack);
        preview.SetPreviewItem(Item("Iceman"), null, new GridCoord(1, 0), new Vector2(0.2f, 0f));
        preview.Tick(At(pointer, 2.3f), isPointerHeld: true);
        Assert.True(preview.TryGetCurrentPreviewOrigin(out var origin));
        Assert.Equal(new GridCoord(column, 2), origin);
    }

    [Theory]
    [InlineData(0.5f, 4.4f, true)]
    [InlineData(0.8f, 4.2f, false)]
    [InlineData(0.8f, 4.4f, true)]
    public void A_partner_is_looked_for_at_the_next_cell_only_past_the_threshold(float threshold, float pointer, bool isFound)
    {
        _stage.Settings.backpack.mergeActivationThreshold = threshold;
        _stage.Place("TheBoy", 1, 4, 2);
        var preview = Begin(_stage.Backpack);
        preview.SetPreviewItem(Item("TheBoy"), null, null, null, new GridCoord(0, 0), Vector2.Zero);
        // The first tick settles the weapon in the middle of column 3, and the second is measured
        // from there. Moving to 4.4 is 0.9 of a cell, past both thresholds; moving to 4.2 is 0.7,
        // short of 0.8, though the pointer is already over the partner's column.
        preview.Tick(At(3.5f, 2.5f), isPointerHeld: true);
        preview.Tick(At(pointer, 2.5f), isPointerHeld: true);
        Assert.True(preview.TryGetCurrentMergePreview(out var merge));
        // A merge preview is returned in either case, so CanMerge has to be read for the answer.
        Assert.Equal(isFound, merge.CanMerge);
    }

    [Fact]
    public void Cells_light_up_by_what_would_happen_to_them()
    {
        var look = _stage.Settings.backpack.preview;
        _stage.Place("TheBoy", 1, 4, 2);
        _stage.Place("Sniper", 1, 0, 0);
        var snake = _stage.Place("GreenSnake", 1, 1, 0);
        var preview = Begin(_stage.Backpack);

        // On a partner, whatever lies beside it.
        preview.SetPreviewItem(Item("TheBoy"));
        preview.Tick(At(4.5f, 2.5f), isPointerHeld: true);
        // Lit keeps only the column, so two cells above one another both appear as 4. Merge comes
        // before valid because equal columns are ordered by green.
        Assert.Equal([(4, look.mergeColor), (4, look.validColor)], Lit());

        // Its own cells stay dark while a weapon moves over them, and the sniper is in its way.
        _stage.Backpack.TryGetPlacement(snake, out var placement);
        // The placement's id goes in with the item, which tells the preview that the snake is
        // being moved and is not a new weapon.
        preview.SetPreviewItem(placement!.item, snake);
        preview.Tick(At(0.5f, 0.5f), isPointerHeld: true);
        Assert.Equal([(0, look.invalidColor)], Lit());

        // Left of the grid nothing would happen.
        preview.Tick(At(-0.5f, 0.5f), isPointerHeld: true);
        Assert.Empty(Lit());
        // With the pointer off the grid there is no target left, so a commit is refused and not
        // carried out at the last good cell.
        Assert.False(preview.TryCommitCurrentPreview(out var why, out _));
        Assert.Equal(BackpackPlacementFailureReason.MissingItem, why.failureReason);
    }

    [Fact]
    public void A_banner_marks_its_neighbours_inside_the_grid()
    {
        var preview = Begin(_stage.Backpack);
        preview.SetPreviewItem(Item("DamageFlag"));
        preview.Tick(At(0.5f, 0.5f), isPointerHeld: true);
        // In the corner cell only the neighbours to the right and above are inside the grid; from
        // column 3, row 2 all four are.
        Assert.Equal(2, Marks());
        preview.Tick(At(3.5f, 2.5f), isPointerHeld: true);
        Assert.Equal(4, Marks());
        preview.StopPreview();
        Assert.Equal(0, Marks());

        // Marks share their root with the lit cells, so they are told apart by lacking a
        // BackpackGridCellView.
        int Marks() => Enumerable.Range(0, Highlights.ChildCount).Count(i => Highlights.ChildAt(i).Object.Get<BackpackGridCellView>() is null);
    }

    [Fact]
    public void Cells_of_a_tutorial_pulse_whatever_is_dragged()
    {
        _stage.Begin();
        _stage.Controller.ShowTutorialHighlights([new(1, 1), new(2, 1)]);
        // Clearing the selection with a refresh must leave the tutorial cells lit, as the size and
        // count below rely on them.
        _stage.Controller.ClearSelection(shouldRefresh: true);
        var size = Highlights.ChildAt(0).LocalScale;
        _stage.Host.Step(20);
        Assert.NotEqual(size, Highlights.ChildAt(0).LocalScale);
        Assert.Equal(2, Lit().Count);
        // A new set replaces the old one, so columns 1 and 2 go dark and only 5 remains.
        _stage.Controller.ShowTutorialHighlights([new(5, 1)]);
        Assert.Equal([5], Lit().Select(cell => cell.Column));
        _stage.Controller.ClearTutorialHighlights();
        Assert.Empty(Lit());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_merge_brings_experience_that_flies_if_it_can(bool canFly)
    {
        // Two weapons of tier 2 merge into level 3, the level for which the settings below grant 2
        // experience.
        _stage.Place("TheBoy", 2, 4, 2);
        var preview = Begin(_stage.Backpack);
        var settings = new GameplayRuntimeSettings
        {
            mergeXpRewards = [new MergeLevelXpRewardData { resultingMergeLevel = 3, xpReward = 2 }],
            xpRewardBlueProjectilePrefab = canFly ? new Template<SceneObject>("xp", static () => new SceneObject()) : null,
        };
        var run = new RunState(100f);
        var (arrived, flights) = (0, new List<RewardFlightBatchRequest>());
        Vector3? bar = new Vector3(1f, 2f, 0f);
        preview.BindXpRuntime(
            () => run, new BattleDebugSettings(), settings, static _ => new Vector3(7f, 7f, 0f), () => bar, _ => arrived++,
            request =>
            {
                flights.Add(request);
                return true;
            }, null);

        preview.SetPreviewItem(Item("TheBoy", 2));
        preview.Tick(At(4.5f, 2.5f), isPointerHeld: true);
        Assert.True(preview.TryCommitCurrentPreview(out _, out var result));

        Assert.True(result.WasMerge);
        // Without a prefab the experience is handed over at once, in two calls. With one, a single
        // flight is requested and nothing arrives, because the callback above only records the
        // request.
        Assert.Equal((canFly ? 0 : 2, canFly ? 1 : 0), (arrived, flights.Count));
        if (!canFly) return;
        // The flight outlives the preview, so its target must still resolve after the stop.
        preview.StopPreview();
        Assert.Equal((2, new Vector3(1f, 2f, 0f)), (flights[0].ProjectileCount, flights[0].TargetWorldPointProvider!()));

        // Without its bar the experience falls back to where it came from.
        bar = null;
        Assert.Equal(new Vector3(7f, 7f, 0f), flights[0].TargetWorldPointProvider!());
    }

    private Transform Highlights => _stage.Settings.roots.backpackPreviewHighlightsRoot!;

    private BackpackPointerPreviewController Begin(BackpackService backpack)
    {
        // The grid view is built to the backpack's size before the controller that uses it is
        // initialized.
        var grid = _stage.Controller.BackpackGridView;
        grid.Build(backpack.GridSize);
        var preview = new BackpackPointerPreviewController(
            grid, _stage.Settings.backpack, _stage.Settings.cameras, _stage.Settings.roots, _stage.Settings.visuals);
        preview.Initialize(backpack);
        return preview;
    }

    private BackpackItemData Item(string weaponId, int tier = 1) => _stage.Shop.GetWeaponDefinition(weaponId)!.CreateBackpackItem(tier, "");

    /// <summary>A place in the grid, counted in cells.</summary>
    private Vector2 At(float x, float y) => _stage.Cell(x - 0.5f, y - 0.5f);

    /// <summary>The cells that are lit, by column.</summary>
    private List<(int Column, Color Color)> Lit()
    {
        var cells = new List<BackpackGridCellView>();
        Highlights.Object.FindAll(cells);
        return [.. cells.Select(cell => (cell.Coord.x, cell.spriteRenderer!.Color)).OrderBy(cell => cell.x).ThenBy(cell => cell.Color.G)];
    }
}
