/*
 * Gives tests a tutorial that never interferes: the buttons may be used, rerolls show and keep
 * their price, and the notifications do nothing. It holds no state, so its methods can be called
 * in any order and any number of times.
 */
using Tindervale.Client.Run;
using Tindervale.Client.Run.Phases;
using Tindervale.Client.Run.Shop;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Tests.Run;

/// <summary>Teaches nothing and leaves everything to the player.</summary>
internal sealed class NoTutorial : IGameplayTutorial
{
    public bool CanUseRerollButton() => true;

    public bool CanUseStartBattleButton() => true;

    public bool DisplayRerollCost() => true;

    /// <summary>
    /// False here goes with the shown cost above: a reroll is paid for like any other.
    /// </summary>
    public bool FreeRerollCost() => false;

    public bool CanShowNewMarkerOnOffers() => true;

    /// <summary>
    /// Null means that there is no finger, which the nullable return type obliges callers to
    /// handle.
    /// </summary>
    public IPointingFinger? CreateFinger() => null;

    public void Initialize(
        PrepPhaseController prepPhaseController, RunEconomyService economyService, BackpackService backpackService,
        RunShopController runShopController, AnalyticsService analyticsService)
    {
    }

    public void TearDownRunState()
    {
    }

    public void SetHintsVisible(bool isVisible)
    {
    }

    public void OnClickedStartBattle()
    {
    }

    public void OnRerollButtonClicked()
    {
    }

    public void DebugSkipTutorial()
    {
    }
}
