/*
 * Handles what the player does between and during fights: starting a battle, rerolling the shop,
 * casting abilities, buying, selling, placing and merging. The start and reroll handlers first
 * turn away presses that would come at a bad moment, then act on the shop, board or phases. The
 * remaining handlers react to changes that have already happened, passing them to analytics and
 * quest reports and redrawing what depends on them. Deck power takes two steps: an event stores
 * the total, and ShowDeckPower later compares it with the last packed value.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Meta.Quests;

namespace Tindervale.Client.Run.Loop;

// What the player does with his squad, and what that changes.
internal sealed partial class GameplayRun
{
    /// <summary>
    /// While this is false, a press with stored offers plays the warning instead of starting the
    /// fight.
    /// </summary>
    private bool _hasShownStoredShopWarningThisPrepPhase;

    /// <summary>
    /// The latest total from the deck power events, held until ShowDeckPower looks at it.
    /// </summary>
    private float _deckPower;

    /// <summary>The squad's strength when the player last packed; null in a new run.</summary>
    private float? _packedDeckPower;

    /// <summary>Whether a fighter is being put away or paid for. A fight or new offers would take him from the player.</summary>
    private bool IsFighterOnItsWay =>
        Board.IsFieldFighterDragToDeckActive || Board.IsRewardedOfferPending || _loop.TicketDialog.HasPendingRequest();

    public void HandleStartBattleClicked()
    {
        // Such presses are dropped silently, before the warning is used up or a click is tracked.
        if (!Battle.IsPlayerPacking || IsStartBattleBlockedByPerkChoice() || IsFighterOnItsWay) return;
        if (!_hasShownStoredShopWarningThisPrepPhase && Shop.HasStoredOffers())
        {
            // The next press sells what is stored, and begins.
            _hasShownStoredShopWarningThisPrepPhase = true;
            // The animation is not awaited; the handler returns at once and the squad stays in
            // packing.
            _loop.HudView.ShopView.PlayStoredItemsWarningAsync().Forget(this);
            return;
        }

        // Only a press that really goes on to the battle is tracked, not the one that brought the
        // warning.
        _loop.Analytics.TrackClick(GameplayHudButtons.GameplayScreen, "start_battle");
        _loop.TimeManager.MarkGameSpeedX2UsedIfSelected();
        _loop.Tutorial.OnClickedStartBattle();

        // The wave is fought by the board as it will be, not as it looks while stars still fly to it.
        Board.FinishPendingMaxMerges();
        // Has to stay after the merges and before the start, so that it works on the finished
        // board and its fighters are there when the wave begins.
        _loop.PerkEffects.RaisePromisedFighters();
        Phases.TryStartBattle();
    }

    public void HandleRerollShopClicked()
    {
        if (IsFighterOnItsWay) return;
        _loop.Analytics.TrackClick(GameplayHudButtons.GameplayScreen, "reroll_shop");
        // The click above is tracked even if the reroll cannot be paid; the tutorial and the
        // checkpoint move on only when it was.
        if (Shop.TryPayAndReroll(_loop.Settings.shopOfferCount))
        {
            _loop.Tutorial.OnRerollButtonClicked();

            // Otherwise whoever dislikes the new offers could restart the game for others.
            _loop.TrySaveRunProgressCheckpoint(allowFirstWave: true, useCurrentShopState: true);
        }

        Hud.Refresh();
    }

    public void HandleAdsRerollShopClicked()
    {
        if (IsFighterOnItsWay) return;
        _loop.Analytics.TrackClick(GameplayHudButtons.GameplayScreen, "reroll_shop_rewarded");
        // The outcome is known only in the callback, so the HUD is refreshed there, rewarded or
        // not. Only a rewarded reroll counts as help in this run and as a tutorial step.
        Shop.TryShowRewardedReroll(_loop.Settings.shopOfferCount, isRewarded =>
        {
            if (isRewarded)
            {
                _loop.RunAnalytics.MarkCurrentRunAssistUsed();
                _loop.Tutorial.OnRerollButtonClicked();
            }

            _loop.RefreshHud();
        });
    }

    /// <summary>
    /// Experience still flying to the bar counts too if it will complete a level, so that the fight
    /// does not begin just ahead of that level.
    /// </summary>
    private bool IsStartBattleBlockedByPerkChoice() =>
        _loop.ModalBlocker.IsVisible(GameplayModalType.PerkChoice) || Battle.RunState.Perks.HasPendingChoice || WillXpInFlightReachLevel();

    private void HandleWeaponAbilityClicked(string weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return;
        _loop.Analytics.TrackClick(GameplayHudButtons.GameplayScreen, "activate_weapon_ability");
        // A refused cast changes nothing, so the buttons are redrawn only after a successful one.
        if (_host.TryManualCastWeaponAbility(weaponId)) Hud.RefreshWeaponAbilityButtons();
    }

    /// <summary>
    /// Ability use is counted here, when the cooldown starts, and not at the click, so a press that
    /// casts nothing is not counted.
    /// </summary>
    private void HandleWeaponAbilityCooldownStarted(string weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return;
        _loop.WaveAnalytics.RegisterAbilityCast(weaponId);
        Hud.MarkManualWeaponAbilityUsed(weaponId);
    }

    private void HandleRewardedAbilityCooldownSuccess(string weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return;
        // The run is marked as assisted only if a cooldown was really reset.
        if (_host.ResetWeaponAbilityCooldowns(weaponId)) _loop.RunAnalytics.MarkCurrentRunAssistUsed();
        else Log.Warning($"GameplayLoopController could not reset weapon ability cooldowns for weaponId='{weaponId}'.");
    }

    private void HandleWeaponInfoRequested(string weaponId, int level)
    {
        _loop.Analytics.TrackClick(GameplayHudButtons.GameplayScreen, "open_weapon_info");
        _loop.WeaponInfo.RequestOpen(weaponId, level, _loop.ModalBlocker.IsBlockingBackpackInput, !IsEnding(Battle.State));
    }

    private void HandleShopPurchaseCommitted(ShopOfferData? offer)
    {
        _loop.WaveAnalytics.RegisterShopPurchase();
        _loop.QuestReports.Report(QuestEventType.PawnPurchased);
        // A missing offer still counts as a purchase above, but only a rewarded one goes on to
        // adaptive difficulty and the assist mark.
        if (offer is not { isRewardedAdOffer: true }) return;
        Battle.RegisterRewardedPawnPurchaseForAdaptiveDifficulty();
        _loop.RunAnalytics.MarkCurrentRunAssistUsed();
    }

    /// <summary>The ad or the ticket is spent, so the weapon must not be lost to a restart.</summary>
    private void HandleRewardedOfferStored() => _loop.TrySaveRunProgressCheckpoint(allowFirstWave: true, useCurrentShopState: true);

    private void HandleShopRerollCommitted()
    {
        _loop.WaveAnalytics.RegisterReroll();
        _loop.QuestReports.Report(QuestEventType.ShopRerolled);
    }

    private void HandleShopSellCommitted(SellEventData sellEvent) => _loop.WaveAnalytics.RegisterSell();

    /// <summary>
    /// Only shows the sale; counting it is left to HandleShopSellCommitted. Without an item there
    /// is nothing to show.
    /// </summary>
    private void HandleSellVisualRequested(SellEventData sellEvent)
    {
        if (sellEvent.Item is not { } item) return;
        _loop.SellFlights.TryHandleSellVisual(sellEvent);
        Log.Info(FormattableString.Invariant(
            $"GameplayLoopController received sell visual hook. SourceType={sellEvent.SourceType}, weaponId={item.itemId}, ")
            + FormattableString.Invariant(
                $"sellPrice={sellEvent.SellPrice}, placedInstanceId={sellEvent.PlacedInstanceId}, shopOfferId={sellEvent.ShopOfferId}."));
    }

    private void OnPlacementBackpackPreview(BackpackPlacementValidationResult result)
    {
        _loop.QuestReports.ReportBackpackQuestState();
        Hud.Refresh();
    }

    private void OnMergeBackpackPreview(BackpackPlacementValidationResult result)
    {
        _loop.WaveAnalytics.RegisterMergeAction();
        _loop.QuestReports.Report(QuestEventType.PawnMerged);
        _loop.QuestReports.ReportBackpackQuestState();
        // The mastery counters of the two merged weapons are joined under the target's id. Equal
        // ids, such as 7 and 7, are skipped, because a weapon must not be combined with itself.
        if (result.HasMergeRuntimePair && result.mergeTargetInstanceId != result.mergeSourceInstanceId)
            _weapons.TryCombineMasteryCounters(result.mergeTargetInstanceId, result.mergeSourceInstanceId);
        // A merge can change the highest tier in the backpack, so the discount is worked out again
        // before the HUD is drawn.
        Shop.RefreshHighestTierShopDiscountForCurrentBackpack();
        Hud.Refresh();
    }

    private void HandleCurrencyChanged(int currentCurrency)
    {
        _loop.WaveAnalytics.RegisterCurrentCurrency(currentCurrency);
        // Comes before the redraws, so that they see combat values matching the new balance. While
        // the wallet is being filled, the attribute change is not published.
        _host.RefreshCurrentCurrencyDerivedCombatState(publishAttributeChange: !_isFillingWallet);
        Hud.HandleCurrencyChanged(currentCurrency);
        Board.RefreshAll();
        Board.RefreshBlockedCells();
    }

    private void HandleCurrencySpent(int amount)
    {
        _loop.WaveAnalytics.RegisterCurrencySpent(amount);
        // Quests receive the amount and not one per event: spending 30 reports 30.
        _loop.QuestReports.Report(QuestEventType.RunCurrencySpent, amount);
    }

    private void HandleCurrencyGranted(int amount)
    {
        _loop.WaveAnalytics.RegisterCurrencyEarned(amount);
        _loop.QuestReports.Report(QuestEventType.RunCurrencyEarned, amount);
    }

    /// <summary>
    /// Only stores the value, so several changes within a frame end up as one comparison.
    /// </summary>
    private void HandleDeckPowerChanged(DeckPowerChange change) => _deckPower = change.TotalPower;

    /// <summary>
    /// Compares the squad with what the player last packed. A fight changes its strength for a while, and goes in several steps,
    /// so this looks only once a frame.
    /// </summary>
    private void ShowDeckPower()
    {
        // Leaving early outside packing keeps a fight's passing changes off the display. In a new
        // run the packed value is null, which equals no number, so the first total is shown.
        if (!Battle.IsPlayerPacking || _deckPower == _packedDeckPower) return;
        // The second argument is the change since the last packing. A first total of 120 gives 0,
        // then 150 gives 30, and 90 after that gives -60.
        _loop.HudView.SetDeckPower(_deckPower, _deckPower - (_packedDeckPower ?? _deckPower));
        // Makes both values equal, so the same change is not shown again in the next frame.
        _packedDeckPower = _deckPower;
    }
}
