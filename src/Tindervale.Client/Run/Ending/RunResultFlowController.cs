/*
 * Settles a finished run in steps that share one list of result rewards. HandleRunWon and
 * HandleRunLost update progress and adaptive difficulty, while UpdateResultRewards works out the
 * rewards, shows them and lists them as unpaid in the save. TryClaimPendingRewards then strikes
 * that entry and pays. An active dungeon launch decides in nearly every step between the dungeon's
 * path and the main game's, so the claim has to come before FinalizeDungeonRunReturnToMenu, which
 * clears the launch. Whatever replaces the shown rewards goes through SetPendingResultRewards,
 * which keeps the unpaid list in step with them.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Hud;
using Tindervale.Client.Menu.Activities;
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.Run.Phases;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Run.Analytics;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;

namespace Tindervale.Client.Run.Ending;

/// <summary>
/// Settles a finished run: advances the level or dungeon stage, and prepares the rewards that the player can
/// claim once.
/// </summary>
public sealed class RunResultFlowController
{
    /// <summary>The last level without adaptive difficulty.</summary>
    private const int LastLevelIndexWithoutAdaptiveDifficulty = 4;

    private const int DungeonReturnRequestOrder = 150;

    private readonly GameplayRuntimeController _runtimeController;
    private readonly GameplayLoopHudView _hudView;
    private readonly ProjectSaveState _projectSaveState;
    private readonly PlayerMetaSaveData _playerMetaSaveData;
    private readonly SaveService _saveService;
    private readonly RewardService _rewardService;
    private readonly PendingMenuRewardFlightService _pendingMenuRewardFlightService;
    private readonly MetaGameActivityManager _activityManager;
    private readonly DungeonRunSessionService _dungeonRunSessionService;
    private readonly MenuStartupFlowService _menuStartupFlowService;
    private readonly RewardedAdsService _rewardedAdsService;
    private readonly RunAnalyticsResolver _runAnalyticsResolver;
    private readonly WaveChunkAnalyticsTracker _waveChunkAnalyticsTracker;
    /// <summary>
    /// Asked at the moment of a win, so it names the level of that run rather than the one at
    /// construction.
    /// </summary>
    private readonly Func<string?> _getCurrentLevelId;

    /// <summary>
    /// The rewards of the shown result, before any multiplier. A claim leaves the list in place and
    /// only raises the flag below.
    /// </summary>
    private IReadOnlyList<Reward> _pendingResultRewards = [];

    /// <summary>What the save lists as unpaid for the result that is shown.</summary>
    private IReadOnlyList<Reward> _owedRewards = [];

    /// <summary>
    /// Stays true after a claim until SetPendingResultRewards brings in another list.
    /// </summary>
    private bool _pendingResultRewardsClaimed;
    private bool _hasTrackedResultRewardX2OfferForCurrentResult;

    public RunResultFlowController(
        GameplayRuntimeController runtimeController, GameplayLoopHudView hudView, ProjectSaveState projectSaveState,
        PlayerMetaSaveData playerMetaSaveData, SaveService saveService, RewardService rewardService,
        PendingMenuRewardFlightService pendingMenuRewardFlightService, MetaGameActivityManager activityManager,
        DungeonRunSessionService dungeonRunSessionService, MenuStartupFlowService menuStartupFlowService, RewardedAdsService rewardedAdsService,
        RunAnalyticsResolver runAnalyticsResolver, WaveChunkAnalyticsTracker waveChunkAnalyticsTracker, Func<string?> getCurrentLevelId)
    {
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(hudView);
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(playerMetaSaveData);
        ArgumentNullException.ThrowIfNull(saveService);
        ArgumentNullException.ThrowIfNull(rewardService);
        ArgumentNullException.ThrowIfNull(pendingMenuRewardFlightService);
        ArgumentNullException.ThrowIfNull(activityManager);
        ArgumentNullException.ThrowIfNull(dungeonRunSessionService);
        ArgumentNullException.ThrowIfNull(menuStartupFlowService);
        ArgumentNullException.ThrowIfNull(rewardedAdsService);
        ArgumentNullException.ThrowIfNull(runAnalyticsResolver);
        ArgumentNullException.ThrowIfNull(waveChunkAnalyticsTracker);
        ArgumentNullException.ThrowIfNull(getCurrentLevelId);
        _runtimeController = runtimeController;
        _hudView = hudView;
        _projectSaveState = projectSaveState;
        _playerMetaSaveData = playerMetaSaveData;
        _saveService = saveService;
        _rewardService = rewardService;
        _pendingMenuRewardFlightService = pendingMenuRewardFlightService;
        _activityManager = activityManager;
        _dungeonRunSessionService = dungeonRunSessionService;
        _menuStartupFlowService = menuStartupFlowService;
        _rewardedAdsService = rewardedAdsService;
        _runAnalyticsResolver = runAnalyticsResolver;
        _waveChunkAnalyticsTracker = waveChunkAnalyticsTracker;
        _getCurrentLevelId = getCurrentLevelId;
    }

    /// <summary>There is something to claim. A second press must not cost a second ticket.</summary>
    public bool HasPendingResultRewards => _pendingResultRewards.Count > 0 && !_pendingResultRewardsClaimed;

    private int LevelIndex => _runtimeController.CurrentLevelIndex;

    /// <summary>
    /// Levels are counted by index here: index 4 gives false, index 5 is the first to give true.
    /// </summary>
    private bool HasAdaptiveDifficulty => LevelIndex > LastLevelIndexWithoutAdaptiveDifficulty;

    /// <summary>
    /// Emptying the list also settles whatever is still listed as unpaid for the last result. No
    /// save is requested here.
    /// </summary>
    public void ResetForNewLoop() => SetPendingResultRewards([]);

    /// <summary>
    /// Settles the win before the phase controller hears of it, so progress, texts and rewards are
    /// ready by then. Without a phase controller the win is settled all the same.
    /// </summary>
    public void HandleRunWon(RunPhaseController? runPhaseController)
    {
        _runAnalyticsResolver.TrackLevelCompleted(LevelIndex);
        _waveChunkAnalyticsTracker.ResetLevelProgress(_getCurrentLevelId());
        var isDungeonRun = _dungeonRunSessionService.TryGetActiveLaunch(out var launch);
        if (isDungeonRun) ApplyDungeonWin(launch!);
        UpdateResultWaveText();
        // Has to run before AdvanceToNextLevel: the win factor compares the level of this run with
        // the saved index, which that method moves on. A first win could otherwise count as a
        // replay.
        UpdateResultRewards(isWin: true);
        // A dungeon win has its own progress, written by ApplyDungeonWin, and leaves the main
        // game's level alone.
        if (!isDungeonRun) AdvanceToNextLevel();
        runPhaseController?.HandleRunWon();
    }

    /// <summary>Applies a final loss to the adaptive difficulty. The caller refreshes the result's texts and rewards.</summary>
    public void HandleRunLost()
    {
        // The launch decides whose difficulty reacts: the dungeon's, kept in the meta save, or the
        // main game's, kept in the project save. Both early returns below skip the save request
        // because nothing was changed.
        if (_dungeonRunSessionService.TryGetActiveLaunch(out var launch))
        {
            if (!TryGetDungeon(launch, "for completed run", out var dungeon)) return;
            dungeon.ApplyAdaptiveDifficultyLoss(_playerMetaSaveData);
        }
        else
        {
            if (!HasAdaptiveDifficulty) return;
            _projectSaveState.ApplyAdaptiveDifficultyLoss(AdaptiveDifficultyRemoteConfigProvider.GetConfig());
        }

        _saveService.RequestForceSave();
    }

    public void UpdateResultWaveText()
    {
        // Without a battle the text gets 0 of 0 waves.
        var run = _runtimeController.Controller?.RunState;
        _hudView.SetResultLoseWaveTextParams(run?.CompletedWaves.Count ?? 0, run?.MaxWave ?? 0);
    }

    /// <summary>
    /// Can be called again for the same result: the earlier unpaid entry is settled before the new
    /// one is added, so the rewards are not listed twice.
    /// </summary>
    public void UpdateResultRewards(bool isWin)
    {
        var isDungeonRun = _dungeonRunSessionService.TryGetActiveLaunch(out var launch);
        _hudView.SetResultContext(isWin, isDungeonRun);
        // A lost dungeon gets its full stage rewards here as well. They are shown and can be
        // claimed, but are not listed as unpaid below.
        SetPendingResultRewards(isDungeonRun ? FindDungeonRewards(launch!) : BuildLevelRewards(isWin));
        _hudView.SetResultRewards(_pendingResultRewards);

        // A lost dungeon pays only for an ad.
        if (isWin || !isDungeonRun) Owe(_pendingResultRewards);
        // An offer is reported only if there is something to multiply and the player holds no
        // ticket that skips the ad.
        if (!HasPendingResultRewards || _hasTrackedResultRewardX2OfferForCurrentResult || _rewardedAdsService.HasAdSkipTicket) return;
        _hasTrackedResultRewardX2OfferForCurrentResult = true;
        _runAnalyticsResolver.TrackRewardedOffer(_runAnalyticsResolver.ResolveResultRewardX2Placement());
    }

    /// <summary>Lists a lost level's rewards as unpaid while the revive is on offer, since the run has no checkpoint then.</summary>
    public void OweLossRewards()
    {
        // Fills only the unpaid list. HasPendingResultRewards does not change, so nothing can be
        // claimed yet, and the later UpdateResultRewards settles this entry before it adds its
        // own. A dungeon is left out because its loss owes nothing.
        if (!_dungeonRunSessionService.HasActiveLaunch) Owe(BuildLevelRewards(isWin: false));
    }

    /// <summary>Takes back what <see cref="OweLossRewards"/> listed, for a run that goes on.</summary>
    public void WithdrawLossRewards()
    {
        SetPendingResultRewards([]);
        _saveService.RequestForceSave();
    }

    /// <summary>Hands the rewards out, once. In the main game the menu grants them as they fly to their counters.</summary>
    public void TryClaimPendingRewards(int multiplier)
    {
        // The flag goes up before anything is paid, so a repeated call ends here.
        if (!HasPendingResultRewards) return;
        _pendingResultRewardsClaimed = true;
        // The multiplier is applied to clones, because the pending list is usually the same object
        // as the owed one, and Settle below still needs the amounts as they were listed.
        List<Reward> rewards = [.. _pendingResultRewards.Select(reward => reward.Clone())];
        // A multiplier below 1 counts as 1, and a product too large for the type stops at the
        // limit. An amount of 100 becomes 200 with multiplier 2 and stays 100 with multiplier 0.
        foreach (var reward in rewards) reward.ChangeAmount(Numbers.MultiplySaturated(reward.Amount, Math.Max(1, multiplier)));
        _projectSaveState.UnpaidResultRewards.Settle(_owedRewards);
        _owedRewards = [];
        if (!_dungeonRunSessionService.TryGetActiveLaunch(out var launch))
        {
            // The menu grants these later, so the multiplied amounts take the place of the settled
            // entry until then. With 100 owed and multiplier 2, the 100 is struck and 200 is
            // listed.
            _projectSaveState.UnpaidResultRewards.Add(rewards);
            _saveService.RequestForceSave();
            _pendingMenuRewardFlightService.SetPendingRewards(rewards);
            return;
        }

        // Dungeon rewards are applied right here, so no new unpaid entry is made. The list handed
        // over afterwards is for the flights on return.
        _rewardService.ApplyDungeonResult(rewards, launch.ActivityId);
        _saveService.RequestForceSave();
        _dungeonRunSessionService.SetPendingReturnRewardFlights(rewards);
    }

    /// <summary>Queues the menu's return to the dungeon that the run was started from.</summary>
    public void FinalizeDungeonRunReturnToMenu()
    {
        if (!_dungeonRunSessionService.TryGetActiveLaunch(out var launch)) return;
        // The launch is cleared even if its activity id is blank. The local variable keeps it
        // alive for the request, which runs later in the menu.
        _dungeonRunSessionService.ClearActiveLaunch();
        if (string.IsNullOrWhiteSpace(launch.ActivityId)) return;
        _menuStartupFlowService.Enqueue(new MenuStartupRequest("DungeonReturn", DungeonReturnRequestOrder, async (context, cancellation) =>
        {
            // The activities window opens first and the dungeon's own window after it. A
            // cancellation in between skips only the second, and the startup context is still
            // stopped.
            await context.MenuShell.OpenAsync(DungeonButtonUi.ActivitiesWindowId, EmptyWindowArgs.Instance, cancellation);
            if (!cancellation.IsCancellationRequested)
                await context.MenuShell.OpenAsync(PreDungeonWindowArgs.WindowId, new PreDungeonWindowArgs(launch.ActivityId), cancellation);
            context.Stop();
        }));
    }

    /// <summary>
    /// Overwrites _owedRewards without settling it, so an earlier entry must be settled first.
    /// UpdateResultRewards ensures this through SetPendingResultRewards. An empty list causes
    /// neither an entry nor a save.
    /// </summary>
    private void Owe(IReadOnlyList<Reward> rewards)
    {
        if (rewards.Count == 0) return;
        _owedRewards = rewards;
        _projectSaveState.UnpaidResultRewards.Add(rewards);
        _saveService.RequestForceSave();
    }

    /// <summary>
    /// Settles the old entry while _owedRewards still names it, then starts the new result
    /// unclaimed. It requests no save, which is why WithdrawLossRewards does so itself.
    /// </summary>
    private void SetPendingResultRewards(IReadOnlyList<Reward> rewards)
    {
        _projectSaveState.UnpaidResultRewards.Settle(_owedRewards);
        _owedRewards = [];
        _pendingResultRewards = rewards;
        _pendingResultRewardsClaimed = _hasTrackedResultRewardX2OfferForCurrentResult = false;
    }

    /// <summary>
    /// Uses the stage index of the launch, not the main game's level. An unknown dungeon, a missing
    /// config or a stage without rewards gives an empty list.
    /// </summary>
    private IReadOnlyList<Reward> FindDungeonRewards(DungeonRunLaunchData launch) =>
        TryGetDungeon(launch, "result rewards", out var dungeon) ? dungeon.Config?.GetRewardsByLevelIndexOrEmpty(launch.LevelIndex) ?? [] : [];

    private IReadOnlyList<Reward> BuildLevelRewards(bool isWin)
    {
        if (_runtimeController.CurrentLevelRewardsAndHpConfig is not { } level) return [];
        var run = _runtimeController.Controller?.RunState;
        // A win counts as a replay if its level lies below the saved one: level 3 with 7 saved is
        // a replay, level 7 with 7 saved is not. A loss is rated by completed waves out of all
        // waves.
        var factor = isWin
            ? LevelResultRewards.ResolveWinFactor(isReplayed: LevelIndex < _projectSaveState.CurrentLevelIndex)
            : LevelResultRewards.ResolveLossFactor(run?.CompletedWaves.Count ?? 0, run?.MaxWave ?? 0);
        return LevelResultRewards.Build(level, factor, isWin);
    }

    private void AdvanceToNextLevel()
    {
        if (HasAdaptiveDifficulty) _projectSaveState.ApplyAdaptiveDifficultyWin(AdaptiveDifficultyRemoteConfigProvider.GetConfig());
        var next = LevelIndex + 1;
        // The old template is kept as the previous one before it is overwritten. NoLevel then
        // stays in place unless the next level is a repeated one and a template is found for it.
        _projectSaveState.PreviousRepeatedLevelTemplateIndex = _projectSaveState.RepeatedLevelTemplateIndex;
        _projectSaveState.RepeatedLevelTemplateIndex = ProjectSaveState.NoLevel;
        if (RepeatedLevelSelectionResolver.IsRepeatedLevel(next) && RepeatedLevelSelectionResolver.TryResolveTemplateLevelIndex(
            next, ProjectSaveState.NoLevel, RepeatedLevelSelectionResolver.FirstRepeatedLevelIndex, EngineRandom.Range, out var template))
            _projectSaveState.RepeatedLevelTemplateIndex = template;
        _projectSaveState.CurrentLevelIndex = next;
        _saveService.RequestForceSave();
    }

    private void ApplyDungeonWin(DungeonRunLaunchData launch)
    {
        if (!TryGetDungeon(launch, "for completed run", out var dungeon)) return;
        // The maximum never drops. Winning stage index 2 with 5 stored gives Math.Max(5, 3), so 5
        // stays; winning stage index 5 raises it to 6.
        dungeon.SetMaxPassedLevelIndex(
            _playerMetaSaveData, Math.Max(dungeon.GetMaxPassedLevelIndex(_playerMetaSaveData), launch.LevelIndex + 1));
        dungeon.ApplyAdaptiveDifficultyWin(_playerMetaSaveData, AdaptiveDifficultyRemoteConfigProvider.GetConfig());
        _saveService.RequestForceSave();
    }

    private bool TryGetDungeon(DungeonRunLaunchData launch, string purpose, [NotNullWhen(true)] out DungeonActivityController? dungeon)
    {
        // An unknown id and an activity of another kind both end as null. That is logged, and the
        // callers then leave the save as it is or show no rewards.
        dungeon = _activityManager.TryGetController(launch.ActivityId, out var controller) ? controller as DungeonActivityController : null;
        if (dungeon is null) Log.Error($"GameplayLoopController could not resolve dungeon activity {purpose}. ActivityId={launch.ActivityId}.");
        return dungeon is not null;
    }
}
