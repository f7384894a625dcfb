/*
 * Shows one short hint at a time in a shared text object, and delays the bounce of the wave
 * number. Each hint goes through ShowGameplayHint, which sets the text, puts the object in its
 * usual place and restarts the fade. FindPartsOfHints must run before the first hint, since it
 * finds the canvas group and records that usual place.
 */
using System.Numerics;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Client.Hud;

// Short messages that come and go in real time.
public sealed partial class GameplayLoopHudView
{
    /// <summary>
    /// A hint lasts 0.15 + 1 + 0.4 = 1.55 s in all, unless another replaces it.
    /// </summary>
    private const float HintFadeInSeconds = 0.15f;
    private const float HintHoldSeconds = 1f;
    private const float HintFadeOutSeconds = 0.4f;

    private static readonly int s_waveNumberBounceTrigger = Animator.Id("Bounce");
    private static readonly Vector2 s_hintPlaceAtBin = new(116f, -792f);

    public SceneObject insufficientCurrencyHintObject = null!;

    public TextLabel gameplayHintText = null!;
    public SceneObject sellHintTail = null!;
    public float waveNumberBounceDelaySeconds;

    private CanvasGroup? _gameplayHintCanvasGroup;
    /// <summary>
    /// Recorded once by FindPartsOfHints, so that a hint after the one at the bin can return there.
    /// </summary>
    private Vector2 _usualHintPlace;
    private Sequence? _gameplayHint;
    internal Animator _waveNumberAnimator = null!;
    private Sequence? _waveNumberBounce;

    public void ShowInsufficientCurrencyHint() => ShowGameplayHint($"<color=#EF3C3C>{GameLocalization.GetText(LocalizationKeys.Common.NOT_ENOUGH_MONEY)}</color>");

    public void ShowMaxMergeBlockedHint() => ShowWhiteHint(LocalizationKeys.Common.MAX_LEVEL_REACHED);

    /// <summary>Shows the hint on selling. It says "here", so it stands above the bin and points at it.</summary>
    public void ShowSellDragHint()
    {
        ShowWhiteHint(LocalizationKeys.Common.DRAG_TO_SELL);
        // Must follow the call above, which puts each hint back in its usual place and hides the
        // tail.
        PlaceHint(isAtBin: true);
    }

    /// <summary>Shows a short message, replacing any that is still visible.</summary>
    public void ShowGameplayHint(string text)
    {
        gameplayHintText.Text = text;
        PlaceHint(isAtBin: false);
        // Only a hidden hint starts from nothing; one that is still visible keeps its alpha, so
        // the new text does not flicker.
        if (!insufficientCurrencyHintObject.ActiveSelf) _gameplayHintCanvasGroup!.Alpha = 0f;
        insufficientCurrencyHintObject.SetActive(true);
        // Left running, the old sequence would fade the new text and switch the object off too
        // early.
        _gameplayHint?.Kill();
        _gameplayHint = new Sequence()
            .Append(Tween.Alpha(_gameplayHintCanvasGroup!, 1f, HintFadeInSeconds).Ease(Ease.Linear))
            .Wait(HintHoldSeconds)
            .Append(Tween.Alpha(_gameplayHintCanvasGroup!, 0f, HintFadeOutSeconds).Ease(Ease.Linear))
            .Unscaled().Link(this).OnComplete(() => insufficientCurrencyHintObject.SetActive(false));
    }

    /// <summary>Draws the eye to the number of the first wave.</summary>
    public void PlayWaveNumberBounce()
    {
        // A repeated call starts the delay over instead of triggering two bounces.
        // SetPrepPhase(true) also cancels a bounce that is still waiting.
        _waveNumberBounce?.Kill();
        _waveNumberBounce = new Sequence().Wait(waveNumberBounceDelaySeconds).Call(() => _waveNumberAnimator.SetTrigger(s_waveNumberBounceTrigger))
            .Unscaled().Link(this);
    }

    private void PlaceHint(bool isAtBin)
    {
        ((RectTransform)insufficientCurrencyHintObject.Transform).AnchoredPosition = isAtBin ? s_hintPlaceAtBin : _usualHintPlace;
        sellHintTail.SetActive(isAtBin);
    }

    private void ShowWhiteHint(LocalizationTerm term) => ShowGameplayHint($"<color=white>{GameLocalization.GetText(term)}</color>");

    private void FindPartsOfHints()
    {
        _gameplayHintCanvasGroup = insufficientCurrencyHintObject.Get<CanvasGroup>();
        RequireAssigned(_gameplayHintCanvasGroup, "insufficientCurrencyHintObject CanvasGroup");
        insufficientCurrencyHintObject.SetActive(false);
        // Read before any hint can move the object to the bin.
        _usualHintPlace = ((RectTransform)insufficientCurrencyHintObject.Transform).AnchoredPosition;
    }
}
