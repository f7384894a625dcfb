/*
 * Forwards opening and closing to the screen service and brings the menu's frame up to date
 * afterwards. Ordinary opens pass through WithoutFooter, which disables the footer before the
 * service is called and then hands the running task to ThenRefresh. Debug opens and closes go to
 * ThenRefresh alone, so they leave the footer as it is until they end. ThenRefresh calls
 * RefreshPolicies on success and failure alike. An overload that delegates to another one here
 * must not wrap the call again.
 */
using Tindervale.Client.UI.Windows;

namespace Tindervale.Client.Menu.Shell;

/// <summary>
/// The ways to open and close windows are those of the <see cref="Client.UI.Windows.ScreenService"/>. While one opens, the footer
/// cannot be used.
/// </summary>
public sealed partial class MenuShell
{
    /// <summary>
    /// Turns a missing screen service into a clear error for the methods below, whereas
    /// RefreshPolicies simply returns when there is none.
    /// </summary>
    private ScreenService Screens => ScreenService ?? throw new InvalidOperationException("MenuShell is not initialized.");

    public Task<WindowHandle> OpenAsync(
        string? windowId, IWindowArgs? args = null, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        WithoutFooter(() => Screens.OpenAsync(windowId, args, cancellationToken, openSource));

    public Task<WindowHandle> OpenAsync(
        Type? windowType, IWindowArgs? args = null, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        WithoutFooter(() => Screens.OpenAsync(windowType, args, cancellationToken, openSource));

    /// <summary>
    /// Uses the overload that takes a Type, which already wraps the open; wrapping here as well
    /// would refresh the frame twice.
    /// </summary>
    public Task<WindowHandle> OpenAsync<TWindow>(
        IWindowArgs? args = null, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow =>
        OpenAsync(typeof(TWindow), args, cancellationToken, openSource);

    public Task<WindowHandle<TResult>> OpenAsync<TResult>(
        string? windowId, CancellationToken cancellationToken = default, WindowOpenSource openSource = WindowOpenSource.Application) =>
        WithoutFooter(() => Screens.OpenAsync<TResult>(windowId, cancellationToken, openSource));

    /// <summary>
    /// Asks the screen service directly, because the overload that takes a Type returns a handle
    /// without a typed result.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenAsync<TWindow, TResult>(
        CancellationToken cancellationToken = default, WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow =>
        WithoutFooter(() => Screens.OpenAsync<TWindow, TResult>(cancellationToken, openSource));

    /// <summary>
    /// Has two type parameters like the overload above; the window id as first argument selects
    /// this one. TArgs is a reference type, so null may be passed for a window without arguments.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenAsync<TArgs, TResult>(
        string? windowId, TArgs? args, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TArgs : class, IWindowArgs =>
        WithoutFooter(() => Screens.OpenAsync<TArgs, TResult>(windowId, args, cancellationToken, openSource));

    /// <summary>
    /// The window is named by TWindow instead of an id, so args is the one value that a caller must
    /// give, though it may be null.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenAsync<TWindow, TArgs, TResult>(
        TArgs? args, CancellationToken cancellationToken = default, WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow
        where TArgs : class, IWindowArgs =>
        WithoutFooter(() => Screens.OpenAsync<TWindow, TArgs, TResult>(args, cancellationToken, openSource));

    // For developers: these also open beside another section or popup that is opening or closing.

    public Task<WindowHandle> OpenDebugAsync(
        string? windowId, IWindowArgs? args = null, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        ThenRefresh(Screens.OpenDebugAsync(windowId, args, ignoreLocks, cancellationToken, openSource));

    public Task<WindowHandle> OpenDebugAsync(
        Type? windowType, IWindowArgs? args = null, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        ThenRefresh(Screens.OpenDebugAsync(windowType, args, ignoreLocks, cancellationToken, openSource));

    /// <summary>
    /// Delegates to the overload that takes a Type, which does the refresh, and passes ignoreLocks
    /// on unchanged.
    /// </summary>
    public Task<WindowHandle> OpenDebugAsync<TWindow>(
        IWindowArgs? args = null, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow =>
        OpenDebugAsync(typeof(TWindow), args, ignoreLocks, cancellationToken, openSource);

    public Task<WindowHandle<TResult>> OpenDebugAsync<TResult>(
        string? windowId, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        ThenRefresh(Screens.OpenDebugAsync<TResult>(windowId, ignoreLocks, cancellationToken, openSource));

    public Task<WindowHandle<TResult>> OpenDebugAsync<TWindow, TResult>(
        bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow =>
        ThenRefresh(Screens.OpenDebugAsync<TWindow, TResult>(ignoreLocks, cancellationToken, openSource));

    public Task<WindowHandle<TResult>> OpenDebugAsync<TArgs, TResult>(
        string? windowId, TArgs? args, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TArgs : class, IWindowArgs =>
        ThenRefresh(Screens.OpenDebugAsync<TArgs, TResult>(windowId, args, ignoreLocks, cancellationToken, openSource));

    /// <summary>
    /// The service call is evaluated before ThenRefresh is entered, so the open has already begun
    /// when the wrapper starts to wait.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenDebugAsync<TWindow, TArgs, TResult>(
        TArgs? args, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow
        where TArgs : class, IWindowArgs =>
        ThenRefresh(Screens.OpenDebugAsync<TWindow, TArgs, TResult>(args, ignoreLocks, cancellationToken, openSource));

    /// <summary>Closes a window. Returns false if it is not open or the screen service is busy.</summary>
    public Task<bool> CloseAsync(
        string? windowId, WindowCloseReason reason = WindowCloseReason.User, object? result = null,
        CancellationToken cancellationToken = default) =>
        ThenRefresh(Screens.CloseAsync(windowId, reason, result, cancellationToken));

    /// <summary>
    /// The refresh also runs when the result is false, so a refused close still leaves the footer
    /// in its proper state.
    /// </summary>
    public Task<bool> CloseTopPopupAsync(
        WindowCloseReason reason = WindowCloseReason.Back, CancellationToken cancellationToken = default) =>
        ThenRefresh(Screens.CloseTopPopupAsync(reason, cancellationToken));

    /// <summary>Disables the footer for an open; the refresh afterwards decides whether it is enabled again.</summary>
    private Task<T> WithoutFooter<T>(Func<Task<T>> open)
    {
        // Comes before open() is called, so that the footer takes no further tap while the window
        // is on its way.
        footerController.SetInteractable(false);
        // Nothing here enables the footer again. RefreshPolicies does so only if no input is held
        // back or locked and no active modal popup is on top.
        return ThenRefresh(open());
    }

    /// <summary>
    /// The returned task ends only after the refresh, so a caller that awaits it finds the frame
    /// already matching the open windows.
    /// </summary>
    private async Task<T> ThenRefresh<T>(Task<T> operation)
    {
        try
        {
            // Has to be awaited here; returning the task itself would run the finally block while
            // the window is still opening.
            return await operation;
        }
        finally
        {
            // An operation may end after the menu is torn down; RefreshPolicies checks for that
            // itself and then does nothing.
            RefreshPolicies();
        }
    }
}
