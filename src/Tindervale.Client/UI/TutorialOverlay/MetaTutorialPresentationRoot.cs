using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.UI.TutorialOverlay;

/// <summary>Shows one tutorial step, and raises an event when the player gives the input that ends it.</summary>
public sealed partial class MetaTutorialPresentationRoot : SceneComponentBase
{
    private const int ReachCheckFrames = 15;

    public MetaTutorialOverlayPresenter overlayPresenter = null!;

    /// <summary>The finger's template. If null, no finger is shown.</summary>
    public Template<Finger>? fingerTemplate;

    /// <summary>Parent of the finger. Null means this component's transform.</summary>
    public RectTransform? fingerRoot;

    public MetaTutorialArrowView arrowView = null!;
    public MetaTutorialTextBubbleView textBubbleView = null!;

    /// <summary>Shown over the shade in steps that the player may decline. A click ends the step.</summary>
    public NoThanksButtonView? noThanksButton;

    private readonly List<MetaTutorialResolvedHole> _resolvedHoles = [];

    [Inject(Optional = true)] private readonly TutorialAnchorRegistry _anchorRegistry = TutorialAnchorRegistry.Shared;

    private MetaTutorialStepData? _currentStep;
    private MetaTutorialStepAnimationData? _currentAnimation;
    private Finger? _finger;
    private bool _isVisible;
    private bool _isTransitioning;

    public event Action? StepInputAccepted;

    public event Action? PointerDown;

    /// <summary>Raised when a step's control has closed with its window, is covered, or takes no presses for now.</summary>
    public event Action? TargetLost;

    /// <summary>Returns true while the screen takes no presses, as while rewards fly. Steps that ask for a press wait.</summary>
    public Func<bool> IsScreenBusy { get; set; } = static () => false;

    /// <summary>Whether the player could press all that the step asks him to.</summary>
    public bool CanPressOpenHoles(MetaTutorialStepCompletionMode mode, List<MetaTutorialResolvedHole> holes)
    {
        for (var i = 0; i < holes.Count; i++)
        {
            if (holes[i].Data.Interactive && mode.OpensHole(i) && (IsScreenBusy() || !holes[i].CanBePressed())) return false;
        }

        return true;
    }

    /// <summary>Shows a menu step. Completes when it accepts input.</summary>
    public async Task ShowStepAsync(
        MetaTutorialStepData step, IReadOnlyList<MetaTutorialResolvedHole>? resolvedHoles, CancellationToken cancellationToken)
    {
        Begin(step, step.Animation, resolvedHoles);
        SubscribeStepControls(step.CompletionMode);
        var decor = step.Decor;
        SetNoThanksButtonVisible(decor.ShowNoThanksButton);
        RefreshDecorVisibility(step);
        RefreshDecorPositions(decor);
        var bubble = decor.ShowTextBubble
            ? textBubbleView.ShowAsync(cancellationToken, ResolveTextBubbleAnimationMode(step, decor.AnimateTextBubbleOpen))
            : Task.CompletedTask;
        await FinishTransitionAsync(overlayPresenter.ShowAsync(_resolvedHoles, step.CompletionMode, step.Animation, cancellationToken), bubble);
    }

    /// <summary>Shows a step whose places are known. They do not change until it is hidden.</summary>
    public async Task ShowResolvedStepAsync(MetaTutorialResolvedPresentation presentation, CancellationToken cancellationToken)
    {
        Begin(null, presentation.Animation, presentation.Holes);
        SetFingerVisible(false, false);
        SetNoThanksButtonVisible(presentation.ShowNoThanksButton);
        textBubbleView.SetLocalizationText(presentation.TextLocalizationKey, presentation.TextLocalizationGroup);
        MoveToScreenPoint(textBubbleView.Root, presentation.TextScreenPosition);
        MoveToScreenPoint(arrowView.Root, presentation.ArrowScreenPosition);
        arrowView.Root.LocalScale = new Vector2(presentation.ArrowScale.X, presentation.ArrowScale.Y);
        arrowView.SetDirection(presentation.ArrowDirection);
        arrowView.SetVisible(true, presentation.Animation.ArrowAnimation);
        await FinishTransitionAsync(
            overlayPresenter.ShowAsync(_resolvedHoles, presentation.CompletionMode, presentation.Animation, cancellationToken),
            textBubbleView.ShowAsync(cancellationToken, presentation.Animation.TextBubbleAnimation));
    }

    /// <summary>Plays the hide animations. Completes when the step is off the screen.</summary>
    public async Task HideStepAsync(CancellationToken cancellationToken)
    {
        if (_isVisible && _currentAnimation is { } animation)
        {
            _isTransitioning = true;
            UnsubscribeStepControls();
            SetNoThanksButtonVisible(false);
            var bubbleMode = _currentStep is { } step
                ? ResolveTextBubbleAnimationMode(step, step.Decor.AnimateTextBubbleClose)
                : animation.TextBubbleAnimation;
            await Task.WhenAll(overlayPresenter.HideAsync(animation, cancellationToken), textBubbleView.HideAsync(cancellationToken, bubbleMode));
            if (IsDestroyed) return;
        }

        Hide();
    }

    public void Hide()
    {
        _currentStep = null;
        _currentAnimation = null;
        _isVisible = _isTransitioning = false;
        _resolvedHoles.Clear();
        UnsubscribeStepControls();
        if (overlayPresenter.IsAlive()) overlayPresenter.Hide();
        SetNoThanksButtonVisible(false);
        SetFingerVisible(false, false);
        if (arrowView.IsAlive()) arrowView.SetVisible(false);
        if (textBubbleView.IsAlive()) textBubbleView.HideImmediate();
    }

    protected override void OnWake()
    {
        base.OnWake();
        overlayPresenter.StepInputAccepted += HandleStepInputAccepted;
        overlayPresenter.PointerDown += HandlePointerDown;
        if (noThanksButton?.Object.Get<Button>() is { } button) button.Clicked += HandleStepInputAccepted;
        Hide();
    }

    protected override void OnLateUpdate()
    {
        if (!_isVisible) return;
        if (_currentStep is { } step)
        {
            if (!AreTargetsShown(step))
            {
                TargetLost?.Invoke();
                return;
            }

            RefreshDecorPositions(step.Decor);
        }

        overlayPresenter.Refresh();
    }

    protected override void OnDestroy() => UnsubscribeStepControls();

    private static MetaTutorialTextBubbleAnimationMode ResolveTextBubbleAnimationMode(MetaTutorialStepData step, bool isAnimated) =>
        isAnimated ? step.Animation.TextBubbleAnimation : MetaTutorialTextBubbleAnimationMode.Static;

    private void Begin(MetaTutorialStepData? step, MetaTutorialStepAnimationData animation, IReadOnlyList<MetaTutorialResolvedHole>? holes)
    {
        UnsubscribeStepControls();
        (_currentStep, _currentAnimation) = (step, animation);
        _isVisible = _isTransitioning = true;
        _resolvedHoles.Clear();
        if (holes is not null) _resolvedHoles.AddRange(holes);
    }

    private async Task FinishTransitionAsync(Task overlay, Task bubble)
    {
        await Task.WhenAll(overlay, bubble);
        if (!IsDestroyed) _isTransitioning = false;
    }

    private bool AreTargetsShown(MetaTutorialStepData step)
    {
        foreach (var hole in _resolvedHoles)
        {
            if (!hole.IsShown) return false;
        }

        // PERF: the test of the holes looks at everything on the screen.
        var isTestDue = IsScreenBusy() || (!_isTransitioning && Time.Frame % ReachCheckFrames == 0);
        return !isTestDue || CanPressOpenHoles(step.CompletionMode, _resolvedHoles);
    }

    private void HandleStepInputAccepted()
    {
        if (!_isTransitioning) StepInputAccepted?.Invoke();
    }

    private void HandlePointerDown()
    {
        PointerDown?.Invoke();

        // A step that waits for a control which cannot be used now would never end.
        if (_currentStep is { CompletionMode: not (MetaTutorialStepCompletionMode.AutoAdvance or MetaTutorialStepCompletionMode.TapAnywhere) }
            && !HasUsableStepControl()) HandleStepInputAccepted();
    }
}
