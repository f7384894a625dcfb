namespace Tindervale.Gameplay.Save.Player;

/// <summary>How far the player has come in the battle tutorial. The numbers are stored in save files.</summary>
public enum GameplayTutorialStepType
{
    Default = 0,
    SwipeFirstWeapon = 1,
    BattleButtonClick = 2,
    MergeWeapon = 3,
    Reroll = 4,
    SwipeSecondWeapon = 5,
    NextWave = 6,
    MergeTier2 = 7,
    MergeTier3 = 8,
    MergeTier4 = 9,
    ActivateUltimate = 10,
    LocationDependence = 11,
    LocationDependenceDescription = 12,
    BackpackToShopDrag = 13,
}
