/*
 * Checks how placements become views on the board: where they stand, how they are sorted, when
 * they come and go, and what is drawn around them. Tests change the stage's placements or feed the
 * presenter extra placements, aura runtimes or tier overrides, and then render. Overrides and aura
 * marks show only from the next render on, whereas taking away extra placements works at once. The
 * last test plays a full board frame by frame and measures the memory it allocates.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Backpack.Items;

public sealed class BackpackPlacedItemsPresenterTests : IDisposable
{
    private readonly BackpackStage _stage = new();

    private BackpackPlacedItemsPresenter Items => _stage.Items;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_weapon_stands_in_the_middle_of_its_cells_and_in_front_of_higher_rows()
    {
        var id = _stage.Place("Chemist", 1, 2, 1);
        // Replaces the shape after placing, leaving three cells in an L inside a box of two by
        // two.
        _stage.Placements[0].item.shape.occupiedCells = [new(0, 0), new(1, 0), new(1, 1)];
        _stage.Render();
        Assert.True(Items.TryGetPlacementWorldCenter(_stage.Placements[0], out var center));
        // The middle is that of the box around the cells, not their average: origin (2, 1) plus
        // half of (2, 2) is (3, 2). The average would lie at about (3.17, 1.83).
        Assert.Equal(new Vector3(3f, 2f, 0f), center - _stage.Grid.OriginWorldPosition);
        var view = _stage.ViewOf(id);
        Assert.Equal(center, view.GetWorldCenter());
        Assert.Equal(new Vector3(-0.5f, -0.5f, 0f), view.Object.Child("WeaponVisualRoot")!.Transform.LocalPosition);
        // Row 1 gets order 40 and row 4 gets 10, which fits (5 - row) * 10 on a board of five
        // rows: lower rows are drawn in front.
        Assert.Equal((SortingPlace.TowerLayer, 40), PlaceOf(id));
        Assert.Equal(10, PlaceOf(Show("TheBoy", 0, 4)).Order);
    }

    [Fact]
    public void Views_come_and_go_with_their_placements()
    {
        var (stays, goes) = (Show("TheBoy", 0, 0), Show("Marine", 3, 0));
        var (kept, lost) = (_stage.ViewOf(stays), _stage.ViewOf(goes));
        Items.Render([_stage.Placements[0]]);
        Assert.Same(kept, _stage.ViewOf(stays));
        Assert.False(Items.TryGetItemWorldCenter(goes, out var center));
        Assert.Equal(Vector3.Zero, center);
        // A view whose placement is gone can no longer be found by its id at once, but its object
        // lives on for some frames. Clear, below, destroys without that delay.
        Assert.False(lost.IsDestroyed);
        _stage.Host.Step(40);
        Assert.True(lost.IsDestroyed);
        Items.Clear();
        Assert.True(kept.IsDestroyed);
    }

    [Fact]
    public void Weapons_of_a_battle_appear_under_ids_of_their_own()
    {
        var shape = new ShapeLayoutData { occupiedCells = [default] };
        Items.SetAdditionalPlacements(
        [
            null,
            new() { item = new() { instanceId = "Coil", itemId = "ElectricCoil", shape = shape }, origin = new(1, 3) },
            new() { item = new() { itemId = "ElectricCoil", shape = shape }, origin = new(4, 0) },
        ]);
        // Rendering no placements at all still shows the additional ones, as they are kept apart
        // from the list passed here.
        Items.Render([]);
        _stage.Host.Step();
        var coil = _stage.ViewOf("TemporaryBattle_ElectricCoil_4_0_2");
        // One frame after appearing, the weapon is already wider than normal, so the drop
        // animation plays for these weapons as well.
        Assert.True(coil.Object.Find<Engine.Motion.Animator>()!.Transform.LocalScale.X > 1.1f);
        Assert.True(Items.TryPlayShootAnimation("Coil"));
        Items.ClearAdditionalPlacements();
        Assert.False(Items.TryPlayShootAnimation("TemporaryBattle_ElectricCoil_4_0_2"));
    }

    [Fact]
    public void A_weapon_without_a_look_is_reported_once_and_shows_nothing()
    {
        var id = _stage.Place("TheBoy", 1, 0, 0);
        // Renamed only after placing, so a valid placement reaches the presenter with an id the
        // catalog does not know.
        _stage.Placements[0].item.itemId = "Ghost";
        _stage.Host.Expect("WeaponVisualCatalog has no config for weaponId 'Ghost'.");
        // Each round meets the unknown weapon twice, in the render and as an aura helper; all six
        // encounters together may log a single entry.
        for (var i = 0; i < 3; i++)
        {
            _stage.Render();
            Items.SetAuraBuffVisuals([Helper(_stage.Placements[0])]);
        }

        Assert.False(Items.TryGetItemTransform(id, out _));
        Assert.Single(_stage.Host.Log, entry => entry.Text.Contains("Ghost"));
    }

    [Fact]
    public void Helpers_mark_the_cells_beside_them()
    {
        Show("DamageFlag", 0, 0);
        Show("DamageFlag", 3, 2);
        var stunned = Helper(_stage.Placements[1]);
        // The stunned helper at (3, 2) has free cells around it and would add marks of its own if
        // stun were not respected.
        stunned.IsStunned = true;
        Items.SetAuraBuffVisuals([Helper(_stage.Placements[0]), stunned]);
        var marks = _stage.Settings.roots.backpackPreviewHighlightsRoot!;
        Assert.Equal(0, marks.ChildCount);
        _stage.Render();
        // The helper stands in the corner, so of its four neighbours only (0, 1) and (1, 0) lie on
        // the board.
        Assert.Equal(
            [_stage.Grid.GetCellWorldPosition(new(0, 1)), _stage.Grid.GetCellWorldPosition(new(1, 0))],
            Enumerable.Range(0, marks.ChildCount).Select(i => marks.ChildAt(i).Position));
        Items.SetAuraBuffVisuals(null);
        _stage.Render();
        Assert.Equal(0, marks.ChildCount);
    }

    [Fact]
    public void A_forced_tier_shows_from_the_next_render_on()
    {
        var id = Show("TheBoy", 0, 0);
        Items.SetVisualLevelOverride(id, 3);
        // The override is only noted here; the view keeps its tier until it is rendered.
        Assert.Equal(1, _stage.ViewOf(id).WeaponLevel);
        _stage.Render();
        Assert.Equal(3, _stage.ViewOf(id).WeaponLevel);
        Items.ClearVisualLevelOverride(id);
        _stage.Render();
        Assert.Equal(1, _stage.ViewOf(id).WeaponLevel);
    }

    [Fact]
    public void A_full_backpack_in_battle_needs_no_memory()
    {
        // Fills all 7 by 5 cells: i % 7 is the column, i / 7 the row, and the tiers run from 1 to
        // 4 in turn.
        for (var i = 0; i < 35; i++) _stage.Place(i % 2 == 0 ? "TheBoy" : "ElectricCoil", 1 + i % 4, i % 7, i / 7);
        _stage.Render();
        var runtimes = _stage.Ids.Select(_stage.RuntimeOf).ToArray();
        // Plays the fight once unmeasured, so that what is set up on first use does not count.
        Fight(240);

        // A one-off allocation can fall into any stretch on a busy machine; one that recurs is in all of them.
        Assert.Contains(0, (long[])[BytesOfAStretch(), BytesOfAStretch(), BytesOfAStretch()]);

        long BytesOfAStretch()
        {
            // Counts only what this thread allocates, so work on other threads cannot spoil the
            // result.
            var before = GC.GetAllocatedBytesForCurrentThread();
            Fight(120);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        void Fight(int frames)
        {
            for (var frame = 0; frame < frames; frame++)
            {
                var target = new Vector3(3f * MathF.Sin(frame * 0.05f), 4f, 0f);
                foreach (var runtime in runtimes)
                {
                    Items.TrySyncWeaponRuntime(runtime);
                    Items.TrySetAimAngle(runtime.RuntimeId, target);
                    // Shots and flashes start in frames 0, 40 and 80 of a measured stretch of 120,
                    // so each stretch includes them as well as the quiet frames between.
                    if (frame % 40 != 0) continue;
                    Items.TryPlayShootAnimation(runtime.RuntimeId);
                    Items.TryFlashItem(runtime.RuntimeId, 0.1f);
                }

                _stage.Host.Step();
            }
        }
    }

    /// <summary>
    /// A bare runtime that names only its weapon, its placement and a damage aura, enough for the
    /// presenter to draw the marks.
    /// </summary>
    private static WeaponRuntime Helper(BackpackPlacementData placement)
    {
        var runtime = new WeaponRuntime { WeaponId = placement.item.itemId, Placement = placement };
        runtime.SupportEffectType = WeaponSupportEffectType.DamageAura;
        runtime.BaseStats.supportEffectValue = 1f;
        return runtime;
    }

    private string Show(string weaponId, int x, int y)
    {
        var id = _stage.Place(weaponId, 1, x, y);
        _stage.Render();
        return id;
    }

    private (string Layer, int Order) PlaceOf(string id)
    {
        var group = _stage.ViewOf(id).Object.Find<SortingGroup>()!;
        return (group.LayerName, group.Order);
    }
}
