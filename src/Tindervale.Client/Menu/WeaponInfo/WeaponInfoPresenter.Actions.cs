using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Menu.WeaponInfo;

// What the player's presses do.
public sealed partial class WeaponInfoPresenter
{
    private void HandleUpgradeRequested()
    {
        if (string.IsNullOrWhiteSpace(_weaponId) || _weaponDatabase is null) return;
        _analyticsService.TrackClick(_view!.Id, "upgrade");
        var card = Evaluate();
        if (WeaponUpgradeShortage.Find(card, _weaponId) is { } missing)
        {
            OpenNotEnough(missing);
            return;
        }

        var oldLevel = card.CurrentLevel;
        if (!TryUpgrade()) return;
        var newLevel = Evaluate().CurrentLevel;
        _analyticsService.TrackPawnUpgraded(_weaponId, newLevel - oldLevel, oldLevel);
        _questController.ReportProgress(QuestEventType.PawnUpgraded, 1, "");
        _projectSaveState.ApplyAdaptiveDifficultyMetaUpgrade(AdaptiveDifficultyRemoteConfigProvider.GetConfig().PawnUpgradeDecreaseStep);
        _saveService.RequestForceSave();
        if (!Refresh(isLevelDeferred: true, FindUnlockedMastery(oldLevel, newLevel))) return;
        _view.Popup.PlayLevelUpAnimation();
        if (newLevel != TutorialLevel || oldLevel >= TutorialLevel || _metaTutorialService is null || IsTutorialStepCompleted) return;
        _view.Popup.ShowWeaponCardPanelForTutorial();
        _metaTutorialService.TryStartTutorialAsync(TutorialId, CancellationToken.None).Forget(_view);
    }

    private bool TryUpgrade()
    {
        _isUpgrading = true;
        try
        {
            return _weaponCardProgressionService.TryUpgrade(_weaponId, ResolveDamageType(_weaponId));
        }
        finally
        {
            _isUpgrading = false;
        }
    }

    /// <summary>The lowest level above the old one that brings a mastery; 0 if none does.</summary>
    private int FindUnlockedMastery(int oldLevel, int newLevel)
    {
        var lowest = 0;
        foreach (var row in _weaponMasteryDatabase?.GetEffectsForWeapon(_weaponId) ?? [])
        {
            if (row.enabled && row.unlockLevel > oldLevel && row.unlockLevel <= newLevel && (lowest == 0 || row.unlockLevel < lowest))
                lowest = row.unlockLevel;
        }

        return lowest;
    }

    private void HandleTrainingTicketsRequested()
    {
        if (string.IsNullOrWhiteSpace(_weaponId)) return;
        _analyticsService.TrackClick(_view!.Id, "convert_training_tickets");
        var card = Evaluate();
        if (card.ShortageXp > 0 && card.TrainingTicketCount < card.TrainingTicketCost)
            OpenNotEnough(new NotEnoughWindowArgs(card.TrainingTicketCurrencyId));
        else if (_weaponCardProgressionService.TryConvertTrainingTicketsToKills(_weaponId, ResolveDamageType(_weaponId)))
            _saveService.RequestForceSave();
    }

    private void HandleRewardedAdKillsRequested()
    {
        if (string.IsNullOrWhiteSpace(_weaponId)) return;
        _analyticsService.TrackClick(_view!.Id, "grant_upgrade_kills_rewarded");

        // When the ad is over, the window may be gone or show another weapon.
        var (weaponId, damageType) = (_weaponId, ResolveDamageType(_weaponId));
        _rewardedAdsService.ShowRewarded(RewardedKillsPlacement, isRewarded =>
        {
            if (isRewarded && _weaponCardProgressionService.TryGrantRewardedAdKills(weaponId, damageType)) _saveService.RequestForceSave();
        });
    }

    private void OpenNotEnough(NotEnoughWindowArgs missing)
    {
        if (_menuShell.IsAlive())
            _menuShell.OpenAsync(NotEnoughWindowArgs.WindowId, missing, openSource: WindowOpenSource.UserAction).Forget(_view);
        else Log.Error("WeaponInfoPresenter could not resolve MenuShell for NotEnough popup open.", _view);
    }
}
