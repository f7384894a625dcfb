using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

public enum Axis
{
    Horizontal,
    Vertical,
}

/// <summary>
/// A rectangle that is fastened to that of its parent: its edges keep their distance from two anchor points, which are
/// given in shares of the parent. Its transform stands in its pivot. Objects made below it get such a transform too.
/// </summary>
public sealed class RectTransform : Transform
{
    private static readonly Vector2 s_middle = new(0.5f);

    private Vector2 _anchorMin = s_middle;
    private Vector2 _anchorMax = s_middle;
    private Vector2 _pivot = s_middle;
    private Vector2 _anchoredPosition;
    private Vector2 _extraSize;
    private float _z;

    // Whether the rectangle must be recomputed from its parent's. If so, all rectangles below are stale too.
    private bool _isStale = true;
    private Vector2 _anchorSpan;
    private Vector2 _anchorPoint;

    /// <summary>Where the lower left corner is fastened, in shares of the parent.</summary>
    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => ChangeFrame(ref _anchorMin, value);
    }

    /// <summary>Where the upper right corner is fastened.</summary>
    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => ChangeFrame(ref _anchorMax, value);
    }

    /// <summary>The point that positions, turns and scales refer to, in shares of the rectangle.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set => ChangeFrame(ref _pivot, value);
    }

    /// <summary>Where the pivot stands, seen from its place between the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set
        {
            if (_anchoredPosition == value) return;
            _anchoredPosition = value;
            MarkMoved();
        }
    }

    /// <summary>How much larger the rectangle is than the distance of its anchors: its size, if they are one point.</summary>
    public Vector2 ExtraSize
    {
        get => _extraSize;
        set => ChangeFrame(ref _extraSize, value);
    }

    /// <summary>The lower left corner, seen from its anchor.</summary>
    public Vector2 InsetLow
    {
        get => _anchoredPosition - _extraSize * _pivot;
        set => SetInsets(value, InsetHigh);
    }

    /// <summary>The upper right corner, seen from its anchor.</summary>
    public Vector2 InsetHigh
    {
        get => _anchoredPosition + _extraSize * (Vector2.One - _pivot);
        set => SetInsets(InsetLow, value);
    }

    public Vector2 Size
    {
        get
        {
            Renew();
            return _anchorSpan + _extraSize;
        }
    }

    /// <summary>The rectangle as seen from its pivot.</summary>
    public Rect Rect
    {
        get
        {
            var size = Size;
            return new Rect(-_pivot * size, size);
        }
    }

    /// <summary>Where the middle of the rectangle stands in the world, wherever the pivot is.</summary>
    public Vector3 WorldCenter => ToWorld(new Vector3(Rect.Center, 0f));

    public override Vector3 LocalPosition
    {
        get
        {
            Renew();
            return new Vector3(_anchorPoint + _anchoredPosition, _z);
        }
        set
        {
            Renew();
            AnchoredPosition = new Vector2(value.X, value.Y) - _anchorPoint;
            if (_z == value.Z) return;
            _z = value.Z;
            MarkMoved();
        }
    }

    /// <summary>What arranges the children, if anything does.</summary>
    internal LayoutGroup? Group { get; set; }

    /// <summary>What gives the rectangle its own size, if anything does.</summary>
    internal ContentSizeFitter? Fitter { get; set; }

    internal bool IsLayoutDirty { get; set; }

    /// <summary>Sets the width or height and leaves the anchors where they are.</summary>
    public void SetSize(Axis axis, float value)
    {
        Renew();
        ExtraSize = axis == Axis.Horizontal
            ? _extraSize with { X = value - _anchorSpan.X }
            : _extraSize with { Y = value - _anchorSpan.Y };
    }

    /// <summary>Covers the parent exactly.</summary>
    public void Stretch()
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        ExtraSize = AnchoredPosition = Vector2.Zero;
    }

    /// <summary>The corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void WorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = ToWorld(new Vector3(rect.X, rect.Y, 0f));
        corners[1] = ToWorld(new Vector3(rect.X, rect.MaxY, 0f));
        corners[2] = ToWorld(new Vector3(rect.MaxX, rect.MaxY, 0f));
        corners[3] = ToWorld(new Vector3(rect.MaxX, rect.Y, 0f));
    }

    /// <summary>Whether a point of the screen lies on the rectangle, as shown by the camera or else the active scene's.</summary>
    public bool Contains(Vector2 screen, Camera? camera = null) => TryScreenToLocal(screen, camera, out var local) && Rect.Contains(local);

    /// <summary>Finds a point of the screen in this transform's space. Returns false without a camera.</summary>
    public bool TryScreenToLocal(Vector2 screen, Camera? camera, out Vector2 local)
    {
        local = default;
        if ((camera.IsAlive() ? camera : Camera.Main) is not { } eye) return false;
        var world = eye.ToWorld(screen, 0f);
        local = ToLocal(new Vector2(world.X, world.Y));
        return true;
    }

    /// <summary>The smallest upright rectangle around this one in the space of another transform.</summary>
    public Rect BoundsIn(Transform other) => Rect.Transform(Matrix * other.InverseMatrix);

    protected internal override Transform CreateForChild() => new RectTransform();

    protected override void OnAncestorsChanged()
    {
        MarkStale();
        Layout.MarkDirty(this);
    }

    protected override void OnChildrenChanged()
    {
        if (Group is not null || Fitter is not null) Layout.MarkDirty(this);
    }

    private void ChangeFrame(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        MarkStale();
        Layout.MarkDirty(this);
    }

    private void SetInsets(Vector2 low, Vector2 high)
    {
        ExtraSize = high - low;
        AnchoredPosition = low + _extraSize * _pivot;
    }

    private void MarkStale()
    {
        if (_isStale) return;
        _isStale = true;
        MarkMoved();
        if (Group is not null) Layout.MarkDirty(this);
        for (var i = 0; i < ChildCount; i++) (ChildAt(i) as RectTransform)?.MarkStale();
    }

    private void Renew()
    {
        if (!_isStale) return;
        var area = (Parent as RectTransform)?.Rect ?? default;
        var low = area.Min + _anchorMin * area.Size;
        _anchorSpan = (_anchorMax - _anchorMin) * area.Size;
        _anchorPoint = low + _anchorSpan * _pivot;
        _isStale = false;
    }
}
