namespace Tindervale.Client.UI.Windows;

/// <summary>
/// The logic of a window. It is made with the window instance, serves all its openings, and is disposed with it.
/// </summary>
public interface IWindowPresenter<in TWindow, in TArgs> : IDisposable
    where TWindow : BaseWindow
    where TArgs : class, IWindowArgs
{
    /// <summary>Called once, after the window was created.</summary>
    Task OnCreatedAsync(TWindow window, WindowRuntimeContext context, CancellationToken cancellationToken);

    /// <summary>Called before each opening. <paramref name="args"/> is null if none were given or they are of another type.</summary>
    Task OnOpeningAsync(TWindow window, TArgs? args, WindowOpenRequest request, CancellationToken cancellationToken);

    Task OnOpenedAsync(TWindow window, WindowOpenRequest request, CancellationToken cancellationToken);

    Task OnClosingAsync(TWindow window, WindowCloseRequest request, CancellationToken cancellationToken);

    /// <summary>Called after each close, once the window's handle has its result.</summary>
    Task OnClosedAsync(TWindow window, WindowCloseRequest request, CancellationToken cancellationToken);
}

/// <summary>Forwards a window's lifecycle steps to its presenter.</summary>
public interface IWindowPresenterBinding : IDisposable
{
    BaseWindow? Window { get; }

    void Initialize(BaseWindow window, IWindowPresenterFactory presenterFactory);

    Task OnCreatedAsync(WindowRuntimeContext context, CancellationToken cancellationToken);

    Task OnOpeningAsync(WindowOpenRequest request, CancellationToken cancellationToken);

    Task OnOpenedAsync(WindowOpenRequest request, CancellationToken cancellationToken);

    Task OnClosingAsync(WindowCloseRequest request, CancellationToken cancellationToken);

    Task OnClosedAsync(WindowCloseRequest request, CancellationToken cancellationToken);
}

public interface IWindowPresenterFactory
{
    object Create(Type presenterType);
}
