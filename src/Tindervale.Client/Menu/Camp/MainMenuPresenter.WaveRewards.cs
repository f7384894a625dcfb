using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Camp;

// What the waves of a level bring. It is claimed here, after the battle.
public sealed partial class MainMenuPresenter
{
    /// <summary>The level whose rewards are shown and claimed.</summary>
    private int _displayedWaveRewardsLevelNumber;

    private int CurrentLevelNumber => RunProgressPopupArgsResolver.ResolveCurrentLevelIndex(_projectSaveState, Window.LevelDatabase) + 1;

    private void RefreshWaveRewardsPresentation()
    {
        var level = _displayedWaveRewardsLevelNumber = ResolveDisplayedWaveRewardsLevelNumber();

        // Replayed levels share the rows of the last authored one, which may have more waves.
        var endWave = Window.LevelDatabase.TryGetLevelAtIndex(ResolveShownTemplateIndex(level - 1), out var shown)
            ? FindEndWave(shown)
            : int.MaxValue;
        var items = _waveRewardsDatabase.GetRewardsForLevel(level)
            .Select(row => new WaveRewardsBarItemData(row, _waveRewardProgressStorage.LoadOrDefault(level, row.waveNumber) switch
            {
                WaveRewardProgressState.Open => WaveRewardItemState.Reached,
                WaveRewardProgressState.Claimed => WaveRewardItemState.Claimed,
                _ => WaveRewardItemState.Locked,
            }, Math.Min(row.waveNumber, endWave)));
        Window.WaveRewardsBar.Render([.. items], level < CurrentLevelNumber, _rewardVisualService);
    }

    /// <summary>
    /// The number of the level that is shown: the current one, unless the last reward of a past one waits, which comes before the next
    /// battle. Nearly always that is the previous one, but whoever closes the game during the first lessons comes back past the camp.
    /// </summary>
    private int ResolveDisplayedWaveRewardsLevelNumber()
    {
        var current = CurrentLevelNumber;
        return _projectSaveState.WaveRewardProgress.Where(level => level.LevelNumber < current && IsLastRewardWaiting(level))
            .Select(static level => level.LevelNumber).DefaultIfEmpty(current).Max();
    }

    /// <summary>Whether the level's last reward can be claimed. One that cannot be granted holds nobody up.</summary>
    private bool IsLastRewardWaiting(WaveRewardLevelProgressData level) =>
        _waveRewardsDatabase.TryGetLastRewardForLevel(level.LevelNumber, out var last)
        && level.GetWaveState(last.waveNumber) == WaveRewardProgressState.Open
        && FindFault(last) is null;

    private void HandleClaimRewardButtonClicked()
    {
        TrackClick("claim_wave_rewards");
        ClaimAvailableRewards();
    }

    private void HandleRewardClaimRequested(WaveRewardConfigData row)
    {
        TrackClick("claim_wave_reward");
        if (_waveRewardsDatabase.TryGetLastRewardForLevel(row.levelNumber, out var last) && last.waveNumber == row.waveNumber)
            ClaimAvailableRewards();
        else ClaimRewardsAsync([(_displayedWaveRewardsLevelNumber, row)]).Forget(Window);
    }

    /// <summary>Claims all that waits, in whatever level.</summary>
    private void ClaimAvailableRewards()
    {
        var open =
            from level in _projectSaveState.WaveRewardProgress
            from row in _waveRewardsDatabase.GetRewardsForLevel(level.LevelNumber)
            where level.GetWaveState(row.waveNumber) == WaveRewardProgressState.Open
            select (level.LevelNumber, row);
        ClaimRewardsAsync([.. open]).Forget(Window);
    }

    /// <summary>Claims the rows and shows their rewards. Rows that cannot be granted stay open and do not hold up the others.</summary>
    private async Task ClaimRewardsAsync(IReadOnlyList<(int LevelNumber, WaveRewardConfigData Row)> rows)
    {
        var source = ResolveWaveRewardFlightSource(rows);
        var rewards = new List<Reward>();
        var hasChanged = false;
        foreach (var (levelNumber, row) in rows)
        {
            if (FindFault(row) is { } fault) Window.LogError(fault);
            else if (_waveRewardProgressStorage.TryMarkClaimed(levelNumber, row.waveNumber))
            {
                rewards.AddRange(ParseRewards(row, logsFaults: true));
                hasChanged = true;
            }
        }

        if (!hasChanged) return;
        var granted = _rewardService.Group(_rewardService.Apply(_rewardService.Group(rewards), RewardSource.LevelResult).AppliedRewards);
        _saveService.RequestForceSave();
        try
        {
            if (granted.Count == 0) return;
            var summary = await _menuShell.OpenAsync<RewardSummaryView>(
                new RewardSummaryWindowArgs(granted), openSource: WindowOpenSource.UserAction);
            await summary.AwaitCloseAsync();
            if (source.IsAlive()) await _menuShell.PlayRewardFlightVisualsAsync(granted, source);
        }
        finally
        {
            // Even if the summary or the flight failed, Play must come back.
            if (Window.IsAlive()) RefreshMainMenuProgressPresentation();
        }
    }

    private RectTransform? ResolveWaveRewardFlightSource(IReadOnlyList<(int LevelNumber, WaveRewardConfigData Row)> rows) =>
        rows.Count == 1 && Window.WaveRewardsBar.TryGetRewardFlightSource(rows[0].Row, out var item)
            ? item
            : Window.WaveRewardsBar.ClaimAllRewardFlightSource;

    /// <summary>Why a row cannot be granted, or null.</summary>
    private string? FindFault(WaveRewardConfigData row)
    {
        if (row.rewardType.Length != row.rewardAmount.Length)
        {
            return FormattableString.Invariant(
                $"Wave reward config has mismatched rewardType/rewardAmount lengths for level {row.levelNumber} wave {row.waveNumber}.");
        }

        return _rewardService.CanApply(ParseRewards(row, logsFaults: false))
            ? null
            : "Wave rewards could not be applied because one or more rewards are invalid.";
    }

    /// <summary>Parses a row's rewards, skipping invalid slots.</summary>
    private IEnumerable<Reward> ParseRewards(WaveRewardConfigData row, bool logsFaults)
    {
        for (var i = 0; i < row.rewardType.Length; i++)
        {
            if (RewardNamespaceIdParser.TryParse(row.rewardType[i], row.rewardAmount[i], out var reward, out var error)) yield return reward;
            else if (logsFaults)
            {
                Window.LogError(
                    FormattableString.Invariant($"Failed to parse wave reward for level {row.levelNumber} wave {row.waveNumber} rewardSlot {i + 1}. ")
                    + FormattableString.Invariant($"rewardType='{row.rewardType[i]}', rewardAmount={row.rewardAmount[i]}. ")
                    + $"Falling back to reward amount 0 and skipping this reward entry so the level can continue loading. {error}");
            }
        }
    }
}
