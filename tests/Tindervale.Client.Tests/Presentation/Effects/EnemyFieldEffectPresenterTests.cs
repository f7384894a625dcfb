/*
 * Checks which views the field effect presenter puts on the battlefield, where they stand and how
 * they change between calls to Render. The constructor fills the catalog with three weapons,
 * builds the presenter and gives it a winding road, which must be known before effects are placed
 * on it. Tests make their data with Effect, change it between renders, and compare the text from
 * Shown, which lists each view's name, ability sign and position. The last test covers the
 * separate presenter for dragged weapons, which has its own root.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Effects;
using Tindervale.Client.Tests.Presentation.Field;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Effects;

public sealed class EnemyFieldEffectPresenterTests : IDisposable
{
    private readonly FieldStage _stage = new();
    private readonly EnemyFieldEffectPresenter _effects;

    public EnemyFieldEffectPresenterTests()
    {
        // With the root at zero, world positions can be read as cells: cell (2, 0) has its middle
        // at 2.5, 0.5.
        _stage.Roots.enemyFieldRoot!.Position = Vector3.Zero;
        // Snake has every look and spawns one view per road cell. Wind has one look for its whole
        // field and a preview that lacks the needed view. Gold has a look for the highest level
        // only.
        _stage.Visuals.weaponVisualCatalog!.entries =
        [
            new WeaponVisualConfig
            {
                weaponId = "Snake", enemyFieldEffectPrefab = Field("usual"), enemyFieldEffectMaxLevelPrefab = Field("golden"),
                enemyFieldEffectAbilityDurationBoolName = "Ability", spawnEnemyFieldEffectPerRoadCell = true,
                enemyFieldEffectPreviewPrefab = Field("preview"),
            },
            new WeaponVisualConfig { weaponId = "Wind", enemyFieldEffectPrefab = Field("wind"), enemyFieldEffectPreviewPrefab = FieldStage.Empty("broken") },
            new WeaponVisualConfig { weaponId = "Gold", enemyFieldEffectMaxLevelPrefab = Field("late") },
        ];
        _effects = new EnemyFieldEffectPresenter(_stage.Roots, _stage.Visuals, 1f, _stage.Pool);
        // The road goes around cell (1, 0), which the first test uses as a gap.
        _effects.ConfigureLayout(FieldStage.Layout(new GridSize(7, 5), new(-1, 0), new(0, 0), new(0, 1), new(1, 1), new(2, 1), new(2, 0), new(2, -1)));
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_field_lies_on_the_cells_of_the_road_that_it_covers()
    {
        var snake = Effect("a", "Snake", EnemyFieldEffectShapeType.MatchWeaponShape, new(0, 0), new(0, 0), new(1, 0), new(2, 0));
        _effects.Render([snake]);
        // Of the three covered cells, (1, 0) is not on the road, so only two views appear. The
        // centre is the mean of their places, (0.5 + 2.5) / 2 = 1.5.
        Assert.Equal("usual 0.5,0.5 usual 2.5,0.5", Shown());
        Assert.True(_effects.TryGetWorldCenterForSourceWeapon("a", out var middle));
        Assert.Equal(new Vector3(1.5f, 0.5f, 0f), middle);

        snake.IsAbilityEnhanced = true;
        // Effect makes tier 3, which takes the usual look; tier 4 switches to the golden one, so
        // the views already shown have to be replaced.
        snake.Tier = 4;
        _effects.Render([snake]);
        Assert.Equal("golden! 0.5,0.5 golden! 2.5,0.5", Shown());

        // Without occupied cells the field is worked out from the shape and the origin: (0, 0) and
        // (1, 0) moved by (1, 1) give (1, 1) and (2, 1), both on the road.
        snake.OccupiedFieldCells.Clear();
        snake.Placement.ShapeCells = [new(0, 0), new(1, 0)];
        snake.Placement.Origin = new GridCoord(1, 1);
        _effects.Render([snake]);
        Assert.Equal("golden! 1.5,1.5 golden! 2.5,1.5", Shown());
        // Now the cells are (4, 4) and (5, 4), off the road, so the views go and the centre lookup
        // fails with a zero vector.
        snake.Placement.Origin = new GridCoord(4, 4);
        _effects.Render([snake]);
        Assert.Equal("", Shown());
        Assert.False(_effects.TryGetWorldCenterForSourceWeapon("a", out middle));
        Assert.Equal(Vector3.Zero, middle);
    }

    [Theory]
    [InlineData(EnemyFieldEffectShapeType.Vertical, "wind 5.5,2.5")]
    [InlineData(EnemyFieldEffectShapeType.Horizontal, "wind 3.5,1.5")]
    [InlineData(EnemyFieldEffectShapeType.MatchWeaponShape, "wind 5.5,1.5")]
    public void A_whole_field_stands_by_its_shape(EnemyFieldEffectShapeType shape, string expected)
    {
        // A vertical field keeps column 5 and stands at half the 5 rows, 2.5; a horizontal one
        // keeps row 1 and stands at half the 7 columns, 3.5. Cell (5, 1) is off the road, which
        // does not matter for a weapon that does not spawn per road cell.
        _effects.Render([Effect("a", "Wind", shape, new(5, 1))]);
        Assert.Equal(expected, Shown());
        // Null counts as no effects and clears what was shown.
        _effects.Render(null);
        Assert.Equal("", Shown());
    }

    [Fact]
    public void Weapons_without_a_look_show_nothing_and_are_reported_once()
    {
        var effects = new[] { Effect("a", "Gold", default, new(0, 0)), Effect("b", "Nobody", default, new(0, 0)), Effect("c", "Wind", default, new(0, 0)) };
        // Several renders are needed to show that a report is not repeated each time.
        for (var i = 0; i < 3; i++) _effects.Render(effects);
        Assert.Equal("wind 0.5,0.5", Shown());
        _stage.Host.Expect("WeaponVisualCatalog has no config for weaponId 'Nobody'.");
        Assert.Single(_stage.Host.Log);
    }

    [Fact]
    public void A_trap_snaps_only_for_its_own_weapon()
    {
        // The prefab is swapped before the first render, so both traps are built from this one.
        _stage.Visuals.weaponVisualCatalog!.entries[1].enemyFieldEffectPrefab = new Template<EnemyFieldEffectView>("trap", () =>
        {
            var root = new SceneObject();
            root.Add<EnemyFieldEffectView>();
            root.Add<ShotgunTrapAbilityVisualSet>(set => (set.trapIdle, set.instaKill, set.bossDamage, set.trapAnimator) = (
                new SceneObject("Idle", root.Transform), new SceneObject("Kill", root.Transform), new SceneObject("Boss", root.Transform),
                root.Add<Animator>(a => a.Controller = new AnimatorController().Bool("TrapVfxOn").Layer("Base", l => l.State("Wait")))));
            return root;
        });
        // One id is the beginning of the other, so a lookup by prefix alone could set off the
        // wrong trap.
        var (first, second) = (Effect("w1", "Wind", default, new(0, 0)), Effect("w12", "Wind", default, new(1, 0)));
        second.IsShotgunTrapAbilityCasting = true;
        _effects.Render([first, second]);
        _effects.PlayShotgunTrapInstaKill("w1");
        _effects.PlayShotgunTrapBossDamage("w12");
        var parent = _stage.Roots.enemyFieldEffectsRoot!;
        // The first trap, which is not casting, is left with its kill visual alone; the second is
        // casting and keeps its idle visual beside the boss one.
        Assert.Equal(["Kill", "Idle Boss"], Enumerable.Range(0, 2).Select(i => string.Join(' ', ActiveChildren(parent.ChildAt(i)))));

        static IEnumerable<string> ActiveChildren(Transform t) =>
            Enumerable.Range(0, t.ChildCount).Select(t.ChildAt).Where(c => c.Object.ActiveSelf).Select(c => c.Name);
    }

    [Fact]
    public void A_dragged_weapon_shows_where_its_field_would_lie()
    {
        var preview = new EnemyFieldEffectDragPreviewPresenter(_stage.Roots, _stage.Visuals, 1f);
        preview.Show("Snake", new GridCoord(1, 1), EnemyFieldEffectShapeType.MatchWeaponShape);
        var view = Assert.Single(Views(_stage.Roots.enemyFieldEffectPreviewRoot!));
        preview.Show("Snake", new GridCoord(2, 1), EnemyFieldEffectShapeType.Vertical);
        // The same weapon keeps its view and only moves it. The vertical shape puts it at column 2
        // and half the 5 rows.
        Assert.Same(view, Assert.Single(Views(_stage.Roots.enemyFieldEffectPreviewRoot!)));
        Assert.Equal(new Vector3(2.5f, 2.5f, 0f), view.Transform.Position);
        preview.Show("Wind", new GridCoord(2, 1), EnemyFieldEffectShapeType.Vertical);
        _stage.Host.Expect("requires EnemyFieldEffectView on enemyFieldEffectPreviewPrefab. weaponId=Wind.");
        preview.Show("Gold", default, default);
        // Neither the broken preview nor the snake's earlier one may stay behind once a weapon
        // without a preview is shown.
        Assert.Equal(0, _stage.Roots.enemyFieldEffectPreviewRoot!.ChildCount);
    }

    /// <summary>
    /// The template's name becomes the view's name, which Shown prints. The animator needs the
    /// Ability flag because the snake's config names it and Shown reads it.
    /// </summary>
    private static Template<EnemyFieldEffectView> Field(string name) => new(name, () =>
    {
        var root = new SceneObject();
        root.Add<EnemyFieldEffectView>();
        root.Add<Animator>(a => a.Controller = new AnimatorController().Bool("Ability").Layer("Base", l => l.State("Lie")));
        return root;
    });

    private static EnemyFieldEffectRuntime Effect(
        string source, string weaponId, EnemyFieldEffectShapeType shape, GridCoord origin, params GridCoord[] cells)
    {
        // The source weapon is carried only in the runtime id, so lookups by weapon, such as "a"
        // for "a_FieldEffect", depend on this form.
        var effect = new EnemyFieldEffectRuntime { RuntimeId = source + "_FieldEffect", WeaponId = weaponId, ShapeType = shape, Tier = 3 };
        effect.Placement.Origin = origin;
        effect.OccupiedFieldCells.AddRange(cells);
        return effect;
    }

    private static List<EnemyFieldEffectView> Views(Transform root)
    {
        var views = new List<EnemyFieldEffectView>();
        root.Object.FindAll(views);
        return views;
    }

    private string Shown() => string.Join(' ', Views(_stage.Roots.enemyFieldEffectsRoot!).Select(v =>
    {
        var sign = v.Object.Get<Animator>()!.Controller!.Values.Bool("Ability") ? "!" : "";
        // The invariant format keeps the decimal point whatever the machine's culture.
        return FormattableString.Invariant($"{v.Name}{sign} {v.Transform.Position.X},{v.Transform.Position.Y}");
    }));
}
