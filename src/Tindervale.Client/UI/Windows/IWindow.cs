/*
 * The lifecycle contract of a window: an instance is initialized once, takes its arguments before
 * each opening, and shows through its state whether it can be opened or closed.
 */
namespace Tindervale.Client.UI.Windows;

public enum WindowState
{
    Hidden = 0,
    Opening = 1,
    Opened = 2,
    Closing = 3,
    Closed = 4,
    Disposed = 5,
}

public interface IWindow
{
    string Id { get; }

    WindowType Type { get; }

    WindowState State { get; }

    bool IsInitialized { get; }

    void Initialize(WindowRuntimeContext context);

    void ApplyArgs(IWindowArgs? args);

    Task OpenAsync(CancellationToken cancellationToken);

    Task CloseAsync(WindowCloseRequest? closeRequest, CancellationToken cancellationToken);

    void DisposeWindow();
}
