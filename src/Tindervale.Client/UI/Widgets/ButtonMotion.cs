using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Widgets;

/// <summary>
/// How a button reacts to a press: it gives way, its face sinks into its lip, and it springs back. While it cannot be used
/// it is grey.
/// </summary>
public sealed class ButtonMotion : Component, IPointerDown, IPointerUp
{
    private const float SinkDepth = 10f;
    private const float PressedScale = 0.94f;
    private const float SpringScale = 1.04f;
    private const float BreathDepth = 0.03f;
    private const double BreathSeconds = 1.6;

    private static readonly Color s_dull = Color.FromHex("#B9B2BF");

    /// <summary>Shown while the button cannot be used; without one the face only loses its colour.</summary>
    public Sprite? disabledFace;

    public Button? button;
    public Image? face;

    /// <summary>The contents of the face, which sink with it.</summary>
    public RectTransform? content;

    /// <summary>Whether the button pulses to draw attention.</summary>
    public bool breathes;

    private Sprite? _usualFace;
    private Sprite? _shownFace;
    private bool _isPressed;
    private bool _isGrey;
    private Tween? _motion;

    public void OnPointerDown(PointerEvent e)
    {
        if (!button.IsAlive() || !button.Interactable) return;
        _isPressed = true;
        Sink(SinkDepth);
        Show(SpriteStore.Find($"{face?.Sprite?.Path}-pressed"));
        Play(new Sequence().Append(Tween.Scale(Transform, PressedScale, 0.08f)));
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!_isPressed) return;
        Rise();
        Play(new Sequence()
            .Append(Tween.Scale(Transform, SpringScale, 0.1f))
            .Append(Tween.Scale(Transform, 1f, 0.08f).Ease(Ease.InOutSine)));
    }

    protected override void OnLateUpdate()
    {
        if (breathes && !_isPressed && _motion is not { IsActive: true })
            Transform.LocalScale = new Vector2(1f + BreathDepth * 0.5f * (1f - (float)Math.Cos(Time.Real / BreathSeconds * Math.Tau)));
        if (!button.IsAlive() || button.Interactable != _isGrey) return;
        _isGrey = !_isGrey;
        if (_isPressed) Rise();
        if (disabledFace is null && face.IsAlive()) face.Color = _isGrey ? s_dull : Color.White;
        else if (_isGrey) Show(disabledFace);
        else ShowUsual();
    }

    protected override void OnDisable()
    {
        _motion?.Kill();
        Transform.LocalScale = Vector2.One;
        if (_isPressed) Rise();
    }

    private void Rise()
    {
        _isPressed = false;
        Sink(-SinkDepth);
        ShowUsual();
    }

    private void Sink(float depth)
    {
        if (content.IsAlive()) content.AnchoredPosition -= new Vector2(0f, depth);
    }

    private void Show(Sprite? sprite)
    {
        if (!face.IsAlive() || sprite is null) return;
        _usualFace = face.Sprite;
        face.Sprite = _shownFace = sprite;
    }

    private void ShowUsual()
    {
        // The view may have given the button another face meanwhile.
        if (_shownFace is not null && face.IsAlive() && face.Sprite == _shownFace) face.Sprite = _usualFace;
        _shownFace = null;
    }

    private void Play(Sequence motion)
    {
        _motion?.Kill();
        _motion = motion.Unscaled().Link(this);
    }
}
