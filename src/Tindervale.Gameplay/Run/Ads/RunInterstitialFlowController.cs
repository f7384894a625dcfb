/*
 * Runs two separate ad flows that hold back a callback until the ad is over. The boss flow keeps
 * its callback in a field and a running flag, and may put an offer between the ad and the
 * callback. The level-finish flow hides the result, waits for a configured delay, asks for the ad
 * and then continues; its cancellation source doubles as the running mark. Both check minimums
 * from the game config first and call back at once when these fail. ResetForNewLoop and Dispose
 * drop the pending callbacks, so a late ad cannot drive a run that is gone.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Gameplay.Run.Ads;

/// <summary>
/// Decides when a run shows interstitials: after a boss wave, and after the result of a won level. The run goes on in any
/// case, with or without an ad, and the log says why there was none.
/// </summary>
public sealed class RunInterstitialFlowController : IDisposable
{
    private const float LevelFinishInterstitialDelayMillisecondsPerSecond = 1000f;

    private readonly IRunHost _runtimeController;
    private readonly RewardedAdsService _rewardedAdsService;
    private readonly UserMetaService _userMetaService;
    private readonly Func<int> _getCurrentLevelNumber;
    private readonly Func<BattleState> _getCurrentBattleState;
    private readonly Action _hideResult;
    private readonly Action _syncPerkChoiceOverlay;
    /// <summary>
    /// Null means that there is no offer at all; the boss flow then releases the run straight after
    /// the ad.
    /// </summary>
    private readonly Func<Action, bool>? _tryShowNoInterstitialsBattleOffer;
    private readonly Func<bool> _isDisposed;
    private readonly Func<int> _getLevelFinishInterstitialLevelNumber;
    private readonly Func<bool>? _isDungeonRun;

    /// <summary>
    /// Parent of the level-finish flows' tokens: cancelling it once in Dispose reaches the flow
    /// under way through the link.
    /// </summary>
    private readonly CancellationTokenSource _disposal = new();

    /// <summary>
    /// Filled from the ad request until the release, thus also while the offer that follows the ad
    /// is open.
    /// </summary>
    private Action? _bossInterstitialCompletion;

    // Null while no level-finish interstitial is under way.
    private CancellationTokenSource? _levelFinishFlow;

    /// <param name="getCurrentLevelNumber">The number that the player sees.</param>
    /// <param name="tryShowNoInterstitialsBattleOffer">
    /// Shows an offer after an ad and then calls back; returns false if there is none to show.
    /// </param>
    /// <param name="getLevelFinishInterstitialLevelNumber">The number that counts at the end of a level, if it is another.</param>
    public RunInterstitialFlowController(
        IRunHost runtimeController, RewardedAdsService rewardedAdsService, UserMetaService userMetaService,
        Func<int> getCurrentLevelNumber, Func<BattleState> getCurrentBattleState, Action hideResult, Action syncPerkChoiceOverlay,
        Func<Action, bool>? tryShowNoInterstitialsBattleOffer, Func<bool> isDisposed,
        Func<int>? getLevelFinishInterstitialLevelNumber = null, Func<bool>? isDungeonRun = null)
    {
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(rewardedAdsService);
        ArgumentNullException.ThrowIfNull(userMetaService);
        ArgumentNullException.ThrowIfNull(getCurrentLevelNumber);
        ArgumentNullException.ThrowIfNull(getCurrentBattleState);
        ArgumentNullException.ThrowIfNull(hideResult);
        ArgumentNullException.ThrowIfNull(syncPerkChoiceOverlay);
        ArgumentNullException.ThrowIfNull(isDisposed);
        _runtimeController = runtimeController;
        _rewardedAdsService = rewardedAdsService;
        _userMetaService = userMetaService;
        _getCurrentLevelNumber = getCurrentLevelNumber;
        _getCurrentBattleState = getCurrentBattleState;
        _hideResult = hideResult;
        _syncPerkChoiceOverlay = syncPerkChoiceOverlay;
        _tryShowNoInterstitialsBattleOffer = tryShowNoInterstitialsBattleOffer;
        _isDisposed = isDisposed;
        _getLevelFinishInterstitialLevelNumber = getLevelFinishInterstitialLevelNumber ?? getCurrentLevelNumber;
        _isDungeonRun = isDungeonRun;
    }

    /// <summary>
    /// True only while the ad itself is awaited; it is false again before the offer is shown.
    /// </summary>
    public bool IsBossInterstitialFlowRunning { get; private set; }

    /// <summary>
    /// Called after each boss wave. What the run puts off until then comes in <paramref name="completion"/> and runs once,
    /// unless the run ends before.
    /// </summary>
    public void TryShowBossInterstitialAfterWave(int waveId, Action? completion = null)
    {
        // The second caller's completion runs at once and does not replace the stored one, which
        // still waits for its ad.
        if (IsBossInterstitialFlowRunning)
        {
            Note("Boss interstitial request skipped because boss interstitial flow is already running.");
            completion?.Invoke();
            return;
        }

        var conditions = CheckBossConditions(waveId, out var details);
        if (!conditions.AreMet)
        {
            Note($"Boss interstitial request skipped. Failed conditions: {conditions}. Conditions: {details}.");
            completion?.Invoke();
            return;
        }

        const string Place = RewardedAdPlacements.InterstitialBoss;
        if (!_rewardedAdsService.IsInterstitialAvailable(Place))
        {
            Note("Boss interstitial request skipped because the placement is unavailable.");
            completion?.Invoke();
            return;
        }

        // Completion and flag are set before the request, because CompleteBossInterstitialFlow
        // needs both, even if the service calls back before ShowInterstitial returns.
        _bossInterstitialCompletion = completion;
        IsBossInterstitialFlowRunning = true;
        Note($"Boss interstitial request passed local conditions. Requesting placement '{Place}'.");
        if (!_rewardedAdsService.ShowInterstitial(Place, () => CompleteBossInterstitialFlow(wasShown: true)))
            CompleteBossInterstitialFlow(wasShown: false);
    }

    /// <summary>Logs, as soon as a run is won, whether its end will bring an ad.</summary>
    public void PrepareForRunWon()
    {
        // Only logs. HandleResultScreenClosed checks the conditions again, and that later check
        // decides.
        var conditions = CheckLevelFinishConditions();
        Note(conditions.AreMet
            ? "Run won. Level finish interstitial is eligible and will be requested after result screen flow."
            : $"Run won. Level finish interstitial is not eligible. Failed conditions: {conditions}.");
    }

    /// <summary>Called when the player leaves the result screen, whichever way; the way itself is the continuation.</summary>
    public void HandleResultScreenClosed(Action continuation)
    {
        ArgumentNullException.ThrowIfNull(continuation);
        var state = _getCurrentBattleState();
        // Without a win the continuation runs at once, and the result is not hidden from here.
        if (state != BattleState.Win)
        {
            Note($"Level finish interstitial request skipped because battle state is {state}.");
            continuation();
            return;
        }

        if (_levelFinishFlow is not null)
        {
            // The flow under way goes on by itself.
            Note("Level finish interstitial request skipped because level finish interstitial flow is already running.");
            // The continuation passed to this call is dropped; the one given to the first call
            // still stands.
            return;
        }

        // Two things can cancel this source: ResetForNewLoop directly, and Dispose through the
        // linked token.
        var flow = _levelFinishFlow = CancellationTokenSource.CreateLinkedTokenSource(_disposal.Token);
        _hideResult();
        var conditions = CheckLevelFinishConditions();
        if (!conditions.AreMet)
        {
            Note($"Level finish interstitial request skipped. Failed conditions: {conditions}.");
            // The mark is cleared before the continuation, so whatever that starts does not find a
            // flow still running.
            EndLevelFinishFlow(flow);
            continuation();
            return;
        }

        ShowLevelFinishInterstitialAsync(flow, continuation).Forget(this);
    }

    /// <summary>Cancels the last run's pending ad flows when a new run begins.</summary>
    public void ResetForNewLoop()
    {
        _bossInterstitialCompletion = null;
        IsBossInterstitialFlowRunning = false;
        // Cancelling ends a pending delay early. If the ad is already requested, Finish sees the
        // cancelled token and leaves the old run's continuation uncalled.
        _levelFinishFlow?.Cancel();
        _levelFinishFlow = null;
    }

    public void Dispose()
    {
        // With the completion gone, a boss ad that ends later has nothing left to resume.
        _bossInterstitialCompletion = null;
        _disposal.Cancel();
    }

    private static void Note(string text) => Log.Info("[TVL_INTERSTITIAL] " + text);

    private InterstitialConditions CheckBossConditions(int waveId, out string details)
    {
        var config = OstrelKit.gameConfig;
        var meta = _userMetaService.Data;
        var level = _getCurrentLevelNumber();
        // Any row with a higher wave number makes this boss wave non-final. With rows 1 to 10,
        // wave 10 gives false and wave 5 gives true. Null rows are passed over, and a missing
        // level config counts as no later wave, so no ad is shown.
        var hasLaterWave = _runtimeController.CurrentLevelConfig?.data.Any(row => row is not null && row.waveId > waveId) ?? false;
        // Lists the required and actual values whether or not they pass, while the returned
        // conditions name the failed ones in the log.
        details = $"nonFinalBossWave required=true actual={hasLaterWave}"
            + $", gameday(daysSinceFirstLaunch) required>={config.interstitial_boss_min_gameday} actual={meta.daysSinceFirstLaunch}"
            + $", session required>={config.interstitial_boss_min_session} actual={meta.sessionNumber}"
            + $", level required>={config.interstitial_boss_min_level} actual={level}";
        return new InterstitialConditions()
            .Require(hasLaterWave, $"boss wave {waveId} is final level wave")
            .RequireAtLeast("daysSinceFirstLaunch", meta.daysSinceFirstLaunch, "minGameDay", config.interstitial_boss_min_gameday)
            .RequireAtLeast("sessionNumber", meta.sessionNumber, "minSession", config.interstitial_boss_min_session)
            .RequireAtLeast("currentLevelNumber", level, "minLevel", config.interstitial_boss_min_level);
    }

    private InterstitialConditions CheckLevelFinishConditions()
    {
        var config = OstrelKit.gameConfig;
        var meta = _userMetaService.Data;
        // Uses the level number meant for the end of a level, which may differ from the one in the
        // boss check, and has config minimums of its own.
        return new InterstitialConditions()
            .RequireAtLeast(
                "currentLevelNumber", _getLevelFinishInterstitialLevelNumber(),
                "unlockLevel", config.interstitial_level_finish_unlock_level)
            .RequireAtLeast(
                "daysSinceFirstLaunch", meta.daysSinceFirstLaunch, "unlockGameDay", config.interstitial_won_unlock_game_day)
            .RequireAtLeast(
                "sessionNumber", meta.sessionNumber, "unlockSessionNumber", config.interstitial_won_unlock_session_number);
    }

    private void CompleteBossInterstitialFlow(bool wasShown)
    {
        // Both the ad's callback and a refused request lead here. The first to arrive clears the
        // flag and the second returns, so the run is not released twice; a callback after
        // ResetForNewLoop stops here too.
        if (!IsBossInterstitialFlowRunning) return;
        IsBossInterstitialFlowRunning = false;
        if (_isDisposed()) _bossInterstitialCompletion = null;
        else if (!wasShown || _tryShowNoInterstitialsBattleOffer?.Invoke(ReleaseAfterBossInterstitial) is not true)
            ReleaseAfterBossInterstitial();
    }

    private void ReleaseAfterBossInterstitial()
    {
        // The field is emptied before the call, so a completion that starts another boss flow can
        // store its own without losing it. The perk overlay is synced after the completion, to
        // reflect what that has changed.
        var completion = _bossInterstitialCompletion;
        _bossInterstitialCompletion = null;
        if (_isDisposed()) return;
        completion?.Invoke();
        _syncPerkChoiceOverlay();
    }

    private async Task ShowLevelFinishInterstitialAsync(CancellationTokenSource flow, Action continuation)
    {
        // A negative delay counts as 0. The seconds are rounded to whole milliseconds and turned
        // back: 1.2344 becomes 1234 ms and then a wait of 1.234 s.
        var delay = MathF.Max(OstrelKit.gameConfig.interstitial_level_finish_delay_seconds, 0f);
        var milliseconds = Numbers.RoundToInt(delay * LevelFinishInterstitialDelayMillisecondsPerSecond);
        await Frames.DelayReal(milliseconds / 1000.0, flow.Token).Quietly();
        // The run may have been reset or disposed during the wait; then no ad is requested and the
        // continuation is not called.
        if (flow.IsCancellationRequested)
        {
            EndLevelFinishFlow(flow);
            return;
        }

        var place = _isDungeonRun?.Invoke() is true
            ? RewardedAdPlacements.InterstitialDungeonLevelFinish
            : RewardedAdPlacements.InterstitialLevelFinish;
        Note($"Level finish interstitial request passed local conditions. Requesting placement '{place}'.");
        // A refused ad takes the same way out as a finished one, so the player still leaves the
        // result screen.
        if (!_rewardedAdsService.ShowInterstitial(place, Finish)) Finish();

        void Finish()
        {
            EndLevelFinishFlow(flow);
            if (!flow.IsCancellationRequested) continuation();
        }
    }

    private void EndLevelFinishFlow(CancellationTokenSource flow)
    {
        // A cancelled flow can wake after a new run has begun its own; the comparison keeps it
        // from clearing the newer flow's mark.
        if (_levelFinishFlow == flow) _levelFinishFlow = null;
    }
}
