using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

/// <summary>An element's minimum, preferred and flexible size.</summary>
internal record struct Wish(float Min, float Preferred, float Flexible)
{
    public Wish(float size) : this(size, size, 0f)
    {
    }

    public static Wish operator +(Wish a, Wish b) => new(a.Min + b.Min, a.Preferred + b.Preferred, a.Flexible + b.Flexible);

    public static Wish Larger(Wish a, Wish b) =>
        new(MathF.Max(a.Min, b.Min), MathF.Max(a.Preferred, b.Preferred), MathF.Max(a.Flexible, b.Flexible));
}

/// <summary>A component whose contents have a size of their own, such as a text or a picture.</summary>
public interface ISized
{
    /// <summary>The height may depend on the width that the rectangle has by then.</summary>
    float PreferredSize(Axis axis);
}

/// <summary>
/// Brings groups and fitters up to date: by itself once a frame, or at once by the calls here. Only what became dirty is
/// looked at, widths before heights.
/// </summary>
public static class Layout
{
    private static readonly List<RectTransform> s_dirty = [];

    private static RectTransform? s_arranged;

    /// <summary>Marks the element and the groups above it for layout before the next frame is drawn.</summary>
    public static void MarkDirty(RectTransform rect)
    {
        if (rect.Group is null && rect.Fitter is null && (rect.Parent as RectTransform)?.Group is null) return;
        var top = TopOf(rect);
        if (top.IsLayoutDirty || top == s_arranged) return;
        top.IsLayoutDirty = true;
        s_dirty.Add(top);
    }

    /// <summary>Sizes and positions at and below the element are final when this returns.</summary>
    public static void RebuildNow(RectTransform rect)
    {
        MarkDirty(rect);
        Settle();
    }

    /// <summary>Puts every canvas in its place and arranges all that is dirty.</summary>
    public static void UpdateCanvases()
    {
        Canvas.FollowCameras();
        Settle();
    }

    /// <summary>The height that the element would like to have in its present width.</summary>
    public static float PreferredHeight(RectTransform rect)
    {
        Settle();
        return WishOf(rect, Axis.Vertical).Preferred;
    }

    internal static void MarkDirty(Transform transform)
    {
        if (transform is RectTransform rect) MarkDirty(rect);
    }

    internal static void Settle()
    {
        if (s_arranged is not null) return;
        const int most = 10_000;
        for (var i = 0; i < s_dirty.Count; i++)
        {
            var rect = s_dirty[i];
            rect.IsLayoutDirty = false;

            // An inactive element is marked dirty again when it is activated.
            if (rect.IsDestroyed || !rect.Object.ActiveInHierarchy) continue;
            Arrange(TopOf(rect));
            if (i < most) continue;
            Log.Error($"The layout of '{rect.Name}' does not come to rest.", rect);
            break;
        }

        foreach (var rect in s_dirty) rect.IsLayoutDirty = false;
        s_dirty.Clear();
    }

    internal static Wish WishOf(RectTransform rect, Axis axis)
    {
        var wish = rect.Group?.Measure(axis) ?? default;
        var hints = default(LayoutHints);
        for (var i = 0; i < rect.Object.ComponentCount; i++)
        {
            var component = rect.Object.ComponentAt(i);
            if (!component.Enabled) continue;
            if (component is ISized sized) wish.Preferred = MathF.Max(wish.Preferred, sized.PreferredSize(axis));
            else if (component is LayoutHints found) hints = found;
        }

        hints?.Apply(axis, ref wish);
        wish.Preferred = MathF.Max(wish.Preferred, wish.Min);
        return wish;
    }

    /// <summary>The size of an element whose group does not set it.</summary>
    internal static float OwnSize(RectTransform rect, Axis axis) =>
        rect.Fitter is { } fitter && fitter.Fits(axis) ? WishOf(rect, axis).Preferred
        : axis == Axis.Horizontal ? rect.Size.X : rect.Size.Y;

    /// <summary>Continues the layout in a child that its group has just placed.</summary>
    internal static void Descend(RectTransform rect, Axis axis)
    {
        rect.Fitter?.Apply(axis);
        rect.Group?.Arrange(axis);
    }

    /// <summary>The layout step of a frame. Scroll views need final sizes, and may bring new rows into sight.</summary>
    internal static void Run()
    {
        UpdateCanvases();
        ScrollView.KeepAllInside();
        Settle();
    }

    internal static void Reset() => s_dirty.Clear();

    private static RectTransform TopOf(RectTransform rect)
    {
        while (rect.Parent is RectTransform { Group: not null } above) rect = above;
        return rect;
    }

    private static void Arrange(RectTransform top)
    {
        s_arranged = top;
        try
        {
            Descend(top, Axis.Horizontal);
            Descend(top, Axis.Vertical);
        }
        catch (Exception e)
        {
            Log.Exception(e, top);
        }
        finally
        {
            s_arranged = null;
        }
    }
}
