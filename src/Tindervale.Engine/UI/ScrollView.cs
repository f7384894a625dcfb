using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

/// <summary>
/// Moves its content under the pointer and the wheel, as far as the content reaches past the viewport. Content that fits
/// stands still.
/// </summary>
public sealed class ScrollView : Component, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IWheel
{
    /// <summary>The share of its speed that coasting content keeps after a second.</summary>
    private const float KeptSpeed = 0.135f;
    private const float SlowestSpeed = 10f;

    private static readonly List<ScrollView> s_live = [];

    private Vector2 _speed;
    private Vector2 _dragged;
    private bool _isDragged;
    private Vector2 _shownSize;

    /// <summary>Raised whenever the view has moved its content or shows a larger or smaller part of it.</summary>
    public event Action? Moved;

    public RectTransform? Content { get; set; }

    /// <summary>The rectangle through which the content is seen; the view's own if null.</summary>
    public RectTransform? Viewport { get; set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; }

    /// <summary>Whether the content keeps coasting after a drag is released.</summary>
    public bool HasInertia { get; set; } = true;

    /// <summary>Units for a step of the wheel.</summary>
    public float WheelSensitivity { get; set; } = 35f;

    public Scrollbar? HorizontalScrollbar { get; set; }

    /// <summary>0 at the left end, 1 at the right.</summary>
    public float HorizontalNormalizedPosition
    {
        get => NormalizedPosition(Axis.Horizontal, whenFitting: 0f);
        set => SetNormalizedPosition(Axis.Horizontal, value);
    }

    /// <summary>1 at the top, 0 at the bottom.</summary>
    public float VerticalNormalizedPosition
    {
        get => NormalizedPosition(Axis.Vertical, whenFitting: 1f);
        set => SetNormalizedPosition(Axis.Vertical, value);
    }

    /// <summary>The content has no ends: the code that fills it keeps the viewport covered.</summary>
    internal bool IsEndless { get; set; }

    /// <summary>Whether the content is being dragged or still coasting.</summary>
    public bool IsMoving => _isDragged || _speed != Vector2.Zero;

    internal RectTransform Window => Viewport.IsAlive() ? Viewport : (RectTransform)Transform;

    public void StopMovement() => _speed = _dragged = Vector2.Zero;

    public void OnPotentialDrag(PointerEvent e) => StopMovement();

    public void OnBeginDrag(PointerEvent e)
    {
        if (!IsActiveAndEnabled) return;
        StopMovement();
        _isDragged = true;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_isDragged || !IsActiveAndEnabled || !Content.IsAlive()) return;
        if (!Window.TryScreenToLocal(e.Position, e.PressCamera, out var now)) return;
        if (!Window.TryScreenToLocal(e.Position - e.Delta, e.PressCamera, out var before)) return;
        _dragged += Shift(now - before);
    }

    public void OnEndDrag(PointerEvent e)
    {
        _isDragged = false;
        if (!HasInertia) StopMovement();
    }

    public void OnWheel(PointerEvent e, Vector2 steps)
    {
        StopMovement();

        // A wheel has one direction; it serves for whichever the view scrolls in.
        var amount = steps.Y != 0f ? steps.Y : -steps.X;
        Shift(Vertical ? new Vector2(0f, -amount) * WheelSensitivity : new Vector2(amount, 0f) * WheelSensitivity);
    }

    protected override void OnEnable() => s_live.Add(this);

    protected override void OnDisable()
    {
        s_live.Remove(this);
        _isDragged = false;
        StopMovement();
    }

    protected override void OnLateUpdate()
    {
        var seconds = Time.UnscaledDelta;
        if (seconds <= 0f) return;
        if (_isDragged)
        {
            // Smoothed over several frames, so that a pointer that rests before the release leaves no speed.
            _speed = Vector2.Lerp(_speed, _dragged / seconds, MathF.Min(seconds * 10f, 1f));
            _dragged = Vector2.Zero;
            return;
        }

        if (_speed == Vector2.Zero) return;
        var step = Shift(_speed * seconds);
        _speed *= MathF.Pow(KeptSpeed, seconds);
        if (step == Vector2.Zero || _speed.Length() < SlowestSpeed) StopMovement();
    }

    /// <summary>After the layout: content that became shorter is brought back into sight.</summary>
    internal static void KeepAllInside()
    {
        for (var i = s_live.Count - 1; i >= 0; i--)
        {
            if (i >= s_live.Count) continue;
            var view = s_live[i];
            try
            {
                view.KeepInside();
            }
            catch (Exception e)
            {
                Log.Exception(e, view);
            }
        }
    }

    internal static void Reset() => s_live.Clear();

    /// <summary>Moves the content as far as it may go and returns the distance moved.</summary>
    internal Vector2 Shift(Vector2 by)
    {
        if (!Content.IsAlive()) return Vector2.Zero;
        if (!IsEndless)
        {
            var window = Window.Rect;
            var content = Content.BoundsIn(Window);
            by.X = Limit(by.X, content.X, content.Width, window.X, window.Width);
            by.Y = Limit(by.Y, content.Y, content.Height, window.Y, window.Height);
        }

        if (!Horizontal) by.X = 0f;
        if (!Vertical) by.Y = 0f;
        if (by == Vector2.Zero) return by;
        Content.AnchoredPosition += by;
        Moved?.Invoke();
        return by;
    }

    private void KeepInside()
    {
        if (!_isDragged) Shift(Vector2.Zero);
        if (Window.Size != _shownSize)
        {
            _shownSize = Window.Size;
            Moved?.Invoke();
        }

        HorizontalScrollbar?.Show(this);
    }

    private static float Limit(float by, float start, float length, float windowStart, float windowLength)
    {
        // Ignores the rounding errors of sizes that went through matrices.
        const float slack = 0.01f;
        var spare = windowLength - length;
        var limited = spare >= 0f
            ? Math.Clamp(0f, windowStart - start, windowStart + spare - start)
            : Math.Clamp(by, windowStart + spare - start, windowStart - start);
        return MathF.Abs(limited) < slack && by == 0f ? 0f : limited;
    }

    private float NormalizedPosition(Axis axis, float whenFitting)
    {
        if (!Content.IsAlive()) return whenFitting;
        var (hidden, spare) = Measure(axis);
        return spare > 0f ? Numbers.Clamp01(hidden / spare) : whenFitting;
    }

    private void SetNormalizedPosition(Axis axis, float value)
    {
        if (!Content.IsAlive()) return;
        Layout.Settle();
        var (hidden, spare) = Measure(axis);
        if (spare <= 0f) return;
        var by = hidden - Numbers.Clamp01(value) * spare;
        if (MathF.Abs(by) < 0.001f) return;
        Content.AnchoredPosition += axis == Axis.Horizontal ? new Vector2(by, 0f) : new Vector2(0f, by);
        Moved?.Invoke();
    }

    /// <summary>How much of the content lies left of or below the window, and how much does not fit in all.</summary>
    private (float Hidden, float Spare) Measure(Axis axis)
    {
        var window = Window.Rect;
        var content = Content!.BoundsIn(Window);
        return axis == Axis.Horizontal
            ? (window.X - content.X, content.Width - window.Width)
            : (window.Y - content.Y, content.Height - window.Height);
    }
}

/// <summary>Shows which part of a view's content is seen; it takes no pointer.</summary>
public sealed class Scrollbar : Component
{
    /// <summary>The part that stands for the viewport.</summary>
    public RectTransform? Handle { get; set; }

    internal void Show(ScrollView view)
    {
        if (!Handle.IsAlive() || !view.Content.IsAlive()) return;
        var share = Numbers.Clamp01(view.Window.Size.X / MathF.Max(view.Content.Size.X, 1f));
        var start = view.HorizontalNormalizedPosition * (1f - share);
        Handle.AnchorMin = Handle.AnchorMin with { X = start };
        Handle.AnchorMax = Handle.AnchorMax with { X = start + share };
    }
}
