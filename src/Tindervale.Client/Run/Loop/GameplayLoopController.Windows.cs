using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.Run.Loop;

// Windows over the battle, ad tickets, and the look for videos.
public sealed partial class GameplayLoopController
{
    /// <summary>What the HUD shows of the ad tickets.</summary>
    private (bool IsDialogEnabled, int Count)? _shownTickets;

    private static bool IsBattleShopAdsTicketDialogEnabled() => OstrelKit.gameConfig.ads_ticket_dialog == 1;

    private void ConfigureScreenService(ScreenService screenService)
    {
        _hudView.ConfigureScreenService(screenService);
        _gameplaySettingsWindowController.ConfigureScreenService(screenService);
        _gameplayWeaponInfoController.ConfigureScreenService(screenService);
        _gameSpeedHandlerController.ConfigureScreenService(screenService);
        _maxMergeFlowCoordinator.ConfigureScreenService(screenService);
        _runProgressFlowController.ConfigureScreenService(screenService);
        _noInterstitialsBattleOfferController.ConfigureScreenService(screenService);
        _battleShopAdsTicketDialogController.ConfigureScreenService(screenService);
    }

    private void RefreshWindowPolicyState()
    {
        RefreshBackpackInteractionState();
        _runHudController?.Refresh();
    }

    private void ClearWindowPolicies()
    {
        _windowPolicyObserver.ClearPolicies();
        RefreshBackpackInteractionState();
    }

    /// <summary>The player packs between the waves, and not through a window.</summary>
    private void RefreshBackpackInteractionState()
    {
        if (_disposal.IsCancellationRequested) return;
        Board.SetInteractionEnabled(IsPlayerPacking && !_modalBlocker.IsBlockingBackpackInput);
        _tutorialController.SetHintsVisible(!_modalBlocker.IsBlockingBackpackInput);
    }

    private void SyncPerkChoiceOverlay() => SyncPerkChoiceOverlay(GetRunState());

    private void SyncPerkChoiceOverlay(RunState? runState) => _runPerkPresentationController.SyncChoiceOverlay(
        runState, IsPlayerPacking, _modalBlocker.IsVisible(GameplayModalType.MaxMerge),
        _runInterstitialFlowController.IsBossInterstitialFlowRunning);

    /// <summary>Updates the HUD's ad tickets. Called every frame, since the remote setting for the dialog can change at any time.</summary>
    private void RefreshRewardedAdTicketViews()
    {
        var tickets = (IsBattleShopAdsTicketDialogEnabled(), _playerMetaSaveData.Wallet.GetCurrency(GameConstants.CurrencyIds.AdSkipTicket));
        if (_shownTickets == tickets) return;
        _shownTickets = tickets;
        _hudView.SetBattleShopAdsTicketDialogEnabled(tickets.Item1);
        _hudView.SetAdSkipTicketAvailable(_rewardedAdsService.HasAdSkipTicket);
        _hudView.SetAdSkipTicketCount(tickets.Item2);
    }

    private void HandleRewardedAvailabilityChanged(string place, bool isAvailable)
    {
        switch (place)
        {
            case RewardedAdPlacements.RvBaseHpRestore:
                _runtimeController.RefreshBackpackHpBar();
                break;
            case RewardedAdPlacements.RvReroll:
                _runHudController?.Refresh();
                break;
            case RewardedAdPlacements.RvAbilityCooldown:
                _runHudController?.SetRewardedAbilityCooldownPlacementAvailable(isAvailable);
                break;
            case RewardedAdPlacements.PerkChoiceReroll or RewardedAdPlacements.RvClaimAllPerks when isAvailable:
                _runPerkPresentationController.TrackVisibleRewardedOffers();
                break;
        }
    }

    private void RefreshAdSkipTicketDependentViews()
    {
        if (_disposal.IsCancellationRequested) return;
        _shownTickets = null;
        RefreshRewardedAdTicketViews();
        _runtimeController.RefreshBackpackHpBar();
        _runHudController?.RefreshWeaponAbilityButtons();
    }

    private void HandleMetaStateChanged(MetaStateChangeSet changeSet)
    {
        // For the first and the last ticket the service raises its own event.
        if (changeSet.HasWalletCurrency(GameConstants.CurrencyIds.AdSkipTicket) && !_rewardedAdsService.RefreshAdSkipTicketState())
            RefreshAdSkipTicketDependentViews();
    }

    private void RefreshOstrelGamesChromakeyVisibility()
    {
        var settings = _ostrelGamesChromakeySettings;
        _hudView.SetOstrelGamesBattleUiVisible(settings.IsBattleUiVisible);
        _gameSpeedHandlerController.SetHudVisible(settings.IsBattleUiVisible);
        _hudView.SetOstrelGamesChromakeyVisible(settings.IsGreenChromakeyVisible, settings.IsBlueChromakeyVisible);
    }

    private void RefreshOstrelGamesPresentationScales() => _runtimeController.SetOstrelGamesPresentationScales(
        _ostrelGamesChromakeySettings.EnemyScale, _ostrelGamesChromakeySettings.WeaponScale);
}
