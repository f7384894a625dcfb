/*
 * Ties the reward summary view to the stages of its window. The binding names the presenter's
 * type, and the presenter fills the view while the window opens, plays the reveal once it is open
 * and cancels it on closing and on disposal. A close request from the view closes the window on
 * behalf of the user.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;

namespace Tindervale.Client.UI.Rewards;

public sealed class RewardSummaryBinding : WindowPresenterBinding<RewardSummaryView, RewardSummaryWindowArgs>
{
    protected override Type PresenterType => typeof(RewardSummaryPresenter);
}

/// <summary>Shows rewards that the window's opener has already granted.</summary>
public sealed class RewardSummaryPresenter : IWindowPresenter<RewardSummaryView, RewardSummaryWindowArgs>
{
    [Inject]
    private readonly IRewardVisuals _rewardVisualService = null!;

    /// <summary>
    /// Null before creation and after disposal; a close request then does nothing.
    /// </summary>
    private RewardSummaryView? _window;

    public Task OnCreatedAsync(RewardSummaryView window, WindowRuntimeContext context, CancellationToken cancellationToken)
    {
        _window = window;
        window.CloseRequested += HandleCloseRequested;
        return Task.CompletedTask;
    }

    public Task OnOpeningAsync(
        RewardSummaryView window, RewardSummaryWindowArgs? args, WindowOpenRequest request, CancellationToken cancellationToken)
    {
        // Must come before OnOpenedAsync, since the animation reveals only what ShowRewards has
        // queued. Without arguments the reward panel stays hidden.
        window.ShowRewards(args?.Rewards, _rewardVisualService);
        return Task.CompletedTask;
    }

    public Task OnOpenedAsync(RewardSummaryView window, WindowOpenRequest request, CancellationToken cancellationToken) =>
        window.PlayRewardAnimationAsync(cancellationToken);

    public Task OnClosingAsync(RewardSummaryView window, WindowCloseRequest request, CancellationToken cancellationToken)
    {
        // Ends a reveal that is still running and makes the rewards visible that it had not
        // reached.
        window.CancelRewardAnimation();
        return Task.CompletedTask;
    }

    public Task OnClosedAsync(RewardSummaryView window, WindowCloseRequest request, CancellationToken cancellationToken) =>
        Task.CompletedTask;

    public void Dispose()
    {
        if (_window is null) return;
        _window.CancelRewardAnimation();
        _window = null;
    }

    private void HandleCloseRequested() => _window?.Close(WindowCloseReason.User);
}
