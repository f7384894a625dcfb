using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.UI.Windows;

namespace Tindervale.Client.Menu.Shell.Startup;

/// <summary>One step of the menu's start-up.</summary>
/// <param name="debugName">A name for debugging.</param>
/// <param name="order">Smaller ones come first.</param>
/// <param name="executeAsync">The step's body. The next step waits for it to complete.</param>
public sealed class MenuStartupRequest(string? debugName, int order, Func<MenuStartupContext, CancellationToken, Task> executeAsync)
{
    private readonly Func<MenuStartupContext, CancellationToken, Task> _executeAsync =
        executeAsync ?? throw new ArgumentNullException(nameof(executeAsync));

    public string DebugName { get; } = debugName ?? "";

    public int Order { get; } = order;

    public Task ExecuteAsync(MenuStartupContext context, CancellationToken cancellationToken) => _executeAsync(context, cancellationToken);
}

/// <summary>What a start-up step uses to open windows and to stop the remaining steps.</summary>
public sealed class MenuStartupContext
{
    public MenuStartupContext(MenuShell menuShell)
    {
        ArgumentNullException.ThrowIfNull(menuShell);
        ArgumentNullException.ThrowIfNull(menuShell.ScreenService, nameof(ScreenService));
        MenuShell = menuShell;
        ScreenService = menuShell.ScreenService;
    }

    public MenuShell MenuShell { get; }

    public ScreenService ScreenService { get; }

    public bool StopRequested { get; private set; }

    /// <summary>Skips the remaining start-up steps.</summary>
    public void Stop() => StopRequested = true;

    public Task<WindowHandle> OpenAsync<TWindow>(IWindowArgs? args, CancellationToken cancellationToken) where TWindow : BaseWindow =>
        MenuShell.OpenAsync<TWindow>(args, cancellationToken);

    public Task<WindowHandle<TResult>> OpenAsync<TWindow, TArgs, TResult>(TArgs? args, CancellationToken cancellationToken)
        where TWindow : BaseWindow
        where TArgs : class, IWindowArgs =>
        MenuShell.OpenAsync<TWindow, TArgs, TResult>(args, cancellationToken);

    public bool TryGetWindow<TWindow>([NotNullWhen(true)] out TWindow? window) where TWindow : BaseWindow =>
        ScreenService.TryGetWindow(out window);
}
