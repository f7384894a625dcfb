using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

/// <summary>Refuses the pointer for its own object and all below it; what lies behind is asked next.</summary>
public interface IRaycastFilter
{
    bool Accepts(Vector2 screen, Camera camera);
}

/// <summary>Something on a canvas that is seen, and can be hit by the pointer.</summary>
public abstract class Graphic : Component, IVisual
{
    public Color Color { get; set; } = Color.White;

    /// <summary>Whether the pointer hits it, however transparent it is.</summary>
    public bool RaycastTarget { get; set; } = true;

    /// <summary>The element it fills.</summary>
    public RectTransform Area => Transform as RectTransform
        ?? throw new InvalidOperationException($"{GetType().Name} on '{Name}' needs an object with a RectTransform.");

    public abstract void Draw(Painter painter);

    /// <summary>Whether contents count in units of the world instead of the screen's.</summary>
    private protected bool IsInWorldUnits => Canvas.Of(Transform)?.Root.Mode == CanvasMode.World;
}
