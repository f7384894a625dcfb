/*
 * Decides what becomes of a lost battle. HandleRunLost remembers the battle and either offers the
 * revive or makes the loss final at once. The player's answer then leads through a rewarded ad to
 * Revive, or through an optional interstitial to FinalizeRunLost. The field _lostBattle is the
 * guard they share: the first ending to succeed clears it, and later clicks or ad callbacks find
 * no open loss and do nothing. Two flags keep further presses out while an ad is under way.
 */
using Tindervale.Client.Hud;
using Tindervale.Client.Run.Phases;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Run.Analytics;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.Run.Ending;

/// <summary>
/// Offers the player, once a run, to fight a lost wave again for an ad. Each loss ends once: in a revive, or for good.
/// </summary>
public sealed class RunReviveFlowController
{
    private readonly GameplayRuntimeController _runtimeController;
    private readonly GameplayLoopHudView _hudView;
    /// <summary>
    /// This function and the next are asked at each use and may return null, so every use checks
    /// the answer.
    /// </summary>
    private readonly Func<RunEconomyService?> _getEconomyService;
    private readonly Func<RunPhaseController?> _getRunPhaseController;
    private readonly RewardedAdsService _rewardedAdsService;
    private readonly RunAnalyticsResolver _runAnalyticsResolver;
    private readonly UserMetaService _userMetaService;
    private readonly Action<string> _trackLevelFailed;
    private readonly Action<int> _registerChunkReviveUsed;
    private readonly Action _handleRunResultLost;
    private readonly Action _updateResultLevelText;
    private readonly Action<bool> _updateResultRewards;
    private readonly Action _refreshHud;

    /// <summary>The battle whose loss is not decided yet.</summary>
    private BattleController? _lostBattle;

    /// <summary>
    /// While this or the next flag is set, both buttons are refused. FinalizeRunLost does not look
    /// at them, so an ad's callback can still end the loss.
    /// </summary>
    private bool _isReviveAdRunning;
    private bool _isReviveInterstitialFlowRunning;

    public RunReviveFlowController(
        GameplayRuntimeController runtimeController, GameplayLoopHudView hudView, Func<RunEconomyService?> getEconomyService,
        Func<RunPhaseController?> getRunPhaseController, RewardedAdsService rewardedAdsService, RunAnalyticsResolver runAnalyticsResolver,
        UserMetaService userMetaService, Action<string> trackLevelFailed, Action<int> registerChunkReviveUsed, Action handleRunResultLost,
        Action updateResultLevelText, Action<bool> updateResultRewards, Action refreshHud)
    {
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(hudView);
        ArgumentNullException.ThrowIfNull(getEconomyService);
        ArgumentNullException.ThrowIfNull(getRunPhaseController);
        ArgumentNullException.ThrowIfNull(rewardedAdsService);
        ArgumentNullException.ThrowIfNull(runAnalyticsResolver);
        ArgumentNullException.ThrowIfNull(userMetaService);
        ArgumentNullException.ThrowIfNull(trackLevelFailed);
        ArgumentNullException.ThrowIfNull(registerChunkReviveUsed);
        ArgumentNullException.ThrowIfNull(handleRunResultLost);
        ArgumentNullException.ThrowIfNull(updateResultLevelText);
        ArgumentNullException.ThrowIfNull(updateResultRewards);
        ArgumentNullException.ThrowIfNull(refreshHud);
        _runtimeController = runtimeController;
        _hudView = hudView;
        _getEconomyService = getEconomyService;
        _getRunPhaseController = getRunPhaseController;
        _rewardedAdsService = rewardedAdsService;
        _runAnalyticsResolver = runAnalyticsResolver;
        _userMetaService = userMetaService;
        _trackLevelFailed = trackLevelFailed;
        _registerChunkReviveUsed = registerChunkReviveUsed;
        _handleRunResultLost = handleRunResultLost;
        _updateResultLevelText = updateResultLevelText;
        _updateResultRewards = updateResultRewards;
        _refreshHud = refreshHud;
    }

    /// <summary>Whether the present battle still waits for the player's decision.</summary>
    private bool IsLossOpen => _lostBattle is not null && _lostBattle == _runtimeController.Controller;

    /// <summary>
    /// Opens the loss and decides whether to offer a revive. Without a battle or a phase controller
    /// it returns before anything is recorded.
    /// </summary>
    public void HandleRunLost(BattleController? battleController)
    {
        if (battleController is null || _getRunPhaseController() is not { } phases) return;
        _lostBattle = battleController;
        // An ad left over from an earlier loss must not block the buttons of this one.
        _isReviveAdRunning = _isReviveInterstitialFlowRunning = false;
        var run = battleController.RunState;
        // The marks sit on the run state, so a second loss in the same run is final at once,
        // whether the first offer was taken or not. Without an economy there is no reward to
        // promise, and the loss is final too.
        if (run.ReviveOffered || run.ReviveUsed || _getEconomyService() is not { } economy)
        {
            FinalizeRunLost();
            return;
        }

        run.ReviveOffered = true;
        phases.HandleReviveOffered(economy.ReviveCurrencyReward);
        if (!_rewardedAdsService.HasAdSkipTicket) _runAnalyticsResolver.TrackRewardedOffer(_runAnalyticsResolver.ResolveReviveRewardedPlacement());
    }

    public void HandleReviveAgreeClicked()
    {
        // A second press would pay a second time.
        if (!IsLossOpen || _isReviveAdRunning || _isReviveInterstitialFlowRunning) return;
        _isReviveAdRunning = true;
        // The callback compares against this copy, since another battle may have been lost by the
        // time the ad ends.
        var lostBattle = _lostBattle;
        _rewardedAdsService.ShowRewarded(_runAnalyticsResolver.ResolveReviveRewardedPlacement(), isRewarded =>
        {
            // Returns before the flag is touched: a late callback must not clear the flag of a
            // newer loss.
            if (!IsLossOpen || _lostBattle != lostBattle) return;
            _isReviveAdRunning = false;
            // An ad that brought no reward leaves the loss open, and with the flag down the player
            // can choose again.
            if (isRewarded) Revive(lostBattle!);
        });
    }

    public void HandleReviveCancelClicked()
    {
        if (_isReviveInterstitialFlowRunning)
        {
            Note("skipped because revive interstitial flow is already running.");
            return;
        }

        if (!IsLossOpen || _isReviveAdRunning) return;
        // Set before the request and cleared only when the loss is decided or a new one begins, so
        // presses during the interstitial are ignored.
        _isReviveInterstitialFlowRunning = true;
        _hudView.HideResult();
        if (CheckInterstitialConditions() is { AreMet: false } conditions) Note($"skipped. Failed conditions: {conditions}.");
        else
        {
            Note($"passed local conditions. Requesting placement '{RewardedAdPlacements.InterstitialRevive}'.");
            // If the request is accepted, the service's callback finishes the loss. If it is
            // refused, control falls through to the call below.
            if (_rewardedAdsService.ShowInterstitial(RewardedAdPlacements.InterstitialRevive, FinalizeRunLost)) return;
        }

        FinalizeRunLost();
    }

    /// <summary>Makes the loss final and shows the result. Does nothing if the loss was already decided.</summary>
    public void FinalizeRunLost()
    {
        // Only the call that really decides the loss informs the phase controller, so the result
        // is shown once.
        if (TryDecideLoss()) _getRunPhaseController()?.HandleRunLost();
    }

    /// <summary>Makes the loss final without a result window, for a player who quits during the offer.</summary>
    public void FinalizeUnansweredLoss() => TryDecideLoss();

    private static void Note(string text) => Log.Info("[TVL_INTERSTITIAL] Revive interstitial request " + text);

    private bool TryDecideLoss()
    {
        if (!IsLossOpen) return false;
        // Cleared before the callbacks run, so that a call coming back from one of them finds the
        // loss decided and cannot count it twice.
        _lostBattle = null;
        _isReviveInterstitialFlowRunning = false;
        _handleRunResultLost();
        _trackLevelFailed("death");
        _updateResultLevelText();
        // False stands for a loss. The rewards are brought up to date before the caller lets the
        // result appear.
        _updateResultRewards(false);
        return true;
    }

    private void Revive(BattleController battle)
    {
        if (_getEconomyService() is not { } economy) return;
        battle.RunState.ReviveUsed = true;
        // Read before the restart, so that the report names the wave that was lost whatever the
        // restart does to the run state.
        var waveId = battle.RunState.CurrentWave;
        if (!_runtimeController.RestartCurrentWaveFromRevive())
        {
            // This works only because _lostBattle is still set here. It is cleared after the
            // restart has succeeded.
            FinalizeRunLost();
            return;
        }

        _lostBattle = null;

        // Before the report, which writes a checkpoint: the coins and the price belong into it.
        economy.GrantReviveReward();
        economy.ResetRerollCost();
        _registerChunkReviveUsed(waveId);
        // The restart and the new coins are in place by now, so the board, the road and the HUD
        // are redrawn from the final state.
        var board = _runtimeController.BackpackShopDragController;
        board.RefreshAll();
        board.RefreshBlockedCells();
        _runtimeController.ResetFinishRoad();
        _hudView.HideResult();
        _refreshHud();
    }

    private InterstitialConditions CheckInterstitialConditions()
    {
        var config = OstrelKit.gameConfig;
        var meta = _userMetaService.Data;
        // The level index counts from 0 and the setting from 1, hence the added 1: an unlock level
        // of 5 is met from index 4 on.
        return new InterstitialConditions()
            .RequireAtLeast("currentLevelNumber", _runtimeController.CurrentLevelIndex + 1, "unlockLevel", config.interstitial_revive_unlock_level)
            .RequireAtLeast("daysSinceFirstLaunch", meta.daysSinceFirstLaunch, "unlockGameDay", config.interstitial_revive_unlock_game_day)
            .RequireAtLeast("sessionNumber", meta.sessionNumber, "unlockSessionNumber", config.interstitial_revive_unlock_session_number);
    }
}
