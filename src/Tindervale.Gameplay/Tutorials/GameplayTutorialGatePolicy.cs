using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Tutorials;

/// <summary>What the player may use between the waves while the first battles teach him one thing after the other.</summary>
public static class GameplayTutorialGatePolicy
{
    /// <param name="isTierMergeTutorialActive">The lesson of the second level leaves the player nothing but to merge.</param>
    /// <param name="step">How far the player has come.</param>
    public static bool CanUseRerollButton(GameplayTutorialStepType step, bool isTierMergeTutorialActive) =>
        !isTierMergeTutorialActive && step is GameplayTutorialStepType.MergeWeapon or > GameplayTutorialStepType.SwipeSecondWeapon;

    /// <inheritdoc cref="CanUseRerollButton"/>
    public static bool CanUseStartBattleButton(GameplayTutorialStepType step, bool isTierMergeTutorialActive) =>
        !isTierMergeTutorialActive && step is GameplayTutorialStepType.SwipeFirstWeapon or > GameplayTutorialStepType.Reroll;

    /// <inheritdoc cref="CanUseRerollButton"/>
    public static bool CaUseSellZone(GameplayTutorialStepType step, bool isTierMergeTutorialActive) =>
        !isTierMergeTutorialActive && step > GameplayTutorialStepType.MergeWeapon;

    public static bool DisplayRerollCost(GameplayTutorialStepType step) => step > GameplayTutorialStepType.Reroll;

    public static bool FreeRerollCost(GameplayTutorialStepType step) => step < GameplayTutorialStepType.Reroll;

    public static bool CanShowNewMarkerOnOffers(GameplayTutorialStepType step) => step > GameplayTutorialStepType.SwipeSecondWeapon;
}
