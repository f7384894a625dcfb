using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;

namespace Tindervale.Client.Hud;

/// <summary>What the HUD moves in the scene of the battle, below itself.</summary>
public sealed class GameplayUiSceneBindings : SceneComponentBase
{
    private const float BackdropSize = 30f;

    private static readonly Color s_light = Color.FromHex("#FFE27A");

    /// <summary>Changes the view between packing and battle; may be left out.</summary>
    public Animator? cameraAnimator;

    public Animator abilityCastStartedWorldAnimator = null!;
    public SceneObject ostrelGamesGreenChromakeyObject = null!;
    public SceneObject ostrelGamesBlueChromakeyObject = null!;

    public static GameplayUiSceneBindings Build(Camera camera)
    {
        var scene = new SceneObject("HudScene");
        return scene.Add<GameplayUiSceneBindings>(bindings =>
        {
            bindings.abilityCastStartedWorldAnimator = AddFlash(scene.Transform, camera);
            bindings.ostrelGamesGreenChromakeyObject = AddBackdrop(scene.Transform, "Green", Color.FromHex("#00FF00"));
            bindings.ostrelGamesBlueChromakeyObject = AddBackdrop(scene.Transform, "Blue", Color.FromHex("#0000FF"));
        });
    }

    public void ApplyTo(GameplayLoopHudView hudView)
    {
        ValidateDependencies();
        RequireAssigned(hudView, nameof(hudView));
        hudView.ApplySceneBindings(
            cameraAnimator, abilityCastStartedWorldAnimator, ostrelGamesGreenChromakeyObject, ostrelGamesBlueChromakeyObject);
    }

    protected override void ValidateDependencies()
    {
        RequireAssigned(abilityCastStartedWorldAnimator, nameof(abilityCastStartedWorldAnimator), sceneOnly: true);
        RequireAssigned(ostrelGamesGreenChromakeyObject, nameof(ostrelGamesGreenChromakeyObject), sceneOnly: true);
        RequireAssigned(ostrelGamesBlueChromakeyObject, nameof(ostrelGamesBlueChromakeyObject), sceneOnly: true);
    }

    /// <summary>The edges of the screen light up when somebody uses an ability.</summary>
    private static Animator AddFlash(Transform parent, Camera camera)
    {
        const string light = "ui/vignette";
        var flash = parent.AddPicture(light);

        // It is as large as the screen, and would halt the picture at the first ability.
        SpriteStore.PreloadAsync([light]).Forget(flash);
        flash.LayerName = SortingPlace.DragLayer;
        flash.Color = Color.Clear;
        flash.Transform.LocalScale = new Vector2(camera.UnitsPerPixel * Sprite.UnitsPerLength);
        var brightness = new Curve(Ease.OutQuad, (0f, 0f), (0.2f, 0.8f), (1f, 0f));
        return flash.Object.Add<Animator>(a =>
        {
            a.Unscaled = true;
            a.Controller = new AnimatorController().Trigger("Spawn").Layer("Base", l => l
                .State("Rest")
                .State("Flash", new Clip(0.6f).Tint(flash, t => s_light.WithAlpha(brightness.At(t))))
                .GoAny("Flash", p => p.Trigger("Spawn")).GoWhenDone("Flash", "Rest"));
        });
    }

    /// <summary>Covers the ground, so that those who stand on it can be cut out of a video.</summary>
    private static SceneObject AddBackdrop(Transform parent, string name, Color color)
    {
        var backdrop = parent.AddPicture("ui/square", BattleOrder.FieldEffects - 1);
        (backdrop.Object.Name, backdrop.Color) = (name, color);
        backdrop.Transform.LocalScale = new Vector2(BackdropSize);
        backdrop.Object.SetActive(false);
        return backdrop.Object;
    }
}
