/*
 * Runs the window from which a player enters the next level of a dungeon or takes quick rewards
 * from it, paying with a key, an ad or a skip ticket. Opening picks the dungeon's controller and
 * checks for a checkpoint, and RefreshButtonsState then pushes the whole state to the view after
 * each change in wallet, ticket or loading. View events go through the Handle methods into two
 * async flows, TryStartNextDungeonLevelAsync and ExecuteJustTakeFlowAsync. Closing clears the
 * controller, so each flow keeps its own reference to it. Flags block a second start while one is
 * under way.
 */
using R3;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.TimedGrants;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.Activities;

/// <summary>
/// Attached to the window by PreDungeonView.Build, it pairs the view and its arguments with the
/// presenter that drives them.
/// </summary>
public sealed class PreDungeonPresenterBinding : WindowPresenterBinding<PreDungeonView, PreDungeonWindowArgs>
{
    protected override Type PresenterType => typeof(PreDungeonPresenter);
}

/// <summary>
/// Lets the player into a dungeon, or gives him half of its rewards without a fight. Whoever has paid gets what he paid for,
/// even if he closes the window meanwhile.
/// </summary>
public sealed class PreDungeonPresenter : WindowPresenter<PreDungeonView, PreDungeonWindowArgs>
{
    [Inject] private readonly MetaGameActivityManager _activityManager = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;
    [Inject] private readonly DungeonRunSessionService _dungeonRunSessionService = null!;
    [Inject] private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;
    [Inject] private readonly PlayerMetaSaveData _playerMetaSaveData = null!;
    [Inject] private readonly ProjectSaveState _projectSaveState = null!;
    [Inject] private readonly SaveService _saveService = null!;
    [Inject] private readonly RewardService _rewardService = null!;
    [Inject] private readonly RewardVisualService _rewardVisualService = null!;
    [Inject] private readonly RewardedAdsService _rewardedAdsService = null!;
    [Inject] private readonly TimedCurrencyGrantService _timedCurrencyGrantService = null!;
    [Inject] private readonly QuestController _questController = null!;
    [Inject] private readonly MenuShell _menuShell = null!;
    [Inject] private readonly IRunProgressPrompt _runProgressPrompt = null!;

    /// <summary>
    /// Reads the checkpoint to tell whether a run is unfinished, and clears it when the player
    /// gives up another run.
    /// </summary>
    private readonly RunProgressSaveService _runProgressSaveService = new(new LocalJsonSaveStorage());

    /// <summary>
    /// Null while the window is closed, or when the requested activity is not a dungeon. The
    /// properties below then fall back to null, 0 or false.
    /// </summary>
    private DungeonActivityController? _activityController;
    private IDisposable? _walletSubscription;
    /// <summary>
    /// Set for the whole launch, from before the key is spent until the battle is entered or
    /// refused. It blocks a second launch and hides the ad buttons.
    /// </summary>
    private bool _isTryNextLoadInProgress;
    private bool _isJustTakeClaimInProgress;
    /// <summary>
    /// Set while the prompt about another run is open, so that a second click cannot open it twice.
    /// </summary>
    private bool _isAskingAboutOtherRun;

    /// <summary>Whether the next level has a checkpoint. It is paid for already, so resuming is free.</summary>
    private bool _isUnfinished;

    // Each offer of an ad is reported once while it can be seen.
    private bool _wasTryNextAdsOfferVisible;
    private bool _wasJustTakeAdsOfferVisible;

    /// <summary>
    /// Null when no dungeon is open or the activity has no placements of its own.
    /// </summary>
    private DungeonAdPlacements? AdPlacements =>
        DungeonAdPlacements.ByActivityId.GetValueOrDefault(_activityController?.ActivityId ?? "");

    /// <summary>Index of the dungeon's next level.</summary>
    private int LevelIndex => _activityController?.GetMaxPassedLevelIndex(_playerMetaSaveData) ?? 0;

    /// <summary>
    /// Needs a passed level index above 0 and a reward list that is not empty. Without a controller
    /// or config the count is null, and null &gt; 0 is false.
    /// </summary>
    private bool CanJustTakeCurrentDungeonLevel =>
        LevelIndex > 0 && _activityController?.Config?.GetQuickAttackRewardsByLevelIndexOrEmpty(LevelIndex).Count > 0;

    /// <summary>
    /// Rewards that the run session still holds as pending fly out of the reward preview once the
    /// window is open. With none pending, the task is complete at once.
    /// </summary>
    public override Task OnOpenedAsync(PreDungeonView window, WindowOpenRequest request, CancellationToken cancellationToken) =>
        _dungeonRunSessionService.TryConsumePendingReturnRewardFlights(out var rewards)
            ? _menuShell.PlayRewardFlightVisualsAsync(rewards, window.RewardPreviewFlightSource, cancellationToken)
            : Task.CompletedTask;

    /// <summary>
    /// Handlers on the two services are undone in OnDisposed, so a new one added here needs its
    /// counterpart there.
    /// </summary>
    protected override void OnCreated()
    {
        Window.CloseRequested += HandleCloseRequested;
        Window.TryNextCurrencyRequested += HandleTryNextCurrencyRequested;
        Window.JustTakeCurrencyRequested += HandleJustTakeCurrencyRequested;
        Window.TryNextAdsRequested += HandleTryNextAdsRequested;
        // Entering by ad needs a step before the ad, the question about another unfinished run, so
        // the button hands its request to this handler. The ad for quick rewards starts no run and
        // needs none.
        Window.SetTryNextAdsHandler(HandleTryNextAdsClicked);
        Window.JustTakeAdsRequested += HandleJustTakeAdsRequested;
        _rewardedAdsService.AdSkipTicketStateChanged += RefreshButtonsState;
        _walletSubscription = _metaStateChangeNotifier.Changed.Subscribe(_ => RefreshButtonsState());
    }

    /// <summary>
    /// The controller must be set first, because LevelIndex and AdPlacements read it.
    /// </summary>
    protected override void OnOpening(PreDungeonWindowArgs? args)
    {
        _activityManager.TryGetController(args?.ActivityId, out var controller);
        _activityController = controller as DungeonActivityController;
        // The checkpoint is looked up once per opening, and later refreshes reuse the answer
        // instead of loading it again.
        _isUnfinished = _activityController?.Config is { } dungeon && IsUnfinished(dungeon, LevelIndex);
        Window.Initialize(
            _activityController?.Config, _rewardService.ResolveNonBattleCost(_activityController?.Key), _rewardVisualService, AdPlacements);
        // Comes after Initialize, which clears the view's loading flag, so that a launch still
        // under way can be shown again.
        RefreshButtonsState();
    }

    /// <summary>
    /// Flows that are still running hold the controller in a local variable and are not stopped by
    /// this. Resetting the offer flags lets the next opening report its ads anew.
    /// </summary>
    protected override void OnClosing()
    {
        _activityController = null;
        _wasTryNextAdsOfferVisible = _wasJustTakeAdsOfferVisible = false;
    }

    protected override void OnDisposed()
    {
        _walletSubscription?.Dispose();
        _rewardedAdsService.AdSkipTicketStateChanged -= RefreshButtonsState;
    }

    /// <summary>
    /// Recomputes everything from the services instead of patching single values, so any change may
    /// call it at any time. While the window is closed it does nothing.
    /// </summary>
    private void RefreshButtonsState()
    {
        if (!IsOpen) return;
        var dungeon = _activityController?.Config;
        var requiredLevel = 0;
        // Without a config the call is skipped: the level counts as available and requiredLevel
        // keeps its 0. Otherwise the dungeon compares its level with the player's progress in the
        // main game and fills in requiredLevel.
        var isLevelAvailable = dungeon?.IsLevelAvailable(LevelIndex, _projectSaveState.CurrentLevelIndex, out requiredLevel) ?? true;
        var hasEnoughKeys = _activityController is not null && _rewardService.CanSpendNonBattleCosts([_activityController.Key]).CanSpend;

        Window.SetAdSkipTicketAvailable(_rewardedAdsService.HasAdSkipTicket);
        Window.SetTitleTerm(dungeon?.ActivityName ?? "");
        Window.SetLevelNumber(DungeonActivityConfig.GetDisplayLevelNumber(LevelIndex));
        Window.SetRewardsPreview(dungeon?.GetRewardsByLevelIndexOrEmpty(LevelIndex) ?? [], _rewardVisualService);
        Window.SetKeyCountText(_timedCurrencyGrantService.GetBalanceText(_activityController?.DungeonCurrencyId));
        // The loading and level setters only store what SetDungeonKeyAvailability reads when it
        // shows or hides buttons, so they must run before it.
        Window.SetDungeonLevelLoading(_isTryNextLoadInProgress);
        Window.SetDungeonLevelAvailability(isLevelAvailable, requiredLevel);
        Window.SetDungeonKeyAvailability(hasEnoughKeys, CanJustTakeCurrentDungeonLevel, _isUnfinished);
        // An ad counts as offered only to a player without enough keys. With a skip ticket the
        // button spends the ticket, so no ad offer is reported.
        TrackAdsOffers(!hasEnoughKeys && isLevelAvailable && !_isTryNextLoadInProgress && !_rewardedAdsService.HasAdSkipTicket);
    }

    /// <summary>
    /// Reports only the change from hidden to visible. Three refreshes that find an offer visible,
    /// visible and visible report it once; visible, hidden and visible report it twice.
    /// </summary>
    private void TrackAdsOffers(bool isVisible)
    {
        var isJustTakeVisible = isVisible && CanJustTakeCurrentDungeonLevel;
        // Resuming is free, so an unfinished level has no ad to offer for entry.
        var isTryNextVisible = isVisible && !_isUnfinished;
        if (isTryNextVisible && !_wasTryNextAdsOfferVisible) _analyticsService.TrackRewardedOffer(AdPlacements?.TryNext);
        if (isJustTakeVisible && !_wasJustTakeAdsOfferVisible) _analyticsService.TrackRewardedOffer(AdPlacements?.JustTake);
        (_wasTryNextAdsOfferVisible, _wasJustTakeAdsOfferVisible) = (isTryNextVisible, isJustTakeVisible);
    }

    /// <summary>
    /// Checks the level, takes the price, queues the launch, saves and enters the battle, in that
    /// order. If a new run cannot be entered, its price is given back. Callers that were paid by an
    /// ad or a ticket pass false.
    /// </summary>
    private async Task TryStartNextDungeonLevelAsync(bool shouldSpendDungeonKey)
    {
        if (_isTryNextLoadInProgress || _activityController is not { Config: { } dungeon } controller) return;
        // Read once, so that the checks and the queued launch mean the same level.
        var levelIndex = LevelIndex;
        if (!dungeon.IsLevelAvailable(levelIndex, _projectSaveState.CurrentLevelIndex, out _)) return;
        if (!dungeon.TryGetLevelByIndex(levelIndex, out _, out _))
        {
            Log.Error(
                $"PreDungeonPresenter could not resolve dungeon level. ActivityId={controller.ActivityId}, LevelIndex={levelIndex}.", Window);
            return;
        }

        var isNewRun = !_isUnfinished;
        // A resumed run costs nothing even if the key button was clicked: true & false gives
        // false, and the key stays.
        shouldSpendDungeonKey &= isNewRun;
        _isTryNextLoadInProgress = true;
        try
        {
            RefreshButtonsState();
            // Resolved for ad and ticket entries too, since a refund needs the amount whatever was
            // paid.
            var price = _rewardService.ResolveNonBattleCost(controller.Key);
            // A refused key leaves before anything is queued or recorded, and the finally block
            // still unlocks the buttons.
            if (shouldSpendDungeonKey && !TrySpendKey(controller)) return;

            // An ad or a ticket stands in for a key, so it is refunded as one.
            if (isNewRun) _projectSaveState.PendingEntryPrice = price;
            _dungeonRunSessionService.QueueLaunch(controller.ActivityId, levelIndex);
            // A resumed run was counted for quests when it was first entered.
            if (isNewRun) _questController.ReportProgress(QuestEventType.DungeonEntered, 1, "");
            // Requested before the battle is entered, so that the spent key, the pending price and
            // the quest progress are saved together.
            _saveService.RequestForceSave();
            // With a price of 1 key, a new run that fails to start returns 1 key. A resumed run
            // that fails returns nothing, because nothing was taken.
            if (!await BattleLauncher.EnterAsync(_dungeonRunSessionService) && isNewRun && price.Amount > 0)
            {
                // Cleared along with the refund, so that the save does not hold both the returned
                // price and a pending one.
                _projectSaveState.PendingEntryPrice = null;
                _rewardService.Apply([price], RewardSource.Event);
                _saveService.RequestForceSave();
            }
        }
        finally
        {
            // Must be cleared before the refresh, which passes this flag on to the view.
            _isTryNextLoadInProgress = false;
            RefreshButtonsState();
        }
    }

    /// <summary>
    /// The checkpoint must belong to this dungeon and to exactly this level. With level index 4
    /// next, a checkpoint for index 3 or for another dungeon does not count.
    /// </summary>
    private bool IsUnfinished(DungeonActivityConfig dungeon, int levelIndex) =>
        _runProgressSaveService.TryLoad(out var run) && run.DungeonLaunchLevelIndex == levelIndex
        && string.Equals(run.levelSourceId, dungeon.ActivityId, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Shared by both flows. False means that the spending did not succeed, and the caller must
    /// then give nothing.
    /// </summary>
    private bool TrySpendKey(DungeonActivityController controller) =>
        _rewardService.SpendNonBattleCosts([controller.Key], RewardSource.Event).Succeeded;

    /// <summary>
    /// All runs share one checkpoint, so another run that is unfinished must be given up before this one is paid for. Returns
    /// false if the player has not answered, or goes on with that run instead.
    /// </summary>
    private async Task<bool> TryMakeWayAsync()
    {
        if (_isAskingAboutOtherRun || _isTryNextLoadInProgress) return false;
        // This dungeon's own checkpoint is about to be resumed, so it must not be asked about or
        // cleared. Without arguments for the prompt there is no other run to give up.
        if (_isUnfinished || !_runProgressPrompt.TryBuildArgs(out var args)) return true;
        _isAskingAboutOtherRun = true;
        try
        {
            var prompt = await _menuShell.OpenAsync<IWindowArgs, RunProgressPopupResult>(
                MenuStartupFlowService.RunProgressPopupId, args, openSource: WindowOpenSource.UserAction);
            // The first await ends with the prompt open, the second with the player's answer.
            var answer = await prompt.AwaitWindowResultAsync();
            if (!answer.HasResult) return false;
            if (answer.Result == RunProgressPopupResult.Continue)
            {
                // The other run is entered instead, so the caller gets false and takes no payment.
                await BattleLauncher.ResumeAsync(_dungeonRunSessionService);
                return false;
            }

            // Cleared only after an answer other than Continue. A prompt without a result leaves
            // the checkpoint alone.
            _runProgressSaveService.Clear();
            return true;
        }
        finally
        {
            _isAskingAboutOtherRun = false;
        }
    }

    private async Task ExecuteJustTakeFlowAsync(bool shouldSpendDungeonKey, RectTransform rewardFlightSource)
    {
        // A key can wait for the rewards that still fly; an ad or a ticket is spent by now.
        if ((_isJustTakeClaimInProgress && shouldSpendDungeonKey) || _activityController is not { } controller) return;
        // Read before the first await, because closing the window clears the controller and
        // LevelIndex would then fall back to 0.
        var rewards = controller.Config?.GetQuickAttackRewardsByLevelIndexOrEmpty(LevelIndex);
        _isJustTakeClaimInProgress = true;
        try
        {
            // After an ad or a ticket the left side is already true, so no key is spent.
            if (!shouldSpendDungeonKey || TrySpendKey(controller))
                await _menuShell.PlayDungeonQuickAttackRewardFlightsAsync(rewards, rewardFlightSource, controller.ActivityId);
        }
        finally
        {
            _isJustTakeClaimInProgress = false;
            RefreshButtonsState();
        }
    }

    private void HandleCloseRequested()
    {
        TrackClick("no_thanks");
        Window.Close(WindowCloseReason.User);
    }

    private void HandleTryNextCurrencyRequested()
    {
        TrackClick("try_next_currency");
        StartAsync().Forget(Window);

        async Task StartAsync()
        {
            // If the window closes during the prompt, the controller is gone and the start method
            // returns before it spends a key.
            if (await TryMakeWayAsync()) await TryStartNextDungeonLevelAsync(shouldSpendDungeonKey: true);
        }
    }

    /// <summary>
    /// Asks about another run before the ad, so that nobody watches an ad and then turns back to
    /// the other run.
    /// </summary>
    private void HandleTryNextAdsClicked(Action<bool> completed)
    {
        ShowAdAsync().Forget(Window);

        async Task ShowAdAsync()
        {
            // The prompt can outlast the window, so IsOpen is checked again before an ad is shown.
            if (await TryMakeWayAsync() && IsOpen) _rewardedAdsService.ShowRewarded(AdPlacements?.TryNext ?? "", completed);
        }
    }

    private void HandleTryNextAdsRequested()
    {
        if (_isTryNextLoadInProgress) return;
        TrackClick("try_next_rewarded");
        // For an ad shown through HandleTryNextAdsClicked, the question about another run is
        // settled by now, so the start method is called directly.
        TryStartNextDungeonLevelAsync(shouldSpendDungeonKey: false).Forget(Window);
    }

    private void HandleJustTakeCurrencyRequested()
    {
        if (!CanJustTakeCurrentDungeonLevel) return;
        TrackClick("claim_currency");
        // The flight source is the button that was clicked, so the rewards fly out of it.
        ExecuteJustTakeFlowAsync(shouldSpendDungeonKey: true, Window.JustTakeCurrencyRewardFlightSource).Forget(Window);
    }

    private void HandleJustTakeAdsRequested()
    {
        if (_isTryNextLoadInProgress || !CanJustTakeCurrentDungeonLevel) return;
        TrackClick("claim_rewarded");
        ExecuteJustTakeFlowAsync(shouldSpendDungeonKey: false, Window.JustTakeAdsRewardFlightSource).Forget(Window);
    }

    private void TrackClick(string element) => _analyticsService.TrackClick(Window.Id, element);
}
