using System.Numerics;
using Tindervale.Engine.Drawing;

namespace Tindervale.Engine.UI;

public enum PointerButton
{
    Left,
}

/// <summary>One press of the pointer from its start to its end. Handlers may keep it: it is updated in place.</summary>
public sealed class PointerEvent
{
    /// <summary>Where the pointer is, in reference units of the screen.</summary>
    public Vector2 Position { get; set; }

    public Vector2 PressPosition { get; set; }

    /// <summary>How far the pointer has come since the last event of this press.</summary>
    public Vector2 Delta { get; set; }

    public PointerButton Button { get; set; }

    /// <summary>The camera that showed the pressed element.</summary>
    public Camera? PressCamera { get; set; }
}

/// <summary>Receives the press, before it is known whether it becomes a drag.</summary>
public interface IPotentialDrag
{
    void OnPotentialDrag(PointerEvent e);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent e);
}

/// <summary>Makes its object the one that is dragged; the other drag events go to the same object.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent e);
}

public interface IEndDrag
{
    void OnEndDrag(PointerEvent e);
}

/// <summary>Receives the release, on the object that received the press.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}

public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

/// <summary>Receives wheel movement over the object.</summary>
public interface IWheel
{
    /// <param name="steps">Right and up; a notch of the wheel is several steps.</param>
    /// <param name="e">A temporary event that has only a position.</param>
    void OnWheel(PointerEvent e, Vector2 steps);
}
