using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.UI.TutorialOverlay;

/// <summary>
/// Dims the screen except for holes around a tutorial's targets. It blocks presses, except in the holes that the step
/// opens, and raises an event for each. Its fades run in real time.
/// </summary>
public sealed partial class MetaTutorialOverlayPresenter : SceneComponentBase, IRaycastFilter
{
    /// <summary>Practically invisible, but still hit by the pointer.</summary>
    private static readonly Color s_raycastBackingColor = new(0f, 0f, 0f, 0.001f);

    public CanvasGroup canvasGroup = null!;

    /// <summary>Parent of the shade's images, with a centred pivot. Null means the overlay's own transform.</summary>
    public RectTransform? overlayRoot;

    public Material holeMaskMaterial = null!;
    public Color dimColor = new(0f, 0f, 0f, 0.85f);

    private readonly List<MetaTutorialResolvedHole> _holes = [];

    private Image? _dimmerImage;
    private MetaTutorialStepCompletionMode _completionMode;
    private bool _isVisible;
    private bool _canAcceptInput;
    private bool _areHolesShut;
    private float _currentDimAlpha;
    private Sequence? _fadeSequence;

    /// <summary>Raised when a press anywhere ends the step.</summary>
    public event Action? StepInputAccepted;

    /// <summary>Raised for every press while the overlay accepts input.</summary>
    public event Action? PointerDown;

    public RectTransform OverlayRoot => overlayRoot.IsAlive() ? overlayRoot : (RectTransform)Transform;

    private Color CurrentDimColor => dimColor.WithAlpha(_currentDimAlpha);

    /// <summary>Fades the overlay in. Presses count only once the task has completed.</summary>
    public async Task ShowAsync(
        IReadOnlyList<MetaTutorialResolvedHole>? holes, MetaTutorialStepCompletionMode completionMode, MetaTutorialStepAnimationData animation,
        CancellationToken cancellationToken)
    {
        _completionMode = completionMode;
        _holes.Clear();
        if (holes is not null) _holes.AddRange(holes);
        _currentDimAlpha = animation.OverlayDimAlpha;
        (_isVisible, _canAcceptInput) = (true, false);
        Object.SetActive(true);
        SetCatching(true);
        canvasGroup.Alpha = 0f;
        Refresh();
        await PlayFadeAsync(0f, 1f, animation.OverlayFadeInDuration, animation.OverlayFadeInDelay, cancellationToken);
        _canAcceptInput = true;
    }

    public async Task HideAsync(MetaTutorialStepAnimationData animation, CancellationToken cancellationToken)
    {
        if (_isVisible)
        {
            _canAcceptInput = false;
            await PlayFadeAsync(canvasGroup.Alpha, 0f, animation.OverlayFadeOutDuration, 0f, cancellationToken);
        }

        Hide();
    }

    public void Hide()
    {
        KillFadeSequence();
        _isVisible = _canAcceptInput = false;
        _holes.Clear();
        ClearRects();
        SetCatching(false);
        canvasGroup.Alpha = 0f;
    }

    /// <summary>Lets presses through where a hole is open.</summary>
    bool IRaycastFilter.Accepts(Vector2 screen, Camera camera) =>
        !_isVisible || !_canAcceptInput || _areHolesShut || !IsInsideAnyInteractiveHole(screen, camera);

    protected override void OnWake()
    {
        base.OnWake();
        _dimmerImage = Object.Get<Image>();
        _currentDimAlpha = dimColor.A;
        Hide();
    }

    protected override void OnUpdate()
    {
        if (!_isVisible || !_canAcceptInput || !Pointer.Down || IsCoveredAt(Pointer.Position)) return;
        PointerDown?.Invoke();
        if (_completionMode == MetaTutorialStepCompletionMode.TapAnywhere) StepInputAccepted?.Invoke();
    }

    protected override void OnDestroy() => KillFadeSequence();

    /// <summary>Whether a press there is meant for something that lies over the tutorial, such as an ad or a window of the battle.</summary>
    private bool IsCoveredAt(Vector2 screen)
    {
        if (!_dimmerImage.IsAlive()) return false;

        // Without holes the shade is hit before all that lies below it.
        _areHolesShut = true;
        var hit = Hits.At(screen, out _);
        _areHolesShut = false;
        return hit is not null && !hit.Transform.IsWithin(Transform.Parent ?? Transform);
    }

    private void SetCatching(bool isCatching)
    {
        canvasGroup.Interactable = canvasGroup.BlocksRaycasts = isCatching;
        if (!_dimmerImage.IsAlive()) return;
        _dimmerImage.Color = isCatching ? s_raycastBackingColor : Color.Clear;
        _dimmerImage.RaycastTarget = isCatching;
    }

    private async Task PlayFadeAsync(float fromAlpha, float toAlpha, float durationSeconds, float delaySeconds, CancellationToken cancellationToken)
    {
        KillFadeSequence();
        canvasGroup.Alpha = fromAlpha;
        if (durationSeconds > 0f || delaySeconds > 0f)
        {
            var fade = _fadeSequence = new Sequence();
            if (delaySeconds > 0f) fade.Wait(delaySeconds);
            if (durationSeconds > 0f) fade.Append(Tween.Alpha(canvasGroup, toAlpha, durationSeconds));
            fade.Unscaled().Link(this);
            while (fade.IsActive) await Frames.NextUpdate(cancellationToken);

            // A later show or hide has replaced this fade, and must not be disturbed.
            if (_fadeSequence != fade) throw new OperationCanceledException();
        }

        canvasGroup.Alpha = toAlpha;
    }

    private void KillFadeSequence()
    {
        _fadeSequence?.Kill();
        _fadeSequence = null;
    }
}
