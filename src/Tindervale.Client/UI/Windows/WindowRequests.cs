namespace Tindervale.Client.UI.Windows;

public enum WindowCloseReason
{
    /// <summary>Nothing was opened, or the request gave no reason.</summary>
    None = 0,

    /// <summary>The player's choice in the window.</summary>
    User = 1,

    /// <summary>The player dismissed the window.</summary>
    Back = 2,

    /// <summary>The player is sent elsewhere.</summary>
    Redirect = 3,
    SceneUnloaded = 4,
    Error = 5,
}

/// <summary>Who asked for a window.</summary>
public enum WindowOpenSource
{
    Application = 0,
    UserAction = 1,
}

/// <summary>Marks what a window is opened with. Each window that takes any has a class of its own for it.</summary>
public interface IWindowArgs;

public sealed class EmptyWindowArgs : IWindowArgs
{
    public static readonly EmptyWindowArgs Instance = new();
}

public sealed class WindowOpenRequest(WindowRuntimeContext context, IWindowArgs? args, WindowOpenSource source)
{
    public WindowRuntimeContext Context { get; } = context;

    public IWindowArgs? Args { get; } = args;

    public WindowOpenSource Source { get; } = source;
}

public sealed class WindowCloseRequest(WindowCloseReason reason, object? result = null)
{
    public WindowCloseReason Reason { get; } = reason;

    public object? Result { get; } = result;
}
