/*
 * Opens windows, from resolving the target to the last opening step. OpenAsync begins an
 * operation, publishes a new handle in _pendingOpenHandles and calls OpenInternalAsync, which
 * returns the handle of a window that is already showing, reuses a kept instance, or has
 * CreateInstanceAsync make one. OpenInstanceAsync then runs the lifecycle steps and carries out a
 * close that was queued meanwhile. The Opening record carries the state between these methods, and
 * its Instance tells the error handling whether there is a window to clean up.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;

namespace Tindervale.Client.UI.Windows;

public sealed partial class ScreenService
{
    /// <summary>
    /// A miss is not reported here: Config stays null, and OpenAsync builds the error from the
    /// name.
    /// </summary>
    private Target ById(string? windowId)
    {
        _registry.TryGetConfig(windowId, out var config);
        return new Target(config, $"window id '{windowId}'");
    }

    private Target ByType(Type? windowType)
    {
        _registry.TryGetConfig(windowType, out var config);
        return new Target(config, $"window type '{windowType?.FullName ?? "null"}'");
    }

    /// <summary>
    /// Opens a window and returns its handle. For a busy window, returns its pending or current handle if that has the requested
    /// type, and otherwise a completed one.
    /// </summary>
    private async Task<THandle> OpenAsync<THandle>(
        Target target, IWindowArgs? args, bool ignoreStackLock, CancellationToken cancellation, WindowOpenSource source)
        where THandle : WindowHandle, new()
    {
        // Scene unload resumes the callers that awaited a window; cancel them before they open another.
        if (_hasSceneEnded) throw new OperationCanceledException();
        // An unknown target takes no locks and publishes no pending handle.
        if (target.Config is not { } config)
        {
            var error = new InvalidOperationException($"ScreenService could not resolve {target.Name}.");
            return Completed<THandle>(new WindowCloseResult(WindowCloseReason.Error, error: error));
        }

        // The id is not null here, because the registry leaves out configurations with a blank id.
        if (!TryBeginOpenOperation(config, ignoreStackLock, cancellation, out var scope)) return PendingOrActiveHandle<THandle>(config.Id!);
        using (scope)
        {
            // The active section is noted now, because OpenInternalAsync may close it before the
            // sound is chosen.
            var opening = new Opening(config, args, source, new THandle(), scope)
            {
                PreviousSection = config.Type == WindowType.MetaSection ? _activeSection : null,
            };
            // Published before the opening starts, so that a caller refused by the locks can share
            // this handle.
            _pendingOpenHandles[config.Id!] = opening.Handle;
            try
            {
                var handle = await OpenInternalAsync(opening);

                // Others may have got the new handle although the window keeps its old one.
                if (handle != opening.Handle) scope.Complete(opening.Handle, new WindowCloseResult(WindowCloseReason.None));
                // A window that was already open may hold a handle of another type than the caller
                // asked for.
                return handle as THandle ?? Completed<THandle>(new WindowCloseResult(WindowCloseReason.None));
            }
            catch (OperationCanceledException) when (scope.HasSceneEnded)
            {
                // The window may have been created after the unload emptied the collections, so it
                // is released here. The unload completes the pending handles, so the handle is
                // returned and nothing is thrown.
                if (opening.Instance is { } instance) ReleaseInstance(instance);
                return (THandle)opening.Handle;
            }
            catch (Exception e)
            {
                // Instance is still null if the factory failed or an earlier window could not be
                // closed; then there is only the handle to complete.
                if (opening.Instance is { } instance) Abandon(instance, new WindowCloseResult(WindowCloseReason.Error, error: e), scope);
                scope.Complete(opening.Handle, new WindowCloseResult(WindowCloseReason.Error, error: e));
                throw;
            }
        }
    }

    private async Task<WindowHandle> OpenInternalAsync(Opening opening)
    {
        var config = opening.Config;
        var existing = Find(config.Id);
        // The scene object is gone although the entry remains. Releasing it clears the entry, and
        // a new window is made below.
        if (existing is not null && !existing.Window.IsAlive())
        {
            ReleaseInstance(existing);
            existing = null;
        }

        switch (existing?.Window.State)
        {
            // An open window keeps its handle, and the new arguments are not applied.
            case WindowState.Opening or WindowState.Opened:
                RegisterAsOpened(existing, opening.Source);
                return existing.Window.CurrentHandle ?? Completed<WindowHandle>(new WindowCloseResult(WindowCloseReason.None));
            // A closing window is not reopened; the caller gets the handle of the close in
            // progress.
            case WindowState.Closing:
                return existing.Window.CurrentHandle ?? Completed<WindowHandle>(new WindowCloseResult(WindowCloseReason.None));
        }

        if (existing is not null) BringToFront(existing);
        // Popups close before the section, and both before the new window is created. Opening the
        // active section again skips this.
        if (config.Type == WindowType.MetaSection && (existing is null || existing != _activeSection))
        {
            await CloseAllPopupsAsync(WindowCloseReason.Redirect, opening.Scope);
            await CloseActiveSectionIfNeededAsync(config.Id!, opening.Scope);
            // CloseInstanceAsync returns quietly when the scene has ended, so without this check a
            // window would be created for a scene that is gone.
            opening.Scope.Cancellation.ThrowIfCancellationRequested();
        }

        if (existing is null) await CreateInstanceAsync(opening);
        else
        {
            // A kept window is already initialized and its presenter created, so it only needs the
            // new handle.
            existing.Window.BindHandle(opening.Handle);
            opening.Instance = existing;
        }

        await OpenInstanceAsync(opening.Instance!, opening);
        return opening.Handle;
    }

    private async Task CreateInstanceAsync(Opening opening)
    {
        var config = opening.Config;
        var parent = _layerRoots.GetRoot(config.DefaultLayer);
        if (!parent.IsAlive())
            throw new InvalidOperationException(
                $"ScreenService could not resolve root for layer '{config.DefaultLayer}' and window '{config.Id}'.");
        // Stored in the opening at once, so that a failure in the steps below still finds the
        // window to clean up.
        var instance = opening.Instance = await _factory.CreateAsync(config, parent, opening.Scope.Cancellation);
        instance.Window.Initialize(instance.Context);
        instance.Window.BindHandle(opening.Handle);
        await instance.PresenterBinding.OnCreatedAsync(instance.Context, opening.Scope.Cancellation);
        // A presenter may finish without heeding the token.
        opening.Scope.Cancellation.ThrowIfCancellationRequested();
        instance.Window.CloseRequested += HandleWindowCloseRequested;
        // Registered last: until its presenter is ready, Find does not return the new window.
        _instancesById[config.Id!] = instance;
    }

    /// <summary>Runs the opening steps, whose order presenters, shells and policies rely on.</summary>
    private async Task OpenInstanceAsync(ScreenInstance instance, Opening opening)
    {
        var cancellation = opening.Scope.Cancellation;
        var request = new WindowOpenRequest(instance.Context, opening.Args, opening.Source);
        // The window has its arguments before its presenter prepares the opening.
        instance.Window.ApplyArgs(opening.Args);
        await instance.PresenterBinding.OnOpeningAsync(request, cancellation);
        cancellation.ThrowIfCancellationRequested();

        // Started but not yet awaited, so that the window is registered and its sound played while
        // it is still opening.
        var windowOpening = instance.Window.OpenAsync(cancellation);
        try
        {
            RegisterAsOpened(instance, opening.Source);
            PlayOpenSoundIfNeeded(instance.Config, opening.PreviousSection?.Config);
        }
        catch
        {
            // The opening already runs and nobody will await it after the throw.
            windowOpening.Forget(instance.Window);
            throw;
        }

        await windowOpening;
        await instance.PresenterBinding.OnOpenedAsync(request, cancellation);
        // The locks are still held, so the queued close runs under this scope instead of beginning
        // its own operation.
        if (instance.Window.TryDequeueCloseRequest(out var close)) await CloseInstanceAsync(instance, close!, opening.Scope);
    }

    private void PlayOpenSoundIfNeeded(WindowConfig config, WindowConfig? previousSection)
    {
        if (config.AudioPolicy is not { } policy) return;
        // Going from section A to B plays the transition sound. Opening A again, or a popup, which
        // has no previous section, plays the open sound.
        var replaces = previousSection is not null && previousSection.Id != config.Id;
        Play(replaces ? policy.SuccessfulSectionTransitionSound : policy.OpenSound);
    }

    /// <summary>
    /// The pending handle comes first, because the window may not exist yet or may still hold an
    /// older one. A handle of the wrong type counts as missing.
    /// </summary>
    private THandle PendingOrActiveHandle<THandle>(string windowId) where THandle : WindowHandle, new() =>
        _pendingOpenHandles.GetValueOrDefault(windowId) as THandle
        ?? Find(windowId)?.Window.CurrentHandle as THandle
        ?? Completed<THandle>(new WindowCloseResult(WindowCloseReason.None));

    private static THandle Completed<THandle>(WindowCloseResult result) where THandle : WindowHandle, new()
    {
        var handle = new THandle();
        handle.TrySetClosed(result);
        return handle;
    }

    /// <summary>The requested window's configuration, null if unknown, and its name for the error message.</summary>
    private readonly record struct Target(WindowConfig? Config, string Name);

    /// <summary>The state of an open operation in progress.</summary>
    private sealed record Opening(WindowConfig Config, IWindowArgs? Args, WindowOpenSource Source, WindowHandle Handle, OperationScope Scope)
    {
        /// <summary>The section that the opening one replaces.</summary>
        public ScreenInstance? PreviousSection { get; init; }

        /// <summary>The window that has taken the handle.</summary>
        public ScreenInstance? Instance { get; set; }
    }
}
