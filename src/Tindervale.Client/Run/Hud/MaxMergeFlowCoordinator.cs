/*
 * Runs a max-merge presentation from start to end: the screen opens, the player finishes it,
 * onScreenClosed is called, the weapon flies to its place in the backpack, and onImpactReached is
 * called. Only one runs at a time, and the cancellation source in its field marks it as running.
 * The caller's token and Dispose both cancel through that source. A false result means that the
 * sequence did not run to its end and leaves the finalizing to the caller.
 */
using Tindervale.Client.Hud.MaxMerge;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;

namespace Tindervale.Client.Run.Hud;

/// <summary>
/// Celebrates weapons that have come to the highest tier, one at a time: on a screen of their own, and then with a flight
/// back to their place.
/// </summary>
public sealed class MaxMergeFlowCoordinator : IMaxMergePresentation, IDisposable
{
    private const float ProjectileFlightSpeed = 5f;
    private const float ProjectileArcHeight = 2.5f;
    /// <summary>
    /// Lower limit handed to the flight, which matters when start and target lie close together.
    /// </summary>
    private const float ShortestFlightSeconds = 0.01f;
    private const float ImpactVfxLifetimeSeconds = 1.5f;

    private readonly BackpackPlacedItemsPresenter _placedItemsPresenter;

    private ScreenService? _screenService;

    /// <summary>Cancels the running presentation; null while there is none.</summary>
    private CancellationTokenSource? _flowCancellationTokenSource;

    /// <summary>
    /// Kept after the screen is hidden, as the flight still takes its templates and start point
    /// from it.
    /// </summary>
    private MaxMergeScreenView? _activeScreenView;

    public MaxMergeFlowCoordinator(BackpackPlacedItemsPresenter placedItemsPresenter)
    {
        ArgumentNullException.ThrowIfNull(placedItemsPresenter);
        _placedItemsPresenter = placedItemsPresenter;
    }

    public void ConfigureScreenService(ScreenService screenService)
    {
        ArgumentNullException.ThrowIfNull(screenService);
        _screenService = screenService;
    }

    public async Task<bool> PlayPresentationAsync(
        Sprite oldWeaponSprite, Sprite upgradedWeaponSprite, Sprite? abilityIconSprite, string abilityDescription,
        string? mergedInstanceId, Action onImpactReached, Action onScreenClosed, CancellationToken cancellationToken = default)
    {
        // A second request is refused, not queued, and neither of its callbacks is called.
        if (_flowCancellationTokenSource is not null)
        {
            Log.Warning("MaxMergeFlowCoordinator ignored PlayPresentationAsync because a max-merge presentation is already active.");
            return false;
        }

        // Stands outside the try, so this reaches the caller as an exception and not as false.
        if (_screenService is not { } screens)
            throw new InvalidOperationException("MaxMergeFlowCoordinator requires ScreenService before opening MaxMergeScreenView.");
        // Linked, so either the caller's token or Dispose stops the flow. The source is disposed
        // only after the finally block has cleared the field, so Dispose does not meet a disposed
        // one.
        using var flow = _flowCancellationTokenSource = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
        try
        {
            var args = new MaxMergeWindowArgs(oldWeaponSprite, upgradedWeaponSprite, abilityIconSprite, abilityDescription);
            if (!await ShowScreenAsync(screens, args, flow.Token)) return false;
            Log.Guard(onScreenClosed);
            // Returns normally also when the target is missing or the flight fails, so the impact
            // is still reported and the result is true.
            await FlyBackAsync(mergedInstanceId, flow.Token);
            Log.Guard(onImpactReached);
            return true;
        }
        catch (OperationCanceledException)
        {
            Log.Warning("MaxMergeFlowCoordinator was cancelled before impact finalize.");
            return false;
        }
        catch (Exception e)
        {
            Log.Error("MaxMergeFlowCoordinator failed during max-merge presentation. Falling back to caller-side finalize.");
            Log.Exception(e);
            return false;
        }
        finally
        {
            if (_activeScreenView.IsAlive()) _activeScreenView.Hide();
            _activeScreenView = null;
            _flowCancellationTokenSource = null;
        }
    }

    public void Dispose()
    {
        // The screen goes at once; the cancelled flow clears the fields in its own finally block.
        if (_activeScreenView.IsAlive()) _activeScreenView.Hide();
        _flowCancellationTokenSource?.Cancel();
    }

    /// <summary>Shows the screen; returns false if it closed without the player finishing it.</summary>
    private async Task<bool> ShowScreenAsync(ScreenService screens, MaxMergeWindowArgs args, CancellationToken cancellation)
    {
        var finish = new TaskCompletionSource();
        try
        {
            if (await screens.OpenForOwnerAsync<MaxMergeScreenView>(args, Bind, cancellation: cancellation) is not { } handle) return false;
            // Waits for whichever comes first: the player finishing, or the window closing by
            // other means, after which ScreenFinished might not come.
            await Task.WhenAny(finish.Task, handle.AwaitCloseAsync()).UntilCancelled(cancellation);
            if (finish.Task.IsCompleted) _activeScreenView!.Hide();
            return finish.Task.IsCompleted;
        }
        finally
        {
            // If opening failed there may be no screen, and a destroyed one needs no detaching.
            if (_activeScreenView.IsAlive()) _activeScreenView.ScreenFinished -= Finish;
        }

        void Finish() => finish.TrySetResult();

        void Bind(MaxMergeScreenView screen)
        {
            _activeScreenView = screen;
            screen.ScreenFinished -= Finish;
            screen.ScreenFinished += Finish;
        }
    }

    /// <summary>Flies the weapon back to the backpack. Without a target, logs an error and skips the flight.</summary>
    private async Task FlyBackAsync(string? mergedInstanceId, CancellationToken cancellation)
    {
        var screen = _activeScreenView!;
        if (!_placedItemsPresenter.TryGetMergeImpactVisualTargetWorldPosition(mergedInstanceId, out var target))
        {
            Log.Error(
                $"MaxMergeFlowCoordinator could not resolve max-merge impact target point for merged instance id '{mergedInstanceId}'.");
            return;
        }

        try
        {
            await ArcFlight.FlyAsync(
                screen.VisualProjectileTemplate, screen.LaunchStartTransform.Position, target, ProjectileFlightSpeed, ProjectileArcHeight,
                ShortestFlightSeconds, null, cancellation);
            // Created only once the flight has ended, and destroyed 1.5 s later.
            Lifetime.Destroy(Templates.Create(screen.ImpactVfxTemplate, target, null, null), ImpactVfxLifetimeSeconds);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Cancellation is not caught here: it passes on to PlayPresentationAsync, which then
            // returns false.
            Log.Error("MaxMergeFlowCoordinator failed during projectile impact stage. Falling back to immediate impact finalize.");
            Log.Exception(e);
        }
    }
}
