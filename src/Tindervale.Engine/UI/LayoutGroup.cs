using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

[Flags]
public enum Axes
{
    None = 0,
    Width = 1,
    Height = 2,
    Both = Width | Height,
}

/// <summary>Free room at the four sides.</summary>
public readonly record struct Padding(float Left, float Bottom, float Right, float Top)
{
    public Padding(float all) : this(all, all, all, all)
    {
    }

    public Padding(float horizontal, float vertical) : this(horizontal, vertical, horizontal, vertical)
    {
    }

    public static implicit operator Padding(float all) => new(all);

    /// <summary>The padding on the side where the axis starts: left or top.</summary>
    internal float Before(Axis axis) => axis == Axis.Horizontal ? Left : Top;

    internal float Sum(Axis axis) => axis == Axis.Horizontal ? Left + Right : Bottom + Top;
}

/// <summary>
/// Lines up the active children, from the left or from the top. It fastens them to its upper left corner; their positions
/// are the group's from then on.
/// </summary>
public abstract class LayoutGroup : Component
{
    private readonly List<RectTransform> _children = [];
    private readonly List<Wish> _wishes = [];

    private protected LayoutGroup()
    {
    }

    public Padding Padding { get; set => Change(ref field, value); }

    public float Spacing { get; set => Change(ref field, value); }

    /// <summary>Where the children stand in room that they do not fill.</summary>
    public Alignment Alignment { get; set => Change(ref field, value); } = Alignment.UpperLeft;

    /// <summary>The axes on which the group sets its children to their preferred size; on others they keep their own.</summary>
    public Axes Control { get; set => Change(ref field, value); }

    /// <summary>The directions in which the children share out all of the room.</summary>
    public Axes Expand { get; set => Change(ref field, value); }

    private protected abstract Axis Direction { get; }

    private RectTransform Area => (RectTransform)Transform;

    protected override void OnEnable()
    {
        Area.Group = this;
        Layout.MarkDirty(Area);
    }

    protected override void OnDisable()
    {
        if (Area.Group == this) Area.Group = null;
        Layout.MarkDirty(Area);
    }

    internal static bool IsPassedOver(RectTransform child) => child.Object.Get<LayoutHints>() is { Enabled: true, Ignore: true };

    internal bool Controls(Axis axis) => (Control & axis.Flag) != 0;

    /// <summary>What the group needs for all its children.</summary>
    internal Wish Measure(Axis axis)
    {
        Gather(axis);
        var all = default(Wish);
        foreach (var wish in _wishes)
        {
            if (axis == Direction) all += wish;
            else all = Wish.Larger(all, wish);
        }

        var rest = Padding.Sum(axis) + (axis == Direction ? GapSum : 0f);
        return all with { Min = all.Min + rest, Preferred = all.Preferred + rest };
    }

    internal void Arrange(Axis axis)
    {
        Gather(axis);
        var room = (axis == Axis.Horizontal ? Area.Size.X : Area.Size.Y) - Padding.Sum(axis);
        if (axis == Direction) LineUp(axis, room - GapSum);
        else
        {
            for (var i = 0; i < _children.Count; i++)
            {
                var wish = _wishes[i];
                var slot = wish.Flexible > 0f ? room : Math.Clamp(room, wish.Min, MathF.Max(wish.Min, wish.Preferred));
                Place(_children[i], axis, Padding.Before(axis) + (room - slot) * Alignment.Share(axis), slot);
            }
        }

        for (var i = 0; i < _children.Count; i++) Layout.Descend(_children[i], axis);

        // A child that the group ignores may still be a group itself.
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.ChildAt(i) is RectTransform child && child.Object.ActiveSelf && IsPassedOver(child)) Layout.Descend(child, axis);
        }
    }

    private float GapSum => Spacing * Math.Max(_children.Count - 1, 0);

    private void LineUp(Axis axis, float room)
    {
        var all = default(Wish);
        foreach (var wish in _wishes) all += wish;
        var spare = MathF.Max(room - all.Preferred, 0f);

        // In too little room all shrink alike, from what they would like towards what they need.
        var shrink = all.Preferred > all.Min ? Numbers.Clamp01((room - all.Min) / (all.Preferred - all.Min)) : 1f;
        var place = Padding.Before(axis) + (all.Flexible > 0f ? 0f : spare * Alignment.Share(axis));
        for (var i = 0; i < _children.Count; i++)
        {
            var wish = _wishes[i];
            var slot = wish.Min + (wish.Preferred - wish.Min) * shrink;
            if (all.Flexible > 0f) slot += spare * wish.Flexible / all.Flexible;
            Place(_children[i], axis, place, slot);
            place += slot + Spacing;
        }
    }

    /// <summary>Puts a child into its slot, which begins at a distance from the left or upper edge.</summary>
    private void Place(RectTransform child, Axis axis, float start, float slot)
    {
        var size = Controls(axis) ? slot : Layout.OwnSize(child, axis);
        start += (slot - size) * Alignment.Share(axis);
        if (axis == Axis.Horizontal)
        {
            child.AnchorMin = child.AnchorMin with { X = 0f };
            child.AnchorMax = child.AnchorMax with { X = 0f };
            child.ExtraSize = child.ExtraSize with { X = size };
            child.AnchoredPosition = child.AnchoredPosition with { X = start + size * child.Pivot.X };
        }
        else
        {
            child.AnchorMin = child.AnchorMin with { Y = 1f };
            child.AnchorMax = child.AnchorMax with { Y = 1f };
            child.ExtraSize = child.ExtraSize with { Y = size };
            child.AnchoredPosition = child.AnchoredPosition with { Y = -start - size * (1f - child.Pivot.Y) };
        }
    }

    private void Gather(Axis axis)
    {
        _children.Clear();
        _wishes.Clear();
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.ChildAt(i) is not RectTransform child || !child.Object.ActiveSelf) continue;
            if (IsPassedOver(child)) continue;
            var wish = Controls(axis) ? Layout.WishOf(child, axis) : new Wish(Layout.OwnSize(child, axis));
            if ((Expand & axis.Flag) != 0) wish.Flexible = MathF.Max(wish.Flexible, 1f);
            _children.Add(child);
            _wishes.Add(wish);
        }
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActiveAndEnabled) Layout.MarkDirty(Area);
    }
}

/// <summary>Children side by side, from left to right.</summary>
public sealed class HorizontalGroup : LayoutGroup
{
    private protected override Axis Direction => Axis.Horizontal;
}

/// <summary>Children one below the other, from the top.</summary>
public sealed class VerticalGroup : LayoutGroup
{
    private protected override Axis Direction => Axis.Vertical;
}
