/*
 * Builds the pointing finger and its tap animation. Two pictures, one pointing and one pressing,
 * take turns inside nested elements while an animator moves the hand. The nesting keeps separate
 * changes apart: the clip moves and turns the hand, the arm flips at the lower edge of the screen,
 * and the view is mirrored, faded and hidden.
 */
using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.TutorialOverlay;

public sealed partial class Finger
{
    public static readonly Template<Finger> Template = new("tutorials/finger", static () => Build().Object);

    /// <summary>
    /// With the shares below, the finger is down from 0.36 to about 0.56 seconds of each tap.
    /// </summary>
    private const float TapSeconds = 0.9f;

    /// <summary>The share of a tap in which the finger is down.</summary>
    private const float TouchBegins = 0.4f;
    private const float TouchEnds = 0.62f;

    private static RectTransform Build()
    {
        var point = Hand("ui/hand-point");
        var press = Hand("ui/hand-press").Off();
        var hand = Element("Hand").At(Alignment.Center, 0f, 0f).Holds(point, press);
        var arm = Element("Arm").At(Alignment.Center, 0f, 0f).Holds(hand);
        // Clicks must pass through the finger to the control it points at, so neither the group
        // nor the images catch them.
        var view = Element("View").At(Alignment.Center, 0f, 0f).Holds(arm).With(out CanvasGroup group, g => g.BlocksRaycasts = false);
        return Element("Finger").At(Alignment.Center, 0f, 0f).Holds(view)
            .With(out Animator animator, a => a.Controller = Taps(hand, point.Object, press.Object))
            .With<Finger>(finger => (finger.View, finger.CanvasGroup, finger._animator, finger._arm) = (view.Object, group, animator, arm));
    }

    /// <summary>A hand image with its fingertip at the centre of its parent.</summary>
    private static RectTransform Hand(string path)
    {
        var hand = Element("Picture").With<Image>(image => (image.Sprite, image.RaycastTarget) = (SpriteStore.Find(path), false));
        // Without a sprite the element keeps its default size and pivot, and building goes on.
        if (SpriteStore.Find(path) is { } sprite) (hand.ExtraSize, hand.Pivot) = (sprite.Size, sprite.PivotShare);
        return hand;
    }

    private static AnimatorController Taps(Transform hand, SceneObject point, SceneObject press)
    {
        // It comes down from the lower right, where the arm is, and springs back.
        var away = new Curve(Ease.InOutSine, (0f, 46f), (TouchBegins, 0f), (TouchEnds, 0f), (1f, 46f));
        // At share 0 the hand stands 46 units right of and below the target, turned by -7; from
        // 0.4 to 0.62 it is exactly on it. Share 1 equals share 0, so the loop has no jump.
        var tap = new Clip(TapSeconds, loop: true)
            .Shift(hand, t => new Vector2(away.At(t), -away.At(t)))
            .Turn(hand, new Curve(Ease.InOutSine, (0f, -7f), (TouchBegins, 0f), (TouchEnds, 0f), (1f, -7f)))
            .Show(press, IsDown).Show(point, static t => !IsDown(t));
        // "Click" keeps the taps going or returns to the still hand, while "ClickRestart" enters
        // "Tap" from any state. "Point" sets both pictures itself, as a tap may be cut off while
        // the pressing one shows.
        return new AnimatorController().Bool("Click").Trigger("ClickRestart").Layer("Base", layer => layer
            .State("Point", new Clip(0f).Show(press, static _ => false).Show(point, static _ => true))
            .State("Tap", tap)
            .GoAny("Tap", static p => p.Trigger("ClickRestart"))
            .Go("Point", "Tap", static p => p.Bool("Click"))
            .Go("Tap", "Point", static p => !p.Bool("Click")));

        // Down at 0.4 and up again at 0.62. Both pictures use this one test, so exactly one of
        // them shows at any moment of a tap.
        static bool IsDown(float share) => share is >= TouchBegins and < TouchEnds;
    }
}
