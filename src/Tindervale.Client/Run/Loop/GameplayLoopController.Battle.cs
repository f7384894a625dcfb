using Tindervale.Client.Run.Checkpoint;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Client.Run.Loop;

// How the loop follows the battle.
public sealed partial class GameplayLoopController
{
    private bool _hasObservedBattleState;
    private BattleState _observedBattleState;

    /// <summary>The experience orbs still in flight, each worth one point.</summary>
    private int _pendingXpRewardProjectileCount;

    /// <summary>Reacts to a new battle state. The battle's event calls it, and Tick does for the first state of a run.</summary>
    private void HandleBattleStateChanged(BattleState state)
    {
        var previous = _observedBattleState;
        if (state == BattleState.Battle && previous != BattleState.Battle) _questReports.ReportBattleStarted();
        if (IsEnding(state))
        {
            _gameplayWeaponInfoController.HideIfVisible();
            if (_runPerkPresentationController.IsOwnedPerksVisible) _runPerkPresentationController.HideOwnedPerks();
            _gameSpeedHandlerController.ClosePurchaseFlow();
        }

        _gameSpeedHandlerController.HandleBattleStateChanged(state);
        (_observedBattleState, _hasObservedBattleState) = (state, true);
        RefreshOstrelGamesChromakeyVisibility();
        _runAnalyticsLifecycleController.HandleBattleStateChanged(previous, state);

        var isNextPrepPhase = state == BattleState.Prep && previous != BattleState.Prep;
        if (isNextPrepPhase && previous == BattleState.Lose) _runResultFlowController.WithdrawLossRewards();
        if (isNextPrepPhase) BeginNextPrepPhase();
        else if (previous == BattleState.Battle && _battleController is { IsBetweenWaves: true })
            TrySaveRunProgressCheckpoint(allowFirstWave: false, useCurrentShopState: true);

        _prepPhaseController?.HandleBattleStateChanged(state);
        RefreshBackpackInteractionState();
        _runtimeController.RefreshBackpackHpBar();
        if (isNextPrepPhase) _runProgressFlowController.TrySavePendingRunProgressCheckpoint();
    }

    private void BeginNextPrepPhase()
    {
        _runPerkResolutionController.ApplyPendingOwnedPerksUpgradeIfAny();
        _runtimeController.ResetMasteryCounters(includePersistent: false);
        _hasShownStoredShopWarningThisPrepPhase = false;
        FellTreesAfterWave();
    }

    private void FellTreesAfterWave()
    {
        var weapons = _runtimeController.WeaponRuntimeService;
        var chopCount = WeaponMasteryEconomyRewards.ResolveWaveEndTreeChopCount(weapons?.WeaponMasteryRunContext, weapons?.Runtimes);
        _runRewardsController?.GrantLumberjackTreeChopMasteryReward(chopCount > 0
            ? _runtimeController.ResolveLumberjackPostBattleBlockedCellWorldPoints(chopCount)
            : _runtimeController.ResolveLumberjackPostBattleBlockedCellWorldPoints());
    }

    /// <summary>Reports and rewards a completed wave, which is still the battle's current one.</summary>
    private void HandleWaveCompleted(int roundId, int waveId, int waveReward, int waveXpReward)
    {
        _questReports.ReportWaveCompleted(waveId);
        _runAnalyticsLifecycleController.TrackWaveCompleted(waveId);
        if (!IsDungeonRun()) OpenLevelRewards(waveId);
        _runProgressFlowController.QueueSaveCheckpointOnNextPrep();
        var place = FormattableString.Invariant($"roundId={roundId}, waveId={waveId}");
        Log.Info($"GameplayLoopController queued run progress checkpoint after completed wave. {place}.");

        var hasBoss = _battleController?.HasBossInUpcomingWave() ?? false;
        Log.Info($"[TVL_INTERSTITIAL] Boss interstitial wave check. {place}, hasBossInCompletedWave={hasBoss}.");
        if (!hasBoss || _runRewardsController is not { } rewards) return;

        // An ad may cover the screen: the rewards wait behind it, longer perhaps than the next phase's checkpoint.
        rewards.BeginDeferringWaveCompletionRewards();
        _runInterstitialFlowController.TryShowBossInterstitialAfterWave(waveId, () =>
        {
            rewards.ReleaseDeferredWaveCompletionRewards();
            SaveCheckpointInPrep();
        });
    }

    /// <summary>
    /// Unlocks the menu rewards earned by this many waves. Not for dungeons, whose stage numbers
    /// mean nothing there.
    /// </summary>
    private void OpenLevelRewards(int completedWaveCount)
    {
        if (_runtimeController.CurrentLevelConfig is { } level)
        {
            ReadOnlySpan<int> requiredWaves = [level.waveIndexReward1, level.waveIndexReward2, level.waveIndexReward3];
            var checkpoint = LevelRewardCheckpointProgressStorage.FirstCheckpointIndex;
            foreach (var wave in requiredWaves)
            {
                if (wave > 0 && wave <= completedWaveCount)
                    _levelRewardCheckpointStorage.TryMarkOpen(_runtimeController.CurrentLevelIndex, checkpoint);
                checkpoint++;
            }
        }

        OpenWaveRewards(completedWaveCount);
    }

    private void OpenWaveRewards(int completedWaveCount)
    {
        var levelNumber = _runtimeController.CurrentLevelIndex + 1;
        foreach (var reward in _waveRewardsDatabase?.GetRewardsForLevel(levelNumber) ?? [])
        {
            if (reward.waveNumber > 0 && reward.waveNumber <= completedWaveCount)
                _waveRewardProgressStorage.TryMarkOpen(levelNumber, reward.waveNumber);
        }
    }

    private void HandleRunWon()
    {
        _questReports.ReportRunWon(IsDungeonRun());

        // All rows: a replayed level may end before the wave of its last one.
        if (!IsDungeonRun()) OpenWaveRewards(int.MaxValue);
        _runResultFlowController.HandleRunWon(_runPhaseController);

        // Only now: a game that is killed in between must not have lost both the run and its victory.
        _runProgressFlowController.ClearRunProgressSave();
        _runInterstitialFlowController.PrepareForRunWon();
    }

    private void HandleRunLost()
    {
        _runProgressFlowController.ClearRunProgressSave();
        _runResultFlowController.OweLossRewards();
        _runReviveFlowController.HandleRunLost(_battleController);
    }

    /// <summary>Claims the rewards of a result that is still open when the game is closed.</summary>
    private void ClaimUnansweredResult()
    {
        _battleController?.CompletePendingResult();
        _runReviveFlowController.FinalizeUnansweredLoss();
        var canClaim = _battleController?.State == BattleState.Win || (_battleController?.State == BattleState.Lose && !IsDungeonRun());
        if (canClaim) _runResultFlowController.TryClaimPendingRewards(1);
    }

    private OwedRunRewards CollectOwed()
    {
        var (coins, waveXp) = _runRewardsController?.SumDeferredRewards() ?? default;
        var xp = waveXp + _pendingXpRewardProjectileCount + Board.DeferredMergeXp + _runPerkApplyEffectsController.PromisedXp;
        return new OwedRunRewards(coins, xp, _runPerkApplyEffectsController.PromisedInstanceIds);
    }

    private void HandleXpRewardFlightStarted(RunState? runState, int projectileCount)
    {
        if (runState is null || projectileCount < 1) return;
        _pendingXpRewardProjectileCount += projectileCount;
        if (WillXpInFlightReachLevel(runState)) _runHudController?.Refresh();
    }

    /// <summary>True if the experience in flight will bring a perk choice, before which no battle may begin.</summary>
    private bool WillXpInFlightReachLevel(RunState runState) =>
        _pendingXpRewardProjectileCount > 0 && runState.currentXp + _pendingXpRewardProjectileCount >= runState.currentRequiredXp;

    private void HandleXpRewardProjectileArrived(RunState runState)
    {
        _pendingXpRewardProjectileCount = Math.Max(0, _pendingXpRewardProjectileCount - 1);
        _xpRewardArrivalHandler?.HandleProjectileArrived(runState);
    }

    private void HandleXpThresholdReached(RunState runState)
    {
        _runRewardsController?.TryCreatePendingPerkChoice(runState);
        RefreshHud();
        SaveCheckpointInPrep();
    }

    /// <summary>
    /// Saves what the player gains after the prep phase's own checkpoint. It takes the current shop: cards may have been bought,
    /// or weapons moved there from the backpack.
    /// </summary>
    private void SaveCheckpointInPrep()
    {
        if (_battleController?.State == BattleState.Prep) TrySaveRunProgressCheckpoint(allowFirstWave: false, useCurrentShopState: true);
    }
}
