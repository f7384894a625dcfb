/*
 * Turns the player's clicks and the events of backpack and shop into progress of the tutorial. The
 * current step names the last lesson done, so a prepared shop starts the one after it, and the
 * handlers of placing, merging, rerolling and starting the battle complete it and set the next
 * step. Backpack events are offered to the location lesson first, and while that is active the
 * other lessons don't see them. Clicks and shop actions also end the hint for dragging back to the
 * shop.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tutorials.Battle;

// Handlers of the player's actions, which advance the step.
public sealed partial class GameplayTutorialController
{
    /// <summary>The shop's offers in the merge lesson; the player already owns one of these weapons.</summary>
    private static readonly string[] s_mergeWeaponIds = ["GreenSnake", "Iceman", "Marine"];

    public void OnClickedStartBattle()
    {
        // Both calls come before the switch because skipping the location lesson can change the
        // step that it reads.
        _locationFlow.Skip(includeEarlierProgress: false);
        _backpackToShopDragHint.Complete(false);
        switch (CurrentTutorialStepType)
        {
            case GameplayTutorialStepType.SwipeSecondWeapon:
                SetTutorialStep(GameplayTutorialStepType.NextWave);
                Track("060_Battle_start");
                _fingerPresenter.Hide();
                _view.SetSellZoneActive(true);
                _saveService.RequestForceSave();
                break;
            case GameplayTutorialStepType.SwipeFirstWeapon:
                SetTutorialStep(GameplayTutorialStepType.BattleButtonClick);
                // Set now so that the shop prepared for the next wave offers the merge weapons;
                // CompleteMerge lifts it.
                OverrideShop(s_mergeWeaponIds);
                Track("010_Battle_start");
                _fingerPresenter.Hide();
                _view.SetSellZoneActive(true);
                break;
        }
    }

    public void OnRerollButtonClicked()
    {
        _locationFlow.Skip(includeEarlierProgress: false);
        _backpackToShopDragHint.Complete(false);
        switch (CurrentTutorialStepType)
        {
            case GameplayTutorialStepType.MergeWeapon:
                _fingerPresenter.Hide();
                SetTutorialStep(GameplayTutorialStepType.Reroll);
                Track("040_Reroll");
                _economyService?.ResetRerollCost();
                StartSecondSwipe();
                break;
            case GameplayTutorialStepType.Reroll:
                // The offers have changed, so the swipe has to be set up again with the new cards.
                StartSecondSwipe();
                break;
        }
    }

    private void HandlePreparedShopForUpcomingWave()
    {
        PrepareTierMergeShop();
        switch (CurrentTutorialStepType)
        {
            case GameplayTutorialStepType.Default:
                StartFirstSwipe();
                break;
            case GameplayTutorialStepType.SwipeFirstWeapon or GameplayTutorialStepType.SwipeSecondWeapon:
                StartBattleClick();
                break;
            case GameplayTutorialStepType.BattleButtonClick:
                StartMerge();
                break;
            case GameplayTutorialStepType.MergeWeapon:
                StartReroll();
                break;
            case GameplayTutorialStepType.Reroll:
                StartSecondSwipe();
                break;
        }

        StartTierMerge();
        // Comes before the hint, which reads the step: if bad cell data makes this skip the
        // lesson, the hint becomes due in the same preparation.
        _locationFlow.Start();
        _backpackToShopDragHint.HandlePreparedShopForUpcomingWave();
    }

    private void HandlePlacement(BackpackPlacementValidationResult result)
    {
        // The second call acts as well as tests: it may complete the location lesson or restart
        // its finger. An invalid placement must not get that far.
        if (!result.IsValid || IsForLocationLesson()) return;
        switch (CurrentTutorialStepType)
        {
            case GameplayTutorialStepType.Reroll:
                CompleteSecondSwipe(isForced: false);
                break;
            case GameplayTutorialStepType.BattleButtonClick:
                CompleteMerge("020_Pawn1_summon");
                break;
            case GameplayTutorialStepType.Default:
                CompleteFirstSwipe();
                Track("001_Pawn1_summon");
                break;
        }

        StartTierMerge();
    }

    private void HandleMerge(BackpackPlacementValidationResult result)
    {
        if (!result.IsValid || IsForLocationLesson()) return;
        _backpackToShopDragHint.Complete(false);
        // A running tier merge lesson takes precedence over the step. In the merge lesson, a merge
        // stands for the placement too, so both tracking steps are sent.
        if (IsTierMergeTutorialActive) CompleteTierMerge(result);
        else if (CurrentTutorialStepType == GameplayTutorialStepType.Reroll) CompleteSecondSwipe(isForced: false);
        else if (CurrentTutorialStepType == GameplayTutorialStepType.BattleButtonClick) CompleteMerge("020_Pawn1_summon", "030_Pawn1_merge");
    }

    private void HandleMove(BackpackPlacementValidationResult result)
    {
        if (result.IsValid && !IsForLocationLesson()) StartTierMerge();
    }

    private void HandleRemove(string instanceId)
    {
        // A removal can't put a weapon on the target cells, so only the finger is restarted and no
        // completion is tried.
        if (!_locationFlow.RestartFingerIfActive()) StartTierMerge();
    }

    private void HandleBackpackStateChanged()
    {
        if (IsForLocationLesson()) return;
        StartTierMerge();
        _backpackToShopDragHint.TryStart();
    }

    private void HandleBackpackWeaponStoredToShop()
    {
        // Complete sets the flag only when the hint's step is due. Comparing before and after
        // requests a save for that first use and not for later ones.
        var hadUsedDrag = _projectSaveState.HasUsedBackpackToShopDrag;
        _backpackToShopDragHint.Complete(true);
        if (!hadUsedDrag && _projectSaveState.HasUsedBackpackToShopDrag) _saveService.RequestForceSave();
    }

    private void HandleShopPurchaseCommitted(ShopOfferData? offer)
    {
        if (offer is null) return;
        _backpackToShopDragHint.Complete(false);
        if (!_locationFlow.RestartFingerIfActive()) StartTierMerge();
    }

    private void HandleShopSellCommitted(SellEventData sale) => _backpackToShopDragHint.Complete(false);

    /// <summary>
    /// The order counts: completing moves the step on, and only if that fails is the finger
    /// restarted, or hidden during a drag.
    /// </summary>
    private bool IsForLocationLesson() => _locationFlow.TryComplete() || _locationFlow.RestartFingerIfActive();

    private void CompleteFirstSwipe()
    {
        _fingerPresenter.Hide();
        SetTutorialStep(GameplayTutorialStepType.SwipeFirstWeapon);
        StartBattleClick();
    }

    private void CompleteMerge(params ReadOnlySpan<string> trackedSteps)
    {
        _fingerPresenter.Hide();
        _view.SetSellZoneActive(true);
        SetTutorialStep(GameplayTutorialStepType.MergeWeapon);
        foreach (var step in trackedSteps) Track(step);
        // Lifted before the reroll lesson, so that its offers are no longer the fixed merge
        // weapons.
        OverrideShop(null);
        StartReroll();
    }

    /// <param name="isForced">Nothing of the shop could be placed, so the player has learned nothing.</param>
    private void CompleteSecondSwipe(bool isForced)
    {
        _fingerPresenter.Hide();
        SetTutorialStep(GameplayTutorialStepType.SwipeSecondWeapon);
        if (!isForced) Track("050_Pawn2_summon");
        StartBattleClick();
    }
}
