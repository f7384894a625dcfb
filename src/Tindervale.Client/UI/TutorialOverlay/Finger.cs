using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.TutorialOverlay;

/// <summary>The hand that shows the player what to press and where to drag. Its tip is where the object stands.</summary>
public sealed partial class Finger : SceneComponentBase, IPointingFinger
{
    public const float DURATION = 0.3f;

    /// <summary>What the hand needs below its tip, in units of the screen.</summary>
    private const float HandHeight = 240f;

    private static readonly int s_click = Animator.Id("Click");
    private static readonly int s_clickRestart = Animator.Id("ClickRestart");

    /// <summary>The visible part of the finger, inactive while it is hidden.</summary>
    public SceneObject View = null!;

    public CanvasGroup CanvasGroup = null!;

    private Animator _animator = null!;
    private Transform _arm = null!;
    private Sequence? _sequence;
    private Vector2 _defaultScale;
    private bool _isDefaultScaleCached;

    /// <summary>Fades the finger in.</summary>
    public void Show(bool mirrorRelativeToYAxis)
    {
        Appear(mirrorRelativeToYAxis, 0f);
        _sequence = new Sequence().Append(Tween.Alpha(CanvasGroup, 1f, DURATION)).Link(this);
    }

    public void ShowImmediate(bool mirrorRelativeToYAxis) => Appear(mirrorRelativeToYAxis, 1f);

    public void Hide()
    {
        StopSequence();
        View.SetActive(false);
    }

    /// <summary>Makes the finger transparent but keeps it active and animating.</summary>
    public void HideVisualOnly()
    {
        StopSequence();
        RunAnimator();
        CanvasGroup.Alpha = 0f;
        View.SetActive(true);
    }

    /// <summary>Fades out. The returned sequence may be nested in a longer one.</summary>
    public Sequence SmoothHide()
    {
        StopSequence();
        return _sequence = new Sequence().Append(Tween.Alpha(CanvasGroup, 0f, DURATION)).Call(Hide).Link(this);
    }

    public void SetClickedAnimation(bool isTapping)
    {
        RunAnimator();
        _animator.SetBool(s_click, isTapping);
    }

    public void RestartClickedAnimation()
    {
        SetClickedAnimation(true);
        _animator.ResetTrigger(s_clickRestart);
        _animator.SetTrigger(s_clickRestart);
    }

    public void SetUnscaledAnimation(bool isUnscaled)
    {
        RunAnimator();
        _animator.Unscaled = isUnscaled;
    }

    public void SetMirrorRelativeToYAxis(bool isMirrored)
    {
        CacheDefaultScale();
        var width = MathF.Abs(_defaultScale.X);
        View.Transform.LocalScale = _defaultScale with { X = isMirrored ? -width : width };
    }

    protected override void OnWake()
    {
        base.OnWake();
        CacheDefaultScale();
    }

    /// <summary>At the lower edge of the screen the hand comes from above, or there would be nothing of it but the tip.</summary>
    protected override void OnLateUpdate()
    {
        if (!View.ActiveSelf || Camera.Main is not { } camera) return;
        _arm.LocalScale = new Vector2(1f, camera.ToScreen(Transform.Position).Y < HandHeight ? -1f : 1f);
    }

    private void Appear(bool mirrorRelativeToYAxis, float alpha)
    {
        SetMirrorRelativeToYAxis(mirrorRelativeToYAxis);
        StopSequence();
        RunAnimator();
        CanvasGroup.Alpha = alpha;
        View.SetActive(true);
    }

    private void CacheDefaultScale()
    {
        if (_isDefaultScaleCached) return;
        _defaultScale = View.Transform.LocalScale;
        _isDefaultScaleCached = true;
    }

    private void RunAnimator()
    {
        _animator.Enabled = true;
        _animator.Speed = 1f;
    }

    private void StopSequence()
    {
        _sequence?.Kill();
        _sequence = null;
    }
}
