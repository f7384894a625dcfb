/*
 * Decides, frame by frame, whether the pending perk choice is on screen, and opens, refreshes and
 * hides the list of owned perks on request. SyncChoiceOverlay compares the run's pending choice
 * with _shownPendingChoiceId and calls the view only when something has to change.
 * HideChoiceOverlay forgets the id and the two offer flags together, while ResetShownChoice
 * forgets the id alone, which makes the next sync show the choice again without reporting its ad
 * offers twice. Picks and upgrades are applied by RunPerkResolutionController, which calls in here
 * to update the windows.
 */
using Tindervale.Client.Hud;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Run.Perks;

/// <summary>
/// Shows a run's perks: the pending choice as soon as the prep phase allows it, and the owned perks when the player
/// asks.
/// </summary>
public sealed class RunPerkPresentationController
{
    private readonly GameplayLoopHudView _hudView;
    private readonly RewardedAdsService _rewardedAdsService;
    private readonly AnalyticsService _analyticsService;
    private readonly PerkDatabaseData _perkDatabase;
    private readonly GameplayLoopSettings _settings;
    private readonly Func<bool> _hasFreeReroll;

    /// <summary>The id of the choice on screen; null while none is shown.</summary>
    private string? _shownPendingChoiceId;

    /// <summary>
    /// Each flag is set when its offer has been reported and cleared only by
    /// ResetRewardedOfferTracking. A reroll or a reopened window keeps both, so the same offer is
    /// not reported again.
    /// </summary>
    private bool _hasTrackedRerollOffer;
    private bool _hasTrackedClaimAllOffer;

    public RunPerkPresentationController(
        GameplayLoopHudView hudView, RewardedAdsService rewardedAdsService, AnalyticsService analyticsService, PerkDatabaseData perkDatabase,
        GameplayLoopSettings settings, Func<bool> hasFreeReroll)
    {
        ArgumentNullException.ThrowIfNull(hudView);
        ArgumentNullException.ThrowIfNull(rewardedAdsService);
        ArgumentNullException.ThrowIfNull(analyticsService);
        ArgumentNullException.ThrowIfNull(perkDatabase);
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(hasFreeReroll);
        _hudView = hudView;
        _rewardedAdsService = rewardedAdsService;
        _analyticsService = analyticsService;
        _perkDatabase = perkDatabase;
        _settings = settings;
        _hasFreeReroll = hasFreeReroll;
    }

    public bool IsOwnedPerksVisible { get; private set; }

    public bool HasShownChoice => !string.IsNullOrEmpty(_shownPendingChoiceId);

    /// <summary>Shows or hides the pending choice. Called every frame.</summary>
    public void SyncChoiceOverlay(RunState? runState, bool isPlayerPacking, bool isMaxMergeVisible, bool isBossInterstitialRunning)
    {
        if (runState?.Perks.PendingChoice is not { } choice)
        {
            // Not forced, because this branch runs on every frame without a choice: the view is
            // called only on the first of them, while an id is still held.
            HideChoiceOverlay(force: false);
            return;
        }

        // A choice without exactly three cards is removed from the run. If it stayed, the error
        // would be logged again on each frame and the choice would remain pending.
        if (!choice.HasExactlyThreeCards)
        {
            Log.Error($"GameplayLoopController cleared invalid pending perk choice from run progress. choiceId={choice.choiceId}.");
            runState.Perks.ClearPendingChoice();
            HideChoiceOverlay(force: true);
            return;
        }

        // The choice itself stays pending. Since hiding forgets its id, the first frame on which
        // none of these conditions holds shows it again.
        if (!isPlayerPacking || isMaxMergeVisible || isBossInterstitialRunning)
        {
            HideChoiceOverlay(force: false);
            return;
        }

        // The wave cannot start without an answer, so a window that something else has closed is opened again.
        if (string.Equals(_shownPendingChoiceId, choice.choiceId, StringComparison.Ordinal) && !_hudView.IsPerkChoiceClosed) return;
        // If the view refuses, no id is stored, so the next frame tries again. The hide is forced
        // because this controller may hold no id although the window is partly open.
        if (!_hudView.ShowPendingPerkChoice(choice))
        {
            HideChoiceOverlay(force: true);
            return;
        }

        _shownPendingChoiceId = choice.choiceId;
        // Needs the window to be open, as the offers are read from its visible state.
        TrackVisibleRewardedOffers();
    }

    /// <param name="force">Hides the window even if this controller has shown no choice.</param>
    public void HideChoiceOverlay(bool force)
    {
        // Read before the reset below, which clears the id that HasShownChoice looks at.
        var isShown = HasShownChoice;
        ResetShownChoice();
        ResetRewardedOfferTracking();
        if (isShown || force) _hudView.HidePerks();
    }

    /// <summary>Reports the window's ad offers to analytics, once per choice; nothing while the player holds a ticket.</summary>
    public void TrackVisibleRewardedOffers()
    {
        if (_rewardedAdsService.HasAdSkipTicket || _hudView.ChoosePerksScreenView is not { } window) return;
        // While a free reroll is left, the reroll needs no ad and does not count as an offer.
        if (!_hasFreeReroll() && window.IsRerollRewardedOfferVisible) Track(RewardedAdPlacements.PerkChoiceReroll, ref _hasTrackedRerollOffer);
        if (window.IsClaimAllRewardedOfferVisible) Track(RewardedAdPlacements.RvClaimAllPerks, ref _hasTrackedClaimAllOffer);

        void Track(string placement, ref bool isTracked)
        {
            // An offer whose ad is not available is left unmarked, so a later call can still
            // report it once the ad is there.
            if (isTracked || !_rewardedAdsService.IsRewardedPlacementAvailable(placement)) return;
            isTracked = true;
            _analyticsService.TrackRewardedOffer(placement);
        }
    }

    /// <summary>Makes the next sync pass the pending choice to the window again.</summary>
    public void ResetShownChoice() => _shownPendingChoiceId = null;

    public void ResetRewardedOfferTracking() => _hasTrackedRerollOffer = _hasTrackedClaimAllOffer = false;

    public bool TryShowOwnedPerks(RunState? runState, BattleState battleState, int levelIndex, bool canShow)
    {
        if (runState is null || !canShow) return false;
        var data = BuildOwnedPerks(runState, battleState, levelIndex);
        if (!_hudView.ShowOwnedPerks(data)) return false;
        // Set only after the view has accepted the data, so a refused window is neither refreshed
        // nor hidden later.
        IsOwnedPerksVisible = true;
        // Reported at each opening, without a flag as for the choice window. RefreshOwnedPerks
        // goes past this method, so redrawing an open window reports nothing.
        if (data is { showUpgradeButton: true, isUpgradeButtonInteractable: true } && !_rewardedAdsService.HasAdSkipTicket)
            _analyticsService.TrackRewardedOffer(RewardedAdPlacements.OwnedPerksUpgrade);
        return true;
    }

    public void HideOwnedPerks()
    {
        if (!IsOwnedPerksVisible) return;
        IsOwnedPerksVisible = false;
        _hudView.HideOwnedPerks();
    }

    /// <summary>Refreshes the owned-perks window if it is open.</summary>
    public void RefreshOwnedPerks(RunState? runState, BattleState battleState, int levelIndex)
    {
        // Showing again with new data serves as the refresh; a closed window stays closed.
        if (IsOwnedPerksVisible && runState is not null) _hudView.ShowOwnedPerks(BuildOwnedPerks(runState, battleState, levelIndex));
    }

    public void UpdateOwnedPerksHudSummary(RunState? runState) =>
        _hudView.SetOwnedPerksSummary(runState?.Perks.OwnedPersistentCount ?? 0, PerkRunState.PersistentSlotLimit);

    /// <summary>
    /// An upgrade may be requested in prep, where it is applied at once, and in battle, where
    /// RunPerkResolutionController queues it.
    /// </summary>
    private OwnedPerksScreenData BuildOwnedPerks(RunState runState, BattleState battleState, int levelIndex) => OwnedPerksScreenDataBuilder.Build(
        runState.Perks, _perkDatabase, _settings.ownedPerksRandomUpgradeCount,
        mayRequestUpgrade: battleState is BattleState.Prep or BattleState.Battle, levelIndex);
}
