using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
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

    internal static bool IsBattleShopAdsTicketDialogEnabled() => OstrelKit.gameConfig.ads_ticket_dialog == 1;

    private void ConfigureScreenService(ScreenService screenService)
    {
        HudView.ConfigureScreenService(screenService);
        _gameplaySettingsWindowController.ConfigureScreenService(screenService);
        WeaponInfo.ConfigureScreenService(screenService);
        GameSpeed.ConfigureScreenService(screenService);
        _maxMergeFlowCoordinator.ConfigureScreenService(screenService);
        Progress.ConfigureScreenService(screenService);
        _noInterstitialsBattleOfferController.ConfigureScreenService(screenService);
        TicketDialog.ConfigureScreenService(screenService);
    }

    internal void RefreshHud()
    {
        Run?.Hud.Refresh();
        PerkPresentation.UpdateOwnedPerksHudSummary(GetRunState());
    }

    private void RefreshWindowPolicyState()
    {
        RefreshBackpackInteractionState();
        Run?.Hud.Refresh();
    }

    private void ClearWindowPolicies()
    {
        _windowPolicyObserver.ClearPolicies();
        RefreshBackpackInteractionState();
    }

    /// <summary>The player packs between the waves, and not through a window.</summary>
    internal void RefreshBackpackInteractionState()
    {
        if (_disposal.IsCancellationRequested) return;
        Board.SetInteractionEnabled(IsPlayerPacking && !ModalBlocker.IsBlockingBackpackInput);
        Tutorial.SetHintsVisible(!ModalBlocker.IsBlockingBackpackInput);
    }

    private void SyncPerkChoiceOverlay() => SyncPerkChoiceOverlay(GetRunState());

    private void SyncPerkChoiceOverlay(RunState? runState) => PerkPresentation.SyncChoiceOverlay(
        runState, IsPlayerPacking, ModalBlocker.IsVisible(GameplayModalType.MaxMerge),
        Interstitials.IsBossInterstitialFlowRunning);

    /// <summary>Updates the HUD's ad tickets. Called every frame, since the remote setting for the dialog can change at any time.</summary>
    private void RefreshRewardedAdTicketViews()
    {
        var tickets = (IsBattleShopAdsTicketDialogEnabled(), PlayerMetaSaveData.Wallet.GetCurrency(GameConstants.CurrencyIds.AdSkipTicket));
        if (_shownTickets == tickets) return;
        _shownTickets = tickets;
        HudView.SetBattleShopAdsTicketDialogEnabled(tickets.Item1);
        HudView.SetAdSkipTicketAvailable(RewardedAds.HasAdSkipTicket);
        HudView.SetAdSkipTicketCount(tickets.Item2);
    }

    private void HandleBaseHpRewardedRestoreApplied()
    {
        GetRunState()?.AssistUsed = true;
        var isSaved = CurrentBattleState == BattleState.Prep
            ? TrySaveRunProgressCheckpoint(allowFirstWave: true, useCurrentShopState: true)
            : Progress.SaveMendedBase();
        if (!isSaved) Log.Warning("GameplayLoopController could not save run progress after base HP rewarded restore.");
    }

    private void HandleRewardedAvailabilityChanged(string place, bool isAvailable)
    {
        switch (place)
        {
            case RewardedAdPlacements.RvBaseHpRestore:
                RuntimeController.RefreshBackpackHpBar();
                break;
            case RewardedAdPlacements.RvReroll:
                Run?.Hud.Refresh();
                break;
            case RewardedAdPlacements.RvAbilityCooldown:
                Run?.Hud.SetRewardedAbilityCooldownPlacementAvailable(isAvailable);
                break;
            case RewardedAdPlacements.PerkChoiceReroll or RewardedAdPlacements.RvClaimAllPerks when isAvailable:
                PerkPresentation.TrackVisibleRewardedOffers();
                break;
        }
    }

    private void RefreshAdSkipTicketDependentViews()
    {
        if (_disposal.IsCancellationRequested) return;
        _shownTickets = null;
        RefreshRewardedAdTicketViews();
        RuntimeController.RefreshBackpackHpBar();
        Run?.Hud.RefreshWeaponAbilityButtons();
    }

    private void HandleMetaStateChanged(MetaStateChangeSet changeSet)
    {
        // For the first and the last ticket the service raises its own event.
        if (changeSet.HasWalletCurrency(GameConstants.CurrencyIds.AdSkipTicket) && !RewardedAds.RefreshAdSkipTicketState())
            RefreshAdSkipTicketDependentViews();
    }

    internal void RefreshOstrelGamesChromakeyVisibility()
    {
        var settings = _ostrelGamesChromakeySettings;
        HudView.SetOstrelGamesBattleUiVisible(settings.IsBattleUiVisible);
        GameSpeed.SetHudVisible(settings.IsBattleUiVisible);
        HudView.SetOstrelGamesChromakeyVisible(settings.IsGreenChromakeyVisible, settings.IsBlueChromakeyVisible);
    }

    private void RefreshOstrelGamesPresentationScales() => RuntimeController.SetOstrelGamesPresentationScales(
        _ostrelGamesChromakeySettings.EnemyScale, _ostrelGamesChromakeySettings.WeaponScale);
}
