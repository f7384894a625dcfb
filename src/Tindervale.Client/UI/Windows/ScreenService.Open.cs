/*
 * Offers the public ways to open a window, all of them thin wrappers around one private OpenAsync.
 * Each wrapper turns its id or view type into a Target through ById or ByType and chooses the
 * plain or the typed handle. The private method does the rest: locking, creating or reusing the
 * window, and running its opening steps. The debug variants pass on their ignoreLocks flag where
 * the others pass false. A change in behaviour therefore belongs in the private method, and a new
 * parameter has to go through every wrapper.
 */
namespace Tindervale.Client.UI.Windows;

/// <summary>
/// The ways to open a window: by id or by the type of its view, with or without arguments, and with or without a typed
/// result. Each task completes when the window has opened; the handle it returns completes when the window closes.
/// </summary>
public sealed partial class ScreenService
{
    /// <summary>
    /// An unknown or blank id does not throw: the returned handle is already completed with reason
    /// Error. A failure during the opening itself, in contrast, is thrown from the task.
    /// </summary>
    public Task<WindowHandle> OpenAsync(
        string? windowId, IWindowArgs? args = null, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        OpenAsync<WindowHandle>(ById(windowId), args, false, cancellationToken, openSource);

    /// <summary>
    /// The type is looked up exactly, so asking for a base class does not find a window derived
    /// from it.
    /// </summary>
    public Task<WindowHandle> OpenAsync(
        Type? windowType, IWindowArgs? args = null, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        OpenAsync<WindowHandle>(ByType(windowType), args, false, cancellationToken, openSource);

    /// <summary>
    /// The constraint rejects unrelated types at compile time, whereas the Type overload treats
    /// them as unknown at run time. BaseWindow itself passes the constraint but is not resolved.
    /// </summary>
    public Task<WindowHandle> OpenAsync<TWindow>(
        IWindowArgs? args = null, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow =>
        OpenAsync<WindowHandle>(ByType(typeof(TWindow)), args, false, cancellationToken, openSource);

    /// <summary>
    /// TResult chooses the type of the handle and is not checked against the window. If the window
    /// is already open with a handle of another type, the caller gets one completed with reason
    /// None while the window stays open.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenAsync<TResult>(
        string? windowId, CancellationToken cancellationToken = default, WindowOpenSource openSource = WindowOpenSource.Application) =>
        OpenAsync<WindowHandle<TResult>>(ById(windowId), null, false, cancellationToken, openSource);

    /// <summary>
    /// TArgs is not checked against the window either: the presenter receives null for arguments of
    /// another type.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenAsync<TArgs, TResult>(
        string? windowId, TArgs? args, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TArgs : class, IWindowArgs =>
        OpenAsync<WindowHandle<TResult>>(ById(windowId), args, false, cancellationToken, openSource);

    /// <summary>
    /// The single type argument is the result here; in the overload without an id or type parameter
    /// it is the window.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenAsync<TResult>(
        Type? windowType, CancellationToken cancellationToken = default, WindowOpenSource openSource = WindowOpenSource.Application) =>
        OpenAsync<WindowHandle<TResult>>(ByType(windowType), null, false, cancellationToken, openSource);

    /// <summary>
    /// If the window is already opening or open, the arguments are not applied to it and the caller
    /// just gets its handle.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenAsync<TArgs, TResult>(
        Type? windowType, TArgs? args, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TArgs : class, IWindowArgs =>
        OpenAsync<WindowHandle<TResult>>(ByType(windowType), args, false, cancellationToken, openSource);

    /// <summary>
    /// Nothing in the parameters names the types, so both must be written out.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenAsync<TWindow, TResult>(
        CancellationToken cancellationToken = default, WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow =>
        OpenAsync<WindowHandle<TResult>>(ByType(typeof(TWindow)), null, false, cancellationToken, openSource);

    /// <summary>
    /// The arguments have no default here; pass null or use the overload without TArgs to open
    /// without them.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenAsync<TWindow, TArgs, TResult>(
        TArgs? args, CancellationToken cancellationToken = default, WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow
        where TArgs : class, IWindowArgs =>
        OpenAsync<WindowHandle<TResult>>(ByType(typeof(TWindow)), args, false, cancellationToken, openSource);

    // For developers: these also open beside another section or popup that is opening or closing.

    public Task<WindowHandle> OpenDebugAsync(
        string? windowId, IWindowArgs? args = null, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        OpenAsync<WindowHandle>(ById(windowId), args, ignoreLocks, cancellationToken, openSource);

    /// <summary>
    /// With ignoreLocks false this behaves exactly like the matching OpenAsync.
    /// </summary>
    public Task<WindowHandle> OpenDebugAsync(
        Type? windowType, IWindowArgs? args = null, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        OpenAsync<WindowHandle>(ByType(windowType), args, ignoreLocks, cancellationToken, openSource);

    /// <summary>
    /// If the operation is refused in spite of the flag, nothing is thrown: the caller gets the
    /// window's pending or current handle, or a completed one.
    /// </summary>
    public Task<WindowHandle> OpenDebugAsync<TWindow>(
        IWindowArgs? args = null, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow =>
        OpenAsync<WindowHandle>(ByType(typeof(TWindow)), args, ignoreLocks, cancellationToken, openSource);

    /// <summary>
    /// The flag stands before the token, so positional calls cannot be moved between this and
    /// OpenAsync by changing the name alone.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenDebugAsync<TResult>(
        string? windowId, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        OpenAsync<WindowHandle<TResult>>(ById(windowId), null, ignoreLocks, cancellationToken, openSource);

    /// <summary>
    /// Ignoring the locks makes no second copy of a registered window that is opening or open; its
    /// present handle is used.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenDebugAsync<TArgs, TResult>(
        string? windowId, TArgs? args, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TArgs : class, IWindowArgs =>
        OpenAsync<WindowHandle<TResult>>(ById(windowId), args, ignoreLocks, cancellationToken, openSource);

    /// <summary>
    /// The flag does not keep other windows open: a section that is not the active one still closes
    /// the popups and the active section first.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenDebugAsync<TResult>(
        Type? windowType, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application) =>
        OpenAsync<WindowHandle<TResult>>(ByType(windowType), null, ignoreLocks, cancellationToken, openSource);

    public Task<WindowHandle<TResult>> OpenDebugAsync<TArgs, TResult>(
        Type? windowType, TArgs? args, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TArgs : class, IWindowArgs =>
        OpenAsync<WindowHandle<TResult>>(ByType(windowType), args, ignoreLocks, cancellationToken, openSource);

    /// <summary>
    /// The caller gets a handle for the result, not the window instance.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenDebugAsync<TWindow, TResult>(
        bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow =>
        OpenAsync<WindowHandle<TResult>>(ByType(typeof(TWindow)), null, ignoreLocks, cancellationToken, openSource);

    /// <summary>
    /// The type arguments are window, arguments and result, in this order.
    /// </summary>
    public Task<WindowHandle<TResult>> OpenDebugAsync<TWindow, TArgs, TResult>(
        TArgs? args, bool ignoreLocks = true, CancellationToken cancellationToken = default,
        WindowOpenSource openSource = WindowOpenSource.Application)
        where TWindow : BaseWindow
        where TArgs : class, IWindowArgs =>
        OpenAsync<WindowHandle<TResult>>(ByType(typeof(TWindow)), args, ignoreLocks, cancellationToken, openSource);
}
