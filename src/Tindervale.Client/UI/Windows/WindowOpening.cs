using Tindervale.Engine.Tasks;

namespace Tindervale.Client.UI.Windows;

/// <summary>Opens windows for callers that subscribe to the view while it is open.</summary>
public static class WindowOpening
{
    /// <summary>
    /// Waits for the stack lock, which would refuse the open, then opens a window. Returns null if it was closed again while
    /// opening.
    /// </summary>
    /// <param name="bind">
    /// Subscribes to the window. Also called while it is still opening, since the player may press something at once.
    /// </param>
    /// <param name="failure">The error's text if the window cannot open.</param>
    public static Task<WindowHandle?> OpenForOwnerAsync<TWindow>(
        this ScreenService service, IWindowArgs? args, Action<TWindow> bind, string? failure = null, CancellationToken cancellation = default)
        where TWindow : BaseWindow => OpenAsync(
        service, typeof(TWindow).Name, () => service.OpenAsync<TWindow>(args, cancellation),
        () => service.TryGetWindow<TWindow>(out var window) ? window : null, bind, failure, cancellation);

    /// <inheritdoc cref="OpenForOwnerAsync{TWindow}"/>
    public static Task<WindowHandle?> OpenForOwnerAsync(
        this ScreenService service, string windowId, IWindowArgs? args, Action<BaseWindow> bind, string? failure = null,
        CancellationToken cancellation = default) => OpenAsync(
        service, windowId, () => service.OpenAsync(windowId, args, cancellation),
        () => service.TryGetWindow(windowId, out var window) ? window : null, bind, failure, cancellation);

    private static async Task<WindowHandle?> OpenAsync<TWindow>(
        ScreenService service, string name, Func<Task<WindowHandle>> open, Func<TWindow?> find, Action<TWindow> bind, string? failure,
        CancellationToken cancellation) where TWindow : BaseWindow
    {
        while (service.IsInputLocked) await Frames.NextUpdate(cancellation);
        failure ??= $"Failed to open {name}.";
        WindowHandle handle;
        try
        {
            var opening = open();
            if (find() is { } early) bind(early);
            handle = await opening;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            throw new InvalidOperationException(failure, e);
        }

        if (handle.Error is { } error) throw new InvalidOperationException(failure, error);
        if (handle.IsCompleted) return null;
        bind(find() ?? throw new InvalidOperationException($"Opened {name} could not be resolved."));
        return handle;
    }
}
