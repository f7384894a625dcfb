/*
 * Shows the total power and an up or down arrow in a badge that pops in, stays for a while and
 * fades out by itself. SetDeckPower always updates the number and the layout, but starts the
 * animation only in the prep phase and for a real change. Play allows one animation at a time, and
 * each one that completes ends in HidePanelImmediately, which resets the badge and switches it
 * off. OnWake must run first, because it records the resting position that the animations start
 * from and return to.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Hud;

/// <summary>A badge that briefly shows the combined strength of the packed weapons after each change between waves.</summary>
public sealed class DeckPowerPanelView : SceneComponentBase
{
    // Real time, so that neither the game's speed nor a pause changes the badge.
    private const float FadeDurationSeconds = 0.15f;
    private const float AppearDurationSeconds = 0.18f;
    private const float VisibleDurationSeconds = 2f;

    /// <summary>
    /// The rise takes 0.7 × 0.18 = 0.126 s and overshoots to 1.06; the remaining 0.054 s bring the
    /// scale back to 1.
    /// </summary>
    private const float RiseSeconds = 0.7f * AppearDurationSeconds;
    private const float AppearStartScale = 0.88f;
    private const float AppearOvershootScale = 1.06f;
    private const float AppearStartOffsetY = -16f;

    private const float PanelHeight = 112f;
    private const float MinimumPanelWidth = 240f;
    private const float HorizontalPadding = 20f;
    private const float IconWidth = 55f;
    private const float IconHeight = 50f;
    private const float ArrowWidth = 43f;
    private const float ArrowHeight = 45f;
    private const float ContentSpacing = 12f;
    private const float TextHeight = 64f;

    public CanvasGroup panelCanvasGroup = null!;
    internal RectTransform _panelRectTransform = null!;
    public Image powerIcon = null!;
    public TextLabel powerText = null!;
    public CanvasGroup positiveArrowCanvasGroup = null!;
    public CanvasGroup negativeArrowCanvasGroup = null!;

    private Vector2 _panelBaseAnchoredPosition;
    private Sequence? _animation;
    private bool _isPrepPhase;

    /// <param name="totalPower">The combined strength of the packed weapons.</param>
    /// <param name="delta">The change since the last value.</param>
    public void SetDeckPower(float totalPower, float delta)
    {
        // A negative total is shown as 0. The text must be set before the layout, which measures
        // it.
        powerText.Text = Numbers.RoundToInt(MathF.Max(totalPower, 0f)).ToString();
        UpdateLayout();
        if (_isPrepPhase && !Numbers.Approximately(delta, 0f)) ShowPowerChange(delta > 0f);
    }

    public void SetPrepPhase(bool isPrepPhase)
    {
        _isPrepPhase = isPrepPhase;
        // Entering the phase clears a leftover badge at once, so that a new change starts clean;
        // leaving it fades the badge out.
        if (isPrepPhase) HidePanelImmediately();
        else HidePanel();
    }

    public void ShowPowerChange(bool isPositive)
    {
        // Both arrows are cleared because the last change may have gone the other way. The panel's
        // own alpha is not reset, so a badge that is still visible does not blink.
        positiveArrowCanvasGroup.Alpha = negativeArrowCanvasGroup.Alpha = 0f;
        _panelRectTransform.LocalScale = new Vector2(AppearStartScale);
        _panelRectTransform.AnchoredPosition = _panelBaseAnchoredPosition + new Vector2(0f, AppearStartOffsetY);
        panelCanvasGroup.Object.SetActive(true);
        var arrow = isPositive ? positiveArrowCanvasGroup : negativeArrowCanvasGroup;
        Play(new Sequence()
            .Append(Fade(panelCanvasGroup, 1f)).Join(Fade(arrow, 1f))
            .Join(Tween.MoveAnchored(_panelRectTransform, _panelBaseAnchoredPosition, RiseSeconds).Ease(Ease.Linear))
            .Join(Tween.Scale(_panelRectTransform, AppearOvershootScale, RiseSeconds).Ease(Ease.Linear))
            .Insert(RiseSeconds, Tween.Scale(_panelRectTransform, 1f, AppearDurationSeconds - RiseSeconds).Ease(Ease.Linear))
            .Wait(VisibleDurationSeconds)
            .Append(Fade(panelCanvasGroup, 0f)).Join(Fade(arrow, 0f)));
    }

    public void HidePanelImmediately()
    {
        // Killed first, so that a running animation cannot write over the values set below. This
        // method is also what Play runs on completion.
        _animation?.Kill();
        panelCanvasGroup.Alpha = positiveArrowCanvasGroup.Alpha = negativeArrowCanvasGroup.Alpha = 0f;
        Rest();
        panelCanvasGroup.Object.SetActive(false);
    }

    /// <summary>Fades the badge out.</summary>
    public void HidePanel()
    {
        if (!panelCanvasGroup.Object.ActiveSelf) return;
        positiveArrowCanvasGroup.Alpha = negativeArrowCanvasGroup.Alpha = 0f;
        // Play kills the running animation before Rest sets scale and position; in the other order
        // that animation could still move the badge. The object is switched off when the fade
        // completes.
        Play(new Sequence().Append(Fade(panelCanvasGroup, 0f)));
        Rest();
    }

    protected override void OnWake()
    {
        base.OnWake();
        // Read before anything moves the panel: HidePanelImmediately below already writes this
        // position back through Rest.
        _panelBaseAnchoredPosition = _panelRectTransform.AnchoredPosition;
        // Without wrapping and automatic sizing, PreferredWidth gives the width of the number on
        // one line at its set size.
        powerText.AutoSize = powerText.Wrap = false;
        powerText.Text = "0";
        UpdateLayout();
        HidePanelImmediately();
    }

    private static Tween Fade(CanvasGroup group, float alpha) => Tween.Alpha(group, alpha, FadeDurationSeconds).Ease(Ease.Linear);

    private void Play(Sequence animation)
    {
        _animation?.Kill();
        _animation = animation.Unscaled().Link(this).OnComplete(HidePanelImmediately);
    }

    private void Rest()
    {
        _panelRectTransform.LocalScale = Vector2.One;
        _panelRectTransform.AnchoredPosition = _panelBaseAnchoredPosition;
    }

    /// <summary>Puts icon, number and arrow side by side into the middle of the badge.</summary>
    private void UpdateLayout()
    {
        // With a text 60 wide the content is 55 + 12 + 60 + 12 + 43 = 182. Adding 40 of padding
        // gives 222, so the minimum of 240 applies; the badge grows once the text is wider than
        // 78.
        var textWidth = powerText.PreferredWidth;
        var content = IconWidth + ContentSpacing + textWidth + ContentSpacing + ArrowWidth;
        _panelRectTransform.SetSize(Axis.Horizontal, MathF.Max(content + 2f * HorizontalPadding, MinimumPanelWidth));
        _panelRectTransform.SetSize(Axis.Vertical, PanelHeight);
        // In the same example the content starts at -91, the text at -24 and the arrow at 48,
        // which ends at 91.
        var left = -0.5f * content;
        Place(powerIcon.Area, left, IconWidth, IconHeight);
        left += IconWidth + ContentSpacing;
        Place(powerText.Area, left, textWidth, TextHeight);
        left += textWidth + ContentSpacing;
        // Both arrows share one place, since ShowPowerChange fades in only one of them.
        Place((RectTransform)positiveArrowCanvasGroup.Transform, left, ArrowWidth, ArrowHeight);
        Place((RectTransform)negativeArrowCanvasGroup.Transform, left, ArrowWidth, ArrowHeight);
    }

    private static void Place(RectTransform part, float left, float width, float height)
    {
        part.SetSize(Axis.Horizontal, width);
        part.SetSize(Axis.Vertical, height);
        // Turns the left edge into the middle of the part: the icon at -91 with width 55 lands at
        // -63.5.
        part.AnchoredPosition = new Vector2(left + 0.5f * width, 0f);
    }
}
