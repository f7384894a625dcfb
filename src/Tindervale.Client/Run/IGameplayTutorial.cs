using Tindervale.Client.Run.Hud;
using Tindervale.Client.Run.Phases;
using Tindervale.Client.Run.Shop;
using Tindervale.Gameplay.Analytics;
using Tindervale.Gameplay.Backpack;
using Tindervale.Gameplay.Battle;

namespace Tindervale.Client.Run;

/// <summary>The lessons of the first battles: what they allow the player meanwhile, and what they want to know of him.</summary>
public interface IGameplayTutorial
{
    bool CanUseRerollButton();

    bool CanUseStartBattleButton();

    bool DisplayRerollCost();

    /// <summary>A lesson pays for the rerolls.</summary>
    bool FreeRerollCost();

    bool CanShowNewMarkerOnOffers();

    /// <summary>Makes a finger for hints; null without one.</summary>
    IPointingFinger? CreateFinger();

    /// <summary>Takes up a run, before its first wave is prepared.</summary>
    void Initialize(
        PrepPhaseController prepPhaseController, RunEconomyService economyService, BackpackService backpackService,
        RunShopController runShopController, AnalyticsService analyticsService);

    void TearDownRunState();

    /// <summary>Tells whether the player sees what the hints point at, or a window lies over it.</summary>
    void SetHintsVisible(bool isVisible);

    void OnClickedStartBattle();

    void OnRerollButtonClicked();

    void DebugSkipTutorial();
}
