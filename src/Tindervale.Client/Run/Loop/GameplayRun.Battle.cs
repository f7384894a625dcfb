using Tindervale.Client.Run.Checkpoint;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Client.Run.Loop;

// How the run follows the battle.
internal sealed partial class GameplayRun
{
    private BattleState? _observedBattleState;

    /// <summary>The experience orbs still in flight, each worth one point.</summary>
    private int _pendingXpRewardProjectileCount;

    public static bool IsEnding(BattleState state) => state is BattleState.PrepareLose or BattleState.Lose or BattleState.Win;

    /// <summary>What the player has earned but not received yet.</summary>
    public OwedRunRewards CollectOwed()
    {
        var (coins, waveXp) = Rewards.SumDeferredRewards();
        var xp = waveXp + _pendingXpRewardProjectileCount + Board.DeferredMergeXp + _loop.PerkEffects.PromisedXp;
        return new OwedRunRewards(coins, xp, _loop.PerkEffects.PromisedInstanceIds);
    }

    /// <summary>Reacts to a new battle state. The battle's event calls it, and Tick does for the first state of a run.</summary>
    private void HandleBattleStateChanged(BattleState state)
    {
        var previous = _observedBattleState ?? BattleState.Prep;
        if (state == BattleState.Battle && previous != BattleState.Battle) _loop.QuestReports.ReportBattleStarted();
        if (IsEnding(state))
        {
            _loop.WeaponInfo.HideIfVisible();
            _loop.PerkPresentation.HideOwnedPerks();
            _loop.GameSpeed.ClosePurchaseFlow();
        }

        _loop.GameSpeed.HandleBattleStateChanged(state);
        _observedBattleState = state;
        _loop.RefreshOstrelGamesChromakeyVisibility();
        _loop.RunAnalytics.HandleBattleStateChanged(previous, state);

        var isNextPrepPhase = state == BattleState.Prep && previous != BattleState.Prep;
        if (isNextPrepPhase && previous == BattleState.Lose) _loop.Result.WithdrawLossRewards();
        if (isNextPrepPhase) BeginNextPrepPhase();
        else if (previous == BattleState.Battle && Battle.IsBetweenWaves)
            _loop.TrySaveRunProgressCheckpoint(allowFirstWave: false, useCurrentShopState: true);

        _prep.HandleBattleStateChanged(state);
        _loop.RefreshBackpackInteractionState();
        _host.RefreshBackpackHpBar();
        if (isNextPrepPhase) _loop.Progress.TrySavePendingRunProgressCheckpoint();
    }

    private void BeginNextPrepPhase()
    {
        _loop.PerkResolution.ApplyPendingOwnedPerksUpgradeIfAny();
        _host.ResetMasteryCounters(includePersistent: false);
        _hasShownStoredShopWarningThisPrepPhase = false;
        FellTreesAfterWave();
    }

    private void FellTreesAfterWave()
    {
        var chopCount = WeaponMasteryEconomyRewards.ResolveWaveEndTreeChopCount(_weapons.WeaponMasteryRunContext, _weapons.Runtimes);
        Rewards.GrantLumberjackTreeChopMasteryReward(chopCount > 0
            ? _host.ResolveLumberjackPostBattleBlockedCellWorldPoints(chopCount)
            : _host.ResolveLumberjackPostBattleBlockedCellWorldPoints());
    }

    /// <summary>Reports and rewards a completed wave, which is still the battle's current one.</summary>
    private void HandleWaveCompleted(int roundId, int waveId, int waveReward, int waveXpReward)
    {
        _loop.QuestReports.ReportWaveCompleted(waveId);
        _loop.RunAnalytics.TrackWaveCompleted(waveId);
        _loop.LevelRewards.OpenLevelRewards(waveId);
        _loop.Progress.QueueSaveCheckpointOnNextPrep();
        var place = FormattableString.Invariant($"roundId={roundId}, waveId={waveId}");
        Log.Info($"GameplayLoopController queued run progress checkpoint after completed wave. {place}.");

        var hasBoss = Battle.HasBossInUpcomingWave();
        Log.Info($"[TVL_INTERSTITIAL] Boss interstitial wave check. {place}, hasBossInCompletedWave={hasBoss}.");
        if (!hasBoss) return;

        // An ad may cover the screen: the rewards wait behind it, longer perhaps than the next phase's checkpoint.
        Rewards.BeginDeferringWaveCompletionRewards();
        _loop.Interstitials.TryShowBossInterstitialAfterWave(waveId, () =>
        {
            Rewards.ReleaseDeferredWaveCompletionRewards();
            _loop.SaveCheckpointInPrep();
        });
    }

    private void HandleRunWon()
    {
        _loop.QuestReports.ReportRunWon(_loop.IsDungeonRun());

        // All rows: a replayed level may end before the wave of its last one.
        _loop.LevelRewards.OpenWaveRewards(int.MaxValue);
        _loop.Result.HandleRunWon(Phases);

        // Only now: a game that is killed in between must not have lost both the run and its victory.
        _loop.Progress.ClearRunProgressSave();
        _loop.Interstitials.PrepareForRunWon();
    }

    private void HandleRunLost()
    {
        _loop.Result.OweLossRewards();

        // Only now, as after a victory.
        _loop.Progress.ClearRunProgressSave();
        _loop.Revive.HandleRunLost(Battle);
    }

    private void HandleXpRewardFlightStarted(RunState? runState, int projectileCount)
    {
        if (runState is null || projectileCount < 1) return;
        _pendingXpRewardProjectileCount += projectileCount;
        if (WillXpInFlightReachLevel()) Hud.Refresh();
    }

    /// <summary>True if the experience in flight will bring a perk choice, before which no battle may begin.</summary>
    private bool WillXpInFlightReachLevel() =>
        _pendingXpRewardProjectileCount > 0
        && Battle.RunState.currentXp + _pendingXpRewardProjectileCount >= Battle.RunState.currentRequiredXp;

    private void HandleXpRewardProjectileArrived(RunState runState)
    {
        _pendingXpRewardProjectileCount = Math.Max(0, _pendingXpRewardProjectileCount - 1);
        _xpArrivals.HandleProjectileArrived(runState);
    }

    private void HandleXpThresholdReached(RunState runState)
    {
        Rewards.TryCreatePendingPerkChoice(runState);
        _loop.RefreshHud();
        _loop.SaveCheckpointInPrep();
    }
}
