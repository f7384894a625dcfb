namespace Tindervale.Client.Windows;

/// <summary>
/// The logic of a window. It is made with the window instance, serves all its openings, and is disposed with it.
/// </summary>
public interface IWindowPresenter<in TWindow, in TArgs> : IDisposable
    where TWindow : BaseWindow
    where TArgs : class, IWindowArgs
{
    /// <summary>Once, when the window exists.</summary>
    Task OnCreatedAsync(TWindow window, WindowRuntimeContext context, CancellationToken cancellationToken);

    /// <summary>Before each opening. <paramref name="args"/> are null if the window was opened with others, or with none.</summary>
    Task OnOpeningAsync(TWindow window, TArgs? args, WindowOpenRequest request, CancellationToken cancellationToken);

    Task OnOpenedAsync(TWindow window, WindowOpenRequest request, CancellationToken cancellationToken);

    Task OnClosingAsync(TWindow window, WindowCloseRequest request, CancellationToken cancellationToken);

    /// <summary>After each close, when the window's result is settled.</summary>
    Task OnClosedAsync(TWindow window, WindowCloseRequest request, CancellationToken cancellationToken);
}

/// <summary>Leads the steps of a window's life to its presenter.</summary>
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
