/*
 * Builds the window that celebrates a weapon's highest tier and the clip that runs it. Build
 * creates the elements, stores those the view needs in its private fields, and then composes one
 * clip of three seconds over them. Two events in that clip reach the view through the relay, first
 * to launch the projectile and later to allow closing, so timing here steers the behaviour there.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Hud.MaxMerge;

public sealed partial class MaxMergeScreenView
{
    public static readonly Template<MaxMergeScreenView> Template = new("MaxMergeScreenView", () => Build().Object);

    /// <summary>
    /// Shared by the rays, glows, flash and both weapon pictures, so they stay concentric when the
    /// height changes.
    /// </summary>
    private const float PictureHeight = 300f;

    private static RectTransform Build()
    {
        // The relay is fetched first because the clip below binds its callbacks while being built.
        var window = Popup("MaxMerge", out MaxMergeScreenView view).With(out view.animationEventRelay);
        // The close button comes last and fills the window, so a tap anywhere counts. The weapon
        // pictures have no sprite yet; the view sets them for each showing.
        window.Holds(
            Element("Shade").Fill().With<Image>(image => image.Color = Color.FromHex("#1A1026E0"))
                .With<WindowLocalDimmer>(dimmer => dimmer.use = LocalDimmerUse.Alone),
            Icon("ui/rays").At(Alignment.Center, 2200f, 2200f, 0f, PictureHeight).Colored(Palette.Gold).With<Spin>(spin => spin.degreesPerSecond = 12f).As(out var rays),
            Icon("ui/glow").At(Alignment.Center, 1500f, 1500f, 0f, PictureHeight).Colored(Palette.Gold).As(out var glow),
            Banner("Common/TOP_TIER", "gold").At(Alignment.Center, 1080f, 176f, 0f, 900f).As(out var title),
            Icon(null).At(Alignment.Center, 700f, 700f, 0f, PictureHeight).Gives(out view.oldWeaponImage).As(out var old),
            Icon(null).At(Alignment.Center, 820f, 820f, 0f, PictureHeight).Gives(out view.upgradedWeaponImage).As(out var upgraded),
            Icon("ui/glow").At(Alignment.Center, 2600f, 2600f, 0f, PictureHeight).Colored(Color.FromHex("#FFF3CF")).As(out var flash),
            Icon("effects/flash").At(Alignment.Center, 900f, 900f, 0f, PictureHeight).As(out var star),
            Panel(
                Ribbon("Common/NEW_ABILITY", "blue"),
                Row(
                    Icon(null, 190f).Gives(out view.abilityIconImage),
                    PaperText(size: Letters.Counter).Wrapped().FromLeft().Gives(out view.abilityDescriptionText)).Spaced(40f))
                .At(Alignment.Center, 1180f, 0f, 0f, -620f).Gives(out view.abilityInfoRoot).With(out view.abilityInfoCanvasGroup),
            Text("Common/TAP_TO_GO_ON", Letters.Button).At(Alignment.Bottom, 1100f, 100f, 0f, 240f).As(out var goOn),
            Element("CloseButton").Fill().CatchesPointer().With(out view.closeButton));
        // The projectile starts from the new weapon's picture, since that is what the player sees
        // at launch.
        view.launchStartTransform = upgraded;
        // Gives the prompt its own opacity for the clip. Curve keys are fractions of three seconds
        // while events are in seconds: the prompt begins to fade in at 0.7, that is 2.1 seconds,
        // just when the second event allows closing. Shift them together.
        goOn.With(out CanvasGroup goOnGroup);

        // The old one trembles and bursts into light, and the new one steps out of it.
        var celebration = new Clip(3f)
            .Scale(old, new Curve((0f, 0.6f), (0.08f, 1.1f), (0.13f, 1f), (0.28f, 1.12f), (0.34f, 0f)))
            .Turn(old, new Curve((0.13f, 0f), (0.17f, -5f), (0.21f, 6f), (0.25f, -8f), (0.29f, 8f), (0.32f, 0f)))
            .Scale(flash, new Curve((0.26f, 0f), (0.34f, 1f), (0.5f, 0f)))
            .Scale(star, new Curve((0.29f, 0f), (0.335f, 1f), (0.38f, 0f)))
            .Turn(star, new Curve((0.29f, 0f), (0.38f, 60f)))
            .Scale(glow, new Curve((0.33f, 0f), (0.45f, 1f)))
            .Scale(upgraded, new Curve((0.33f, 0f), (0.43f, 1.15f), (0.48f, 0.96f), (0.53f, 1f)))
            .Scale(rays, new Curve((0.33f, 0f), (0.5f, 1f)))
            .Scale(title, new Curve((0.42f, 0f), (0.5f, 1.1f), (0.55f, 1f)))
            .Fade(view.abilityInfoCanvasGroup, new Curve((0.56f, 0f), (0.66f, 1f)))
            .Fade(goOnGroup, new Curve((0.7f, 0f), (0.8f, 1f)))
            .Event(1.2f, view.animationEventRelay.Callback1)
            .Event(2.1f, view.animationEventRelay.Callback2);
        return window
            .With(out Animator animator, a =>
            {
                // In unscaled time the events still arrive while the game is stopped; otherwise
                // the window could not be closed by a tap.
                a.Unscaled = true;
                // Entering from any state through the trigger lets the same window play the
                // celebration again when it is next enabled.
                a.Controller = new AnimatorController().Trigger("Show").Layer("Base", layer => layer
                    .State("Celebration", celebration).GoAny("Celebration", p => p.Trigger("Show")));
            })
            .With<TriggerWhenEnabled>(t => (t.animator, t.trigger) = (animator, "Show"));
    }
}
