using Tindervale.Engine.Tasks;

namespace Tindervale.Client.UI.Windows;

/// <summary>A base for presenters that need only some of their window's lifecycle steps, all of them synchronous.</summary>
public abstract class WindowPresenter<TWindow, TArgs> : IWindowPresenter<TWindow, TArgs>
    where TWindow : BaseWindow
    where TArgs : class, IWindowArgs
{
    private readonly Routine _opening = new();
    private bool _isDisposed;

    protected TWindow Window { get; private set; } = null!;

    /// <summary>True from just before the window opens until it begins to close.</summary>
    protected bool IsOpen => _opening.IsRunning;

    /// <summary>A token that is cancelled when the window begins to close.</summary>
    protected CancellationToken OpenToken => _opening.Token;

    public Task OnCreatedAsync(TWindow window, WindowRuntimeContext context, CancellationToken cancellationToken)
    {
        Window = window;
        OnCreated();
        return Task.CompletedTask;
    }

    public Task OnOpeningAsync(TWindow window, TArgs? args, WindowOpenRequest request, CancellationToken cancellationToken)
    {
        _opening.Begin(window.DestroyToken);
        OnOpening(args);
        return Task.CompletedTask;
    }

    public virtual Task OnOpenedAsync(TWindow window, WindowOpenRequest request, CancellationToken cancellationToken)
    {
        OnOpened();
        return Task.CompletedTask;
    }

    public Task OnClosingAsync(TWindow window, WindowCloseRequest request, CancellationToken cancellationToken)
    {
        _opening.Cancel();
        OnClosing();
        return Task.CompletedTask;
    }

    public virtual Task OnClosedAsync(TWindow window, WindowCloseRequest request, CancellationToken cancellationToken)
    {
        OnClosed(request.Reason);
        return Task.CompletedTask;
    }

    public void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        _opening.Cancel();
        if (Window is not null) OnDisposed();
        GC.SuppressFinalize(this);
    }

    /// <summary>Called once, after the window was created: the place to subscribe.</summary>
    protected virtual void OnCreated()
    {
    }

    /// <param name="args">Null if no arguments were given or they are of another type.</param>
    protected virtual void OnOpening(TArgs? args)
    {
    }

    protected virtual void OnOpened()
    {
    }

    protected virtual void OnClosing()
    {
    }

    protected virtual void OnClosed(WindowCloseReason reason)
    {
    }

    /// <summary>Called once on disposal, unless the presenter never got a window.</summary>
    protected virtual void OnDisposed()
    {
    }
}
