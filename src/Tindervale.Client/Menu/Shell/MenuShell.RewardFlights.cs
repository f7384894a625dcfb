/*
 * Connects callers that hold rewards with MenuRewardFlights, which grants and flies them. The
 * methods differ in the grant callback, where null means that the rewards are only shown, and in
 * how the source is found. The last ones add an input block around the pending flights and the
 * opening of the next window.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Shell;

// Rewards that fly to the header and the footer.
public sealed partial class MenuShell
{
    /// <summary>Grants rewards; the counters show them as they land.</summary>
    public Task PlayRewardFlightsAsync(
        IReadOnlyList<Reward>? rewards, RectTransform? source, RewardSource rewardSource, CancellationToken cancellationToken = default) =>
        _rewardFlights.PlayAsync(rewards, () => source, reward => _rewardService.Apply([reward], rewardSource), cancellationToken);

    /// <summary>Grants the rewards of a dungeon's quick attack and flies them to their counters.</summary>
    public Task PlayDungeonQuickAttackRewardFlightsAsync(
        IReadOnlyList<Reward>? rewards, RectTransform? source, string? dungeonId, CancellationToken cancellationToken = default) =>
        _rewardFlights.PlayAsync(
            rewards, () => source, reward => _rewardService.ApplyDungeonQuickAttackResult([reward], dungeonId), cancellationToken);

    /// <summary>Shows rewards that were granted before.</summary>
    public Task PlayRewardFlightVisualsAsync(
        IReadOnlyList<Reward>? rewards, RectTransform? source, CancellationToken cancellationToken = default) =>
        _rewardFlights.PlayAsync(rewards, () => source, null, cancellationToken);

    /// <summary>Grants what the player has brought from a battle, out of the main menu's picture.</summary>
    public Task PlayPendingMenuRewardFlightsAsync(IMainMenuView? sourceWindow, CancellationToken cancellationToken = default)
    {
        // With nothing pending the task is already complete, so a caller that awaits it goes
        // straight on.
        if (!_pendingMenuRewardFlightService.TryConsume(out var rewards)) return Task.CompletedTask;
        // The source is looked up after the rewards are granted and the frame has ended, when the
        // window may be gone. Null then cancels the flight, not the grant.
        return _rewardFlights.PlayAsync(
            rewards,
            () => sourceWindow.IsAlive() && sourceWindow.TryGetRewardFlightSource(out var source) ? source : null,
            reward => _pendingMenuRewardFlightService.Grant(_rewardService, [reward]),
            cancellationToken);
    }

    /// <summary>Plays the pending reward flights with input blocked, then opens a window.</summary>
    public Task<WindowHandle> OpenAfterPendingMenuRewardFlightsAsync<TWindow>(
        IMainMenuView? sourceWindow, CancellationToken cancellationToken = default, float blockerDimmerAlpha = 1f)
        where TWindow : BaseWindow =>
        OpenAfterPendingMenuRewardFlightsAsync(
            () => OpenAsync<TWindow>(args: null, cancellationToken), sourceWindow, cancellationToken, blockerDimmerAlpha);

    public Task<WindowHandle> OpenAfterPendingMenuRewardFlightsAsync(
        string windowId, IMainMenuView? sourceWindow, CancellationToken cancellationToken = default, float blockerDimmerAlpha = 1f) =>
        OpenAfterPendingMenuRewardFlightsAsync(
            () => OpenAsync(windowId, null, cancellationToken), sourceWindow, cancellationToken, blockerDimmerAlpha);

    /// <summary>
    /// The open comes as a function, so that it starts only after the flights have ended.
    /// </summary>
    private async Task<WindowHandle> OpenAfterPendingMenuRewardFlightsAsync(
        Func<Task<WindowHandle>> open, IMainMenuView? sourceWindow, CancellationToken cancellationToken, float blockerDimmerAlpha)
    {
        // Kept so that a nested call gives back the outer block: with 0.5 outside and 1 inside,
        // 0.5 returns. The new alpha is clamped, so 1.5 becomes 1.
        var previous = (_isTransientInputBlocked, _transientInputBlockerDimmerAlpha);
        (_isTransientInputBlocked, _transientInputBlockerDimmerAlpha) = (true, Numbers.Clamp01(blockerDimmerAlpha));
        // Applies the block at once, even if no rewards are pending and no flight would cause a
        // refresh.
        RefreshPolicies();
        try
        {
            await PlayPendingMenuRewardFlightsAsync(sourceWindow, cancellationToken);
            // Awaited inside the try, so the block lasts until the window has opened.
            return await open();
        }
        finally
        {
            (_isTransientInputBlocked, _transientInputBlockerDimmerAlpha) = previous;
            // The refresh inside OpenAsync still saw the block, so this one can enable the footer
            // again.
            RefreshPolicies();
        }
    }
}
