/*
 * Turns the two buttons of a popup into its result. OnCreatedAsync attaches the handlers to the
 * view, OnOpeningAsync renders the arguments, and either button ends in Answer, which reports the
 * click and closes the window with Continue or Restart. Dispose detaches the handlers again.
 */
using Tindervale.Client.Run;
using Tindervale.Client.Windows;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Analytics;

namespace Tindervale.Client.RunProgress;

public sealed class RunProgressPopupPresenterBinding : WindowPresenterBinding<RunProgressPopupView, RunProgressPopupArgs>
{
    protected override Type PresenterType => typeof(RunProgressPopupPresenter);
}

public sealed class RunProgressPopupPresenter : IWindowPresenter<RunProgressPopupView, RunProgressPopupArgs>
{
    /// <summary>
    /// Without this service the click goes unreported, and the popup still closes with its result.
    /// </summary>
    [Inject(Optional = true)]
    private readonly AnalyticsService? _analyticsService = null;

    private RunProgressPopupView? _window;

    public Task OnCreatedAsync(RunProgressPopupView window, WindowRuntimeContext context, CancellationToken cancellationToken)
    {
        _window = window;
        window.ContinueRequested += HandleContinueRequested;
        window.RestartRequested += HandleRestartRequested;
        return Task.CompletedTask;
    }

    public Task OnOpeningAsync(
        RunProgressPopupView window, RunProgressPopupArgs? args, WindowOpenRequest request, CancellationToken cancellationToken)
    {
        window.Render(args);
        return Task.CompletedTask;
    }

    public Task OnOpenedAsync(RunProgressPopupView window, WindowOpenRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnClosingAsync(RunProgressPopupView window, WindowCloseRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public Task OnClosedAsync(RunProgressPopupView window, WindowCloseRequest request, CancellationToken cancellationToken) => Task.CompletedTask;

    public void Dispose()
    {
        // Nothing was attached if OnCreatedAsync never ran, and clearing the field below makes a
        // second call do nothing.
        if (_window is null) return;
        _window.ContinueRequested -= HandleContinueRequested;
        _window.RestartRequested -= HandleRestartRequested;
        _window = null;
    }

    private void HandleContinueRequested() => Answer("continue_run", RunProgressPopupResult.Continue);

    private void HandleRestartRequested() => Answer("restart_run", RunProgressPopupResult.Restart);

    /// <summary>
    /// The handlers are attached only while _window is set, and the null-forgiving access relies on
    /// that. The click is reported before Close is called, so the report doesn't depend on how the
    /// window closes.
    /// </summary>
    private void Answer(string element, RunProgressPopupResult result)
    {
        _analyticsService?.TrackClick(_window!.Id, element);
        _window!.Close(result);
    }
}
