using Tindervale.Engine.Platform;

namespace Tindervale.Engine.UI;

/// <summary>Keys that the game itself handles.</summary>
public static class Input
{
    private static readonly CallList s_back = new();

    /// <summary>Raised when the player presses Escape to leave what is open.</summary>
    public static event Action Back
    {
        add => s_back.Add(value);
        remove => s_back.Remove(value);
    }

    internal static void ReadKeys()
    {
        foreach (var input in InputFeed.Events)
        {
            if (input is { Kind: InputKind.KeyDown, Key: Key.Escape }) s_back.Call();
        }
    }

    internal static void Reset() => s_back.Clear();
}
