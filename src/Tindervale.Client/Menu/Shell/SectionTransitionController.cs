using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Shell;

/// <summary>
/// Lets one section of the menu push the other out. The old one is gone by then: what slides away is a picture, taken just
/// before. Everything that stands above this object stays in its place meanwhile. A click ends the slide.
/// </summary>
public sealed class SectionTransitionController : SceneComponentBase, IPointerClick
{
    public TextureImage snapshotImage = null!;

    /// <summary>Moves along with the new section.</summary>
    public RectTransform incomingSectionRoot = null!;

    public CanvasGroup blockerCanvasGroup = null!;
    public float durationSeconds = 0.25f;

    private Camera? _snapshotCamera;
    private RenderTexture? _renderTexture;
    private float _capturedWidth;
    private bool _skipRequested;

    public bool IsRunning { get; private set; }

    /// <summary>Chooses the camera for the pictures; otherwise it is that of the active scene.</summary>
    public void Initialize(Camera? snapshotCamera) => _snapshotCamera = snapshotCamera;

    /// <param name="direction">1 if the new section comes from the right, -1 if it comes from the left.</param>
    public bool CanPlay(int direction) => direction != 0 && _renderTexture.IsAlive() && _capturedWidth > 0f;

    /// <summary>
    /// Takes the picture of a section that is about to go, less the strip that the footer covers. It hides what happens until
    /// the slide begins, or until <see cref="DropSnapshot"/>.
    /// </summary>
    public void CaptureCurrentSection(RectTransform? currentSectionRoot, RectTransform? ignoredBottomRoot)
    {
        _capturedWidth = 0f;
        if (!currentSectionRoot.IsAlive() || (_snapshotCamera.IsAlive() ? _snapshotCamera : Camera.Main) is not { } camera) return;
        var section = currentSectionRoot.Rect;
        var inset = ResolveBottomInset(currentSectionRoot, ignoredBottomRoot);
        var viewport = ConfigureViewport(currentSectionRoot, inset);
        EnsureRenderTexture(Numbers.RoundToInt(section.Width), Numbers.RoundToInt(section.Height));
        var covered = section.Height > 0f ? Numbers.Clamp01(inset / section.Height) : 0f;
        snapshotImage.UvRect = new Rect(0f, covered, 1f, 1f - covered);
        CaptureSnapshot(camera, ignoredBottomRoot);
        _capturedWidth = viewport.Rect.Width;
        snapshotImage.Object.SetActive(true);
    }

    /// <summary>Slides the new section in. Without a picture of the old one it simply stays where it is.</summary>
    public async Task PlayAsync(
        RectTransform? nextSectionRoot, int direction, RectTransform? renderAboveTransitionRoot, CancellationToken token)
    {
        if (!nextSectionRoot.IsAlive() || !CanPlay(direction))
        {
            DropSnapshot();
            return;
        }

        if (IsRunning)
        {
            Skip();
            await Frames.Until(() => !IsRunning, token);
        }

        _skipRequested = false;
        var placement = new LayerPlacement(Transform);
        placement.MoveDirectlyBefore(Transform.Parent, renderAboveTransitionRoot);
        try
        {
            ShowBlocker();
            await SlideAsync(nextSectionRoot, direction * _capturedWidth, token);
        }
        finally
        {
            if (nextSectionRoot.IsAlive()) nextSectionRoot.AnchoredPosition = Vector2.Zero;
            ResetBlocker();
            placement.Restore();
        }
    }

    public void Skip() => _skipRequested = true;

    /// <summary>Hides the captured picture when no slide follows. Does nothing during a slide.</summary>
    public void DropSnapshot()
    {
        if (!IsRunning) ResetBlocker();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (IsRunning) Skip();
    }

    protected override void OnWake()
    {
        base.OnWake();
        ResetBlocker();
    }

    protected override void OnDestroy() => RuntimeObjectDestroyer.Destroy(_renderTexture);

    /// <summary>How high the ignored root reaches into the section.</summary>
    private static float ResolveBottomInset(RectTransform section, RectTransform? ignoredBottomRoot)
    {
        if (!ignoredBottomRoot.IsAlive() || !ignoredBottomRoot.Object.ActiveInHierarchy) return 0f;
        var top = section.ToLocal(ignoredBottomRoot.ToWorld(new Vector2(ignoredBottomRoot.Rect.X, ignoredBottomRoot.Rect.MaxY))).Y;
        return Math.Clamp(top - section.Rect.Y, 0f, section.Rect.Height);
    }

    /// <summary>Covers the section with this object, down to the footer.</summary>
    private RectTransform ConfigureViewport(RectTransform section, float inset)
    {
        if (Transform is not RectTransform viewport) return section;
        viewport.AnchorMin = section.AnchorMin;
        viewport.AnchorMax = section.AnchorMax;
        viewport.Pivot = section.Pivot;
        viewport.AnchoredPosition = section.AnchoredPosition;
        viewport.ExtraSize = section.ExtraSize;
        if (inset > 0f) viewport.InsetLow += new Vector2(0f, inset);
        return viewport;
    }

    private void EnsureRenderTexture(int width, int height)
    {
        width = Math.Max(width, 1);
        height = Math.Max(height, 1);
        if (_renderTexture.IsAlive() && _renderTexture.Width == width && _renderTexture.Height == height) return;
        RuntimeObjectDestroyer.Destroy(_renderTexture);
        _renderTexture = new RenderTexture(width, height);
    }

    private void CaptureSnapshot(Camera camera, RectTransform? ignoredBottomRoot)
    {
        // What stays in its place while the sections move must not move along on the picture.
        var hidden = new List<(CanvasGroup Layer, float Alpha)>();
        if (ignoredBottomRoot.IsAlive()) Hide(ignoredBottomRoot);
        for (var i = Transform.SiblingIndex + 1; i < Transform.Parent?.ChildCount; i++) Hide(Transform.Parent.ChildAt(i));
        camera.Target = _renderTexture;
        try
        {
            camera.Render();
        }
        finally
        {
            camera.Target = null;
            for (var i = hidden.Count - 1; i >= 0; i--) hidden[i].Layer.Alpha = hidden[i].Alpha;
        }

        snapshotImage.Texture = _renderTexture;

        void Hide(Transform layer)
        {
            var group = layer.Object.GetOrAdd<CanvasGroup>();
            hidden.Add((group, group.Alpha));
            group.Alpha = 0f;
        }
    }

    private async Task SlideAsync(RectTransform nextSection, float distance, CancellationToken token)
    {
        Show(0f);
        for (var elapsed = 0f; !_skipRequested && elapsed < durationSeconds;)
        {
            token.ThrowIfCancellationRequested();
            elapsed += Time.UnscaledDelta;
            Show(Numbers.Clamp01(elapsed / durationSeconds));
            await Frames.NextUpdate(token);
        }

        void Show(float share)
        {
            snapshotImage.Area.AnchoredPosition = new Vector2(-share * distance, 0f);
            incomingSectionRoot.AnchoredPosition = nextSection.AnchoredPosition = new Vector2((1f - share) * distance, 0f);
        }
    }

    private void ShowBlocker()
    {
        IsRunning = true;
        blockerCanvasGroup.BlocksRaycasts = blockerCanvasGroup.Interactable = true;
        blockerCanvasGroup.Alpha = 1f;
        snapshotImage.Object.SetActive(true);
    }

    private void ResetBlocker()
    {
        IsRunning = false;
        if (snapshotImage.IsAlive())
        {
            snapshotImage.Area.AnchoredPosition = Vector2.Zero;
            snapshotImage.Object.SetActive(false);
        }

        if (incomingSectionRoot.IsAlive()) incomingSectionRoot.AnchoredPosition = Vector2.Zero;
        if (!blockerCanvasGroup.IsAlive()) return;
        blockerCanvasGroup.BlocksRaycasts = blockerCanvasGroup.Interactable = false;
        blockerCanvasGroup.Alpha = 0f;
    }
}
