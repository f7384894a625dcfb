/*
 * Tests debug views that sit on scene objects rather than in the menu: one that fills images
 * through their materials, one that lays a layout's road, and one that draws a level's road as an
 * overlay. FieldStage supplies the host, the roots and the settings. Each view gets its fields in
 * the callback of Add and is then driven by its methods or by being switched on and off.
 */
using ImGuiNET;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Debugging.SceneViews;
using Tindervale.Client.Tests.Presentation.Field;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.Debugging.SceneViews;

public sealed class SceneDebugViewTests : IDisposable
{
    private readonly FieldStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_fill_lends_its_images_materials_of_their_own()
    {
        var shared = new Material(MaterialKind.Cooldown);
        // Off keeps the tree inactive, so that the view has its fields and its images before
        // SetActive(true) first enables it.
        var root = Element("Fills").Holds(
            Element("Filled").With(out Image filled, image => image.Material = shared),
            Element("Bare").With(out Image bare)).Off();
        Scenes.Active.Add(root.Object);
        var view = root.Object.Add<UiSharedVerticalFillShaderDebugView>(view =>
        {
            view.pivotTransform = root;
            view.fill01 = 0.4f;
        });
        view.CollectChildImages();
        // The second round shows that the view can lend materials again after it has given the
        // shared one back.
        for (var i = 0; i < 2; i++)
        {
            root.Object.SetActive(true);
            Assert.NotSame(shared, filled.Material);
            Assert.Equal(0.4f, filled.Material!.GetFloat(Material.Id("_Fill01")));
            root.Object.SetActive(false);
            Assert.Same(shared, filled.Material);
        }

        // The 0.4 went to the lent material alone; written to the shared one, it would show in
        // other images that use it.
        Assert.Equal(0f, shared.GetFloat(Material.Id("_Fill01")));
        Assert.Null(bare.Material);
        Assert.Contains(_stage.Host.Log, static entry => entry.Text.EndsWith("Image Bare has no material assigned."));
    }

    [Fact]
    public void The_road_of_a_layout_can_be_laid_without_a_run()
    {
        // Five cells on a field of 3 by 1: (0,0) to (2,0) lie within it, and one lies beyond
        // either end.
        var layout = FieldStage.Layout(new GridSize(3, 1), new(-1, 0), new(0, 0), new(1, 0), new(2, 0), new(3, 0));
        layout.fieldLayoutId = "straight";
        var layouts = new LayoutDatabaseSO { layouts = [layout] };
        // This database is put together by hand, so the step that follows loading has to be called
        // by hand as well, before a layout is looked up.
        layouts.OnLoaded();
        var preview = InScene("Preview").Add<EnemyRoadPreviewDebug>(preview =>
        {
            preview.layoutDatabase = layouts;
            preview.enemyFieldRoot = _stage.Roots.enemyFieldRoot;
            preview.enemyRoadRoot = _stage.Roots.enemyRoadRoot;
            preview.roadSettings = _stage.Settings.road;
            preview.fieldLayoutId = "bent";
        });
        // Announces the message before the call that logs it.
        _stage.Host.Expect("could not resolve layout 'bent'");
        preview.Rebuild();

        var road = _stage.Roots.enemyRoadRoot!;
        // Counted after the failed attempt, so the test needs no knowledge of what else lies under
        // the root. Clear must come back to this very number, taking away the preview's pieces and
        // nothing more.
        var others = road.ChildCount;
        preview.fieldLayoutId = "straight";
        preview.Rebuild();
        Assert.Equal(3 + 2, road.ChildCount - others); // With the pieces at both ends.
        preview.Clear();
        Assert.Equal(others, road.ChildCount);
    }

    [Fact]
    public void A_levels_road_is_drawn_over_the_field()
    {
        // Level 12 is looked up as level_012, with three digits. Its road has only three cells,
        // which makes it the short one to compare with.
        Resources.ReplaceText("Configs/Levels/level_012", """
            { "levelId": "level_012", "size": { "width": 7, "height": 6 }, "path": [{ "x": 0, "y": 4 }, { "x": 1, "y": 4 }, { "x": 1, "y": 3 }] }
            """);
        var level = InScene("Level").Add<DrawGizmoLevel>(view =>
        {
            view.gameplayBootstrap = InScene("Bootstrap").Add<GameplayBootstrap>(bootstrap =>
            {
                // The bootstrap gets no more than its roots, so its check for missing references
                // is turned off.
                bootstrap.checkRefs = false;
                bootstrap.presentationSettings.roots = _stage.Roots;
            });
            view.levelId = 12;
        });
        _stage.Host.Step(2);
        _stage.Host.SavePng("debug-gizmos.png");
        var shortRoad = RoadVertices();
        Assert.NotEqual(0, shortRoad);
        // The view reads its level when it is enabled. It is therefore off while the fields
        // change, and the error for level 999 comes at the last line without another frame.
        level.Enabled = false;
        level.levelId = 13;
        level.layoutDatabase = ContentJson.Load<LayoutDatabaseSO>("data/layouts.json");
        level.layoutDatabase.levelDatabase = ContentJson.Load<LevelDatabaseSO>("data/levels.json");
        level.Enabled = true;
        _stage.Host.Step(2);
        _stage.Host.SavePng("debug-gizmos-authored.png");
        Assert.True(RoadVertices() > shortRoad);
        level.Enabled = false;
        level.levelId = 999;
        _stage.Host.Expect("Level config not found at Resources/Configs/Levels/level_999");
        level.Enabled = true;
    }

    /// <summary>Counts the vertices of the last frame's overlay that have the road's green.</summary>
    private static int RoadVertices()
    {
        // The buffer is filled by drawing, so a step must come before the count. The colour's
        // bytes run alpha, blue, green, red from the highest, which makes 0xFF00FF00 an opaque
        // pure green; a vertex with another alpha is not counted.
        var vertices = ImGui.GetBackgroundDrawList(ImGui.GetMainViewport()).VtxBuffer;
        return Enumerable.Range(0, vertices.Size).Count(i => vertices[i].col == 0xFF00FF00);
    }

    /// <summary>
    /// Adds the object to the active scene before a component is put on it.
    /// </summary>
    private static SceneObject InScene(string name)
    {
        var item = new SceneObject(name);
        Scenes.Active.Add(item);
        return item;
    }
}
