/*
 * Presents the general pass offer and holds the popup open until the player has closed the reward
 * summary. A purchase goes from the window through TakeFirst to the base presenter, which calls
 * OnTaken; that ends the offer and sets one of two flags, depending on whether a summary is
 * already open. The window events of the screen service then move the state on, from waiting for
 * the summary, to summary open, to closing this popup. At most one of the two flags is set at a
 * time.
 */
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;

namespace Tindervale.Client.Menu.Offers;

/// <summary>Once the player has the pass, the popup waits below the summary of what came with it, and leaves with that.</summary>
public sealed class StarterPackOfferPresenter : OfferPresenter<StarterPackOfferWindow>
{
    [Inject] private readonly MetaShopService _metaShopService = null!;
    [Inject] private readonly IRewardVisuals _rewardVisualService = null!;
    [Inject(Optional = true)] private readonly MenuShell? _menuShell = null;

    private ScreenService? _screenService;
    /// <summary>
    /// Set by OnTaken while no summary is open yet; HandleWindowOpened trades it for the flag
    /// below.
    /// </summary>
    private bool _waitingForRewardSummaryOpen;
    private bool _closeAfterRewardSummaryClosed;

    protected override string TakeElement => "purchase_starter_pack";

    protected override void OnCreated()
    {
        base.OnCreated();
        Window.GeneralPassPurchaseRequested += HandlePurchaseRequested;
        _screenService = _menuShell?.ScreenService;
        // The menu shell is an optional dependency, so there may be no screen service to listen
        // to.
        if (_screenService is null) return;
        _screenService.WindowOpened += HandleWindowOpened;
        _screenService.WindowClosed += HandleWindowClosed;
    }

    /// <summary>
    /// Drops a pending wait, so that a summary closed later cannot close the next opening of this
    /// popup.
    /// </summary>
    protected override void OnClosed(WindowCloseReason reason) => _waitingForRewardSummaryOpen = _closeAfterRewardSummaryClosed = false;

    protected override void OnDisposed()
    {
        if (_screenService is not null)
        {
            _screenService.WindowOpened -= HandleWindowOpened;
            _screenService.WindowClosed -= HandleWindowClosed;
        }

        base.OnDisposed();
    }

    protected override void Render() => Window.ApplyGeneralPass(_metaShopService.BuildGeneralPassPresentation(), _rewardVisualService);

    protected override void OnTaken(OfferPurchaseProcessedData taken)
    {
        // Without rewards there is no summary to wait for, so the base version closes the popup at
        // once.
        if (taken.Rewards.Count == 0)
        {
            base.OnTaken(taken);
            return;
        }

        // Ending the offer does not close the popup while Take is still running, since
        // HandleCompleted ignores the event as long as _isTaking is set.
        Offers.CompleteOffer(taken.Purchase.InstanceId);
        // The summary may already be open or may still come. If it is on the stack, only its
        // closing is awaited; if not, its opening is awaited first.
        _closeAfterRewardSummaryClosed = _screenService?.PopupStack.Any(IsRewardSummary) == true;
        _waitingForRewardSummaryOpen = !_closeAfterRewardSummaryClosed;
    }

    private static bool IsRewardSummary(ScreenInstance popup) => popup.Window is RewardSummaryView;

    private void HandlePurchaseRequested()
    {
        // TakeFirst returns silently when there is no product, so that case is logged here.
        if (Request.Config is { Products.Count: > 0 }) TakeFirst();
        else Log.Error("The general pass offer has no product.", Window);
    }

    private void HandleWindowOpened(object? sender, WindowStateChangedEventArgs e)
    {
        if (!_waitingForRewardSummaryOpen || !IsRewardSummary(e.Instance)) return;
        _waitingForRewardSummaryOpen = false;
        _closeAfterRewardSummaryClosed = true;
    }

    private void HandleWindowClosed(object? sender, WindowStateChangedEventArgs e)
    {
        if (!_closeAfterRewardSummaryClosed || !IsRewardSummary(e.Instance)) return;
        _waitingForRewardSummaryOpen = _closeAfterRewardSummaryClosed = false;
        Window.Close(WindowCloseReason.User);
    }
}

public sealed class StarterPackOfferPresenterBinding : WindowPresenterBinding<StarterPackOfferWindow, OfferWindowArgs>
{
    protected override Type PresenterType => typeof(StarterPackOfferPresenter);
}
