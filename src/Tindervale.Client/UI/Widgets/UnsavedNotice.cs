/*
 * Creates a notice from a template, fades it in, holds it and destroys it after fading out. Build
 * assembles the canvas, sign and text and fills the group that Show animates. The sequence owns
 * the notice's end, so callers keep no reference.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.Widgets;

/// <summary>Tells the player for some seconds, above whatever is open, that his progress does not reach the disk.</summary>
public sealed class UnsavedNotice : SceneComponentBase
{
    private const float ReadingSeconds = 9f;
    private const float FadeSeconds = 0.4f;

    // Above all windows, below an ad.
    private const int Order = 950;

    private static readonly Template<UnsavedNotice> s_template = new(nameof(UnsavedNotice), Build);

    private CanvasGroup _group = null!;

    public static void Show()
    {
        var notice = Templates.Create(s_template, null);
        // Without this, a scene change during the display would take the notice away early.
        Lifetime.KeepAcrossScenes(notice.Object);
        // Starts transparent, or the first fade would have nothing to do.
        notice._group.Alpha = 0f;
        // The steps run in order: 0.4 s in, 9 s of reading, 0.4 s out, so the object is destroyed
        // after 9.8 s of unscaled time.
        new Sequence()
            .Append(Tween.Alpha(notice._group, 1f, FadeSeconds))
            .Wait(ReadingSeconds)
            .Append(Tween.Alpha(notice._group, 0f, FadeSeconds))
            .Call(() => Lifetime.Destroy(notice.Object))
            .Unscaled().Link(notice.Object);
    }

    private static SceneObject Build() =>
        Element(nameof(UnsavedNotice)).With<Canvas>(canvas => canvas.Order = Order).With(out UnsavedNotice notice).With(out notice._group).Holds(
            Row(
                Element("Sign").Sized(110f, 110f).On("ui/badge").Holds(Text(size: Letters.Heading).Says("!").Fill(new Padding(12f, 14f, 12f, 8f))),
                PaperText("Common/NOT_SAVED", Letters.Counter).WrappedToFit())
                .At(Alignment.Top, 1180f, 230f, 0f, -330f).Padded(new Padding(50f, 30f, 50f, 20f)).On("ui/row").PassesClicks()).Object;
}
