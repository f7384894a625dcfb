namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>What a reward grants or a cost takes. The numbers stand in content files.</summary>
public enum RewardKind
{
    Currency = 0,
    WeaponCard = 1,
    WeaponXp = 2,
    WeaponUnlock = 3,
    Premium = 4,
    ActivityPoints = 5,
    MetaCounter = 6,
    WeaponToken = 7,
}
