using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Windows;

/// <summary>The shade behind the top popup. It catches clicks while it is shown, and can stand at any place in the drawing order.</summary>
public sealed class DimmerController : SceneComponentBase
{
    public SceneObject root = null!;
    public Canvas sortingCanvas = null!;

    /// <summary>Fades the dimmer; if null, it is shown and hidden at once.</summary>
    public CanvasGroup? canvasGroup;

    public Button? clickAreaButton;
    public float defaultFadeDurationSeconds = 7f / 12f;

    private bool _canCloseOnClick;
    private bool _isHiding;
    private Tween? _fadeTween;

    /// <summary>Raised when the dimmer is clicked while closing by click is allowed.</summary>
    public event Action? Clicked;

    public bool CanApplyState => root.IsAlive();

    /// <param name="fadeDurationSeconds">The length of the fade; negative for the default.</param>
    public void ApplyState(bool isVisible, bool canCloseOnClick, float fadeDurationSeconds = -1f, float targetAlpha = 1f)
    {
        if (!root.IsAlive())
        {
            StopFade();
            return;
        }

        _canCloseOnClick = canCloseOnClick;
        if (clickAreaButton.IsAlive()) clickAreaButton.Interactable = isVisible;
        if (!canvasGroup.IsAlive())
        {
            root.SetActive(isVisible);
            return;
        }

        canvasGroup.BlocksRaycasts = canvasGroup.Interactable = isVisible;
        var target = isVisible ? Numbers.Clamp01(targetAlpha) : 0f;

        // A fade that has just begun to hide it still shows the full shade.
        if (isVisible && !_isHiding && root.ActiveSelf && Numbers.Approximately(canvasGroup.Alpha, target)) return;
        StopFade();
        _isHiding = !isVisible;
        if (isVisible) root.SetActive(true);
        FadeTo(target, fadeDurationSeconds >= 0f ? fadeDurationSeconds : defaultFadeDurationSeconds, thenHide: !isVisible);
    }

    public void ApplySortingOverride(string sortingLayerName, int sortingOrder)
    {
        sortingCanvas.OverrideSorting = true;
        sortingCanvas.LayerName = sortingLayerName;
        sortingCanvas.Order = sortingOrder;
    }

    /// <summary>Sorts the dimmer directly below the root canvas.</summary>
    public void ApplyDefaultSorting()
    {
        var rootCanvas = sortingCanvas.Root;
        ApplySortingOverride(rootCanvas.LayerName, rootCanvas.Order - 1);
    }

    public void ClearSortingOverride() => sortingCanvas.OverrideSorting = false;

    protected override void OnWake()
    {
        base.OnWake();
        if (clickAreaButton.IsAlive()) clickAreaButton.Clicked += HandleClicked;
    }

    protected override void OnDestroy() => StopFade();

    // A fade that is stopped never hides the dimmer: a show may have taken over.
    private void FadeTo(float alpha, float seconds, bool thenHide)
    {
        if (seconds <= 0f)
        {
            canvasGroup!.Alpha = alpha;
            if (thenHide) root.SetActive(false);
            return;
        }

        _fadeTween = Tween.Alpha(canvasGroup!, alpha, seconds).Unscaled().Link(Object).OnComplete(() =>
        {
            _fadeTween = null;
            if (thenHide && root.IsAlive()) root.SetActive(false);
        });
    }

    private void StopFade()
    {
        _fadeTween?.Kill();
        _fadeTween = null;
    }

    private void HandleClicked()
    {
        if (_canCloseOnClick) Clicked?.Invoke();
    }
}

/// <summary>What becomes of a shade that a popup brings along.</summary>
public enum LocalDimmerUse
{
    /// <summary>The popup's dimmer is hidden and the shell's is shown.</summary>
    Replaced,

    /// <summary>The popup's dimmer is shown together with the shell's.</summary>
    Kept,

    /// <summary>The popup's dimmer is shown instead of the shell's.</summary>
    Alone,
}

/// <summary>Marks a shade that a popup brings along, for the shell of a run, which has its own.</summary>
public sealed class WindowLocalDimmer : SceneComponentBase
{
    public LocalDimmerUse use;
    public Button? legacyClickButton;
    public SceneObject?[] additionalHideTargets = [];

    public bool HasLegacyClick => legacyClickButton.IsAlive();

    public void HideLocalLayer()
    {
        Object.SetActive(false);
        foreach (var target in additionalHideTargets) target?.SetActive(false);
    }

    /// <summary>Passes on a click on the shell's shade; false if the popup does not take any.</summary>
    public bool TryInvokeLegacyClick()
    {
        if (!legacyClickButton.IsAlive()) return false;
        if (legacyClickButton.Interactable) legacyClickButton.Raise();
        return true;
    }
}
