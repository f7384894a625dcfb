/*
 * Opens the settings window over a run and keeps a single open request alive until that window has
 * closed. Open starts OpenAsync, which attaches the Home handler through Bind and detaches it when
 * the wait for closing ends. Close and Dispose can come while the window is still loading; they
 * then leave a mark that Bind acts on. ConfigureScreenService must come before Open.
 */
using Tindervale.Client.UI.Settings;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Run.Hud;

/// <summary>Opens the settings over a run, and turns their Home button into a request to leave the run.</summary>
public sealed class GameplaySettingsWindowController : IDisposable
{
    private readonly Action _homeRequested;
    private readonly AnalyticsService _analyticsService;

    private ScreenService? _screenService;
    private GameSettingsView? _view;
    /// <summary>
    /// True from the start of opening until the window has closed, so Open does nothing meanwhile.
    /// </summary>
    private bool _isOpenRequestRunning;
    private bool _closeWhenOpened;
    private bool _isDisposed;

    public GameplaySettingsWindowController(Action homeRequested, AnalyticsService analyticsService)
    {
        ArgumentNullException.ThrowIfNull(homeRequested);
        ArgumentNullException.ThrowIfNull(analyticsService);
        _homeRequested = homeRequested;
        _analyticsService = analyticsService;
    }

    public void ConfigureScreenService(ScreenService screenService)
    {
        ArgumentNullException.ThrowIfNull(screenService);
        _screenService = screenService;
    }

    public void Open()
    {
        if (_screenService is not { } screens)
            throw new InvalidOperationException("GameplaySettingsWindowController requires ScreenService before opening GameSettingsView.");
        if (!_isOpenRequestRunning && !_isDisposed) OpenAsync(screens).Forget(this);
    }

    /// <summary>Closes the window; one that is still opening closes as soon as it is open.</summary>
    public void Close(WindowCloseReason reason)
    {
        // Without a usable view the wish to close is remembered only while a request is running;
        // otherwise a stale mark would close the next window as soon as it opened.
        if (_view is { IsInitialized: true } view) view.Close(reason);
        else _closeWhenOpened = _isOpenRequestRunning;
    }

    public void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        Close(WindowCloseReason.SceneUnloaded);
    }

    private async Task OpenAsync(ScreenService screens)
    {
        // Set before the first await, so a second Open right after this one is ignored.
        _isOpenRequestRunning = true;
        try
        {
            var handle = await screens.OpenForOwnerAsync<GameSettingsView>(
                EmptyWindowArgs.Instance, Bind, "GameplaySettingsWindowController failed to open common GameSettingsView.");
            if (handle is not null) await handle.AwaitCloseAsync();
        }
        finally
        {
            // Runs also when opening failed, and then Bind may not have set a view.
            if (_view is not null) _view.HomeRequested -= HandleHomeRequested;
            _view = null;
            _isOpenRequestRunning = _closeWhenOpened = false;
        }
    }

    private void Bind(GameSettingsView view)
    {
        _view = view;
        view.HomeRequested -= HandleHomeRequested;
        // A window already due to close does not get the Home handler.
        if (_closeWhenOpened || _isDisposed) view.Close(WindowCloseReason.SceneUnloaded);
        else view.HomeRequested += HandleHomeRequested;
    }

    private void HandleHomeRequested()
    {
        _analyticsService.TrackClick(_view?.Id, "leave_run");
        _homeRequested();
    }
}
