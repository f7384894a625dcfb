using Tindervale.Client.Run.Phases;
using Tindervale.Client.Run.Shop;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Run;

/// <summary>The tutorial of the first battles: the actions it allows, and the player's actions that it follows.</summary>
public interface IGameplayTutorial
{
    bool CanUseRerollButton();

    bool CanUseStartBattleButton();

    bool DisplayRerollCost();

    /// <summary>True while the tutorial makes rerolls free.</summary>
    bool FreeRerollCost();

    bool CanShowNewMarkerOnOffers();

    /// <summary>Makes a finger for hints; null without one.</summary>
    IPointingFinger? CreateFinger();

    /// <summary>Binds the tutorial to a run, before the first wave is prepared.</summary>
    void Initialize(
        PrepPhaseController prepPhaseController, RunEconomyService economyService, BackpackService backpackService,
        RunShopController runShopController, AnalyticsService analyticsService);

    void TearDownRunState();

    /// <summary>Hides the hints while a window covers their targets, and shows them again.</summary>
    void SetHintsVisible(bool isVisible);

    void OnClickedStartBattle();

    void OnRerollButtonClicked();

    void DebugSkipTutorial();
}
