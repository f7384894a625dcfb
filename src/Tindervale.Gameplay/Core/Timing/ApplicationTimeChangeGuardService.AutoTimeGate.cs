using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Tasks;

namespace Tindervale.Gameplay.Core.Timing;

// The gate: the game goes on only while the system sets its clock itself.
public sealed partial class ApplicationTimeChangeGuardService
{
    private const float SettingsFocusLossTimeoutSeconds = 2f;

    private AutoTimeGateAction _pendingAutoTimeGateAction;
    private SettingsVisit _settingsVisit;
    private bool _isShowingRequiredAutoTimeFlow;

    private enum AutoTimeGateAction
    {
        None = 0,
        OpenSettings = 1,
        Quit = 2,
        AutoTimeEnabled = 3,
    }

    private enum SettingsVisit
    {
        None,

        /// <summary>The system was asked to show its settings; the game is still in front.</summary>
        Requested,

        Away,
        Returned,
    }

    /// <summary>
    /// Completes once automatic time is on, or at once if the check is disabled. Until then a dialog offers the settings or
    /// quitting. Returns false if the player quits or the wait is cancelled.
    /// </summary>
    public async Task<bool> WaitForRequiredAutoTimeAsync(CancellationToken cancellationToken)
    {
        if (!AutoTimeCheckSettings.IsEnabled) return true;
        if (_isShowingRequiredAutoTimeFlow) return await WaitForActiveRequiredAutoTimeFlowAsync(cancellationToken);
        _isShowingRequiredAutoTimeFlow = true;
        try
        {
            while (!cancellationToken.IsCancellationRequested)
            {
                if (CompleteAutoTimeGateIfEnabled()) return true;
                switch (await WaitForAutoTimeDialogActionAsync(cancellationToken))
                {
                    case AutoTimeGateAction.OpenSettings:
                        await WaitForSettingsReturnAsync(cancellationToken);
                        break;
                    case AutoTimeGateAction.Quit:
                        Machine.Device.Quit();
                        return false;
                    case AutoTimeGateAction.AutoTimeEnabled:
                        return true;
                    default:
                        return false;
                }
            }

            return false;
        }
        finally
        {
            _isShowingRequiredAutoTimeFlow = false;
        }
    }

    /// <summary>Waits for the dialog that is already open, so that later callers share its result.</summary>
    private async Task<bool> WaitForActiveRequiredAutoTimeFlowAsync(CancellationToken cancellationToken)
    {
        while (_isShowingRequiredAutoTimeFlow && !cancellationToken.IsCancellationRequested)
        {
            if (CompleteAutoTimeGateIfEnabled()) return true;
            await Frames.NextUpdate(cancellationToken).Quietly();
        }

        return !AutoTimeCheckSettings.IsEnabled || _autoTimeService.IsAutoTimeEnabled();
    }

    private async Task<AutoTimeGateAction> WaitForAutoTimeDialogActionAsync(CancellationToken cancellationToken)
    {
        // The system may call the buttons on a thread of its own.
        Interlocked.Exchange(ref _pendingAutoTimeGateAction, AutoTimeGateAction.None);
        _autoTimeService.ShowAutoTimeRequiredDialog(
            () => Interlocked.Exchange(ref _pendingAutoTimeGateAction, AutoTimeGateAction.OpenSettings),
            () => Interlocked.Exchange(ref _pendingAutoTimeGateAction, AutoTimeGateAction.Quit));
        while (true)
        {
            var answer = Interlocked.Exchange(ref _pendingAutoTimeGateAction, AutoTimeGateAction.None);
            if (answer != AutoTimeGateAction.None || cancellationToken.IsCancellationRequested) return answer;
            if (CompleteAutoTimeGateIfEnabled()) return AutoTimeGateAction.AutoTimeEnabled;
            await Frames.NextUpdate(cancellationToken).Quietly();
        }
    }

    private async Task WaitForSettingsReturnAsync(CancellationToken cancellationToken)
    {
        _settingsVisit = SettingsVisit.Requested;
        try
        {
            _autoTimeService.OpenDateTimeSettings();
            var deadline = _realtimeProvider() + SettingsFocusLossTimeoutSeconds;
            while (_settingsVisit != SettingsVisit.Returned && !cancellationToken.IsCancellationRequested)
            {
                if (_settingsVisit == SettingsVisit.Requested && _realtimeProvider() >= deadline)
                {
                    Log.Error($"{nameof(ApplicationTimeChangeGuardService)} did not detect focus loss after opening date settings.");
                    return;
                }

                await Frames.NextUpdate(cancellationToken).Quietly();
            }
        }
        finally
        {
            _settingsVisit = SettingsVisit.None;
        }
    }

    private void FollowSettingsVisit(bool isForeground)
    {
        if (!isForeground) _settingsVisit = SettingsVisit.Away;
        else if (_settingsVisit == SettingsVisit.Away) _settingsVisit = SettingsVisit.Returned;
    }

    /// <summary>Polled every frame, so that the dialog closes by itself once automatic time is on.</summary>
    private bool CompleteAutoTimeGateIfEnabled()
    {
        if (!AutoTimeCheckSettings.IsEnabled || !_autoTimeService.IsAutoTimeEnabled()) return false;
        _autoTimeService.DismissAutoTimeRequiredDialog();
        Interlocked.Exchange(ref _pendingAutoTimeGateAction, AutoTimeGateAction.AutoTimeEnabled);
        return true;
    }
}
