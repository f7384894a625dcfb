using System.Numerics;
using Tindervale.Engine.Platform;

namespace Tindervale.Engine.Hosting;

/// <summary>Simulated input. Positions are in reference units of the picture; each action takes a frame of its own.</summary>
public sealed partial class HeadlessHost
{
    private Vector2 _pointer;

    public void MoveTo(Vector2 place)
    {
        _pointer = place;
        Act(new InputEvent(InputKind.PointerMove, place));
    }

    public void Press(Vector2 place)
    {
        _pointer = place;
        InputFeed.Post(new InputEvent(InputKind.PointerMove, place));
        Act(new InputEvent(InputKind.PointerDown, place));
    }

    public void Release() => Act(new InputEvent(InputKind.PointerUp, _pointer));

    /// <summary>Presses at one place, moves evenly to the other and lets go there.</summary>
    public void Drag(Vector2 from, Vector2 to, double seconds)
    {
        Press(from);
        var frames = Math.Max(1, (int)Math.Ceiling(seconds / UsualFrame));
        for (var i = 1; i <= frames; i++) MoveTo(Vector2.Lerp(from, to, i / (float)frames));
        Release();
    }

    public void Key(Key key)
    {
        Act(new InputEvent(InputKind.KeyDown, Key: key));
        Act(new InputEvent(InputKind.KeyUp, Key: key));
    }

    private void Act(InputEvent input)
    {
        InputFeed.Post(input);
        Step();
    }
}
