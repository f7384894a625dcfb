using System.Numerics;
using System.Runtime.InteropServices;

namespace Tindervale.Engine.Platform;

public enum InputKind
{
    PointerMove,
    PointerDown,
    PointerUp,

    /// <summary>The pointer was taken away, as by a lost focus: a release that clicks nothing.</summary>
    PointerCancel,
    Wheel,
    KeyDown,
    KeyUp,
    Text,
}

/// <summary>The keys that mean something to the game or to its developer windows.</summary>
public enum Key
{
    None,
    Escape,
    Enter,
    Tab,
    Backspace,
    Delete,
    Insert,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    PageUp,
    PageDown,
    Space,
    Control,
    Shift,
    Alt,
    A,
    C,
    V,
    X,
    Y,
    Z,
}

/// <summary>
/// Something the player did. <see cref="Position"/> is in reference units of the picture, origin lower left; for the wheel
/// it holds the notches turned, right and up.
/// </summary>
public readonly record struct InputEvent(InputKind Kind, Vector2 Position = default, Key Key = Key.None, string? Text = null);

/// <summary>
/// Hands the player's input to the frame. The host posts it as it comes; each frame gets what came since the last, up to
/// the second change of the pointer's button, so that not even the quickest tap is missed by code that polls.
/// </summary>
public static class InputFeed
{
    private static readonly Queue<InputEvent> s_waiting = new();
    private static readonly List<InputEvent> s_frame = [];

    /// <summary>The input of this frame, in order.</summary>
    public static ReadOnlySpan<InputEvent> Events => CollectionsMarshal.AsSpan(s_frame);

    public static void Post(InputEvent input) => s_waiting.Enqueue(input);

    internal static void BeginFrame()
    {
        s_frame.Clear();
        var hasButtonChanged = false;
        while (s_waiting.TryPeek(out var next))
        {
            if (next.Kind is InputKind.PointerDown or InputKind.PointerUp or InputKind.PointerCancel)
            {
                if (hasButtonChanged) break;
                hasButtonChanged = true;
            }

            s_frame.Add(s_waiting.Dequeue());
        }
    }

    internal static void Reset()
    {
        s_waiting.Clear();
        s_frame.Clear();
    }
}
