/*
 * Animates one damage number from a single tween that only reports the elapsed time; ShowMoment
 * works out position, scale and opacity from it. Show sets the text, the start and the pop, then
 * starts the tween or restarts the existing one. At the end Complete hides the view and tells the
 * owner, which may then reuse it. HideImmediate resets the view on its way into and out of the
 * pool and drops the callback, so a hidden number reports nothing.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Presentation.Tooltips;

/// <summary>A damage number: it rises, pops, stands for a moment and fades.</summary>
public sealed class DamageTooltipView : SceneComponentBase, IPooledView
{
    private const float UsualPop = 1.15f;

    public RectTransform rectTransform = null!;
    public CanvasGroup canvasGroup = null!;
    public DigitLabel valueText = null!;
    public Vector3 riseWorldOffset = new(0f, 0.35f, 0f);
    public float riseDuration = 0.1f;
    public Ease riseEase = Ease.OutQuad;
    public float scaleUpDuration = 0.015f;
    public Ease scaleUpEase = Ease.OutQuad;
    public float scaleDownDuration = 0.015f;
    public Ease scaleDownEase = Ease.InQuad;
    public float holdDuration = 0.42f;
    public float fadeOutDuration = 0.08f;
    public Ease fadeOutEase = Ease.Linear;

    // PERF: a battle shows dozens of numbers a second, so each view has one tween, which only supplies the time.
    private Tween? _animation;
    private Action<DamageTooltipView>? _completed;
    private Vector3 _start;
    private float _pop;

    public bool IsActive => Object.ActiveSelf;

    /// <summary>What the number covers once it has risen.</summary>
    public Rect Area { get; private set; }

    /// <summary>
    /// The defaults add up to 0.1 + 0.015 + 0.015 + 0.42 + 0.08 = 0.63 seconds. The tween takes
    /// this length when the first Show creates it, so the durations have to be set before then.
    /// </summary>
    private float Length => riseDuration + scaleUpDuration + scaleDownDuration + holdDuration + fadeOutDuration;

    /// <summary>Shows a number at a position, replacing the one that is still showing.</summary>
    public void Show(
        ReadOnlySpan<char> text, Color color, bool isCritical, float criticalScaleMultiplier, Vector3 worldPosition,
        Action<DamageTooltipView>? completed)
    {
        _animation?.Kill();
        Object.SetActive(true);
        _start = worldPosition;
        // A critical multiplier below 1 is raised to 1, so the number never shrinks where it
        // should pop.
        _pop = isCritical ? MathF.Max(criticalScaleMultiplier, 1f) : UsualPop;
        _completed = completed;
        valueText.SetText(text);
        valueText.Color = color;
        var risen = worldPosition + riseWorldOffset;
        Area = Rect.Around(new Vector2(risen.X, risen.Y), valueText.Measure(text));
        canvasGroup.Alpha = 1f;
        // Sets the first pose at once; otherwise a reused view could appear at its old place and
        // scale until the tween's next step.
        ShowMoment(0f);
        if (_animation is not null) _animation.Restart();
        else _animation = Tween.Value(0f, Length, Length, ShowMoment).Ease(Ease.Linear).Target(this).Link(this).OnComplete(Complete);
    }

    public void HideImmediate()
    {
        _animation?.Kill();
        _completed = null;
        Object.SetActive(false);
        canvasGroup.Alpha = 0f;
        Transform.LocalScale = Vector2.One;
    }

    public void OnTakenFromPool() => HideImmediate();

    public void OnReturnedToPool() => HideImmediate();

    protected override void ValidateDependencies()
    {
        RequireDuration(riseDuration, nameof(riseDuration));
        RequireDuration(scaleUpDuration, nameof(scaleUpDuration));
        RequireDuration(scaleDownDuration, nameof(scaleDownDuration));
        RequireDuration(holdDuration, nameof(holdDuration));
        RequireDuration(fadeOutDuration, nameof(fadeOutDuration));
    }

    protected override void OnDestroy() => _animation?.Kill();

    private void RequireDuration(float seconds, string field) => Require(seconds >= 0f, field + " must be non-negative.");

    /// <summary>
    /// Each TakeShare uses up its part of the time, so the calls must stay in the order of the
    /// animation. With the default durations, 0.11 seconds leave 0.01 after the rise: growing is at
    /// 0.01 / 0.015, or 0.89 once eased, and a pop of 1.15 gives a scale of about 1.13.
    /// </summary>
    private void ShowMoment(float time)
    {
        Transform.Position = _start + riseWorldOffset * TakeShare(ref time, riseDuration, riseEase);
        var up = TakeShare(ref time, scaleUpDuration, scaleUpEase);
        var down = TakeShare(ref time, scaleDownDuration, scaleDownEase);
        // The difference climbs from 0 to 1 while growing and falls back to 0 while shrinking, so
        // the scale ends at exactly 1.
        Transform.LocalScale = new Vector2(1f + (_pop - 1f) * (up - down));
        // Fading starts only once the hold is complete; until then its share is not even taken.
        var fade = TakeShare(ref time, holdDuration, Ease.Linear) < 1f ? 0f : TakeShare(ref time, fadeOutDuration, fadeOutEase);
        canvasGroup.Alpha = 1f - fade;
    }

    /// <summary>Returns the eased progress of one step, and subtracts the step's duration from the time.</summary>
    private static float TakeShare(ref float time, float duration, Ease ease)
    {
        var share = time >= duration ? 1f : ease.At(MathF.Max(time, 0f) / duration);
        time -= duration;
        // A step without a duration counts as done once its moment has come, and as not begun
        // before it. This also discards the result of dividing by zero above.
        return time < 0f && duration <= 0f ? 0f : share;
    }

    private void Complete()
    {
        // HideImmediate clears the field, so the callback is copied first. It runs last because
        // the owner may hand the view out again.
        var completed = _completed;
        HideImmediate();
        completed?.Invoke(this);
    }
}
