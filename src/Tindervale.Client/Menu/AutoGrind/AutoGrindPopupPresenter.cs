/*
 * Keeps the mine's popup up to date and turns its buttons into claims. While the window is open,
 * Refresh runs every second and on each change in wallet, ad or ticket, drawing a new snapshot
 * from AutoGrindService. The three ways to claim, by waiting, by ad and by energy, all end in
 * FinishClaimAsync, which shows the rewards. _isClaimInProgress holds back the free and the energy
 * claim meanwhile.
 */
using R3;
using Tindervale.Client.Menu.Energy;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.AutoGrind;

/// <summary>
/// Pairs the popup's view and arguments with the presenter that drives them.
/// </summary>
public sealed class AutoGrindPopupPresenterBinding : WindowPresenterBinding<AutoGrindPopupView, AutoGrindPopupArgs>
{
    protected override Type PresenterType => typeof(AutoGrindPopupPresenter);
}

/// <summary>Refreshes the mine's window and handles its claims.</summary>
public sealed class AutoGrindPopupPresenter : WindowPresenter<AutoGrindPopupView, AutoGrindPopupArgs>
{
    private const float RefreshSeconds = 1f;

    [Inject] private readonly AutoGrindService _autoGrindService = null!;
    [Inject] private readonly IRewardVisuals _rewardVisualService = null!;
    [Inject] private readonly RewardedAdsService _rewardedAdsService = null!;
    [Inject] private readonly MenuShell _menuShell = null!;
    [Inject] private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;

    private IDisposable? _metaStateSubscription;

    /// <summary>True from a claim until its reward summary has opened.</summary>
    private bool _isClaimInProgress;

    /// <summary>
    /// The two ad service handlers and the wallet subscription are undone in OnDisposed, so
    /// additions here need a counterpart there.
    /// </summary>
    protected override void OnCreated()
    {
        Window.CloseRequested += HandleCloseRequested;
        Window.ClaimRequested += HandleClaimRequested;
        Window.AdsRewarded += HandleAdsRewarded;
        Window.EnergyRequested += HandleEnergyRequested;
        _rewardedAdsService.RewardedAvailabilityChanged += HandleRewardedAvailabilityChanged;
        _rewardedAdsService.AdSkipTicketStateChanged += Refresh;
        _metaStateSubscription = _metaStateChangeNotifier.Changed.Subscribe(_ => Refresh());
    }

    protected override void OnOpening(AutoGrindPopupArgs? args)
    {
        // Without arguments the mining tab comes first.
        Window.BeginWithTab(args?.DefaultToMiningTab ?? true);
        KeepFreshAsync(OpenToken).Forget(Window);
    }

    protected override void OnDisposed()
    {
        _metaStateSubscription?.Dispose();
        _rewardedAdsService.RewardedAvailabilityChanged -= HandleRewardedAvailabilityChanged;
        _rewardedAdsService.AdSkipTicketStateChanged -= Refresh;
    }

    /// <summary>
    /// Draws once at once, then after each delay of RefreshSeconds, until the wait reports that the
    /// token was cancelled.
    /// </summary>
    private async Task KeepFreshAsync(CancellationToken token)
    {
        do Refresh();
        while (!await Frames.Delay(RefreshSeconds, token).Quietly());
    }

    private void Refresh()
    {
        if (!IsOpen) return;
        var hasTicket = _rewardedAdsService.HasAdSkipTicket;
        // A ticket replaces the ad, so the button works with one even when no ad is available.
        var isAdAvailable = hasTicket || _rewardedAdsService.IsRewardedPlacementAvailable(RewardedAdPlacements.AutoGrind);
        Window.Render(new AutoGrindPopupViewData(_autoGrindService.GetSnapshot(), isAdAvailable, hasTicket), _rewardVisualService);
    }

    private void HandleRewardedAvailabilityChanged(string placement, bool isAvailable)
    {
        // Changes to other placements do not affect this window.
        if (placement == RewardedAdPlacements.AutoGrind) Refresh();
    }

    private void HandleCloseRequested() => Window.Close(WindowCloseReason.User);

    private void HandleClaimRequested()
    {
        if (_isClaimInProgress) return;
        TrackClick("claim_accumulated");
        // The claim is made before FinishClaimAsync starts, and that method sets the flag before
        // its first await, so a second click finds it set.
        FinishClaimAsync(_autoGrindService.TryClaimAccumulated()).Forget(Window);
    }

    /// <summary>Claims even while another claim is in progress, since the ad or ticket is already spent.</summary>
    private void HandleAdsRewarded()
    {
        TrackClick("claim_rewarded");
        FinishClaimAsync(_autoGrindService.TryClaimFullAfterAds()).Forget(Window);
    }

    private void HandleEnergyRequested()
    {
        if (_isClaimInProgress) return;
        // A new snapshot is taken because the one on screen can be up to a second old.
        var mine = _autoGrindService.GetSnapshot();
        if (mine.CanClaimForEnergy)
        {
            TrackClick("claim_for_energy");
            FinishClaimAsync(_autoGrindService.TryClaimFullForEnergy()).Forget(Window);
        }
        else if (mine.EnergyClaimsUsed < mine.EnergyClaimLimit)
        {
            TrackClick("open_energy_refill");
            _menuShell.OpenAsync<EnergyRefillView>(EmptyWindowArgs.Instance, openSource: WindowOpenSource.UserAction).Forget(Window);
        }
        else Refresh();
    }

    /// <summary>Opens the summary of a claim's rewards, which are already granted.</summary>
    private async Task FinishClaimAsync(AutoGrindClaimResult claim)
    {
        _isClaimInProgress = true;
        try
        {
            // Shows the mine as the claim has left it, or its present state if the claim failed.
            Refresh();
            if (!claim.Succeeded || claim.Rewards.Count == 0) return;
            // The wait is tied to the window's life: if the window is destroyed first, no summary
            // opens.
            await Frames.NextUpdate(Window.DestroyToken);
            await _menuShell.OpenAsync<RewardSummaryView>(new RewardSummaryWindowArgs(claim.Rewards), openSource: WindowOpenSource.UserAction);
        }
        finally
        {
            // Runs after a failed or empty claim too, so the buttons do not stay blocked.
            _isClaimInProgress = false;
        }
    }

    private void TrackClick(string element) => _analyticsService.TrackClick(Window.Id, element);
}
