/*
 * Sets up a camera, battle roots, canvas and UI bindings, then the Gameplay object that holds the
 * settings and the service scope. Build calls CreateSettings first, because the UI bindings need
 * the world camera from the settings it returns. The presentation settings, runtime settings and
 * perks reach the services through GameplayBootstrap, whose values GameplayLifetimeScope
 * registers.
 */
using Tindervale.Client.Hud;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Backpack;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Content;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Bootstrap;

/// <summary>Builds the scene in which runs are played.</summary>
public static class GameplayScene
{
    public static void Build(Scene scene, GameContent content)
    {
        var settings = CreateSettings(scene, content);
        var canvas = Element("Canvas").With<Canvas>();
        scene.Add(canvas.Object);
        var hudBindings = GameplayUiSceneBindings.Build(settings.cameras.worldCamera!);
        scene.Add(hudBindings.Object);
        var bootstrap = new SceneObject("Gameplay");
        bootstrap.Add<GameplayBootstrap>(b =>
            (b.presentationSettings, b.runtimeSettings, b.perkDatabase) = (settings, content.RuntimeSettings, content.PerkDatabase));
        bootstrap.Add<GameplayLifetimeScope>(scope => (scope.gameplayUiShellParent, scope.gameplayUiSceneBindings) = (canvas, hudBindings));
        // Added last, so that the canvas and bindings given to the lifetime scope are already in
        // the scene.
        scene.Add(bootstrap);
    }

    /// <summary>Adds the camera and the battle's roots to a scene, and returns the settings that refer to them.</summary>
    public static GameplayPresentationSettings CreateSettings(Scene scene, GameContent content)
    {
        var eye = new SceneObject("Camera");
        var camera = eye.Add<Camera>(c => c.Background = Color.FromHex("#40294F"));
        scene.Add(eye);

        // The braces after cameras and visuals set fields of objects that
        // GameplayPresentationSettings already holds; they make none, so a null there would throw.
        // One camera serves as both world and UI camera.
        var settings = new GameplayPresentationSettings
        {
            cameras = { worldCamera = camera, uiCamera = camera },
            roots = GameplaySceneRoots.Build(scene),
            visuals =
            {
                weaponVisualCatalog = content.WeaponVisualCatalog,
                weaponStatPresentationConfig = content.WeaponStatPresentationConfig,
                enemyVisualCatalog = content.EnemyVisualCatalog,
                visualThemeCatalog = content.VisualThemeCatalog,
            },
        };
        BattleFieldTemplates.Fill(settings);
        BackpackTemplates.Fill(settings.backpack);
        return settings;
    }
}
