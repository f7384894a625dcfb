/*
 * Small components that write down, in words a test can compare, which pointer handlers were
 * called on them and in what order. Their handlers go through Note, which adds the object's name
 * and the event to Calls and then runs Then.
 */
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Engine.Tests.UI;

/// <summary>Writes down the pointer events that reach its object, as "name.event".</summary>
public abstract class Witness : Component
{
    public List<string> Calls { get; set; } = [];

    public Action<string>? Then { get; set; }

    protected void Note(string what)
    {
        Calls.Add($"{Name}.{what}");
        // Then runs after the entry is in Calls, so a callback already finds the event that set it
        // off.
        Then?.Invoke(what);
    }
}

public sealed class DownUp : Witness, IPointerDown, IPointerUp
{
    public void OnPointerDown(PointerEvent e) => Note("down");

    public void OnPointerUp(PointerEvent e) => Note("up");
}

public sealed class Click : Witness, IPointerClick
{
    public void OnPointerClick(PointerEvent e) => Note("click");
}

public sealed class Drag : Witness, IPotentialDrag, IBeginDrag, IDrag, IEndDrag
{
    public void OnPotentialDrag(PointerEvent e) => Note("potential");

    public void OnBeginDrag(PointerEvent e) => Note("begin");

    /// <summary>
    /// The sign is kept and the fraction is rounded away: a move of 5 is noted as "drag+5", -3 as
    /// "drag-3" and 0 as "drag+0".
    /// </summary>
    public void OnDrag(PointerEvent e) => Note($"drag{e.Delta.X:+0;-0}");

    public void OnEndDrag(PointerEvent e) => Note("end");
}

/// <summary>Handles the start and end of drags without being the drag target.</summary>
public sealed class DragEnds : Witness, IBeginDrag, IEndDrag
{
    public void OnBeginDrag(PointerEvent e) => Note("begins");

    public void OnEndDrag(PointerEvent e) => Note("ends");
}
