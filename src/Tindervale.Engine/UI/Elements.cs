using System.Numerics;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

public enum Edge
{
    Top,
    Bottom,
    Left,
    Right,
}

/// <summary>
/// Builds elements as they nest. A template reads like the window it makes:
/// <code>
/// Element("Settings").Fill().Holds(
///     Element("Panel").At(Alignment.Center, 1100, 900).With&lt;Image&gt;(i => i.Sprite = panel).Holds(
///         Element("Title").Along(Edge.Top, 160).With&lt;TextLabel&gt;(t => t.Text = "Settings"),
///         Element("Close").At(Alignment.UpperRight, 120, 120, -24, -24).With(out Button close)))
/// </code>
/// </summary>
public static class Elements
{
    /// <summary>An element in the middle of what will hold it, 100 by 100 until it is placed.</summary>
    public static RectTransform Element(string name)
    {
        var element = (RectTransform)SceneObject.Create<RectTransform>(name).Transform;
        element.ExtraSize = new Vector2(100f);
        return element;
    }

    extension(RectTransform element)
    {
        /// <summary>Puts the element, by the same point of its own, at a point of its parent, and moves it from there.</summary>
        public RectTransform At(Alignment point, float width, float height, float x = 0f, float y = 0f)
        {
            element.AnchorMin = element.AnchorMax = element.Pivot = point.Point;
            element.ExtraSize = new Vector2(width, height);
            element.AnchoredPosition = new Vector2(x, y);
            return element;
        }

        /// <summary>Covers the parent, less a margin.</summary>
        public RectTransform Fill(Padding margin = default)
        {
            element.Stretch();
            element.InsetLow = new Vector2(margin.Left, margin.Bottom);
            element.InsetHigh = new Vector2(-margin.Right, -margin.Top);
            return element;
        }

        /// <summary>Lies along an edge of the parent from end to end.</summary>
        /// <param name="thickness">Its height, or its width at the left and right edge.</param>
        /// <param name="distance">From the edge.</param>
        /// <param name="margin">Free room at both ends.</param>
        public RectTransform Along(Edge edge, float thickness, float distance = 0f, float margin = 0f)
        {
            var isLying = edge is Edge.Top or Edge.Bottom;
            var side = edge is Edge.Top or Edge.Right ? 1f : 0f;
            var inwards = side > 0f ? -distance : distance;
            element.AnchorMin = isLying ? new Vector2(0f, side) : new Vector2(side, 0f);
            element.AnchorMax = isLying ? new Vector2(1f, side) : new Vector2(side, 1f);
            element.Pivot = isLying ? new Vector2(0.5f, side) : new Vector2(side, 0.5f);
            element.ExtraSize = isLying ? new Vector2(-2f * margin, thickness) : new Vector2(thickness, -2f * margin);
            element.AnchoredPosition = isLying ? new Vector2(0f, inwards) : new Vector2(inwards, 0f);
            return element;
        }

        /// <summary>Adds a component.</summary>
        public RectTransform With<T>(Action<T>? configure = null) where T : Component, new()
        {
            element.Object.Add(configure);
            return element;
        }

        /// <summary>Adds a component and outputs it, for the view that works with it.</summary>
        public RectTransform With<T>(out T component, Action<T>? configure = null) where T : Component, new()
        {
            component = element.Object.Add(configure);
            return element;
        }

        /// <summary>Stores the element in a variable.</summary>
        public RectTransform As(out RectTransform named) => named = element;

        /// <summary>Puts others into the element, the first one lowest.</summary>
        public RectTransform Holds(params ReadOnlySpan<RectTransform> children)
        {
            foreach (var child in children) child.SetParent(element);
            return element;
        }

        /// <summary>Switches the element off until the game needs it.</summary>
        public RectTransform Off()
        {
            element.Object.SetActive(false);
            return element;
        }
    }
}
