using Tindervale.Client.Menu.Energy;
using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Camp;

// From a press on Play to the battle.
public sealed partial class MainMenuPresenter
{
    private const int BattleEnergyCost = 5;

    private bool _isPlayRequestInProgress;

    /// <summary>The player has chosen to go on with the saved run, but has not arrived there yet.</summary>
    private bool _acceptedRunProgressContinue;

    private static Reward BuildBattleEnergyCost() => new(RewardKind.Currency, GameConstants.CurrencyIds.Energy, BattleEnergyCost);

    private void HandlePlayRequested()
    {
        TrackClick("play");
        HandlePlayRequestedAsync().Forget(Window);
    }

    private async Task HandlePlayRequestedAsync()
    {
        if (_isPlayRequestInProgress) return;
        _isPlayRequestInProgress = true;
        try
        {
            await PlayAsync();
        }
        finally
        {
            _isPlayRequestInProgress = false;
        }
    }

    private async Task PlayAsync()
    {
        var hasRun = TryBuildRunProgressPopupArgs(out var run);
        _acceptedRunProgressContinue &= hasRun;
        if (!hasRun && !CanSpendBattleEnergy())
        {
            OpenEnergyRefillWindow();
            return;
        }

        if (HasBlockingPreviousLevelReward())
        {
            // Now the button that claims it stands in place of Play.
            RefreshMainMenuProgressPresentation();
            return;
        }

        if (hasRun && !_acceptedRunProgressContinue && !await AskAboutRunAsync(run!)) return;
        if (_acceptedRunProgressContinue) await BattleLauncher.ResumeAsync(_dungeonRunSessionService);
        else await StartPaidRunAsync();
    }

    private bool TryBuildRunProgressPopupArgs(out RunProgressPopupArgs? args)
    {
        args = null;
        return _runProgressSaveService.HasSave && RunProgressPopupArgsResolver.TryBuild(
            _projectSaveState, Window.LevelDatabase, _metaGameActivityManager, _playerMetaSaveData, _runProgressSaveService, out args);
    }

    /// <summary>Asks whether to continue the saved run. Returns false if the prompt closed without a choice.</summary>
    private async Task<bool> AskAboutRunAsync(RunProgressPopupArgs run)
    {
        var prompt = await _menuShell.OpenAsync<RunProgressPromptView, RunProgressPopupArgs, RunProgressPopupResult>(
            run, openSource: WindowOpenSource.UserAction);
        var answer = await prompt.AwaitWindowResultAsync();
        if (!answer.HasResult) return false;
        _acceptedRunProgressContinue = answer.Result == RunProgressPopupResult.Continue;
        if (!_acceptedRunProgressContinue) _runProgressSaveService.Clear();
        return true;
    }

    /// <summary>Takes the energy, and gives it back if the battle does not begin.</summary>
    private async Task StartPaidRunAsync()
    {
        var cost = _rewardService.ResolveNonBattleCost(BuildBattleEnergyCost());
        if (!CanSpendBattleEnergy() || !_rewardService.SpendNonBattleCosts([BuildBattleEnergyCost()], RewardSource.Event).Succeeded)
        {
            OpenEnergyRefillWindow();
            return;
        }

        _projectSaveState.PendingEntryPrice = cost;
        _saveService.RequestForceSave();
        var hasBegun = false;
        try
        {
            hasBegun = await BattleLauncher.EnterAsync(_dungeonRunSessionService);
        }
        finally
        {
            if (hasBegun) _dailyQuestProgressService.RegisterSpentEnergy(_dailyQuestDatabase, BattleEnergyCost);
            else if (cost.Amount > 0)
            {
                _projectSaveState.PendingEntryPrice = null;
                _rewardService.Apply([cost], RewardSource.Event);
                _saveService.RequestForceSave();
            }
        }
    }

    private bool CanSpendBattleEnergy() => _rewardService.CanSpendNonBattleCosts([BuildBattleEnergyCost()]).CanSpend;

    private void OpenEnergyRefillWindow() =>
        _menuShell.OpenAsync<EnergyRefillView>(EmptyWindowArgs.Instance, openSource: WindowOpenSource.UserAction).Forget(Window);

    private void RefreshBattleEnergyPresentation()
    {
        var required = _rewardService.ResolveNonBattleCost(BuildBattleEnergyCost()).Amount;
        Window.RenderRequiredEnergy(required, _playerMetaSaveData.Wallet.GetCurrency(GameConstants.CurrencyIds.Energy) >= required);
    }

    /// <summary>Whether the last reward of a past level must be claimed first.</summary>
    private bool HasBlockingPreviousLevelReward() => ResolveDisplayedWaveRewardsLevelNumber() < CurrentLevelNumber;
}
