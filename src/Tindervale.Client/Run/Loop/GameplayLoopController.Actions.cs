using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Meta.Quests;

namespace Tindervale.Client.Run.Loop;

// What the player does in a run. Clicks are reported to analytics before they take effect.
public sealed partial class GameplayLoopController
{
    // The screens and elements by which clicks are reported.
    private const string GameplayScreen = "Gameplay";
    private const string ResultScreen = "Result";
    private const string ReviveScreen = "Revive";
    private const string ChoosePerksScreen = "ChoosePerks";
    private const string OwnedPerksScreen = "OwnedPerks";

    private bool _hasShownStoredShopWarningThisPrepPhase;
    private bool _isReturnToMenuRequestInProgress;

    private float _deckPower;

    /// <summary>The squad's strength when the player last packed; null in a new run.</summary>
    private float? _packedDeckPower;

    /// <summary>Whether a fighter is being put away or paid for. A fight or new offers would take him from the player.</summary>
    private bool IsFighterOnItsWay =>
        Board.IsFieldFighterDragToDeckActive || Board.IsRewardedOfferPending || _battleShopAdsTicketDialogController.HasPendingRequest();

    private void BindHud() => _hudView.Bind(
        new()
        {
            OnStartBattleClicked = HandleStartBattleClicked,
            OnReturnToMenuClicked = HandleGameSettingsClicked,
            OnRerollClicked = HandleRerollShopClicked,
            OnAdsRerollClicked = HandleAdsRerollShopClicked,
            OnReviveAgreeClicked = HandleReviveAgreeClicked,
            OnReviveCancelClicked = HandleReviveCancelClicked,
            OnPerkChoiceSelected = HandlePerkChoiceSelected,
            OnPerkChoiceRerollRequested = HandlePerkChoiceRerolled,
            OnPerkChoiceClaimAllRequested = HandlePerkChoiceClaimAllRequested,
            OnOwnedPerksClicked = HandleOwnedPerksClicked,
            OnOwnedPerksCloseRequested = _runPerkResolutionController.HandleOwnedPerksCloseRequested,
            OnOwnedPerksUpgradeRequested = HandleOwnedPerksUpgradeRequested,
            OnResultRewardClaimClicked = HandleResultRewardClaimClicked,
            OnResultRewardClaimX2Clicked = HandleResultRewardClaimX2Clicked,
            OnResultHomeClicked = HandleResultHomeClicked,
            OnResultAdsClaimClicked = HandleResultAdsClaimClicked,
            HasFreePerkChoiceReroll = HasFreePerkChoiceReroll,
        },
        _battleDebugSettings);

    private void HandleStartBattleClicked()
    {
        if (!IsPlayerPacking || IsStartBattleBlockedByPerkChoice() || IsFighterOnItsWay) return;
        if (ShouldShowStoredShopWarning())
        {
            // The next press sells what is stored, and begins.
            _hasShownStoredShopWarningThisPrepPhase = true;
            _hudView.ShopView.PlayStoredItemsWarningAsync().Forget(this);
            return;
        }

        if (_runPhaseController is not { } phases) return;
        _analyticsService.TrackClick(GameplayScreen, "start_battle");
        _timeManager.MarkGameSpeedX2UsedIfSelected();
        _tutorialController.OnClickedStartBattle();

        // The wave is fought by the board as it will be, not as it looks while stars still fly to it.
        Board.FinishPendingMaxMerges();
        _runPerkApplyEffectsController.RaisePromisedFighters();
        phases.TryStartBattle();
    }

    private bool IsStartBattleBlockedByPerkChoice() =>
        _modalBlocker.IsVisible(GameplayModalType.PerkChoice)
        || (GetRunState() is { } run && (run.Perks.HasPendingChoice || WillXpInFlightReachLevel(run)));

    private bool ShouldShowStoredShopWarning() =>
        !_hasShownStoredShopWarningThisPrepPhase && _runShopController?.HasStoredOffers() == true;

    private void HandleRerollShopClicked()
    {
        if (IsFighterOnItsWay || _runShopController is not { } shop) return;
        _analyticsService.TrackClick(GameplayScreen, "reroll_shop");
        if (shop.TryPayAndReroll(_settings.shopOfferCount))
        {
            _tutorialController.OnRerollButtonClicked();

            // Otherwise whoever dislikes the new offers could restart the game for others.
            TrySaveRunProgressCheckpoint(allowFirstWave: true, useCurrentShopState: true);
        }

        _runHudController?.Refresh();
    }

    private void HandleAdsRerollShopClicked()
    {
        if (IsFighterOnItsWay) return;
        _analyticsService.TrackClick(GameplayScreen, "reroll_shop_rewarded");
        _runShopController?.TryShowRewardedReroll(_settings.shopOfferCount, isRewarded =>
        {
            if (isRewarded)
            {
                _runAnalyticsLifecycleController.MarkCurrentRunAssistUsed();
                _tutorialController.OnRerollButtonClicked();
            }

            _runHudController?.Refresh();
        });
    }

    private bool HasFreePerkChoiceReroll() => _runPerkResolutionController.HasFreePerkChoiceReroll();

    private void HandlePerkChoiceSelected(string entryId)
    {
        _analyticsService.TrackClick(ChoosePerksScreen, "select_perk");
        _runPerkResolutionController.HandleChoiceSelected(entryId);
    }

    private void HandlePerkChoiceRerolled()
    {
        _analyticsService.TrackClick(ChoosePerksScreen, "reroll");
        _runPerkResolutionController.HandleChoiceRerolled();
    }

    private void HandlePerkChoiceClaimAllRequested()
    {
        _analyticsService.TrackClick(ChoosePerksScreen, "claim_all_rewarded");
        _runPerkResolutionController.HandleChoiceClaimAllRequested();
    }

    private void HandleOwnedPerksClicked()
    {
        _analyticsService.TrackClick(GameplayScreen, "open_owned_perks");
        _runPerkResolutionController.HandleOwnedPerksClicked();
    }

    private void HandleOwnedPerksUpgradeRequested()
    {
        _analyticsService.TrackClick(OwnedPerksScreen, "upgrade_rewarded");
        _runPerkResolutionController.HandleOwnedPerksUpgradeRequested();
        _runProgressFlowController.SavePendingOwnedPerksUpgrades();
    }

    private void HandleWeaponAbilityClicked(string weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return;
        _analyticsService.TrackClick(GameplayScreen, "activate_weapon_ability");
        if (_runtimeController.TryManualCastWeaponAbility(weaponId)) _runHudController?.RefreshWeaponAbilityButtons();
    }

    private void HandleWeaponAbilityCooldownStarted(string weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return;
        _waveChunkAnalyticsTracker.RegisterAbilityCast(weaponId);
        _runHudController?.MarkManualWeaponAbilityUsed(weaponId);
    }

    private void HandleRewardedAbilityCooldownSuccess(string weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return;
        if (_runtimeController.ResetWeaponAbilityCooldowns(weaponId)) _runAnalyticsLifecycleController.MarkCurrentRunAssistUsed();
        else Log.Warning($"GameplayLoopController could not reset weapon ability cooldowns for weaponId='{weaponId}'.");
    }

    private void HandleWeaponInfoRequested(string weaponId, int level)
    {
        _analyticsService.TrackClick(GameplayScreen, "open_weapon_info");
        _gameplayWeaponInfoController.RequestOpen(weaponId, level, _modalBlocker.IsBlockingBackpackInput, !IsEnding(CurrentBattleState));
    }

    private void HandleReviveAgreeClicked()
    {
        _analyticsService.TrackClick(ReviveScreen, "revive_rewarded");
        _runReviveFlowController.HandleReviveAgreeClicked();
    }

    private void HandleReviveCancelClicked()
    {
        _analyticsService.TrackClick(ReviveScreen, "decline_revive");
        _runReviveFlowController.HandleReviveCancelClicked();
    }

    private void HandleResultRewardClaimClicked()
    {
        _analyticsService.TrackClick(ResultScreen, "claim_reward");
        Log.Info("[TVL_INTERSTITIAL] Result reward claim clicked. Routing through level finish interstitial flow.");
        _runInterstitialFlowController.HandleResultScreenClosed(() => ClaimResultRewardsAndReturnToMenu(1));
    }

    private void HandleResultRewardClaimX2Clicked()
    {
        if (_runResultFlowController.HasPendingResultRewards) ClaimForAd("claim_reward_x2_rewarded", 2);
        else HandleResultRewardClaimClicked();
    }

    private void HandleResultAdsClaimClicked()
    {
        if (_runResultFlowController.HasPendingResultRewards) ClaimForAd("claim_reward_rewarded", 1);
        else HandleResultHomeClicked();
    }

    private void HandleResultHomeClicked()
    {
        _analyticsService.TrackClick(ResultScreen, "return_to_menu");
        _runInterstitialFlowController.HandleResultScreenClosed(HandleReturnToMenuAfterResult);
    }

    /// <summary>Shows an ad and claims the result if it is rewarded; otherwise the window stays open.</summary>
    private void ClaimForAd(string element, int multiplier)
    {
        _analyticsService.TrackClick(ResultScreen, element);
        _rewardedAdsService.ShowRewarded(_runAnalyticsResolver.ResolveResultRewardX2Placement(), isRewarded =>
        {
            if (isRewarded) ClaimResultRewardsAndReturnToMenu(multiplier);
        });
    }

    private void ClaimResultRewardsAndReturnToMenu(int multiplier)
    {
        _runResultFlowController.TryClaimPendingRewards(multiplier);
        HandleReturnToMenuAfterResult();
    }

    private void HandleReturnToMenuAfterResult() => ReturnToMenuAsync().Forget(this);

    private void HandleGameSettingsClicked()
    {
        _analyticsService.TrackClick(GameplayScreen, "open_settings");
        _gameplaySettingsWindowController.Open();
    }

    /// <summary>The player gives the run up.</summary>
    private void HandleGameSettingsReturnToMenu()
    {
        if (_isReturnToMenuRequestInProgress) return;
        _isReturnToMenuRequestInProgress = true;
        try
        {
            _gameplaySettingsWindowController.Close(WindowCloseReason.Redirect);
            _runAnalyticsLifecycleController.TrackManualRunExit();
            if (GetBattleController() is not { State: not (BattleState.Prep or BattleState.Battle) }) _runResultFlowController.HandleRunLost();
            _runProgressFlowController.ClearRunProgressSave();
            _runInterstitialFlowController.HandleResultScreenClosed(HandleReturnToMenuAfterResult);
        }
        finally
        {
            _isReturnToMenuRequestInProgress = false;
        }
    }

    private void HandleBaseHpRewardedRestoreApplied()
    {
        if (GetRunState() is { } run) run.AssistUsed = true;
        var isSaved = CurrentBattleState == BattleState.Prep
            ? TrySaveRunProgressCheckpoint(allowFirstWave: true, useCurrentShopState: true)
            : _runProgressFlowController.SaveMendedBase();
        if (!isSaved) Log.Warning("GameplayLoopController could not save run progress after base HP rewarded restore.");
    }

    private void HandleShopPurchaseCommitted(ShopOfferData? offer)
    {
        _waveChunkAnalyticsTracker.RegisterShopPurchase();
        _questReports.Report(QuestEventType.PawnPurchased);
        if (offer is not { isRewardedAdOffer: true }) return;
        GetBattleController()?.RegisterRewardedPawnPurchaseForAdaptiveDifficulty();
        _runAnalyticsLifecycleController.MarkCurrentRunAssistUsed();
    }

    /// <summary>The ad or the ticket is spent, so the weapon must not be lost to a restart.</summary>
    private void HandleRewardedOfferStored() => TrySaveRunProgressCheckpoint(allowFirstWave: true, useCurrentShopState: true);

    private void HandleShopRerollCommitted()
    {
        _waveChunkAnalyticsTracker.RegisterReroll();
        _questReports.Report(QuestEventType.ShopRerolled);
    }

    private void HandleShopSellCommitted(SellEventData sellEvent) => _waveChunkAnalyticsTracker.RegisterSell();

    private void HandleSellVisualRequested(SellEventData sellEvent)
    {
        if (sellEvent.Item is not { } item) return;
        _storedShopSellRewardFlightController.TryHandleSellVisual(sellEvent);
        Log.Info(FormattableString.Invariant(
            $"GameplayLoopController received sell visual hook. SourceType={sellEvent.SourceType}, weaponId={item.itemId}, ")
            + FormattableString.Invariant(
                $"sellPrice={sellEvent.SellPrice}, placedInstanceId={sellEvent.PlacedInstanceId}, shopOfferId={sellEvent.ShopOfferId}."));
    }

    private void OnPlacementBackpackPreview(BackpackPlacementValidationResult result)
    {
        _questReports.ReportBackpackQuestState();
        _runHudController?.Refresh();
    }

    private void OnMergeBackpackPreview(BackpackPlacementValidationResult result)
    {
        _waveChunkAnalyticsTracker.RegisterMergeAction();
        _questReports.Report(QuestEventType.PawnMerged);
        _questReports.ReportBackpackQuestState();
        if (result.HasMergeRuntimePair && result.mergeTargetInstanceId != result.mergeSourceInstanceId)
            _runtimeController.WeaponRuntimeService?.TryCombineMasteryCounters(result.mergeTargetInstanceId, result.mergeSourceInstanceId);
        _runShopController?.RefreshHighestTierShopDiscountForCurrentBackpack();
        _runHudController?.Refresh();
    }

    private void HandleCurrencyChanged(int currentCurrency)
    {
        _waveChunkAnalyticsTracker.RegisterCurrentCurrency(currentCurrency);
        _runtimeController.RefreshCurrentCurrencyDerivedCombatState(publishAttributeChange: !_isInitializingEconomy);
        _runHudController?.HandleCurrencyChanged(currentCurrency);
        Board.RefreshAll();
        Board.RefreshBlockedCells();
    }

    private void HandleCurrencySpent(int amount)
    {
        _waveChunkAnalyticsTracker.RegisterCurrencySpent(amount);
        _questReports.Report(QuestEventType.RunCurrencySpent, amount);
    }

    private void HandleCurrencyGranted(int amount)
    {
        _waveChunkAnalyticsTracker.RegisterCurrencyEarned(amount);
        _questReports.Report(QuestEventType.RunCurrencyEarned, amount);
    }

    private void HandleDeckPowerChanged(DeckPowerChange change) => _deckPower = change.TotalPower;

    /// <summary>
    /// Compares the squad with what the player last packed. A fight changes its strength for a while, and goes in several steps,
    /// so this looks only once a frame.
    /// </summary>
    private void ShowDeckPower()
    {
        if (!IsPlayerPacking || _deckPower == _packedDeckPower) return;
        _hudView.SetDeckPower(_deckPower, _deckPower - (_packedDeckPower ?? _deckPower));
        _packedDeckPower = _deckPower;
    }

    private void HandleBackpackStateChanged() => _runHudController?.Refresh();

    private void HandleFieldFighterDragToDeckStateChanged(bool isActive) => _runHudController?.SetFieldFighterDragToDeckActive(isActive);

    private void RefreshHud()
    {
        _runHudController?.Refresh();
        _runPerkPresentationController.UpdateOwnedPerksHudSummary(GetRunState());
    }
}
