/*
 * Carries the lifecycle steps of a window to a typed presenter that is made on demand. Initialize
 * has to come first: it settles the window and has the factory build the presenter, and until then
 * the steps complete without doing anything. Each step then hands over the window with its request
 * or context, and opening also narrows the arguments to the presenter's type. Dispose ends the
 * presenter and lets it go, after which the steps are idle again. A second binding does nothing at
 * all, so a window without a presenter can be driven through the same interface.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Core;

namespace Tindervale.Client.UI.Windows;

/// <summary>Stands on a window's template and names its presenter.</summary>
public abstract class WindowPresenterBinding<TWindow, TArgs> : SceneComponentBase, IWindowPresenterBinding
    where TWindow : BaseWindow
    where TArgs : class, IWindowArgs
{
    /// <summary>The window to serve; if null, the one on the binding's own object.</summary>
    public TWindow? window;

    /// <summary>
    /// Null before Initialize and again after Dispose; the steps rely on this to know whether there
    /// is anyone to call.
    /// </summary>
    private IWindowPresenter<TWindow, TArgs>? _presenter;
    private bool _isCreated;
    private bool _isDisposed;

    public virtual BaseWindow? Window => window;

    protected abstract Type PresenterType { get; }

    /// <summary>
    /// Does nothing once a presenter exists or the binding is disposed. If it throws, no presenter
    /// is stored, so a later call starts over.
    /// </summary>
    public virtual void Initialize(BaseWindow windowBase, IWindowPresenterFactory presenterFactory)
    {
        if (_presenter is not null || _isDisposed) return;
        // A window assigned beforehand wins over the argument. An argument of another type becomes
        // null here and fails the next check.
        if (!window.IsAlive()) window = windowBase as TWindow;
        if (!window.IsAlive())
            throw new InvalidOperationException($"{GetType().Name} could not resolve window of type '{typeof(TWindow).Name}'.");
        ArgumentNullException.ThrowIfNull(presenterFactory);
        _presenter = presenterFactory.Create(PresenterType) as IWindowPresenter<TWindow, TArgs>
            ?? throw new InvalidOperationException($"Presenter '{PresenterType.FullName}' does not implement IWindowPresenter.");
    }

    public virtual async Task OnCreatedAsync(WindowRuntimeContext context, CancellationToken cancellationToken)
    {
        if (_isDisposed || _isCreated || _presenter is null) return;
        await _presenter.OnCreatedAsync(window!, context, cancellationToken);
        // Set only after the presenter has finished, so a creation that throws or is cancelled
        // does not count as done.
        _isCreated = true;
    }

    // Disposal drops the presenter, so no flag needs to be checked here.
    public virtual Task OnOpeningAsync(WindowOpenRequest request, CancellationToken cancellationToken) =>
        _presenter?.OnOpeningAsync(window!, ResolveArgs(request), request, cancellationToken) ?? Task.CompletedTask;

    public virtual Task OnOpenedAsync(WindowOpenRequest request, CancellationToken cancellationToken) =>
        _presenter?.OnOpenedAsync(window!, request, cancellationToken) ?? Task.CompletedTask;

    public virtual Task OnClosingAsync(WindowCloseRequest request, CancellationToken cancellationToken) =>
        _presenter?.OnClosingAsync(window!, request, cancellationToken) ?? Task.CompletedTask;

    public virtual Task OnClosedAsync(WindowCloseRequest request, CancellationToken cancellationToken) =>
        _presenter?.OnClosedAsync(window!, request, cancellationToken) ?? Task.CompletedTask;

    public virtual void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        // The field is cleared before the presenter is disposed, so a step called during that
        // disposal finds none.
        var presenter = _presenter;
        _presenter = null;
        presenter?.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Arguments of another type count as none. With none, a presenter whose TArgs is
    /// EmptyWindowArgs gets the shared instance, while one with its own argument class gets null.
    /// </summary>
    protected static TArgs? ResolveArgs(WindowOpenRequest? request) =>
        request?.Args as TArgs ?? EmptyWindowArgs.Instance as TArgs;

    protected override void ValidateDependencies()
    {
        if (!window.IsAlive()) window = Object.Get<TWindow>();
        RequireAssigned(window, nameof(window));
    }
}

/// <summary>The binding of a window that has no presenter. Every step completes at once.</summary>
public sealed class EmptyWindowPresenterBinding(BaseWindow window) : IWindowPresenterBinding
{
    public BaseWindow Window { get; } = window;

    /// <summary>
    /// The constructor already took the window, so both arguments are ignored.
    /// </summary>
    public void Initialize(BaseWindow window, IWindowPresenterFactory presenterFactory)
    {
    }

    public Task OnCreatedAsync(WindowRuntimeContext context, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnOpeningAsync(WindowOpenRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnOpenedAsync(WindowOpenRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnClosingAsync(WindowCloseRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnClosedAsync(WindowCloseRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public void Dispose()
    {
    }
}
