/*
 * Drives the speed button through three cases, checked in this order on a click: locked by level,
 * access to double speed, or the offer to get it. Opening the offer pushes a time scale of 0, and
 * leaving it ends in SetPaused(false), which pops it. _isPurchaseFlowPaused therefore stands for
 * an offer in progress, also while the popup is still loading. The popup's events lead to a grant
 * or a refusal, which both go through ClosePurchaseFlow. ConfigureScreenService must run before
 * the offer can open, and Initialize before clicks are heard.
 */
using Tindervale.Client.Hud.GameSpeed;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Services.Device;

namespace Tindervale.Client.Run.Hud;

/// <summary>
/// Controls the battle speed button: locked at first, then an offer of double speed, and a switch for those who have
/// it. The game stands still while the offer is open.
/// </summary>
public sealed partial class GameSpeedHandlerController : IDisposable
{
    public const int UnlockLevelNumber = GameSpeedView.UnlockLevelNumber;

    private readonly GameSpeedView _view;
    private readonly TimeManager _timeManager;
    private readonly RewardedAdsService _rewardedAdsService;
    private readonly AnalyticsService _analyticsService;
    private readonly SaveService _saveService;
    private readonly Func<int> _getCurrentLevelNumber;
    private readonly Func<bool>? _canOpenPurchaseFlow;
    private readonly Func<bool>? _isDungeonRunActive;
    /// <summary>
    /// Identifies this controller's entry in the time manager, so push and pop must both pass this
    /// same object.
    /// </summary>
    private readonly object _purchaseFlowTimeScaleOwner = new();

    private ScreenService? _screenService;
    private BuyGameSpeedPopupView? _buyPopupView;
    private bool _isPrepPhase = true;
    /// <summary>
    /// True from the push of the zero time scale to its pop.
    /// </summary>
    private bool _isPurchaseFlowPaused;

    /// <param name="createFinger">Creates the hint finger, once; if null, no hints are shown.</param>
    /// <param name="canOpenPurchaseFlow">False when the run is over.</param>
    public GameSpeedHandlerController(
        GameSpeedView view, TimeManager timeManager, RewardedAdsService rewardedAdsService, AnalyticsService analyticsService,
        SaveService saveService, Func<IPointingFinger?>? createFinger, Func<int> getCurrentLevelNumber,
        Func<bool>? canOpenPurchaseFlow = null, Func<bool>? isDungeonRunActive = null)
    {
        ArgumentNullException.ThrowIfNull(view);
        ArgumentNullException.ThrowIfNull(timeManager);
        ArgumentNullException.ThrowIfNull(rewardedAdsService);
        ArgumentNullException.ThrowIfNull(analyticsService);
        ArgumentNullException.ThrowIfNull(saveService);
        ArgumentNullException.ThrowIfNull(getCurrentLevelNumber);
        _view = view;
        _timeManager = timeManager;
        _rewardedAdsService = rewardedAdsService;
        _analyticsService = analyticsService;
        _saveService = saveService;
        _createFinger = createFinger;
        _getCurrentLevelNumber = getCurrentLevelNumber;
        _canOpenPurchaseFlow = canOpenPurchaseFlow;
        _isDungeonRunActive = isDungeonRunActive;
    }

    private bool IsDungeonRun => _isDungeonRunActive?.Invoke() ?? false;

    /// <summary>
    /// Dungeon runs ignore the level number, so the button is not locked in them at any level.
    /// </summary>
    private bool IsLocked => !IsDungeonRun && _getCurrentLevelNumber() < UnlockLevelNumber;

    private bool HasAccess =>
        _timeManager.IsGameSpeedPurchased || _timeManager.HasTemporaryGameSpeedBonus || _timeManager.HasGameSpeedSessionReward;

    public void ConfigureScreenService(ScreenService screenService)
    {
        ArgumentNullException.ThrowIfNull(screenService);
        _screenService = screenService;
    }

    /// <summary>Binds and refreshes the button when a run starts.</summary>
    public void Initialize()
    {
        _view.OnClicked = HandleClicked;
        // Removing first keeps a repeated Initialize from leaving two handlers on the event.
        _timeManager.SelectedBattleTimeScaleChanged -= HandleSelectedTimeScaleChanged;
        _timeManager.SelectedBattleTimeScaleChanged += HandleSelectedTimeScaleChanged;
        RefreshButton();
    }

    public void SetPrepPhase(bool isPrepPhase)
    {
        _isPrepPhase = isPrepPhase;
        RefreshButton();
    }

    public void HandleBattleStateChanged(BattleState state)
    {
        // The popup's hint outlives a change of battle state; it ends with the popup.
        if (state == BattleState.Battle) ShowBattleHint();
        else if (!_isPopupFreeHintVisible) CancelHints();
    }

    /// <summary>Ends the offer, if it is open, and lets the game go on.</summary>
    public void ClosePurchaseFlow()
    {
        CancelHints();
        // If the popup is still on its way, _buyPopupView is null and there is nothing to hide
        // yet; the cleared flag then makes Bind hide it.
        SetPaused(false);
        _buyPopupView?.Hide();
        RefreshButton();
    }

    public void Dispose()
    {
        ClosePurchaseFlow();
        _timeManager.SelectedBattleTimeScaleChanged -= HandleSelectedTimeScaleChanged;
        // Clears the click handler only if it is still this one, so a handler set by someone else
        // stays.
        if (_view.IsAlive() && _view.OnClicked == HandleClicked) _view.OnClicked = null;
    }

    private void HandleSelectedTimeScaleChanged(float timeScale) => RefreshButton();

    private void HandleClicked()
    {
        if (!_isPopupFreeHintVisible) CancelHints();
        // The level or a temporary bonus may have changed since the last refresh, so the button is
        // brought up to date before the click is judged.
        RefreshButton();
        if (IsLocked) _view.ShowLockDescription();
        else if (HasAccess) ToggleSpeed();
        else if (_canOpenPurchaseFlow?.Invoke() ?? true) OpenPurchaseFlow();
    }

    private void ToggleSpeed()
    {
        _analyticsService.TrackClick("Gameplay", "toggle_game_speed");
        // Compared with a tolerance, as these are floats. If double speed is selected, the click
        // goes back to the default; from any other value it goes to double.
        var isFast = Numbers.Approximately(_timeManager.SelectedBattleTimeScale, TimeManager.PurchasedBattleTimeScale);
        var speed = isFast ? TimeManager.DefaultBattleTimeScale : TimeManager.PurchasedBattleTimeScale;
        if (_isPrepPhase) _timeManager.SetSelectedBattleTimeScale(speed);
        else _timeManager.SetTimeScale(speed);
        // Only the first switch up is marked and saved. The mark also ends the hints, as
        // IsHintAllowed needs it to be unset.
        if (!isFast && !_timeManager.HasEverEnabledGameSpeed)
        {
            _timeManager.MarkGameSpeedEverEnabled();
            _saveService.RequestForceSave();
        }

        RefreshButton();
    }

    private void OpenPurchaseFlow()
    {
        _analyticsService.TrackClick("Gameplay", "open_game_speed_purchase");
        if (_screenService is not { } screens)
            throw new InvalidOperationException("GameSpeedHandlerController requires ScreenService before opening BuyGameSpeedPopupView.");
        // A click while the offer is opening or open does nothing more, so the time scale is
        // pushed only once.
        if (_isPurchaseFlowPaused) return;
        SetPaused(true);
        // Not awaited, so the rest of this method runs while the popup may still be loading. Its
        // finally block lifts the pause however it ends.
        ShowPopupAsync(screens).Forget(this);
        InternetConnectionStatusService.Shared.RefreshIfStale();
        // With a ticket no ad has to be watched, so no rewarded offer is reported.
        if (!_rewardedAdsService.HasAdSkipTicket) _analyticsService.TrackRewardedOffer(RewardedAdPlacements.X2GameSpeed);
        RefreshButton();
    }

    private async Task ShowPopupAsync(ScreenService screens)
    {
        try
        {
            // Nothing in this game is paid with money.
            var args = new BuyGameSpeedWindowArgs(
                isFiatMode: false, _rewardedAdsService.HasAdSkipTicket, _timeManager.ShouldShowFreeGameSpeedButton,
                GameLocalization.GetText("TAKE", "Offers"));
            var handle = await screens.OpenForOwnerAsync<BuyGameSpeedPopupView>(args, Bind);
            if (handle is null) return;
            ShowPopupFreeHint();
            await handle.AwaitCloseAsync();
        }
        finally
        {
            // Also when the popup could not open: the game must not stand still for ever.
            Unbind();
            CancelHints();
            // Does nothing if ClosePurchaseFlow has already lifted the pause, so the time scale is
            // not popped twice.
            SetPaused(false);
            RefreshButton();
        }
    }

    private void Bind(BuyGameSpeedPopupView popup)
    {
        Unbind();
        _buyPopupView = popup;
        popup.FiatRequested += GrantForGood;
        popup.AdsRequested += GrantForSession;
        popup.UserCloseRequested += HandleUserCloseRequested;

        // The run may have ended while the popup was on its way.
        if (!_isPurchaseFlowPaused) popup.Hide();
    }

    private void Unbind()
    {
        // Nothing bound is a normal case, as on a first Bind or after an earlier Unbind.
        if (_buyPopupView is not { } popup) return;
        _buyPopupView = null;
        popup.FiatRequested -= GrantForGood;
        popup.AdsRequested -= GrantForSession;
        popup.UserCloseRequested -= HandleUserCloseRequested;
    }

    private void GrantForSession()
    {
        _analyticsService.TrackClick("GameplayBuyGameSpeed", "unlock_rewarded");
        _timeManager.SaveGameSpeedSessionRewardClaimed(true);
        _timeManager.SaveAdsWatchedSessionReward(true);
        SwitchToDoubleSpeed();
    }

    private void GrantForGood()
    {
        _timeManager.SavePurchasedGameSpeed();
        SwitchToDoubleSpeed();
    }

    /// <summary>
    /// The shared end of both grants. Callers must record their grant first, because the save is
    /// requested here and the refresh in ClosePurchaseFlow reads HasAccess.
    /// </summary>
    private void SwitchToDoubleSpeed()
    {
        _timeManager.EnablePurchasedOrRewardedX2();
        _timeManager.MarkGameSpeedEverEnabled();
        _saveService.RequestForceSave();
        ClosePurchaseFlow();
    }

    private void HandleUserCloseRequested()
    {
        _analyticsService.TrackClick("GameplayBuyGameSpeed", "no_thanks");
        ClosePurchaseFlow();
    }

    private void SetPaused(bool isPaused)
    {
        // Keeps pushes and pops in pairs: opening once and closing twice gives one push and one
        // pop.
        if (_isPurchaseFlowPaused == isPaused) return;
        _isPurchaseFlowPaused = isPaused;
        if (isPaused) _timeManager.PushTimeScale(_purchaseFlowTimeScaleOwner, 0f);
        else _timeManager.PopTimeScale(_purchaseFlowTimeScaleOwner);
    }

    private void RefreshButton()
    {
        // The view can be gone when a late call arrives, such as the one from the finally block of
        // ShowPopupAsync.
        if (!_view.IsAlive()) return;
        _view.SetBlockedState(IsLocked);
        // The lock wins over access: below the unlock level a purchased double speed is not shown
        // as active.
        _view.SetBustedState(!IsLocked && HasAccess, _timeManager.SelectedBattleTimeScale);
    }
}
