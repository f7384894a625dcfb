/*
 * Closes windows and takes them apart, at a caller's request, on a window's own CloseRequested
 * event, or when the scene ends. Ordinary closes go through CloseInstanceAsync, which needs an
 * OperationScope from a begun operation and decides at the end whether the instance is kept or
 * released. A failure goes to Abandon, which completes the handle with the error and releases the
 * window. Scene unload takes neither path: it completes the handles, empties the shared
 * collections and ends the running scopes itself.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;

namespace Tindervale.Client.UI.Windows;

public sealed partial class ScreenService
{
    /// <summary>
    /// Closes a window; one that is still opening closes right afterwards. Returns false if it is not open or the service is busy.
    /// </summary>
    public Task<bool> CloseAsync(
        string? windowId, WindowCloseReason reason = WindowCloseReason.User, object? result = null, CancellationToken cancellationToken = default) =>
        CloseAsync(Find(windowId), new WindowCloseRequest(reason, result), cancellationToken);

    /// <summary>
    /// If there is no top popup, CanCloseInstance rejects the null and the result is false.
    /// </summary>
    public Task<bool> CloseTopPopupAsync(WindowCloseReason reason = WindowCloseReason.Back, CancellationToken cancellationToken = default) =>
        CloseAsync(TopPopupInstance, new WindowCloseRequest(reason), cancellationToken);

    /// <summary>
    /// Ends all windows with their scene: at once, without sounds, closing steps or <see cref="WindowClosed"/>. Their handles
    /// complete with <see cref="WindowCloseReason.SceneUnloaded"/>.
    /// </summary>
    public Task HandleSceneUnloadAsync(CancellationToken cancellationToken = default)
    {
        // Set first, because completing a handle can resume a caller that goes on to open another
        // window; OpenAsync checks this flag and cancels it.
        _hasSceneEnded = true;
        _isStackProcessing = true;
        try
        {
            var ended = new WindowCloseResult(WindowCloseReason.SceneUnloaded);
            // Works on a copy because ReleaseInstance removes entries from the dictionary.
            foreach (var instance in _instancesById.Values.ToArray())
            {
                if (cancellationToken.IsCancellationRequested) return Task.FromCanceled(cancellationToken);
                instance.Window.CurrentHandle?.TrySetClosed(ended);
                instance.Window.CompleteFromSceneUnload();
                ReleaseInstance(instance);
            }

            // Copied before the clearing and completed after it, so that resumed callers find the
            // collections already empty.
            var pending = _pendingOpenHandles.Values.ToArray();
            _instancesById.Clear();
            _popupStack.Clear();
            _activeSection = null;
            _pendingOpenHandles.Clear();
            _windowOperations.Clear();
            foreach (var handle in pending) handle.TrySetClosed(ended);
            // A close that resumes after this sees HasSceneEnded and skips its remaining
            // bookkeeping.
            foreach (var scope in _runningScopes.ToArray()) scope.EndWithScene();
            return Task.CompletedTask;
        }
        finally
        {
            _isStackProcessing = false;
        }
    }

    /// <summary>
    /// Closing is excluded, so a second request during a close is refused instead of running the
    /// steps twice.
    /// </summary>
    private static bool CanCloseInstance([NotNullWhen(true)] ScreenInstance? instance) =>
        instance?.Window is { IsDestroyed: false, State: WindowState.Opening or WindowState.Opened };

    private async Task<bool> CloseAsync(ScreenInstance? instance, WindowCloseRequest request, CancellationToken cancellation)
    {
        if (!CanCloseInstance(instance)) return false;
        // A queued request is carried out by OpenInstanceAsync under the scope of the opening.
        // True therefore means accepted here, not yet closed.
        if (instance.Window.TryQueueCloseRequest(request)) return true;
        if (!TryBeginCloseOperation(instance, cancellation, out var scope)) return false;
        using (scope) await CloseInstanceAsync(instance, request, scope);
        return true;
    }

    private void HandleWindowCloseRequested(BaseWindow window, WindowCloseRequest? request) =>
        CloseRequestedAsync(window, request).Forget(window);

    private async Task CloseRequestedAsync(BaseWindow window, WindowCloseRequest? request)
    {
        if (!window.IsAlive() || Find(window.Id) is not { } instance) return;
        if (!TryBeginCloseOperation(instance, default, out var scope))
        {
            // CloseAsync gives up when the service is busy, but a window's own request waits.
            // After the wait the window may be closed or the locks taken again, so both are
            // checked once more.
            await Frames.Until(() => !IsBusy || !CanCloseInstance(instance));
            if (!CanCloseInstance(instance) || !TryBeginCloseOperation(instance, default, out scope)) return;
        }

        using (scope) await CloseInstanceAsync(instance, request ?? new WindowCloseRequest(WindowCloseReason.User), scope);
    }

    /// <summary>Runs the closing steps, whose order presenters, shells and policies rely on. The scope holds the locks.</summary>
    private async Task CloseInstanceAsync(ScreenInstance instance, WindowCloseRequest request, OperationScope scope)
    {
        // The state may have changed since the caller looked: CloseAllPopupsAsync works from a
        // copy, and a later popup may close while an earlier one is awaited.
        if (!CanCloseInstance(instance)) return;
        try
        {
            instance.Context.ReleaseTrackedResources();
            await instance.PresenterBinding.OnClosingAsync(request, scope.Cancellation);
            await instance.Window.CloseAsync(request, scope.Cancellation);
            scope.Complete(instance.Window.CurrentHandle, new WindowCloseResult(request.Reason, request.Result));
            await instance.PresenterBinding.OnClosedAsync(request, scope.Cancellation);
            // The unload has already released the instance and cleared the collections.
            if (scope.HasSceneEnded) return;
            UnregisterOpenedInstance(instance);
            // On a redirect the close sound is left out; PlayOpenSoundIfNeeded chooses the sound
            // for the incoming section.
            if (request.Reason != WindowCloseReason.Redirect && instance.Config.AudioPolicy is { } policy) Play(policy.CloseSound);
            Announce(instance, request.Reason);
            if (ShouldDestroyOnClose(instance, request.Reason)) ReleaseInstance(instance);
        }
        catch (OperationCanceledException) when (scope.HasSceneEnded)
        {
        }
        catch (Exception e)
        {
            // Keep the player's result: only the closing failed.
            Abandon(instance, new WindowCloseResult(WindowCloseReason.Error, request.Result, e), scope);
            throw;
        }
    }

    /// <summary>
    /// With any other lifetime and reason, the instance stays in _instancesById for its next
    /// opening.
    /// </summary>
    private static bool ShouldDestroyOnClose(ScreenInstance instance, WindowCloseReason reason) =>
        reason is WindowCloseReason.SceneUnloaded or WindowCloseReason.Error || instance.Config.Lifetime == WindowLifetime.DestroyOnClose;

    private void Announce(ScreenInstance instance, WindowCloseReason reason)
    {
        // Cleared before the event is raised. If a subscriber throws, the failure leads to
        // Abandon, which then does not announce the same close again.
        instance.IsAnnounced = false;
        WindowClosed?.Invoke(this, new WindowStateChangedEventArgs(instance, reason, WindowOpenSource.Application));
    }

    /// <summary>
    /// Removes a window that failed to open or close. Raises <see cref="WindowClosed"/> if its opening was announced, so that
    /// pauses and input blocks are lifted.
    /// </summary>
    private void Abandon(ScreenInstance instance, WindowCloseResult result, OperationScope scope)
    {
        // A queued close that fails during an opening is abandoned by CloseInstanceAsync, and its
        // rethrown exception brings OpenAsync here a second time.
        if (instance.Window.State == WindowState.Disposed) return;
        scope.Complete(instance.Window.CurrentHandle, result);
        if (result.Error is OperationCanceledException) instance.Window.CompleteFromSceneUnload();
        else instance.Window.CompleteWithError(result.Error!);
        UnregisterOpenedInstance(instance);
        // A failing subscriber is logged, so that the release below still happens.
        try
        {
            if (instance.IsAnnounced) Announce(instance, WindowCloseReason.Error);
        }
        catch (Exception e)
        {
            Log.Exception(e, instance.Window);
        }

        ReleaseInstance(instance);
    }

    private void ReleaseInstance(ScreenInstance instance)
    {
        instance.Context.ReleaseTrackedResources();
        // Unsubscribed before disposal, so that a request raised while disposing no longer reaches
        // the service.
        instance.Window.CloseRequested -= HandleWindowCloseRequested;
        // The presenter goes before the window it serves. Exceptions are logged, so that the scene
        // object is still released and the entry removed.
        try
        {
            instance.PresenterBinding.Dispose();
            instance.Window.DisposeWindow();
        }
        catch (Exception e)
        {
            Log.Exception(e, instance.Window);
        }

        _factory.Release(instance);
        // An instance that failed before its registration is not in the dictionary, and another
        // one under the same id must stay.
        if (Find(instance.Config.Id) == instance) _instancesById.Remove(instance.Config.Id!);
        UnregisterOpenedInstance(instance);
    }

    private async Task CloseAllPopupsAsync(WindowCloseReason reason, OperationScope scope)
    {
        // From a copy: a popup may come or go beside the locks while one of them closes.
        var popups = _popupStack.ToArray();
        // Runs from the end of the stack: with A, B, C it closes C, then B, then A.
        for (var i = popups.Length - 1; i >= 0; i--) await CloseInstanceAsync(popups[i], new WindowCloseRequest(reason), scope);
    }

    /// <summary>
    /// Does nothing without an active section or when that section is the one being opened.
    /// </summary>
    private async Task CloseActiveSectionIfNeededAsync(string nextSectionId, OperationScope scope)
    {
        if (_activeSection is { } section && section.Config.Id != nextSectionId)
            await CloseInstanceAsync(section, new WindowCloseRequest(WindowCloseReason.Redirect), scope);
    }
}
