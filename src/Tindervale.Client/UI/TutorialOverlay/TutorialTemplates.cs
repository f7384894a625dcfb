/*
 * Builds the elements that a tutorial puts on the screen and connects them to the views that
 * control them. Presentation is the outermost builder: it calls Arrow and TextBubble, adds the
 * shade, the finger's parent and the no-thanks button, and hands them all to one root view. Each
 * builder also returns its view through an out parameter. The animator states are defined here but
 * played by name elsewhere, so a renamed state must be renamed in its view too.
 */
using System.Numerics;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.TutorialOverlay;

/// <summary>What tutorials show, wherever they play.</summary>
public static class TutorialTemplates
{
    /// <summary>
    /// The body and the sheet share this width. The sheet's side padding of 64 each leaves 980 -
    /// 128 = 852 for the words; the height follows from the text.
    /// </summary>
    private const float BubbleWidth = 980f;

    /// <summary>The smallest fighter explains everything: he looks over the edge of what he says.</summary>
    private const string Speaker = "fighters/TheBoy-1#!mat!tier";

    /// <summary>A speech bubble, centred in its parent.</summary>
    public static RectTransform TextBubble(out MetaTutorialTextBubbleView view)
    {
        var words = PaperText(size: Letters.Heading).Wrapped().Gives(out TextLabel text);
        words.Object.Get<TextLabel>()!.Alignment = Alignment.Center;
        var speaker = Icon(Speaker, 260f).At(Alignment.UpperLeft, 260f, 260f, 34f, 214f).Loose();
        // The order matters: the speaker comes before the paper and is drawn behind it, and the
        // words come last, on top of both.
        var sheet = Column(speaker, Element("Paper").Fill().On("ui/bubble").Loose(), words).At(Alignment.Center, BubbleWidth, 0f)
            .Padded(new Padding(64f, 56f, 64f, 64f)).FitsHeight().With(out UiForceRebuildView rebuilder);
        // The animator scales this inner body while the view moves the root around it, so
        // animation and offset never overwrite each other.
        var body = Element("Body").At(Alignment.Center, BubbleWidth, 0f).Holds(sheet);
        // The group sits on the root, so one alpha fades paper, speaker and words together, and
        // the bubble does not catch clicks.
        var root = Element("TextBubble").At(Alignment.Center, 0f, 0f).Holds(body)
            .With(out CanvasGroup group, g => g.BlocksRaycasts = false)
            .With(out Animator animator, a => a.Controller = Unfolds(body, speaker, group));
        // The view sits on the outer element, not on the root that it switches off, so hiding the
        // bubble leaves the view itself active.
        return Element("TextBubbles").Fill().Holds(root).With(out view, bubble =>
            (bubble.root, bubble.animator, bubble.text, bubble.forceRebuilder) = (root, animator, text, rebuilder));
    }

    /// <summary>An arrow whose tip stands where it is put.</summary>
    public static RectTransform Arrow(out MetaTutorialArrowView view)
    {
        var sprite = SpriteStore.Find("ui/hint-arrow");
        var picture = Element("Picture").With<Image>(image => (image.Sprite, image.RaycastTarget) = (sprite, false));
        // Without a sprite the picture keeps its default size and pivot.
        if (sprite is not null) (picture.ExtraSize, picture.Pivot) = (sprite.Size, sprite.PivotShare);

        // Drawn pointing down; unturned it points up.
        picture.LocalRotation = 180f;
        // Starts and ends at -56, so the loop has no jump. In the clip of 0.8 seconds the arrow
        // comes closest, at -8, after 0.45 * 0.8 = 0.36 seconds.
        var pokes = new Curve(Ease.InOutSine, (0f, -56f), (0.45f, -8f), (1f, -56f));
        var root = Element("Arrow").At(Alignment.Center, 0f, 0f).Holds(picture).With(out Animator animator, a =>
        {
            a.Unscaled = true;
            a.Controller = new AnimatorController().Layer("Base", layer => layer
                .State("Static", new Clip(0f).Shift(picture, static _ => new Vector2(0f, -20f)))
                .State("Poke", new Clip(0.8f, loop: true).Shift(picture, t => new Vector2(0f, pokes.At(t)))));
        });
        return Element("Arrows").Fill().Holds(root).With(out view, arrow => (arrow.root, arrow.animator) = (root, animator));
    }

    /// <summary>The overlay with its arrow, bubble, finger and no-thanks button, drawn over earlier siblings.</summary>
    public static RectTransform Presentation(out MetaTutorialPresentationRoot view) =>
        Element("TutorialPresentation").Fill().Holds(
            Element("Shade").Fill().With<Image>(image => image.Color = Color.Clear).With(out CanvasGroup group)
                .With(out MetaTutorialOverlayPresenter overlay, o =>
                {
                    (o.canvasGroup, o.holeMaskMaterial) = (group, new Material(MaterialKind.Plain));
                    o.dimColor = Color.FromHex("#1A1026D9");
                }),
            Arrow(out var arrow),
            TextBubble(out var bubble),
            Element("Fingers").Fill().As(out var fingers),
            OfferBlocks.NoThanks().At(Alignment.Bottom, 760f, 120f, 0f, 320f).Gives(out NoThanksButtonView noThanks).Off())
        .With(out view, root =>
        {
            // No finger exists under its parent yet; the root view gets only the template and the
            // place for it.
            root.noThanksButton = noThanks;
            (root.overlayPresenter, root.arrowView, root.textBubbleView) = (overlay, arrow, bubble);
            (root.fingerTemplate, root.fingerRoot) = (Finger.Template, fingers);
        });

    /// <summary>The bubble's animations: it pops open from its centre, then the speaker rises behind it.</summary>
    private static AnimatorController Unfolds(Transform body, Transform speaker, CanvasGroup group)
    {
        // Holds the speaker down for the first 35% of Show, about 0.15 of 0.42 seconds, while the
        // sheet pops open. OutBack then carries him slightly past his place before he settles.
        // Show gives a starting value to everything it animates, and Static sets the same three
        // properties to Show's final values, so neither depends on the state played before.
        var rises = new Curve(Ease.OutBack, (0f, -150f), (0.35f, -150f), (1f, 0f));
        return new AnimatorController().Layer("Base", layer => layer
            .State("Hidden", new Clip(0f).Fade(group, static _ => 0f))
            .State("Static", new Clip(0f).Fade(group, static _ => 1f).Scale(body, static _ => 1f).Shift(speaker, static _ => Vector2.Zero))
            .State("Show", new Clip(0.42f)
                .Fade(group, new Curve((0f, 0f), (0.25f, 1f)))
                .Scale(body, new Curve((0f, 0.55f), (0.45f, 1.06f), (0.7f, 0.98f), (1f, 1f)))
                .Shift(speaker, t => new Vector2(0f, rises.At(t))))
            .State("Hide", new Clip(0.16f).Fade(group, new Curve((0f, 1f), (1f, 0f))).Scale(body, new Curve((0f, 1f), (1f, 0.8f)))));
    }

    /// <summary>
    /// TutorialAnchor trims the id and the registry ignores case, so "Play" and " play " name the
    /// same control.
    /// </summary>
    extension(RectTransform control)
    {
        /// <summary>Lets tutorials point at the control by this name.</summary>
        public RectTransform Anchored(string anchorId) => control.With<TutorialAnchor>(anchor => anchor.anchorId = anchorId);
    }
}
