/*
 * Shows a change as a signed number that moves, stays, fades out and then destroys its own object.
 * The gain and loss templates differ in color only, and Build hands the label and the canvas group
 * to the view. Play must come after any change to the public offset, times and eases, since it
 * reads them when it builds the sequence.
 */
using System.Globalization;
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.RewardFlights;

/// <summary>A number that rises from a counter to show a change, and then disappears.</summary>
public sealed class RewardDeltaTextView : SceneComponentBase
{
    public static readonly Template<RewardDeltaTextView> GainTemplate = new("RewardGain", () => Build(Palette.Gold));
    public static readonly Template<RewardDeltaTextView> LossTemplate = new("RewardLoss", () => Build(Palette.TooDear));

    public TextLabel valueText = null!;
    public CanvasGroup canvasGroup = null!;
    public Vector2 moveOffset = new(0f, 60f);
    public float visibleDuration = 3f;
    public float moveDuration = 0.35f;
    public float fadeDuration = 0.35f;
    public Ease moveEase = Ease.OutBack;
    public Ease fadeEase = Ease.InQuad;

    private Sequence? _sequence;

    /// <summary>Puts a picture of what is counted beside the number.</summary>
    public void AddPicture(Template picture) => ((RectTransform)Templates.Create(picture, Transform).Transform).Sized(80f, 80f);

    public void Play(int delta)
    {
        // The sections stand for positive, negative and zero: 5 gives +5, -3 gives -3 and 0 gives
        // 0.
        valueText.Text = delta.ToString("+0;-0;0", CultureInfo.InvariantCulture);
        canvasGroup.Alpha = 1f;
        // Stops an earlier run, so that two sequences do not move and fade the same number at
        // once.
        _sequence?.Kill();
        var area = (RectTransform)Transform;
        // The steps follow one another: with the default times, 0.35 + 3 + 0.35 makes 3.7 seconds
        // until the object is destroyed. Negative times count as zero.
        _sequence = new Sequence()
            .Append(Tween.MoveAnchored(area, area.AnchoredPosition + moveOffset, MathF.Max(moveDuration, 0f)).Ease(moveEase))
            .Wait(MathF.Max(visibleDuration, 0f))
            .Append(Tween.Alpha(canvasGroup, 0f, MathF.Max(fadeDuration, 0f)).Ease(fadeEase))
            .Link(this)
            .OnComplete(() => Lifetime.Destroy(Object));
    }

    private static SceneObject Build(Color color) =>
        Blocks.Row(Blocks.Text(size: Letters.Heading).Colored(color).Gives(out TextLabel number)).Spaced(12f).Sized(400f, 90f)
            .With(out CanvasGroup group).With<RewardDeltaTextView>(view =>
            {
                (view.valueText, view.canvasGroup) = (number, group);
                // Replaces the field's default rise of 60 for both templates.
                view.moveOffset = new Vector2(0f, 100f);
            }).Object;
}
